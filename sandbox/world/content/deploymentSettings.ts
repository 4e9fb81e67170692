/*
 * Gives the app the settings that belong to one deployment. The hosts are derived from the URL
 * that the app asked, so its later calls come back to the same origin, whatever the port. The
 * made-up secrets are drawn from fixed seeds, and so they do not change between requests or
 * restarts.
 */
import { Random } from '../Random.ts';

const LETTERS_AND_DIGITS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';
const HEX_DIGITS = '0123456789abcdef';

/** A made-up secret: the same for the same seed, of no use anywhere else. */
function secret(seed: number, length: number, alphabet: string): string {
  // A fresh generator for each call, so a secret depends on its arguments alone and not on what
  // was drawn before. Callers use the seeds 1 to 4; with a seed and alphabet used twice, the
  // shorter secret would be the beginning of the longer one.
  const random = new Random(seed);
  return Array.from({ length }, () => random.pick([...alphabet])).join('');
}

/** What a deployment adds to the app's own configuration file; `url` is the address that the app asked. */
export function deploymentSettings({ origin, host, protocol }: URL): Record<string, unknown> {
  // URL.protocol ends in a colon: "https:" becomes "https". It goes out beside host, which has no
  // scheme of its own, while origin holds both.
  const scheme = protocol.replace(':', '');
  return {
    brixAuthHost: host,
    brixAuthProtocol: scheme,
    brixClientId: 'KVARO-SANDBOX-GAME',
    dwenAuthHost: host,
    dwenAuthProtocol: scheme,
    parnConnectHost: origin,
    parnPortalHost: origin,
    parnProxyHost: origin,
    parnClientId: 'KVARO-SANDBOX-APP',
    parnClientSecret: `${secret(1, 65, LETTERS_AND_DIGITS)}_20270101000000`,
    parnSourceId: '270001',
    ageVerificationHost: origin,
    qorURL: `${origin}/telemetry/events`,
    resourceRoot: origin,
    resourceBase: '/jw/fltOnlineAssets/',
    storageCipherKey: secret(2, 32, LETTERS_AND_DIGITS),
    sellId: 270027,
    packageId: 'com.example.kvaro',
    revenueSDKConfig: {
      VexCentralServicesConfig: { applicationId: 'kvaro-sandbox' },
      VexAnalyticsConfig: { environment: 'sandbox', consent: true },
      VexAppTrackingConfig: { apiKey: `vex_${secret(3, 8, HEX_DIGITS)}`, apiSecret: secret(4, 32, HEX_DIGITS) },
    },
    funCaptchaPublicKey: 'C0FFEE00-0000-4000-8000-000000000027',
    captchaApiHost: `${origin}/captcha`,
    captchaStatusHost: `${origin}/captcha`,
    webappBaseUrl: `${origin}/p/webapp/`,
    psnOAuthHost: `${origin}/p/psn`,
    psnG5ClientId: 'sandbox-psn-g5',
    psnG4ClientId: 'sandbox-psn-g4',
    psnG5ProductId: 'kvaro-points-g5',
    psnG4ProductId: 'kvaro-points-g4',
    psnRedirectUri: `${origin}/psnauth.html`,
    psnStoreHost: `${origin}/p/psn`,
    msClientId: 'sandbox-ms',
    msAuthHost: `${origin}/p/ms`,
    msRedirectUri: `${origin}/msauth.html`,
    msStoreHost: `${origin}/p/ms`,
    jwWebstoreHost: origin,
    jwWebstoreJS: `${origin}/p/webstore.js`,
    jwWebstoreResourceHost: origin,
  };
}
