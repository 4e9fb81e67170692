import { numericEnum, type EnumValue } from '../../../core/base/enums.ts';
import { SearchType } from '../../../items/search/searchEnums.ts';

/** The forms that a search can have. The numbers also name the folders of the pictures for kinds of items. */
export const SearchBucket = numericEnum({ PLAYER: 1, STAFF: 2, CLUB: 3, CONSUMABLE: 4 });
export type SearchBucket = EnumValue<typeof SearchBucket>;

export const bucketOfType: Readonly<Record<SearchType, SearchBucket>> = {
  [SearchType.ANY]: SearchBucket.PLAYER,
  [SearchType.PLAYER]: SearchBucket.PLAYER,
  [SearchType.STAFF]: SearchBucket.STAFF,
  [SearchType.BALL]: SearchBucket.CLUB,
  [SearchType.CLUB_INFO]: SearchBucket.CLUB,
  [SearchType.STADIUM]: SearchBucket.CLUB,
  [SearchType.VANITY]: SearchBucket.CLUB,
  [SearchType.CONSUMABLES_TRAINING]: SearchBucket.CONSUMABLE,
  [SearchType.CONSUMABLES_DEVELOPMENT]: SearchBucket.CONSUMABLE,
};
