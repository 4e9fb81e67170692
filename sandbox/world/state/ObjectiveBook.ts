import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import {
  ObjectiveGroupCompletionMode,
  ObjectiveProgressState,
  ObjectiveRepeatabilityMode,
} from '../../../src/backend/wire/objectives.ts';
import { RewardType } from '../../../src/backend/wire/rewards.ts';
import { ObjectiveGroupStateEnum, ObjectiveSubGroupType } from '../../../src/objectives/data/objectiveEnums.ts';
import type { Clock } from '../Clock.ts';
import type { Award } from '../football/awards.ts';
import type { Deed, Objective, ObjectiveGroup } from '../football/objectives.ts';
import { Refusal } from '../Refusal.ts';

export interface Count {
  progress: number;
  state: ObjectiveProgressState;
}

/** How far a persona is with a group. */
export interface Standing {
  state: ObjectiveGroupStateEnum;
  /** In the current period, for a group that starts over with each. */
  timesCompleted: number;
  period: number;
  /** By the ids of the objectives. */
  readonly counts: Map<number, Count>;
  /** What was answered to the claims since then, for an app that the answer did not reach. */
  readonly answers: Map<string, unknown>;
}

/** Hands out what was won, and gives the answer that tells of it. */
type Pay<Answer> = (awards: readonly Award[]) => Answer;

const DAY = 86400;

const { INVALID, IN_PROGRESS, COMPLETED, REDEEMED, XP_REDEEMED } = ObjectiveProgressState;
const GroupState = ObjectiveGroupStateEnum;

const isPoints = ({ type }: Award) => type === RewardType.XP;
const isClaimable = ({ state }: Count) => state === COMPLETED || state === XP_REDEEMED;
const isDone = (count: Count) => isClaimable(count) || count.state === REDEEMED;

/** The objectives of one persona. Season points come at once when something is done; everything else is claimed. */
export class ObjectiveBook<Group extends ObjectiveGroup = ObjectiveGroup> {
  private readonly standings = new Map<number, Standing>();
  /** The objectives that were brought forward since the app last heard of them. */
  private news = new Map<Group, Set<Objective>>();

  /** Days are counted from the origin, in seconds since the epoch. */
  constructor(
    readonly groups: readonly Group[],
    private origin: number,
    private readonly clock: Clock,
    hasHeadStart: boolean,
    private readonly earn: (points: number) => void = () => {},
  ) {
    if (!hasHeadStart) return;
    for (const group of groups) if (group.head) this.giveHeadStart(group, group.head);
  }

  /** Moves all times back, as if so many days had passed. */
  age(days: number): void {
    this.origin -= days * DAY;
  }

  /** In seconds since the epoch; 0 for none. */
  timeOf(day: number | undefined): number {
    return day === undefined ? 0 : this.origin + day * DAY;
  }

  find(id: number): Group {
    const group = this.groups.find((one) => one.id === id);
    if (!group) throw new Refusal(404, 'There is no such group');
    return group;
  }

  /** A new period only sets the count back: what was claimed in the last one looks claimed until something is done. */
  standingOf(group: Group): Standing {
    const standing = this.standings.get(group.id) ?? this.open(group);
    const period = this.periodOf(group);
    if (period !== standing.period) Object.assign(standing, { period, timesCompleted: 0 });
    return standing;
  }

  countOf(group: Group, { id }: Objective): Count {
    return this.standingOf(group).counts.get(id)!;
  }

  /** Counts a deed towards everything that it brings forward. */
  count(deed: Deed, times = 1): void {
    for (const group of this.groups) {
      const wanted = group.objectives.filter((one) => one.deed === deed);
      if (wanted.length === 0 || !this.isOpen(group)) continue;
      const standing = this.standingOf(group);
      if (standing.state === GroupState.REWARDED && this.hasRoundsLeft(group, standing)) this.startOver(standing);
      if (standing.state === GroupState.REWARDED) continue;
      for (const objective of wanted) this.advance(group, standing, objective, times);
    }
  }

  /** What has changed since it was last asked for. */
  takeNews(): Map<Group, Set<Objective>> {
    const { news } = this;
    this.news = new Map();
    return news;
  }

  claimObjective<Answer>(group: Group, objectiveId: number, pay: Pay<Answer>): Answer {
    const standing = this.standingOf(group);
    const objective = group.objectives.find(({ id }) => id === objectiveId);
    if (!objective) throw new Refusal(404, 'There is no such objective');
    return this.settle(standing, `objective ${objectiveId}`, isClaimable(standing.counts.get(objectiveId)!), () =>
      this.payObjective(standing, objective, pay),
    );
  }

  claimGroup<Answer>(group: Group, pay: Pay<Answer>): Answer {
    const standing = this.standingOf(group);
    return this.settle(standing, 'group', this.isGroupClaimable(group, standing), () =>
      this.payGroup(group, standing, pay),
    );
  }

  /** Claims a group with all that is done in it; of a linear one the highest tier. */
  claimAll<Answer>(group: Group, pay: Pay<Answer>): { own: Answer | undefined; others: [number, Answer][] } {
    const standing = this.standingOf(group);
    const claimable = group.objectives.filter(({ id }) => isClaimable(standing.counts.get(id)!));
    const chosen = this.isLinear(group) ? claimable.slice(-1) : claimable;
    const isWholeGroup = this.isGroupClaimable(group, standing);
    const isOpen = this.isLinear(group) ? this.isLinearClaimable(group, standing) : chosen.length > 0 || isWholeGroup;
    return this.settle(standing, 'all', isOpen, () => {
      const others = chosen.map((one): [number, Answer] => [one.id, this.payObjective(standing, one, pay)]);
      if (this.isLinear(group)) standing.state = GroupState.REWARDED;
      return { own: isWholeGroup ? this.payGroup(group, standing, pay) : undefined, others };
    });
  }

  /** Groups that ended before everything in them was claimed. For a linear one there is some more time for that. */
  leftOvers(): Group[] {
    return this.groups.filter((group) => {
      const { endDay, claimDays = 0 } = group;
      if (endDay === undefined || this.timeOf(endDay + claimDays) > this.clock.seconds()) return false;
      const standing = this.standingOf(group);
      if (this.isLinear(group)) return this.isLinearClaimable(group, standing);
      return this.isGroupClaimable(group, standing) || [...standing.counts.values()].some(isClaimable);
    });
  }

  /** Pays once. Who claims again, since no answer came, hears the same once more. */
  private settle<Answer>(standing: Standing, key: string, isOpen: boolean, pay: () => Answer): Answer {
    if (isOpen) {
      const answer = pay();
      standing.answers.set(key, answer);
      return answer;
    }
    if (!standing.answers.has(key)) throw new Refusal(BrixErrorCode.STATE_INVALID, 'There is nothing to claim');
    return standing.answers.get(key) as Answer;
  }

  private payObjective<Answer>(standing: Standing, { id, awards }: Objective, pay: Pay<Answer>): Answer {
    standing.counts.get(id)!.state = REDEEMED;
    return pay(awards);
  }

  private payGroup<Answer>(group: Group, standing: Standing, pay: Pay<Answer>): Answer {
    if (this.hasRoundsLeft(group, standing)) this.startOver(standing);
    else standing.state = GroupState.REWARDED;
    return pay(group.awards);
  }

  private advance(group: Group, standing: Standing, objective: Objective, times: number): void {
    const count = standing.counts.get(objective.id)!;
    const isLocked = (objective.after ?? []).some((id) => !isDone(standing.counts.get(id)!));
    if (isLocked || isDone(count)) return;
    standing.answers.clear();
    count.progress = Math.min(objective.goal, count.progress + times);
    count.state = IN_PROGRESS;
    this.news.set(group, (this.news.get(group) ?? new Set()).add(objective));
    if (standing.state === GroupState.UNDEFINED) standing.state = GroupState.IN_PROGRESS;
    if (count.progress < objective.goal) return;
    count.state = objective.awards.some(isPoints) ? XP_REDEEMED : COMPLETED;
    this.earnPoints(objective.awards);
    if (standing.state === GroupState.IN_PROGRESS && this.isComplete(group, standing)) this.complete(group, standing);
  }

  private complete(group: Group, standing: Standing): void {
    standing.state = group.awards.some(isPoints) ? GroupState.XP_REDEEMED : GroupState.COMPLETED;
    standing.timesCompleted += 1;
    this.earnPoints(group.awards);
  }

  private earnPoints(awards: readonly Award[]): void {
    for (const { value } of awards.filter(isPoints)) this.earn(value);
  }

  private isComplete(group: Group, { counts }: Standing): boolean {
    const done = [...counts.values()].filter(isDone).length;
    return !this.isLinear(group) && done >= (group.required ?? group.objectives.length);
  }

  private isGroupClaimable(group: Group, { state }: Standing): boolean {
    return !this.isLinear(group) && (state === GroupState.COMPLETED || state === GroupState.XP_REDEEMED);
  }

  private isLinear({ completion }: Group): boolean {
    return completion === ObjectiveGroupCompletionMode.LINEAR;
  }

  private isLinearClaimable({ endDay = 0 }: Group, { state, counts }: Standing): boolean {
    const isOver = this.timeOf(endDay) <= this.clock.seconds();
    return isOver && state !== GroupState.REWARDED && [...counts.values()].some(isClaimable);
  }

  /** Whether something can be done for it now. */
  private isOpen({ startDay, endDay, lockedBy = [], subType }: Group): boolean {
    const now = this.clock.seconds();
    const isLocked = this.groups.some((other) => {
      const { state } = this.standingOf(other);
      const isNextOpen =
        subType === ObjectiveSubGroupType.STADIUM ? state === GroupState.REWARDED : state > GroupState.IN_PROGRESS;
      return lockedBy.includes(other.id) && !isNextOpen;
    });
    return !isLocked && this.timeOf(startDay) <= now && (endDay === undefined || now < this.timeOf(endDay));
  }

  private hasRoundsLeft({ repeatability, repeats = 0 }: Group, { timesCompleted }: Standing): boolean {
    const { UNLIMITED, LIMITED, REFRESH } = ObjectiveRepeatabilityMode;
    if (repeatability === UNLIMITED) return true;
    return (repeatability === LIMITED || repeatability === REFRESH) && timesCompleted < repeats;
  }

  private startOver(standing: Standing): void {
    standing.state = GroupState.UNDEFINED;
    for (const count of standing.counts.values()) Object.assign(count, { progress: 0, state: INVALID });
  }

  private periodOf({ startDay, periodDays }: Group): number {
    return periodDays ? Math.floor((this.clock.seconds() - this.timeOf(startDay)) / (periodDays * DAY)) : 0;
  }

  private open(group: Group): Standing {
    const standing: Standing = {
      state: GroupState.UNDEFINED,
      timesCompleted: 0,
      period: this.periodOf(group),
      counts: new Map(group.objectives.map(({ id }) => [id, { progress: 0, state: INVALID }])),
      answers: new Map(),
    };
    this.standings.set(group.id, standing);
    return standing;
  }

  /** What was done before a group is complete has been claimed; what completes it waits with it. */
  private giveHeadStart(group: Group, { counts, isClaimed }: NonNullable<ObjectiveGroup['head']>): void {
    const standing = this.open(group);
    for (const [index, { id, goal }] of group.objectives.entries()) {
      const progress = Math.min(goal, counts[index]!);
      standing.counts.set(id, { progress, state: progress === goal ? COMPLETED : IN_PROGRESS });
    }
    const isWhole = this.isComplete(group, standing);
    standing.state = isWhole ? GroupState.COMPLETED : GroupState.IN_PROGRESS;
    standing.timesCompleted = isWhole ? 1 : 0;
    if (isClaimed) standing.state = GroupState.REWARDED;
    if (this.isLinear(group) || (isWhole && !isClaimed)) return;
    for (const count of standing.counts.values()) if (isClaimable(count)) count.state = REDEEMED;
  }
}
