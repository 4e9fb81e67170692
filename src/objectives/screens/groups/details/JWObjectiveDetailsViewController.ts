/*
 * Runs the screen that shows one group of objectives, and carries out the claims made on it.
 * renderObjectiveDetails reads the group record and pushes everything to the view; taps come back
 * as events, lead to a request through the view model, and end in another rendering. While the
 * screen is visible, a clock keeps the times current and notices when the group changes its state.
 * Records are replaced when objectives are reloaded, so loadAnew swaps the group and carries the
 * chosen reward over. Inside a split screen only claims are handled here, and links and rewards
 * are left to the surrounding screen.
 */
import { ScreenClock } from '../../../../core/base/ScreenClock.ts';
import type { Load } from '../../../../backend/requests/results.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { BLANK_STR } from '../../../../core/constants/appConstants.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { QVEventTokenUtils } from '../../../../core/utils/QVEventTokenUtils.ts';
import { QVGoToLinkController } from '../../../../club/links/QVGoToLinkController.ts';
import { OneAtATime } from '../../../../core/base/OneAtATime.ts';
import { confirmRewardTokens, leaveOutLostTokens } from '../../../../items/rewards/confirmTokens.ts';
import { tell, waitUnderShield } from '../../../../ui/popups/messages.ts';
import { controllers, services, utils } from '../../../../registries.ts';
import { KXViewController } from '../../../../ui/base/KXViewController.ts';
import type { ObjectiveGroupDisplayState } from '../../../data/objectiveEnums.ts';
import type { BaseObjectiveTaskEntity } from '../../../data/records/BaseObjectiveTaskEntity.ts';
import { JWCampaignGroupEntity } from '../../../data/records/JWCampaignGroupEntity.ts';
import { QVCampaignGroupEntity } from '../../../data/records/QVCampaignGroupEntity.ts';
import type { QVObjectivesViewModel } from '../../hub/QVObjectivesViewModel.ts';
import { getGrantedRewards } from '../../rewards/grantedRewards.ts';
import { getOfferedRewards, type AnyReward } from '../../rewards/offeredRewards.ts';
import { QVObjectiveUtils } from '../parts/QVObjectiveUtils.ts';
import { showClaimedRewards, type RewardTexts } from '../parts/showClaimedRewards.ts';
import {
  getTaskRewards,
  JWObjectiveDetailsView,
  JWObjectiveDetailsViewControllerViewType as ViewType,
  type TaskContext,
} from './JWObjectiveDetailsView.ts';

/**
 * Both kinds are shown by the same screen, but they are loaded, claimed and rewarded differently,
 * hence the instanceof checks below.
 */
export type ObjectiveGroup = QVCampaignGroupEntity | JWCampaignGroupEntity;

const { POSITIVE, NEGATIVE } = UINotificationType;

/** In milliseconds. */
const TICK = 10_000;

/** What a group itself pays; of a linear one, what it would pay now. */
function getGroupRewards(group: ObjectiveGroup): readonly AnyReward[] {
  // The first set of rewards is the one offered; a group without any gives an empty list, which
  // hides the rewards section. For a linear group only the first reward of the tier to display is
  // taken, and none if there is no such tier.
  if (group instanceof JWCampaignGroupEntity) return getOfferedRewards(group.rewards[0]?.rewards ?? []);
  return group.isLinear() ? (group.getLinearDisplayTier()?.rewards.rewards.slice(0, 1) ?? []) : group.rewards.rewards;
}

/** All that the group and its objectives pay, in the order in which it shows. */
export function listRewards(group: ObjectiveGroup): AnyReward[] {
  // Unlike getGroupRewards, this takes the group's own rewards even for a linear group. loadAnew
  // relies on old and new record being listed by the same rule, since it finds the chosen reward
  // again by its position.
  const own =
    group instanceof JWCampaignGroupEntity ? getOfferedRewards(group.rewards[0]?.rewards ?? []) : group.rewards.rewards;
  return [...own, ...group.getPrioritySortedObjectives().flatMap((task) => getTaskRewards(task))];
}

/**
 * Texts for the popup after an objective was claimed. The objective's title is filled into the
 * description.
 */
function describeClaim({ title }: BaseObjectiveTaskEntity): RewardTexts {
  const { Localization } = services;
  return {
    title: Localization.localize('scmp.objective.rewards.title'),
    description: Localization.localize('scmp.objective.rewards.description', [title]),
    button: Localization.localize('objective.rewards.claim'),
  };
}

/** Shows a group of objectives in full. Here the user claims its objectives one by one. */
export class JWObjectiveDetailsViewController extends KXViewController<JWObjectiveDetailsView> {
  /**
   * Follows the links of tasks. It can navigate only with the navigation controller it gets in
   * viewDidAppear.
   */
  private readonly linkController = new QVGoToLinkController();
  /**
   * Runs only between viewDidAppear and viewWillDisappear. A change of state can therefore show up
   * to about ten seconds late.
   */
  private readonly intervalController = new ScreenClock(TICK, () => this.handleEventTimer());
  private viewModel!: QVObjectivesViewModel;
  /**
   * The record now shown. loadAnew replaces it, so code that waits for an answer takes its own
   * reference first.
   */
  private group!: ObjectiveGroup;
  /** Whether a split screen shows it, and follows links and rewards itself. */
  private isInSplit = false;
  /**
   * Outlives a rendering, so a reload or a claim doesn't throw the user back to the list.
   */
  private viewType: ViewType = ViewType.LIST;
  /**
   * Refers to a reward object of the current group. It has to be translated when the record
   * changes, because the view finds rewards by identity.
   */
  private selectedReward: AnyReward | undefined;
  /**
   * The state at the last full rendering, undefined for a group that isn't linear. The clock
   * compares against it to see whether more than the times must be redrawn.
   */
  private displayState: ObjectiveGroupDisplayState | undefined;
  /**
   * When the group is next due to refresh, in milliseconds since the epoch, as it is compared with
   * Date.now().
   */
  private refreshTime = 0;
  /**
   * Stays true once the screen has been left, so each later appearance loads the group anew while
   * the first one doesn't.
   */
  private hasLeft = false;
  /** Until the answer is there, further taps mean the same claim. */
  private readonly claims = new OneAtATime();

  /**
   * Must be called before the view is used, as it supplies the group. The fields are set before
   * init, and a second call changes nothing.
   */
  initWithObjectives(viewModel: QVObjectivesViewModel, group: ObjectiveGroup, isInSplit = false): void {
    if (this.initialized) return;
    this.viewModel = viewModel;
    this.group = group;
    this.isInSplit = isInSplit;
    this.init();
  }

  protected override _getViewInstanceFromData(): JWObjectiveDetailsView {
    return new JWObjectiveDetailsView();
  }

  protected override _getTelemetryId(): string {
    return 'Objectives - Full Screen Details View';
  }

  override getNavigationTitle(): string {
    return this.group.title || BLANK_STR;
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { Event } = JWObjectiveDetailsView;
    const view = this.getView();
    view.setTasksTitle(services.Localization.localize('objectives.group.tasks.label'));
    this.decorateLinks(view.getRootElement());
    view.addTarget(this, this.onClaimObjective, Event.CLAIM_OBJECTIVE_REWARD);
    view.addTarget(this, this.onClaimGroup, Event.CLAIM_GROUP_REWARD);
    // In a split screen the surrounding screen listens for the rest. As the layout events aren't
    // handled here either, viewType then stays at LIST.
    if (this.isInSplit) return;
    view.addTarget(this, this.onTakeMeThere, Event.TAKE_ME_THERE);
    view.addTarget(this, this.onRewardSelected, Event.REWARD_SELECTED);
    view.addTarget(this, () => this.setViewType(ViewType.LIST), Event.LIST_VIEW_SELECTED);
    view.addTarget(this, () => this.setViewType(ViewType.GRID), Event.GRID_VIEW_SELECTED);
  }

  /**
   * Renders at once from the record at hand, so the user doesn't look at an empty screen while a
   * reload is under way.
   */
  override viewDidAppear(): void {
    super.viewDidAppear();
    this.renderObjectiveDetails();
    this.intervalController.start();
    this.linkController.setNavigationController(this.getNavigationController());
    if (this.hasLeft) void this.loadAnew(); // the user may have been away to do an objective
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.intervalController.stop();
    this.hasLeft = true;
  }

  /** Where the objectives were loaded anew, the group has another record. */
  override async loadAnew(): Promise<void> {
    // No group means that it is gone or couldn't be found, and the same record means nothing was
    // replaced; either way the screen stays as it is.
    const group = await this.loadGroup();
    if (!group || group === this.group) return;
    // Example: if the third reward was chosen, its position is 2, and the reward at 2 in the new
    // list becomes the chosen one. With no choice, or a reward that isn't listed, the position is
    // -1, and reading that index gives undefined, so nothing is chosen.
    const position = this.selectedReward ? listRewards(this.group).indexOf(this.selectedReward) : -1;
    this.selectedReward = listRewards(group)[position];
    this.group = group;
    // The user may have left during the request. The new group is kept all the same, and
    // viewDidAppear renders it on return.
    if (this.isViewDisplayed()) this.renderObjectiveDetails();
  }

  /**
   * Stops the clock for good, so no tick can reach a view that has been released.
   */
  override dealloc(): void {
    this.intervalController.dealloc();
    this.linkController.dealloc();
    super.dealloc();
  }

  /**
   * Brings the whole view in line with the group. It is called on appearance, after a reload,
   * after a claim and when the clock sees a change, so it must not depend on what was shown
   * before.
   */
  renderObjectiveDetails(): void {
    const { group, linearGroup } = this;
    const { Localization } = services;
    const view = this.getView();
    const rewards = getGroupRewards(group);
    const { rewardLabelKey } = QVObjectiveUtils.getGroupDisplayLabels(group, 'detail');
    // Remembered together with the rendering they belong to, so that handleEventTimer measures
    // changes against what the user really sees.
    this.displayState = linearGroup?.getDisplayState();
    this.refreshTime = group.getNextRefreshTime();
    view.setSubtitle(group.subtitle || BLANK_STR);
    view.setGroupRewards(Localization.localize(rewardLabelKey), rewards);
    // Only a linear group is claimed as a whole on this screen.
    view.setGroupClaimButton(linearGroup !== undefined && this.viewModel.isGroupClaimable(linearGroup));
    this.renderTasks();
    const hasToken = rewards.some(({ isPremiumPassToken }) => isPremiumPassToken);
    // Must follow setGroupRewards, which removes the warning when it replaces the rows.
    view.setGroupRewardsTokenLimitWarning(hasToken && this.viewModel.isAtTokenLimit());
    // With two of five objectives completed this is [2, 5]. The total is also passed as count, for
    // texts that depend on a number.
    const counts = [group.getNumberOfCompletedObjectives(), group.objectivesNumber];
    const tierProgress =
      linearGroup && Localization.localize('objectives.linear.detail.tierProgress', counts, { count: counts[1] });
    view.setTierProgress(linearGroup !== undefined, tierProgress);
    this.renderTimes();
  }

  /** Marks the reward as chosen. Answers the player's screen, if the reward is a player of whom more is known. */
  async createBioViewController(reward: AnyReward): Promise<KXViewController | undefined> {
    // Takes the mark off the former reward first, so that one reward at most is marked. The new
    // mark stays even if no screen is answered.
    if (this.selectedReward) this.getView().setSelectedReward(this.selectedReward, false);
    this.selectedReward = reward;
    this.getView().setSelectedReward(reward, true);
    // The two kinds of reward keep their item under different names.
    const item = 'qvItem' in reward ? reward.qvItem : reward.item;
    const { QVPlayerBioViewController } = controllers;
    if (!item?.isValid() || !item.isPlayer()) return undefined;
    // What is known of the player is fetched before the screen is made. If there is still nothing
    // afterwards, undefined tells the caller that there is nothing to show.
    await waitUnderShield(services.PlayerMetaData.updateItemPlayerMeta([item]));
    if (!item.getMetaData()) return undefined;
    const screen = new QVPlayerBioViewController();
    screen.initWithItem(item);
    return screen;
  }

  /**
   * Requests the objectives and then looks the group up again by its compositeId, which the old
   * and the new record share. The results of the requests aren't examined: whatever the view model
   * holds afterwards counts, so after a failed request the old record may well be found again.
   */
  private async loadGroup(): Promise<ObjectiveGroup | undefined> {
    const { group, viewModel } = this;
    if (!(group instanceof JWCampaignGroupEntity)) {
      await resultOf(viewModel.requestCategories());
      return viewModel.getCurrentCategory()?.getGroup(group.compositeId);
    }
    await resultOf(viewModel.requestMetaObjectiveGroups());
    const latest = viewModel.getMetaGroups().find(({ compositeId }) => compositeId === group.compositeId);
    // Only a new record needs its rewards filled in, and that happens before loadAnew lists and
    // compares them.
    if (latest && latest !== group) await resultOf(viewModel.populateMetaRewards());
    return latest;
  }

  /**
   * The group if it is a linear one, otherwise undefined. The tier progress, the group's claim
   * button and the tier rules of the tasks depend on this one answer.
   */
  private get linearGroup(): QVCampaignGroupEntity | undefined {
    const { group } = this;
    return group instanceof QVCampaignGroupEntity && group.isLinear() ? group : undefined;
  }

  /**
   * Rebuilds the tasks alone, in the current layout. Since the items are new, the mark of the
   * chosen reward is set again at the end.
   */
  private renderTasks(): void {
    const { group, linearGroup, selectedReward } = this;
    const tasks: readonly BaseObjectiveTaskEntity[] = group.getPrioritySortedObjectives();
    const context: TaskContext = {
      isAtLimit: this.viewModel.isAtTokenLimit(),
      isGroupDone: group.isDoneInFull(),
      linearGroup,
    };
    if (this.viewType === ViewType.GRID) this.getView().renderTasksGrid(tasks, context);
    else this.getView().renderTasksList(tasks, context);
    if (selectedReward) this.getView().setSelectedReward(selectedReward, true);
  }

  /**
   * Updates only countdown and repeatability, which makes it cheap enough for each tick: no row or
   * task item is rebuilt.
   */
  private renderTimes(): void {
    const { group } = this;
    const { Localization } = services;
    const canExpire = group instanceof QVCampaignGroupEntity && group.canExpire();
    const { countdownKey, countdownSecs } = QVObjectiveUtils.getGroupDisplayLabels(group, 'detail');
    // A label without a countdown gets no argument, while one with a countdown gets the remaining
    // time already put into words.
    const time = countdownSecs === null ? [] : [Localization.localizeTimeRemaining(countdownSecs)];
    // Only campaign groups can expire. For others the label is hidden and the undefined text falls
    // back to the view's default.
    this.getView().setCountdown(canExpire, canExpire ? Localization.localize(countdownKey, time) : undefined);
    this.getView().setRepeatability({
      mode: group.repeatabilityMode,
      remainingRepeats: group.getRemainingRepeats(),
      refreshSeconds: group.getRefreshTimeRemaining(),
    });
  }

  private setViewType(type: ViewType): void {
    // A tap on the layout already shown would only rebuild the same items.
    if (type === this.viewType) return;
    this.viewType = type;
    this.renderTasks();
  }

  /**
   * A group is due when it refreshes at all and the remembered time has passed. It is then
   * refreshed before the rendering, which stores the next time, so the following tick doesn't find
   * the old one. For a group that isn't linear both display states are undefined and count as
   * equal, so a normal tick updates the times only.
   */
  private handleEventTimer(): void {
    const { group } = this;
    const isDue = group.isRefresh() && this.refreshTime < Date.now();
    if (isDue) group.refresh();
    if (isDue || this.linearGroup?.getDisplayState() !== this.displayState) this.renderObjectiveDetails();
    else this.renderTimes();
  }

  /**
   * Claims one objective by its id, which the view took from the task when it was rendered. Groups
   * of the season go their own way. If the category or the objective can't be found, nothing is
   * sent.
   */
  private async onClaimObjective(
    _view: object,
    _event: string,
    { objectiveId }: { readonly objectiveId: number },
  ): Promise<void> {
    const { group, viewModel } = this;
    if (group instanceof JWCampaignGroupEntity) return this.claimOfSeason(group, objectiveId);
    const category = viewModel.getCurrentCategory();
    const objective = group.getObjectiveById(objectiveId);
    if (!category || !objective) return;
    const claim = await this.claim(objective.rewards.rewards, () =>
      viewModel.claimObjectiveRewards(category, group.compositeId, objectiveId),
    );
    // Nothing came of the claim if it is undefined, and the claim method has already said what
    // there was to say.
    if (claim) showClaimedRewards(leaveOutLostTokens(claim.rewards), describeClaim(objective));
  }

  private async claimOfSeason(group: JWCampaignGroupEntity, objectiveId: number): Promise<void> {
    const { viewModel } = this;
    const objective = group.getObjectiveById(objectiveId);
    if (!objective) return;
    // Read before the claim, which may itself bring a token and so change the answer.
    const wasAtTokenLimit = viewModel.isAtTokenLimit();
    // All sets are offered for confirmation, so a token in a later set isn't overlooked, although
    // the popup below is built from the first set.
    const offered = objective.rewards.flatMap(({ rewards }) => rewards);
    const claim = await this.claim(offered, () => viewModel.claimMetaGroupTaskRewards(group, objective));
    if (!claim) return;
    const rewards = getGrantedRewards(objective.rewards[0]?.rewards ?? [], claim);
    // What was granted is handed to the view model through the callback and not right away, so the
    // popup can be on screen before the user's balance has changed.
    showClaimedRewards(rewards, describeClaim(objective), () => viewModel.receiveClaim(claim.rewards));
    viewModel.notifyTokenRewards(objective.rewards, wasAtTokenLimit);
  }

  /**
   * Claims a linear group as a whole. Whether it can be claimed is asked again on the tap, because
   * the state may have changed since the button was rendered.
   */
  private async onClaimGroup(): Promise<void> {
    const { linearGroup: group, viewModel } = this;
    const category = viewModel.getCurrentCategory();
    if (!category || !group || !viewModel.isGroupClaimable(group)) return;
    const { EventToken, Localization, Objectives } = services;
    // Event tokens can't be credited while earning them is disabled, so the user gets an alert and
    // no claim is sent.
    if (QVEventTokenUtils.hasEventTokenReward(group.getClaimRewards()) && EventToken.isEventTokenEarningDisabled()) {
      utils.PopupManager.showAlert(utils.PopupManager.Alerts.EVENT_TOKEN_DEFINITIONS_UNAVAILABLE);
      return;
    }
    const texts = {
      title: Localization.localize('scmp.group.rewards.title'),
      description: QVObjectiveUtils.describeRewards(group), // it may start over
      button: Localization.localize('objective.rewards.claim'),
    };
    // Tells the request whether claiming everything at once is enabled; it is read when the user
    // taps, not when the screen loads.
    const isClaimAll = Objectives.isObjectivesClaimAllEnabled();
    const claim = await this.claim(group.getClaimRewards(), () =>
      viewModel.claimGroupRewards(category, group.compositeId, isClaimAll),
    );
    if (claim) showClaimedRewards(leaveOutLostTokens(claim.rewards), texts);
  }

  /** Says how the claim has gone, and answers what came of it. */
  private async claim<Claimed extends object>(
    offered: readonly AnyReward[],
    request: () => Load<Claimed>,
  ): Promise<Claimed | undefined> {
    // Confirmation and request run as one step, so a tap made while the question about tokens is
    // open can't start a second claim. If the user declines, no request is made and the result is
    // undefined.
    const answer = await this.claims.run(async () =>
      (await confirmRewardTokens(offered)) ? resultOf(request()) : undefined,
    );
    // Without an answer there is neither success nor failure to report, so no message appears.
    if (!answer) return undefined;
    // A success without a response is treated as a failure, since callers need the rewards in it.
    // If the user has already been told the reason, the general message is left out.
    if (!answer.success || !answer.response) {
      if (!answer.isExplained) tell(NEGATIVE, 'notification.scmp.claimFail');
      return undefined;
    }
    tell(POSITIVE, 'notification.scmp.claimSuccess');
    // Renders before the caller opens its popup, so the claimed state is already in place behind
    // it.
    if (this.isViewDisplayed()) this.renderObjectiveDetails();
    return answer.response;
  }

  private async onRewardSelected(
    _view: object,
    _event: string,
    { reward }: { readonly reward: AnyReward },
  ): Promise<void> {
    // Other rewards have no screen of their own, so a tap on them neither marks anything nor
    // brings up a message.
    if (!reward.isPlayer) return;
    const screen = await this.createBioViewController(reward);
    // No screen means that the item isn't a valid player or that nothing more could be learned of
    // it; both lead to the same message.
    if (screen) this.getNavigationController()?.pushViewController(screen, true);
    else tell(NEGATIVE, 'playerbio.unavailable');
  }

  /**
   * Passes on the link that the view took from the task. This is used only outside a split screen.
   */
  private onTakeMeThere(_view: object, _event: string, { link }: { readonly link: string }): void {
    this.linkController.attemptNavigation(link);
  }
}
