import { HttpUtils } from '../../../backend/requests/HttpUtils.ts';
import { KXIntervalController } from '../../../core/base/KXIntervalController.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { FirstPartyStoreError } from './FirstPartyStore.ts';
import { KXFirstPartyStoreController } from './KXFirstPartyStoreController.ts';

/** What the page between the app and the sign-in reports. */
interface SignInMessage {
  readonly state?: string;
  readonly code?: string;
  readonly error?: { readonly id: string };
}

const HEARTBEAT = 5 * MS_PER_SECOND;

/**
 * For the app in a web browser: opens the console maker's pages in windows of their own, hears of the sign-in by a message
 * and looks now and then whether the window is still there.
 */
export abstract class KXFirstPartyStoreWebController extends KXFirstPartyStoreController {
  /** The app's own page that leads to the sign-in. */
  protected abstract readonly _signInPage: string;

  private storeWindow: Window | null = null;
  private signIn: AbortController | undefined;
  private readonly storeWindowCloseInterval = new KXIntervalController(HEARTBEAT, () => this.onCheckHeartbeat());

  openStoreWindow(): Window | null {
    this.closeStoreWindow();
    if (this.isAuthenticated()) {
      this.userSentToStore = true;
      this.storeWindow = window.open(this.config.storeUri, '_blank');
      return this.storeWindow;
    }
    this.signIn = new AbortController();
    window.addEventListener('message', (event) => this.handleMessageEvent(event), { signal: this.signIn.signal });
    const query = HttpUtils.generateUrlParams({ auth_uri: this.getAuthUri() });
    this.storeWindow = window.open(this._signInPage + query, '_blank');
    return this.storeWindow;
  }

  closeStoreWindow(): void {
    this.stopHeartbeatChecks();
    this.storeWindow?.close();
    this.storeWindow = null;
    this.signIn?.abort();
  }

  startHeartbeatChecks(): void {
    if (this.storeWindow && !this.storeWindow.closed) this.storeWindowCloseInterval.start();
  }

  stopHeartbeatChecks(): void {
    this.storeWindowCloseInterval.stop();
  }

  onCheckHeartbeat(): void {
    if (this.storeWindow && !this.storeWindow.closed) return;
    this.stopHeartbeatChecks();
    if (this.storeWindow) this.delegate?.onStoreWindowClose();
    else this.delegate?.handleStoreClientError({ id: FirstPartyStoreError.WINDOW_DESYNC });
  }

  /** Anyone can send the app a message; only its own pages count. */
  handleMessageEvent({ origin, data }: MessageEvent<unknown>): void {
    if (origin !== window.location.origin || !ValueUtils.isObject(data)) return;
    const { state, code, error } = data as SignInMessage;
    if (state === 'auth_success' && code) this.handleAuthSuccess(code);
    else if (state === 'auth_fail' && error) this.handleAuthFailure(error);
    else if (state === 'auth_success' || state === 'auth_fail' || state === 'unknown') this.handleUnknownError();
  }

  handleAuthSuccess(code: string): void {
    this.authCode = code;
    window.focus();
    this.closeStoreWindow();
    this.performEntitlementPreCheck(code);
  }

  handleAuthFailure({ id }: { readonly id: string }): void {
    this.delegate?.handleStoreAuthError(id);
  }

  handleUnknownError(): void {
    this.delegate?.handleStoreClientError({ id: FirstPartyStoreError.UNKNOWN });
  }

  override dealloc(): void {
    this.closeStoreWindow();
    this.storeWindowCloseInterval.dealloc();
    super.dealloc();
  }
}
