import type { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { accessobjects } from '../../registries.ts';
import { QVCaptchaViewModel } from './QVCaptchaViewModel.ts';

const IN_ORDER = 'none';

async function ask<Answer>(request: (captcha: QVCaptchaViewModel) => KXObservable<[Answer]>): Promise<Answer> {
  const captcha = new QVCaptchaViewModel(accessobjects.Captcha);
  const answer = await resultOf(request(captcha));
  captcha.dealloc();
  return answer;
}

/** Whether the vendor says that its captchas can be solved at the moment. */
export async function isCaptchaVendorUp(): Promise<boolean> {
  const { success, response } = await ask((captcha) => captcha.requestHealthCheck());
  return success && response?.status?.indicator === IN_ORDER;
}

/** Whether the back end is content with the token that a captcha has brought. */
export async function isCaptchaAccepted(token: string): Promise<boolean> {
  return (await ask((captcha) => captcha.validateToken(token))).success;
}
