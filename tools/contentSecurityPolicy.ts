import { createHash } from 'node:crypto';

/** The settings with addresses that scripts come from: the captcha's widget and the web store's checkout. */
const scriptAddresses = ['captchaApiHost', 'jwWebstoreHost', 'jwWebstoreJS', 'jwWebstoreResourceHost'];

function toOrigins(values: readonly unknown[]): string[] {
  const addresses = values.filter((value) => typeof value === 'string' && /^https?:/.test(value));
  return [...new Set(addresses.map((address) => new URL(address as string).origin))];
}

function listHosts(settings: Readonly<Record<string, unknown>>): string[] {
  const { brixAuthProtocol, brixAuthHost, dwenAuthProtocol, dwenAuthHost } = settings;
  const backEnds = [
    brixAuthHost && `${String(brixAuthProtocol)}://${String(brixAuthHost)}`,
    dwenAuthHost && `${String(dwenAuthProtocol)}://${String(dwenAuthHost)}`,
  ];
  return toOrigins([...Object.values(settings), ...backEnds]);
}

/** Checksums of what stands in the page itself: whatever gets in later has none. */
function hashInline(page: string, tag: 'script' | 'style'): string[] {
  return Array.from(page.matchAll(new RegExp(`<${tag}>(.*?)</${tag}>`, 'gs')), ([, content = '']) => {
    return `'sha256-${createHash('sha256').update(content).digest('base64')}'`;
  });
}

/** Lets a page run and load what is its own, and what comes from the hosts that the settings name; nothing else. */
export function contentSecurityPolicy(page: string, settings: Readonly<Record<string, unknown>>): string {
  const hosts = listHosts(settings);
  const directives: Readonly<Record<string, readonly string[]>> = {
    'default-src': ["'none'"],
    'script-src': ["'self'", ...hashInline(page, 'script'), ...toOrigins(scriptAddresses.map((key) => settings[key]))],
    'style-src': ["'self'", ...hashInline(page, 'style')],
    'img-src': ["'self'", 'data:', 'blob:', ...hosts],
    'font-src': ["'self'"],
    'connect-src': ["'self'", ...hosts],
    'frame-src': ["'self'", ...hosts],
    'form-action': ["'none'"],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
  };
  return Object.entries(directives)
    .map(([name, sources]) => [name, ...sources].join(' '))
    .join('; ');
}
