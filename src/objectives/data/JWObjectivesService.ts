import { ObjectiveProgressState } from '../../backend/wire/objectives.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ObjectiveGroupStateEnum } from './objectiveEnums.ts';
import type { QVCampaignGroupEntity } from './records/QVCampaignGroupEntity.ts';
import type { QVObjectivesUpdateVO } from './QVObjectivesUpdateVO.ts';
import type { QVObjectiveUpdateEntryVO } from './QVObjectiveUpdateEntryVO.ts';
import { RewardClaims } from './services/RewardClaims.ts';

const { COMPLETED, REDEEMED, XP_REDEEMED } = ObjectiveProgressState;

function isComplete({ objectiveState }: QVObjectiveUpdateEntryVO): boolean {
  return objectiveState === COMPLETED || objectiveState === REDEEMED || objectiveState === XP_REDEEMED;
}

/**
 * The season, with the objectives of its own back end, and the objectives of the game mode. It hears of whatever brings
 * them forward.
 */
export class JWObjectivesService extends RewardClaims {
  /** Updates are applied one after another, so that the latest word counts. */
  private lastUpdate: Promise<void> = Promise.resolve();

  override init(): void {
    super.init();
    getDefaultDispatcher().addObserver(AppNotification.OBJECTIVE_UPDATE, this, this.update);
  }

  override dealloc(): void {
    getDefaultDispatcher().removeObserver(AppNotification.OBJECTIVE_UPDATE, this);
    this.objectivesRepository.dealloc();
    super.dealloc();
  }

  override reset(): void {
    super.reset();
    this.lastUpdate = Promise.resolve(); // one that waits for the former persona's answer never ends
  }

  /** Takes over what an action has done to the objectives. */
  update(_: object, _sender: object, update: QVObjectivesUpdateVO): void {
    if (this._getPersonaId() === undefined) return; // the news of someone who has signed out
    const { experienceGained, updates, refreshGroups, qvSpCapReached, qvSpCapResetTime } = update;
    this.addCampaignXp(experienceGained);
    this._setSpCap(qvSpCapReached, qvSpCapResetTime);
    if (updates.length > 0) this.triggerUpdates(updates, refreshGroups);
    else if (refreshGroups) this.flushCategoryCache();
  }

  triggerUpdates(entries: readonly QVObjectiveUpdateEntryVO[], refreshGroups: boolean): void {
    this.lastUpdate = this.lastUpdate
      .then(() => this.applyEntries(entries))
      .catch(reportError)
      .then(() => {
        if (refreshGroups) this.flushCategoryCache();
      });
  }

  /** Whatever follows an entry whose category can't be found is left to the next load. */
  private async applyEntries(entries: readonly QVObjectiveUpdateEntryVO[]): Promise<void> {
    const updatedGroups = new Set<string>();
    for (const entry of entries) {
      // The next load brings everything; only for what is complete, of which the user hears, it can't wait.
      if (this.isQVObjectivesCacheExpired() && !isComplete(entry)) continue;
      const { groupCompositeId } = entry;
      const category = (await resultOf(this.requestCategoryById(entry.categoryId))).data?.category;
      if (!category) return;
      const group = (await resultOf(this.requestGroup(category, groupCompositeId))).data?.group;
      if (!group) continue;
      this.applyToObjective(group, entry);
      if (!updatedGroups.has(groupCompositeId)) this.applyToGroup(group, entry);
      updatedGroups.add(groupCompositeId);
    }
  }

  private applyToObjective(group: QVCampaignGroupEntity, entry: QVObjectiveUpdateEntryVO): void {
    const objective = group.getObjectiveById(entry.objectiveId);
    if (!objective) return;
    objective.state = entry.objectiveState;
    if (entry.objectiveProgress >= 0) objective.progress = entry.objectiveProgress;
    if (!objective.isClaimable() && !objective.isRedeemed()) return;
    group.unlockDependentTasks(objective.id);
    getDefaultDispatcher().notify(AppNotification.OBJECTIVE_COMPLETE, this, { name: objective.title });
  }

  private applyToGroup(group: QVCampaignGroupEntity, { groupState }: QVObjectiveUpdateEntryVO): void {
    if (groupState === ObjectiveGroupStateEnum.COMPLETED) group.complete();
    else group.state = groupState;
    if (!group.isClaimable() && !group.isRedeemed()) return;
    getDefaultDispatcher().notify(AppNotification.OBJECTIVE_GROUP_COMPLETE, this, { name: group.title });
  }
}
