/*
 * Ties search categories to item sub-types and to the types of search that offer them. The tables
 * are built once, when the module loads, and each builds on earlier ones, so their order in the
 * code matters: the vanity table feeds `subTypeOfCategory`, which is then turned round for the way
 * back from sub-type to category. `categoriesOfType` takes its vanity list from the keys of that
 * same table. The two find functions only read these tables, and what has no entry ends in `ANY`
 * or in undefined.
 */
import { ItemSubType } from '../enums/ItemSubType.ts';
import { SearchCategory, SearchType } from './searchEnums.ts';

/**
 * Used twice: spread into `subTypeOfCategory`, and by its keys as the categories of
 * `SearchType.VANITY`. An entry added here therefore reaches both. The order counts as well,
 * because the first key becomes the default category of a vanity search, at present
 * `VANITY_TIFO_BASE`. `SearchCategory.VANITY` has no entry, since it stands for no single
 * sub-type.
 */
const vanitySubTypes = {
  [SearchCategory.VANITY_TIFO_BASE]: ItemSubType.VANITY_TIFO_BASE,
  [SearchCategory.VANITY_AUDIO_ANTHEM_MUSIC]: ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC,
  [SearchCategory.VANITY_AUDIO_GOAL_SCORE]: ItemSubType.VANITY_AUDIO_GOAL_SCORE,
  [SearchCategory.VANITY_AUDIO_CLUB_NICKNAME]: ItemSubType.VANITY_AUDIO_CLUB_NICKNAME,
  [SearchCategory.VANITY_AUDIO_CROWD_CHANT]: ItemSubType.VANITY_AUDIO_CROWD_CHANT,
  [SearchCategory.VANITY_CROWD_CARDS]: ItemSubType.VANITY_CROWD_CARDS,
  [SearchCategory.VANITY_PLAYER_CELEBRATION]: ItemSubType.VANITY_PLAYER_CELEBRATION,
  [SearchCategory.VANITY_POLE_BANNER]: ItemSubType.VANITY_POLE_BANNER,
  [SearchCategory.VANITY_PYROTECHNICS_FLAME_CANNON]: ItemSubType.VANITY_PYROTECHNICS_FLAME_CANNON,
  [SearchCategory.VANITY_PYROTECHNICS_CONFETTI_CANNON]: ItemSubType.VANITY_PYROTECHNICS_CONFETTI_CANNON,
  [SearchCategory.VANITY_PYROTECHNICS_SPARKLER_CANNON]: ItemSubType.VANITY_PYROTECHNICS_SPARKLER_CANNON,
  [SearchCategory.VANITY_PYROTECHNICS_FIREWORKS_CANNON]: ItemSubType.VANITY_PYROTECHNICS_FIREWORKS_CANNON,
  [SearchCategory.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN]: ItemSubType.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN,
  [SearchCategory.VANITY_STADIUM_BASE_PITCH_LINE_COLOR]: ItemSubType.VANITY_STADIUM_BASE_PITCH_LINE_COLOR,
  [SearchCategory.VANITY_STADIUM_BASE_PITCH_GOAL_PACKAGE]: ItemSubType.VANITY_STADIUM_BASE_PITCH_GOAL_PACKAGE,
  [SearchCategory.VANITY_STADIUM_BASE_PITCH_PROP]: ItemSubType.VANITY_STADIUM_BASE_PITCH_PROP,
  [SearchCategory.VANITY_STADIUM_BASE_STRUCTURE_COLOR]: ItemSubType.VANITY_STADIUM_BASE_STRUCTURE_COLOR,
  [SearchCategory.VANITY_STADIUM_BASE_SEAT_COLOR]: ItemSubType.VANITY_STADIUM_BASE_SEAT_COLOR,
  [SearchCategory.VANITY_STADIUM_THEME]: ItemSubType.VANITY_STADIUM_THEME,
  [SearchCategory.VANITY_TIFO_BIG]: ItemSubType.VANITY_TIFO_BIG,
  [SearchCategory.VANITY_TINTED_BANNER]: ItemSubType.VANITY_TINTED_BANNER,
  [SearchCategory.VANITY_VIP_AREA]: ItemSubType.VANITY_VIP_AREA,
  [SearchCategory.VANITY_TIFO_MOVING]: ItemSubType.VANITY_TIFO_MOVING,
};

/** The categories that are one sub-type of items each. */
export const subTypeOfCategory: Partial<Record<SearchCategory, ItemSubType>> = {
  [SearchCategory.BADGE]: ItemSubType.BADGE,
  [SearchCategory.BALL]: ItemSubType.BALL,
  [SearchCategory.KIT]: ItemSubType.KIT,
  [SearchCategory.MANAGER]: ItemSubType.MANAGER,
  [SearchCategory.STADIUM]: ItemSubType.STADIUM,
  ...vanitySubTypes,
};

/**
 * The reverse of `subTypeOfCategory`. Each sub-type may appear there once only: if two categories
 * shared one, the later entry would overwrite the earlier. The cast is needed because
 * `Object.entries` types its keys as plain strings.
 */
const categoryOfSubType = new Map(
  Object.entries(subTypeOfCategory).map(([category, subtype]) => [subtype, category as SearchCategory]),
);

/**
 * Looks the sub-type up in the reversed table, so `ItemSubType.KIT` gives `SearchCategory.KIT`. A
 * sub-type without a category of its own gives `ANY` and not undefined, so callers needn't check
 * the result.
 */
export function findCategoryOfSubType(subtype: ItemSubType): SearchCategory {
  return categoryOfSubType.get(subtype) ?? SearchCategory.ANY;
}

/** The categories of each type; the first one is the default. */
export const categoriesOfType: Readonly<Record<SearchType, readonly SearchCategory[]>> = {
  [SearchType.ANY]: [SearchCategory.ANY],
  [SearchType.BALL]: [SearchCategory.BALL],
  [SearchType.CLUB_INFO]: [SearchCategory.KIT, SearchCategory.BADGE],
  [SearchType.CONSUMABLES_DEVELOPMENT]: [SearchCategory.HEALING],
  [SearchType.CONSUMABLES_TRAINING]: [SearchCategory.RORODEZOV, SearchCategory.MANAGER_LEAGUE],
  [SearchType.PLAYER]: [SearchCategory.ANY, SearchCategory.PLAYER_GK, SearchCategory.PLAYER_NO_GK],
  [SearchType.STADIUM]: [SearchCategory.STADIUM],
  [SearchType.STAFF]: [SearchCategory.MANAGER],
  [SearchType.VANITY]: Object.keys(vanitySubTypes) as SearchCategory[],
};

/** The type that a category belongs to; several types share `ANY`, so it belongs to none. */
export function findTypeOfCategory(category: SearchCategory): SearchType | undefined {
  // Has to come before the lookup, which would otherwise settle on one of the types that list
  // `ANY`, though the category alone can't tell which is meant.
  if (category === SearchCategory.ANY) return undefined;
  // Apart from `ANY`, no category is listed under two types, so the first hit is the only one:
  // `PLAYER_GK` gives `PLAYER`. Categories listed under no type, such as `DEFID` or `POSITION`,
  // give undefined.
  return Object.values(SearchType).find((type) => categoriesOfType[type].includes(category));
}

/**
 * Serves as `secondaryColor` and again as the tail of `authenticity`, so a change here alters both
 * lists. None of these categories stands in `colors`.
 */
const withoutSecondaryColor: readonly SearchCategory[] = [
  SearchCategory.VANITY_STADIUM_BASE_SEAT_COLOR,
  SearchCategory.VANITY_STADIUM_BASE_PITCH_LINE_COLOR,
  SearchCategory.VANITY_PYROTECHNICS_FLAME_CANNON,
  SearchCategory.VANITY_PYROTECHNICS_CONFETTI_CANNON,
  SearchCategory.VANITY_PYROTECHNICS_SPARKLER_CANNON,
  SearchCategory.VANITY_PYROTECHNICS_FIREWORKS_CANNON,
];

/** The categories in which an attribute tells no items apart. */
export const categoriesWithout = {
  colors: [
    SearchCategory.VANITY_PLAYER_CELEBRATION,
    SearchCategory.VANITY_AUDIO_ANTHEM_MUSIC,
    SearchCategory.VANITY_AUDIO_CLUB_NICKNAME,
    SearchCategory.VANITY_AUDIO_CROWD_CHANT,
    SearchCategory.VANITY_AUDIO_GOAL_SCORE,
    SearchCategory.VANITY_STADIUM_BASE_PITCH_PROP,
    SearchCategory.VANITY_VIP_AREA,
    SearchCategory.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN,
  ] as readonly SearchCategory[],
  secondaryColor: withoutSecondaryColor,
  authenticity: [
    SearchCategory.VANITY_PLAYER_CELEBRATION,
    SearchCategory.VANITY_AUDIO_GOAL_SCORE,
    SearchCategory.VANITY_STADIUM_BASE_STRUCTURE_COLOR,
    SearchCategory.VANITY_STADIUM_BASE_PITCH_PROP,
    SearchCategory.VANITY_STADIUM_BASE_PITCH_GOAL_PACKAGE,
    SearchCategory.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN,
    SearchCategory.VANITY_AUDIO_CLUB_NICKNAME,
    ...withoutSecondaryColor,
  ] as readonly SearchCategory[],
};
