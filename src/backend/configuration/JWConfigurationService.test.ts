/*
 * Follows the season's settings from the defaults before any request, through a prepared answer,
 * to its expiry. The service, its repository and the request queue are made new here, so nothing
 * read earlier can answer for them.
 */
import { expect, test, vi } from 'vitest';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { services } from '../../registries.ts';
import { JWDwenRequestQueueService } from '../requests/queues/JWDwenRequestQueueService.ts';
import { DwenServerFeatureSetting } from '../wire/seasonSettings.ts';
import { JWConfigurationDAO } from './JWConfigurationDAO.ts';
import { JWConfigurationService } from './JWConfigurationService.ts';
import { JWServerSettingsRepository } from './JWServerSettingsRepository.ts';

const { PREMIUM_PASS_ENABLED, SEASON_GENERIC_TOKEN_ENABLED, SEASON_TOKEN_LIMIT } = DwenServerFeatureSetting;

test('reads what the season offers, and keeps it as long as the back end allows', async () => {
  const { world, sent } = await connect();
  // Only `Date` is faked: the test can move the clock while real timers go on serving the awaited
  // requests.
  vi.useFakeTimers({ toFake: ['Date'] });
  const dao = new JWConfigurationDAO(services.Authentication, new JWDwenRequestQueueService());
  const service = new JWConfigurationService(dao, new JWServerSettingsRepository());
  expect(service.checkFeatureEnabled(PREMIUM_PASS_ENABLED)).toBe(false);
  expect(service.getFeatureSetting(SEASON_TOKEN_LIMIT)).toBe(0);

  const configs = [
    { type: PREMIUM_PASS_ENABLED, value: 1 },
    { type: SEASON_GENERIC_TOKEN_ENABLED, value: 0 },
    { type: SEASON_TOKEN_LIMIT, value: 10 },
  ];
  world.faults.add({
    path: '/jw/settings',
    status: 200,
    body: JSON.stringify({ configs }),
    headers: { 'Cache-Control': 'max-age=120' },
  });
  const { response } = await resultOf(service.requestSettingsData());
  // The entry with the value 0 is left out, and `type` has become `key`.
  expect(response?.settings).toEqual([
    { key: PREMIUM_PASS_ENABLED, value: 1 },
    { key: SEASON_TOKEN_LIMIT, value: 10 },
  ]);
  expect(service.checkFeatureEnabled(PREMIUM_PASS_ENABLED)).toBe(true);

  // After 119 of the 120 seconds the kept answer still serves, reported as 304. Two more seconds
  // make 121, so the third call sends a request again, which gives two sent for three calls.
  vi.setSystemTime(Date.now() + 119_000);
  expect(await resultOf(service.requestSettingsData())).toMatchObject({ success: true, status: 304, response });
  vi.setSystemTime(Date.now() + 2_000);
  await resultOf(service.requestSettingsData());
  expect(sent).toEqual(['GET /jw/settings', 'GET /jw/settings']);
});
