/*
 * Passes the screens' calls for the event, the weekly prizes and the reset on to the DAO. A claim
 * also goes through claimPrize, together with a way to load the event.
 */
import type { Load } from '../../../backend/requests/results.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { claimPrize } from '../claimPrize.ts';
import type { QVRivalsDAO, RivalsClaim, RivalsHub, WeeklyRivalsRewards } from './QVRivalsDAO.ts';

/** The screens' way to the rivals event. */
export class QVRivalsService extends KXObject {
  constructor(private readonly rivalsDAO: QVRivalsDAO) {
    super();
  }

  getEvent(): Load<RivalsHub> {
    return this.rivalsDAO.getEvent();
  }

  getWeeklyRewardsInfo(): Load<WeeklyRivalsRewards> {
    return this.rivalsDAO.getWeeklyPrizeDetails();
  }

  claimWeeklyRivalsRewardsById(id: number): Load<RivalsClaim> {
    // Handed over as a function, so the event loads only if claimPrize calls it.
    const loadEvent = async () => (await resultOf(this.getEvent())).response?.event;
    return claimPrize(this.rivalsDAO.claimById(id), loadEvent);
  }

  reset(): void {
    this.rivalsDAO.reset();
  }
}
