/*
 * Ties a navigation stack to the user's data. Each time the stack appears, it fills its bar with
 * balances, club and event token, then observes the dispatcher for changes; before it disappears
 * it drops those observers, so an unseen stack goes stale until the next appearance reads
 * everything again. It also supplies the button for the cards' sides and the settings button of
 * the first screen. With a bar that isn't the currency one, the steps that show user data do
 * nothing, while both buttons still work.
 */
import { QVItemInfoStateViewModel } from '../../cards/QVItemInfoStateViewModel.ts';
import { getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationButtonControl } from '../../ui/controls/QVNavigationButtonControl.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { QVToolbarView } from '../../ui/navigation/QVToolbarView.ts';
import { QVTabBarItemView } from '../../ui/navigation/tabs/QVTabBarItemView.ts';
import { createSettingsScreen } from './createSettingsScreen.ts';
import { QVCurrencyNavigationBarView } from './QVCurrencyNavigationBarView.ts';
import { QVItemInfoChangeButtonControl } from './QVItemInfoChangeButtonControl.ts';

/**
 * Has to name every notification that this class observes, since viewWillDisappear removes exactly
 * these. One left out would keep reaching the stack after it has gone from the screen.
 */
const observed = [
  AppNotification.UI_ITEM_STATE_CHANGE,
  AppNotification.ITEM_ACTIVATE,
  AppNotification.USER_CURRENCY_UPDATE,
  AppNotification.EVENT_TOKEN_BALANCE_UPDATE,
  AppNotification.EVENT_TOKEN_DEFINITIONS_LOADED,
];

/** The stack of screens in each tab of the game. While it is on screen, its bar follows the user's balances and club. */
export class QVGameFlowNavigationController extends QVNavigationController {
  /**
   * Each stack has its own view model, but all of them rest on the same user settings. That is how
   * a new stack finds the side chosen in another.
   */
  private readonly _itemInfoStateViewModel = new QVItemInfoStateViewModel(services.UserSettings);
  private readonly _itemInfoSwitchButton = new QVItemInfoChangeButtonControl();
  private readonly _settingsNavButton = new QVNavigationButtonControl();
  /**
   * The same object as the navigation bar if that can show currencies, otherwise undefined. Hence
   * the optional calls below.
   */
  private readonly currencyBar: QVCurrencyNavigationBarView | undefined;

  constructor(navigationBar: QVNavigationBarView = new QVCurrencyNavigationBarView(), toolbar?: QVToolbarView) {
    super(navigationBar, toolbar);
    if (navigationBar instanceof QVCurrencyNavigationBarView) this.currencyBar = navigationBar;
  }

  override init(): void {
    // Keeps a second call from setting up the buttons and their tap targets again.
    if (this.initialized) return;
    super.init();
    this._itemInfoSwitchButton.init();
    this._itemInfoSwitchButton.addTarget(this, this._eItemInfoSwitchButtonSelected, EventType.TAP);
    this.navigationBar.setCommonButton(this._itemInfoSwitchButton);
    this._settingsNavButton.init();
    this._settingsNavButton.addClass('settings-btn');
    this._settingsNavButton.setAccessibleName(services.Localization.localize('button.settings'));
    this._settingsNavButton.addTarget(this, this._eSettingsButtonSelected, EventType.TAP);
    // All three parts start hidden. showUser reveals them when there is something to show, so
    // without a user they stay out of sight.
    this.currencyBar?.displayCurrencies(false);
    this.currencyBar?.displayClubInfo(false);
    this.currencyBar?.displayPrimaryToken(false);
  }

  override dealloc(): void {
    this._settingsNavButton.dealloc();
    this._itemInfoSwitchButton.dealloc();
    super.dealloc();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const { DEFAULT, LANDSCAPE } = QVNavigationBarView.Style;
    // Chosen anew on each appearance, so a layout that changed in the meantime is taken up.
    this.setNavigationStyle(isPhone() ? DEFAULT : LANDSCAPE);
    // Another stack may have turned the cards while this one wasn't observing, so the button
    // catches up first.
    this._itemInfoSwitchButton.setCurrentState(this._itemInfoStateViewModel.getState());
    getDefaultDispatcher().addObserver(AppNotification.UI_ITEM_STATE_CHANGE, this, this._nItemStateChanged);
    this.showUser();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    for (const name of observed) getDefaultDispatcher().removeObserver(name, this);
  }

  override getRootPrimaryNavigationItem(): KXView {
    return this._settingsNavButton;
  }

  override didPush(controller: KXViewController): void {
    const isAtRoot = this.currentController === this.rootController;
    // The tab is marked while the screen on top isn't the first one: pushing the settings makes
    // isAtRoot false, and the tab then offers the way back.
    if (this.tabBarItem instanceof QVTabBarItemView) this.tabBarItem.togglePopToRootDisroroDezov(!isAtRoot);
    super.didPush(controller);
    services.User.catchUpWithCurrencies();
  }

  /**
   * Without an asset id the badge uses 0, the same number the bar falls back to when a club's
   * picture can't be loaded.
   */
  setClubInfo(name: string, established: number, assetId = 0): void {
    this.currencyBar?.setClubInfo(name, established);
    this.currencyBar?.setClubBadge(assetId);
    this.currencyBar?.displayClubInfo(true);
  }

  private showUser(): void {
    const user = services.User.getUser();
    // Returns before any observer for user data is added, so without a user later balance changes
    // don't reach the bar either.
    if (!user || !this.currencyBar) return;
    services.User.catchUpWithCurrencies();
    this.currencyBar.setCurrencies(user.getCurrencies());
    this.currencyBar.displayCurrencies(true);
    const persona = user.getSelectedPersona();
    const club = persona?.getCurrentClub();
    if (club) this.setClubInfo(club.name, club.established, club.assetId);
    // The order decides for someone who is both: the founder's badge wins. The last branch is
    // needed because an earlier appearance may have left a badge showing.
    if (persona?.isFounder) this.currencyBar.displayFounder1to4Badge();
    else if (persona?.isClubOwner) this.currencyBar.displayClubOwnerBadge(persona.clubOwnerYear);
    else this.currencyBar.toggleEntitlementDisplay(false);
    getDefaultDispatcher().addObserver(AppNotification.ITEM_ACTIVATE, this, this._nItemActivated);
    getDefaultDispatcher().addObserver(AppNotification.USER_CURRENCY_UPDATE, this, this._nCurrencyUpdated);
    this.showEventToken(this.currencyBar);
  }

  private showEventToken(bar: QVCurrencyNavigationBarView): void {
    const { EventToken } = services;
    const isEnabled = EventToken.isFeatureEnabled();
    // Gives false with tokens off and undefined when no token is known yet. Both hide the token in
    // the bar.
    const currencyName = isEnabled && this.getEventTokenName();
    if (currencyName) bar.setEventTokenCurrency(EventToken.getBalance(currencyName), EventToken.getPrimaryToken());
    else bar.displayPrimaryToken(false);
    // Only the switch ends the method here, not a missing name: a stack without a token has to
    // observe balances, or the first one to arrive would never show.
    if (!isEnabled) return;
    const dispatcher = getDefaultDispatcher();
    dispatcher.addObserver(AppNotification.EVENT_TOKEN_BALANCE_UPDATE, this, this._nEventTokenBalanceUpdated);
    dispatcher.addObserver(AppNotification.EVENT_TOKEN_DEFINITIONS_LOADED, this, this._nEventTokenDefinitionsLoaded);
  }

  /** Until the tokens' definitions have loaded, the token that the user got last stands for the event's own. */
  private getEventTokenName(): string | undefined {
    // The answer can change from the fallback to the defined token between two calls, so callers
    // ask each time instead of keeping it.
    const { EventToken } = services;
    return EventToken.getPrimaryToken()?.currencyName ?? EventToken.getFallbackPrimaryCurrencyName();
  }

  private _eSettingsButtonSelected(): void {
    this.pushViewController(createSettingsScreen());
  }

  private _eItemInfoSwitchButtonSelected(): void {
    // nextState both moves on and returns the new side, so one tap is one step.
    this._itemInfoSwitchButton.setCurrentState(this._itemInfoStateViewModel.nextState());
  }

  private _nItemStateChanged(
    _: object,
    sender: object,
    { state }: PayloadOf<typeof AppNotification.UI_ITEM_STATE_CHANGE>,
  ): void {
    // The tap handler has already drawn this stack's own change. Changes made in other stacks come
    // from their view models, and so get through.
    if (sender !== this._itemInfoStateViewModel) this._itemInfoSwitchButton.setCurrentState(state);
  }

  private _nItemActivated(): void {
    const club = services.User.getPersona()?.getCurrentClub();
    // Renews only the badge; the club's name and year stay as they were when the stack last
    // appeared.
    if (club) this.currencyBar?.setClubBadge(club.assetId);
  }

  private _nCurrencyUpdated(
    _: object,
    _sender: object,
    { currency }: PayloadOf<typeof AppNotification.USER_CURRENCY_UPDATE>,
  ): void {
    this.currencyBar?.updateCurrency(currency);
    this.currencyBar?.displayCurrencies(true);
  }

  private _nEventTokenBalanceUpdated(
    _: object,
    _sender: object,
    { currencyName, amount }: PayloadOf<typeof AppNotification.EVENT_TOKEN_BALANCE_UPDATE>,
  ): void {
    // Changes to other tokens are ignored: once WHISTLE is the event's own, a new balance for LEAF
    // leaves the bar alone.
    if (currencyName !== this.getEventTokenName()) return;
    this.currencyBar?.setEventTokenCurrency(amount, services.EventToken.getPrimaryToken());
  }

  private _nEventTokenDefinitionsLoaded(): void {
    // Doesn't use the fallback name. Once definitions have loaded without a primary token, the bar
    // shows none, even if the user holds a balance of some token.
    const token = services.EventToken.getPrimaryToken();
    if (token) this.currencyBar?.setEventTokenCurrency(services.EventToken.getBalance(token.currencyName), token);
    else this.currencyBar?.displayPrimaryToken(false);
  }
}
