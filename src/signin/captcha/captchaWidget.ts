import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { getAppMain } from '../../core/appMain.ts';
import { el } from '../../ui/base/el.ts';

/** What the vendor's widget wants to know. */
export interface CaptchaOptions {
  /** Names the element that takes the widget. */
  readonly selector: string;
  readonly mode: 'inline';
  readonly language: string;
  readonly publicKey: string;
  readonly data?: { readonly blob: string };
  readonly onCompleted: (result: { readonly token: string }) => void;
}

interface CaptchaEnforcement {
  setConfig(options: CaptchaOptions): void;
  /** Starts anew a widget that has been used before. */
  reset(): void;
}

declare global {
  interface Window {
    /** The vendor's script calls it by name once it has loaded. */
    setupCaptcha?: (enforcement: CaptchaEnforcement) => void;
  }
}

const SCRIPT_ID = 'funCaptchaHeaderScript';

let hasBeenUsed = false;

/** Shows the widget when both the vendor's script and the options are there, whichever comes first. */
export function showCaptchaWidget(options: Promise<CaptchaOptions>): void {
  window.setupCaptcha = (enforcement) =>
    void options.then((ready) => {
      enforcement.setConfig(ready);
      if (hasBeenUsed) enforcement.reset();
      hasBeenUsed = true;
    });
  const configuration = getAppMain().getConfigRepository();
  const host = configuration.getConfigString(KXConfigurationRepository.KEY_CAPTCHA_API_HOST);
  const key = configuration.getConfigString(KXConfigurationRepository.KEY_FUNCAPTCHA_PK);
  const script = el('script', { id: SCRIPT_ID, src: `${host}/v2/${key}/api.js`, async: true, defer: true });
  script.dataset.callback = 'setupCaptcha';
  document.head.append(script);
}

export function removeCaptchaWidget(): void {
  document.getElementById(SCRIPT_ID)?.remove();
  delete window.setupCaptcha;
}
