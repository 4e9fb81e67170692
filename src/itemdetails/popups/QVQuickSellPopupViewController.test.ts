/*
 * Opens the real popup in the app and works it by its buttons and input, to check the coins it
 * shows and the answers it sends. Both events write to one list, which shows their order too.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import { press } from '../../../test/showDetails.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVQuickSellPopupViewController } from './QVQuickSellPopupViewController.ts';

let answers: unknown[];

beforeEach(() => void showApp());

/** Shows a stack of five, of which some can't be traded. */
function ask(untradeableCount: number): void {
  // A new list for each popup, so answers to an earlier one don't mix in.
  answers = [];
  const popup = new QVQuickSellPopupViewController(5, untradeableCount, 100);
  popup.onConfirm.observe(answers, (_, count) => answers.push(count));
  popup.onExit.observe(answers, (_, option) => answers.push(option));
  gPopupClickShield.setActivePopup(popup);
}

const getCoins = () => document.querySelector('output')!.textContent;

// Each tradable copy brings 100. With two of five untradeable, the coins stop at 300 from the
// third copy on.
test.each([
  [2, ['100', '200', '300', '300', '300']],
  [5, ['0', '0', '0', '0', '0']],
])('with %i that can’t be traded the rest brings coins', (untradeableCount, expected) => {
  ask(untradeableCount);
  const coins = expected.map(() => {
    // Read before the press, so the first entry belongs to a count of 1.
    const shown = getCoins();
    press('spinner.increase');
    return shown;
  });
  expect(coins).toEqual(expected);
});

test('answers with the number, which keeps to the stack, and ends', async () => {
  ask(0);
  const input = document.querySelector('input')!;
  input.value = '3';
  input.dispatchEvent(new Event('input'));
  press('spinner.decrease');
  expect(input.value).toBe('2');
  for (const [typed, count] of [
    ['0', '1'],
    ['9', '5'],
  ]) {
    input.value = typed!;
    // A typed number is brought into range on change.
    input.dispatchEvent(new Event('change'));
    expect(input.value).toBe(count);
  }
  press('spinner.decrease');
  press('club.quicksell.title');
  // The count went from 5 to 4 and is sent before the exit option.
  await vi.waitFor(() => expect(answers).toEqual([4, UIDialogOptions.OK]));
  ask(0);
  press('common.dialog.cancel');
  await vi.waitFor(() => expect(answers).toEqual([UIDialogOptions.CANCEL]));
});
