import { ZDCPlayerRequirementType } from '../../../backend/wire/squads.ts';
import { KXObject } from '../../../core/base/KXObject.ts';

/** One of the conditions that a challenge sets; a key says what it is about. */
export interface SlotCondition {
  getFirstKey(): number;
  getFirstValue(key: number): number;
}

/** What a challenge says of one starting slot. */
export interface SlotRequirementRecord {
  readonly index: number;
  /** Only the types of `ZDCPlayerRequirementType` take the slot from the user. */
  readonly playerType: number;
  readonly elgReq?: readonly object[];
}

export class QVZDCPlayerRequirementDTO extends KXObject {
  readonly index: number;
  readonly playerType: number;

  constructor(
    record: SlotRequirementRecord,
    /** What the card in the slot stands for. */
    readonly elgReq: readonly SlotCondition[],
  ) {
    super();
    this.index = record.index;
    this.playerType = record.playerType;
  }

  isRegularBrickType(): boolean {
    return this.playerType === ZDCPlayerRequirementType.BRICK;
  }

  isCustomBrickType(): boolean {
    return this.playerType === ZDCPlayerRequirementType.CUSTOM_BRICK;
  }
}
