import { LEGENDS_CLUB_ID, HEROES_CLUB_ID } from '../football/legends.ts';
import { clubLinks } from '../football/clubs.ts';
import type { Definition } from '../football/definitions.ts';
import { formationByName, typeOfPlace } from '../football/formations.ts';
import { PlayerPosition } from '../../../src/items/enums/itemEnums.ts';

const STARTERS = 11;
const MOST_POINTS = 3;
/** The rarity whose players count twice for their league. */
const LATE_EDITION = 5;
/** How many players of one club, league or nation earn a point each. */
const steps = { club: [2, 4, 6], league: [3, 6, 9], nation: [2, 5, 8] } as const;

const firstTeams = new Map(clubLinks.flatMap(({ teamId, linkedTeams }) => linkedTeams.map((team) => [team, teamId])));

/** Someone in a squad, as far as chemistry goes. */
export type SquadMember = Pick<Definition, 'teamId' | 'leagueId' | 'nationId' | 'positions' | 'rarity'>;

interface Bond {
  readonly kind: keyof typeof steps;
  readonly id: number;
  /** For how many players it counts. */
  readonly weight: number;
}

const isLegend = ({ teamId }: SquadMember) => teamId === LEGENDS_CLUB_ID;
const isHero = ({ teamId }: SquadMember) => teamId === HEROES_CLUB_ID;

/** The team that stands for a club: its women and men count as one. */
export function firstTeamOf(teamId: number): number {
  return firstTeams.get(teamId) ?? teamId;
}

/** A stand-in of a challenge may have no club, league or nation, which then ties it to nobody. */
function bondsOf(member: SquadMember): Bond[] {
  const { teamId, leagueId, nationId, rarity } = member;
  const nation: Bond = { kind: 'nation', id: nationId, weight: isLegend(member) ? 2 : 1 };
  const league: Bond = { kind: 'league', id: leagueId, weight: isHero(member) || rarity === LATE_EDITION ? 2 : 1 };
  const club: Bond = { kind: 'club', id: firstTeamOf(teamId), weight: 1 };
  const bonds = [nation];
  if (!isLegend(member)) bonds.push(league);
  if (!isLegend(member) && !isHero(member)) bonds.push(club);
  return bonds.filter(({ id }) => id > 0);
}

/** The points of each starter, from 0 to 3. Nobody earns or brings any out of position, but for the manager. */
export function playerChemistry(
  formation: string,
  players: readonly (SquadMember | undefined)[],
  manager?: SquadMember,
): number[] {
  const { places } = formationByName(formation);
  const starters = players.slice(0, STARTERS).map((player, slot) => {
    const position = PlayerPosition[typeOfPlace(places[slot]!)]!;
    return player?.positions.includes(position) ? player : undefined;
  });
  const counts = new Map<string, number>();
  for (const { kind, id, weight } of [...starters, manager].flatMap((one) => (one ? bondsOf(one) : []))) {
    counts.set(`${kind} ${id}`, (counts.get(`${kind} ${id}`) ?? 0) + weight);
  }
  const legends = starters.filter((player) => player && isLegend(player)).length;
  return starters.map((player) => {
    if (!player) return 0;
    if (isLegend(player) || isHero(player)) return MOST_POINTS;
    const points = bondsOf(player).flatMap(({ kind, id }) => {
      // A legend belongs to every league.
      const count = counts.get(`${kind} ${id}`)! + (kind === 'league' ? legends : 0);
      return steps[kind].filter((step) => count >= step);
    });
    return Math.min(MOST_POINTS, points.length);
  });
}

/** The chemistry of a squad's starters, from 0 to 33, as the back end keeps it with a squad. */
export function squadChemistry(
  formation: string,
  players: readonly (SquadMember | undefined)[],
  manager?: SquadMember,
): number {
  return playerChemistry(formation, players, manager).reduce((sum, points) => sum + points, 0);
}

/** The rating of a squad: better players count a little more, and so does a bench. */
export function squadRating(players: readonly (Definition | undefined)[]): number {
  const ratings = players.slice(0, 18).map((player) => player?.rating ?? 0);
  const count = STARTERS + ratings.slice(STARTERS).filter((rating) => rating > 0).length;
  const total = ratings.reduce((sum, rating) => sum + rating, 0);
  const average = Math.floor(total / count);
  const extra = ratings.map((rating, slot) => {
    const above = Math.max(0, rating - average);
    return slot < STARTERS ? above : Math.floor(above / 2);
  });
  return Math.floor((total + extra.reduce((sum, one) => sum + one, 0)) / count);
}
