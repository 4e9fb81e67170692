import { getAppMain } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';
import { KXConfigurationRepository } from '../configuration/KXConfigurationRepository.ts';
import { HttpRequestMethod } from '../requests/HttpRequestMethod.ts';
import { KXHttpRequest } from '../requests/KXHttpRequest.ts';
import { QVHttpRequest } from '../requests/QVHttpRequest.ts';
import type { JWAuthenticationService } from '../session/JWAuthenticationService.ts';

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
export class QVCaptchaDAO extends KXObject {
  constructor(private readonly authDelegate: JWAuthenticationService) {
    super();
  }

  getCaptchaData(): QVHttpRequest<CaptchaData> {
    const request = new QVHttpRequest<CaptchaData>(this.authDelegate);
    request.setPath(`/qv/game/${GAME_NAME}/captcha/fun/data`);
    return services.QVBrixRequestQueue.send(request);
  }

  /** The empty token tells that the vendor's service is down. */
  validateToken(token: string): QVHttpRequest {
    const request = new QVHttpRequest(this.authDelegate);
    request.setPath(`/qv/game/${GAME_NAME}/captcha/fun/validate`);
    request.setRequestType(HttpRequestMethod.POST);
    request.setRequestBody({ funCaptchaToken: token });
    return services.QVBrixRequestQueue.send(request);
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
