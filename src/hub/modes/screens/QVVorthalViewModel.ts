/*
 * Loads the vorthal event for a screen and claims its rewards. The event is kept in currentEvent,
 * which the hub reads once the request has finished. Both kinds of request are tracked and also
 * returned to the caller.
 */
import type { Load, ServiceResult } from '../../../backend/requests/results.ts';
import { QVViewModel } from '../../../ui/base/QVViewModel.ts';
import type { VorthalClaim, VorthalHub } from '../vorthal/QVVorthalDAO.ts';
import type { QVVorthalEventEntity } from '../vorthal/QVVorthalEventEntity.ts';
import type { QVVorthalService } from '../vorthal/QVVorthalService.ts';

export class QVVorthalViewModel extends QVViewModel {
  currentEvent: QVVorthalEventEntity | undefined;

  constructor(private readonly service: QVVorthalService) {
    super();
  }

  requestEvent(): ServiceResult<VorthalHub> {
    const request = this.service.requestCurrentEventFullScope();
    this._trackRequest(request, true, ({ data }) => {
      // An answer without an event clears the one held before.
      this.currentEvent = data?.event && this.sortedEvent(data.event);
    });
    return request;
  }

  claimRewards(): Load<VorthalClaim> {
    const request = this.service.claimRewards();
    this._trackRequest(request, true);
    return request;
  }

  /** Brings the event's own tiers into the order in which the user climbs them. */
  sortedEvent(event: QVVorthalEventEntity): QVVorthalEventEntity {
    event.prizeTiers.sort((one, other) => other.level - one.level);
    return event;
  }

  override dealloc(): void {
    super.dealloc();
    // Without an event the hub finds no rewards here any more.
    this.currentEvent = undefined;
  }
}
