import { ObjectiveProgressState, ObjectiveRepeatabilityMode } from '../../../backend/wire/objectives.ts';
import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { getCurrentSecond, getNearestSecond } from '../../../core/utils/seconds.ts';
import { ObjectiveGroupDisplayState, ObjectiveGroupStateEnum } from '../objectiveEnums.ts';
import type { BaseObjectiveTaskEntity, TaskChange, TaskProgress } from './BaseObjectiveTaskEntity.ts';

/** Times are whole seconds since the epoch, 0 for none. */
export interface ObjectiveGroupData<Task> {
  readonly compositeId: string;
  readonly id: number;
  readonly title: string;
  readonly subtitle: string;
  readonly priority: number;
  readonly startTime?: number;
  readonly endTime?: number;
  readonly visibilityTime?: number;
  /** Groups that have to be done first. */
  readonly lockedBy?: readonly number[];
  readonly guidAssetId?: string;
  readonly hasBackgroundImage?: boolean;
  readonly hasHeaderImage?: boolean;
  readonly repeatabilityMode: ObjectiveRepeatabilityMode;
  readonly repeats?: number;
  /** In seconds. */
  readonly refreshInterval?: number;
  readonly timesCompleted?: number;
  /** How many of the objectives complete the group; 0 for all of them. */
  readonly requiredObjectivesCount?: number;
  readonly state: ObjectiveGroupStateEnum;
  readonly objectives: readonly Task[];
}

/** What has changed in a group. An objective that is new to it has its id alone. */
export interface GroupChange {
  state?: ObjectiveGroupStateEnum;
  objectives?: readonly (Pick<TaskProgress, 'id'> & TaskChange)[];
}

/** How far a group and its objectives are, as its record takes it over. */
export interface GroupProgress<Task> {
  readonly state: ObjectiveGroupStateEnum;
  readonly objectives: readonly Task[] | KXHashTable<Task>;
}

const { UNDEFINED, IN_PROGRESS, COMPLETED, REWARDED, REDEEM_FAILURE } = ObjectiveGroupStateEnum;
const { NON_REPEATABLE, LIMITED, REFRESH } = ObjectiveRepeatabilityMode;
const knownModes: readonly string[] = Object.values(ObjectiveRepeatabilityMode);

/** Objectives that are done together, for a reward of the group's own. */
export abstract class BaseObjectiveGroupEntity<
  Task extends BaseObjectiveTaskEntity = BaseObjectiveTaskEntity,
> extends KXObject {
  /** The key under which lists hold the group. */
  readonly compositeId: string;
  readonly id: number;
  readonly title: string;
  readonly subtitle: string;
  readonly priority: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly visibilityTime: number;
  readonly groupIdsToUnlock: readonly number[];
  readonly guidAssetId: string | undefined;
  readonly hasBackgroundImage: boolean;
  readonly hasHeaderImage: boolean;
  readonly repeatabilityMode: ObjectiveRepeatabilityMode;
  readonly repeats: number;
  readonly refreshInterval: number;
  timesCompleted: number;
  readonly requiredObjectivesCount: number;
  /** By their ids. */
  readonly objectives = new KXHashTable<Task>();
  readonly onDataUpdated = new KXObservable<[group: BaseObjectiveGroupEntity, change: GroupChange]>();

  private groupState: ObjectiveGroupStateEnum;

  constructor(data: ObjectiveGroupData<Task>) {
    super();
    this.compositeId = data.compositeId;
    this.id = data.id;
    this.title = data.title;
    this.subtitle = data.subtitle;
    this.priority = data.priority;
    this.startTime = data.startTime ?? 0;
    this.endTime = data.endTime ?? 0;
    this.visibilityTime = data.visibilityTime ?? 0;
    this.groupIdsToUnlock = data.lockedBy ?? [];
    this.guidAssetId = data.guidAssetId;
    this.hasBackgroundImage = data.hasBackgroundImage ?? false;
    this.hasHeaderImage = data.hasHeaderImage ?? false;
    this.repeatabilityMode = data.repeatabilityMode;
    this.repeats = data.repeats ?? 0;
    this.refreshInterval = data.refreshInterval ?? (data.repeatabilityMode === REFRESH ? 1 : 0);
    this.timesCompleted = data.timesCompleted ?? 0;
    this.requiredObjectivesCount = data.requiredObjectivesCount ?? 0;
    this.groupState = data.state;
    for (const task of data.objectives) this.add(task);
    const added = data.objectives.map(({ id }) => ({ id }));
    if (added.length > 0) this.onDataUpdated.notify(this, { objectives: added });
    this.reconcilePrerequisites();
  }

  override dealloc(): void {
    this.objectives.forEach((task) => task.onDataUpdated.unobserve(this));
    this.objectives.clear();
    this.onDataUpdated.clearObservers();
    super.dealloc();
  }

  get state(): ObjectiveGroupStateEnum {
    return this.groupState;
  }

  set state(state: ObjectiveGroupStateEnum) {
    if (state === this.groupState) return;
    this.groupState = state;
    this.onDataUpdated.notify(this, { state });
  }

  get objectivesNumber(): number {
    return this.objectives.length;
  }

  get objectivesCompleted(): number {
    return this.objectives.filter((task) => task.isRedeemed()).length;
  }

  get objectivesReadyToRedeem(): number {
    return this.getClaimableObjectives().length;
  }

  /** The objectives that wait for others. */
  get lockedTasks(): Task[] {
    return this.objectives.filter((task) => task.isLockedByTasks);
  }

  getObjectives(): Task[] {
    return this.objectives.values();
  }

  getClaimableObjectives(): Task[] {
    return this.objectives.filter((task) => task.isClaimable());
  }

  getObjectiveById(id: number): Task | undefined {
    return this.objectives.get(id);
  }

  getPrioritySortedObjectives(): Task[] {
    return this.getObjectives().toSorted((one, other) => one.priority - other.priority);
  }

  /** Takes over how far the group is by a fresher word. Objectives that it doesn't name stay as they are. */
  update({ state, objectives }: GroupProgress<Task>): void {
    const tasks = objectives instanceof KXHashTable ? objectives.values() : objectives;
    const change: GroupChange = {
      ...(state !== this.state && { state }),
      ...(tasks.length > 0 && { objectives: tasks.map((task) => this.merge(task)) }),
    };
    this.groupState = state;
    if (Object.keys(change).length > 0) this.onDataUpdated.notify(this, change);
    this.reconcilePrerequisites();
  }

  setObjectivesCompleted(ids: readonly number[]): void {
    for (const id of ids) {
      const task = this.getObjectiveById(id);
      if (!task) continue;
      task.state = ObjectiveProgressState.REDEEMED;
      task.progress = task.multiplier;
    }
  }

  setAllObjectivesCompleted(): void {
    this.setObjectivesCompleted(this.objectives.map(({ id }) => id));
  }

  /** Opens what has waited for the objective. */
  unlockDependentTasks(id: number): void {
    for (const task of this.lockedTasks) task.removeLockedTaskId(id);
  }

  reconcilePrerequisites(): void {
    for (const task of this.getDoneObjectives()) this.unlockDependentTasks(task.id);
  }

  hasObjectives(): boolean {
    return this.objectivesNumber > 0;
  }

  getNumberOfCompletedObjectives(): number {
    return this.getDoneObjectives().length;
  }

  getMinRequiredObjectivesCount(): number {
    return this.requiredObjectivesCount || this.objectivesNumber;
  }

  /** In per cent; more than a hundred when more objectives are done than the group takes. */
  getProgress(): number {
    const required = this.getMinRequiredObjectivesCount();
    return required === 0 ? 0 : Math.round((this.getNumberOfCompletedObjectives() / required) * 100);
  }

  countNumberOfUnclaimedObjectives(): number {
    return this.objectivesReadyToRedeem;
  }

  isClaimable(): boolean {
    return this.isCompleted() || this.isRedeemFailure();
  }

  isAnyObjectiveClaimable(): boolean {
    return this.objectivesReadyToRedeem > 0 || this.isClaimable();
  }

  /** Whether every objective counts as done, even where its own record is behind. */
  isDoneInFull(): boolean {
    return this.isClaimable() && this.getMinRequiredObjectivesCount() >= this.objectivesNumber;
  }

  isNotStarted(): boolean {
    return this.state === UNDEFINED;
  }

  isInProgress(): boolean {
    return this.state === IN_PROGRESS;
  }

  isCompleted(): boolean {
    return this.state === COMPLETED;
  }

  isRedeemed(): boolean {
    return this.state === REWARDED;
  }

  isRedeemFailure(): boolean {
    return this.state === REDEEM_FAILURE;
  }

  /** In seconds, as the other remaining times. */
  getTimeRemaining(): number {
    return Math.max(0, this.endTime - getNearestSecond());
  }

  getTimeUntilStart(): number {
    return Math.max(0, this.startTime - getNearestSecond());
  }

  /** Until the next period, for a group that starts over with each. */
  getRefreshTimeRemaining(): number {
    if (!this.isRefresh()) return 0;
    const interval = Math.max(1, this.refreshInterval);
    const elapsed = getCurrentSecond() - this.startTime;
    return interval - (elapsed % interval);
  }

  /** In milliseconds since the epoch. */
  getNextRefreshTime(): number {
    return Date.now() + this.getRefreshTimeRemaining() * MS_PER_SECOND;
  }

  isLimited(): boolean {
    return this.repeatabilityMode === LIMITED;
  }

  isRefresh(): boolean {
    return this.repeatabilityMode === REFRESH;
  }

  getRemainingRepeats(): number {
    return Math.max(0, this.repeats - this.timesCompleted);
  }

  hasNoRemainingRepeats(): boolean {
    return (this.isLimited() || this.isRefresh()) && this.getRemainingRepeats() === 0;
  }

  incrementTimesCompleted(): void {
    this.timesCompleted += 1;
  }

  /** Notes that all is done that the group takes. A load may have told so already. */
  complete(): void {
    if (this.isCompleted()) return;
    this.incrementTimesCompleted();
    this.state = COMPLETED;
  }

  /** Starts over from nothing. */
  reset(): void {
    this.state = UNDEFINED;
    this.objectives.forEach((task) => {
      task.state = ObjectiveProgressState.INVALID;
      task.progress = 0;
    });
  }

  /** Begins a new period. */
  refresh(): void {
    if (this.isRedeemed()) this.reset();
    this.timesCompleted = 0;
  }

  /** After a claim of its reward the group is done or starts over; after a failed one it can be claimed again. */
  handleStateAfterClaim(isClaimed: boolean): void {
    if (!knownModes.includes(this.repeatabilityMode)) return;
    if (!isClaimed) this.state = REDEEM_FAILURE;
    else if (this.repeatabilityMode === NON_REPEATABLE || this.hasNoRemainingRepeats()) this.state = REWARDED;
    else this.reset();
  }

  hasExpired(): boolean {
    return this.endTime > 0 && this.getTimeRemaining() === 0;
  }

  isLockedBehindStartTime(): boolean {
    return this.visibilityTime === 0 && this.startTime > getNearestSecond();
  }

  isComingSoon(): boolean {
    const now = getNearestSecond();
    return this.visibilityTime > 0 && this.visibilityTime < now && now < this.startTime;
  }

  getDisplayState(): ObjectiveGroupDisplayState {
    if (this.isLockedBehindStartTime()) return ObjectiveGroupDisplayState.SCHEDULED;
    if (this.isComingSoon()) return ObjectiveGroupDisplayState.COMING_SOON;
    return this.hasExpired() ? ObjectiveGroupDisplayState.EXPIRED : ObjectiveGroupDisplayState.ACTIVE;
  }

  /** Passes the news of an objective on as the group's own. */
  protected _onObjectiveUpdated(_: object, { id }: BaseObjectiveTaskEntity, { progress, state }: TaskChange): void {
    this.onDataUpdated.notify(this, { objectives: [{ id, ...(progress && { progress }), ...(state && { state }) }] });
  }

  private getDoneObjectives(): Task[] {
    return this.objectives.filter((task) => task.isClaimable() || task.isRedeemed());
  }

  private add(task: Task): void {
    this.objectives.set(task.id, task);
    task.onDataUpdated.observe(this, this._onObjectiveUpdated);
  }

  private merge(task: Task): Pick<TaskProgress, 'id'> & TaskChange {
    const known = this.getObjectiveById(task.id);
    if (!known) {
      this.add(task);
      return { id: task.id };
    }
    known.update(task);
    return { id: known.id, progress: known.progress, state: known.state };
  }
}
