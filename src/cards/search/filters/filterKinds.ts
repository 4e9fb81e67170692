/*
 * Holds what is fixed for each kind of filter: the key of its title, the folder of its pictures,
 * and whether a picture is named after an option's id or its value. The title, the question of an
 * "any" option and the picture's address are all read from one table. A filter that isn't in the
 * table still gets an answer: no title, no picture, and a first option that counts as no filter.
 */
import { SearchLevel } from '../../../backend/wire/search.ts';
import { UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import type { QVDataProviderEntryDTO } from '../../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import type { SearchBucket } from './SearchBucket.ts';

const { FILTER } = AssetLocationUtils;

interface FilterKind {
  readonly titleKey: string;
  /** Where the pictures of its options are. */
  readonly folder: string;
  /** Which part of an option names its picture. */
  readonly picture: 'id' | 'value';
  /** Something is always chosen: no option stands for "any". */
  readonly isAlwaysSet?: boolean;
}

const kinds: Readonly<Partial<Record<UISearchFilters, FilterKind>>> = {
  [UISearchFilters.TYPE]: {
    titleKey: 'search.details.type',
    folder: FILTER.TYPE,
    picture: 'id',
    isAlwaysSet: true,
  },
  [UISearchFilters.VANITY]: {
    titleKey: 'search.details.group',
    folder: FILTER.VANITY_SECTION,
    picture: 'id',
    isAlwaysSet: true,
  },
  [UISearchFilters.VANITY_CATEGORY]: {
    titleKey: 'search.details.type',
    folder: FILTER.VANITY,
    picture: 'id',
    isAlwaysSet: true,
  },
  [UISearchFilters.LEVEL]: { titleKey: 'search.pagination.level', folder: FILTER.LEVEL, picture: 'value' },
  [UISearchFilters.RARITY]: { titleKey: 'search.pagination.rarity', folder: FILTER.RARITY, picture: 'value' },
  [UISearchFilters.POSITION]: { titleKey: 'search.pagination.position', folder: FILTER.POSITION, picture: 'id' },
  [UISearchFilters.RORODEZOV]: { titleKey: 'search.pagination.playerstyle', folder: FILTER.RORODEZOV, picture: 'id' },
  [UISearchFilters.NATION]: { titleKey: 'controlbar.cardview.Nationality', folder: FILTER.NATION, picture: 'id' },
  [UISearchFilters.LEAGUE]: { titleKey: 'controlbar.cardview.League', folder: FILTER.LEAGUE, picture: 'id' },
  [UISearchFilters.CLUB]: { titleKey: 'controlbar.cardview.Club', folder: FILTER.CLUB, picture: 'id' },
  [UISearchFilters.AUTHENTICITY]: {
    titleKey: 'search.pagination.authenticity',
    folder: FILTER.AUTHENTICITY,
    picture: 'value',
  },
  [UISearchFilters.PRIMARY_COLOR]: { titleKey: 'search.pagination.primaryColor', folder: FILTER.COLOR, picture: 'id' },
  [UISearchFilters.SECONDARY_COLOR]: {
    titleKey: 'search.pagination.secondaryColor',
    folder: FILTER.COLOR,
    picture: 'id',
  },
  [UISearchFilters.ICON_TRAITS]: {
    titleKey: 'search.pagination.icontraits',
    folder: FILTER.ICON_TRAIT,
    picture: 'value',
  },
  [UISearchFilters.EVOLUTION_STATUS]: {
    titleKey: 'search.pagination.academyStatus',
    folder: FILTER.EVOLUTION_STATUS,
    picture: 'value',
  },
};

export function getFilterTitleKey(filterId: UISearchFilters): string {
  return kinds[filterId]?.titleKey ?? '';
}

/** Whether the first option stands for no filter at all. */
export function hasAnyOption(filterId: UISearchFilters): boolean {
  // Only an entry with isAlwaysSet makes this false; a filter without an entry gives true.
  return !kinds[filterId]?.isAlwaysSet;
}

export function getOptionImage(
  filterId: UISearchFilters,
  option: QVDataProviderEntryDTO,
  bucket: SearchBucket,
): string {
  const kind = kinds[filterId];
  if (!kind) return '';
  const { id, value } = option;
  // The level filter mixes two sorts of options. Levels have their pictures in the filter's own
  // folder, the two finishes in the one for quality. The filter's id is checked too, so that an
  // equal value in another filter keeps that filter's folder.
  const isFinish = value === SearchLevel.FOIL || value === SearchLevel.NO_FOIL;
  const folder = filterId === UISearchFilters.LEVEL && isFinish ? FILTER.QUALITY : kind.folder;
  // Negative ids share one picture: -1 gives 'default', while 14 gives 14. An id that is no number
  // becomes NaN, which isn't below zero, so it stays as it is. Values are used unchanged.
  const name = kind.picture === 'value' ? value : Number(id) < 0 ? 'default' : id;
  // Only the pictures of types depend on the bucket; for other filters it is left out of the
  // address.
  return AssetLocationUtils.getFilterImage(folder, name, filterId === UISearchFilters.TYPE ? bucket : undefined);
}
