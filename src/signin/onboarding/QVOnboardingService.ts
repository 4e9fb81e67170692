/*
 * Stands between the onboarding screens and the DAO: it hands out the league pairs, caches their
 * rewards and founds the club. The private async methods hold the sequences of steps, and their
 * public counterparts wrap them in deliver. A successful loadLeagueRewards fills the repository,
 * from which getRewardsForLeague reads without a request; before that it finds nothing.
 */
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import {
  answerAtOnce,
  createResult,
  deliver,
  done,
  type Load,
  type ServiceResult,
} from '../../backend/requests/results.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import { leaguePairs, type LeaguePair } from './leaguePairs.ts';
import type { QVOnboardingDAO } from './QVOnboardingDAO.ts';
import type { QVOnboardingLeagueDTO } from './QVOnboardingLeagueDTO.ts';
import { QVOnboardingRepository } from './QVOnboardingRepository.ts';

/** A returning player's way to this year's club at the game-mode back end. */
export class QVOnboardingService extends KXObject {
  private readonly repository = new QVOnboardingRepository();

  constructor(private readonly onboardingDAO: QVOnboardingDAO) {
    super();
  }

  getLeagues(): ServiceResult<{ leagues: readonly LeaguePair[] }> {
    return answerAtOnce(createResult({ leagues: leaguePairs }, done));
  }

  selectLeague(packId: number): Load<{ leagueId: number }> {
    return this.onboardingDAO.selectLeague(packId);
  }

  getLeagueRewards(): ServiceResult<{ leagues: QVOnboardingLeagueDTO[] }> {
    return deliver(this.loadLeagueRewards());
  }

  /** What the last answer said of the pair of leagues. */
  getRewardsForLeague(packId: number): QVOnboardingLeagueDTO | undefined {
    return this.repository.getRewardsForLeague(packId);
  }

  /** Founds the club under the name that the player's last one had. */
  createClub(): ServiceResult {
    return deliver(this.foundClub());
  }

  private async loadLeagueRewards(): Promise<QVServiceResponseDTO<{ leagues: QVOnboardingLeagueDTO[] }>> {
    // A fresh cache answers without a request. Its list comes from the map, so it has one entry
    // for each leagueId even if the first answer had two.
    if (!this.repository.isCacheExpired()) return createResult({ leagues: this.repository.getLeagues() }, done);
    const answer = await resultOf(this.onboardingDAO.getLeagueRewards());
    // Returns before the repository is touched: the earlier leagues stay readable, and as the
    // expiry doesn't move, the next call asks again.
    if (!answer.success || !answer.response)
      return createResult<{ leagues: QVOnboardingLeagueDTO[] }>(undefined, answer);
    this.repository.setLeagues(answer.response.leagues);
    this.repository.setCacheTimestamp(Date.now());
    return createResult(answer.response, answer);
  }

  private async foundClub(): Promise<QVServiceResponseDTO<undefined>> {
    const answer = await resultOf(this.onboardingDAO.getHistorical());
    const { response } = answer;
    if (!answer.success || !response) return createResult<undefined>(undefined, answer);
    const persona = services.User.getPersona();
    // Without a persona there is nothing to hold the rewards or create the club, so the run ends
    // as a bad request.
    if (!persona) return createResult<undefined>(undefined, { status: HttpStatusCode.BAD_REQUEST });
    // Set before the founding, so the rewards stay on the persona even if createClub fails. A new
    // attempt reads the history again and sets them anew.
    persona.setLoyaltyRewards(response.rewards);
    return createResult<undefined>(undefined, await resultOf(persona.createClub(response.name, response.abbr)));
  }
}
