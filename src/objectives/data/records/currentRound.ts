import { ObjectiveProgressState, ObjectiveRepeatabilityMode } from '../../../backend/wire/objectives.ts';
import { ObjectiveGroupStateEnum } from '../objectiveEnums.ts';

const { COMPLETED, REWARDED, REDEEM_FAILURE, XP_REDEEMED, UNDEFINED } = ObjectiveGroupStateEnum;

/** How far a group is, as its objectives need to know. */
export interface GroupRound {
  readonly state: ObjectiveGroupStateEnum | undefined;
  readonly repeatabilityMode: ObjectiveRepeatabilityMode | undefined;
  readonly timesCompleted: number | undefined;
}

/** Both back ends have a second word for a completed group. */
export function readGroupState(state: ObjectiveGroupStateEnum | undefined): ObjectiveGroupStateEnum | undefined {
  return state === XP_REDEEMED ? COMPLETED : state;
}

/**
 * Whether a new period has begun for a group that starts over with each. The back ends only set its count back; what
 * was claimed in the last period still looks claimed.
 */
function hasStartedOver({ state, repeatabilityMode, timesCompleted }: GroupRound): boolean {
  const isOver = state === REWARDED || state === REDEEM_FAILURE;
  return repeatabilityMode === ObjectiveRepeatabilityMode.REFRESH && isOver && timesCompleted === 0;
}

/** The state that a group has in its current period. */
export function getCurrentGroupState(round: GroupRound): ObjectiveGroupStateEnum {
  return hasStartedOver(round) ? UNDEFINED : (round.state ?? UNDEFINED);
}

interface Progress {
  readonly state: ObjectiveProgressState;
  readonly progress: number;
}

/** How far an objective is in its group's current period. A count beyond the goal belongs to the next round. */
export function getCurrentProgress({ state, progress }: Progress, goal: number, round: GroupRound): Progress {
  const { INVALID, COMPLETED: DONE, REDEEMED } = ObjectiveProgressState;
  if (hasStartedOver(round)) return { state: state === REDEEMED ? INVALID : state, progress: 0 };
  if (state === DONE || state === REDEEMED) return { state, progress: goal };
  if (progress <= goal) return { state, progress };
  return { state, progress: goal === 1 ? 1 : progress % goal };
}
