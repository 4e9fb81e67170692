/*
 * Runs the tab with the season's groups: it loads them when the tab appears, redraws them as they
 * change and claims their rewards. There are two ways to claim. A tap on a tile claims that group,
 * after the user has agreed to any tokens in it. The event timer finds groups that are over, asks
 * once by popup, and then collects what the back ends hold and what is still open. The flag
 * hasAsked links the timer with that second way and keeps the popup from coming back on each tick.
 */
import type { Load } from '../../../../backend/requests/results.ts';
import { getDefaultDispatcher } from '../../../../core/appMain.ts';
import { AppNotification } from '../../../../core/base/AppNotification.ts';
import { KXHashTable } from '../../../../core/base/KXHashTable.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { tell, waitUnderShield } from '../../../../ui/popups/messages.ts';
import { confirmRewardTokens } from '../../../../items/rewards/confirmTokens.ts';
import type { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { services } from '../../../../registries.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import type { JWCampaignGroupEntity } from '../../../data/records/JWCampaignGroupEntity.ts';
import type { ClaimedRewards, QVCampaignCategoryEntity } from '../../../data/records/QVCampaignCategoryEntity.ts';
import type { QVCampaignGroupEntity } from '../../../data/records/QVCampaignGroupEntity.ts';
import type { JWCampaignObjectiveEntity } from '../../../data/records/JWCampaignObjectiveEntity.ts';
import { QVSeasonalCampaignPopupViewController } from '../../pass/QVSeasonalCampaignPopupViewController.ts';
import { getGrantedRewards, type SeasonClaim } from '../../rewards/grantedRewards.ts';
import { handleDwenError } from '../../season/handleDwenError.ts';
import { showClaimedRewards } from '../parts/showClaimedRewards.ts';
import { JWMetaObjectivesView } from './JWMetaObjectivesView.ts';
import { ObjectiveGroupListViewController } from './ObjectiveGroupListViewController.ts';

const { PREMIUM_PASS_AUTO_UNLOCKED } = AppNotification;
const { POSITIVE, NEGATIVE } = UINotificationType;

/** Where everything can't be claimed at once, the objectives come first, each on its own. */
function listClaims(category: QVCampaignCategoryEntity, group: QVCampaignGroupEntity): (() => Load<ClaimedRewards>)[] {
  const { compositeId } = group;
  if (services.Objectives.isObjectivesClaimAllEnabled()) {
    return [() => category.groupClaimAll(compositeId) as object as Load<ClaimedRewards>];
  }
  const ready = group.getClaimableObjectives();
  return [
    ...ready.map(
      ({ id }) =>
        () =>
          category.claimObjectiveRewards(compositeId, id),
    ),
    ...(group.isClaimable() ? [() => category.claimGroupRewards(compositeId)] : []),
  ];
}

/** A tab with the groups of objectives of the season. */
export class JWMetaObjectivesViewController extends ObjectiveGroupListViewController<JWMetaObjectivesView> {
  /** Whether the user has been asked to collect what is left in groups that are over. After a failure once is enough. */
  private hasAsked = false;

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
    // Each appearance loads the groups anew. Nobody waits for the result, as loadMetaGroups()
    // deals with failures itself.
    void this.loadMetaGroups();
  }

  override dealloc(): void {
    // Without this the dispatcher could still call a controller whose view is gone.
    getDefaultDispatcher().removeObserver(PREMIUM_PASS_AUTO_UNLOCKED, this);
    super.dealloc();
  }

  async loadMetaGroups(): Promise<void> {
    const { success, status } = await resultOf(this.objectivesViewModel.requestMetaObjectiveGroups());
    if (success) {
      // The result isn't looked at: if the rewards can't be filled in, the groups are still shown.
      await resultOf(this.objectivesViewModel.populateMetaRewards());
      // The user may have left the tab while the requests ran, so the view is drawn only if it is
      // still displayed.
      if (this.isViewDisplayed()) this.refreshView();
      services.Objectives.triggerObjectivesCountUpdate(); // who opened the tabs may not have had the groups yet
      return;
    }
    // After a failure the tab is drawn with the groups that the model has, and then the user is
    // told.
    if (this.isViewDisplayed()) this.refreshView();
    tell(NEGATIVE, 'notification.scmp.categories.loadFailed');
    handleDwenError(status);
  }

  override refreshView(): void {
    const { objectivesViewModel: viewModel } = this;
    const groups = viewModel.getMetaGroups();
    // The display states are noted with each drawing; the timer later asks _hasOpened() about the
    // same groups to see whether another drawing is due.
    this._noteDisplayStates(groups);
    const objectives = new KXHashTable<JWCampaignObjectiveEntity[]>();
    // The key is group.id and not compositeId, because the view looks the objectives up by that
    // id.
    for (const group of groups) objectives.set(group.id, viewModel.getMetaGroupsSortedObjectives(group));
    this.getView().setMetaGroups(groups, objectives);
  }

  /** Groups of the game mode that are over may hold rewards that nobody has claimed. */
  protected override handleEventTimer(): void {
    if (this._hasOpened(this.objectivesViewModel.getMetaGroups())) this.refreshView();
    if (this.hasAsked || !this.objectivesViewModel.hasUnclaimedExpiredGroups()) return;
    // Set before the popup opens, so that the next tick of the timer doesn't open a second one.
    this.hasAsked = true;
    const popup = new QVSeasonalCampaignPopupViewController('group-rewards');
    // The popup only announces the claim: without a cancel button, leaving it is what starts
    // claimExpiredGroups().
    popup.getView().setCancelButtonDisplay(false);
    popup.onExit.observe(this, () => {
      // The observer goes first, so that one popup can start no more than one claim.
      popup.onExit.unobserve(this);
      void this.claimExpiredGroups();
    });
    gPopupClickShield.setActivePopup(popup);
  }

  /** In a group that isn't done the objectives are claimed one by one. */
  protected override async claimGroupReward(compositeId: string): Promise<void> {
    const { objectivesViewModel: viewModel } = this;
    const group = viewModel.getMetaGroups().find((one) => one.compositeId === compositeId);
    // The tile may be older than the model, so a group that is no longer there is passed over in
    // silence.
    if (!group) return;
    // The tap came from a group with something to claim that isn't complete itself; the details
    // are where its objectives are claimed singly.
    if (!group.isClaimable()) return this.navigateToObjectivesDetailView(group);
    const ready = group.getClaimableObjectives();
    // The claim covers the ready objectives as well, so their rewards count for the question about
    // tokens. Rewards come in sets, hence the second flattening: a set of two for the group and a
    // set of one for an objective make three rewards to check.
    const sets = [group, ...ready].flatMap(({ rewards }) => rewards);
    if (!(await confirmRewardTokens(sets.flatMap(({ rewards }) => rewards)))) return;
    // This and hadPremium have to be read before the claim, which may change both.
    const wasAtTokenLimit = viewModel.isAtTokenLimit();
    const hadPremium = viewModel.getCampaign()?.hasPremium ?? false;
    const answer = await resultOf(viewModel.claimMetaGroupRewards(group));
    // Called for a failure as well as for a success, and so before the two part ways.
    this.onRewardClaimed(answer);
    if (!answer.success) {
      if (!answer.isExplained) handleDwenError(answer.status);
      return;
    }
    const campaign = viewModel.getCampaign();
    const { hasCurrentSeasonToken } = viewModel.classifyTokenRewards(group.rewards);
    // A token of the current season can bring the premium pass. The progress is asked for again
    // only if the user didn't have the pass before; with it, there is nothing new to fetch.
    if (!hadPremium && hasCurrentSeasonToken && campaign) viewModel.requestActiveCampaignProgress(campaign.id);
    // Needs to know whether the limit had been reached before the claim, as the state afterwards
    // can't tell.
    viewModel.notifyTokenRewards(group.rewards, wasAtTokenLimit);
    this.showRewards(group, answer.response);
  }

  /** The group's objectives were claimed with it, so that there may be more than what it shows. */
  private showRewards({ rewards, title }: JWCampaignGroupEntity, claim: SeasonClaim | undefined): void {
    const { Localization } = services;
    const receive = () => this.objectivesViewModel.receiveClaim(claim?.rewards);
    // Without a set of rewards there is no popup to hand receive to, so the claim is taken in
    // right away.
    if (!rewards[0]) return void receive();
    const texts = {
      title: Localization.localize('scmp.group.rewards.title'),
      description: Localization.localize('scmp.group.rewards.description', [title]),
      button: Localization.localize('meta.reward-popup.continue'),
    };
    showClaimedRewards(getGrantedRewards(rewards[0].rewards, claim), texts, receive);
  }

  /** The back ends hand out what they hold for the user. What is still open then is claimed group by group. */
  private async claimExpiredGroups(): Promise<void> {
    const { Localization, Objectives } = services;
    const granted = await waitUnderShield(Objectives.claimExpiredRewards());
    // If the back ends refuse, the open groups aren't tried either. The user hears of it here
    // unless the failure has already been explained.
    if (!granted.success) {
      if (!granted.isExplained) tell(NEGATIVE, 'notification.scmp.claimrewards.error');
      return;
    }
    // What was handed out comes first, then what the open groups brought, in one popup.
    // claimOpenGroups() starts only after the first request has succeeded.
    const rewards = [...(granted.data?.rewards ?? []), ...(await this.claimOpenGroups())];
    showClaimedRewards(rewards, {
      title: Localization.localize('scmp.generic.rewards.title'),
      description: Localization.localize(
        rewards.length > 0 ? 'objective.rewards.claimAlldescription' : 'objective.rewards.autoclaimed',
      ),
      button: Localization.localize('objective.rewards.claim'),
    });
  }

  private async claimOpenGroups(): Promise<readonly QVRewardVO[]> {
    const { Objectives } = services;
    const rewards: QVRewardVO[] = [];
    // Lifts the block, so that the timer may ask again about groups that end later. A failed claim
    // below sets it once more.
    this.hasAsked = false;
    // The screen loads everything anew meanwhile, and drops what its model has asked for.
    const { response } = await waitUnderShield(Objectives.requestCategories());
    // If the categories can't be loaded the loop has nothing to go through, and the result is an
    // empty list.
    for (const category of response?.categories ?? []) {
      for (const claim of category.getUnclaimedExpiredGroups().flatMap((group) => listClaims(category, group))) {
        // The claims run strictly one after the other, so a group's own claim follows those of its
        // objectives.
        const answer = await waitUnderShield(claim());
        // Rewards are gathered before the success is checked, so anything that comes with a failed
        // answer is shown, too.
        rewards.push(...(answer.response?.rewards ?? []));
        if (answer.success) continue;
        // Of several failures at most the first is told: with two in a row the second finds
        // hasAsked set and stays silent.
        if (!this.hasAsked && !answer.isExplained) tell(NEGATIVE, 'notification.scmp.claimrewards.error');
        // Keeps the timer from asking again after a failure, while the remaining claims are still
        // tried.
        this.hasAsked = true;
      }
    }
    return rewards;
  }

  private onPremiumPassAutoUnlocked(): void {
    tell(POSITIVE, 'notification.premiumPass.autoUnlocked');
    // The pass can change what the tiles show, so they are drawn again from the model without a
    // new request here.
    this.refreshView();
  }
}
