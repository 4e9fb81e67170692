/*
 * Runs the season tab: loads the campaign whenever the screen appears, keeps its countdown going,
 * and answers the view's taps with popups and claims. A claim starts either straight from a tile
 * or from the popup that lets the user choose; both ways meet in claim(), which asks about tokens,
 * sends the request, shows what came and loads the season again. The level in question is kept in
 * the view model that the hub's screens share, so it has to be selected before a popup or claim
 * needs it. Claiming everything and buying the pass happen in popups of their own, after which the
 * season is loaded anew.
 */
import { DwenServerFeatureSetting } from '../../../backend/wire/seasonSettings.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { ScreenClock } from '../../../core/base/ScreenClock.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { confirmRewardTokens } from '../../../items/rewards/confirmTokens.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { services } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import type { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import type { JWCampaignLevelEntity } from '../../data/records/JWCampaignLevelEntity.ts';
import type { JWRewardSetEntity } from '../../data/rewards/JWRewardSetEntity.ts';
import type { QVObjectivesViewModel } from '../hub/QVObjectivesViewModel.ts';
import { JWPremiumPassPurchaseViewController } from '../pass/JWPremiumPassPurchaseViewController.ts';
import { JWGameRewardsViewController } from '../rewards/JWGameRewardsViewController.ts';
import { getGrantedRewards } from '../rewards/grantedRewards.ts';
import { getOfferedSets, type AnyReward } from '../rewards/offeredRewards.ts';
import { tellOfRewards } from '../../../items/rewards/receiveRewards.ts';
import { getClaimedSets } from './claimedSets.ts';
import { handleDwenError, hasSeasonEnded } from './handleDwenError.ts';
import { JWCampaignClaimAllViewController } from './popups/JWCampaignClaimAllViewController.ts';
import { JWRewardSelectionChoiceView } from './popups/JWRewardSelectionChoiceView.ts';
import { JWRewardSelectionChoiceViewController } from './popups/JWRewardSelectionChoiceViewController.ts';
import { JWObjectiveSeasonView } from './track/JWObjectiveSeasonView.ts';

interface LevelEvent {
  readonly level: JWCampaignLevelEntity;
}

type ClaimAnswer = Awaited<ReturnType<typeof claimLevel>>;

const { CLAIM_ALL, CLAIM_REWARD, REWARD_INFO, UPGRADE } = JWObjectiveSeasonView.Event;
const { OBJECTIVE_SEASON_PURCHASE, PREMIUM_PASS_AUTO_UNLOCKED } = AppNotification;
const { NEGATIVE, POSITIVE } = UINotificationType;

const COUNTDOWN_INTERVAL = 10 * MS_PER_SECOND;

/**
 * The outcome comes back as a value with its success, status and response, which claim() branches
 * on; ClaimAnswer takes its type from here.
 */
function claimLevel(viewModel: QVObjectivesViewModel, campaignId: number, level: JWCampaignLevelEntity) {
  return resultOf(viewModel.claimLevelRewards(campaignId, level));
}

/** Answers when the popup has ended. */
function showPopup(popup: BasePopupViewController): Promise<void> {
  // The observer is in place before the popup becomes the active one, so its exit can't be missed.
  // The promise never rejects, which is why callers may drop it with void.
  return new Promise((resolve) => {
    popup.onExit.observe(popup, () => resolve());
    gPopupClickShield.setActivePopup(popup);
  });
}

/** The season among the objectives: the user looks at what its levels bring, and claims it. */
export class JWObjectiveSeasonViewController extends KXViewController<JWObjectiveSeasonView> {
  private readonly intervalController = new ScreenClock(COUNTDOWN_INTERVAL, () => this.handleEventTimer());
  /** Until its claim has ended, nothing else can be claimed. */
  private pendingClaimLevel: JWCampaignLevelEntity | undefined;

  constructor(private readonly objectivesViewModel: QVObjectivesViewModel) {
    super();
  }

  protected override _getViewInstanceFromData(): JWObjectiveSeasonView {
    return new JWObjectiveSeasonView();
  }

  protected override _getTelemetryId(): string {
    return 'Objectives - Season Progress';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.objectives');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.addTarget(this, this.onSelectRewardInfo, REWARD_INFO);
    view.addTarget(this, this.onClaimLevelReward, CLAIM_REWARD);
    view.addTarget(this, this.onUpgrade, UPGRADE);
    view.addTarget(this, this.onClaimAll, CLAIM_ALL);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // A claim that was cut short when the screen went away would otherwise block every later one.
    this.pendingClaimLevel = undefined;
    this.intervalController.start();
    // Observed only while the screen is shown: viewWillDisappear() takes it back, so that a hidden
    // season neither tells of the pass nor loads.
    getDefaultDispatcher().addObserver(PREMIUM_PASS_AUTO_UNLOCKED, this, this.onPremiumPassAutoUnlocked);
    void this.loadActiveSeasonCampaign();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.intervalController.stop();
    getDefaultDispatcher().removeObserver(PREMIUM_PASS_AUTO_UNLOCKED, this);
  }

  override dealloc(): void {
    // The purchase observer outlives its popup when the user closes that without buying; here it
    // goes at the latest.
    getDefaultDispatcher().removeObserver(OBJECTIVE_SEASON_PURCHASE, this);
    getDefaultDispatcher().removeObserver(PREMIUM_PASS_AUTO_UNLOCKED, this);
    this.intervalController.dealloc();
    super.dealloc();
  }

  /** Shows the season anew, without a request. */
  refreshView(): void {
    const { objectivesViewModel } = this;
    const campaign = objectivesViewModel.getCampaign();
    // Callers may come here after a wait, when the user has long left the screen, or with a
    // campaign that hasn't begun. In both cases the view stays as it is.
    if (!campaign?.hasStarted() || !this.isViewDisplayed()) return;
    const { PREMIUM_PASS_ENABLED } = DwenServerFeatureSetting;
    const isPremiumOffered = services.JWConfiguration.checkFeatureEnabled(PREMIUM_PASS_ENABLED);
    this.getView().setCampaign(campaign, isPremiumOffered, objectivesViewModel.isAtTokenLimit());
  }

  private async loadActiveSeasonCampaign(): Promise<void> {
    const { objectivesViewModel } = this;
    // Checked before the request to spare it; refreshView() checks again, since the screen can
    // disappear while the answer is on its way.
    if (!this.isViewDisplayed()) return;
    const { response, status, success } = await resultOf(objectivesViewModel.requestActiveCampaignDetails());
    // An answer without a campaign counts as a failure too, even when the request itself went
    // well.
    if (!success || !response?.campaign) {
      tell(NEGATIVE, 'notification.scmp.campaign.loadFailed');
      handleDwenError(status);
    } else {
      await resultOf(objectivesViewModel.populateMetaRewards()); // without its items there is still the season
      this.refreshView();
      services.Objectives.triggerObjectivesCountUpdate(); // the season's own tab counts its levels
    }
  }

  private handleEventTimer(): void {
    // Without a campaign the countdown shows 0.
    this.getView().updateCampaignTimeRemaining(this.objectivesViewModel.getCampaign()?.getTimeRemaining() ?? 0);
  }

  /**
   * Opens a plain popup when exactly one set is on offer, and the popup with options otherwise. It
   * also serves the claim button, when onClaimLevelReward() finds that there is still something to
   * choose.
   */
  private onSelectRewardInfo(_view: object, _event: string, { level }: LevelEvent): void {
    const { objectivesViewModel } = this;
    const campaign = objectivesViewModel.getCampaign();
    if (level.rewardSets.length === 0 || !campaign) return;
    const { Localization } = services;
    // Whether the level can be claimed depends on the campaign's XP, and decides the title as well
    // as whether the choice popup lets the user confirm.
    const isClaimable = level.isClaimable(campaign.xp);
    const sets = getOfferedSets(level.getSortedRewards());
    const args = [String(level.id)];
    const title = isClaimable
      ? Localization.localize('meta.level.rewards.title-claimable', args)
      : Localization.localize('meta.level.rewards.title-preview', args);
    // Has to come before the popup: onCampaignRewardChosen() learns from the selected level what
    // the choice belongs to. A free and a premium level can share an id, hence the second
    // argument.
    objectivesViewModel.setSelectedLevelById(level.id, level.isPremium);
    if (sets.length !== 1) return this.offerChoice(sets, title, isClaimable);
    const needsPass = level.isPremium && !campaign.hasPremium;
    const description = needsPass
      ? Localization.localize('meta.level.rewards.description-premium', args)
      : Localization.localize('meta.level.rewards.description-preview', args);
    const popup = this.createRewardsPopup(sets[0]!.rewards, title, description);
    popup.setAtTokenLimit(objectivesViewModel.isAtTokenLimit());
    void showPopup(popup);
  }

  /**
   * Confirming leads to onCampaignRewardChosen() with the id of the chosen set. The popup itself
   * claims nothing here.
   */
  private offerChoice(sets: readonly JWRewardSetEntity[], title: string, isClaimable: boolean): void {
    const popup = new JWRewardSelectionChoiceViewController(sets);
    popup.init();
    popup.setTitleText(title);
    popup.setClaimableState(isClaimable);
    popup.setAtTokenLimit(this.objectivesViewModel.isAtTokenLimit());
    popup.getView().addTarget(this, this.onCampaignRewardChosen, JWRewardSelectionChoiceView.Event.CONFIRM);
    void showPopup(popup);
  }

  /**
   * Used for the preview and for what has been claimed. The popup comes back unshown, so that the
   * caller can still add its own part, such as the token warning or the claim button, before
   * showPopup().
   */
  private createRewardsPopup(
    rewards: readonly AnyReward[],
    title: string,
    description: string,
  ): JWGameRewardsViewController {
    const popup = new JWGameRewardsViewController(rewards, services.User.getUser()?.getCurrentPersonaGen4Console());
    const view = popup.getView();
    popup.init();
    popup.modalDisplayDimensions.width = '24em';
    view.setTitle(title);
    view.setDescription(description);
    view.setButtonText(services.Localization.localize('meta.reward-popup.continue'));
    return popup;
  }

  /** Where the tokens that are not offered leave one set to choose, there is nothing to ask. */
  private onClaimLevelReward(view: object, event: string, { level }: LevelEvent): void {
    // With three sets of which two are held back as tokens, one is left: its id is stored as the
    // user's choice and the claim starts at once. With two or more left, or none, the popup opens
    // instead. A level with a single set skips all this.
    if (level.rewardSets.length > 1) {
      const [only, ...others] = getOfferedSets(level.getSortedRewards());
      if (!only || others.length > 0) return this.onSelectRewardInfo(view, event, { level });
      level.userSelectedRewardId = only.id;
    }
    this.objectivesViewModel.setSelectedLevelById(level.id, level.isPremium);
    void this.claim(level, (answer) => this.showClaimedRewards(level, answer));
  }

  /**
   * The user has already seen the options, so no second popup shows the rewards. They are received
   * in the background and told of afterwards, while claim() goes on without waiting for them.
   */
  private onCampaignRewardChosen(_view: object, _event: string, { selectedId }: { readonly selectedId: number }): void {
    const { objectivesViewModel } = this;
    const { selectedLevel } = objectivesViewModel;
    if (!selectedLevel) return;
    selectedLevel.userSelectedRewardId = selectedId;
    void this.claim(selectedLevel, ({ response }) => {
      void objectivesViewModel.receiveClaim(response?.rewards).then(tellOfRewards);
    });
  }

  /**
   * The one way to claim a single level from this screen; showRewards is what differs between the
   * callers. For a choice, userSelectedRewardId must be set before, as the claimed sets are worked
   * out from it.
   */
  private async claim(
    level: JWCampaignLevelEntity,
    showRewards: (answer: ClaimAnswer) => Promise<void> | void,
  ): Promise<void> {
    const { objectivesViewModel } = this;
    const campaign = objectivesViewModel.getCampaign();
    if (!campaign) return tell(NEGATIVE, 'notification.scmp.rewardsInfoFailed');
    if (this.pendingClaimLevel || level.isClaimed()) return;
    // Set before the first wait, so that a second tap during the question or the request already
    // finds it and returns.
    this.pendingClaimLevel = level;
    // Whoever declines sends nothing, and the block is lifted so that the level can be claimed
    // later.
    if (!(await confirmRewardTokens(getClaimedSets(level).flatMap(({ rewards }) => rewards)))) {
      this.pendingClaimLevel = undefined;
      return;
    }
    // Read before the claim, because the claim itself can bring the token that reaches the limit;
    // afterwards the two states could no longer be told apart.
    const wasAtTokenLimit = objectivesViewModel.isAtTokenLimit();
    const answer = await claimLevel(objectivesViewModel, campaign.id, level);
    if (answer.success) {
      // With the popup of showClaimedRewards() this waits until the user has closed it. The
      // success message and the new load come after that, and no other claim can start in between.
      await showRewards(answer);
      objectivesViewModel.notifyTokenRewards(getClaimedSets(level), wasAtTokenLimit);
      tell(POSITIVE, 'notification.meta.claimSuccess');
    } else if (!answer.isExplained) {
      // A season that has ended gets a message of its own and skips handleDwenError(), which could
      // add a second one. An answer marked as explained gets none here.
      tell(NEGATIVE, hasSeasonEnded(answer) ? 'notification.meta.seasonEnded' : 'notification.meta.claimFail');
      if (!hasSeasonEnded(answer)) handleDwenError(answer.status);
    }
    // Reached after success and failure alike, and before the new load, so the tiles can be
    // claimed again as soon as they show.
    this.pendingClaimLevel = undefined;
    objectivesViewModel.resetSelectedLevel();
    if (hasSeasonEnded(answer)) services.Objectives.setDirty();
    // Any other failure leaves the season on screen as it was, with the level still open.
    if (answer.success || hasSeasonEnded(answer)) await this.loadActiveSeasonCampaign();
  }

  /**
   * Resolves when the popup closes, which claim() waits for. The list is made from what the level
   * promised together with the server's answer, not from the promise alone.
   */
  private showClaimedRewards(level: JWCampaignLevelEntity, { response }: ClaimAnswer): Promise<void> {
    const { Localization } = services;
    const promised = getClaimedSets(level).flatMap(({ rewards }) => rewards);
    const title = Localization.localize('meta.level.rewards.title-claimed', [level.title]);
    const description = Localization.localize('meta.level.rewards.description-claimed', [level.title]);
    const popup = this.createRewardsPopup(getGrantedRewards(promised, response), title, description);
    // Receiving is handed to the popup as a callback, whereas onCampaignRewardChosen() calls
    // receiveClaim() itself.
    popup.receive = () => this.objectivesViewModel.receiveClaim(response?.rewards);
    popup.getView().setClaimable(true);
    return showPopup(popup);
  }

  private onUpgrade(): void {
    const campaign = this.objectivesViewModel.getCampaign();
    if (!campaign) return;
    // In place before the popup opens, so that a purchase made in it is heard.
    getDefaultDispatcher().addObserver(OBJECTIVE_SEASON_PURCHASE, this, this.onSeasonPurchase);
    const popup = new JWPremiumPassPurchaseViewController(this.objectivesViewModel);
    popup.init();
    popup.modalDisplayDimensions.width = '100%';
    popup.getView().render(campaign.premiumPrices);
    void showPopup(popup);
  }

  private onSeasonPurchase(): void {
    // One purchase, one load: the observer goes with the first event and comes back with the next
    // onUpgrade().
    getDefaultDispatcher().removeObserver(OBJECTIVE_SEASON_PURCHASE, this);
    void this.loadActiveSeasonCampaign();
  }

  private async onClaimAll(): Promise<void> {
    const popup = new JWCampaignClaimAllViewController(this.objectivesViewModel);
    popup.init();
    popup.modalDisplayDimensions.width = '100%';
    await showPopup(popup);
    // Loads in any case once the popup has closed, without asking whether something was claimed in
    // it.
    await this.loadActiveSeasonCampaign();
  }

  private onPremiumPassAutoUnlocked(): void {
    tell(POSITIVE, 'notification.premiumPass.autoUnlocked');
    void this.loadActiveSeasonCampaign();
  }
}
