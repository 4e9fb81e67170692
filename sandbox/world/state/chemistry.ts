import { LEGENDS_CLUB_ID, HEROES_CLUB_ID } from '../football/legends.ts';
import { clubLinks } from '../football/clubs.ts';
import type { Definition } from '../football/definitions.ts';
import { formationByName, typeOfPlace } from '../football/formations.ts';
import { PlayerPosition } from '../../../src/items/enums/itemEnums.ts';

const STARTERS = 11;
const MOST_POINTS = 3;
/** How many players of one club, league or nation earn a point each. */
const steps = { club: [2, 4, 6], league: [3, 6, 9], nation: [2, 5, 8] } as const;

const firstTeams = new Map(clubLinks.flatMap(({ teamId, linkedTeams }) => linkedTeams.map((team) => [team, teamId])));

function bondsOf({ teamId, leagueId, nationId }: Definition): readonly (readonly [keyof typeof steps, number])[] {
  return [
    ['club', firstTeams.get(teamId) ?? teamId],
    ['league', leagueId],
    ['nation', nationId],
  ];
}

/** The chemistry of a squad's starters, from 0 to 33, as the back end keeps it with a squad. */
export function squadChemistry(formation: string, players: readonly (Definition | undefined)[]): number {
  const { places } = formationByName(formation);
  const inPosition = players.slice(0, STARTERS).filter((player, slot) => {
    const position = PlayerPosition[typeOfPlace(places[slot]!)]!;
    return player?.positions.includes(position);
  }) as Definition[];
  const counts = new Map<string, number>();
  for (const bond of inPosition.flatMap(bondsOf)) {
    counts.set(bond.join(), (counts.get(bond.join()) ?? 0) + 1);
  }
  return inPosition.reduce((sum, player) => {
    if (player.teamId === LEGENDS_CLUB_ID || player.teamId === HEROES_CLUB_ID) return sum + MOST_POINTS;
    const points = bondsOf(player).flatMap((bond) => steps[bond[0]].filter((step) => counts.get(bond.join())! >= step));
    return sum + Math.min(MOST_POINTS, points.length);
  }, 0);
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
