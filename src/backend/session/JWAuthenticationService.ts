import { getAppMain } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { AuthenticationState } from '../../core/constants/AuthenticationState.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { plugins, type IdentityAnswer } from '../../platform/plugins.ts';
import { accessobjects, services } from '../../registries.ts';
import { KXConfigurationRepository } from '../configuration/KXConfigurationRepository.ts';
import { QVServerSettingsRepository } from '../configuration/QVServerSettingsRepository.ts';
import { HttpStatusCode, isInTrouble } from '../requests/HttpStatusCode.ts';
import { JWServiceResponseDTO } from '../requests/JWServiceResponseDTO.ts';
import { KXHttpResponseDTO } from '../requests/KXHttpResponseDTO.ts';
import { QVServiceResponseDTO } from '../requests/QVServiceResponseDTO.ts';
import { carryOut, createAnswer, deliver, seasonOff, takeOver, type ServiceResult } from '../requests/results.ts';
import type { SeasonUserRecord } from '../user/JWUserDAO.ts';
import type { QVPersonaEntity } from '../user/QVPersonaEntity.ts';
import type { QVUserEntity } from '../user/QVUserEntity.ts';
import { DwenErrorCode } from '../wire/errors.ts';
import { AuthEnvironment } from './AuthEnvironment.ts';
import type { JWAuthenticationDAO, SessionGrant } from './JWAuthenticationDAO.ts';
import type { JWServerShardDTO } from './JWServerShardDTO.ts';
import { JWSessionEntity } from './JWSessionEntity.ts';
import { resultOf } from '../../core/base/resultOf.ts';

export type SignInAnswer = KXHttpResponseDTO<SessionGrant & { readonly environment: AuthEnvironment }>;
type SignOutAnswer = KXHttpResponseDTO<{ readonly environment: AuthEnvironment }>;

interface AccountPersonas {
  readonly personas: readonly QVPersonaEntity[];
  readonly selectedPersona: QVPersonaEntity | undefined;
  readonly numPersonas: number;
}

/** The app's standing with one back end, from its start or a reset to the next reset. */
interface Access {
  readonly session: JWSessionEntity;
  /** Brings the outcome of each sign-in to all who wait for one. */
  readonly signIns: KXObservable<[SignInAnswer]>;
  failedAttempts: number;
}

const GAME_SIGN_IN = 'qv-auth';
const META_DWEN_ENABLED = QVServerSettingsRepository.KEY.META_DWEN_ENABLED;

function openAccess(environment: AuthEnvironment): Access {
  return { session: new JWSessionEntity(environment), signIns: new KXObservable(), failedAttempts: 0 };
}

function failSignIn(environment: AuthEnvironment, status: number): SignInAnswer {
  const answer: SignInAnswer = new KXHttpResponseDTO();
  answer.status = status;
  answer.response = { environment, id: '', phishingToken: '' };
  return answer;
}

/** Without an id there is no session, whatever the status says. */
function describeSignIn(environment: AuthEnvironment, answer: KXHttpResponseDTO<SessionGrant>): SignInAnswer {
  const { id = '', phishingToken = '' } = answer.response ?? {};
  const result = answer.withResponse({ environment, id, phishingToken });
  result.success = answer.success && id !== '';
  return result;
}

function readCode({ success, response }: IdentityAnswer): string {
  return success && ValueUtils.isObject(response) && typeof response.code === 'string' ? response.code : '';
}

/** Adds the account's personas to the user, and answers all that the user now has. */
function takePersonas(
  user: QVUserEntity | undefined,
  account: KXHttpResponseDTO<{ readonly personas: readonly QVPersonaEntity[] }>,
): QVServiceResponseDTO<AccountPersonas> {
  const result = new QVServiceResponseDTO<AccountPersonas>();
  ValueUtils.assignPropertyValues(account, result);
  if (account.success && user) {
    account.response?.personas.forEach((persona) => user.addPersona(persona));
    const { personas } = user;
    result.data = { personas, selectedPersona: user.getSelectedPersona(), numPersonas: personas.length };
  } else {
    result.data = { personas: [], selectedPersona: undefined, numPersonas: 0 };
  }
  return result;
}

/** Keeps the sessions with both back ends: every request takes its session from here, and a new one when it has ended. */
export class JWAuthenticationService extends KXObject {
  /** After so many failures in a row no further sign-in is tried until the user has signed out. */
  static readonly MAX_FAILED_AUTH_ATTEMPTS = 2;

  private brix = openAccess(AuthEnvironment.BRIX);
  private dwen = openAccess(AuthEnvironment.DWEN);

  constructor(private readonly authDao: JWAuthenticationDAO) {
    super();
  }

  getBrixSession(): JWSessionEntity {
    const { session } = this.brix;
    if (session.hostname === '') {
      const { hostname, protocol } = this.getBrixShard();
      Object.assign(session, { hostname, protocol });
    }
    return session;
  }

  getDWENSession(): JWSessionEntity {
    const { session } = this.dwen;
    if (session.hostname === '') {
      const configuration = getAppMain().getConfigRepository();
      session.hostname = configuration.getConfigString(KXConfigurationRepository.KEY_DEFAULT_JW_SERVICE_URL);
      session.protocol = configuration.getConfigString(KXConfigurationRepository.KEY_DEFAULT_JW_SERVICE_PROTOCOL);
    }
    return session;
  }

  getBrixShard(): JWServerShardDTO {
    return this.authDao.getServerShard();
  }

  /** Signs in; whoever asks while a sign-in is under way shares its outcome. */
  authenticate(environment: AuthEnvironment): KXObservable<[SignInAnswer]> {
    const access = this.getAccess(environment);
    const refusal = this.findRefusal(access);
    if (refusal !== undefined) {
      if (access === this.dwen) services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, false);
      return new KXObservable<[SignInAnswer]>().notify(failSignIn(environment, refusal));
    }
    if (access.session.state !== AuthenticationState.AUTHENTICATING) {
      access.session.state = AuthenticationState.AUTHENTICATING;
      access.session.locale = services.Localization.locale;
      if (access === this.dwen) void this.signInToSeason(access);
      else void this.signInToGame(access);
    }
    return access.signIns;
  }

  unauthenticate(environment: AuthEnvironment): KXObservable<[SignOutAnswer]> {
    const access = this.getAccess(environment);
    const signOut =
      access === this.dwen
        ? this.authDao.unauthenticateDWEN(access.session)
        : this.authDao.unauthenticateBRIX(access.session);
    return carryOut(createAnswer({ environment }), async (answer) => {
      takeOver(answer, await resultOf(signOut));
      access.failedAttempts = 0;
    });
  }

  resetAuthAttempts(environment: AuthEnvironment): void {
    this.getAccess(environment).failedAttempts = 0;
  }

  /** Opens new sessions: for another persona of the user, or for nobody yet. What was asked in the former ones is over. */
  reset(user?: QVUserEntity): void {
    this.brix = openAccess(AuthEnvironment.BRIX);
    this.dwen = openAccess(AuthEnvironment.DWEN);
    for (const { session } of [this.brix, this.dwen]) session.user = user;
  }

  /** Asks the identity platform for a one-time code that opens the account's data on the shard. */
  requestAccessCode(shard: JWServerShardDTO): KXObservable<[IdentityAnswer]> {
    return this.requestCode(shard.id);
  }

  /** Reads the account's personas into the signed-in user. */
  requestPersonas(): ServiceResult<AccountPersonas> {
    return deliver(this.loadPersonas());
  }

  /** Reads what the season's back end knows of the user. A failure switches that back end's features off. */
  requestDWENUser(): KXObservable<[JWServiceResponseDTO<SeasonUserRecord>]> {
    return carryOut(new JWServiceResponseDTO<SeasonUserRecord>(), async (result) => {
      if (!services.Configuration.checkFeatureEnabled(META_DWEN_ENABLED)) return takeOver(result, seasonOff);
      const answer = await resultOf(accessobjects.JWUser.getUserInfo());
      takeOver(result, answer);
      if (answer.success) result.data = answer.response;
      else this.closeSeason(answer);
    });
  }

  private async loadPersonas(): Promise<QVServiceResponseDTO<AccountPersonas>> {
    const session = this.getBrixSession();
    const shard = this.getBrixShard();
    const grant = await resultOf(this.requestAccessCode(shard));
    if (!grant.success && isInTrouble(grant.status))
      return takePersonas(undefined, createAnswer({ personas: [] }, grant));
    return takePersonas(session.user, await resultOf(accessobjects.User.getPersonas(shard, readCode(grant))));
  }

  private getAccess(environment: AuthEnvironment): Access {
    return environment === AuthEnvironment.DWEN ? this.dwen : this.brix;
  }

  private findRefusal(access: Access): HttpStatusCode | undefined {
    if (access.failedAttempts >= JWAuthenticationService.MAX_FAILED_AUTH_ATTEMPTS) return HttpStatusCode.RATE_LIMIT;
    return access === this.dwen && !plugins.identity?.getAccessToken() ? HttpStatusCode.BAD_REQUEST : undefined;
  }

  private requestCode(sequence: string): KXObservable<[IdentityAnswer]> {
    const codes = new KXObservable<[IdentityAnswer]>();
    const settle = (answer: IdentityAnswer) => {
      if (!answer.success || readCode(answer)) {
        codes.notify(answer);
        return;
      }
      // A record without a code is a refusal. With anything else, something on the way has answered, as a hotspot does.
      const status = ValueUtils.isObject(answer.response) ? HttpStatusCode.UNAUTHORIZED : HttpStatusCode.UNKNOWN;
      codes.notify({ success: false, status, response: undefined });
    };
    const clientId = getAppMain().getConfigRepository().getConfigString(KXConfigurationRepository.KEY_BRIX_CLIENT_ID);
    if (plugins.identity) plugins.identity.token2code(clientId, sequence, settle, settle);
    else settle({ success: false, status: HttpStatusCode.UNAUTHORIZED, response: undefined });
    return codes;
  }

  private async signInToGame(access: Access): Promise<void> {
    const answer = await resultOf(this.requestCode(GAME_SIGN_IN));
    if (access !== this.brix) return; // the user has signed out meanwhile
    if (answer.success) await this.signInWithCode(access, readCode(answer));
    else this.finish(access, failSignIn(access.session.environment, answer.status)); // it counts only when the back end was asked
  }

  private async signInWithCode(access: Access, code: string): Promise<void> {
    const session = this.getBrixSession();
    const sandboxId = session.user?.getSelectedPersona()?.isXbox
      ? getAppMain().getConfigRepository().getConfigString(KXConfigurationRepository.KEY_MS_SANDBOX_ID)
      : undefined;
    const answer = await resultOf(this.authDao.authenticateBRIX(session, code, sandboxId));
    if (access !== this.brix) return;
    const signIn = describeSignIn(session.environment, answer);
    if (signIn.success) this.startGameSession(signIn);
    else if (signIn.status !== HttpStatusCode.UNKNOWN) access.failedAttempts += 1; // a lost answer refuses nothing
    this.finish(access, signIn);
  }

  private startGameSession({ response }: SignInAnswer): void {
    services.Metrics.startSession();
    if (response?.phishingToken) {
      services.UserSettings.setUserItem(UserSettingsKey.SECURITY_TOKEN_QV, response.phishingToken);
    }
  }

  private async signInToSeason(access: Access): Promise<void> {
    const session = this.getDWENSession();
    const accessToken = plugins.identity?.getAccessToken() ?? '';
    const answer = await resultOf(this.authDao.authenticateDWEN(session, accessToken));
    if (access !== this.dwen) return; // the user has signed out meanwhile
    const signIn = describeSignIn(session.environment, answer);
    if (signIn.success) services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, true);
    else if (signIn.error?.code && signIn.error.code !== DwenErrorCode.LOGGED_IN_ON_CONSOLE) access.failedAttempts += 1;
    this.finish(access, signIn);
  }

  /** Takes the outcome of a sign-in into the session and tells all who wait for it. */
  private finish(access: Access, signIn: SignInAnswer): void {
    const { session, signIns } = access;
    session.error = signIn.error;
    if (signIn.success) {
      session.id = signIn.response?.id ?? '';
      session.isEnding = false;
      session.state = AuthenticationState.AUTHENTICATED;
      session.statusCode = HttpStatusCode.OK;
      access.failedAttempts = 0;
    } else {
      session.state = AuthenticationState.UNAUTHENTICATED;
      session.statusCode = signIn.status;
    }
    signIns.notify(signIn);
  }

  private closeSeason({ status, error }: KXHttpResponseDTO): void {
    const { session } = this.dwen;
    session.statusCode = status;
    session.error = error;
    services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, false);
  }
}
