import { RewardType } from '../../backend/wire/rewards.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';

export interface QVRewardOptions {
  /** For a pack it names the artwork. */
  readonly assetId: number | string;
  readonly count: number;
  /** The text key of an event token's name. */
  readonly displayName?: string;
  readonly item?: QVItemEntity | null;
  /** A text key that the back end gives for the reward's name. */
  readonly halId?: string;
  readonly tradable: boolean;
  /** A `RewardType`, an event token's kind, or one that this app doesn't know. */
  readonly type: string;
  /** The amount, or the id of the pack. */
  readonly value: number;
}

const priorities = new Map<string, number>([
  [RewardType.ITEM, 0],
  [RewardType.PACK, 1],
  [RewardType.COIN, 2],
  [RewardType.XP, 3],
]);
const LOWEST_PRIORITY = 4;

/** Something that the game-mode back end grants. */
export class QVRewardVO extends KXObject {
  readonly assetId: number | string;
  readonly count: number;
  readonly displayName: string;
  readonly item: QVItemEntity | null;
  readonly halId: string;
  readonly tradable: boolean;
  readonly type: string;
  readonly value: number;

  constructor({ assetId, count, displayName = '', item = null, halId = '', tradable, type, value }: QVRewardOptions) {
    super();
    this.assetId = assetId;
    this.count = count;
    this.displayName = displayName;
    this.item = item;
    this.halId = halId;
    this.tradable = tradable;
    this.type = type;
    this.value = value;
  }

  get isCoin(): boolean {
    return this.type === RewardType.COIN;
  }

  get isPack(): boolean {
    return this.type === RewardType.PACK;
  }

  /** A pack can be one, too. */
  get isItem(): boolean {
    return this.type === RewardType.ITEM || this.item !== null;
  }

  get isChampionQualificationPoints(): boolean {
    return this.type === RewardType.CHAMPION_QUALIFICATION_POINTS;
  }

  get isChampionStageEntry(): boolean {
    return this.type === RewardType.CHAMPION_STAGE_ENTRY;
  }

  get isEventToken(): boolean {
    return QVEventTokenUtils.isEventTokenRewardType(this.type);
  }

  get isXP(): boolean {
    return this.type === RewardType.XP;
  }

  get isCoinBoost(): boolean {
    return this.item?.isCoinBoost() ?? false;
  }

  get isVanity(): boolean {
    return this.item?.isVanityItem() ?? false;
  }

  get isPremiumPassToken(): boolean {
    return this.item?.isPremiumPassToken() ?? false;
  }

  get isEventTokenConsumable(): boolean {
    return this.item?.isEventTokenConsumable() ?? false;
  }

  get isPlayer(): boolean {
    return this.item?.isPlayer() ?? false;
  }

  get isManager(): boolean {
    return this.item?.isManager() ?? false;
  }

  get xpValue(): number {
    if (this.item?.isFreeXp()) return this.item.amount;
    return this.isXP ? this.value : 0;
  }

  /** The lower, the further ahead in a list. */
  getPriority(): number {
    return priorities.get(this.type) ?? LOWEST_PRIORITY;
  }
}
