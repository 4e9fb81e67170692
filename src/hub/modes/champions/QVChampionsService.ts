import type { Load } from '../../../backend/requests/results.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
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
    return this.championsDAO.claimRewards();
  }

  reset(): void {
    this.championsDAO.reset();
  }
}
