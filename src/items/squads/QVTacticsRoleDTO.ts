/*
 * Carries a tactical role from the squad data file and splits its id into role and variation. The
 * constructor copies the record's fields over, and the two getters work out their halves from the
 * id on each call, so nothing has to be kept in step with it.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import type { PlayerPositionGroup, TacticPlayerVariation } from '../enums/itemEnums.ts';
import type { TacticPlayerRole } from '../roles/TacticPlayerRole.ts';

/**
 * The variation fills the lowest six bits of an id, and the role the six above them.
 */
const BS_TACTICAL_ROLE_PRIMARY = 6;
const BM_TACTICAL_ROLE_PRIMARY = 63;
const BM_TACTICAL_ROLE_VARIATION = 63;

/** A role of the squad data file. */
export interface TacticsRoleRecord {
  readonly id: number;
  readonly line: number;
  readonly lineMoveRate: number;
  readonly formWidthLevel: number;
  readonly columnMoveRate: number;
  /**
   * Passed on as it comes; nothing here looks inside, so its type stays open.
   */
  readonly instructions: unknown;
  readonly defaultAttackingWorkRateRange: unknown;
  readonly defaultDefensiveWorkRateRange: unknown;
  readonly defensiveRoleType: number;
  readonly offensiveRoleType: number;
  readonly position: PlayerPositionGroup;
}

/** A role, in one variation, that players of a group of positions can take. */
export class QVTacticsRoleDTO extends KXObject {
  /** Role and variation in one number. */
  readonly id: number;
  readonly line: number;
  readonly lineMoveRate: number;
  readonly formWidthLevel: number;
  readonly columnMoveRate: number;
  readonly instructions: unknown;
  readonly defaultAttackingWorkRateRange: unknown;
  readonly defaultDefensiveWorkRateRange: unknown;
  readonly defensiveRoleType: number;
  readonly offensiveRoleType: number;
  readonly positionGroup: PlayerPositionGroup;

  constructor(record: TacticsRoleRecord) {
    super();
    this.id = record.id;
    this.line = record.line;
    this.lineMoveRate = record.lineMoveRate;
    this.formWidthLevel = record.formWidthLevel;
    this.columnMoveRate = record.columnMoveRate;
    this.instructions = record.instructions;
    this.defaultAttackingWorkRateRange = record.defaultAttackingWorkRateRange;
    this.defaultDefensiveWorkRateRange = record.defaultDefensiveWorkRateRange;
    this.defensiveRoleType = record.defensiveRoleType;
    this.offensiveRoleType = record.offensiveRoleType;
    // The record says "position", but the value is a group of positions.
    this.positionGroup = record.position;
  }

  get type(): TacticPlayerRole {
    // The shift drops the variation and the mask drops whatever lies above the role: 200 >> 6 is
    // 3, and 4296, which is 4096 more, gives 67 and then 3 again.
    return ((this.id >> BS_TACTICAL_ROLE_PRIMARY) & BM_TACTICAL_ROLE_PRIMARY) as TacticPlayerRole;
  }

  get variation(): TacticPlayerVariation {
    // For the id 200 this leaves 8, as 200 is 3 * 64 + 8. The cast checks nothing at run time, so
    // a number that the enum lacks comes through as it is.
    return (this.id & BM_TACTICAL_ROLE_VARIATION) as TacticPlayerVariation;
  }
}
