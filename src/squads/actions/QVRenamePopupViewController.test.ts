/*
 * Drives the popup through its real field, buttons and key handler. A fresh popup is shown for
 * each test, and two lists record what it tells: the confirmed names and the ways it ended.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVRenamePopupViewController } from './QVRenamePopupViewController.ts';

let popup: QVRenamePopupViewController;
let confirmed: string[];
let ends: unknown[];

beforeEach(() => {
  showApp();
  gPopupClickShield.init();
  // The apostrophe is a character that typing would lose, which shows that a default name is
  // displayed as given.
  popup = new QVRenamePopupViewController({ defaultName: "O'Neill" });
  confirmed = [];
  ends = [];
  popup.onConfirm.observe(confirmed, (_, name) => confirmed.push(name));
  popup.onExit.observe(ends, (_, end) => ends.push(end));
  gPopupClickShield.setActivePopup(popup);
});

const getField = (): HTMLInputElement => document.querySelector<HTMLInputElement>('.qv-rename-popup-view input')!;

function type(text: string): void {
  getField().value = text;
  // Setting the value from code sends no event, so the input event is dispatched by hand.
  getField().dispatchEvent(new Event('input', { bubbles: true }));
}

const press = (key: string): void => popup.handleKeyUpEvent(new KeyboardEvent('keyup', { key }));

test('takes letters, digits and blanks, and of those only what makes a name', async () => {
  expect(getField().value).toBe("O'Neill");
  type("Zoë's 1st Команда");
  expect(getField().value).toBe('Zos 1st Команда');
  // Blanks at the ends go and runs shrink to one: this leaves "a b", three characters and just
  // long enough.
  type('  a    b ');
  press('Enter');
  await vi.waitFor(() => expect([confirmed, ends]).toEqual([['a b'], [UIDialogOptions.OK]]));
});

test('stays open for a name that is too short, and closes without one', async () => {
  // Without its last blank the name has two characters, so Enter does nothing and only Escape ends
  // the popup.
  type('ab ');
  press('Enter');
  press('Escape');
  await vi.waitFor(() => expect(ends).toEqual([UIDialogOptions.CANCEL]));
  expect(confirmed).toEqual([]);
});

test('a tap that ends a word shows first what is left of it', async () => {
  const button = document.querySelector<HTMLElement>('.qv-rename-popup-view .primary')!;
  getField().value = 'München';
  getField().dispatchEvent(new InputEvent('input', { isComposing: true }));
  expect(getField().value).toBe('München'); // the keyboard writes on
  getField().dispatchEvent(new CompositionEvent('compositionend'));
  button.click();
  // The field is corrected, but this tap confirms nothing, as the user has not yet seen the new
  // text.
  expect([getField().value, confirmed]).toEqual(['Mnchen', []]);
  // A new touch begins, and the next tap counts.
  document.dispatchEvent(new Event('touchstart'));
  button.click();
  await vi.waitFor(() => expect(confirmed).toEqual(['Mnchen']));
});
