/*
 * Plays the player pick screen from the first look to the confirmation against a sandboxed club.
 * Before each test a club is opened with three players on offer whom it doesn't own; open then
 * asks for them through the item service and presents the screen over an empty controller. The
 * tests act through buttons and scrolling, and check the page, the toasts, the club and the user's
 * pending flag. Faults put into the sandbox stand for requests that fail or whose answer gets
 * lost.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { definitions } from '../../../sandbox/world/football/definitions.ts';
import type { Item } from '../../../sandbox/world/state/Item.ts';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { findButton, press } from '../../../test/showDetails.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { services } from '../../registries.ts';
import { statusLine } from '../../ui/base/announce.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVPlayerPicksViewController } from './QVPlayerPicksViewController.ts';

const SELECT = 'common.dialog.select';
const CONTINUE = 'common.dialog.continue';
const CONFIRM = 'common.dialog.confirm';
const CANCEL = 'playerpicks.modal.option.cancel';

let game: OpenClub;
let stack: QVNavigationController;
let toasts: string[];
let screen: QVPlayerPicksViewController;
let options: Item[];

beforeEach(async () => {
  game = await openClub();
  // Phone is the default here; the tablet test overrides it before it opens the screen.
  document.body.className = 'phone';
  toasts = hearToasts();
  // Texts become their key with a star and the arguments, as in "*common.fraction 0 1", so the
  // checks don't hang on a language.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [`*${key}`, ...args].join(' '));
  // Players already in the club are left out, so the note on ownership stays away unless a test
  // adds a copy.
  const owned = new Set(game.club.inPile(ItemPile.CLUB).map(({ definition }) => definition));
  const players = [...definitions().values()].filter((one) => one.type === ItemType.PLAYER && !owned.has(one));
  options = players.slice(0, 3).map((player) => game.world.mint.make(player, { isUntradeable: true }));
  // Set by hand, so that the tests can tell whether a confirmation clears it or leaves it.
  services.User.getUser()!.hasPlayerPicksPending = true;
});

afterEach(async () => {
  // Work still under way might reach for views that dealloc has taken down.
  await untilIdle();
  stack.dealloc();
});

const find = (selector: string) => document.querySelector<HTMLElement>(selector);
const getText = (name: string) => find(`.qv-player-picks-view .${name}`)!.textContent;
/**
 * One flag per card, in the order on offer.
 */
const getSelected = () =>
  [...document.querySelectorAll('.qv-sarvel-carousel-item-view')].map((cell) => cell.classList.contains('selected'));
/**
 * Elements can be hidden by visibility alone and still take up room; without the option
 * checkVisibility would count them as shown.
 */
const isShown = (name: string) => find(`.qv-player-picks-view .${name}`)!.checkVisibility({ visibilityProperty: true });

async function open(availablePicks = 1): Promise<void> {
  // The offer has to be in the club before the request, which reads it from there.
  game.club.picks = { available: availablePicks, options };
  const { response } = await resultOf(services.Item.requestPendingPlayerPickItemSelection());
  const below = new KXViewController();
  stack = openScreen(below);
  screen = new QVPlayerPicksViewController();
  screen.initWithPicks(response!.items, response!.availablePicks);
  below.presentViewController(screen);
  // Until the cards have come, "Continue" must not show.
  expect(findButton(CONTINUE)!.checkVisibility({ visibilityProperty: true })).toBe(false);
  await vi.waitFor(() => expect(find('.qv-sarvel-carousel-item-view')).not.toBeNull(), { interval: 5 });
}

/** Swipes until the player at that place is in front. */
async function swipeTo(index: number): Promise<void> {
  const strip = find('.item-container')!;
  // The cards are equally wide, so the place times the width of one is the offset: the player at 2
  // starts two widths in.
  strip.scrollTo({ left: index * find('.qv-sarvel-carousel-item-view')!.offsetWidth, behavior: 'instant' });
  const dots = find('.carousel-indicator-dots')!.children;
  // The screen hears of the scrolling later; the lit dot shows that it has caught up, and pressing
  // "Select" before that could take the former player.
  await vi.waitFor(() => expect(dots[index]!.className).toContain('active'), { interval: 10 });
}

test('the user keeps one of the players after a second look', async () => {
  await open();
  expect([findButton(CONTINUE)!.disabled, getText('selected-counter')]).toEqual([true, '*common.fraction 0 1']);
  await swipeTo(1);
  press(SELECT);
  expect([findButton(CONTINUE)!.disabled, getText('selected-counter')]).toEqual([false, '*common.fraction 1 1']);
  await swipeTo(0);
  // The one allowed choice is spent on the player at 1, so the one at 0 offers no "Select", and as
  // he isn't chosen, the note is missing too.
  expect([isShown('select-btn'), isShown('item-selected-description')]).toEqual([false, false]);
  press(CONTINUE);
  expect(find('.qv-player-pick-option-view .item-selected-checkmark')!.checkVisibility()).toBe(true);
  press('common.dialog.back');
  // Going back keeps the choice, and the second "Continue" has to show it again.
  expect(getSelected()).toEqual([false, true, false]);
  press(CONTINUE);
  const wanted = options[1]!.definition;
  press(CONFIRM);
  await vi.waitFor(() => expect(find('.qv-player-picks-view')).toBeNull());
  expect(game.club.inPile(ItemPile.PURCHASED).map(({ definition }) => definition)).toContain(wanted);
  expect(services.User.getUser()!.hasPlayerPicksPending).toBe(false);
  // The order counts: first the item is announced, then the pick as a whole.
  expect(toasts).toEqual(['*notification.item.added', '*notification.playerpicks.confirmSuccessful']);
});

test('with two to keep, a choice can be taken back on the card', async () => {
  await open(2);
  press(SELECT);
  expect([isShown('select-btn'), isShown('item-selected-description')]).toEqual([false, true]);
  await swipeTo(2);
  // One of two is chosen, so another may be, but "Continue" waits for the second.
  expect([isShown('select-btn'), findButton(CONTINUE)!.disabled]).toEqual([true, true]);
  press(SELECT);
  expect(findButton(CONTINUE)!.disabled).toBe(false);
  press(CANCEL);
  // The player at 2 is in front and is the one taken back; the one at 0 stays chosen, which leaves
  // one of two and locks "Continue" again.
  expect([getSelected(), isShown('select-btn')]).toEqual([[true, false, false], true]);
  expect(findButton(CONTINUE)!.disabled).toBe(true);
});

test('says who is in the club already; a loan is not the same', async () => {
  const [first, second] = options;
  game.club.add(game.world.mint.make(first!.definition), ItemPile.CLUB);
  // The second copy is on loan for 3 matches' worth of the loan setting and must not count as
  // owned.
  game.club.add(game.world.mint.make(second!.definition, { loan: 3 }), ItemPile.CLUB);
  await open();
  await vi.waitFor(() => expect(isShown('ownership-description')).toBe(true));
  // The player on offer was minted as untradeable, while the copy in the club was not.
  expect(find('.ownership-description')!.className).toContain('untradeable');
  await swipeTo(1);
  expect(isShown('ownership-description')).toBe(false);
});

test('players who could not be confirmed stay on offer', async () => {
  await open();
  // Changes the description to the one for picks left over from before; it must still be there
  // after a step forward and back.
  screen.setPendingSelectionContext();
  press(SELECT);
  press(CONTINUE);
  press('common.dialog.back');
  expect(getText('description')).toBe('*playerpicks.modal.description.pending');
  press(CONTINUE);
  game.world.faults.add({ path: '/playerpicks/item', status: 500 });
  press(CONFIRM);
  await vi.waitFor(() => expect(find('.qv-player-picks-view')).toBeNull());
  expect(toasts).toEqual(['*notification.playerpicks.confirmFailed']);
  // After a failure the flag stays set and the three players remain, so the pick can be made
  // later.
  expect([services.User.getUser()!.hasPlayerPicksPending, game.club.picks!.options.length]).toEqual([true, 3]);
});

test('who closes it hears that the players wait', async () => {
  await open();
  press('common.dialog.close');
  await vi.waitFor(() => expect(find('.qv-player-picks-view')).toBeNull());
  // Closing confirms nothing; the toast is the sole sign that the pick is still open.
  expect(toasts).toEqual(['*popup.error.playerPicks.description.collectBeforePurchase']);
});

test('a choice that was made elsewhere meanwhile is over', async () => {
  await open();
  press(SELECT);
  press(CONTINUE);
  // Takes the offer away behind the screen's back, as a choice on another device would.
  game.club.picks = undefined;
  press(CONFIRM);
  await vi.waitFor(() => expect(find('.qv-player-picks-view')).toBeNull());
  // Unlike after a failure the flag is cleared, since there is nothing left to choose.
  expect([toasts, services.User.getUser()!.hasPlayerPicksPending]).toEqual([['*notification.playerpicks.made'], false]);
});

test('a choice whose answer got lost has the new items asked for', async () => {
  await open();
  const hear = vi.fn();
  getDefaultDispatcher().addObserver(AppNotification.UNASSIGNED_ITEM_ADDED, game, hear);
  press(SELECT);
  press(CONTINUE);
  // The fault strikes once, so what is asked after the lost answer gets through.
  game.world.faults.add({ path: '/playerpicks/item', isLost: true, times: 1 });
  press(CONFIRM);
  await vi.waitFor(() => expect(find('.qv-player-picks-view')).toBeNull());
  // The toast for the item itself is missing, as its data never came; the notification makes
  // others fetch it instead.
  expect(toasts).toEqual(['*notification.playerpicks.confirmSuccessful']);
  expect(hear).toHaveBeenCalledOnce();
});

test('on tablets arrows lead to the cards at both sides', async () => {
  document.body.className = 'landscape';
  await open();
  const getArrows = () => ['tapLeft', 'tapRight'].filter(isShown);
  // At the first card there is nothing to the left, in the middle both arrows show, and at the
  // last one just the left.
  await vi.waitFor(() => expect(getArrows()).toEqual(['tapRight']));
  tap(find('.tapRight')!);
  await vi.waitFor(() => expect(getArrows()).toEqual(['tapLeft', 'tapRight']));
  await swipeTo(2);
  expect(getArrows()).toEqual(['tapLeft']);

  const getCard = () => find('.qv-sarvel-carousel-item-view.active [role=img]')!.ariaLabel;
  // Hides the imported press within this test: it sends a bare mouse event to the left arrow.
  const press = (type: string) => find('.tapLeft')!.dispatchEvent(new MouseEvent(type, { bubbles: true }));
  ['mousedown', 'mouseup', 'click'].forEach(press); // as screen readers do
  await vi.waitFor(() => expect(getArrows()).toEqual(['tapLeft', 'tapRight']));
  // The new card must be announced by a name found in its label. The fallback is needed because an
  // empty text is contained in any label and would pass.
  await vi.waitFor(() => expect(getCard()).toContain(statusLine.textContent || 'no name'));
  find('.tapLeft')!.click(); // as keys do
  // This click leads from the card at 1 to the first one, where the left arrow goes away; the
  // focus must move to the strip instead of getting lost.
  await vi.waitFor(() => expect(document.activeElement).toBe(find('.item-container')));
});
