/*
 * Renders the pages that stand in for a console maker's sign-in and store, and one for the web
 * app. Both lists consist of the same kind of link row, which escapes its texts before they go
 * into the page frame. Nothing is stored here: a choice is only a link, and the address behind it
 * tells the server what was picked.
 */
import { GamePlatform } from '../../../src/core/constants/GameSku.ts';
import type { PointsProduct } from '../../../src/platform/browser/pointsProducts.ts';
import type { Persona } from '../state/accounts.ts';
import type { ConsoleMaker } from '../state/ConsoleAccounts.ts';
import { escape, page } from './page.ts';

const BADGES = '/jw/fltOnlineAssets/SANDBOX/2027/voq/items/images/mobile/clubs/dark/';

export const platformOf: Readonly<Record<ConsoleMaker, GamePlatform>> = { psn: GamePlatform.PSN, ms: GamePlatform.XBL };

function row(address: string, title: string, note: string, badgeId?: number): string {
  // Compared with undefined, so a badge with id 0 still gets its picture.
  const badge = badgeId === undefined ? '' : `<img src="${BADGES}${badgeId}.png" alt="">`;
  return `<li><a href="${escape(address)}">${badge}<span><b>${escape(title)}</b><small>${escape(note)}</small></span></a></li>`;
}

/** Asks whose account the app may use. Any player can be chosen, also one who is not signed in to the app. */
export function consoleSignInPage(personas: readonly Persona[], toAddress: (persona?: Persona) => string): string {
  // A player without clubs gets an empty note and no badge.
  const rows = personas.map((persona) =>
    row(toAddress(persona), persona.name, persona.clubs[0]?.name ?? '', persona.clubs[0]?.badgeId),
  );
  // The last row calls toAddress without a persona, which is how a refusal is told apart from a
  // choice.
  return page(
    'Console account',
    `<h1>May Kvaro use your account?</h1>
    <p>This stands in for the console maker’s own page. Choose the player who buys.</p>
    <ul>${rows.join('')}${row(toAddress(), 'Don’t allow it', 'Back to the app without an account')}</ul>`,
  );
}

/** Sells points without money. */
export function consoleStorePage(
  customer: Persona | undefined,
  products: readonly PointsProduct[],
  bought: string | null,
): string {
  if (!customer) return page('Points', '<h1>Nobody is signed in</h1><p>Sign in from the app first.</p>');
  const rows = products.map(({ sku, points, price }) =>
    row(`?buy=${sku}`, `${points.toLocaleString('en')} points`, `€${price}`),
  );
  // The text in bought goes through Number before it is printed, so 1050 reads 1,050. Null and an
  // empty text both count as nothing bought.
  const title = bought
    ? `${Number(bought).toLocaleString('en')} points are yours`
    : `Points for ${escape(customer.name)}`;
  const note = bought ? 'Close this page, and the app fetches them.' : 'Nobody pays anything here.';
  return page('Points', `<h1>${title}</h1><p>${note}</p><ul>${rows.join('')}</ul>`);
}

/** Where players buy points for whom neither the app nor the console’s store sells any. */
export function webAppPage(): string {
  return page(
    'Web app',
    '<h1>This is the web app</h1><p>Points would be sold here. The sandbox has no more of it.</p>',
  );
}
