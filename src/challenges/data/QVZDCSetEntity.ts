import { ZDCRepeatabilityMode } from '../../backend/wire/challenges.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { SECONDS_PER_DAY } from '../../core/constants/appConstants.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { getGracePeriod, type QVZDCChallengeEntity } from './QVZDCChallengeEntity.ts';
import { getCurrentSecond } from '../../core/utils/seconds.ts';

/** What the back end says of a set. */
export type SetData = Pick<
  QVZDCSetEntity,
  | 'id'
  | 'name'
  | 'description'
  | 'priority'
  | 'startTime'
  | 'endTime'
  | 'assetId'
  | 'previewImageId'
  | 'awards'
  | 'isFeatured'
  | 'hidden'
  | 'tutorial'
  | 'challengesCount'
  | 'scoreRequirement'
  | 'repeatabilityMode'
  | 'repeats'
  | 'refreshInterval'
  | 'isFavourite'
  | 'challengesCompletedCount'
  | 'timesCompleted'
  | 'totalSubmittedScore'
>;

const { NON_REPEATABLE, LIMITED, REFRESH } = ZDCRepeatabilityMode;
/** An end that is further away is not worth telling. */
const LONGEST_COUNTDOWN = 365 * SECONDS_PER_DAY;

/** Challenges that pay once more when all of them are done. Times are in whole seconds since the epoch, 0 for none. */
export class QVZDCSetEntity extends KXObject {
  /** By their ids; there once they have been asked for. */
  readonly challenges = new KXHashTable<QVZDCChallengeEntity>();

  readonly id!: number;
  readonly name!: string;
  readonly description!: string;
  readonly priority!: number;
  readonly startTime!: number;
  readonly endTime!: number;
  /** Names the picture. */
  readonly assetId!: number | string;
  /** Names the picture of the rewards; empty without one. */
  readonly previewImageId!: string;
  readonly awards!: readonly QVRewardVO[];
  /** Whether the game's makers point it out. */
  readonly isFeatured!: boolean;
  /** Whether its only challenge opens in place of it. */
  readonly hidden!: boolean;
  readonly tutorial!: boolean;
  readonly challengesCount!: number;
  /** What players have to be worth together in all of its challenges, where no squads are asked for; else 0. */
  readonly scoreRequirement!: number;
  readonly repeatabilityMode!: ZDCRepeatabilityMode;
  /** How often it can be completed, in each period where there are such. */
  readonly repeats!: number;
  /** The length of a period, in seconds. */
  readonly refreshInterval!: number;

  isFavourite!: boolean;
  /** Since the set was last completed. */
  challengesCompletedCount!: number;
  timesCompleted!: number;
  totalSubmittedScore!: number;

  constructor(data: SetData) {
    super();
    Object.assign(this, data);
  }

  get notExpirable(): boolean {
    return this.endTime === 0;
  }

  get isSingleChallenge(): boolean {
    return this.challengesCount === 1;
  }

  get isRepeatable(): boolean {
    return this.repeatabilityMode !== NON_REPEATABLE;
  }

  get isLimitedRepeatable(): boolean {
    return this.repeatabilityMode === LIMITED || this.repeatabilityMode === REFRESH;
  }

  get isExpiryVisible(): boolean {
    return !this.notExpirable && this.getTimeRemaining() <= LONGEST_COUNTDOWN;
  }

  challengesComplete(): boolean {
    return this.challengesCount === this.challengesCompletedCount;
  }

  isAtLastChallenge(): boolean {
    return this.challengesCompletedCount + 1 === this.challengesCount;
  }

  /** Whether it belongs among the favourites: one that is done for good doesn't. */
  isAmongFavourites(): boolean {
    return this.isFavourite && (this.isRepeatable || !this.isComplete());
  }

  /** What the challenge brings when it is done now: the last one pays for the set as well. */
  getAwardsFor(challenge: QVZDCChallengeEntity): readonly QVRewardVO[] {
    return this.isAtLastChallenge() ? [...challenge.awards, ...this.awards] : challenge.awards;
  }

  /** Whether there is nothing left to do. */
  isComplete(): boolean {
    const isUsedUp = !this.isRepeatable || (this.isLimitedRepeatable && this.getRepeatsRemaining() === 0);
    return this.challengesComplete() && isUsedUp;
  }

  isOneClickZDC(): boolean {
    return this.scoreRequirement > 0;
  }

  isDisplayable(): boolean {
    return !this.hasExpired();
  }

  /** Negative after the end. */
  getTimeRemaining(): number {
    return this.endTime - getCurrentSecond();
  }

  /** With the grace period for those who have begun in time. */
  hasExpired(withGrace = false): boolean {
    return !this.notExpirable && this.getTimeRemaining() + (withGrace ? getGracePeriod() : 0) < 0;
  }

  getChallenge(id: number): QVZDCChallengeEntity | undefined {
    return this.challenges.get(id);
  }

  getChallenges(): QVZDCChallengeEntity[] {
    return this.challenges.values();
  }

  /** A challenge that is here already stays the same record. */
  setChallenges(challenges: readonly QVZDCChallengeEntity[]): void {
    for (const challenge of challenges) {
      const known = this.getChallenge(challenge.id);
      if (known) known.update(challenge);
      else this.challenges.set(challenge.id, challenge);
    }
    const all = this.getChallenges();
    const completed = all.filter((challenge) => challenge.isCompleted()).length;
    if (all.length === this.challengesCount) this.challengesCompletedCount = completed; // some may have been done on a console
  }

  getPreviewImageId(): string {
    return this.previewImageId;
  }

  getTimeSinceStart(): number {
    return getCurrentSecond() - this.startTime;
  }

  getTimeSinceRefreshPeriodStart(): number {
    return this.refreshInterval > 0 ? this.getTimeSinceStart() % this.refreshInterval : 0;
  }

  getRefreshPeriodStartTime(): number {
    return getCurrentSecond() - this.getTimeSinceRefreshPeriodStart();
  }

  getRefreshPeriodEndTime(): number {
    return this.getRefreshPeriodStartTime() + this.refreshInterval;
  }

  getRefreshTimeRemaining(): number {
    return this.repeatabilityMode === REFRESH ? this.refreshInterval - this.getTimeSinceRefreshPeriodStart() : 0;
  }

  getRepeatsRemaining(): number {
    return this.isLimitedRepeatable ? this.repeats - this.timesCompleted : 0;
  }

  /** From 0 to 1. */
  getScoreProgress(): number {
    return this.scoreRequirement > 0 ? Math.min(1, this.totalSubmittedScore / this.scoreRequirement) : 0;
  }
}
