/*
 * Draws an objective with its description and one row per reward. setRewards() builds the rows and
 * turns a tap on a row into REWARD_SELECTED with that row's reward; whoever listens answers
 * through setSelectedReward(), which finds the row again by the reward. Rewards and rows therefore
 * have to stay in the same order.
 */
import { TextUtils } from '../../../../core/utils/TextUtils.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import type { AnyReward } from '../../rewards/offeredRewards.ts';
import { BaseTaskDetailsView } from './BaseTaskDetailsView.ts';
import { JWRewardIconListItemView } from './JWRewardIconListItemView.ts';

/** An objective with all that there is to say of it. */
export class JWTaskDetailsListItemView extends BaseTaskDetailsView {
  private __description!: HTMLElement;
  private __rewardHeader!: HTMLElement;
  private __rewards!: HTMLElement;
  private rows: readonly JWRewardIconListItemView[] = [];

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-objective-task-view--list-item.qv-objective-task-view',
      el(
        'header.qv-objective-task-view--header',
        (this.__title = el('h3.qv-objective-task-view--title')),
        this._createProgress(),
      ),
      (this.__description = el('div.qv-objective-task-view--description')),
      el(
        'div.qv-objective-task-view--reward',
        (this.__rewardHeader = el('h4.qv-objective-task-view--reward-header')),
        (this.__rewards = el('div.qv-objective-task-view--reward-container')),
      ),
      ...this._createActions(),
    );
  }

  /** Web addresses become links. */
  setDescription(text: string): void {
    this.__description.innerHTML = TextUtils.convertTextWithLink(text);
  }

  override setRewards(rewards: readonly AnyReward[]): void {
    this.clearRows();
    const { Localization } = services;
    // Without rewards the header is emptied, so that no heading of an earlier call stays above an
    // empty list.
    this.__rewardHeader.textContent = rewards.length > 0 ? Localization.localize('objectives.task.reward.header') : '';
    this.rewards = rewards;
    this.rows = rewards.map((reward) => {
      const row = new JWRewardIconListItemView();
      row.init();
      row.render(reward);
      // Each handler keeps the reward of its own row, so the event carries the very object that
      // setSelectedReward() can look up later.
      row.addTarget(
        this,
        () => this._triggerActions(BaseTaskDetailsView.Event.REWARD_SELECTED, { reward }),
        EventType.TAP,
      );
      return row;
    });
    this.__rewards.append(...this.rows.map((row) => row.getRootElement()));
  }

  override setSelectedReward(reward: AnyReward, selected: boolean): void {
    // The lookup is by identity: with rewards [a, b], b has index 1 and marks the second row. A
    // reward that isn't in the list gives -1, for which there is no row, and nothing happens.
    this.rows[this.rewards.indexOf(reward)]?.toggleClass('selected', selected);
  }

  override dealloc(): void {
    this.clearRows();
    super.dealloc();
  }

  private clearRows(): void {
    for (const row of this.rows) row.dealloc();
    this.rows = [];
  }
}
