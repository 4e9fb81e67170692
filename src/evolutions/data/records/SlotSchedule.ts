import { AcademySlotState } from '../../../core/constants/academyEnums.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { getNearestSecond } from '../../../core/utils/seconds.ts';

export interface SlotScheduleOptions {
  readonly endTime?: number;
  readonly endTimePurchaseVisibility?: number;
  readonly unlockTime?: number;
  readonly refreshPeriod: number;
  readonly numberOfRepetitions: number;
  readonly repetitionIndex: number;
  readonly additionalRepetitionsCount: number;
}

const NONE = -1;
const UNLIMITED = -1;

function getSecondsUntil(time: number): number {
  return Math.max(0, time - getNearestSecond());
}

function isOver(time: number): boolean {
  return time > 0 && time < getNearestSecond();
}

/** When an evolution can be done, and how often. Times are in seconds since the epoch, -1 for none. */
export abstract class SlotSchedule extends KXObject {
  readonly endTime: number;
  /** Until when a player can be entered. */
  readonly endTimePurchaseVisibility: number;
  /** When it can be done again. */
  readonly cooldownTime: number;
  /** The seconds between two times. */
  readonly refreshPeriod: number;
  /** How often it can be done; 0 for once, -1 for any number of times. */
  readonly numberOfRepetitions: number;
  /** The current time, counted from 1. */
  readonly repetitionIndex: number;
  readonly additionalRepetitionsCount: number;

  constructor(options: SlotScheduleOptions) {
    super();
    this.endTime = options.endTime ?? NONE;
    this.endTimePurchaseVisibility = options.endTimePurchaseVisibility ?? NONE;
    this.cooldownTime = options.unlockTime ?? NONE;
    this.refreshPeriod = options.refreshPeriod;
    this.numberOfRepetitions = options.numberOfRepetitions;
    this.repetitionIndex = options.repetitionIndex;
    this.additionalRepetitionsCount = options.additionalRepetitionsCount;
  }

  abstract get status(): AcademySlotState;

  isActive(): boolean {
    return this.status === AcademySlotState.ACTIVE;
  }

  /** Whether there is a player in it. */
  isStarted(): boolean {
    return this.isActive() || this.status === AcademySlotState.INACTIVE;
  }

  isOnCooldown(): boolean {
    return this.status === AcademySlotState.ON_COOLDOWN;
  }

  hasExpiry(): boolean {
    return this.endTime > 0;
  }

  hasEnrolmentExpiry(): boolean {
    return this.endTimePurchaseVisibility > 0;
  }

  hasCooldownTime(): boolean {
    return this.cooldownTime > 0;
  }

  hasEndTimeExpired(): boolean {
    return isOver(this.endTime);
  }

  hasEnrollmentExpired(): boolean {
    return isOver(this.endTimePurchaseVisibility);
  }

  getEvolutionsTimeRemaining(): number {
    return getSecondsUntil(this.endTime);
  }

  getEnrollmentTimeRemaining(): number {
    return getSecondsUntil(this.endTimePurchaseVisibility);
  }

  getCooldownTimeRemaining(): number {
    return getSecondsUntil(this.cooldownTime);
  }

  getRefreshPeriodTime(): number {
    return this.refreshPeriod;
  }

  /** Whether it can't be done again, although it has times left. */
  willEnrollmentExpireBeforeCooldownEnds(): boolean {
    return (
      this.isOnCooldown() &&
      this.hasEnrolmentExpiry() &&
      this.getCooldownTimeRemaining() > this.getEnrollmentTimeRemaining()
    );
  }

  isRepeatable(): boolean {
    return this.numberOfRepetitions !== 0;
  }

  hasUnlimitedRepetitions(): boolean {
    return this.numberOfRepetitions === UNLIMITED;
  }

  /** Without the current time, once it has begun; -1 for any number. */
  getRemainingRepetitions(): number {
    if (this.hasUnlimitedRepetitions()) return UNLIMITED;
    return this.numberOfRepetitions - this.repetitionIndex + (this.isStarted() ? 0 : 1);
  }

  hasAdditionalRepetitions(): boolean {
    return this.additionalRepetitionsCount > 0;
  }

  getAdditionalRepetitions(): number {
    return this.additionalRepetitionsCount;
  }
}
