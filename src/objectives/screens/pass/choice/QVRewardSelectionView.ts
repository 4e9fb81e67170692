/*
 * Turns a set of rewards into a row that acts as one large button. `_generate` builds the empty
 * elements, and `setRewards` sorts the rewards, gives the first to the picture and the text, and
 * makes an icon for each of the rest. It may be called again, since it frees the icons of the call
 * before. A tap is passed on with the id of the set, so a listener needs no reference to the set
 * itself.
 */
import { isPhone } from '../../../../core/appMain.ts';
import { buildRewardLineWithAmount } from '../../../../items/rewardLine.ts';
import { markBound } from '../../../../items/rewards/markBound.ts';
import type { QVRewardSetEntity } from '../../../../items/rewards/QVRewardSetEntity.ts';
import type { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { QVRewardIconView } from '../../rewards/QVRewardIconView.ts';
import { RewardPictureView } from './RewardPictureView.ts';

/**
 * Coins give the bare number, such as 1,000, because the picture beside it shows the coin; other
 * rewards give the full line with the amount.
 */
function describe(reward: QVRewardVO): string {
  const { Localization } = services;
  return reward.isCoin ? Localization.localizeNumber(reward.value) : buildRewardLineWithAmount(reward, Localization);
}

/** One of several sets of rewards: the best of it with its picture, the others as symbols. */
export class QVRewardSelectionView extends KXTargetActionView {
  /**
   * Stays -1 until `setRewards` has run, and goes out with each tap.
   */
  id = -1;
  /**
   * Only one of the two titles gets text, depending on `isPhone`; the other stays empty in its
   * place.
   */
  private __titleLandscape!: HTMLElement;
  private __titlePhone!: HTMLElement;
  private _picture!: RewardPictureView;
  private __description!: HTMLElement;
  private __rewards!: HTMLElement;
  private __expand!: HTMLElement;
  /**
   * These icons are replaced with each set and are not handed to `_own`, so `clearRewards` has to
   * free them.
   */
  private rewards: readonly QVRewardIconView[] = [];

  constructor(
    /** Its place in the list, counted from 1. */
    private readonly index: number,
  ) {
    super();
  }

  protected override _generate(): HTMLElement {
    this._picture = this._own(new RewardPictureView());
    return el(
      'div.qv-reward-selection',
      (this.__titleLandscape = el('h2.selection-title-landscape')),
      this._picture,
      el(
        'div.rewards-details',
        (this.__titlePhone = el('h2.selection-title-phone')),
        (this.__description = el('p.main-description')),
        (this.__rewards = el('div.rewards-list')),
      ),
      (this.__expand = el('span.qv-reward-selection--expand')),
    );
  }

  override init(): void {
    super.init();
    this._actAsButton();
    this.setInteractionState(true);
  }

  override dealloc(): void {
    this.clearRewards();
    super.dealloc();
  }

  setRewards({ id, rewards }: QVRewardSetEntity): void {
    const { Localization } = services;
    this.id = id;
    this.clearRewards();
    const title = Localization.localize('rivals.rewardset.title', [String(this.index)]);
    (isPhone() ? this.__titlePhone : this.__titleLandscape).textContent = title;
    // The number counts the main reward too: a set of three says 3 beside two icons. With one
    // reward or none the line is hidden.
    this.__expand.textContent = Localization.localize('rewardset.view-x-rewards', [rewards.length]);
    this.__expand.hidden = rewards.length <= 1;
    // Points that only count in one competition say least of a set.
    const [main, ...others] = rewards.toSorted(
      (one, other) => Number(one.isChampionQualificationPoints) - Number(other.isChampionQualificationPoints),
    );
    // For points followed by coins the sort keys are 1 and 0, so the coins become `main` and the
    // points an icon. Rewards with equal keys keep their order, and the entity's own array is not
    // changed. An empty set ends here, with its id and title set.
    if (!main) return;
    this._picture.render(main);
    this.__description.textContent = describe(main);
    // Null takes the label away again, so that a row filled anew does not keep the one for coins.
    this.__description.ariaLabel = main.isCoin ? buildRewardLineWithAmount(main, Localization) : null; // the picture says of what
    markBound(this.__description, main);
    this.rewards = others.map((reward) => {
      const icon = new QVRewardIconView();
      icon.init();
      icon.render(reward);
      return icon;
    });
    this.__rewards.append(...this.rewards.map((icon) => icon.getRootElement()));
  }

  protected override _getPressElement(): HTMLElement {
    // The whole row takes the press, not just the line that offers to expand it.
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP, { id: this.id });
  }

  private clearRewards(): void {
    for (const icon of this.rewards) icon.dealloc();
    // Emptying the list keeps a later `dealloc` from freeing the same icons twice.
    this.rewards = [];
  }
}
