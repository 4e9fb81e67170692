/*
 * Takes the broker and its native store controllers from the sign-in to the credited points,
 * against a simulated back end. The in-app browser is replaced by a recorder, so opening a page
 * only adds its URL to opened; the tests visit that address themselves and feed the code back as a
 * deep link. What the delegate is told lands in heard as pairs of name and detail. The checks run
 * asynchronously, so the tests wait for the length of that array.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import configuration from '../../../../config/config.json';
import { openClub, type OpenClub } from '../../../../test/openClub.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { GamePlatform, GameSku } from '../../../core/constants/GameSku.ts';
import { plugins } from '../../../platform/plugins.ts';
import { services } from '../../../registries.ts';
import { gClickShield } from '../../../ui/layers/shields.ts';
import type { KXFirstPartyStoreDelegate } from './FirstPartyStore.ts';
import { QVJWPointsBrokerWindowController } from './QVJWPointsBrokerWindowController.ts';

const { MTX_ENABLED } = QVServerSettingsRepository.KEY;

let app: OpenClub;
let broker: QVJWPointsBrokerWindowController;
let delegate: KXFirstPartyStoreDelegate;
/** The pages that the system's browser was asked to open. */
let opened: URL[];
/** What the delegate hears. */
let heard: unknown[];

beforeEach(async () => {
  app = await openClub();
  // Client ids and store addresses are read from here when initWithDelegate builds the store
  // controller, so this has to come first.
  app.app.getConfigRepository().setDataObject(configuration);
  opened = [];
  plugins.inAppBrowser = { open: (url: string) => opened.push(new URL(url)) } as unknown as typeof plugins.inAppBrowser;
  heard = [];
  const hear = (name: string) => (detail?: unknown) => heard.push([name, detail]);
  delegate = {
    handleStoreAuthError: hear('auth error'),
    handleStoreClientError: hear('error'),
    onEntitlementPreCheck: hear('signed in'),
    onEntitlementConsume: hear('credited'),
    onStoreWindowClose: hear('closed'),
  };
  broker = new QVJWPointsBrokerWindowController();
  broker.initWithDelegate(delegate);
});

afterEach(() => broker.dealloc());

const resume = () => document.dispatchEvent(new Event('resume'));
const wait = (milliseconds: number) => new Promise((resolve) => window.setTimeout(resolve, milliseconds));
/**
 * The length must match exactly: an entry too many fails the wait just as a missing one does.
 */
const untilHeard = (count: number) => vi.waitFor(() => expect(heard).toHaveLength(count), { interval: 5 });

const visit = (address: string) => app.world.handle(new Request(new URL(address, location.origin)));

/** Opens the sign-in and chooses the player at that place, as the user does; answers the code. */
async function signIn(place = 0): Promise<string> {
  broker.openStoreWindow();
  const page = await visit(opened.at(-1)!.searchParams.get('auth_uri')!);
  const links = new DOMParser().parseFromString(await page.text(), 'text/html').querySelectorAll('a');
  // The redirect is not followed; its Location header holds the code that would come back to the
  // app.
  const { headers } = await visit(links[place]!.getAttribute('href')!);
  return new URL(headers.get('Location')!).searchParams.get('code')!;
}

test('a console player signs in, buys and gets the points on return, once', async () => {
  const { club } = app;
  // Left over from earlier: the check after the sign-in credits these 100, the purchase adds 1050,
  // which makes the 1150 at the end.
  club.unclaimedPoints = 100;
  const before = club.balances.POINTS!;
  services.URL.process(`kvaro://voq/auth-callback?code=${await signIn()}`);
  await untilHeard(1);
  expect(heard).toEqual([['signed in', true]]);
  await vi.waitFor(() => expect(services.User.getUser()!.points.amount).toBe(before + 100));

  broker.openStoreWindow();
  expect([opened.at(-1)!.pathname, broker.needsTransactionCheck()]).toEqual(['/p/psn/category/kvaro-points-g5', true]);
  await visit(`${opened.at(-1)!.pathname}?buy=kvaro.points.1050`);
  // However often the app resumes, the purchase may be credited only once.
  resume();
  resume();
  await untilHeard(2);
  resume();
  // That nothing more happens cannot be awaited, so this leaves time for a surplus credit to show
  // up.
  await wait(600);
  expect([heard[1], heard.length, club.balances.POINTS]).toEqual([['credited', true], 2, before + 1150]);
  await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
});

test('someone else’s account switches the purchase of points off', async () => {
  // The second link on the page belongs to another player, which the check answers with code 442.
  services.URL.process(`kvaro://voq/auth-callback?code=${await signIn(1)}`);
  await untilHeard(1);
  expect(heard).toEqual([['error', { id: 'precheck_fail', code: 442 }]]);
  expect(services.Configuration.checkFeatureEnabled(MTX_ENABLED)).toBe(false);
});

test('what could not be credited is told, also after a fault of the back end', async () => {
  services.URL.process(`kvaro://voq/auth-callback?code=${await signIn()}`);
  await untilHeard(1);
  // A single failed request ends in entitlement_fail. The empty app.dialogs shows that the fault
  // opens no dialog of its own, so telling the user is left to the delegate.
  app.world.faults.add({ path: '/store/transaction', status: 500, times: 1 });
  broker.performEntitlementCheck(broker.authenticationCode);
  await untilHeard(2);
  expect([heard[1], app.dialogs]).toEqual([['error', { id: 'entitlement_fail' }], []]);
});

test('only a sign-in that was asked for counts', async () => {
  const links = (...pairs: string[]) => broker.handleAuthCallbackDeepLink(pairs);
  // No sign-in has been opened yet, so this code is dropped.
  links('code=early');
  broker.openStoreWindow();
  resume();
  // An empty code is still a code: it signs nobody in, and it also keeps the error beside it from
  // being reported.
  links('code=', 'error=denied');
  links('state=1');
  expect([heard, broker.isAuthenticated()]).toEqual([[], false]);
  links('error=access_denied', 'error_description=The%20player%20said%20no');
  // The error ended the sign-in, so a code counts again only after the next opening.
  links('code=late');
  expect([heard, broker.isAuthenticated()]).toEqual([[['auth error', 'access_denied']], false]);
  broker.openStoreWindow();
  // A code that is not empty wins over the error, and its "+", "%2F" and "=" arrive unchanged.
  links('code=a+b%2F=', 'error=denied');
  expect(broker.authenticationCode).toBe('a+b%2F=');
});

// An unknown sku has no endpoint of its own, so the store address stays at the bare host entry. A
// PC persona has no store at all: nothing opens and nothing is heard.
test.each([
  [GamePlatform.PSN, GameSku.PS5, 'sandbox-psn-g5', '/p/psn/category/kvaro-points-g5'],
  [GamePlatform.PSN, GameSku.PS4, 'sandbox-psn-g4', '/p/psn/category/kvaro-points-g4'],
  [GamePlatform.XBL, GameSku.XBX, 'sandbox-ms', '/p/ms/kvaro-points'],
  [GamePlatform.XBL, GameSku.UNKNOWN, 'sandbox-ms', '/p/ms'],
  [GamePlatform.PC, GameSku.PC, undefined, undefined],
])('%s with %s has the client %s and the store %s', async (platform, sku, clientId, store) => {
  const persona = services.User.getUser()!.getSelectedPersona()!;
  vi.spyOn(persona, 'platform', 'get').mockReturnValue(platform);
  vi.spyOn(persona, 'sku', 'get').mockReturnValue(sku);
  vi.spyOn(persona, 'isG5', 'get').mockReturnValue(sku === GameSku.PS5);
  // Builds the controller anew, as the one from beforeEach was made before the persona's getters
  // were replaced.
  broker.initWithDelegate(delegate);
  broker.openStoreWindow();
  const authorization = opened[0]?.searchParams.get('auth_uri');
  expect(authorization ? new URL(authorization).searchParams.get('client_id') : undefined).toBe(clientId);
  // Even a made-up code makes the next opening lead to the store; the one entry awaited below
  // comes from the check of that code.
  broker.handleAuthCallbackDeepLink(['code=unknown']);
  await untilHeard(store ? 1 : 0);
  broker.openStoreWindow();
  expect(opened[1]?.pathname).toBe(store);
});
