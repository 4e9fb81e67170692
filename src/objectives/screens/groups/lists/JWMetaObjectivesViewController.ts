import { getDefaultDispatcher } from '../../../../core/appMain.ts';
import { AppNotification } from '../../../../core/base/AppNotification.ts';
import { KXHashTable } from '../../../../core/base/KXHashTable.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../../ui/popups/messages.ts';
import type { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { services } from '../../../../registries.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import type { JWCampaignGroupEntity } from '../../../data/records/JWCampaignGroupEntity.ts';
import type { JWCampaignObjectiveEntity } from '../../../data/records/JWCampaignObjectiveEntity.ts';
import { QVSeasonalCampaignPopupViewController } from '../../pass/QVSeasonalCampaignPopupViewController.ts';
import { handleDwenError } from '../../season/handleDwenError.ts';
import { showClaimedRewards, showGameRewards } from '../parts/showClaimedRewards.ts';
import { JWMetaObjectivesView } from './JWMetaObjectivesView.ts';
import { ObjectiveGroupListViewController } from './ObjectiveGroupListViewController.ts';

const { PREMIUM_PASS_AUTO_UNLOCKED } = AppNotification;
const { POSITIVE, NEGATIVE } = UINotificationType;

/** A tab with the groups of objectives of the season. */
export class JWMetaObjectivesViewController extends ObjectiveGroupListViewController<JWMetaObjectivesView> {
  protected override _getViewInstanceFromData(): JWMetaObjectivesView {
    return new JWMetaObjectivesView();
  }

  protected override _getTelemetryId(): string {
    return 'Objectives - Meta';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.metaObjectives');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { CLAIM_REWARD, REWARD_INFO } = JWMetaObjectivesView.Event;
    this.getView().addTarget(this, this._onClaimSelected, CLAIM_REWARD);
    this.getView().addTarget(this, this._onInfoSelected, REWARD_INFO);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    getDefaultDispatcher().addObserver(PREMIUM_PASS_AUTO_UNLOCKED, this, this.onPremiumPassAutoUnlocked);
    void this.loadMetaGroups();
  }

  override dealloc(): void {
    getDefaultDispatcher().removeObserver(PREMIUM_PASS_AUTO_UNLOCKED, this);
    super.dealloc();
  }

  async loadMetaGroups(): Promise<void> {
    const { success, status } = await resultOf(this.objectivesViewModel.requestMetaObjectiveGroups());
    if (success) {
      await resultOf(this.objectivesViewModel.populateMetaRewards());
      if (this.isViewDisplayed()) this.refreshView();
      return;
    }
    tell(NEGATIVE, 'notification.scmp.categories.loadFailed');
    handleDwenError(status);
  }

  override refreshView(): void {
    const { objectivesViewModel: viewModel } = this;
    const groups = viewModel.getMetaGroups();
    const objectives = new KXHashTable<JWCampaignObjectiveEntity[]>();
    for (const group of groups) objectives.set(group.id, viewModel.getMetaGroupsSortedObjectives(group));
    this.getView().setMetaGroups(groups, objectives);
  }

  /** Groups of the game mode that are over may hold rewards that nobody has claimed. */
  protected override handleEventTimer(): void {
    if (!this.objectivesViewModel.hasUnclaimedExpiredGroups()) return;
    this.intervalController.stop();
    const popup = new QVSeasonalCampaignPopupViewController('group-rewards');
    popup.getView().setCancelButtonDisplay(false);
    popup.onExit.observe(this, () => {
      popup.onExit.unobserve(this);
      void this.claimExpiredGroups();
    });
    gPopupClickShield.setActivePopup(popup);
  }

  protected override async claimGroupReward(compositeId: string): Promise<void> {
    const { objectivesViewModel: viewModel } = this;
    const group = viewModel.getMetaGroups().find((one) => one.compositeId === compositeId);
    if (!group || (!group.isClaimable() && !group.hasUnclaimedObjectiveRewards())) return;
    const wasAtTokenLimit = viewModel.isAtTokenLimit();
    const hadPremium = viewModel.getCampaign()?.hasPremium ?? false;
    const answer = await resultOf(viewModel.claimMetaGroupRewards(group));
    this.onRewardClaimed(answer);
    if (!answer.success) {
      if (!answer.isExplained) handleDwenError(answer.status);
      return;
    }
    const campaign = viewModel.getCampaign();
    const { hasCurrentSeasonToken } = viewModel.classifyTokenRewards(group.rewards);
    if (!hadPremium && hasCurrentSeasonToken && campaign) viewModel.requestActiveCampaignProgress(campaign.id);
    this.showRewards(group, wasAtTokenLimit);
  }

  private showRewards({ rewards, title }: JWCampaignGroupEntity, wasAtTokenLimit: boolean): void {
    const { Localization } = services;
    if (!rewards[0]) return;
    this.objectivesViewModel.notifyTokenRewards(rewards, wasAtTokenLimit);
    showClaimedRewards(rewards[0].rewards, {
      title: Localization.localize('scmp.group.rewards.title'),
      description: Localization.localize('scmp.group.rewards.description', [title]),
      button: Localization.localize('meta.reward-popup.continue'),
    });
  }

  /** After a failure, the user is asked again when he or she comes back. */
  private async claimExpiredGroups(): Promise<void> {
    const { objectivesViewModel: viewModel } = this;
    const { Localization, Objectives } = services;
    const isClaimAll = Objectives.isObjectivesClaimAllEnabled();
    const rewards: QVRewardVO[] = [];
    for (const category of viewModel.getCategories()) {
      for (const { compositeId } of category.getUnclaimedExpiredGroups()) {
        const { success, response } = await resultOf(viewModel.claimGroupRewards(category, compositeId, isClaimAll));
        if (success && response) rewards.push(...response.rewards);
      }
    }
    const hasFailed = viewModel.hasUnclaimedExpiredGroups();
    if (hasFailed && rewards.length === 0) return;
    showGameRewards(rewards, {
      title: Localization.localize('scmp.generic.rewards.title'),
      description: Localization.localize(
        rewards.length > 0 ? 'objective.rewards.claimAlldescription' : 'objective.rewards.autoclaimed',
      ),
      button: Localization.localize('objective.rewards.claim'),
    });
    if (!hasFailed && this.isViewDisplayed()) this.intervalController.start();
  }

  private onPremiumPassAutoUnlocked(): void {
    tell(POSITIVE, 'notification.premiumPass.autoUnlocked');
    this.refreshView();
  }
}
