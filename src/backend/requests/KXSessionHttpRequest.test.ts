/*
 * Checks what a request in a back end's session ends with: how refusals, bodies and headers turn
 * into a result, when it signs in again and when it stays silent. Some tests put a fixed answer in
 * place of the global fetch. Others let the sandbox world answer, spoil chosen answers with its
 * faults and compare the list of what was sent. A connection is made before each test, and
 * requests are created only after it, because a request takes its session when it is constructed.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { World } from '../../../sandbox/world/World.ts';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { AuthEnvironment } from '../session/AuthEnvironment.ts';
import { BrixErrorReason, DwenErrorCode, DwenErrorReason } from '../wire/errors.ts';
import { BrixErrorCode } from './BrixErrorCode.ts';
import { JWHttpRequest } from './JWHttpRequest.ts';
import { JWServerErrorVO } from './JWServerErrorVO.ts';
import type { KXHttpResponseDTO } from './KXHttpResponseDTO.ts';
import type { KXSessionHttpRequest } from './KXSessionHttpRequest.ts';
import { QVHttpRequest } from './QVHttpRequest.ts';
import { QVServerErrorVO } from './QVServerErrorVO.ts';

const CREDITS = `/qv/game/${GAME_NAME}/user/credits`;

let world: World;
/**
 * Holds entries such as "POST /qv/auth" in the order of sending. Tests compare the whole list, so
 * it must not contain what connecting itself has sent.
 */
let sent: string[];

beforeEach(async () => {
  ({ world, sent } = await connect());
});

function createRequest(): QVHttpRequest {
  const request = new QVHttpRequest(services.Authentication);
  request.setPath(CREDITS);
  return request;
}

function createSeasonRequest(): JWHttpRequest {
  const request = new JWHttpRequest(services.Authentication);
  request.setPath('/jw/user');
  return request;
}

/**
 * Asks for the result before sending, so that no answer can come before someone waits for it.
 */
function send(request: KXSessionHttpRequest): Promise<KXHttpResponseDTO> {
  const result = resultOf(request);
  request.send();
  return result;
}

function signOut(): void {
  services.Authentication.unauthenticate(AuthEnvironment.BRIX);
}

/**
 * Gives the same answer to whatever is fetched, a sign-in included. A new Response is made for
 * each call, since the body of one can be read only once.
 */
function answerWith(body: string, init?: ResponseInit): void {
  vi.stubGlobal('fetch', async () => new Response(body, init));
}

// The back end sends its own codes as the HTTP status, and the rules turn them into ordinary ones:
// 470 becomes status 403 and stays 470 in the error. 502 has no entry in the table and so passes
// through as it is. The reason is the body's text, not the table's.
test.each([
  [400, [460, 467, 488]],
  [401, [458]],
  [403, [440, 442, 446, 461, 462, 463, 464, 465, 466, 468, 469, 470, 474, 479, 489, 490, 491, 492, 494, 496]],
  [404, [475, 478]],
  [409, [457, 471, 472, 473, 476, 477, 486, 495]],
  [500, [487]],
  [502, [502]],
  [503, [480]],
])('reports status %d for the refusals %j', async (status, codes) => {
  for (const code of codes) {
    answerWith('Sorry', { status: code });
    const result = await send(createRequest());
    expect(result).toMatchObject({ success: false, status, error: { code, reason: 'Sorry' } });
  }
});

// A known text in the body outweighs the HTTP status, here 500 throughout. Wrong credentials stand
// for a status alone, so no error is set and the code is undefined.
test.each([
  [BrixErrorReason.MULTIPLE_SESSION, 403, BrixErrorCode.LOGGED_IN_ON_CONSOLE],
  [BrixErrorReason.WRONG_CREDENTIALS, 401, undefined],
  [BrixErrorReason.INVALID_CREDENTIALS, 401, undefined],
  [BrixErrorReason.BANNED, 403, BrixErrorCode.ACCOUNT_BANNED],
  [BrixErrorReason.CLIENT_VERSION_EXPIRED, 403, BrixErrorCode.UPDATE_REQUIRED],
  [BrixErrorReason.CLIENT_VERSION_UNKNOWN, 403, BrixErrorCode.UPDATE_REQUIRED],
  [BrixErrorReason.GEOIP_DENIED, 451, BrixErrorCode.GEOIP_DENIED],
])('understands "%s" in a refusal', async (text, status, code) => {
  answerWith(`{"reason":"${text}"}`, { status: 500 });
  const result = await send(createRequest());
  expect([result.status, result.error?.code]).toEqual([status, code]);
});

// Profanity gives 403 here, where the game mode's table says 400, and a refusal for the region has
// no error code of its own. The requests go one by one because each needs its own stub of the
// global fetch.
test('maps the refusals of the season’s back end by rules of its own', async () => {
  const outcomes = [];
  for (const [body, status] of [
    ['', DwenErrorCode.PROFANITY],
    ['', DwenErrorCode.SERVICE_IS_DISABLED],
    [DwenErrorReason.BANNED, 500],
    [DwenErrorReason.GEOIP_DENIED, 500],
  ] as const) {
    answerWith(body, { status });
    const result = await send(createSeasonRequest());
    outcomes.push([result.status, result.error?.code]);
  }
  expect(outcomes).toEqual([
    [403, DwenErrorCode.PROFANITY],
    [503, DwenErrorCode.SERVICE_IS_DISABLED],
    [403, DwenErrorCode.ACCOUNT_BANNED],
    [451, undefined],
  ]);
});

// The reason does not count, but the class does: 470 from one back end is not 470 from the other.
test('tells errors apart by back end and code', () => {
  expect(new QVServerErrorVO(470, 'a').equals(new QVServerErrorVO(470, 'b'))).toBe(true);
  expect(new QVServerErrorVO(470, 'a').equals(new JWServerErrorVO(470, 'a'))).toBe(false);
});

// A code in the body counts only as a string: "470" makes a failure with that very status, neither
// looked up in the table nor given an error, while the number 470 is ignored. An empty body is a
// success without a response. Text that cannot be parsed gives status 0, since something other
// than the back end may have written it.
test.each([
  ['{"code":"470"}', { success: false, status: 470, error: undefined }],
  ['{"code":"200"}', { success: true, status: 200 }],
  ['{"code":470}', { success: true, status: 200 }],
  ['', { success: true, status: 200, response: undefined }],
  ['{"credits":', { success: false, status: 0 }],
  ['<html>Welcome to our hotspot</html>', { success: false, status: 0, response: undefined }],
])('judges a good status by its body: %s', async (body, expected) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  answerWith(body);
  expect(await send(createRequest())).toMatchObject(expected);
});

// Only a header that begins with "max-age", in small letters, is read. "max-age=300, private"
// splits into "max-age", "300" and the rest, which gives 300; with "private" in front the first
// part doesn't match, which gives 0.
test.each([
  ['max-age=300', 300],
  ['max-age=300, private', 300],
  ['private, max-age=300', 0],
  ['Max-Age=60', 0],
  ['no-cache', 0],
])('reads "%s" as %d seconds to keep', async (value, maxAge) => {
  answerWith('{}', { headers: { 'Cache-Control': value } });
  expect((await send(createRequest())).maxAge).toBe(maxAge);
});

test('does not follow to another address, which would learn the session id', async () => {
  let mode: RequestRedirect | undefined;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    // Building a Request shows the mode that would really apply, which is "follow" if the init
    // names none.
    mode = new Request(url, init).redirect;
    throw new TypeError('Failed to fetch');
  });
  expect(await send(createRequest())).toMatchObject({ success: false, status: 0, error: { code: 0 } });
  expect(mode).toBe('error');
});

// Each request is sent, refused and sent again: two for the credits make four entries, one for the
// season makes two, with a single sign-in per back end. The list is sorted because the order among
// parallel requests is not fixed.
test('signs in again once for all requests that find the session ended', async () => {
  world.expireSessions();
  const results = await Promise.all([send(createRequest()), send(createRequest()), send(createSeasonRequest())]);

  expect(results.map(({ status }) => status)).toEqual([200, 200, 200]);
  expect(sent.toSorted()).toEqual([
    'GET /jw/user',
    'GET /jw/user',
    ...Array<string>(4).fill(`GET ${CREDITS}`),
    'POST /jw/auth',
    'POST /qv/auth',
  ]);
});

test('takes the new session when another request’s sign-in was done first', async () => {
  world.expireSessions();
  // The fault holds back the first request's refusal for 50 ms. By then the second request has
  // signed in, so the first finds a session id other than the one it sent and merely repeats
  // itself.
  world.faults.add({ path: '/user/credits', delay: 50, status: 401, times: 1 });
  const late = send(createRequest());
  expect((await send(createRequest())).success).toBe(true);
  expect((await late).success).toBe(true);
  expect(sent.filter((request) => request === 'POST /qv/auth')).toHaveLength(1);
});

// Two refusals use up the one new sign-in allowed per sending. Finishing clears that mark, so the
// same request object may sign in again when it is sent next.
test('reports an ended session after one new sign-in, and tries again at the next sending', async () => {
  world.faults.add({ path: '/user/credits', status: 401, times: 2 });
  const request = createRequest();
  expect(await send(request)).toMatchObject({ success: false, status: 401, error: { code: 401 } });
  expect(sent).toEqual([`GET ${CREDITS}`, 'POST /qv/auth', `GET ${CREDITS}`]);

  world.expireSessions();
  expect((await send(request)).success).toBe(true);
});

test.each([
  ['an answer that gets lost', { isLost: true }],
  ['a hotspot’s page', { status: 200, body: '<html>Welcome to our hotspot</html>' }],
])('%s while it signs in again ends no session', async (_, fault) => {
  world.expireSessions();
  // Three faults last for the three rounds, one spoiled sign-in in each. Status 0 instead of 401
  // tells callers that the session is not lost, and the fourth request signs in normally.
  world.faults.add({ path: '/qv/auth', times: 3, ...fault });
  for (let times = 0; times < 3; times += 1)
    expect(await send(createRequest())).toMatchObject({ success: false, status: 0 });
  expect((await send(createRequest())).success).toBe(true);
});

// Trouble on the way to a code comes out as 0 or 503, and only a real refusal as 401. Nothing is
// posted to the back end in any of these cases, as there is no code to sign in with.
test.each([
  [{ success: false, status: 0, response: undefined }, 0],
  [{ success: false, status: 503, response: undefined }, 503],
  [{ success: true, status: 200, response: '<html>Welcome to our hotspot</html>' }, 0],
  [{ success: false, status: 401, response: undefined }, 401],
  [{ success: true, status: 200, response: { error: 'login_required' } }, 401],
])('without a code to sign in again with (%o) it reports %i', async (answer, status) => {
  const { identity } = plugins;
  plugins.identity = { ...identity!, token2code: (_client, _sequence, onSuccess) => onSuccess(answer) };
  world.expireSessions();
  expect(await send(createRequest())).toMatchObject({ success: false, status });
  expect(sent).toEqual([`GET ${CREDITS}`]);
});

test('sends no session and never signs in without the authentication service', async () => {
  const request = new QVHttpRequest();
  // Without a session there is no base address for setPath to put in front, so the full URL is
  // given.
  request.setUrl(location.origin + CREDITS);
  expect(await send(request)).toMatchObject({ success: false, status: 401 });
  expect(sent).toEqual([`GET ${CREDITS}`]);
});

test.each([
  ['the user has left', 200, () => services.Authentication.reset()],
  ['the session has ended, while the user signs out', 401, signOut],
])('neither answers nor sends anything once %s', async (_, status, leave) => {
  // The delay keeps the first answer back until the user has left. With 401 it would also lead to
  // a new sign-in, were the request not over.
  world.faults.add({ path: '/user/credits', delay: 20, ...(status === 401 && { status }), times: 1 });
  const answered = vi.fn();
  // Made before the user leaves, so that it belongs to the session that is then over, though it is
  // sent only afterwards.
  const late = createRequest();
  void send(createRequest()).then(answered);
  leave();
  void send(late).then(answered);
  // 60 ms is well past the 20 ms delay, so a wrongly delivered answer would have shown up by now.
  await new Promise((resolve) => setTimeout(resolve, 60));
  expect(answered).not.toHaveBeenCalled();
  expect(sent.filter((request) => !request.startsWith('DELETE'))).toEqual([`GET ${CREDITS}`]);
});

// The answer itself arrives while the session lasts; the user leaves between it and the records
// made from it, which must then be held back too.
test('records made from an answer come no more once the user has left', async () => {
  const answered = vi.fn();
  const request = createRequest();
  const records = request.convert((body) => body);
  void resultOf(records).then(answered);
  await send(request);
  services.Authentication.reset();
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(answered).not.toHaveBeenCalled();
});
