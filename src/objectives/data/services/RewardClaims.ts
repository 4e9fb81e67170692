import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import type { JWHttpRequest } from '../../../backend/requests/JWHttpRequest.ts';
import type { KXHttpResponseDTO } from '../../../backend/requests/KXHttpResponseDTO.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import {
  carryOut,
  createAnswer,
  createResult,
  seasonOff,
  switchedOff,
  takeOver,
  type Announcement,
  type Load,
  type ServiceResult,
} from '../../../backend/requests/results.ts';
import { ObjectiveProgressState, ObjectiveRepeatabilityMode } from '../../../backend/wire/objectives.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { services } from '../../../registries.ts';
import type { SeasonClaim } from '../JWObjectivesDAO.ts';
import { ObjectiveCampaignType } from '../objectiveEnums.ts';
import type { JWCampaignGroupEntity } from '../records/JWCampaignGroupEntity.ts';
import type { JWCampaignLevelEntity } from '../records/JWCampaignLevelEntity.ts';
import type { JWCampaignObjectiveEntity } from '../records/JWCampaignObjectiveEntity.ts';
import type { ClaimedRewards } from '../records/QVCampaignCategoryEntity.ts';
import type { JWRewardSetEntity } from '../rewards/JWRewardSetEntity.ts';
import type { JWRewardVO } from '../rewards/JWRewardVO.ts';
import { SeasonStanding } from './SeasonStanding.ts';
import { findOut } from '../../../ui/popups/messages.ts';

interface ClaimedLevel {
  readonly level: JWCampaignLevelEntity;
}

interface ClaimedMetaGroup {
  readonly group: JWCampaignGroupEntity;
}

interface ClaimedMetaObjective extends ClaimedMetaGroup {
  readonly objective: JWCampaignObjectiveEntity;
}

interface SeasonClaimSteps {
  /** What it should bring. */
  readonly planned: readonly JWRewardSetEntity[];
  readonly request: () => Load<SeasonClaim>;
  /** Finds out from fresh records whether it was claimed. */
  readonly look: () => Promise<boolean | undefined>;
  /** Brings the records in step with the outcome before the caller hears of it. */
  readonly apply: (isClaimed: boolean) => void;
}

/** What was claimed, and what it has brought. */
type Claimed<Source> = Source & Omit<SeasonClaim, 'userTokenCount'>;

interface ExpiredRewards {
  readonly rewards: readonly (QVRewardVO | JWRewardVO)[];
}

/** Claims what the season grants, and what nobody has claimed in time. */
export abstract class RewardClaims extends SeasonStanding {
  /** The last time that the app has fetched what the game mode's back end holds of the season's rewards. */
  private lastFetch: Promise<unknown> = Promise.resolve();

  override reset(): void {
    super.reset();
    this.lastFetch = Promise.resolve();
  }

  triggerObjectivesCountUpdate(): void {
    getDefaultDispatcher().notify(AppNotification.OBJECTIVE_AVAILABLE_REWARD_COUNT_CHANGE, this);
  }

  /** Season points have come of which the season's back end alone knows what they finish. */
  receivePoints(): void {
    this.setDirty();
    this.triggerObjectivesCountUpdate();
  }

  claimLevelReward(seasonId: number, level: JWCampaignLevelEntity): Load<Claimed<ClaimedLevel>> {
    const chosen = level.getUsersSelectedReward();
    return this.claim(
      { level },
      {
        planned: chosen ? [chosen] : level.rewardSets,
        request: () => this.metaDAO.claimLevel(seasonId, level),
        look: async () => {
          const campaign = (await resultOf(this.requestCampaignDetails())).response?.campaign;
          const levels = level.isPremium ? campaign?.premiumLevels : campaign?.levels;
          return levels?.get(level.id)?.isClaimed();
        },
        apply: (isClaimed) => {
          if (isClaimed) level.setClaimed();
          if (!this.objectivesRepository.getActiveCampaign()?.getAllLevels().includes(level)) this.flushCampaignCache();
        },
      },
    );
  }

  /** Claims a group together with those of its objectives that are done. */
  claimMetaGroupReward(seasonId: number, group: JWCampaignGroupEntity): Load<Claimed<ClaimedMetaGroup>> {
    const objectives = group.getClaimableObjectives();
    return this.claim(
      { group },
      {
        planned: [...group.rewards, ...objectives.flatMap(({ rewards }) => rewards)],
        request: () => this.metaDAO.claimAllObjectiveGroup(seasonId, group),
        look: async () => {
          const known = await this.loadMetaGroup(group.id);
          return known && !known.isAnyObjectiveClaimable();
        },
        apply: (isClaimed) => {
          const isOnce = group.repeatabilityMode === ObjectiveRepeatabilityMode.NON_REPEATABLE;
          if (isClaimed && (isOnce || group.hasNoRemainingRepeats())) group.setAllObjectivesCompleted();
          group.handleStateAfterClaim(isClaimed);
          this.outdateOthers(group);
        },
      },
    );
  }

  claimMetaGroupTaskReward(
    seasonId: number,
    group: JWCampaignGroupEntity,
    objective: JWCampaignObjectiveEntity,
  ): Load<Claimed<ClaimedMetaObjective>> {
    return this.claim(
      { group, objective },
      {
        planned: objective.rewards,
        request: () => this.metaDAO.claimObjective(seasonId, objective),
        look: async () => {
          const known = (await this.loadMetaGroup(group.id))?.getObjectiveById(objective.id);
          return known && !known.isClaimable();
        },
        apply: (isClaimed) => {
          if (!isClaimed) return;
          objective.state = ObjectiveProgressState.REDEEMED;
          group.unlockDependentTasks(objective.id);
          const isOpen = group.isNotStarted() || group.isInProgress();
          if (isOpen && group.getProgress() === 100) group.complete();
          this.outdateOthers(group);
        },
      },
    );
  }

  /**
   * Fetches the season's rewards that the game-mode back end holds. What is on its way may have left before the last of them
   * were granted, so that it doesn't do for another claim. What isn't handed out then, the home screen offers.
   */
  claimMetaQVRewards(): Load<ClaimedRewards> {
    return carryOut(createAnswer<ClaimedRewards>({ rewards: [] }), async (answer) => {
      if (!this.isFeatureEnabled()) return takeOver(answer, switchedOff);
      const load = this.lastFetch.then(() => this.fetchGranted());
      this.lastFetch = load;
      Object.assign(answer, await load);
      const user = services.User.getUser();
      if (user) user.hasMetaRewardsToBeGranted = !answer.success;
    });
  }

  /** Collects what was granted without a claim, such as what was left of a season that is over. */
  claimExpiredRewards(): ServiceResult<ExpiredRewards> {
    return carryOut(createResult<ExpiredRewards>({ rewards: [] }), async (answer) => {
      if (!this.isMetaFeatureEnabled()) {
        answer.status = BrixErrorCode.SERVICE_IS_DISABLED;
        return undefined;
      }
      const grants = await resultOf(this.metaDAO.getAutoGrantedRewards());
      const claim = await this.collect(() => this.objectivesDAO.claimMetaRewards());
      // The items of the game mode are in the other back end's list.
      const others = (grants.response?.rewards ?? []).filter(({ isQvItem }) => !isQvItem);
      return this.finishExpired(ObjectiveCampaignType.SEASON, claim, answer, others);
    });
  }

  /** Collects what was left in groups of objectives that are over. */
  claimExpiredLearningRewards(): ServiceResult<ExpiredRewards> {
    return carryOut(createResult<ExpiredRewards>({ rewards: [] }), async (answer) => {
      if (!this.isFeatureEnabled()) {
        answer.status = BrixErrorCode.SERVICE_IS_DISABLED;
        return undefined;
      }
      const claim = await this.collect(() => this.objectivesDAO.claimExpiredLearningObjectiveRewards());
      return this.finishExpired(ObjectiveCampaignType.LEARNING, claim, answer);
    });
  }

  /** Notes that the user has seen what was granted without a claim. */
  resetAutoGrantedRewards(): JWHttpRequest {
    return this.metaDAO.resetAutoGrantedRewards();
  }

  /** A refusal may pass. */
  private async fetchGranted(): Promise<KXHttpResponseDTO<ClaimedRewards>> {
    const request = () => this.objectivesDAO.claimMetaRewards();
    const fetch = await this.collect(request);
    return fetch.success || fetch.isExplained ? fetch : this.collect(request);
  }

  /** Where the answer got lost, the next one brings what is left: what the first has brought is there already. */
  private async collect(request: () => Load<ClaimedRewards>): Promise<KXHttpResponseDTO<ClaimedRewards>> {
    const claim = await resultOf(request());
    let next = claim;
    await findOut(claim, async () => {
      next = await resultOf(request());
      return next.success || undefined;
    });
    return claim.success ? next : claim;
  }

  /** The group on screen may be an earlier record than the one that the next screen would get. */
  private outdateOthers(group: JWCampaignGroupEntity): void {
    if (this.objectivesRepository.getMetaGroupById(group.id) !== group) this.flushCampaignCache();
  }

  private async loadMetaGroup(id: number): Promise<JWCampaignGroupEntity | undefined> {
    const { success } = await resultOf(this.requestMetaObjectiveGroups());
    return success ? this.objectivesRepository.getMetaGroupById(id) : undefined;
  }

  private claim<Source extends object>(
    source: Source,
    { planned, request, look, apply }: SeasonClaimSteps,
  ): Load<Claimed<Source>> {
    const nothing = { rewards: [], hasSubstitutedRewards: false, hasQVRewards: false };
    return carryOut(createAnswer<Claimed<Source>>({ ...source, ...nothing }), async (answer) => {
      if (!this.isFeatureEnabled()) return takeOver(answer, seasonOff);
      const load = await resultOf(request());
      takeOver(answer, load);
      const lookAnew = () => {
        this.flushCampaignCache(); // what has just failed would count as loaded for a while
        return look();
      };
      if (!load.success) this.flushCampaignCache();
      await findOut(answer, lookAnew);
      apply(answer.success);
      if (answer.success && !load.success) {
        const rewards = planned.flatMap((set) => set.rewards);
        answer.response = { ...source, rewards, hasSubstitutedRewards: false, hasQVRewards: true };
      } else if (load.success && load.response) {
        const { userTokenCount, ...granted } = load.response;
        answer.response = { ...source, ...granted };
        this.updateCampaignTokenCount(userTokenCount);
      }
      if (answer.success) this.triggerObjectivesCountUpdate();
    });
  }

  /** Afterwards nothing is as it was, so everything is loaded anew. */
  private finishExpired(
    type: ObjectiveCampaignType,
    claim: KXHttpResponseDTO<ClaimedRewards>,
    answer: QVServiceResponseDTO<ExpiredRewards>,
    others: readonly JWRewardVO[] = [],
  ): Announcement | undefined {
    const rewards = claim.response?.rewards ?? [];
    takeOver(answer, claim);
    answer.isExplained = claim.isExplained ?? false;
    answer.data = { rewards: [...rewards, ...others] };
    if (!claim.success) return undefined;
    this.setDirty();
    return () => {
      const payload = { type, rewards: [...rewards] };
      getDefaultDispatcher().notify(AppNotification.OBJECTIVE_CAMPAIGN_REWARDS_CLAIM, this, payload);
    };
  }
}
