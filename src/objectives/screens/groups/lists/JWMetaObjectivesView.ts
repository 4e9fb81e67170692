/*
 * Turns the season's groups into tiles. setMetaGroups() replaces all tiles at once, and for each
 * group it works out which other groups lock it and which objectives belong to it. createTile()
 * then decides between coming soon, locked and the plain state. Taps leave under this class's
 * event names, which it hands to its base class.
 */
import { textEnum } from '../../../../core/base/enums.ts';
import type { KXHashTable } from '../../../../core/base/KXHashTable.ts';
import { ObjectiveGroupStateEnum } from '../../../data/objectiveEnums.ts';
import type { JWCampaignGroupEntity } from '../../../data/records/JWCampaignGroupEntity.ts';
import type { JWCampaignObjectiveEntity } from '../../../data/records/JWCampaignObjectiveEntity.ts';
import { getOfferedRewards } from '../../rewards/offeredRewards.ts';
import { JWObjectiveGroupView } from '../tiles/JWObjectiveGroupView.ts';
import { ObjectiveGroupListView } from './ObjectiveGroupListView.ts';
import { isOverUnfinished, showGroup, showLock } from './showGroup.ts';

type Objectives = readonly JWCampaignObjectiveEntity[];

/** The groups that still have to be done before this one. */
function findLockingGroups(
  { groupIdsToUnlock }: JWCampaignGroupEntity,
  groups: readonly JWCampaignGroupEntity[],
): JWCampaignGroupEntity[] {
  // A group that needs 1 and 2, where 1 is done and 2 is in progress, is locked by 2 alone. Ids
  // that aren't among the given groups are passed over.
  return groups.filter(
    (group) => groupIdsToUnlock.includes(group.id) && (group.isNotStarted() || group.isInProgress()),
  );
}

/** The groups of objectives of the season. */
export class JWMetaObjectivesView extends ObjectiveGroupListView<JWObjectiveGroupView> {
  static readonly Event = textEnum({
    CLAIM_REWARD: 'JWMetaObjectivesView.CLAIM_REWARD',
    REWARD_INFO: 'JWMetaObjectivesView.REWARD_INFO',
  });

  constructor() {
    super(JWMetaObjectivesView.Event);
  }

  /** The objectives are in the order to show, by the groups' ids. */
  setMetaGroups(groups: readonly JWCampaignGroupEntity[], objectives: KXHashTable<Objectives>): void {
    this._replaceTiles(() => {
      for (const group of groups) {
        // A group without an entry in the table gets an empty list of objectives, so its tile is
        // still drawn.
        this._addTile(this.createTile(group, findLockingGroups(group, groups), objectives.get(group.id) ?? []));
      }
    });
  }

  private createTile(
    group: JWCampaignGroupEntity,
    lockingGroups: readonly JWCampaignGroupEntity[],
    objectives: Objectives,
  ): JWObjectiveGroupView {
    const tile = new JWObjectiveGroupView();
    tile.init();
    showGroup(tile, group, group.objectivesNumber);
    tile.toggleCountdown(false);
    tile.setGameMode(group.gameMode);
    // Only the first set of rewards is shown; a group without one gets an empty list.
    tile.renderRewardsList(getOfferedRewards(group.rewards[0]?.rewards ?? []));
    // The tile is finished here: a group that hasn't begun gets no lock, no state and no task
    // list.
    if (group.isComingSoon()) {
      tile.setGroupComingSoon();
      return tile;
    }
    // The group's own state is set only when showLock() reports no lock, so that it doesn't
    // replace the lock on the tile.
    if (!showLock(tile, group, lockingGroups)) {
      // A group that refreshes can be done again, so once redeemed it is drawn with UNDEFINED and
      // not as finished. One that doesn't refresh keeps its redeemed state.
      const startsOver = group.isRefresh() && group.isRedeemed();
      tile.setState(startsOver ? ObjectiveGroupStateEnum.UNDEFINED : group.state, false, group.objectivesReadyToRedeem);
    }
    tile.renderTaskList(objectives, group.isDoneInFull());
    // This comes after the state and the tasks, so that neither is drawn over the mark for a group
    // that is over.
    if (isOverUnfinished(group)) tile.setGroupExpired();
    return tile;
  }
}
