/*
 * Puts a sandbox world in place of the network and builds the lower layers of the app on it, with
 * a user signed in. `connect` does this in order: the `fetch` stub, the application object, the
 * services, and then the user and the sessions. What the app sends through `fetch` is noted in
 * `sent` and answered by the world, while the set-up itself talks to the world directly and so
 * stays out of that list. The registries are shared by the whole module graph, so a second
 * `connect` replaces the entries of the first.
 */
import { vi } from 'vitest';
import { deploymentSettings } from '../sandbox/world/content/deploymentSettings.ts';
import { World } from '../sandbox/world/World.ts';
import type { KVAROApp } from '../src/app/KVAROApp.ts';
import { KXConfigurationRepository } from '../src/backend/configuration/KXConfigurationRepository.ts';
import { QVConfigurationDAO } from '../src/backend/configuration/QVConfigurationDAO.ts';
import { QVConfigurationService } from '../src/backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../src/backend/configuration/QVServerSettingsRepository.ts';
import { QVBrixRequestQueueService } from '../src/backend/requests/queues/QVBrixRequestQueueService.ts';
import { QVMetricsService } from '../src/backend/requests/queues/QVMetricsService.ts';
import { JWAuthenticationDAO } from '../src/backend/session/JWAuthenticationDAO.ts';
import { JWAuthenticationService } from '../src/backend/session/JWAuthenticationService.ts';
import { QVUserDAO } from '../src/backend/user/QVUserDAO.ts';
import { QVUserEntity } from '../src/backend/user/QVUserEntity.ts';
import { QVUserFactory } from '../src/backend/user/QVUserFactory.ts';
import { QVUserService } from '../src/backend/user/QVUserService.ts';
import { setAppMain } from '../src/core/appMain.ts';
import { QVNotificationDispatcher } from '../src/core/base/QVNotificationDispatcher.ts';
import { GAME_NAME } from '../src/core/constants/appConstants.ts';
import { AuthenticationState } from '../src/core/constants/AuthenticationState.ts';
import { KXUserSettingsService } from '../src/core/storage/KXUserSettingsService.ts';
import { QVNativeStorage } from '../src/core/storage/QVNativeStorage.ts';
import { KXLocalizationService } from '../src/core/texts/KXLocalizationService.ts';
import { plugins } from '../src/platform/plugins.ts';
import { accessobjects, repositories, services } from '../src/registries.ts';
import { withinTest } from './lateAnswers.ts';

export { resultOf } from '../src/core/base/resultOf.ts';

/** The sandbox in place of the network. Like the network it gives up when the request is aborted. */
export function answerFrom(world: World, sent: string[]): typeof fetch {
  return (input, init) => {
    // `fetch` takes a string, a URL or a request; this makes one form of them all, with the method
    // and the full address filled in.
    const request = new Request(input, init);
    // Noted before the answer is there, so requests that fail or are aborted are listed too. Host
    // and query are left out: an entry reads like `GET /some/path`.
    sent.push(`${request.method} ${new URL(request.url).pathname}`);
    const answer = new Promise<Response>((resolve, reject) => {
      request.signal.onabort = () => reject(request.signal.reason); // not a page listener, which tests count
      world.handle(request).then(resolve, reject);
    });
    return withinTest(answer);
  };
}

/** As much of the application object as lies below the screens. */
function createApp(): KVAROApp {
  const configuration = new KXConfigurationRepository();
  // The spread comes second, so a `requestTimeout` among the deployment settings would win over
  // the 30000 given here.
  configuration.setDataObject({ requestTimeout: 30000, ...deploymentSettings(new URL(location.href)) });
  const dispatcher = new QVNotificationDispatcher();
  const storage = new QVNativeStorage();
  // Only these three getters exist. The cast below hides that from the type checker, so code that
  // calls another method of the application object fails with a TypeError.
  const app: Partial<KVAROApp> = {
    getConfigRepository: () => configuration,
    getDefaultDispatcher: () => dispatcher,
    getStorage: () => storage,
  };
  return app as KVAROApp;
}

/**
 * Builds the user from two sources: the account as the world holds it, and the personas from the
 * answer to an account request. The request goes to `world.handle` and not through `fetch`, so
 * tests don't find it in `sent`.
 */
async function readUser(world: World, accountKey: string): Promise<QVUserEntity> {
  const account = world.account(accountKey);
  const headers = { 'Kernit-Access-Code': world.codes.issue(account) };
  const request = new Request(`${location.origin}/qv/game/${GAME_NAME}/v2/user/accountinfo`, { headers });
  const { userAccountInfo } = await (await world.handle(request)).json();
  // The account calls these fields `id` and `country`; the entity also gets them as `pidId` and
  // `ipCountry`.
  const user = new QVUserEntity({ ...account, pidId: account.id, ipCountry: account.country });
  for (const persona of new QVUserFactory().generatePersonaEntities(userAccountInfo.personas)) user.addPersona(persona);
  return user;
}

/**
 * What a test needs to steer the back ends and to look at the traffic. `sent` is the very array
 * that the `fetch` stub writes to, so it keeps growing after `connect` has returned.
 */
export interface Connection {
  readonly world: World;
  /** Method and path of each request, in the order in which they went out. */
  readonly sent: string[];
}

/**
 * Gives the app a sandbox of its own and signs one of its accounts in to both back ends. From there on everything that
 * sends requests can be tested.
 */
export async function connect(accountKey = 'regular', world = new World()): Promise<Connection> {
  const sent: string[] = [];
  // Stands until the globals are unstubbed or stubbed anew.
  vi.stubGlobal('fetch', answerFrom(world, sent));

  setAppMain(createApp());

  const account = world.account(accountKey);
  // Issues a new token or code at each call. `token2code` calls `onSuccess` before it returns, so
  // nothing has to be awaited.
  plugins.identity = {
    getAccessToken: () => world.tokens.issue(account).access_token,
    token2code: (_client, _sequence, onSuccess) =>
      onSuccess({ success: true, status: 200, response: { code: world.codes.issue(account) } }),
  };

  // This one instance goes into the configuration and user objects below. They have to share it,
  // because the sessions filled in further down belong to it.
  const authentication = new JWAuthenticationService(new JWAuthenticationDAO());
  services.Authentication = authentication;
  services.QVBrixRequestQueue = new QVBrixRequestQueueService();
  services.Metrics = new QVMetricsService();
  services.UserSettings = new KXUserSettingsService();
  repositories.ServerSettings = new QVServerSettingsRepository();
  // `Chemistry` is not set here: the DAO gets what the registry holds at this moment, so whoever
  // needs a certain one has to put it there before calling `connect`.
  accessobjects.Configuration = new QVConfigurationDAO(
    authentication,
    repositories.ServerSettings,
    repositories.Chemistry,
  );
  services.Configuration = new QVConfigurationService(accessobjects.Configuration, repositories.ServerSettings);
  services.Localization = new KXLocalizationService(accessobjects.Configuration);

  const user = await readUser(world, accountKey);
  // Opens the sessions in the world, which gives one id for each back end; the app's sessions must
  // carry these same ids.
  const ids = world.signIn(accountKey);
  const { hostname, protocol } = authentication.getBrixShard();
  // Fills in the existing session object instead of replacing it, so whoever holds it already sees
  // the values.
  Object.assign(authentication.getBrixSession(), { id: ids.gameSession, hostname, protocol });
  authentication.getDWENSession().id = ids.seasonSession;
  // Both sessions get the same user object, which is also made the current user below.
  for (const session of [authentication.getBrixSession(), authentication.getDWENSession()]) {
    session.user = user;
    session.state = AuthenticationState.AUTHENTICATED;
  }
  accessobjects.User = new QVUserDAO(authentication, services.QVBrixRequestQueue);
  services.User = new QVUserService(accessobjects.User);
  services.User.setCurrent(user);
  return { world, sent };
}
