/*
 * Picks the store controller for the user's persona and passes the purchase calls on to it. Web or
 * native classes are settled when the module loads, and initWithDelegate then builds one from the
 * configuration. Before that, and for a persona without a store, calls do nothing and queries
 * answer false or an empty text. In the native app the broker also receives the callback link and
 * turns its name=value pairs into a code or an error for the controller; on the web the controller
 * hears the answer itself.
 */
import { KXConfigurationRepository } from '../../../backend/configuration/KXConfigurationRepository.ts';
import type { QVPersonaEntity } from '../../../backend/user/QVPersonaEntity.ts';
import { getAppMain, isWeb } from '../../../core/appMain.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { DeepLinkSection } from '../../../core/links/DeepLinkSection.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { services } from '../../../registries.ts';
import type { KXFirstPartyStoreConfigDTO, KXFirstPartyStoreDelegate } from './FirstPartyStore.ts';
import type { KXFirstPartyStoreController } from './KXFirstPartyStoreController.ts';
import { KXFirstPartyStoreNativeController } from './KXFirstPartyStoreNativeController.ts';
import { KXFirstPartyStoreWebController } from './KXFirstPartyStoreWebController.ts';
import { MSStoreNativeController } from './MSStoreNativeController.ts';
import { MSStoreWebController } from './MSStoreWebController.ts';
import { PSNStoreNativeController } from './PSNStoreNativeController.ts';
import { PSNStoreWebController } from './PSNStoreWebController.ts';

const KEY = KXConfigurationRepository;

/**
 * Resolves the escapes in an error's description. A malformed one, such as the lone "%" in "100%",
 * makes decodeURIComponent throw, and the text is then kept as it came.
 */
function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text; // it was not escaped twice
  }
}

/** The link's values by their names. They are plain by now: a "+" or "%" in a code is its own. */
function readValues(args: readonly string[]): ReadonlyMap<string, string> {
  return new Map(
    args.map((pair) => {
      // Only the first "=" separates; the rest is joined again, so "code=a+b%2F=" gives "code" and
      // "a+b%2F=". A pair without "=" gets an empty value, and of two equal names the later one
      // stays.
      const [name = '', ...value] = pair.split('=');
      return [name, value.join('=')];
    }),
  );
}

/**
 * Both variants have the same keys, so createStoreController chooses by console only.
 */
const stores = isWeb()
  ? { psn: PSNStoreWebController, ms: MSStoreWebController }
  : { psn: PSNStoreNativeController, ms: MSStoreNativeController };

/** Finds the store of the selected persona's console, and hands it the sign-in that comes back as a link. */
export class QVJWPointsBrokerWindowController extends KXObject {
  /** None for a persona that is on no console with a store. */
  private storeWindowBroker: KXFirstPartyStoreController | undefined;

  constructor() {
    super();
    // Once per broker is enough: the handler looks up the current store at each link, so a later
    // initWithDelegate needs no new registration.
    if (!isWeb()) this.registerAuthCallbackDeepLink();
  }

  get authenticationCode(): string {
    return this.storeWindowBroker?.authenticationCode ?? '';
  }

  /**
   * May be called again, for instance for another persona. The old controller is released before
   * its successor is made, and the new one starts without the old sign-in.
   */
  initWithDelegate(delegate: KXFirstPartyStoreDelegate): void {
    const persona = services.User.getPersona();
    this.storeWindowBroker?.dealloc();
    this.storeWindowBroker = persona && this.createStoreController(persona);
    if (this.storeWindowBroker) this.storeWindowBroker.delegate = delegate;
    this.init();
  }

  isAuthenticated(): boolean {
    return this.storeWindowBroker?.isAuthenticated() ?? false;
  }

  needsTransactionCheck(): boolean {
    return this.storeWindowBroker?.needsTransactionCheck() ?? false;
  }

  openStoreWindow(): void {
    this.storeWindowBroker?.openStoreWindow();
  }

  closeStoreWindow(): void {
    this.storeWindowBroker?.closeStoreWindow();
  }

  performEntitlementCheck(code: string): void {
    this.storeWindowBroker?.performEntitlementCheck(code);
  }

  /** Settles when no check is under way any more. */
  async whenIdle(): Promise<void> {
    await this.storeWindowBroker?.whenIdle();
  }

  startHeartbeatChecks(): void {
    // Only the web controller keeps a window that it can look at; with any other store this does
    // nothing.
    if (this.storeWindowBroker instanceof KXFirstPartyStoreWebController) this.storeWindowBroker.startHeartbeatChecks();
  }

  stopHeartbeatChecks(): void {
    if (this.storeWindowBroker instanceof KXFirstPartyStoreWebController) this.storeWindowBroker.stopHeartbeatChecks();
  }

  /** A later broker takes the links over. */
  registerAuthCallbackDeepLink(): void {
    services.URL.registerDeepLinkID(DeepLinkSection.AUTH_CALLBACK, (args) => this.handleAuthCallbackDeepLink(args));
  }

  handleAuthCallbackDeepLink(args: readonly string[]): void {
    const store = this.storeWindowBroker;
    // A link that finds no store, or a web controller, is dropped.
    if (!(store instanceof KXFirstPartyStoreNativeController)) return;
    const values = readValues(args);
    const code = values.get('code');
    const error = values.get('error');
    // A code that is not empty wins over an error. An empty one reports nothing, not even an error
    // beside it, so only a link without any code can fail the sign-in.
    if (code) store.handleDeepLinkAuthCode(code);
    else if (code === undefined && error !== undefined) {
      // Only the description is decoded, as text for people: "The%20player" becomes "The player".
      store.handleDeepLinkAuthError(error, decode(values.get('error_description') ?? ''));
    }
  }

  /**
   * The generation chooses client id and product together; host, path and redirect are shared.
   * With the product "kvaro-points-g5" the address ends in "/category/kvaro-points-g5".
   */
  buildSonyStoreConfig(configuration: KXConfigurationRepository, isG5: boolean): KXFirstPartyStoreConfigDTO {
    const productId = configuration.getConfigString(isG5 ? KEY.KEY_PSN_G5_PRODUCTID : KEY.KEY_PSN_G4_PRODUCTID);
    return {
      clientId: configuration.getConfigString(isG5 ? KEY.KEY_PSN_G5_CLIENTID : KEY.KEY_PSN_G4_CLIENTID),
      hostname: configuration.getConfigString(KEY.KEY_PSN_OAUTH_HOST),
      authPath: configuration.getConfigString(KEY.KEY_PSN_OAUTH_PATH),
      redirectUri: configuration.getConfigString(KEY.KEY_PSN_REDIRECT_URI),
      storeUri: `${configuration.getConfigString(KEY.KEY_PSN_STORE_HOST)}/category/${productId}`,
    };
  }

  /** One account serves both generations; each has its own place in the store. */
  buildMicrosoftStoreConfig(configuration: KXConfigurationRepository, sku: string): KXFirstPartyStoreConfigDTO {
    // A sku without an endpoint, or with one that is no string, leads to the store's host alone
    // instead of adding "undefined" to the address.
    const endpoint = configuration.getConfigObject(KEY.KEY_MS_STORE_ENDPOINTS)?.[sku];
    return {
      clientId: configuration.getConfigString(KEY.KEY_MS_CLIENTID),
      hostname: configuration.getConfigString(KEY.KEY_MS_OAUTH_HOST),
      redirectUri: configuration.getConfigString(KEY.KEY_MS_REDIRECT_URI),
      storeUri: configuration.getConfigString(KEY.KEY_MS_STORE_HOST) + (ValueUtils.isString(endpoint) ? endpoint : ''),
    };
  }

  override dealloc(): void {
    this.storeWindowBroker?.dealloc();
    // A link that still arrives after this finds no store and is ignored.
    this.storeWindowBroker = undefined;
    super.dealloc();
  }

  private createStoreController(persona: QVPersonaEntity): KXFirstPartyStoreController | undefined {
    const configuration = getAppMain().getConfigRepository();
    if (persona.isPlaystation) return new stores.psn(this.buildSonyStoreConfig(configuration, persona.isG5));
    if (persona.isXbox) return new stores.ms(this.buildMicrosoftStoreConfig(configuration, persona.sku));
    return undefined;
  }
}
