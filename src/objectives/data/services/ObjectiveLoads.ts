/*
 * Fetches the season, its levels, the meta groups and the objective categories through two DAOs,
 * and keeps what comes in the repository that the base class holds. A request for the season, the
 * meta groups or the categories checks its feature switch and the age of the records, then goes
 * through `provide`, which answers from the cache, joins a running load of the same name or starts
 * one. The loader stores records and timestamps, and the request reads its answer back from the
 * repository. Levels need the campaign first, and loading them also settles tokens given away and
 * a pass paid for earlier. Flushing or resetting forgets the running loads, so that what they
 * bring late counts as stale.
 */
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode, isInTrouble } from '../../../backend/requests/HttpStatusCode.ts';
import {
  carryOut,
  createAnswer,
  createResult,
  fromCache,
  seasonOff,
  switchedOff,
  takeOver,
  type Load,
  type Outcome,
  type ServiceResult,
} from '../../../backend/requests/results.ts';
import type { KXHttpResponseDTO } from '../../../backend/requests/KXHttpResponseDTO.ts';
import { DwenErrorCode } from '../../../backend/wire/errors.ts';
import { JWObjectiveSource } from '../../../backend/wire/objectives.ts';
import type { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { services } from '../../../registries.ts';
import type { JWCampaignEntity } from '../records/JWCampaignEntity.ts';
import type { JWCampaignGroupEntity } from '../records/JWCampaignGroupEntity.ts';
import type { SeasonToken } from '../records/JWObjectivesFactory.ts';
import type { QVCampaignCategoryEntity } from '../records/QVCampaignCategoryEntity.ts';
import type { QVCampaignGroupEntity } from '../records/QVCampaignGroupEntity.ts';
import type { JWRewardVO } from '../rewards/JWRewardVO.ts';
import { handOutQVRewards } from '../rewards/rewardHolders.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { BACK_OFF, ObjectivesState } from './ObjectivesState.ts';

/**
 * `campaign` stays undefined when the request fails, and can be undefined after a success too:
 * during the back-off of a failed load the cache counts as fresh although it may hold no season.
 */
export interface HeldCampaign {
  readonly campaign: JWCampaignEntity | undefined;
}

interface AutoClaimState {
  /** Whether the app has to claim rewards of milestones for the user. */
  readonly needsMilestonesAutoClaim: boolean;
}

interface HeldMetaGroups {
  readonly metaGroups: readonly JWCampaignGroupEntity[];
}

interface HeldCategories {
  readonly categories: readonly QVCampaignCategoryEntity[];
}

/**
 * A success doesn't promise a category: an id that the loaded categories lack gives undefined.
 */
interface HeldCategory {
  readonly category: QVCampaignCategoryEntity | undefined;
}

interface HeldGroup {
  readonly group: QVCampaignGroupEntity | undefined;
}

interface HeldTokens {
  readonly tokens: readonly SeasonToken[];
}

/**
 * Holds the very table that the caller passed in, also when populating has failed.
 */
interface PopulatedRewards {
  readonly rewards: KXHashTable<JWRewardVO>;
}

/** Loads the season and the objectives when those at hand are stale. */
export abstract class ObjectiveLoads extends ObjectivesState {
  /** What is under way, by name: who asks for it meanwhile gets the same records. */
  private readonly loads = new Map<string, Promise<Outcome>>();

  /**
   * Loads still running for the earlier persona leave the map, so that later callers start their
   * own, and `start` expires the caches when the old ones end.
   */
  override reset(): void {
    super.reset();
    this.loads.clear();
  }

  /** What is under way may be too old already. */
  override flushCampaignCache(): void {
    super.flushCampaignCache();
    this.loads.clear();
  }

  override flushCategoryCache(): void {
    super.flushCategoryCache();
    this.loads.clear();
  }

  /**
   * Shares its freshness with the categories. A successful load here sets no timestamp, so until
   * the categories have loaded, the next call asks again. When the feature is off or the load
   * fails, the answer keeps its default of false.
   */
  requestMilestonesAutoClaimState(): ServiceResult<AutoClaimState> {
    return carryOut(createResult<AutoClaimState>({ needsMilestonesAutoClaim: false }), async (answer) => {
      if (!this.isFeatureEnabled()) answer.status = BrixErrorCode.SERVICE_IS_DISABLED;
      else await this.provide(answer, !this.isQVObjectivesCacheExpired(), 'milestones', () => this.loadClaimState());
      const { needsMilestonesAutoClaim } = this.objectivesRepository;
      if (answer.success) answer.data = { needsMilestonesAutoClaim };
    });
  }

  /** The season; with its levels only when they have been loaded before. */
  requestActiveCampaign(): Load<HeldCampaign> {
    return carryOut(createAnswer<HeldCampaign>({ campaign: undefined }), async (answer) => {
      // Has to come before the switch is read: once the retry time has passed, it turns the season
      // back on and flushes the campaign cache, so that the check below finds the cache expired
      // and loads.
      this._retrySeason();
      if (!this.isMetaFeatureEnabled()) takeOver(answer, seasonOff);
      else await this.provide(answer, !this.isJWCampaignCacheExpired(), 'season', () => this.loadCampaign());
      if (answer.success) answer.response = { campaign: this.objectivesRepository.getActiveCampaign() };
    });
  }

  /** The season with its levels. */
  requestCampaignDetails(): Load<HeldCampaign> {
    return carryOut(createAnswer<HeldCampaign>({ campaign: undefined }), async (answer) => {
      // Goes through the overview first, as the levels are stored in its campaign record. If that
      // fails, `campaign` is undefined, no levels are asked for and the answer keeps the
      // overview's outcome.
      const overview = await resultOf(this.requestActiveCampaign());
      const campaign = overview.response?.campaign;
      takeOver(answer, overview);
      if (campaign) await this.provide(answer, campaign.hasLevels(), 'levels', () => this.loadLevels(campaign));
      if (answer.success) answer.response = { campaign };
    });
  }

  requestMetaObjectiveGroups(): Load<HeldMetaGroups> {
    return carryOut(createAnswer<HeldMetaGroups>({ metaGroups: [] }), async (answer) => {
      const repository = this.objectivesRepository;
      // An empty list doesn't count as at hand, even with a fresh timestamp, so the back-off after
      // a failure holds requests back only while earlier groups are there to show.
      const isAtHand = !repository.isMetaGroupsCacheExpired() && repository.getMetaGroups().length > 0;
      if (!this.isMetaFeatureEnabled()) takeOver(answer, seasonOff);
      else await this.provide(answer, isAtHand, 'meta groups', () => this.loadMetaGroups());
      if (answer.success) answer.response = { metaGroups: repository.getMetaGroups() };
    });
  }

  requestCategories(): Load<HeldCategories> {
    return carryOut(createAnswer<HeldCategories>({ categories: [] }), async (answer) => {
      const repository = this.objectivesRepository;
      const isAtHand = !this.isQVObjectivesCacheExpired() && repository.getCategories().length > 0;
      if (!this.isFeatureEnabled()) takeOver(answer, switchedOff);
      else await this.provide(answer, isAtHand, 'categories', () => this.loadCategories());
      if (answer.success) answer.response = { categories: repository.getCategories() };
    });
  }

  requestCategoryById(id: number): ServiceResult<HeldCategory> {
    return carryOut(createResult<HeldCategory>({ category: undefined }), async (answer) => {
      const repository = this.objectivesRepository;
      // An id missing from fresh categories goes on to `requestCategories`, which answers from the
      // cache if it has others. The lookup below then yields undefined with a success.
      if (!this.isQVObjectivesCacheExpired() && repository.getCategoryById(id)) takeOver(answer, fromCache);
      else takeOver(answer, await resultOf(this.requestCategories()));
      if (answer.success) answer.data = { category: repository.getCategoryById(id) };
    });
  }

  /** A group of the category with its objectives. */
  requestGroup(category: QVCampaignCategoryEntity, compositeId: string): ServiceResult<HeldGroup> {
    return carryOut(createResult<HeldGroup>({ group: undefined }), async (answer) => {
      // Taken from the record that the caller holds, not from the repository, so that a screen
      // showing an earlier record gets its own group filled. An unknown composite id ends as a bad
      // request without a call to the back end.
      const group = category.getGroup(compositeId);
      if (!this.isFeatureEnabled()) answer.status = BrixErrorCode.SERVICE_IS_DISABLED;
      else if (!group) answer.status = HttpStatusCode.BAD_REQUEST;
      else if (!this.isQVObjectivesCacheExpired() && group.hasObjectives()) takeOver(answer, fromCache);
      else takeOver(answer, await this.loadObjectives(category, group));
      if (answer.success) answer.data = { group };
    });
  }

  /** The tokens that the user has for the premium pass. */
  requestTokenInventory(): Load<HeldTokens> {
    return carryOut(createAnswer<HeldTokens>({ tokens: [] }), async (answer) => {
      // Asks the back end on each call, without looking at a cache. On failure the repository
      // keeps the inventory that it had.
      const load = await resultOf(this.metaDAO.getTokenInventory());
      takeOver(answer, load);
      if (!load.success || !load.response) return;
      answer.response = load.response;
      this.objectivesRepository.setTokenInventory(load.response.tokens);
    });
  }

  /** Gives rewards of the season, listed by their ids, the items of the game mode that they are. */
  populateMetaRewards(rewards: KXHashTable<JWRewardVO>): ServiceResult<PopulatedRewards> {
    return carryOut(createResult<PopulatedRewards>({ rewards }), async (answer) => {
      takeOver(answer, await resultOf(services.Item.populateMetaRewards(rewards.values())));
      if (!answer.success) return;
      const campaign = this.objectivesRepository.getActiveCampaign();
      const groups = this.objectivesRepository.getMetaGroups();
      // The campaign and the groups take the items over by reward id, so the table must be keyed
      // by those ids. Without an active campaign the groups alone get them.
      handOutQVRewards(campaign ? [campaign, ...groups] : groups, rewards);
    });
  }

  /** Answers at once when the data is at hand; whoever comes while it loads waits for the same load. */
  private async provide(answer: Outcome, isAtHand: boolean, name: string, load: () => Promise<Outcome>): Promise<void> {
    if (isAtHand) takeOver(answer, fromCache);
    else takeOver(answer, await (this.loads.get(name) ?? this.start(name, load)));
  }

  /**
   * Calls the base versions on purpose: the overrides here would also clear `loads`, and a newer
   * load that is still running would then be taken for outdated as well.
   */
  private expire(): void {
    super.flushCampaignCache();
    super.flushCategoryCache();
  }

  private start(name: string, load: () => Promise<Outcome>): Promise<Outcome> {
    const running = load().finally(() => {
      // Tells whether the load is still the current one. Say load A runs, a flush clears the map
      // and B starts under the same name: when A ends, the map holds B, so the caches expire but B
      // stays shared. If B has ended first, the map holds nothing, and A expires them likewise.
      if (this.loads.get(name) === running) this.loads.delete(name);
      else this.expire(); // what it has brought is older than what has happened since
    });
    // Set before the `finally` callback can run, since that runs asynchronously even if the load
    // settles at once.
    this.loads.set(name, running);
    return running;
  }

  private async loadClaimState(): Promise<Outcome> {
    const load = await resultOf(this.objectivesDAO.getObjectiveClaimState());
    if (load.success && load.response) {
      const { needsMilestonesAutoClaim, qvSpCapReached, qvSpCapResetTime } = load.response;
      this.objectivesRepository.needsMilestonesAutoClaim = needsMilestonesAutoClaim;
      this._setSpCap(qvSpCapReached, qvSpCapResetTime);
    } else {
      // The timestamp is the one of the categories, so a failure here also makes those at hand
      // count as fresh for the 30 seconds of `BACK_OFF`.
      this.objectivesRepository.setQVObjectivesCacheTimestamp(Date.now(), BACK_OFF);
    }
    return load;
  }

  private async loadCampaign(): Promise<Outcome> {
    const load = await resultOf(this.metaDAO.getMetaCampaignOverview());
    if (load.response?.campaign) {
      this.keepCampaign(load.response.campaign);
    } else {
      this.objectivesRepository.setJWCampaignCacheTimestamp(Date.now(), BACK_OFF);
      this._checkSeason(load);
    }
    return load;
  }

  private keepCampaign(campaign: JWCampaignEntity): void {
    // Read before the new campaign replaces the active one. The count from the sign-in wins, even
    // if it is 0, then that of the previous record: undefined and 2 give 2, while 0 and 2 give 0.
    const tokenCount = this.pendingUserTokenCount ?? this.objectivesRepository.getActiveCampaign()?.userTokenCount;
    this.objectivesRepository.startCampaign(campaign);
    // The record lasts as long as the season does. With 0 left, undefined is passed, which is the
    // same as giving no lifetime.
    this.objectivesRepository.setJWCampaignCacheTimestamp(Date.now(), campaign.getTimeRemaining() || undefined);
    campaign.userTokenCount = tokenCount ?? 0; // the season itself doesn't tell
    this.pendingUserTokenCount = undefined;
  }

  /** To be called before the user gives a token for the premium pass away: until it has come, the season asks for it. */
  noteUsedToken(definitionId: number): void {
    // Keeps duplicates, as a user can give away two tokens with the same definition id.
    this._setUsedTokens([...this._getUsedTokens(), definitionId]);
  }

  forgetUsedToken(definitionId: number): void {
    const ids = this._getUsedTokens();
    const index = ids.indexOf(definitionId);
    // Drops one entry, not each equal one: forgetting 5 in 5, 7, 5 leaves 7, 5. An id that isn't
    // listed gives index -1, and the list stays as it is.
    this._setUsedTokens(ids.filter((_, at) => at !== index));
  }

  /** Has the season's back end take a token that the user has given away. Where it can't do so now, it is asked again later. */
  protected async _useToken(definitionId: number, source: JWObjectiveSource): Promise<KXHttpResponseDTO<unknown>> {
    const load = await resultOf(this.metaDAO.redeemPremiumPassToken(definitionId, source));
    const { LOGGED_IN_ON_CONSOLE, SERVICE_IS_DISABLED } = DwenErrorCode;
    const isOut = load.error?.code === LOGGED_IN_ON_CONSOLE || load.error?.code === SERVICE_IS_DISABLED;
    // A definite answer settles the token, be it a success or a refusal. In trouble, or with the
    // season's service out, the id stays noted, and the next loading of levels tries it again.
    if (!isInTrouble(load.status) && !isOut) this.forgetUsedToken(definitionId);
    return load;
  }

  private async fetchPassesOfTokens(): Promise<void> {
    // Runs over a copy parsed from the settings, so `_useToken` may shorten the stored list
    // meanwhile. A token that fails doesn't stop the others.
    for (const definitionId of this._getUsedTokens()) {
      const { success, status } = await this._useToken(definitionId, JWObjectiveSource.UNASSIGNED);
      const season = status === HttpStatusCode.CREATED ? 'future' : 'current';
      if (success) tell(UINotificationType.POSITIVE, `notification.premiumPass.unlocked.${season}`);
    }
  }

  private async loadLevels(campaign: JWCampaignEntity): Promise<Outcome> {
    // Comes before the details are asked for, so that they can already show a pass which a token
    // has just unlocked.
    await this.fetchPassesOfTokens();
    const load = await resultOf(this.metaDAO.getMetaCampaignDetails());
    this._checkSeason(load);
    if (load.success && load.response) {
      const { levels, premiumLevels, coinsPrice, pointsPrice, hasPremium, hasUnseenGrant } = load.response;
      campaign.setLevels(levels);
      campaign.setPremiumLevels(premiumLevels);
      campaign.setPrices(coinsPrice, pointsPrice);
      // The details don't tell whether the pass was paid for; that comes from the user settings,
      // and the check below needs it.
      Object.assign(campaign, { hasPremium, hasUnseenGrant, isPremiumPaid: this._isPassPaid(campaign) });
      if (!hasPremium && campaign.isPremiumPaid) await this.fetchPaidPass(campaign);
    }
    return load;
  }

  /** The pass was paid for, but not granted then. */
  private async fetchPaidPass(campaign: JWCampaignEntity): Promise<void> {
    const grant = await resultOf(this.metaDAO.purchasePremiumPass(campaign.id, true));
    if (grant.error?.code === DwenErrorCode.STATE_INVALID) this._forgetPaidPass(campaign); // the payment never arrived
    // After other failures the note of the payment stays, so the next loading of levels tries
    // again.
    if (!grant.success) return;
    // The details were loaded before the grant and said that there was no pass, so the record is
    // corrected here.
    campaign.hasPremium = true;
    tell(UINotificationType.POSITIVE, 'notification.premiumPass.autoUnlocked');
  }

  private async loadMetaGroups(): Promise<Outcome> {
    const load = await resultOf(this.metaDAO.getMetaObjectiveGroups());
    if (load.success && load.response) {
      this.objectivesRepository.setMetaGroups(load.response.metaGroups);
      this.objectivesRepository.setMetaGroupsCacheTimestamp(Date.now());
    } else {
      this.objectivesRepository.setMetaGroupsCacheTimestamp(Date.now(), BACK_OFF);
      // Switches the season off if the failure was a server error or the service is out; otherwise
      // the back-off alone applies.
      this._checkSeason(load);
    }
    return load;
  }

  private async loadCategories(): Promise<Outcome> {
    const load = await resultOf(this.objectivesDAO.getCategories());
    const categories = load.success ? load.response?.categories : undefined;
    if (categories) this.objectivesRepository.setCategories(categories);
    // Set after a failure too: the earlier categories then stay in use for the back-off instead of
    // being asked for at once. An empty list from the back end counts as loaded.
    this.objectivesRepository.setQVObjectivesCacheTimestamp(Date.now(), categories ? undefined : BACK_OFF);
    return load;
  }

  private async loadObjectives(category: QVCampaignCategoryEntity, group: QVCampaignGroupEntity): Promise<Outcome> {
    const request = group.isAskedAsLearning()
      ? this.objectivesDAO.getLearningGroupObjectives(category.id, group.id)
      : this.objectivesDAO.getGroupObjectives(category.id, group.id);
    const load = await resultOf(request);
    // Read after the answer has come, so that a state which changed during the load isn't
    // overwritten with an older one. A failed load leaves the group untouched.
    const { id, type, state } = group;
    if (load.success && load.response) group.update({ id, type, state, objectives: load.response.objectives });
    return load;
  }
}
