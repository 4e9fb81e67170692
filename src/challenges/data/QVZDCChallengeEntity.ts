import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { ZDCChallengeStatus, ZDCChallengeType, ZDCEligibilityOperation } from '../../backend/wire/challenges.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { SECONDS_PER_MINUTE } from '../../core/constants/appConstants.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVZDCEligibilityDTO } from './QVZDCEligibilityDTO.ts';
import { isCheckable, RequirementCheck } from './RequirementCheck.ts';
import { getCurrentSecond } from '../../core/utils/seconds.ts';

/** What the back end says of a challenge. */
export type ChallengeData = Pick<
  QVZDCChallengeEntity,
  | 'id'
  | 'setId'
  | 'name'
  | 'description'
  | 'priority'
  | 'endTime'
  | 'repeatable'
  | 'type'
  | 'formation'
  | 'awards'
  | 'eligibilityRequirements'
  | 'eligibilityOperation'
  | 'scoreRequirement'
  | 'assetId'
  | 'status'
  | 'timesCompleted'
  | 'submittedScore'
>;

type Progress = Pick<QVZDCChallengeEntity, 'status' | 'squad' | 'submittedScore' | 'timesCompleted'>;

const { ZDC_GRACE_PERIOD_MINUTES } = QVServerSettingsRepository.KEY;
const { NOT_STARTED, IN_PROGRESS, COMPLETED } = ZDCChallengeStatus;
const { BRICK, CUSTOM_BRICK, ONE_CLICK } = ZDCChallengeType;

/** For how long after its end a challenge still takes what was begun before, in seconds. */
export function getGracePeriod(): number {
  return services.Configuration.getFeatureSetting(ZDC_GRACE_PERIOD_MINUTES) * SECONDS_PER_MINUTE;
}

/** A challenge: what it asks of a squad, what it pays for one, and how far the user is with it. */
export class QVZDCChallengeEntity extends KXObject {
  /** Names what has changed; the record holds it already. */
  readonly onDataChange = new KXObservable<[change: Partial<Progress>]>();
  /** Tells that the squad has been saved. */
  readonly onSave = new KXObservable();

  readonly id!: number;
  readonly setId!: number;
  readonly name!: string;
  readonly description!: string;
  readonly priority!: number;
  /** In seconds since the epoch; 0 for none. */
  readonly endTime!: number;
  readonly repeatable!: boolean;
  readonly type!: ZDCChallengeType;
  /** The formation's name in the data files; empty when any will do. */
  readonly formation!: string;
  readonly awards!: readonly QVRewardVO[];
  readonly eligibilityRequirements!: readonly QVZDCEligibilityDTO[];
  /** What players have to be worth together, where no squad is asked for; else 0. */
  readonly scoreRequirement!: number;

  /** Names the picture. */
  assetId!: number | string;
  eligibilityOperation!: ZDCEligibilityOperation;
  status!: ZDCChallengeStatus;
  timesCompleted!: number;
  submittedScore!: number;
  /** There once it has been loaded. */
  squad: QVSquadEntity | undefined;

  constructor(data: ChallengeData) {
    super();
    Object.assign(this, data);
  }

  get expirable(): boolean {
    return this.endTime !== 0;
  }

  get isBrickChallenge(): boolean {
    return this.type === BRICK || this.type === CUSTOM_BRICK;
  }

  get isOneClickChallenge(): boolean {
    return this.type === ONE_CLICK;
  }

  hasNotStarted(): boolean {
    return this.status === NOT_STARTED;
  }

  isInProgress(): boolean {
    return this.status === IN_PROGRESS;
  }

  isCompleted(): boolean {
    return this.status === COMPLETED;
  }

  /** From 0 to 1. */
  getScoreProgress(): number {
    return this.scoreRequirement > 0 ? Math.min(1, this.submittedScore / this.scoreRequirement) : 0;
  }

  /** Negative after the end; 0 without one. */
  getSecondsRemaining(): number {
    return this.expirable ? this.endTime - getCurrentSecond() : 0;
  }

  /** Whoever has begun in time has a little longer. */
  hasExpired(): boolean {
    const grace = this.hasNotStarted() ? 0 : getGracePeriod();
    return this.expirable && this.getSecondsRemaining() + grace <= 0;
  }

  /** Starts over. */
  reset(): void {
    this.change({ status: NOT_STARTED, squad: undefined, submittedScore: 0 });
  }

  /** Takes over what can have changed in a fresher record. One without a squad has it be loaded anew. */
  update({ eligibilityOperation, assetId, status, squad, submittedScore, timesCompleted }: QVZDCChallengeEntity): void {
    this.eligibilityOperation = eligibilityOperation;
    this.assetId = assetId;
    this.change({ status, squad, submittedScore, timesCompleted });
  }

  /** Takes over how far the user is, and tells so. */
  change(progress: Partial<Progress>): void {
    Object.assign(this, progress);
    this.onDataChange.notify(progress);
  }

  /** Whether the squad meets one of the challenge's own requirements. */
  isRequirementMet(requirement: QVZDCEligibilityDTO): boolean {
    return this.check(requirement)?.isMet() ?? false;
  }

  /** The number to show beside a requirement; -1 for none. */
  getRequirementCounter(requirement: QVZDCEligibilityDTO): number {
    const check = this.isInProgress() ? this.check(requirement) : undefined;
    return check?.getCounter() ?? -1;
  }

  /** Whether one of the requirements is enough. */
  get isOneRequirementEnough(): boolean {
    return this.eligibilityOperation === ZDCEligibilityOperation.OR;
  }

  /** As far as the app can tell. */
  meetsRequirements(): boolean {
    return (!this.squad || this.squad.isSquadFull()) && this.judgeRequirements().every(Boolean);
  }

  /** Whether the squad can be handed in, as far as the app knows. */
  canSubmit(): boolean {
    return (
      this.squad !== undefined && this.squad.isZDCSquadEligible() && this.meetsRequirements() && !this.hasExpired()
    );
  }

  hasUntradeableItems(): boolean {
    return this.squad?.getNonBrickSlots().some(({ item }) => !item.isTradeable()) ?? false;
  }

  /** A full squad counts as one more, and what only the back end can judge doesn't count. */
  getNumberOfRequirements(): number {
    return this.judgeRequirements().length + 1;
  }

  getNumberOfRequirementsMet(): number {
    return this.judgeRequirements().filter(Boolean).length + (this.squad?.isSquadFull() ? 1 : 0);
  }

  /** Whether the squad has each of the things that it needs. Where one of several is enough, they are one. */
  private judgeRequirements(): boolean[] {
    const { eligibilityRequirements: all, isOneRequirementEnough } = this;
    const judged = all.filter(isCheckable).map((requirement) => this.isRequirementMet(requirement));
    if (!isOneRequirementEnough) return judged;
    return judged.length < all.length ? [] : [judged.some(Boolean)];
  }

  private check(requirement: QVZDCEligibilityDTO): RequirementCheck | undefined {
    const isOwn = this.eligibilityRequirements.includes(requirement);
    return this.squad && isOwn ? new RequirementCheck(this.squad, requirement) : undefined;
  }
}
