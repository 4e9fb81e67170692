/*
 * Checks when `hasGoneThrough` believes the answer it is given and when it has to look. Toasts are
 * collected throughout, since only an outcome that stays unknown may be told to the user.
 */
import { expect, test, vi } from 'vitest';
import { openClub } from '../../../test/openClub.ts';
import { hearToasts } from '../../../test/openScreen.ts';
import { answerAtOnce, answerFromCache, createResult } from '../../backend/requests/results.ts';
import type { Items } from '../../items/requests/itemAnswers.ts';
import { services } from '../../registries.ts';
import { hasGoneThrough } from './messages.ts';

test('only a lost answer leaves open whether something has worked; balances are fresh then', async () => {
  const { club } = await openClub();
  const toasts = hearToasts();
  // Changes the club without telling the app; the last line of the test then shows that the
  // balances were loaded anew.
  club.coins -= 500;
  const look = vi.fn(async () => true);
  expect(await hasGoneThrough({ success: true, status: 200 }, look)).toBe(true);
  expect(await hasGoneThrough({ success: false, status: 409 }, look)).toBe(false);
  expect([look.mock.calls, toasts]).toEqual([[], []]);

  expect(await hasGoneThrough({ success: false, status: 0 }, look)).toBe(true);
  expect(toasts).toEqual([]);
  expect(services.User.getUser()!.coins.amount).toBe(club.coins);
});

test('after a lost answer the line may be away for a while: what came of it is found out once it is back', async () => {
  await openClub();
  const toasts = hearToasts();
  vi.spyOn(services.User, 'requestCurrencies').mockImplementation(() => answerAtOnce(createResult()));
  vi.spyOn(services.Item, 'requestUnassignedItems').mockImplementation(() => answerFromCache<Items>({ items: [] }));
  vi.useFakeTimers();
  const lost = { success: false, status: 0 };
  // The running call is counted already, so the third look is the first to know. The pauses of 0,
  // 2000 and 4000 ms put it at 6000, within the 7000 below.
  const look = vi.fn(async () => (look.mock.calls.length > 2 ? true : undefined));
  const isDone = hasGoneThrough(lost, look);
  await vi.advanceTimersByTimeAsync(7000);
  expect([await isDone, toasts]).toEqual([true, []]);

  // This look never ends, so the first round hangs and the limit of 15 seconds wins the race with
  // undefined.
  const neverKnown = hasGoneThrough(lost, () => new Promise(() => {}));
  await vi.advanceTimersByTimeAsync(15_000);
  expect([await neverKnown, toasts]).toEqual([undefined, ['*notification.answerLost']]);
});
