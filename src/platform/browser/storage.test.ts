/*
 * Checks both storages against the browser's real database. A second instance plays the page after
 * a reload: it shares no memory with the first and has to read what was stored. The databases
 * outlive a test, so each test removes the keys it wrote.
 */
import { expect, test, vi } from 'vitest';
import { BrowserNativeStorage } from './BrowserNativeStorage.ts';
import { BrowserProtectedStorage } from './BrowserProtectedStorage.ts';
import { LastingTable } from './LastingTable.ts';

test('native storage lasts, out of reach of the web view, and fails for what it lacks', async () => {
  const storage = new BrowserNativeStorage();
  await storage.setItem('locale', 'pt-BR');
  await storage.setItem('theme', 'dark');
  await storage.removeItem('theme');
  localStorage.clear();

  const afterReload = new BrowserNativeStorage();
  expect(await afterReload.keys()).toEqual(['locale']);
  expect(await afterReload.getItem('locale')).toBe('pt-BR');
  await expect(afterReload.getItem('theme')).rejects.toThrow();
  await afterReload.removeItem('locale');
});

test('protected storage lasts, encrypted, in the order of the writes', async () => {
  const storage = await BrowserProtectedStorage.open();
  storage.setItem('access', 'a secret token');
  storage.setItem('refresh', 'another');
  storage.removeItem('refresh');
  storage.setItem('last', 'written');
  // Answered from memory, whether or not the writes have reached the database.
  expect([storage.getItem('access'), storage.getItem('refresh')]).toEqual(['a secret token', null]);

  // `setItem` gives no promise to wait for. As writes run in turn, a stored `last` proves that the
  // earlier ones are through, the removal of `refresh` included.
  const afterReload = await vi.waitUntil(async () => {
    const reopened = await BrowserProtectedStorage.open();
    return reopened.getItem('last') && reopened;
  });
  expect([afterReload.getItem('access'), afterReload.getItem('refresh')]).toEqual(['a secret token', null]);

  // Read past the storage class, to see the bytes as they lie in the database.
  const lasting = await new LastingTable<{ data: ArrayBuffer }>('kvaro-protected-storage').get('access');
  expect(new TextDecoder().decode(lasting?.data)).not.toContain('secret');
  for (const key of ['access', 'last']) afterReload.removeItem(key);
});

test('protected storage opens without a text that is damaged', async () => {
  const sealed = new LastingTable<object>('kvaro-protected-storage');
  // Has the shape of a sealed text, but fails the authentication that AES-GCM makes when
  // decrypting. `load` then skips this key instead of giving up on the rest.
  await sealed.set('damaged', { iv: new Uint8Array(12), data: new ArrayBuffer(32) });
  expect((await BrowserProtectedStorage.open()).getItem('damaged')).toBeNull();
  await sealed.remove('damaged');
});
