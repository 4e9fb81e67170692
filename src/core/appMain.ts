import type { KVAROApp } from '../app/KVAROApp.ts';
import { plugins } from '../platform/plugins.ts';
import type { QVNotificationDispatcher } from './base/QVNotificationDispatcher.ts';
import type { QVNativeStorage } from './storage/QVNativeStorage.ts';
import type { QVBackButtonEventController } from '../ui/layers/QVBackButtonEventController.ts';
import type { KXKeyboardEventController } from '../ui/popups/KXKeyboardEventController.ts';

let appMain: KVAROApp | undefined;

export function setAppMain(app: KVAROApp | undefined): void {
  appMain = app;
}

/** The application object. It exists from the container's device-ready event on, before any service or screen does. */
export function getAppMain(): KVAROApp {
  return appMain as KVAROApp;
}

export function hasAppMain(): boolean {
  return appMain !== undefined;
}

export function getDefaultDispatcher(): QVNotificationDispatcher {
  return getAppMain().getDefaultDispatcher();
}

/** What the app keeps between runs; before the application object exists, the web view's own storage. */
export function getStorage(): QVNativeStorage | Storage {
  return appMain?.getStorage() ?? localStorage;
}

export function getBackButtonEventController(): QVBackButtonEventController | undefined {
  return appMain?.getBackButtonEventController();
}

export function getKeyboardEventController(): KXKeyboardEventController | undefined {
  return appMain?.getKeyboardEventController();
}

/** Whether the app is built for web browsers; this build is for phones. */
export function isWeb(): boolean {
  return false;
}

/** Whether the app runs on Android. */
export function isAndroid(): boolean {
  return getAppRoot().getAttribute('platform') === 'android';
}

/** The version that the container reports: empty until it has answered. */
export function getAppVersion(): string {
  return appMain?.getAppVersion() ?? '0';
}

/** The number under which the maker sells this build. */
export function getSellId(): number {
  return appMain?.getSellId() ?? 0;
}

/** The device's id. */
export function getUUID(): string {
  return plugins.device.uuid;
}

/** The page's root element, which carries the attributes "platform", "lang" and "dir". */
export function getAppRoot(): HTMLElement {
  return document.documentElement;
}

/** The page's body, which carries the layout class and holds the app's layers. */
export function getAppBody(): HTMLElement {
  return document.body;
}

/**
 * Whether screens use the phone layout: fixed once the boot has put a layout class on the page. The window of an upright phone
 * may be a low one beside another app's.
 */
export function isPhone(): boolean {
  const { classList } = getAppBody();
  if (classList.contains('phone')) return true;
  if (classList.contains('landscape')) return false;
  return window.matchMedia('(orientation: portrait)').matches || screen.orientation.type.startsWith('portrait');
}

/** Whether the web view reports a network connection. */
export function hasConnection(): boolean {
  return navigator.onLine;
}

/** Takes the input focus away from the focused element. */
export function removeFocus(): void {
  const focused = document.activeElement;
  if (focused instanceof HTMLElement && focused !== getAppBody()) focused.blur();
}

export function hideKeyboard(): void {
  removeFocus();
  plugins.keyboard?.hide();
}
