import type { QVConfigurationService } from '../../backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import {
  answerAtOnce,
  carryOut,
  createResult,
  done,
  serve,
  takeOver,
  type ServiceResult,
} from '../../backend/requests/results.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { plugins } from '../../platform/plugins.ts';
import { accessobjects, services } from '../../registries.ts';
import { tell } from '../../ui/popups/messages.ts';
import type { MTXTransaction } from './MTXTransaction.ts';
import { OpenReceipts, type OpenReceipt } from './OpenReceipts.ts';
import type { EntitlementAnswer } from './QVFirstPartyStoreDAO.ts';
import type { QVQuarnMTXItemEntity } from './QVQuarnMTXItemEntity.ts';
import { QVQuarnMTXItemRepository } from './QVQuarnMTXItemRepository.ts';

const { KEY } = QVServerSettingsRepository;

/**
 * Answers that are about the receipt itself. Any other failure may be about the session or the connection, or come from
 * something on the way to the back end.
 */
const refusals: readonly number[] = [
  HttpStatusCode.BAD_REQUEST,
  BrixErrorCode.QV_BAD_REQUEST,
  BrixErrorCode.PERMISSION_DENIED,
  BrixErrorCode.STATE_INVALID,
];

/** Purchases of points with money, wherever they are made: the back end credits them once it has heard of them. */
export class QVMTXService extends KXObject {
  private readonly receipts = new OpenReceipts();
  private readonly mtxRepository = new QVQuarnMTXItemRepository();
  private quarnMTXDisableFlag = false;
  /** There while receipts are being handed in, so that no purchase is announced twice. */
  private crediting: Promise<boolean> | undefined;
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
  beginTransaction(sku: string): ServiceResult<undefined> {
    this.receipts.setBuyer(this.getPersona());
    return carryOut(createResult<undefined>(), async (result) => {
      const purchase = plugins.quarn?.startMTXPurchase(sku).then(
        () => true,
        () => false,
      );
      result.success = (await purchase) ?? false;
      if (!result.success) this.receipts.setBuyer(undefined);
    });
  }

  /**
   * Has the back end credit a purchase to the persona that has paid, if that one is signed in. The receipt is kept on the
   * device until the back end has accepted it.
   */
  verifyTransaction(transaction: MTXTransaction): ServiceResult<{ verified: boolean }> {
    const persona = this.getPersona();
    const isBuyer = this.receipts.add(transaction, persona) === persona && persona !== undefined;
    if (!isBuyer || !this.isMobileMTXEnabled()) {
      const status = isBuyer ? BrixErrorCode.SERVICE_IS_DISABLED : HttpStatusCode.UNAUTHORIZED;
      return answerAtOnce(createResult<{ verified: boolean }>({ verified: false }, { status }));
    }
    const request = accessobjects.FirstPartyStore.verifyAndRecordPurchase(transaction);
    return serve(request, ({ success, status, error }) => {
      const verified = success || status === HttpStatusCode.CONFLICT; // recorded before
      if (verified) this.receipts.remove(transaction);
      else if (refusals.includes(error?.code ?? status)) this.receipts.refuse(transaction);
      return { verified };
    });
  }

  verifyStoredTransactions(): ServiceResult<{ verified: boolean }> {
    const [receipt] = this.getOpenReceipts();
    if (receipt) return this.verifyTransaction(receipt.transaction);
    return answerAtOnce(createResult<{ verified: boolean }>());
  }

  /** Whether the signed-in persona has paid for points that the back end has neither credited nor refused. */
  hasUnverifiedTransactions(): boolean {
    return this.getOpenReceipts().some(({ isRefused }) => !isRefused);
  }

  /**
   * Has the back end credit what the signed-in persona has paid for and not got. The user hears of points that come so late.
   * Answers whether a new purchase may follow.
   */
  creditOpenPurchases(): Promise<boolean> {
    this.crediting ??= this.handInReceipts().finally(() => (this.crediting = undefined));
    return this.crediting;
  }

  /**
   * Has points credited that were bought outside the app. A console's store proves the purchase with a code. They come once:
   * where the answer got lost, the balance tells whether they did.
   */
  consumeEntitlements(authCode?: string): ServiceResult<EntitlementAnswer> {
    return carryOut(createResult<EntitlementAnswer>(), async (result) => {
      const balance = services.User.getUser()?.points.amount ?? 0;
      const answer = await resultOf(accessobjects.FirstPartyStore.consumeEntitlements(authCode));
      takeOver(result, answer);
      if (answer.status === HttpStatusCode.UNKNOWN) {
        const { success, data } = await resultOf(services.User.requestCurrencies());
        if (success && (data?.points.amount ?? 0) > balance) takeOver(result, done);
      }
      result.data = answer.response ?? { entitlementAwarded: result.success && !answer.success };
    });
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

  /** Forgets all but the open receipts, which wait for the persona that has paid. */
  reset(): void {
    this.crediting = undefined;
    this.mtxRepository.reset();
    this.quarnMTXDisableFlag = false;
    this.clearWebAppMTXPending();
  }

  private getPersona(): number | undefined {
    return services.User.getPersona()?.id;
  }

  private getOpenReceipts(): OpenReceipt[] {
    return this.receipts.getFor(this.getPersona());
  }

  private async handInReceipts(): Promise<boolean> {
    let isAnyCredited = false;
    for (const { transaction } of this.getOpenReceipts()) {
      const { data } = await resultOf(this.verifyTransaction(transaction));
      isAnyCredited ||= data?.verified ?? false;
    }
    if (isAnyCredited) {
      services.User.requestCurrencies();
      tell(UINotificationType.POSITIVE, 'mtx.notification.earlierPurchase');
    }
    return !this.hasUnverifiedTransactions();
  }
}
