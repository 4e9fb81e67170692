import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import './KXParagraphTextView.css';

/** A padded block of plain text. */
export class KXParagraphTextView extends KXView {
  protected override _generate(): HTMLElement {
    return el('p.kx-paragraph-text-view');
  }

  setText(text: string): void {
    this.getRootElement().textContent = text;
  }
}
