/*
 * Translates search criteria into the flat object that a search sends, in one form for ordinary
 * searches and a shorter one for squad challenges. Some helpers answer a value or undefined for a
 * fixed key, others an object to spread, because there the key itself depends on the criteria.
 * None of them changes the criteria.
 */
import {
  EvolutionStatus,
  ItemColor,
  SearchLevel,
  SearchSortOrder,
  SearchSortType,
  SearchUntradeables,
} from '../../backend/wire/search.ts';
import {
  ZONE_ATTACKER_VALUE,
  ZONE_DEFENDER_VALUE,
  ZONE_MIDFIELDER_VALUE,
  ZONE_NO_GK_VALUE,
} from '../../core/constants/appConstants.ts';
import type { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { PileSearchType, SearchCategory, SearchType } from '../search/searchEnums.ts';

/** What a search says to the back end; a condition without a value is not sent. */
export type SearchBody = Readonly<Record<string, unknown>>;

const typeOfZone: ReadonlyMap<number, string> = new Map([
  [ZONE_DEFENDER_VALUE, 'playerdefender'],
  [ZONE_MIDFIELDER_VALUE, 'playermidfielder'],
  [ZONE_ATTACKER_VALUE, 'playerforward'],
  [ZONE_NO_GK_VALUE, 'playernonGK'],
]);

const NO_ZONE = -1;

/**
 * A known zone wins over everything. Next comes the category in lower case, except for vanity
 * searches, which keep their type. With neither, type ANY is sent as PLAYER.
 */
function getKind({ type, category, zone }: QVSearchCriteriaDTO): string {
  const zoneType = typeOfZone.get(zone);
  if (zoneType !== undefined) return zoneType;
  if (type !== SearchType.VANITY && category !== SearchCategory.ANY) return category.toLowerCase();
  return type === SearchType.ANY ? SearchType.PLAYER : type;
}

/**
 * By recency, the direction goes under acquiredDate, and neither sort nor sortBy is sent. With no
 * direction, sortBy is left out.
 */
function getOrder({ sort, sortBy }: QVSearchCriteriaDTO): SearchBody {
  if (sortBy === SearchSortType.RECENCY) return { acquiredDate: sort };
  return sort === SearchSortOrder.NONE ? { sort } : { sort, sortBy };
}

/** Foils and special cards have words of their own. */
function getLevel({ level }: QVSearchCriteriaDTO): SearchBody {
  switch (level) {
    case SearchLevel.ANY:
      return {};
    case SearchLevel.SPECIAL:
      return { rare: level };
    // Both go out under the same key, and the value tells them apart.
    case SearchLevel.FOIL:
    case SearchLevel.NO_FOIL:
      return { hypercosmetic: level };
    default:
      return { level };
  }
}

/** The value, unless it is the one that stands for no condition. */
function unless<Value>(none: Value, value: Value): Value | undefined {
  return value === none ? undefined : value;
}

/**
 * 0 and negative ids count as no condition.
 */
function positive(id: number): number | undefined {
  return id > 0 ? id : undefined;
}

/**
 * The ids go out as one string: [3, 7] becomes '3,7'.
 */
function listed(ids: readonly number[]): string | undefined {
  return unless('', ids.join(','));
}

export function toSearchBody(criteria: QVSearchCriteriaDTO): SearchBody {
  const { type, zone, authenticity, evolutionStatus } = criteria;
  // Asking for a certain evolution status implies evolved items, even if academyOnly is off.
  const isForEvolved = criteria.academyOnly || evolutionStatus !== EvolutionStatus.ANY;
  // A position is sent only where no zone is set, since a zone already shows in the type, and the
  // rating bounds only for type PLAYER. Authenticity turns into a boolean: 'any' is left out,
  // 'authentic' gives true and another value false.
  return {
    type: getKind(criteria),
    start: criteria.offset,
    count: criteria.count,
    ...getOrder(criteria),
    vanitySubTypeIds: type === SearchType.VANITY ? criteria.subtypes : undefined,
    rarityIds: listed(criteria.rarities),
    ...getLevel(criteria),
    team: positive(criteria.club),
    league: positive(criteria.league),
    nation: positive(criteria.nation),
    isUntradeable: unless(SearchUntradeables.DEFAULT, criteria.untradeables),
    isAcademyPlayer: isForEvolved || undefined,
    statusInEvolutions: unless(EvolutionStatus.ANY, evolutionStatus),
    excldef: listed(criteria.excludeDefIds),
    excludeLoans: criteria.excludeLimitedUse || undefined,
    filter: criteria.isExactSearch ? 'exact' : undefined,
    academySlotId: positive(criteria.academySlotId),
    position: zone === NO_ZONE ? unless('any', criteria.position) : undefined,
    searchAltPositions: !criteria.preferredPositionOnly,
    roroDezov: positive(criteria.roroDezov),
    defId: criteria.hasValidDefId() ? listed(criteria.defId) : undefined,
    authenticity: authenticity === 'any' ? undefined : authenticity === 'authentic',
    primaryColor: unless(ItemColor.INVALID, criteria.primaryColor),
    secondaryColor: unless(ItemColor.INVALID, criteria.secondaryColor),
    ovrMin: type === SearchType.PLAYER ? criteria.ovrMin : undefined,
    ovrMax: type === SearchType.PLAYER ? criteria.ovrMax : undefined,
    pileSearchType: unless(PileSearchType.DEFAULT, criteria.pileSearchType),
    isFavorite: criteria.isFavorite ?? undefined,
  };
}

/** For a squad challenge the back end chooses the items itself. */
export function toChallengeSearchBody(criteria: QVSearchCriteriaDTO): SearchBody {
  // Unlike in toSearchBody, an offset of 0 is left out here, and pileSearchType is sent even when
  // it is the default.
  return {
    count: criteria.count,
    sort: criteria.sort,
    zdcChallengeId: criteria.zdcChallengeId,
    pileSearchType: criteria.pileSearchType,
    start: positive(criteria.offset),
    isUntradeable: unless(SearchUntradeables.DEFAULT, criteria.untradeables),
    isFavorite: criteria.isFavorite ?? undefined,
  };
}
