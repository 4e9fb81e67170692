import { KXObject } from '../../core/base/KXObject.ts';

/** Why a back end refused a request. */
export abstract class KXServerErrorVO extends KXObject {
  constructor(
    /** The back end's own error code, or an HTTP status. */
    readonly code: number,
    readonly reason: string,
  ) {
    super();
  }

  value(): number {
    return this.code;
  }

  /** Whether the other is the same back end's error with the same code. */
  equals(other: unknown): boolean {
    return other instanceof KXServerErrorVO && other.constructor === this.constructor && other.code === this.code;
  }
}
