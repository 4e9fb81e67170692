/*
 * Loads the event and claims its prizes, with the repository as the state that both share. A
 * stored event is used again while it is fresh and has enough tiers for the request; otherwise a
 * new one is fetched, built by the factory and stored until its end. A claim marks the repository
 * as dirty, because the stored event dates from before it. Event tiers and granted prizes get
 * their rewards from the same reward factory.
 */
import { HttpRequestMethod } from '../../../backend/requests/HttpRequestMethod.ts';
import type { QVBrixRequestQueueService } from '../../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../../backend/session/JWAuthenticationService.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import { QVGameDAO } from '../../../backend/requests/QVGameDAO.ts';
import { answerFromCache, type Load } from '../../../backend/requests/results.ts';
import { QVRewardFactory, type PrizeRecord } from '../../../items/rewards/QVRewardFactory.ts';
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';
import { factories } from '../../../registries.ts';
import { QVVorthalEntityFactory } from './QVVorthalEntityFactory.ts';
import type { QVVorthalEventEntity, VorthalEventRecord } from './QVVorthalEventEntity.ts';
import type { QVVorthalEventRepository } from './QVVorthalEventRepository.ts';

export interface VorthalHub {
  readonly event: QVVorthalEventEntity | undefined;
}

export interface VorthalClaim {
  /** Whether no prize is left that the back end failed to grant. */
  readonly allClaimed: boolean;
  /** One set with everything that was granted, or none. */
  readonly rewards: readonly QVRewardSetEntity[];
}

interface ClaimAnswer {
  readonly awardedPrizes?: readonly { readonly awards?: readonly PrizeRecord[] }[];
  /**
   * Only the length is read, so the entries can have any form.
   */
  readonly prizesInError?: readonly unknown[];
}

/** Asks for the event of the offline squad matches and claims its prizes. */
export class QVVorthalDAO extends QVGameDAO {
  private readonly rewardFactory = new QVRewardFactory(factories.Item);
  private readonly eventFactory = new QVVorthalEntityFactory(this.rewardFactory);

  constructor(
    authDelegate: JWAuthenticationService,
    requestDelegate: QVBrixRequestQueueService,
    private readonly repository: QVVorthalEventRepository,
  ) {
    super(authDelegate, requestDelegate);
  }

  /** The event, or a reduced one with no more than the user's own tier. */
  getHub(isReduced: boolean): Load<VorthalHub> {
    const freshEvent = this.repository.getFreshEvent();
    // An event with one tier or none is taken for a reduced one. It does for a reduced request,
    // but a full request goes to the back end again. A full event serves both.
    if (freshEvent && (isReduced || freshEvent.prizeTiers.length > 1))
      return answerFromCache<VorthalHub>({ event: freshEvent });

    const request = { path: '/vrtm/user/hub', query: isReduced ? { scope: 'mini' } : undefined };
    return this._ask<VorthalEventRecord, VorthalHub>(request, (body) => {
      // Without a body there is no event, and the repository keeps what it has.
      const event = body && this.eventFactory.createVorthalEventEntity(body);
      if (event) {
        const now = Date.now();
        this.repository.setEvent(event);
        // The lifetime is the number of seconds until the event ends. With an end at 1000 and the
        // clock at 990,500 ms it is 1000 - 990 = 10.
        this.repository.setCacheTimestamp(now, event.endTime - Math.floor(now / MS_PER_SECOND));
      }
      return { event };
    });
  }

  claimRewards(): Load<VorthalClaim> {
    const request = { path: '/vrtm/user/prize', method: HttpRequestMethod.POST };
    return this._ask<ClaimAnswer, VorthalClaim>(request, (body) => {
      const prizes = readList(body?.awardedPrizes);
      const allClaimed = readList(body?.prizesInError).length === 0;
      // This stands before the early return so that it also happens when nothing was granted.
      this.repository.setDirty();
      // The caller gets an empty list here rather than a set without rewards.
      if (prizes.length === 0) return { allClaimed, rewards: [] };
      this.repository.hasUnclaimedRewards = !allClaimed;
      // The awards of all prizes are put into one list, so two prizes with two awards and one
      // award give a single set of three rewards.
      const rewards = prizes
        .flatMap(({ awards }) => readList(awards))
        .map((award) => this.rewardFactory.createRewardFromRewardData(award));
      return { allClaimed, rewards: [this.rewardFactory.createRewardSetFromRewards(rewards)] };
    });
  }

  reset(): void {
    this.repository.reset();
  }
}
