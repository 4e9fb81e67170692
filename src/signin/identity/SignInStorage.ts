import { getStorage } from '../../core/appMain.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { plugins } from '../../platform/plugins.ts';

export const StorageKey = textEnum({
  ACCESS_TOKEN: '_parn.identity.access_token',
  ACCESS_EXPIRE: '_parn.identity.access_expire',
  REFRESH_TOKEN: '_parn.identity.refresh_token',
  REFRESH_EXPIRE: '_parn.identity.refresh_expire',
  PID: '_parn.identity.pidId',
  TIMESTAMP: '_parn.identity.timestamp',
});
export type StorageKey = EnumValue<typeof StorageKey>;

const keys = Object.values(StorageKey);

/** What stays on the device of a sign-in, in the platform's protected storage. */
export class SignInStorage {
  private hasMoved = false;

  /** Answers whether the values are stored: all of them, or none. */
  write(values: Partial<Readonly<Record<StorageKey, string>>>): boolean {
    const storage = plugins.protectedStorage;
    if (!storage) return false;
    for (const [key, value] of Object.entries(values)) storage.setItem(key, value);
    return true;
  }

  read(key: StorageKey): string | null {
    if (!this.hasMoved) this.moveFromOrdinaryStorage();
    return plugins.protectedStorage?.getItem(key) ?? null;
  }

  clear(): void {
    for (const key of keys) plugins.protectedStorage?.removeItem(key);
  }

  /** Earlier versions kept the sign-in among the app's other data; whoever comes from them stays signed in. */
  private moveFromOrdinaryStorage(): void {
    const storage = plugins.protectedStorage;
    if (!storage) return;
    this.hasMoved = true;
    if (keys.some((key) => storage.getItem(key) !== null)) return;
    for (const key of keys) {
      const value = getStorage().getItem(key);
      if (!value) continue;
      storage.setItem(key, value);
      getStorage().removeItem(key);
    }
  }
}
