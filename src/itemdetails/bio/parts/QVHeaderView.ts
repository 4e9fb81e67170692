/*
 * Puts a title into a header element and keeps hold of the h2, so that setHeader can replace the
 * text.
 */
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** The heading of a section. */
export class QVHeaderView extends KXView {
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('header.qv-header-view', (this.__text = el('h2.qv-header-view--text')));
  }

  setHeader(text: string): void {
    this.__text.textContent = text;
  }
}
