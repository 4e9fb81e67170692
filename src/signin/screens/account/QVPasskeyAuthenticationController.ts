import { KXObject } from '../../../core/base/KXObject.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { plugins } from '../../../platform/plugins.ts';

const WINDOW_NAME = 'oauth:passkey';
const MESSAGE_PREFIX = 'oauth::';

type AuthResult = KXObservable<[code: string | null]>;

function parseValues(text: string): Readonly<Record<string, unknown>> {
  try {
    const values: unknown = JSON.parse(text);
    return ValueUtils.isObject(values) ? values : {};
  } catch {
    return {};
  }
}

/**
 * Shows the login page in a window that can use passkeys, and hands over the code with which it ends, or null. Each
 * window takes a new controller.
 */
export class QVPasskeyAuthenticationController extends KXObject {
  private pendingResult: AuthResult | undefined;
  private authWindow: EventTarget | null = null;
  /** What the login page was given to bring back, so that nobody can slip in a code of their own. */
  private state: string | null = null;

  private readonly onWindowClose = (): void => {
    this.cancelAuthSession();
    this.dropWindow();
  };

  initiateAuthSession(loginPage: string): AuthResult {
    const result: AuthResult = new KXObservable();
    this.pendingResult = result;
    this.state = new URLSearchParams(loginPage.slice(loginPage.indexOf('?'))).get('state');
    this.authWindow = plugins.authorizationWindow.open(loginPage, WINDOW_NAME);
    this.authWindow?.addEventListener('close', this.onWindowClose);
    return result;
  }

  isSessionActive(): boolean {
    return this.pendingResult !== undefined;
  }

  processAuthMessage({ data, origin }: MessageEvent): void {
    const isFromOtherPage = origin !== '' && origin !== window.origin;
    if (!this.isSessionActive() || isFromOtherPage) return;
    if (typeof data !== 'string' || !data.startsWith(MESSAGE_PREFIX)) return;
    const { code, state } = parseValues(data.slice(MESSAGE_PREFIX.length));
    const isOurs = this.state === null || this.state === state;
    this._completeAuthSession(isOurs && typeof code === 'string' && code.trim() ? code : null);
    this.dropWindow();
  }

  cancelAuthSession(): void {
    this._completeAuthSession(null);
  }

  override dealloc(): void {
    this.cancelAuthSession();
    this.dropWindow();
    super.dealloc();
  }

  /** The first result counts. */
  private _completeAuthSession(code: string | null): void {
    this.pendingResult?.notify(code);
    this.pendingResult = undefined;
  }

  private dropWindow(): void {
    this.authWindow?.removeEventListener('close', this.onWindowClose);
    this.authWindow = null;
  }
}
