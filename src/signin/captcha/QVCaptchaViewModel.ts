/*
 * Passes each captcha request on to the DAO and registers it with the base view model before
 * handing it back, so a caller waits on the very request that is being tracked.
 */
import type { CaptchaData, CaptchaVendorStatus, QVCaptchaDAO } from '../../backend/captcha/QVCaptchaDAO.ts';
import type { Load } from '../../backend/requests/results.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';

/** Asks for all that a captcha takes. The user can't do anything else meanwhile. */
export class QVCaptchaViewModel extends QVViewModel {
  constructor(private readonly captchaDAO: QVCaptchaDAO) {
    super();
  }

  requestHealthCheck(): Load<CaptchaVendorStatus> {
    return this.track(this.captchaDAO.checkHealth());
  }

  requestCaptchaData(): Load<CaptchaData | undefined> {
    return this.track(this.captchaDAO.getCaptchaData());
  }

  validateToken(token: string): Load {
    return this.track(this.captchaDAO.validateToken(token));
  }

  /**
   * Returns the object it was given, not a copy or a wrapper, and keeps its content type, so the
   * public methods need no casts.
   */
  private track<Content>(request: Load<Content>): Load<Content> {
    this._trackRequest(request, true);
    return request;
  }
}
