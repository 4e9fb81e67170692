/*
 * Passes the screens' requests on to the DAO. Claiming is the one step with more to it: the claim
 * goes through claimPrize, which can ask the event when no rewards came back.
 */
import type { Load } from '../../../backend/requests/results.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { claimPrize } from '../claimPrize.ts';
import type { ChampionsClaim, ChampionsHub, QVChampionsDAO } from './QVChampionsDAO.ts';

/** The screens' way to the champions event. */
export class QVChampionsService extends KXObject {
  constructor(private readonly championsDAO: QVChampionsDAO) {
    super();
  }

  requestChampsHub(): Load<ChampionsHub> {
    return this.championsDAO.getChampsHub();
  }

  checkOutstandingRewards(): Load<{ readonly hasOutstandingRewards: boolean }> {
    return this.championsDAO.checkOutstandingRewards();
  }

  claimRewards(): Load<ChampionsClaim> {
    // Handed over as a function, so the event is loaded after the claim has been answered and not
    // before.
    const loadEvent = async () => (await resultOf(this.requestChampsHub())).response?.event;
    return claimPrize(this.championsDAO.claimRewards(), loadEvent);
  }

  reset(): void {
    this.championsDAO.reset();
  }
}
