/*
 * Runs the player health screen against a simulated club and checks what a user would see: texts,
 * tabs, fields and toasts. Each test gets a new club, and most open the screen through open(),
 * which waits until a heading has appeared. Texts are compared as localization keys, because
 * localize is replaced by a function that returns the key and its arguments. Where a test changes
 * the club's data directly, it resets the PlayerHealth service so that the next read brings the
 * change.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVPlayerHealthViewController } from './QVPlayerHealthViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;
let toasts: string[];

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  toasts = hearToasts();
  // The key and its arguments are joined by spaces, so a fraction of 3 and 3 reads
  // "common.fraction 3 3".
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
});

afterEach(() => stack.dealloc());

const getTexts = (selector: string): string[] =>
  Array.from(document.querySelectorAll<HTMLElement>(`.qv-player-health-view ${selector}`))
    .filter((element) => element.checkVisibility())
    .map(({ textContent }) => textContent);
const press = (text: string): void =>
  tap(Array.from(document.querySelectorAll('.tile, button')).find(({ textContent }) => textContent.startsWith(text))!);
const getField = (): HTMLInputElement => document.querySelector<HTMLInputElement>('.qv-player-health-view input')!;

async function open(): Promise<void> {
  stack = openScreen(new QVPlayerHealthViewController());
  await untilIdle();
  // The counts arrive after the screen has opened, so a heading is the sign that either the tiles
  // or the notice has been drawn.
  await vi.waitFor(() => expect(getTexts('h1, h2').length).toBeGreaterThan(0));
}

async function type(text: string): Promise<void> {
  const field = getField();
  field.focus();
  field.value = text;
  // Setting a value from a script fires no change event, so it is sent by hand.
  field.dispatchEvent(new Event('change'));
  field.blur();
  // A change ends with the page being drawn anew. Waiting for the old field to leave the document
  // makes sure that a later getField() finds its successor.
  await vi.waitFor(() => expect(field.isConnected).toBe(false));
}

test('tells this week from a usual one, and leads to the page of each count', async () => {
  Object.assign(game.club.playStats.packsOpened!, { current: 3, previous: 4, total: 2, limit: 3 });
  services.PlayerHealth.reset();
  await open();
  const tab = (id: string) => `playerHealth.tabTitle.${id}`;
  expect(getTexts('.k-tab')).toEqual(['dashboard', 'timeSpentWebApp', 'packsOpened', 'pointsPurchased'].map(tab));
  const tile = document.querySelectorAll('.qv-player-health-tile-view')[1]!;
  // The week's 3 stands against a limit of 3, then comes the usual 2. The difference is (3 − 2) /
  // 2, or 50 percent more, with its plus sign kept in place by the two direction marks.
  expect(Array.from(tile.querySelectorAll('.value'), ({ textContent }) => textContent)).toEqual([
    'common.fraction 3 3',
    '2',
    '\u2066+common.percentage 50\u2069',
  ]);
  expect(tile.querySelector('.negativeIncrease')).not.toBe(null);
  // Being equal to the limit is enough: 3 of 3 already counts as reached.
  expect(tile.querySelector('.qv-label-view')!.textContent).toBe('playerHealth.label.limitReached');

  press('playerHealth.tileTitle.matchesPlayed');
  // Matches played has no tab of its own, so the dashboard stays selected and the next tile can be
  // pressed from there.
  expect(getTexts('.k-tab.selected')).toEqual([tab('dashboard')]);
  press('playerHealth.tileTitle.packsOpened');
  expect([getTexts('.k-tab.selected'), getField().value]).toEqual([[tab('packsOpened')], '3']);
  press(tab('timeSpentWebApp'));
  expect(getTexts('.qv-player-health-figure')).toHaveLength(6);
});

test('changes a limit, takes it away, and shows the old one when that fails', async () => {
  const { playStats } = game.club;
  await open();
  press('playerHealth.tileTitle.packsOpened');
  services.PlayerHealth.reset(); // as when the app comes back after a while
  // The service now holds a record other than the one the open page was drawn from, so the new
  // limit shows only if the controller reads again after the update.
  await resultOf(services.PlayerHealth.readPlayerHealth());
  await type('20');
  expect([playStats.packsOpened!.limit, getField().value]).toEqual([20, '20']);
  press('playerHealth.button.reset');
  await vi.waitFor(() => expect(getField().value).toBe(''));
  // No limit is stored as -1 and shown as an empty field.
  expect(playStats.packsOpened!.limit).toBe(-1);
  game.world.faults.add({ path: '/playStats', status: 409 });
  await type('5');
  // The refused 5 is gone, and the field is back to the state that still holds, which is no limit.
  expect(getField().value).toBe('');
  const changed = 'notification.playerHealth.limitUpdateSuccess';
  expect(toasts).toEqual([changed, changed, 'notification.playerHealth.limitUpdateFailed']);
});

test('who comes back finds a limit that was set elsewhere, unless another is being typed', async () => {
  const { packsOpened } = game.club.playStats;
  await open();
  // Sets a limit behind the screen's back, lets the screen load anew and tells what the field then
  // shows.
  const comeBack = async (limit: number): Promise<string> => {
    packsOpened!.limit = limit;
    services.PlayerHealth.reset();
    stack.getCurrentController()!.loadAnew();
    await untilIdle();
    return getField().value;
  };
  const tab = Array.from(document.querySelectorAll<HTMLElement>('.k-tab')).find(({ textContent }) =>
    textContent.includes('packsOpened'),
  )!;
  tap(tab);
  // Focus on a tab is not typing, so the 10 gets through. Once the field itself has the focus, the
  // 12 is held back and the 10 stays.
  tab.focus();
  expect(await comeBack(10)).toBe('10');
  getField().focus();
  expect(await comeBack(12)).toBe('10');
});

test('who is not an adult sees the overview alone', async () => {
  vi.spyOn(services.PlayerHealth, 'canModifySettings').mockReturnValue(false);
  await open();
  press('playerHealth.tileTitle.packsOpened');
  // Only the number of tiles matters here. All four are still there after the tap, so no count's
  // page was opened.
  expect([getTexts('.k-tab'), getTexts('.tile')]).toEqual([[], expect.objectContaining({ length: 4 })]);
});

test('has nothing to show until play time may be counted, which can be changed there', async () => {
  game.club.isPlayTracked = false;
  services.PlayerHealth.reset();
  await open();
  expect(getTexts('h1')).toEqual(['playerHealth.disabled.title']);
  press('playerHealth.button.enable');
  await vi.waitFor(() => expect(getTexts('.tile')).toHaveLength(4));
  expect(game.club.isPlayTracked).toBe(true);
});

test('leaves when the counts do not come', async () => {
  // Without the reset, a record kept by the service could answer the read, and the fault would not
  // be met.
  services.PlayerHealth.reset();
  game.world.faults.add({ path: '/playStats', status: 409 });
  stack = openScreen(new QVPlayerHealthViewController());
  await vi.waitFor(() => expect(toasts).toEqual(['notification.playerHealth.loadFailed']));
  expect(stack.getCurrentController()).toBe(stack.getRootController());
});

test('leaves nothing behind', async () => {
  const look = async (): Promise<void> => {
    await open();
    press('playerHealth.tileTitle.packsOpened');
    press('playerHealth.tabTitle.timeSpentWebApp');
    stack.dealloc();
    document.body.replaceChildren();
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  };
  // The first round runs outside the count, so that things set up once and then kept are not taken
  // for leftovers.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
