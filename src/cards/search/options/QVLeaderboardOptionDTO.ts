import { KXObject } from '../../../core/base/KXObject.ts';

/** One choice of a leaderboard: what it ranks, over which time or on which platform. */
export class QVLeaderboardOptionDTO extends KXObject {
  readonly id: string;
  /** The key of the text that the user reads. */
  readonly display: string;
  /** The kind of choice; empty for one that the app offers by itself. */
  groupId = '';

  constructor({ id, display }: Readonly<{ id: string; display: string }>) {
    super();
    this.id = id;
    this.display = display;
  }
}
