/*
 * Tries the messages service against a sandbox world that is entered anew before each test and
 * whose settings and faults the tests change. `sent` holds the requests that went out, which tells
 * an answer made in the app from one of the back end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { World } from '../../../sandbox/world/World.ts';
import { enterGame } from '../../../test/enterGame.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';

let world: World;
let sent: string[];

beforeEach(async () => {
  // Only Date is faked: the clock stands still until `later` moves it, while real timers go on
  // running for the awaited answers.
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] });
  ({ world, sent } = await enterGame());
});

const getLive = () => resultOf(services.Messages.getLiveMessages());
const getForHub = (count: number) => resultOf(services.Messages.getHubMessages(count));
const later = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000);

test('a live message comes until it was read, and its gift once', async () => {
  const { coins } = world.clubOf(210001);
  const { messages, ...gifts } = (await getLive()).data!;
  expect(gifts).toEqual({ promoCoins: true, promoItems: false });
  expect(world.clubOf(210001).coins).toBeGreaterThan(coins);
  expect(messages[0]!.title).toContain('TouchlineTess');

  const nothing = { messages: [], promoCoins: false, promoItems: false };
  // Within 300 seconds the service answers by itself, with no messages, although none was read
  // yet.
  expect(await getLive()).toMatchObject({ success: true, status: 304, data: nothing });
  expect((await resultOf(services.Messages.readLiveMessage(messages[0]!.id))).success).toBe(true);
  later(301);
  expect((await getLive()).data).toMatchObject({
    messages: messages.slice(1).map(({ id }) => ({ id })),
    promoCoins: false,
  });
});

test('a back end that has switched live messages off isn’t asked again', async () => {
  world.settings.set('enableLiveMessaging', 0);
  expect(await getLive()).toMatchObject({ success: false, status: 503, data: { messages: [] } });
  // The first call reached the back end and got 503. From then on the feature counts as off, so
  // the calls end with 480 in the app and `sent` stays at one.
  expect(await getLive()).toMatchObject({ success: false, status: 480, data: { messages: [] } });
  expect(await resultOf(services.Messages.readLiveMessage(1))).toMatchObject({ success: false, status: 480 });
  expect(sent).toHaveLength(1);
});

test('keeps the messages of the home hub for five minutes', async () => {
  world.faults.add({ path: '/message/list', status: 503, times: 1 });
  expect(await getForHub(3)).toMatchObject({ success: false, status: 503, data: undefined });
  const { messages } = (await getForHub(3)).data!;
  expect(messages).toHaveLength(3);
  later(299);
  // At 299 seconds the three kept messages come back although five are wanted; at 301 the lifetime
  // of 300 is over and five are fetched.
  expect(await getForHub(5)).toMatchObject({ success: true, status: 304, data: { messages } });
  later(2);
  expect((await getForHub(5)).data!.messages).toHaveLength(5);
  later(301);
  const unknownLayout = { renders: [{ type: 'TEXT', name: 'ticker', value: 'News' }] };
  // The record at index 1 gets a text name the app doesn't know, so its message is empty and
  // dropped: five become four.
  world.faults.add({ path: '/message/list', fields: { messageList: { 1: unknownLayout } }, times: 1 });
  expect((await getForHub(5)).data!.messages).toHaveLength(4);

  // Without this the messages fetched just before would still be served, and the missing persona
  // would not show.
  services.Messages.reset();
  sent.length = 0;
  services.User.reset();
  expect(await getForHub(3)).toMatchObject({ success: false, status: 400 });
  expect(sent).toEqual([]);
});
