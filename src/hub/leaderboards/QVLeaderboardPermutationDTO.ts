import { KXObject } from '../../core/base/KXObject.ts';

/** Which leaderboard is meant. */
export class QVLeaderboardPermutationDTO extends KXObject {
  /** What it ranks. */
  category = 'competitor';
  /** Over which time. */
  period = 'alltime';
  /** Whom it lists. */
  view = 'top100';
  /** "local" for the clubs of the user's own platform, "global" for all. */
  platform = 'local';
}
