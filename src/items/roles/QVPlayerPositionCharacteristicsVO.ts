/*
 * Describes a position by its group and the roles it allows, and compares such descriptions by
 * content. The list of roles is derived once from the map, so the map must not change afterwards.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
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
    // A map keeps its keys in the order of insertion, so the usual role stays first, where
    // `QVPlayerRoleVO` looks for the default.
    this.possibleRoles = [...roleVariationMap.keys()];
  }

  value(): Pick<this, 'positionGroup' | 'possibleRoles' | 'roleVariationMap'> {
    const { positionGroup, possibleRoles, roleVariationMap } = this;
    return { positionGroup, possibleRoles, roleVariationMap };
  }

  /**
   * The variations are compared only once the role lists agree, so walking through this side's
   * roles is enough.
   */
  equals(other: unknown): boolean {
    return (
      other instanceof QVPlayerPositionCharacteristicsVO &&
      other.positionGroup === this.positionGroup &&
      ValueUtils.areArraysShallowEqual(other.possibleRoles, this.possibleRoles) &&
      this.possibleRoles.every((role) =>
        ValueUtils.areArraysShallowEqual(other.roleVariationMap.get(role), this.roleVariationMap.get(role)),
      )
    );
  }
}
