import { SearchLevel } from '../../backend/wire/search.ts';
import { ZDCEligibilityKey } from '../../backend/wire/challenges.ts';
import type { QVZDCEligibilityDTO } from '../../challenges/data/QVZDCEligibilityDTO.ts';
import { ItemRatingTier } from '../../items/enums/itemEnums.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { repositories } from '../../registries.ts';

const { CLUB_ID, LEAGUE_ID, NATION_ID, PLAYER_QUALITY } = ZDCEligibilityKey;

const levels: Readonly<Partial<Record<number, SearchLevel>>> = {
  [ItemRatingTier.BRONZE]: SearchLevel.BRONZE,
  [ItemRatingTier.SILVER]: SearchLevel.SILVER,
  [ItemRatingTier.GOLD]: SearchLevel.GOLD,
};

/** Has a search look for players whom a challenge asks for. Of two requirements of a kind the later one counts. */
export function applyRequirements(criteria: QVSearchCriteriaDTO, requirements: readonly QVZDCEligibilityDTO[]): void {
  for (const requirement of requirements) {
    const key = requirement.getFirstKey();
    const value = requirement.getFirstValue(key);
    if (key === CLUB_ID) {
      const league = repositories.TeamConfig.getTeam(value)?.league;
      if (league !== undefined) Object.assign(criteria, { league, club: value });
    }
    if (key === LEAGUE_ID) criteria.league = value;
    if (key === NATION_ID) criteria.nation = value;
    if (key === PLAYER_QUALITY) criteria.level = levels[value] ?? SearchLevel.ANY;
  }
}
