/*
 * Drives the split screen in a browser at a landscape tablet size and checks by visibility which
 * pane is on view. `open` builds the screen for an evolution by its name and leaves its stack in
 * `stack`, which the teardown releases, so a test has to call `open` before it ends.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { openEvolution } from '../../../test/openEvolution.ts';
import { openScreen, untilIdle } from '../../../test/openScreen.ts';
import { press } from '../../../test/showDetails.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVAcademySplitViewController } from './QVAcademySplitViewController.ts';

let stack: QVNavigationController;

beforeEach(async () => {
  await page.viewport(1180, 820);
  await openClub();
  document.body.className = 'landscape';
});

afterEach(async () => {
  // Pending work is let run out before the stack is released, so that nothing still under way
  // meets a screen that is gone.
  await untilIdle();
  await resultOf(services.User.requestCurrencies()); // as the app does after each entry, without waiting
  stack.dealloc();
  await page.viewport(390, 844);
});

async function open(name: string): Promise<void> {
  const { viewModel } = await openEvolution(name);
  const split = new QVAcademySplitViewController(viewModel);
  split.init();
  stack = openScreen(split);
}

/**
 * An element that is absent gives undefined and a hidden one gives false; comparing with true
 * makes both count as not shown.
 */
const isShown = (selector: string): boolean => document.querySelector(selector)?.checkVisibility() === true;
/**
 * The pane passes from the form to a list of results, so either of them means that the search is
 * there.
 */
const isSearchShown = (): boolean => isShown('.qv-academy-club-search-view') || isShown('.paginated-item-list');

test('has the search beside an evolution until there is a player in it', async () => {
  await open('First contract');
  expect(isSearchShown()).toBe(true);
  tap(document.querySelector('.qv-academy-club-search-view .primary')!);
  tap(await vi.waitUntil(() => document.querySelector('.btnAction.add:not([disabled])')));
  await vi.waitFor(() => press('IWL_academy.slot.btn.confirmplayer'));
  // The press before this only brings up a question. The player is not in yet, so the search has
  // to stay until the popup's own button is tapped.
  expect(isSearchShown()).toBe(true);
  await vi.waitFor(() => tap(document.querySelector('.qv-action-confirmation-popup-view .primary')!));
  await vi.waitFor(() => expect(isSearchShown()).toBe(false));
  expect(isShown('.qv-academy-slot-item-details-view')).toBe(true);
});

test('goes when the user has cancelled the evolution', async () => {
  await open('Sprint week');
  // This evolution has a player from the start, so the search is hidden as soon as the screen
  // appears, without a slotting event.
  expect(isSearchShown()).toBe(false);
  press('academy.slot.btn.cancelTimed');
  await vi.waitFor(() => press('timeEvolution.cancelPopup.confirm'));
  await vi.waitFor(() => expect(isShown('.qv-academy-slot-item-details-view')).toBe(false));
});
