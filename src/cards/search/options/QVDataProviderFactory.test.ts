/*
 * Checks the option lists for dropdowns, most of them against a few hand-made leagues, teams and
 * rarities, the last test against loaded reference data. `start` hands the factory the
 * localization and repositories that are registered at that moment, so it has to run after the
 * locale and the tables are set up. `ids` and `labels` cut the entries down to what a test
 * compares. Id -1 is the option for any value, which leads most of these lists.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { connect } from '../../../../test/backEnds.ts';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { loadReferenceData } from '../../../../test/loadReferenceData.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { ItemColor, SearchLevel } from '../../../backend/wire/search.ts';
import { APP_YEAR, REWARDS_LEAGUE_ID } from '../../../core/constants/appConstants.ts';
import { ItemType } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { QVItemRarityDTO, type RarityRecord } from '../../../items/reference/QVItemRarityDTO.ts';
import { QVLeagueDTO } from '../../../items/reference/QVLeagueDTO.ts';
import { QVTeamDTO } from '../../../items/reference/QVTeamDTO.ts';
import { repositories, services } from '../../../registries.ts';
import type { QVDataProviderEntryDTO } from '../../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDataProviderFactory } from './QVDataProviderFactory.ts';

let factory: QVDataProviderFactory;

function start(): void {
  factory = new QVDataProviderFactory(services.Localization, repositories.Squad, repositories.TeamConfig);
}

const labels = (options: QVDataProviderEntryDTO[]) => options.map(({ label }) => label);
const ids = (options: QVDataProviderEntryDTO[]) => options.map(({ id }) => id);

describe('with a few leagues, clubs and rarities', () => {
  beforeEach(() => {
    useLocale();
    createReferenceTables();
    start();
  });

  // Leagues carry only numbers; their names and abbreviations are texts found under keys made of
  // the year and the id, so both have to be added.
  function addLeagues(leagues: Record<number, [name: string, abbreviation: string]>): void {
    for (const [id, [name, abbreviation]] of Object.entries(leagues)) {
      services.Localization.addLocalizationStrings({
        [`global.leagueabbr15.${APP_YEAR}.league${id}`]: name,
        [`global.leagueabbr5.${APP_YEAR}.league${id}`]: abbreviation,
      });
      // Object keys come back as strings; the id has to be a number again to match the expected
      // ids.
      repositories.TeamConfig.addLeagues([new QVLeagueDTO({ LeagueId: Number(id), NationId: 1 })]);
    }
  }

  test('lists the best-known leagues first, a few last and the others by name', () => {
    addLeagues({
      1: ['Wien', 'AUT 1'],
      2: ['Óland', 'OLA'],
      3: ['Anders', 'AND'],
      4: ['Second', 'ENG 2'],
      5: ['First', 'ENG 1'],
      6: ['Zebra', 'ZEB'],
      [REWARDS_LEAGUE_ID]: ['Rewards', 'REW'],
    });
    // The two ENG leagues lead. Óland sorts as if with a plain O, between Anders and Rewards, and
    // Wien comes after Zebra because its league is one of those put last.
    expect(ids(factory.getLeagueDP(false))).toEqual([-1, 5, 4, 3, 2, REWARDS_LEAGUE_ID, 6, 1]);
    expect(ids(factory.getLeagueDP(true))).not.toContain(REWARDS_LEAGUE_ID);
    // Entry 0 is the any option. The value is the id as a string, and the label joins the name and
    // the abbreviation.
    expect(factory.getLeagueDP(true)[1]).toMatchObject({ value: '5', label: 'First (ENG 1)' });
  });

  test.each([
    ['sv-SE', ['Ada', 'Ärla', 'Zeta']],
    ['ru-RU', ['Борок', 'Ёлкино', 'Зима', 'Ada', 'Ärla', 'Zeta']],
  ])('sorts names as in %s', (locale, names) => {
    useLocale(locale);
    // The factory from `beforeEach` was made under the former locale, so a new one is needed here.
    start();
    // Reversed, so that the names can't come out right merely by keeping their order. By character
    // code Ё would stand before Б; the expected list has it after.
    const teams = names.toReversed().map((name, index) => {
      services.Localization.addLocalizationStrings({ [`global.teamabbr15.${APP_YEAR}.team${index}`]: name });
      return new QVTeamDTO({ TeamId: index, LeagueId: index % 2 });
    });
    repositories.TeamConfig.addTeams(teams);
    expect(labels(factory.getTeamDP()).slice(1)).toEqual(names);
    // Teams alternate between leagues 0 and 1, so league 0 has the even indexes: 2 of 3 names or 3
    // of 6, plus the any option.
    expect(factory.getTeamDP(0)).toHaveLength(1 + Math.ceil(names.length / 2));
  });

  test('lists the rarities that the search can find', () => {
    // A plain rarity without levels; each call states only what differs from that.
    const rarity = (id: number, options: Partial<RarityRecord> = {}) =>
      new QVItemRarityDTO({ id, name: '', levels: false, shell: 0, version: 0, untradable: false, ...options });
    repositories.Rarity.add([
      rarity(0, { levels: true }),
      rarity(1, { levels: true }),
      rarity(2),
      rarity(3, { untradable: true }),
      rarity(4, { hide: true }),
      rarity(5, { vanityOnly: true, vanitySubTypeIds: [500] }),
      rarity(6, { levels: true }),
      rarity(999),
    ]);
    services.Localization.addLocalizationStrings({
      'item.raretype0': 'Common',
      'item.raretype1': 'Brilliant',
      'item.raretype3': 'Zenith',
      'item.raretype6': 'Alpha',
    });
    const search = (quality: SearchLevel, tradableOnly = false, itemSubTypes: number[] = []) =>
      ids(factory.getItemRarityDP({ itemTypes: [ItemType.PLAYER], itemSubTypes, quality, tradableOnly }));
    // Brilliant and Common stand ahead of the rest, which go by name: Alpha, then Zenith. The
    // hidden rarity 4 and the vanity rarity 5 are left out.
    expect(search(SearchLevel.ANY)).toEqual([-1, 1, 0, 6, 3]);
    // Drops 3, the untradable one.
    expect(search(SearchLevel.ANY, true)).toEqual([-1, 1, 0, 6]);
    // A quality such as gold keeps only rarities with levels, so 3 is missing again.
    expect(search(SearchLevel.GOLD)).toEqual([-1, 1, 0, 6]);
    // Special leaves out 0 and 1 but keeps 6, although that one has levels.
    expect(search(SearchLevel.SPECIAL)).toEqual([-1, 6, 3]);
    // A rarity for vanity items appears once one of its own subtypes is searched for.
    expect(search(SearchLevel.SPECIAL, false, [500])).toContain(5);
  });

  test('offers the last seven days, across the end of a month', () => {
    // Months count from 0, so this is early March in a year without a leap day: the third entry
    // has to be the 28th of February.
    vi.useFakeTimers({ now: new Date(2026, 2, 2, 9) });
    const days = factory.getUndoDiscardDateFilterDP();
    expect(days.map(({ value }) => new Date(value).toDateString())).toEqual([
      'Mon Mar 02 2026',
      'Sun Mar 01 2026',
      'Sat Feb 28 2026',
      'Fri Feb 27 2026',
      'Thu Feb 26 2026',
      'Wed Feb 25 2026',
      'Tue Feb 24 2026',
    ]);
    // The value lies in the last hour of the day, not at the current 9 o'clock.
    expect(new Date(days[0]?.value ?? 0).getHours()).toBe(23);
  });

  test('gives kinds of items their categories, and colours their numbers', () => {
    const { KIT, PLAYER, VANITY_TIFO_MOVING } = ItemSubType;
    // A subtype without a label still gets an entry: PLAYER falls back to the category any and an
    // empty text.
    expect(factory.getDynamicSubTypesDP([KIT, PLAYER])).toMatchObject([
      { id: 9, value: 'kit' },
      { id: 2, value: 'any', label: '' },
    ]);
    // The moving kind is added at the end, so the list has 6 entries with it and 5 without.
    expect(ids(factory.getStandsVanityTypesDP(false)).at(-1)).toBe(VANITY_TIFO_MOVING);
    expect(factory.getStandsVanityTypesDP(true)).toHaveLength(5);
    expect(factory.getPitchVanityTypesDP(true)).toHaveLength(6);
    expect(factory.getVanityColorDP()).toHaveLength(13);
    expect(factory.getVanityColorDP().at(-1)).toMatchObject({ id: ItemColor.BLACK, value: 'BLACK' });
  });
});

test('lists nations, positions, styles and formations of the reference data', async () => {
  createReferenceTables();
  await connect();
  await loadReferenceData();
  // Comes last, when the repositories it hands over are set up and loaded.
  start();
  const nations = factory.getNationDP();
  expect(ids(nations.slice(0, 3))).toEqual([-1, 52, 54]);
  // Ten more than the nations of the repository: the any option and nine further entries.
  expect(nations).toHaveLength(1 + 9 + repositories.TeamConfig.getNations().length);

  const positions = factory.getPlayerPositionDP(false);
  expect(positions).toHaveLength(16);
  expect(positions.slice(0, 5)).toMatchObject([
    { id: -1, value: 'any' },
    { id: 130, value: 130 },
    { id: 131 },
    { id: 132 },
    { id: 0, value: 'GK' },
  ]);
  expect(factory.getPlayerPositionDP(true)).toHaveLength(15);
  // This variant has no any option in front.
  expect(factory.getPlayerPositionDP(true)[0]).toMatchObject({ id: 133, value: 133 });

  // 6 and 20 make 26, one more than the 25 without a choice, as fits one entry common to both
  // lists.
  expect([true, false, undefined].map((choice) => factory.getRoroDezovDP(choice).length)).toEqual([6, 20, 25]);
  expect(factory.getFormationDP()[0]).toMatchObject({ value: repositories.Squad.getFormations()[0]?.name });
});
