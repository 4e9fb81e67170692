/*
 * Pairs a role with a position as a value that is compared by its content, not by identity.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import type { PlayerPosition } from '../enums/itemEnums.ts';
import type { TacticPlayerRole } from './TacticPlayerRole.ts';

/** What one of the back end's role numbers stands for. */
export class BrixPlayerRoleCharacteristicsVO extends KXObject {
  constructor(
    readonly role: TacticPlayerRole,
    readonly position: PlayerPosition,
  ) {
    super();
  }

  value(): Pick<this, 'role' | 'position'> {
    return { role: this.role, position: this.position };
  }

  /**
   * Anything of another class, null included, is unequal, so callers needn't check beforehand.
   */
  equals(other: unknown): boolean {
    return (
      other instanceof BrixPlayerRoleCharacteristicsVO && other.role === this.role && other.position === this.position
    );
  }
}
