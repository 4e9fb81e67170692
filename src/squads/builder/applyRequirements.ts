/*
 * Turns the requirements of a challenge into filters of a player search. Club, league and nation
 * are written straight into the criteria passed in, in the order of the requirements, and
 * findQuality then settles a single level for the whole search. Other kinds of requirement leave
 * the criteria as they are.
 */
import { SearchLevel } from '../../backend/wire/search.ts';
import { ZDCEligibilityKey } from '../../backend/wire/challenges.ts';
import type { QVZDCEligibilityDTO } from '../../challenges/data/QVZDCEligibilityDTO.ts';
import { ItemRatingTier } from '../../items/enums/itemEnums.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { repositories } from '../../registries.ts';

const { CLUB_ID, LEAGUE_ID, NATION_ID, PLAYER_LEVEL, PLAYER_QUALITY } = ZDCEligibilityKey;
const STARTERS = 11;

const levels: Readonly<Partial<Record<number, SearchLevel>>> = {
  [ItemRatingTier.BRONZE]: SearchLevel.BRONZE,
  [ItemRatingTier.SILVER]: SearchLevel.SILVER,
  [ItemRatingTier.GOLD]: SearchLevel.GOLD,
};

/** The quality that a challenge asks of every player, if it does. */
export function findQuality(requirements: readonly QVZDCEligibilityDTO[]): SearchLevel | undefined {
  // A counted level holds for everyone only if it names one level and the count is 11. If 5 gold
  // players are asked for, the search must stay open for the other 6.
  const isForAll = (requirement: QVZDCEligibilityDTO): boolean => {
    const key = requirement.getFirstKey();
    const isCounted = key === PLAYER_LEVEL && requirement.getValue(key).length === 1;
    return key === PLAYER_QUALITY || (isCounted && requirement.count === STARTERS);
  };
  const requirement = requirements.findLast(isForAll);
  // A value without an entry in levels gives undefined; no earlier requirement is tried instead.
  return requirement && levels[requirement.getFirstValue(requirement.getFirstKey())];
}

/** Has a search look for players whom a challenge asks for. Of two requirements of a kind the later one counts. */
export function applyRequirements(criteria: QVSearchCriteriaDTO, requirements: readonly QVZDCEligibilityDTO[]): void {
  for (const requirement of requirements) {
    const key = requirement.getFirstKey();
    const value = requirement.getFirstValue(key);
    if (key === CLUB_ID) {
      // Club and league are set together, or neither if the team's league can't be found.
      const league = repositories.TeamConfig.getTeam(value)?.league;
      if (league !== undefined) Object.assign(criteria, { league, club: value });
    }
    if (key === LEAGUE_ID) criteria.league = value;
    if (key === NATION_ID) criteria.nation = value;
  }
  criteria.level = findQuality(requirements) ?? criteria.level;
}
