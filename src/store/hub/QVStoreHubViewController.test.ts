/*
 * Opens the hub in a whole client with a simulated backend and checks which tiles can be seen.
 * Each case changes the world or a service first and then opens the screen, because the hub asks
 * as it appears. Answers arrive at their own pace, so the checks wait instead of looking once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVStoreHubViewController } from './QVStoreHubViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;
let toasts: string[];

beforeEach(async () => {
  game = await openClub();
  // Texts become their keys, so the tests can look for store.disabled and the like.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
  document.body.className = 'phone';
  gPopupClickShield.init();
  toasts = hearToasts();
});

afterEach(() => stack.dealloc());

const getTile = (name: string) => document.querySelector<HTMLElement>(`.${name}`)!;
const tiles = [
  'qv-unassigned-tile-view',
  'packs-tile',
  'items-tile',
  'points-tile',
  'web-redirect-tile',
  'disabled-tile',
];
/**
 * In the order of tiles, not of the screen, so expected lists must keep it too.
 */
const getShown = () => tiles.filter((name) => getTile(name).checkVisibility());

async function open(): Promise<void> {
  stack = openScreen(new QVStoreHubViewController());
  await untilIdle();
  // The tiles start hidden; one in sight means that the hub has something to show.
  await vi.waitFor(() => expect(getShown()).not.toEqual([]));
}

const [UNASSIGNED, PACKS, ITEMS, POINTS, WEB, DISABLED] = tiles;

test.each<readonly [situation: string, prepare: () => void, shown: readonly (string | undefined)[], toast: string]>([
  ['everything is for sale', () => {}, [UNASSIGNED, PACKS, ITEMS, POINTS], ''],
  ['nothing is for sale', () => services.Store.setStoreEnabled(false), [DISABLED], ''],
  [
    'the catalogue does not come',
    () => game.world.faults.add({ path: '/store/', status: 418 }),
    [UNASSIGNED, DISABLED],
    '',
  ],
  [
    'coins are switched off',
    () => services.Store.setCoinsEnabled(false),
    [UNASSIGNED, PACKS, ITEMS, POINTS],
    'notification.store.coinsDisabled',
  ],
  [
    'points are for sale on the web',
    () => void Object.assign(services.User.getUser()!, { country: 'US' }),
    [UNASSIGNED, PACKS, ITEMS, WEB],
    '',
  ],
])('when %s, the hub leads there', async (_situation, prepare, shown, toast) => {
  // With the store off, no request goes out, not even for the unassigned items, so that tile stays
  // away; when just the catalogue fails, it shows.
  prepare();
  await open();
  await vi.waitFor(() => expect([getShown(), toasts]).toEqual([shown, toast ? [toast] : []]));
  expect(document.querySelector('.k-ghosts')).toBeNull();
});

test('a store that does not answer can be asked again; only one that says so is closed', async () => {
  // Fails once, so the retry gets an answer.
  game.world.faults.add({ path: '/store/purchaseGroup', status: 503, times: 1 });
  await open();
  await vi.waitFor(() => expect(getTile('disabled-tile').textContent).toContain('store.unanswered'));
  tap(getTile('disabled-tile'));
  await vi.waitFor(() => expect(getShown()).toEqual([UNASSIGNED, PACKS, ITEMS, POINTS]));
  // Now the world itself says that the store is closed: the tile must lock and no longer offer a
  // retry.
  game.world.settings.set('storeEnabled', 0);
  stack.getCurrentController()!.loadAnew();
  await vi.waitFor(() => expect(getTile('disabled-tile').textContent).toContain('store.disabled'));
  expect(getTile('disabled-tile').ariaDisabled).toBe('true');
});

test('each visit asks anew, and leads to the new items once', async () => {
  game.world.faults.add({ path: '/store/purchaseGroup', status: 418, times: 1 });
  await open();
  await vi.waitFor(() => expect(getShown()).toEqual([UNASSIGNED, DISABLED]));
  const unassigned = getTile('qv-unassigned-tile-view');
  // All three come before any answer can, as nothing is awaited between them.
  for (let taps = 0; taps < 3; taps += 1) tap(unassigned);
  await vi.waitFor(() => expect(document.querySelectorAll('.qv-unassigned-items-view .listVOQItem')).toHaveLength(4));
  // Going back makes the hub appear again, which loads anew; the fault was good for one request.
  stack.popViewController();
  await vi.waitFor(() => expect(getShown()).toEqual([UNASSIGNED, PACKS, ITEMS, POINTS]));
  expect(getTile('packs-tile').classList).toContain('highlight');
});
