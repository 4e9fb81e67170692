/*
 * Checks which items a repository's search returns and how the repository keeps count of its list.
 * Most tests describe items as a record of name and options, put them in a new repository, apply
 * changes to fresh search criteria and compare the names that come back. The changes go through
 * the criteria's setters, so their order is part of each test. The last test works on the
 * repository directly, since the count does not depend on a search.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { squadDataFile } from '../../../sandbox/world/content/squadData.ts';
import { useLocale } from '../../../test/useLocale.ts';
import { EvolutionStatus, SearchLevel, SearchUntradeables } from '../../backend/wire/search.ts';
import { ZONE_DEFENDER_VALUE, ZONE_NO_GK_VALUE } from '../../core/constants/appConstants.ts';
import { repositories } from '../../registries.ts';
import { CosmeticType, ItemCardAssetId, ItemType, PlayerPosition } from '../enums/itemEnums.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../records/QVItemEntity.ts';
import { QVItemAcademyStatEntity } from '../records/upgrades/QVItemAcademyStatEntity.ts';
import { QVHyperCosmeticDTO } from '../reference/QVHyperCosmeticDTO.ts';
import { QVSquadRepository, type SquadDataFile } from '../squads/QVSquadRepository.ts';
import { QVItemRepository } from './QVItemRepository.ts';
import { QVSearchCriteriaDTO } from './QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from './searchEnums.ts';

const { GK, CB, CM, ST } = PlayerPosition;

// The squad repository is in a registry that all tests share, so each test gets a new one with its
// data already loaded.
beforeEach(() => {
  useLocale();
  repositories.Squad = new QVSquadRepository();
  repositories.Squad.setSquadDataLookup(squadDataFile() as SquadDataFile);
});

/** Holds the items under the names that the tests speak of them by. */
function hold(
  items: Readonly<Record<string, QVItemEntityOptions>>,
): (...changes: Partial<QVSearchCriteriaDTO>[]) => string[] {
  const repository = new QVItemRepository();
  // Keyed by the item object itself, so a search has to return the very items that were stored. A
  // copy would come out as an empty name and fail the comparison.
  const names = new Map<QVItemEntity, string>();
  Object.entries(items).forEach(([name, options], index) => {
    // The options come last and win over the defaults. That is how two items can be versions of
    // one player, or a stack can be empty, while their ids stay distinct.
    const item = new QVItemEntity({ id: index + 1, definitionId: index + 1, stackCount: 1, ...options });
    repository.set(item.id, item);
    names.set(item, name);
  });
  return (...changes) => {
    const criteria = new QVSearchCriteriaDTO();
    // Assigned one by one because setters change other fields. A new type resets the category and
    // the sub-types, so the type has to come before them.
    for (const change of changes) Object.assign(criteria, change);
    return repository.search(criteria).map((item) => names.get(item) ?? '');
  };
}

test('finds items by their kind', () => {
  const search = hold({
    player: { rating: 80 },
    manager: { type: ItemType.MANAGER },
    badge: { type: ItemType.BADGE },
    kit: { type: ItemType.KIT },
    ball: { type: ItemType.BALL },
    stadium: { type: ItemType.STADIUM },
    confetti: { type: ItemType.VANITY, subtype: ItemSubType.VANITY_PYROTECHNICS_CONFETTI_CANNON },
    tifo: { type: ItemType.VANITY, subtype: ItemSubType.VANITY_TIFO_BASE },
    bigTifo: { type: ItemType.VANITY, subtype: ItemSubType.VANITY_TIFO_BIG },
  });
  const { CLUB_INFO, VANITY } = SearchType;

  // Without a type the check of the kind lets everything through. The comparisons below also cover
  // order, so expected names stand in the order in which the items were stored.
  expect(search()).toHaveLength(9);
  expect(search({ type: SearchType.PLAYER })).toEqual(['player']);
  expect(search({ type: SearchType.STAFF })).toEqual(['manager']);
  expect(search({ type: SearchType.BALL })).toEqual(['ball']);
  expect(search({ type: SearchType.STADIUM })).toEqual(['stadium']);
  expect(search({ type: CLUB_INFO }, { category: SearchCategory.KIT })).toEqual(['kit']);
  expect(search({ type: CLUB_INFO }, { category: SearchCategory.BADGE })).toEqual(['badge']);
  // A badge is refused only for the category KIT and a kit only for BADGE, so ANY returns both.
  expect(search({ type: CLUB_INFO }, { category: SearchCategory.ANY })).toEqual(['badge', 'kit']);
  expect(search({ type: VANITY }, { category: SearchCategory.VANITY_PYROTECHNICS_CONFETTI_CANNON })).toEqual([
    'confetti',
  ]);
  expect(search({ type: VANITY }, { category: SearchCategory.ANY })).toEqual(['confetti', 'tifo', 'bigTifo']);
  // This category goes by the sub-types alone, and they come last because setting a category
  // overwrites them. Two sub-types leave the category as it is; a single one would choose a
  // category itself.
  expect(search({ type: VANITY }, { category: SearchCategory.VANITY }, { subtypes: [500, 503] })).toEqual([
    'tifo',
    'bigTifo',
  ]);
});

describe('a search for players', () => {
  const upgrade = (options: ConstructorParameters<typeof QVItemAcademyStatEntity>[0]) => ({
    upgrades: new QVItemAcademyStatEntity(options),
  });
  const foil = new Map([[CosmeticType.Foil, new QVHyperCosmeticDTO({ type: CosmeticType.Foil, subtype: 1 })]]);
  // The player's number takes the lower 24 bits and the revision stands above them: version(3, 77)
  // is 3 * 16777216 + 77 = 50331725.
  const version = (revision: number, player: number) => revision * 0x1000000 + player;
  // The players differ in the fields that the cases filter by. Star and shiny are two versions of
  // player 77, and only the keeper is tradable. A new player here can turn up in the expected
  // result of many cases.
  const squad = {
    keeper: { rating: 86, preferredPosition: GK, possiblePositions: [GK], hasLevels: true, tradable: true },
    back: { rating: 70, preferredPosition: CB, possiblePositions: [CB, CM], hasLevels: true, nationId: 14, loans: 3 },
    half: {
      rating: 64,
      preferredPosition: CM,
      possiblePositions: [CM],
      hasLevels: true,
      leagueId: 13,
      isFavorite: true,
    },
    star: { rating: 90, preferredPosition: ST, possiblePositions: [ST], rareflag: 5, definitionId: version(3, 77) },
    shiny: {
      rating: 88,
      preferredPosition: ST,
      chemStyle: 251,
      rareflag: 1,
      definitionId: 77,
      hyperCosmeticDTOs: foil,
    },
    trainee: { rating: 75, preferredPosition: ST, teamId: 7, ...upgrade({ enrolled: true, activeTrainingCamp: true }) },
    graduate: { rating: 76, preferredPosition: ST, teamId: 7, ...upgrade({ hasStatUpgrade: true }) },
  } satisfies Record<string, QVItemEntityOptions>;

  // Some cases add a second filter to keep the result short: ovrMax 70 leaves back and half,
  // ovrMin 87 leaves star and shiny, and club 7 leaves trainee and graduate. A plain definition id
  // finds each version of the player, but excluding 77 removes just shiny, whose id is exactly
  // that.
  test.each<[string, Partial<QVSearchCriteriaDTO>, string[]]>([
    ['position', { position: 'CM' }, ['back', 'half']],
    ['preferred position', { position: 'CM', preferredPositionOnly: true }, ['half']],
    ['line', { zone: ZONE_DEFENDER_VALUE }, ['back']],
    ['everyone but goalkeepers', { zone: ZONE_NO_GK_VALUE, ovrMax: 70 }, ['back', 'half']],
    ['rating', { ovrMin: 64, ovrMax: 70 }, ['back', 'half']],
    ['quality', { level: SearchLevel.SILVER }, ['back']],
    ['special cards', { level: SearchLevel.SPECIAL }, ['star']],
    ['foils', { level: SearchLevel.FOIL }, ['shiny']],
    ['cards without a foil', { level: SearchLevel.NO_FOIL, ovrMin: 87 }, ['star']],
    ['rarity', { rarities: [5, 8] }, ['star']],
    ['chemistry style', { roroDezov: 251 }, ['shiny']],
    ['every version of a player', { defId: [77] }, ['star', 'shiny']],
    ['one version of a player', { defId: [version(3, 77)] }, ['star']],
    ['all but some cards', { excludeDefIds: [77], ovrMin: 87 }, ['star']],
    ['nation', { nation: 14 }, ['back']],
    ['league', { league: 13 }, ['half']],
    ['club', { club: 7 }, ['trainee', 'graduate']],
    ['tradeable items', { untradeables: SearchUntradeables.EXCLUDE }, ['keeper']],
    ['untradeable items', { untradeables: SearchUntradeables.ONLY, ovrMax: 70 }, ['back', 'half']],
    ['favourites', { isFavorite: true }, ['half']],
    ['no loans', { excludeLimitedUse: true, ovrMax: 70 }, ['half']],
    ['players in an evolution', { evolutionStatus: EvolutionStatus.IN_PROGRESS }, ['trainee']],
    ['players after an evolution', { evolutionStatus: EvolutionStatus.COMPLETE }, ['graduate']],
    ['no players in a timed evolution', { excludeTimeEvo: true, club: 7 }, ['graduate']],
  ])('goes by %s', (_, change, expected) => {
    // The type goes first, as setting it clears the nation and would undo that case. The items are
    // created inside the test, after the squad data has been loaded.
    expect(hold(squad)({ type: SearchType.PLAYER }, change)).toEqual(expected);
  });
});

test('keeps consumables without a quality in a search for one', () => {
  const consumable = (assetId: ItemCardAssetId, rating: number) => ({ type: ItemType.TRAINING, assetId, rating });
  // The check of the kind accepts a consumable for both consumable types, so medicine and league
  // are kept out of the first search by the category and the other conditions.
  const search = hold({
    style: consumable(ItemCardAssetId.RORODEZOV_PLAYER, 80),
    bronzeStyle: consumable(ItemCardAssetId.RORODEZOV_GK, 60),
    none: { ...consumable(ItemCardAssetId.RORODEZOV_PLAYER, 80), stackCount: 0 },
    league: consumable(ItemCardAssetId.MANAGER_LEAGUE, 80),
    medicine: { type: ItemType.HEALTH, assetId: ItemCardAssetId.HEALING, rating: 80 },
  });
  const type = SearchType.CONSUMABLES_TRAINING;

  // The gold search drops the style rated 60 but keeps the empty stack: a stack count of 0 does
  // not hide an item.
  expect(search({ type }, { level: SearchLevel.GOLD })).toEqual(['style', 'none']);
  expect(search({ type }, { category: SearchCategory.MANAGER_LEAGUE })).toEqual(['league']);
  expect(search({ type: SearchType.CONSUMABLES_DEVELOPMENT })).toEqual(['medicine']);
});

test('knows how long a list is for as long as that can be told', () => {
  const repository = new QVItemRepository();
  repository.total = 5;
  // The list was said to have 5 items and only a part is here. A new item makes that number
  // unreliable, so it goes back to -1.
  repository.set(1, new QVItemEntity());
  expect(repository.isCountSet()).toBe(false);

  // With the whole list here, the total follows the number of stored items, so it becomes 2 after
  // the second one. It has to be set again first, because an unknown total is never adjusted.
  repository.endOfList = true;
  repository.total = 1;
  repository.set(2, new QVItemEntity());
  expect(repository.total).toBe(2);
  repository.remove(1);
  expect(repository.total).toBe(1);
});
