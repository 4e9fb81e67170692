/*
 * Opens the club's hub on a fake game world and checks its counts, where its tiles lead, and what
 * is left when features are off or requests fail. Each test first changes the world and then opens
 * the screen, because the hub starts loading as soon as it appears. Counts arrive later, so most
 * checks wait for them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVClubHubViewController } from './QVClubHubViewController.ts';

const { STORAGE_PILE_ENABLED, UNDO_DISCARD_ENABLED } = QVServerSettingsRepository.KEY;

let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  // Texts come back as their key followed by the arguments, so a count can be checked as
  // 'tile.label.itemsCount 200' in any language.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
});

afterEach(() => stack.dealloc());

const getTile = (name: string): HTMLElement => document.querySelector<HTMLElement>(`.${name}`)!;
/**
 * Undefined means that the tile has no label at all, which is different from a count of 0.
 */
const getCount = (name: string): string | undefined => getTile(name).querySelector('.qv-label-view')?.textContent;

/**
 * Left out of beforeEach so that a test can take items away or add faults before anything is
 * loaded.
 */
async function open(): Promise<void> {
  stack = openScreen(new QVClubHubViewController());
  await untilIdle();
}

test('counts what the club has, of consumables every copy, and leads to each kind of which there are some', async () => {
  const inClub = game.club.inPile(ItemPile.CLUB);
  const ofType = (type: ItemType) => inClub.filter(({ definition }) => definition.type === type);
  // The first manager stays, which makes the expected staff count 1. All healing items go, so what
  // remains for the consumables tile is the training items.
  for (const item of [...ofType(ItemType.MANAGER).slice(1), ...ofType(ItemType.HEALTH)]) game.club.remove(item);
  await open();
  await vi.waitFor(() =>
    expect(['players-tile', 'staff-tile', 'consumables-tile'].map(getCount)).toEqual([
      'tile.label.itemsCount 200',
      'tile.label.itemsCount 1',
      `tile.label.itemsCount ${ofType(ItemType.TRAINING).length}`,
    ]),
  );
  tap(getTile('consumables-tile'));
  await untilIdle();
  expect(getCount('healing-tile')).toBe('tile.label.itemsCount 0');
  // With a count of 0 this tap must lead nowhere, so the tile is still on the screen afterwards.
  tap(getTile('healing-tile'));
  expect(getTile('healing-tile').checkVisibility()).toBe(true);
  tap(getTile('chemistry-tile'));
  await untilIdle();
  expect(document.querySelectorAll('.listVOQItem').length).toBeGreaterThan(0);
});

test('whoever comes back finds consumables that were used up on a console counted no more', async () => {
  await open();
  tap(getTile('consumables-tile'));
  // Waits for a count that isn't 0, so that the 0 at the end can come from nothing but the second
  // load.
  await vi.waitFor(() => expect(getCount('healing-tile')).toMatch(/[1-9]/));
  for (const item of game.club.inPile(ItemPile.CLUB)) {
    if (item.definition.type === ItemType.HEALTH) game.club.remove(item);
  }
  // What the repository holds of the club is marked as outdated before the screen on top of the
  // stack is told to load again.
  repositories.Item.getClub().outdate();
  stack.getCurrentController()!.loadAnew();
  await vi.waitFor(() => expect(getCount('healing-tile')).toBe('tile.label.itemsCount 0'));
});

test('shows only what is open, and no numbers that it does not know', async () => {
  for (const key of [STORAGE_PILE_ENABLED, UNDO_DISCARD_ENABLED]) services.Configuration.setFeatureEnabled(key, false);
  // The counts of players and staff and the check of the stadium are both made to fail.
  for (const path of ['/club', '/stadium']) game.world.faults.add({ path, status: 409 });
  const toasts = hearToasts();
  await open();
  // The customize tile is disabled once the stadium's failure has come in, which shows that the
  // screen has dealt with it.
  await vi.waitFor(() => expect(getTile('qv-tile-hub-customize').classList).toContain('disabled'));
  const names = ['zdc-storage-tile', 'qv-tile-hub-undo', 'players-tile'];
  expect(names.map((name) => getTile(name).checkVisibility())).toEqual([false, false, true]);
  // A count that fails in the background leaves the tile without a label and shows no message.
  expect([getCount('players-tile'), toasts]).toEqual([undefined, []]);
  tap(getTile('consumables-tile'));
  // The same kind of failure is announced when the user has tapped the tile and is waiting for the
  // list.
  await vi.waitFor(() => expect(toasts).toEqual(['notification.error.loadConsumables']));
});
