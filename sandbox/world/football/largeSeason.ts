/*
 * Builds a season of 30 leagues with 20 clubs each and tops up the small world's players to 20000
 * in all. Leagues come first, clubs take their towns from the language of their league's nation,
 * and players are dealt out to those clubs, so each step reads the one before it. One generator
 * with a fixed seed runs through clubs and players, so an extra draw in either shifts everything
 * drawn after it. The result is built on the first request and then shared.
 */
import { Random } from '../Random.ts';
import type { Club, League } from './clubs.ts';
import { makeName } from './names.ts';
import { nations } from './nations.ts';
import { allPlayers, makePlayer, type Player } from './players.ts';
import type { Position } from './positions.ts';

/** What a real season has beyond the small world, to measure the app with. */
export interface Season {
  readonly leagues: readonly League[];
  readonly clubs: readonly Club[];
  readonly players: readonly Player[];
}

export const noSeason: Season = { leagues: [], clubs: [], players: [] };

const CLUBS = 600;
const CLUBS_PER_LEAGUE = 20;
const ALL_PLAYERS = 20000;
const FIRST_LEAGUE_ID = 31;
const FIRST_PLAYER_ID = 210001;
const positions: readonly Position[] = ['GK', 'CB', 'ST', 'CM', 'LB', 'RB', 'CDM', 'RW', 'LW', 'CAM', 'RM', 'LM'];
const forms = ['$', 'FC $', '$ United', 'Real $', 'Sporting $', '$ 08'];

function makeSeason(): Season {
  const random = new Random(2027);
  const leagues = Array.from({ length: CLUBS / CLUBS_PER_LEAGUE }, (_, index): League => {
    // Steps of two through the 55 nations wrap round at index 28 (56 % 55 = 1) and land on odd
    // positions from there, so the 30 leagues get 30 different nations.
    const nation = nations[(index * 2) % nations.length]!;
    return {
      id: FIRST_LEAGUE_ID + index,
      name: `${nation.abbr} League`,
      abbr: nation.abbr,
      nation: nation.code,
      isWomens: index % 5 === 4,
    };
  });
  const clubs = Array.from({ length: CLUBS }, (_, index): Club => {
    const league = leagues[Math.floor(index / CLUBS_PER_LEAGUE)]!;
    const nation = nations.find(({ code }) => code === league.nation)!;
    const town = makeName(random, nation.language, false).last;
    const name = random.pick(forms).replace('$', town);
    // The league's id leads the club's id: the third club of league 31 is 3103. Two digits are
    // left for the place within the league.
    return {
      id: league.id * 100 + (index % CLUBS_PER_LEAGUE) + 1,
      league,
      name,
      short: name.slice(0, 15),
      abbr: town.slice(0, 3).toUpperCase(),
      stadium: `${town} Park`,
      rank: index % CLUBS_PER_LEAGUE,
      colours: {
        main: '#1F7A55',
        second: '#F4F1E8',
        third: '',
        shape: 'disc',
        field: 'halves',
        charge: 'none',
        shirt: 'plain',
      },
    };
  });
  // Players of the small world count towards the total. The modulo deals the new ones round the
  // clubs, so index 600 is back at the first club and squads differ by one player at most.
  const players = Array.from({ length: ALL_PLAYERS - allPlayers().length }, (_, index) => {
    const club = clubs[index % CLUBS]!;
    const home = nations.find(({ code }) => code === club.league.nation)!;
    // The middle of the draw falls from 72 at rank 0 to 53 at rank 19, and no rating ends below
    // 47.
    const rating = Math.max(47, random.around(72 - club.rank, 8));
    return makePlayer(random, FIRST_PLAYER_ID + index, random.pick(positions), rating, home, club);
  });
  return { leagues, clubs, players };
}

let cached: Season | undefined;

export function largeSeason(): Season {
  cached ??= makeSeason();
  return cached;
}
