/*
 * Loads the champions event and claims its rewards through the service. The latest answer decides
 * what currentEvent holds, and from that the hub tells whether its tile shows.
 */
import type { Load } from '../../../../backend/requests/results.ts';
import { QVViewModel } from '../../../../ui/base/QVViewModel.ts';
import type { ChampionsClaim, ChampionsHub } from '../../champions/QVChampionsDAO.ts';
import type { QVChampionsEventEntity } from '../../champions/QVChampionsEventEntity.ts';
import type { QVChampionsService } from '../../champions/QVChampionsService.ts';

export class QVChampionsViewModel extends QVViewModel {
  currentEvent: QVChampionsEventEntity | undefined;

  constructor(private readonly service: QVChampionsService) {
    super();
  }

  requestEvent(): Load<ChampionsHub> {
    const request = this.service.requestChampsHub();
    this._trackRequest(request, true, ({ success, response }) => {
      // A failed load clears the event as well, so rewards from an earlier answer are not offered
      // any longer.
      this.currentEvent = success ? response?.event : undefined;
    });
    return request;
  }

  claimRewards(): Load<ChampionsClaim> {
    const request = this.service.claimRewards();
    this._trackRequest(request, true);
    return request;
  }

  override dealloc(): void {
    super.dealloc();
    this.currentEvent = undefined;
  }
}
