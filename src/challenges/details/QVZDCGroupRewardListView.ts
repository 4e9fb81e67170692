/*
 * Turns a list of rewards into row views and reports taps on player rows as ROW_SELECT with the
 * item and its index. The rows belong to this view: each setRewards disposes of the former ones
 * before it builds new ones, and dealloc disposes of the last ones.
 */
import { isPhone } from '../../core/appMain.ts';
import { UIListEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVZDCRewardTableCellView } from './QVZDCRewardTableCellView.ts';

/** What `UIListEvent.ROW_SELECT` tells of a reward. */
export interface RewardSelection {
  readonly item: QVItemEntity;
  /**
   * Position in the whole reward list, not among the players: with coins first and a player
   * second, the player has index 1.
   */
  readonly index: number;
}

/** Rewards as rows. Players among them can be opened. */
export class QVZDCGroupRewardListView extends KXTargetActionView {
  private rewardRows: QVZDCRewardTableCellView[] = [];

  protected override _generate(): HTMLElement {
    return el('ul.qv-zdc-group-reward-list-view.k-rows');
  }

  setRewards(rewards: readonly QVRewardVO[], tappable = false): void {
    this.clearRows();
    this.rewardRows = rewards.map((reward, index) => {
      const row = new QVZDCRewardTableCellView();
      row.init();
      row.setReward(reward);
      const { item } = reward;
      // Rewards without an item, and items that are not players, get no tap handler even when
      // tappable is set.
      if (tappable && item?.isPlayer()) {
        row.enableTapCallback();
        row.addTarget(this, () => this.select({ item, index }), EventType.TAP);
      }
      this.addSubview(row);
      return row;
    });
    this.layoutSubviews();
  }

  setSelectedRow(index: number): void {
    // An index without a row does nothing.
    this.rewardRows[index]?.setSelected(true);
  }

  untoggleAllRows(): void {
    for (const row of this.rewardRows) row.setSelected(false);
  }

  override dealloc(): void {
    this.clearRows();
    super.dealloc();
  }

  /** On tablets the player is shown beside the list. */
  private select(selection: RewardSelection): void {
    if (!isPhone()) this.setSelectedRow(selection.index);
    this._triggerActions(UIListEvent.ROW_SELECT, selection);
  }

  private clearRows(): void {
    // splice(0) empties the array and hands back its rows, so a second call finds none and no row
    // is disposed of twice.
    for (const row of this.rewardRows.splice(0)) row.dealloc();
  }
}
