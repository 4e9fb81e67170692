/*
 * Tests the service together with its repositories and a simulated back end: when settings are
 * asked for again, what survives a refresh, and how reference data gets stored. The settings tests
 * fake the date, so that moving the clock makes the settings stale without waiting. Faults and
 * changed settings in the simulated world shape the next answers, and the list of sent requests
 * shows whether the cache was used.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { ItemPile, PlayerPosition } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import { HttpStatusCode } from '../requests/HttpStatusCode.ts';
import { QVUserDAO } from '../user/QVUserDAO.ts';
import { QVServerSettingsRepository } from './QVServerSettingsRepository.ts';

const { KEY } = QVServerSettingsRepository;
const SETTINGS = 'GET /qv/game/jw27/settings';

let back: Connection;

beforeEach(async () => {
  createReferenceTables();
  back = await connect();
});

function refresh() {
  // Moves the clock 601 seconds on, one more than the default lifetime of 600, so that the request
  // which follows has to go out.
  vi.setSystemTime(Date.now() + 601_000);
  return resultOf(services.Configuration.requestSettingsData());
}

describe('settings', () => {
  beforeEach(() => {
    // Just the date is faked; real timers go on running, so answers that depend on them still
    // arrive.
    vi.useFakeTimers({ toFake: ['Date'] });
  });

  test('are asked for only when those at hand are stale', async () => {
    const { Configuration } = services;
    expect(await resultOf(Configuration.requestSettingsData())).toMatchObject({ success: true, status: 200 });
    expect(Configuration.checkFeatureEnabled(KEY.STORE_ENABLED)).toBe(true);

    // After 599 seconds the settings are still fresh. The answer then comes from the cache, which
    // shows in its status 304 and in the list of sent requests not growing.
    vi.setSystemTime(Date.now() + 599_000);
    expect(await resultOf(Configuration.requestSettingsData())).toMatchObject({ success: true, status: 304 });
    expect(back.sent).toEqual([SETTINGS]);

    await refresh();
    expect(back.sent).toEqual([SETTINGS, SETTINGS]);
  });

  test('keep a feature off that the back end refuses as disabled, until they load again', async () => {
    const { Configuration } = services;
    await resultOf(Configuration.requestSettingsData());
    back.world.faults.add({ path: '/user/credits', status: 480, times: 1 });
    const request = () => new QVUserDAO(services.Authentication, services.QVBrixRequestQueue).getCurrencies();

    // The fault is used up by this first request, whose refusal switches the watched feature off.
    // The second watched request goes through, so its feature stays on.
    await resultOf(Configuration.watchFeature(KEY.ZDC_ENABLED, request()));
    expect(Configuration.checkFeatureEnabled(KEY.ZDC_ENABLED)).toBe(false);
    // No time has passed, so this is answered from the cache and does not bring the switch back;
    // that takes the real load further down.
    await resultOf(Configuration.requestSettingsData());
    await resultOf(Configuration.watchFeature(KEY.STORE_ENABLED, request()));
    expect(Configuration.checkFeatureEnabled(KEY.ZDC_ENABLED)).toBe(false);
    expect(Configuration.checkFeatureEnabled(KEY.STORE_ENABLED)).toBe(true);

    await refresh();
    expect(Configuration.checkFeatureEnabled(KEY.ZDC_ENABLED)).toBe(true);
  });

  test('leave the switch of the season to the app', async () => {
    const { Configuration } = services;
    // The service reads this switch before it clears the old settings and writes it back after
    // storing the new ones. Both directions are tried: off stays off after a refresh, and on stays
    // on although the back end sends 0.
    Configuration.setFeatureEnabled(KEY.META_DWEN_ENABLED, false);
    await refresh();
    expect(Configuration.checkFeatureEnabled(KEY.META_DWEN_ENABLED)).toBe(false);

    Configuration.setFeatureEnabled(KEY.META_DWEN_ENABLED, true);
    back.world.settings.set(KEY.META_DWEN_ENABLED, 0);
    await refresh();
    expect(Configuration.checkFeatureEnabled(KEY.META_DWEN_ENABLED)).toBe(true);
  });

  test('set the sizes of the piles and the number of squads, unless they are 0', async () => {
    // A value of 0 is skipped when settings are stored, so the key then reads as 0, and the
    // transfer pile is expected to keep its size of 30. The storage pile does take over the 250 it
    // is sent.
    back.world.settings.set(KEY.TRANSFER_LIST_SIZE, 0);
    back.world.settings.set(KEY.STORAGE_PILE_LIMIT, 250);
    back.world.settings.set(KEY.SUPER_CHEM_RARITY_IDS, '12,13');
    const result = await refresh();

    expect(repositories.Item.getPileSize(ItemPile.TRANSFER)).toBe(30);
    expect(repositories.Item.getPileSize(ItemPile.STORAGE)).toBe(250);
    expect(services.Configuration.maxAllowedSquads).toBe(20);
    expect(repositories.ServerSettings.getStringSettingByKey(KEY.SUPER_CHEM_RARITY_IDS)).toBe('12,13');
    // The zero must not show up in the list either, since the skipped value never enters the
    // table.
    expect(result.response?.settings).not.toContainEqual({ key: KEY.TRANSFER_LIST_SIZE, value: 0 });

    // A reset empties the settings, after which a switch reads 0 and counts as off, and the number
    // of squads returns to its default of 15.
    services.Configuration.reset();
    expect(services.Configuration.maxAllowedSquads).toBe(15);
    expect(services.Configuration.checkFeatureEnabled(KEY.STORE_ENABLED)).toBe(false);
  });

  test('are all off after an empty list, and stay as they are without one', async () => {
    await refresh();
    // Without a list the old settings are kept and their expiry time is not moved. An empty list
    // is a valid answer: it clears the table and puts nothing in its place, so the switches read
    // as off.
    back.world.faults.add({ path: '/settings', status: 200, body: '{}', times: 1 });
    await refresh();
    expect(services.Configuration.checkFeatureEnabled(KEY.STORE_ENABLED)).toBe(true);
    back.world.faults.add({ path: '/settings', status: 200, body: '{"configs":[]}', times: 1 });
    await refresh();
    expect(services.Configuration.checkFeatureEnabled(KEY.STORE_ENABLED)).toBe(false);
  });

  test('stay as they are when the back end refuses, and are asked for again', async () => {
    await refresh();
    back.world.faults.add({ path: '/settings', status: 480, times: 1 });

    expect(await refresh()).toMatchObject({ success: false, status: HttpStatusCode.SERVICE_UNAVAILABLE_ERROR });
    expect(services.Configuration.checkFeatureEnabled(KEY.STORE_ENABLED)).toBe(true);
    // The refused answer did not renew the expiry time, so this call asks again although the clock
    // stands still. A cached answer would have had status 304.
    expect(await resultOf(services.Configuration.requestSettingsData())).toMatchObject({ status: 200 });
  });
});

describe('reference data', () => {
  test('is in its repositories when a load has answered', async () => {
    const { Configuration } = services;
    // Each load is awaited before the next one starts, so they run one after another in the order
    // given here.
    const loads = [
      await resultOf(Configuration.loadRarityData()),
      await resultOf(Configuration.requestSquadData()),
      await resultOf(Configuration.requestTeamConfig()),
      await resultOf(Configuration.requestStaticPlayerData()),
      await resultOf(Configuration.requestPlayerMetaData()),
      await resultOf(Configuration.requestKeyAttributes()),
      await resultOf(Configuration.requestPlayerIconData()),
    ];
    expect(loads.map(({ success }) => success)).toEqual(loads.map(() => true));

    const { Item, PlayerMeta, TeamConfig, Squad, RoroDezov, Chemistry, KeyAttributes, PlayerIcon } = repositories;
    const [player] = Item.getStaticData();
    expect(PlayerMeta.get(player!.id)?.attributes).toHaveLength(34);
    const team = TeamConfig.getTeams().find(({ legend }) => !legend);
    expect(TeamConfig.getLeague(team!.league)).toMatchObject({ legend: false });
    expect(Squad.getFormation('f433a')?.getPosition(0)).toMatchObject({ name: 'GK' });
    expect(RoroDezov.getRoroDezovBonusById(250, false)).toHaveLength(6);
    expect(Chemistry.getParameters()).toHaveLength(3);
    expect(KeyAttributes.getKeyAttributes(String(PlayerPosition.ST))?.keyAttributes).toContain(16);
    const legend = Item.getStaticData().find(({ id }) => PlayerIcon.get(id));
    expect(legend).toBeDefined();
  });

  test('is not loaded again while it is fresh', async () => {
    const { Configuration } = services;
    await resultOf(Configuration.loadRarityData());
    await resultOf(Configuration.requestKeyAttributes());
    const sent = back.sent.length;

    // The rarities show by their status that they came from the cache. The result for the key
    // attributes does not tell, so the number of sent requests is compared as well.
    expect(await resultOf(Configuration.loadRarityData())).toMatchObject({ success: true, status: 304 });
    await resultOf(Configuration.requestKeyAttributes());
    expect(back.sent).toHaveLength(sent);
  });

  test('fails when something else than the file arrives, and is asked for again', async () => {
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    // A web page is no object, so the load is marked as failed and nothing is stored. The expiry
    // time stays unset too, which is why the second call loads the real file.
    back.world.faults.add({ path: 'raritytunables', status: 200, body: '<h1>Welcome to the hotel</h1>', times: 1 });

    expect(await resultOf(services.Configuration.loadRarityData())).toMatchObject({ success: false });
    expect(await resultOf(services.Configuration.loadRarityData())).toMatchObject({ success: true, status: 200 });
    expect(repositories.Rarity.isEmpty()).toBe(false);
  });

  // The last column is the number of errors reported. Spreading the 7 as if it were a list throws
  // while the file is being stored, which is caught and reported once. The null is turned down by
  // the loader's check, so storing is never tried and nothing is reported.
  test.each([
    ['has another shape than agreed', '{"Players":7}', 1],
    ['holds nothing', 'null', 0],
  ])('fails when a file %s', async (_, body, reports) => {
    const report = vi.spyOn(globalThis, 'reportError').mockImplementation(() => {});
    back.world.faults.add({ path: 'players.json', status: 200, body });

    expect(await resultOf(services.Configuration.requestStaticPlayerData())).toMatchObject({ success: false });
    expect(report).toHaveBeenCalledTimes(reports);
  });
});
