import { services } from '../../../../registries.ts';
import type { BaseObjectiveGroupEntity } from '../../../data/records/BaseObjectiveGroupEntity.ts';
import type { BaseObjectiveGroupView } from '../tiles/BaseObjectiveGroupView.ts';

/** The pictures or the title, how far the group is, and how often it can be done. */
export function showGroup(tile: BaseObjectiveGroupView, group: BaseObjectiveGroupEntity, required: number): void {
  const { guidAssetId, hasBackgroundImage, hasHeaderImage, title } = group;
  tile.setId(group.compositeId);
  if (hasBackgroundImage) tile.setBackgroundImage(guidAssetId);
  tile.setHeaderImage(hasHeaderImage ? guidAssetId : undefined, title);
  tile.setProgress(group.getProgress());
  const counts = [group.getNumberOfCompletedObjectives(), required];
  tile.setProgressLabel(services.Localization.localize('common.fraction', counts));
  tile.updateRepeatableState(group);
}

/** Shows what keeps the group closed; answers whether anything does. */
export function showLock(
  tile: BaseObjectiveGroupView,
  group: BaseObjectiveGroupEntity,
  lockingGroups: readonly BaseObjectiveGroupEntity[],
): boolean {
  const { Localization } = services;
  if (lockingGroups.length > 0) {
    tile.setOverlayText(Localization.localize('scmp.group.description.lockedBy'));
    tile.setLockedbyGroups(lockingGroups.map(({ compositeId }) => compositeId));
    tile.setGroupLocked(lockingGroups);
    return true;
  }
  if (!group.isLockedBehindStartTime()) return false;
  tile.setOverlayText(Localization.localize('scmp.group.description.locked'));
  tile.setGroupScheduled();
  return true;
}

/** Nothing can be brought forward there any more, and nothing is left to claim. */
export function isOverUnfinished(group: BaseObjectiveGroupEntity): boolean {
  const isUnfinished = group.isInProgress() || group.isNotStarted();
  return group.hasExpired() && isUnfinished && group.countNumberOfUnclaimedObjectives() === 0;
}
