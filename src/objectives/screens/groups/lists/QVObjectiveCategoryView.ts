/*
 * Draws the groups of a category as tiles and keeps their times current. `setCategoryGroups`
 * discards the former tiles and builds new ones, each filled with its time, lock or claim state,
 * tasks and rewards before it joins the list. Between such rebuilds the two update methods change
 * the tiles in place, finding each tile's group by the tile's id. Taps are left to the base class,
 * which reports claims and requests for details under the event names given here.
 */
import { textEnum } from '../../../../core/base/enums.ts';
import type { KXHashTable } from '../../../../core/base/KXHashTable.ts';
import { services } from '../../../../registries.ts';
import { ObjectiveGroupStateEnum } from '../../../data/objectiveEnums.ts';
import type { QVCampaignCategoryEntity } from '../../../data/records/QVCampaignCategoryEntity.ts';
import type { QVCampaignGroupEntity } from '../../../data/records/QVCampaignGroupEntity.ts';
import type { QVCampaignObjectiveEntity } from '../../../data/records/QVCampaignObjectiveEntity.ts';
import { QVObjectiveUtils, type GroupDisplayLabels } from '../parts/QVObjectiveUtils.ts';
import { QVObjectiveGroupView } from '../tiles/QVObjectiveGroupView.ts';
import { ObjectiveGroupListView } from './ObjectiveGroupListView.ts';
import { isOverUnfinished, showGroup, showLock } from './showGroup.ts';

/** What can be claimed together now. */
interface ClaimSwitches {
  readonly claimAllEnabled: boolean;
  /**
   * While this is off, a linear group is drawn as not claimable even if its reward is ready.
   */
  readonly linearClaimEnabled: boolean;
}

type Tasks = readonly QVCampaignObjectiveEntity[];

/** The groups of one category of the game mode. */
export class QVObjectiveCategoryView extends ObjectiveGroupListView<QVObjectiveGroupView> {
  /**
   * Static, because the constructor hands it to `super` before `this` may be used.
   */
  static readonly Event = textEnum({
    CLAIM_REWARD: 'QVObjectiveCategoryView.CLAIM_REWARD',
    REWARD_INFO: 'QVObjectiveCategoryView.REWARD_INFO',
  });

  constructor() {
    super(QVObjectiveCategoryView.Event);
  }

  /** The tasks are those to show, by the groups' ids. */
  setCategoryGroups(
    category: QVCampaignCategoryEntity,
    groups: readonly QVCampaignGroupEntity[],
    tasks: KXHashTable<Tasks>,
    switches: ClaimSwitches,
  ): void {
    this._replaceTiles(() => {
      // Tasks are looked up by `group.id`, while tiles are found by composite id, so the two keys
      // can't be swapped. A group without an entry gets an empty task list.
      for (const group of groups) this.generateObjectiveGroupTile(category, group, tasks.get(group.id) ?? [], switches);
    });
  }

  generateObjectiveGroupTile(
    category: QVCampaignCategoryEntity,
    group: QVCampaignGroupEntity,
    tasks: Tasks,
    switches: ClaimSwitches,
  ): void {
    const tile = new QVObjectiveGroupView();
    tile.init();
    showGroup(tile, group, group.getMinRequiredObjectivesCount());
    // These are the same two cases in which `showTime` writes a text; change them together.
    tile.toggleCountdown(group.canExpire() || group.isComingSoon());
    this.showTime(tile, group);
    // A group that has yet to open gets no lock, tasks or rewards.
    if (group.isComingSoon()) tile.setGroupComingSoon();
    else this.showContent(tile, group, category.getLockingGroups(group.compositeId), tasks, switches);
    // Follows the content, so that the expired look is applied on top of the state set there.
    if (isOverUnfinished(group)) tile.setGroupExpired();
    this._addTile(tile);
  }

  setGroupCountdown(tile: QVObjectiveGroupView, { countdownKey, countdownSecs }: GroupDisplayLabels): void {
    const { Localization } = services;
    // The check is for null, so 0 seconds still fills in a time; null leaves the text without a
    // parameter.
    const time = countdownSecs === null ? [] : [Localization.localizeTimeRemaining(countdownSecs)];
    tile.setCountdown(Localization.localize(countdownKey, time));
  }

  /** To be called now and then. A group that is gone is over. */
  updateGroupsTimeRemaining(groups: KXHashTable<QVCampaignGroupEntity>): void {
    for (const tile of this.groups) {
      // The table must be keyed by composite id, or each tile would look like that of a vanished
      // group and be marked expired.
      const group = groups.get(tile.getId());
      if (group) this.showTime(tile, group);
      else tile.setCountdown(services.Localization.localize('objectives.tile.expired'));
      if (!group || isOverUnfinished(group)) tile.setGroupExpired();
    }
  }

  updateGroupsTimeToRefresh(groups: KXHashTable<QVCampaignGroupEntity>): void {
    for (const tile of this.groups) {
      const group = groups.get(tile.getId());
      // A missing group is skipped here, since `updateGroupsTimeRemaining` already marks its tile
      // as expired.
      if (group) tile.updateRepeatableState(group);
    }
  }

  private showTime(tile: QVObjectiveGroupView, group: QVCampaignGroupEntity): void {
    const { Localization } = services;
    // The start is checked first: a group that is still to open and also has an end tells when it
    // opens.
    if (group.isComingSoon()) {
      const time = Localization.localizeTimeRemaining(group.getTimeUntilStart());
      tile.setCountdown(Localization.localize('scmp.group.opens', [time]));
    } else if (group.canExpire()) {
      this.setGroupCountdown(tile, QVObjectiveUtils.getGroupDisplayLabels(group));
    }
  }

  private showContent(
    tile: QVObjectiveGroupView,
    group: QVCampaignGroupEntity,
    lockingGroups: readonly QVCampaignGroupEntity[],
    tasks: Tasks,
    switches: ClaimSwitches,
  ): void {
    // A lock takes the place of the claim state, yet tasks and rewards are drawn either way.
    if (!showLock(tile, group, lockingGroups)) this.showState(tile, group, switches);
    if (!group.isLinear()) {
      tile.renderTaskList(tasks, group.requiredObjectivesCount, group.isDoneInFull());
      tile.renderRewardsList(group.rewards.rewards);
      return;
    }
    // A linear group shows the rewards of its display tier, or none without such a tier, and
    // passes 0 as the number of required tasks.
    const headingKey = group.canExpire() ? QVObjectiveUtils.getGroupDisplayLabels(group).rewardLabelKey : undefined;
    tile.renderTaskList(tasks, 0);
    tile.renderRewardsList(group.getLinearDisplayTier()?.rewards.rewards ?? [], headingKey);
  }

  private showState(
    tile: QVObjectiveGroupView,
    group: QVCampaignGroupEntity,
    { claimAllEnabled, linearClaimEnabled }: ClaimSwitches,
  ): void {
    // With `linearClaimEnabled` false and a claimable reward, the tile gets
    // `setLinearState(false)`. Once redeemed, a linear group takes the general path below.
    if (group.isLinear() && !group.isRedeemed()) {
      tile.setLinearState(linearClaimEnabled && group.isLinearRewardClaimable());
      return;
    }
    // A redeemed group that refreshes will be playable again, so it isn't drawn with its redeemed
    // state.
    const startsOver = group.isRefresh() && group.isRedeemed();
    const state = startsOver ? ObjectiveGroupStateEnum.UNDEFINED : group.state;
    tile.setState(state, claimAllEnabled, group.objectivesReadyToRedeem);
  }
}
