/*
 * Checks which filters a search offers, and how the form and its model keep each other in step.
 * The table of searches asks layOutFilters about a model alone, without a view. The form tests
 * build a view through show, whose observer writes each change into the model and then sets the
 * filters anew, so a change runs from a picker to the model and back to the pickers. The model is
 * made afresh before each test, and search fills it before its filters are read.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { connect } from '../../../../test/backEnds.ts';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { loadReferenceData } from '../../../../test/loadReferenceData.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { SearchLevel } from '../../../backend/wire/search.ts';
import { UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import type { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../../items/search/searchEnums.ts';
import { factories, repositories, services } from '../../../registries.ts';
import { ItemSearchFeature } from '../options/optionEnums.ts';
import { QVDataProviderFactory } from '../options/QVDataProviderFactory.ts';
import { layOutFilters } from './layOutFilters.ts';
import { QVBucketedItemSearchViewModel } from './QVBucketedItemSearchViewModel.ts';
import { QVItemSearchView } from './QVItemSearchView.ts';

const { KEY } = QVServerSettingsRepository;
const { CLUB, MARKET } = ItemSearchFeature;
const { AUTHENTICITY, LEAGUE, LEVEL, NATION, POSITION } = UISearchFilters;

let model: QVBucketedItemSearchViewModel;

beforeEach(async () => {
  createReferenceTables();
  await connect();
  await loadReferenceData();
  for (const key of [KEY.RARITY_SEARCH_ENABLED, KEY.RARITY_PLAYER_SEARCH_ENABLED, KEY.RARITY_VANITY_SEARCH_ENABLED]) {
    services.Configuration.setFeatureEnabled(key, true);
  }
  factories.DataProvider = new QVDataProviderFactory(
    services.Localization,
    repositories.Squad,
    repositories.TeamConfig,
  );
  model = new QVBucketedItemSearchViewModel();
});

/**
 * Part of the criteria, laid over the defaults by search.
 */
type Search = Partial<Omit<QVSearchCriteriaDTO, 'className' | 'cacheable'>>;

/** The model of a search like that. */
function search(feature: ItemSearchFeature, ...changes: Search[]): void {
  model.searchFeature = feature;
  const criteria = model.defaultSearchCriteria;
  // Changes are applied in order, so a later one wins where two name the same key.
  for (const change of changes) Object.assign(criteria, change);
  // Goes through the model's own method, which also derives the tab and the category group from
  // the type and category.
  model.updateSearchCriteria(criteria);
}

/**
 * The beginning that the rows for kits, balls and stadiums have in common.
 */
const kitFilters = 'vanity level rarity vanityCategory authenticity';

// Each row holds a name, where to search, the changes to the criteria and the expected filter ids
// in order. An exclamation mark stands for a locked filter: without a league the club is 'club!',
// with league 13 it is 'club'.
test.each<[string, ItemSearchFeature, Search[], string]>([
  ['players of the club', CLUB, [], 'level evolutionStatus rarity position roroDezov nation league club!'],
  [
    'players on the market',
    MARKET,
    [{ league: 13 }],
    'level evolutionStatus rarity position roroDezov nation league club icontraits',
  ],
  ['staff', CLUB, [{ type: SearchType.STAFF }], 'type! level nation league'],
  ['healing', CLUB, [{ category: SearchCategory.HEALING }], 'type level!'],
  ['chemistry styles', CLUB, [{ category: SearchCategory.RORODEZOV }], 'type level roroDezov'],
  ['manager leagues', CLUB, [{ category: SearchCategory.MANAGER_LEAGUE }], 'type level league'],
  ['kits', MARKET, [{ category: SearchCategory.KIT }], `${kitFilters} league! club! primaryColor secondaryColor`],
  [
    'licensed kits',
    MARKET,
    [{ category: SearchCategory.KIT }, { authenticity: 'authentic' }],
    `${kitFilters} league club! primaryColor secondaryColor`,
  ],
  ['balls', CLUB, [{ type: SearchType.BALL }], `${kitFilters} primaryColor`],
  [
    'celebrations',
    CLUB,
    [{ category: SearchCategory.VANITY_PLAYER_CELEBRATION }],
    'vanity level rarity vanityCategory',
  ],
  ['stadiums', CLUB, [{ type: SearchType.STADIUM }], `${kitFilters} league! club!`],
  [
    'seats',
    CLUB,
    [{ category: SearchCategory.VANITY_STADIUM_BASE_SEAT_COLOR }],
    'vanity level rarity vanityCategory primaryColor',
  ],
  [
    'stadium colours',
    CLUB,
    [{ category: SearchCategory.VANITY_STADIUM_BASE_STRUCTURE_COLOR }],
    'vanity level rarity vanityCategory primaryColor secondaryColor',
  ],
  ['tifos', CLUB, [{ category: SearchCategory.VANITY_TIFO_BIG }], 'vanity level rarity vanityCategory'],
])('a search for %s has its filters, some of them locked', (_, feature, changes, expected) => {
  search(feature, ...changes);
  // The mark is set when a locked filter has more than one option. One that is locked with a
  // single option or none appears without it.
  const filters = Array.from(layOutFilters(model, false)).map(({ id, isLocked, options }) =>
    isLocked && options.length > 1 ? `${id}!` : id,
  );
  // Joined into one string, so the order of the filters is checked as well.
  expect(filters.join(' ')).toBe(expected);
});

describe('the form', () => {
  let view: QVItemSearchView;

  // Expects a view that is still in use, so a test that deallocs its own has to put another in its
  // place.
  afterEach(() => view.dealloc());

  /** Does what every owner does. */
  function show(...changes: Search[]): void {
    document.body.className = 'phone';
    search(CLUB, ...changes);
    view = new QVItemSearchView();
    document.body.append(view.getRootElement());
    view.init();
    view.setFilters(model);
    // Closes the circle: a change in the form goes into the model, and the form is then filled
    // from the model. Without it, choosing a league would not open the clubs.
    view.onFilterChange.observe(model, (_, ...change) => {
      model.updateFromFilterChange(...change);
      view.setFilters(model);
    });
  }

  // Looked up in the document at each call, so the result shows the form as it is now.
  const pickers = () => Array.from(view.getRootElement().querySelectorAll<HTMLSelectElement>('select'));
  // Labels are matched as a star and the localization key, such as '*controlbar.cardview.Club'.
  const picker = (title: string) => pickers().find(({ ariaLabel }) => ariaLabel === `*${title}`)!;
  // Waits on a real timer, so that work the form has put off can run before the checks.
  const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

  async function choose(title: string, index: number): Promise<void> {
    picker(title).selectedIndex = index;
    // Setting selectedIndex from code fires no event, so the change is sent by hand.
    picker(title).dispatchEvent(new Event('change'));
    await Promise.resolve(); // a tap on "Search" can come before any timer
  }

  test('opens the clubs of a league once that is chosen, and keeps the controls', async () => {
    show();
    const before = pickers();
    // No league is chosen yet, so there are no clubs to choose from.
    expect(picker('controlbar.cardview.Club').disabled).toBe(true);
    await choose('controlbar.cardview.League', 2);
    await choose('controlbar.cardview.Club', 1);
    const { league, club } = model.searchCriteria;
    // The club picked by its index must belong to the league picked before, which shows that the
    // list was filled for that league.
    expect(repositories.TeamConfig.getTeam(club)?.league).toBe(league);
    expect(pickers()).toEqual(before);

    tap(picker('controlbar.cardview.League').parentElement!.querySelector('.exit-btn')!);
    await settle();
    // Clearing the league takes the club with it, though the club's own button was never tapped.
    expect([model.searchCriteria.league, model.searchCriteria.club]).toEqual([-1, -1]);
    expect(picker('controlbar.cardview.Club').disabled).toBe(true);
  });

  test.each([true, false])(
    'clearing a filter moves the focus there for the keys only (by pointer: %s)',
    (isByPointer) => {
      const { classList } = document.documentElement;
      show({ nation: 14 });
      // Set on the root element, which outlives the test; it is removed again before the check, so
      // a failure can't carry it into the next test.
      classList.toggle('by-pointer', isByPointer);
      const nation = picker('controlbar.cardview.Nationality');
      tap(nation.parentElement!.querySelector('.exit-btn')!);
      classList.remove('by-pointer');
      // The nation is cleared both ways, but its picker has the focus only when the pointer isn't
      // in use.
      expect([nation.selectedIndex, document.activeElement === nation]).toEqual([0, !isByPointer]);
    },
  );

  test('lets a named player have his own nation, league and club', async () => {
    // All three are set at first, so the -1 further down proves that naming a player cleared them.
    show({ nation: 14, league: 13, club: 1301 });
    const [player] = repositories.Item.getStaticData();
    model.setPlayerData(player!);
    view.setFilters(model);
    await settle();
    const titles = ['Nationality', 'League', 'Club'].map((name) => `controlbar.cardview.${name}`);
    expect(model.searchCriteria).toMatchObject({ nation: -1, league: -1, club: -1, defId: [player!.id] });
    expect(titles.map((title) => picker(title).disabled)).toEqual([true, true, true]);
    // The name field is found by its maxlength attribute.
    expect(view.getRootElement().querySelector<HTMLInputElement>('[maxlength]')?.value).toBe(player!.name);

    // Switching the whole form off and on must open the level again, but not the three filters
    // that the player locks.
    view.setInteractionState(false);
    view.setInteractionState(true);
    expect(picker('search.pagination.level').disabled).toBe(false);
    expect(titles.map((title) => picker(title).disabled)).toEqual([true, true, true]);

    model.clearPlayerData();
    view.setFilters(model);
    // The club stays locked without the player too, because the league is still -1.
    expect(titles.map((title) => picker(title).disabled)).toEqual([false, false, true]);
  });

  test('shows a choice that the screen has fixed', () => {
    show({ position: 'GK' });
    // Locks are set before setFilters, which then fills the form with them in place.
    view.setFilterLock(POSITION, true);
    view.setFilterLock(AUTHENTICITY, true); // not there
    view.setFilters(model);
    const { disabled, selectedOptions, parentElement } = picker('search.pagination.position');
    // The picker is locked, yet the text of its chosen option still has to be seen beside it.
    expect([disabled, parentElement?.textContent]).toEqual([true, expect.stringContaining(selectedOptions[0]!.text)]);
    expect(picker('search.pagination.playerstyle').options).toHaveLength(6);
  });

  test('a quality that the new kind of items lacks gives way', () => {
    show({ level: SearchLevel.SPECIAL });
    model.setSearchBucket(2);
    view.setFilters(model);
    // Read right after setFilters, with no wait between: the model must be put right by the time
    // that call returns.
    expect(model.searchCriteria.level).toBe(SearchLevel.GOLD);
    // The same tab now gets another level it lacks, and this one falls back to ANY instead of
    // GOLD.
    model.searchCriteria.level = SearchLevel.FOIL;
    view.setFilters(model);
    expect(model.searchCriteria.level).toBe(SearchLevel.ANY);

    // Written straight into the criteria, past updateSearchCriteria, so the tab isn't derived anew
    // and the correction is left to setFilters.
    Object.assign(model.searchCriteria, { level: SearchLevel.SILVER, category: SearchCategory.HEALING });
    view.setFilters(model);
    expect(model.searchCriteria.level).toBe(SearchLevel.ANY);
    expect(picker('search.pagination.level').selectedIndex).toBe(3);
  });

  test('a chemistry style that the new position lacks gives way', () => {
    show({ roroDezov: 252 });
    // Makes sure that the style outlasts the first filling, so that its loss below is due to the
    // new position.
    expect(model.searchCriteria.roroDezov).toBe(252);
    model.searchCriteria.position = 'GK';
    view.setFilters(model);
    expect(model.searchCriteria.roroDezov).toBe(-1);
  });

  test('tells the rating, where to look and what is set from outside', async () => {
    show();
    const told: unknown[] = [];
    // Filter changes are kept as arrays and search modes as bare values, so one list shows the
    // order of both.
    view.onFilterChange.observe(told, (_, ...change) => void told.push(change));
    view.onSearchModeChange.observe(told, (_, mode) => void told.push(mode));
    view.toggleOvrRange(SearchType.PLAYER, CLUB);
    const handle = view.getRootElement().querySelector<HTMLInputElement>('[type=range]')!;
    handle.valueAsNumber = 60;
    handle.dispatchEvent(new Event('input'));
    // One move of the handle tells both ends, 60 and 99, and does so before anything is awaited.
    expect(told).toHaveLength(2); // the tap on "Search" may be under way
    // Adds nothing to the list of what is told; the 'storage' expected below comes from the next
    // call.
    view.setPileFilter(factories.DataProvider.getSearchPileDP(true), CLUB);
    view.setPileFilter([], ItemSearchFeature.STORAGE);
    view.setFilterValue(NATION, 14);
    view.setFilterValue(LEVEL, 'gold');
    // A value that is no option of the filter is passed over: the expected list has no entry for
    // the league.
    view.setFilterValue(LEAGUE, 'nonsense');
    view.toggleEvolutionStatusFilter(false);
    await settle();
    expect(told).toEqual([['ovrMin', 60], ['ovrMax', 99], 'storage', [NATION, 14, '14'], [LEVEL, 2, 'gold']]);
    // The picker is hidden rather than taken out, so it can still be found.
    expect(picker('search.pagination.academyStatus').checkVisibility()).toBe(false);
    expect(model.searchCriteria).toMatchObject({ ovrMin: 60, nation: 14, level: 'gold' });

    view.toggleOvrRange(SearchType.PLAYER, MARKET);
    // The lower end goes back from 60 to 45 some time after the call, hence the repeated check.
    await vi.waitFor(() => expect(model.searchCriteria.ovrMin).toBe(45));
    expect(view.getRootElement().querySelector('.ovr-range-title')?.checkVisibility()).toBe(false);
  });

  test('leaves nothing behind', async () => {
    const leftovers = await countLeftovers(() => {
      show();
      view.setPileFilter(factories.DataProvider.getSearchPileDP(true), CLUB);
      view.dealloc();
      // Gives afterEach a view to dealloc, as the first one is already done with.
      view = new QVItemSearchView();
    });
    expect(leftovers).toEqual(NOTHING_LEFT);
  });
});
