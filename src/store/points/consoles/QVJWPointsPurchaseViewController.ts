/*
 * Leads a player through buying points in a console's store and shows the progress as flow states
 * of the view. Taps on the view go to QVJWPointsBrokerWindowController, which reports back through
 * the delegate methods here; those set the next state or close the popup. Closing and tearing down
 * are separate steps: viewWillDisappear may still start a credit check, and releaseWhenDone waits
 * for the broker and a pending second attempt before it calls dealloc. The flags isClosed, isGone
 * and triggeredRecoveryAttempt are never set back.
 */
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { GamePlatform } from '../../../core/constants/GameSku.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { services } from '../../../registries.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { FirstPartyStoreError, type KXFirstPartyStoreDelegate } from './FirstPartyStore.ts';
import { PointsPurchaseViewState } from './PointsPurchaseViewState.ts';
import { QVJWPointsBrokerWindowController } from './QVJWPointsBrokerWindowController.ts';
import { QVJWPointsPurchaseView } from './QVJWPointsPurchaseView.ts';

const { NEGATIVE, POSITIVE } = UINotificationType;
const { CANCEL, FINISH, STORE_OPEN } = QVJWPointsPurchaseView.Event;

/** What the user can do about a console account that was not accepted. */
const refusals = new Map<number | undefined, PointsPurchaseViewState>([
  [BrixErrorCode.NO_TITLE_ID, PointsPurchaseViewState.CONNECT_TO_CONSOLE],
  [BrixErrorCode.ACCOUNT_MISMATCH, PointsPurchaseViewState.ACCOUNT_MISMATCH],
  [BrixErrorCode.REGION_MISMATCH, PointsPurchaseViewState.REGION_MISMATCH],
]);

/**
 * The dialog in which a console player buys points in the console's own store. When it goes before it is known what was
 * bought, it lives on until then, and tears itself down.
 */
export class QVJWPointsPurchaseViewController
  extends BasePopupViewController<QVJWPointsPurchaseView>
  implements KXFirstPartyStoreDelegate
{
  /**
   * Undefined before init and after dealloc; releaseWhenDone takes a missing broker to mean that
   * nothing is left to release.
   */
  private storeWindowBroker: QVJWPointsBrokerWindowController | undefined;
  private triggeredRecoveryAttempt = false;
  /** Set while the second attempt to credit a purchase is still to come. */
  private recoveryTimer = 0;
  private isClosed = false;
  /**
   * Set once the view has disappeared; from then on the recovery timer must also see to the
   * release.
   */
  private isGone = false;

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.storeWindowBroker = new QVJWPointsBrokerWindowController();
    this.storeWindowBroker.initWithDelegate(this);
  }

  protected override _getViewInstanceFromData(): QVJWPointsPurchaseView {
    const { Localization: localization, User } = services;
    const platform = User.getPersona()?.platform ?? GamePlatform.NONE;
    return new QVJWPointsPurchaseView({ localization, platform });
  }

  override viewDidAppear(): void {
    const user = services.User.getUser();
    const persona = user?.getSelectedPersona();
    // Leaving here skips the targets, the heartbeat and super.viewDidAppear, so taps on the view
    // reach no handler of this popup.
    if (!persona || !user?.hasPointsPurchaseAccess()) {
      tell(NEGATIVE, 'mtx.error.disabled');
      this.closePopup();
      return;
    }
    const view = this.getView();
    view.setPersonaName(persona.name);
    view.setPlatform(persona.platform);
    view.setFlowState(PointsPurchaseViewState.AUTH_NEEDED);
    if (user.isLootboxRestricted) {
      view.setAgeRestrictionNotice(services.Localization.localize('qpx.warning.agerestriction'));
    }
    view.addTarget(this, this.onStoreOpen, STORE_OPEN);
    view.addTarget(this, this.onFinish, FINISH);
    view.addTarget(this, this.onCancel, CANCEL);
    this.storeWindowBroker?.startHeartbeatChecks();
    super.viewDidAppear();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    const view = this.getView();
    view.removeTarget(this, this.onStoreOpen, STORE_OPEN);
    view.removeTarget(this, this.onFinish, FINISH);
    view.removeTarget(this, this.onCancel, CANCEL);
    this.storeWindowBroker?.stopHeartbeatChecks();
    // Covers the ways of closing that don't go through onFinish: after onCancel, a purchase that
    // still needs a check is sent off while the popup goes away.
    this.checkPurchase();
  }

  override viewDidDisappear(): void {
    super.viewDidDisappear();
    this.isGone = true;
    void this.releaseWhenDone();
  }

  override closePopup(): void {
    if (this.isClosed) return;
    // Set before the dismissal, so a further call that comes while the popup is being dismissed
    // returns at once.
    this.isClosed = true;
    const parent = this.getParentViewController();
    if (parent?.getPresentedViewController() === this) parent.dismissViewController(true);
    super.closePopup();
  }

  handleStoreAuthError(): void {
    this.getView().setFlowState(PointsPurchaseViewState.AUTH_FAIL);
  }

  handleStoreClientError({ id, code }: Parameters<KXFirstPartyStoreDelegate['handleStoreClientError']>[0]): void {
    if (id === FirstPartyStoreError.ENTITLEMENT_FAIL) {
      this.onEntitlementFailure();
      return;
    }
    // The window goes first and the error's state is set last, so a state set by
    // onStoreWindowClose during the closing would be replaced.
    this.storeWindowBroker?.closeStoreWindow();
    // The code counts for PRECHECK_FAIL alone: with REGION_MISMATCH the state is REGION_MISMATCH,
    // with an unlisted or undefined code it stays PRECHECK_FAIL.
    this.getView().setFlowState(
      {
        [FirstPartyStoreError.PRECHECK_FAIL]: refusals.get(code) ?? PointsPurchaseViewState.PRECHECK_FAIL,
        [FirstPartyStoreError.UNKNOWN]: PointsPurchaseViewState.UNKNOWN_ERROR,
        [FirstPartyStoreError.WINDOW_DESYNC]: PointsPurchaseViewState.WINDOW_CLOSED,
      }[id],
    );
  }

  onEntitlementPreCheck(areAwarded: boolean): void {
    const { PRECHECK_WALLET_UPDATE, PROCEED_TO_STORE } = PointsPurchaseViewState;
    this.getView().setFlowState(areAwarded ? PRECHECK_WALLET_UPDATE : PROCEED_TO_STORE);
  }

  onEntitlementConsume(areAwarded: boolean): void {
    if (areAwarded) tell(POSITIVE, 'qpx.notification.pointsadded');
    this.closePopup();
  }

  onStoreWindowClose(): void {
    const { STORE_CLOSED, WINDOW_CLOSED } = PointsPurchaseViewState;
    this.getView().setFlowState(this.storeWindowBroker?.needsTransactionCheck() ? STORE_CLOSED : WINDOW_CLOSED);
  }

  override dealloc(): void {
    window.clearTimeout(this.recoveryTimer);
    this.storeWindowBroker?.dealloc();
    this.storeWindowBroker = undefined;
    super.dealloc();
  }

  private onStoreOpen(): void {
    const { AUTH_IN_PROGRESS, STORE_IN_PROGRESS } = PointsPurchaseViewState;
    const broker = this.storeWindowBroker;
    this.getView().setFlowState(broker?.isAuthenticated() ? STORE_IN_PROGRESS : AUTH_IN_PROGRESS);
    broker?.openStoreWindow();
    broker?.startHeartbeatChecks();
  }

  private onFinish(): void {
    this.storeWindowBroker?.closeStoreWindow();
    // While a check runs the popup stays open; onEntitlementConsume or onEntitlementFailure closes
    // it later.
    if (!this.checkPurchase()) this.closePopup();
  }

  private onCancel(): void {
    this.storeWindowBroker?.closeStoreWindow();
    this.closePopup();
  }

  /** Has the back end credit what was bought, if the user has been to the store. */
  private checkPurchase(): boolean {
    const broker = this.storeWindowBroker;
    if (!broker?.needsTransactionCheck()) return false;
    broker.performEntitlementCheck(broker.authenticationCode);
    return true;
  }

  /** The console's store may need a moment to tell the back end of a purchase. */
  private onEntitlementFailure(): void {
    const { MTX } = services;
    const broker = this.storeWindowBroker;
    // The flag allows one second attempt in the life of the popup; the next failure ends here with
    // the notice.
    if (!broker || this.triggeredRecoveryAttempt || !MTX.isEntitlementRecoveryEnabled()) {
      tell(NEGATIVE, 'qpx.notification.cannotgetpoints');
      this.closePopup();
      return;
    }
    this.triggeredRecoveryAttempt = true;
    // Read at the time of the failure, so the second attempt sends this code even if the broker
    // holds another one when the timer fires.
    const code = broker.authenticationCode;
    this.recoveryTimer = window.setTimeout(() => {
      // Has to be 0 before releaseWhenDone looks at it, or that method would leave the popup in
      // place.
      this.recoveryTimer = 0;
      broker.performEntitlementCheck(code);
      // A release that found the timer set did nothing, so a popup already gone starts a new wait,
      // this time for the second check.
      if (this.isGone) void this.releaseWhenDone();
    }, MTX.getEntitlementRecoveryDelay());
  }

  private async releaseWhenDone(): Promise<void> {
    await this.storeWindowBroker?.whenIdle();
    // Tested after the wait because both can change during it: dealloc clears the broker, so a
    // second release does nothing, and a failed check may set the timer, whose callback calls this
    // method again.
    if (this.storeWindowBroker && !this.recoveryTimer) this.dealloc();
  }
}
