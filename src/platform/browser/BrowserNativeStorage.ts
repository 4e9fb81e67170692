/*
 * Keeps texts by key in a table that outlasts a reload, and goes to that table on every call, with
 * no copy in memory.
 */
import type { NativeStoragePlugin } from '../plugins.ts';
import { LastingTable } from './LastingTable.ts';

export class BrowserNativeStorage implements NativeStoragePlugin {
  private readonly values = new LastingTable<string>('kvaro-native-storage');

  async getItem(key: string): Promise<string> {
    const value = await this.values.get(key);
    // Absence is an error here, not an answer; an empty text counts as a value.
    if (value === undefined) throw new Error(`Native storage holds nothing under "${key}"`);
    return value;
  }

  setItem(key: string, value: string): Promise<void> {
    return this.values.set(key, value);
  }

  removeItem(key: string): Promise<void> {
    return this.values.remove(key);
  }

  keys(): Promise<string[]> {
    return this.values.keys();
  }
}
