import type { ParnSDK } from '../plugins.ts';

/** Reports to the console, where a person at a desk looks. */
export class BrowserParnSDK implements ParnSDK {
  private isReporting = false;

  enableErrorReporting(enabled: boolean): void {
    this.isReporting = enabled;
  }

  /** The browser has its own eye on errors outside the page. */
  enableExceptionHandler(): void {}

  reportCrash(error: unknown): void {
    if (this.isReporting) console.error('Crash report:', error);
  }

  reportAssertion(message: string): void {
    console.error('Assertion report:', message);
  }
}
