/*
 * Describes the two stages of the weekly champions event as plain data: when each runs, how many
 * matches it has, and what it pays from which number of points. The tiers rise with the points and
 * have to be read together with the points per win and loss, since these decide which tiers can be
 * reached.
 */
import { coins, eventTokens, item, loan, pack, type Award } from '../awards.ts';

/** What a stage pays, from the given points on. */
export interface ChampionsTier {
  readonly from: number;
  readonly awards: readonly Award[];
}

/** A part of the weekly champions event. Days are counted from the event's first one. */
export interface ChampionsStage {
  readonly level: number;
  readonly firstDay: number;
  readonly days: number;
  readonly matches: number;
  readonly entryPoints: number;
  readonly tiers: readonly ChampionsTier[];
}

/**
 * With w wins in n matches the points are n + 3w. Eight wins in the ten play-off matches make 34
 * and just reach the top tier there; in the finals, 13 wins out of 15 make 54.
 */
export const POINTS_PER_WIN = 4;
export const POINTS_PER_LOSS = 1;

/**
 * LEGEND is 250001 + 10 * 2 + 1, the stronger version of the entry at index 10 of places in
 * legends.ts, so reordering that list changes who is lent.
 */
const [LEGEND, SEASON_PLAYER] = [250022, 369298827];

const playOffs: ChampionsStage = {
  level: 1,
  firstDay: 0,
  days: 2,
  matches: 10,
  entryPoints: 1250,
  tiers: [
    { from: 10, awards: [coins(2000)] },
    { from: 16, awards: [coins(4000), pack(201)] },
    { from: 24, awards: [coins(7500), pack(403), item(5400012)] },
    { from: 34, awards: [coins(12000), pack(302), loan(LEGEND, 7)] },
  ],
};

const finals: ChampionsStage = {
  level: 2,
  firstDay: 3,
  days: 3,
  matches: 15,
  entryPoints: 0,
  tiers: [
    { from: 9, awards: [coins(5000), pack(201)] },
    { from: 18, awards: [coins(10000), pack(301)] },
    { from: 27, awards: [coins(20000), pack(302), eventTokens(10)] },
    { from: 36, awards: [coins(35000), pack(303)] },
    { from: 45, awards: [coins(60000), pack(303), pack(401)] },
    { from: 54, awards: [coins(100000), pack(401), item(SEASON_PLAYER)] },
  ],
};

export const championsStages: readonly ChampionsStage[] = [playOffs, finals];
