import { beforeEach, expect, test, vi } from 'vitest';
import type { World } from '../../../sandbox/world/World.ts';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { getAppMain } from '../../core/appMain.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { AuthenticationState } from '../../core/constants/AuthenticationState.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { plugins } from '../../platform/plugins.ts';
import { accessobjects, services } from '../../registries.ts';
import { QVServerSettingsRepository } from '../configuration/QVServerSettingsRepository.ts';
import { JWDwenRequestQueueService } from '../requests/queues/JWDwenRequestQueueService.ts';
import { QVHttpRequest } from '../requests/QVHttpRequest.ts';
import { JWUserDAO } from '../user/JWUserDAO.ts';
import { QVUserDAO } from '../user/QVUserDAO.ts';
import { DwenErrorCode } from '../wire/errors.ts';
import { AuthEnvironment } from './AuthEnvironment.ts';

const { BRIX, DWEN } = AuthEnvironment;
const { META_DWEN_ENABLED } = QVServerSettingsRepository.KEY;

let world: World;
let sent: string[];

beforeEach(async () => {
  ({ world, sent } = await connect());
});

const signIn = (environment: AuthEnvironment) => resultOf(services.Authentication.authenticate(environment));
const signOut = (environment: AuthEnvironment) => resultOf(services.Authentication.unauthenticate(environment));
const isSeasonOn = () => services.Configuration.checkFeatureEnabled(META_DWEN_ENABLED);

async function collect<Result>(times: number, run: () => Promise<Result>): Promise<Result[]> {
  const results: Result[] = [];
  for (let time = 0; time < times; time += 1) results.push(await run());
  return results;
}

test('signs in to the game mode as the selected persona', async () => {
  await connect('platforms');
  getAppMain().getConfigRepository().setDataObject({ msSandboxId: 'RETAIL' });
  const exchange = vi.spyOn(globalThis, 'fetch');
  const session = services.Authentication.getBrixSession();
  const formerId = session.id;

  expect(await signIn(BRIX)).toMatchObject({ success: true, response: { environment: BRIX } });
  expect(session).toMatchObject({ state: AuthenticationState.AUTHENTICATED, statusCode: 200 });
  expect(session.id).not.toBe(formerId);

  session.user!.selectedPersona = session.user!.personas.find(({ isXbox }) => isXbox)!.id;
  await signIn(BRIX);
  const [first, second] = exchange.mock.calls.map(([url, init]) => ({
    url,
    headers: new Headers(init?.headers),
    body: JSON.parse(init?.body as string),
  }));
  expect(first).toMatchObject({
    url: `${location.origin}/qv/auth`,
    body: {
      clientVersion: 6,
      gameSku: 'QLM27PS5',
      identification: { authCode: expect.stringMatching(/./), redirectUrl: 'kernit:rest' },
      isReadOnly: false,
      kernitPersonaId: 210004,
      locale: 'en-US',
      method: 'authcode',
      priorityLevel: 4,
      sku: 'VOQ27AND',
    },
  });
  expect(first!.body.identification).not.toHaveProperty('tid');
  expect(first!.headers.get('Cache-Control')).toBe('no-cache');
  expect(first!.headers.has('X-QV-SID')).toBe(false);
  expect(second!.body).toMatchObject({ gameSku: 'QLM27XSX', identification: { tid: 'RETAIL' } });
  expect([first, second].map((call) => call!.headers.get('X-QV-PHISHING-TOKEN'))).toEqual([
    null,
    'known-device-210004',
  ]);
});

test('keeps the known device’s token when a sign-in brings none', async () => {
  services.UserSettings.setUserItem(UserSettingsKey.SECURITY_TOKEN_QV, 'known');
  vi.stubGlobal('fetch', async () => Response.json({ sid: 'new', phishingToken: '' }));
  await signIn(BRIX);
  expect(services.Authentication.getBrixSession().id).toBe('new');
  expect(services.UserSettings.getUserItem(UserSettingsKey.SECURITY_TOKEN_QV)).toBe('known');
});

test('takes an answer without a session for a failure', async () => {
  vi.stubGlobal('fetch', async () => Response.json({}));
  expect((await signIn(BRIX)).success).toBe(false);
  expect(services.Authentication.getBrixSession().isAuthenticated()).toBe(false);
});

test('refuses after two failures until the user has signed out', async () => {
  world.faults.add({ path: '/qv/auth', method: 'POST', status: 500, times: 2 });
  const results = await collect(3, () => signIn(BRIX));
  expect(results.map(({ status }) => status)).toEqual([500, 500, 429]);
  expect(sent).toEqual(['POST /qv/auth', 'POST /qv/auth']);

  expect(await signOut(BRIX)).toMatchObject({ success: true, status: 200, response: { environment: BRIX } });
  expect(sent).toHaveLength(2); // there was no session to end
  expect((await signIn(BRIX)).success).toBe(true);
});

test('does not count a sign-in that the identity platform gave no code for', async () => {
  const { identity } = plugins;
  plugins.identity = {
    ...identity!,
    token2code: (_client, _sequence, _onSuccess, onFailure) =>
      onFailure({ success: false, status: 400, response: undefined }),
  };
  const results = await collect(3, () => signIn(BRIX));
  expect(results.map(({ status }) => status)).toEqual([400, 400, 400]);
  expect(services.Authentication.getBrixSession()).toMatchObject({ statusCode: 400, state: 0 });
  expect(sent).toEqual([]);
});

test('switches the season on and off by how its sign-in goes', async () => {
  expect((await signIn(DWEN)).success).toBe(true);
  expect(isSeasonOn()).toBe(true);

  // Signed in on a console: that does not count
  world.faults.add({ path: '/jw/auth', status: DwenErrorCode.LOGGED_IN_ON_CONSOLE, times: 2 });
  world.faults.add({ path: '/jw/auth', status: 500, times: 2 });
  const results = await collect(5, () => signIn(DWEN));
  expect(results.map(({ status }) => status)).toEqual([403, 403, 500, 500, 429]);
  expect(isSeasonOn()).toBe(false);

  services.Authentication.resetAuthAttempts(DWEN);
  plugins.identity!.getAccessToken = () => null;
  services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, true);
  expect((await signIn(DWEN)).status).toBe(400);
  expect(isSeasonOn()).toBe(false);
});

test('ends a session, unless the back end does not answer', async () => {
  const session = services.Authentication.getBrixSession();
  world.faults.add({ path: '/qv/auth', status: 503, times: 1 });
  expect(await signOut(BRIX)).toMatchObject({ success: false, status: 503 });
  expect(session.isAuthenticated()).toBe(true);
  expect((await signOut(BRIX)).success).toBe(true);
  expect(session.isAuthenticated()).toBe(false);
  expect((await signOut(DWEN)).success).toBe(true);
  expect(sent).toEqual(['DELETE /qv/auth', 'DELETE /qv/auth', 'DELETE /jw/auth']);
});

test('a reset leaves requests that wait for a sign-in unanswered, and drops what the sign-in brings', async () => {
  world.expireSessions();
  world.faults.add({ path: '/qv/auth', delay: 50 });
  const request = new QVHttpRequest(services.Authentication);
  request.setPath(`/qv/game/${GAME_NAME}/user/credits`);
  const answered = vi.fn();
  void resultOf(services.QVBrixRequestQueue.send(request)).then(answered);
  await vi.waitFor(() => expect(sent).toContain('POST /qv/auth'), { interval: 1 });
  services.Authentication.reset();

  await new Promise((resolve) => setTimeout(resolve, 80));
  expect(answered).not.toHaveBeenCalled();
  expect(services.Authentication.getBrixSession()).toMatchObject({ id: '', state: 0, user: undefined });
  expect(services.UserSettings.getUserItem(UserSettingsKey.SECURITY_TOKEN_QV)).toBe('');
});

test('reads the personas of the account', async () => {
  accessobjects.User = new QVUserDAO(services.Authentication, services.QVBrixRequestQueue);
  const { data } = await resultOf(services.Authentication.requestPersonas());
  expect(data).toMatchObject({
    numPersonas: 1,
    personas: [{ name: 'TouchlineTess' }],
    selectedPersona: { id: 210001 },
  });

  // Without a code the back end is asked all the same, and says why not
  plugins.identity = undefined;
  const refused = await resultOf(services.Authentication.requestPersonas());
  expect(refused).toMatchObject({ success: false, status: 401, data: { personas: [], numPersonas: 0 } });
});

test('reads the user of the season while the season is on', async () => {
  accessobjects.JWUser = new JWUserDAO(services.Authentication, new JWDwenRequestQueueService());
  const request = () => resultOf(services.Authentication.requestDWENUser());
  const off = { success: false, status: 503, error: { code: DwenErrorCode.SERVICE_IS_DISABLED } };
  expect(await request()).toMatchObject(off);
  expect(sent).toEqual([]);

  services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, true);
  expect(await request()).toMatchObject({ success: true, data: { isLootboxRestricted: false } });

  world.faults.add({ path: '/jw/user', status: DwenErrorCode.NO_USER });
  expect(await request()).toMatchObject({ success: false, status: 403 });
  expect(services.Authentication.getDWENSession().error?.code).toBe(DwenErrorCode.NO_USER);
  expect(isSeasonOn()).toBe(false);
});

test('lets no secret out into logs, telemetry or errors', async () => {
  const logs = (['log', 'info', 'warn', 'error', 'debug'] as const).map((level) =>
    vi.spyOn(console, level).mockImplementation(() => {}),
  );
  const accessToken = plugins.identity!.getAccessToken()!;
  plugins.identity!.getAccessToken = () => accessToken;
  const session = services.Authentication.getBrixSession();
  const secrets = [accessToken, session.id];
  const ask = () => {
    const request = new QVHttpRequest(services.Authentication);
    request.setPath(`/qv/game/${GAME_NAME}/user/credits`);
    return resultOf(services.QVBrixRequestQueue.send(request));
  };

  world.expireSessions();
  await ask();
  secrets.push(session.id, services.UserSettings.getUserItem(UserSettingsKey.SECURITY_TOKEN_QV));
  world.faults.offline = true;
  const errors = [(await ask()).error, (await signIn(BRIX)).error, (await signIn(DWEN)).error];
  vi.stubGlobal('fetch', async () => new Response('{"sid":', {}));
  errors.push((await signIn(BRIX)).error);

  const seen = JSON.stringify([errors, services.Metrics.getRequestData(), logs.map(({ mock }) => mock.calls)]);
  expect(secrets.filter((secret) => secret === '' || seen.includes(secret))).toEqual([]);
  expect(services.Metrics.getRequestCount()).toBe(2);
});
