/*
 * Checks in a real document where the focus goes once the focused button is removed, hidden,
 * disabled or blurred, with and without a dialog in between. Each test starts with the focus on a
 * button in the second of two sections.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { el } from '../el.ts';
import { enterDialog } from './enterDialog.ts';
import { followLostFocus } from './lostFocus.ts';

let title: HTMLElement;
let button: HTMLButtonElement;
let stopFollowing: () => void;

beforeEach(() => {
  // `followLostFocus` returns nothing to stop it, so the spy, set before the call, catches the
  // listener for removal after the test.
  const listen = vi.spyOn(document, 'addEventListener');
  followLostFocus();
  const [[name, listener]] = listen.mock.calls as unknown as [[string, EventListener]];
  stopFollowing = () => document.removeEventListener(name, listener);
  title = el('h1', { tabIndex: -1 });
  button = el('button', 'Claim');
  // The first section's title is a decoy: the search climbs from the button through the div to its
  // own section, and must stop there before it reaches the body.
  document.body.append(el('section', el('h1', { tabIndex: -1 })), el('section', title, el('div', button)));
  button.focus();
});

afterEach(() => stopFollowing()); // the page is cleared next

test.each<[string, () => void]>([
  ['removes its button', () => button.remove()],
  ['removes all around it', () => button.parentElement!.remove()],
  ['hides it', () => (button.parentElement!.style.display = 'none')],
])('an action that %s leaves the focus to the title of the same screen', async (_, act) => {
  act();
  await vi.waitFor(() => expect(document.activeElement).toBe(title));
});

test('a dialog whose button has gone meanwhile leaves the focus to the title of its screen', () => {
  const dialog = el('div');
  document.body.append(dialog);
  const leave = enterDialog(dialog);
  button.remove();
  dialog.remove();
  // The button is no longer connected, so `recoverFocus` doesn't wait: it climbs the surroundings
  // noted when the dialog entered, and the focus can be checked at once.
  leave();
  expect(document.activeElement).toBe(title);
});

test('a button that is disabled while its request runs has the focus again afterwards', async () => {
  button.disabled = true;
  await vi.waitFor(() => expect(document.activeElement).toBe(document.body));
  button.disabled = false;
  await vi.waitFor(() => expect(document.activeElement).toBe(button));
});

test('a button that was disabled before its dialog came has the focus again after it, also when it is enabled late', async () => {
  button.disabled = true;
  await vi.waitFor(() => expect(document.activeElement).toBe(document.body));
  const cancel = el('button');
  const dialog = el('div', cancel);
  document.body.append(dialog);
  const leave = enterDialog(dialog);
  cancel.focus();
  // Longer than the 100 ms between looks: one begun before the dialog finds the focus on `cancel`
  // and ends, so only `leave` can bring the button back.
  await new Promise((resolve) => setTimeout(resolve, 150));
  dialog.remove();
  leave();
  await new Promise((resolve) => setTimeout(resolve, 50));
  button.disabled = false;
  await vi.waitFor(() => expect(document.activeElement).toBe(button));
});

test('what the user has let go of doesn’t come back', async () => {
  button.blur();
  // The listener decides in a timeout, so a check made at once would prove nothing.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(document.activeElement).toBe(document.body);
});
