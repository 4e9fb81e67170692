import { ObjectiveProgressState } from '../../backend/wire/objectives.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { ObjectiveGroupStateEnum, ObjectiveGroupType } from './objectiveEnums.ts';

const comparedFields = [
  'categoryId',
  'groupId',
  'groupState',
  'groupType',
  'objectiveId',
  'objectiveProgress',
  'objectiveState',
] as const satisfies readonly (keyof QVObjectiveUpdateEntryVO)[];

/** An objective that an action has brought forward. */
export class QVObjectiveUpdateEntryVO extends KXObject {
  categoryId = -1;
  groupId = -1;
  groupType: ObjectiveGroupType = ObjectiveGroupType.INVALID;
  /** The key under which the category holds the group. */
  groupCompositeId = '';
  groupState: ObjectiveGroupStateEnum = ObjectiveGroupStateEnum.UNDEFINED;
  objectiveId = -1;
  objectiveState: ObjectiveProgressState = ObjectiveProgressState.INVALID;
  /** -1 when it is not told. */
  objectiveProgress = -1;

  value(): string {
    return JSON.stringify(this);
  }

  equals(other: unknown): boolean {
    return other instanceof QVObjectiveUpdateEntryVO && comparedFields.every((field) => other[field] === this[field]);
  }
}
