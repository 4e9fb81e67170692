/*
 * Passes what the screens ask for to the DAO and reshapes its answers with `serve` and
 * `claimPrize`. Both scopes of a load run through `requestCurrentEvent`, and a claim brings along
 * its own way to load the full event.
 */
import { serve, type Load, type ServiceResult } from '../../../backend/requests/results.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { claimPrize } from '../claimPrize.ts';
import type { QVVorthalDAO, VorthalClaim, VorthalHub } from './QVVorthalDAO.ts';

/** The screens' way to the offline squad matches. */
export class QVVorthalService extends KXObject {
  constructor(private readonly vorthalDAO: QVVorthalDAO) {
    super();
  }

  requestCurrentEventFullScope(): ServiceResult<VorthalHub> {
    return this.requestCurrentEvent(false);
  }

  requestCurrentEventReducedScope(): ServiceResult<VorthalHub> {
    return this.requestCurrentEvent(true);
  }

  requestCurrentEvent(isReduced: boolean): ServiceResult<VorthalHub> {
    return serve(this.vorthalDAO.getHub(isReduced), ({ response }) => response);
  }

  claimRewards(): Load<VorthalClaim> {
    // A function, so that nothing is loaded before `claimPrize` calls it; an answer without data
    // gives undefined.
    const loadEvent = async () => (await resultOf(this.requestCurrentEventFullScope())).data?.event;
    return claimPrize(this.vorthalDAO.claimRewards(), loadEvent);
  }

  reset(): void {
    this.vorthalDAO.reset();
  }
}
