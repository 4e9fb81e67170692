import type { Load } from '../backend/configuration/QVConfigurationDAO.ts';
import { HttpRequestMethod } from '../backend/requests/HttpRequestMethod.ts';
import { QVHttpRequest } from '../backend/requests/QVHttpRequest.ts';
import type { JWAuthenticationService } from '../backend/session/JWAuthenticationService.ts';
import { KXObject } from '../core/base/KXObject.ts';
import { GAME_NAME } from '../core/constants/appConstants.ts';
import { services } from '../registries.ts';
import type { QVPlayerHealthEntity } from './QVPlayerHealthEntity.ts';
import { QVPlayerHealthEntityFactory, type PlayStatsAnswer } from './QVPlayerHealthEntityFactory.ts';

/** Reads and writes the weekly counts of play and spending. */
export class QVPlayerHealthDAO extends KXObject {
  private readonly entityFactory = new QVPlayerHealthEntityFactory();

  constructor(private readonly authDelegate: JWAuthenticationService) {
    super();
  }

  read(): Load<{ playerHealth: QVPlayerHealthEntity | undefined }> {
    return services.QVBrixRequestQueue.send(this.createRequest<PlayStatsAnswer>()).convert((body) => ({
      playerHealth: body && this.entityFactory.createPlayTimeEntity(body),
    }));
  }

  /**
   * Adds the seconds to a play time, sets the limit of any other count, or, with the id "userOptIn", tells whether play
   * time may be counted.
   */
  write(id: string, value: number): Load {
    const request = this.createRequest();
    request.setRequestType(HttpRequestMethod.PUT);
    request.setRequestBody([{ id, value }]);
    return services.QVBrixRequestQueue.send(request);
  }

  private createRequest<Content = unknown>(): QVHttpRequest<Content> {
    const request = new QVHttpRequest<Content>(this.authDelegate);
    request.setPath(`/qv/game/${GAME_NAME}/playStats`);
    return request;
  }
}
