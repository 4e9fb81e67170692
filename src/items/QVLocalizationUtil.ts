/*
 * Builds localization keys from ids and data names and has them turned into text, without keeping
 * any state. In most methods the caller hands over the localizer; the tactic role method takes it
 * from the service registry instead, so that has to be filled before the call. League, team and
 * pack keys contain `APP_YEAR`, which ties their texts to one season's entries, while nation,
 * formation and position keys have no year.
 */
import { APP_YEAR, BLANK_STR } from '../core/constants/appConstants.ts';
import { GrammaticalGender } from '../core/texts/grammar.ts';
import type { KXLocalizationService } from '../core/texts/KXLocalizationService.ts';
import { services } from '../registries.ts';
import { PlayerInjury, PlayerPosition } from './enums/itemEnums.ts';
import type { TacticPlayerRole } from './roles/TacticPlayerRole.ts';

type Localizer = Pick<KXLocalizationService, 'localize'>;

/** The names of what back ends and data files know by a number. */
export class QVLocalizationUtil {
  static nationIdToName(id: number, localizer: Localizer): string {
    return localizer.localize(`search.nationName.nation${id}`);
  }

  static nationIdToAbbr12(id: number, localizer: Localizer): string {
    return localizer.localize(`search.nationAbbr12.nation${id}`);
  }

  static nationIdToAbbr3(id: number, localizer: Localizer): string {
    return localizer.localize(`nationAbbrvByID_${id}`);
  }

  static leagueIdToName(id: number, localizer: Localizer): string {
    return localizer.localize(`global.leagueabbr15.${APP_YEAR}.league${id}`);
  }

  static leagueIdToAbbr5(id: number, localizer: Localizer): string {
    return localizer.localize(`global.leagueabbr5.${APP_YEAR}.league${id}`);
  }

  static teamIdToAbbr15(id: number, localizer: Localizer): string {
    return localizer.localize(`global.teamabbr15.${APP_YEAR}.team${id}`);
  }

  static teamIdToAbbr3(id: number, localizer: Localizer): string {
    return localizer.localize(`global.teamabbr3.${APP_YEAR}.team${id}`);
  }

  /** A pack here is what a new club starts with. */
  static packIdToSubtitle(id: number, localizer: Localizer): string {
    return localizer.localize(`onboarding.league.subtitle.${APP_YEAR}.pack${id}`);
  }

  static packIdToSpecialReward(id: number, localizer: Localizer, args: readonly (string | number)[]): string {
    return localizer.localize(`onboarding.league.specialReward.${APP_YEAR}.pack${id}`, args);
  }

  static formationDbNameToName(name: string, localizer: Localizer): string {
    return localizer.localize(`global.formation.${name}`);
  }

  static tacticsPresetDbNameToName(name: string, localizer: Localizer): string {
    // Preset keys are in capitals, so 'balanced' and 'Balanced' both lead to
    // IQ_SETTING_PRESET_BALANCED. Formation names, in contrast, go into their key as they are.
    return localizer.localize(`IQ_SETTING_PRESET_${name.toUpperCase()}`);
  }

  static roroDezovIdToName(
    id: number,
    localizer: Localizer,
    gender: GrammaticalGender = GrammaticalGender.NEUTER,
  ): string {
    // Ids start at 1: 5 gives playstyles.rorodezov5, while 0 and negative ids share the one key
    // for invalid ones.
    const key = id > 0 ? `playstyles.rorodezov${id}` : 'playstyles.invalid.rorodezov0';
    return localizer.localize(key, [], { gender });
  }

  /** What has no position has no name for it. */
  static positionIdToName(
    id: PlayerPosition,
    localizer: Localizer,
    gender: GrammaticalGender = GrammaticalGender.NEUTER,
  ): string {
    // `in` looks for the number among the enum object's keys, so this relies on `numericEnum`
    // having the numbers as keys too. An id such as -1 gives an empty text instead of a lookup.
    return id in PlayerPosition ? localizer.localize(`extendedPlayerInfo.positions.position${id}`, [], { gender }) : '';
  }

  static mapTacticRoleToLocString(
    role: TacticPlayerRole,
    gender: GrammaticalGender = GrammaticalGender.NEUTER,
  ): string {
    return services.Localization.localize(`tactics.roles.role${role}`, [], { gender });
  }

  static injuryTypeToName(injury: PlayerInjury, localizer: Localizer): string {
    // Has to come first: 'none' is itself a value of the enum and would pass the check below,
    // which would then look up card.desc.healing.none.
    if (injury === PlayerInjury.NONE) return BLANK_STR;
    return Object.values(PlayerInjury).includes(injury) ? localizer.localize(`card.desc.healing.${injury}`) : '';
  }

  /** For texts that are shown only where there is one. */
  static hasLocalizationString(key: string, localizer: Localizer): boolean {
    // Relies on the localizer answering an unknown key with an asterisk and the key, as in '*a.b'
    // for 'a.b'.
    return localizer.localize(key) !== `*${key}`;
  }
}
