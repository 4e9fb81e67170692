import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

// What both back ends send of objectives and of the season.

// The game-mode back end

/** How far an objective is. Lists of objectives name the member, and updates send its number. */
export const ObjectiveProgressState = numericEnum({
  /** Not started. */
  INVALID: 0,
  IN_PROGRESS: 1,
  /** Its reward waits to be claimed. */
  COMPLETED: 2,
  REDEEMED: 3,
  /** As `COMPLETED`, but its season points have been granted already. */
  XP_REDEEMED: 4,
});
export type ObjectiveProgressState = EnumValue<typeof ObjectiveProgressState>;

/** How often a group can be completed. The season's back end sends the same, but for `REFRESH`. */
export const ObjectiveRepeatabilityMode = textEnum({
  NON_REPEATABLE: 'NON_REPEATABLE',
  UNLIMITED: 'UNLIMITED',
  LIMITED: 'LIMITED',
  /** So many times in each period. */
  REFRESH: 'REFRESH',
});
export type ObjectiveRepeatabilityMode = EnumValue<typeof ObjectiveRepeatabilityMode>;

export const ObjectiveGroupCompletionMode = textEnum({
  NONE: 'NONE',
  /** The objectives are the tiers of one track, of which the highest that was reached pays after the group's end. */
  LINEAR: 'LINEAR',
});
export type ObjectiveGroupCompletionMode = EnumValue<typeof ObjectiveGroupCompletionMode>;

// The season's back end

export const JWObjectiveProgressState = textEnum({
  IN_PROGRESS: 'IN_PROGRESS',
  COMPLETED: 'COMPLETED',
  REWARDED: 'REWARDED',
});
export type JWObjectiveProgressState = EnumValue<typeof JWObjectiveProgressState>;

export const JWObjectiveRepeatabilityMode = textEnum({ REFRESHED: 'REFRESHED' });
export type JWObjectiveRepeatabilityMode = EnumValue<typeof JWObjectiveRepeatabilityMode>;

/** How far a level of the season is. */
export const ObjectiveMilestoneState = textEnum({
  UNKNOWN: 'UNKNOWN',
  /** Reached, and its reward waits to be claimed. */
  NOT_REWARDED: 'NOT_REWARDED',
  REWARDED: 'REWARDED',
});
export type ObjectiveMilestoneState = EnumValue<typeof ObjectiveMilestoneState>;

/** How the rewards of a level, a group or an objective are granted: all of them, or the one that the user takes. */
export const JWRewardGrantType = textEnum({ SINGLE: 'SINGLE', BUNDLE: 'BUNDLE', CHOICE: 'CHOICE' });
export type JWRewardGrantType = EnumValue<typeof JWRewardGrantType>;

/** Why the user earns no more season points for a while. */
export const DwenCapType = numericEnum({ NOT_SET: 0, HOURLY_CAP: 1 });
export type DwenCapType = EnumValue<typeof DwenCapType>;

/** For which seasons a token unlocks the premium pass. */
export const SeasonTokenType = textEnum({ GENERIC: 'GENERIC', SEASON_SPECIFIC: 'SEASON_SPECIFIC' });
export type SeasonTokenType = EnumValue<typeof SeasonTokenType>;

export const JWRewardType = textEnum({
  ARCHETYPE_AMPS_SPECIALIZATION_ITEM: 'archetype_amps_item',
  CHAMPION_QUALIFICATION_POINTS: 'champions_qualification_points',
  COIN: 'coin',
  CONSUMABLE_ITEM: 'consumable_item',
  ITEM: 'item',
  PACK: 'pack',
  PREMIUM_PASS_TOKEN: 'premium_pass_token',
  SEASON_XP: 'season_xp',
});
export type JWRewardType = EnumValue<typeof JWRewardType>;

/** The modes of the game; VOQ is the one that this app is for. */
export const JWGameMode = textEnum({
  VOQ: 'VOQ',
  ZELMAR: 'ZELMAR',
  DWEN: 'DWEN',
  CLUB: 'CLUB',
  META: 'META',
  CAREER_PLAYER: 'CAREER_PLAYER',
  CAREER_MANAGER: 'CAREER_MANAGER',
  ALL: 'ALL',
  KELVOR: 'KELVOR',
});
export type JWGameMode = EnumValue<typeof JWGameMode>;

/** What a claimed reward or a redeemed token comes from. */
export const JWObjectiveSource = textEnum({
  SEASON: 'SEASON',
  SEASON_PREMIUM_PASS: 'SEASON_PREMIUM_PASS',
  OBJECTIVE: 'OBJECTIVE',
  OBJECTIVE_GROUP: 'OBJECTIVE_GROUP',
  UNASSIGNED: 'unassigned',
});
export type JWObjectiveSource = EnumValue<typeof JWObjectiveSource>;

/** Where the user buys the premium pass. */
export const JWPassUpgradeSource = textEnum({ SEASON: 'UPGRADE_FROM_TRACK' });
export type JWPassUpgradeSource = EnumValue<typeof JWPassUpgradeSource>;

/** What exactly a reward of the game mode is. */
export const JWQVRewardSubtype = numericEnum({
  FOUNDER_KIT: 0,
  FOUNDER_STADIUM: 1,
  FOUNDER_QV_BADGE: 2,
  FOUNDER_CLUB_NICKNAME: 3,
  FOUNDER_EVO_ITEM: 4,
  MANAGER_REWARD: 5,
  EVO_ITEM: 6,
  PLAYER_ITEM_BRONZE: 7,
  PLAYER_ITEM_SILVER: 8,
  PLAYER_ITEM_GOLD: 9,
  PLAYER_ITEM_SPECIAL: 10,
  PACK_BRONZE: 11,
  PACK_SILVER: 12,
  PACK_GOLD: 13,
  PACK_SPECIAL: 14,
  PACK_GENERIC: 15,
  PACK_EURO: 16,
  PACK_EURO_PREMIUM: 17,
  VANITY_MASCOTS: 18,
  VANITY_KIT: 19,
  VANITY_STADIUM: 20,
  VANITY_CREST: 21,
  VANITY_TIFO: 22,
  VANITY_BACKGROUND_XL_TIFO: 23,
  VANITY_ANIMATED_XL_TIFO: 24,
  VANITY_PITCH_TROPHY: 25,
  VANITY_ANIMATED_TROPHY: 26,
  VANITY_VIP: 27,
  VANITY_BALL: 28,
  VANITY_STICKS: 29,
  VANITY_QV_BADGE: 30,
  QV_COINS: 31,
  QV_COINS_BOOST: 32,
  QV_DRAFT_TOKEN: 33,
  CONSUMABLES: 34,
  CLUB_MEMBER_BADGE: 35,
  CHAMPS_QUALIFIER_POINTS: 36,
  CHAMPS_ENTRY: 37,
  PACK_ENCORE: 38,
});
export type JWQVRewardSubtype = EnumValue<typeof JWQVRewardSubtype>;

/** The kinds of item that the other modes grant. */
export const JWRewardItemAssetType = numericEnum({
  ASSET_TYPE_INVALID: -1,
  ASSET_TYPE_ANATOMY: 0,
  ASSET_TYPE_CLOTHING: 1,
  ASSET_TYPE_BOOT: 2,
  ASSET_TYPE_HAIRSTYLE: 3,
  ASSET_TYPE_FACIALHAIRSTYLE: 4,
  ASSET_TYPE_TATTOO: 5,
  ASSET_TYPE_ACCESSORIES: 6,
  ASSET_TYPE_MIRV_POINTS: 7,
  ASSET_TYPE_KITS: 8,
  ASSET_TYPE_OUTFIT: 9,
  ASSET_TYPE_BUNDLE: 10,
  ASSET_TYPE_GOAL_CELEBRATION: 11,
  ASSET_TYPE_CLUB_KITS: 12,
  ASSET_TYPE_CLUB_CREST: 13,
  ASSET_TYPE_EMOTE: 14,
  ASSET_TYPE_CONSUMABLE: 15,
  ASSET_TYPE_LEGENDARY_PLAYER: 16,
  ASSET_TYPE_ICON_PLAYER: 17,
  ASSET_TYPE_BALL: 18,
  ASSET_TYPE_MANAGER: 19,
  ASSET_TYPE_ARCHETYPE_CARD_BACKGROUND: 20,
  ASSET_TYPE_AMP_SPECIALIZATION: 21,
});
export type JWRewardItemAssetType = EnumValue<typeof JWRewardItemAssetType>;

/** The asset names of the other modes' consumables. */
export const JWConsumableItemAssetType = textEnum({
  AXP_BOOST: 'instantaxp',
  AXP_MULTIPLIER: 'axpmultiplier',
  ARCHETYPE_RESET: 'archetypereset',
  ARCHETYPE_UNLOCK: 'archetypeunlock',
  RORODEZOV_BOOST: 'playstyleboost',
  ARCHETYPE_BACKGROUND: 'archetypebackground',
  PREMIUM_PASS_TOKEN: 'premiumpasstoken',
});
export type JWConsumableItemAssetType = EnumValue<typeof JWConsumableItemAssetType>;
