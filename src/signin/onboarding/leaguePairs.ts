/*
 * Lists the league pairs on offer, against which the DAO checks a pack id and from which the
 * screen makes its tiles. The ids run 1, 2, 4, 5, so a pack id is not a position in the list.
 */
import { OnboardingLeagueTypes } from '../../backend/wire/onboarding.ts';

/** A men's and a women's league that a new club chooses together. */
export interface LeaguePair {
  readonly packId: number;
  readonly mens: OnboardingLeagueTypes;
  readonly womens: OnboardingLeagueTypes;
}

const { ENGLAND_MENS, ENGLAND_WOMENS, SPAIN_MENS, SPAIN_WOMENS } = OnboardingLeagueTypes;
const { GERMANY_MENS, GERMANY_WOMENS, FRANCE_MENS, FRANCE_WOMENS } = OnboardingLeagueTypes;

export const leaguePairs: readonly LeaguePair[] = [
  { packId: 1, mens: ENGLAND_MENS, womens: ENGLAND_WOMENS },
  { packId: 2, mens: SPAIN_MENS, womens: SPAIN_WOMENS },
  { packId: 4, mens: GERMANY_MENS, womens: GERMANY_WOMENS },
  { packId: 5, mens: FRANCE_MENS, womens: FRANCE_WOMENS },
];
