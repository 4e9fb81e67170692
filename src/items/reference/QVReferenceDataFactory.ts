/*
 * Turns the parsed data files into typed records, sending every list through `makeRecords`, so
 * missing lists and faulty entries are dealt with in one place. The factory keeps nothing: callers
 * store the results. League and nation names are looked up during these calls, so the texts should
 * be loaded before the team configuration is generated.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { makeRecords } from './makeRecords.ts';
import { QVItemRarityDTO, type RarityRecord } from './QVItemRarityDTO.ts';
import { QVKeyAttributeVO, type KeyAttributeRecord } from './QVKeyAttributeVO.ts';
import { QVLeagueDTO, type LeagueRecord } from './QVLeagueDTO.ts';
import { QVNationDTO } from './QVNationDTO.ts';
import { QVTeamDTO, type TeamRecord } from './QVTeamDTO.ts';
import { QVTeamLinkDTO, type TeamLinkRecord } from './QVTeamLinkDTO.ts';

/** One year of the team configuration file. */
export interface TeamConfigYear {
  /**
   * Can be a number or text, so convert it before comparing it strictly with a year.
   */
  readonly Year: number | string;
  readonly Teams?: readonly TeamRecord[];
  readonly ClubItemTeams?: readonly TeamRecord[];
  readonly InternationalTeams?: readonly TeamRecord[];
  readonly LegendsTeams?: readonly TeamRecord[];
  readonly CustomTeams?: readonly TeamRecord[];
  readonly Leagues?: readonly LeagueRecord[];
  readonly LegendsLeagues?: readonly LeagueRecord[];
  /**
   * Bare ids, unlike the other lists; a nation's names come from the texts alone.
   */
  readonly Nations?: readonly number[];
}

/**
 * The lists of a `TeamConfigYear` merged by kind, together with the team links, which come from a
 * separate source.
 */
export interface TeamConfiguration {
  readonly customTeams: readonly QVTeamDTO[];
  readonly leagues: readonly QVLeagueDTO[];
  readonly nations: readonly QVNationDTO[];
  readonly teams: readonly QVTeamDTO[];
  readonly teamLinks: readonly QVTeamLinkDTO[];
}

/** Makes records from the data files of the content host. */
export class QVReferenceDataFactory extends KXObject {
  /**
   * Entries that are no records are left out, so the result can be shorter than the input and
   * positions needn't match.
   */
  generateRarities(records: readonly RarityRecord[]): QVItemRarityDTO[] {
    return makeRecords(records, (record) => new QVItemRarityDTO(record));
  }

  generateKeyAttributes(records: readonly KeyAttributeRecord[]): QVKeyAttributeVO[] {
    return makeRecords(records, (record) => new QVKeyAttributeVO(record));
  }

  generateTeamConfiguration(year: TeamConfigYear, links: readonly TeamLinkRecord[]): TeamConfiguration {
    // The flag comes from the list that a record stands in, as the factory reads no such mark from
    // the record itself.
    const toTeams = (records: readonly TeamRecord[] | undefined, isLegend = false) =>
      makeRecords(records, (record) => new QVTeamDTO(record, isLegend));
    const toLeagues = (records: readonly LeagueRecord[] | undefined, isLegend = false) =>
      makeRecords(records, (record) => new QVLeagueDTO(record, isLegend));
    // Legends join the ordinary teams and leagues at the end of the same lists, so a league's
    // `legend` flag is what tells it apart afterwards. Custom teams stay in a list of their own.
    return {
      teams: [
        ...toTeams(year.Teams),
        ...toTeams(year.ClubItemTeams),
        ...toTeams(year.InternationalTeams),
        ...toTeams(year.LegendsTeams, true),
      ],
      teamLinks: makeRecords(links, (record) => new QVTeamLinkDTO(record)),
      customTeams: toTeams(year.CustomTeams),
      leagues: [...toLeagues(year.Leagues), ...toLeagues(year.LegendsLeagues, true)],
      nations: makeRecords(year.Nations, (id) => new QVNationDTO(id)),
    };
  }
}
