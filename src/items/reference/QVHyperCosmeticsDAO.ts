/*
 * Requests the cosmetics file and turns its body into records. The caller gets the converted load
 * back at once and observes it for the answer; nothing is stored here.
 */
import { KXHttpRequest } from '../../backend/requests/KXHttpRequest.ts';
import type { Load } from '../../backend/requests/results.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { AssetLocationUtils } from '../AssetLocationUtils.ts';
import { makeRecords } from './makeRecords.ts';
import { QVHyperCosmeticDTO, type HyperCosmeticRecord } from './QVHyperCosmeticDTO.ts';

export interface HyperCosmetics {
  cosmetics: QVHyperCosmeticDTO[];
}

/** Loads the cosmetics file from the content host. */
export class QVHyperCosmeticsDAO extends KXObject {
  getHyperCosmeticConfig(): Load<HyperCosmetics> {
    const request = new KXHttpRequest<{ cosmeticDefinitions?: readonly HyperCosmeticRecord[] }>();
    request.setUrl(AssetLocationUtils.getHyperCosmeticFileUri());
    request.cache = false;
    request.send();
    // A missing body or list reaches `makeRecords` as undefined and ends as an empty list, which
    // the service takes as a reason not to fill its cache.
    return request.convert((file) => ({
      cosmetics: makeRecords(file?.cosmeticDefinitions, (record) => new QVHyperCosmeticDTO(record)),
    }));
  }
}
