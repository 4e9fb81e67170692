import type { UrlValue } from '../../backend/requests/HttpUtils.ts';
import { IconTraitSearchType } from '../../backend/wire/search.ts';
import { ZONE_ATTACKER_VALUE, ZONE_DEFENDER_VALUE, ZONE_MIDFIELDER_VALUE } from '../../core/constants/appConstants.ts';
import { ItemIdMask } from '../enums/itemEnums.ts';
import { toSearchBody } from '../piles/clubSearchBody.ts';
import type { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../search/searchEnums.ts';

/** Conditions without a value are not sent. */
type Query = Readonly<Record<string, UrlValue>>;

const marketZones: ReadonlyMap<number, string> = new Map([
  [ZONE_DEFENDER_VALUE, 'defense'],
  [ZONE_MIDFIELDER_VALUE, 'midfield'],
  [ZONE_ATTACKER_VALUE, 'attacker'],
]);

const NO_ZONE = -1;

/** The conditions as a search of the club writes them; the other searches share most of its words. */
function toClubWords(criteria: QVSearchCriteriaDTO): Query {
  return toSearchBody(criteria) as Query;
}

/** A search among all players of the game, whether or not someone owns them. */
export function toConceptQuery(criteria: QVSearchCriteriaDTO): Query {
  const { type, rare, hypercosmetic, level, team, league, nation, position, roroDezov } = toClubWords(criteria);
  return {
    count: criteria.count,
    sort: criteria.sort,
    start: criteria.offset,
    type: criteria.zone === NO_ZONE ? SearchType.PLAYER : type,
    rare,
    hypercosmetic,
    level,
    team,
    league,
    nation,
    position,
    roroDezov,
    defId: criteria.defId.join() || undefined,
    rarityIds: criteria.rarities.join() || undefined,
  };
}

/** Which items: a version of a player, all versions, or a category. */
function toMarketKind({ defId, maskedDefId, category }: QVSearchCriteriaDTO): Query {
  if (defId.length > 0) return { definitionId: defId[0] };
  if (maskedDefId > 0) return { maskedDefId: maskedDefId & ItemIdMask.DATABASE };
  return { cat: category === SearchCategory.ANY ? undefined : category };
}

/** A search for auctions. The market has words of its own for many of the conditions. */
export function toMarketQuery(criteria: QVSearchCriteriaDTO): Query {
  const { rarityIds, rare, hypercosmetic, level, nation, league, team, position, roroDezov, ...words } =
    toClubWords(criteria);
  const isForManagerLeagues = criteria.category === SearchCategory.MANAGER_LEAGUE;
  return {
    num: criteria.count,
    start: criteria.offset,
    type: criteria.type === SearchType.ANY ? SearchType.PLAYER : criteria.type,
    ...toMarketKind(criteria),
    zone: marketZones.get(criteria.zone),
    pos: position,
    rarityIds,
    rare,
    hypercosmetic,
    lev: level,
    nat: nation,
    [isForManagerLeagues ? 'amount' : 'leag']: league,
    team,
    roroDezov,
    authenticity: words.authenticity,
    primaryColor: words.primaryColor,
    secondaryColor: words.secondaryColor,
    micr: criteria.minBid || undefined,
    macr: criteria.maxBid || undefined,
    minb: criteria.minBuy || undefined,
    maxb: criteria.maxBuy || undefined,
    icontraits: criteria.icontraits === IconTraitSearchType.ICONTRAITS ? 1 : undefined,
  };
}
