// The map of the app: every app-wide object under the name by which the rest reaches it. This file imports types only,
// so that any layer may use it; `app/composition.ts` creates the members.

import type { QVCaptchaDAO } from './backend/captcha/QVCaptchaDAO.ts';
import type { JWConfigurationDAO } from './backend/configuration/JWConfigurationDAO.ts';
import type { JWConfigurationService } from './backend/configuration/JWConfigurationService.ts';
import type { QVConfigurationDAO } from './backend/configuration/QVConfigurationDAO.ts';
import type { QVConfigurationService } from './backend/configuration/QVConfigurationService.ts';
import type { QVServerSettingsRepository } from './backend/configuration/QVServerSettingsRepository.ts';
import type { QVBrixRequestQueueService } from './backend/requests/queues/QVBrixRequestQueueService.ts';
import type { QVMetricsService } from './backend/requests/queues/QVMetricsService.ts';
import type { JWAuthenticationService } from './backend/session/JWAuthenticationService.ts';
import type { QORTelemetryDAO } from './backend/telemetry/QORTelemetryDAO.ts';
import type { QORTelemetryService } from './backend/telemetry/QORTelemetryService.ts';
import type { JWUserDAO } from './backend/user/JWUserDAO.ts';
import type { QVUserDAO } from './backend/user/QVUserDAO.ts';
import type { QVUserService } from './backend/user/QVUserService.ts';
import type { QVZDCService } from './challenges/data/QVZDCService.ts';
import type { QVZedwickDAO } from './challenges/data/QVZedwickDAO.ts';
import type { KXURLService } from './core/links/KXURLService.ts';
import type { QVMessageQueue } from './core/messages/QVMessageQueue.ts';
import type { KXUserSettingsService } from './core/storage/KXUserSettingsService.ts';
import type { RevenueSDKWrapperImpl } from './core/telemetry/RevenueSDKWrapperImpl.ts';
import type { KXLocalizationService } from './core/texts/KXLocalizationService.ts';
import type { KXNotificationService } from './core/toasts/KXNotificationService.ts';
import type { QVDataProviderFactory } from './cards/search/options/QVDataProviderFactory.ts';
import type { ChallengeHubClass, ClubScreens } from './club/clubScreens.ts';
import type { QVChemistryDAO } from './items/chemistry/QVChemistryDAO.ts';
import type { QVChemistryFactory } from './items/chemistry/QVChemistryFactory.ts';
import type { QVChemistryRepository } from './items/chemistry/QVChemistryRepository.ts';
import type { QVChemistryService } from './items/chemistry/QVChemistryService.ts';
import type { QVClubDAO } from './items/piles/QVClubDAO.ts';
import type { QVItemDomainRepository } from './items/piles/QVItemDomainRepository.ts';
import type { QVPlayerIconRepository } from './items/players/QVPlayerIconRepository.ts';
import type { QVPlayerMetaRepository } from './items/players/QVPlayerMetaRepository.ts';
import type { QVPlayerBioViewController } from './itemdetails/bio/QVPlayerBioViewController.ts';
import type { QVConsumableCategoriesViewController } from './itemdetails/consumables/QVConsumableCategoriesViewController.ts';
import type { LinkedScreens } from './itemdetails/linkedScreens.ts';
import type { QVItemEntityFactory } from './items/records/QVItemEntityFactory.ts';
import type { QVItemDAO } from './items/requests/QVItemDAO.ts';
import type { QVPlayerMetaDataDAO } from './items/requests/QVPlayerMetaDataDAO.ts';
import type { QVTransfersDAO } from './items/requests/QVTransfersDAO.ts';
import type { QVHyperCosmeticsDAO } from './items/reference/QVHyperCosmeticsDAO.ts';
import type { QVHyperCosmeticsService } from './items/reference/QVHyperCosmeticsService.ts';
import type { QVItemRarityRepository } from './items/reference/QVItemRarityRepository.ts';
import type { QVKeyAttributeRepository } from './items/reference/QVKeyAttributeRepository.ts';
import type { QVReferenceDataFactory } from './items/reference/QVReferenceDataFactory.ts';
import type { QVRoroDezovRepository } from './items/reference/QVRoroDezovRepository.ts';
import type { QVTeamConfigRepository } from './items/reference/QVTeamConfigRepository.ts';
import type { QVSearchCriteriaDTO } from './items/search/QVSearchCriteriaDTO.ts';
import type { QVClubService } from './items/services/QVClubService.ts';
import type { QVItemService } from './items/services/QVItemService.ts';
import type { QVPlayerMetaDataService } from './items/services/QVPlayerMetaDataService.ts';
import type { QVTransferMarketService } from './items/services/QVTransferMarketService.ts';
import type { QVSquadRepository } from './items/squads/QVSquadRepository.ts';
import type { HomeScreens } from './hub/home/homeScreens.ts';
import type { QVLeaderboardsDAO } from './hub/leaderboards/QVLeaderboardsDAO.ts';
import type { QVLeaderboardsService } from './hub/leaderboards/QVLeaderboardsService.ts';
import type { QVMessagesDAO } from './hub/messages/QVMessagesDAO.ts';
import type { QVMessagesService } from './hub/messages/QVMessagesService.ts';
import type { QVChampionsDAO } from './hub/modes/champions/QVChampionsDAO.ts';
import type { QVChampionsEventRepository } from './hub/modes/champions/QVChampionsEventRepository.ts';
import type { QVChampionsService } from './hub/modes/champions/QVChampionsService.ts';
import type { QVRivalsDAO } from './hub/modes/rivals/QVRivalsDAO.ts';
import type { QVRivalsService } from './hub/modes/rivals/QVRivalsService.ts';
import type { QVSocialDAO } from './hub/modes/social/QVSocialDAO.ts';
import type { QVSocialEventRepository } from './hub/modes/social/QVSocialEventRepository.ts';
import type { QVSocialService } from './hub/modes/social/QVSocialService.ts';
import type { QVVorthalDAO } from './hub/modes/vorthal/QVVorthalDAO.ts';
import type { QVVorthalEventRepository } from './hub/modes/vorthal/QVVorthalEventRepository.ts';
import type { QVVorthalService } from './hub/modes/vorthal/QVVorthalService.ts';
import type { QVSarvelDAO } from './hub/sarvel/QVSarvelDAO.ts';
import type { QVSarvelRepository } from './hub/sarvel/QVSarvelRepository.ts';
import type { QVSarvelService } from './hub/sarvel/QVSarvelService.ts';
import type { QVAcademyDAO } from './evolutions/data/QVAcademyDAO.ts';
import type { QVAcademyRepository } from './evolutions/data/QVAcademyRepository.ts';
import type { QVAcademyService } from './evolutions/data/QVAcademyService.ts';
import type { QVMyStadiumDAO } from './hub/stadium/QVMyStadiumDAO.ts';
import type { QVMyStadiumService } from './hub/stadium/QVMyStadiumService.ts';
import type { JWObjectivesDAO } from './objectives/data/JWObjectivesDAO.ts';
import type { JWObjectivesService } from './objectives/data/JWObjectivesService.ts';
import type { QVEventTokenDAO } from './objectives/data/QVEventTokenDAO.ts';
import type { QVEventTokenService } from './objectives/data/QVEventTokenService.ts';
import type { QVObjectivesDAO } from './objectives/data/QVObjectivesDAO.ts';
import type { QVObjectivesUpdateFactory } from './objectives/data/QVObjectivesUpdateFactory.ts';
import type { QVPlayerHealthDAO } from './playerhealth/QVPlayerHealthDAO.ts';
import type { QVPlayerHealthService } from './playerhealth/QVPlayerHealthService.ts';
import type { PARNIdentityManager } from './signin/identity/PARNIdentityManager.ts';
import type { JWOnboardingService } from './signin/onboarding/JWOnboardingService.ts';
import type { QVOnboardingDAO } from './signin/onboarding/QVOnboardingDAO.ts';
import type { QVOnboardingService } from './signin/onboarding/QVOnboardingService.ts';
import type { QVSquadEntityFactory } from './squads/data/QVSquadEntityFactory.ts';
import type { QVSquadDAO } from './squads/data/requests/QVSquadDAO.ts';
import type { QVSquadService } from './squads/data/requests/QVSquadService.ts';
import type { SquadScreens } from './squads/squadScreens.ts';
import type { QVStoreDAO } from './store/data/QVStoreDAO.ts';
import type { QVStoreRepository } from './store/data/QVStoreRepository.ts';
import type { QVStoreService } from './store/data/QVStoreService.ts';
import type { QVFirstPartyStoreDAO } from './store/points/QVFirstPartyStoreDAO.ts';
import type { QVMTXService } from './store/points/QVMTXService.ts';
import type { PointsScreens } from './store/points/pointsScreens.ts';
import type { QVQuarnMTXItemFactory } from './store/points/QVQuarnMTXItemFactory.ts';
import type { TacticsScreens } from './tactics/tacticsScreens.ts';
import type { KXViewController } from './ui/base/KXViewController.ts';
import type { PopupManager } from './ui/popups/PopupManager.ts';
import type { TopLevelScreens } from './ui/layers/TopLevelScreens.ts';

/** One feature service a member. */
export interface Services {
  /**
   * Members hold ready objects rather than classes, so callers write services.Identity without
   * new. Except for revenueSDK they are typed as present, so the compiler does not warn about a
   * read that comes before they are filled in.
   */
  Identity: PARNIdentityManager;
  Authentication: JWAuthenticationService;
  QVBrixRequestQueue: QVBrixRequestQueueService;
  Metrics: QVMetricsService;
  Configuration: QVConfigurationService;
  Cosmetics: QVHyperCosmeticsService;
  /**
   * This is a service apart from Configuration. Both keys return in AccessObjects, so the prefix
   * has to be carried along from one registry to the other.
   */
  JWConfiguration: JWConfigurationService;
  Academy: QVAcademyService;
  Champions: QVChampionsService;
  Sarvel: QVSarvelService;
  Chemistry: QVChemistryService;
  Club: QVClubService;
  Item: QVItemService;
  User: QVUserService;
  Leaderboards: QVLeaderboardsService;
  MyStadium: QVMyStadiumService;
  Messages: QVMessagesService;
  MTX: QVMTXService;
  URL: KXURLService;
  /**
   * The player health screens take this inside their methods and not at the top of a module. A
   * test can therefore spy on localize after the modules have loaded, and later calls go to the
   * replacement.
   */
  Localization: KXLocalizationService;
  Notification: KXNotificationService;
  /**
   * Callers pass sendData an event type and an object of fields that differ by event: a page view
   * carries a page id, an error a session id and an error type.
   */
  QOR: QORTelemetryService;
  /**
   * The key does not lead to the matching access object: this service is a JWObjectivesService,
   * while accessobjects.Objectives is a QVObjectivesDAO. The JW one is found there as
   * MetaObjectives.
   */
  Objectives: JWObjectivesService;
  /**
   * The player health screen reads counts and updates limits through this, and asks it whether the
   * feature is on and whether the user may change settings.
   */
  PlayerHealth: QVPlayerHealthService;
  /**
   * The related entries have other names elsewhere: PlayerMetaDataDAO among the access objects and
   * PlayerMeta among the repositories.
   */
  PlayerMetaData: QVPlayerMetaDataService;
  Rivals: QVRivalsService;
  /**
   * The access object under the same key has a class of another name, QVZedwickDAO, so a search
   * for the key's letters in class names misses it.
   */
  ZDC: QVZDCService;
  Social: QVSocialService;
  Squad: QVSquadService;
  Vorthal: QVVorthalService;
  /**
   * There is no access object of this name. The one for transfers is accessobjects.Transfers.
   */
  TransferMarket: QVTransferMarketService;
  /**
   * Two services share this key, so callers have to choose one, as in services.Onboarding.BRIX.
   * The inner members are readonly: the pair is put in as a whole and not filled one by one.
   */
  Onboarding: { readonly BRIX: QVOnboardingService; readonly DWEN: JWOnboardingService };
  EventToken: QVEventTokenService;
  Store: QVStoreService;
  UserSettings: KXUserSettingsService;
  MessageQueue: QVMessageQueue;
  /** There once the boot has come to it. */
  revenueSDK?: RevenueSDKWrapperImpl;
}

/** One object a member that builds and sends the requests of one feature. */
export interface AccessObjects {
  Configuration: QVConfigurationDAO;
  Academy: QVAcademyDAO;
  /**
   * No service goes by this name, so the object is reached only through this registry.
   */
  Captcha: QVCaptchaDAO;
  Champions: QVChampionsDAO;
  Chemistry: QVChemistryDAO;
  Club: QVClubDAO;
  Sarvel: QVSarvelDAO;
  Item: QVItemDAO;
  Cosmetics: QVHyperCosmeticsDAO;
  JWConfiguration: JWConfigurationDAO;
  User: QVUserDAO;
  Leaderboards: QVLeaderboardsDAO;
  Messages: QVMessagesDAO;
  MyStadium: QVMyStadiumDAO;
  EventToken: QVEventTokenDAO;
  /**
   * Users have two access objects, this one and User, but only one member in Services, which is
   * User.
   */
  JWUser: JWUserDAO;
  Objectives: QVObjectivesDAO;
  MetaObjectives: JWObjectivesDAO;
  Onboarding: QVOnboardingDAO;
  FirstPartyStore: QVFirstPartyStoreDAO;
  QOR: QORTelemetryDAO;
  PlayerHealth: QVPlayerHealthDAO;
  /**
   * The one key here that ends in DAO. Leaving the ending out, as with the other members, does not
   * compile.
   */
  PlayerMetaDataDAO: QVPlayerMetaDataDAO;
  Rivals: QVRivalsDAO;
  ZDC: QVZedwickDAO;
  Squad: QVSquadDAO;
  Social: QVSocialDAO;
  Vorthal: QVVorthalDAO;
  Store: QVStoreDAO;
  Transfers: QVTransfersDAO;
}

/** The caches. */
export interface Repositories {
  ServerSettings: QVServerSettingsRepository;
  Academy: QVAcademyRepository;
  Champions: QVChampionsEventRepository;
  Chemistry: QVChemistryRepository;
  /**
   * Item, like Squad and Chemistry, is a key in Services, AccessObjects, Repositories and
   * Factories alike. Only the registry in front tells which object is meant, so an import of the
   * wrong one is easy to overlook until the types disagree.
   */
  Item: QVItemDomainRepository;
  KeyAttributes: QVKeyAttributeRepository;
  PlayerIcon: QVPlayerIconRepository;
  PlayerMeta: QVPlayerMetaRepository;
  Rarity: QVItemRarityRepository;
  RoroDezov: QVRoroDezovRepository;
  Sarvel: QVSarvelRepository;
  Social: QVSocialEventRepository;
  Squad: QVSquadRepository;
  Store: QVStoreRepository;
  TeamConfig: QVTeamConfigRepository;
  Vorthal: QVVorthalEventRepository;
}

/** What makes records from the back ends' answers. */
export interface Factories {
  Item: QVItemEntityFactory;
  QVQuarnMTXItem: QVQuarnMTXItemFactory;
  Chemistry: QVChemistryFactory;
  DataProvider: QVDataProviderFactory;
  ObjectivesUpdate: QVObjectivesUpdateFactory;
  ReferenceData: QVReferenceDataFactory;
  /**
   * Unlike its neighbours this is the class itself and not an instance, so callers create a new
   * object from it, and its static members can be reached as well.
   */
  SearchCriteria: typeof QVSearchCriteriaDTO;
  Squad: QVSquadEntityFactory;
}

/** App-wide helpers with state. */
export interface Utils {
  PopupManager: PopupManager;
}

/** Screens that other features open: a class is taken from here where an import would point upwards or sideways. */
export interface Controllers
  extends TopLevelScreens, LinkedScreens, PointsScreens, SquadScreens, TacticsScreens, ClubScreens, HomeScreens {
  /**
   * The member takes its type from club/clubScreens.ts, so a change to what openers may rely on
   * belongs there. Members that come in through the extended interfaces must not clash with those
   * listed here, or the interface does not compile.
   */
  QVZDCHubViewController: ChallengeHubClass;
  /**
   * Openers know only that the class is built without arguments and is a KXViewController. Its own
   * methods stay out of sight, and a required constructor argument would break the assignment to
   * this member.
   */
  QVPlayerHealthViewController: new () => KXViewController;
  /**
   * typeof keeps the exact constructor and the static members, so a change to the constructor's
   * parameters shows up as a type error where the class is opened through the registry.
   */
  QVPlayerBioViewController: typeof QVPlayerBioViewController;
  QVConsumableCategoriesViewController: typeof QVConsumableCategoriesViewController;
}

/**
 * The object starts empty and the cast hides that, so a member read too early is undefined in
 * spite of its type. Importers share this one object, which is why it is filled in place. Take
 * members inside functions: a destructuring at the top of a module could run before they exist and
 * would keep the undefined.
 */
export const services = {} as Services;
/**
 * Empty at first, like services. An object that needs one of these while it is being built depends
 * on the order in which the members are put in.
 */
export const accessobjects = {} as AccessObjects;
export const repositories = {} as Repositories;
export const factories = {} as Factories;
export const utils = {} as Utils;
/**
 * Holds classes, to be created by whoever opens the screen. Since they arrive at run time, a
 * screen can open another without importing its module, which avoids import cycles between
 * features. The entry has to be in place only by the time the screen is opened.
 */
export const controllers = {} as Controllers;
