import { Random } from '../Random.ts';
import { clubs, type Club } from './clubs.ts';
import { makeName } from './names.ts';
import { nationByCode, nations, type Nation } from './nations.ts';
import { figures, neighbours, roleIds, type Position } from './positions.ts';

export interface Player {
  /** The database id, which all cards of the player share. */
  readonly id: number;
  readonly first: string;
  readonly last: string;
  /** The name on the shirt, if it is another. */
  readonly knownAs: string;
  readonly isWoman: boolean;
  readonly nation: Nation;
  readonly teamId: number;
  readonly leagueId: number;
  readonly position: Position;
  readonly otherPositions: readonly Position[];
  readonly rating: number;
  /** The six figures of the card, in its order. */
  readonly face: readonly number[];
  readonly isLeftFooted: boolean;
  readonly weakFoot: number;
  readonly skillMoves: number;
  readonly baseTraits: readonly number[];
  readonly iconTraits: readonly number[];
  readonly plusRoles: readonly number[];
  readonly plusPlusRoles: readonly number[];
  /** Common cards are 0, rare ones 1. */
  readonly rarity: number;
}

/** Every club has these, the first of each position being the best. */
const squad: readonly Position[] = [
  ...(['GK', 'RB', 'CB', 'CB', 'LB', 'CDM', 'CM', 'CAM', 'RW', 'ST', 'LW'] as const),
  ...(['GK', 'RB', 'CB', 'LB', 'CM', 'CDM', 'RM', 'LM', 'ST'] as const),
  ...(['GK', 'CB', 'CM', 'ST'] as const),
];
const STARTERS = 11;
const REGULARS = 20;

/** The rating of a usual starter at the best club of a league; every rank below costs a little more than one. */
const strengths: Record<number, number> = {
  11: 83,
  12: 83,
  13: 82,
  14: 80,
  15: 80,
  16: 70,
  21: 81,
  22: 82,
  23: 79,
  24: 80,
};

const FIRST_PLAYER_ID = 200001;
/** The one player who never goes in goal. */
const ORVIK_TESSAL_ID = 267240;

const traitsOf: Record<Position, readonly number[]> = {
  GK: [30, 31, 32, 33, 34, 35],
  RB: [12, 14, 17, 25, 26, 27],
  LB: [12, 14, 17, 25, 26, 27],
  CB: [4, 15, 16, 18, 19, 28, 29],
  CDM: [9, 14, 16, 17, 26, 28],
  CM: [8, 9, 10, 11, 13, 26],
  CAM: [0, 3, 8, 11, 13, 20, 23],
  RM: [10, 12, 21, 25, 26],
  LM: [10, 12, 21, 25, 26],
  RW: [0, 7, 12, 21, 23, 25],
  LW: [0, 7, 12, 21, 23, 25],
  ST: [1, 2, 4, 5, 6, 7, 24],
};

function clamp(value: number, low: number, high: number): number {
  return Math.min(high, Math.max(low, Math.round(value)));
}

/** The six figures for a rating: each near its usual distance from it, so that the card as a whole makes sense. */
export function makeFace(random: Random, position: Position, rating: number): number[] {
  return figures[position].map((distance) => {
    // What a position hardly needs differs most between players, and less so on weak cards.
    const spread = distance < -15 ? 9 : 4;
    return clamp(random.around(rating + distance * (0.55 + rating / 200), spread), 20, 99);
  });
}

function makeNation(random: Random, home: Nation): Nation {
  return random.chance(0.58) ? home : random.pick(nations);
}

function makeStars(random: Random, rating: number): number {
  return clamp(random.around(1.4 + (rating - 50) / 14, 1), 1, 5);
}

export function makePlayer(
  random: Random,
  id: number,
  position: Position,
  rating: number,
  home: Nation,
  club: Club,
): Player {
  const nation = makeNation(random, home);
  const { first, last } = makeName(random, nation.language, club.league.isWomens);
  const traits = random.shuffled(traitsOf[position]);
  const baseCount = clamp((rating - 58) / 9 + random.next(), 0, 4);
  const roles = random.shuffled(roleIds[position]);
  const isGoalkeeper = position === 'GK';
  return {
    id,
    first,
    last,
    knownAs: nation.code === 'br' && random.chance(0.5) ? first : '',
    isWoman: club.league.isWomens,
    nation,
    teamId: club.id,
    leagueId: club.league.id,
    position,
    otherPositions: neighbours[position].filter(() => random.chance(0.42)),
    rating,
    face: makeFace(random, position, rating),
    isLeftFooted: random.chance(position.startsWith('L') ? 0.72 : 0.16),
    weakFoot: clamp(random.around(3, 2), 1, 5),
    skillMoves: isGoalkeeper ? 1 : makeStars(random, position === 'CB' ? rating - 16 : rating),
    baseTraits: traits.slice(0, baseCount).toSorted((one, other) => one - other),
    iconTraits: rating >= 85 ? traits.slice(baseCount, baseCount + 1) : [],
    plusRoles: rating >= 68 ? roles.slice(0, rating >= 78 ? 2 : 1) : [],
    plusPlusRoles: rating >= 83 ? roles.slice(2, 3).map((role) => role + 100) : [],
    rarity: random.chance(rating >= 80 ? 0.8 : 0.25) ? 1 : 0,
  };
}

function ratingOf(random: Random, club: Club, place: number): number {
  const level = strengths[club.league.id]! - club.rank * 1.3;
  if (place < STARTERS) return clamp(random.around(level, 4) + (random.chance(0.08) ? 5 : 0), 50, 93);
  return clamp(random.around(level - (place < REGULARS ? 6 : 15), 4), 46, 88);
}

function makeAll(): Player[] {
  const random = new Random(27);
  const players: Player[] = [];
  for (const club of clubs) {
    const home = nationByCode(club.league.nation);
    for (const [place, position] of squad.entries()) {
      const id = FIRST_PLAYER_ID + players.length;
      players.push(makePlayer(random, id, position, ratingOf(random, club, place), home, club));
    }
  }
  const keen = players.findLastIndex(({ position, nation }) => position === 'ST' && nation.code === 'se');
  players[keen] = { ...players[keen]!, id: ORVIK_TESSAL_ID, first: 'Orvik', last: 'Tessal', knownAs: '' };
  return players;
}

let all: readonly Player[] | undefined;

/** All players of the small world: the same in every world. */
export function allPlayers(): readonly Player[] {
  all ??= makeAll();
  return all;
}
