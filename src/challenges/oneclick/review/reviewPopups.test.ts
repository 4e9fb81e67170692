/*
 * Checks both review popups in a running app, through the DOM that a user would see. The first
 * table probes the limits of the excess warning, the second the order of callbacks and the stored
 * opt-out. Popups are put on the shared shield, which is set up before each test and reset after
 * it so that none leaks into the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { showApp } from '../../../../test/showApp.ts';
import { KXUserSettingsService } from '../../../core/storage/KXUserSettingsService.ts';
import { services } from '../../../registries.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { QVOneClickZDCSquadConflictPopupViewController as SquadConflict } from './QVOneClickZDCSquadConflictPopupViewController.ts';
import { QVOneClickZDCSubmitConfirmPopupViewController as SubmitConfirm } from './QVOneClickZDCSubmitConfirmPopupViewController.ts';

const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;

beforeEach(() => {
  document.body.append(showApp().getView().getRootElement());
  gPopupClickShield.init();
});

afterEach(() => gPopupClickShield.reset());

// The rows sit on the edges: exactly the requirement, exactly 110 percent, and one point above
// that. The last has a requirement of zero, where the card must stay hidden although 50 is more.
test.each([
  [900, 1000, 'none', false],
  [1000, 1000, 'none', false],
  [1050, 1000, '', false],
  [1100, 1000, '', false],
  [1101, 1000, '', true],
  [50, 0, 'none', false],
])('with %i points of %i, the excess is told', (total, required, display, isDanger) => {
  gPopupClickShield.setActivePopup(SubmitConfirm.create(3, 650, total, required));
  const card = find('.qv-warning-card-view');
  expect([card.style.display, card.classList.contains('danger')]).toEqual([display, isDanger]);
});

test.each([
  ['cancelled', '.text', false, ['exit']],
  ['confirmed', '.primary', false, ['exit', 'confirm']],
  ['confirmed for good', '.primary', true, ['exit', 'confirm']],
])('the warning about squads is %s', async (_, answer, isForGood, expected) => {
  let skips = false;
  // The object inherits the real service's methods without running its constructor; only the two
  // accessors of the opt-out are replaced, and they share the local flag.
  services.UserSettings = Object.assign(Object.create(KXUserSettingsService.prototype) as KXUserSettingsService, {
    getOneClickZDCSquadWarningSkip: () => skips,
    setOneClickZDCSquadWarningSkip: (skip: boolean) => (skips = skip),
  });
  expect([SquadConflict.shouldWarn(0), SquadConflict.shouldWarn(1)]).toEqual([false, true]);
  const heard: string[] = [];
  // The array serves as the observing owner too, since any object will do.
  SquadConflict.present(
    heard,
    2,
    () => heard.push('confirm'),
    () => heard.push('exit'),
  );
  if (isForGood) tap(find('.qv-one-click-zdc-squad-conflict-popup-view [role="checkbox"]'));
  tap(find(`.qv-one-click-zdc-squad-conflict-popup-view ${answer}`));
  await vi.waitFor(() => expect(heard).toEqual(expected));
  // Only the row that ticks the checkbox and confirms silences the warning; a plain confirmation
  // leaves it on.
  expect(SquadConflict.shouldWarn(1)).toBe(!isForGood);
});
