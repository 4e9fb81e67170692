import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import './QVListTagView.css';

/** A few words in a corner of a list row. They show with the next `render`. */
export class QVListTagView extends KXView {
  protected __labelContainer!: HTMLElement;
  private __label!: HTMLElement;
  private text = '';

  protected override _generate(): HTMLElement {
    this.__label = el('span.label');
    this.__labelContainer = el('span.label-container', this.__label);
    return el('div.qv-list-tag-view', this.__labelContainer);
  }

  getString(): string {
    return this.text;
  }

  setString(text: string): void {
    this.text = text;
  }

  /** Without words a tag is one of the signs that follow the row's name. */
  isSign(): boolean {
    return this.text === '';
  }

  render(): void {
    this.__label.textContent = this.text;
  }
}
