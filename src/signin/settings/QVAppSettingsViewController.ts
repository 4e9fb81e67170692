/*
 * Connects the settings screen to the services behind it. On init it adds the persona selector and
 * registers the handlers, and at each appearance it decides anew which controls are shown.
 * Handlers that open a further screen go through push, the others call a service, a plugin or the
 * app itself. The two switches have already moved when their handlers run, so a refused or failed
 * change has to turn them back. Play time takes the longest path: its choice is read from the back
 * end at each appearance, and a later toggle passes through a question and a request before it
 * counts.
 */
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { getAppMain, getStorage } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { STORAGE_PN_STATUS_KEY } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { MeasurementSystem } from '../../core/constants/MeasurementSystem.ts';
import { LanguageEnum, RegionEnum } from '../../core/texts/localeEnums.ts';
import { plugins } from '../../platform/plugins.ts';
import { controllers, factories, services, utils } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { DropDownChange } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import type { ToggleChange } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import { hasUnsavedSquads, saveSession } from '../login/sessionEnd.ts';
import { QVPersonaViewController } from '../persona/QVPersonaViewController.ts';
import { changePlayTimeSharing, confirmPlayTimeSharing } from './playTimeSharing.ts';
import { QVAboutViewController } from './QVAboutViewController.ts';
import { QVAppSettingsView } from './QVAppSettingsView.ts';
import { QVResetWarningsViewController } from './QVResetWarningsViewController.ts';
import { tell } from '../../ui/popups/messages.ts';

/**
 * Ids of the single cells in the toggle groups, by which a switch is set or locked from here.
 */
const { PN_SLIDER, PLAYER_HEALTH_SLIDER } = QVAppSettingsView;

/** The settings of the app and the account. */
export class QVAppSettingsViewController extends KXViewController<QVAppSettingsView> {
  /**
   * Stays undefined when there was no persona at init, which is why its later uses are optional
   * calls.
   */
  private personaController: QVPersonaViewController | undefined;

  override init(): void {
    // A second pass would add another persona selector and register each handler twice, so that
    // one tap would act two times.
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    if (services.User.getPersona()) {
      this.personaController = new QVPersonaViewController();
      this.personaController.init();
      this.addChildViewController(this.personaController);
      view.appendPersonaSelector(this.personaController.getView());
    }
    // Before anyone listens, as each change of the choice is told: what the screen sets is no choice of the user's.
    view.setMeasurementOptions(factories.DataProvider.getMeasurementSystemDP());
    // The region only supplies the argument of the lookup; what UserSettings returns is what gets
    // selected.
    view.setMeasurementOption(this.getMeasurementSystem());
    view.getLanguageButton().addTarget(this, this._eLanguageSelected, EventType.TAP);
    view.getSignOutButton().addTarget(this, this._eSignOutSelected, EventType.TAP);
    view.getPushNotificationToggle().addTarget(this, this._ePushNotificationsToggled, EventType.CHANGE);
    view.getPlayerHealthToggle().addTarget(this, this._ePlayerHealthToggled, EventType.CHANGE);
    view.getPlayerHealthButton().addTarget(this, this._ePlayerHealthSelected, EventType.TAP);
    view.getResetWarningsButton().addTarget(this, this._eResetWarningsSelected, EventType.TAP);
    view.getMeasurementDropDown().addTarget(this, this._eMeasurementChanged, EventType.CHANGE);
    view.getAboutButton().addTarget(this, this._eAboutSelected, EventType.TAP);
    view.getRateButton().addTarget(this, this._eRateSelected, EventType.TAP);
    // The view itself sends this event, so the listener sits on the view and not on a button as
    // for the other links.
    view.addTarget(this, this._eImpressumSelected, QVAppSettingsView.Event.SELECT_IMPRESSUM);
    view.getTermsButton().addTarget(this, this._eTermsSelected, EventType.TAP);
    view.getPrivacyButton().addTarget(this, this._ePrivacySelected, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVAppSettingsView {
    return new QVAppSettingsView();
  }

  protected override _getTelemetryId(): string {
    return 'Settings';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('button.settings');
  }

  /**
   * Both play time controls are shown or hidden before the screen is seen. The answer is worked
   * out at each appearance and not in init, as the persona, the session and the feature may have
   * changed in between.
   */
  override viewWillAppear(): void {
    super.viewWillAppear();
    const isTrackingPossible = this.isPlayTracked();
    this.getView().getPlayerHealthButton().setDisplay(isTrackingPossible);
    this.getView().getPlayerHealthToggle().setDisplay(isTrackingPossible);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    // The language decides, not the region: a German text setting shows the button in any country,
    // an English one hides it in Germany too.
    view.setImpressumButtonDisplay(services.Localization.locale.language === LanguageEnum.GERMAN);
    // Registering for push notifications needs the id of the user, so without a user there is
    // nothing to switch.
    view.getPushNotificationToggle().setDisplay(services.User.getUser() !== undefined);
    // Not awaited: the navigation bar and the persona selector go on while the switch is locked
    // and waits for its answer.
    if (this.isPlayTracked()) void this.requestPlayerHealth();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    this.personaController?.viewDidAppear();
  }

  override dealloc(): void {
    super.dealloc();
    this.personaController?.dealloc();
  }

  private getMeasurementSystem(): string {
    const { UserSettings, Localization } = services;
    // Region USA passes IMPERIAL, any other region and a missing one METRIC.
    const isAmerican = Localization.locale.region === RegionEnum.USA;
    return UserSettings.getMeasurementSystem(isAmerican ? MeasurementSystem.IMPERIAL : MeasurementSystem.METRIC);
  }

  /** Only who has a club plays. The back end's settings may still be those of somebody who played here before. */
  private isPlayTracked(): boolean {
    // Without a persona the result is false at once, and neither the session nor the feature is
    // asked. The same answer governs the display of the controls and the request, so no request is
    // made for a switch that is hidden.
    const hasClub = services.User.getPersona()?.hasVOQ ?? false;
    const isPlaying = hasClub && services.Authentication.getBrixSession().isAuthenticated();
    return isPlaying && services.PlayerHealth.isFeatureEnabled();
  }

  /** Until the user's choice is known, the switch can't be changed. */
  private async requestPlayerHealth(): Promise<void> {
    const toggle = this.getView().getPlayerHealthToggle();
    // Locked before the request starts, so that a tap can't be overwritten by the answer that
    // arrives later.
    toggle.setCellInteractionState(PLAYER_HEALTH_SLIDER, false);
    const { success, data } = await resultOf(services.PlayerHealth.readPlayerHealth());
    // A failed read and a successful one without data both end as undefined, and are treated alike
    // from here on.
    const playerHealth = success ? data?.playerHealth : undefined;
    toggle.toggleById(PLAYER_HEALTH_SLIDER, playerHealth?.enabled ?? false);
    // Three outcomes: a known choice that may be modified shows its value and unlocks the switch;
    // a known choice that may not be modified shows its value but stays locked; an unknown choice
    // shows off, stays locked and brings the message below.
    const isChangeable = playerHealth !== undefined && services.PlayerHealth.canModifySettings();
    toggle.setCellInteractionState(PLAYER_HEALTH_SLIDER, isChangeable);
    if (!playerHealth) tell(UINotificationType.NEGATIVE, 'notification.playerHealth.loadFailed');
  }

  /**
   * Initialises the screen before it goes on the stack, so callers pass a fresh controller and set
   * callbacks on it beforehand.
   */
  private push(screen: KXViewController): void {
    screen.init();
    this.getNavigationController()?.pushViewController(screen);
  }

  /** A new language takes effect with a new start of the app, which loses whatever is unsaved. */
  private _eLanguageSelected(): void {
    const screen = new controllers.QVLanguageSelectViewController();
    // The restart waits for saveSession, since the running app with its unsaved state is gone
    // afterwards.
    screen.setLanguageSelectCallback(async () => {
      await saveSession();
      getAppMain().restart();
    });
    this.push(screen);
  }

  private _eSignOutSelected(): void {
    const { PopupManager } = utils;
    const { SIGN_OUT, SIGN_OUT_UNSAVED } = PopupManager.Confirmations;
    // Unsaved squads are looked for at the moment of the tap, and choose which question is asked.
    // The login controller is fetched only when the callback runs.
    PopupManager.showConfirmation(hasUnsavedSquads() ? SIGN_OUT_UNSAVED : SIGN_OUT, {}, () =>
      getAppMain().getLoginController()?.logout(),
    );
  }

  private _ePushNotificationsToggled(_toggle: object, _event: string, { checked }: ToggleChange): void {
    const user = services.User.getUser();
    // The registration is tied to the user's id, so nothing is sent without one.
    if (!user) return;
    const wanted = checked ? 'true' : 'false';
    const registration = plugins.quarn?.registerPushNotifications(String(user.id), wanted);
    // Without the plugin there is no promise, and the rejected one takes its place. Both cases
    // then share the failure branch: a switch just turned on goes back to off and the user is
    // told.
    (registration ?? Promise.reject()).then(
      () => {
        // Written only after the registration has succeeded, so the stored status, "true" or
        // "false" as text, doesn't run ahead of it.
        getStorage().setItem(STORAGE_PN_STATUS_KEY, wanted);
        if (checked) tell(UINotificationType.NEUTRAL, 'notification.pushNotifications.enabled');
        else tell(UINotificationType.NEUTRAL, 'notification.pushNotifications.disabled');
      },
      () => {
        this.getView().getPushNotificationToggle().toggleById(PN_SLIDER, !checked);
        tell(UINotificationType.NEGATIVE, 'notification.pushNotifications.toggleFailed');
      },
    );
  }

  private async _ePlayerHealthToggled(_toggle: object, _event: string, { checked }: ToggleChange): Promise<void> {
    // The request is sent only after a yes. If the user turns the switch on and answers no,
    // checked is true, changePlayTimeSharing is not called and the switch is set back to false. A
    // failed request ends the same way.
    const isChanged = (await confirmPlayTimeSharing(checked)) && (await changePlayTimeSharing(checked));
    if (!isChanged) this.getView().getPlayerHealthToggle().toggleById(PLAYER_HEALTH_SLIDER, !checked);
  }

  private _ePlayerHealthSelected(): void {
    this.push(new controllers.QVPlayerHealthViewController());
  }

  private _eResetWarningsSelected(): void {
    this.push(new QVResetWarningsViewController());
  }

  private _eMeasurementChanged(_dropDown: object, _event: string, { value }: DropDownChange): void {
    // Goes to the same settings that getMeasurementSystem reads, so the next opening of the screen
    // starts from this choice.
    services.UserSettings.setMeasurementSystem(value);
  }

  private _eAboutSelected(): void {
    this.push(new QVAboutViewController());
  }

  private _eRateSelected(): void {
    // The id of the store page is read from the configuration at the tap; a rejected call ends in
    // a message.
    const storeId = getAppMain().getConfigRepository().getConfigString(KXConfigurationRepository.KEY_PACKAGE_ID);
    plugins.utilities
      .showStoreAppPage(storeId, true)
      .catch(() => tell(UINotificationType.NEGATIVE, 'popup.error.rateapp.Unavailable'));
  }

  private _eImpressumSelected(): void {
    // The address is itself a localised text, so each language can lead to its own page.
    services.URL.process(services.Localization.localize('link.impressum.url'));
  }

  private _eTermsSelected(): void {
    services.URL.process(services.Localization.localize('link.terms_of_service_base.url'));
  }

  private _ePrivacySelected(): void {
    services.URL.process(services.Localization.localize('link.privacy_policy_base.url'));
  }
}
