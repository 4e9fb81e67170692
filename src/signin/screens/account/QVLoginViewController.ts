import {
  KXConfigurationRepository,
  type ConfigurationKey,
} from '../../../backend/configuration/KXConfigurationRepository.ts';
import { QVUserEntity } from '../../../backend/user/QVUserEntity.ts';
import { getAppMain, getDefaultDispatcher, getStorage, getUUID, hasConnection } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { STORAGE_PN_STATUS_KEY } from '../../../core/constants/appConstants.ts';
import { KXURLService } from '../../../core/links/KXURLService.ts';
import {
  plugins,
  type InAppBrowserEvent,
  type InAppBrowserEventType,
  type InAppBrowserWindow,
} from '../../../platform/plugins.ts';
import { services, utils } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { IdentityError, type AccountRecord } from '../../identity/PARNIdentityManager.ts';
import { QVLoginController } from '../../login/QVLoginController.ts';
import { QVLoginView } from './QVLoginView.ts';
import { QVPasskeyAuthenticationController } from './QVPasskeyAuthenticationController.ts';
import { QVPasskeyAuthenticationService } from './QVPasskeyAuthenticationService.ts';
import { readSignInCode } from './readSignInCode.ts';

type BrowserListener = [type: InAppBrowserEventType, listener: (event: InAppBrowserEvent) => void];

/** The portal's page on which a sign-in ends. */
const CODE_PAGE = '/p/mobile/mirv/sarvel/code';
/** The browser's own report that a newer page has taken the place of one that was loading. */
const LOAD_CANCELLED = -999;

const errorReports: Partial<Record<IdentityError, string>> = {
  [IdentityError.REFRESH_TOKEN]: 'LOGIN: PARN requires a login refresh.',
  [IdentityError.SERVER]: 'LOGIN: An unknown PARN server error occurred.',
};

function readSetting(key: ConfigurationKey): string {
  return getAppMain().getConfigRepository().getConfigString(key);
}

/** Signs the account in at a tap, on the login page if it must, and starts the login chain. */
export class QVLoginViewController extends KXViewController<QVLoginView> {
  private readonly passkeyService = new QVPasskeyAuthenticationService();
  private passkeyController: QVPasskeyAuthenticationController | undefined;
  private browser: InAppBrowserWindow | undefined;
  /** What the open login page was given to bring back with its code. */
  private state = '';
  /** The user has followed a link from the login page out of the app. */
  private reopensOnResume = false;

  private readonly browserListeners: readonly BrowserListener[] = [
    ['loadstart', (event) => this.iabLoadStart(event)],
    ['loadstart', (event) => this.iabLoadStop(event)],
    ['loadstop', (event) => this.iabLoadStop(event)],
    ['loaderror', (event) => this.iabLoadError(event)],
    ['exit', () => this.iabExit()],
  ];

  private readonly onMessage = (event: MessageEvent): void => this.passkeyController?.processAuthMessage(event);

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.configureIdentity();
    this.getView().getLoginButton().addTarget(this, this._eLoginSelected, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVLoginView {
    return new QVLoginView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.loginvoq');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    getDefaultDispatcher().addObserver(AppNotification.APP_RESUME, this, this._nAppResumed);
    window.addEventListener('message', this.onMessage);
    this.makeReady();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getDefaultDispatcher().removeObserver(AppNotification.APP_RESUME, this);
    window.removeEventListener('message', this.onMessage);
  }

  /** Shows the login page, in a window that can use passkeys where the platform offers them. */
  createLoginView(): void {
    if (!hasConnection()) {
      this.showUnavailable();
      return;
    }
    this.passkeyService
      .checkPasskeySupport(
        readSetting(KXConfigurationRepository.KEY_PARN_CONNECT_HOST),
        readSetting(KXConfigurationRepository.KEY_PARN_CLIENT_ID),
      )
      .observe(this, (_, isSupported) => {
        if (isSupported) this._openPasskeyAuthSession();
        else this._openLoginBrowser();
      });
  }

  closeLoginView(): void {
    const { browser } = this;
    if (!browser) return;
    this.browser = undefined;
    for (const [type, listener] of this.browserListeners) browser.removeEventListener(type, listener);
    browser.close();
  }

  isLoginViewOpen(): boolean {
    return this.browser !== undefined;
  }

  override dealloc(): void {
    window.removeEventListener('message', this.onMessage);
    this.closeLoginView();
    this.passkeyService.dealloc();
    this.releasePasskeyController();
    super.dealloc();
  }

  private configureIdentity(): void {
    const { Identity, Localization } = services;
    Identity.setConnectHost(readSetting(KXConfigurationRepository.KEY_PARN_CONNECT_HOST));
    Identity.setPortalHost(readSetting(KXConfigurationRepository.KEY_PARN_PORTAL_HOST));
    Identity.setProxyHost(readSetting(KXConfigurationRepository.KEY_PARN_PROXY_HOST));
    Identity.setClientId(readSetting(KXConfigurationRepository.KEY_PARN_CLIENT_ID));
    Identity.setClientSecret(readSetting(KXConfigurationRepository.KEY_PARN_CLIENT_SECRET));
    Identity.setReleaseType(readSetting(KXConfigurationRepository.KEY_PARN_RELEASE_TYPE));
    Identity.setLocale(Localization.locale.toKXNetworkString());
    Identity.setDeviceId(getUUID());
  }

  private _eLoginSelected(): void {
    this.getView().enableLoginButton(false);
    services.Identity.isAuthenticated(
      () => this.requestUserInfo(() => this.createLoginView()),
      () => this.createLoginView(),
    );
  }

  private makeReady(): void {
    this.getView().enableLoginButton(true);
  }

  private showUnavailable(onClose = () => this.makeReady()): void {
    utils.PopupManager.showAlert(utils.PopupManager.Alerts.OSTREL_UNAVAILABLE, onClose);
  }

  /** Each sign-in has a state of its own, so that a code from any other is not taken. */
  private createLoginUrl(): string {
    this.state = crypto.randomUUID();
    return `${services.Identity.getLoginUrl()}&state=${this.state}`;
  }

  private async _openPasskeyAuthSession(): Promise<void> {
    const redirectUri = KXURLService.PASSKEY_AUTH_REDIRECT_URI;
    const loginUrl = `${this.createLoginUrl()}&redirect_uri=${encodeURIComponent(redirectUri)}`;
    this.passkeyController = new QVPasskeyAuthenticationController();
    const code = await resultOf(this.passkeyController.initiateAuthSession(loginUrl));
    this.releasePasskeyController();
    if (code) this.exchangeCode(code, redirectUri);
    else this.makeReady();
  }

  private releasePasskeyController(): void {
    this.passkeyController?.dealloc();
    this.passkeyController = undefined;
  }

  private _openLoginBrowser(): void {
    const browser = plugins.inAppBrowser.open(this.createLoginUrl(), '_blank', 'location=no,fullscreen=no');
    for (const [type, listener] of this.browserListeners) browser.addEventListener(type, listener);
    this.browser = browser;
  }

  private iabLoadStart({ url }: InAppBrowserEvent): void {
    if (services.Identity.isErrorPattern(url, CODE_PAGE, 'code')) {
      getAppMain().getLoginController()?.logout();
      this.iabExit();
      return;
    }
    const code = readSignInCode(url, this.state);
    if (code === undefined) return;
    this.closeLoginView();
    this.exchangeCode(code);
  }

  /** A page that has nothing to do with the sign-in opens outside the app. */
  private iabLoadStop({ url }: InAppBrowserEvent): void {
    if (!this.isLoginViewOpen() || !services.Identity.isExternalLink(url)) return;
    this.iabExit();
    this.reopensOnResume = true;
    services.URL.process(url);
  }

  private iabLoadError({ code }: InAppBrowserEvent): void {
    if (code !== LOAD_CANCELLED) this.showUnavailable(() => this.iabExit());
  }

  private iabExit(): void {
    this.closeLoginView();
    this.makeReady();
  }

  private exchangeCode(code: string, redirectUri?: string): void {
    services.Identity.exchangeAccessToken(
      code,
      () => this.requestUserInfo(),
      () => {
        console.warn('access token failure!');
        this.requestUserInfo(); // an earlier sign-in may still be good
      },
      redirectUri,
    );
  }

  /** A stored sign-in may be refused although it hasn't expired; after the login page there is nothing left to try. */
  private requestUserInfo(onRefused = () => this.showUnavailable()): void {
    services.Identity.getUserInfo(
      (account) => this._onParnUserInfoSuccess(account),
      (error) => this._onParnUserInfoFail(error, onRefused),
    );
  }

  private _onParnUserInfoSuccess(account: AccountRecord): void {
    const { Authentication, Identity, User, UserSettings } = services;
    const loginController = new QVLoginController();
    getAppMain().setLoginController(loginController);
    const user = new QVUserEntity({
      ...account,
      ageGroup: Identity.parseTokenAgeGroup(),
      ipCountry: Identity.parseTokenIpCountry(),
    });
    User.setCurrent(user);
    Authentication.getBrixSession().user = user;
    Authentication.getDWENSession().user = user;
    UserSettings.setUserKey(account.pidId);
    this.registerPushNotifications(account);
    loginController.login();
  }

  private _onParnUserInfoFail(error: IdentityError, onRefused: () => void): void {
    const report = errorReports[error];
    if (report) console.warn(report);
    if (error === IdentityError.REFRESH_TOKEN) onRefused();
    else if (error === IdentityError.SERVER && hasConnection()) this.showUnavailable();
    else this.makeReady(); // who is offline has been told
  }

  private registerPushNotifications({ pidId }: AccountRecord): void {
    const status = getStorage().getItem(STORAGE_PN_STATUS_KEY);
    if (!status) return; // what the user has chosen can't be read in this run
    plugins.quarn
      ?.registerPushNotifications(String(pidId), status === 'true' ? 'true' : 'false')
      .catch((error: unknown) => console.warn('No push notifications', error));
  }

  private _nAppResumed(): void {
    if (this.reopensOnResume) {
      this.reopensOnResume = false;
      this.getView().enableLoginButton(false);
      this.createLoginView();
    } else if (this.passkeyController) {
      this.passkeyController.cancelAuthSession();
    }
  }
}
