/*
 * Finds out whether and where the user can buy points, and leads there. Launching refreshes the
 * settings, checks commerce access and the user's own spending limit, and then picks the mobile
 * store, the web app, the console's store or a message. On the way to the web app the controller
 * registers itself with the MTX service, which calls it back when the app resumes, and it then has
 * the wallet updated. Purchases in the other two shops are handled by the screens opened here.
 */
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { HttpUtils } from '../../backend/requests/HttpUtils.ts';
import type { KXServerErrorVO } from '../../backend/requests/KXServerErrorVO.ts';
import { TradeAccessLevel } from '../../backend/wire/personas.ts';
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { getAppMain } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MTX_REDIRECT_PARAM } from '../../core/constants/appConstants.ts';
import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { plugins } from '../../platform/plugins.ts';
import { controllers, services } from '../../registries.ts';
import { ModalStyle } from '../../ui/base/KXViewController.ts';
import type { NavigationStack } from '../../ui/base/NavigationStack.ts';
import { ClickShieldType } from '../../ui/layers/KXClickShieldView.ts';
import { gClickShield, gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import { QVActionConfirmationPopupViewController } from '../../ui/popups/QVActionConfirmationPopupViewController.ts';
import { passSpendingLimit } from './passSpendingLimit.ts';
import { handleCriticalError, updateUserWallet } from './updateUserWallet.ts';
import { tell } from '../../ui/popups/messages.ts';

const POPUP_WIDTH = '380px';
/** For so long the app stays covered while the system's browser opens, in milliseconds. */
const TIME_TO_LEAVE = 500;

/** The one way to buying points: it leads to where the selected persona can buy them. */
export class QVJWPointsPurchaseFlowController extends KXObject {
  /** `onDone` hears when the user may not buy any after all, and when a purchase in a console's store has ended. */
  launchPurchaseFlow(navigationController: NavigationStack, onDone?: () => void): void {
    // The promise is dropped on purpose: the caller goes on at once and can learn of an end only
    // through `onDone`.
    void this.launch(navigationController, onDone);
  }

  /** Sends the user to the web app, if that is all right. */
  redirectToWebApp(): void {
    const { Localization } = services;
    const popup = new QVActionConfirmationPopupViewController();
    popup.modalCanDismissFromShield = false;
    popup.modalDisplayDimensions.width = POPUP_WIDTH;
    popup.setTitleText(Localization.localize('popup.jwpoints.webapp.redirect.title'));
    popup.setBodyText(Localization.localize('popup.jwpoints.webapp.redirect.body'));
    popup.setConfirmButtonText(Localization.localize('common.dialog.confirm'));
    popup.setCancelButtonText(Localization.localize('common.dialog.cancel'));
    // The observer takes itself off at the first exit, so one popup leads to the web app once at
    // most. Any answer but OK leaves the user where they are.
    popup.onExit.observe(this, (exit, answer) => {
      exit.unobserve(this);
      if (answer === UIDialogOptions.OK) this.openWebApp();
    });
    gPopupClickShield.setActivePopup(popup);
  }

  /** The user is back from the web app. */
  onWebAppEntitlementCheck(): void {
    this._updateUserWallet();
  }

  onWebAppEntitlementCheckFailed(status: number, error?: KXServerErrorVO): void {
    // The order of the two conditions matters. A server error skips `handleCriticalError` and gets
    // the general message; for any other status that function comes first, and if it returns true
    // no message is shown here.
    if (status !== HttpStatusCode.SERVER_ERROR && handleCriticalError(error)) return;
    tell(UINotificationType.NEGATIVE, 'notification.store.failedRequest');
  }

  protected _updateUserWallet(): void {
    void updateUserWallet();
  }

  protected _hasCommerceAccess(): boolean {
    // Without a user there is no access, so the launch ends with `onDone` before any shop is
    // chosen.
    return services.User.getUser()?.hasPointsPurchaseAccess() ?? false;
  }

  protected _presentFirstPartyPurchaseModal(navigationController: NavigationStack, onDone?: () => void): void {
    const dialog = new controllers.QVJWPointsPurchaseViewController();
    dialog.init();
    dialog.modalDisroroDezov = ModalStyle.FORM;
    dialog.modalCanDismissFromShield = false;
    dialog.onExit.observe(this, (exit) => {
      exit.unobserve(this);
      // The settings are requested again before the caller is told, so that it goes on with fresh
      // ones. Without a callback the request is left out.
      if (onDone) void resultOf(services.Configuration.requestSettingsData()).then(onDone);
    });
    navigationController.presentViewController(dialog, true);
  }

  private async launch(navigationController: NavigationStack, onDone?: () => void): Promise<void> {
    // This shield spans the settings request alone. It is down again when the limit check starts,
    // so later steps can't rely on it.
    gClickShield.showShield(ClickShieldType.LOADING);
    await resultOf(services.Configuration.requestSettingsData()); // should it fail, the settings at hand hold
    gClickShield.hideShield(ClickShieldType.LOADING);
    // Without access the callback is called right here. After a limit check that isn't passed,
    // this method simply ends, with no call of its own.
    if (!this._hasCommerceAccess()) onDone?.();
    else if (await passSpendingLimit(PlayerHealthStatId.POINTS_PURCHASED, navigationController)) {
      this.openShop(navigationController, onDone);
    }
  }

  private openShop(navigationController: NavigationStack, onDone?: () => void): void {
    const user = services.User.getUser();
    // The order of the cases decides. Trade access comes before any shop, and the kind of persona
    // before the country: with country US a PC persona still gets the mobile store, while a
    // console persona is sent to the web. An absent user falls into the second case, so the later
    // ones can rely on having one. Only the last case passes `onDone` on.
    if (user?.tradeAccess === TradeAccessLevel.BANNED) tell(UINotificationType.NEGATIVE, 'mtx.error.notAvailable');
    else if (!user?.hasTradeAccess()) this.tellTradeAccessIsNeeded();
    else if (user.getSelectedPersona()?.isPC) this.openMobileStore(navigationController);
    else if (user.isFromValidWebRedirectCountry()) this.redirectToWebApp();
    else this._presentFirstPartyPurchaseModal(navigationController, onDone);
  }

  private openMobileStore(navigationController: NavigationStack): void {
    const screen = new controllers.QVStoreMTXViewController();
    screen.init();
    navigationController.pushViewController(screen, true);
  }

  private tellTradeAccessIsNeeded(): void {
    const dialog = new KXDialogViewController({
      title: services.Localization.localize('popup.error.title.needtradeaccesstobuypoints'),
      message: services.Localization.localize('popup.error.body.needtradeaccesstobuypoints'),
      continueOption: { labelEnum: UIDialogOptions.OK },
    });
    dialog.modalCanDismissFromShield = false;
    dialog.modalDisplayDimensions.width = POPUP_WIDTH;
    gPopupClickShield.setActivePopup(dialog);
  }

  private openWebApp(): void {
    const address = getAppMain().getConfigRepository().getConfigString(KXConfigurationRepository.KEY_WEBAPP_BASE_URL);
    gClickShield.showShield(ClickShieldType.LOADING);
    // Registered before the browser opens, so that the resume event on the way back finds its
    // listener. A new registration replaces an earlier one, so repeated trips don't add up to
    // several wallet updates.
    services.MTX.setWebAppMTXPending(this);
    if (address) {
      // The parameters bring their own question mark: a base address ending in `/p/webapp/`
      // becomes `/p/webapp/?mtx_redirect=true`.
      plugins.inAppBrowser.open(address + HttpUtils.generateUrlParams({ [MTX_REDIRECT_PARAM]: 'true' }), '_system');
    }
    // The shield goes by the clock and doesn't wait for the user's return. It keeps further taps
    // off the app during the half second in which the browser comes up.
    window.setTimeout(() => gClickShield.hideShield(ClickShieldType.LOADING), TIME_TO_LEAVE);
  }
}
