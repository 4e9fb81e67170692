/*
 * Builds the heading element that sits above a set's challenges and lets its owner replace the
 * text, which can only happen once `_generate` has created that element.
 */
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';

/** Heads the challenges of a set. */
export class QVZDCChallengeHeaderView extends KXView {
  private __title!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.__title = el('h2.qv-zdc-challenge-header-view--title');
    return el('div.qv-zdc-challenge-header-view', this.__title);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }
}
