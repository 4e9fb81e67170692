/*
 * Shows a reward as a row with a small picture, a text with the amount and a chevron. `render`
 * fills the row and decides whether it presents itself as a button, and a tap is passed on as
 * `TAP`. The event carries no data, so a listener reads the reward from the row that sent it.
 */
import { markBound } from '../../../items/rewards/markBound.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import './JWGroupRewardsRowView.css';
import { JWRewardView } from './JWRewardView.ts';
import type { AnyReward } from './offeredRewards.ts';
import { describeRewardWithAmount } from './rewardTexts.ts';

/** A reward in a list. */
export class JWGroupRewardsRowView extends KXTargetActionView {
  /**
   * Undefined until `render` has run.
   */
  reward: AnyReward | undefined;
  private __description!: HTMLElement;
  private _asset!: JWRewardView;

  protected override _generate(): HTMLElement {
    this._asset = this._own(new JWRewardView());
    this._asset.addClass('group-rewards-row-view--asset');
    return el(
      'div.group-rewards-row-view',
      this._asset,
      (this.__description = el('div.group-rewards-row-view--description')),
      el('div.group-rewards-row-view--chevron'),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  /** Players can be looked at closely, where there is a screen for it. */
  render(reward: AnyReward, canOpen = true): void {
    this.reward = reward;
    this.__description.textContent = describeRewardWithAmount(reward);
    markBound(this.__description, reward);
    this._asset.render(reward, true, true, true);
    this.toggleClass('clickable', canOpen && reward.isPlayer);
    // Only a player whose screen can be opened makes the row a button; with `canOpen` false even a
    // player stays plain.
    if (canOpen && reward.isPlayer) this._actAsButton();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    // Sent without asking whether the reward is a player, so the listener has to look at `reward`.
    this._triggerActions(EventType.TAP);
  }
}
