// The container the app runs in, as the app sees it. Everything reaches the container through `plugins`; what a device
// may lack is optional there.

/** The one table of plugins. The container fills it before it reports "deviceready", except for the two SDKs. */
export const plugins = {} as Plugins;

export interface Plugins {
  device: DevicePlugin;
  dialogs: DialogsPlugin;
  globalization: GlobalizationPlugin;
  inAppBrowser: InAppBrowserPlugin;
  authorizationWindow: AuthorizationWindowPlugin;
  splashScreen: SplashScreenPlugin;
  clipboard: ClipboardPlugin;
  utilities: UtilitiesPlugin;
  revenueSDK: RevenueSDK;
  keyboard?: KeyboardPlugin;
  backButton?: BackButtonPlugin;
  textZoom?: TextZoomPlugin;
  nativeStorage?: NativeStoragePlugin;
  protectedStorage?: ProtectedStoragePlugin;
  /** The maker's mobile SDK; there only once the app's "deviceready" handler has returned. */
  quarn?: QuarnPlugin;
  /** The identity platform's SDK; there only once the app's "deviceready" handler has returned. */
  parnSDK?: ParnSDK;
  /** The account signed in at the identity platform. The app brings it along: it is `services.Identity`. */
  identity?: Identity;
}

export interface DevicePlugin {
  /** The same for this installation at every start. */
  readonly uuid: string;
}

/** The platform's own dialogs, which cover the whole web view. */
export interface DialogsPlugin {
  /** Settles when the dialog has been closed. */
  alert(message: string, title: string, buttonLabel: string): Promise<void>;
  /**
   * Answers the number of the pressed button, or 0 when the dialog was dismissed without one. Buttons count from 1; the
   * primary one stands out.
   */
  confirm(message: string, title: string, buttonLabels: readonly string[], primaryButton?: number): Promise<number>;
}

export interface GlobalizationPlugin {
  /** The user's language as a tag: "pt-BR". */
  getPreferredLanguage(): Promise<string>;
  getLocaleName(): Promise<string>;
}

export interface InAppBrowserPlugin {
  /** Opens a page outside the app: in the system browser, or in the store app for an address of the store. */
  open(url: string, target: '_system'): void;
  /** Opens a page in a browser window over the app. Options are pairs: "location=no,fullscreen=no". */
  open(url: string, target: '_blank', options?: string): InAppBrowserWindow;
}

export interface InAppBrowserWindow {
  addEventListener(type: InAppBrowserEventType, listener: (event: InAppBrowserEvent) => void): void;
  removeEventListener(type: InAppBrowserEventType, listener: (event: InAppBrowserEvent) => void): void;
  close(): void;
}

/** "exit" comes once, when the window has closed, whoever closed it. */
export type InAppBrowserEventType = 'loadstart' | 'loadstop' | 'loaderror' | 'exit';

export interface InAppBrowserEvent {
  readonly type: InAppBrowserEventType;
  /** The page's address; empty for "exit". */
  readonly url: string;
  /** What went wrong, with "loaderror" only. */
  readonly code?: number;
}

export interface AuthorizationWindowPlugin {
  /**
   * Opens a sign-in page that may use passkeys. When the page ends on the redirect address, the window closes and the
   * app's page gets a message: "oauth::" and the redirect's values as JSON. The handle sends "close"; there is none
   * when the window could not open.
   */
  open(url: string, name: string): EventTarget | null;
}

export interface SplashScreenPlugin {
  show(): void;
  hide(): void;
}

export interface ClipboardPlugin {
  writeText(text: string): Promise<void>;
}

export interface UtilitiesPlugin {
  getAppVersion(): Promise<string>;
  /** Always answers, with a figure or a failure. */
  getFreeDiskSpace(): Promise<number>;
  /** Opens the app's page in the device's app store, to write a review there or just to show it. */
  showStoreAppPage(storeId: string, forReview: boolean): Promise<void>;
}

export interface KeyboardPlugin {
  hide(): void;
}

export interface BackButtonPlugin {
  /** Sends the app to the background. */
  goHome(): Promise<void>;
}

export interface TextZoomPlugin {
  usePreferredTextZoom(use: boolean): void;
  /** In per cent. */
  setTextZoom(zoom: number): void;
}

/** Texts that last over a restart. */
export interface NativeStoragePlugin {
  /** Fails for a key that holds nothing. */
  getItem(key: string): Promise<string>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  keys(): Promise<string[]>;
}

/** Texts that last over a restart and that nothing outside the app can read, such as sign-in tokens. */
export interface ProtectedStoragePlugin {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

/** Purchases in the mobile store, and push notifications. What becomes of a purchase comes to `NativeEntryPoints`. */
export interface QuarnPlugin {
  /** Prepares purchases; the catalogue follows. */
  setupMTX(): Promise<void>;
  /** Settles when the store has taken up the purchase, not when it is done; fails when the store refuses it. */
  startMTXPurchase(sku: string): Promise<void>;
  /** Finishes a transaction that the back end has verified or turned down. */
  finalizeMTXPurchase(verified: boolean, transactionId: string, mtxItemType: string): Promise<void>;
  registerPushNotifications(accountId: string, enabled: 'true' | 'false'): Promise<void>;
}

/** Error and crash reports to the maker. */
export interface ParnSDK {
  enableErrorReporting(enabled: boolean): void;
  enableExceptionHandler(enabled: boolean): void;
  reportCrash(error: unknown): void;
  /** Reports something that should never happen. */
  reportAssertion(message: string): void;
}

export interface Identity {
  getAccessToken(): string | null;
  /** Asks for a one-time code with which a back end signs the account in; a good answer's `response` holds `code`. */
  token2code(
    clientId: string,
    sequence: string,
    onSuccess: (answer: IdentityAnswer) => void,
    onFailure: (answer: IdentityAnswer) => void,
  ): void;
}

export interface IdentityAnswer {
  success: boolean;
  status: number;
  response: unknown;
}

export interface RevenueSDK {
  initialize(centralServicesConfig: unknown, analyticsConfig: unknown, appTrackingConfig: unknown): Promise<void>;
  setUserId(id: string): void;
  logEvent(name: string, fields: Readonly<Record<string, unknown>>): void;
  trackRevenue(currency: string, price: number, fields: { sku: string }): void;
  setUsageSharingConsent(consent: boolean): Promise<void>;
}

/** The functions of the page that the native side calls by name. JSON arguments are texts. */
export interface NativeEntryPoints {
  handleOpenURL(link: string): void;
  onPN(messageId: string, link: string | null): void;
  onMTXCatalog(catalogJson: string): void;
  onMTXTransaction(transactionJson: string): void;
  onMTXItemGranted(sku: string): void;
  onMTXError(errorJson: string): void;
  /** The page is about to go. */
  onBeforeUnload(): void;
  /** Messages that the app has no use for. */
  toJS(text: string): void;
}

declare global {
  interface Window extends Partial<NativeEntryPoints> {}
}
