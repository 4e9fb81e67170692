import { ObjectiveMilestoneState } from '../../../backend/wire/objectives.ts';
import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { QVCurrencyVO } from '../../../core/constants/QVCurrencyVO.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { getCurrentSecond } from '../../../core/utils/seconds.ts';
import type { JWRewardVO } from '../rewards/JWRewardVO.ts';
import { collectQVItemRewards, handOutQVRewards, type RewardHolder } from '../rewards/rewardHolders.ts';
import type { JWCampaignLevelEntity } from './JWCampaignLevelEntity.ts';

/** A season as its back end sums it up. Times are whole seconds since the epoch. */
export interface JWCampaignData {
  readonly seasonId: number;
  readonly title: string;
  readonly subtitle: string;
  readonly startDateTime: number;
  readonly endDateTime: number;
  readonly nextSeasonStartDate?: number;
  readonly currentXP: number;
  readonly currentLevel: number;
  readonly currentLevelThreshold: number;
  readonly hasUnseenGrant: boolean;
}

/** The start of the season that never comes. */
const NEVER = 2147483647;

const { COINS, POINTS } = GameCurrency;

function put(levels: readonly JWCampaignLevelEntity[], table: KXHashTable<JWCampaignLevelEntity>): void {
  for (const level of levels) table.set(level.id, level);
}

/** A season with its levels, as far as the user is in it. */
export class JWCampaignEntity extends KXObject implements RewardHolder {
  readonly id: number;
  readonly title: string;
  readonly subtitle: string;
  readonly startTime: number;
  readonly endTime: number;
  readonly nextCampaignStartTime: number;
  currentLevel: number;
  readonly currentLevelThreshold: number;
  /** Whether there are rewards that were granted without the user's doing. */
  hasUnseenGrant: boolean;
  /** By their numbers. */
  readonly levels = new KXHashTable<JWCampaignLevelEntity>();
  readonly premiumLevels = new KXHashTable<JWCampaignLevelEntity>();
  /** Whether the user has the premium pass. */
  hasPremium = false;
  /** Whether the pass is paid for and still to come. */
  isPremiumPaid = false;
  /** What the pass costs, by currency; 0 where it can't be had for one. */
  readonly premiumPrices = new KXHashTable<QVCurrencyVO>();
  userTokenCount = 0;
  /** Whether season points were added that the back end has not confirmed. */
  modified = false;
  needsMilestonesAutoClaim = false;

  private points: number;

  constructor(data: JWCampaignData) {
    super();
    this.id = data.seasonId;
    this.title = data.title;
    this.subtitle = data.subtitle;
    this.startTime = data.startDateTime;
    this.endTime = data.endDateTime;
    this.nextCampaignStartTime = ValueUtils.isNumber(data.nextSeasonStartDate) ? data.nextSeasonStartDate : 0;
    this.points = data.currentXP;
    this.currentLevel = data.currentLevel;
    this.currentLevelThreshold = data.currentLevelThreshold;
    this.hasUnseenGrant = data.hasUnseenGrant;
    this.setPrices(0, 0);
  }

  /** The user's season points. The levels that they reach can be claimed. */
  get xp(): number {
    return this.points;
  }

  set xp(points: number) {
    this.points = points;
    for (const level of this.getClaimableLevels()) level.state = ObjectiveMilestoneState.NOT_REWARDED;
  }

  get inProgress(): boolean {
    return this.hasStarted() && !this.hasEnded();
  }

  setPrices(coins: number, points: number): void {
    this.premiumPrices.set(COINS, new QVCurrencyVO(COINS, coins));
    this.premiumPrices.set(POINTS, new QVCurrencyVO(POINTS, points));
  }

  setLevels(levels: readonly JWCampaignLevelEntity[]): void {
    put(levels, this.levels);
  }

  setPremiumLevels(levels: readonly JWCampaignLevelEntity[]): void {
    put(levels, this.premiumLevels);
  }

  getLevels(): JWCampaignLevelEntity[] {
    return this.levels.values();
  }

  getPremiumLevels(): JWCampaignLevelEntity[] {
    return this.premiumLevels.values();
  }

  getAllLevels(): JWCampaignLevelEntity[] {
    return [...this.getLevels(), ...this.getPremiumLevels()];
  }

  getLevelById(id: number): JWCampaignLevelEntity | undefined {
    return this.levels.get(id);
  }

  getPremiumLevelById(id: number): JWCampaignLevelEntity | undefined {
    return this.premiumLevels.get(id);
  }

  hasLevels(): boolean {
    return this.levels.length > 0;
  }

  hasPremiumLevels(): boolean {
    return this.premiumLevels.length > 0;
  }

  getClaimableLevels(): JWCampaignLevelEntity[] {
    const levels = this.hasPremium ? this.getAllLevels() : this.getLevels();
    return levels.filter((level) => level.isClaimable(this.xp));
  }

  getClaimableTierCount(): number {
    return this.getClaimableLevels().length;
  }

  /** In seconds. */
  getTimeRemaining(): number {
    return Math.max(0, this.endTime - getCurrentSecond());
  }

  hasStarted(): boolean {
    return this.startTime <= getCurrentSecond();
  }

  hasEnded(): boolean {
    return this.endTime <= getCurrentSecond();
  }

  hasNextCampaignStarted(): boolean {
    return this.hasEnded() && this.nextCampaignStartTime <= getCurrentSecond();
  }

  isLastCampaign(): boolean {
    return this.nextCampaignStartTime === NEVER;
  }

  hasOutstandingRewards(): boolean {
    return this.hasUnseenGrant;
  }

  hasOutstandingMilestoneRewards(): boolean {
    return this.needsMilestonesAutoClaim;
  }

  hasExpiredCampaignUnclaimedReward(): boolean {
    return this.hasUnseenGrant || this.getClaimableTierCount() > 1;
  }

  getQVItemRewards(): JWRewardVO[] {
    return collectQVItemRewards(this.getAllLevels());
  }

  setQVRewards(loaded: KXHashTable<JWRewardVO>): void {
    handOutQVRewards(this.getAllLevels(), loaded);
  }
}
