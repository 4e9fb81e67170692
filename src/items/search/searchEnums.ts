/*
 * Names the choices a search can make, each stored as a short text. Every enum is a constant with
 * a type of the same name beside it, so one import serves both for values and for annotations.
 * Some texts occur in more than one enum, such as 'any' and 'ball' in `SearchType` and
 * `SearchCategory`, so a text alone doesn't tell which enum it came from.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';

/** The kind of item that a search is for. */
export const SearchType = textEnum({
  ANY: 'any',
  BALL: 'ball',
  CLUB_INFO: 'clubInfo',
  CONSUMABLES_DEVELOPMENT: 'development',
  CONSUMABLES_TRAINING: 'training',
  PLAYER: 'player',
  STADIUM: 'stadium',
  STAFF: 'staff',
  VANITY: 'vanity',
});
export type SearchType = EnumValue<typeof SearchType>;

/** What a search is for within its kind. */
export const SearchCategory = textEnum({
  ANY: 'any',
  BADGE: 'badge',
  BALL: 'ball',
  DEFID: 'definitionId',
  HEALING: 'healing',
  KIT: 'kit',
  MANAGER: 'manager',
  MANAGER_LEAGUE: 'managerLeagueModifier',
  MASKED_DEFID: 'maskedDefId',
  PLAYER_GK: 'playerGK',
  PLAYER_NO_GK: 'noGK',
  RORODEZOV: 'roroDezov',
  POSITION: 'position',
  STADIUM: 'stadium',
  /** Several vanity categories at once. */
  VANITY: 'vanity',
  VANITY_AUDIO_ANTHEM_MUSIC: 'vaa',
  VANITY_AUDIO_GOAL_SCORE: 'vag',
  VANITY_AUDIO_CLUB_NICKNAME: 'van',
  VANITY_AUDIO_CROWD_CHANT: 'vac',
  VANITY_CROWD_CARDS: 'vcc',
  VANITY_PLAYER_CELEBRATION: 'vc',
  VANITY_POLE_BANNER: 'vpbn',
  VANITY_PYROTECHNICS_FLAME_CANNON: 'vpfl',
  VANITY_PYROTECHNICS_CONFETTI_CANNON: 'vpc',
  VANITY_PYROTECHNICS_SPARKLER_CANNON: 'vpsp',
  VANITY_PYROTECHNICS_FIREWORKS_CANNON: 'vpfw',
  VANITY_STADIUM_BASE_PITCH_MOW_PATTERN: 'vpmp',
  VANITY_STADIUM_BASE_PITCH_LINE_COLOR: 'vpl',
  VANITY_STADIUM_BASE_PITCH_GOAL_PACKAGE: 'vpgp',
  VANITY_STADIUM_BASE_PITCH_PROP: 'vpp',
  VANITY_STADIUM_BASE_STRUCTURE_COLOR: 'vpb',
  VANITY_STADIUM_BASE_SEAT_COLOR: 'vpst',
  VANITY_STADIUM_THEME: 'vt',
  VANITY_TIFO_BASE: 'vtb',
  VANITY_TIFO_BIG: 'vtg',
  VANITY_TINTED_BANNER: 'vtbn',
  VANITY_VIP_AREA: 'vva',
  VANITY_TIFO_MOVING: 'vmtt',
});
/**
 * The texts have to differ from one another, because the category tables use them as object keys:
 * two categories with the same text would fall into one entry.
 */
export type SearchCategory = EnumValue<typeof SearchCategory>;

/** The tabs under which the vanity categories stand. */
export const SearchCategoryGroup = textEnum({
  NONE: 'none',
  CLUB: 'club',
  STRUCTURE: 'structure',
  COSMETICS: 'cosmetics',
});
export type SearchCategoryGroup = EnumValue<typeof SearchCategoryGroup>;

/** The piles that a club search covers. */
export const PileSearchType = textEnum({ DEFAULT: '', CLUB: 'club', STORAGE: 'storage', CLUB_STORAGE: 'club+storage' });
/**
 * `CLUB_STORAGE` is a value of its own, not a combination of flags. A comparison with `CLUB` or
 * `STORAGE` doesn't match it, so code that asks about one pile has to consider it too.
 */
export type PileSearchType = EnumValue<typeof PileSearchType>;
