/*
 * Talks to a `World` in process, without browser or server, and follows the chain of credentials
 * that the app needs: a login code becomes an access token, the token yields back-end codes, and
 * such a code opens a session whose id goes along in a header. The remaining tests check when
 * these credentials stop working and how requested faults alter the answers. Each test makes its
 * own world, so spent codes and leftover faults do not reach the next one.
 */
import { expect, test } from 'vitest';
import { playerOf, senderTo, type Send } from '../sender.ts';
import { World } from './World.ts';

/**
 * Takes the account's link from the login page by its id and follows it by hand: `world.handle`
 * returns the redirect itself, so the code can be read from its `Location` header and then
 * exchanged for an access token. An unknown key fails at the missing link.
 */
async function signInToAccount(send: Send, key: string): Promise<string> {
  const page = await send('/connect/auth?display=web2/login&client_id=app');
  const link = new DOMParser().parseFromString(page.body, 'text/html').querySelector(`#${key}`)!;
  const landing = await send(link.getAttribute('href')!);
  const code = /code=(\w+)/.exec(landing.headers.get('Location')!)![1];
  const tokens = await send(`/connect/token?grant_type=authorization_code&code=${code}`, { method: 'POST' });
  return tokens.body.access_token;
}

/**
 * Asks for a new code at each call. Callers fetch one per use, because a code that has opened a
 * session is refused the second time.
 */
async function backEndCode(send: Send, accessToken: string): Promise<string> {
  const path = `/connect/auth?redirect_uri=kernit:rest&response_type=code&access_token=${accessToken}`;
  return (await send(path)).body.code;
}

test('the way from the login page to the mass information', async () => {
  const send = senderTo(new World());
  const accessToken = await signInToAccount(send, 'regular');

  const { pid } = (await send('/proxy/identity/pids/me', { headers: { Authorization: `Bearer ${accessToken}` } })).body;
  expect(pid).toMatchObject({ country: 'GB', email: 'regular@kvaro.example' });

  const info = await send('/qv/game/jw27/v2/user/accountinfo', {
    headers: { 'Kernit-Access-Code': await backEndCode(send, accessToken) },
  });
  const [persona] = info.body.userAccountInfo.personas;
  expect(persona.userClubList[0]).toMatchObject({ clubName: 'Evening Rovers', year: '2027' });

  const session = await send('/qv/auth', {
    method: 'POST',
    body: {
      kernitPersonaId: persona.personaId,
      identification: { authCode: await backEndCode(send, accessToken), redirectUrl: 'kernit:rest' },
    },
  });
  const headers = { 'X-QV-SID': session.body.sid };
  const massInfo = await send('/qv/game/jw27/usermassinfo', { headers });
  // Two routes report the same currencies; comparing them shows that both read one state.
  const credits = await send('/qv/game/jw27/user/credits', { headers });
  expect(massInfo.headers.get('Cache-Control')).toBe('no-store');
  expect(massInfo.body.userInfo.currencies).toEqual(credits.body.currencies);
});

test('the account information knows which club was played last', async () => {
  const send = senderTo(new World());
  const accessToken = await signInToAccount(send, 'platforms');
  const body = { kernitPersonaId: 210006, gameSku: 'QLM27PCC' };
  const identification = { authCode: await backEndCode(send, accessToken) };
  // Has to precede the request for the account information, since opening this session is what
  // marks the club as played last.
  await send('/qv/auth', { method: 'POST', body: { ...body, identification } });
  const headers = { 'Kernit-Access-Code': await backEndCode(send, accessToken) };
  const { personas } = (await send('/qv/game/jw27/v2/user/accountinfo', { headers })).body.userAccountInfo;
  // Takes the first club of each persona only.
  const times = personas.map(({ userClubList: [club] }: { userClubList: { lastAccessTime: number }[] }) => {
    return club!.lastAccessTime;
  });
  expect(times[2]).toBe(Math.max(...times));
});

test('a code and a session serve only while they are good', async () => {
  const world = new World();
  const send = senderTo(world);
  const accessToken = await signInToAccount(send, 'regular');
  const authCode = await backEndCode(send, accessToken);
  const body = { kernitPersonaId: 210001, identification: { authCode } };
  const headers = { 'X-QV-SID': (await send('/qv/auth', { method: 'POST', body })).body.sid };

  // The very same body as before: its code was spent on opening the session, so the answer is 401
  // although the access token still holds.
  expect((await send('/qv/auth', { method: 'POST', body })).status).toBe(401);
  expect((await send('/qv/game/jw27/settings', { headers })).status).toBe(200);
  // The header stays unchanged from the 200 above to the 401 below; only the world's sessions are
  // gone.
  world.expireSessions();
  expect((await send('/qv/game/jw27/settings', { headers })).status).toBe(401);
  world.tokens.refuseAccess();
  expect((await send(`/connect/auth?redirect_uri=kernit:rest&access_token=${accessToken}`)).status).toBe(400);
});

test('faults on demand, in process and through the server', async () => {
  const world = new World();
  const send = senderTo(world);
  const play = playerOf(world);
  const credits = async () => (await play('/user/credits')).status;

  // `times: 1` is used up by the first request: the count drops to 0 and the fault is removed, so
  // the second request gets the usual 200.
  world.faults.add({ path: '/user/credits', status: 480, times: 1 });
  expect([await credits(), await credits()]).toEqual([480, 200]);
  world.faults.add({ path: '/user/credits', isLost: true, times: 1 });
  // The error comes out of `handle` itself, as with a broken `fetch`; the route's own conversion
  // of errors into answers does not cover it.
  await expect(credits()).rejects.toThrow(TypeError);
  // Records merge field by field and lists are replaced. Key 1 reaches the second currency, whose
  // `funds` becomes 7 while its name stays; `extra` is added as a whole, and `unopenedPacks`, not
  // mentioned, keeps its 2.
  world.faults.add({ path: '/user/credits', fields: { currencies: { 1: { funds: 7 } }, extra: [8] }, times: 1 });
  const { currencies, extra, unopenedPacks } = (await play('/user/credits')).body;
  expect([currencies[1], extra, unopenedPacks.recoveredPacks]).toEqual([{ name: 'POINTS', funds: 7 }, [8], 2]);
  await send('/sandbox/control/captcha', { method: 'POST' });
  expect((await play('/usermassinfo')).status).toBe(458);
  await send('/sandbox/control/offline', { method: 'POST' });
  await expect(credits()).rejects.toThrow(TypeError);
  // Gets through although the world is offline, because paths below `/sandbox/` bypass the faults.
  // Otherwise nothing could end the offline state by request.
  await send('/sandbox/control/clear-faults', { method: 'POST' });
  expect(await credits()).toBe(200);
  expect((await play('/nothing/here')).status).toBe(404);
});
