import { getAppMain } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import { BROKERING_SKU, CLIENT_VERSION } from '../../core/constants/appConstants.ts';
import { AuthenticationState } from '../../core/constants/AuthenticationState.ts';
import { GameSku } from '../../core/constants/GameSku.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import { services } from '../../registries.ts';
import { KXConfigurationRepository } from '../configuration/KXConfigurationRepository.ts';
import { HttpRequestMethod } from '../requests/HttpRequestMethod.ts';
import { JWHttpRequest } from '../requests/JWHttpRequest.ts';
import { KXHttpRequest } from '../requests/KXHttpRequest.ts';
import type { KXHttpResponseDTO } from '../requests/KXHttpResponseDTO.ts';
import { QVHttpRequest } from '../requests/QVHttpRequest.ts';
import { answerAtOnce, createAnswer, done } from '../requests/results.ts';
import { JWServerShardDTO } from './JWServerShardDTO.ts';
import type { JWSessionEntity } from './JWSessionEntity.ts';

/** What a back end hands out when it has signed the user in; both are empty when it hasn't. */
export interface SessionGrant {
  readonly id: string;
  /** Sent along with the next sign-in, it tells the back end that it knows this device. */
  readonly phishingToken: string;
}

interface GrantRecord {
  readonly sid?: string;
  readonly phishingToken?: string;
}

type SignIn = KXObservable<[answer: KXHttpResponseDTO<SessionGrant>]>;
type SignOut = KXObservable<[answer: KXHttpResponseDTO]>;

const REDIRECT_URL = 'kernit:rest';

/** What both back ends want to know of whoever signs in; nothing without a persona. */
function describeUser({ user, locale }: JWSessionEntity): object | undefined {
  const persona = user?.getSelectedPersona();
  return (
    persona && {
      isReadOnly: false,
      sku: BROKERING_SKU,
      clientVersion: CLIENT_VERSION,
      locale: locale?.toKXMIRVString() ?? '',
      priorityLevel: 4,
      kernitPersonaId: persona.id,
      gameSku: VOQDataUtils.mapSkuToCurrentYear(persona.sku),
    }
  );
}

/** Signs in to both back ends and out of them. */
export class JWAuthenticationDAO extends KXObject {
  private shard?: JWServerShardDTO;

  getServerShard(): JWServerShardDTO {
    const configuration = getAppMain().getConfigRepository();
    this.shard ??= new JWServerShardDTO({
      id: 'shard5',
      skus: [GameSku.PC, GameSku.PS4, GameSku.PS5, GameSku.SPR, GameSku.STEAM, GameSku.SWI, GameSku.XBO, GameSku.XBX],
      hostname: configuration.getConfigString(KXConfigurationRepository.KEY_DEFAULT_VOQ_SERVICE_URL),
      protocol: configuration.getConfigString(KXConfigurationRepository.KEY_DEFAULT_VOQ_SERVICE_PROTOCOL),
    });
    return this.shard;
  }

  authenticateBRIX(session: JWSessionEntity, authCode: string, sandboxId?: string): SignIn {
    const request = new QVHttpRequest<GrantRecord>();
    request.setUrl(`${session.url}/qv/auth`);
    const phishingToken = services.UserSettings.getUserItem(UserSettingsKey.SECURITY_TOKEN_QV);
    if (phishingToken) request.setRequestHeader('X-QV-PHISHING-TOKEN', phishingToken);
    const user = describeUser(session);
    if (user) {
      const identification = { authCode, redirectUrl: REDIRECT_URL, tid: sandboxId || undefined };
      request.setRequestBody({ ...user, method: 'authcode', identification });
    }
    return this.signIn(request);
  }

  authenticateDWEN(session: JWSessionEntity, accessToken: string): SignIn {
    const request = new JWHttpRequest<GrantRecord>();
    request.setUrl(`${session.url}/jw/auth`);
    const user = describeUser(session);
    if (user) {
      request.setRequestHeader('Authorization', `Bearer ${accessToken}`);
      request.setRequestBody({ ...user, method: 'ACCESS_TOKEN', identification: { redirectUrl: REDIRECT_URL } });
    }
    return this.signIn(request);
  }

  unauthenticateBRIX(session: JWSessionEntity): SignOut {
    return this.signOut(session, new KXHttpRequest(), '/qv/auth');
  }

  unauthenticateDWEN(session: JWSessionEntity): SignOut {
    return this.signOut(session, new JWHttpRequest(), '/jw/auth');
  }

  private signIn(request: KXHttpRequest<GrantRecord>): SignIn {
    request.setRequestType(HttpRequestMethod.POST);
    request.cache = false;
    const signIn = request.convert((grant) => ({ id: grant?.sid ?? '', phishingToken: grant?.phishingToken ?? '' }));
    request.send();
    return signIn;
  }

  private signOut(session: JWSessionEntity, request: KXHttpRequest, path: string): SignOut {
    if (session.state === AuthenticationState.UNAUTHENTICATED) {
      return answerAtOnce(createAnswer<unknown>(undefined, done));
    }
    request.setUrl(session.url + path);
    request.setRequestType(HttpRequestMethod.DELETE);
    request.cache = false;
    request.observe(this, (_, answer) => {
      request.unobserve(this);
      session.isEnding = answer.success;
      if (answer.success) session.state = AuthenticationState.UNAUTHENTICATED;
    });
    session.isEnding = true;
    request.send();
    return request;
  }
}
