import { ObjectiveProgressState } from '../../../backend/wire/objectives.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { RedirectId } from '../../../core/links/RedirectId.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';

export interface ObjectiveTaskData {
  readonly id: number;
  readonly name: string;
  readonly description: string;
  /** A `RedirectId`. */
  readonly redirectLink: string;
  /** Whether the user can bring it forward in this app. */
  readonly sarvel: boolean;
  /** How often it has to be done; once without it. */
  readonly multiplier: number | undefined;
  readonly progress: number;
  readonly state: ObjectiveProgressState;
  readonly priority: number;
  readonly prerequisiteObjectives: readonly number[];
}

/** How far an objective is, as its record takes it over. */
export interface TaskProgress {
  readonly id: number;
  readonly progress: number;
  readonly state: ObjectiveProgressState;
  readonly prerequisiteObjectives?: readonly number[];
}

/** What has changed in an objective. */
export type TaskChange = Partial<Omit<TaskProgress, 'id'>>;

/** The screens that show how to do an objective. */
const helpfulLinks: readonly string[] = [
  RedirectId.ACADEMY,
  RedirectId.AUCTION_SEARCH,
  RedirectId.ZDC,
  RedirectId.ZDC_SQUAD,
  RedirectId.SQUAD,
  RedirectId.TRADE_PILE,
];

/** One thing to do, so many times. */
export abstract class BaseObjectiveTaskEntity extends KXObject {
  readonly id: number;
  readonly title: string;
  readonly description: string;
  readonly link: string;
  readonly sarvel: boolean;
  /** How often it has to be done. */
  readonly multiplier: number;
  readonly priority: number;
  readonly onDataUpdated = new KXObservable<[task: BaseObjectiveTaskEntity, change: TaskChange]>();

  private count: number;
  private progressState: ObjectiveProgressState;
  private prerequisites: readonly number[];

  constructor(data: ObjectiveTaskData) {
    super();
    this.id = data.id;
    this.title = data.name;
    this.description = data.description;
    this.link = data.redirectLink;
    this.sarvel = data.sarvel;
    this.multiplier = data.multiplier || 1;
    this.priority = data.priority;
    this.count = data.progress;
    this.progressState = data.state;
    this.prerequisites = [...data.prerequisiteObjectives];
  }

  /** A count beyond the goal belongs to the next time that the objective is done. */
  get progress(): number {
    return this.count > this.multiplier ? this.wrap(this.count) || this.multiplier : this.count;
  }

  set progress(count: number) {
    if (count === this.count) return;
    this.count = count > this.multiplier ? this.wrap(count) : count;
    this.onDataUpdated.notify(this, { progress: this.count });
  }

  get state(): ObjectiveProgressState {
    return this.progressState;
  }

  set state(state: ObjectiveProgressState) {
    if (state === this.progressState) return;
    this.progressState = state;
    this.onDataUpdated.notify(this, { state });
  }

  /** The objectives of the group that have to be done before this one. */
  get prerequisiteObjectives(): number[] {
    return [...this.prerequisites];
  }

  get isLockedByTasks(): boolean {
    return this.prerequisites.length > 0;
  }

  getProgressPercentage(): number {
    return Math.round((this.progress / this.multiplier) * 100);
  }

  isNotStarted(): boolean {
    return this.state === ObjectiveProgressState.INVALID;
  }

  isInProgress(): boolean {
    return this.state === ObjectiveProgressState.IN_PROGRESS;
  }

  isCompleted(): boolean {
    return this.state === ObjectiveProgressState.COMPLETED;
  }

  isRedeemed(): boolean {
    return this.state === ObjectiveProgressState.REDEEMED;
  }

  isXpRedeemed(): boolean {
    return this.state === ObjectiveProgressState.XP_REDEEMED;
  }

  isClaimable(): boolean {
    return this.isCompleted() || this.isXpRedeemed();
  }

  /** Whether a screen of this app helps with it. */
  hasRedirectLink(): boolean {
    return this.sarvel && helpfulLinks.includes(this.link);
  }

  removeLockedTaskId(id: number): void {
    if (!this.prerequisites.includes(id)) return;
    this.prerequisites = this.prerequisites.filter((other) => other !== id);
    this.onDataUpdated.notify(this, { prerequisiteObjectives: this.prerequisiteObjectives });
  }

  /** Takes over how far the same objective is by a fresher word. */
  update({ id, progress, state, prerequisiteObjectives }: TaskProgress): void {
    if (id !== this.id) return;
    const hasNewPrerequisites =
      prerequisiteObjectives !== undefined &&
      !ValueUtils.areArraysShallowEqual(prerequisiteObjectives, this.prerequisites);
    const change: TaskChange = {
      ...(progress !== this.count && { progress }),
      ...(state !== this.state && { state }),
      ...(hasNewPrerequisites && { prerequisiteObjectives: [...prerequisiteObjectives] }),
    };
    this.count = progress;
    this.progressState = state;
    if (hasNewPrerequisites) this.prerequisites = [...prerequisiteObjectives];
    if (Object.keys(change).length > 0) this.onDataUpdated.notify(this, change);
  }

  private wrap(count: number): number {
    return this.multiplier === 1 ? 1 : count % this.multiplier;
  }
}
