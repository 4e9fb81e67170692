import { AcademyObjectiveState } from '../../../core/constants/academyEnums.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { getNearestSecond } from '../../../core/utils/seconds.ts';

interface AcademyObjectiveOptions {
  readonly id: number;
  readonly name: string;
  readonly description: string;
  readonly state: AcademyObjectiveState;
  readonly currentProgress?: number;
  readonly multiplier?: number;
}

/**
 * What has to be done for one level of an evolution. A level that only takes its time has one objective for it: the
 * progress is when it began, in seconds since the epoch, and the multiplier how many seconds it takes.
 */
export class QVAcademyObjectiveEntity extends KXObject {
  readonly id: number;
  readonly title: string;
  readonly description: string;
  readonly state: AcademyObjectiveState;
  progress: number;
  /** How often it has to be done. */
  readonly multiplier: number;

  constructor(options: AcademyObjectiveOptions) {
    super();
    this.id = options.id;
    this.title = options.name;
    this.description = options.description;
    this.state = options.state;
    this.progress = options.currentProgress || 0;
    this.multiplier = options.multiplier || 1;
  }

  getProgressPercentage(): number {
    const percentage = Math.round((this.progress / this.multiplier) * 100);
    return Number.isFinite(percentage) ? percentage : 0;
  }

  isNotStarted(): boolean {
    return this.state === AcademyObjectiveState.NOT_STARTED;
  }

  isInProgress(): boolean {
    return this.state === AcademyObjectiveState.IN_PROGRESS;
  }

  isCompleted(): boolean {
    return this.state === AcademyObjectiveState.COMPLETED;
  }

  /** In seconds, for an objective that only takes its time. */
  calculateTimedEvoRemainingTime(): number {
    return Math.max(0, this.multiplier - (getNearestSecond() - this.progress));
  }
}
