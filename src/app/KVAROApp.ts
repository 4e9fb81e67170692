import { KXConfigurationRepository } from '../backend/configuration/KXConfigurationRepository.ts';
import { QVServerSettingsUpdateController } from '../backend/configuration/QVServerSettingsUpdateController.ts';
import { getUUID, removeFocus } from '../core/appMain.ts';
import { AppNotification } from '../core/base/AppNotification.ts';
import { KXObject } from '../core/base/KXObject.ts';
import { QVNotificationDispatcher } from '../core/base/QVNotificationDispatcher.ts';
import { MS_PER_SECOND, QOR_MESSAGE_EVT_STATUS, RESUME_REFRESH_THRESHOLD } from '../core/constants/appConstants.ts';
import { QVNativeStorage } from '../core/storage/QVNativeStorage.ts';
import { QORMessageEventType, QOREventType } from '../core/telemetry/telemetryEnums.ts';
import { QVMyStadiumController } from '../hub/stadium/QVMyStadiumController.ts';
import { plugins } from '../platform/plugins.ts';
import { QVPlayerHealthController } from '../playerhealth/QVPlayerHealthController.ts';
import { services, utils } from '../registries.ts';
import { QVLoginController } from '../signin/login/QVLoginController.ts';
import { sendUnsaved } from '../signin/login/sessionEnd.ts';
import { QVJWPointsPurchaseFlowController } from '../store/points/QVJWPointsPurchaseFlowController.ts';
import { KXImagePreloader } from '../ui/controls/images/KXImagePreloader.ts';
import type { QVBackButtonEventController } from '../ui/layers/QVBackButtonEventController.ts';
import { QVRootViewController } from '../ui/layers/QVRootViewController.ts';
import { keepFocus, restoreFocus } from '../ui/navigation/focusPlaces.ts';
import { KXKeyboardEventController } from '../ui/popups/KXKeyboardEventController.ts';
import { NetworkErrorController } from '../ui/popups/NetworkErrorController.ts';
import { BootSequence } from './BootSequence.ts';
import { createAccessObjects, createFactories, createServices } from './composition.ts';
import { outdateData } from './outdateData.ts';
import { PurchaseEvents } from './PurchaseEvents.ts';

/** A shorter gap in the line is no news, in ms. */
const OFFLINE_PATIENCE = 5000;

/** A message id may come escaped, by what sent the message. */
function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** The one application object: it owns the app-wide state and receives what the container reports. */
export class KVAROApp extends KXObject {
  protected _appVersion = '';
  protected readonly _configRepository = new KXConfigurationRepository();
  protected readonly _defaultDispatcher = new QVNotificationDispatcher();
  protected readonly _qvNativeStorage = new QVNativeStorage();
  protected readonly _imgPreloader = new KXImagePreloader();
  protected readonly _keyboardEventController = new KXKeyboardEventController();
  protected readonly _settingsUpdateController = new QVServerSettingsUpdateController();
  protected readonly _stadiumController = new QVMyStadiumController();
  protected readonly _playerHealthController = new QVPlayerHealthController();
  protected readonly _networkErrorController = new NetworkErrorController();
  protected _loginController: QVLoginController | undefined;
  protected _purchaseFlowController: QVJWPointsPurchaseFlowController | undefined;
  protected _rootViewController: QVRootViewController | undefined;

  readonly purchases = new PurchaseEvents(this);
  private readonly boot = new BootSequence(this);
  private gameScreens: Promise<void> | undefined;
  private online = true;
  private offlineTimer = 0;
  /** When the app last went to the background; 0 when it never did. */
  private pauseTimestamp = 0;
  private isServingLink = false;

  override init(): void {
    super.init();
    console.info(`Device ${getUUID()}`);
    createAccessObjects();
    createServices();
    createFactories();
    plugins.utilities.getAppVersion().then(
      (version) => (this._appVersion = version),
      (error: unknown) => console.warn('The container reports no version', error),
    );
    this._keyboardEventController.init();
    this._settingsUpdateController.init();
    this._stadiumController.init();
    this._networkErrorController.init();
    const root = new QVRootViewController();
    root.init();
    this.setRootViewController(root);
    this.boot.start();
  }

  getConfigRepository(): KXConfigurationRepository {
    return this._configRepository;
  }

  getDefaultDispatcher(): QVNotificationDispatcher {
    return this._defaultDispatcher;
  }

  getStorage(): QVNativeStorage {
    return this._qvNativeStorage;
  }

  getImgPreloader(): KXImagePreloader {
    return this._imgPreloader;
  }

  /** Each sign-in of an account brings a new one; there is none before the first. */
  getLoginController(): QVLoginController | undefined {
    return this._loginController;
  }

  setLoginController(controller: QVLoginController): void {
    if (controller instanceof QVLoginController) this._loginController = controller;
  }

  getKeyboardEventController(): KXKeyboardEventController {
    return this._keyboardEventController;
  }

  getSettingsUpdateController(): QVServerSettingsUpdateController {
    return this._settingsUpdateController;
  }

  getStadiumController(): QVMyStadiumController {
    return this._stadiumController;
  }

  getPlayerHealthController(): QVPlayerHealthController {
    return this._playerHealthController;
  }

  getNetworkErrorController(): NetworkErrorController {
    return this._networkErrorController;
  }

  getPurchaseFlowController(): QVJWPointsPurchaseFlowController {
    if (!this._purchaseFlowController) {
      this._purchaseFlowController = new QVJWPointsPurchaseFlowController();
      this._purchaseFlowController.init();
    }
    return this._purchaseFlowController;
  }

  /** There from `init` on. */
  getRootViewController(): QVRootViewController {
    return this._rootViewController as QVRootViewController;
  }

  /** There is one only on devices with a back key. */
  getBackButtonEventController(): QVBackButtonEventController | undefined {
    return undefined;
  }

  /** Empty until the container has answered. */
  getAppVersion(): string {
    return this._appVersion;
  }

  getSellId(): number {
    return this._configRepository.getConfigNumber(KXConfigurationRepository.KEY_SELL_ID);
  }

  /** Settles when the screens behind the sign-in are there. They load while the legal notice shows, and again after a failure. */
  loadGameScreens(): Promise<void> {
    this.gameScreens ??= import('./gameScreens.ts').then(
      ({ addGameScreens }) => addGameScreens(),
      (error: unknown) => {
        this.gameScreens = undefined;
        throw error;
      },
    );
    return this.gameScreens;
  }

  isInitComplete(): boolean {
    return this.boot.isComplete;
  }

  restart(): void {
    location.reload();
  }

  /** What the web view last reported; true until it reports anything. */
  isOnline(): boolean {
    return this.online;
  }

  /** Puts the controller's view into the page, in place of the former root's. */
  setRootViewController(controller: QVRootViewController): void {
    const former = this._rootViewController;
    former?.viewWillDisappear();
    former?.getView().getRootElement().remove();
    former?.viewDidDisappear();
    this._rootViewController = controller;
    controller.viewWillAppear();
    document.body.append(controller.getView().getRootElement());
    controller.viewDidAppear();
  }

  onLanguageLoaded(): void {
    this.boot.onLanguageLoaded();
  }

  onPause(): void {
    // A field would open the keyboard, or its list, over the screen. The Tab key goes on from there all the same.
    const isField = document.activeElement?.matches('input:not([type="range"]), textarea, select');
    if (!isField) keepFocus(document.body);
    removeFocus();
    this.reportBootEnd();
    this.suspendSession();
    this._settingsUpdateController.stopPolling();
    this.pauseTimestamp = Date.now();
    this._defaultDispatcher.notify(AppNotification.APP_PAUSE, this);
  }

  onResume(): void {
    restoreFocus(document.body);
    services.Metrics.startSession();
    this.boot.getLatestRemoteConfig();
    services.Configuration.loadRarityData();
    services.QOR.sendData(QOREventType.BOOT_START, { status: 'success', source: 'normal' });
    const isBackToClub = this.isInitComplete() && this.returnToSession();
    this._defaultDispatcher.notify(AppNotification.APP_RESUME, this);
    if (isBackToClub) this._defaultDispatcher.notify(AppNotification.APP_RETURN, this);
  }

  onOnline(): void {
    this.online = true;
    window.clearTimeout(this.offlineTimer);
    if (!this.isInitComplete()) return;
    services.Configuration.loadRarityData();
    if (!this._configRepository.hasRemoteConfigLoaded()) this.boot.getLatestRemoteConfig();
    services.User.catchUpWithCurrencies();
  }

  /** Before the app is shown, the boot tells the user. */
  onOffline(): void {
    this.online = false;
    if (!this.isInitComplete()) return;
    services.QOR.sendDisconnectEvent();
    window.clearTimeout(this.offlineTimer);
    this.offlineTimer = window.setTimeout(() => utils.PopupManager.showNoInternetConnectionPopup(), OFFLINE_PATIENCE);
  }

  onDestroy(): void {
    this.reportBootEnd();
    this.suspendSession();
    this._stadiumController.stopObservingSaveEvents();
    this._purchaseFlowController?.dealloc();
    this._purchaseFlowController = undefined;
  }

  /** A push notification was tapped; another one that comes while its link is being served is dropped. */
  onPN(messageId: string, link: string | null): void {
    if (this.isServingLink) return;
    services.QOR.sendData(QOREventType.MESSAGE, {
      type: QORMessageEventType.PN,
      msg_id: decode(messageId),
      option: 'close',
      service: 'prm',
      status: QOR_MESSAGE_EVT_STATUS,
    });
    const target = link?.trim();
    if (target && target !== 'null') this.onHandleDeepLink(target);
  }

  /** Serves a link now, or keeps it until the app can. */
  onHandleDeepLink(link: string): void {
    if (services.URL.isPasskeyAuthRedirect(link)) return;
    if (!services.URL.canServe(link)) {
      services.URL.setDeepLinkURL(link);
      return;
    }
    services.URL.clearDeepLinkURL();
    this.isServingLink = true;
    window.setTimeout(() => {
      this.isServingLink = false; // first: a link whose screen fails must not block those to come
      services.URL.process(link);
    }, 0);
  }

  /** Answers whether the user has a club and was away for a while. */
  private returnToSession(): boolean {
    const secondsAway = Math.round((Date.now() - this.pauseTimestamp) / MS_PER_SECOND);
    this.pauseTimestamp = 0;
    const session = services.Authentication.getBrixSession();
    // Whoever was signed in still is when the answer to a new sign-in got lost: what loads now signs in again.
    const hasClub = session.id !== '' && session.user?.getSelectedPersona()?.hasVOQ;
    const isReturn = secondsAway >= RESUME_REFRESH_THRESHOLD && hasClub === true;
    if (isReturn) {
      outdateData();
      this._settingsUpdateController.startPolling();
      services.User.requestCurrencies();
      this._loginController?.renewReferenceData();
    }
    if (isReturn || session.isAuthenticated()) this._playerHealthController.startTimeTracking();
    this.boot.hideSplashScreen();
    return isReturn;
  }

  /** Saves what the user's session has not saved yet; nobody waits for it. */
  private suspendSession(): void {
    this._playerHealthController.stopTimeTracking();
    this._stadiumController.stopSaveInterval();
    if (services.Authentication.getBrixSession().isAuthenticated()) void sendUnsaved();
  }

  private reportBootEnd(): void {
    services.QOR.sendData(QOREventType.BOOT_END, {
      custom: services.QOR.getRequestMetrics(),
      end_reason: 'normal',
    });
  }
}
