/*
 * Runs the event token service against the test back end, with a new connection and service for
 * each test so that no balance or definition carries over. The tests follow the definitions
 * through loading, caching, failure and reset, then check what a balance change reports as earned
 * in the period.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { services } from '../../registries.ts';
import { QVEventTokenDAO } from './QVEventTokenDAO.ts';
import { QVEventTokenService } from './QVEventTokenService.ts';

let connection: Connection;
let tokens: QVEventTokenService;

beforeEach(async () => {
  connection = await connect();
  tokens = new QVEventTokenService(new QVEventTokenDAO(services.Authentication, services.QVBrixRequestQueue));
});

test('keeps the definitions for ten minutes', async () => {
  // Only Date is faked, since the cache compares timestamps; real timers go on running for the
  // awaited requests.
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] });
  expect(tokens.areDefinitionsLoaded()).toBe(false);
  const { data } = await resultOf(tokens.requestDefinitions());
  expect(data!.definitions).toHaveLength(2);
  expect(tokens.getPrimaryToken()).toBe(tokens.getDefinition('EVENT_TOKEN_1'));

  // Status 304 marks the answer from the cache, and the count of sent requests stays at one.
  expect(await resultOf(tokens.requestDefinitions())).toMatchObject({ success: true, status: 304 });
  expect(connection.sent).toHaveLength(1);
  // The lifetime is 600 seconds, so 601 puts the clock just past it and the next request goes out.
  vi.setSystemTime(Date.now() + 601_000);
  connection.world.faults.add({ path: '/eventtoken/definitions', status: 500 });
  expect(await resultOf(tokens.requestDefinitions())).toMatchObject({ success: false, status: 500 });
  // A failed reload leaves the definitions of the earlier success in place.
  expect(tokens.areDefinitionsLoaded()).toBe(true);
});

test('who is told to try again later finds the tokens known then', async () => {
  // With the feature off, earning would not count as disabled, whatever is loaded.
  services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.EVENT_TOKENS_ENABLED, true);
  connection.world.faults.add({ path: '/eventtoken/definitions', status: 500, times: 1 });
  await resultOf(tokens.requestDefinitions());
  // This question itself sends the second request; the fault holds for one time only, so that
  // request succeeds.
  expect(tokens.isEventTokenEarningDisabled()).toBe(true);
  await vi.waitFor(() => expect(tokens.areDefinitionsLoaded()).toBe(true));
  expect(tokens.isEventTokenEarningDisabled()).toBe(false);
});

test('forgets everything at a reset', async () => {
  // Comes before the definitions on purpose: a currency still unknown becomes the fallback, which
  // gives the reset something to forget.
  tokens.updateBalance('EVENT_TOKEN_1', 12);
  await resultOf(tokens.requestDefinitions());
  tokens.reset();
  expect(tokens.areDefinitionsLoaded()).toBe(false);
  expect([tokens.getBalance('EVENT_TOKEN_1'), tokens.getFallbackPrimaryCurrencyName()]).toEqual([0, undefined]);
});

test('counts what came in during a period', async () => {
  const now = Math.floor(Date.now() / 1000);
  tokens.setBalance('EVENT_TOKEN_1', 30);
  // The period has 60 seconds left, so a balance of 35 over a baseline of 20 makes 15 earned.
  tokens.setPeriodEarnedBaseline('EVENT_TOKEN_1', 20, now + 60);
  tokens.setBalance('EVENT_TOKEN_2', 30);
  // The period ended 60 seconds ago, so the same numbers make 0.
  tokens.setPeriodEarnedBaseline('EVENT_TOKEN_2', 20, now - 60);
  const changes: unknown[] = [];
  getDefaultDispatcher().addObserver(AppNotification.EVENT_TOKEN_BALANCE_UPDATE, changes, (_, _sender, change) => {
    changes.push([change.previousBalance, change.periodEarnedCurrent]);
  });
  tokens.updateBalance('EVENT_TOKEN_1', 35);
  tokens.updateBalance('EVENT_TOKEN_2', 35);
  await vi.waitFor(() => expect(changes).toHaveLength(2));
  expect(changes).toEqual([
    [30, 15],
    [30, 0],
  ]);
});
