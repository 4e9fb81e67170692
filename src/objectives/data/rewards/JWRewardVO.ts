import { JWGameMode, JWRewardType } from '../../../backend/wire/objectives.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { LimitedUseType } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { JWItemEntity } from './JWItemEntity.ts';

/** Something that the season's back end grants, in the game mode of this app or in another one. */
export class JWRewardVO extends KXObject {
  readonly id: number = 0;
  readonly type: JWRewardType = JWRewardType.ITEM;
  /** A `JWQVRewardSubtype`; -1 when the back end doesn't say. */
  readonly subType: number = -1;
  readonly gameMode: JWGameMode = JWGameMode.VOQ;
  /** An amount, the id of a pack, or the definition id of an item of the game mode. */
  readonly value: number = 0;
  readonly count: number = 1;
  readonly tradable: boolean = true;
  /** -1 for what the user may keep. */
  readonly loan: number = -1;
  readonly loanType: LimitedUseType = LimitedUseType.NONE;
  readonly awardSetId: number = 0;
  readonly priority: number = 0;
  /** Whether the user gets it who makes no choice. */
  readonly default: boolean = false;
  /** Whether it takes the premium pass. */
  readonly isPremium: boolean = false;
  /** The artwork of a pack of the game mode, a `PurchasePackTier`; -1 for everything else. */
  readonly packAssetId: number = -1;

  /** An item of the game mode. The other back end knows it, so it comes later. */
  qvItem: QVItemEntity | null = null;
  /** An item of another mode. */
  readonly jwItem: JWItemEntity | null = null;

  readonly isPremiumPassToken: boolean = false;
  /** Whether the token is good for any season. */
  readonly isGenericToken: boolean = false;
  readonly tokenSeasonId: number | null = null;

  constructor(values: Partial<JWRewardVO>) {
    super();
    Object.assign(this, values);
  }

  get assetId(): number {
    return this.value;
  }

  /** The text key of its name. */
  get halId(): string {
    return `reward.type${this.type}.id${this.id}`;
  }

  get isSeasonSpecificToken(): boolean {
    return this.isPremiumPassToken && !this.isGenericToken;
  }

  get isCoin(): boolean {
    return this.type === JWRewardType.COIN;
  }

  get isPack(): boolean {
    return this.type === JWRewardType.PACK;
  }

  get isChampionQualificationPoints(): boolean {
    return this.type === JWRewardType.CHAMPION_QUALIFICATION_POINTS;
  }

  /** Whether it is an item of the game mode. */
  get isQvItem(): boolean {
    return this.isOfThisMode && this.type === JWRewardType.ITEM;
  }

  get isJwRewardItem(): boolean {
    const { ITEM, ARCHETYPE_AMPS_SPECIALIZATION_ITEM } = JWRewardType;
    return !this.isOfThisMode && (this.type === ITEM || this.type === ARCHETYPE_AMPS_SPECIALIZATION_ITEM);
  }

  get isJwConsumableItem(): boolean {
    return !this.isOfThisMode && this.type === JWRewardType.CONSUMABLE_ITEM;
  }

  /** Whether it is an item that stands for season points. */
  get isSP(): boolean {
    return this.type === JWRewardType.ITEM && (this.qvItem?.isFreeXp() ?? false);
  }

  get isXP(): boolean {
    return this.type === JWRewardType.SEASON_XP || this.isSP;
  }

  get xpValue(): number {
    if (this.isSP) return this.qvItem?.amount ?? 0;
    return this.isXP ? this.value : 0;
  }

  get isCoinBoost(): boolean {
    return this.qvItem?.isCoinBoost() ?? false;
  }

  get isQvVanity(): boolean {
    return this.qvItem?.isVanityItem() ?? false;
  }

  get isEventTokenConsumable(): boolean {
    return this.qvItem?.isEventTokenConsumable() ?? false;
  }

  get isPlayer(): boolean {
    return this.qvItem?.isPlayer() ?? false;
  }

  get isManager(): boolean {
    return this.qvItem?.isManager() ?? false;
  }

  setItem(item: QVItemEntity): void {
    this.qvItem = item;
  }

  private get isOfThisMode(): boolean {
    return this.gameMode === JWGameMode.VOQ;
  }
}
