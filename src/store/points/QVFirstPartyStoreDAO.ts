import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { QVHttpRequest } from '../../backend/requests/QVHttpRequest.ts';
import type { QVBrixRequestQueueService } from '../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import { getAppMain } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';
import type { MTXTransaction } from './MTXTransaction.ts';

export interface EntitlementAnswer {
  /** Whether points were credited. */
  readonly entitlementAwarded: boolean;
}

/** Tells the game-mode back end of points that were paid for elsewhere, so that it credits them. */
export class QVFirstPartyStoreDAO extends KXObject {
  constructor(
    private readonly authDelegate: JWAuthenticationService,
    private readonly requestQueue: QVBrixRequestQueueService,
  ) {
    super();
  }

  /** Has a purchase in the mobile store verified; the answer's status tells the outcome. */
  verifyAndRecordPurchase(transaction: MTXTransaction): QVHttpRequest {
    const { kxDeviceId, androidId, anonymousQuellinId } = transaction;
    const persona = services.User.getPersona();
    return this.put({
      androidReceipt: {
        clientApiVersion: '2.0.0',
        currency: transaction.currency,
        didMap: JSON.stringify({ kxDeviceId, androidId, aut: '' }),
        hwId: transaction.hwId,
        itemSellId: transaction.itemSellId,
        masterSellId: transaction.masterSellId,
        pidMap: JSON.stringify({ persona: persona ? String(persona.id) : '', anonymous: anonymousQuellinId }),
        price: transaction.price,
        receipt: JSON.stringify(transaction.receipt),
        restore: transaction.restore,
        schemaVer: '2',
        signature: transaction.signature,
        quellinUid: transaction.quellinUid,
        transactionDate: transaction.timestamp,
      },
    });
  }

  /** Has points credited that were bought in a console's store, whose code proves it, or on the web. */
  consumeEntitlements(authCode?: string): QVHttpRequest<EntitlementAnswer> {
    return this.put<EntitlementAnswer>(authCode ? { authToken: authCode, redirectUri: this.getRedirectUri() } : {});
  }

  private put<Content>(body: object): QVHttpRequest<Content> {
    const request = new QVHttpRequest<Content>(this.authDelegate);
    request.setPath(`/qv/v4/game/${GAME_NAME}/store/transaction`);
    request.setRequestType(HttpRequestMethod.PUT);
    request.setRequestBody(body);
    return this.requestQueue.send(request);
  }

  private getRedirectUri(): string | undefined {
    const persona = services.User.getPersona();
    const configuration = getAppMain().getConfigRepository();
    if (persona?.isPlaystation) return configuration.getConfigString(KXConfigurationRepository.KEY_PSN_REDIRECT_URI);
    if (persona?.isXbox) return configuration.getConfigString(KXConfigurationRepository.KEY_MS_REDIRECT_URI);
    return undefined;
  }
}
