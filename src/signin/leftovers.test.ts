/*
 * Walks through the settings and the first steps of a new club twice, and expects the second,
 * counted pass to leave nothing behind. Both walks tap real selectors, close what they opened with
 * `dealloc` and end only when the click shield is gone, so that work still under way isn't taken
 * for a leftover.
 */
import { expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../test/countLeftovers.ts';
import { enterGame } from '../../test/enterGame.ts';
import { tap } from '../../test/Finger.ts';
import { openScreen } from '../../test/openScreen.ts';
import { startApp } from '../../test/startApp.ts';
import { getAppMain } from '../core/appMain.ts';
import { gClickShield, gPopupClickShield } from '../ui/layers/shields.ts';
import { QVLoginController } from './login/QVLoginController.ts';
import { OnboardingNavigationController } from './onboarding/OnboardingNavigationController.ts';
import { QVAppSettingsViewController } from './settings/QVAppSettingsViewController.ts';

/**
 * `waitFor` repeats the tap until it no longer throws, so a walk can name a button before its
 * screen is there.
 */
const press = (selector: string): Promise<void> =>
  vi.waitFor(() => tap(document.querySelector(selector)!), { interval: 5 });
const untilQuiet = (): Promise<void> => vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));

test('whoever has looked through the settings leaves nothing behind', async () => {
  await enterGame('platforms');
  gPopupClickShield.init();
  const look = async (): Promise<void> => {
    const settings = new QVAppSettingsViewController();
    settings.init();
    const stack = openScreen(settings);
    await press('.persona .btn-standard');
    await press('.qv-persona-selector-item.more');
    await press('.kx-dialog-view .text');
    stack.popToViewController(settings);
    await press('.warnings');
    await press('.qv-toggle-cell-view');
    stack.popToViewController(settings);
    await press('.about');
    stack.dealloc();
    await untilQuiet();
  };
  // This pass stays uncounted: what the app creates once and then keeps would otherwise look like
  // a leftover of the walk.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});

test.each(['phone', 'landscape'])('a new club leaves nothing of its first steps behind: %s', async (layout) => {
  const started = await startApp('returning');
  document.body.className = layout;
  const login = new QVLoginController();
  started.app.setLoginController(login);
  login.login();
  // The controller loads the game screens before it shows the onboarding, so from here on the walk
  // finds them loaded.
  await vi.waitFor(() => expect(started.shown).toEqual(['showOnboardingView']));
  const look = async (): Promise<void> => {
    const onboarding = new OnboardingNavigationController();
    onboarding.init();
    getAppMain().getRootViewController().presentViewController(onboarding);
    await press('.qv-welcome-back .primary');
    await press('.qv-custom-selection-tile-view');
    await press(layout === 'phone' ? '.qv-onboarding-select-view--footer button' : '.qv-league-info-panel .primary');
    await press('.qv-squad-slot-view[index="5"] .item');
    await untilQuiet();
    onboarding.dealloc();
  };
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
