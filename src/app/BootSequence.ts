import { KXConfigurationRepository } from '../backend/configuration/KXConfigurationRepository.ts';
import type { KXHttpResponseDTO } from '../backend/requests/KXHttpResponseDTO.ts';
import type { Load } from '../backend/requests/results.ts';
import { getAppBody, getAppRoot, getStorage, isPhone } from '../core/appMain.ts';
import { KXObject } from '../core/base/KXObject.ts';
import {
  SPLASH_SCREEN_HIDE_DELAY,
  STORAGE_DEEP_LINK_KEY,
  STORAGE_LOCALE_KEY,
  STORAGE_PN_STATUS_KEY,
} from '../core/constants/appConstants.ts';
import { UIDeviceTypes } from '../core/constants/interfaceEnums.ts';
import { RevenueSDKWrapperImpl } from '../core/telemetry/RevenueSDKWrapperImpl.ts';
import { QOREventType } from '../core/telemetry/telemetryEnums.ts';
import { DOMKit } from '../core/utils/DOMKit.ts';
import { plugins } from '../platform/plugins.ts';
import { accessobjects, services, utils } from '../registries.ts';
import { ClickShieldType } from '../ui/layers/KXClickShieldView.ts';
import { QVNotificationLayerViewController } from '../ui/layers/QVNotificationLayerViewController.ts';
import { gClickShield, gPopupClickShield } from '../ui/layers/shields.ts';
import type { KVAROApp } from './KVAROApp.ts';
import { resultOf } from '../core/base/resultOf.ts';

type JsonRecord = Readonly<Record<string, unknown>>;

/** Milliseconds after which the app starts without what the device has stored. */
const STORAGE_PATIENCE = 2000;
const PACK_VIGNETTES = [
  'images/PackAnimation/PackAnimationVignetteLandscape.png',
  'images/PackAnimation/PackAnimationVignette.png',
];

const markNames = {
  '--coins-name': 'currency.coins',
  '--points-name': 'currency.points',
  '--in-squad-name': 'mark.inSquad',
  '--untradeable-name': 'mark.untradeable',
  '--watched-name': 'mark.watched',
  '--out-of-position-name': 'card.outOfPosition',
};

/** Takes the app from its start to the legal splash: configuration, storage, the page's layers, the texts. */
export class BootSequence extends KXObject {
  /** Whether the texts are there and the app is shown. */
  isComplete = false;
  private isBooting = false;
  private storedValues?: Promise<void>;
  private remoteConfigLoad?: Load<JsonRecord>;

  constructor(private readonly app: KVAROApp) {
    super();
  }

  start(): void {
    this.showSplashScreen();
    this.storedValues = this.app.getStorage().initialize().then(this.storePushDefault);
    accessobjects.Configuration.getLocalConfig().observe(this, this.onLocalConfig);
  }

  /** Fetches the remote configuration again; it does not touch the boot. */
  getLatestRemoteConfig(): void {
    this.fetchRemoteConfig();
  }

  showSplashScreen(): void {
    plugins.splashScreen.show();
  }

  hideSplashScreen(): void {
    window.setTimeout(() => plugins.splashScreen.hide(), SPLASH_SCREEN_HIDE_DELAY);
  }

  /** Shows the app in the language that has loaded. The language-select screen comes here a second time. */
  onLanguageLoaded(): void {
    const root = this.app.getRootViewController();
    gClickShield.hideShield(ClickShieldType.LOADING);
    gPopupClickShield.init();
    root.showLicenseView();
    this.app.loadGameScreens().catch(() => {}); // not before the notice shows; the sign-in asks again
    this.preloadVignettes();
    this.isComplete = true;
    const { locale } = services.Localization;
    getAppRoot().lang = locale.toBCPString({ variant: true, region: false });
    getAppRoot().dir = locale.direction;
    this.nameMarks();
    this.showBody();
    if (!this.app.isOnline()) utils.PopupManager.showNoInternetConnectionPopup();
    this.hideSplashScreen();
    services.URL.processDeepLinkURL();
  }

  /** Without the app's own configuration there is nothing to talk to, so the start ends on the splash screen. */
  private onLocalConfig(load: Load<JsonRecord>, { success, response }: KXHttpResponseDTO<JsonRecord>): void {
    load.unobserve(this);
    if (!success || !response) return;
    this.app.getConfigRepository().setDataObject(response);
    this.fetchRemoteConfig().observe(this, this.boot);
  }

  /** One fetch at a time: whoever asks meanwhile gets the one that is under way. */
  private fetchRemoteConfig(): Load<JsonRecord> {
    this.remoteConfigLoad ??= accessobjects.Configuration.getRemoteConfig().observe(this, this.onRemoteConfig);
    return this.remoteConfigLoad;
  }

  private onRemoteConfig(load: Load<JsonRecord>, { success, response }: KXHttpResponseDTO<JsonRecord>): void {
    load.unobserve(this);
    this.remoteConfigLoad = undefined;
    if (!success || !response) return;
    const configuration = this.app.getConfigRepository();
    configuration.setRemoteConfigData(response);
    services.QOR.setConfigs(configuration.getConfigObject(KXConfigurationRepository.KEY_QOR));
    if (this.isBooting) this.checkAssetsVersion();
  }

  private boot(): void {
    if (this.isBooting) return;
    this.isBooting = true;
    const patience = new Promise((resolve) => window.setTimeout(resolve, STORAGE_PATIENCE));
    void Promise.race([this.storedValues, patience]).then(() => {
      services.UserSettings.checkLocalStorageVersion();
      this.checkAssetsVersion();
      this.continueBoot();
    });
  }

  /** Push notifications are on until the user says otherwise, which shows only once the stored values are there. */
  private storePushDefault(isLoaded: boolean): void {
    if (isLoaded && !getStorage().getItem(STORAGE_PN_STATUS_KEY)) getStorage().setItem(STORAGE_PN_STATUS_KEY, 'true');
  }

  private checkAssetsVersion(): void {
    const version = this.app.getConfigRepository().getConfigNumber(KXConfigurationRepository.KEY_ASSETS_VERSION);
    const storedVersion = services.UserSettings.getAssetsVersion();
    if (storedVersion !== undefined && storedVersion < version) services.UserSettings.setAssetsVersion(version);
  }

  private continueBoot(): void {
    const layout = isPhone() ? UIDeviceTypes.PHONE : UIDeviceTypes.LANDSCAPE;
    this.takeOverDeepLink();
    services.QOR.sendData(QOREventType.BOOT_START, { status: 'success', source: 'normal' });
    getAppRoot().dir = 'ltr';
    this.showBody();
    this.buildLayers();
    getAppBody().classList.add('sarvel', layout);
    this.setUpErrorReporting();
    this.setUpRevenueSDK();
    this.setUpLocalization();
  }

  private takeOverDeepLink(): void {
    const link = getStorage().getItem(STORAGE_DEEP_LINK_KEY);
    if (!link) return;
    services.URL.setDeepLinkURL(link);
    getStorage().removeItem(STORAGE_DEEP_LINK_KEY);
  }

  /** The popup queue puts its own layer behind the root's while it shows a popup. */
  private buildLayers(): void {
    const toasts = new QVNotificationLayerViewController();
    toasts.init();
    getAppBody().append(
      this.app.getRootViewController().getView().getRootElement(),
      gClickShield.getRootElement(),
      toasts.getView().getRootElement(),
    );
  }

  private setUpErrorReporting(): void {
    const { parnSDK } = plugins;
    const isWanted = this.app
      .getConfigRepository()
      .getConfigBoolean(KXConfigurationRepository.KEY_ERROR_REPORTING_ENABLED);
    if (!isWanted || !parnSDK) return;
    parnSDK.enableErrorReporting(true);
    parnSDK.enableExceptionHandler(true);
    window.addEventListener('error', ({ error }) => parnSDK.reportCrash(error));
    window.addEventListener('unhandledrejection', ({ reason }) => parnSDK.reportCrash(reason));
  }

  private setUpRevenueSDK(): void {
    services.revenueSDK = new RevenueSDKWrapperImpl(services.MTX);
    services.revenueSDK.initialize(
      () => {},
      () => plugins.parnSDK?.reportAssertion('Revenue SDK initialization failed.'),
    );
  }

  /** The language that the user chose, else the device's, else the device's locale. */
  private setUpLocalization(): void {
    gClickShield.showShield(ClickShieldType.LOADING);
    const chosen = getStorage().getItem(STORAGE_LOCALE_KEY);
    if (chosen) {
      services.Localization.setLocaleFromString(chosen);
      void this.loadTexts();
    } else if (navigator.language) {
      this.setUpLanguage(navigator.language);
    } else {
      plugins.globalization.getPreferredLanguage().then(
        (tag) => this.setUpLanguage(tag),
        () => this.setUpLocale(),
      );
    }
  }

  private setUpLanguage(tag: string): void {
    const [language = ''] = tag.split('-');
    if (!services.Localization.isLanguageSupported(language)) {
      this.setUpLocale(tag);
      return;
    }
    services.Localization.setLocaleFromString(tag);
    void this.loadTexts();
  }

  private setUpLocale(tag = navigator.language): void {
    try {
      const [canonical] = Intl.getCanonicalLocales(tag || []);
      if (!canonical) throw new RangeError('The device names no locale');
      services.Localization.setLocaleFromString(canonical);
      void this.loadTexts();
    } catch {
      this.goToLanguageSelect();
    }
  }

  private async loadTexts(): Promise<void> {
    const { success } = await resultOf(services.Localization.requestLocalization());
    if (success) this.onLanguageLoaded();
    else this.goToLanguageSelect();
  }

  /** What screen readers say for the marks that style sheets draw, apart from the text before them. */
  private nameMarks(): void {
    for (const [property, key] of Object.entries(markNames)) {
      getAppRoot().style.setProperty(property, JSON.stringify(` ${services.Localization.localize(key)}`));
    }
  }

  private goToLanguageSelect(): void {
    this.showBody();
    this.app.getRootViewController().showLanguageSelectView();
    this.hideSplashScreen();
    gClickShield.hideShield(ClickShieldType.LOADING);
  }

  private showBody(): void {
    getAppBody().style.visibility = 'visible';
  }

  /** The start page preloads them itself where the web view can. */
  private preloadVignettes(): void {
    if (DOMKit.tokenListSupports(document.createElement('link').relList, 'preload')) return;
    this.app.getImgPreloader().preloadImages(PACK_VIGNETTES);
  }
}
