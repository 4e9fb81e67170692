import { getAppMain } from '../../core/appMain.ts';
import { KXConfigurationRepository } from '../configuration/KXConfigurationRepository.ts';
import { HttpRequestMethod } from '../requests/HttpRequestMethod.ts';
import { KXHttpRequest } from '../requests/KXHttpRequest.ts';
import { QVGameDAO } from '../requests/QVGameDAO.ts';
import type { Load } from '../requests/results.ts';

export interface CaptchaData {
  /** The vendor's public key; the configuration has one for an answer without it. */
  readonly pk?: string;
  /** What the vendor's widget wants to know. */
  readonly blob?: string;
}

export interface CaptchaVendorStatus {
  readonly status: {
    /** "none" while nothing is out of order. */
    readonly indicator: string;
  };
}

/** Gets a captcha that the game-mode back end demands, and hands in the solution. */
export class QVCaptchaDAO extends QVGameDAO {
  getCaptchaData(): Load<CaptchaData | undefined> {
    return this._ask<CaptchaData, CaptchaData | undefined>({ path: '/captcha/fun/data' }, (body) => body);
  }

  /** The empty token tells that the vendor's service is down. */
  validateToken(funCaptchaToken: string): Load {
    const request = { path: '/captcha/fun/validate', method: HttpRequestMethod.POST, body: { funCaptchaToken } };
    return this._askForAny(request, (body) => body);
  }

  /** Asks the vendor whether its service is up. */
  checkHealth(): KXHttpRequest<CaptchaVendorStatus> {
    const host = getAppMain().getConfigRepository().getConfigString(KXConfigurationRepository.KEY_CAPTCHA_STATUS_HOST);
    const request = new KXHttpRequest<CaptchaVendorStatus>();
    request.setUrl(`${host}/api/v2/status.json`);
    request.send();
    return request;
  }
}
