/*
 * Passes on the requests of the home screen and its helpers and tracks each one for the time the
 * screen lives. Plain questions go through `ask`, while those about rewards go through `block` and
 * hold back taps as well.
 */
import type { Load } from '../../backend/requests/results.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { ChampionsClaim } from '../modes/champions/QVChampionsDAO.ts';
import type { RivalsClaim, WeeklyRivalsRewards } from '../modes/rivals/QVRivalsDAO.ts';
import type { VorthalClaim } from '../modes/vorthal/QVVorthalDAO.ts';

/** The home screen's requests, of which nobody hears any more once the screen is gone. */
export class QVHomeHubViewModel extends QVViewModel {
  /**
   * The request is tracked before it becomes a promise, so callers can simply await the answer.
   */
  ask<Answer>(request: KXObservable<[answer: Answer]>): Promise<Answer> {
    this._trackRequest(request);
    return resultOf(request);
  }

  // Nothing can be tapped during a claim, so each is made once.

  claimChampionsRewards(): Load<ChampionsClaim> {
    return this.block(services.Champions.claimRewards());
  }

  getWeeklyRivalsRewardsInfo(): Load<WeeklyRivalsRewards> {
    return this.block(services.Rivals.getWeeklyRewardsInfo());
  }

  claimWeeklyRivalsRewardsById(id: number): Load<RivalsClaim> {
    return this.block(services.Rivals.claimWeeklyRivalsRewardsById(id));
  }

  claimVorthalRewards(): Load<VorthalClaim> {
    return this.block(services.Vorthal.claimRewards());
  }

  /**
   * Returns the same request it was given, so the caller still has to listen for the answer, as
   * `RewardBanners` does with `resultOf`.
   */
  private block<Response>(request: Load<Response>): Load<Response> {
    this._trackRequest(request, true);
    return request;
  }
}
