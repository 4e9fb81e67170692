import { KXObject } from '../../../core/base/KXObject.ts';
import { PlayerTrait, TraitDomain } from '../../enums/itemEnums.ts';

/** The traits of a domain have numbers in a row; here stands the last one of each. */
const domains: readonly (readonly [last: PlayerTrait, domain: TraitDomain])[] = [
  [PlayerTrait.TRAILBLAZING, TraitDomain.FINISHING],
  [PlayerTrait.INVENTIVE, TraitDomain.PASSING],
  [PlayerTrait.AERIAL_DEFENSE, TraitDomain.DEFENDING],
  [PlayerTrait.POSSESSION_HOLDER, TraitDomain.BALL_CONTROL],
  [PlayerTrait.ENFORCER, TraitDomain.PHYSICAL],
  [PlayerTrait.DEFLECTOR, TraitDomain.GOAL_KEEPER],
];

/** A play style of a player. */
export class QVTraitVO extends KXObject {
  constructor(
    readonly traitId: number,
    /** Whether the player has the stronger, "plus" form. */
    readonly isIcon: boolean,
  ) {
    super();
  }

  get category(): TraitDomain {
    const domain = this.traitId < 0 ? undefined : domains.find(([last]) => this.traitId <= last);
    return domain?.[1] ?? TraitDomain.UNDEFINED;
  }

  value(): Pick<this, 'traitId' | 'isIcon'> {
    return { traitId: this.traitId, isIcon: this.isIcon };
  }

  equals(other: unknown): boolean {
    return other instanceof QVTraitVO && other.traitId === this.traitId && other.isIcon === this.isIcon;
  }
}
