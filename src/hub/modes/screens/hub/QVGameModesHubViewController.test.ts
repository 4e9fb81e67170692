/*
 * Drives the hub screen by taps and reads the result from the page, the popups and the toasts.
 * Every test first runs open(), which waits until all modes have been asked. What the world
 * answers is changed through settings before that, or through faults before or after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../../test/openScreen.ts';
import { services } from '../../../../registries.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../../../ui/navigation/QVNavigationController.ts';
import { QVGameModesHubViewController } from './QVGameModesHubViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;
let toasts: string[];

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  // Texts turn into their keys, so that popup titles and toasts can be compared without any
  // language.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
  toasts = hearToasts();
});

afterEach(() => {
  gPopupClickShield.reset();
  stack.dealloc();
});

const find = (mode: string): HTMLElement => document.querySelector(`.qv-game-mode-tile-view--${mode}`)!;
const readPopup = (): string | undefined => document.querySelector('.form-modal h1')?.textContent;
/**
 * Tries the check every 5 ms until it stops throwing, because claims and reloads run on after the
 * tap that began them.
 */
const settle = (check: () => void): Promise<void> => vi.waitFor(check, { interval: 5 });
/**
 * A request is kept as method and path, as in 'GET /social/hub', hence the comparison of the end.
 */
const sentTo = (path: string): number => game.sent.filter((request) => request.endsWith(path)).length;

/** What each tile says; nothing for one that doesn't show. */
function readTiles(): object {
  // Hidden goes before disabled, and disabled before rewards.
  const describe = (mode: string): string | undefined => {
    const tile = find(mode);
    if (tile.style.display === 'none') return undefined;
    if (tile.classList.contains('disabled')) return 'disabled';
    return tile.classList.contains('has-unclaimed-rewards') ? 'rewards' : 'open';
  };
  const modes = ['champions', 'vorthal', 'rivals', 'social'];
  return Object.fromEntries(modes.map((mode) => [mode, describe(mode)]));
}

async function open(): Promise<void> {
  stack = openScreen(new QVGameModesHubViewController());
  // Rivals and champions are still hidden here; toEqual passes over their undefined values.
  expect(readTiles()).toEqual({ vorthal: 'disabled', social: 'disabled' });
  await untilIdle();
  // The social hub is asked last, so once this request is out the three modes before it have been
  // dealt with.
  await settle(() => expect(sentTo('/social/hub')).toBe(1));
  await untilIdle();
}

test('pays what each mode owes, and lets go of the modes that owe nothing more', async () => {
  await open();
  await settle(() =>
    expect(readTiles()).toEqual({ champions: 'rewards', vorthal: 'rewards', rivals: 'rewards', social: 'open' }),
  );

  const close = async (): Promise<void> => {
    await untilIdle();
    tap(document.querySelector('.form-modal .primary')!);
    await settle(() => expect(readPopup()).toBeUndefined());
  };
  tap(find('champions'));
  await settle(() => expect(readPopup()).toBe('champions.rewards.title'));
  await settle(() => expect(readTiles()).toMatchObject({ champions: undefined }));
  await close();
  tap(find('vorthal'));
  await settle(() => expect(readPopup()).toBe('vorthal.rewards.title'));
  await settle(() => expect(readTiles()).toMatchObject({ vorthal: 'open' }));
  await close();

  // Nothing is left to claim, so the same tap now opens the screen of the mode.
  tap(find('vorthal'));
  await settle(() => expect(document.querySelectorAll('.qv-vorthal-mode-view .qv-tier-view')).toHaveLength(16));
});

test('a mode that is switched off is no failure, and a reward that was claimed elsewhere is gone', async () => {
  for (const name of ['enableVOQChamps2', 'enableSocialMode']) game.world.settings.set(name, 0);
  await open();
  await settle(() => expect(readTiles()).toEqual({ vorthal: 'rewards', rivals: 'rewards', social: 'disabled' }));
  expect(toasts).toEqual([]);

  // The first fault empties the offer. The second makes the reload that follows report no weekly
  // prize, and that hides the tile.
  game.world.faults.add({ path: '/prizeDetails', status: 200, body: '{"prizes":{"prizeTiers":[]}}' });
  game.world.faults.add({ path: '/rivals/v2/user/hub', fields: { user: { weeklyPrizeAvailable: false } } });
  tap(find('rivals'));
  await settle(() => expect(readTiles()).toEqual({ vorthal: 'rewards', social: 'disabled' }));
  expect(toasts).toEqual(['notification.modes.alreadyClaimed']);
});

test('a mode that fails leaves the others alone', async () => {
  for (const path of ['/champs2/user/hub', '/vrtm/user/hub', '/social/hub']) {
    game.world.faults.add({ path, status: 409 });
  }
  await open();
  // The toasts come in loading order. Rivals, third in that order, loads well and adds none.
  await settle(() => expect(toasts).toEqual(['champions.loaderror', 'vorthal.loaderror', 'socials.loaderror']));
  expect(readTiles()).toEqual({ vorthal: 'disabled', rivals: 'rewards', social: 'disabled' });

  game.world.faults.add({ path: '/rivals/v2/weekly/reward', status: 409 });
  tap(find('rivals'));
  await settle(() => expect(readPopup()).toBe('rivals.rewards.weeklyclaimedtitle'));
});
