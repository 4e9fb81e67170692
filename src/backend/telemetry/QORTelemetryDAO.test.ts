/*
 * Posts a batch without events or session id over four states of the browser's connection object,
 * and checks both the body that the test back end received and the headers that were given to
 * fetch.
 */
import { expect, test, vi } from 'vitest';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { getAppMain } from '../../core/appMain.ts';
import { QORPlatform } from '../../core/constants/GameSku.ts';
import { services } from '../../registries.ts';
import { QORTelemetryDAO } from './QORTelemetryDAO.ts';

test.each([
  [undefined, 'W'],
  [{}, 'W'],
  [{ type: 'wifi' }, 'W'],
  [{ type: 'cellular' }, 'G'],
])('posts a batch from before the sign-in, over the connection %j', async (connection, networkAccess) => {
  const { world } = await connect();
  Object.assign(getAppMain(), { getSellId: () => 270027 });
  vi.spyOn(navigator as unknown as { connection: unknown }, 'connection', 'get').mockReturnValue(connection);
  // With no mock implementation the spy lets the call through, so the batch still arrives while
  // its headers are recorded.
  const exchange = vi.spyOn(globalThis, 'fetch');
  const request = new QORTelemetryDAO().sendEvents({
    sessionId: '',
    appVersion: '27.2.0',
    locale: services.Localization.locale,
    platform: QORPlatform.ANDROID,
    servicePlatform: QORPlatform.UNKNOWN,
    events: [],
  });

  expect(await resultOf(request)).toMatchObject({ success: true });
  expect(world.telemetry[0]).toMatchObject({ is_sess: false, custom: { networkAccess, service_plat: 'unknown' } });
  // toMatchObject ignores members that it isn't told of, so the missing 'sid' needs a check of its
  // own.
  expect(world.telemetry[0]).not.toHaveProperty('sid');
  expect(Object.fromEntries(new Headers(exchange.mock.calls[0]![1]?.headers))).toMatchObject({
    'x-kx-game-id': '270027',
    'x-kx-game-id-type': 'kxsku',
    'x-kx-taxv': '1.1',
  });
});
