/*
 * Sets up enough of the app inside the page to make items from a sandbox world. It replaces
 * window.fetch so that requests the world serves are answered in the page, signs in, and fills the
 * app object and the shared services with the resulting session. Texts and reference data are then
 * loaded before the items are made. The order in openSandbox matters, as later steps read what
 * earlier ones have set.
 */
import { deploymentSettings } from '../../../sandbox/world/content/deploymentSettings.ts';
import { remoteConfig } from '../../../sandbox/world/content/remoteConfig.ts';
import { World } from '../../../sandbox/world/World.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import type { KVAROApp } from '../../app/KVAROApp.ts';
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { QVConfigurationDAO } from '../../backend/configuration/QVConfigurationDAO.ts';
import { QVConfigurationService } from '../../backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { QVBrixRequestQueueService } from '../../backend/requests/queues/QVBrixRequestQueueService.ts';
import { QVMetricsService } from '../../backend/requests/queues/QVMetricsService.ts';
import { JWAuthenticationDAO } from '../../backend/session/JWAuthenticationDAO.ts';
import { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import { setAppMain } from '../../core/appMain.ts';
import { QVNotificationDispatcher } from '../../core/base/QVNotificationDispatcher.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { KXUserSettingsService } from '../../core/storage/KXUserSettingsService.ts';
import { KXLocalizationService } from '../../core/texts/KXLocalizationService.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVHyperCosmeticsDAO } from '../../items/reference/QVHyperCosmeticsDAO.ts';
import { QVHyperCosmeticsService } from '../../items/reference/QVHyperCosmeticsService.ts';
import { factories, repositories, services } from '../../registries.ts';

function createApp(): void {
  const configuration = new KXConfigurationRepository();
  configuration.setDataObject({ requestTimeout: 30000, ...deploymentSettings(new URL(location.href)) });
  configuration.setDataObject(remoteConfig);
  const dispatcher = new QVNotificationDispatcher();
  // Only these three getters exist. The cast keeps the compiler from objecting, so code that calls
  // any other method of the app fails when it runs.
  setAppMain({
    getConfigRepository: () => configuration,
    getDefaultDispatcher: () => dispatcher,
    getStorage: () => localStorage,
  } as unknown as KVAROApp);
}

function createServices(gameSession: string): void {
  const authentication = new JWAuthenticationService(new JWAuthenticationDAO());
  const { hostname, protocol } = authentication.getBrixShard();
  // The id from the world's sign-in is written straight into the session object, together with the
  // shard's host and protocol; the gallery reads the id back from there for its own request.
  Object.assign(authentication.getBrixSession(), { id: gameSession, hostname, protocol });
  createReferenceTables();
  repositories.ServerSettings = new QVServerSettingsRepository();
  services.Authentication = authentication;
  services.QVBrixRequestQueue = new QVBrixRequestQueueService();
  services.Metrics = new QVMetricsService();
  services.UserSettings = new KXUserSettingsService();
  // One DAO serves both configuration and texts. It shares the server settings repository with the
  // configuration service, so that repository has to be created before this line.
  const dao = new QVConfigurationDAO(authentication, repositories.ServerSettings, repositories.Chemistry);
  services.Configuration = new QVConfigurationService(dao, repositories.ServerSettings);
  services.Localization = new KXLocalizationService(dao);
  services.Cosmetics = new QVHyperCosmeticsService(new QVHyperCosmeticsDAO());
  services.EventToken = { getDefinition: () => undefined } as never; // no card here stands for one
}

async function loadTexts(): Promise<void> {
  const { Localization } = services;
  // The file's name comes from the current locale, so the language has to be set before. The
  // dynamic texts are added after these, and an absent response adds nothing.
  const own = await fetch(`/loc/${Localization.locale.toBCPString()}.json`);
  Localization.addLocalizationStrings(await own.json());
  const { response } = await resultOf(services.Configuration.requestDynamicLocalization());
  Localization.addLocalizationStrings(response ?? {});
}

/** Signs in to a sandbox inside the page, so that a gallery has items as users see them. Answers every item there is. */
export async function openSandbox(lang: string): Promise<QVItemEntity[]> {
  const world = new World();
  // The browser's own fetch is kept before it is replaced. Looked up by name inside the new
  // function, it would be that function, calling itself without end.
  const { fetch: askServer } = window;
  window.fetch = (input, init) => {
    // A Request takes a string, a URL or another request alike and makes a relative address
    // absolute; new URL would throw on a bare /loc/en.json.
    const request = new Request(input, init);
    return world.serves(new URL(request.url).pathname) ? world.handle(request) : askServer(request);
  };
  const { gameSession } = world.signIn('regular');
  createApp();
  createServices(gameSession);
  services.Localization.setLocaleFromString(lang);
  await loadTexts();
  const { Configuration } = services;
  // These loads don't wait for each other, but the items are made only once all of them are done.
  await Promise.all([
    resultOf(Configuration.loadRarityData()),
    resultOf(Configuration.requestSquadData()),
    resultOf(Configuration.requestTeamConfig()),
    resultOf(Configuration.requestStaticPlayerData()),
    resultOf(Configuration.requestPlayerMetaData()),
    resultOf(Configuration.requestKeyAttributes()),
    resultOf(Configuration.requestPlayerIconData()),
    resultOf(services.Cosmetics.loadCosmeticData()),
  ]);
  const answer = await fetch(`/qv/game/${GAME_NAME}/defid?count=100000`, { headers: { 'X-QV-SID': gameSession } });
  const { itemData } = await answer.json();
  return factories.Item.generateItemsFromItemData(itemData) as QVItemEntity[];
}
