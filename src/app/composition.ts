/*
 * Wires the program together by hand: each member gets what it depends on through its constructor
 * and is then stored in a shared table. The work runs in four stages, `createLoadTimeMembers`
 * first, then `createAccessObjects`, `createServices` and `createFactories`, which `KVAROApp.init`
 * calls in that order. A stage reads from the tables what former stages have put there, at the
 * moment of the call, so a member that is created too late reaches its user as a missing value.
 * Sharing follows from the same scheme: two members work on the same state when they are given the
 * same repository or queue.
 */
import { QVCaptchaDAO } from '../backend/captcha/QVCaptchaDAO.ts';
import { JWConfigurationDAO } from '../backend/configuration/JWConfigurationDAO.ts';
import { JWConfigurationService } from '../backend/configuration/JWConfigurationService.ts';
import { JWServerSettingsRepository } from '../backend/configuration/JWServerSettingsRepository.ts';
import { QVConfigurationDAO } from '../backend/configuration/QVConfigurationDAO.ts';
import { QVConfigurationService } from '../backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../backend/configuration/QVServerSettingsRepository.ts';
import { JWDwenRequestQueueService } from '../backend/requests/queues/JWDwenRequestQueueService.ts';
import { QVBrixRequestQueueService } from '../backend/requests/queues/QVBrixRequestQueueService.ts';
import { QVMetricsService } from '../backend/requests/queues/QVMetricsService.ts';
import { JWAuthenticationDAO } from '../backend/session/JWAuthenticationDAO.ts';
import { JWAuthenticationService } from '../backend/session/JWAuthenticationService.ts';
import { QORTelemetryDAO } from '../backend/telemetry/QORTelemetryDAO.ts';
import { QORTelemetryService } from '../backend/telemetry/QORTelemetryService.ts';
import { JWUserDAO } from '../backend/user/JWUserDAO.ts';
import { QVUserDAO } from '../backend/user/QVUserDAO.ts';
import { QVUserService } from '../backend/user/QVUserService.ts';
import { QVZDCService } from '../challenges/data/QVZDCService.ts';
import { QVZedwickDAO } from '../challenges/data/QVZedwickDAO.ts';
import { getAppMain } from '../core/appMain.ts';
import { KXURLService } from '../core/links/KXURLService.ts';
import { MessageType } from '../core/messages/MessageType.ts';
import { QVMessageChannel } from '../core/messages/QVMessageChannel.ts';
import { QVMessageQueue } from '../core/messages/QVMessageQueue.ts';
import { KXUserSettingsService } from '../core/storage/KXUserSettingsService.ts';
import { KXLocalizationService } from '../core/texts/KXLocalizationService.ts';
import { KXNotificationService } from '../core/toasts/KXNotificationService.ts';
import { QVDataProviderFactory } from '../cards/search/options/QVDataProviderFactory.ts';
import { QVLeaderboardsDAO } from '../hub/leaderboards/QVLeaderboardsDAO.ts';
import { QVLeaderboardsService } from '../hub/leaderboards/QVLeaderboardsService.ts';
import { QVMessagesDAO } from '../hub/messages/QVMessagesDAO.ts';
import { QVMessagesService } from '../hub/messages/QVMessagesService.ts';
import { QVChampionsDAO } from '../hub/modes/champions/QVChampionsDAO.ts';
import { QVChampionsEventRepository } from '../hub/modes/champions/QVChampionsEventRepository.ts';
import { QVChampionsService } from '../hub/modes/champions/QVChampionsService.ts';
import { QVRivalsDAO } from '../hub/modes/rivals/QVRivalsDAO.ts';
import { QVRivalsEventRepository } from '../hub/modes/rivals/QVRivalsEventRepository.ts';
import { QVRivalsService } from '../hub/modes/rivals/QVRivalsService.ts';
import { QVSocialDAO } from '../hub/modes/social/QVSocialDAO.ts';
import { QVSocialEventRepository } from '../hub/modes/social/QVSocialEventRepository.ts';
import { QVSocialService } from '../hub/modes/social/QVSocialService.ts';
import { QVVorthalDAO } from '../hub/modes/vorthal/QVVorthalDAO.ts';
import { QVVorthalEventRepository } from '../hub/modes/vorthal/QVVorthalEventRepository.ts';
import { QVVorthalService } from '../hub/modes/vorthal/QVVorthalService.ts';
import { QVSarvelDAO } from '../hub/sarvel/QVSarvelDAO.ts';
import { QVSarvelRepository } from '../hub/sarvel/QVSarvelRepository.ts';
import { QVSarvelService } from '../hub/sarvel/QVSarvelService.ts';
import { QVAcademyDAO } from '../evolutions/data/QVAcademyDAO.ts';
import { QVAcademyRepository } from '../evolutions/data/QVAcademyRepository.ts';
import { QVAcademyService } from '../evolutions/data/QVAcademyService.ts';
import { QVMyStadiumDAO } from '../hub/stadium/QVMyStadiumDAO.ts';
import { QVMyStadiumService } from '../hub/stadium/QVMyStadiumService.ts';
import { QVStadiumMessageConsumer } from '../hub/stadium/QVStadiumMessageConsumer.ts';
import { QVChemistryDAO } from '../items/chemistry/QVChemistryDAO.ts';
import { QVChemistryFactory } from '../items/chemistry/QVChemistryFactory.ts';
import { QVChemistryRepository } from '../items/chemistry/QVChemistryRepository.ts';
import { QVChemistryService } from '../items/chemistry/QVChemistryService.ts';
import { QVClubDAO } from '../items/piles/QVClubDAO.ts';
import { QVItemDomainRepository } from '../items/piles/QVItemDomainRepository.ts';
import { QVPlayerIconRepository } from '../items/players/QVPlayerIconRepository.ts';
import { QVPlayerMetaRepository } from '../items/players/QVPlayerMetaRepository.ts';
import { QVItemEntityFactory } from '../items/records/QVItemEntityFactory.ts';
import { QVItemDAO } from '../items/requests/QVItemDAO.ts';
import { QVPlayerMetaDataDAO } from '../items/requests/QVPlayerMetaDataDAO.ts';
import { QVTransfersDAO } from '../items/requests/QVTransfersDAO.ts';
import { QVHyperCosmeticsDAO } from '../items/reference/QVHyperCosmeticsDAO.ts';
import { QVHyperCosmeticsService } from '../items/reference/QVHyperCosmeticsService.ts';
import { QVItemRarityRepository } from '../items/reference/QVItemRarityRepository.ts';
import { QVKeyAttributeRepository } from '../items/reference/QVKeyAttributeRepository.ts';
import { QVReferenceDataFactory } from '../items/reference/QVReferenceDataFactory.ts';
import { QVRoroDezovRepository } from '../items/reference/QVRoroDezovRepository.ts';
import { QVTeamConfigRepository } from '../items/reference/QVTeamConfigRepository.ts';
import { QVSearchCriteriaDTO } from '../items/search/QVSearchCriteriaDTO.ts';
import { QVClubService } from '../items/services/QVClubService.ts';
import { QVItemService } from '../items/services/QVItemService.ts';
import { QVPlayerMetaDataService } from '../items/services/QVPlayerMetaDataService.ts';
import { QVTransferMarketService } from '../items/services/QVTransferMarketService.ts';
import { QVSquadRepository } from '../items/squads/QVSquadRepository.ts';
import { JWObjectivesDAO } from '../objectives/data/JWObjectivesDAO.ts';
import { JWObjectivesService } from '../objectives/data/JWObjectivesService.ts';
import { QVEventTokenDAO } from '../objectives/data/QVEventTokenDAO.ts';
import { QVEventTokenService } from '../objectives/data/QVEventTokenService.ts';
import { QVObjectivesDAO } from '../objectives/data/QVObjectivesDAO.ts';
import { QVObjectivesUpdateFactory } from '../objectives/data/QVObjectivesUpdateFactory.ts';
import { plugins } from '../platform/plugins.ts';
import { QVPlayerHealthDAO } from '../playerhealth/QVPlayerHealthDAO.ts';
import { QVPlayerHealthService } from '../playerhealth/QVPlayerHealthService.ts';
import { accessobjects, factories, repositories, services, utils } from '../registries.ts';
import { PARNIdentityManagerMobile } from '../signin/identity/PARNIdentityManagerMobile.ts';
import { JWOnboardingService } from '../signin/onboarding/JWOnboardingService.ts';
import { QVOnboardingDAO } from '../signin/onboarding/QVOnboardingDAO.ts';
import { QVOnboardingService } from '../signin/onboarding/QVOnboardingService.ts';
import { QVSquadEntityFactory } from '../squads/data/QVSquadEntityFactory.ts';
import { QVSquadDAO } from '../squads/data/requests/QVSquadDAO.ts';
import { QVSquadService } from '../squads/data/requests/QVSquadService.ts';
import { QVStoreDAO } from '../store/data/QVStoreDAO.ts';
import { QVStoreRepository } from '../store/data/QVStoreRepository.ts';
import { QVStoreService } from '../store/data/QVStoreService.ts';
import { QVFirstPartyStoreDAO } from '../store/points/QVFirstPartyStoreDAO.ts';
import { QVMTXService } from '../store/points/QVMTXService.ts';
import { QVQuarnMTXItemFactory } from '../store/points/QVQuarnMTXItemFactory.ts';
import { PopupManager } from '../ui/popups/PopupManager.ts';
import { addBootScreens } from './bootScreens.ts';

/**
 * Creates the members of the tables in `registries.ts`. It is the only place that knows all features; the order is that
 * in which the members need each other.
 */

/** Members that exist before the application object does. */
export function createLoadTimeMembers(): void {
  // The repositories come first because they take no arguments here and later stages hand them on.
  // The fields of `KVAROApp` are constructed before its `init` runs, so their constructors can
  // count on the members of this stage but not on those of the three later ones.
  repositories.ServerSettings = new QVServerSettingsRepository();
  repositories.Champions = new QVChampionsEventRepository();
  repositories.Academy = new QVAcademyRepository();
  // Goes to two access objects, those of `Configuration` and `Chemistry`, which therefore have to
  // get this same instance.
  repositories.Chemistry = new QVChemistryRepository();
  // One instance serves the access objects of `Academy`, `Item` and `Squad` as well as the `ZDC`
  // service. With an instance of their own, they would no longer see each other's changes to the
  // items.
  repositories.Item = new QVItemDomainRepository();
  repositories.KeyAttributes = new QVKeyAttributeRepository();
  repositories.PlayerIcon = new QVPlayerIconRepository();
  repositories.PlayerMeta = new QVPlayerMetaRepository();
  repositories.Rarity = new QVItemRarityRepository();
  repositories.RoroDezov = new QVRoroDezovRepository();
  repositories.Sarvel = new QVSarvelRepository();
  repositories.Social = new QVSocialEventRepository();
  repositories.Squad = new QVSquadRepository();
  repositories.Store = new QVStoreRepository();
  repositories.TeamConfig = new QVTeamConfigRepository();
  repositories.Vorthal = new QVVorthalEventRepository();
  // These factories need no service or access object, which is why they can exist this early. The
  // ones that do need them wait for `createFactories`.
  factories.Item = new QVItemEntityFactory();
  factories.Chemistry = new QVChemistryFactory();
  factories.ObjectivesUpdate = new QVObjectivesUpdateFactory();
  factories.ReferenceData = new QVReferenceDataFactory();
  // The table holds the class itself here, while the other factories around it are instances.
  factories.SearchCriteria = QVSearchCriteriaDTO;
  services.Identity = new PARNIdentityManagerMobile();
  // Both tables refer to the same object. It has to be in `services` before this line reads it,
  // and putting another one into one table later would leave the other table with this one.
  plugins.identity = services.Identity;
  services.URL = new KXURLService();
  // Has to exist before `createAccessObjects`, which takes it out of `services` and passes it to
  // many access objects, so that their requests share one queue.
  services.QVBrixRequestQueue = new QVBrixRequestQueueService();
  services.Notification = new KXNotificationService();
  services.Metrics = new QVMetricsService();
  utils.PopupManager = new PopupManager();
  addBootScreens();
}

/**
 * Needs the repositories and the Brix queue from `createLoadTimeMembers`. It is meant to run once:
 * a second call would put new objects into the tables, while services built before it were given
 * the former ones.
 */
export function createAccessObjects(): void {
  // Shared by `MetaObjectives`, `JWUser` and `JWConfiguration`, and kept apart from the Brix queue
  // that other access objects use. It is in no table, so a further access object that should use
  // the same queue has to be created in this function.
  const seasonQueue = new JWDwenRequestQueueService();
  // Both `Sarvel` and `Rivals` get this instance. Unlike the event repositories of the other modes
  // it is not in `repositories`, so it has to be passed on from here; a second instance would
  // split the state of the two.
  const rivalsRepository = new QVRivalsEventRepository();
  // A service, yet it is created in this stage because nearly all access objects below take it as
  // their first argument. Its own access object goes straight into the constructor and is not in
  // the table.
  services.Authentication = new JWAuthenticationService(new JWAuthenticationDAO());
  // Has to follow the assignment above, since it copies the references as they are now. An
  // `Authentication` put into `services` later would not reach the objects that are created below.
  const { Authentication, QVBrixRequestQueue } = services;
  // Comes before the other entries of the table because `Champions` and `Rivals` take it as an
  // argument further down. The `ServerSettings` repository it gets is also the one that
  // `services.Configuration` receives.
  accessobjects.Configuration = new QVConfigurationDAO(
    Authentication,
    repositories.ServerSettings,
    repositories.Chemistry,
  );
  accessobjects.Academy = new QVAcademyDAO(Authentication, QVBrixRequestQueue, repositories.Academy, repositories.Item);
  accessobjects.Captcha = new QVCaptchaDAO(Authentication);
  accessobjects.Champions = new QVChampionsDAO(
    Authentication,
    QVBrixRequestQueue,
    accessobjects.Configuration,
    repositories.Champions,
  );
  accessobjects.Chemistry = new QVChemistryDAO(Authentication, QVBrixRequestQueue, repositories.Chemistry);
  // Gets only the club part of the item repository, not the repository itself. `getClub` is called
  // once, here, so the access object works with what it returns at this moment.
  accessobjects.Club = new QVClubDAO(Authentication, repositories.Item.getClub());
  // Beside its own repository it takes those of three modes, the same instances that the access
  // objects of `Champions`, `Rivals` and `Vorthal` get. What one side stores there, the other can
  // read.
  accessobjects.Sarvel = new QVSarvelDAO(
    Authentication,
    QVBrixRequestQueue,
    repositories.Sarvel,
    repositories.Champions,
    rivalsRepository,
    repositories.Vorthal,
  );
  // Takes no `Authentication`, and neither does `QOR` below; neither of the two constructors is
  // handed the session.
  accessobjects.Cosmetics = new QVHyperCosmeticsDAO();
  accessobjects.FirstPartyStore = new QVFirstPartyStoreDAO(Authentication, QVBrixRequestQueue);
  accessobjects.Item = new QVItemDAO(Authentication, repositories.Item);
  accessobjects.Leaderboards = new QVLeaderboardsDAO(Authentication, QVBrixRequestQueue);
  accessobjects.Messages = new QVMessagesDAO(Authentication);
  accessobjects.MyStadium = new QVMyStadiumDAO(Authentication);
  accessobjects.Objectives = new QVObjectivesDAO(Authentication);
  // Goes through the season queue, while `Objectives` above takes only the session.
  // `createServices` joins the two in one `Objectives` service.
  accessobjects.MetaObjectives = new JWObjectivesDAO(Authentication, seasonQueue);
  accessobjects.Onboarding = new QVOnboardingDAO(Authentication);
  accessobjects.QOR = new QORTelemetryDAO();
  accessobjects.PlayerHealth = new QVPlayerHealthDAO(Authentication);
  accessobjects.PlayerMetaDataDAO = new QVPlayerMetaDataDAO(
    Authentication,
    QVBrixRequestQueue,
    repositories.PlayerMeta,
  );
  accessobjects.Rivals = new QVRivalsDAO(
    Authentication,
    QVBrixRequestQueue,
    accessobjects.Configuration,
    rivalsRepository,
  );
  accessobjects.ZDC = new QVZedwickDAO(Authentication);
  // Gets the item repository as well as that of the squads, so squads and the item requests above
  // work with the same item instance.
  accessobjects.Squad = new QVSquadDAO(Authentication, repositories.Item, repositories.Squad);
  accessobjects.Social = new QVSocialDAO(Authentication, QVBrixRequestQueue, repositories.Social);
  accessobjects.Vorthal = new QVVorthalDAO(Authentication, QVBrixRequestQueue, repositories.Vorthal);
  accessobjects.Store = new QVStoreDAO(Authentication, QVBrixRequestQueue, repositories.Store);
  accessobjects.Transfers = new QVTransfersDAO(Authentication, QVBrixRequestQueue);
  accessobjects.User = new QVUserDAO(Authentication, QVBrixRequestQueue);
  accessobjects.EventToken = new QVEventTokenDAO(Authentication, QVBrixRequestQueue);
  accessobjects.JWUser = new JWUserDAO(Authentication, seasonQueue);
  accessobjects.JWConfiguration = new JWConfigurationDAO(Authentication, seasonQueue);
}

/**
 * Needs the access objects, and also an application object that `getAppMain` can return, so it
 * cannot move to load time. Most services wrap one access object; the order matters for those that
 * take other services.
 */
export function createServices(): void {
  // Stands first because `MTX`, `Social`, `Store` and `TransferMarket` take this service in their
  // constructors below.
  services.Configuration = new QVConfigurationService(accessobjects.Configuration, repositories.ServerSettings);
  services.Cosmetics = new QVHyperCosmeticsService(accessobjects.Cosmetics);
  // Its settings repository is created in place and is not in `repositories`, so it is separate
  // from the `ServerSettings` that the service above uses.
  services.JWConfiguration = new JWConfigurationService(
    accessobjects.JWConfiguration,
    new JWServerSettingsRepository(),
  );
  services.Champions = new QVChampionsService(accessobjects.Champions);
  services.Sarvel = new QVSarvelService(accessobjects.Sarvel);
  services.Academy = new QVAcademyService(accessobjects.Academy);
  services.Chemistry = new QVChemistryService(accessobjects.Chemistry);
  services.Club = new QVClubService(accessobjects.Club);
  services.Item = new QVItemService(accessobjects.Item, accessobjects.Transfers);
  services.Leaderboards = new QVLeaderboardsService(accessobjects.Leaderboards);
  // Built on the access object of the configuration, not on `services.Configuration`. It has to be
  // there before `Store` and, in the next stage, before the `DataProvider` factory.
  services.Localization = new KXLocalizationService(accessobjects.Configuration);
  services.MyStadium = new QVMyStadiumService(accessobjects.MyStadium);
  services.Messages = new QVMessagesService(accessobjects.Messages);
  // Takes the configuration service and no access object. `Store` gets it as its fourth argument,
  // so it has to stay above that.
  services.MTX = new QVMTXService(services.Configuration);
  services.Objectives = new JWObjectivesService(accessobjects.Objectives, accessobjects.MetaObjectives);
  services.QOR = new QORTelemetryService(accessobjects.QOR);
  services.PlayerHealth = new QVPlayerHealthService(accessobjects.PlayerHealth);
  services.PlayerMetaData = new QVPlayerMetaDataService(accessobjects.PlayerMetaDataDAO);
  services.Rivals = new QVRivalsService(accessobjects.Rivals);
  services.ZDC = new QVZDCService(accessobjects.ZDC, repositories.Item);
  services.Social = new QVSocialService(accessobjects.Social, services.Configuration);
  services.Squad = new QVSquadService(accessobjects.Squad);
  services.Vorthal = new QVVorthalService(accessobjects.Vorthal);
  services.User = new QVUserService(accessobjects.User);
  services.EventToken = new QVEventTokenService(accessobjects.EventToken);
  // The arguments are read from the table when this line runs. If, for example, `services.User`
  // were assigned below it, the second argument would be missing and a later assignment would not
  // repair it.
  services.Store = new QVStoreService(
    accessobjects.Store,
    services.User,
    services.Configuration,
    services.MTX,
    services.Localization,
  );
  services.UserSettings = new KXUserSettingsService();
  // The configuration repository belongs to the application object, not to a table. It is a field
  // there, so it exists as soon as the object is constructed, before `init` gets to this call.
  services.TransferMarket = new QVTransferMarketService(
    getAppMain().getConfigRepository(),
    services.User,
    services.Configuration,
  );
  // One member with two services, to be picked by key. Both are created at once, and `DWEN` uses
  // the `JWUser` access object, whose requests go through the season queue.
  services.Onboarding = {
    BRIX: new QVOnboardingService(accessobjects.Onboarding),
    DWEN: new JWOnboardingService(accessobjects.JWUser),
  };

  // These calls wait until the services above are in the table, so an `init` can reach any of them
  // whatever the order of construction. The message queue is created only afterwards and must not
  // be expected during these calls.
  services.Academy.init();
  services.Club.init();
  services.EventToken.init();
  services.Objectives.init();
  services.PlayerHealth.init();
  services.ZDC.init();

  // The channel gets its processor before it is registered, so the queue does not know a stadium
  // channel that has nobody to handle its messages.
  services.MessageQueue = new QVMessageQueue();
  const stadiumChannel = new QVMessageChannel(MessageType.STADIUM);
  // The consumer is given the same message type as its channel; the two have to be changed
  // together.
  stadiumChannel.addProcessor(new QVStadiumMessageConsumer(MessageType.STADIUM));
  services.MessageQueue.getMediator().registerChannel(stadiumChannel);
}

/**
 * Runs last, since its factories draw on the localization and chemistry services and on an access
 * object.
 */
export function createFactories(): void {
  // `PurchaseEvents.onCatalog` turns the reported catalog into items with this factory, so a
  // catalog can be handled only from here on.
  factories.QVQuarnMTXItem = new QVQuarnMTXItemFactory();
  factories.DataProvider = new QVDataProviderFactory(
    services.Localization,
    repositories.Squad,
    repositories.TeamConfig,
  );
  // Combines members of three stages: the squad access object, the chemistry service and the team
  // repository from load time. The last is the same instance that the `DataProvider` factory gets.
  factories.Squad = new QVSquadEntityFactory(accessobjects.Squad, services.Chemistry, repositories.TeamConfig);
}
