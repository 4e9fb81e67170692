/*
 * Passes the screens' calls on to the DAO and hands back its loads unchanged. It keeps no state of
 * its own: stored leaderboards live in the DAO, so reset() has to reach it there to forget the
 * user.
 */
import type { Load } from '../../backend/requests/results.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { QVLeaderboardPermutationDTO } from './QVLeaderboardPermutationDTO.ts';
import type { Leaderboard, LeaderboardOptions, QVLeaderboardsDAO } from './QVLeaderboardsDAO.ts';

/** The screens' way to the leaderboards. */
export class QVLeaderboardsService extends KXObject {
  constructor(private readonly leaderboardsDao: QVLeaderboardsDAO) {
    super();
  }

  requestOptions(): Load<LeaderboardOptions> {
    return this.leaderboardsDao.getOptions();
  }

  requestLeaderboardByPermutation(selection: QVLeaderboardPermutationDTO): Load<Leaderboard> {
    return this.leaderboardsDao.getLeaderboardByPermutation(selection);
  }

  reset(): void {
    this.leaderboardsDao.reset();
  }
}
