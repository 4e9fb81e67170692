import { HttpStatusCode } from '../backend/requests/HttpStatusCode.ts';
import { AppNotification } from '../core/base/AppNotification.ts';
import { KXObject } from '../core/base/KXObject.ts';
import { QuarnError } from '../core/constants/QuarnError.ts';
import { QOREventType } from '../core/telemetry/telemetryEnums.ts';
import { plugins } from '../platform/plugins.ts';
import { factories, services } from '../registries.ts';
import { QuarnTransactionState, type MTXTransaction } from '../store/points/MTXTransaction.ts';
import type { MTXCatalogEntry } from '../store/points/QVQuarnMTXItemFactory.ts';
import type { KVAROApp } from './KVAROApp.ts';
import { resultOf } from '../core/base/resultOf.ts';

interface MTXError {
  readonly code: QuarnError;
  readonly message: string;
}

/** The states in which the back end has to hear of a purchase. */
const verifiableStates: readonly QuarnTransactionState[] = [
  QuarnTransactionState.COMPLETE,
  QuarnTransactionState.PENDING_VERIFICATION,
  QuarnTransactionState.PENDING_ITEM_GRANT,
];

/** After one of these the mobile store sells nothing in this run. */
const lastingErrors: readonly QuarnError[] = [
  QuarnError.QUARN_INVALID_SKU,
  QuarnError.QUARN_BILLING_NOT_AVAILABLE,
  QuarnError.QUARN_EMPTY_QUELLIN_CATALOG,
  QuarnError.QUARN_EMPTY_BILLING_CATALOG,
];

/** The receipt check that the maker's own server turned down. */
const REFUSED_RECEIPT = 'QuellinServerError(-6)';

/** Receives what the maker's mobile SDK reports about purchases. */
export class PurchaseEvents extends KXObject {
  constructor(private readonly app: KVAROApp) {
    super();
  }

  onCatalog(catalog: readonly MTXCatalogEntry[]): void {
    services.MTX.storeQuarnMTXItems(factories.QVQuarnMTXItem.generateMTXItemArray(catalog));
    this.app.getDefaultDispatcher().notify(AppNotification.MTX_CATALOG_REFRESH, this.app);
  }

  /** The SDK closes a purchase either way; one that the back end has not confirmed counts as failed. */
  async onTransaction(transaction: MTXTransaction): Promise<void> {
    if (!verifiableStates.includes(transaction.state)) return;
    const { id, mtxItemType } = transaction;
    const verify = () => resultOf(services.MTX.verifyTransaction(transaction));
    let answer = await verify();
    // The back end records a purchase once: asked again, it tells what became of it when the answer got lost.
    if (answer.status === HttpStatusCode.UNKNOWN) answer = await verify();
    const verified = answer.data?.verified ?? false;
    plugins.quarn
      ?.finalizeMTXPurchase(verified, id, mtxItemType)
      .catch((error: unknown) => console.warn('The purchase stays open in the store', error));
    if (verified) return;
    // Without an answer the status is 0, which the SDK has for purchases that were never paid.
    this.report(false, { code: answer.status || QuarnError.NETWORK_CONNECTION_ERROR });
  }

  onItemGranted(sku: string): void {
    services.revenueSDK?.trackRevenue(sku);
    services.User.requestCurrencies();
    this.report(true);
  }

  onError(error: MTXError): void {
    if (error.code === QuarnError.QUARN_VERIFICATION_ERROR && error.message === REFUSED_RECEIPT) {
      services.QOR.sendData(QOREventType.ERROR, { errid: 'quellin_server_error', type: 'receipt_validation' });
      return;
    }
    if (lastingErrors.includes(error.code)) services.MTX.disableQuarnMTX();
    this.report(false, error);
  }

  private report(success: boolean, error?: object): void {
    this.app.getDefaultDispatcher().notify(AppNotification.MTX_PURCHASE_NOTIF, this.app, { success, error });
  }
}
