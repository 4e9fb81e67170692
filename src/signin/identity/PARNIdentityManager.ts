import { getAppMain } from '../../core/appMain.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { APP_YEAR_SHORT, FOUNDER_APP_YEAR } from '../../core/constants/appConstants.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { HttpContentType } from '../../backend/requests/HttpContentType.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { HttpUtils, type UrlValue } from '../../backend/requests/HttpUtils.ts';
import { KXHttpRequest } from '../../backend/requests/KXHttpRequest.ts';
import type { KXHttpResponseDTO } from '../../backend/requests/KXHttpResponseDTO.ts';
import type { UserRecord } from '../../backend/user/QVUserEntity.ts';
import type { EntitlementStatus } from '../../backend/wire/identity.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { getCurrentSecond } from '../../core/utils/seconds.ts';
import { SignInStorage, StorageKey } from './SignInStorage.ts';
import { parseTokenPayload, type TokenPayload } from './tokenPayload.ts';

export const IdentityError = textEnum({
  /** Only the login page helps. */
  REFRESH_TOKEN: 'NEED_LOGIN_AGAIN',
  LOCAL_STORAGE: 'BROWSER_DOES_NOT_SUPPORT',
  SERVER: 'SERVER_ERROR',
});
export type IdentityError = EnumValue<typeof IdentityError>;

/** The account, as far as the platform's user record tells; the token tells the rest. */
export type AccountRecord = Pick<UserRecord, 'pidId' | 'email' | 'country'>;

export interface EntitlementRecord {
  readonly status: EntitlementStatus;
  readonly entitlementTag: string;
  readonly groupName: string;
}

/** The answer to a request for a one-time code; a good one's `response` holds the code. */
export type CodeAnswer = KXHttpResponseDTO<{ code: string }>;

const CLIENT_SCOPE = 'basic.identity+offline+signin+basic.entitlement+basic.persona';
/** Stands for a page where a request wants the code itself. */
const NO_REDIRECT = 'kernit:rest';
const LOGOUT_TIMEOUT = 5000;
/** The login page may lead back to the device itself. */
const DEVICE = '127.0.0.1';

function isCurrent(expiry: number): boolean {
  return expiry !== 0 && expiry >= getCurrentSecond();
}

/** Signs the account in at the maker's identity platform, and keeps it signed in on the device. */
export class PARNIdentityManager extends KXObject {
  static readonly error = IdentityError;
  static readonly StorageKey = StorageKey;

  private readonly storage = new SignInStorage();
  private connectHost = '';
  private portalHost = '';
  private proxyHost = '';
  private clientId = '';
  private clientSecret = '';
  private locale = '';
  private deviceId = '';
  private releaseType = '';
  private signOuts = 0;

  static parseTokenExpiry(token: string): string {
    const expiry = parseTokenPayload(token)?.exp;
    return expiry === undefined ? '' : String(expiry);
  }

  setConnectHost(host: string): void {
    this.connectHost = host;
  }

  setPortalHost(host: string): void {
    this.portalHost = host;
  }

  setProxyHost(host: string): void {
    this.proxyHost = host;
  }

  setClientId(id: string): void {
    this.clientId = id;
  }

  setClientSecret(secret: string): void {
    this.clientSecret = secret;
  }

  setLocale(locale: string): void {
    this.locale = locale;
  }

  setDeviceId(id: string): void {
    this.deviceId = id;
  }

  setReleaseType(type: string): void {
    this.releaseType = type;
  }

  getAccessToken(): string | null {
    return this.storage.read(StorageKey.ACCESS_TOKEN);
  }

  getRefreshToken(): string | null {
    return this.storage.read(StorageKey.REFRESH_TOKEN);
  }

  /** In seconds since the epoch; 0 when it is not known. */
  getAccessTokenExpiry(): number {
    return this.readExpiry(StorageKey.ACCESS_EXPIRE);
  }

  getRefreshTokenExpiry(): number {
    return this.readExpiry(StorageKey.REFRESH_EXPIRE);
  }

  isAccessTokenExpired(): boolean {
    return !isCurrent(this.getAccessTokenExpiry());
  }

  isRefreshTokenExpired(): boolean {
    return !isCurrent(this.getRefreshTokenExpiry());
  }

  checkForValidAccessToken(): boolean {
    return !!this.getAccessToken() && !this.isAccessTokenExpired();
  }

  checkForValidRefreshToken(): boolean {
    return !!this.getRefreshToken() && !this.isRefreshTokenExpired();
  }

  /** Tells whether the account is signed in, or can be without its help. */
  isAuthenticated(onSuccess: () => void, onFailure: () => void): void {
    if (this.checkForValidAccessToken()) onSuccess();
    else if (this.checkForValidRefreshToken()) this.tokenRefresh((error) => (error ? onFailure() : onSuccess()));
    else onFailure();
  }

  getResponseType(): string {
    return 'code';
  }

  /** The address of the login page. Its last redirect carries the code for `exchangeAccessToken`. */
  getLoginUrl(): string {
    const accessToken = this.getAccessToken();
    const query = HttpUtils.generateUrlParams({
      accessToken: accessToken ?? '',
      client_id: this.clientId,
      display: 'web2/login',
      hide_create: 'true',
      locale: this.locale,
      machineProfileKey: this.deviceId,
      prompt: accessToken === null ? 'login' : undefined,
      release_type: this.releaseType,
      response_type: this.getResponseType(),
      scope: CLIENT_SCOPE,
      registration_source: this.getSourceId() || undefined,
      authentication_source: this.getSourceId() || undefined,
    });
    return `${this.connectHost}/connect/auth${query}`;
  }

  /** Takes the redirect address when the login page was given one. */
  exchangeAccessToken(
    code: string,
    onSuccess: (accessToken: string) => void,
    onFailure: (error: IdentityError) => void,
    redirectUri?: string,
  ): void {
    const query = {
      grant_type: 'authorization_code',
      code,
      client_id: this.clientId,
      client_secret: this.clientSecret,
      release_type: this.releaseType,
      redirect_uri: redirectUri,
    };
    this.requestTokens(query, (error) => {
      if (error) {
        onFailure(error);
        return;
      }
      this.storage.remove(StorageKey.SIGN_OUT);
      onSuccess(this.getAccessToken() ?? '');
    });
  }

  /** Takes new tokens for the stored refresh token. The status tells whether the platform has refused, or hasn't answered. */
  tokenRefresh(onDone: (error?: IdentityError, status?: number) => void): void {
    const refreshToken = this.getRefreshToken();
    if (!refreshToken) {
      onDone(IdentityError.REFRESH_TOKEN);
      return;
    }
    const query = {
      client_id: this.clientId,
      refresh_token: refreshToken,
      client_secret: this.clientSecret,
      grant_type: 'refresh_token',
      release_type: this.releaseType,
    };
    this.requestTokens(query, (error, status) =>
      onDone(error === IdentityError.SERVER ? IdentityError.REFRESH_TOKEN : error, status),
    );
  }

  getUserInfo(onSuccess: (user: AccountRecord) => void, onFailure: (error: IdentityError) => void): void {
    const makeRequest = () => {
      const request = new KXHttpRequest<{ pid?: AccountRecord }>();
      request.setUrl(`${this.proxyHost}/proxy/identity/pids/me`);
      request.setRequestHeader('Authorization', `Bearer ${this.getAccessToken() ?? ''}`);
      request.setRequestHeader('Accept', 'application/json; charset=utf-8; */*; q=0.01');
      return request;
    };
    this.sendWithRefresh(makeRequest, HttpStatusCode.FORBIDDEN, ({ success, response }, refreshError) => {
      const user = success && ValueUtils.isObject(response) ? response.pid : undefined;
      if (refreshError) onFailure(refreshError);
      else if (!user) onFailure(IdentityError.SERVER);
      else if (!this.storage.write({ [StorageKey.PID]: String(user.pidId) })) onFailure(IdentityError.LOCAL_STORAGE);
      else onSuccess(user);
    });
  }

  /** The query for what the account owns on a group of platforms: in this year's game, and as one of the first users. */
  getEntitlementParams(platformGroup: string): string {
    return [FOUNDER_APP_YEAR, APP_YEAR_SHORT].map((year) => `groupName=JW${year}${platformGroup}`).join('&');
  }

  getEntitlements(
    accountId: string | number,
    sku: string,
    onSuccess: (result: { entitlements: readonly EntitlementRecord[] }) => void,
    onFailure: () => void,
  ): void {
    const request = new KXHttpRequest<{ entitlements?: { entitlement?: readonly EntitlementRecord[] } }>();
    const query = this.getEntitlementParams(VOQDataUtils.mapSkuToGameGroup(sku));
    request.setUrl(`${this.proxyHost}/proxy/identity/pids/${accountId}/entitlements?${query}`);
    request.setRequestHeader('Authorization', `Bearer ${this.getAccessToken() ?? ''}`);
    request.setRequestHeader('X-Expand-Results', 'true');
    this.send(request, ({ success, response }) => {
      const entitlements = success ? response?.entitlements?.entitlement : undefined;
      if (Array.isArray(entitlements)) onSuccess({ entitlements });
      else onFailure();
    });
  }

  /** Gets a one-time code with which a back end signs the account in. */
  token2code(
    clientId: string,
    sequence: string,
    onSuccess: (answer: CodeAnswer) => void,
    onFailure: (answer: CodeAnswer) => void,
  ): void {
    const makeRequest = () => {
      const request = new KXHttpRequest<{ code: string }>();
      request.setUrl(`${this.connectHost}/connect/auth`);
      request.setUrlVariables({
        client_id: clientId,
        redirect_uri: NO_REDIRECT,
        response_type: this.getResponseType(),
        access_token: this.getAccessToken(),
        release_type: this.releaseType,
        client_sequence: sequence,
      });
      return request;
    };
    this.sendWithRefresh(makeRequest, HttpStatusCode.BAD_REQUEST, (answer, refreshError) => {
      if (refreshError === IdentityError.REFRESH_TOKEN) answer.status = HttpStatusCode.UNAUTHORIZED;
      if (answer.success) onSuccess(answer);
      else onFailure(answer);
    });
  }

  /** What comes before the `logout` may take long. Should the app end meanwhile, its next start signs the account out. */
  announceLogout(): void {
    this.storage.read(StorageKey.SIGN_OUT);
    this.storage.write({ [StorageKey.SIGN_OUT]: 'true' });
  }

  /** Signs the account out of this device, whether the platform answers or not. */
  logout(onDone: () => void): void {
    const request = new KXHttpRequest();
    request.setUrl(`${this.connectHost}/connect/logout`);
    request.setUrlVariables({
      client_id: this.clientId,
      redirect_uri: NO_REDIRECT,
      release_type: this.releaseType,
    });
    request.setTimeout(LOGOUT_TIMEOUT);
    this.send(request, () => {
      this.clearStorage();
      onDone();
    });
  }

  clearStorage(): void {
    this.signOuts += 1;
    this.storage.clear();
  }

  parseAccessTokenPayload(): TokenPayload | null {
    return parseTokenPayload(this.getAccessToken() ?? '');
  }

  /** The country of the network from which the account signed in. */
  parseTokenIpCountry(): string {
    return this.readClaim('ipgeo', 'cty');
  }

  parseTokenAgeGroup(): string {
    return this.readClaim('uif', 'agp');
  }

  /**
   * Whether an address lies outside the pages that take part in a sign-in. A console maker's login page, which leads back to
   * one of them, names it. Whether a code may be taken from a page is for others to say.
   */
  isExternalLink(url: string): boolean {
    const configuration = getAppMain().getConfigRepository();
    const signInPages = [
      this.connectHost,
      this.portalHost,
      configuration.getConfigString(KXConfigurationRepository.KEY_AGE_VERIFICATION_HOST),
      configuration.getConfigString(KXConfigurationRepository.KEY_STATIC_DATA_ROOT),
      DEVICE,
    ];
    return url !== '' && !signInPages.some((page) => page !== '' && url.includes(page));
  }

  /** Whether an address is the portal's page for codes, reached without one. */
  isErrorPattern(url: string, path: string, key: string): boolean {
    const page = this.portalHost + path;
    return url.startsWith(page) && url.lastIndexOf(page) === 0 && !url.includes(`${key}=`);
  }

  /** The platform's number for the place where accounts are made and signed in; none in a browser. */
  protected getSourceId(): string {
    return '';
  }

  private readExpiry(key: StorageKey): number {
    const expiry = Number(this.storage.read(key));
    return Number.isFinite(expiry) ? expiry : 0;
  }

  private readClaim(group: string, name: string): string {
    const claims = this.parseAccessTokenPayload()?.vantor;
    const members = ValueUtils.isObject(claims) ? claims[group] : undefined;
    const value = ValueUtils.isObject(members) ? members[name] : undefined;
    return typeof value === 'string' ? value : '';
  }

  private requestTokens(
    query: Record<string, UrlValue>,
    onDone: (error?: IdentityError, status?: number) => void,
  ): void {
    const request = new KXHttpRequest<{ access_token?: string; refresh_token?: string }>();
    request.setRequestType(HttpRequestMethod.POST);
    request.setContentType(HttpContentType.FORM_DATA);
    request.setUrl(`${this.connectHost}/connect/token`);
    request.setUrlVariables(query);
    const { signOuts } = this;
    this.send(request, ({ success, status, response }) => {
      const isWanted = success && signOuts === this.signOuts; // else it would sign in again who has signed out
      const { access_token: accessToken, refresh_token: refreshToken } = (isWanted && response) || {};
      const isPlatform = !success || ValueUtils.isObject(response); // else a hotspot's page, say, has come in its place
      if (!accessToken || !refreshToken) onDone(IdentityError.SERVER, isPlatform ? status : HttpStatusCode.UNKNOWN);
      else if (!this.storeTokens(accessToken, refreshToken)) onDone(IdentityError.LOCAL_STORAGE);
      else onDone();
    });
  }

  private storeTokens(accessToken: string, refreshToken: string): boolean {
    return this.storage.write({
      [StorageKey.ACCESS_TOKEN]: accessToken,
      [StorageKey.ACCESS_EXPIRE]: PARNIdentityManager.parseTokenExpiry(accessToken),
      [StorageKey.TIMESTAMP]: String(Date.now()),
      [StorageKey.REFRESH_TOKEN]: refreshToken,
      [StorageKey.REFRESH_EXPIRE]: PARNIdentityManager.parseTokenExpiry(refreshToken),
    });
  }

  /**
   * Sends a request; when the platform refuses its token with the given status, sends it once more with a new token. The
   * answer comes with an error when there was no new token.
   */
  private sendWithRefresh<Content>(
    makeRequest: () => KXHttpRequest<Content>,
    refusal: HttpStatusCode,
    onAnswer: (answer: KXHttpResponseDTO<Content>, refreshError?: IdentityError) => void,
  ): void {
    this.send(makeRequest(), (answer) => {
      if (answer.success || answer.status !== refusal) {
        onAnswer(answer);
        return;
      }
      this.tokenRefresh((error, status) => {
        if (status === HttpStatusCode.UNKNOWN) onAnswer(Object.assign(answer, { status })); // the tokens at hand may still do
        else if (error) onAnswer(answer, error);
        else this.send(makeRequest(), onAnswer);
      });
    });
  }

  private send<Content>(request: KXHttpRequest<Content>, onAnswer: (answer: KXHttpResponseDTO<Content>) => void): void {
    void resultOf(request).then(onAnswer);
    request.send();
  }
}
