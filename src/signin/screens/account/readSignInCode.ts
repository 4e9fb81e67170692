import { KXConfigurationRepository } from '../../../backend/configuration/KXConfigurationRepository.ts';
import { getAppMain } from '../../../core/appMain.ts';

/** Where the client's redirect address may lie beside the platform's hosts: on the device itself. */
const DEVICE = '127.0.0.1';

function mayEndSignIn({ hostname, origin }: URL): boolean {
  const configuration = getAppMain().getConfigRepository();
  const hosts = [
    configuration.getConfigString(KXConfigurationRepository.KEY_PARN_PORTAL_HOST),
    configuration.getConfigString(KXConfigurationRepository.KEY_PARN_CONNECT_HOST),
  ];
  return hostname === DEVICE || hosts.some((host) => URL.canParse(host) && new URL(host).origin === origin);
}

/**
 * The code that the login page hands over in its last address. One on a foreign host, or without the state that the page
 * was given, is not taken: it could sign the user in to somebody else's account.
 */
export function readSignInCode(address: string, state: string): string | undefined {
  if (!URL.canParse(address)) return undefined;
  const url = new URL(address);
  if (!mayEndSignIn(url) || url.searchParams.get('state') !== state) return undefined;
  const [, code] = /[?&]code=([^&#]+)/.exec(url.search) ?? []; // still escaped, as the exchange passes it on
  return code;
}
