/*
 * Checks how search criteria become the URL parameters of two searches, one for auctions and one
 * among all players of the game. Each row applies its changes to fresh criteria, has them turned
 * into a query and compares the whole parameter string, so names, order and left-out conditions
 * all count.
 */
import { expect, test } from 'vitest';
import { HttpUtils } from '../../backend/requests/HttpUtils.ts';
import { IconTraitSearchType, ItemColor, SearchLevel, SearchSortType } from '../../backend/wire/search.ts';
import { ZONE_DEFENDER_VALUE, ZONE_MIDFIELDER_VALUE, ZONE_NO_GK_VALUE } from '../../core/constants/appConstants.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../search/searchEnums.ts';
import { toConceptQuery, toMarketQuery } from './searchQueries.ts';

type Changes = Partial<QVSearchCriteriaDTO>[];

/** Assigns the changes one after another, as a filter screen does. */
const criteria = (changes: Changes) => Object.assign(new QVSearchCriteriaDTO(), ...changes) as QVSearchCriteriaDTO;

/**
 * Added in multiples to a player's id to make the id of another version. 5 * REVISION + 9 has to
 * reach the market as 9, with the upper part masked off.
 */
const REVISION = 0x1000000;

// The second row shows which condition wins: `defId` goes before `maskedDefId`, and of [7, 8] only
// 7 is sent. For manager leagues, the league 13 is sent as `amount` instead of `leag`.
test.each<[Changes, string]>([
  [[], 'type=player'],
  [
    [{ type: SearchType.PLAYER }, { defId: [7, 8], maskedDefId: 9, rarities: [3, 5] }],
    'type=player&definitionId=7&rarityIds=3,5',
  ],
  [[{ maskedDefId: 5 * REVISION + 9, nation: 14, club: 3 }], 'type=player&maskedDefId=9&nat=14&team=3'],
  [[{ category: SearchCategory.PLAYER_GK, position: 'GK' }], 'type=player&cat=playerGK&pos=GK'],
  [[{ zone: ZONE_MIDFIELDER_VALUE, level: SearchLevel.GOLD }], 'type=player&zone=midfield&lev=gold'],
  [[{ zone: ZONE_NO_GK_VALUE, level: SearchLevel.SPECIAL, roroDezov: 251 }], 'type=player&rare=special&roroDezov=251'],
  [[{ level: SearchLevel.NO_FOIL, league: 13 }], 'type=player&hypercosmetic=noFoil&leag=13'],
  [[{ category: SearchCategory.MANAGER_LEAGUE }, { league: 13 }], 'type=training&cat=managerLeagueModifier&amount=13'],
  [
    [{ category: SearchCategory.KIT }, { authenticity: 'authentic', primaryColor: ItemColor.RED }],
    'type=clubInfo&cat=kit&authenticity=true&primaryColor=1',
  ],
  [
    [{ minBid: 150, maxBid: 300, minBuy: 200, maxBuy: 400, icontraits: IconTraitSearchType.ICONTRAITS }],
    'type=player&micr=150&macr=300&minb=200&maxb=400&icontraits=1',
  ],
])('asks the market for %j', (changes, expected) => {
  expect(HttpUtils.generateUrlParams(toMarketQuery(criteria(changes)))).toBe(`?num=20&start=0&${expected}`);
});

// Unlike the market, this search takes all of `defId`, has no word for the category, and puts the
// zone into the type, as in `playerdefender`.
test.each<[Changes, string]>([
  [
    [{ position: 'ST', level: SearchLevel.SPECIAL, sortBy: SearchSortType.RECENCY }],
    'type=player&rare=special&position=ST',
  ],
  [[{ category: SearchCategory.PLAYER_GK, nation: 14, league: 13, club: 3 }], 'type=player&team=3&league=13&nation=14'],
  [[{ zone: ZONE_DEFENDER_VALUE, defId: [7, 8], rarities: [3] }], 'type=playerdefender&defId=7,8&rarityIds=3'],
])('asks for players of the whole game by %j', (changes, expected) => {
  expect(HttpUtils.generateUrlParams(toConceptQuery(criteria(changes)))).toBe(
    `?count=20&sort=descending&start=0&${expected}`,
  );
});
