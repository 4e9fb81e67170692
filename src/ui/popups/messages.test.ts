import { expect, test, vi } from 'vitest';
import { openClub } from '../../../test/openClub.ts';
import { hearToasts } from '../../../test/openScreen.ts';
import { services } from '../../registries.ts';
import { hasGoneThrough } from './messages.ts';

test('only a lost answer leaves open whether something has worked; balances are fresh then', async () => {
  const { club } = await openClub();
  const toasts = hearToasts();
  club.coins -= 500;
  const look = vi.fn(async () => true);
  expect(await hasGoneThrough({ success: true, status: 200 }, look)).toBe(true);
  expect(await hasGoneThrough({ success: false, status: 409 }, look)).toBe(false);
  expect([look.mock.calls, toasts]).toEqual([[], []]);

  expect(await hasGoneThrough({ success: false, status: 0 }, look)).toBe(true);
  expect(toasts).toEqual([]);
  expect(services.User.getUser()!.coins.amount).toBe(club.coins);

  expect(await hasGoneThrough({ success: false, status: 0 }, async () => undefined)).toBeUndefined();
  expect(toasts).toEqual(['*notification.answerLost']);
});
