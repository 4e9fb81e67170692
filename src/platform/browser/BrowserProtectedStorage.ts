import type { ProtectedStoragePlugin } from '../plugins.ts';
import { LastingTable } from './LastingTable.ts';

interface SealedText {
  readonly iv: Uint8Array<ArrayBuffer>;
  readonly data: ArrayBuffer;
}

/** The key never leaves the browser: scripts can use it, but nobody can read it out. */
function findOrMakeKey(): Promise<CryptoKey> {
  return new LastingTable<CryptoKey>('kvaro-protected-storage-key').getOrMake('key', () =>
    crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']),
  );
}

/** Keeps its texts in the clear only in memory; what lasts is encrypted. */
export class BrowserProtectedStorage implements ProtectedStoragePlugin {
  private readonly sealed = new LastingTable<SealedText>('kvaro-protected-storage');
  private readonly texts = new Map<string, string>();
  private lastWrite: Promise<void> = Promise.resolve();

  private constructor(private readonly key: CryptoKey) {}

  static async open(): Promise<BrowserProtectedStorage> {
    const storage = new BrowserProtectedStorage(await findOrMakeKey());
    await storage.load().catch((error: unknown) => console.warn('Protected storage could not be read', error));
    return storage;
  }

  getItem(key: string): string | null {
    return this.texts.get(key) ?? null;
  }

  setItem(key: string, value: string): void {
    this.texts.set(key, value);
    this.write(async () => this.sealed.set(key, await this.seal(value)));
  }

  removeItem(key: string): void {
    this.texts.delete(key);
    this.write(() => this.sealed.remove(key));
  }

  private async load(): Promise<void> {
    for (const name of await this.sealed.keys()) {
      const sealed = await this.sealed.get(name);
      const text = sealed && (await this.unseal(sealed).catch(() => undefined)); // sealed with a key that is lost
      if (text !== undefined) this.texts.set(name, text);
    }
  }

  /** One write after the other: sealing takes its time, and a removal that overtook it would be undone. */
  private write(action: () => Promise<void>): void {
    this.lastWrite = this.lastWrite.then(action).catch((error: unknown) => {
      console.warn('Protected storage could not write', error);
    });
  }

  private async seal(text: string): Promise<SealedText> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, this.key, new TextEncoder().encode(text));
    return { iv, data };
  }

  private async unseal({ iv, data }: SealedText): Promise<string> {
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, this.key, data));
  }
}
