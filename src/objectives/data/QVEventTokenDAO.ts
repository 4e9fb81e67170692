import type { Load } from '../../backend/configuration/QVConfigurationDAO.ts';
import { QVHttpRequest } from '../../backend/requests/QVHttpRequest.ts';
import type { QVBrixRequestQueueService } from '../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { QVEventTokenEntity, type EventTokenRecord } from './QVEventTokenEntity.ts';

/** Reads which event tokens there are. */
export class QVEventTokenDAO extends KXObject {
  constructor(
    private readonly authDelegate: JWAuthenticationService,
    private readonly requestQueue: QVBrixRequestQueueService,
  ) {
    super();
  }

  getDefinitions(): Load<{ definitions: QVEventTokenEntity[] }> {
    const request = new QVHttpRequest<readonly EventTokenRecord[]>(this.authDelegate);
    request.setPath(`/qv/game/${GAME_NAME}/eventtoken/definitions`);
    return this.requestQueue.send(request).convert((body) => ({
      definitions: Array.isArray(body) ? body.map((record: EventTokenRecord) => new QVEventTokenEntity(record)) : [],
    }));
  }
}
