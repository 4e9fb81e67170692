/*
 * Sends the two kinds of request by which paid points get credited. A receipt of the mobile store
 * travels as a detailed body, a purchase made elsewhere as a short proof or an empty object. Both
 * go through one private method, so they share address, HTTP method and answer type and differ in
 * body and in the feature they depend on. The class keeps no state: the persona and the redirect
 * address are looked up at each call.
 */
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import type { Load } from '../../backend/requests/results.ts';
import { getAppMain, isWeb } from '../../core/appMain.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';
import type { MTXTransaction } from './MTXTransaction.ts';

export interface EntitlementAnswer {
  /** Whether points were credited. */
  readonly entitlementAwarded: boolean;
}

const { COMMERCE_ENABLED, MTX_ENABLED } = QVServerSettingsRepository.KEY;

/** Tells the game-mode back end of points that were paid for elsewhere, so that it credits them. */
export class QVFirstPartyStoreDAO extends QVGameDAO {
  /** Has a purchase in the mobile store verified; the answer's status tells the outcome. */
  verifyAndRecordPurchase(transaction: MTXTransaction): Load<EntitlementAnswer | undefined> {
    const { kxDeviceId, androidId, anonymousQuellinId } = transaction;
    // The persona comes from the session, not from the transaction, so the caller must first make
    // sure that the buyer is signed in. QVMTXService does that by comparing it with the persona
    // noted on the receipt. With nobody signed in the map carries an empty string.
    const persona = services.User.getPersona();
    return this.put(COMMERCE_ENABLED, {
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
  consumeEntitlements(authCode?: string): Load<EntitlementAnswer | undefined> {
    // An empty code counts as none. The redirect address depends on the selected persona and is
    // undefined for one that belongs to neither console.
    const proof = authCode ? { authToken: authCode, redirectUri: this.getRedirectUri() } : {};
    return this.put(isWeb() ? MTX_ENABLED : COMMERCE_ENABLED, proof);
  }

  private put(feature: string, body: object): Load<EntitlementAnswer | undefined> {
    const root = `/qv/v4/game/${GAME_NAME}`;
    const request = { root, path: '/store/transaction', method: HttpRequestMethod.PUT, body, feature };
    return this._ask<EntitlementAnswer, EntitlementAnswer | undefined>(request, (answer) => answer);
  }

  private getRedirectUri(): string | undefined {
    const persona = services.User.getPersona();
    const configuration = getAppMain().getConfigRepository();
    if (persona?.isPlaystation) return configuration.getConfigString(KXConfigurationRepository.KEY_PSN_REDIRECT_URI);
    if (persona?.isXbox) return configuration.getConfigString(KXConfigurationRepository.KEY_MS_REDIRECT_URI);
    return undefined;
  }
}
