/*
 * Holds the fixed choices of the search, evolution, objective, tactics and settings dropdowns as
 * plain rows, together with the item subtypes that belong to each section of club and stadium
 * items. A row carries a text key instead of a text, so the tables can be built once on loading
 * and don't depend on the language. The subtype lists hold bare enum values, whose text keys stand
 * in the `subTypeLabels` map. Some lists are made from others by spreading or filtering, so a
 * change in a base list also shows in the lists made from it. The arrays are shared by all
 * importers, and `readonly` guards them only at compile time.
 */
import {
  EvolutionStatus,
  IconTraitSearchType,
  ItemColor,
  SearchLevel,
  SearchSortOrder,
  SearchUntradeables,
} from '../../../backend/wire/search.ts';
import { MeasurementSystem } from '../../../core/constants/MeasurementSystem.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { SearchCategory, SearchCategoryGroup } from '../../../items/search/searchEnums.ts';
import type { SquadTacticDefensiveStyle, SquadTacticOffensiveStyle } from '../../../items/squads/tacticStyles.ts';
import { ItemSearchFeature, ObjectiveFilterOption, ObjectiveSortOption, SearchSortID } from './optionEnums.ts';

// The lists of options that are always the same.

/** An option before its text is looked up. */
export type OptionRow = readonly [id: number, value: number | string, labelKey: string];

/**
 * Ids count within one list only: CLUB has 0 here but 1 in `pilesWithAny`, so an id means nothing
 * without its list. The value is what identifies the choice across lists.
 */
export const piles: readonly OptionRow[] = [
  [0, ItemSearchFeature.CLUB, 'search.searchmode.club'],
  [1, ItemSearchFeature.CONCEPT, 'search.searchmode.database'],
];
export const pilesWithAny: readonly OptionRow[] = [
  [0, ItemSearchFeature.ANY, 'search.searchmode.everywhere'],
  [1, ItemSearchFeature.CLUB, 'search.searchmode.club'],
];
/**
 * The id 2 is free in both lists above, so this row can be added to either without a duplicate id.
 */
export const storagePile: OptionRow = [2, ItemSearchFeature.STORAGE, 'search.searchmode.storage'];

/**
 * The open choice has the id -1 and the real levels count from 0. A check for a chosen level must
 * therefore not treat 0 as nothing chosen, as that is BRONZE.
 */
export const levels: readonly OptionRow[] = [
  [-1, SearchLevel.ANY, 'roles.defaultRole'],
  [0, SearchLevel.BRONZE, 'search.cardLevels.cardLevel1'],
  [1, SearchLevel.SILVER, 'search.cardLevels.cardLevel2'],
  [2, SearchLevel.GOLD, 'search.cardLevels.cardLevel3'],
];
/**
 * Takes over the rows of `levels`, open choice included, and goes on with 3 to 5. A row added to
 * `levels` turns up here too and needs an id outside that range.
 */
export const rareLevels: readonly OptionRow[] = [
  ...levels,
  [3, SearchLevel.SPECIAL, 'search.cardLevels.cardLevel4'],
  [4, SearchLevel.FOIL, 'hci_dropdown_foil'],
  [5, SearchLevel.NO_FOIL, 'hci_dropdown_nofoil'],
];

/**
 * As in `levels`, -1 is the open choice and 0 already a real one, here COMPLETE.
 */
export const evolutionStatuses: readonly OptionRow[] = [
  [-1, EvolutionStatus.ANY, 'roles.defaultRole'],
  [0, EvolutionStatus.COMPLETE, 'academy.status.complete'],
  [1, EvolutionStatus.IN_PROGRESS, 'academy.status.inProgress'],
];
export const staffTypes: readonly OptionRow[] = [
  [-1, SearchCategory.ANY, 'roles.defaultRole'],
  [0, SearchCategory.MANAGER, 'roles.manager'],
];
/**
 * The ids 3, 4 and 7 have gaps and don't start at 0, so they can't serve as indexes into this
 * array. There is no open choice here.
 */
export const consumableTypes: readonly OptionRow[] = [
  [3, SearchCategory.RORODEZOV, 'trainingtype.roroDezov'],
  [4, SearchCategory.MANAGER_LEAGUE, 'trainingtype.managerLeague'],
  [7, SearchCategory.HEALING, 'devtype.healing'],
];
/**
 * Here the open choice has the id 0, not -1 as in `levels`, so code that looks for -1 won't find
 * it.
 */
export const iconTraits: readonly OptionRow[] = [
  [0, IconTraitSearchType.ANY, 'search.filters.traits.any'],
  [1, IconTraitSearchType.ICONTRAITS, 'search.filters.traits.icontraits'],
];

/**
 * The value gives only the direction, and three rows share DESCENDING. What is sorted by follows
 * from the id, so a choice has to be identified by its id and not by its value. Without the two
 * rating rows, staff keep the ids 0, 1 and 4.
 */
export const sortOrders: readonly OptionRow[] = [
  [SearchSortID.VALUE_DESC, SearchSortOrder.DESCENDING, 'search.sort.highestValue'],
  [SearchSortID.VALUE_ASC, SearchSortOrder.ASCENDING, 'search.sort.lowestValue'],
  [SearchSortID.RATING_DESC, SearchSortOrder.DESCENDING, 'search.sort.highestRating'],
  [SearchSortID.RATING_ASC, SearchSortOrder.ASCENDING, 'search.sort.lowestRating'],
  [SearchSortID.RECENCY_DESC, SearchSortOrder.DESCENDING, 'search.sort.mostRecent'],
];
/** Staff have no rating. */
export const staffSortOrders = sortOrders.filter(
  ([id]) => id !== SearchSortID.RATING_DESC && id !== SearchSortID.RATING_ASC,
);

/**
 * The ids 0, 2 and 5 are not the positions in the list: STRUCTURE has the id 2 but the index 1.
 */
export const vanityGroups: readonly OptionRow[] = [
  [0, SearchCategoryGroup.CLUB, 'search.filters.clubSection'],
  [2, SearchCategoryGroup.STRUCTURE, 'search.filters.structure'],
  [5, SearchCategoryGroup.COSMETICS, 'search.filters.cosmetics'],
];
/**
 * The values are texts, not booleans, as there are three states: 0 with 'inauthentic' is a real
 * choice, and only -1 leaves it open.
 */
export const authenticities: readonly OptionRow[] = [
  [-1, 'any', 'roles.defaultRole'],
  [0, 'inauthentic', 'authenticity.no'],
  [1, 'authentic', 'authenticity.yes'],
];
/**
 * The id is the number of the color in the enum and the value a text. INVALID doubles as the open
 * choice with the value 'any', so it must not be taken for a color.
 */
export const colors: readonly OptionRow[] = [
  [ItemColor.INVALID, 'any', 'roles.defaultRole'],
  [ItemColor.RED, 'RED', 'color.red'],
  [ItemColor.BROWN, 'BROWN', 'color.brown'],
  [ItemColor.ORANGE, 'ORANGE', 'color.orange'],
  [ItemColor.YELLOW, 'YELLOW', 'color.yellow'],
  [ItemColor.GREEN, 'GREEN', 'color.green'],
  [ItemColor.BLUE, 'BLUE', 'color.blue'],
  [ItemColor.PURPLE, 'PURPLE', 'color.purple'],
  [ItemColor.VIOLET, 'VIOLET', 'color.violet'],
  [ItemColor.PINK, 'PINK', 'color.pink'],
  [ItemColor.WHITE, 'WHITE', 'color.white'],
  [ItemColor.GRAY, 'GRAY', 'color.gray'],
  [ItemColor.BLACK, 'BLACK', 'color.black'],
];

/**
 * The type lets the compiler reject a number that is no offensive style, but it doesn't notice
 * when one is left out.
 */
const offensiveStyles: readonly SquadTacticOffensiveStyle[] = [0, 1, 2];
/**
 * The style serves as both id and value and completes the text key: 1 becomes [1, 1,
 * 'tactics.style.offensive.1']. A new style therefore needs a text under the matching key.
 */
export const buildUpStyles: readonly OptionRow[] = offensiveStyles.map((style) => [
  style,
  style,
  `tactics.style.offensive.${style}`,
]);
/**
 * The order here is the order in the dropdown.
 */
const fromDeepToAggressive: readonly SquadTacticDefensiveStyle[] = [0, 1, 2, 3];
export const defensiveStyles: readonly OptionRow[] = fromDeepToAggressive.map((style) => [
  style,
  style,
  `tactics.style.defensive.${style}`,
]);

/**
 * The id is just a row number here: 0 means ascending, while 0 in `sortOrders` is VALUE_DESC. Ids
 * of the two lists must not be mixed.
 */
export const evolutionSortOrders: readonly OptionRow[] = [
  [0, SearchSortOrder.ASCENDING, 'academy.sort.ascending'],
  [1, SearchSortOrder.DESCENDING, 'academy.sort.descending'],
];
/**
 * Id and value are the same number in each row, as the enum also counts NONE, RECENT and EXPIRY
 * from 0 to 2.
 */
export const objectiveSortOrders: readonly OptionRow[] = [
  [0, ObjectiveSortOption.NONE, 'common.sort.none'],
  [1, ObjectiveSortOption.RECENT, 'common.sort.recent'],
  [2, ObjectiveSortOption.EXPIRY, 'common.sort.expiry'],
];
export const objectiveFilters: readonly OptionRow[] = [
  [0, ObjectiveFilterOption.NONE, 'scmp.filter.none'],
  [1, ObjectiveFilterOption.LOCKED, 'scmp.filter.locked'],
  [2, ObjectiveFilterOption.LOCKED_COMPLETE, 'scmp.filter.lockedcomplete'],
];
/**
 * The open choice is DEFAULT with the id 0. It shares its text key with the rows that have -1
 * elsewhere.
 */
export const tradeStatuses: readonly OptionRow[] = [
  [0, SearchUntradeables.DEFAULT, 'roles.defaultRole'],
  [1, SearchUntradeables.ONLY, 'infopanel.context.untradeable'],
];
export const measurementSystems: readonly OptionRow[] = [
  [0, MeasurementSystem.IMPERIAL, 'measurement.imperial'],
  [1, MeasurementSystem.METRIC, 'measurement.metric'],
];

/** The texts of the kinds of club items and stadium cosmetics. */
export const subTypeLabels: ReadonlyMap<ItemSubType, string> = new Map([
  [ItemSubType.KIT, 'search.filters.kits'],
  [ItemSubType.BALL, 'search.filters.balls'],
  [ItemSubType.BADGE, 'search.filters.badges'],
  [ItemSubType.STADIUM, 'search.filters.stadiums'],
  [ItemSubType.VANITY_TIFO_BASE, 'search.filters.tifos'],
  [ItemSubType.VANITY_TIFO_MOVING, 'search.filters.tifosMoving'],
  [ItemSubType.VANITY_TIFO_BIG, 'search.filters.tifosBig'],
  [ItemSubType.VANITY_STADIUM_THEME, 'search.filters.stadiumThemes'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN, 'search.filters.mowPatterns'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_LINE_COLOR, 'search.filters.lineColors'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_GOAL_PACKAGE, 'search.filters.goalColors'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_PROP, 'search.filters.props'],
  [ItemSubType.VANITY_STADIUM_BASE_STRUCTURE_COLOR, 'search.filters.structureColors'],
  [ItemSubType.VANITY_STADIUM_BASE_SEAT_COLOR, 'search.filters.seatColors'],
  [ItemSubType.VANITY_PYROTECHNICS_FLAME_CANNON, 'search.filters.pyroFlames'],
  [ItemSubType.VANITY_PYROTECHNICS_CONFETTI_CANNON, 'search.filters.pyroConfetti'],
  [ItemSubType.VANITY_PYROTECHNICS_SPARKLER_CANNON, 'search.filters.pyroSparkles'],
  [ItemSubType.VANITY_PYROTECHNICS_FIREWORKS_CANNON, 'search.filters.pyroFireworks'],
  [ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC, 'search.filters.anthems'],
  [ItemSubType.VANITY_AUDIO_GOAL_SCORE, 'search.filters.goalSound'],
  [ItemSubType.VANITY_AUDIO_CLUB_NICKNAME, 'search.filters.nicknames'],
  [ItemSubType.VANITY_AUDIO_CROWD_CHANT, 'search.filters.chants'],
  [ItemSubType.VANITY_PLAYER_CELEBRATION, 'search.filters.celebrations'],
  [ItemSubType.VANITY_TINTED_BANNER, 'search.filters.tintedBanners'],
  [ItemSubType.VANITY_POLE_BANNER, 'search.filters.poleBanners'],
  [ItemSubType.VANITY_CROWD_CARDS, 'search.filters.crowdCards'],
  [ItemSubType.VANITY_VIP_AREA, 'search.filters.vipArea'],
]);

/**
 * Spread into both `stadiumSubTypes` and `pitchSubTypes`, so a cannon added here appears in both
 * and needs a text in `subTypeLabels`.
 */
const pyrotechnics: readonly ItemSubType[] = [
  ItemSubType.VANITY_PYROTECHNICS_FLAME_CANNON,
  ItemSubType.VANITY_PYROTECHNICS_CONFETTI_CANNON,
  ItemSubType.VANITY_PYROTECHNICS_SPARKLER_CANNON,
  ItemSubType.VANITY_PYROTECHNICS_FIREWORKS_CANNON,
];

/**
 * This list shares no subtype with the stadium and cosmetics lists below, so an item of these
 * three sections belongs to just one of them.
 */
export const clubSubTypes: readonly ItemSubType[] = [
  ItemSubType.BADGE,
  ItemSubType.KIT,
  ItemSubType.BALL,
  ItemSubType.VANITY_PLAYER_CELEBRATION,
  ItemSubType.VANITY_AUDIO_CLUB_NICKNAME,
  ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC,
  ItemSubType.VANITY_AUDIO_CROWD_CHANT,
  ItemSubType.VANITY_AUDIO_GOAL_SCORE,
];
/**
 * The spread puts the four cannons between the goal colors and the line colors, which makes twelve
 * entries in all.
 */
export const stadiumSubTypes: readonly ItemSubType[] = [
  ItemSubType.STADIUM,
  ItemSubType.VANITY_STADIUM_THEME,
  ItemSubType.VANITY_STADIUM_BASE_STRUCTURE_COLOR,
  ItemSubType.VANITY_STADIUM_BASE_SEAT_COLOR,
  ItemSubType.VANITY_VIP_AREA,
  ItemSubType.VANITY_STADIUM_BASE_PITCH_GOAL_PACKAGE,
  ...pyrotechnics,
  ItemSubType.VANITY_STADIUM_BASE_PITCH_LINE_COLOR,
  ItemSubType.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN,
];
export const cosmeticsSubTypes: readonly ItemSubType[] = [
  ItemSubType.VANITY_TIFO_BASE,
  ItemSubType.VANITY_TIFO_MOVING,
  ItemSubType.VANITY_TIFO_BIG,
  ItemSubType.VANITY_STADIUM_BASE_PITCH_PROP,
  ItemSubType.VANITY_POLE_BANNER,
];
/**
 * Each subtype here also stands in `stadiumSubTypes`, so the two lists can't be joined without
 * duplicates.
 */
export const pitchSubTypes: readonly ItemSubType[] = [
  ItemSubType.VANITY_STADIUM_BASE_PITCH_LINE_COLOR,
  ItemSubType.VANITY_STADIUM_BASE_PITCH_GOAL_PACKAGE,
  ...pyrotechnics,
];
/**
 * Both tifos and the pole banners also stand in `cosmeticsSubTypes`; tinted banners and crowd
 * cards are in this list alone.
 */
export const standsSubTypes: readonly ItemSubType[] = [
  ItemSubType.VANITY_TIFO_BASE,
  ItemSubType.VANITY_TIFO_BIG,
  ItemSubType.VANITY_TINTED_BANNER,
  ItemSubType.VANITY_POLE_BANNER,
  ItemSubType.VANITY_CROWD_CARDS,
];
