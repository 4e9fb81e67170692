import type { QVConfigurationService } from '../../backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { KXHttpResponseDTO } from '../../backend/requests/KXHttpResponseDTO.ts';
import { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { isWeb } from '../../core/appMain.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { plugins } from '../../platform/plugins.ts';
import { accessobjects } from '../../registries.ts';
import type { MTXTransaction } from './MTXTransaction.ts';
import type { EntitlementAnswer } from './QVFirstPartyStoreDAO.ts';
import type { QVQuarnMTXItemEntity } from './QVQuarnMTXItemEntity.ts';
import { QVQuarnMTXItemRepository } from './QVQuarnMTXItemRepository.ts';

type Result<Data> = KXObservable<[result: QVServiceResponseDTO<Data>]>;

const { KEY } = QVServerSettingsRepository;

function copyOutcome<Data>(
  { success, status, error }: KXHttpResponseDTO,
  data: Data | undefined,
): QVServiceResponseDTO<Data> {
  return Object.assign(new QVServiceResponseDTO<Data>(), { success, status, error, data });
}

/** Purchases of points with money, wherever they are made: the back end credits them once it has heard of them. */
export class QVMTXService extends KXObject {
  /** Purchases in the mobile store that the back end has not confirmed yet. */
  private readonly transactions = new KXHashTable<MTXTransaction>();
  private readonly mtxRepository = new QVQuarnMTXItemRepository();
  private quarnMTXDisableFlag = false;
  /** Stops waiting for the user's return from the web app. */
  private webAppReturn?: AbortController;

  constructor(private readonly configuration: QVConfigurationService) {
    super();
  }

  isMobileMTXEnabled(): boolean {
    return this.configuration.checkFeatureEnabled(KEY.COMMERCE_ENABLED);
  }

  setMobileMTXEnabled(on: boolean): void {
    this.configuration.setFeatureEnabled(KEY.COMMERCE_ENABLED, on);
  }

  isMTXEnabled(): boolean {
    return this.configuration.checkFeatureEnabled(KEY.MTX_ENABLED);
  }

  setMTXEnabled(on: boolean): void {
    this.configuration.setFeatureEnabled(KEY.MTX_ENABLED, on);
  }

  isEntitlementRecoveryEnabled(): boolean {
    return this.configuration.checkFeatureEnabled(KEY.COMMERCE_RECOVERY_ENABLED);
  }

  /** In milliseconds. */
  getEntitlementRecoveryDelay(): number {
    return this.configuration.getFeatureSetting(KEY.COMMERCE_RECOVERY_DELAY) * MS_PER_SECOND;
  }

  /** Switches purchases in the mobile store off until the next sign-out. */
  disableQuarnMTX(): void {
    this.quarnMTXDisableFlag = true;
  }

  isQuarnMTXEnabled(): boolean {
    return !this.quarnMTXDisableFlag;
  }

  storeQuarnMTXItems(items: readonly QVQuarnMTXItemEntity[]): void {
    this.mtxRepository.reset();
    this.mtxRepository.add(items);
  }

  getQuarnMTXItems(): QVQuarnMTXItemEntity[] {
    return this.mtxRepository.values();
  }

  /** Succeeds when the mobile store has taken up the purchase; what becomes of it comes through the application object. */
  beginTransaction(sku: string): Result<undefined> {
    const started: Result<undefined> = new KXObservable();
    const answer = (success: boolean): void => {
      started.notify(Object.assign(new QVServiceResponseDTO<undefined>(), { success }));
    };
    if (!plugins.quarn) answer(false);
    else {
      plugins.quarn.startMTXPurchase(sku).then(
        () => answer(true),
        () => answer(false),
      );
    }
    return started;
  }

  /** Has the back end confirm a purchase. One that it doesn't confirm is kept, to be tried again. */
  verifyTransaction(transaction: MTXTransaction): Result<{ verified: boolean }> {
    const result: Result<{ verified: boolean }> = new KXObservable();
    this.transactions.set(transaction.id, transaction);
    if (!this.isMobileMTXEnabled()) {
      const refusal = new QVServiceResponseDTO<{ verified: boolean }>();
      refusal.status = BrixErrorCode.SERVICE_IS_DISABLED;
      refusal.data = { verified: false };
      return result.notify(refusal);
    }
    const request = accessobjects.FirstPartyStore.verifyAndRecordPurchase(transaction);
    this.configuration.watchFeature(KEY.COMMERCE_ENABLED, request).observe(result, (_, answer) => {
      request.unobserve(result);
      const verified = answer.success || answer.status === HttpStatusCode.CONFLICT; // recorded before
      if (verified) this.transactions.remove(transaction.id);
      result.notify(copyOutcome(answer, { verified }));
    });
    return result;
  }

  verifyStoredTransactions(): Result<{ verified: boolean }> {
    const [transaction] = this.transactions.values();
    if (transaction) return this.verifyTransaction(transaction);
    return new KXObservable<[QVServiceResponseDTO<{ verified: boolean }>]>().notify(new QVServiceResponseDTO());
  }

  hasUnverifiedTransactions(): boolean {
    return this.transactions.length > 0;
  }

  /** Has points credited that were bought outside the app. A console's store proves the purchase with a code. */
  consumeEntitlements(authCode?: string): Result<EntitlementAnswer> {
    const result: Result<EntitlementAnswer> = new KXObservable();
    const request = accessobjects.FirstPartyStore.consumeEntitlements(authCode);
    this.configuration
      .watchFeature(isWeb() ? KEY.MTX_ENABLED : KEY.COMMERCE_ENABLED, request)
      .observe(result, (_, answer) => {
        request.unobserve(result);
        result.notify(copyOutcome(answer, answer.response ?? { entitlementAwarded: false }));
      });
    return result;
  }

  /** Has the flow look for new points when the user comes back from the web app. */
  setWebAppMTXPending(flow: { onWebAppEntitlementCheck(): void }): void {
    this.clearWebAppMTXPending();
    const { signal } = (this.webAppReturn = new AbortController());
    document.addEventListener('resume', () => flow.onWebAppEntitlementCheck(), { once: true, signal });
  }

  clearWebAppMTXPending(): void {
    this.webAppReturn?.abort();
    this.webAppReturn = undefined;
  }

  reset(): void {
    this.transactions.clear();
    this.mtxRepository.reset();
    this.quarnMTXDisableFlag = false;
    this.clearWebAppMTXPending();
  }
}
