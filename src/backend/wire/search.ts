/*
 * Holds the fixed choices by which a search is narrowed or ordered, each set as a constant with a
 * type of the same name. The sets are texts, except for the colours, which are numbers.
 */
import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

// The words of item searches in the club, on the market and among all players of the game.

export const SearchSortOrder = textEnum({ ASCENDING: 'ascending', DESCENDING: 'descending', NONE: 'none' });
export type SearchSortOrder = EnumValue<typeof SearchSortOrder>;

export const SearchSortType = textEnum({ VALUE: 'value', RATING: 'rating', RECENCY: 'recency' });
export type SearchSortType = EnumValue<typeof SearchSortType>;

/**
 * Three values rather than a flag, because leaving untradeables out and showing nothing else are
 * different requests.
 */
export const SearchUntradeables = textEnum({ DEFAULT: 'default', ONLY: 'only', EXCLUDE: 'exclude' });
export type SearchUntradeables = EnumValue<typeof SearchUntradeables>;

/**
 * Metal tiers, special and foil share one choice, so a single value can't ask for gold and foil
 * together.
 */
export const SearchLevel = textEnum({
  ANY: 'any',
  BRONZE: 'bronze',
  SILVER: 'silver',
  GOLD: 'gold',
  SPECIAL: 'special',
  FOIL: 'foil',
  NO_FOIL: 'noFoil',
});
export type SearchLevel = EnumValue<typeof SearchLevel>;

/**
 * `INVALID` is 0 and so falsy, while the real colours, 1 to 12, pass a plain truth test.
 */
export const ItemColor = numericEnum({
  INVALID: 0,
  RED: 1,
  BROWN: 2,
  ORANGE: 3,
  YELLOW: 4,
  GREEN: 5,
  BLUE: 6,
  PURPLE: 7,
  VIOLET: 8,
  PINK: 9,
  WHITE: 10,
  GRAY: 11,
  BLACK: 12,
});
export type ItemColor = EnumValue<typeof ItemColor>;

export const EvolutionStatus = textEnum({ ANY: 'any', IN_PROGRESS: 'inProgress', COMPLETE: 'complete' });
export type EvolutionStatus = EnumValue<typeof EvolutionStatus>;

export const IconTraitSearchType = textEnum({ ANY: 'any', ICONTRAITS: 'icontraits' });
export type IconTraitSearchType = EnumValue<typeof IconTraitSearchType>;
