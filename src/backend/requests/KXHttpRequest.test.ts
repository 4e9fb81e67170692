/*
 * Sends requests through a replaced `fetch` and checks both what goes out and the record that
 * comes back after a success, a refusal, a lost line or a body of the wrong shape. `answerBy`
 * installs the answer and collects the calls, and `send` resolves with the record. The shared
 * `request` is made anew for each test, after `connect`, because it reads its timeout from the
 * app's configuration when it is constructed. The timeout test uses the back ends of the test
 * world instead.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { HttpRequestMethod } from './HttpRequestMethod.ts';
import { HttpResponseType } from './HttpResponseType.ts';
import { KXHttpRequest } from './KXHttpRequest.ts';
import type { KXHttpResponseDTO } from './KXHttpResponseDTO.ts';

let request: KXHttpRequest;

beforeEach(async () => {
  await connect();
  request = new KXHttpRequest();
  request.setUrl('https://host/path');
});

/** Has the next requests answered by the function, and tells what was handed to `fetch`. */
function answerBy(answer: () => Response | Promise<Response>) {
  const calls: { url: string; init: RequestInit; headers: Headers }[] = [];
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    // `Request` throws for a GET or HEAD with a body, so one sent by mistake would leave no entry
    // in `calls`.
    const { headers } = new Request(url, init); // as strict as the real one
    calls.push({ url, init, headers });
    return answer();
  });
  return calls;
}

function send(): Promise<KXHttpResponseDTO> {
  // Observed before the sending, so that the record can't come too early.
  const result = resultOf(request);
  request.send();
  return result;
}

// Elements are sorted as JSON texts, not as numbers, hence 10, 100, 9. Of a record only the outer
// fields are put in order: `d` stays before `c` in the nested one.
test.each([
  [[9, 10, 100], '[10,100,9]'],
  [{ b: 1, a: { d: 2, c: 3 } }, '{"a":{"d":2,"c":3},"b":1}'],
])('sends the body %j in order', async (body, text) => {
  const calls = answerBy(() => new Response());
  request.setRequestBody(body);
  for (const method of Object.values(HttpRequestMethod)) {
    request.setRequestType(method);
    await send();
  }
  // The body stays set throughout; three methods leave it out, and POST and PUT still have it
  // afterwards.
  expect(calls.map(({ init }) => [init.method, init.body])).toEqual([
    ['DELETE', null],
    ['GET', null],
    ['HEAD', null],
    ['POST', text],
    ['PUT', text],
  ]);
});

test('sends the query, the headers and the wish for a fresh answer, again with each sending', async () => {
  const calls = answerBy(() => Response.json({}));
  request.setUrlVariables({ a: 1, b: 'x y' });
  request.setRequestHeader('X-Own', '5');
  request.cache = false;
  await send();
  await send();
  for (const { url, headers } of calls) {
    expect(url).toBe('https://host/path?a=1&b=x y');
    expect(Object.fromEntries(headers)).toEqual({
      'cache-control': 'no-cache',
      'content-type': 'application/json',
      'x-own': '5',
    });
  }
  expect(calls).toHaveLength(2);
});

// A failure without an answer has the status 0, but 404 for an address without a scheme, which
// means a file of the app. An empty file of that kind becomes 404 too, although `fetch` reported
// 200.
test.each([
  ['no connection', 'https://host/path', () => Promise.reject(new TypeError('Failed to fetch')), 0],
  ['a connection lost on the way', 'https://host/path', brokenAnswer, 0],
  ['a refusal', 'https://host/path', () => new Response('{}', { status: 502 }), 502],
  ['no address', '', () => Response.json({}), 0],
  ['a missing file of the app', 'config/config.json', () => Promise.reject(new TypeError('Failed to fetch')), 404],
  ['an empty file of the app', 'config/config.json', () => new Response(''), 404],
])('fails once on %s', async (_, url, answer, status) => {
  answerBy(answer);
  request.setUrl(url);
  expect(await send()).toMatchObject({ success: false, status, response: undefined, error: undefined });
});

function brokenAnswer(): Response {
  // Here `fetch` itself resolves with 200 and only the reading of the body fails; the record must
  // show 0 all the same.
  return new Response(new ReadableStream({ start: (body) => body.error(new TypeError('network error')) }));
}

test('gives up after the configured time, and can be sent again', async () => {
  const { world } = await connect();
  vi.useFakeTimers();
  request.setUrl(`${location.origin}/connect/logout`);
  // Holds back one answer for longer than the request waits; the next sending is answered
  // normally.
  world.faults.add({ path: '/connect/logout', delay: 60_000, times: 1 });
  let result: KXHttpResponseDTO | undefined;
  request.observe(request, (_, answer) => void (result = answer));

  request.send();
  request.send(); // under way already
  // The checks at 29,900 and 30,100 ms enclose a time limit of 30 seconds.
  await vi.advanceTimersByTimeAsync(29_900);
  expect(result).toBeUndefined();
  await vi.advanceTimersByTimeAsync(200);
  expect(result).toMatchObject({ success: false, status: 0 });

  // Goes out because the timeout ended the first sending and cleared its mark of being under way.
  request.send();
  await vi.waitFor(() => expect(result).toMatchObject({ success: true, status: 204 }));
});

test('reads when to try again from a refusal alone', async () => {
  // Only the failure path reads `Retry-After`, so the same headers on a 200 give 0.
  // `Cache-Control` has no effect on `maxAge` in either case.
  const headers = { 'Retry-After': '120', 'Cache-Control': 'max-age=60' };
  answerBy(() => new Response('', { status: 503, headers }));
  expect(await send()).toMatchObject({ retryAfter: 120, maxAge: 0 });
  answerBy(() => new Response('', { headers }));
  expect(await send()).toMatchObject({ retryAfter: 0, maxAge: 0 });
});

test('hands the body over as what it is', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  answerBy(() => Response.json([1]));
  expect((await send()).response).toEqual([1]);

  // The content type alone makes this a document; the response type is still text.
  answerBy(() => new Response('<a><b/></a>', { headers: { 'Content-Type': 'text/xml' } }));
  expect(((await send()).response as Document).querySelector('a > b')).not.toBeNull();

  answerBy(() => new Response('secret=1'));
  expect((await send()).response).toBe('secret=1');
  // The exact list shows that the body's text stays out of the log, and that the JSON and XML
  // answers gave no warning.
  expect(warn.mock.calls).toEqual([['JSON parse of HTTP response failed']]);

  // Bytes skip the parsing, so the same body brings no second attempt at JSON.
  request.setResponseType(HttpResponseType.ArrayBuffer);
  expect((await send()).response).toBeInstanceOf(ArrayBuffer);
});

test('makes records of a good body, of none, and of one in another shape than agreed', async () => {
  const lists = new KXHttpRequest<{ list: number[] }>();
  lists.setUrl('https://host/path');
  // Converts anew for each sending, because a converted answer stops observing the request after
  // its first record.
  const convert = () => {
    const result = resultOf(lists.convert((body) => body?.list.map(String) ?? []));
    lists.send();
    return result;
  };
  answerBy(() => Response.json({ list: [1, 2] }));
  expect(await convert()).toMatchObject({ success: true, status: 200, response: ['1', '2'] });
  // The body of a refusal is never parsed, so the list in it is ignored and the converter's own
  // empty list comes back.
  answerBy(() => Response.json({ list: [1] }, { status: 403 }));
  expect(await convert()).toMatchObject({ success: false, status: 403, response: [] });

  const report = vi.spyOn(globalThis, 'reportError').mockImplementation(() => {});
  // A text has no `map`, so the converter throws. The error is reported, the converter runs again
  // without a body, and the record counts as failed despite the status 200.
  answerBy(() => Response.json({ list: 'none' }));
  expect(await convert()).toMatchObject({ success: false, response: [] });
  expect(report).toHaveBeenCalledOnce();
});
