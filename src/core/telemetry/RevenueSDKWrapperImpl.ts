/*
 * Guards the SDK with two conditions: the flag in the configuration, read at each call, and the
 * field sdk, which is filled once the SDK's own initialisation has resolved. The reporting methods
 * get the SDK from getReadySDK and do nothing when it answers undefined. Calls that come too early
 * are therefore dropped, not queued.
 */
import { plugins, type RevenueSDK } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { getAppMain } from '../appMain.ts';
import { KXObject } from '../base/KXObject.ts';

/** The products of the mobile store, as far as a sale is reported. */
interface ProductCatalog {
  getQuarnMTXItems(): readonly { readonly sku: string; readonly currency: string; readonly price: number }[];
}

/** The one way to the revenue-analytics SDK: it lets nothing through until the SDK is switched on and initialised. */
export class RevenueSDKWrapperImpl extends KXObject {
  private sdk?: RevenueSDK;

  constructor(private readonly catalog: ProductCatalog) {
    super();
  }

  initialize(onSuccess: () => void, onFailure: () => void): void {
    if (this.isDisabled()) {
      // Switched off counts as success, so that the caller can go on. The field sdk stays empty,
      // so if the flag is turned on later, initialize has to run again.
      onSuccess();
      return;
    }
    const config = getAppMain().getConfigRepository().getConfigObject('revenueSDKConfig');
    if (!config) {
      console.error('[RevenueSDK] No configuration');
      onFailure();
      return;
    }
    const sdk = plugins.revenueSDK;
    const { VexCentralServicesConfig, VexAnalyticsConfig, VexAppTrackingConfig } = config;
    sdk.initialize(VexCentralServicesConfig, VexAnalyticsConfig, VexAppTrackingConfig).then(
      () => {
        // This must come before the next two steps, as both the callback's calls and the consent
        // go through getReadySDK.
        this.sdk = sdk;
        onSuccess();
        this.setUsageSharingConsent(services.UserSettings.getUsageSharingEnabled());
      },
      (error: unknown) => {
        console.error('[RevenueSDK] Initialization failed', error);
        onFailure();
      },
    );
  }

  setUserId(id: string): void {
    this.getReadySDK()?.setUserId(id);
  }

  logEvent(name: string, fields: Readonly<Record<string, unknown>>): void {
    this.getReadySDK()?.logEvent(name, fields);
  }

  trackRevenue(sku: string): void {
    const sdk = this.getReadySDK();
    // Without a ready SDK the catalog isn't searched, and a sku that it doesn't list is passed
    // over silently.
    const product = sdk && this.catalog.getQuarnMTXItems().find((item) => item.sku === sku);
    if (product) sdk.trackRevenue(product.currency, product.price, { sku });
  }

  setUsageSharingConsent(consent: boolean): void {
    this.getReadySDK()
      ?.setUsageSharingConsent(consent)
      .catch((error: unknown) => console.warn('[RevenueSDK] Consent not set', error));
  }

  isInitializedAndEnabled(): boolean {
    // Asking is not free of effects: while the SDK is switched on but not initialised, this also
    // reports the assertion.
    return this.getReadySDK() !== undefined;
  }

  private getReadySDK(): RevenueSDK | undefined {
    if (this.isDisabled()) return undefined;
    if (!this.sdk) {
      const message = '[RevenueSDK] Inititlaize the SDK first';
      plugins.parnSDK?.reportAssertion(message);
      console.error(message);
    }
    return this.sdk;
  }

  /** Read anew each time, as a later configuration may switch the SDK off. */
  private isDisabled(): boolean {
    return !getAppMain().getConfigRepository().getConfigBoolean('revenueSdkEnabled');
  }
}
