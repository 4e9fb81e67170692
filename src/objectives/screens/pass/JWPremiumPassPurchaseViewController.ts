/*
 * Sells the premium pass of a campaign for coins, points or a generic token. Prices come from the
 * view model and balances from the user, and together they decide which buttons can be tapped. The
 * token button may first have to wait for the token inventory, with a loading shield up from
 * `init` until that is settled. A tap leads to `buy`, which replaces this popup with a question,
 * and an OK there leads to `purchase`. That last part runs on after the popup has closed, so it
 * works with the view model and services and leaves the view alone.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { DwenServerFeatureSetting } from '../../../backend/wire/seasonSettings.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { UIDialogOptions, UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { QVCurrencyVO } from '../../../core/constants/QVCurrencyVO.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { RevenueAnalytics } from '../../../itemdetails/actions/RevenueAnalytics.ts';
import { services } from '../../../registries.ts';
import { ClickShieldType } from '../../../ui/layers/KXClickShieldView.ts';
import { gClickShield, gPopupClickShield } from '../../../ui/layers/shields.ts';
import { BasePopupViewController, isEscape } from '../../../ui/popups/BasePopupViewController.ts';
import { KXDialogViewController } from '../../../ui/popups/KXDialogViewController.ts';
import { KeyboardKey } from '../../../ui/popups/KXKeyboardEventController.ts';
import type { QVObjectivesViewModel } from '../hub/QVObjectivesViewModel.ts';
import { handleDwenError, isSeasonClosed } from '../season/handleDwenError.ts';
import { JWPremiumPassPurchaseView } from './JWPremiumPassPurchaseView.ts';

const { COINS, POINTS, GENERIC_TOKEN } = GameCurrency;
const { CURRENCY_COINS_ENABLED, CURRENCY_POINTS_ENABLED } = QVServerSettingsRepository.KEY;
const { POSITIVE, NEGATIVE, NEUTRAL } = UINotificationType;

const GENERIC_TOKEN_COST = 1;

function isGenericTokenEnabled(): boolean {
  // Both settings have to be on: with either one off, no inventory is requested and the token
  // button is set as unavailable.
  const { SEASON_GENERIC_TOKEN_ENABLED, USER_TOKEN_INVENTORY_LITE_ENABLED } = DwenServerFeatureSetting;
  return [SEASON_GENERIC_TOKEN_ENABLED, USER_TOKEN_INVENTORY_LITE_ENABLED].every((setting) =>
    services.JWConfiguration.checkFeatureEnabled(setting),
  );
}

/** Offers the premium pass of the season. */
export class JWPremiumPassPurchaseViewController extends BasePopupViewController<JWPremiumPassPurchaseView> {
  /**
   * True between `takeShield` and `releaseShield`, so that this popup hides the loading shield
   * only if it has shown it itself.
   */
  private holdsShield = false;
  /**
   * Set by `dealloc`, and read by code that can run after it: the wait for the inventory and a
   * late tap.
   */
  private isGone = false;

  constructor(private readonly vm: QVObjectivesViewModel) {
    super();
  }

  override init(): void {
    // A repeated `init` would show the shield again, while `releaseShield` hides it once at most.
    if (this.initialized) return;
    super.init();
    // Asks the same two questions as `setupGenericTokenButton`, which fetches the inventory under
    // these conditions and lets go of the shield afterwards.
    if (isGenericTokenEnabled() && this.vm.isTokenCacheDirty()) this.takeShield();
  }

  protected override _getViewInstanceFromData(): JWPremiumPassPurchaseView {
    return new JWPremiumPassPurchaseView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { PURCHASE_COINS, PURCHASE_POINTS, PURCHASE_GENERIC_TOKEN, EXIT } = JWPremiumPassPurchaseView.Event;
    const view = this.getView();
    // The price is looked up at the tap, not when the view loads. A campaign or price that is
    // missing then arrives as undefined, and `buy` ignores it.
    view.addTarget(this, () => this.buy(this.vm.getCampaign()?.premiumPrices.get(COINS)), PURCHASE_COINS);
    view.addTarget(this, () => this.buy(this.vm.getCampaign()?.premiumPrices.get(POINTS)), PURCHASE_POINTS);
    view.addTarget(this, this.buyWithToken, PURCHASE_GENERIC_TOKEN);
    view.addTarget(this, this.closePopup, EXIT);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Without a campaign there is nothing to price, and `setupGenericTokenButton` won't run to
    // release the shield, so that has to happen here.
    if (!this.vm.getCampaign()) {
      this.releaseShield();
      return;
    }
    if (!services.User.getUser()) {
      this.closePopup();
      return;
    }
    // Coins and points are rendered first, so they don't depend on how the token request ends.
    this.renderPrices();
    void this.setupGenericTokenButton();
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    // Enter ends the popup just as Escape does. It doesn't go through `buy`.
    if (isEscape(event) || event.key === KeyboardKey.ENTER) this.onExit.notify(UIDialogOptions.OK);
  }

  override dealloc(): void {
    // A token request may still be pending. The flag stops its continuation from using the view.
    this.isGone = true;
    this.releaseShield();
    super.dealloc();
  }

  private takeShield(): void {
    this.holdsShield = true;
    gClickShield.showShield(ClickShieldType.LOADING);
  }

  private releaseShield(): void {
    if (this.holdsShield) gClickShield.hideShield(ClickShieldType.LOADING);
    this.holdsShield = false;
  }

  /** What the user can't afford shows, but can't be tapped. */
  private renderPrices(): void {
    const prices = this.vm.getCampaign()?.premiumPrices;
    const user = services.User.getUser();
    if (!prices || !user) return;
    const { Configuration } = services;
    const view = this.getView();
    const isAffordable = (currency: GameCurrency): boolean => {
      // A missing price counts as 0 and is never affordable. A price of 1000 can be paid with a
      // balance of 1000, but not with 999.
      const price = prices.get(currency)?.amount ?? 0;
      return price > 0 && price <= user.getCurrency(currency).amount;
    };
    view.render(prices);
    view.setCoinsEnabled(isAffordable(COINS) && Configuration.checkFeatureEnabled(CURRENCY_COINS_ENABLED));
    const takesPoints =
      !user.isDwenLootboxRestricted &&
      !user.hasUnrecoveredMIRVPointsTransaction &&
      Configuration.checkFeatureEnabled(CURRENCY_POINTS_ENABLED);
    view.setPointsEnabled(takesPoints && isAffordable(POINTS));
    // Only this restriction hides the button. The other reasons against points leave it visible
    // but disabled.
    if (user.isDwenLootboxRestricted) view.setPointsBtnDisplay(false);
  }

  private async setupGenericTokenButton(): Promise<void> {
    const { vm } = this;
    // Tells whether the token count can be relied on: at first whether tokens are on at all, then,
    // after a request, whether that succeeded.
    let isKnown = isGenericTokenEnabled();
    if (isKnown && vm.isTokenCacheDirty()) {
      this.getView().setLoading(true);
      isKnown = (await resultOf(vm.requestTokenInventory())).success;
      // `dealloc` has already released the shield in this case.
      if (this.isGone) return;
      // Campaign and balances are read again, as they can have changed during the wait.
      this.renderPrices();
    }
    // After a failed request the count is disregarded: even with 3 tokens counted, the button
    // stays disabled.
    const hasToken = isKnown && vm.getGenericTokenCount() >= GENERIC_TOKEN_COST;
    this.getView().setGenericTokenAvailable(hasToken, GENERIC_TOKEN_COST);
    this.getView().setGenericTokenEnabled(hasToken);
    this.releaseShield();
  }

  private buyWithToken(): void {
    if (this.vm.getGenericTokenCount() >= GENERIC_TOKEN_COST) {
      void this.buy(new QVCurrencyVO(GENERIC_TOKEN, GENERIC_TOKEN_COST));
    }
  }

  /** The question takes the place of this popup, which is gone from then on. */
  private async buy(price: QVCurrencyVO | undefined): Promise<void> {
    if (!price || this.isGone) return;
    const { Localization } = services;
    const question = new KXDialogViewController({
      title: Localization.localize('meta.upgrade.confirm-title'),
      message: Localization.localizeCount(`meta.upgrade.confirm-message.${price.type}`, price.amount),
      continueOption: { labelEnum: UIDialogOptions.OK },
      cancelOption: { labelEnum: UIDialogOptions.CANCEL },
    });
    question.init();
    question.modalDisplayDimensions = { width: '380px' };
    // Observed before the question is shown, so that no answer can come too early to be heard.
    const answer = new Promise((resolve) => question.onExit.observe(question, (_, option) => resolve(option)));
    // Closing comes first, because the active popup would otherwise be the question itself.
    gPopupClickShield.closeActivePopup();
    gPopupClickShield.setActivePopup(question);
    if ((await answer) === UIDialogOptions.OK) await this.purchase(price.type);
  }

  private async purchase(currency: GameCurrency): Promise<void> {
    const { vm } = this;
    const { success, status, response, isExplained } = await resultOf(vm.purchasePremiumPass(currency));
    const isClosed = !success && isSeasonClosed(status);
    // A failed request can still bring a campaign that is marked as paid, and that counts as paid.
    const isPaid = success || response?.campaign?.isPremiumPaid;
    // Comes before the check of `isExplained`, so that listeners hear of the purchase even when no
    // message follows from here.
    if (isPaid && !isClosed) getDefaultDispatcher().notify(AppNotification.OBJECTIVE_SEASON_PURCHASE, this);
    if (isExplained) return;
    if (!success) {
      if (isPaid) tell(NEUTRAL, 'notification.meta.upgradeFollows');
      else if (isClosed) tell(NEGATIVE, 'notification.meta.upgradeFailed');
      if (isClosed || !isPaid) handleDwenError(status, 'notification.meta.upgradeFailed');
      return;
    }
    tell(POSITIVE, 'notification.meta.upgradeSuccess');
    services.User.requestCurrencies();
    // A token has been spent, so the cached count is too high. The next opening of this popup
    // finds the cache dirty and requests the inventory again.
    if (currency === GENERIC_TOKEN) vm.markTokenCacheDirty();
    const { Event, Key } = RevenueAnalytics;
    services.revenueSDK?.logEvent(Event.PREMIUM_PASS_PURCHASED, {
      [Key.CURRENCY]: currency,
      [Key.ID]: String(response?.campaign?.id ?? 'unknown'),
    });
  }
}
