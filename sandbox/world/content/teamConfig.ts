/*
 * Lists the nations, leagues and teams of a single season, that of APP_YEAR. Clubs keep their own
 * league, national teams share one fixed league id, and the teams of legends and heroes share the
 * legends' league. The caller's clubs and leagues follow the built-in ones; a club from outside
 * needs its league passed along too, or it points to one that is not listed.
 */
import { APP_YEAR } from '../../../src/core/constants/appConstants.ts';
import { KitType } from '../../../src/backend/wire/items.ts';
import { clubs, leagues, type Club, type League } from '../football/clubs.ts';
import {
  HEROES_CLUB_ID,
  LEGENDS_CLUB_ID,
  LEGENDS_LEAGUE_ID,
  nationalTeamId,
  SECOND_HEROES_CLUB_ID,
} from '../football/legends.ts';
import { nationByCode, nations } from '../football/nations.ts';

const INTERNATIONAL_LEAGUE_ID = 78;
/**
 * The same array serves every team, so changing it for one would change it for all.
 */
const kits = [KitType.HOME, KitType.AWAY, KitType.THIRD].map((type) => ({ L: false, Y: 0, type }));

function toTeam(id: number, league: number): object {
  return { TeamId: id, LeagueId: league, Kit: kits };
}

/** The nations, leagues and teams of this season. */
export function teamConfigFile(otherClubs: readonly Club[], otherLeagues: readonly League[]): object {
  return {
    Years: [
      {
        Year: String(APP_YEAR),
        Teams: [...clubs, ...otherClubs].map(({ id, league }) => toTeam(id, league.id)),
        ClubItemTeams: [],
        InternationalTeams: nations.map(({ id }) => toTeam(nationalTeamId(id), INTERNATIONAL_LEAGUE_ID)),
        LegendsTeams: [toTeam(LEGENDS_CLUB_ID, LEGENDS_LEAGUE_ID)],
        CustomTeams: [HEROES_CLUB_ID, SECOND_HEROES_CLUB_ID].map((id) => toTeam(id, LEGENDS_LEAGUE_ID)),
        Leagues: [...leagues, ...otherLeagues].map(({ id, nation }) => ({
          LeagueId: id,
          NationId: nationByCode(nation).id,
        })),
        LegendsLeagues: [{ LeagueId: LEGENDS_LEAGUE_ID, NationId: 0 }],
        Nations: nations.map(({ id }) => id),
      },
    ],
  };
}
