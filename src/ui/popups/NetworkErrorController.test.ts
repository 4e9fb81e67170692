/*
 * Feeds failure codes to the controller of a whole app and reads the resulting alerts from the
 * `dialog` elements in the document. `close` dismisses the open alert and returns the message of
 * the next, so that a test can walk through the queue. The mocked `logout` on the login controller
 * shows when a critical failure ends in a sign-out.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import { KVAROApp } from '../../app/KVAROApp.ts';
import { createAccessObjects, createLoadTimeMembers, createServices } from '../../app/composition.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { BrowserDialogs } from '../../platform/browser/BrowserDialogs.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { QVLoginController } from '../../signin/login/QVLoginController.ts';
import { ClickShieldType } from '../layers/KXClickShieldView.ts';
import { gClickShield } from '../layers/shields.ts';
import type { NetworkErrorController } from './NetworkErrorController.ts';

let controller: NetworkErrorController;
const logout = vi.fn();

/**
 * Cuts off the asterisk that precedes a key without a translation; without an open alert the
 * result is undefined.
 */
const getShown = (): string | undefined => document.querySelector('dialog p')?.textContent?.slice(1);

/** Closes the alert and answers the message of the one that follows. */
async function close(): Promise<string | undefined> {
  const dialog = document.querySelector('dialog');
  dialog?.close();
  await vi.waitFor(() => expect(dialog?.isConnected).toBe(false));
  // Gives the callback of the closed alert a turn, so that a following alert is there before its
  // text is read.
  await Promise.resolve();
  return getShown();
}

beforeEach(() => {
  const app = new KVAROApp();
  app.getConfigRepository().setDataObject({ storageCipherKey: 'a key for the test' });
  showApp(app);
  createLoadTimeMembers();
  createAccessObjects();
  createServices();
  plugins.device = { uuid: 'device' };
  plugins.dialogs = new BrowserDialogs();
  logout.mockReset();
  app.setLoginController(Object.assign(new QVLoginController(), { logout }));
  controller = app.getNetworkErrorController();
});

test('shows one failure after the other', async () => {
  // The 404 opens its alert at once; 429 and 0 wait behind it in this order.
  for (const code of [404, 429, 0]) controller.handleStatus(code);
  expect(document.querySelectorAll('dialog')).toHaveLength(1);
  expect(getShown()).toBe('popup.error.serviceNotFound');
  expect(await close()).toBe('popup.error.RateLimitBody');
  expect(await close()).toBe('popup.error.networkerrorNotCritical');
  expect(await close()).toBeUndefined();
  expect(logout).not.toHaveBeenCalled();
});

test('after a critical one the user is signed out of the game, and what else failed is forgotten', async () => {
  const sendData = vi.spyOn(services.QOR, 'sendData');
  gClickShield.showShield(ClickShieldType.LOADING);
  services.PlayerHealth.trackTimeSpent(90);
  controller.handleStatus(404);
  controller.handleStatus(500);
  // The 500 is still waiting behind the alert for the 404, so its clean-up, which takes the shield
  // away, hasn't run yet.
  expect(gClickShield.isShowing()).toBe(true);
  expect(await close()).toBe('popup.error.serverdownSignOut');
  expect(gClickShield.isShowing()).toBe(false);
  expect(sendData.mock.calls).toMatchObject([['error', { type: 'disconnect', errid: 'server_error' }]]);
  expect(services.UserSettings.getUserItem(UserSettingsKey.PLAYER_HEALTH_TIME_SPENT)).toBe('90');
  // Comes while the alert for the 500 is open and is dropped by the sign-out, so there is one
  // logout and no further alert.
  controller.handleStatus(401);
  expect(logout).not.toHaveBeenCalled();
  expect(await close()).toBeUndefined();
  expect(logout.mock.calls).toEqual([['error', true]]);
  controller.handleStatus(404);
  // `close` fails when there is no dialog, as `undefined` isn't `false`. This therefore also shows
  // that a new failure gets its alert again after a sign-out.
  expect(await close()).toBeUndefined();
});

test.each([
  [204, 'popup.error.invalidrequestTitle', false],
  [403, 'popup.title.genericError', false],
  [429, 'popup.error.RateLimitHeader', false],
  [458, 'popup.error.captcharequiredTitle', true],
  [468, 'signedontoanotherdevice.title', true],
  [480, 'popup.error.ServiceIsDisabledTitle', false],
  [503, 'popup.error.ServiceIsDisabledTitle', false],
  [20004, 'popup.error.cannotcontinueTitle', true],
])('%i has the title "%s" and is critical: %s', (code, title, isCritical) => {
  // A code without texts of its own, such as 403, gets the generic title.
  expect(controller.generateDefaultErrorMessage(code).title).toBe(title);
  expect(controller.checkCriticalStatus(code)).toBe(isCritical);
});
