/*
 * Runs the settings service on a real app and its storage. Each call of `start` stands for a
 * restart: a new app initializes its storage from what is already stored. The service has no
 * fields of its own and looks up app and storage at each call, so one instance serves all tests
 * and follows every restart. Some tests write to the storage directly, to imitate damaged or older
 * contents.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { KVAROApp } from '../../app/KVAROApp.ts';
import { getStorage, setAppMain } from '../appMain.ts';
import { UserSettingsKey } from '../constants/UserSettingsKey.ts';
import { KXUserSettingsService } from './KXUserSettingsService.ts';

const settings = new KXUserSettingsService();

/** Starts the app on what earlier runs have stored. */
async function start(configuration: Record<string, unknown> = {}): Promise<void> {
  const app = new KVAROApp();
  // The spread comes last, so that a test can replace the cipher key or the version, even with
  // `undefined`.
  app.getConfigRepository().setDataObject({ storageCipherKey: 'k3y', localStorageVersion: 1, ...configuration });
  setAppMain(app);
  await app.getStorage().initialize();
}

beforeEach(() => start());

test('keeps device and account settings over a restart, enciphered', async () => {
  settings.setUserKey('1000A');
  settings.setItem('counter', 27);
  settings.setUserItem(UserSettingsKey.MEASUREMENT_SYSTEM, 'metric');
  // Not a valid value, so the 27 stays.
  settings.setItem('counter', undefined);
  await start();

  expect(settings.getUserKey()).toBe('1000a');
  expect(settings.getItem('counter', '0')).toBe('27');
  expect(settings.getMeasurementSystem('imperial')).toBe('metric');
  // Covers keys as well as values: the account id must not show in the prefix of an account
  // setting either.
  expect(JSON.stringify({ ...localStorage })).not.toMatch(/1000a|27|metric/i);
});

test('gives each account its own settings and finds them again', () => {
  settings.setUserKey('first');
  settings.setUsageSharingEnabled(false);
  settings.setZDCValidationSkip(true);
  settings.clearUserKey();
  settings.setUserKey('second');
  // The second account has stored nothing and gets the defaults: sharing on, skipping off.
  expect([settings.getUsageSharingEnabled(), settings.getZDCValidationSkip()]).toEqual([true, false]);
  settings.clearUserKey();
  // Ids are compared in lower case, so this is the first account again.
  settings.setUserKey('FIRST');
  expect([settings.getUsageSharingEnabled(), settings.getZDCValidationSkip()]).toEqual([false, true]);
});

test('reads a damaged setting and one under another cipher key as absent, and the others still', async () => {
  settings.setItem('damaged', 'x');
  settings.setItem('sound', 'x');
  // Goes past the service and leaves a text that was not enciphered.
  getStorage().setItem('damaged', 'true');
  expect([settings.getItem('damaged', '0'), settings.getItem('sound')]).toEqual(['0', 'x']);

  await start({ storageCipherKey: 'other' });
  expect(settings.getItem('sound', '0')).toBe('0');
});

test('stores no setting in the clear when the deployment has no cipher key', async () => {
  await start({ storageCipherKey: undefined });
  settings.setItem('secret', 'x');
  expect(localStorage).toHaveLength(0);
  expect(settings.getItem('secret', '0')).toBe('0');
});

test('answers an account’s flag as it was before the change', () => {
  // `undefined` only reads, so each change shows in the answer after it.
  const flags = [undefined, true, undefined, false, undefined].map((on) => settings.checkUserItemBool('seen', on));
  expect(flags).toEqual([false, false, true, true, false]);
});

test('enciphers the settings of the first versions, except those that are read as they are', async () => {
  // Without a stored version the check would return at once and upgrade nothing.
  localStorage.setItem('LocalStorageVersion', '0');
  localStorage.setItem('AssetsVersion', '5');
  localStorage.setItem('QV_LOCALE', 'de-DE');
  localStorage.setItem('ACCOUNT_KEY', '1000a');
  // The upgrade keeps the first two parts of such a key and drops the third.
  localStorage.setItem('1000a:MEASUREMENT_SYSTEM:old', 'metric');
  localStorage.setItem('PLAYER_HEALTH_TIME_SPENT', '12');
  await start();
  settings.checkLocalStorageVersion();
  await start();

  expect(settings.getLocalStorageVersion()).toBe(1);
  expect(settings.getAssetsVersion()).toBe(5);
  expect(getStorage().getItem('QV_LOCALE')).toBe('de-DE');
  expect(settings.getUserKey()).toBe('1000a');
  expect(settings.getMeasurementSystem('')).toBe('metric');
  expect(settings.getItem('PLAYER_HEALTH_TIME_SPENT')).toBe('12');
});

test('drops what it has no upgrade for, and leaves a fresh storage alone', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  await start({ localStorageVersion: 2 });
  settings.setItem('old', 'x');
  settings.checkLocalStorageVersion();
  // No version was stored, so the check touched nothing and noted none.
  expect([settings.getItem('old'), settings.getLocalStorageVersion()]).toEqual(['x', undefined]);

  // From 1 to 2 there is no upgrade, so the settings are cleared and 2 is noted.
  settings.setLocalStorageVersion(1);
  settings.checkLocalStorageVersion();
  expect([settings.getItem('old'), settings.getLocalStorageVersion()]).toEqual(['', 2]);
});
