import { DwenCapType } from '../../backend/wire/objectives.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import type { JWCampaignEntity } from './records/JWCampaignEntity.ts';
import type { JWCampaignGroupEntity } from './records/JWCampaignGroupEntity.ts';
import type { SeasonToken } from './records/JWObjectivesFactory.ts';
import type { QVCampaignCategoryEntity } from './records/QVCampaignCategoryEntity.ts';

interface Held {
  readonly id: number;
  dealloc(): void;
}

// In seconds
const SEASON_LIFETIME = 600;
const CATEGORIES_LIFETIME = 300;
const SHORTEST_LIFETIME = 30;

function getExpiration(now: number, maxAge: number | undefined, lifetime: number): number {
  return now + Math.max(SHORTEST_LIFETIME, Math.min(maxAge ?? lifetime, lifetime)) * MS_PER_SECOND;
}

function clear(table: KXHashTable<Held>): void {
  table.forEach((record) => record.dealloc());
  table.clear();
}

/** Screens may still show the former records. */
function replace<Entry extends Held>(table: KXHashTable<Entry>, records: readonly Entry[]): void {
  table.clear();
  for (const record of records) table.set(record.id, record);
}

/** The season and the objectives of one persona, as the app last heard of them. */
export class JWObjectivesRepository extends KXObject {
  /** Whether there are rewards of milestones that the app has to claim for the user. */
  needsMilestonesAutoClaim = false;

  private activeCampaign: JWCampaignEntity | undefined = undefined;
  private readonly metaGroups = new KXHashTable<JWCampaignGroupEntity>();
  private readonly categories = new KXHashTable<QVCampaignCategoryEntity>();
  /** Until when each is fresh, in milliseconds since the epoch. */
  private campaignCacheExpiration = 0;
  private metaGroupsCacheExpiration = 0;
  private objectivesCacheExpiration = 0;

  private tokenInventory: readonly SeasonToken[] | undefined = undefined;
  private hasTokenInventoryChanged = true;

  private qvSpCapReached = false;
  private qvSpCapResetTime = 0;
  private jwSpCapReached: DwenCapType = DwenCapType.NOT_SET;

  override dealloc(): void {
    this.reset();
    super.dealloc();
  }

  /** Forgets a persona who has left. */
  reset(): void {
    this.activeCampaign = undefined;
    this.campaignCacheExpiration = 0;
    clear(this.metaGroups);
    this.metaGroupsCacheExpiration = 0;
    clear(this.categories);
    this.objectivesCacheExpiration = 0;
    this.needsMilestonesAutoClaim = false;
    this.tokenInventory = undefined;
    this.markTokenCacheDirty();
    this.resetBrixSpCap();
    this.setJwSpCapState(DwenCapType.NOT_SET);
  }

  /** Takes over the season as it is now. All else may be older, and is asked for again. */
  startCampaign(campaign: JWCampaignEntity): void {
    this.activeCampaign = campaign;
    this.metaGroupsCacheExpiration = 0;
    this.objectivesCacheExpiration = 0;
    this.needsMilestonesAutoClaim = false;
    this.markTokenCacheDirty();
    this.resetBrixSpCap();
    this.setJwSpCapState(DwenCapType.NOT_SET);
  }

  /** Keeps the season from the given time on, for the given seconds. At the time 0 it is stale at once. */
  setJWCampaignCacheTimestamp(now: number, maxAge?: number): void {
    this.campaignCacheExpiration = getExpiration(now, maxAge, SEASON_LIFETIME);
  }

  isJWCampaignCacheExpired(): boolean {
    return this.campaignCacheExpiration < Date.now();
  }

  /** The same for the groups of the season. */
  setMetaGroupsCacheTimestamp(now: number, maxAge?: number): void {
    this.metaGroupsCacheExpiration = getExpiration(now, maxAge, SEASON_LIFETIME);
  }

  isMetaGroupsCacheExpired(): boolean {
    return this.metaGroupsCacheExpiration < Date.now();
  }

  /** The same for the categories. */
  setQVObjectivesCacheTimestamp(now: number, maxAge?: number): void {
    this.objectivesCacheExpiration = getExpiration(now, maxAge, CATEGORIES_LIFETIME);
  }

  isQVObjectivesCacheExpired(): boolean {
    return this.objectivesCacheExpiration < Date.now();
  }

  getActiveCampaign(): JWCampaignEntity | undefined {
    return this.activeCampaign;
  }

  getMetaGroups(): JWCampaignGroupEntity[] {
    return this.metaGroups.values();
  }

  getMetaGroupById(id: number): JWCampaignGroupEntity | undefined {
    return this.metaGroups.get(id);
  }

  setMetaGroups(groups: readonly JWCampaignGroupEntity[]): void {
    replace(this.metaGroups, groups);
  }

  getCategories(): QVCampaignCategoryEntity[] {
    return this.categories.values();
  }

  getCategoryById(id: number): QVCampaignCategoryEntity | undefined {
    return this.categories.get(id);
  }

  setCategories(categories: readonly QVCampaignCategoryEntity[]): void {
    replace(this.categories, categories);
  }

  getTokenInventory(): readonly SeasonToken[] | undefined {
    return this.tokenInventory;
  }

  setTokenInventory(tokens: readonly SeasonToken[]): void {
    this.tokenInventory = tokens;
    this.hasTokenInventoryChanged = false;
  }

  isTokenCacheDirty(): boolean {
    return this.hasTokenInventoryChanged;
  }

  markTokenCacheDirty(): void {
    this.hasTokenInventoryChanged = true;
  }

  /** Whether the user earns no more season points in the game mode. */
  isSPCapReached(): boolean {
    return this.qvSpCapReached;
  }

  setQvSpCapState(isReached: boolean): void {
    this.qvSpCapReached = isReached;
  }

  /** In seconds since the epoch; 0 for none. */
  getSpCapResetTimeStamp(): number {
    return this.qvSpCapResetTime;
  }

  setQvSpCapResetTimeStamp(time: number): void {
    this.qvSpCapResetTime = time;
  }

  resetBrixSpCap(): void {
    this.setQvSpCapState(false);
    this.setQvSpCapResetTimeStamp(0);
  }

  /** Why the season's back end gives no more points, if it doesn't. */
  getJwSpCapType(): DwenCapType {
    return this.jwSpCapReached;
  }

  setJwSpCapState(capType: DwenCapType): void {
    this.jwSpCapReached = capType;
  }
}
