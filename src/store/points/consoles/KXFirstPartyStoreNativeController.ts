import { HttpUtils } from '../../../backend/requests/HttpUtils.ts';
import { plugins } from '../../../platform/plugins.ts';
import type { KXFirstPartyStoreConfigDTO } from './FirstPartyStore.ts';
import { KXFirstPartyStoreController } from './KXFirstPartyStoreController.ts';

/** After its return the app has so much time to find its feet, in milliseconds. */
const TIME_TO_RESUME = 500;

/** Opens the console maker's pages in the system's browser. The sign-in comes back as a link into the app. */
export abstract class KXFirstPartyStoreNativeController extends KXFirstPartyStoreController {
  private waitingForAuthCallback = false;
  private readonly lifetime = new AbortController();
  private resumeTimer = 0;

  constructor(config: KXFirstPartyStoreConfigDTO) {
    super(config);
    document.addEventListener('resume', () => this.onAppResume(), { signal: this.lifetime.signal });
  }

  isWaitingForAuthCallback(): boolean {
    return this.waitingForAuthCallback;
  }

  openStoreWindow(): void {
    if (this.isAuthenticated()) {
      this.userSentToStore = true;
      plugins.inAppBrowser.open(this.config.storeUri, '_system');
      return;
    }
    const query = HttpUtils.generateUrlParams({ auth_uri: this.getAuthUri(), isNative: true });
    this.waitingForAuthCallback = true;
    plugins.inAppBrowser.open(this.config.redirectUri + query, '_system');
  }

  /** The system's browser is not the app's to close. */
  closeStoreWindow(): void {}

  /** Back from the store, the user wants to see what was bought. */
  onAppResume(): void {
    if (!this.needsTransactionCheck()) return;
    window.clearTimeout(this.resumeTimer); // who comes back twice gets one answer
    this.resumeTimer = window.setTimeout(() => {
      if (this.needsTransactionCheck()) this.performEntitlementCheck(this.authCode); // the user may have asked meanwhile
    }, TIME_TO_RESUME);
  }

  handleDeepLinkAuthCode(code: string): void {
    if (!this.waitingForAuthCallback) return;
    this.waitingForAuthCallback = false;
    this.authCode = code;
    this.performEntitlementPreCheck(code);
  }

  handleDeepLinkAuthError(error: string, description: string): void {
    if (!this.waitingForAuthCallback) return;
    this.waitingForAuthCallback = false;
    console.info('The console maker refused the sign-in', error, description);
    this.delegate?.handleStoreAuthError(error);
  }

  override dealloc(): void {
    this.lifetime.abort();
    window.clearTimeout(this.resumeTimer);
    super.dealloc();
  }
}
