import type { Load } from '../../backend/configuration/QVConfigurationDAO.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { QVHttpRequest } from '../../backend/requests/QVHttpRequest.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import {
  QVObjectivesUpdateFactory,
  type ObjectivesUpdateRecord,
} from '../../objectives/data/QVObjectivesUpdateFactory.ts';
import { services } from '../../registries.ts';
import type { ModifiedTier, QVMyStadiumEntity, StadiumSave } from './QVMyStadiumEntity.ts';
import { QVMyStadiumEntityFactory, type StadiumRecord } from './QVMyStadiumEntityFactory.ts';

/** Reads the club's stadium, and writes what has changed in it. */
export class QVMyStadiumDAO extends KXObject {
  private readonly stadiumFactory = new QVMyStadiumEntityFactory(this);
  private readonly objectivesUpdateFactory = new QVObjectivesUpdateFactory();

  constructor(private readonly authDelegate: JWAuthenticationService) {
    super();
  }

  getStadium(): Load<{ stadium: QVMyStadiumEntity | undefined }> {
    const { user } = this.authDelegate.getBrixSession();
    return services.QVBrixRequestQueue.send(this.createRequest<StadiumRecord>()).convert((body) => ({
      stadium: body && this.stadiumFactory.createStadium(body, user),
    }));
  }

  saveStadium(tiers: readonly ModifiedTier[]): StadiumSave {
    const request = this.createRequest<{ dynamicObjectivesUpdates?: ObjectivesUpdateRecord }>();
    request.setRequestType(HttpRequestMethod.POST);
    request.setRequestBody({
      tiers: tiers.map(({ id, slots }) => ({
        tier: id,
        slots: slots.map(({ id: slotId, item }) => ({ slotId, itemId: item.isValid() ? item.id : null })),
      })),
    });
    return services.QVBrixRequestQueue.send(request).convert((body) => ({
      objectiveUpdates:
        body?.dynamicObjectivesUpdates &&
        this.objectivesUpdateFactory.createObjectivesUpdate(body.dynamicObjectivesUpdates),
    }));
  }

  private createRequest<Content>(): QVHttpRequest<Content> {
    const request = new QVHttpRequest<Content>(this.authDelegate);
    request.setPath(`/qv/game/${GAME_NAME}/stadium`);
    return request;
  }
}
