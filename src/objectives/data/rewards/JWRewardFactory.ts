/*
 * Builds season rewards from three record shapes: awards, claims and automatic grants. Claims and
 * grants are first reshaped into an award, so createRewardFromCampaignLevelData is the one place
 * where defaults are set and a reward is made. It asks readDetails for what depends on the mode: a
 * pack tier for VOQ, or a catalogue item with possible token data for other modes. The factory
 * keeps no state, so its methods can be called in any order.
 */
import {
  JWConsumableItemAssetType,
  JWGameMode,
  JWQVRewardSubtype,
  JWRewardType,
} from '../../../backend/wire/objectives.ts';
import { PurchasePackTier } from '../../../backend/wire/rewards.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { LimitedUseType } from '../../../items/enums/itemEnums.ts';
import { findMember } from '../records/findMember.ts';
import { JWItemEntity, type CatalogueAttributes } from './JWItemEntity.ts';
import { JWRewardSetEntity } from './JWRewardSetEntity.ts';
import { JWRewardVO } from './JWRewardVO.ts';

interface ItemDetails {
  readonly defId?: number;
  readonly attributes?: CatalogueAttributes;
}

/** A reward of a level, a group or an objective. */
export interface SeasonAwardRecord {
  /**
   * Becomes the reward's id, 0 when missing. JWRewardSetEntity looks up loaded items by it.
   */
  readonly awardId?: number;
  readonly awardType: JWRewardType;
  readonly gameMode: JWGameMode;
  readonly subType?: number;
  readonly value: number;
  readonly count: number;
  readonly isUntradeable?: boolean;
  readonly loan?: number;
  /** The name of a `LimitedUseType`. */
  readonly loanType?: string;
  readonly awardSetId: number;
  readonly priority?: number;
  readonly isDefaultOption?: boolean;
  readonly isPremium?: boolean;
  readonly itemData?: ItemDetails;
}

/** A reward that a claim has granted. */
export interface ClaimedAwardRecord {
  readonly awardId: number;
  readonly awardType: JWRewardType;
  readonly mode: JWGameMode;
  /**
   * Read as the award's value; awardCount below becomes its count.
   */
  readonly awardValue: number;
  readonly awardCount: number;
  readonly untradeable?: boolean;
  readonly loan?: number;
  readonly loanType?: string;
  readonly awardSetId: number;
  readonly priority?: number;
}

/** A reward that the back end has granted by itself. */
export interface AutoGrantRecord {
  readonly awardType: JWRewardType;
  readonly gameMode: JWGameMode;
  readonly value: number;
  readonly itemData?: ItemDetails;
}

const COIN_SUBTYPE = 1;
/**
 * The effectvalue of a token that isn't bound to one season.
 */
const ANY_SEASON = -1;

/**
 * Partial on purpose: readDetails gives a subtype without an entry the GENERIC tier.
 */
const packTiers: Partial<Record<number, PurchasePackTier>> = {
  [JWQVRewardSubtype.PACK_BRONZE]: PurchasePackTier.BRONZE,
  [JWQVRewardSubtype.PACK_SILVER]: PurchasePackTier.SILVER,
  [JWQVRewardSubtype.PACK_GOLD]: PurchasePackTier.GOLD,
  [JWQVRewardSubtype.PACK_SPECIAL]: PurchasePackTier.SPECIAL,
  [JWQVRewardSubtype.PACK_ENCORE]: PurchasePackTier.ENCORE,
};

/**
 * Outside VOQ, only these types get a jwItem; for others, attributes are ignored even when sent.
 */
const catalogueTypes: readonly JWRewardType[] = [
  JWRewardType.ITEM,
  JWRewardType.CONSUMABLE_ITEM,
  JWRewardType.ARCHETYPE_AMPS_SPECIALIZATION_ITEM,
];

/**
 * Claims and grants carry no subtype, so it is derived from the type. A pack gets -1, which has no
 * entry in packTiers and ends up GENERIC.
 */
function subtypeOf(type: JWRewardType): number {
  return type === JWRewardType.COIN ? COIN_SUBTYPE : -1;
}

/** For which season a token is; nothing for any other item. */
function readToken({ clientattributename, effectvalue, texturevariationid }: CatalogueAttributes): Partial<JWRewardVO> {
  const isToken = clientattributename === JWConsumableItemAssetType.PREMIUM_PASS_TOKEN;
  // Without a numeric effectvalue there is no telling which season a token is for, so it stays a
  // plain item with none of the token fields set.
  if (!isToken || !ValueUtils.isNumber(effectvalue)) return {};
  const isGenericToken = effectvalue === ANY_SEASON;
  return {
    isPremiumPassToken: true,
    isGenericToken,
    tokenSeasonId: isGenericToken ? null : (texturevariationid ?? null),
  };
}

/** What a reward is beyond its type: a pack of the game mode, or an item of another one. */
function readDetails({ gameMode, awardType, subType = -1, itemData }: SeasonAwardRecord): Partial<JWRewardVO> {
  // VOQ returns here in either case, so itemData is not looked at for that mode.
  if (gameMode === JWGameMode.VOQ) {
    const isPack = awardType === JWRewardType.PACK;
    return isPack ? { packAssetId: packTiers[subType] ?? PurchasePackTier.GENERIC } : {};
  }
  const attributes = itemData?.attributes;
  // Returning an empty object leaves the fields to JWRewardVO. A CLUB pack therefore gets neither
  // a tier nor a jwItem.
  if (!attributes || !catalogueTypes.includes(awardType)) return {};
  return { jwItem: new JWItemEntity(attributes), ...readToken(attributes) };
}

/** Makes rewards from the shapes in which the season's back end describes them. */
export class JWRewardFactory extends KXObject {
  createRewardFromCampaignLevelData(award: SeasonAwardRecord): JWRewardVO {
    return new JWRewardVO({
      id: award.awardId ?? 0,
      type: award.awardType,
      subType: award.subType ?? -1,
      gameMode: award.gameMode,
      value: award.value,
      count: award.count,
      tradable: !award.isUntradeable,
      loan: award.loan ?? -1,
      loanType: findMember(LimitedUseType, award.loanType) ?? LimitedUseType.NONE,
      awardSetId: award.awardSetId,
      priority: award.priority ?? 0,
      default: award.isDefaultOption ?? false,
      isPremium: award.isPremium ?? false,
      ...readDetails(award),
    });
  }

  /** One of the rewards from which the user chooses. */
  createRewardSetFromCampaignLevelData(award: SeasonAwardRecord): JWRewardSetEntity {
    // Each award gets a set of its own, and awards with the same awardSetId are not merged.
    // Default flag and priority are given to both the set and its reward.
    return new JWRewardSetEntity({
      default: award.isDefaultOption ?? false,
      id: award.awardSetId,
      rewards: [this.createRewardFromCampaignLevelData(award)],
      priority: award.priority ?? 0,
      isDisplayAward: false,
    });
  }

  /**
   * Renames the four fields that differ and passes the rest through. A claim says nothing of
   * default or premium, so both end up false.
   */
  createRewardFromClaimData({ mode, awardValue, awardCount, untradeable, ...award }: ClaimedAwardRecord): JWRewardVO {
    return this.createRewardFromCampaignLevelData({
      ...award,
      gameMode: mode,
      subType: subtypeOf(award.awardType),
      value: awardValue,
      count: awardCount,
      isUntradeable: untradeable,
    });
  }

  /**
   * A grant has no awardId, so the reward's id is 0, and awardSetId 0 is filled in because the
   * record type requires one.
   */
  createRewardFromAutoGrantData(grant: AutoGrantRecord): JWRewardVO {
    return this.createRewardFromCampaignLevelData({
      ...grant,
      subType: subtypeOf(grant.awardType),
      count: 1,
      awardSetId: 0,
    });
  }
}
