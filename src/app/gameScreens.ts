/*
 * Puts screen controllers and three plain functions into the shared controllers object, then ties
 * three deep link sections to the functions that open them. Nothing is built or opened here:
 * classes and functions are handed over as they are, for others to look up by name or for a link
 * to call. Importing the file already loads the modules of all these screens, but the registries
 * stay as they were until addGameScreens is called. It has to run before one of these names is
 * looked up, and after services.URL is in place, as the links are registered on it at once.
 */
import { DeepLinkSection } from '../core/links/DeepLinkSection.ts';
import { openTransferList } from '../market/transferlist/openTransferList.ts';
import { openChallengesLink } from '../challenges/hub/openChallengesLink.ts';
import { controllers, services, type Controllers } from '../registries.ts';
import { OnboardingNavigationController } from '../signin/onboarding/OnboardingNavigationController.ts';
import { QVAcademyHubViewController } from '../evolutions/hub/QVAcademyHubViewController.ts';
import { QVClubHubViewController } from '../club/hub/QVClubHubViewController.ts';
import { QVClubSearchFiltersViewController } from '../club/slots/QVClubSearchFiltersViewController.ts';
import { QVCompareActionPanelViewController } from '../club/compare/QVCompareActionPanelViewController.ts';
import { QVConsumableCategoriesViewController } from '../itemdetails/consumables/QVConsumableCategoriesViewController.ts';
import { QVCustomizeHubViewController } from '../hub/stadium/screens/QVCustomizeHubViewController.ts';
import { QVGameFlowNavigationController } from '../signin/navigation/QVGameFlowNavigationController.ts';
import { QVGameModesHubViewController } from '../hub/modes/screens/hub/QVGameModesHubViewController.ts';
import { QVGameRewardsViewController } from '../store/rewards/QVGameRewardsViewController.ts';
import { QVHomeHubViewController } from '../hub/home/QVHomeHubViewController.ts';
import { QVItemDetailsNavigationController } from '../itemdetails/QVItemDetailsNavigationController.ts';
import { QVItemDetailsViewController } from '../itemdetails/QVItemDetailsViewController.ts';
import { QVJWPointsPurchaseViewController } from '../store/points/consoles/QVJWPointsPurchaseViewController.ts';
import { QVLeaderboardsHubViewController } from '../hub/leaderboards/screens/QVLeaderboardsHubViewController.ts';
import { QVManagerBioViewController } from '../squads/slot/QVManagerBioViewController.ts';
import { QVMarketSearchFiltersViewController } from '../market/filters/QVMarketSearchFiltersViewController.ts';
import { QVMarketSearchResultsViewController } from '../market/results/QVMarketSearchResultsViewController.ts';
import { createObjectivesHub } from '../objectives/screens/hub/createObjectivesHub.ts';
import { JWGameRewardsViewController } from '../objectives/screens/rewards/JWGameRewardsViewController.ts';
import { QVObjectivesHubViewController } from '../objectives/screens/hub/QVObjectivesHubViewController.ts';
import { QVPlayerHealthLimitPopupViewController } from '../playerhealth/screen/QVPlayerHealthLimitPopupViewController.ts';
import { QVPlayerHealthViewController } from '../playerhealth/screen/QVPlayerHealthViewController.ts';
import { QVPlayerBioViewController } from '../itemdetails/bio/QVPlayerBioViewController.ts';
import { QVPlayerPicksViewController } from '../store/picks/QVPlayerPicksViewController.ts';
import { QVSendToSquadViewController } from '../club/slots/QVSendToSquadViewController.ts';
import { QVSquadActionsViewController } from '../squads/actions/QVSquadActionsViewController.ts';
import { QVSquadItemDetailsNavigationController } from '../squads/slot/QVSquadItemDetailsNavigationController.ts';
import { QVSquadListSplitViewController } from '../squads/list/QVSquadListSplitViewController.ts';
import { QVSquadListViewController } from '../squads/list/QVSquadListViewController.ts';
import { QVSquadOverviewViewController } from '../squads/overview/QVSquadOverviewViewController.ts';
import { QVSquadSplitViewController } from '../squads/overview/split/QVSquadSplitViewController.ts';
import { QVSquadsHubViewController } from '../squads/hub/QVSquadsHubViewController.ts';
import { openManagerPreset } from '../tactics/slots/manager/openManagerPreset.ts';
import { openTactics } from '../tactics/openTactics.ts';
import { openTeamOfTheWeek } from '../squads/week/openTeamOfTheWeek.ts';
import { QVTOTWSquadOverviewViewController } from '../squads/week/QVTOTWSquadOverviewViewController.ts';
import { QVTOTWSquadSplitViewController } from '../squads/week/QVTOTWSquadSplitViewController.ts';
import { QVStoreHubViewController } from '../store/hub/QVStoreHubViewController.ts';
import { QVStoreItemViewController } from '../store/hub/QVStoreItemViewController.ts';
import { QVStoreMTXViewController } from '../store/points/QVStoreMTXViewController.ts';
import { QVStorePackViewController } from '../store/hub/QVStorePackViewController.ts';
import { QVTransferListSplitViewController } from '../market/transferlist/QVTransferListSplitViewController.ts';
import { QVTransferListViewController } from '../market/transferlist/QVTransferListViewController.ts';
import { QVTransfersHubViewController } from '../market/hub/QVTransfersHubViewController.ts';
import { QVUndoDiscardSplitViewController } from '../club/restore/QVUndoDiscardSplitViewController.ts';
import { QVUndoDiscardViewController } from '../club/restore/QVUndoDiscardViewController.ts';
import { QVUnassignedItemsSplitViewController } from '../club/unassigned/QVUnassignedItemsSplitViewController.ts';
import { QVUnassignedItemsViewController } from '../club/unassigned/QVUnassignedItemsViewController.ts';
import { QVWatchListSplitViewController } from '../market/targets/QVWatchListSplitViewController.ts';
import { QVWatchListViewController } from '../market/targets/QVWatchListViewController.ts';
import { QVZDCHubViewController } from '../challenges/hub/QVZDCHubViewController.ts';
import { QVRewardSelectionChoiceViewController } from '../objectives/screens/pass/choice/QVRewardSelectionChoiceViewController.ts';

/** The screens behind the sign-in, and the links that lead straight to one of them. */
export function addGameScreens(): void {
  // Adds to the object that other modules have imported instead of replacing it, so whoever holds
  // controllers sees the new entries too. Each key is the name of the import itself: renaming an
  // import here renames the entry, and a lookup by the old name finds nothing. A name that is
  // already in the registry is overwritten silently, while names not listed keep what they had.
  // The satisfies clause has the compiler refuse a name that Controllers doesn't know or a value
  // that doesn't fit it, but because of Partial an entry left out isn't reported.
  Object.assign(controllers, {
    JWGameRewardsViewController,
    OnboardingNavigationController,
    QVAcademyHubViewController,
    QVClubHubViewController,
    QVClubSearchFiltersViewController,
    QVCompareActionPanelViewController,
    QVConsumableCategoriesViewController,
    QVCustomizeHubViewController,
    QVGameFlowNavigationController,
    QVGameModesHubViewController,
    QVGameRewardsViewController,
    QVHomeHubViewController,
    QVItemDetailsNavigationController,
    QVItemDetailsViewController,
    QVJWPointsPurchaseViewController,
    QVLeaderboardsHubViewController,
    QVManagerBioViewController,
    QVMarketSearchFiltersViewController,
    QVMarketSearchResultsViewController,
    QVObjectivesHubViewController,
    QVPlayerHealthLimitPopupViewController,
    QVPlayerHealthViewController,
    QVPlayerBioViewController,
    QVPlayerPicksViewController,
    QVRewardSelectionChoiceViewController,
    QVSendToSquadViewController,
    QVSquadActionsViewController,
    QVSquadItemDetailsNavigationController,
    QVSquadListSplitViewController,
    QVSquadListViewController,
    QVSquadOverviewViewController,
    QVSquadSplitViewController,
    QVSquadsHubViewController,
    QVTOTWSquadOverviewViewController,
    QVTOTWSquadSplitViewController,
    QVStoreHubViewController,
    QVStoreItemViewController,
    QVStoreMTXViewController,
    QVStorePackViewController,
    QVTransferListSplitViewController,
    QVTransferListViewController,
    QVTransfersHubViewController,
    QVUndoDiscardSplitViewController,
    QVUndoDiscardViewController,
    QVUnassignedItemsSplitViewController,
    QVUnassignedItemsViewController,
    QVWatchListSplitViewController,
    QVWatchListViewController,
    QVZDCHubViewController,
    createObjectivesHub,
    openTactics,
    openManagerPreset,
  } satisfies Partial<Controllers>);
  // Hands over the function itself. With parentheses it would run during registration, and its
  // result would be registered in its place. The services registry is read at this moment and not
  // when a link comes in, so a URL service that is put there later would know nothing of these
  // three sections.
  services.URL.registerDeepLinkID(DeepLinkSection.TRADE_PILE, openTransferList);
  // The function isn't among the entries above, so a lookup in controllers doesn't find it; only
  // the two QVTOTW controllers are there. The same holds for the functions of the other two links:
  // what opens a screen from a link and what is looked up by name are kept in two separate places.
  services.URL.registerDeepLinkID(DeepLinkSection.TOTW, openTeamOfTheWeek);
  // A controller entry alone doesn't tie a link to a screen: a further section needs a value in
  // DeepLinkSection and a line like these. The opposite case is above as well, as openTactics,
  // openManagerPreset and createObjectivesHub are in the registry, but no section is tied to them
  // here.
  services.URL.registerDeepLinkID(DeepLinkSection.ZDC, openChallengesLink);
}
