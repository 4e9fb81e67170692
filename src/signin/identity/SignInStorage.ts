import { getStorage } from '../../core/appMain.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { plugins, type ProtectedStoragePlugin } from '../../platform/plugins.ts';

export const StorageKey = textEnum({
  ACCESS_TOKEN: '_parn.identity.access_token',
  ACCESS_EXPIRE: '_parn.identity.access_expire',
  REFRESH_TOKEN: '_parn.identity.refresh_token',
  REFRESH_EXPIRE: '_parn.identity.refresh_expire',
  PID: '_parn.identity.pidId',
  TIMESTAMP: '_parn.identity.timestamp',
  /** There from the beginning of a sign-out to its end, which the app may not live to see. */
  SIGN_OUT: '_parn.identity.sign_out',
});
export type StorageKey = EnumValue<typeof StorageKey>;

const keys = Object.values(StorageKey);

/** What stays on the device of a sign-in, in the platform's protected storage. */
export class SignInStorage {
  private isPrepared = false;

  /** Answers whether the values are stored: all of them, or none. */
  write(values: Partial<Readonly<Record<StorageKey, string>>>): boolean {
    const storage = plugins.protectedStorage;
    if (!storage) return false;
    for (const [key, value] of Object.entries(values)) storage.setItem(key, value);
    return true;
  }

  read(key: StorageKey): string | null {
    this.prepare();
    return plugins.protectedStorage?.getItem(key) ?? null;
  }

  remove(key: StorageKey): void {
    plugins.protectedStorage?.removeItem(key);
  }

  clear(): void {
    for (const key of keys) this.remove(key);
  }

  /** Finds what the last run of the app has left, and finishes a sign-out that was cut short. */
  private prepare(): void {
    const storage = plugins.protectedStorage;
    if (!storage || this.isPrepared) return;
    this.isPrepared = true;
    if (storage.getItem(StorageKey.SIGN_OUT) === null) this.moveFromOrdinaryStorage(storage);
    else this.clear();
  }

  /** Earlier versions kept the sign-in among the app's other data; whoever comes from them stays signed in. */
  private moveFromOrdinaryStorage(storage: ProtectedStoragePlugin): void {
    if (keys.some((key) => storage.getItem(key) !== null)) return;
    for (const key of keys) {
      const value = getStorage().getItem(key);
      if (!value) continue;
      storage.setItem(key, value);
      getStorage().removeItem(key);
    }
  }
}
