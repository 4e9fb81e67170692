/*
 * Sums up a list of rewards in at most two lines: the first reward in words, then the number of
 * the rest. Each render empties the list and builds it anew, and the view owns the description it
 * creates.
 */
import type { AnyReward } from './offeredRewards.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { RewardDescriptionView } from './RewardDescriptionView.ts';
import './TileRewardListView.css';

/** Names the first of several rewards, and counts the others. */
export class TileRewardListView extends KXView {
  private description: RewardDescriptionView | undefined;

  protected override _generate(): HTMLElement {
    return el('ul.tile-reward-list-view');
  }

  render(rewards: readonly AnyReward[]): void {
    this.clear();
    const [first, ...others] = rewards;
    // An empty list of rewards leaves the element without children.
    if (!first) return;
    this.description = new RewardDescriptionView();
    this.description.init();
    this.description.render(first);
    this.getRootElement().append(this.description.getRootElement());
    if (others.length === 0) return;
    // The first is not counted: of four rewards, the text speaks of three.
    const more = services.Localization.localizeCount('zdc.rewards.more', others.length);
    this.getRootElement().append(el('li.more-rewards-label', more));
  }

  override dealloc(): void {
    this.clear();
    super.dealloc();
  }

  private clear(): void {
    this.description?.dealloc();
    this.description = undefined;
    // Also removes the line with the count, which is a plain element that no view owns.
    this.getRootElement().replaceChildren();
  }
}
