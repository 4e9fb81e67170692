/*
 * Runs the question popup together with its view and the click shield, and reads the outcome from
 * `onExit` and `getShowConfirmationPopup`. `show` opens a popup whose row for switching the
 * question off is already there; the tests then find box and buttons by selector. Time is faked
 * before each test, and only the count of leftovers goes back to real time.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { showApp } from '../../../test/showApp.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { gPopupClickShield } from '../layers/shields.ts';
import { QVActionConfirmationPopupViewController } from './QVActionConfirmationPopupViewController.ts';

const { OK, CANCEL } = UIDialogOptions;
const BOX = '[role=checkbox]';
/**
 * Finds the confirm button as long as `setLoss` isn't called, which takes this class away.
 */
const YES = '.primary';
const NO = '.text';

function show(): QVActionConfirmationPopupViewController {
  const popup = new QVActionConfirmationPopupViewController();
  popup.init();
  popup.toggleConfirmAlwaysDisplay(true);
  gPopupClickShield.setActivePopup(popup);
  return popup;
}

beforeEach(() => {
  vi.useFakeTimers();
  showApp();
});

// Two taps on the box cancel each other out, so the third case triggers CONFIRM and the flag stays
// true. In the last, the tick is there but the no wins.
test.each([
  [[YES], OK, true],
  [[BOX, YES], OK, false],
  [[BOX, BOX, YES], OK, true],
  [[BOX, NO], CANCEL, true],
])('taps on %j end it with %i and say whether to ask again: %s', (taps, result, asksAgain) => {
  const popup = show();
  const answers: unknown[] = [];
  // the queue hears first and has torn the popup down by then
  popup.onExit.observe(answers, (_, answer) => answers.push(answer, popup.getShowConfirmationPopup()));
  for (const selector of taps) tap(popup.getView().getRootElement().querySelector(selector) as Element);
  vi.runAllTimers();
  // Each exit adds two values, so this also shows that the popup has answered exactly once.
  expect(answers).toEqual([result, asksAgain]);
});

test('the row comes once and goes, and its state with it', () => {
  const popup = show();
  const findBox = (): Element | null => popup.getView().getRootElement().querySelector(BOX);
  // `show` has switched the row on already; this second call must not add another.
  popup.toggleConfirmAlwaysDisplay(true);
  expect(popup.getView().getRootElement().querySelectorAll(BOX)).toHaveLength(1);
  tap(findBox() as Element);
  expect(findBox()?.ariaChecked).toBe('true');
  popup.toggleConfirmAlwaysDisplay(false);
  popup.toggleConfirmAlwaysDisplay(false);
  expect(findBox()).toBeNull();
  popup.toggleConfirmAlwaysDisplay(true);
  expect(findBox()?.ariaChecked).toBe('false');
});

// Escape comes first and gives CANCEL. The box is ticked, but keys go past the view's events, and
// only CONFIRM_ALWAYS clears the flag.
test('a key answers without switching the question off', () => {
  const popup = show();
  const answers: unknown[] = [];
  popup.onExit.observe(answers, (_, answer) => answers.push(answer));
  tap(popup.getView().getRootElement().querySelector(BOX) as Element);
  for (const key of ['Escape', 'Enter', 'a']) popup.handleKeyUpEvent(new KeyboardEvent('keyup', { key }));
  vi.advanceTimersByTime(0);
  expect(answers[0]).toBe(CANCEL);
  expect(popup.getShowConfirmationPopup()).toBe(true);
});

test('a hundred questions leave nothing behind', async () => {
  vi.useRealTimers();
  // Called ahead of the count, so that what the shield's own view needs isn't taken for a leftover
  // of the popups.
  gPopupClickShield.getView();
  const leftovers = await countLeftovers(() => {
    for (let round = 0; round < 100; round += 1) {
      show();
      gPopupClickShield.closeActivePopup();
    }
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
