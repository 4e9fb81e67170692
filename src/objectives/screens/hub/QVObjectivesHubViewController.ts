/*
 * Loads the season, its groups and rewards and then the categories, builds the tabs from the
 * results and shows one child controller at a time below them. The view model holds the data and
 * the selected tab id; `displayedViewController` tells whose screen is up, and calls about
 * appearing and disappearing are passed on to it. A load ends in `renderCurrentFilter`, as does a
 * tap on another tab, which picks the child. After a load a clock keeps the counts fresh and
 * watches for the end of the season, which leads to a popup or to another load.
 */
import { DwenCapType } from '../../../backend/wire/objectives.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { ScreenClock } from '../../../core/base/ScreenClock.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { getNearestSecond } from '../../../core/utils/seconds.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { services } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { FilterBarSelection } from '../../../ui/controls/tabs/KXFilterBarView.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { QVClaimCampaignRewardsViewController } from '../groups/ended/QVClaimCampaignRewardsViewController.ts';
import { collectSeasonRewards } from '../groups/ended/collectSeasonRewards.ts';
import { QVNoCampaignViewController } from '../groups/ended/QVNoCampaignViewController.ts';
import { JWMetaObjectivesViewController } from '../groups/lists/JWMetaObjectivesViewController.ts';
import { QVObjectiveCategoryViewController } from '../groups/lists/QVObjectiveCategoryViewController.ts';
import { QVSeasonalCampaignPopupView } from '../pass/QVSeasonalCampaignPopupView.ts';
import { QVSeasonalCampaignPopupViewController } from '../pass/QVSeasonalCampaignPopupViewController.ts';
import { QVSPCapPopupViewController } from '../pass/QVSPCapPopupViewController.ts';
import { JWObjectiveSeasonViewController } from '../season/JWObjectiveSeasonViewController.ts';
import { QVObjectivesHubView, type ObjectivesTab } from './QVObjectivesHubView.ts';
import { QVObjectivesViewModel } from './QVObjectivesViewModel.ts';

type GroupsController = JWMetaObjectivesViewController | QVObjectiveCategoryViewController;

const { OBJECTIVE_AVAILABLE_REWARD_COUNT_CHANGE, OBJECTIVE_CAMPAIGN_REWARDS_CLAIM } = AppNotification;
const { META, SEASON } = QVObjectivesViewModel.TabId;

/**
 * The end of a season is noticed at the next check, so up to ten seconds late.
 */
const CAMPAIGN_CHECK_INTERVAL = 10 * MS_PER_SECOND;

/** The objectives: the season, the groups that go with it, and the categories of the game mode, each on its tab. */
export class QVObjectivesHubViewController extends KXViewController<QVObjectivesHubView> {
  /**
   * `initWithViewmodel` puts another one in its place before `init` has run on this one.
   */
  private objectivesViewModel = new QVObjectivesViewModel(services.Objectives);
  /** The season, or what there is in its place when it is over. */
  private seasonController: KXViewController | undefined;
  /**
   * This and the category controller are made when their tab is first shown and then kept until
   * `dealloc`, so a change of tabs does not build them again.
   */
  private metaController: JWMetaObjectivesViewController | undefined;
  private categoryController: QVObjectiveCategoryViewController | undefined;
  /**
   * Undefined until the first load has succeeded, and again after a dismissal. `leave` reads this
   * as an empty hub.
   */
  private displayedViewController: KXViewController | undefined;
  private readonly intervalController = new ScreenClock(CAMPAIGN_CHECK_INTERVAL, () => {
    this.getView().updateNavigationNotifications(this.getTabs()); // some rewards can be claimed from a certain time on
    this.seasonCampaignUpdate();
  });

  override init(): void {
    // A second run would register the tab target and the observer again.
    if (this.initialized) return;
    super.init();
    this.objectivesViewModel.init();
    this.getView().addNavigationTarget(this, this.onTabSelected);
    getDefaultDispatcher().addObserver(OBJECTIVE_AVAILABLE_REWARD_COUNT_CHANGE, this, this.nObjectivesCompleted);
  }

  /** Opens on the tab that the view model has selected. */
  initWithViewmodel(viewModel: QVObjectivesViewModel): void {
    if (this.initialized) return;
    this.objectivesViewModel = viewModel;
    this.init();
  }

  protected override _getViewInstanceFromData(): QVObjectivesHubView {
    return new QVObjectivesHubView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.objectives');
  }

  override viewWillAppear(): void {
    super.viewWillAppear();
    this.displayedViewController?.viewWillAppear();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.displayedViewController?.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // Claims are heard only while the hub is on screen, but changes of the reward count from
    // `init` until `dealloc`, so the tabs stay right in the background too.
    getDefaultDispatcher().addObserver(OBJECTIVE_CAMPAIGN_REWARDS_CLAIM, this, this.onCampaignRewardsClaimed);
    // Every appearance loads again, and a completed load is also what starts the clock that
    // `viewWillDisappear` stops.
    void this.loadData();
  }

  override viewWillDisappear(): void {
    // Without this the clock could bring up the popup about the season's end over another screen.
    this.intervalController.stop();
    getDefaultDispatcher().removeObserver(OBJECTIVE_CAMPAIGN_REWARDS_CLAIM, this);
    this.displayedViewController?.viewWillDisappear();
    super.viewWillDisappear();
  }

  override viewDidDisappear(): void {
    super.viewDidDisappear();
    this.displayedViewController?.viewDidDisappear();
  }

  override loadAnew(): void {
    void this.loadData();
  }

  override dealloc(): void {
    this.displayedViewController = undefined;
    this.objectivesViewModel.dealloc();
    // Children exist only if their tab was shown. Those not displayed at the moment are
    // deallocated as well, since the hub keeps them all.
    for (const child of [this.seasonController, this.metaController, this.categoryController]) child?.dealloc();
    this.intervalController.dealloc();
    getDefaultDispatcher().removeObserver(OBJECTIVE_AVAILABLE_REWARD_COUNT_CHANGE, this);
    getDefaultDispatcher().removeObserver(OBJECTIVE_CAMPAIGN_REWARDS_CLAIM, this);
    super.dealloc();
  }

  /** Without the season there are still the objectives of the game mode. */
  private async loadData(): Promise<void> {
    const viewModel = this.objectivesViewModel;
    // The requests run one after another, and `resultOf` turns a failure into a result that can be
    // examined. A missing season costs one toast and skips its groups and rewards; missing groups
    // cost a toast only; failed rewards or categories end the load.
    const campaign = await resultOf(viewModel.requestActiveCampaignDetails());
    if (campaign.success) {
      const groups = await resultOf(viewModel.requestMetaObjectiveGroups());
      if (!groups.success) tell(UINotificationType.NEGATIVE, 'notification.meta.groups.loadFailed');
      const rewards = await resultOf(viewModel.populateMetaRewards());
      if (!rewards.success) return this.leave('notification.meta.rewards.failToProcess');
    } else {
      tell(UINotificationType.NEGATIVE, 'notification.meta.campaign.loadFailed');
    }
    const categories = await resultOf(viewModel.requestCategories());
    if (!categories.success) return this.leave('notification.scmp.categories.loadFailed');
    // The user may have left during the requests. Then neither the tabs are built nor the clock
    // started; the next appearance loads again.
    if (!this.isViewDisplayed()) return;
    this.getView().setupNavigation(this.getTabs());
    this.renderCurrentFilter();
    this.intervalController.start();
    // Awaited last so that tabs and screen do not have to wait for it. As time passes here too,
    // the display is checked once more before a popup opens.
    await viewModel.latestProgress; // it may tell of a limit
    if (this.isViewDisplayed()) this.renderSpCapPopup();
  }

  private leave(messageKey: string): void {
    tell(UINotificationType.NEGATIVE, messageKey);
    // Only a hub that has nothing to show is closed. One that is already filled keeps its tabs and
    // screen with the earlier data.
    const isEmpty = !this.displayedViewController;
    if (isEmpty && this.isViewDisplayed()) this.getNavigationController()?.popViewController(true);
  }

  private getTabs(): ObjectivesTab[] {
    const { Localization } = services;
    const viewModel = this.objectivesViewModel;
    const isSeasonOn = services.Objectives.isMetaFeatureEnabled();
    const campaign = viewModel.getCampaign();
    // Without a campaign this stays undefined and the season gets no tab, while the groups tab
    // remains. With the season feature off both are left out and only the categories are returned.
    const season = campaign && {
      id: SEASON,
      name: Localization.localize('scmp.categories.season'),
      rewardCount: campaign.getClaimableTierCount(),
    };
    const meta = {
      id: META,
      name: Localization.localize('scmp.categories.meta'),
      rewardCount: viewModel.getMetaGroupsClaimableRewardCount(),
    };
    const categories = viewModel.getCategories().map((category) => ({
      id: category.id,
      name: category.name,
      rewardCount: category.countNumberOfUnclaimedRewards(),
    }));
    return isSeasonOn ? [...(season ? [season] : []), meta, ...categories] : categories;
  }

  /** New season points may have finished levels and groups. The season's own screen asks for itself. */
  private async nObjectivesCompleted(): Promise<void> {
    const viewModel = this.objectivesViewModel;
    const campaign = viewModel.getCampaign();
    const isStale = services.Objectives.isJWCampaignCacheExpired();
    // New progress is requested only if there is a season, its cached data has expired, the hub is
    // visible and another screen than the season's is up. Otherwise the counts below are taken
    // from what the view model already holds.
    if (campaign && isStale && this.isViewDisplayed() && this.displayedViewController !== this.seasonController) {
      await resultOf(viewModel.requestActiveCampaignProgress(campaign.id));
      // Compared only after the request, because the user may have changed tabs in the meantime.
      if (this.displayedViewController === this.metaController) this.metaController?.refreshView();
    }
    this.getView().updateNavigationNotifications(this.getTabs());
  }

  private onTabSelected(_bar: object, _event: string, { id }: FilterBarSelection): void {
    // A tap on the selected tab changes nothing and keeps the scroll position.
    if (id === this.objectivesViewModel.currentCategoryId) return;
    this.objectivesViewModel.currentCategoryId = Number(id);
    // One controller serves all categories, so without this a new category would open at the
    // scroll position of the former one.
    this.categoryController?.getView().startFromTop();
    this.renderCurrentFilter();
  }

  private renderCurrentFilter(): void {
    const { currentCategoryId } = this.objectivesViewModel;
    const isSeasonOn = services.Objectives.isMetaFeatureEnabled();
    // With the season feature off, the ids of the season and of the groups fall through to the
    // last branch, which replaces them with a category.
    if (isSeasonOn && currentCategoryId === SEASON) this.displaySeasonCampaign();
    else if (isSeasonOn && currentCategoryId === META) this.displayMetaObjectives();
    else this.displayObjectiveCategory();
    this.getView().setTab(this.objectivesViewModel.currentCategoryId); // it may have led elsewhere
  }

  private displaySeasonCampaign(): void {
    const { objectivesViewModel } = this;
    const campaign = objectivesViewModel.getCampaign();
    // Three cases: a season that is over gets a fresh screen on each call, to collect what is left
    // or to say that there is none. A running one reuses its own screen if that exists. If there
    // is none yet, or an end screen stands in its place, a new season screen is made.
    if (campaign?.hasEnded()) {
      this.replaceSeasonController(
        campaign.hasExpiredCampaignUnclaimedReward()
          ? new QVClaimCampaignRewardsViewController({ objectivesViewModel })
          : new QVNoCampaignViewController(),
      );
    } else if (this.seasonController instanceof JWObjectiveSeasonViewController) {
      if (this.seasonController === this.displayedViewController) this.seasonController.refreshView();
      else this.displayChildViewController(this.seasonController);
    } else {
      this.replaceSeasonController(new JWObjectiveSeasonViewController(objectivesViewModel));
    }
  }

  private replaceSeasonController(controller: KXViewController): void {
    const former = this.seasonController;
    // Dismissed before it is deallocated, so that it still gets its disappearing calls while it is
    // alive.
    if (former && former === this.displayedViewController) this.dismissDisplayedViewController();
    former?.dealloc();
    this.seasonController = this.adopt(controller);
    this.displayChildViewController(controller);
  }

  private displayMetaObjectives(): void {
    this.metaController ??= this.adopt(new JWMetaObjectivesViewController(this.objectivesViewModel));
    this.displayGroups(this.metaController);
  }

  /** Whoever wanted the season while it is switched off finds the first category. */
  private displayObjectiveCategory(): void {
    const viewModel = this.objectivesViewModel;
    const [first] = viewModel.getCategories();
    // An id that matches no category, such as that of the season, is replaced with the first one.
    // The caller selects the tab afterwards and so marks the right one. With no categories at all
    // the id stays as it is.
    if (!viewModel.getCurrentCategory() && first) viewModel.currentCategoryId = first.id;
    this.categoryController ??= this.adopt(new QVObjectiveCategoryViewController(viewModel));
    this.displayGroups(this.categoryController);
  }

  private displayGroups(controller: GroupsController): void {
    // A displayed controller only needs its new data drawn; another one is brought up with the
    // full sequence of appearing.
    if (controller === this.displayedViewController) controller.refreshView();
    else this.displayChildViewController(controller);
  }

  private adopt<Child extends KXViewController>(child: Child): Child {
    child.init();
    this.addChildViewController(child);
    return child;
  }

  private displayChildViewController(child: KXViewController): void {
    if (child === this.displayedViewController) return;
    // The former child is gone completely before the new one is told that it appears. The field is
    // set before `viewDidAppear`, so whatever that call sets off already finds the new child as
    // the displayed one.
    this.dismissDisplayedViewController();
    child.viewWillAppear();
    this.getView().displaySubview(child.getView());
    this.displayedViewController = child;
    child.viewDidAppear();
  }

  private dismissDisplayedViewController(): void {
    const child = this.displayedViewController;
    // Cleared first, so nothing that the calls below set off takes the leaving child for the
    // displayed one. With no child the method only empties the view.
    this.displayedViewController = undefined;
    child?.viewWillDisappear();
    this.getView().dismissSubview();
    child?.viewDidDisappear();
  }

  /** Tells the user who earns no season points for a while. */
  private renderSpCapPopup(): void {
    const { Objectives } = services;
    const resetTime = Objectives.getSpCapResetTime();
    // A limit whose time is up is lifted before it is looked at: at second 1000, a reset time of
    // 940 lifts it and 1060 keeps it. Zero or less lifts nothing.
    if (resetTime > 0 && resetTime <= getNearestSecond()) Objectives.resetBrixSpCap();
    const isGameCap = Objectives.isBrixSpCapReached();
    if (!isGameCap && !Objectives.isJwSpCapReached()) return;
    // If both limits are reached, only the one of the game is told, and that one carries no type.
    const capType = isGameCap ? DwenCapType.NOT_SET : Objectives.getJwSpCapType();
    const popup = new QVSPCapPopupViewController(isGameCap, capType);
    popup.init();
    gPopupClickShield.setActivePopup(popup);
  }

  /** The end is told once: no other season may follow, or not yet by the back end's clock. */
  private seasonCampaignUpdate(): void {
    const viewModel = this.objectivesViewModel;
    const { Objectives } = services;
    const campaign = viewModel.getCampaign();
    if (!campaign?.hasEnded()) return;
    // Over, with the next season not yet begun although this is not the last one: there is nothing
    // to announce until it begins.
    const isPause = !campaign.hasNextCampaignStarted() && !campaign.isLastCampaign();
    const isQuiet = isPause || Objectives.lastEndTold === campaign.id;
    // In a pause, or once the end has been told, nothing happens while the cached data is valid,
    // and the clock goes on. When the data has expired, the hub loads again without a popup.
    if (isQuiet && !Objectives.isJWCampaignCacheExpired()) return;
    // Stopped before the popup or the load, so that the next check cannot start either a second
    // time. A completed `loadData` starts it again.
    this.intervalController.stop();
    if (isQuiet) {
      void this.loadData(); // what it has left is known only now
      return;
    }
    // Kept in the shared service and not in this controller, so a hub opened later does not tell
    // the same end again.
    Objectives.lastEndTold = campaign.id;
    const hasRewards = campaign.hasExpiredCampaignUnclaimedReward() || viewModel.hasUnclaimedGroupRewards();
    const popup = new QVSeasonalCampaignPopupViewController(hasRewards ? 'season-rewards' : 'season-campaign');
    popup.init();
    popup.getView().setCancelButtonDisplay(false);
    popup.onExit.observe(this, (_, answer) => void this.onSCMPInfoPopupClosed(answer));
    gPopupClickShield.setActivePopup(popup);
  }

  /** The next season may have begun; what the last one has left comes first. */
  private async onSCMPInfoPopupClosed(answer: string | undefined): Promise<void> {
    const viewModel = this.objectivesViewModel;
    // Marks the held data as out of date before the load, which is to find the season that may
    // have followed.
    services.Objectives.setDirty();
    if (answer === QVSeasonalCampaignPopupView.Event.CONFIRM) viewModel.currentCategoryId = SEASON;
    await this.loadData();
    const campaign = viewModel.getCampaign();
    // Nothing is collected if the popup closed without an answer, the hub is no longer shown or
    // nothing is outstanding. A campaign that is still over is left to the screen for collecting,
    // which the load has just put up.
    if (!answer || !this.isViewDisplayed() || !campaign?.hasOutstandingRewards() || campaign.hasEnded()) return;
    const { success, isExplained } = await collectSeasonRewards(viewModel);
    // A failure that the user has already been told about gets no second toast.
    if (!success && !isExplained) tell(UINotificationType.NEGATIVE, 'notification.scmp.claimrewards.error');
  }

  /** What the tabs show belongs to the season that is over, of which nothing is left to collect. */
  private async onCampaignRewardsClaimed(): Promise<void> {
    this.objectivesViewModel.stopTrackingRequests();
    // Taken down before the requests, so the screen of the rewards just collected does not stay up
    // meanwhile. It also leaves the hub empty, so if the following load fails, `leave` closes the
    // hub.
    this.dismissDisplayedViewController();
    const user = services.User.getUser();
    if (user) user.hasMetaRewardsToBeGranted = false;
    await resultOf(services.Objectives.resetAutoGrantedRewards());
    if (this.isViewDisplayed()) await this.loadData();
  }
}
