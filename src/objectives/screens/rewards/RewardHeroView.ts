/*
 * Draws one reward for the stage by turning the general reward view into a large one with a number
 * that can count up. Unlike its parent it sets itself up and renders in the constructor, so it is
 * ready once created. The amount goes to the value element, and countUp later animates that same
 * element.
 */
import type { Gen4Console } from '../../../backend/user/Gen4Console.ts';
import { QVItemViewFactory } from '../../../cards/QVItemViewFactory.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { isBoundReward } from '../../../items/rewardLine.ts';
import { services } from '../../../registries.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import { CountingNumber } from '../../../ui/controls/numbers/CountingNumber.ts';
import { JWRewardView } from './JWRewardView.ts';
import type { AnyReward } from './offeredRewards.ts';
import { describeReward, findAmount } from './rewardTexts.ts';

/** In milliseconds. */
const COUNT_TIME = 600;

/** A reward on the stage: its picture as large as it gets, and below it how many there are or what it is. */
export class RewardHeroView extends JWRewardView {
  /**
   * Also the sign that the counting has begun, so it is not cleared when the count ends.
   */
  private count: CountingNumber | undefined;

  constructor(
    private readonly reward: AnyReward,
    gen4Console?: Gen4Console,
  ) {
    // The reward field is set only after this call returns, so set-up and rendering have to follow
    // it.
    super();
    this.init();
    this.render(reward, false, false, false, gen4Console);
    if (isBoundReward(reward)) this.setLabel(services.Localization.localize('infopanel.context.untradeable'));
  }

  countUp(): void {
    const amount = findAmount(this.reward);
    // Counts once in the life of the view. Coming to the front again doesn't restart it, and a
    // reward without an amount never counts.
    if (amount === undefined || this.count) return;
    this.count = new CountingNumber(this.__value);
    this.count.countTo(amount, { duration: COUNT_TIME });
  }

  override dealloc(): void {
    this.count?.dealloc();
    super.dealloc();
  }

  protected override _describe(reward: AnyReward): string {
    return describeReward(reward, true);
  }

  /**
   * Ignores whether the description is hidden: the number stands apart here, where countUp can
   * reach it.
   */
  protected override _showAmount(_reward: AnyReward, amount: number): void {
    this.setValue(amount);
  }

  protected override _createCard(item: QVItemEntity): KXView {
    const card = QVItemViewFactory.createLargeItem(item);
    card.init();
    card.supportSecondaryViews = false;
    card.render(item);
    return card;
  }
}
