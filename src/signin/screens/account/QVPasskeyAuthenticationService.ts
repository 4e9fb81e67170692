import type { KXHttpResponseDTO } from '../../../backend/requests/KXHttpResponseDTO.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { QVPasskeyAuthenticationDAO } from './QVPasskeyAuthenticationDAO.ts';

function isFilled(value: unknown): boolean {
  return typeof value === 'string' && value.trim() !== '';
}

function offersPasskeys({ success, response }: KXHttpResponseDTO): boolean {
  if (!success || !ValueUtils.isObject(response)) return false;
  const { rpId, challenge } = response;
  return isFilled(rpId) && ValueUtils.isObject(challenge) && isFilled(challenge.value);
}

/** Knows whether the identity platform offers passkeys; it asks only once. */
export class QVPasskeyAuthenticationService extends KXObject {
  private readonly dao = new QVPasskeyAuthenticationDAO();
  private isSupported: boolean | undefined;
  private request: KXObservable<[answer: KXHttpResponseDTO]> | undefined;

  checkPasskeySupport(connectHost: string, clientId: string): KXObservable<[isSupported: boolean]> {
    const result = new KXObservable<[isSupported: boolean]>();
    if (this.isSupported !== undefined) return result.notify(this.isSupported);
    this.request = this.dao.checkPasskeySupport(connectHost, clientId).observe(this, (request, answer) => {
      request.unobserve(this);
      this.isSupported = offersPasskeys(answer);
      result.notify(this.isSupported);
    });
    return result;
  }

  override dealloc(): void {
    this.request?.unobserve(this);
    this.isSupported = undefined;
    this.dao.dealloc();
    super.dealloc();
  }
}
