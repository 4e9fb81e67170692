import { plugins, type NativeStoragePlugin } from '../../platform/plugins.ts';
import { KXObject } from '../base/KXObject.ts';
import { UserSettingsKey } from '../constants/UserSettingsKey.ts';
import { ValueUtils } from '../utils/ValueUtils.ts';

export type StorableValue = string | number | boolean | null | undefined;

/** Native storage keeps JSON values in their normal form; any other text stays as it is. */
function toNativeText(text: string): string {
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === 'string' ? value : JSON.stringify(value);
  } catch {
    return text;
  }
}

function getWebViewKeys(): string[] {
  return Array.from({ length: localStorage.length }, (_, index) => localStorage.key(index) as string);
}

/**
 * What the app keeps between runs. Reads are answered from memory, which is filled at the start from the container's
 * native storage and written through to it. The web view's own storage stands in where native storage is missing or
 * refuses a change.
 */
export class QVNativeStorage extends KXObject {
  static readonly MIGRATION_COMPLETE_KEY = '__migration_complete__';

  private readonly cache = new Map<string, string>();
  /** Set or removed in this run: a load under way may still bring the older value. */
  private readonly changedKeys = new Set<string>();
  private isCleared = false;
  private isInitialized = false;

  /** Settles when the stored values have been read, and answers whether all could be. It never fails. */
  async initialize(): Promise<boolean> {
    if (this.isInitialized) return true;
    if (plugins.nativeStorage) await this.migrate(plugins.nativeStorage);
    this.isInitialized = await this.load();
    return this.isInitialized;
  }

  /** Answers the empty text for a key that holds nothing. */
  getItem(key: string): string {
    const text = this.cache.get(key) ?? '';
    if (text === '') void this.load(); // an earlier load may have missed it
    return text;
  }

  /** Ignores a value that is absent or blank. */
  setItem(key: string, value: StorableValue): void {
    if (ValueUtils.isEmpty(value)) return;
    const text = String(value);
    this.cache.set(key, text);
    this.changedKeys.add(key);
    void this.store(key, text);
  }

  removeItem(key: string): void {
    this.cache.delete(key);
    this.changedKeys.add(key);
    void this.discard(key);
  }

  clear(): void {
    this.cache.clear();
    this.isCleared = true;
    localStorage.clear();
    if (plugins.nativeStorage) void this.clearNative(plugins.nativeStorage);
  }

  /** The key at a position, in the order in which the keys came; the empty text past the end. */
  key(index: number): string {
    return Array.from(this.cache.keys())[index] ?? '';
  }

  /** Versions without native storage kept all in the web view; the consent to usage sharing is what moves from there. */
  private async migrate(native: NativeStoragePlugin): Promise<void> {
    const marker = QVNativeStorage.MIGRATION_COMPLETE_KEY;
    try {
      await native.getItem(marker);
    } catch {
      const key = getWebViewKeys().find((name) => name.toLowerCase().includes(UserSettingsKey.USAGE_SHARING));
      const text = key && localStorage.getItem(key);
      if (text) await this.attempt(() => native.setItem(key, toNativeText(text)));
      await this.attempt(() => native.setItem(marker, 'true'));
    }
  }

  private async load(): Promise<boolean> {
    const native = plugins.nativeStorage;
    if (!native) {
      for (const key of getWebViewKeys()) this.takeOver(key, localStorage.getItem(key));
      return true;
    }
    const read = (key: string) => this.attempt(async () => this.takeOver(key, await native.getItem(key)));
    let reads: boolean[] = [];
    const isListed = await this.attempt(async () => (reads = await Promise.all((await native.keys()).map(read))));
    return isListed && !reads.includes(false);
  }

  private takeOver(key: string, value: unknown): void {
    if (this.isCleared || this.changedKeys.has(key) || !ValueUtils.isValid(value)) return;
    this.cache.set(key, typeof value === 'string' ? value : JSON.stringify(value));
  }

  private async store(key: string, text: string): Promise<void> {
    const native = plugins.nativeStorage;
    const isStored = native && (await this.attempt(() => native.setItem(key, toNativeText(text))));
    if (!isStored) await this.attempt(async () => localStorage.setItem(key, text)); // it may be full
  }

  private async discard(key: string): Promise<void> {
    const native = plugins.nativeStorage;
    const isRemoved = native && (await this.attempt(() => native.removeItem(key)));
    if (!isRemoved) localStorage.removeItem(key);
  }

  private async clearNative(native: NativeStoragePlugin): Promise<void> {
    await this.attempt(async () => {
      const keys = await native.keys();
      const oldKeys = keys.filter((key) => !this.cache.has(key)); // the others were set since
      await Promise.all(oldKeys.map((key) => this.attempt(() => native.removeItem(key))));
    });
  }

  /** Answers whether the work was done. The app goes on either way: it has the values in memory. */
  private async attempt(work: () => Promise<unknown>): Promise<boolean> {
    try {
      await work();
      return true;
    } catch (error) {
      console.warn('The device’s storage failed', error);
      return false;
    }
  }
}
