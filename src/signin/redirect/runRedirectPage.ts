interface RedirectSettings {
  /** The first party's page for authorisations, the only one that this page leads to. */
  readonly authorizationPage: string;
  /** The app's id on its device. */
  readonly packageId: string;
}

/** What the page needs of its window. */
export type RedirectWindow = Pick<
  Window,
  'location' | 'navigator' | 'opener' | 'sessionStorage' | 'setTimeout' | 'focus' | 'close'
>;

/** The first party's redirect doesn't bring this value back, so the tab remembers it. */
const IS_NATIVE = 'isNative';
const TIME_TO_LEAVE = 2000;
const TIME_TO_RETURN = 500;

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text; // it was not escaped twice
  }
}

/**
 * Stands between the app and a console maker's account service: sends the browser on to the service, and hands back the
 * code or the error with which it returns. The app asks for the page in the system's browser and gets the result as a
 * link; a copy of the app in a browser asks for it as a window and gets a message.
 */
export function runRedirectPage(page: RedirectWindow, settings: RedirectSettings): void {
  const values = new URLSearchParams(page.location.search);
  if (values.get(IS_NATIVE) === 'true') page.sessionStorage.setItem(IS_NATIVE, 'true');
  if (page.sessionStorage.getItem(IS_NATIVE) === 'true') serveApp(page, settings, values);
  else serveOpener(page, settings, values);
}

function serveApp(page: RedirectWindow, settings: RedirectSettings, values: URLSearchParams): void {
  const code = values.get('code');
  const authorization = values.get('auth_uri') ?? '';
  const error = values.get('error');
  if (code) {
    returnToApp(page, settings, { code });
  } else if (isAuthorization(authorization, page, settings)) {
    page.setTimeout(() => {
      page.focus();
      page.location.assign(authorization);
    }, TIME_TO_LEAVE);
  } else if (error) {
    const description = decode(values.get('error_description') ?? '');
    returnToApp(page, settings, description ? { error, error_description: description } : { error });
  }
}

function serveOpener(page: RedirectWindow, settings: RedirectSettings, values: URLSearchParams): void {
  const opener: Window | null = page.opener;
  if (!opener) {
    page.location.assign('./');
    return;
  }
  const send = (message: object) => opener.postMessage(message, page.location.origin);
  const code = values.get('code');
  const authorization = decode(values.get('auth_uri') ?? '');
  const error = values.get('error');
  if (!code && isAuthorization(authorization, page, settings)) {
    send({ state: 'window_load' });
    page.focus();
    page.location.assign(authorization);
    return;
  }
  if (code) send({ state: 'auth_success', code });
  else if (error) {
    const description = decode(values.get('error_description') ?? '');
    send({ state: 'auth_fail', error: { description, id: error } });
  } else send({ state: 'unknown' });
  page.close();
}

/** Whoever makes a link to this page chooses the address; only the sandbox serves the first party's page without TLS. */
function isAuthorization(
  address: string,
  { location }: RedirectWindow,
  { authorizationPage }: RedirectSettings,
): boolean {
  if (!URL.canParse(address)) return false;
  const { protocol, origin, pathname } = new URL(address);
  const expected = new URL(authorizationPage, location.origin);
  const isSafe = protocol === 'https:' || origin === location.origin;
  return isSafe && origin === expected.origin && pathname === expected.pathname;
}

function returnToApp(page: RedirectWindow, { packageId }: RedirectSettings, result: Record<string, string>): void {
  const pairs = Object.entries(result).map((pair) => pair.map(encodeURIComponent).join('='));
  const target = `voq/auth-callback?${pairs.join('&')}`;
  const isAndroid = /android/i.test(page.navigator.userAgent);
  const link = isAndroid ? `intent://${target}#Intent;scheme=kvaro;package=${packageId};end` : `kvaro://${target}`;
  page.sessionStorage.removeItem(IS_NATIVE);
  page.setTimeout(() => page.location.assign(link), TIME_TO_RETURN);
}
