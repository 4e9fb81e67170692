/*
 * Makes two sets of special players on top of the ordinary ones: legends with a career and a
 * national record, and one hero for each league. Both start from makePlayer with a real club and
 * then overwrite some of its fields, so the spread has to come before the fields that replace it.
 * Each set has its own generator with a fixed seed and its own cache, so asking for one does not
 * change the other, whichever comes first.
 */
import { Random } from '../Random.ts';
import { clubs, leagues } from './clubs.ts';
import { makeName } from './names.ts';
import { nationByCode } from './nations.ts';
import { makePlayer, type Player } from './players.ts';
import type { Position } from './positions.ts';

/** Ids that the app treats apart. */
export const LEGENDS_LEAGUE_ID = 2118;
export const LEGENDS_CLUB_ID = 112658;
export const HEROES_CLUB_ID = 114605;
export const SECOND_HEROES_CLUB_ID = 132794;

/** One stint of a career. */
export interface Stint {
  readonly start: number;
  readonly end: number;
  readonly teamId: number;
  readonly matches: number;
  readonly goals: number;
}

export interface Legend extends Player {
  /** The same for every version of the same legend. */
  readonly iconId: number;
  readonly career: readonly Stint[];
  readonly national: readonly Stint[];
}

/**
 * Each place uses two ids, so the 14 places take 250001 to 250028. Up to 500 places would fit
 * before the heroes' ids begin.
 */
const FIRST_LEGEND_ID = 250001;
const FIRST_HERO_ID = 251001;

/**
 * The index of an entry decides its ids, its iconId and whether it is a woman, so an entry put in
 * the middle renumbers all that follow. The champions rewards lend out one of these players by a
 * fixed id.
 */
const places: readonly (readonly [Position, string])[] = [
  ['GK', 'pl'],
  ['RB', 'br'],
  ['CB', 'it'],
  ['CB', 'rs'],
  ['LB', 'gh'],
  ['CDM', 'fr'],
  ['CM', 'nl'],
  ['CM', 'no'],
  ['CAM', 'es'],
  ['RW', 'ma'],
  ['LW', 'ar'],
  ['ST', 'de'],
  ['ST', 'gb-eng'],
  ['CAM', 'jp'],
];

/** The team under which a nation's players are listed. */
export function nationalTeamId(nationId: number): number {
  // Argentina, with id 18, gets team 8018.
  return 8000 + nationId;
}

function makeCareer(random: Random, isForward: boolean): Stint[] {
  // The year is carried from one stint to the next, so each club begins in the year the last one
  // ended and the career has no gaps.
  let year = random.whole(1968, 1998);
  return random
    .shuffled(clubs)
    .slice(0, random.whole(2, 4))
    .map(({ id }) => {
      const start = year;
      year += random.whole(2, 7);
      const matches = (year - start) * random.whole(24, 38);
      // Three years at 30 matches a year make 90 matches: 43 goals for a forward (43.2 rounded), 6
      // for anyone else (6.3 rounded).
      return { start, end: year, teamId: id, matches, goals: Math.round(matches * (isForward ? 0.48 : 0.07)) };
    });
}

function makeLegends(): Legend[] {
  const random = new Random(1954);
  return places.flatMap(([position, code], index) => {
    const nation = nationByCode(code);
    // Indexes 3, 7 and 11 are women. The club below must come from a league of the same kind, and
    // one has to exist.
    const isWoman = index % 4 === 3;
    const club = clubs.find(({ league }) => league.isWomens === isWoman)!;
    const { first, last } = makeName(random, nation.language, isWoman);
    const career = makeCareer(random, position === 'ST' || position === 'RW' || position === 'LW');
    // The national record begins a year after the first club stint, which relies on the career
    // having at least one.
    const start = career[0]!.start + 1;
    const caps = random.whole(40, 120);
    const national = [
      { start, end: start + 10, teamId: nationalTeamId(nation.id), matches: caps, goals: Math.round(caps / 5) },
    ];
    const peak = random.whole(90, 94);
    // Name, career and national record are drawn before this, so both versions share them, while
    // makePlayer runs once for each. A peak of 92 gives versions rated 88 and 92; the weaker one
    // gets the lower id.
    return [peak - 4, peak].map((rating, version) => ({
      ...makePlayer(random, FIRST_LEGEND_ID + index * 2 + version, position, rating, nation, club),
      first,
      last,
      knownAs: '',
      nation,
      isWoman,
      teamId: LEGENDS_CLUB_ID,
      leagueId: LEGENDS_LEAGUE_ID,
      rarity: 12,
      iconId: index + 1,
      career,
      national,
    }));
  });
}

function makeHeroes(): Player[] {
  const random = new Random(1977);
  return leagues.flatMap((league, index) => {
    const club = clubs.find((one) => one.league === league)!;
    // The five positions repeat, so the sixth league has a striker again.
    const position = (['ST', 'CB', 'CM', 'RW', 'GK'] as const)[index % 5]!;
    const nation = nationByCode(league.nation);
    const hero = makePlayer(random, FIRST_HERO_ID + index, position, random.whole(85, 88), nation, club);
    // Only the team and the rarity are replaced here. Unlike a legend, a hero keeps the league
    // that makePlayer set.
    return [{ ...hero, teamId: HEROES_CLUB_ID, rarity: 15 }];
  });
}

let cachedLegends: readonly Legend[] | undefined;
let cachedHeroes: readonly Player[] | undefined;

/** The greats of earlier days, each in two versions. */
export function legends(): readonly Legend[] {
  cachedLegends ??= makeLegends();
  return cachedLegends;
}

/** One favourite of each league, who still counts for it. */
export function heroes(): readonly Player[] {
  cachedHeroes ??= makeHeroes();
  return cachedHeroes;
}
