/*
 * Tests a storage that answers from memory at once and writes to the phone's native storage, or to
 * the web view's when that fails. `PhoneStorage` plays the native side and answers a timer turn
 * later, which leaves room for calls to overlap. `settle` waits for those answers, and `restart`
 * builds a new storage on the same phone, so that only what was really written comes back.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { plugins, type NativeStoragePlugin } from '../../platform/plugins.ts';
import { QVNativeStorage } from './QVNativeStorage.ts';

/** Native storage that answers later, like a phone's. */
class PhoneStorage implements NativeStoragePlugin {
  /**
   * Starts with the migration marked as done, so that only the test that clears this map goes
   * through it.
   */
  readonly values = new Map<string, string>([[QVNativeStorage.MIGRATION_COMPLETE_KEY, 'true']]);
  isBroken = false;
  /** How many answers are still to come. */
  awaited = 0;

  getItem(key: string): Promise<string> {
    return this.answer(() => {
      const value = this.values.get(key);
      // A missing key rejects instead of answering with an empty value.
      if (value === undefined) throw new Error('Nothing there');
      return value;
    });
  }

  setItem(key: string, value: string): Promise<void> {
    return this.answer(() => void this.values.set(key, value));
  }

  removeItem(key: string): Promise<void> {
    return this.answer(() => void this.values.delete(key));
  }

  keys(): Promise<string[]> {
    return this.answer(() => Array.from(this.values.keys()));
  }

  private async answer<T>(work: () => T): Promise<T> {
    // Counted before the first wait, so that `settle` sees the call as soon as it is made.
    this.awaited += 1;
    await new Promise((resolve) => setTimeout(resolve));
    this.awaited -= 1;
    // Checked after the wait, so a broken phone fails late, and the count is already back down by
    // then.
    if (this.isBroken) throw new Error('Out of order');
    return work();
  }
}

let phone: PhoneStorage;
let storage: QVNativeStorage;
const settle = async () => {
  // Waits at least once and then repeats, because one answer can set off the next call.
  do await new Promise((resolve) => setTimeout(resolve, 20));
  while (phone.awaited > 0);
};
const restart = async () => {
  // Writes under way have to reach the phone before the new storage loads from it.
  await settle();
  storage = new QVNativeStorage();
  await storage.initialize();
};

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  phone = new PhoneStorage();
  plugins.nativeStorage = phone;
  storage = new QVNativeStorage();
});

test('keeps values over a restart, in memory as they were given and natively as JSON writes them', async () => {
  await storage.initialize();
  storage.setItem('locale', 'pt-BR');
  storage.setItem('version', '1.50');
  storage.setItem('flag', true);
  // Neither the blank text nor `undefined` replaces the "true" from before.
  storage.setItem('flag', '   ');
  storage.setItem('flag', undefined);
  storage.setItem('gone', 'x');
  storage.removeItem('gone');
  const read = () => ['locale', 'version', 'flag', 'gone'].map((key) => storage.getItem(key));

  expect(read()).toEqual(['pt-BR', '1.50', 'true', '']);
  await restart();
  // JSON reads "1.50" as the number 1.5, so the zero is lost once the value comes from the phone.
  expect(read()).toEqual(['pt-BR', '1.5', 'true', '']);
  // The phone's map holds the migration mark first, so "locale" is second; an index past the end
  // gives an empty text.
  expect([storage.key(1), storage.key(9)]).toEqual(['locale', '']);
});

test('a load that ends late brings back nothing that was changed or removed meanwhile', async () => {
  phone.values.set('changed', 'old').set('removed', 'old').set('untouched', 'old');
  // Not awaited yet, so that the next two calls fall into the running load.
  const initialized = storage.initialize();
  storage.setItem('changed', 'new');
  storage.removeItem('removed');
  await initialized;

  expect(['changed', 'removed', 'untouched'].map((key) => storage.getItem(key))).toEqual(['new', '', 'old']);
});

test('clearing leaves what is stored right after it', async () => {
  phone.values.set('old', '1').set('kept', '1');
  localStorage.setItem('old', '1');
  await storage.initialize();
  storage.clear();
  // Follows without waiting, while the phone may still be busy with clearing.
  storage.setItem('kept', '2');
  expect(storage.getItem('old')).toBe('');
  await settle();

  expect(storage.getItem('old')).toBe('');
  // The migration mark is gone as well.
  expect(Object.fromEntries(phone.values)).toEqual({ kept: '2' });
  expect(localStorage.length).toBe(0);
});

test('moves the consent to usage sharing out of the web view, once', async () => {
  // Takes away the migration mark, which makes this the first start.
  phone.values.clear();
  localStorage.setItem('QV_LOCALE', 'de-DE');
  localStorage.setItem('account:usagesharing', 'false');
  await storage.initialize();
  expect(Object.fromEntries(phone.values)).toEqual({ 'account:usagesharing': 'false', __migration_complete__: 'true' });
  expect(storage.getItem('account:usagesharing')).toBe('false');

  // The mark is still there, so the restart must not fetch the consent from the web view again.
  phone.values.delete('account:usagesharing');
  await restart();
  expect(storage.getItem('account:usagesharing')).toBe('');
});

test.each([
  ['missing', () => delete plugins.nativeStorage],
  ['broken', () => (phone.isBroken = true)],
])('uses the web view’s storage when native storage is %s', async (_, breakIt) => {
  breakIt();
  await storage.initialize();
  storage.setItem('a', '1');
  storage.setItem('b', '2');
  await settle();
  expect({ ...localStorage }).toEqual({ a: '1', b: '2' });
  storage.removeItem('a');
  await settle();
  expect({ ...localStorage }).toEqual({ b: '2' });
  expect(storage.getItem('b')).toBe('2');
});

test('goes on with the value in memory when the device is full', async () => {
  phone.isBroken = true;
  // With the phone broken too, both places refuse the value and only memory is left.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError');
  });
  storage.setItem('a', '1');
  await settle();
  expect(storage.getItem('a')).toBe('1');
});

test('reads the web view’s storage at the start when there is no native storage', async () => {
  delete plugins.nativeStorage;
  localStorage.setItem('QV_LOCALE', 'de-DE');
  await storage.initialize();
  expect(storage.getItem('QV_LOCALE')).toBe('de-DE');
});

test('faulty native answers do not stop the start', async () => {
  // One key rejects and the other, the migration mark, answers `null`; neither may end up in
  // memory.
  phone.getItem = (key) => (key === 'lost' ? Promise.reject(new Error('Lost')) : Promise.resolve(null as never));
  phone.values.set('lost', '1');
  await storage.initialize();
  expect(storage.key(0)).toBe('');

  // A text where a list of keys is expected.
  phone.keys = () => Promise.resolve('nonsense' as never);
  await restart();
  expect(storage.getItem('lost')).toBe('');
});
