/*
 * Runs the points tab of the store, from the tap on a pack to the word on what became of the
 * purchase. A tap leads through `buy`, which credits earlier purchases or checks the spending
 * limit before it hands the SKU to the phone's store; the outcome arrives separately as a
 * notification. The inherited `isOpeningPack` serves as the lock between the two: it is taken
 * before the first wait and must be given back on every way out, or no further tap is heard.
 * Observers and view targets are added when the view appears and removed when it goes, while the
 * timer lives until `dealloc`. Errors that rule out further sales disable the mobile store and
 * leave the screen.
 */
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { PurchaseDisplayGroup } from '../../backend/wire/store.ts';
import { getAppMain, getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MS_PER_SECOND, SECONDS_PER_MINUTE } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { QuarnError } from '../../core/constants/QuarnError.ts';
import { QOREventType, QORMilestoneEventId } from '../../core/telemetry/telemetryEnums.ts';
import { TelemetryManager } from '../../core/telemetry/TelemetryManager.ts';
import { tell } from '../../ui/popups/messages.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { ClickShieldType } from '../../ui/layers/KXClickShieldView.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import { QVQuarnMTXDetailsView, type ProductSelection } from '../articles/QVQuarnMTXDetailsView.ts';
import { QVStoreView, type StoreTab } from '../articles/QVStoreView.ts';
import { showNotice } from '../opening/notices.ts';
import { QVStoreViewController } from '../opening/QVStoreViewController.ts';
import { passSpendingLimit } from './passSpendingLimit.ts';

/**
 * The code may be a `QuarnError` or an HTTP status of the back end. Both come in the same number,
 * and `tellError` tells them apart by its lists.
 */
interface PurchaseError {
  readonly code: number;
  /** Only the mobile store gives one. */
  readonly message?: string;
}

const { MTX_CATALOG_REFRESH, MTX_PURCHASE_NOTIF } = AppNotification;
const { NEGATIVE, POSITIVE } = UINotificationType;
const { MIRVPOINTS } = PurchaseDisplayGroup;
/** So long the phone's store has for saying what became of a purchase, in ms. */
const PATIENCE = SECONDS_PER_MINUTE * MS_PER_SECOND;

/** What a toast has to say of a failed purchase. */
const errorTexts = new Map<number, string>([
  [QuarnError.UNKNOWN, 'mtx.error.basic'],
  [QuarnError.QUARN_VERIFICATION_ERROR, 'mtx.error.basic'],
  [QuarnError.QUARN_PLATFORM_ERROR, 'mtx.error.transactionCancelled'],
  [QuarnError.QUARN_ITEM_UNAVAILABLE, 'mtx.error.itemUnavailable'],
  [QuarnError.QUARN_TRANSACTION_OUTSTANDING, 'mtx.error.pendingTransaction'],
]);

/** The back end answers so when it turns a receipt down. Where it may yet accept it, the receipt stays open. */
const refusals: readonly number[] = [HttpStatusCode.BAD_REQUEST, HttpStatusCode.FORBIDDEN];

/** After one of these the mobile store sells nothing more. */
const lastingErrors: readonly number[] = [
  QuarnError.QUARN_BILLING_NOT_AVAILABLE,
  QuarnError.QUARN_INVALID_SKU,
  QuarnError.QUARN_EMPTY_QUELLIN_CATALOG,
  QuarnError.QUARN_EMPTY_BILLING_CATALOG,
];

/** Sells points to PC players through the phone's own store. What becomes of a purchase comes as a notification. */
export class QVStoreMTXViewController extends QVStoreViewController {
  /** Lets the next purchase begin should this one never be reported. */
  private reportTimer = 0;

  protected override _getTelemetryId(): string {
    return 'Hub - Store - MIRV Points';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.mtx');
  }

  override setupCategories(): void {
    this.startingCategory = MIRVPOINTS;
    super.setupCategories();
  }

  override setCategory(category: StoreTab): void {
    super.setCategory(category);
    const isOffered = getAppMain()
      .getConfigRepository()
      .getConfigBoolean(KXConfigurationRepository.KEY_MTX_WEBSTORE_REDIRECT_TILE_ENABLED);
    const isPC = services.User.getPersona()?.isPC ?? false;
    // Set anew at each change of category, since the tile belongs to the points tab alone. Without
    // a persona it stays hidden.
    this.getView().setWebRedirectTileDisplay(category === MIRVPOINTS && isOffered && isPC);
  }

  /**
   * With the mobile store disabled, this returns before anything is observed and without the
   * parent's part, as the screen is about to leave.
   */
  override viewDidAppear(): void {
    if (!services.Store.isMobileMTXEnabled()) {
      queueMicrotask(() => this.disablePointsPurchasing()); // the screen can't go while it comes
      return;
    }
    TelemetryManager.trackPage(TelemetryManager.Sections.STORE, 'MTX Store');
    getDefaultDispatcher().addObserver(MTX_PURCHASE_NOTIF, this, this.nMTXNotif);
    const view = this.getView();
    view.setDisclaimerText(services.Localization.localize('store.mtx.disclaimer'));
    view.addTarget(this, this.eStartQuarnTransaction, QVQuarnMTXDetailsView.START_TRANSACTION);
    view.addTarget(this, this.eWebRedirectSelected, QVStoreView.Event.WEB_REDIRECT_SELECTED);
    this.decorateLinks(view.getRootElement());
    super.viewDidAppear();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // Still registered if the app came back and no catalogue refresh followed.
    getDefaultDispatcher().removeObserver(MTX_CATALOG_REFRESH, this);
    getDefaultDispatcher().removeObserver(MTX_PURCHASE_NOTIF, this);
    const view = this.getView();
    view.removeTarget(this, this.eStartQuarnTransaction, QVQuarnMTXDetailsView.START_TRANSACTION);
    view.removeTarget(this, this.eWebRedirectSelected, QVStoreView.Event.WEB_REDIRECT_SELECTED);
    this.stripLinks(view.getRootElement());
  }

  override dealloc(): void {
    // The timer outlasts the view's disappearance on purpose of the lock, but must not fire on a
    // controller that is gone.
    window.clearTimeout(this.reportTimer);
    super.dealloc();
  }

  /** The phone's store forgets the app while the app is away. */
  override onResume(): void {
    super.onResume();
    if (!services.Store.isMobileMTXEnabled()) return;
    // Registered before the set-up starts, so that a refresh sent while `setupMTX` is still
    // running is not missed.
    getDefaultDispatcher().addObserver(MTX_CATALOG_REFRESH, this, this.nMTXCatalogRefresh);
    void this.setUpPurchases();
  }

  /** Holds until the next sign-out. */
  private disablePointsPurchasing(): void {
    services.MTX.disableQuarnMTX();
    this._leave();
  }

  /**
   * A missing plugin is thrown as an error so that it ends like a failed set-up: in the `catch`,
   * with purchasing disabled and the screen left. The caller doesn't wait for the result.
   */
  private async setUpPurchases(): Promise<void> {
    try {
      if (!plugins.quarn) throw new Error('There is no mobile store');
      await plugins.quarn.setupMTX();
      this.startingCategory = MIRVPOINTS;
    } catch (error) {
      console.warn('The mobile store can’t be used', error);
      this.disablePointsPurchasing();
    }
  }

  /**
   * Listens for one refresh per return to the app. By unsubscribing before it loads the packs, it
   * ignores further refreshes until `onResume` registers it again.
   */
  private nMTXCatalogRefresh(): void {
    getDefaultDispatcher().removeObserver(MTX_CATALOG_REFRESH, this);
    this.getStorePacks();
  }

  private eWebRedirectSelected(): void {
    services.QOR.sendData(QOREventType.UI_INTERACTION, {
      action: 'selection',
      custom: '',
      mdur: 0,
      object_id: 'web_redirect_tile',
      object_type: 'menu',
      pgid: 'jw_points_screen',
      sdur: 0,
    });
    getAppMain().getPurchaseFlowController().redirectToWebApp();
  }

  private eStartQuarnTransaction(_view: object, _event: string, { quarnMTXsku }: ProductSelection): void {
    // Such a tap is dropped without a word: either a purchase is under way or the packs are still
    // loading.
    if (this.isOpeningPack || this.isLoadingPacks) return;
    if (services.Store.isMobileMTXEnabled()) void this.buy(quarnMTXsku);
    else this.giveUp('mtx.error.disabled');
  }

  /** Once the phone's store has taken up the purchase, its notification ends it. */
  private async buy(sku: string): Promise<void> {
    // Taken before the first `await`, so that a second tap in the same turn already finds it set.
    this.isOpeningPack = true;
    // A reported purchase leaves its timer running. Were the first reported after 10 s and a
    // second begun at 40 s, the old timer would free the lock at 60 s, only 20 s into the second.
    window.clearTimeout(this.reportTimer);
    if (services.MTX.hasUnverifiedTransactions()) {
      await this.creditEarlierPurchases();
      return;
    }
    const stack = this.getNavigationController();
    const { POINTS_PURCHASED } = PlayerHealthStatId;
    // Without a navigation controller, or when the limit isn't passed, nothing has been asked of
    // the store yet, so giving back the lock is enough.
    if (!stack || !(await passSpendingLimit(POINTS_PURCHASED, stack, QORMilestoneEventId.POINT_LIMIT))) {
      this.isOpeningPack = false;
      return;
    }
    // Starts before the store is asked, so the 60 × 1000 = 60,000 ms include the time it takes to
    // begin the transaction. The spending limit's questions don't count.
    this.reportTimer = window.setTimeout(() => (this.isOpeningPack = false), PATIENCE);
    const { success } = await resultOf(services.MTX.beginTransaction(sku));
    // The lock stays taken here: `nMTXNotif` gives it back, or else the timer.
    if (success) return;
    this.isOpeningPack = false;
    tell(NEGATIVE, 'mtx.error.nocharge');
  }

  /** Nothing new is sold before the back end has credited what was paid for, and then only if the user still wants it. */
  private async creditEarlierPurchases(): Promise<void> {
    gClickShield.showShield(ClickShieldType.LOADING);
    const isCredited = await services.MTX.creditOpenPurchases();
    gClickShield.hideShield(ClickShieldType.LOADING);
    // Given back whether or not the credit succeeded. The SKU that was tapped is not bought
    // afterwards; that takes a new tap, which comes back here for as long as a transaction is
    // unverified.
    this.isOpeningPack = false;
    if (!isCredited) tell(NEGATIVE, 'mtx.error.notCredited');
  }

  private giveUp(reason: string): void {
    tell(NEGATIVE, reason);
    this.disablePointsPurchasing();
  }

  private nMTXNotif(_: object, _sender: object, { success, error }: PayloadOf<typeof MTX_PURCHASE_NOTIF>): void {
    // Comes first and for either outcome, so that a failed purchase doesn't block the next one.
    this.isOpeningPack = false;
    if (success) tell(POSITIVE, 'mtx.notification.purchaseSuccess');
    else this.tellError(error as PurchaseError);
  }

  /**
   * The order of the cases matters. A code with a toast is settled first, then the lasting errors,
   * which also close the screen. A 403 is called a refusal only if no transaction is left
   * unverified; otherwise it falls through to the generic notice, because the points may still
   * come. A cancellation by the user is tracked like the rest but shows nothing.
   */
  private tellError({ code, message }: PurchaseError): void {
    const { Categories, Sections } = TelemetryManager;
    // A code 403 without a message gives "BRIX Error: 403". An empty message counts as none.
    const label = message ? `MTX Error: ${code}, ${message}` : `BRIX Error: ${code}`;
    TelemetryManager.trackEvent(Sections.STORE, Categories.MTX_ERROR, label);
    const text = errorTexts.get(code);
    if (text) tell(NEGATIVE, text);
    else if (lastingErrors.includes(code)) this.giveUp('mtx.error.disabled');
    else if (code === QuarnError.QUARN_ITEM_ALREADY_OWNED) {
      showNotice('popup.error.genericMtxErrorTitle', 'mtx.error.firstParty');
    } else if (refusals.includes(code) && !services.MTX.hasUnverifiedTransactions()) {
      showNotice('mtx.error.refused.title', 'mtx.error.refused');
    } else if (code !== QuarnError.QUARN_USER_CANCELED) {
      showNotice('popup.error.genericMtxErrorTitle', 'mtx.error.generic');
    }
  }
}
