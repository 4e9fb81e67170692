/*
 * Writes revenue analytics calls to the console at debug level; nothing is stored or sent, and no
 * call depends on an earlier one.
 */
import type { RevenueSDK } from '../plugins.ts';

/** Writes to the console what would be reported. */
export class BrowserRevenueSDK implements RevenueSDK {
  async initialize(): Promise<void> {
    console.debug('Revenue analytics: on');
  }

  /**
   * Takes no parameter, so an id passed by a caller stays out of the console.
   */
  setUserId(): void {
    console.debug('Revenue analytics: user set');
  }

  logEvent(name: string, fields: Readonly<Record<string, unknown>>): void {
    console.debug('Revenue analytics:', name, fields);
  }

  trackRevenue(currency: string, price: number, fields: { sku: string }): void {
    console.debug('Revenue analytics: revenue', currency, price, fields);
  }

  async setUsageSharingConsent(consent: boolean): Promise<void> {
    console.debug('Revenue analytics: usage sharing', consent);
  }
}
