/*
 * Answers questions about the app's container with what a browser can tell.
 */
import type { UtilitiesPlugin } from '../plugins.ts';

export class BrowserUtilities implements UtilitiesPlugin {
  constructor(private readonly appVersion: string) {}

  async getAppVersion(): Promise<string> {
    return this.appVersion;
  }

  async getFreeDiskSpace(): Promise<number> {
    const { quota = 0, usage = 0 } = await navigator.storage.estimate();
    // The estimate is in bytes, the answer in whole units of 1024: 10,000 free bytes give 9.
    return Math.floor((quota - usage) / 1024);
  }

  async showStoreAppPage(): Promise<void> {
    throw new Error('A browser has no app store');
  }
}
