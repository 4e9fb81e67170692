import { KXObject } from '../../core/base/KXObject.ts';
import type { PlayerPositionGroup, TacticPlayerVariation } from '../enums/itemEnums.ts';
import type { TacticPlayerRole } from './TacticPlayerRole.ts';

/** The roles that a position allows, each with its variations; what comes first is the usual choice. */
export type RoleVariationMap = ReadonlyMap<TacticPlayerRole, readonly TacticPlayerVariation[]>;

const noRoles: RoleVariationMap = new Map();

/** What can be played in a position. */
export class QVPlayerPositionCharacteristicsVO extends KXObject {
  readonly possibleRoles: readonly TacticPlayerRole[];

  constructor(
    readonly positionGroup: PlayerPositionGroup,
    readonly roleVariationMap = noRoles,
  ) {
    super();
    this.possibleRoles = [...roleVariationMap.keys()];
  }
}
