/*
 * Fills the tile of a game mode group with condensed rows, and hands the number of objectives
 * required on to the shared rendering of the base class.
 */
import type { QVCampaignObjectiveEntity } from '../../../data/records/QVCampaignObjectiveEntity.ts';
import { QVObjectiveTaskCondensedView } from '../../tasks/QVObjectiveTaskCondensedView.ts';
import { BaseObjectiveGroupView } from './BaseObjectiveGroupView.ts';

/** A group of objectives of the game mode. */
export class QVObjectiveGroupView extends BaseObjectiveGroupView {
  renderTaskList(tasks: readonly QVCampaignObjectiveEntity[], requiredCount: number, showComplete = false): void {
    const createRow = ({ rewards }: QVCampaignObjectiveEntity): QVObjectiveTaskCondensedView => {
      const row = new QVObjectiveTaskCondensedView();
      // Unlike season objectives, these hold a single reward set, and its first reward stands for
      // all. With an empty set the row is returned without a symbol.
      const [reward] = rewards.rewards;
      if (reward) row.setReward(reward);
      return row;
    };
    this._renderTasks(tasks, createRow, { requiredCount, showComplete });
  }
}
