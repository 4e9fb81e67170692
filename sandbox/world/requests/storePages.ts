/*
 * Serves the pages outside the app: the web app page, and for two console makers a sign-in page
 * and a points store. Signing in sends the browser back to the app with a code. Buying adds points
 * to the club as unclaimed; they join its balance only when the app claims them with such a code.
 */
import { APP_YEAR } from '../../../src/core/constants/appConstants.ts';
import { VOQDataUtils } from '../../../src/core/utils/VOQDataUtils.ts';
import { pointsProducts } from '../../../src/platform/browser/pointsProducts.ts';
import { html, redirect } from '../answers.ts';
import { consoleSignInPage, consoleStorePage, platformOf, webAppPage } from '../pages/consolePages.ts';
import { Refusal } from '../Refusal.ts';
import type { Handler } from '../Router.ts';
import type { Persona } from '../state/accounts.ts';
import type { ConsoleMaker } from '../state/ConsoleAccounts.ts';
import type { World } from '../World.ts';

/** Pages outside the app. The console makers have two: one asks for the use of an account, the other sells points. */
export function storePages(world: World): void {
  const { consoles } = world;
  // Collected once at set-up, so a persona added to an account later would not show up here.
  const personas = world.accounts.flatMap((account) => account.personas);

  const isOn = (maker: ConsoleMaker, { clubs }: Persona): boolean =>
    clubs.some(({ year, sku }) => year === APP_YEAR && VOQDataUtils.mapSkuToPlatform(sku) === platformOf[maker]);

  const signIn =
    (maker: ConsoleMaker): Handler =>
    ({ query, url }) => {
      const target = new URL(query.get('redirect_uri') ?? '', url);
      if (target.origin !== url.origin) throw new Refusal(400, 'Nobody registered this address');
      // One handler does both steps. The first visit names no player and gets the page with the
      // choices; a link on it leads back here with the player added, and that visit ends in the
      // redirect with a code.
      const chosen = personas.find(({ id }) => id === Number(query.get('player')));
      if (chosen) return redirect(`${target.href}?code=${consoles.signIn(maker, chosen.id)}`);
      const toAddress = (persona?: Persona): string => {
        if (!persona) return `${target.href}?error=access_denied&error_description=The%20player%20said%20no`;
        // Copying the whole address keeps redirect_uri in the link, which the second visit needs.
        const address = new URL(url);
        address.searchParams.set('player', String(persona.id));
        return address.pathname + address.search;
      };
      return html(
        consoleSignInPage(
          personas.filter((persona) => isOn(maker, persona)),
          toAddress,
        ),
      );
    };

  const sell =
    (maker: ConsoleMaker): Handler =>
    ({ query, url }) => {
      const customer = personas.find(({ id }) => id === consoles.getCustomer(maker));
      const product = pointsProducts.find(({ sku }) => sku === query.get('buy'));
      // Without a signed-in customer or a known product nothing is sold and the store page is
      // shown, with the points just bought if the address names them.
      if (!customer || !product) return html(consoleStorePage(customer, pointsProducts, query.get('bought')));
      world.clubOf(customer.id).unclaimedPoints += product.points;
      return redirect(`${url.pathname}?bought=${product.points}`); // reloading the page buys nothing more
    };

  world.open('GET', '/p/psn/api/authz/v3/oauth/authorize', signIn('psn'));
  world.open('GET', '/p/psn/category/{product}', sell('psn'));
  world.open('GET', '/p/ms/consumers/oauth2/v2.0/authorize', signIn('ms'));
  world.open('GET', '/p/ms/kvaro-points', sell('ms'));
  world.open('GET', '/p/webapp/', () => html(webAppPage()));
}
