/*
 * Finds the style class that draws the icon of an item from the game's other modes. Three tables
 * hold the classes: consumables and accessories are looked up by name, everything else by asset
 * type. Several kinds may share one class, as kits, outfits and club kits do, so a class doesn't
 * lead back to a kind. An item without an entry yields an empty string instead of an error.
 */
import { JWConsumableItemAssetType, JWRewardItemAssetType } from '../../../backend/wire/objectives.ts';
import type { JWItemEntity } from '../../data/rewards/JWItemEntity.ts';

const Kind = JWRewardItemAssetType;
const Consumable = JWConsumableItemAssetType;

/**
 * Undefined is part of the value type because a kind or name may have no entry. Each lookup
 * therefore needs a fallback.
 */
type IconClasses = Readonly<Record<string | number, string | undefined>>;

/** The style classes of items of the game's other modes, by their kinds. */
export const JW_ICON_CLASS: IconClasses = {
  [Kind.ASSET_TYPE_ANATOMY]: 'icon_meta_reward_arm_sleeve',
  [Kind.ASSET_TYPE_CLOTHING]: 'icon_meta_reward_gloves',
  [Kind.ASSET_TYPE_BOOT]: 'icon_meta_reward_shoe',
  [Kind.ASSET_TYPE_HAIRSTYLE]: 'icon_meta_reward_hair',
  [Kind.ASSET_TYPE_FACIALHAIRSTYLE]: 'icon_meta_reward_facial_hair',
  [Kind.ASSET_TYPE_TATTOO]: 'icon_meta_reward_tattoo',
  [Kind.ASSET_TYPE_KITS]: 'icon_meta_reward_club_kits',
  [Kind.ASSET_TYPE_OUTFIT]: 'icon_meta_reward_club_kits',
  [Kind.ASSET_TYPE_GOAL_CELEBRATION]: 'icon_meta_reward_celebration',
  [Kind.ASSET_TYPE_CLUB_KITS]: 'icon_meta_reward_club_kits',
  [Kind.ASSET_TYPE_CLUB_CREST]: 'icon_meta_reward_club_crest',
  [Kind.ASSET_TYPE_EMOTE]: 'icon_meta_reward_celebration',
  [Kind.ASSET_TYPE_LEGENDARY_PLAYER]: 'icon_meta_reward_legend_player',
  [Kind.ASSET_TYPE_ICON_PLAYER]: 'icon_meta_reward_icon_player',
  [Kind.ASSET_TYPE_BALL]: 'icon_meta_reward_ball',
  [Kind.ASSET_TYPE_MANAGER]: 'icon_meta_reward_manager',
  [Kind.ASSET_TYPE_ARCHETYPE_CARD_BACKGROUND]: 'icon_meta_reward_archetype_background',
  [Kind.ASSET_TYPE_AMP_SPECIALIZATION]: 'icon_meta_reward_rorodezov_boost',
};

/** Those of accessories, by their names. */
export const JW_ACCESSORY_ICON_CLASS: IconClasses = {
  outfitaccessory1: 'icon_meta_reward_arm_sleeve',
  outfitaccessory2: 'icon_meta_reward_arm_sleeve',
  outfitaccessory3: 'icon_meta_reward_glasses',
  outfitaccessory4: 'icon_meta_reward_gloves',
  outfitaccessory5: 'icon_meta_reward_neck_accessory',
};

/** Those of consumables, by their names. */
export const JW_CONSUMABLE_ICON_CLASS: IconClasses = {
  [Consumable.AXP_BOOST]: 'icon_meta_reward_instant_axp_boost',
  [Consumable.AXP_MULTIPLIER]: 'icon_meta_reward_axp_multiplier',
  [Consumable.ARCHETYPE_RESET]: 'icon_meta_reward_archetype_reset',
  [Consumable.ARCHETYPE_UNLOCK]: 'icon_meta_reward_archetype_unlock',
  [Consumable.RORODEZOV_BOOST]: 'icon_meta_reward_rorodezov_boost',
  [Consumable.PREMIUM_PASS_TOKEN]: 'icon_meta_reward_premium_pass_token',
};

/** Empty for an item that has no icon. */
export function findIconClass({ assetName, assetType, isConsumable }: JWItemEntity): string {
  // Decided before the asset type is looked at, so a consumable with an unknown name gets no icon
  // and doesn't fall back to the table of kinds.
  if (isConsumable) return JW_CONSUMABLE_ICON_CLASS[assetName] ?? '';
  const isAccessory = assetType === Kind.ASSET_TYPE_ACCESSORIES;
  // An accessory named outfitaccessory3 gives the glasses, and a ball gives the ball's icon by its
  // type. A bundle has no entry in the table of kinds and ends as an empty string.
  return (isAccessory ? JW_ACCESSORY_ICON_CLASS[assetName] : JW_ICON_CLASS[assetType]) ?? '';
}
