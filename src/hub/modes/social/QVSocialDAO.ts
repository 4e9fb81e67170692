/*
 * Answers with the list of social events, from the repository while that is fresh and otherwise
 * from the back end. A new answer goes record by record through the factory and then into the
 * repository together with the time, so that the next call can do without a request. The
 * repository alone decides when its list is too old.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import type { QVBrixRequestQueueService } from '../../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../../backend/session/JWAuthenticationService.ts';
import { QVGameDAO } from '../../../backend/requests/QVGameDAO.ts';
import { answerFromCache, type Load } from '../../../backend/requests/results.ts';
import type { QVSocialEventEntity, SocialEventRecord } from './QVSocialEventEntity.ts';
import { QVSocialEventEntityFactory } from './QVSocialEventEntityFactory.ts';
import type { QVSocialEventRepository } from './QVSocialEventRepository.ts';

export interface SocialHub {
  readonly eventList: readonly QVSocialEventEntity[] | undefined;
}

/** Asks for the events of the social mode. */
export class QVSocialDAO extends QVGameDAO {
  private readonly eventFactory = new QVSocialEventEntityFactory();

  constructor(
    authDelegate: JWAuthenticationService,
    requestDelegate: QVBrixRequestQueueService,
    private readonly repository: QVSocialEventRepository,
  ) {
    super(authDelegate, requestDelegate);
  }

  getSocialHub(): Load<SocialHub> {
    // Only the age counts here, not the content, so an empty list is answered from the cache too.
    if (!this.repository.isCacheExpired())
      return answerFromCache<SocialHub>({ eventList: this.repository.getEvents() });
    const request = { path: '/social/hub', feature: QVServerSettingsRepository.KEY.SOCIAL_MODE };
    return this._ask<{ eventList?: readonly SocialEventRecord[] }, SocialHub>(request, (body) => {
      const eventList = body?.eventList?.map((record) => this.eventFactory.createSocialEvent(record));
      // An empty array is truthy and gets stored. Only a missing list is passed over, which leaves
      // the former events and their timestamp untouched.
      if (eventList) {
        this.repository.setEvents(eventList);
        this.repository.setCacheTimestamp(Date.now());
      }
      return { eventList };
    });
  }

  reset(): void {
    this.repository.reset();
  }
}
