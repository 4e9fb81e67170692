/*
 * Shows a picture that depends only on the style sheet, with a title after it; `render` replaces
 * just the title and may be called repeatedly.
 */
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** A picture that stands for several rewards at once. */
export class JWMetaRewardBundleView extends KXView {
  private __title!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.jw-meta-reward-bundle-view',
      el('div.jw-meta-reward-bundle-view--asset'),
      (this.__title = el('div.jw-meta-reward-bundle-view--title')),
    );
  }

  render(title: string): void {
    this.__title.textContent = title;
  }
}
