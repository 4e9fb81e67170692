/*
 * Loads the categories when the view appears, draws the groups of the current one and keeps them
 * up to date on a timer. Drawing and timer both go through refreshDueGroups, which restarts groups
 * whose noted time has passed, before populateCategoryGroups hands the view the sorted groups with
 * their tasks. A claim first fetches the group's details, then either opens the detail view or
 * asks about tokens, sends the claim and shows the rewards. Drawing, timer and claim each read the
 * current category afresh from the view model and do nothing without one.
 */
import { BrixErrorCode } from '../../../../backend/requests/BrixErrorCode.ts';
import { KXHashTable } from '../../../../core/base/KXHashTable.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { QVEventTokenUtils } from '../../../../core/utils/QVEventTokenUtils.ts';
import { tell } from '../../../../ui/popups/messages.ts';
import { confirmRewardTokens, leaveOutLostTokens } from '../../../../items/rewards/confirmTokens.ts';
import type { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { services, utils } from '../../../../registries.ts';
import type { QVCampaignCategoryEntity } from '../../../data/records/QVCampaignCategoryEntity.ts';
import type { QVCampaignGroupEntity } from '../../../data/records/QVCampaignGroupEntity.ts';
import type { QVCampaignObjectiveEntity } from '../../../data/records/QVCampaignObjectiveEntity.ts';
import { QVObjectiveUtils } from '../parts/QVObjectiveUtils.ts';
import { showGameRewards } from '../parts/showClaimedRewards.ts';
import { ObjectiveGroupListViewController } from './ObjectiveGroupListViewController.ts';
import { QVObjectiveCategoryView } from './QVObjectiveCategoryView.ts';

const { NEGATIVE } = UINotificationType;

/** A tab with the groups of one category of the game mode. */
export class QVObjectiveCategoryViewController extends ObjectiveGroupListViewController<QVObjectiveCategoryView> {
  /** When groups start over, by composite id; also of the other categories that were shown. */
  private readonly refreshTimes = new KXHashTable<number>();

  protected override _getViewInstanceFromData(): QVObjectiveCategoryView {
    return new QVObjectiveCategoryView();
  }

  protected override _getTelemetryId(): string | undefined {
    const category = this.objectivesViewModel.getCurrentCategory();
    return category ? `Objectives - ${category.name}` : undefined;
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.objectives');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { CLAIM_REWARD, REWARD_INFO } = QVObjectiveCategoryView.Event;
    this.getView().addTarget(this, this._onClaimSelected, CLAIM_REWARD);
    this.getView().addTarget(this, this._onInfoSelected, REWARD_INFO);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    void this.loadCategory();
  }

  async loadCategory(): Promise<void> {
    const { success } = await resultOf(this.objectivesViewModel.requestCategories());
    // A request that succeeds but leaves no current category gets the same message as a failed
    // one. The method goes on either way, so a category that is already there is still drawn after
    // a failure.
    if (!success || !this.objectivesViewModel.getCurrentCategory()) {
      tell(NEGATIVE, 'notification.scmp.categories.loadFailed');
    }
    // The user may have left the tab while the request was running.
    if (this.isViewDisplayed()) this.refreshView();
  }

  /** It may be another category than before. */
  override refreshView(): void {
    const category = this.objectivesViewModel.getCurrentCategory();
    if (!category) return;
    // Due groups start over before their display states are noted, so the noted states belong to
    // the data that is drawn next.
    this.refreshDueGroups(category);
    this._noteDisplayStates(category.getGroups());
    this.populateCategoryGroups();
  }

  private populateCategoryGroups(): void {
    const { objectivesViewModel: viewModel } = this;
    const category = viewModel.getCurrentCategory();
    if (!category) return;
    const groups = viewModel.getCurrentCategoryGroups();
    // The result of the call is not used: the view gets the array in the order this call leaves it
    // in.
    viewModel.sortObjectiveGroupsByClaimableState(groups);
    const tasks = new KXHashTable<QVCampaignObjectiveEntity[]>();
    for (const group of groups) {
      const shown = group.isLinear() ? viewModel.getLinearTileTiers(group) : viewModel.getGroupsSortedObjectives(group);
      // The key is the plain id here, while refreshTimes and the claim go by the composite id.
      tasks.set(group.id, shown);
    }
    const { Objectives } = services;
    this.getView().setCategoryGroups(category, groups, tasks, {
      claimAllEnabled: Objectives.isObjectivesClaimAllEnabled(),
      linearClaimEnabled: Objectives.isLinearClaimEnabled(),
    });
  }

  protected override handleEventTimer(): void {
    const category = this.objectivesViewModel.getCurrentCategory();
    if (!category) return;
    // Both checks run on their own lines because inside the || below a refresh would skip the
    // second one. The refresh comes first, so _hasOpened looks at groups that have already started
    // over.
    const hasRefreshed = this.refreshDueGroups(category);
    const hasOpened = this._hasOpened(category.getGroups());
    if (hasOpened) this._noteDisplayStates(category.getGroups());
    if (hasRefreshed || hasOpened) this.populateCategoryGroups();
    // The times are updated on each tick, the tiles are rebuilt only when a group has started over
    // or opened.
    this.getView().updateGroupsTimeToRefresh(category.groups);
    this.getView().updateGroupsTimeRemaining(category.groups);
  }

  protected override async claimGroupReward(compositeId: string): Promise<void> {
    const { objectivesViewModel: viewModel } = this;
    const category = viewModel.getCurrentCategory();
    const group = category?.getGroup(compositeId);
    if (!category || !group) return;
    if (
      QVEventTokenUtils.hasEventTokenReward(group.getClaimRewards()) &&
      services.EventToken.isEventTokenEarningDisabled()
    ) {
      utils.PopupManager.showAlert(utils.PopupManager.Alerts.EVENT_TOKEN_DEFINITIONS_UNAVAILABLE);
      return;
    }
    // The claim goes on with the group from this answer, not with the one found above, so its
    // counts are those of the loaded details.
    const details = await resultOf(viewModel.requestGroupDetails(category, compositeId));
    const loaded = details.success && details.data?.group;
    if (loaded) await this.claimLoadedGroup(category, loaded);
    else tell(NEGATIVE, 'notification.scmp.rewardsInfoFailed');
  }

  /** Where everything can't be claimed at once, the objectives come first, each on its own. */
  private async claimLoadedGroup(category: QVCampaignCategoryEntity, group: QVCampaignGroupEntity): Promise<void> {
    // With two objectives ready in a group that is not linear, the detail view opens while
    // claim-all is off, and one claim is sent while it is on. A linear group skips the detail view
    // and is claimed if it is claimable; otherwise nothing happens.
    const isClaimAll = services.Objectives.isObjectivesClaimAllEnabled();
    const isClaimable = this.objectivesViewModel.isGroupClaimable(group);
    const hasReadyObjectives = !group.isLinear() && group.objectivesReadyToRedeem > 0;
    if (hasReadyObjectives && !isClaimAll) this.navigateToObjectivesDetailView(group);
    else if (isClaimable || hasReadyObjectives) await this.claim(category, group, isClaimAll);
  }

  private async claim(
    category: QVCampaignCategoryEntity,
    group: QVCampaignGroupEntity,
    isClaimAll: boolean,
  ): Promise<void> {
    const { Localization, Objectives } = services;
    const isOfGroup = this.objectivesViewModel.isGroupClaimable(group); // it may start over
    // Taken before the claim like isOfGroup, because the text depends on the group's progress: at
    // 100 it speaks of the whole group, below that it is just the title.
    const description = QVObjectiveUtils.describeRewards(group);
    if (!(await confirmRewardTokens(this.listRewards(group)))) return;
    const answer = await resultOf(this.objectivesViewModel.claimGroupRewards(category, group.compositeId, isClaimAll));
    const { success, response, error } = answer;
    // Gets the whole answer, after a success and after a failure alike.
    this.onRewardClaimed(answer);
    // A failed answer may carry no response, which counts as no rewards. If nothing is left after
    // the filter, a successful claim shows no popup.
    const rewards = leaveOutLostTokens(response?.rewards ?? []);
    if (success && rewards.length > 0) {
      showGameRewards(rewards, {
        title: Localization.localize(isOfGroup ? 'scmp.group.rewards.title' : 'scmp.objective.rewards.title'),
        description,
        button: Localization.localize('common.dialog.ok'),
      });
    } else if (!success && isClaimAll && error?.code === BrixErrorCode.SERVICE_IS_DISABLED) {
      // The flag has to change before the redraw, since populateCategoryGroups reads it again to
      // choose the buttons.
      Objectives.setObjectivesClaimAllDisabled();
      tell(NEGATIVE, 'notification.scmp.claim-all-disabled');
      if (this.isViewDisplayed()) this.populateCategoryGroups();
    }
  }

  /** What a claim brings now. */
  private listRewards(group: QVCampaignGroupEntity): QVRewardVO[] {
    const ready = group.isLinear() ? [] : group.getClaimableObjectives();
    const isOfGroup = this.objectivesViewModel.isGroupClaimable(group);
    // A claimable group with one reward and two ready objectives with one reward each gives three
    // entries. For a linear group the list holds the group's own rewards or nothing.
    return [...(isOfGroup ? group.getClaimRewards() : []), ...ready.flatMap(({ rewards }) => rewards.rewards)];
  }

  /** Answers whether any group has started over. */
  private refreshDueGroups(category: QVCampaignCategoryEntity): boolean {
    const due = category.getGroups().filter((group) => {
      // A group seen for the first time has no noted time and is not due; its time is just
      // recorded below. With a noted time of 1000, the group is due at 1001 but not yet at 1000.
      // Times are compared with Date.now(), so they must be milliseconds since the epoch.
      const time = this.refreshTimes.get(group.compositeId);
      return group.isRefresh() && time !== undefined && time < Date.now();
    });
    for (const group of due) group.refresh();
    // Runs after the refresh, so that a group that started over is noted with its next time
    // instead of the one that has passed.
    for (const group of category.getGroups()) this.refreshTimes.set(group.compositeId, group.getNextRefreshTime());
    return due.length > 0;
  }
}
