import { numericEnum, textEnum, type EnumValue } from '../../../core/base/enums.ts';

/** Where a search looks: in the club, in storage, in both (`ANY`), among all cards of the game, or on the market. */
export const ItemSearchFeature = textEnum({
  ANY: 'any',
  CLUB: 'club',
  CONCEPT: 'dream',
  MARKET: 'market',
  STORAGE: 'storage',
});
export type ItemSearchFeature = EnumValue<typeof ItemSearchFeature>;

/** The orders in which a search can bring its items. */
export const SearchSortID = numericEnum({
  VALUE_DESC: 0,
  VALUE_ASC: 1,
  RATING_DESC: 2,
  RATING_ASC: 3,
  RECENCY_DESC: 4,
});
export type SearchSortID = EnumValue<typeof SearchSortID>;

/** The orders of objectives and challenges. */
export const ObjectiveSortOption = numericEnum({ NONE: 0, RECENT: 1, EXPIRY: 2 });
export type ObjectiveSortOption = EnumValue<typeof ObjectiveSortOption>;

/** Which objectives are left out. */
export const ObjectiveFilterOption = numericEnum({ NONE: 0, LOCKED: 1, LOCKED_COMPLETE: 2 });
export type ObjectiveFilterOption = EnumValue<typeof ObjectiveFilterOption>;
