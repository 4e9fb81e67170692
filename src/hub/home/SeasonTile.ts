/*
 * Drives the season tile of the home screen: its texts, its countdown, whether it is enabled and
 * what a tap does. update() sets a first state from what is known locally, then load() and
 * findClaim() refine it as the answers come. The outcome is kept in claim, which offer() sets
 * together with the rewards tag and which tap() runs, or opens the objectives if it is undefined.
 * A claim that succeeds ends in another load, so that whatever is left next can be offered in
 * turn.
 */
import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { hasConnection } from '../../core/appMain.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import type { JWCampaignEntity } from '../../objectives/data/records/JWCampaignEntity.ts';
import { services } from '../../registries.ts';
import { tell } from '../../ui/popups/messages.ts';
import type { QVHomeHubViewModel } from './QVHomeHubViewModel.ts';
import { showSeasonRewards } from './rewardPopups.ts';
import type { QVObjectivesHubTileView } from './tiles/QVObjectivesHubTileView.ts';

/**
 * Read afresh at each call, as claimExpired() clears the flag on the user. Without a user the
 * answer is false.
 */
function hasMetaRewards(): boolean {
  return services.User.getUser()?.hasMetaRewardsToBeGranted ?? false;
}

/** The season on the home screen. What the last season has left comes before anything else: a tap claims it. */
export class SeasonTile extends KXObject {
  /** What a tap does in place of opening the objectives. */
  private claim: (() => Promise<void>) | undefined;
  private readonly work = new OneAtATime();
  /** What the tile counts down to the end of. */
  private campaign: JWCampaignEntity | undefined;
  /**
   * The callback reads the campaign at each tick, so another campaign needs no new clock.
   */
  private readonly countdown = new ScreenClock(MS_PER_SECOND, () => this.showTimeLeft());

  constructor(
    private readonly getTile: () => QVObjectivesHubTileView,
    private readonly viewmodel: QVHomeHubViewModel,
    private readonly openObjectives: () => void,
  ) {
    super();
  }

  override dealloc(): void {
    this.countdown.dealloc();
    super.dealloc();
  }

  /** From now on the tile counts the time, until it is told to stop. */
  update(): void {
    // This runs without a season, too: the campaign is undefined then, and the label stays empty.
    this.countdown.start();
    if (!services.Objectives.isSeasonWorthAsking()) {
      this.showWithoutSeason();
      return;
    }
    this.getTile().enable();
    // The user's flag is known before any answer, so this claim is on offer at once. No campaign
    // is passed, so claimExpired() takes the rewards as not late.
    if (hasMetaRewards()) this.offer(() => this.claimExpired());
    if (hasConnection()) void this.load();
  }

  stop(): void {
    this.countdown.stop();
  }

  tap(): void {
    void this.work.run(() => (this.claim ? this.claim() : this.openObjectives()));
  }

  /**
   * Action and tag change together, so the tag never promises a claim that a tap doesn't make.
   * Undefined gives the tap back to the objectives.
   */
  private offer(claim: (() => Promise<void>) | undefined, tagKey = 'scmp.campaign.entertoClaim'): void {
    const tile = this.getTile();
    this.claim = claim;
    tile.toggleHasRewardsClass(claim !== undefined);
    if (claim) tile.setUnclaimedTagText(services.Localization.localize(tagKey));
  }

  private async load(): Promise<void> {
    await this.viewmodel.ask(services.JWConfiguration.requestSettingsData());
    const { response } = await this.viewmodel.ask(services.Objectives.requestActiveCampaign());
    const campaign = response?.campaign;
    if (campaign) {
      this.showCampaign(campaign);
      // After a claim the tile is still disabled here. It is enabled only when the next claim is
      // set, or a tap would act on an outdated one.
      await this.findClaim(campaign);
      this.getTile().enable();
      return;
    }
    if (!services.Objectives.isMetaFeatureEnabled()) {
      this.showWithoutSeason();
      return;
    }
    // No campaign came although the feature is on. An offer made by update() stays as long as the
    // user's flag is set.
    if (!hasMetaRewards()) this.offer(undefined);
    this.getTile().enable();
  }

  /** The game mode has objectives of its own. */
  private showWithoutSeason(): void {
    const isOn = services.Objectives.isFeatureEnabled();
    const tile = this.getTile();
    this.offer(undefined);
    tile.setEnabled(isOn);
    tile.setSubtitle('');
    // Has to be cleared before showTimeLeft(), which then finds 0 and empties the label.
    this.campaign = undefined;
    this.showTimeLeft();
    tile.setDescriptionFromObjectiveState(0, isOn);
    if (isOn && hasConnection()) void this.findClaim();
  }

  private showCampaign(campaign: JWCampaignEntity): void {
    const tile = this.getTile();
    tile.setSubtitle(campaign.title);
    this.campaign = campaign;
    this.showTimeLeft();
    tile.setDescriptionFromObjectiveState(0, true);
  }

  private showTimeLeft(): void {
    const { Localization } = services;
    const timeLeft = this.campaign?.getTimeRemaining() ?? 0;
    const countdown = [Localization.localizeTimeRemaining(timeLeft)];
    this.getTile().setExpiryLabel(timeLeft > 0 ? Localization.localize('scmp.campaign.countdown', countdown) : '');
  }

  /**
   * Rewards of the season go before milestones. Without a campaign only milestones can be offered,
   * and if the request fails, only the campaign's rewards.
   */
  private async findClaim(campaign?: JWCampaignEntity): Promise<void> {
    const { success, data } = await this.viewmodel.ask(services.Objectives.requestMilestonesAutoClaimState());
    if (campaign && (campaign.hasOutstandingRewards() || hasMetaRewards())) {
      this.offer(() => this.claimExpired(campaign));
    } else if (success && data?.needsMilestonesAutoClaim) {
      this.offer(() => this.claimMilestones(), 'scmp.milestones.entertoClaim');
    } else {
      this.offer(undefined);
    }
  }

  /** The tile stays off until it is known what is left, so that nothing is claimed twice. */
  private async claimExpired(campaign?: JWCampaignEntity): Promise<void> {
    this.getTile().disable();
    const answer = await this.viewmodel.ask(services.Objectives.claimExpiredRewards());
    if (!answer.success) {
      this.refuse(answer);
      return;
    }
    const user = services.User.getUser();
    // Otherwise hasMetaRewards() would still be true in the load that follows, and the same claim
    // would be offered again.
    if (user) user.hasMetaRewardsToBeGranted = false;
    this.offer(undefined);
    const isLate = campaign?.hasOutstandingRewards() ?? false; // else they were claimed in time, and are handed out now
    await this.show(answer.data?.rewards, 'scmp.generic.rewards.title', isLate);
    await this.viewmodel.ask(services.Objectives.resetAutoGrantedRewards());
    // Both ways lead to load(), as claimMilestones() calls it itself after a success.
    if (campaign?.hasOutstandingMilestoneRewards()) await this.claimMilestones();
    else await this.load();
  }

  private async claimMilestones(): Promise<void> {
    this.getTile().disable();
    const answer = await this.viewmodel.ask(services.Objectives.claimExpiredLearningRewards());
    if (!answer.success) {
      this.refuse(answer);
      return;
    }
    this.offer(undefined);
    await this.show(answer.data?.rewards, 'scmp.milestones.rewards.title');
    await this.load();
  }

  /**
   * Undoes the disabling at the start of a claim, so that the tile doesn't stay off after a
   * failure. An answer that is marked as explained gets no second message.
   */
  private refuse({ isExplained }: QVServiceResponseDTO): void {
    this.getTile().enable();
    if (!isExplained) tell(UINotificationType.NEGATIVE, 'notification.scmp.claimrewards.error');
  }

  /**
   * Missing rewards count as an empty list, which takes the autoclaimed text even when late. Two
   * late rewards take the claimAll text, two that aren't late the autoclaimed one.
   */
  private show(rewards: Parameters<typeof showSeasonRewards>[0] = [], title: string, isLate = true): Promise<void> {
    const description =
      isLate && rewards.length > 0 ? 'objective.rewards.claimAlldescription' : 'objective.rewards.autoclaimed';
    return showSeasonRewards(rewards, { title, description, button: 'objective.rewards.claim' });
  }
}
