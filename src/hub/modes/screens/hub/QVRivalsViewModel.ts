/*
 * Loads the rivals event, asks for the week's reward sets and claims one of them by its id. Only
 * the event is kept, in currentEvent; the offer and the claim go back to the caller through the
 * returned request. All three requests are tracked.
 */
import type { Load } from '../../../../backend/requests/results.ts';
import { QVViewModel } from '../../../../ui/base/QVViewModel.ts';
import type { RivalsClaim, RivalsHub, WeeklyRivalsRewards } from '../../rivals/QVRivalsDAO.ts';
import type { QVRivalsEventEntity } from '../../rivals/QVRivalsEventEntity.ts';
import type { QVRivalsService } from '../../rivals/QVRivalsService.ts';

export class QVRivalsViewModel extends QVViewModel {
  currentEvent: QVRivalsEventEntity | undefined;

  constructor(private readonly service: QVRivalsService) {
    super();
  }

  requestEvent(): Load<RivalsHub> {
    const request = this.service.getEvent();
    this._trackRequest(request, true, ({ response }) => {
      // Set from the event request alone: asking for the weekly offer doesn't replace it.
      this.currentEvent = response?.event;
    });
    return request;
  }

  getWeeklyRewardsInfo(): Load<WeeklyRivalsRewards> {
    const request = this.service.getWeeklyRewardsInfo();
    this._trackRequest(request, true);
    return request;
  }

  claimWeeklyRivalsRewardsById(id: number): Load<RivalsClaim> {
    const request = this.service.claimWeeklyRivalsRewardsById(id);
    this._trackRequest(request, true);
    return request;
  }

  override dealloc(): void {
    // The base class goes first, and the event is dropped after it.
    super.dealloc();
    this.currentEvent = undefined;
  }
}
