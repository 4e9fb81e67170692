import { KXObject } from '../../core/base/KXObject.ts';
import type { ObjectiveGroupStateEnum, ObjectiveGroupType } from './objectiveEnums.ts';

/** An objective that an action has brought forward. */
export interface QVObjectiveUpdateEntryVO {
  readonly categoryId: number;
  readonly groupId: number;
  readonly groupType: ObjectiveGroupType;
  /** The key under which the category holds the group. */
  readonly groupCompositeId: string;
  readonly groupState: ObjectiveGroupStateEnum;
  readonly objectiveId: number;
  readonly objectiveState: unknown;
  /** -1 when it is not told. */
  readonly objectiveProgress: number;
}

/** What an action did to the user's objectives. */
export class QVObjectivesUpdateVO extends KXObject {
  /** Season points that were granted right away. */
  experienceGained = 0;
  /** Whether the groups have to be loaded again. */
  refreshGroups = false;
  /** Whether rewards of milestones wait to be claimed for the user. */
  unclaimedRewards: boolean | undefined = undefined;
  updates: readonly QVObjectiveUpdateEntryVO[] = [];
  qvSpCapReached = false;
  /** In seconds since the epoch. */
  qvSpCapResetTime = 0;
}
