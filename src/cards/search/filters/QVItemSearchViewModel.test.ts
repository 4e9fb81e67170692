/*
 * Checks the view model behind the search filters without any form: changes go in as the filters
 * would tell them, and the criteria, the category group and the found player are read back. The
 * repositories are shared by all tests, so they are filled anew before each one, and each test
 * builds a model of its own. The first table runs sequences of changes, the next tests cover the
 * player found by name, then come the tabs of the bucketed model and the request for the active
 * squad.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { squadDataFile } from '../../../../sandbox/world/content/squadData.ts';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { openClub } from '../../../../test/openClub.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { ItemColor, SearchLevel } from '../../../backend/wire/search.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchCategoryGroup, SearchType } from '../../../items/search/searchEnums.ts';
import type { SquadDataFile } from '../../../items/squads/QVSquadRepository.ts';
import { repositories, services } from '../../../registries.ts';
import { gClickShield } from '../../../ui/layers/shields.ts';
import { ItemSearchFeature } from '../options/optionEnums.ts';
import { QVBucketedItemSearchViewModel } from './QVBucketedItemSearchViewModel.ts';
import { QVItemSearchViewModel } from './QVItemSearchViewModel.ts';
import { SearchBucket } from './SearchBucket.ts';

const { TYPE, POSITION, LEVEL, RARITY, LEAGUE, VANITY, VANITY_CATEGORY, SECONDARY_COLOR, ICON_TRAITS, OVR_MIN } =
  UISearchFilters;
/**
 * `CLUB` is the category group here, so the filter of the same name is written out as
 * `UISearchFilters.CLUB` in the table.
 */
const { CLUB, COSMETICS, NONE, STRUCTURE } = SearchCategoryGroup;

/**
 * The parameters as a tuple, so that a row can be spread into `updateFromFilterChange` and stops
 * compiling when the signature changes.
 */
type Change = Parameters<QVItemSearchViewModel['updateFromFilterChange']>;
type Outcome = Partial<Omit<QVSearchCriteriaDTO, 'className' | 'cacheable'>>;

/**
 * Two players who differ by id and surname, so that a test can tell which of several ids was
 * taken.
 */
const players = [77, 78].map((id) => ({ id, f: 'Jo', l: `Vanter${id}`, r: 70, n: 14 }));

beforeEach(() => {
  useLocale();
  createReferenceTables();
  repositories.Squad.setSquadDataLookup(squadDataFile() as SquadDataFile);
  repositories.Item.setStaticData(players);
});

// A row holds its name, the changes in the order in which they are made, the criteria expected at
// the end and the group, which is `NONE` where the row leaves it out.
test.each<[string, Change[], Outcome, SearchCategoryGroup?]>([
  ['a type', [[TYPE, 2, SearchType.BALL]], { type: 'ball', category: 'ball' }],
  ['a category', [[TYPE, 7, SearchCategory.HEALING]], { type: 'development', category: 'healing' }],
  ['an unknown type', [[TYPE, 7, 'other']], { type: 'player' }],
  ['cosmetics as a type', [[TYPE, 1, SearchType.VANITY]], { type: 'vanity', category: 'vtb' }, CLUB],
  ['a position', [[POSITION, 5, 'CB']], { position: 'CB', zone: -1 }],
  ['a line', [[POSITION, 130, '130']], { position: 'any', zone: 130 }],
  [
    'any position',
    [
      [POSITION, 133, '133'],
      [POSITION, -1, 'any'],
    ],
    { position: 'any', zone: -1 },
  ],
  [
    'a quality, which has rarities of its own',
    [
      [RARITY, 5, '5'],
      [LEVEL, 2, 'gold'],
    ],
    { level: SearchLevel.GOLD, rarities: [] },
  ],
  [
    'no rarity',
    [
      [RARITY, 5, '5'],
      [RARITY, -1, '-1'],
    ],
    { rarities: [] },
  ],
  [
    'a league, which has clubs of its own',
    [
      [UISearchFilters.CLUB, 7, '7'],
      [LEAGUE, 13, '13'],
    ],
    { league: 13, club: -1 },
  ],
  ['a group', [[VANITY, 2, STRUCTURE]], { type: 'stadium', category: 'stadium' }, STRUCTURE],
  [
    'no group',
    [
      [VANITY, 5, COSMETICS],
      [VANITY, 0, NONE],
    ],
    { type: 'vanity', category: 'vtb' },
    NONE,
  ],
  ['kits', [[VANITY_CATEGORY, 9, 'kit']], { type: 'clubInfo', category: 'kit', subtypes: [9] }],
  ['moving tifos', [[VANITY_CATEGORY, 525, 'vmtt']], { type: 'vanity', subtypes: [525] }],
  [
    'a colour',
    [
      [VANITY_CATEGORY, 9, 'kit'],
      [SECONDARY_COLOR, 1, 'RED'],
    ],
    { secondaryColor: ItemColor.RED },
  ],
  ['icon traits', [[ICON_TRAITS, 1, 'icontraits']], { icontraits: 'icontraits' }],
  ['a rating', [[OVR_MIN, 60]], { ovrMin: 60 }],
])('searches for %s', (_, changes, expected, group = NONE) => {
  const model = new QVItemSearchViewModel();
  // All changes of a row go to one model, because many rows are about what a later change does to
  // an earlier one: rarity 5 and then gold has to end with no rarity.
  for (const change of changes) model.updateFromFilterChange(...change);
  // Compares just the fields that the row names, so a new field in the criteria doesn't break the
  // table.
  expect(model.searchCriteria).toMatchObject(expected);
  expect(model.searchCategoryGroup).toBe(group);
});

describe('the player who was found by name', () => {
  // The changes are assigned last, so a row could replace the type as well.
  function createCriteria(changes: Outcome): QVSearchCriteriaDTO {
    return Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER }, changes);
  }

  // With several ids the first one counts, so [78, 77] finds 78. A list with a 0 in it finds
  // nobody, and a masked id counts in a market search alone.
  test.each<[ItemSearchFeature, Outcome, number | undefined]>([
    [ItemSearchFeature.CLUB, { defId: [78, 77] }, 78],
    [ItemSearchFeature.CLUB, { defId: [78, 0] }, undefined],
    [ItemSearchFeature.CLUB, { maskedDefId: 77 }, undefined],
    [ItemSearchFeature.MARKET, { maskedDefId: 77 }, 77],
  ])('in a search of %s with %o', (feature, changes, expected) => {
    const model = new QVItemSearchViewModel();
    // Has to be set before the criteria are taken over, since the feature decides whether the
    // masked id is looked at.
    model.searchFeature = feature;
    model.updateSearchCriteria(createCriteria(changes));
    expect(model.playerData?.id).toBe(expected);
    // Where nobody was found the ids are dropped too: [78, 0] ends as an empty list.
    expect(model.searchCriteria.defId).toEqual(expected === 78 ? [78, 77] : []);
  });

  test('is searched for in the way of the search, until a reset', () => {
    const [player] = repositories.Item.getStaticData();
    const model = new QVItemSearchViewModel();
    model.setPlayerData(player!);
    expect(model.searchCriteria).toMatchObject({ defId: [77], maskedDefId: 0 });
    model.searchFeature = ItemSearchFeature.MARKET;
    // `setPlayerData` writes one of the two id fields and leaves the other, so the id from the
    // club search has to go first.
    model.clearPlayerData();
    model.setPlayerData(player!);
    expect(model.searchCriteria).toMatchObject({ defId: [], maskedDefId: 77 });
    model.resetSearch();
    expect([model.playerData, model.searchCriteria.maskedDefId]).toEqual([undefined, 0]);
  });
});

test('each tab searches for its own items, and a reset stays in it', () => {
  const model = new QVBucketedItemSearchViewModel();
  // Reads the model anew at each call, as the same three values are compared after every step.
  const look = () => [model.searchCriteria.type, model.searchCriteria.category, model.searchCategoryGroup];
  expect([model.searchBucket, ...look()]).toEqual([SearchBucket.PLAYER, 'player', 'any', NONE]);
  model.setSearchBucket(SearchBucket.CLUB);
  expect(look()).toEqual(['clubInfo', 'kit', CLUB]);
  // Moves away from the tab's own group, so that the reset below has something to undo.
  model.updateFromFilterChange(VANITY, 5, COSMETICS);
  model.resetSearch();
  expect(look()).toEqual(['clubInfo', 'kit', CLUB]);
  model.setSearchBucket(SearchBucket.STAFF);
  expect([...look(), model.defaultSearchCriteria.category]).toEqual(['staff', 'manager', NONE, 'manager']);

  // Just the type is given. The model is expected to move to the tab for consumables by itself and
  // to end with the category 'healing'.
  const healing = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.CONSUMABLES_DEVELOPMENT });
  model.updateSearchCriteria(healing);
  expect([model.searchBucket, ...look()]).toEqual([SearchBucket.CONSUMABLE, 'development', 'healing', NONE]);
  // Even a default that was overwritten doesn't survive the reset: the tab goes back to
  // 'training', not to 'development'.
  model.defaultSearchCriteria.update(healing);
  model.resetSearch();
  expect(look()).toEqual(['training', 'roroDezov', NONE]);
});

test('tells the players of the active squad, behind the loading shield', async () => {
  await openClub();
  const squad = (await resultOf(services.Squad.requestSquadByType('active'))).data?.squad;
  const model = new QVItemSearchViewModel();
  // Not awaited yet, so that the shield can be looked at while the request is still under way.
  const request = model.requestActiveSquadDefIds();
  expect(gClickShield.isShowing()).toBe(true);
  const { success, data } = await resultOf(request);
  expect([success, gClickShield.isShowing()]).toEqual([true, false]);
  expect(data?.defIds).toEqual(squad?.getPlayers().map(({ item }) => item.definitionId));
  // Two empty lists would be equal as well, so this makes sure that there was a squad to compare.
  expect(data?.defIds[0]).toBeGreaterThan(0);
});
