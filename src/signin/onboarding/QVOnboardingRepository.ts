/*
 * Holds the league DTOs by id, with one expiry time for the whole set. Storing and stamping are
 * separate calls: without setCacheTimestamp after setLeagues, isCacheExpired goes by the old time.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND, SECONDS_PER_HOUR } from '../../core/constants/appConstants.ts';
import type { QVOnboardingLeagueDTO } from './QVOnboardingLeagueDTO.ts';

/** Keeps the rewards of the leagues at hand. */
export class QVOnboardingRepository extends KXObject {
  private leaguesMap: ReadonlyMap<number, QVOnboardingLeagueDTO> = new Map();
  /** In milliseconds since the epoch. */
  private cacheExpiration = 0;

  setLeagues(leagues: readonly QVOnboardingLeagueDTO[]): void {
    // Replaces the whole set; of two entries with the same leagueId the later one stays.
    this.leaguesMap = new Map(leagues.map((league) => [league.leagueId, league]));
  }

  getLeagues(): QVOnboardingLeagueDTO[] {
    return Array.from(this.leaguesMap.values());
  }

  getRewardsForLeague(leagueId: number): QVOnboardingLeagueDTO | undefined {
    return this.leaguesMap.get(leagueId);
  }

  /**
   * The initial 0 counts as expired.
   */
  isCacheExpired(): boolean {
    return this.cacheExpiration < Date.now();
  }

  /** The lifetime is in seconds. */
  setCacheTimestamp(now: number, lifetime = SECONDS_PER_HOUR): void {
    this.cacheExpiration = now + lifetime * MS_PER_SECOND;
  }
}
