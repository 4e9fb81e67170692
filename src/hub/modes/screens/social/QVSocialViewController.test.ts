import { expect, test, vi } from 'vitest';
import { openClub } from '../../../../../test/openClub.ts';
import { openScreen, untilIdle } from '../../../../../test/openScreen.ts';
import { outdateData } from '../../../../app/outdateData.ts';
import { QVSocialViewController } from './QVSocialViewController.ts';

const DAY = 86400;

test('events go when they end, and a return brings the new ones', async () => {
  const { world } = await openClub();
  const screen = new QVSocialViewController();
  const stack = openScreen(screen);
  const getShown = () =>
    Array.from(document.querySelectorAll('.qv-social-event-tile-view'))
      .filter((tile) => tile.checkVisibility())
      .map((tile) => tile.querySelector('h2')!.textContent);
  const all = ['Four in the rain', 'Sea air', 'Open gate'];
  await vi.waitFor(() => expect(getShown()).toEqual(all));
  await untilIdle();

  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 3 * DAY * 1000);
  screen.getView().showTimeLeft();
  now.mockRestore();
  expect(getShown()).toEqual(['Sea air']);

  world.faults.add({ path: '/social/hub', status: 500, times: 1 });
  outdateData(); // the app does so first
  await screen.loadAnew();
  expect([getShown(), stack.getCurrentController()]).toEqual([['Sea air'], screen]);

  world.clock.advance(6 * DAY);
  await screen.loadAnew();
  expect(getShown()).toEqual(all);
  stack.dealloc();
});
