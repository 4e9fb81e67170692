/*
 * Fetches the rivals event and the weekly reward sets, and claims one of the sets. The event is
 * kept in the repository that is passed in, the sets in a table of this object's own, and both are
 * looked at before a request goes out. A claim makes both stale, since it changes what the back
 * end would answer; reset drops both as well.
 */
import type { QVConfigurationDAO } from '../../../backend/configuration/QVConfigurationDAO.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../../../backend/requests/HttpRequestMethod.ts';
import type { QVBrixRequestQueueService } from '../../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../../backend/session/JWAuthenticationService.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import { QVGameDAO } from '../../../backend/requests/QVGameDAO.ts';
import {
  answerAtOnce,
  answerFromCache,
  createAnswer,
  done,
  switchedOff,
  type Load,
} from '../../../backend/requests/results.ts';
import { QVRewardFactory, type PrizeRecord } from '../../../items/rewards/QVRewardFactory.ts';
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { factories } from '../../../registries.ts';
import { QVRivalRewardsRepository } from './QVRivalRewardsRepository.ts';
import type { QVRivalsEventEntity, RivalsEventRecord } from './QVRivalsEventEntity.ts';
import { QVRivalsEventEntityFactory } from './QVRivalsEventEntityFactory.ts';
import type { QVRivalsEventRepository } from './QVRivalsEventRepository.ts';

export interface RivalsHub {
  readonly event: QVRivalsEventEntity | undefined;
}

/** The sets from which the user may choose, each with the id by which it is claimed. */
export interface WeeklyRivalsRewards {
  readonly unclaimedRewards: readonly QVRewardSetEntity[];
}

export interface RivalsClaim {
  readonly rewards: readonly QVRewardVO[];
}

interface WeeklyPrizesAnswer {
  readonly prizes?: {
    readonly prizeTiers?: readonly {
      readonly categoryAwardsList?: readonly {
        readonly categoryId: number;
        readonly awards?: readonly PrizeRecord[];
      }[];
    }[];
  };
}

const { RIVALS_ENABLED } = QVServerSettingsRepository.KEY;

/** Asks for the rivals event and claims its weekly prizes. */
export class QVRivalsDAO extends QVGameDAO {
  private readonly rewardFactory = new QVRewardFactory(factories.Item);
  private readonly eventFactory = new QVRivalsEventEntityFactory(this.rewardFactory);
  /**
   * Not readonly, because forgetWeeklyRewards puts a new table in its place.
   */
  private weeklyRewards = new QVRivalRewardsRepository();

  constructor(
    authDelegate: JWAuthenticationService,
    requestDelegate: QVBrixRequestQueueService,
    private readonly configurationDAO: QVConfigurationDAO,
    private readonly repository: QVRivalsEventRepository,
  ) {
    super(authDelegate, requestDelegate);
  }

  getEvent(): Load<RivalsHub> {
    // Checked before the stored event, so that a mode that is switched off doesn't go on answering
    // from the cache.
    if (!this.configurationDAO.isFeatureEnabled(RIVALS_ENABLED))
      return answerAtOnce(createAnswer<RivalsHub>({ event: undefined }, switchedOff));
    const freshEvent = this.repository.getFreshEvent();
    if (freshEvent) return answerFromCache<RivalsHub>({ event: freshEvent });

    return this._ask<RivalsEventRecord, RivalsHub>({ path: '/rivals/v2/user/hub' }, (body) => {
      // An answer without a body gives no event and leaves the stored one as it is.
      const event = body && this.eventFactory.createRivalsEventEntity(body);
      if (event) {
        this.repository.setEvent(event);
        // The seconds left of the season go along with the time of arrival: with its end at 400
        // and the clock at 150.4, that is 250.
        this.repository.setCacheTimestamp(Date.now(), event.getSeasonTimeRemaining());
      }
      return { event };
    });
  }

  getWeeklyPrizeDetails(): Load<WeeklyRivalsRewards> {
    // Kept in a local, as the callback below may run after a claim or a reset. It then fills the
    // table that was in use when the request went out, and old sets don't get into the new one.
    const { weeklyRewards } = this;
    // An empty table doesn't count as an answer, so after a reply without tiers the next call asks
    // again.
    if (!weeklyRewards.isEmpty() && !weeklyRewards.isCacheExpired()) {
      return answerAtOnce(createAnswer<WeeklyRivalsRewards>({ unclaimedRewards: weeklyRewards.values() }, done));
    }
    const request = { path: '/rivals/v2/weekly/user/prizeDetails' };
    return this._ask<WeeklyPrizesAnswer, WeeklyRivalsRewards>(request, (body, { maxAge, success }) => {
      const tiers = readList(body?.prizes?.prizeTiers);
      if (tiers.length === 0) {
        // A failed request can come without tiers too. Lowering the flag then would hide a reward
        // that still waits.
        if (success) this.repository.setUnclaimedRewards(false); // they were claimed on a console
        return { unclaimedRewards: [] };
      }
      // The sets of the tiers are put into one list: two tiers with three categories each give six
      // sets. They are made from categoryId, whereas the sets shown with the stages are made from
      // awardSetId.
      const unclaimedRewards = tiers
        .flatMap(({ categoryAwardsList }) => readList(categoryAwardsList))
        .map(({ categoryId, awards = [] }) => this.rewardFactory.createRewardSetFromRivalsData({ categoryId, awards }));
      weeklyRewards.setWeeklyRewards(unclaimedRewards);
      // A maxAge of 0 is passed on as undefined, as if none had been given.
      weeklyRewards.setCacheTimestamp(Date.now(), maxAge || undefined);
      return { unclaimedRewards };
    });
  }

  /** Claims one of the weekly reward sets. The others go with it. */
  claimById(id: number): Load<RivalsClaim> {
    const request = { path: `/rivals/v2/weekly/reward/${id}`, method: HttpRequestMethod.PUT };
    return this._ask<{ awardedPrizes?: readonly PrizeRecord[] }, RivalsClaim>(request, (body) => {
      // Comes before the look at the prizes: even an answer without them may mean that the claim
      // went through, so the stored event and sets are no longer relied on.
      this.repository.setDirty();
      this.forgetWeeklyRewards();
      // Without a list nothing proves the claim, and the flags below stay as they are. An empty
      // list does pass and marks the prize as claimed.
      if (!Array.isArray(body?.awardedPrizes)) return { rewards: [] };
      // The event and the repository each have a flag of their own for the waiting prize, so both
      // are lowered.
      this.repository.getEvent()?.setWeeklyPrizeClaimed();
      this.repository.hasUnclaimedRewards = false;
      return {
        rewards: readList(body.awardedPrizes).map((award) => this.rewardFactory.createRewardFromRewardData(award)),
      };
    });
  }

  reset(): void {
    this.repository.reset();
    this.forgetWeeklyRewards();
  }

  /** What is still to be answered belongs to the old table and goes with it. */
  private forgetWeeklyRewards(): void {
    this.weeklyRewards = new QVRivalRewardsRepository();
  }
}
