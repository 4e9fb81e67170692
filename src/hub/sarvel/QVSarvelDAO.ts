/*
 * Answers the home hub either from memory or with one request for all game modes. A new answer is
 * stored in the hub's repository and its flags in those of the three modes, which later lower them
 * on their own. An answer from memory therefore mixes the stored hub data with the modes' present
 * flags. `setDirty` and `reset` treat the four repositories as one.
 */
import type { QVBrixRequestQueueService } from '../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import { answerAtOnce, createAnswer, done, type Load } from '../../backend/requests/results.ts';
import type { QVChampionsEventRepository } from '../modes/champions/QVChampionsEventRepository.ts';
import type { QVRivalsEventRepository } from '../modes/rivals/QVRivalsEventRepository.ts';
import type { QVVorthalEventRepository } from '../modes/vorthal/QVVorthalEventRepository.ts';
import type { QVSarvelRepository, SarvelHub } from './QVSarvelRepository.ts';

interface SarvelHubRecord {
  readonly hasUnclaimedChampionsRewards?: boolean;
  readonly hasUnclaimedRivalsRewards?: boolean;
  readonly hasUnclaimedVorthalRewards?: boolean;
  readonly hasUnclaimedLgmRewards?: boolean;
  readonly activeEvolutionsCount?: number;
  readonly inactiveEvolutionsCount?: number;
}

/**
 * A missing flag counts as false and a missing number as 0: `{ activeEvolutionsCount: 2 }` gives 2
 * active and 0 inactive evolutions, and no rewards anywhere.
 */
function createHubData(record: SarvelHubRecord): SarvelHub {
  return {
    champions: { hasRewards: record.hasUnclaimedChampionsRewards ?? false },
    rivals: { hasRewards: record.hasUnclaimedRivalsRewards ?? false },
    vorthal: { hasRewards: record.hasUnclaimedVorthalRewards ?? false },
    liveGameModes: { hasRewards: record.hasUnclaimedLgmRewards ?? false },
    evolutions: { active: record.activeEvolutionsCount ?? 0, inactive: record.inactiveEvolutionsCount ?? 0 },
  };
}

/** Asks at once for what the home hub shows of all game modes, and shares it with the caches of their events. */
export class QVSarvelDAO extends QVGameDAO {
  constructor(
    authDelegate: JWAuthenticationService,
    requestDelegate: QVBrixRequestQueueService,
    private readonly repository: QVSarvelRepository,
    private readonly championsRepository: QVChampionsEventRepository,
    private readonly rivalsRepository: QVRivalsEventRepository,
    private readonly vorthalRepository: QVVorthalEventRepository,
  ) {
    super(authDelegate, requestDelegate);
  }

  /** While the data at hand are fresh, they follow the claims that were made since. */
  getSarvelHub(): Load<SarvelHub | undefined> {
    const hubData = this.repository.getHubData();
    // Data alone are not enough, as they stay in place when they expire.
    if (hubData && !this.repository.isCacheExpired()) {
      // Only these three modes have a repository here; `liveGameModes` and `evolutions` stay as
      // they were last answered.
      const response = {
        ...hubData,
        champions: { hasRewards: this.championsRepository.hasUnclaimedRewards },
        rivals: { hasRewards: this.rivalsRepository.hasUnclaimedRewards },
        vorthal: { hasRewards: this.vorthalRepository.hasUnclaimedRewards },
      };
      return answerAtOnce(createAnswer<SarvelHub | undefined>(response, done));
    }
    return this._ask<SarvelHubRecord, SarvelHub | undefined>({ path: '/sarvel/hub/light' }, (body, { maxAge }) => {
      const answered = body && createHubData(body);
      // Without a body nothing is stored, so the former data and flags remain.
      if (answered) this.store(answered, maxAge);
      return answered;
    });
  }

  /** Has all modes be asked for again; what is known of them holds until then. */
  setDirty(): void {
    for (const repository of this.getRepositories()) repository.setDirty();
  }

  reset(): void {
    for (const repository of this.getRepositories()) repository.reset();
  }

  private store(hubData: SarvelHub, maxAge: number): void {
    this.repository.setHubData(hubData);
    // A `maxAge` of 0 is passed on as undefined, as if no lifetime had been given.
    this.repository.setCacheTimestamp(Date.now(), maxAge || undefined);
    // The next answer from memory reads these flags, not those in `hubData`, so a mode left out
    // here would go on showing its old one.
    this.championsRepository.setUnclaimedRewards(hubData.champions.hasRewards);
    this.rivalsRepository.setUnclaimedRewards(hubData.rivals.hasRewards);
    this.vorthalRepository.setUnclaimedRewards(hubData.vorthal.hasRewards);
  }

  /**
   * A repository missing from this list would keep its data through a `reset`.
   */
  private getRepositories() {
    return [this.repository, this.championsRepository, this.rivalsRepository, this.vorthalRepository];
  }
}
