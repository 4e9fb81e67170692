/*
 * Claims a campaign's open rewards one after another in a single popup. The constructor fixes the
 * list of levels and currentStep walks through it: render shows the level at that step, the view's
 * CONFIRM leads through onConfirm to claimCurrentReward, and showNextStep moves on until the list
 * runs out and the popup closes. A level whose tokens the user declines is passed over, while an
 * ended season closes the popup. Claims are asynchronous, so after a wait the code checks that the
 * view is still displayed before it draws on it.
 */
import { JWRewardGrantType } from '../../../../backend/wire/objectives.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { hasConnection } from '../../../../core/appMain.ts';
import { HttpStatusCode } from '../../../../backend/requests/HttpStatusCode.ts';
import { REACTION_TIME } from '../../../../ui/base/presentation/secondTaps.ts';
import { confirmRewardTokens } from '../../../../items/rewards/confirmTokens.ts';
import { tell } from '../../../../ui/popups/messages.ts';
import { services } from '../../../../registries.ts';
import { holdTaps } from '../../../../ui/base/presentation/holdTaps.ts';
import { BasePopupViewController } from '../../../../ui/popups/BasePopupViewController.ts';
import type { JWCampaignLevelEntity } from '../../../data/records/JWCampaignLevelEntity.ts';
import type { QVObjectivesViewModel } from '../../hub/QVObjectivesViewModel.ts';
import { getOfferedSets } from '../../rewards/offeredRewards.ts';
import { getClaimedSets } from '../claimedSets.ts';
import { handleDwenError, hasSeasonEnded, isSeasonClosed } from '../handleDwenError.ts';
import { holdsToken } from '../holdsToken.ts';
import { JWCampaignClaimAllView } from './JWCampaignClaimAllView.ts';

const { CONFIRM, EXIT, SLIDE_CHANGE } = JWCampaignClaimAllView.Event;
const { NEGATIVE, POSITIVE } = UINotificationType;

/**
 * Rendering, the warning and the choice in onConfirm read the sets through this, so an index that
 * comes from the view means the same set in each of them.
 */
const getSets = (level: JWCampaignLevelEntity) => getOfferedSets(level.rewardSets);

/** What there is to claim, level by level, the free one before that of the premium pass. */
function findClaimableLevels(vm: QVObjectivesViewModel): JWCampaignLevelEntity[] {
  const campaign = vm.getCampaign();
  if (!campaign) return [];
  // With free levels 1 and 2 and a premium level for 1 only, the order is free 1, premium 1, free
  // 2. A missing premium level, or no pass, gives an empty array that flat() removes.
  return campaign
    .getLevels()
    .flatMap((level) => [level, (campaign.hasPremium && campaign.getPremiumLevelById(level.id)) || []].flat())
    .filter((level) => level.isClaimable(campaign.xp) && getSets(level).length > 0);
}

/** Leads the user through all levels that can be claimed, one at a time. */
export class JWCampaignClaimAllViewController extends BasePopupViewController<JWCampaignClaimAllView> {
  private readonly claimableLevels: readonly JWCampaignLevelEntity[];
  /**
   * Index into claimableLevels. That list isn't filtered again after a claim, so the step and the
   * total shown keep their meaning.
   */
  private currentStep = 0;

  constructor(private readonly vm: QVObjectivesViewModel) {
    super();
    this.claimableLevels = findClaimableLevels(vm);
  }

  protected override _getViewInstanceFromData(): JWCampaignClaimAllView {
    return new JWCampaignClaimAllView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    view.addTarget(this, this.onConfirm, CONFIRM);
    view.addTarget(this, this.closePopup, EXIT);
    view.addTarget(this, this.applyTokenLimitWarning, SLIDE_CHANGE);
    this.render();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    const view = this.getView();
    view.removeTarget(this, this.onConfirm, CONFIRM);
    view.removeTarget(this, this.closePopup, EXIT);
    view.removeTarget(this, this.applyTokenLimitWarning, SLIDE_CHANGE);
  }

  private render(): void {
    const level = this.claimableLevels[this.currentStep];
    // Reached with an empty list as well as past the end: of three levels, step 3 finds none and
    // closes the popup.
    if (!level) return this.closePopup();
    const gen4Console = services.User.getUser()?.getCurrentPersonaGen4Console();
    this.getView().render(level, getSets(level), this.currentStep, this.claimableLevels.length, gen4Console);
    // Comes after the view's render because the warning depends on the slide that is now in front.
    this.applyTokenLimitWarning();
  }

  private applyTokenLimitWarning(): void {
    const level = this.claimableLevels[this.currentStep];
    if (!level) return;
    const isToken = holdsToken(getSets(level), this.getView().getCurrentSlide(), level.rewardSetFlow);
    this.getView().setTokenLimitWarning(this.vm.isAtTokenLimit() && isToken);
  }

  private onConfirm(_view: object, _event: string, { rewardIndex }: { readonly rewardIndex: number }): void {
    const level = this.claimableLevels[this.currentStep];
    if (!level) return;
    // A rewardIndex of -1 counts as the first set. With three sets, 2 picks the third; an index
    // past the end gives undefined and leaves the selection as it was.
    const chosen = getSets(level)[Math.max(rewardIndex, 0)];
    if (level.rewardSetFlow === JWRewardGrantType.CHOICE && chosen) level.userSelectedRewardId = chosen.id;
    void this.claimCurrentReward(level);
  }

  private async claimCurrentReward(level: JWCampaignLevelEntity): Promise<void> {
    const { vm } = this;
    const campaign = vm.getCampaign();
    if (!campaign) return this.closePopup(); // the season was reset in the meantime
    const rewards = getClaimedSets(level).flatMap((set) => set.rewards);
    if (!(await confirmRewardTokens(rewards))) return this.showNextStep(); // it can be claimed later
    // Read before the claim, since a claimed token may itself bring the user to the limit.
    const wasAtTokenLimit = vm.isAtTokenLimit();
    const answer = await resultOf(vm.claimLevelRewards(campaign.id, level));
    const { response, status, success, isExplained } = answer;
    if (isExplained) return this.closePopup();
    if (hasSeasonEnded(answer)) {
      tell(NEGATIVE, 'notification.meta.seasonEnded');
      services.Objectives.setDirty(); // the screen below loads the season
      return this.closePopup();
    }
    if (!success) return this.onClaimFailed(status);
    // The popup may have gone while the request ran; the rewards are still taken in below.
    if (this.isViewDisplayed()) this.getView().sendToWallet();
    // Not awaited, so the next level doesn't have to wait for it.
    void vm.receiveClaim(response?.rewards);
    vm.notifyTokenRewards(getOfferedSets(getClaimedSets(level)), wasAtTokenLimit);
    tell(POSITIVE, 'notification.meta.claimSuccess');
    this.showNextStep();
  }

  /** A level that can't be claimed doesn't stand in the way of the others. */
  private onClaimFailed(status: number): void {
    if (isSeasonClosed(status)) {
      tell(NEGATIVE, 'notification.meta.claimFail');
      this.closePopup();
    }
    handleDwenError(status, 'notification.meta.claimFail');
    // Without a connection or authorisation currentStep stays where it is, and the same level
    // remains the current one.
    if (hasConnection() && !isSeasonClosed(status) && status !== HttpStatusCode.UNAUTHORIZED) this.showNextStep();
  }

  private showNextStep(): void {
    this.currentStep += 1;
    if (!this.isViewDisplayed()) return;
    this.render();
    // The button for the next reward lies where that for the last one lay. Many claim one after another in a rhythm.
    holdTaps(this.getView().getRootElement(), REACTION_TIME);
  }
}
