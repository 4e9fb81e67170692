/*
 * Claims a prize three times in a row in each of three modes: first refused, then paid with its
 * answer lost, then with nothing left.
 */
import { expect, test } from 'vitest';
import { openClub } from '../../../test/openClub.ts';
import { hearToasts } from '../../../test/openScreen.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';

test.each([
  ['/champs2/user/prize', () => resultOf(services.Champions.claimRewards())],
  ['/vrtm/user/prize', () => resultOf(services.Vorthal.claimRewards())],
  ['/weekly/reward/1', () => resultOf(services.Rivals.claimWeeklyRivalsRewardsById(1))],
])('a prize whose answer got lost counts as claimed, and one that still waits doesn’t: %s', async (path, claim) => {
  const { world, club } = await openClub();
  const toasts = hearToasts();
  const { coins } = club;
  // The prize still waits after this 404, so the event can't confirm the claim and it stays
  // failed.
  world.faults.add({ path, status: 404, times: 1 });
  expect(await claim()).toMatchObject({ success: false });

  world.faults.add({ path, isLost: true, times: 1 });
  expect(await claim()).toMatchObject({ success: true, isExplained: true });
  expect(club.coins).toBeGreaterThan(coins);
  // The lost answer named no coins, so the client's amount must have been brought level with the
  // club's in another way.
  expect(services.User.getUser()!.coins.amount).toBe(club.coins);
  expect(toasts.at(-1)).toBe('*notification.scmp.claimSuccess');

  // The web view has sent the claim again, and the second one finds nothing left.
  expect(await claim()).toMatchObject({ success: true, isExplained: true });
});
