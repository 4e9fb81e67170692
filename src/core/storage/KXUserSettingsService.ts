/*
 * Reads and writes small texts in the app's storage, enciphering values on the way in and
 * deciphering them on the way out with a key from the configuration, which therefore has to be
 * loaded first. Account settings take the same path under a key that begins with the enciphered
 * account id, so `setUserKey` has to come before them. Session values go to `sessionStorage` as
 * they are. `checkLocalStorageVersion` carries the contents of older versions over, one version at
 * a time.
 */
import { services } from '../../registries.ts';
import { getAppMain, getStorage } from '../appMain.ts';
import { KXObject } from '../base/KXObject.ts';
import { STORAGE_DEEP_LINK_KEY, STORAGE_LOCALE_KEY, STORAGE_PN_STATUS_KEY } from '../constants/appConstants.ts';
import { UserSettingsKey } from '../constants/UserSettingsKey.ts';
import { ValueUtils } from '../utils/ValueUtils.ts';
import { QVNativeStorage, type StorableValue } from './QVNativeStorage.ts';
import { TEA } from './TEA.ts';

/** Stored as they are, since they are read without this service or before the configuration has loaded. */
const PLAIN_KEYS: readonly string[] = [
  UserSettingsKey.ASSETS_VERSION,
  UserSettingsKey.LOCAL_STORAGE_VERSION,
  STORAGE_DEEP_LINK_KEY,
  STORAGE_LOCALE_KEY,
  STORAGE_PN_STATUS_KEY,
  QVNativeStorage.MIGRATION_COMPLETE_KEY,
];

function encipher(text: string): string {
  return TEA.encrypt(text, getAppMain().getConfigRepository().getConfigString('storageCipherKey'));
}

function decipher(text: string): string {
  return TEA.decrypt(text, getAppMain().getConfigRepository().getConfigString('storageCipherKey'));
}

/**
 * The small settings of the app, at three levels: for the device, for the signed-in account, and for this run of the
 * app. Those of the first two are enciphered; one that cannot be deciphered counts as absent.
 */
export class KXUserSettingsService extends KXObject {
  /**
   * An invalid value such as `undefined` is skipped and leaves the stored one in place; deleting
   * takes `removeItem`.
   */
  setItem(key: string, value: StorableValue): void {
    if (ValueUtils.isValid(value)) getStorage().setItem(key, encipher(String(value)));
  }

  /**
   * An empty result gives the fallback too, so a stored empty text can't be told from a missing
   * one.
   */
  getItem(key: string, fallback = ''): string {
    return decipher(getStorage().getItem(key) ?? '') || fallback;
  }

  removeItem(key: string): void {
    getStorage().removeItem(key);
  }

  setUserItem(key: string, value: StorableValue): void {
    this.setItem(this.createUserKey(key), value);
  }

  getUserItem(key: string, fallback = ''): string {
    return this.getItem(this.createUserKey(key), fallback);
  }

  removeUserItem(key: string): void {
    this.removeItem(this.createUserKey(key));
  }

  /** Answers the account's flag as it stands, and then changes it when told how. */
  checkUserItemBool(key: string, on?: boolean): boolean {
    // Has to be read before the change below, as the caller wants the earlier state.
    const wasOn = this.parseBool(this.getUserItem(key));
    if (on === true) this.setUserItem(key, true);
    else if (on === false) this.removeUserItem(key);
    return wasOn;
  }

  /**
   * Nothing is enciphered here. When the session storage is full, the error is only logged, so
   * callers can't rely on finding the value later.
   */
  setSessionItem(key: string, value: string | number | boolean): void {
    try {
      sessionStorage.setItem(key, String(value));
    } catch (error) {
      console.warn(`The web view has no room for "${key}"`, error);
    }
  }

  getSessionItem(key: string): string | null {
    return sessionStorage.getItem(key);
  }

  removeSessionItem(key: string): void {
    sessionStorage.removeItem(key);
  }

  /** Makes the account the one whose settings are read and written. */
  setUserKey(accountId: string | number): void {
    // Lower case makes "1000A" and "1000a" the same account.
    const id = String(accountId).toLowerCase();
    // Enciphered here and once more in `setItem`. `getItem` takes off the outer layer, which
    // leaves the enciphered id for `createUserKey`; `getUserKey` takes off the inner one.
    if (id !== this.getUserKey()) this.setItem(UserSettingsKey.ACCOUNT_KEY, encipher(id));
  }

  getUserKey(): string {
    return decipher(this.getUserKeyEncrypted());
  }

  getUserKeyEncrypted(): string {
    return this.getItem(UserSettingsKey.ACCOUNT_KEY);
  }

  clearUserKey(): void {
    this.removeItem(UserSettingsKey.ACCOUNT_KEY);
  }

  /**
   * Relies on the same id giving the same enciphered text each time; otherwise an account would
   * not find its settings again. Without an account the key starts with the colon.
   */
  createUserKey(key: string): string {
    return `${this.getUserKeyEncrypted()}:${key}`;
  }

  setUsageSharingEnabled(enabled: boolean): void {
    this.setUserItem(UserSettingsKey.USAGE_SHARING, enabled);
    services.revenueSDK?.setUsageSharingConsent(enabled);
  }

  /**
   * Sharing counts as enabled until the account has a stored choice. A stored "false" is not
   * empty, so it wins over the fallback.
   */
  getUsageSharingEnabled(): boolean {
    return this.parseBool(this.getUserItem(UserSettingsKey.USAGE_SHARING, 'true'));
  }

  setZDCValidationSkip(skip: boolean): void {
    this.setUserItem(UserSettingsKey.ZDC_VALIDATION_SKIP, skip);
  }

  getZDCValidationSkip(): boolean {
    return this.getUserItem(UserSettingsKey.ZDC_VALIDATION_SKIP) === 'true';
  }

  setOneClickZDCSquadWarningSkip(skip: boolean): void {
    this.setUserItem(UserSettingsKey.ONE_CLICK_ZDC_SQUAD_WARNING_SKIP, skip);
  }

  getOneClickZDCSquadWarningSkip(): boolean {
    return this.getUserItem(UserSettingsKey.ONE_CLICK_ZDC_SQUAD_WARNING_SKIP) === 'true';
  }

  setSwapDuplicatesWarningSkip(skip: boolean): void {
    this.setUserItem(UserSettingsKey.BULK_ACTION_SWAP_TRADEABLES, skip);
  }

  getSwapDuplicatesWarningSkip(): boolean {
    return this.getUserItem(UserSettingsKey.BULK_ACTION_SWAP_TRADEABLES) === 'true';
  }

  setMeasurementSystem(system: string): void {
    this.setUserItem(UserSettingsKey.MEASUREMENT_SYSTEM, system);
  }

  getMeasurementSystem(fallback: string): string {
    return this.getUserItem(UserSettingsKey.MEASUREMENT_SYSTEM, fallback);
  }

  /**
   * Bypasses `setItem` to stay plain, as `getVersion` reads it without deciphering.
   */
  setAssetsVersion(version: number): void {
    getStorage().setItem(UserSettingsKey.ASSETS_VERSION, String(version));
  }

  getAssetsVersion(): number | undefined {
    return this.getVersion(UserSettingsKey.ASSETS_VERSION);
  }

  setLocalStorageVersion(version: number): void {
    getStorage().setItem(UserSettingsKey.LOCAL_STORAGE_VERSION, String(version));
  }

  getLocalStorageVersion(): number | undefined {
    return this.getVersion(UserSettingsKey.LOCAL_STORAGE_VERSION);
  }

  /** Brings what an earlier version of the app has stored to the form that the configuration asks for. */
  checkLocalStorageVersion(): void {
    const storedVersion = this.getLocalStorageVersion();
    if (storedVersion === undefined) return; // nothing is stored, or all of it in today's form
    const newVersion = getAppMain().getConfigRepository().getConfigNumber('localStorageVersion');
    // From 0 to 2, for example, step 1 enciphers the storage, and step 2 throws and clears it. A
    // stored version at or above the configured one skips the loop.
    for (let version = storedVersion + 1; version <= newVersion; version += 1) {
      try {
        this.upgradeLocalStorageVersion(version);
      } catch (error) {
        console.warn('The stored settings could not be upgraded and are dropped', error);
        this.clearLocalStorage();
      }
      // Noted after a failed step too, since clearing has removed the number and the next step
      // builds on it.
      this.setLocalStorageVersion(version);
    }
  }

  upgradeLocalStorageVersion(version: number): void {
    if (version !== 1) throw new Error('Wrong localStorage version number');
    this.encipherStorage();
  }

  clearLocalStorage(): void {
    getStorage().clear();
  }

  parseBool(text: string): boolean {
    return text.toLowerCase() === 'true';
  }

  private getVersion(key: UserSettingsKey): number | undefined {
    const text = getStorage().getItem(key);
    // The text "0" is not empty and gives version 0; an empty or non-numeric text gives
    // `undefined`.
    return text && Number.isFinite(Number(text)) ? Number(text) : undefined;
  }

  private encipherStorage(): void {
    const storage = getStorage();
    const entries: [key: string, text: string][] = [];
    // The number of entries collected so far is also the next index; an empty key marks the end.
    for (let key = storage.key(0); key; key = storage.key(entries.length)) {
      entries.push([key, storage.getItem(key) ?? '']);
    }
    // Cleared only after everything is copied, because account settings return under other keys
    // and the old plain ones must not remain.
    this.clearLocalStorage();
    for (const [key, text] of entries) {
      // "1000a:MEASUREMENT_SYSTEM:old" gives the account "1000a" and the setting
      // "MEASUREMENT_SYSTEM"; a key without a colon has no setting and keeps its name.
      const [account = '', setting] = key.split(':');
      if (PLAIN_KEYS.includes(key)) storage.setItem(key, text);
      else if (key === UserSettingsKey.ACCOUNT_KEY) this.setItem(key, encipher(text));
      else this.setItem(setting === undefined ? key : `${encipher(account)}:${setting}`, text);
    }
  }
}
