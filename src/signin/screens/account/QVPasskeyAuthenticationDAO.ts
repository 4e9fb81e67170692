import { HttpRequestMethod } from '../../../backend/requests/HttpRequestMethod.ts';
import { KXHttpRequest } from '../../../backend/requests/KXHttpRequest.ts';
import type { KXHttpResponseDTO } from '../../../backend/requests/KXHttpResponseDTO.ts';
import type { KXObservable } from '../../../core/base/KXObservable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';

export class QVPasskeyAuthenticationDAO extends KXObject {
  /** Asks the identity platform for what a passkey sign-in needs. */
  checkPasskeySupport(connectHost: string, clientId: string): KXObservable<[answer: KXHttpResponseDTO]> {
    const request = new KXHttpRequest();
    request.setRequestType(HttpRequestMethod.POST);
    request.setUrl(`${connectHost}/connect/passkey/login/options`);
    request.setUrlVariables({ client_id: clientId });
    request.cache = false;
    request.send();
    return request;
  }
}
