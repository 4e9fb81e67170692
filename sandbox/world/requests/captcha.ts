/*
 * Plays both the back end that asks for a captcha and the vendor that serves it. The vendor's
 * script shows a button that hands over a fixed token, and the validation route compares against
 * that same token. Two flags on the world steer this: one says whether the vendor is up, the other
 * is cleared by a successful validation.
 */
import { text } from '../answers.ts';
import { Refusal } from '../Refusal.ts';
import type { World } from '../World.ts';

const TOKEN = 'a-person-solved-this';

/** The vendor's loader: a page element with one button stands for the puzzle. */
const loader = `
  window.setupCaptcha?.({
    setConfig(options) {
      this.options = options;
      this.reset();
    },
    reset() {
      const button = document.createElement('button');
      button.textContent = 'I am a person';
      button.style.cssText = 'padding: 16px 24px; border-radius: 4px; background: white; color: black';
      button.onclick = () => this.options.onCompleted({ token: '${TOKEN}' });
      document.querySelector(this.options.selector)?.replaceChildren(button);
    },
  });`;

/** The captcha of the game-mode back end, and the vendor's service behind it. */
export function captcha(world: World): void {
  world.game('GET', '/captcha/fun/data', () => ({ pk: 'C0FFEE00-0000-4000-8000-000000000027', blob: 'sandbox' }));

  // A wrong or missing token is refused only while the vendor is up; during an outage validation
  // passes without one.
  world.game('POST', '/captcha/fun/validate', ({ body }) => {
    const { funCaptchaToken } = body as { funCaptchaToken?: string };
    if (funCaptchaToken !== TOKEN && world.isCaptchaVendorUp) throw new Refusal(460, 'The puzzle was not solved');
    world.isCaptchaDemanded = false;
    return undefined;
  });

  world.open('GET', '/captcha/api/v2/status.json', () => ({
    status: { indicator: world.isCaptchaVendorUp ? 'none' : 'critical' },
  }));
  world.open('GET', '/captcha/v2/{key}/api.js', () => text(loader, 'text/javascript'));
}
