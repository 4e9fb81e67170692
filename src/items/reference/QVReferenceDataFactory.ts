import { KXObject } from '../../core/base/KXObject.ts';
import { QVItemRarityDTO, type RarityRecord } from './QVItemRarityDTO.ts';
import { QVKeyAttributeVO, type KeyAttributeRecord } from './QVKeyAttributeVO.ts';
import { QVLeagueDTO, type LeagueRecord } from './QVLeagueDTO.ts';
import { QVNationDTO } from './QVNationDTO.ts';
import { QVTeamDTO, type TeamRecord } from './QVTeamDTO.ts';
import { QVTeamLinkDTO, type TeamLinkRecord } from './QVTeamLinkDTO.ts';

/** One year of the team configuration file. */
export interface TeamConfigYear {
  readonly Year: number | string;
  readonly Teams?: readonly TeamRecord[];
  readonly ClubItemTeams?: readonly TeamRecord[];
  readonly InternationalTeams?: readonly TeamRecord[];
  readonly LegendsTeams?: readonly TeamRecord[];
  readonly CustomTeams?: readonly TeamRecord[];
  readonly Leagues?: readonly LeagueRecord[];
  readonly LegendsLeagues?: readonly LeagueRecord[];
  readonly Nations?: readonly number[];
}

export interface TeamConfiguration {
  readonly customTeams: readonly QVTeamDTO[];
  readonly leagues: readonly QVLeagueDTO[];
  readonly nations: readonly QVNationDTO[];
  readonly teams: readonly QVTeamDTO[];
  readonly teamLinks: readonly QVTeamLinkDTO[];
}

/** Makes records from the data files of the content host. */
export class QVReferenceDataFactory extends KXObject {
  generateRarities(records: readonly RarityRecord[]): QVItemRarityDTO[] {
    return records.map((record) => new QVItemRarityDTO(record));
  }

  generateKeyAttributes(records: readonly KeyAttributeRecord[]): QVKeyAttributeVO[] {
    return records.map((record) => new QVKeyAttributeVO(record));
  }

  /** A list that the file lacks counts as empty. */
  generateTeamConfiguration(year: TeamConfigYear, links: readonly TeamLinkRecord[]): TeamConfiguration {
    const { Teams = [], ClubItemTeams = [], InternationalTeams = [], LegendsTeams = [], CustomTeams = [] } = year;
    const { Leagues = [], LegendsLeagues = [], Nations = [] } = year;
    return {
      teams: [
        ...[...Teams, ...ClubItemTeams, ...InternationalTeams].map((record) => new QVTeamDTO(record)),
        ...LegendsTeams.map((record) => new QVTeamDTO(record, true)),
      ],
      teamLinks: links.map((record) => new QVTeamLinkDTO(record)),
      customTeams: CustomTeams.map((record) => new QVTeamDTO(record)),
      leagues: [
        ...Leagues.map((record) => new QVLeagueDTO(record)),
        ...LegendsLeagues.map((record) => new QVLeagueDTO(record, true)),
      ],
      nations: Nations.map((id) => new QVNationDTO(id)),
    };
  }
}
