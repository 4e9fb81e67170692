/*
 * Runs the screen in a sandbox world and reads the user's standing as the position of the
 * `obtained` element among the tiers. The first reload gets an error and must leave both the
 * standing and the screen as they were. The second one gets a better level and must move the mark.
 */
import { expect, test, vi } from 'vitest';
import { tap } from '../../../../../test/Finger.ts';
import { openClub } from '../../../../../test/openClub.ts';
import { openScreen, untilIdle } from '../../../../../test/openScreen.ts';
import { outdateData } from '../../../../app/outdateData.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import { QVVorthalViewController } from './QVVorthalViewController.ts';

test('after a return it shows what was played meanwhile, and keeps what is there without an answer', async () => {
  const { world } = await openClub();
  const path = '/vrtm/user/hub';
  const screen = new QVVorthalViewController();
  const stack = openScreen(screen);
  const getReached = (): number =>
    Array.from(document.querySelectorAll('.qv-vorthal-mode-view--tiers > *')).findIndex((tier) =>
      tier.classList.contains('obtained'),
    );
  await vi.waitFor(() => expect(getReached()).toBeGreaterThan(0));
  await untilIdle();
  const reached = getReached();

  world.faults.add({ path, status: 409, times: 1 });
  outdateData(); // the app does so first
  await screen.loadAnew();
  expect([getReached(), stack.getCurrentController()]).toEqual([reached, screen]);
  // The popup needs the event in the view model, so it opens only if the failed reload has kept
  // that event as well as the picture on the screen.
  tap(document.querySelector('.obtained .info-btn')!);
  await vi.waitFor(() => expect(document.querySelector('.qv-reward-selection-modal')).not.toBeNull());
  gPopupClickShield.reset();

  // Level 1 is the highest tier, so the mark has to move towards the end of the list.
  world.faults.add({ path, fields: { userTierLevel: 1 } });
  await screen.loadAnew();
  expect(getReached()).toBeGreaterThan(reached); // the highest comes last
  await untilIdle();
  stack.dealloc();
});
