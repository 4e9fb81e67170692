/*
 * Runs the screen against the real settings in a started app, with a new controller for each look.
 * What a switch shows can therefore come only from what was stored, not from an earlier screen.
 */
import { expect, test } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { startApp } from '../../../test/startApp.ts';
import { services } from '../../registries.ts';
import { QVResetWarningsViewController } from './QVResetWarningsViewController.ts';

/** Opens the screen and tells which warnings are on; with a number, after a tap on that one. */
function open(tapped?: number): string {
  const screen = new QVResetWarningsViewController();
  screen.init();
  document.body.replaceChildren(screen.getView().getRootElement());
  // Called by hand, as no navigation controller shows the screen here; this call sets the
  // switches.
  screen.viewDidAppear();
  const switches = [...document.querySelectorAll('[role=switch]')];
  if (tapped !== undefined) tap(switches[tapped]!);
  return switches.map(({ ariaChecked }) => (ariaChecked === 'true' ? 'on' : 'off')).join(' ');
}

test('a warning stays off for the user or for the device, also in the next run', async () => {
  await startApp();
  expect(open()).toBe('on on on on on on on');
  for (let index = 0; index < 7; index += 1) open(index);
  expect(open()).toBe('off off off off off off off');

  sessionStorage.clear(); // the run has ended
  expect(open()).toBe('off off off off off off off');
  services.UserSettings.setUserKey('another');
  // Switches 1 and 4, counted from 0, belong to the device and stay off for the other user.
  expect(open()).toBe('on off on on off on on');
  open(1);
  expect(open(4)).toBe('on on on on on on on');
  expect(open()).toBe('on on on on on on on');
});
