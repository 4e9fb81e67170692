import { coins, eventTokens, item, pack, qualificationPoints, stageEntries, type Award } from '../awards.ts';

/** What a week pays to whoever has reached a step: one of the choices. */
export interface RivalsReward {
  readonly step: number;
  readonly choices: readonly (readonly Award[])[];
}

/** The steps of a division, and the matches that count in a week. */
export const STEPS = 12;
export const MATCHES_PER_WEEK = 15;
export const WEEKS_PER_SEASON = 6;
export const DIVISIONS = 10;

export const rivalsRewards: readonly RivalsReward[] = [
  { step: 2, choices: [[coins(4000)], [pack(201), pack(101)]] },
  { step: 5, choices: [[coins(9000)], [pack(301), pack(201)], [coins(3000), eventTokens(10)]] },
  { step: 8, choices: [[coins(18000)], [pack(302), pack(301)], [qualificationPoints(500), item(5400008)]] },
  { step: 12, choices: [[coins(40000)], [pack(303), pack(302)], [stageEntries(1), pack(401)]] },
];
