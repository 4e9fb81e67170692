/*
 * Flattens the nested progress record of a back-end answer, where categories hold groups and
 * groups hold objectives, into one QVObjectivesUpdateVO with an entry for each objective.
 * createObjectivesUpdate fills in the plain values and passes the categories to
 * generateUpdateEntries, which settles the type of a group before generateGroupEntries builds its
 * entries. No state is kept between calls.
 */
import type { ObjectiveProgressState } from '../../backend/wire/objectives.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { ObjectiveGroupStateEnum, ObjectiveGroupType } from './objectiveEnums.ts';
import { QVObjectivesUpdateVO } from './QVObjectivesUpdateVO.ts';
import { QVObjectiveUpdateEntryVO } from './QVObjectiveUpdateEntryVO.ts';

interface GroupProgress {
  readonly groupId: number;
  readonly state: ObjectiveGroupStateEnum;
  readonly groupType?: ObjectiveGroupType;
  readonly objectiveProgressList?: readonly {
    readonly objectiveId: number;
    readonly state: ObjectiveProgressState;
    readonly progressCount?: number;
  }[];
}

interface CategoryProgress {
  readonly categoryId: number;
  readonly scmpGroupProgressList?: readonly GroupProgress[];
}

/** What many answers of the game-mode back end carry beside their own result. */
export interface ObjectivesUpdateRecord {
  readonly learningGroupProgressList?: readonly CategoryProgress[];
  readonly autoRedeemedXp?: number;
  readonly needsGroupsRefresh?: boolean;
  readonly newDailyObjectives?: unknown;
  readonly needsMilestonesAutoClaim?: boolean;
  readonly xpCapReached?: boolean;
  readonly xpCapResetTime?: number;
}

/** Reads what an action did to the user's objectives. */
export class QVObjectivesUpdateFactory extends KXObject {
  /**
   * A truthy newDailyObjectives asks for a reload of the groups even without needsGroupsRefresh,
   * and an empty array counts as truthy. unclaimedRewards stays undefined when the record leaves
   * it out, which the result's equals tells apart from false.
   */
  createObjectivesUpdate(record: ObjectivesUpdateRecord): QVObjectivesUpdateVO {
    return Object.assign(new QVObjectivesUpdateVO(), {
      experienceGained: ValueUtils.isNumber(record.autoRedeemedXp) ? record.autoRedeemedXp : 0,
      refreshGroups: record.needsGroupsRefresh === true || Boolean(record.newDailyObjectives),
      unclaimedRewards: record.needsMilestonesAutoClaim,
      updates: this.generateUpdateEntries(readList(record.learningGroupProgressList), ObjectiveGroupType.LEARNING),
      qvSpCapReached: record.xpCapReached ?? false,
      qvSpCapResetTime: record.xpCapResetTime ?? 0,
    });
  }

  /** A group that names no type has that of the one before it in its category. */
  generateUpdateEntries(
    categories: readonly CategoryProgress[],
    defaultType: ObjectiveGroupType,
  ): QVObjectiveUpdateEntryVO[] {
    return categories.flatMap(({ categoryId, scmpGroupProgressList }) => {
      // Starts again from the default in each category, so a type never carries over into the next
      // one.
      let groupType = defaultType;
      return readList(scmpGroupProgressList).flatMap((group) => {
        // Only null or undefined falls back, so INVALID (0) counts as a named type. With the
        // default 1, groups that name none, 3 and none get 1, 3 and 3.
        groupType = group.groupType ?? groupType;
        return this.generateGroupEntries(categoryId, groupType, group);
      });
    });
  }

  /**
   * Type 3 and group 202 give 3-202, so equal group numbers of different types stay apart.
   */
  createCompositeGroupId(type: ObjectiveGroupType, groupId: number): string {
    return `${type}-${groupId}`;
  }

  private generateGroupEntries(
    categoryId: number,
    groupType: ObjectiveGroupType,
    { groupId, state, objectiveProgressList }: GroupProgress,
  ): QVObjectiveUpdateEntryVO[] {
    const { XP_REDEEMED, COMPLETED } = ObjectiveGroupStateEnum;
    // A group with an empty list yields no entry, so its state goes unreported. A count that is no
    // number becomes -1, apart from a real 0.
    return readList(objectiveProgressList).map((objective) =>
      Object.assign(new QVObjectiveUpdateEntryVO(), {
        categoryId,
        groupId,
        groupType,
        groupCompositeId: this.createCompositeGroupId(groupType, groupId),
        groupState: state === XP_REDEEMED ? COMPLETED : state,
        objectiveId: objective.objectiveId,
        objectiveState: objective.state,
        objectiveProgress: ValueUtils.isNumber(objective.progressCount) ? objective.progressCount : -1,
      }),
    );
  }
}
