/*
 * Turns one record of tactics data into a QVTacticsProfileVO. readPreset localizes the name,
 * translates both styles into the enums of the game and passes each formation to readFormation,
 * which puts the roles in order of position before it builds their objects. No state is kept
 * between calls.
 */
import type { TacticPlayerVariation } from '../enums/itemEnums.ts';
import { services } from '../../registries.ts';
import { QVLocalizationUtil } from '../QVLocalizationUtil.ts';
import { QVPlayerRoleVO } from '../roles/QVPlayerRoleVO.ts';
import type { TacticPlayerRole } from '../roles/TacticPlayerRole.ts';
import { QVTacticsProfileVO, type TacticsFormation } from './QVTacticsProfileVO.ts';
import { getDefensiveStyleFromLineHeight, getOffensiveStyleFromDBOffensiveStyle } from './tacticStyles.ts';

interface PresetFormationRecord {
  readonly id: number;
  readonly roles: readonly {
    readonly positionId: number;
    readonly id: TacticPlayerRole;
    readonly variation: TacticPlayerVariation;
  }[];
}

/** Tactics of the squad data file. */
export interface TacticsPresetRecord {
  readonly id: number;
  readonly name: string;
  readonly offStyle: { readonly id: number; readonly value: number };
  readonly defStyle: { readonly value: number };
  readonly formations: readonly PresetFormationRecord[];
}

function readFormation({ id, roles }: PresetFormationRecord): TacticsFormation {
  // toSorted works on a copy, so the record keeps its own order. Roles given for positions 7, 2
  // and 5 come out as 2, 5 and 7.
  const inOrder = roles.toSorted((a, b) => a.positionId - b.positionId);
  return {
    id,
    roles: inOrder.map((record) => {
      const role = new QVPlayerRoleVO(record.positionId);
      role.setRoleVariation(record.id, record.variation);
      return role;
    }),
  };
}

/** The file has a defensive style of its own, but it is the height of the line that counts. */
export function readPreset({ id, name, offStyle, defStyle, formations }: TacticsPresetRecord): QVTacticsProfileVO {
  // A line height of 70 becomes HIGH, as it lies above 60 and not above 90, and the 70 is kept
  // beside it as the value. An offensive id that is neither close support nor counter becomes
  // BALANCED.
  return new QVTacticsProfileVO({
    id,
    name: QVLocalizationUtil.tacticsPresetDbNameToName(name, services.Localization),
    offStyle: { id: getOffensiveStyleFromDBOffensiveStyle(offStyle.id), value: offStyle.value },
    defStyle: { id: getDefensiveStyleFromLineHeight(defStyle.value), value: defStyle.value },
    formations: formations.map(readFormation),
  });
}
