import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

/** What an evolution upgrade grants a trait as. */
export const AcademyTraitEnum = numericEnum({
  BASE: 1,
  ICON: 2,
});
export type AcademyTraitEnum = EnumValue<typeof AcademyTraitEnum>;

/** The kinds of hyper cosmetic. */
export const CosmeticType = numericEnum({
  None: 0,
  Foil: 1,
  HiddenStats: 2,
});
export type CosmeticType = EnumValue<typeof CosmeticType>;

/** The card asset of a consumable. */
export const ItemCardAssetId = numericEnum({
  NONE: 0,
  HEALING: 9,
  MANAGER_LEAGUE: 32,
  POSITION_MODIFIER: 34,
  MANAGER_FORMATION: 35,
  RORODEZOV_PLAYER: 50,
  RORODEZOV_GK: 51,
});
export type ItemCardAssetId = EnumValue<typeof ItemCardAssetId>;

/** A definition id's parts: the player or asset that all versions share, and the version. */
export const ItemIdMask = numericEnum({
  DATABASE: 0x00ffffff,
  REVISION: 0xff000000,
});
export type ItemIdMask = EnumValue<typeof ItemIdMask>;

/** Where an item lies. */
export const ItemPile = numericEnum({
  ANY: 0,
  TRANSFER: 5,
  PURCHASED: 6,
  CLUB: 7,
  INBOX: 8,
  GIFT: 9,
  STORAGE: 10,
  EVOLUTION: 11,
});
export type ItemPile = EnumValue<typeof ItemPile>;

/** The rarities that rules name; every other id comes from the rarity file. */
export const ItemRarity = numericEnum({
  NONE: 0,
  LOCK: 2,
  MANNEQUIN: 201,
  MULTI_MANNEQUIN: 202,
  DEFAULT: 999,
});
export type ItemRarity = EnumValue<typeof ItemRarity>;

/** The quality tier of a card. */
export const ItemRatingTier = numericEnum({
  NONE: 0,
  BRONZE: 1,
  SILVER: 2,
  GOLD: 3,
});
export type ItemRatingTier = EnumValue<typeof ItemRatingTier>;

export const ItemState = textEnum({
  ACTIVE: 'active',
  ACTIVE_AWAY_KIT: 'activeAwayKit',
  ACTIVE_BADGE: 'activeBadge',
  ACTIVE_BALL: 'activeBall',
  ACTIVE_HOME_KIT: 'activeHomeKit',
  ACTIVE_STADIUM: 'activeStadium',
  FORSALE: 'forSale',
  FREE: 'free',
  INGAME: 'ingame',
  INVALID: 'invalid',
  OFFERED: 'offered',
});
export type ItemState = EnumValue<typeof ItemState>;

/** The item kinds, as the back end writes them. */
export const ItemType = textEnum({
  NONE: 'none',
  BADGE: 'custom',
  BALL: 'ball',
  HEALTH: 'health',
  KIT: 'kit',
  MANAGER: 'manager',
  MISC: 'misc',
  PLAYER: 'player',
  STADIUM: 'stadium',
  TRAINING: 'training',
  VANITY: 'vanity',
});
export type ItemType = EnumValue<typeof ItemType>;

export const KitActivationSlot = numericEnum({
  HOME: 101,
  AWAY: 102,
});
export type KitActivationSlot = EnumValue<typeof KitActivationSlot>;

/** The loan kinds of an item. */
export const LimitedUseType = numericEnum({
  NONE: 0,
  MATCH_LOAN: 1,
  GLOBAL_TIME_LIMIT_LOAN: 2,
  USER_TIME_LIMIT_LOAN: 3,
});
export type LimitedUseType = EnumValue<typeof LimitedUseType>;

/** Where a player is hurt. */
export const PlayerInjury = textEnum({
  NONE: 'none',
  HEAD: 'head',
  SHOULDER: 'shoulder',
  ARM: 'arm',
  BACK: 'back',
  HIP: 'hip',
  LEG: 'leg',
  FOOT: 'foot',
});
export type PlayerInjury = EnumValue<typeof PlayerInjury>;

/** The six face attributes in the order of the card. */
export const PlayerAttribute = numericEnum({
  ONE: 0,
  TWO: 1,
  THREE: 2,
  FOUR: 3,
  FIVE: 4,
  SIX: 5,
});
export type PlayerAttribute = EnumValue<typeof PlayerAttribute>;

/** From the goal forwards, right before centre before left within a line. */
export const PlayerPosition = numericEnum({
  GK: 0,
  SW: 1,
  RWB: 2,
  RB: 3,
  RCB: 4,
  CB: 5,
  LCB: 6,
  LB: 7,
  LWB: 8,
  RDM: 9,
  CDM: 10,
  LDM: 11,
  RM: 12,
  RCM: 13,
  CM: 14,
  LCM: 15,
  LM: 16,
  RAM: 17,
  CAM: 18,
  LAM: 19,
  RF: 20,
  CF: 21,
  LF: 22,
  RW: 23,
  RS: 24,
  ST: 25,
  LS: 26,
  LW: 27,
});
export type PlayerPosition = EnumValue<typeof PlayerPosition>;

/** The id ranges are the domains of `TraitDomain`. */
export const PlayerTrait = numericEnum({
  FINESSE_SHOT: 0,
  CHIP_SHOT: 1,
  POWER_SHOT: 2,
  FK_SPECIALIST: 3,
  PRECISION_HEADER: 4,
  ACROBATIC: 5,
  LOW_DRIVEN_SHOT: 6,
  TRAILBLAZING: 7,
  PASS_INTO_SPACE: 8,
  BULLET_PASSES: 9,
  LOB_PASS_MASTER: 10,
  TIKI_TAKA_MASTER: 11,
  WHIPPED_CROSSES: 12,
  INVENTIVE: 13,
  FAST_JOCKEY: 14,
  BRICK_WALL: 15,
  INTERCEPTER: 16,
  TACKLE_VISION: 17,
  SLIDE_TACKLER: 18,
  AERIAL_DEFENSE: 19,
  TECHNICAL_DRIBBLER: 20,
  SPEED_DRIBBLER: 21,
  TRAP_MASTER: 22,
  TRICKSTER: 23,
  POSSESSION_HOLDER: 24,
  EXPLOSIVE_SPRINT_BOOST: 25,
  RELENTLESS: 26,
  THROW_IN_SPECIALIST: 27,
  BRUISER: 28,
  ENFORCER: 29,
  LONG_THROWER: 30,
  SAVE_WITH_FOOT: 31,
  COMES_FOR_CROSSES: 32,
  RUSHES_OUT_OF_GOAL: 33,
  FAR_REACH: 34,
  DEFLECTOR: 35,
});
export type PlayerTrait = EnumValue<typeof PlayerTrait>;

export const EventTokenIconVariant = textEnum({
  FLAT: 'flat',
  RENDERED: 'rendered',
});
export type EventTokenIconVariant = EnumValue<typeof EventTokenIconVariant>;

/** The theme of flag, badge and league pictures. */
export const UIThemeVariation = textEnum({
  LIGHT: 'ui-light',
  DARK: 'ui-dark',
});
export type UIThemeVariation = EnumValue<typeof UIThemeVariation>;

export const ItemViewSize = numericEnum({
  SMALL: 0,
  LARGE: 1,
});
export type ItemViewSize = EnumValue<typeof ItemViewSize>;

/** The focus of a tactic role. */
export const TacticPlayerVariation = numericEnum({
  INVALID: 0,
  DEFEND: 1,
  BALANCED: 2,
  BUILD_UP: 3,
  SUPPORT: 4,
  ATTACK: 5,
  AGGRESIVE: 6,
  BALL_WINNING: 7,
  ROAMING: 8,
  WIDE: 9,
  VERSATILE: 10,
});
export type TacticPlayerVariation = EnumValue<typeof TacticPlayerVariation>;

/** The position groups of the tactic roles. */
export const PlayerPositionGroup = numericEnum({
  UNKNOWN: 0,
  GK: 1,
  FB: 2,
  CB: 3,
  DM: 4,
  CM: 5,
  WM: 6,
  AM: 7,
  WG: 8,
  ST: 9,
});
export type PlayerPositionGroup = EnumValue<typeof PlayerPositionGroup>;

/** What a trait is about. */
export const TraitDomain = numericEnum({
  UNDEFINED: 0,
  FINISHING: 1,
  PASSING: 2,
  DEFENDING: 3,
  BALL_CONTROL: 4,
  PHYSICAL: 5,
  GOAL_KEEPER: 6,
});
export type TraitDomain = EnumValue<typeof TraitDomain>;
