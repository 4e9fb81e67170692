/*
 * Follows links with a real navigation stack and looks at which screen ends up on top, which
 * toasts were heard and which requests went out. Each test gets a new club, stack and controller
 * in the phone layout, so the split screens stay out of it. Faults added to the club's world make
 * chosen paths fail.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { RedirectId } from '../../core/links/RedirectId.ts';
import { controllers, services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVGoToLinkController } from './QVGoToLinkController.ts';

const { TRADING_ENABLED, ZDC_ENABLED } = QVServerSettingsRepository.KEY;
const { ACADEMY, AUCTION_SEARCH, CLUB, NONE, SQUAD, TOTW, TRADE_PILE, UNASSIGNED, WATCH_LIST, ZDC } = RedirectId;

let game: OpenClub;
let stack: QVNavigationController;
let links: QVGoToLinkController;
let toasts: string[];

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  toasts = hearToasts();
  stack = openScreen(new KXViewController());
  links = new QVGoToLinkController();
  links.initWithNavigationController(stack);
});

afterEach(() => {
  links.dealloc();
  stack.dealloc();
});

/**
 * For links that the controller knows, as the answer has to be true. Some screens come only after
 * a request, hence the wait until nothing is under way.
 */
async function follow(link: string): Promise<void> {
  expect(links.attemptNavigation(link)).toBe(true);
  await untilIdle();
}

test.each([
  [CLUB, 'QVClubHubViewController'],
  [AUCTION_SEARCH, 'QVMarketSearchFiltersViewController'],
  [TRADE_PILE, 'QVTransferListViewController'],
  [WATCH_LIST, 'QVWatchListViewController'],
  [SQUAD, 'QVSquadOverviewViewController'],
  [UNASSIGNED, 'QVUnassignedItemsViewController'],
] as const)('%s opens its screen', async (link, screen) => {
  await follow(link);
  expect(stack.getCurrentController()).toBeInstanceOf(controllers[screen]);
});

// The word 'constructor' would be found on a plain object, but not in a Map that has no such key.
// The category '3' is refused because it is text and not a number, and 'coins' is no type of the
// store. The Set folds the five answers into a single false.
test('what names no place in the app opens nothing', () => {
  const before = stack.getCurrentController();
  const answers = [NONE, 'gotonowhere', 'constructor'].map((link) => links.attemptNavigation(link));
  answers.push(links.attemptObjectivesNavigation('3'), links.attemptStoreNavigation('coins', 1));
  expect([new Set(answers), stack.getCurrentController()]).toEqual([new Set([false]), before]);
});

test.each([AUCTION_SEARCH, WATCH_LIST])(
  'without access to the market, %s leads to what is left of it',
  async (link) => {
    services.Configuration.setFeatureEnabled(TRADING_ENABLED, false);
    await follow(link);
    expect(stack.getCurrentController()).toBeInstanceOf(controllers.QVTransfersHubViewController);
  },
);

test('challenges that turn out to be closed are not asked for again', async () => {
  const before = stack.getCurrentController();
  game.world.faults.add({ path: '/sbs', status: BrixErrorCode.SERVICE_IS_DISABLED, times: 2 });
  await follow(ZDC);
  // Emptied between the two visits, so that an empty list at the end proves that the second one
  // stopped at the setting and sent nothing.
  game.sent.length = 0;
  await follow(ZDC);
  expect(toasts).toEqual(['*zdc.notification.disabled', '*zdc.notification.disabled']);
  expect([game.sent, services.Configuration.checkFeatureEnabled(ZDC_ENABLED)]).toEqual([[], false]);
  expect(stack.getCurrentController()).toBe(before);
});

test('the team of the week comes with its players', async () => {
  const shown: QVSquadEntity[] = [];
  // The link controller reads the registry when the link is followed, so a class put here
  // beforehand is the one that opens.
  controllers.QVTOTWSquadOverviewViewController = class extends KXViewController {
    initWithSquad(squad: QVSquadEntity): void {
      shown.push(squad);
    }
  };
  links.attemptNavigation(TOTW);
  // A single true means that one squad was shown and that its players were there by then.
  await vi.waitFor(() => expect(shown.map((squad) => squad.isSquadFull())).toEqual([true]));
});

test.each([
  [SQUAD, '/squad', '*notification.squad.failedToLoad'],
  [TOTW, '/featuredsquad', '*notification.TOTW.loadfail'],
  [ZDC, '/sbs', '*notification.zdcSets.failedToLoad'],
])('%s says when it cannot be loaded', async (link, path, message) => {
  const before = stack.getCurrentController();
  game.world.faults.add({ path, status: 409 });
  // Without squads kept from earlier, the request has to go out and meets the fault.
  services.Squad.resetSquadsCache();
  links.attemptNavigation(link);
  await vi.waitFor(() => expect(toasts).toEqual([message]));
  expect(stack.getCurrentController()).toBe(before);
});

test('new items that cannot be loaded are asked for again by their screen', async () => {
  // The one fault is used up by the link controller's own request. The screen then opens with an
  // empty list, and a row can show only after the screen has asked again.
  game.world.faults.add({ path: '/purchased/items', status: 409, times: 1 });
  await follow(UNASSIGNED);
  await vi.waitFor(() => expect(document.querySelector('.listVOQItem')).not.toBeNull());
});

test('the evolutions say when there is nowhere to open them', () => {
  // Never gets a stack. The link is still known, so the answer is true, and the failure shows only
  // as a toast.
  const lost = new QVGoToLinkController();
  expect([lost.attemptNavigation(ACADEMY), toasts]).toEqual([true, ['*academy.hub.unexpectederror']]);
});
