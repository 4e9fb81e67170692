/*
 * Translates the tactics a manager brings into the profile object that squads work with. The
 * formation comes first, because roles can only be built from its positions. Styles and
 * instructions are read as lists, and gaps in them are skipped or replaced by 0.
 */
import { KXObject } from '../core/base/KXObject.ts';
import type { TacticPresetRecord } from '../items/records/ItemRecord.ts';
import { readList } from '../items/records/reading/readValues.ts';
import { QVPlayerRoleVO } from '../items/roles/QVPlayerRoleVO.ts';
import { QVTacticsProfileVO } from '../items/squads/QVTacticsProfileVO.ts';
import {
  getDefensiveStyleFromLineHeight,
  getOffensiveStyleFromDBOffensiveStyle,
} from '../items/squads/tacticStyles.ts';
import { repositories } from '../registries.ts';

/** Makes squads and tactics from the back end's data. */
export class QVSquadEntityFactory extends KXObject {
  /** The tactics that a manager brings along; none when their formation is unknown. */
  createTacticPreset(managerId: number, preset: TacticPresetRecord): QVTacticsProfileVO | undefined {
    const formation = repositories.Squad.getFormation(preset.formation);
    if (!formation?.id) {
      console.warn('Unrecognised formation sent by manager');
      return undefined;
    }
    // The meaning lies in the order: the first style is the build-up, the second the line height.
    // Values of 2 and 60 give buildUp 2 and lineHeight 60.
    const [buildUp, lineHeight] = readList(preset.styles).map((style) => style?.value);
    const roles = readList(preset.instructions).flatMap((instruction) => {
      const position = formation.getPosition(instruction?.index);
      // The empty list makes flatMap drop the entry, so three instructions with one unknown
      // position give two roles.
      if (!position) return [];
      const role = new QVPlayerRoleVO(position.typeId);
      role.parseBitwiseInteger(instruction.value);
      return role;
    });
    return new QVTacticsProfileVO({
      id: managerId,
      name: preset.name,
      formations: [{ id: formation.id, roles }],
      offStyle: { id: getOffensiveStyleFromDBOffensiveStyle(buildUp ?? 0), value: 0 },
      defStyle: { id: getDefensiveStyleFromLineHeight(lineHeight ?? 0), value: lineHeight ?? 0 },
    });
  }
}
