/*
 * Draws an objective as a grid tile whose rewards sit in a carousel. setRewards() makes one view
 * per reward, keeps the list and hands it to the carousel; renderCarousel() is a separate, later
 * step. The reward views are freed here, both when new rewards come and when the tile goes.
 */
import { el } from '../../../../ui/base/el.ts';
import { JWRewardsCarouselView } from '../../rewards/JWRewardsCarouselView.ts';
import { JWRewardView } from '../../rewards/JWRewardView.ts';
import type { AnyReward } from '../../rewards/offeredRewards.ts';
import { BaseTaskDetailsView } from './BaseTaskDetailsView.ts';

/** An objective in short, with pictures of its rewards. */
export class JWTaskDetailsGridItemView extends BaseTaskDetailsView {
  private _carousel!: JWRewardsCarouselView;
  private rewardViews: readonly JWRewardView[] = [];

  protected override _generate(): HTMLElement {
    this._carousel = this._own(new JWRewardsCarouselView());
    return el(
      'div.qv-objective-task-view--grid-item.qv-objective-task-view--list-item.qv-objective-task-view',
      (this.__title = el('h3.qv-objective-task-view--title')),
      this._createProgress(),
      this._carousel,
      ...this._createActions(),
    );
  }

  override setRewards(rewards: readonly AnyReward[]): void {
    this.clearRewards();
    this.rewards = rewards;
    this.rewardViews = rewards.map((reward) => {
      const view = new JWRewardView();
      view.init();
      view.render(reward, false, true);
      return view;
    });
    this._carousel.setupMetaRewards(this.rewardViews, false);
  }

  /** To be called once the item is in the page: the slides are as wide as it is. */
  renderCarousel(): void {
    this._carousel.renderCarousel();
  }

  /** Pictures can't be chosen. */
  override setSelectedReward(): void {}

  override dealloc(): void {
    // This goes before super.dealloc(), because clearing still calls the carousel that this view
    // owns.
    this.clearRewards();
    super.dealloc();
  }

  private clearRewards(): void {
    // The carousel is reset before its views are freed, so that it isn't left working with freed
    // ones. On the first call the list is empty and only the reset has an effect.
    this._carousel.reset();
    for (const view of this.rewardViews) view.dealloc();
    this.rewardViews = [];
  }
}
