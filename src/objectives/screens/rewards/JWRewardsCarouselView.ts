import { BaseRewardsCarouselView } from '../../../store/rewards/BaseRewardsCarouselView.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import './JWRewardsCarouselView.css';

/** Rewards whose views are there already, a slide for each. The views stay their owner's. */
export class JWRewardsCarouselView extends BaseRewardsCarouselView {
  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('jw-rewards-carousel-view');
    this._carousel.addClass('jw-rewards-carousel-view--slider');
    return root;
  }

  get hasDotsNavigation(): boolean {
    return this.visibleItems === 1;
  }

  /** Without `render` the slides stand still until `renderCarousel`. */
  setupMetaRewards(views: readonly KXView[], render = true): void {
    this.preSetup(views.length);
    for (const view of views) this._carousel.appendElem(view.getRootElement());
    if (render) this.renderCarousel();
  }

  renderCarousel(): void {
    if (this.rewardsCount === 0) return;
    this.instantiateCarousel();
    this.toggleArrows(0);
  }
}
