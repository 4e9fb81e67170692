import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import type { Load } from '../../backend/requests/results.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import { leaguePairs, type LeaguePair } from './leaguePairs.ts';
import type { QVOnboardingDAO } from './QVOnboardingDAO.ts';
import type { QVOnboardingLeagueDTO } from './QVOnboardingLeagueDTO.ts';
import { QVOnboardingRepository } from './QVOnboardingRepository.ts';

type Result<Data = undefined> = KXObservable<[result: QVServiceResponseDTO<Data>]>;

function announce<Data = undefined>(outcome: Promise<Partial<QVServiceResponseDTO<Data>>>): Result<Data> {
  const result: Result<Data> = new KXObservable();
  void outcome.then(({ success = false, status = HttpStatusCode.UNKNOWN, data }) =>
    result.notify(Object.assign(new QVServiceResponseDTO<Data>(), { success, status, data })),
  );
  return result;
}

/** A returning player's way to this year's club at the game-mode back end. */
export class QVOnboardingService extends KXObject {
  private readonly repository = new QVOnboardingRepository();

  constructor(private readonly onboardingDAO: QVOnboardingDAO) {
    super();
  }

  getLeagues(): Result<{ leagues: readonly LeaguePair[] }> {
    return announce(Promise.resolve({ success: true, status: HttpStatusCode.OK, data: { leagues: leaguePairs } }));
  }

  selectLeague(packId: number): Load<{ leagueId: number }> {
    return this.onboardingDAO.selectLeague(packId);
  }

  getLeagueRewards(): Result<{ leagues: QVOnboardingLeagueDTO[] }> {
    return announce(this.loadLeagueRewards());
  }

  /** What the last answer said of the pair of leagues. */
  getRewardsForLeague(packId: number): QVOnboardingLeagueDTO | undefined {
    return this.repository.getRewardsForLeague(packId);
  }

  /** Founds the club under the name that the player's last one had. */
  createClub(): Result {
    return announce(this.foundClub());
  }

  private async loadLeagueRewards(): Promise<Partial<QVServiceResponseDTO<{ leagues: QVOnboardingLeagueDTO[] }>>> {
    if (!this.repository.isCacheExpired()) {
      return { success: true, status: HttpStatusCode.OK, data: { leagues: this.repository.getLeagues() } };
    }
    const { success, status, response } = await resultOf(this.onboardingDAO.getLeagueRewards());
    if (!success || !response) return { status };
    this.repository.setLeagues(response.leagues);
    this.repository.setCacheTimestamp(Date.now());
    return { success, status, data: response };
  }

  private async foundClub(): Promise<Partial<QVServiceResponseDTO<undefined>>> {
    const { success, status, response } = await resultOf(this.onboardingDAO.getHistorical());
    if (!success || !response) return { status };
    const persona = services.User.getPersona();
    if (!persona) return { status: HttpStatusCode.BAD_REQUEST };
    persona.setLoyaltyRewards(response.rewards);
    const founded = await resultOf(persona.createClub(response.name, response.abbr));
    return { success: founded.success, status: founded.status };
  }
}
