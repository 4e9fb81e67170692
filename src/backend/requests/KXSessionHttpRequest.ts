import type { KXObservable } from '../../core/base/KXObservable.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import type { AuthEnvironment } from '../session/AuthEnvironment.ts';
import type { JWAuthenticationService, SignInAnswer } from '../session/JWAuthenticationService.ts';
import type { JWSessionEntity } from '../session/JWSessionEntity.ts';
import { HttpStatusCode, isInTrouble } from './HttpStatusCode.ts';
import { KXHttpRequest } from './KXHttpRequest.ts';
import type { KXHttpResponseDTO } from './KXHttpResponseDTO.ts';
import type { KXServerErrorVO } from './KXServerErrorVO.ts';

/** How a back end words its refusals. */
export interface RefusalRules {
  /** The HTTP status and an English reason for each of its error codes. */
  readonly codes: Readonly<Record<number, readonly [status: number, reason: string]>>;
  /**
   * Texts in the body that say more than the status, in the order in which they count: each stands for an error code,
   * or for a status alone.
   */
  readonly texts: readonly (readonly [text: string, meaning: { code: number } | { status: number }])[];
}

/**
 * A request in the app's session with one of the two back ends. It belongs to the session in which it was made: once that
 * one is over, it is neither sent nor answered.
 */
export abstract class KXSessionHttpRequest<Content = unknown> extends KXHttpRequest<Content> {
  protected abstract readonly _environment: AuthEnvironment;
  protected abstract readonly _sessionHeader: string;
  protected abstract readonly _refusalRules: RefusalRules;

  /** Names what the request belongs to, where an order matters: those of one turn go out one after the other. */
  turn: string | undefined;

  readonly session = this._getSession();

  private sessionId = '';
  private hasSignedInAgain = false;

  /** Without the authentication service the request goes out of any session, as a sign-in does. */
  constructor(protected readonly authDelegate?: JWAuthenticationService) {
    super();
  }

  setPath(path: string): void {
    this.url = (this.session?.url ?? '') + path;
  }

  /** Whether the user has left since: for another persona, or for good. */
  override isOver(): boolean {
    return this.session !== this._getSession() || (this.session?.isEnding ?? false);
  }

  /** Whether the other asks the same. */
  compare(other: Pick<KXSessionHttpRequest, 'requestType' | 'getUrl' | 'getRequestBody' | 'session'>): boolean {
    return (
      other.session === this.session &&
      other.getRequestBody() === this.getRequestBody() &&
      other.requestType === this.requestType &&
      other.getUrl() === this.getUrl()
    );
  }

  protected abstract _getSession(): JWSessionEntity | undefined;
  protected abstract _createResult(): KXHttpResponseDTO<Content>;
  protected abstract _createError(code: number, reason: string): KXServerErrorVO;

  protected override _transmit(): void {
    if (!this.isOver()) super._transmit();
  }

  protected override _deliver(values: [answer: KXHttpResponseDTO<Content>]): void {
    if (!this.isOver()) super._deliver(values);
  }

  protected override _getDefaultHeaders(): Record<string, string> {
    const { session } = this;
    if (!session) return super._getDefaultHeaders();
    this.sessionId = session.id;
    return { ...super._getDefaultHeaders(), [this._sessionHeader]: session.id };
  }

  /** The session's id must not follow to another host. */
  protected override _getRedirectMode(): RequestRedirect {
    return 'error';
  }

  protected override _handleSuccess(): void {
    const body = this._parseResponse();
    if (typeof body === 'string' && body === this._answer.body) {
      // No JSON: something on the way has answered in the back end's place, such as a hotspot's sign-in page.
      this.refuse(HttpStatusCode.UNKNOWN, '');
      return;
    }
    const result = this._createResult();
    result.response = body as Content;
    result.maxAge = this.readMaxAge();
    const code = ValueUtils.isObject(body) && typeof body.code === 'string' ? body.code : '200';
    result.success = code === '200';
    result.status = result.success ? this._answer.status : Number.parseInt(code, 10) || HttpStatusCode.UNKNOWN;
    this._finish(result);
  }

  protected override _handleFail(): void {
    const { status, body } = this._answer;
    const mayRepeat = !this.hasSignedInAgain && !this.isOver();
    if (status === HttpStatusCode.UNAUTHORIZED && this.authDelegate && mayRepeat) {
      this.signInAgain(this.authDelegate);
    } else {
      this.refuse(status, body);
    }
  }

  protected override _finish(result: KXHttpResponseDTO<Content>): void {
    this.hasSignedInAgain = false;
    super._finish(result);
  }

  private signInAgain(authentication: JWAuthenticationService): void {
    this.hasSignedInAgain = true;
    const { session } = this;
    if (session?.isAuthenticated() && session.id !== this.sessionId) {
      this._transmit(); // another request's sign-in was done before this one's refusal came
    } else {
      authentication.authenticate(this._environment).observe(this, this.onSignedIn);
    }
  }

  private onSignedIn(observable: KXObservable<[SignInAnswer]>, answer: SignInAnswer): void {
    if (answer.response?.environment !== this._environment) return;
    observable.unobserve(this);
    const { status } = answer;
    const reason = answer.error?.code;
    if (answer.success) this._transmit();
    else if (reason) this.refuse(reason, ''); // as when the user has begun to play on a console
    else if (isInTrouble(status)) this.refuse(status, ''); // the user is still signed in: the next request tries again
    else this.refuse(this._answer.status, this._answer.body);
  }

  private refuse(status: number, body: unknown): void {
    const { codes, texts } = this._refusalRules;
    const isText = typeof body === 'string';
    const meaning = isText ? texts.find(([text]) => body.includes(text))?.[1] : undefined;
    const result = this._createResult();
    if (meaning && 'status' in meaning) {
      result.status = meaning.status;
    } else {
      const code = meaning?.code ?? status;
      result.status = codes[code]?.[0] ?? code;
      result.error = this._createError(code, isText ? body : (codes[code]?.[1] ?? ''));
    }
    result.retryAfter = this._readRetryAfter();
    this._finish(result);
  }

  /** In seconds; 0 unless the header begins with "max-age". */
  private readMaxAge(): number {
    const [name, seconds] = (this.getResponseHeader('Cache-Control') ?? '').split(/[= ,]/);
    return name === 'max-age' ? Number.parseInt(seconds ?? '', 10) || 0 : 0;
  }
}
