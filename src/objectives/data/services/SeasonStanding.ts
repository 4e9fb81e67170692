/*
 * Keeps the user's season standing in step with the back ends, with the campaign entity in the
 * objectives repository as the state that its operations share. Loaded progress passes through
 * applyProgress, which replaces points, level and tokens and then moves objectives and groups
 * forward. Both ways of buying the pass end in obtainPass, but the coin way first notes the pass
 * as paid, so that a payment whose pass did not arrive is remembered. Buying with coins and
 * redeeming a token treat the status UNKNOWN apart from a refusal, because a request without an
 * answer may still have had its effect.
 */
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { KXHttpResponseDTO } from '../../../backend/requests/KXHttpResponseDTO.ts';
import { JWServerErrorVO } from '../../../backend/requests/JWServerErrorVO.ts';
import {
  carryOut,
  createAnswer,
  seasonOff,
  takeOver,
  type Load,
  type Outcome,
} from '../../../backend/requests/results.ts';
import { DwenErrorCode } from '../../../backend/wire/errors.ts';
import { ObjectiveProgressState, type JWObjectiveSource } from '../../../backend/wire/objectives.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { QVCurrencyVO } from '../../../core/constants/QVCurrencyVO.ts';
import { services } from '../../../registries.ts';
import type { CampaignProgress } from '../JWObjectivesDAO.ts';
import { ObjectiveGroupStateEnum } from '../objectiveEnums.ts';
import type { JWCampaignEntity } from '../records/JWCampaignEntity.ts';
import type { JWCampaignGroupEntity } from '../records/JWCampaignGroupEntity.ts';
import type { JWCampaignObjectiveEntity } from '../records/JWCampaignObjectiveEntity.ts';
import type { JWRewardSetEntity } from '../rewards/JWRewardSetEntity.ts';
import { ObjectiveLoads, type HeldCampaign } from './ObjectiveLoads.ts';
import { BACK_OFF } from './ObjectivesState.ts';
import { findOut } from '../../../ui/popups/messages.ts';

/**
 * Empty rewards do not mean that nothing was bought: a coin payment whose pass has yet to follow
 * also hands out the campaign with none.
 */
interface BoughtPass extends HeldCampaign {
  readonly rewards: readonly JWRewardSetEntity[];
}

/**
 * The campaign stays undefined and the groups empty when the load brought no progress or another
 * season is active by then.
 */
interface SeasonProgress extends HeldCampaign {
  readonly groups: readonly JWCampaignGroupEntity[];
}

/** Whether an objective brings nothing but season points, which nobody has to collect. */
function bringsOnlyPoints({ rewards }: JWCampaignObjectiveEntity): boolean {
  // An empty list passes every(), so without the length check an objective with no reward sets
  // would count as one that brings points. Two sets with one XP reward each give true; one coin
  // reward among them gives false.
  return rewards.length > 0 && rewards.every((set) => set.rewards.every((reward) => reward.isXP));
}

/** Where the user stands in the season: the points, the tokens and the premium pass. */
export abstract class SeasonStanding extends ObjectiveLoads {
  /**
   * Leaves the campaign's own userTokenCount as it is; that one changes through
   * updateCampaignTokenCount.
   */
  setPendingUserTokenCount(count: number): void {
    this.pendingUserTokenCount = count;
  }

  /**
   * Counts come straight from a back end's answer, so a missing, negative or fractional one
   * (undefined, -1, 2.5) leaves the former count in place, while 0 is a valid count and is stored.
   */
  updateCampaignTokenCount(count: number | undefined): void {
    const campaign = this.objectivesRepository.getActiveCampaign();
    if (campaign && count !== undefined && Number.isInteger(count) && count >= 0) campaign.userTokenCount = count;
  }

  /** Adds season points of which the season's back end has still to tell. */
  addCampaignXp(points: number): void {
    // The sum is provisional, which modified records until applyProgress puts the reported total
    // in its place. With 1200 points, adding 300 gives 1500; if the back end then reports 1450,
    // the campaign has 1450.
    const campaign = this.objectivesRepository.getActiveCampaign();
    if (!campaign || points <= 0) return;
    campaign.xp += points;
    campaign.modified = true;
  }

  requestCampaignProgress(seasonId: number): Load<SeasonProgress> {
    return carryOut(createAnswer<SeasonProgress>({ campaign: undefined, groups: [] }), async (answer) => {
      const load = await resultOf(this.metaDAO.getMetaCampaignProgress(seasonId));
      takeOver(answer, load);
      this._checkSeason(load);
      const progress = load.response?.progressUpdate;
      // Looked up after the wait, since the active campaign may have changed meanwhile. Progress
      // of another season must not be written into it, so the ids have to match.
      const campaign = this.objectivesRepository.getActiveCampaign();
      if (!progress || campaign?.id !== seasonId) return;
      this.applyProgress(campaign, progress);
      answer.response = { campaign, groups: this.objectivesRepository.getMetaGroups() };
    });
  }

  /** For coins the game-mode back end is paid, and then the season's one grants the pass. */
  purchasePremiumPass(currency: GameCurrency): Load<BoughtPass> {
    // The campaign is part of the answer from the start, so a caller gets it even when the
    // purchase fails. Other currencies need one request to the season's back end, with false where
    // the coin way passes true.
    const campaign = this.objectivesRepository.getActiveCampaign();
    return carryOut(createAnswer<BoughtPass>({ rewards: [], campaign }), async (answer) => {
      if (!this.isMetaFeatureEnabled()) takeOver(answer, seasonOff);
      else if (!campaign) answer.status = HttpStatusCode.NOT_FOUND;
      else if (currency === GameCurrency.COINS) await this.buyPassWithCoins(campaign, answer);
      else
        await this.obtainPass(
          campaign,
          answer,
          await resultOf(this.metaDAO.purchasePremiumPass(campaign.id, false, currency)),
        );
    });
  }

  /**
   * Unlocks the premium pass with a token: that of this season (status 200) or of a later one (201). A refusal closes the season;
   * a request that got no answer is sent again with the next load.
   */
  redeemPremiumPassToken(definitionId: number, source: JWObjectiveSource): Load<unknown> {
    return carryOut(createAnswer<unknown>(undefined), async (answer) => {
      const load = await this._useToken(definitionId, source);
      Object.assign(answer, load);
      // Three outcomes part here. A lost answer may hide a redeemed token, so it must not close
      // the season, and the cache is flushed as after a 200. A 201 concerns a later season and
      // leaves the cache of this one alone.
      const isLost = load.status === HttpStatusCode.UNKNOWN;
      if (!load.success && !isLost) this._switchSeasonOff();
      else if (isLost || load.status === HttpStatusCode.OK) this.flushCampaignCache();
    });
  }

  /** Takes over how far the season's objectives are. Each step builds on the one before. */
  updateMetaGroupsFromProgress(progress: CampaignProgress): void {
    // Object keys are strings, hence Number(id). Only the count changes here, as the state is
    // passed back unchanged; ids that no group knows are skipped.
    for (const [id, count] of Object.entries(progress.updatedObjectives ?? {})) {
      const objective = this.findGroupOf(Number(id))?.getObjectiveById(Number(id));
      objective?.update({ id: objective.id, state: objective.state, progress: count });
    }
    // The state check keeps a repeated message from setting a redeemed objective back to
    // completed. Progress is filled up to the multiplier, so with a multiplier of 3 a count of 2
    // from the loop above becomes 3.
    this.finishObjectives(progress.completedObjectives, (objective) => {
      if (!objective.isNotStarted() && !objective.isInProgress()) return;
      const { id, multiplier } = objective;
      objective.update({ id, state: ObjectiveProgressState.COMPLETED, progress: multiplier });
    });
    // Has to follow the completed ones: an objective that is completed and rewarded in the same
    // message gets past isCompleted() only because the step above has just moved it on.
    this.finishObjectives(progress.rewardedObjectives, (objective) => {
      const { XP_REDEEMED, REDEEMED } = ObjectiveProgressState;
      if (objective.isCompleted()) objective.state = bringsOnlyPoints(objective) ? XP_REDEEMED : REDEEMED;
    });
    // Groups further on than in progress are left alone, so a message that comes twice does not
    // complete them again.
    for (const group of this.findGroups(progress.completedObjectiveGroups)) {
      if (group.isNotStarted() || group.isInProgress()) group.complete();
    }
    // Only a claimable group becomes rewarded, which is why completing groups comes first.
    for (const group of this.findGroups(progress.rewardedObjectiveGroups)) {
      if (group.isClaimable()) group.state = ObjectiveGroupStateEnum.REWARDED;
    }
  }

  /**
   * The total from the back end replaces points added locally instead of being added to them, and
   * modified is cleared with it. The groups are updated before the pass is looked at, because the
   * check for the pass may return early.
   */
  private applyProgress(campaign: JWCampaignEntity, progress: CampaignProgress): void {
    campaign.xp = progress.totalUserXP;
    campaign.currentLevel = progress.currentUserLevel;
    campaign.modified = false;
    this.setJWSpCapType(progress.xpLimitType);
    this.updateCampaignTokenCount(progress.userTokenCount);
    this.updateMetaGroupsFromProgress(progress);
    // The pass comes with the levels; before those have loaded it would be news.
    if (!progress.unlockedPremiumSeason || campaign.hasPremium || !campaign.hasLevels()) return;
    // Set before the notification, so that listeners already find the pass unlocked, and so that
    // the next progress with the same flag does not announce it again.
    campaign.hasPremium = true;
    this.markTokenCacheDirty();
    getDefaultDispatcher().notify(AppNotification.PREMIUM_PASS_AUTO_UNLOCKED, this);
  }

  /**
   * Objectives are reached through their groups, so this searches the groups in order and gives
   * the first that holds the id, or undefined.
   */
  private findGroupOf(objectiveId: number): JWCampaignGroupEntity | undefined {
    return this.objectivesRepository.getMetaGroups().find((group) => group.getObjectiveById(objectiveId));
  }

  /**
   * Runs finish first and then unlocks what depends on the objective, even where finish left the
   * state as it was. An id without a group does nothing.
   */
  private finishObjectives(
    ids: readonly number[] | undefined,
    finish: (objective: JWCampaignObjectiveEntity) => void,
  ): void {
    for (const id of ids ?? []) {
      const group = this.findGroupOf(id);
      const objective = group?.getObjectiveById(id);
      if (objective) finish(objective);
      group?.unlockDependentTasks(id);
    }
  }

  /**
   * flatMap drops the empty array that stands in for an unknown id: for [4, 9] with no group 9,
   * the result holds group 4 alone.
   */
  private findGroups(ids: readonly number[] | undefined): JWCampaignGroupEntity[] {
    return (ids ?? []).flatMap((id) => this.objectivesRepository.getMetaGroupById(id) ?? []);
  }

  /** Who has paid and gets no pass is not asked to pay again: the pass follows. */
  private async buyPassWithCoins(campaign: JWCampaignEntity, answer: KXHttpResponseDTO<BoughtPass>): Promise<void> {
    // A function, because the balance is read twice: before the payment and again after the
    // currencies have been requested. A missing user counts as 0 coins.
    const getBalance = () => services.User.getUser()?.coins.amount ?? 0;
    const balance = getBalance();
    this._notePaidPass(campaign); // the app may be closed before there is an answer
    const payment = await resultOf(this.objectivesDAO.purchasePremiumPass(campaign.id));
    const isLost = payment.status === HttpStatusCode.UNKNOWN; // if it isn't paid for, there will be no pass
    // Only a definite refusal ends here. After a lost answer the grant is still tried, since the
    // coins may have been taken.
    if (!payment.success && !isLost) return this.refusePayment(payment, campaign, answer);
    const grant = () => resultOf(this.metaDAO.purchasePremiumPass(campaign.id, true));
    // The grant gets a second attempt when the first fails; obtainPass judges whichever load came
    // last.
    const load = await grant();
    await this.obtainPass(campaign, answer, load.success ? load : await grant());
    if (answer.success) return;
    const { success: isBalanceKnown } = await resultOf(services.User.requestCurrencies());
    // Reached without a pass. After a lost payment the balance tells whether it went through: 5000
    // before and 4000 now means paid, 5000 both times means not paid. An unchanged balance counts
    // only if the currencies were really loaded or the season reports STATE_INVALID; otherwise the
    // noted pass is kept and the answer stays failed.
    if (!payment.success && getBalance() >= balance) {
      const isUnpaid = isBalanceKnown || answer.error?.code === DwenErrorCode.STATE_INVALID; // the season says so, too
      return isUnpaid ? this.refusePayment(payment, campaign, answer) : undefined;
    }
    // Obtaining the pass may have reloaded the campaigns, so the note goes on the one that is
    // active now. The answer remains unsuccessful but carries that campaign.
    const held = this.objectivesRepository.getActiveCampaign() ?? campaign;
    this._notePaidPass(held);
    this.objectivesRepository.setJWCampaignCacheTimestamp(Date.now(), BACK_OFF);
    answer.response = { rewards: [], campaign: held };
  }

  /**
   * Takes back the note made before the payment, so that no pass is expected for it.
   */
  private refusePayment(payment: Outcome, campaign: JWCampaignEntity, answer: KXHttpResponseDTO<BoughtPass>): void {
    this._forgetPaidPass(campaign);
    const isOff = payment.error?.code === BrixErrorCode.SERVICE_IS_DISABLED;
    // Without a price in coins the user is no longer offered to pay with them.
    if (isOff) campaign.premiumPrices.set(GameCurrency.COINS, new QVCurrencyVO(GameCurrency.COINS, 0));
    // The status holds a DwenErrorCode here instead of an HTTP status, and the error repeats it,
    // so callers can test either.
    answer.status = isOff ? DwenErrorCode.SERVICE_IS_DISABLED : DwenErrorCode.STATE_INVALID;
    answer.error = new JWServerErrorVO(answer.status, '');
  }

  /**
   * Shared end of both ways to buy. Success is read only after findOut, which is handed the answer
   * itself and may learn from the reloaded campaign that the pass is there after all.
   */
  private async obtainPass(
    campaign: JWCampaignEntity,
    answer: KXHttpResponseDTO<BoughtPass>,
    load: KXHttpResponseDTO<Pick<BoughtPass, 'rewards'>>,
  ): Promise<void> {
    takeOver(answer, load);
    this._checkSeason(load);
    await findOut(answer, async () => {
      this.flushCampaignCache();
      return (await resultOf(this.requestCampaignDetails())).response?.campaign?.hasPremium;
    });
    if (!answer.success) return;
    campaign.hasPremium = true;
    // A pass that was discovered by looking has no rewards from the load, so the list falls back
    // to an empty one.
    answer.response = { rewards: load.response?.rewards ?? [], campaign };
  }
}
