/*
 * Draws one set of rewards as a radio button: a large main reward, a description and the other
 * rewards as icons. setRewards builds the child views and stores the set's id, which a tap then
 * passes on to the listeners. The child views belong to this view, and reset releases them both
 * before a new set and at the end.
 */
import type { Gen4Console } from '../../../../backend/user/Gen4Console.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import type { QVWarningCardView } from '../../../../ui/controls/texts/QVWarningCardView.ts';
import type { JWRewardSetEntity } from '../../../data/rewards/JWRewardSetEntity.ts';
import { JWRewardIconView } from '../../rewards/JWRewardIconView.ts';
import { JWRewardView } from '../../rewards/JWRewardView.ts';
import { toggleTokenLimitWarning } from '../../rewards/toggleTokenLimitWarning.ts';

/** One of several sets of rewards to choose from. A tap sends `EventType.TAP` with the set's `id`. */
export class JWRewardOptionView extends KXTargetActionView {
  /**
   * 0 while no set is shown.
   */
  id = 0;
  private __mainReward!: HTMLElement;
  private __mainDescription!: HTMLElement;
  private __rewards!: HTMLElement;
  private mainReward: JWRewardView | undefined;
  private rewardIcons: JWRewardIconView[] = [];
  private warningCard: QVWarningCardView | undefined;

  /** Counted from 1. */
  constructor(private readonly index: number) {
    super();
  }

  protected override _generate(): HTMLElement {
    return el(
      'button.jw-reward-option-view',
      { type: 'button', role: 'radio', ariaChecked: 'false' },
      (this.__mainReward = el('div.jw-reward-option-view--main-reward')),
      (this.__mainDescription = el('div.jw-reward-option-view--main-description')),
      (this.__rewards = el('ul.jw-reward-option-view--rewards')),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  /** The first reward stands for the set; points for the champions only do when there is nothing else. */
  setRewards({ id, rewards }: JWRewardSetEntity, gen4Console?: Gen4Console): void {
    // Releases the views of an earlier set first, since the fields are overwritten below and would
    // lose them.
    this.reset();
    this.id = id;
    // false counts as 0 and true as 1, and the sort is stable: champion points, A, B become A, B,
    // champion points. toSorted leaves the entity's own array untouched.
    const [main, ...others] = rewards.toSorted(
      (one, other) => Number(one.isChampionQualificationPoints) - Number(other.isChampionQualificationPoints),
    );
    // An empty set still has its id by now, so the option can be found and tapped though it shows
    // no reward.
    if (!main) return;
    this.mainReward = new JWRewardView();
    this.mainReward.init();
    this.mainReward.render(main, false, false, false, gen4Console);
    this.mainReward.setLabel(services.Localization.localize('rivals.rewardset.title', [this.index]));
    this.__mainReward.append(this.mainReward.getRootElement());
    this.rewardIcons = others.map((reward) => {
      const icon = new JWRewardIconView();
      icon.init();
      icon.render(reward, true);
      return icon;
    });
    this.__rewards.append(...this.rewardIcons.map((icon) => icon.getRootElement()));
  }

  setMainDescription(text: string): void {
    this.__mainDescription.textContent = text;
  }

  setTokenLimitWarning(show: boolean): void {
    // The helper is given the card of the last call and returns the one to keep, so its result has
    // to be stored for the next call.
    this.warningCard = toggleTokenLimitWarning(this.warningCard, show, this.getRootElement());
  }

  reset(): void {
    this.id = 0;
    this.mainReward?.dealloc();
    this.mainReward = undefined;
    // splice(0) empties the list while handing over its icons, so a second reset, such as the one
    // in dealloc, releases none of them twice.
    for (const icon of this.rewardIcons.splice(0)) icon.dealloc();
    this.setTokenLimitWarning(false);
  }

  override dealloc(): void {
    // Goes before super.dealloc because reset still works on the root element through the warning.
    this.reset();
    super.dealloc();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP, { id: this.id });
  }
}
