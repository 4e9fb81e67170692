/*
 * Holds nations, leagues, teams and custom teams in tables by id, and beside them a map that says
 * which team another counts as. The add methods fill these, the getters read them, and reset
 * empties them together. Comparing two teams goes through the map, so the answer depends on the
 * links added so far.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import type { QVLeagueDTO } from './QVLeagueDTO.ts';
import type { QVNationDTO } from './QVNationDTO.ts';
import type { QVTeamDTO } from './QVTeamDTO.ts';
import type { QVTeamLinkDTO } from './QVTeamLinkDTO.ts';
import { RecordTable } from './RecordTable.ts';

/** The nations, leagues and teams of the game, and which teams count as one. */
export class QVTeamConfigRepository extends KXObject {
  /**
   * Kept apart from the ordinary teams: getTeam doesn't look here, and the same id may stand in
   * both tables.
   */
  private readonly customTeams = new RecordTable<QVTeamDTO>();
  private readonly leagues = new RecordTable<QVLeagueDTO>();
  private readonly nations = new RecordTable<QVNationDTO>();
  private readonly teams = new RecordTable<QVTeamDTO>();
  /**
   * From a linked team's id to the id it counts as.
   */
  private readonly teamLinks = new Map<number, number>();

  reset(): void {
    for (const table of [this.customTeams, this.leagues, this.nations, this.teams, this.teamLinks]) table.clear();
  }

  addNations(records: readonly QVNationDTO[]): void {
    this.nations.add(records);
  }

  addLeagues(records: readonly QVLeagueDTO[]): void {
    this.leagues.add(records);
  }

  addTeams(records: readonly QVTeamDTO[]): void {
    this.teams.add(records);
  }

  addCustomTeams(records: readonly QVTeamDTO[]): void {
    this.customTeams.add(records);
  }

  getNation(id: number): QVNationDTO | undefined {
    return this.nations.get(id);
  }

  getLeague(id: number): QVLeagueDTO | undefined {
    return this.leagues.get(id);
  }

  getTeam(id: number): QVTeamDTO | undefined {
    return this.teams.get(id);
  }

  getCustomTeam(id: number): QVTeamDTO | undefined {
    return this.customTeams.get(id);
  }

  getNations(): QVNationDTO[] {
    return this.nations.values();
  }

  getLeagues(): QVLeagueDTO[] {
    return this.leagues.values();
  }

  getTeams(): QVTeamDTO[] {
    return this.teams.values();
  }

  getCustomTeams(): QVTeamDTO[] {
    return this.customTeams.values();
  }

  /** Of two links that name the same team, the first counts. */
  addTeamLinks(links: readonly QVTeamLinkDTO[]): void {
    for (const { id, linkedTeams } of links) {
      // One team already mapped drops the whole link: once 9 counts as 5, a link of 8 with 9 and
      // 10 leaves 10 unlinked too.
      if ([id, ...linkedTeams].some((team) => this.teamLinks.has(team))) continue;
      for (const team of linkedTeams) this.teamLinks.set(team, id);
    }
  }

  getTeamLinks(): ReadonlyMap<number, number> {
    // This is the map itself, not a copy, so later links and a reset show in it.
    return this.teamLinks;
  }

  /** The team that a team counts as; most count as themselves. */
  getLinkedTeam(id: number): number {
    return this.teamLinks.get(id) ?? id;
  }

  compareLinkedTeamIds(a: number, b: number): boolean {
    // Teams without a link fall back to their own ids, so they match only when a and b are equal.
    return this.getLinkedTeam(a) === this.getLinkedTeam(b);
  }
}
