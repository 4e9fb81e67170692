import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import './QVWarningCardView.css';

/** One line that warns or informs, with its icon. */
export class QVWarningCardView extends KXView {
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-warning-card-view',
      el('div.qv-warning-card-view--icon'),
      (this.__text = el('div.qv-warning-card-view--text')),
    );
  }

  setWarningText(text: string): void {
    this.__text.textContent = text;
  }

  setInfoStyle(on: boolean): void {
    this.toggleClass('info', on);
  }

  setDangerStyle(on: boolean): void {
    this.toggleClass('danger', on);
  }

  /** Without the card; then only information keeps its icon. */
  setTransparent(on: boolean): void {
    this.toggleClass('transparent', on);
  }
}
