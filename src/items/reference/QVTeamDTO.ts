import { KXObject } from '../../core/base/KXObject.ts';
import { TextUtils } from '../../core/utils/TextUtils.ts';
import { services } from '../../registries.ts';
import { QVLocalizationUtil } from '../QVLocalizationUtil.ts';
import { makeRecords } from './makeRecords.ts';
import { QVTeamKitDTO, type TeamKitRecord } from './QVTeamKitDTO.ts';

export interface TeamRecord {
  readonly TeamId: number;
  readonly LeagueId: number;
  readonly Kit?: readonly TeamKitRecord[];
}

/** A club or national team. */
export class QVTeamDTO extends KXObject {
  readonly id: number;
  readonly league: number;
  readonly kits: readonly QVTeamKitDTO[];
  readonly name: string;
  /** The name as lists are sorted and searched by it. */
  readonly sortName: string;

  constructor(
    record: TeamRecord,
    /** Whether its players are legends of the past. */
    readonly legend = false,
  ) {
    super();
    this.id = record.TeamId;
    this.league = record.LeagueId;
    this.kits = makeRecords(record.Kit, (kit) => new QVTeamKitDTO(kit));
    this.name = QVLocalizationUtil.teamIdToAbbr15(this.id, services.Localization);
    this.sortName = TextUtils.stripSpecialCharacters(this.name).toLowerCase();
  }
}
