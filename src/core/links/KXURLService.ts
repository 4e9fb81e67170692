import type { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { getAppMain } from '../appMain.ts';
import { KXHashTable } from '../base/KXHashTable.ts';
import { KXObject } from '../base/KXObject.ts';
import { AuthenticationState } from '../constants/AuthenticationState.ts';
import { GettingStartedTypes } from '../constants/GettingStartedTypes.ts';
import { DeepLinkSection } from './DeepLinkSection.ts';

/** Gets the link's query pieces, each a name, "=" and a value without escapes, and then the rest of its path. */
type DeepLinkHandler = (args: string[]) => void;

interface DeepLink {
  readonly feature: string;
  readonly id: string;
  readonly args: string[];
}

const LOGGED_IN_ON_CONSOLE: typeof BrixErrorCode.LOGGED_IN_ON_CONSOLE = 474;

const LABEL = '[a-z0-9](?:[a-z0-9_-]{0,61}[a-z0-9])?';
const TOP_LEVEL_LABEL = '(?:[a-z]{2,63}|xn--[a-z0-9-]{1,59})';
const webAddress = new RegExp(`^(?:https?://)?(?:${LABEL}\\.)+${TOP_LEVEL_LABEL}(?:[#?/]\\S*)?$`, 'i');

/** The link without escapes; empty when they are malformed, which no reader of links accepts. */
function decode(link: string): string {
  try {
    return decodeURIComponent(link).trim();
  } catch {
    return '';
  }
}

/** Escapes in a query belong to its values, unless the whole link was escaped. */
function decodePath(link: string): string {
  const [path = '', ...query] = link.split('?');
  const decoded = decode(path);
  return decoded && [decoded, ...query].join('?').trim();
}

/** Serves links into the app, keeps the one that came too early, and opens all others outside the app. */
export class KXURLService extends KXObject {
  static readonly DEEP_LINK_PROTOCOL = 'kvaro://';
  static readonly DEEP_LINK_FEATURE_VOQ = 'voq';
  static readonly PASSKEY_AUTH_REDIRECT_URI = `${KXURLService.DEEP_LINK_PROTOCOL}auth`;
  static readonly GOOGLE_PLAY_PROTOCOL = 'market://';
  static readonly APPLE_STORE_PROTOCOL = 'itms-apps://';
  /** Served before anyone has signed in. */
  static readonly ALLOWLISTED_DEEP_LINKS: ReadonlySet<string> = new Set([DeepLinkSection.WEBAPP]);

  private readonly deeplinks = new KXHashTable<DeepLinkHandler>();
  private deepLinkURL = '';

  constructor() {
    super();
    this.registerDeepLinkID(DeepLinkSection.WEBAPP, () => {
      const address = getAppMain().getConfigRepository().getConfigString('webappBaseUrl');
      if (address) plugins.inAppBrowser.open(address, '_system');
    });
  }

  static parseDeepLinkURL(link: string): DeepLink {
    const pieces = link.slice(KXURLService.DEEP_LINK_PROTOCOL.length).split('/').filter(Boolean);
    const [feature = '', section = '', ...path] = pieces;
    const [id = '', query] = section.split('?');
    // Only now, as a value may hold any of the characters that separate the pieces.
    const args = [...(query ? query.split('&') : []), ...path].map((piece) => decode(piece) || piece);
    return { feature, id, args };
  }

  static isValidExternalLink(link: string, android: boolean, ios: boolean): boolean {
    const decoded = decode(link);
    return (
      webAddress.test(decoded) ||
      (android && decoded.startsWith(KXURLService.GOOGLE_PLAY_PROTOCOL)) ||
      (ios && decoded.startsWith(KXURLService.APPLE_STORE_PROTOCOL))
    );
  }

  /** Whether a link leads out of the app, so that a screen that hands it to `process` should close. */
  static isExternalNavigation(link: string): boolean {
    return (
      KXURLService.isExternal(link) ||
      (link.startsWith(KXURLService.DEEP_LINK_PROTOCOL) &&
        KXURLService.parseDeepLinkURL(link).id === DeepLinkSection.WEBAPP)
    );
  }

  /** Whether a text is no link but the id of a place in the app. */
  static isValidRedirectId(text: string): boolean {
    return text.startsWith('goto');
  }

  private static isExternal(link: string): boolean {
    return KXURLService.isValidExternalLink(link, true, false);
  }

  registerDeepLinkID(id: string, handler: DeepLinkHandler): void {
    this.deeplinks.set(id, handler);
  }

  isValidDeepLinkID(id: string): boolean {
    return this.deeplinks.has(id);
  }

  /** Keeps a link, or the link to a section of the app, until the app can serve it. */
  setDeepLinkURL(linkOrId: string, argument?: string | number): void {
    const link = decodePath(linkOrId);
    if (!link) return;
    if (link.startsWith(KXURLService.DEEP_LINK_PROTOCOL) || KXURLService.isExternal(link)) {
      this.deepLinkURL = link;
      return;
    }
    const section = `${KXURLService.DEEP_LINK_PROTOCOL}${KXURLService.DEEP_LINK_FEATURE_VOQ}/${linkOrId}`;
    this.deepLinkURL = argument === undefined ? section : `${section}/${argument}`;
  }

  getDeepLinkURL(): string {
    return this.deepLinkURL;
  }

  hasDeepLinkURL(): boolean {
    return this.deepLinkURL !== '';
  }

  clearDeepLinkURL(): void {
    this.deepLinkURL = '';
  }

  /** Serves the link that waits; one that can't be served yet goes on waiting. */
  processDeepLinkURL(): boolean {
    const isServed = this.hasDeepLinkURL() && this.canServe(this.deepLinkURL) && this.process(this.deepLinkURL);
    if (isServed) this.clearDeepLinkURL();
    return isServed;
  }

  /** Whether a link that comes from outside can be served now. Most have to wait until the user plays. */
  canServe(link: string): boolean {
    return getAppMain().isInitComplete() && (this.isAllowlistedDeepLink(link) || this.isPlaying());
  }

  /** Answers whether the link could be served. */
  process(link: string): boolean {
    const appLink = decodePath(link);
    if (appLink.startsWith(KXURLService.DEEP_LINK_PROTOCOL)) return this.openSection(appLink);
    const decoded = decode(link);
    if (!KXURLService.isExternal(decoded)) return false;
    // Escapes within an address belong to it; only a link that was escaped as a whole opens without them.
    const address = webAddress.test(link.trim()) ? link.trim() : decoded;
    plugins.inAppBrowser.open(/^[a-z]+:\/\//i.test(address) ? address : `https://${address}`, '_system');
    return true;
  }

  isAllowlistedDeepLink(link: string): boolean {
    const appLink = decodePath(link);
    if (!appLink.startsWith(KXURLService.DEEP_LINK_PROTOCOL)) return false;
    const { feature, id } = KXURLService.parseDeepLinkURL(appLink);
    return feature === KXURLService.DEEP_LINK_FEATURE_VOQ && KXURLService.ALLOWLISTED_DEEP_LINKS.has(id);
  }

  isPasskeyAuthRedirect(link: string): boolean {
    return decode(link).startsWith(KXURLService.PASSKEY_AUTH_REDIRECT_URI);
  }

  /** Whether links into the game can be served; shows what the user lacks otherwise. */
  checkAuth(): boolean {
    if (this.isPlaying()) return true;
    const session = services.Authentication.getBrixSession();
    const rootViewController = getAppMain().getRootViewController();
    if (!session.isAuthenticated()) {
      const isOnConsole = session.error?.code === LOGGED_IN_ON_CONSOLE;
      if (session.state === AuthenticationState.UNAUTHENTICATED && isOnConsole) {
        rootViewController.showLoggedOnConsoleView();
      }
      return false;
    }
    if (session.user?.getSelectedPersona()?.hasVOQ) return false; // who is on the way into the game
    rootViewController.showGettingStartedView(session.user ? GettingStartedTypes.VOQ : GettingStartedTypes.MIRV);
    return false;
  }

  /** The game is on screen, and no other club is about to take its place. A session may be renewed meanwhile. */
  private isPlaying(): boolean {
    const isSignedOut = services.Authentication.getBrixSession().state === AuthenticationState.UNAUTHENTICATED;
    const isSigningIn = getAppMain().getLoginController()?.isRunning ?? false;
    return !isSignedOut && !isSigningIn && getAppMain().getRootViewController().isGameViewShown();
  }

  private openSection(link: string): boolean {
    if (!this.isAllowlistedDeepLink(link) && !this.checkAuth()) return false;
    const { feature, id, args } = KXURLService.parseDeepLinkURL(link);
    const handler = this.deeplinks.get(id);
    if (feature !== KXURLService.DEEP_LINK_FEATURE_VOQ || !handler) return false;
    handler(args);
    return true;
  }
}
