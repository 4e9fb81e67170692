import type { KVAROApp } from '../app/KVAROApp.ts';
import type { QVNotificationDispatcher } from './base/QVNotificationDispatcher.ts';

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

/** The page's root element, which carries the attributes "platform", "lang" and "dir". */
export function getAppRoot(): HTMLElement {
  return document.documentElement;
}

/** The page's body, which carries the layout class and holds the app's layers. */
export function getAppBody(): HTMLElement {
  return document.body;
}

/** Whether screens use the phone layout: fixed once the boot has put a layout class on the page. */
export function isPhone(): boolean {
  const { classList } = getAppBody();
  if (classList.contains('phone')) return true;
  if (classList.contains('landscape')) return false;
  return window.matchMedia('(orientation: portrait)').matches;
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
