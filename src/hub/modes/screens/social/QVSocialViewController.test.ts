/*
 * Runs the event screen against a simulated club and checks which event tiles can be seen as time
 * passes. Time moves in two ways here: a spy on Date.now shifts what the page takes for now, while
 * world.clock shifts the simulated server. The first test calls the view and loadAnew itself, the
 * second leaves the work to the screen's own countdown and counts the requests.
 */
import { expect, test, vi } from 'vitest';
import { openClub } from '../../../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../../test/openScreen.ts';
import { outdateData } from '../../../../app/outdateData.ts';
import { QVSocialViewController } from './QVSocialViewController.ts';

/**
 * In seconds, as world.clock.advance takes them; Date.now needs them times 1000.
 */
const DAY = 86400;
const all = ['Four in the rain', 'Sea air', 'Open gate'];

const getShown = () =>
  Array.from(document.querySelectorAll('.qv-social-event-tile-view'))
    .filter((tile) => tile.checkVisibility())
    .map((tile) => tile.querySelector('h2')!.textContent);

test('events go when they end, and a return brings the new ones', async () => {
  const { world } = await openClub();
  const screen = new QVSocialViewController();
  const stack = openScreen(screen);
  await vi.waitFor(() => expect(getShown()).toEqual(all));
  await untilIdle();

  // The later time holds for one call of showTimeLeft, so the requests below run at the real time
  // again.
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

test('after the last event the next ones are asked for once, and without any the user goes back', async () => {
  const { world, sent } = await openClub();
  const toasts = hearToasts();
  // Taken before the spy is set, since the mock calls the real function.
  const { now } = Date;
  let later = 0;
  vi.spyOn(Date, 'now').mockImplementation(() => now() + later);
  // Rounding up adds less than a second, so 61 seconds later all three have ended: at 1000.2 the
  // end is 1061 and the later time 1061.2.
  const last = { endTime: Math.ceil(now() / 1000) + 60 };
  world.faults.add({ path: '/social/hub', fields: { eventList: { 0: last, 1: last, 2: last } }, times: 1 });
  const screen = new QVSocialViewController();
  const stack = openScreen(screen);
  await vi.waitFor(() => expect(getShown()).toEqual(all));

  later = 61_000;
  await vi.waitFor(() => expect([sent.length, getShown()]).toEqual([2, all]));
  later = 9 * DAY * 1000;
  await vi.waitFor(() => expect(stack.getCurrentController()).not.toBe(screen));
  expect([sent.length, toasts]).toEqual([3, ['*social.loaderror']]);
  stack.dealloc();
});
