import { KXObject } from '../../core/base/KXObject.ts';

/** The season and the objectives. */
export class JWObjectivesService extends KXObject {
  /** The season's tokens as the sign-in found them, for the campaign that loads next. */
  pendingUserTokenCount: number | undefined = undefined;

  setPendingUserTokenCount(count: number): void {
    this.pendingUserTokenCount = count;
  }

  reset(): void {
    this.pendingUserTokenCount = undefined;
  }
}
