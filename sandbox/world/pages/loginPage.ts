import type { Account } from '../state/accounts.ts';
import { escape, page } from './page.ts';

const BADGES = '/jw/fltOnlineAssets/SANDBOX/2027/voq/items/images/mobile/clubs/dark/';

/** The login page: a made-up account to choose in place of a password. */
export function loginPage(accounts: readonly Account[], address: URL): string {
  const rows = accounts.map(({ key, label, description, personas }) => {
    const target = new URL(address);
    target.searchParams.set('account', key);
    const badge = personas[0]?.clubs[0]?.badgeId ?? 0;
    return `<li><a id="${key}" href="${escape(target.pathname + target.search)}"><img src="${BADGES}${badge}.png" alt="">
      <span><b>${escape(label)}</b><small>${escape(description)}</small></span></a></li>`;
  });
  return page(
    'Sign in',
    `<h1>Who is playing?</h1><p>Every account here is made up. Choose the one to try.</p><ul>${rows.join('')}</ul>`,
  );
}

/** Where the browser lands with its code; the app closes it at once. */
export function codeArrivedPage(): string {
  return page('Signed in', '<h1>You’re signed in</h1><p>You can go back to the app.</p>');
}
