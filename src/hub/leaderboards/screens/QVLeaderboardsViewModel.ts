/*
 * Sends the two requests behind a leaderboard screen, one for the options and one for the data,
 * and hands each to the inherited request tracking before the caller gets it. The data request is
 * made with the permutation object held here, so choices belong on that object before the call.
 */
import type { Load } from '../../../backend/requests/results.ts';
import { services } from '../../../registries.ts';
import { QVViewModel } from '../../../ui/base/QVViewModel.ts';
import type { Leaderboard, LeaderboardOptions } from '../QVLeaderboardsDAO.ts';
import { QVLeaderboardPermutationDTO } from '../QVLeaderboardPermutationDTO.ts';

/** Which leaderboard shows, and the requests for it. Nothing can be tapped while one runs. */
export class QVLeaderboardsViewModel extends QVViewModel {
  readonly permutation = new QVLeaderboardPermutationDTO();

  requestLeaderboardOptions(): Load<LeaderboardOptions> {
    const request = services.Leaderboards.requestOptions();
    this._trackRequest(request, true);
    return request;
  }

  requestLeaderboardData(): Load<Leaderboard> {
    const request = services.Leaderboards.requestLeaderboardByPermutation(this.permutation);
    this._trackRequest(request, true);
    return request;
  }
}
