/*
 * Opens the transfers hub as a club's user would see it and checks which tiles can be opened and
 * what they count. Each test prepares the game world, the user or the configuration first and only
 * then calls `open`, because the screen reads them as it appears. The stack that `open` creates is
 * shared with the clean-up after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { TradeAccessLevel } from '../../backend/wire/personas.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVTransferListViewController } from '../transferlist/QVTransferListViewController.ts';
import { QVTransfersHubViewController } from './QVTransfersHubViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  // Makes the screen pick its phone controllers, which the test of the way back expects.
  document.body.className = 'phone';
});

afterEach(() => stack.dealloc());

/**
 * Hidden tiles are left out, so the number of tiles tells whether the advice is shown.
 */
const getTiles = (): HTMLElement[] =>
  Array.from(document.querySelectorAll<HTMLElement>('.TransfersHub .tile')).filter((tile) => tile.checkVisibility());
/** The tiles that open something, by what they lead to. */
const getOpenTiles = (): string[] =>
  getTiles()
    .filter((tile) => !tile.matches('.disabled'))
    .flatMap((tile) => /qv-tile-transfer-(\w+)/.exec(tile.className)?.[1] ?? []);
/**
 * Gives the total first, then the active and the finished count.
 */
const getCounts = (name: string): string[] =>
  Array.from(
    document.querySelectorAll(`.qv-tile-transfer-${name} :is(.total-transfers-data, .value)`),
    ({ textContent }) => textContent,
  );

async function open(): Promise<void> {
  stack = openScreen(new QVTransfersHubViewController());
  await untilIdle();
}

test('tells what is going on, and again when the user comes back', async () => {
  // Makes each text its key followed by its arguments, so the numbers passed to a label can be
  // read from the page.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
  const { personaId } = game.club;
  const watched = game.world.market.all().filter(({ watchers }) => watchers.has(personaId));
  const [winning, outbid] = watched;
  // The persona has bid on both, but only the first names it as the current bidder; the second
  // therefore counts as outbid. The remaining five watched auctions appear in the total alone,
  // hence 7, 1 and 1.
  for (const auction of [winning!, outbid!]) auction.bidders.add(personaId);
  Object.assign(winning!, { bidder: personaId, currentBid: winning!.startingBid });
  await open();
  expect([getCounts('list'), getCounts('targets')]).toEqual([
    ['tile.label.itemsCount 9', '3', '2'],
    ['tile.label.itemsCount 7', '1', '1'],
  ]);
  tap(document.querySelector('.qv-tile-transfer-list')!);
  expect(stack.getCurrentController()).toBeInstanceOf(QVTransferListViewController);
  // Leaves the winning auction as the only one watched, so the counts must fall to 1, 1 and 0.
  for (const { watchers } of watched.slice(1)) watchers.delete(personaId);
  // Makes sure that the targets are requested again instead of being answered from what was loaded
  // before.
  repositories.Item.setDirty(ItemPile.INBOX);
  stack.popViewController();
  // The tile keeps its old numbers while the new ones are on their way, so the check is repeated
  // until they arrive.
  await vi.waitFor(() => expect(getCounts('targets')).toEqual(['tile.label.itemsCount 1', '1', '0']));
});

test.each<[level: TradeAccessLevel, reason: string, overlay: string, hasAdvice: boolean]>([
  [TradeAccessLevel.NONE, 'transfersUnlockAccess', 'locked', true],
  [TradeAccessLevel.MAINTENANCE, 'transfersMaintenance', 'maintenance', false],
  [TradeAccessLevel.BANNED, 'transfersBlacklisted', 'locked', false],
  [TradeAccessLevel.CONSOLE_ONLY, 'transfersGreylisted', 'locked', false],
])('without access to the market (%s) only the transfer list opens', async (level, reason, overlay, hasAdvice) => {
  services.User.getUser()!.tradeAccess = level;
  await open();
  const market = document.querySelector('.qv-tile-transfer-market')!;
  // Three tiles are there in any case; the advice makes the fourth.
  expect([getOpenTiles(), getTiles().length]).toEqual([['list'], hasAdvice ? 4 : 3]);
  expect(market.textContent).toContain(`*tile.disabled.${reason}`);
  expect(market.querySelector(`.${overlay}`)).not.toBeNull();
});

test.each([
  ['tradingEnabled', false, ['list']],
  ['enablePlatformSplitForTransferMarket', true, ['list', 'targets']],
])('with %s %s, %j can be opened', async (setting, isOn, tiles) => {
  services.Configuration.setFeatureEnabled(setting, isOn);
  await open();
  expect(getOpenTiles()).toEqual(tiles);
  // The counts are hidden by the `visibility` property, which `checkVisibility` ignores unless
  // asked to look at it.
  expect(
    document.querySelector('.qv-tile-transfer-targets .value')!.checkVisibility({ visibilityProperty: true }),
  ).toBe(false);
  // With the market closed in either way, the targets aren't even requested.
  expect(game.sent.some((request) => request.endsWith('/watchlist'))).toBe(false);
});

test('a transfer list that cannot be loaded stays closed until it can', async () => {
  const toasts = hearToasts();
  game.world.faults.add({ path: '/tradepile', status: 409, times: 1 });
  // Forces a request on opening; without one the fault would never be met.
  repositories.Item.setDirty(ItemPile.TRANSFER);
  await open();
  expect([toasts, getOpenTiles()]).toEqual([['*tradepile.unavailable'], ['market', 'targets']]);
});
