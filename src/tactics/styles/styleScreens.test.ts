/*
 * Drives the defensive and the offensive style screen by taps and slider input, and compares the
 * page with the tactic behind it. Each test loads its own tactics, shows one controller and leaves
 * both in shared variables, which the helpers read and afterEach uses to tear the screen down.
 * Failing saves are staged with a fault that answers the next POST to /tactics.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { loadTactics, showTactics, untilTold, type ShownTactics } from '../../../test/showTactics.ts';
import { services } from '../../registries.ts';
import { statusLine } from '../../ui/base/announce.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVTacticsDefensiveStyleSelectViewController } from './QVTacticsDefensiveStyleSelectViewController.ts';
import { QVTacticsOffensiveStyleSelectViewController } from './QVTacticsOffensiveStyleSelectViewController.ts';

let shown: ShownTactics;
let stack: QVNavigationController;

const getCards = (): HTMLElement[] => Array.from(document.querySelectorAll('.qv-tactics-style-select-card-view'));
/**
 * Gives -1 when no card is active.
 */
const getActive = (): number => getCards().findIndex((card) => card.classList.contains('active'));
const getSlider = (): HTMLInputElement => document.querySelector('input')!;
const getSave = (): HTMLButtonElement => document.querySelector('.tactics-header-view button')!;

/** The style and the height of the line, as they are on screen and in the tactic. */
function getState(): number[][] {
  const profile = shown.viewModel.getSelectedMentality()!;
  const label = Number(document.querySelector('output')!.textContent);
  // The first row is the page, the second the tactic. The tactic's height appears twice so that
  // both rows have the same shape and can be compared with the same numbers.
  return [
    [getActive(), getSlider().valueAsNumber, label],
    [profile.getDefensiveStyle(), profile.getDefensiveLineHeight(), profile.getDefensiveLineHeight()],
  ];
}

afterEach(() => stack.dealloc());

test('the defensive style and the height of the line follow one another', async () => {
  shown = await loadTactics();
  stack = showTactics(new QVTacticsDefensiveStyleSelectViewController(), shown);
  const expectBoth = (style: number, height: number): void =>
    expect(getState()).toEqual([
      [style, height, height],
      [style, height, height],
    ]);
  const drag = (height: number): void => {
    getSlider().value = String(height);
    // Setting the value from code fires no event, so the one that a real drag would send is sent
    // by hand.
    getSlider().dispatchEvent(new Event('input', { bubbles: true }));
  };
  // The heights on both sides of each border: 30 is the last of style 0 and 31 the first of style
  // 1, and so on at 60 and 90.
  for (const [height, style] of [
    [30, 0],
    [31, 1],
    [60, 1],
    [61, 2],
    [90, 2],
    [91, 3],
  ] as const) {
    drag(height);
    expectBoth(style, height);
  }
  for (const [style, height] of [25, 50, 70, 95].entries()) {
    // Starts from style 1 at a height that no card sets. Even the tap on card 1, active already,
    // must therefore move the line, from 45 to 50.
    drag(45);
    tap(getCards()[style]!);
    expectBoth(style, height);
  }
});

test('a new build-up style can be saved until it is', async () => {
  shown = await loadTactics();
  const { game, viewModel } = shown;
  stack = showTactics(new QVTacticsOffensiveStyleSelectViewController(), shown);
  // The next of the first three cards, from 2 back to 0, so it always differs from the active one.
  const other = (getActive() + 1) % 3;
  expect(getSave().disabled).toBe(true);
  tap(getCards()[other]!);
  expect([getActive(), viewModel.getSelectedMentality()!.getBuildUpRoroDezov()]).toEqual([other, other]);
  await vi.waitFor(() => expect(getSave().disabled).toBe(false));
  // Fails one request only: the first save gets the 500 and the second goes through.
  game.world.faults.add({ path: '/tactics', method: 'POST', status: 500, times: 1 });
  tap(getSave());
  await vi.waitFor(() => expect(game.sent).toHaveLength(1));
  await untilTold();
  // A failed save leaves the change unsaved, so the button must stay usable for another try.
  expect(getSave().disabled).toBe(false);
  tap(getSave());
  await vi.waitFor(() => expect(getSave().disabled).toBe(true));
  expect(shown.squad.hasModifiedTactics()).toBe(false);
  const saved = services.Localization.localize('tactics.announcement.saved');
  await vi.waitFor(() => expect(statusLine.textContent).toBe(saved));
});

test('shows the former style again when the new one is refused', async () => {
  shown = await loadTactics();
  stack = showTactics(new QVTacticsDefensiveStyleSelectViewController(), shown);
  const before = getState();
  tap(getCards()[3]!);
  // The button is enabled with a delay, and a tap before that would save nothing.
  await vi.waitFor(() => expect(getSave().disabled).toBe(false));
  shown.game.world.faults.add({ path: '/tactics', method: 'POST', status: 461, times: 1 });
  tap(getSave());
  // Unlike the 500 above, after which saving can be tried again, this answer must bring back the
  // style and the height, on the page and in the tactic.
  await vi.waitFor(() => expect(getState()).toEqual(before));
});
