/*
 * Opens real dialogs in a browser, answers them by keyboard or mouse, and checks the number or the
 * text that comes of it.
 */
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { BrowserDialogs } from './BrowserDialogs.ts';

test.each([
  ['Enter, on the primary button', '{Enter}', 1],
  ['Shift+Tab and Enter, on the other one', '{Shift>}{Tab}{/Shift}{Enter}', 2],
  ['Escape', '{Escape}', 0],
])('a confirmation answers %s', async (_, keys, answer) => {
  // The focused button shows that a closed dialog hands the focus back to where it was.
  const before = document.body.appendChild(document.createElement('button'));
  before.focus();
  const pressed = new BrowserDialogs().confirm('It can’t be undone.', 'Delete the squad?', ['Delete', 'Keep'], 1);
  // “Delete” is the first label but stands last in the dialog, so Shift+Tab leads from it to
  // “Keep”, which still answers 2.
  expect(document.activeElement?.textContent).toBe('Delete');

  await userEvent.keyboard(keys);
  expect(await pressed).toBe(answer);
  expect(document.querySelector('dialog')).toBeNull();
  expect(document.activeElement).toBe(before);
});

test('an alert shows its texts as they are and ends with its button', async () => {
  const closed = new BrowserDialogs().alert('Try <b>later</b>.', 'No connection', 'OK');
  expect(document.querySelector('dialog p')?.textContent).toBe('Try <b>later</b>.');
  await userEvent.click(document.querySelector('dialog button') as HTMLButtonElement);
  await closed;
});
