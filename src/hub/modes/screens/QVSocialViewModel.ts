/*
 * Starts the social hub request and tracks it, then hands the same request back so that the caller
 * can wait for its result.
 */
import type { ServiceResult } from '../../../backend/requests/results.ts';
import { QVViewModel } from '../../../ui/base/QVViewModel.ts';
import type { SocialHub } from '../social/QVSocialDAO.ts';
import type { QVSocialService } from '../social/QVSocialService.ts';

export class QVSocialViewModel extends QVViewModel {
  constructor(private readonly service: QVSocialService) {
    super();
  }

  requestEvents(): ServiceResult<SocialHub> {
    const request = this.service.requestSocialHub();
    this._trackRequest(request, true);
    return request;
  }
}
