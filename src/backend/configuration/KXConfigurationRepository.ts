import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';

type KeyConstant = Extract<keyof typeof KXConfigurationRepository, `KEY_${string}`>;
/** The names of the configuration's entries. Layers below this one write them as literals. */
export type ConfigurationKey = (typeof KXConfigurationRepository)[KeyConstant];

type JsonRecord = Readonly<Record<string, unknown>>;

/**
 * The app's configuration: its own file, with the content host's file merged over it. A missing or mistyped entry reads
 * as an empty value of the kind that was asked for, so that no reader has to be prepared for a faulty file.
 */
export class KXConfigurationRepository {
  // Back ends
  static readonly KEY_DEFAULT_VOQ_SERVICE_URL = 'brixAuthHost';
  static readonly KEY_DEFAULT_VOQ_SERVICE_PROTOCOL = 'brixAuthProtocol';
  static readonly KEY_BRIX_CLIENT_ID = 'brixClientId';
  static readonly KEY_DEFAULT_JW_SERVICE_URL = 'dwenAuthHost';
  static readonly KEY_DEFAULT_JW_SERVICE_PROTOCOL = 'dwenAuthProtocol';
  static readonly KEY_REQUEST_TIMEOUT = 'requestTimeout';
  static readonly KEY_SETTINGS_REFRESH_INTERVAL = 'settingsRefreshInterval';

  // Identity platform
  static readonly KEY_PARN_CONNECT_HOST = 'parnConnectHost';
  static readonly KEY_PARN_PORTAL_HOST = 'parnPortalHost';
  static readonly KEY_PARN_PROXY_HOST = 'parnProxyHost';
  static readonly KEY_PARN_CLIENT_ID = 'parnClientId';
  static readonly KEY_PARN_CLIENT_SECRET = 'parnClientSecret';
  static readonly KEY_PARN_RELEASE_TYPE = 'parnReleaseType';
  static readonly KEY_PARN_SOURCE_ID = 'parnSourceId';
  static readonly KEY_AGE_VERIFICATION_HOST = 'ageVerificationHost';

  // Captcha
  static readonly KEY_FUNCAPTCHA_PK = 'funCaptchaPublicKey';
  static readonly KEY_CAPTCHA_API_HOST = 'captchaApiHost';
  static readonly KEY_CAPTCHA_STATUS_HOST = 'captchaStatusHost';

  // The build and its stored data
  static readonly KEY_PACKAGE_ID = 'packageId';
  static readonly KEY_SELL_ID = 'sellId';
  static readonly KEY_CHANGELIST = 'changelist';
  static readonly KEY_LOCAL_STORAGE_VERSION = 'localStorageVersion';
  static readonly KEY_STORAGE_CIPHER_KEY = 'storageCipherKey';

  // Content host
  static readonly KEY_RESOURCE_ROOT = 'resourceRoot';
  static readonly KEY_STATIC_DATA_ROOT = 'resourceBase';
  static readonly KEY_ASSETS_VERSION = 'assetsVersion';

  // Telemetry, diagnostics, revenue analytics
  static readonly KEY_PACKAGE_ENVIRONMENT = 'x-kx-env';
  static readonly KEY_QOR_URL = 'qorURL';
  static readonly KEY_QOR = 'qor';
  static readonly KEY_VERBOSE_LOGGING = 'verboseLogging';
  static readonly KEY_ERROR_REPORTING_ENABLED = 'errorReportingEnabled';
  static readonly KEY_REVENUE_SDK_ENABLED = 'revenueSdkEnabled';
  static readonly KEY_REVENUE_SDK_CONFIG = 'revenueSDKConfig';
  static readonly KEY_REVENUE_SDK_VEX_CENTRAL_CONFIG = 'VexCentralServicesConfig';
  static readonly KEY_REVENUE_SDK_VEX_ANALYTICS_CONFIG = 'VexAnalyticsConfig';
  static readonly KEY_REVENUE_SDK_VEX_TRACKING_CONFIG = 'VexAppTrackingConfig';

  // Intervals, in seconds
  static readonly KEY_MESSAGE_QUEUE_INTERVAL = 'messageQueueInterval';
  static readonly KEY_STADIUM_SAVE_INTERVAL = 'stadiumSaveInterval';
  static readonly KEY_PLAYER_HEALTH_LOCAL_WRITE_INTERVAL = 'playTimeUpdateInterval';
  static readonly KEY_PLAYER_HEALTH_SERVER_WRITE_INTERVAL = 'playTimeStatsSarvelUpdateTimeSpentInterval';

  // Items and screens
  static readonly KEY_ITEMS_PER_PAGE = 'itemsPerPage';
  static readonly KEY_HIDE_TRANSFER_MARKET = 'hideTransferMarket';
  static readonly KEY_EVO_ELIG_CHECK_ENABLED = 'evoEligibilityEnabled';
  static readonly KEY_ANIMATED_ITEM_SPRITES_ENABLED = 'animatedItemSpritesEnabled';
  static readonly KEY_LOOP_ITEM_ANIMATIONS = 'animatedItemLoopingEnabled';
  static readonly KEY_WINTER_THEME = 'winterTheme';

  // Points purchases
  static readonly KEY_MTX_SETTINGS = 'mtxSettings';
  static readonly KEY_MTX_WEBSTORE_REDIRECT_TILE_ENABLED = 'mtxWebstoreRedirectTileEnabled';
  static readonly KEY_BANNED_COUNTRIES = 'bc';
  static readonly KEY_SUPPORTED_COUNTRIES_IP_CHECK = 'scIp';
  static readonly KEY_EXTERNAL_PURCHASING = 'externalPurchasing';
  static readonly KEY_NATIVE_1P = 'native1p';
  static readonly KEY_WEB_1P = 'web1p';
  static readonly KEY_WEBAPP_BASE_URL = 'webappBaseUrl';
  static readonly KEY_JW_WEBSTORE_HOST = 'jwWebstoreHost';
  static readonly KEY_JW_WEBSTORE_JS = 'jwWebstoreJS';
  static readonly KEY_JW_WEBSTORE_RESOURCE_HOST = 'jwWebstoreResourceHost';
  static readonly KEY_PSN_OAUTH_HOST = 'psnOAuthHost';
  static readonly KEY_PSN_OAUTH_PATH = 'psnOAuthPath';
  static readonly KEY_PSN_G5_CLIENTID = 'psnG5ClientId';
  static readonly KEY_PSN_G4_CLIENTID = 'psnG4ClientId';
  static readonly KEY_PSN_G5_PRODUCTID = 'psnG5ProductId';
  static readonly KEY_PSN_G4_PRODUCTID = 'psnG4ProductId';
  static readonly KEY_PSN_REDIRECT_URI = 'psnRedirectUri';
  static readonly KEY_PSN_STORE_HOST = 'psnStoreHost';
  static readonly KEY_MS_CLIENTID = 'msClientId';
  static readonly KEY_MS_OAUTH_HOST = 'msAuthHost';
  static readonly KEY_MS_REDIRECT_URI = 'msRedirectUri';
  static readonly KEY_MS_STORE_HOST = 'msStoreHost';
  static readonly KEY_MS_STORE_ENDPOINTS = 'msStoreEndpoints';
  static readonly KEY_MS_SANDBOX_ID = 'msSandboxId';

  /** The members of the record `KEY_ITEMS_PER_PAGE`. */
  static readonly ITEMS_PER_PAGE = Object.freeze({ CLUB: 'club', TRANSFER_MARKET: 'transferMarket' });

  private readonly configs = new KXHashTable<unknown>();
  private remoteConfigTimestamp = 0;

  /** Merges a file over what is there, entry by entry; a record or list replaces the older one whole. */
  setDataObject(document: JsonRecord): void {
    for (const [key, value] of Object.entries(document)) this.configs.set(key, value);
  }

  setRemoteConfigData(document: JsonRecord): void {
    this.remoteConfigTimestamp = Date.now();
    this.setDataObject(document);
  }

  hasRemoteConfigLoaded(): boolean {
    return this.remoteConfigTimestamp > 0;
  }

  getConfigString(key: ConfigurationKey): string {
    const value = this.configs.get(key);
    return typeof value === 'string' ? value : '';
  }

  /** Texts and booleans count as the numbers they stand for. */
  getConfigNumber(key: ConfigurationKey): number {
    const value = this.configs.get(key);
    const number = typeof value === 'object' ? 0 : Number(value);
    return Number.isFinite(number) ? number : 0;
  }

  getConfigBoolean(key: ConfigurationKey): boolean {
    const value = this.configs.get(key);
    return value === true || value === 'true';
  }

  getConfigObject(key: ConfigurationKey): JsonRecord | undefined {
    const value = this.configs.get(key);
    return ValueUtils.isObject(value) ? value : undefined;
  }

  getConfigArray(key: ConfigurationKey): readonly unknown[] {
    const value = this.configs.get(key);
    return Array.isArray(value) ? value : [];
  }

  /** The countries from which a console persona may buy points in the console's store app. */
  getNativeRedirectCountries(platformKey: string): readonly unknown[] {
    return this.redirectCountries(KXConfigurationRepository.KEY_NATIVE_1P, platformKey);
  }

  /** The countries from which a console persona may buy points on the console's web store. */
  getWebRedirectCountries(platformKey: string): readonly unknown[] {
    return this.redirectCountries(KXConfigurationRepository.KEY_WEB_1P, platformKey);
  }

  private redirectCountries(way: string, platformKey: string): readonly unknown[] {
    const platforms = this.getConfigObject(KXConfigurationRepository.KEY_EXTERNAL_PURCHASING)?.[way];
    const countries = ValueUtils.isObject(platforms) ? platforms[platformKey] : undefined;
    return Array.isArray(countries) ? countries : [];
  }
}
