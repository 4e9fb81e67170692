/*
 * Drives the screen for sets and single things by tapping what it renders, against a test club.
 * Both the club's purchased pile and the app's own list of unassigned items are emptied before
 * each test, because nothing is sold while items wait there. Localization gives back the key
 * followed by its arguments, so expectations compare keys and not translated texts.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { openScreen, untilIdle } from '../../../test/openScreen.ts';
import { answerDialogs } from '../../../test/showDetails.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVStoreItemViewController } from './QVStoreItemViewController.ts';

const SETS = 5;
const SINGLES = 6;

let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  for (const item of game.club.inPile(ItemPile.PURCHASED)) game.club.remove(item);
  repositories.Item.setUnassignedItems([]);
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
  document.body.className = 'phone';
  gPopupClickShield.init();
});

afterEach(() => stack.dealloc());

const find = (selector: string) => document.querySelector<HTMLElement>(selector);
const untilShown = (selector: string) => vi.waitFor(() => expect(find(selector)).not.toBeNull(), { interval: 5 });

async function open(category?: number): Promise<void> {
  stack = openScreen(new QVStoreItemViewController(category));
  await untilShown('.store-article');
  await untilIdle();
}

test.each([
  [SETS, 'store.confirmation.questionTitleBundle', 3],
  [SINGLES, 'store.confirmation.questionTitleItem', 1],
])('what category %i sells is bought after "%s"', async (category, question, count) => {
  await open(category);
  // Has to stand before the tap: the purchase waits for an answer to its question, and the titles
  // of the questions asked collect in this list.
  const questions = answerDialogs(true);
  tap(find('.store-article .points')!);
  await untilShown('.qv-pack-animation-view');
  // A set brings 3 items and a single thing 1, and exactly one question may have been asked for
  // either.
  expect([questions, game.club.inPile(ItemPile.PURCHASED).length]).toEqual([[question], count]);
});

test('a set tells its story and what is in it', async () => {
  await open();
  // No category was named, so the first one is shown. Categories of sets come before those of
  // single things, hence 5 and not 6.
  expect(find('.k-tab.selected')!.textContent).toBe(`extended.store.category${SETS}`);
  tap(find('.story-btn')!);
  await untilShown('.qv-store-bundle-details-modal-view');
  expect(find('.store-modal h2')!.textContent).toBe('VOQ_STORE_BUNDLE_901_NAME');
  tap(find('.store-modal .exit-btn')!);
  await vi.waitFor(() => expect(find('.store-modal')).toBeNull());
  tap(find('.reveal-btn')!);
  await vi.waitFor(() => expect(document.querySelectorAll('.store-modal .listVOQItem')).toHaveLength(3));
  expect(find('.store-modal footer')!.checkVisibility()).toBe(false);
});
