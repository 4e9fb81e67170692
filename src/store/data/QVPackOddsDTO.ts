import { PurchasePackTier } from '../../backend/wire/rewards.ts';
import { PackOddsType } from '../../backend/wire/store.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';

export interface PackOddsRecord {
  readonly packId: number;
  /** As it is shown. */
  readonly oddsFormatted: string;
  /** In seconds since the epoch. */
  readonly startTimeSec: number;
  readonly packOddsCategory: {
    readonly rarityAssetId?: number;
    readonly qualityId?: PurchasePackTier;
    readonly description: string;
    readonly order: number;
    readonly packOddsRules?: readonly { readonly ruleType: PackOddsType }[];
  };
}

/** The rarity of special cards. */
const SPECIAL_RARITY = 21;
const clubTypes: readonly (PackOddsType | undefined)[] = [
  PackOddsType.CONSUMABLES,
  PackOddsType.CUSTOMISATIONS,
  PackOddsType.MANAGERS,
];

/** How likely one kind of item is in a pack. A pack's rows can also tell of the player picks inside it. */
export class QVPackOddsDTO extends KXObject {
  /** The pack, or the player pick inside it, that the odds are for. */
  readonly packId: number;
  readonly category: PackOddsType | undefined;
  readonly description: string;
  readonly odds: string;
  readonly order: number;
  readonly qualityId: PurchasePackTier;
  /** In milliseconds since the epoch. */
  readonly startTime: number;

  constructor({ packId, oddsFormatted, startTimeSec, packOddsCategory }: PackOddsRecord) {
    super();
    const { rarityAssetId, qualityId, description, order, packOddsRules } = packOddsCategory;
    const isSpecial = rarityAssetId === SPECIAL_RARITY;
    this.packId = packId;
    this.category = packOddsRules?.[0]?.ruleType;
    this.description = description;
    this.odds = oddsFormatted;
    this.order = order;
    this.qualityId = isSpecial ? PurchasePackTier.SPECIAL : qualityId || PurchasePackTier.GOLD;
    this.startTime = startTimeSec * MS_PER_SECOND;
  }

  isPlayerPicks(articleId: number): boolean {
    return this.packId !== articleId;
  }

  isClub(articleId: number): boolean {
    return !this.isPlayerPicks(articleId) && clubTypes.includes(this.category);
  }

  isPlayer(articleId: number): boolean {
    return !this.isPlayerPicks(articleId) && !this.isClub(articleId);
  }
}
