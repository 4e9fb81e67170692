/*
 * Plays a store in which a purchase takes two steps. `startMTXPurchase` asks the user and, on a
 * yes, opens a transaction and reports it to the page. The caller then brings the verdict to
 * `finalizeMTXPurchase`, which alone grants the item. Results reach the app through global
 * functions on the window that take JSON or a SKU, not through the promises, which only tell
 * whether a request was accepted.
 */
import type { QuarnError } from '../../core/constants/QuarnError.ts';
import type { DialogsPlugin, QuarnPlugin } from '../plugins.ts';
import type { Localize } from './Localize.ts';
import { POINTS_CURRENCY, pointsProducts, type PointsProduct } from './pointsProducts.ts';

/**
 * The type ties the number to the app's constant, while the type-only import loads nothing of that
 * module at run time.
 */
const USER_CANCELED: typeof QuarnError.QUARN_USER_CANCELED = 20003;
const BUY_BUTTON = 2;

/** A mobile store without money: it sells the sandbox's points once the user has agreed to the price. */
export class BrowserQuarnPlugin implements QuarnPlugin {
  /**
   * Purchases the user agreed to that still wait for a verdict. They live in memory, so a reload
   * forgets them.
   */
  private readonly openTransactions = new Map<string, PointsProduct>();
  /**
   * True while the dialog is up, not until the verdict, so several transactions can be open at
   * once.
   */
  private isSelling = false;

  constructor(
    private readonly deviceId: string,
    private readonly dialogs: DialogsPlugin,
    private readonly localize: Localize,
  ) {}

  async setupMTX(): Promise<void> {
    const catalog = pointsProducts.map((product) => ({
      id: product.sku,
      sku: product.sku,
      price: product.price,
      currency: POINTS_CURRENCY,
      title: this.titleOf(product),
      priceFormatted: this.priceOf(product),
    }));
    // The timer lets a caller that awaits `setupMTX` go on before the catalog arrives.
    window.setTimeout(() => window.onMTXCatalog?.(JSON.stringify(catalog)));
  }

  async startMTXPurchase(sku: string): Promise<void> {
    const product = pointsProducts.find((one) => one.sku === sku);
    if (!product) throw new Error(`The store sells no "${sku}"`);
    if (this.isSelling) throw new Error('The store sells one thing at a time');
    // Not awaited, so the promise settles while the dialog is still open. `sell` sets `isSelling`
    // before its first await, so a second call right after this one is turned away.
    void this.sell(product);
  }

  async finalizeMTXPurchase(verified: boolean, transactionId: string): Promise<void> {
    const product = this.openTransactions.get(transactionId);
    if (!product) throw new Error(`No transaction "${transactionId}" is open`);
    // Closed whatever the verdict and before the grant, so an id counts once.
    this.openTransactions.delete(transactionId);
    if (verified) window.onMTXItemGranted?.(product.sku);
  }

  /** Nobody sends messages to a page at a desk; to try one, call the page's `onPN` from the console. */
  async registerPushNotifications(): Promise<void> {}

  private async sell(product: PointsProduct): Promise<void> {
    this.isSelling = true;
    const button = await this.dialogs.confirm(
      this.localize('platform.purchase.message', [this.priceOf(product)]),
      this.localize('platform.purchase.title', [this.titleOf(product)]),
      [this.localize('platform.purchase.cancel'), this.localize('platform.purchase.buy')],
      BUY_BUTTON,
    );
    // Freed before anything is reported, so that a handler may start the next purchase at once.
    this.isSelling = false;
    // Covers both the cancel button, 1, and a dismissed dialog, 0.
    if (button !== BUY_BUTTON) {
      window.onMTXError?.(JSON.stringify({ code: USER_CANCELED, message: 'The user canceled the purchase' }));
      return;
    }
    const id = crypto.randomUUID();
    // Stored before the report, as its handler may finalize the transaction straight away.
    this.openTransactions.set(id, product);
    window.onMTXTransaction?.(JSON.stringify(this.makeTransaction(id, product)));
  }

  private makeTransaction(id: string, { sku, price }: PointsProduct): object {
    const timestamp = Date.now();
    return {
      id,
      state: 'WAITING_FOR_VERIFICATION',
      mtxItemType: 'CONSUMABLE',
      currency: POINTS_CURRENCY,
      price,
      receipt: { orderId: id, productId: sku, purchaseTime: timestamp },
      signature: `signature-of-${id}`,
      restore: false,
      timestamp,
      itemSellId: sku,
      masterSellId: 'kvaro',
      hwId: 'browser',
      kxDeviceId: this.deviceId,
      androidId: this.deviceId,
      anonymousQuellinId: this.deviceId,
      quellinUid: this.deviceId,
    };
  }

  private titleOf({ points }: PointsProduct): string {
    return this.localize('platform.purchase.points', [points.toLocaleString(document.documentElement.lang || 'en')]);
  }

  private priceOf({ price }: PointsProduct): string {
    const { lang } = document.documentElement;
    // A page that names no language gets English, since an empty language tag would throw. In
    // English 4.99 reads €4.99.
    return price.toLocaleString(lang || 'en', { style: 'currency', currency: POINTS_CURRENCY });
  }
}
