import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import './QVIconLabelView.css';

/** An icon with a few words after it. */
export class QVIconLabelView extends KXView {
  private __icon!: HTMLElement;
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-icon-label-view',
      (this.__icon = el('i.qv-icon-label-view--icon')),
      (this.__text = el('span.qv-icon-label-view--text')),
    );
  }

  setText(text: string): void {
    this.__text.textContent = text;
  }

  setIconClass(name: string): void {
    this.__icon.className = `qv-icon-label-view--icon icon_${name}`;
  }
}
