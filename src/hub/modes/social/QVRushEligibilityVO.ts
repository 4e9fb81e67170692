import { KXObject } from '../../../core/base/KXObject.ts';

interface Requirement {
  /** A `RushEligibilityAttribute`. */
  readonly attribute: number;
  /** A `RushEligibilityScope`. */
  readonly scope: number;
  /** A limit or a number, or the ids of what qualifies. */
  readonly targets: readonly number[];
}

/** What a social event asks of a player. */
export class QVRushEligibilityVO extends KXObject implements Requirement {
  constructor(
    readonly attribute: number,
    readonly scope: number,
    readonly targets: readonly number[],
  ) {
    super();
  }

  get isCombinedRequirement(): boolean {
    return this.targets.length > 1;
  }

  value(): Requirement {
    const { attribute, scope, targets } = this;
    return { attribute, scope, targets };
  }

  /** Equal targets in another list make another requirement. */
  equals(other: unknown): boolean {
    return (
      other instanceof QVRushEligibilityVO &&
      other.attribute === this.attribute &&
      other.scope === this.scope &&
      other.targets === this.targets
    );
  }
}
