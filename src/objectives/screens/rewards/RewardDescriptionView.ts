/*
 * Writes one reward with its amount into a list element, so its root belongs inside a list.
 */
import { markBound } from '../../../items/rewards/markBound.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import type { AnyReward } from './offeredRewards.ts';
import { describeRewardWithAmount } from './rewardTexts.ts';

/** One reward in words. */
export class RewardDescriptionView extends KXView {
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('li.reward-description-view', (this.__text = el('span')));
  }

  render(reward: AnyReward): void {
    this.__text.textContent = describeRewardWithAmount(reward);
    // Marked on the inner span, not on the list element, so the mark goes with the text.
    markBound(this.__text, reward);
  }
}
