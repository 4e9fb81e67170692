/*
 * Fills the shared plugin table with browser implementations and then announces it. The splash
 * screen is shown first, before anything is awaited; the device id and the protected storage are
 * read next, and the table is filled in a single step once both are there. Two plugins follow
 * after "deviceready", so its listeners can't count on them during the event.
 */
import { BrowserAuthorizationWindow } from './browser/BrowserAuthorizationWindow.ts';
import { BrowserDialogs } from './browser/BrowserDialogs.ts';
import { BrowserInAppBrowser } from './browser/BrowserInAppBrowser.ts';
import { BrowserNativeStorage } from './browser/BrowserNativeStorage.ts';
import { BrowserParnSDK } from './browser/BrowserParnSDK.ts';
import { BrowserProtectedStorage } from './browser/BrowserProtectedStorage.ts';
import { BrowserQuarnPlugin } from './browser/BrowserQuarnPlugin.ts';
import { BrowserRevenueSDK } from './browser/BrowserRevenueSDK.ts';
import { BrowserSplashScreen } from './browser/BrowserSplashScreen.ts';
import { BrowserUtilities } from './browser/BrowserUtilities.ts';
import { readDeviceId } from './browser/deviceId.ts';
import { startLifecycleEvents } from './browser/lifecycleEvents.ts';
import type { Localize } from './browser/Localize.ts';
import { plugins, type Plugins } from './plugins.ts';

interface ContainerOptions {
  readonly appVersion: string;
  readonly localize: Localize;
  /** Takes the container's listeners off the page. */
  readonly signal?: AbortSignal;
}

/**
 * Does for the app in a browser what the container does on a phone: fills the table of plugins and raises "deviceready"
 * on the document. A browser sends no app to the background and closes its keyboard itself, so it lacks those plugins.
 */
export async function startContainer({ appVersion, localize, signal }: ContainerOptions): Promise<void> {
  const splashScreen = new BrowserSplashScreen();
  splashScreen.show();
  const dialogs = new BrowserDialogs();
  // A function, so the text is looked up at the time of the call rather than during the start.
  const closeLabel = () => localize('platform.browser.close');
  const uuid = await readDeviceId();
  // Writes into the existing object, because other modules import that same one.
  Object.assign(plugins, {
    device: { uuid },
    dialogs,
    splashScreen,
    inAppBrowser: new BrowserInAppBrowser(closeLabel),
    authorizationWindow: new BrowserAuthorizationWindow(closeLabel),
    utilities: new BrowserUtilities(appVersion),
    revenueSDK: new BrowserRevenueSDK(),
    nativeStorage: new BrowserNativeStorage(),
    protectedStorage: await BrowserProtectedStorage.open(),
    clipboard: { writeText: (text) => navigator.clipboard.writeText(text) },
    globalization: {
      getPreferredLanguage: async () => navigator.language,
      getLocaleName: async () => navigator.language,
    },
    textZoom: {
      usePreferredTextZoom: (use) => setTextSize(use ? 'auto' : '100%'),
      setTextZoom: (zoom) => setTextSize(`${zoom}%`),
    },
  } satisfies Plugins);
  startLifecycleEvents(signal);
  document.dispatchEvent(new Event('deviceready'));
  // dispatchEvent() runs its listeners before it returns, so the synchronous part of the app's
  // start is over when these two appear.
  plugins.quarn = new BrowserQuarnPlugin(uuid, dialogs, localize);
  plugins.parnSDK = new BrowserParnSDK();
}

/**
 * Takes a CSS value: a zoom of 120 arrives as "120%", and "auto" leaves the adjustment to the
 * browser.
 */
function setTextSize(size: string): void {
  document.documentElement.style.setProperty('text-size-adjust', size);
}
