/*
 * Drives the details screen of an evolution against a simulated club: taps go to elements in the
 * document, requests go to a world that keeps balances and evolutions and can be told to fail. A
 * test picks an evolution by name, may try a player in it, and opens the screen through show,
 * which forgets the requests sent until then. The expectations read the page, the toasts, the slot
 * and what the world received. As popups and answers arrive later than the taps, the helpers wait
 * for them, and afterEach lets open work finish before it takes the screen down.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Run } from '../../../sandbox/world/state/EvolutionBook.ts';
import type { Item } from '../../../sandbox/world/state/Item.ts';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { enterPlayer, openEvolution, tryPlayer, type OpenEvolution } from '../../../test/openEvolution.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { findButton, press } from '../../../test/showDetails.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVAcademySlotItemDetailsViewController } from './QVAcademySlotItemDetailsViewController.ts';

const { CURRENCY_POINTS_ENABLED } = QVServerSettingsRepository.KEY;

const { ACTIVE, CANCELED, NOT_STARTED } = AcademySlotState;
/** This text depends on the player's gender. */
const START = 'IWL_academy.slot.btn.confirmplayer';

let game: OpenClub;
let toasts: string[];
let stack: QVNavigationController | undefined;

beforeEach(async () => {
  game = await openClub();
  // Several tests wait for the screen to vanish. On a phone, leave pops it off the stack;
  // otherwise it would only send a notification.
  document.body.className = 'phone';
  toasts = hearToasts();
});

afterEach(async () => {
  // Settles before the teardown, so that work begun in one test does not run on into the next.
  await untilIdle();
  await resultOf(services.User.requestCurrencies()); // as the app does after each entry, without waiting
  // Still undefined when a test fails before show has run, hence the optional call.
  stack?.dealloc();
  stack = undefined;
});

function show({ viewModel }: OpenEvolution): void {
  const screen = new QVAcademySlotItemDetailsViewController(viewModel);
  screen.init();
  stack = openScreen(screen);
  // Drops the requests that opening the evolution and trying a player have caused, so that later
  // expectations about them cover only what happens on the screen.
  game.sent.length = 0;
}

async function open(name: string): Promise<OpenEvolution> {
  const evolution = await openEvolution(name);
  show(evolution);
  return evolution;
}

/** Opens an evolution that shows what it would do for a player. */
async function openWithPlayer(name: string): Promise<OpenEvolution> {
  const evolution = await openEvolution(name);
  // Comes before show, so that the first drawing already has the player.
  await tryPlayer(evolution);
  show(evolution);
  return evolution;
}

/** Taps a button of the popup that is to open, and waits until it has closed. */
async function answer(key: string): Promise<void> {
  await tapAway(() => findButton(key));
}

/** Answers the question whether to go on with what was tapped, by the main button. */
async function agree(): Promise<void> {
  await tapAway(() => document.querySelector('.qv-action-confirmation-popup-view .primary'));
}

/**
 * Taps what it finds and takes the button's removal from the document as the sign that the popup
 * has closed. The element is kept in a variable, since searching again could find another one.
 */
async function tapAway(find: () => Element | null | undefined): Promise<void> {
  const button = (await vi.waitUntil(find))!;
  tap(button);
  await vi.waitUntil(() => !button.isConnected);
  await resultOf(new KXObservable<[void]>().notify(undefined)); // the screen, too, has heard the answer
  await untilIdle();
}

const isShown = (): boolean => document.querySelector('.qv-academy-slot-item-details-view') !== null;

/**
 * A disabled button is marked in its text, as in "20,000 (off)", so one comparison covers order,
 * wording and state.
 */
function getActions(): string[] {
  const buttons = document.querySelectorAll<HTMLButtonElement>('.qv-academy-slot-item-details-view--footer button');
  return Array.from(buttons, ({ textContent, disabled }) => `${textContent}${disabled ? ' (off)' : ''}`);
}

// Expected texts are localization keys with an asterisk in front, which keeps these cases
// independent of the actual wording.
test.each([
  ['Second wind', ['*academy.slot.btn.cancelTimed']],
  ['School of the north', ['*academy.slot.btn.resumeslot']],
  ['Sprint week', ['*academy.slot.btn.cancelTimed']],
  ['Late arrival', ['*academy.slot.btn.preview']],
])('offers what can be done with "%s"', async (name, actions) => {
  await open(name);
  expect(getActions()).toEqual(actions);
});

// The first evolution has a price and offers one button for each currency, the second can be
// entered without one, and the third has the sheet of options in place of the button for another
// player.
test.each([
  ['Late arrival', ['20,000', '150', '*academy.slot.btn.preview_another_player']],
  ['First contract', [`*${START}`, '*academy.slot.btn.preview_another_player']],
  ['Any way you like', [`*${START}`, '*academy.slot.title.preview_options']],
])('offers to enter a player into "%s"', async (name, actions) => {
  await openWithPlayer(name);
  expect(getActions()).toEqual(actions);
});

test('offers only what the user can pay for now', async () => {
  // One coin short of the price of 20,000. The coin button stays but is disabled, while switching
  // points off removes theirs, so two of the three buttons remain.
  game.club.balances.COINS = 19999;
  services.Configuration.setFeatureEnabled(CURRENCY_POINTS_ENABLED, false);
  // The balance was changed directly in the world, so the app has to ask for it before the screen
  // opens.
  await resultOf(services.User.requestCurrencies());
  await openWithPlayer('Late arrival');
  expect(getActions()[0]).toBe('20,000 (off)');
  expect(getActions()).toHaveLength(2);
});

test('enters a player once, however often it is tapped, after a question', async () => {
  const { slot } = await openWithPlayer('First contract');
  press(START);
  // A declined question must leave the club unchanged and the button usable for another try.
  await answer('common.dialog.cancel');
  expect(getChanges(game)).toEqual([]);
  // Tapped twice before the question is answered: the second tap must bring neither another popup
  // nor another request.
  press(START);
  press(START);
  await agree();
  await vi.waitFor(() => expect(getActions()).toEqual(['*academy.slot.btn.cancelTimed']));
  expect([getChanges(game).length, slot.status]).toEqual([1, ACTIVE]);
  // The second toast tells that starting this evolution has paused one that was running.
  expect(toasts).toEqual(['*notification.academy.started', '*notification.academy.slotpaused']);
  expect(document.querySelector('.qv-action-confirmation-popup-view')).toBeNull();
});

test('shows after a return what was played meanwhile, and closes when the evolution is over', async () => {
  await open('Second wind');
  expect(document.querySelector('.qv-objective-task-view--progress.done')).toBeNull();
  // Progress is made in the world alone, as by playing elsewhere; the screen learns of it only
  // through loadAnew.
  game.club.evolutions.count('match', 2);
  services.Academy.setDirty();
  stack!.getCurrentController()!.loadAnew();
  await vi.waitFor(() => expect(document.querySelector('.qv-objective-task-view--progress.done')).not.toBeNull());

  const book = game.club.evolutions.at(game.world.clock.seconds());
  // Takes out whoever is in an evolution, so that reloading finds the selected one over and the
  // screen closes without a tap.
  for (const { player } of book.all()) if (player) book.takeBack(player, 1);
  services.Academy.setDirty();
  stack!.getCurrentController()!.loadAnew();
  await vi.waitFor(() => expect(isShown()).toBe(false));
});

test('pays as the user wants', async () => {
  await openWithPlayer('Late arrival');
  const { COINS, POINTS } = game.club.balances;
  tap(document.querySelector('.buy-points')!);
  await agree();
  // Naming both balances guards against a charge in the wrong currency: 150 points go and the
  // coins stay as they were.
  await vi.waitFor(() => expect(game.club.balances).toMatchObject({ COINS, POINTS: POINTS! - 150 }));
});

// The last column says whether the screen stays open. The same status can end differently: 480
// closes it for an entry without a price, but not for one with a price, where the slot may still
// be bought in another way.
test.each([
  ['First contract', { status: 475 }, '*academy.addtoslot.unexpectederror', true],
  ['First contract', { status: 409 }, '*academy.addtoslot.unexpectederror', false],
  ['First contract', { status: 480 }, '*academy.feature.disabled', false],
  ['Late arrival', { status: 480 }, '*academy.addtoslot.unexpectederror', true],
  ['Late arrival', { status: 470 }, '*popup.error.auctionInsufficientCoins', true],
  ['Early birds', { status: 461 }, undefined, true],
])('says why a player cannot enter "%s": %o', async (name, fault, text, stays) => {
  const { slot } = await openWithPlayer(name);
  game.world.faults.add({ path: '/academy/slots', method: 'POST', ...fault });
  const leaveChallenges = vi.spyOn(services.ZDC, 'removeItemsById');
  // The first button of the footer is the main way in, by coins where there is a price; that is
  // why one row expects the message about too few coins.
  tap(document.querySelector('.qv-academy-slot-item-details-view--footer button')!);
  await agree();
  // Without a toast to wait for, the notice has to be awaited by its title, as the check for an
  // empty list would pass before any answer came.
  if (!text) await vi.waitFor(() => expect(document.body.textContent).toContain('*academy.timedslot.notStartedTitle'));
  await vi.waitFor(() => expect(toasts).toEqual(text ? [text] : []));
  expect([isShown(), slot.status]).toEqual([stays, NOT_STARTED]);
  expect(leaveChallenges).not.toHaveBeenCalled();
});

test('a training begins at once, when there is room for it', async () => {
  await openWithPlayer('Early birds');
  // With a limit of 1 there is no room, which has to be noticed before anything is asked or sent.
  // A limit of 2 lets the same tap go through.
  repositories.ServerSettings.setSettingByKey('academyActiveTimedSlotLimit', 1);
  press(START);
  await vi.waitFor(() => expect(document.body.textContent).toContain('*academy.timedslot.limitReachedTitle'));
  await answer('common.dialog.ok');
  expect(game.sent).toEqual([]);
  repositories.ServerSettings.setSettingByKey('academyActiveTimedSlotLimit', 2);
  press(START);
  await agree();
  // A timed evolution that needs no warning closes the screen once it is entered.
  await vi.waitFor(() => expect(isShown()).toBe(false));
});

test('says when a training ends too late for another level', async () => {
  const { slot } = await openWithPlayer('Early birds');
  // Leaves one hour, in seconds, to an evolution whose level takes more than five, so the notice
  // has to appear and the screen has to stay.
  Object.assign(slot, { endTime: Date.now() / 1000 + 3600 });
  press(START);
  await agree();
  await vi.waitFor(() => expect(document.body.textContent).toContain('*academy.timedslot.warningDescription'));
  expect(getActions()).toEqual(['*academy.slot.btn.cancelTimed']);
  await answer('common.dialog.ok');
  expect(isShown()).toBe(true);
  // The level keeps its full time and is not cut to the hour that remains.
  expect(slot.getCurrentLevelTimedObjective()!.calculateTimedEvoRemainingTime()).toBeGreaterThan(5 * 3600);
});

test('goes on with an evolution, and says which one has to wait', async () => {
  const { slot } = await open('School of the north');
  press('academy.slot.btn.resumeslot');
  // This tap falls into the time in which the first request is under way; one change in total is
  // expected.
  press('academy.slot.btn.resumeslot');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.academy.slotpaused']));
  expect([getChanges(game).length, slot.status]).toEqual([1, ACTIVE]);
});

test('stops a training once the user is sure', async () => {
  const { slot } = await open('Sprint week');
  press('academy.slot.btn.cancelTimed');
  await answer('timeEvolution.cancelPopup.decline');
  expect([getChanges(game), isShown()]).toEqual([[], true]);
  // Fails a single time: the first confirmation must leave the training active, and the second one
  // then succeeds.
  game.world.faults.add({ path: '/academy/cancel', status: 462, times: 1 });
  press('academy.slot.btn.cancelTimed');
  await answer('timeEvolution.cancelPopup.confirm');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.timedEvolution.cancelFailed']));
  expect(slot.status).toBe(ACTIVE);
  press('academy.slot.btn.cancelTimed');
  await answer('timeEvolution.cancelPopup.confirm');
  await vi.waitFor(() => expect(isShown()).toBe(false));
  expect(slot.status).toBe(CANCELED);
});

test('takes a player out of an evolution once the user is sure', async () => {
  const { slot } = await open('Second wind');
  press('academy.slot.btn.cancelTimed');
  await vi.waitFor(() => expect(document.body.textContent).toContain('*evolutions.removeupgrade.leavesClub'));
  await answer('timeEvolution.cancelPopup.decline');
  expect([slot.status, isShown()]).toEqual([ACTIVE, true]);
  // The sum is worked out before the mock takes effect, and from here on the clock stands still at
  // that one value.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000); // no longer sure of what it knows
  press('academy.slot.btn.cancelTimed');
  await answer('academy.button.cancelevolution');
  await vi.waitFor(() => expect(isShown()).toBe(false));
  expect(slot.status).toBe(CANCELED);
});

/**
 * Takes the player out in the world without the app knowing. The run is returned because
 * enterAnother fills it again.
 */
const endOnConsole = (id: number): Run => {
  const run = game.club.evolutions.find(id);
  game.club.evolutions.takeBack(run.player!, 1);
  return run;
};
/**
 * The evolution goes on, but with a different player from the one on the screen. The run is ended
 * first, since arguments are evaluated from left to right.
 */
const enterAnother = (id: number): void => {
  const isFree = (item: Item) => item.definition.type === ItemType.PLAYER && !item.evolved;
  game.club.evolutions.enter(endOnConsole(id), game.club.inPile(ItemPile.CLUB).find(isFree)!);
};
/**
 * Only the reading of running evolutions fails, so the screen cannot find out whether the player
 * is still in.
 */
const loseLine = (): void => game.world.faults.add({ path: '/academy/active', status: 503 });

// The cases match the three results of reloadSlot: false when it is over, true with somebody else
// in it, and undefined when nothing could be learned. Only the last keeps the screen open.
test.each([
  ['it has ended on a console', endOnConsole, '*academy.notification.expired', false],
  ['another one is in it', enterAnother, '*notification.item.changedElsewhere', false],
  ['nobody knows whether it goes on', loseLine, '*notification.timedEvolution.cancelFailed', true],
])('takes no player out of an evolution when %s', async (_, change, text, stays) => {
  const { slot } = await open('Second wind');
  change(slot.id);
  press('academy.slot.btn.cancelTimed');
  await answer('academy.button.cancelevolution');
  await vi.waitFor(() => expect([toasts, isShown()]).toEqual([[text], stays]));
  // A second entry would mean that the removal itself had gone out in spite of the failed check.
  expect(getChanges(game)).toEqual([expect.stringContaining('/academy/remove')]); // which was the preview
});

test('lets the user change his or her mind about the player and the upgrades', async () => {
  await openWithPlayer('Any way you like');
  press('academy.slot.title.preview_options');
  await answer('academy.slot.btn.change_reward_selections');
  // The question comes before the choices are presented; their close button is what the next line
  // taps.
  await agree();
  await answer('common.dialog.close');
  press('academy.slot.title.preview_options');
  await answer('academy.slot.btn.preview_another_player');
  await vi.waitFor(() => expect(document.querySelector('.qv-academy-club-search-view')).not.toBeNull());
});

test('shows the upgrades that the user has chosen, even if he or she left before the last level', async () => {
  const evolution = await openEvolution('Any way you like');
  // The player is entered here and not just tried, so the choices belong to an evolution that has
  // begun.
  await enterPlayer(evolution);
  show(evolution);
  press('academy.slot.btn.changerewardselections');
  await agree();
  tap(await vi.waitUntil(() => document.querySelector('.qv-academy-slot-rewards-view .tapRight')));
  // Waits for an upgrade that is not chosen yet, since selecting it is what makes a difference.
  await vi.waitUntil(() => document.querySelector('.item-selected-description:not(.selected)'));
  press('common.dialog.select');
  await vi.waitUntil(() => findButton('common.dialog.back'));
  // A function, because the text is read twice: it names pace while the choices are open and has
  // to name shooting after they close, when willDismiss draws the screen again.
  const getUpgrades = () => document.querySelector('.qv-academy-slot-action-panel-view--upgrades')!.textContent;
  expect(getUpgrades()).toContain('*extendedPlayerInfo.stats.pace');
  await answer('common.dialog.close');
  expect(getUpgrades()).toContain('*extendedPlayerInfo.stats.shooting');
});
