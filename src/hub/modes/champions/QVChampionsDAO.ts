/*
 * Loads the champions event, asks whether rewards wait and claims them; the three share their
 * state through the repository. The hub comes from there while it is fresh, otherwise the answer
 * goes through the event factory into store(), which also sets how long it counts. A claim marks
 * the event as expired, so the next call for the hub asks the back end again.
 */
import type { QVConfigurationDAO } from '../../../backend/configuration/QVConfigurationDAO.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../../../backend/requests/HttpRequestMethod.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { QVBrixRequestQueueService } from '../../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../../backend/session/JWAuthenticationService.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import { QVGameDAO } from '../../../backend/requests/QVGameDAO.ts';
import {
  answerAtOnce,
  answerFromCache,
  createAnswer,
  switchedOff,
  type Load,
} from '../../../backend/requests/results.ts';
import { QVRewardFactory, type PrizeRecord } from '../../../items/rewards/QVRewardFactory.ts';
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';
import { factories } from '../../../registries.ts';
import type { ChampionsEventRecord, QVChampionsEventEntity } from './QVChampionsEventEntity.ts';
import { QVChampionsEventEntityFactory } from './QVChampionsEventEntityFactory.ts';
import type { QVChampionsEventRepository } from './QVChampionsEventRepository.ts';

export interface ChampionsHub {
  /**
   * Undefined when the feature is switched off or the answer had no body.
   */
  readonly event: QVChampionsEventEntity | undefined;
}

/** One set with everything that was granted, or none. */
export interface ChampionsClaim {
  readonly rewards: readonly QVRewardSetEntity[];
}

const { CHAMPIONS_ENABLED } = QVServerSettingsRepository.KEY;

/** Asks for the champions event and claims its prizes. */
export class QVChampionsDAO extends QVGameDAO {
  private readonly rewardFactory = new QVRewardFactory(factories.Item);
  /**
   * Fields are set in the order of their declaration, so the reward factory has to stand above
   * this one.
   */
  private readonly eventFactory = new QVChampionsEventEntityFactory(this.rewardFactory);

  constructor(
    authDelegate: JWAuthenticationService,
    requestDelegate: QVBrixRequestQueueService,
    private readonly configurationDAO: QVConfigurationDAO,
    private readonly repository: QVChampionsEventRepository,
  ) {
    super(authDelegate, requestDelegate);
  }

  /** The event stays at hand until its current stage ends. */
  getChampsHub(): Load<ChampionsHub> {
    // Checked before the cache, so that an event still at hand is no longer given out once the
    // feature is off.
    if (!this.configurationDAO.isFeatureEnabled(CHAMPIONS_ENABLED))
      return answerAtOnce(createAnswer<ChampionsHub>({ event: undefined }, switchedOff));
    const freshEvent = this.repository.getFreshEvent();
    if (freshEvent) return answerFromCache<ChampionsHub>({ event: freshEvent });

    const request = { path: '/champs2/user/hub', feature: CHAMPIONS_ENABLED };
    return this._ask<ChampionsEventRecord, ChampionsHub>(request, (body) => {
      const event = body && this.eventFactory.createChampionsEvent(body);
      if (event) this.store(event);
      return { event };
    });
  }

  /** The back end has no such page for a user for whom nothing waits. */
  checkOutstandingRewards(): Load<{ readonly hasOutstandingRewards: boolean }> {
    return this._ask({ path: '/champs2/user/rewards' }, (_, { success, status }) => {
      // Success itself is the answer; the body isn't looked at. A 404 clears the flag, while
      // another failure, such as a 503, leaves it as it was, though the caller gets false then
      // too.
      if (success || status === HttpStatusCode.NOT_FOUND) this.repository.hasUnclaimedRewards = success;
      return { hasOutstandingRewards: success };
    });
  }

  claimRewards(): Load<ChampionsClaim> {
    const request = { path: '/champs2/user/prize', method: HttpRequestMethod.POST };
    return this._ask<{ grantedAwards?: readonly PrizeRecord[] }, ChampionsClaim>(request, (body) => {
      const awards = readList(body?.grantedAwards);
      // Comes before the check for an empty list, so the event is asked for again even when
      // nothing was granted.
      this.repository.setDirty();
      if (awards.length === 0) return { rewards: [] };
      // Reached only when something was granted; an answer without awards leaves the flag alone.
      this.repository.hasUnclaimedRewards = false;
      const rewards = awards.map((award) => this.rewardFactory.createRewardFromRewardData(award));
      // All awards go into one set: three awards give a list with a single set.
      return { rewards: [this.rewardFactory.createRewardSetFromRewards(rewards)] };
    });
  }

  reset(): void {
    this.repository.reset();
  }

  private store(event: QVChampionsEventEntity): void {
    const now = Date.now();
    const endTime = event.getCurrentStage()?.endTime ?? 0;
    // Stage times count in seconds, the clock in milliseconds. Without a current stage the end is
    // 0, which makes the time left negative.
    const timeLeft = endTime - Math.floor(now / MS_PER_SECOND);
    this.repository.setEvent(event);
    // Undefined makes the repository take its longest lifetime, 600 seconds, where zero or less
    // would give the shortest, 30. With 120 seconds left the event is kept for 120, with 5 left
    // for 30, and with a day left for 600.
    this.repository.setCacheTimestamp(now, timeLeft > 0 ? timeLeft : undefined);
  }
}
