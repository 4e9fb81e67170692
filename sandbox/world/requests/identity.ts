/*
 * Plays the login from the first page to the user records. The browser picks an account and is
 * sent back with a code, the code is redeemed for tokens, and the access token then opens the
 * account's own records. A refresh token can take the place of the code, and a holder of an access
 * token can get a further code without the page.
 */
import { redirect, html } from '../answers.ts';
import { codeArrivedPage, loginPage } from '../pages/loginPage.ts';
import { Refusal } from '../Refusal.ts';
import type { Call } from '../Router.ts';
import type { Account } from '../state/accounts.ts';
import type { World } from '../World.ts';

/** Where the platform sends the browser when the app's client names no address of its own. */
const CODE_PAGE = '/p/mobile/mirv/sarvel/code';
/**
 * With this redirect address the code is returned in the answer itself and the browser is sent
 * nowhere.
 */
const BACK_END_REDIRECT = 'kernit:rest';

/** The maker's identity platform: login page, tokens, one-time codes, user records. */
export function identity(world: World): void {
  const { tokens } = world;
  // An id that is undefined matches no account, so callers need to test only the account.
  const findAccount = (id: number | undefined) => world.accounts.find((account) => account.id === id);
  // A missing header passes through as undefined and ends in no account; each caller refuses that
  // itself.
  const bearer = ({ request }: Call) =>
    findAccount(tokens.read(request.headers.get('Authorization')?.replace(/^Bearer /, ''), 'access'));

  world.open('GET', '/connect/auth', ({ query, url }) => {
    // Has to come before the login page, because here the access token already says whose code it
    // is.
    if (query.get('redirect_uri') === BACK_END_REDIRECT) {
      const account = findAccount(tokens.read(query.get('access_token'), 'access'));
      if (!account) throw new Refusal(400, 'The access token is not good');
      return { code: world.codes.issue(account) };
    }
    // The first visit names no account and gets the page. The visit that names one comes to this
    // same address and goes on to the redirect.
    const chosen = world.accounts.find((account) => account.key === query.get('account'));
    if (!chosen) return html(loginPage(world.accounts, url));
    const target = query.get('redirect_uri') ?? url.origin + CODE_PAGE;
    // The state goes back as it came, so that the client can match the answer to its request;
    // URLSearchParams escapes both values.
    const answer = new URLSearchParams({ code: world.codes.issue(chosen), state: query.get('state') ?? '' });
    return redirect(`${target}?${answer}`);
  });

  world.open('GET', CODE_PAGE, () => html(codeArrivedPage()));

  // Any grant type other than a refresh is treated as a code. The parameters are read from the
  // query and not from the body.
  world.open('POST', '/connect/token', ({ query }) => {
    const isRefresh = query.get('grant_type') === 'refresh_token';
    const account = isRefresh
      ? findAccount(tokens.read(query.get('refresh_token'), 'refresh'))
      : world.codes.redeem(query.get('code'));
    if (!account) throw new Refusal(400, isRefresh ? 'The refresh token is not good' : 'The code is not good');
    return tokens.issue(account);
  });

  world.open('GET', '/connect/logout', () => undefined);

  // An empty object stands for a world without passkeys. The challenge is a new random one for
  // each request.
  world.open('POST', '/connect/passkey/login/options', ({ url }) =>
    world.hasPasskeys ? { rpId: url.hostname, challenge: { value: crypto.randomUUID() } } : {},
  );

  world.open('GET', '/proxy/identity/pids/me', (call) => {
    const account = bearer(call);
    if (!account) throw new Refusal(403, 'The access token is not good');
    return { pid: { pidId: account.id, country: account.country, email: account.email } };
  });

  world.open('GET', '/proxy/identity/pids/{accountId}/entitlements', (call) => {
    const account: Account | undefined = bearer(call);
    // Refuses a missing account as well as a different one, since undefined equals no number.
    // After this line the account is known to exist.
    if (account?.id !== Number(call.path.accountId)) throw new Refusal(403, 'Not this account’s token');
    const groups = call.query.getAll('groupName');
    // Only the groups that were asked for are listed, so a request without a groupName gets an
    // empty list.
    const entitlement = account.entitlements.filter(({ groupName }) => groups.includes(groupName));
    return { entitlements: { entitlement } };
  });
}
