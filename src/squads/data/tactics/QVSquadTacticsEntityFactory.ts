/*
 * Makes tactics from two sources: the default for an unused slot, filled from the squad, and the
 * stored ones, read from records. Both end in the entity's constructor, which has defaults for
 * most of what is left undefined. An unknown slot or state in a record leads to a fallback instead
 * of an error.
 */
import { KXObject } from '../../../core/base/KXObject.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import type { QVSquadFormationDTO } from '../../../items/squads/QVSquadFormationDTO.ts';
import { DefensiveLineHeightBreakpoint } from '../../../items/squads/tacticStyles.ts';
import { services } from '../../../registries.ts';
import { findFormation } from '../findFormation.ts';
import { createRoles } from './createRoles.ts';
import { QVSquadTacticsEntity, type IndexedValue, type TacticOptions } from './QVSquadTacticsEntity.ts';
import { SquadMentalityStyle, TacticsProfileSlot, TacticState } from './tacticEnums.ts';

/** A tactic as the back end sends it. */
export interface TacticRecord {
  readonly squadId: number;
  readonly tacticName?: string;
  /** The name of a `TacticState`. */
  readonly state?: string;
  /** The name of a `TacticsProfileSlot`. */
  readonly tactic?: string;
  readonly formation?: string;
  readonly positions?: readonly IndexedValue[];
  readonly instructions?: readonly IndexedValue[];
  readonly styles?: readonly IndexedValue[];
}

interface SquadWithTactics {
  getId(): number;
  getFormation(): QVSquadFormationDTO | undefined;
}

type SlotName = keyof typeof TacticsProfileSlot & string;

/** The squad's own order holds for the first tactic. */
function readOrder(slot: TacticsProfileSlot, positions: TacticRecord['positions']): number[] | undefined {
  if (slot === TacticsProfileSlot.TACTICS_SLOT_1) return undefined;
  // Starts from 0 to 10, so a position without an entry keeps its own number. Entries beyond 10
  // are dropped, and the last of two for the same position wins.
  const order = Array.from({ length: 11 }, (_, index) => index);
  for (const { index, value } of readList(positions)) if (index in order) order[index] = value;
  return order;
}

function readStyles(styles: TacticRecord['styles']): Partial<TacticOptions> {
  // A style that isn't in the record stays undefined, and the constructor then takes its balanced
  // default. No defensive style is read here, so it follows from the height.
  const valueOf = (style: SquadMentalityStyle) => readList(styles).find(({ index }) => index === style)?.value;
  return {
    buildUpRoroDezov: valueOf(SquadMentalityStyle.BUILD_UP_PLAY) as TacticOptions['buildUpRoroDezov'],
    defensiveLineHeight: valueOf(SquadMentalityStyle.DEFENSIVE_LINE_HEIGHT),
  };
}

/** Makes the tactics of squads. */
export class QVSquadTacticsEntityFactory extends KXObject {
  static getTacticStateFromBrixState(state?: string): TacticState {
    if (state === 'ACTIVE') return TacticState.ACTIVE;
    return state === 'DELETED' ? TacticState.DELETED : TacticState.INACTIVE;
  }

  /** What fills a slot that the user has not used. */
  createDefaultMentality(id: TacticsProfileSlot, squad: SquadWithTactics, active = false): QVSquadTacticsEntity {
    const formation = squad.getFormation();
    // `customized` and `modified` are left at false, which lets setDefaultFormation still replace
    // the formation later.
    return new QVSquadTacticsEntity({
      id,
      squadId: squad.getId(),
      name: services.Localization.localize('tactics.label.defaultTactic'),
      state: active ? TacticState.ACTIVE : TacticState.INACTIVE,
      formation,
      instructions: createRoles(formation),
      defensiveLineHeight: DefensiveLineHeightBreakpoint.DEEP_END,
    });
  }

  createMentality(record: TacticRecord): QVSquadTacticsEntity {
    // A missing or unknown name gives the first slot. The stored positions are then ignored too,
    // as readOrder goes by this id.
    const id = TacticsProfileSlot[record.tactic as SlotName] ?? TacticsProfileSlot.TACTICS_SLOT_1;
    const formation = findFormation(record.formation);
    // Stored roles are matched by their place in the list, so the list has to follow the order of
    // the formation's positions.
    return new QVSquadTacticsEntity({
      id,
      squadId: record.squadId,
      name: record.tacticName,
      state: QVSquadTacticsEntityFactory.getTacticStateFromBrixState(record.state),
      customized: true,
      formation,
      positions: readOrder(id, record.positions),
      instructions: createRoles(
        formation,
        readList(record.instructions).map(({ value }) => value),
      ),
      ...readStyles(record.styles),
    });
  }
}
