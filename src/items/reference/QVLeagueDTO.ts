/*
 * Builds a league from its record and looks up its names while being constructed. The texts must
 * therefore be in the localization service beforehand; texts added later don't change a league
 * that already exists.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { TextUtils } from '../../core/utils/TextUtils.ts';
import { services } from '../../registries.ts';
import { QVLocalizationUtil } from '../QVLocalizationUtil.ts';

export interface LeagueRecord {
  readonly LeagueId: number;
  readonly NationId: number;
}

export class QVLeagueDTO extends KXObject {
  readonly id: number;
  readonly nation: number;
  readonly name: string;
  readonly abbreviation: string;
  /** The name as lists are sorted and searched by it. */
  readonly sortName: string;

  constructor(
    record: LeagueRecord,
    /** Whether its players are legends of the past. */
    readonly legend = false,
  ) {
    super();
    this.id = record.LeagueId;
    this.nation = record.NationId;
    this.name = QVLocalizationUtil.leagueIdToName(this.id, services.Localization);
    this.abbreviation = QVLocalizationUtil.leagueIdToAbbr5(this.id, services.Localization);
    // Derived from `name`, which has to be set first. Searches must prepare their text the same
    // way to match.
    this.sortName = TextUtils.stripSpecialCharacters(this.name).toLowerCase();
  }
}
