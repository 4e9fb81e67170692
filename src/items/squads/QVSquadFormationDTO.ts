/*
 * Joins a formation's raw record with the position objects that its slots stand for. The squad
 * repository looks these up and passes them in beside the record, so positions have to be loaded
 * before formations. Everything is set once in the constructor, and the methods just read it.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { services } from '../../registries.ts';
import type { PlayerPosition } from '../enums/itemEnums.ts';
import { QVLocalizationUtil } from '../QVLocalizationUtil.ts';
import type { QVSquadPositionDTO } from './QVSquadPositionDTO.ts';

export interface SquadFormationRecord {
  readonly id: number;
  readonly name: string;
  readonly index: number;
  readonly generalPositionSlots: readonly PlayerPosition[];
  readonly uniquePositionSlots: readonly number[];
}

/** Where the starting eleven stand; its lists follow the squad's slots. */
export class QVSquadFormationDTO extends KXObject {
  readonly id: number;
  /** The name that squads and back ends know it by, as in "f433a". */
  readonly name: string;
  /** Its place in lists of formations. */
  readonly index: number;
  readonly generalPositions: readonly PlayerPosition[];
  readonly uniquePositions: readonly number[];
  readonly displayName: string;

  constructor(
    record: SquadFormationRecord,
    readonly positions: readonly QVSquadPositionDTO[],
  ) {
    super();
    this.id = record.id;
    this.name = record.name;
    this.index = record.index;
    this.generalPositions = record.generalPositionSlots;
    this.uniquePositions = record.uniquePositionSlots;
    // The name is formatted once, with the localization in place at that moment. A formation built
    // earlier keeps its old text.
    this.displayName = QVLocalizationUtil.formationDbNameToName(record.name, services.Localization);
  }

  getId(): number {
    return this.id;
  }

  getName(): string {
    return this.name;
  }

  getDisplayName(): string {
    return this.displayName;
  }

  getPositions(): readonly QVSquadPositionDTO[] {
    return this.positions;
  }

  /**
   * Slots count from 0; one beyond the list gives undefined.
   */
  getPosition(slot: number): QVSquadPositionDTO | undefined {
    return this.positions[slot];
  }
}
