/*
 * Fills the tile of a season group: a line for the game mode goes into the facts, and the task
 * list gets one condensed row for each objective passed on. `setGameMode` writes into the element
 * made by `_createFacts`, so that has to have run first.
 */
import type { JWGameMode } from '../../../../backend/wire/objectives.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import type { JWCampaignObjectiveEntity } from '../../../data/records/JWCampaignObjectiveEntity.ts';
import { getOfferedRewards } from '../../rewards/offeredRewards.ts';
import { BaseObjectiveGroupView } from './BaseObjectiveGroupView.ts';
import { JWObjectiveTaskCondensedView } from './JWObjectiveTaskCondensedView.ts';

/** A group of objectives of the season, with the mode of the game in which they are done. */
export class JWObjectiveGroupView extends BaseObjectiveGroupView {
  private __gameMode!: HTMLElement;

  protected override _createFacts(): HTMLElement[] {
    this.__gameMode = el('p.qv-objective-group-view--game-mode.qv-objective-group-view--subtitle');
    return [this.__gameMode];
  }

  setGameMode(gameMode: JWGameMode): void {
    this.__gameMode.textContent = services.Localization.localize(`meta.gameMode.${gameMode}`);
  }

  renderTaskList(objectives: readonly JWCampaignObjectiveEntity[], showComplete = false): void {
    const createRow = ({ rewards }: JWCampaignObjectiveEntity): JWObjectiveTaskCondensedView => {
      const row = new JWObjectiveTaskCondensedView();
      // Only the first reward set is looked at, and of what it offers only the first reward. An
      // objective without sets gives an empty list here, so `reward` is undefined and the row's
      // symbol stays hidden.
      const [reward] = getOfferedRewards(rewards[0]?.rewards ?? []);
      if (reward) row.setReward(reward);
      return row;
    };
    this._renderTasks(objectives, createRow, { showComplete });
  }
}
