/*
 * Holds the state that the objectives tabs share and passes their requests on to the objectives
 * service. The answers to requests are taken into `campaign`, `categories` and `metaGroups`, and
 * the getters sort, filter or count these fields anew on each call. A claim of the season takes
 * two steps: its answer sets `lastItems`, which may fetch further items, and `receiveClaim` waits
 * for those and hands everything on. `receiveClaim` therefore has to be called after the claim has
 * been answered. Claims within a category go through the category itself and leave `lastItems`
 * alone.
 */
import type { KXHttpResponseDTO } from '../../../backend/requests/KXHttpResponseDTO.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import { answerAtOnce, createAnswer, createResult, type Load } from '../../../backend/requests/results.ts';
import { DwenServerFeatureSetting } from '../../../backend/wire/seasonSettings.ts';
import { JWGameMode, ObjectiveProgressState } from '../../../backend/wire/objectives.ts';
import { ObjectiveFilterOption, ObjectiveSortOption } from '../../../cards/search/options/optionEnums.ts';
import { numericEnum } from '../../../core/base/enums.ts';
import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import type { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { ItemPile } from '../../../items/enums/itemEnums.ts';
import { receiveRewards } from '../../../items/rewards/receiveRewards.ts';
import { repositories, services } from '../../../registries.ts';
import { QVViewModel } from '../../../ui/base/QVViewModel.ts';
import type { JWObjectivesService } from '../../data/JWObjectivesService.ts';
import type { JWCampaignEntity } from '../../data/records/JWCampaignEntity.ts';
import type { JWCampaignGroupEntity } from '../../data/records/JWCampaignGroupEntity.ts';
import type { JWCampaignLevelEntity } from '../../data/records/JWCampaignLevelEntity.ts';
import type { JWCampaignObjectiveEntity } from '../../data/records/JWCampaignObjectiveEntity.ts';
import type { ClaimedRewards, QVCampaignCategoryEntity } from '../../data/records/QVCampaignCategoryEntity.ts';
import type { QVCampaignGroupEntity } from '../../data/records/QVCampaignGroupEntity.ts';
import type { QVCampaignObjectiveEntity } from '../../data/records/QVCampaignObjectiveEntity.ts';
import type { JWRewardSetEntity } from '../../data/rewards/JWRewardSetEntity.ts';
import type { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import type { KXObservable } from '../../../core/base/KXObservable.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { JWRewardUtils, type TokenRewards } from '../pass/JWRewardUtils.ts';
import { compareObjectives, orderGroups } from './groupOrders.ts';

/**
 * Infers what a service method returns, so that the methods below follow the service's signatures
 * by themselves. `never[]` lets a method match whatever its parameters are.
 */
type Answer<Operation extends keyof JWObjectivesService> = JWObjectivesService[Operation] extends (
  ...args: never[]
) => infer Result
  ? Result
  : never;

/**
 * Both states count as claimed in `areAllObjectivesRedeemed`.
 */
const { REDEEMED, XP_REDEEMED } = ObjectiveProgressState;

/** A linear group shows so many of its tiers on its tile. */
const TILE_TIERS = 3;

/**
 * Sorts a copy with the lowest number first, so the list in the answer stays as it was. An answer
 * without a list gives an empty one.
 */
function byPriority<Entry extends { readonly priority: number }>(entries: readonly Entry[] = []): Entry[] {
  return entries.toSorted((one, other) => one.priority - other.priority);
}

/** Nothing was claimed, as there is no season to claim from. */
function refuseClaim<Response>(): Load<Response> {
  // The answer has the same type as that of a real claim, so callers handle both alike, but it
  // carries no response.
  return answerAtOnce(createAnswer<Response>(undefined, { status: HttpStatusCode.NOT_FOUND }));
}

/** What the tabs of the objectives share: the season, the groups of both back ends, and what of them is chosen. */
export class QVObjectivesViewModel extends QVViewModel {
  /** The tabs that are no categories. */
  static readonly TabId = numericEnum({ SEASON: -2, META: -1 });

  /**
   * Null until the details have arrived, and again when an answer says that there is no season.
   */
  campaign: JWCampaignEntity | null = null;
  categories: QVCampaignCategoryEntity[] = [];
  /**
   * Its order isn't fixed: `getMetaGroups` sorts this very array.
   */
  metaGroups: JWCampaignGroupEntity[] = [];
  /** A `TabId`, or the id of a category. */
  currentCategoryId: number = QVObjectivesViewModel.TabId.SEASON;
  /**
   * Applies to the meta groups and to those of a category, while `filterBy` applies only to a
   * category's.
   */
  sortBy: ObjectiveSortOption = ObjectiveSortOption.NONE;
  filterBy: ObjectiveFilterOption = ObjectiveFilterOption.NONE;
  /** The level whose rewards the user looks at. */
  selectedLevel: JWCampaignLevelEntity | null = null;
  /** Ends when the season has told how far the user is, if it was asked. */
  latestProgress: Promise<unknown> = Promise.resolve();
  /** What the last claim has brought of the game mode. */
  private lastItems: Promise<KXHttpResponseDTO<ClaimedRewards> | undefined> = Promise.resolve(undefined);

  constructor(readonly objectiveService: JWObjectivesService) {
    super();
  }

  /**
   * Blocks unless the cache still holds and a season is at hand; otherwise the season at hand can
   * be shown while the request runs.
   */
  requestActiveCampaignDetails(): Answer<'requestCampaignDetails'> {
    const service = this.objectiveService;
    const request = service.requestCampaignDetails();
    const isBlocking = service.isJWCampaignCacheExpired() || !this.campaign;
    this._trackRequest(request, isBlocking, ({ response, status }) => {
      const { SEASON, META } = QVObjectivesViewModel.TabId;
      const isLost = status === HttpStatusCode.UNKNOWN; // then what is at hand still holds
      // Only an unknown status keeps the old season when the answer brings none. With NOT_FOUND
      // and no response, for example, it becomes null.
      this.campaign = response?.campaign ?? (isLost ? this.campaign : null);
      // Without a season its tab has nothing to show, so the choice moves from -2 to -1; a chosen
      // category stays. A season marked as modified has its progress asked for as well.
      if (!this.campaign && this.currentCategoryId === SEASON) this.currentCategoryId = META;
      else if (this.campaign?.modified) this.requestActiveCampaignProgress(this.campaign.id);
    });
    return request;
  }

  requestActiveCampaignProgress(seasonId: number): Answer<'requestCampaignProgress'> {
    const request = this.objectiveService.requestCampaignProgress(seasonId);
    // Replaced as soon as the request is made, so whoever awaits it from now on waits for this
    // request and not for an earlier one.
    this.latestProgress = resultOf(request);
    this._trackRequest(request, true, ({ success, response }) => {
      if (!success) return; // what is at hand still holds
      this.campaign = response?.campaign ?? null;
      // Copied because `getMetaGroups` sorts in place, which would otherwise reorder the list of
      // the response.
      this.metaGroups = [...(response?.groups ?? [])];
    });
    return request;
  }

  /**
   * Blocks when there are no groups at hand, even if the cache still holds. A failure keeps the
   * old groups, whereas a success without groups empties the list.
   */
  requestMetaObjectiveGroups(): Answer<'requestMetaObjectiveGroups'> {
    const service = this.objectiveService;
    const request = service.requestMetaObjectiveGroups();
    const isBlocking = service.isJWCampaignCacheExpired() || this.metaGroups.length === 0;
    this._trackRequest(request, isBlocking, ({ success, response }) => {
      if (success) this.metaGroups = byPriority(response?.metaGroups);
    });
    return request;
  }

  /**
   * Works like the request for the meta groups, but goes by the expiry of the other cache, that of
   * the categories.
   */
  requestCategories(): Answer<'requestCategories'> {
    const service = this.objectiveService;
    const request = service.requestCategories();
    const isBlocking = service.isQVObjectivesCacheExpired() || this.categories.length === 0;
    this._trackRequest(request, isBlocking, ({ success, response }) => {
      if (success) this.categories = byPriority(response?.categories);
    });
    return request;
  }

  /**
   * Takes nothing from the answer into the fields here; the category is handed to the service
   * along with the id.
   */
  requestGroupDetails(category: QVCampaignCategoryEntity, compositeId: string): Answer<'requestGroup'> {
    return this.block(this.objectiveService.requestGroup(category, compositeId));
  }

  /** Loads the items of the game mode that the season grants, as far as they are missing. */
  populateMetaRewards(): Answer<'populateMetaRewards'> {
    // Keyed by the reward's id, so a reward that both the season and a group grant is asked for
    // once: ids 7, 7 and 9 give two entries.
    const rewards = new KXHashTable<JWRewardVO>();
    // The groups count even when there is no season.
    for (const holder of [...(this.campaign ? [this.campaign] : []), ...this.metaGroups]) {
      for (const reward of holder.getQVItemRewards()) rewards.set(reward.id, reward);
    }
    if (rewards.length > 0) return this.block(this.objectiveService.populateMetaRewards(rewards));
    // Nothing to load is no failure, so the caller gets a success with the empty table and no
    // request goes out.
    return answerAtOnce(createResult({ rewards }, { success: true, status: HttpStatusCode.NOT_FOUND }));
  }

  /**
   * The season in the answer takes the place of the one at hand, so `getCampaign` tells of the
   * pass from then on.
   */
  purchasePremiumPass(currency: GameCurrency): Answer<'purchasePremiumPass'> {
    const request = this.objectiveService.purchasePremiumPass(currency);
    this._trackRequest(request, true, ({ response }) => {
      this.campaign = response?.campaign ?? null;
    });
    return request;
  }

  /**
   * Handed on without `_trackRequest`, so it changes none of the fields here.
   */
  requestTokenInventory(): Answer<'requestTokenInventory'> {
    return this.objectiveService.requestTokenInventory();
  }

  claimLevelRewards(seasonId: number, level: JWCampaignLevelEntity): Answer<'claimLevelReward'> {
    const request = this.objectiveService.claimLevelReward(seasonId, level);
    this._trackRequest(request, true, ({ response }) => {
      // Starts the second step without holding up the answer to the claim. `receiveClaim` picks up
      // this promise.
      this.lastItems = this.fetchItems(response);
    });
    return request;
  }

  /** Has the app catch up with all that the last claim of the season has brought, and answers it. */
  async receiveClaim(rewards: readonly JWRewardVO[] = []): Promise<readonly (JWRewardVO | QVRewardVO)[]> {
    // Rewards of this game mode are left out, because they come as items through `lastItems` and
    // would otherwise be received twice.
    const ownRewards = rewards.filter(({ gameMode }) => gameMode !== JWGameMode.VOQ);
    // Done before the wait, so these rewards don't depend on whether the items arrive.
    receiveRewards(ownRewards, this);
    // The promise stays in place until the next claim sets another, so one call belongs to one
    // claim.
    const answer = await this.lastItems;
    const items = answer?.response?.rewards ?? [];
    receiveRewards(items, this);
    // Compared with `false` because an undefined answer means that nothing had to be fetched,
    // which is no failure.
    if (answer?.success === false) {
      repositories.Item.setDirty(ItemPile.PURCHASED); // they may have come all the same
      // The balance may have changed in the same way as the pile, so it is loaded anew.
      services.User.requestCurrencies();
    }
    return [...ownRewards, ...items];
  }

  claimGroupRewards(category: QVCampaignCategoryEntity, compositeId: string, claimAll: boolean): Load<ClaimedRewards> {
    // A linear group is claimed as a whole even when `claimAll` is false. An id that the category
    // doesn't know counts as not linear.
    const isTogether = claimAll || category.getGroup(compositeId)?.isLinear();
    // What a claim of everything tells beyond the rewards, the category has taken over by then.
    const claimedAll = () => category.groupClaimAll(compositeId) as object as Load<ClaimedRewards>;
    // `claimedAll` is a function so that the claim of everything is sent only if it is chosen; one
    // of the two requests goes out, not both.
    return this.block(isTogether ? claimedAll() : category.claimGroupRewards(compositeId));
  }

  claimObjectiveRewards(
    category: QVCampaignCategoryEntity,
    compositeId: string,
    objectiveId: number,
  ): Load<ClaimedRewards> {
    return this.block(category.claimObjectiveRewards(compositeId, objectiveId));
  }

  claimMetaGroupRewards(group: JWCampaignGroupEntity): Answer<'claimMetaGroupReward'> {
    // The claim needs the season's id, so without a season it is refused before any request is
    // made.
    if (!this.campaign) return this.block(refuseClaim());
    const request = this.objectiveService.claimMetaGroupReward(this.campaign.id, group);
    this._trackRequest(request, true, ({ response }) => {
      // A claimed token makes the cached inventory outdated; an answer without rewards leaves the
      // cache as it is.
      this.markTokenCacheDirtyIfTokenRewards(response?.rewards ?? []);
      this.lastItems = this.fetchItems(response);
    });
    return request;
  }

  /** The group's last objective may complete it, which brings season points. */
  claimMetaGroupTaskRewards(
    group: JWCampaignGroupEntity,
    objective: JWCampaignObjectiveEntity,
  ): Answer<'claimMetaGroupTaskReward'> {
    // Kept for the callback, which asks for the progress of the season that was claimed from, even
    // if `this.campaign` has been replaced by then.
    const { campaign } = this;
    if (!campaign) return this.block(refuseClaim());
    const request = this.objectiveService.claimMetaGroupTaskReward(campaign.id, group, objective);
    this._trackRequest(request, true, ({ success, response }) => {
      this.markTokenCacheDirtyIfTokenRewards(response?.rewards ?? []);
      // Judged by the group in the answer, since the `group` passed in may still show the state
      // before the claim.
      const isGroupDone = success && response && this.areAllObjectivesRedeemed(response.group);
      // For a finished group the progress is asked for first and the items after it, so
      // `receiveClaim` waits for both. If two of three objectives were redeemed and this was the
      // third, the season is loaded anew; if one is still open, only the items are fetched.
      this.lastItems = isGroupDone
        ? resultOf(this.requestActiveCampaignProgress(campaign.id)).then(() => this.fetchItems(response))
        : this.fetchItems(response);
    });
    return request;
  }

  claimExpiredSeasonRewards(): Answer<'claimExpiredRewards'> {
    return this.block(this.objectiveService.claimExpiredRewards());
  }

  getCampaign(): JWCampaignEntity | null {
    return this.campaign;
  }

  getCategories(): QVCampaignCategoryEntity[] {
    return this.categories;
  }

  /** In the order that the user has chosen. */
  getMetaGroups(): JWCampaignGroupEntity[] {
    // No rule here locks a meta group, so that step of the order never tells two of them apart.
    const rules = { isClaimable: (group: JWCampaignGroupEntity) => group.isClaimable(), isLocked: () => false };
    // Sorts the field itself, so callers get the shared array and not a copy.
    return this.metaGroups.sort(orderGroups(this.sortBy, rules));
  }

  getMetaGroupsSortedObjectives(group: JWCampaignGroupEntity): JWCampaignObjectiveEntity[] {
    return group.getObjectives().toSorted(compareObjectives);
  }

  getMetaGroupsClaimableRewardCount(): number {
    // A group's own reward counts as one on top of its objectives: a claimable group with two
    // objectives ready gives 3.
    const counts = this.metaGroups.map((group) => Number(group.isClaimable()) + group.objectivesReadyToRedeem);
    return counts.reduce((sum, count) => sum + count, 0);
  }

  /**
   * Null on the tabs that are no categories, and also while the categories haven't been loaded.
   */
  getCurrentCategory(): QVCampaignCategoryEntity | null {
    return this.categories.find(({ id }) => id === this.currentCategoryId) ?? null;
  }

  /** The groups that the user's filter lets through, in the order that the user has chosen. */
  getCurrentCategoryGroups(): QVCampaignGroupEntity[] {
    const category = this.getCurrentCategory();
    if (!category) return [];
    const { LOCKED_COMPLETE, NONE } = ObjectiveFilterOption;
    // The category knows which groups wait for others, and the group itself knows its start time;
    // either is enough to lock it.
    const isLocked = (group: QVCampaignGroupEntity) =>
      category.isGroupLockedBehindGroups(group.compositeId) || group.isLockedBehindStartTime();
    const isOpen = (group: QVCampaignGroupEntity) => !isLocked(group) && !group.isComingSoon() && !group.hasExpired();
    // Any filter but NONE lets only open groups through, and LOCKED_COMPLETE also drops the
    // redeemed ones. Expired linear groups go in every case: with NONE, an expired group that
    // isn't linear stays while a linear one disappears. The sort works on the new array that
    // `filter` made, so the category's own order is kept.
    return category
      .getGroups()
      .filter((group) => this.filterBy === NONE || isOpen(group))
      .filter((group) => this.filterBy !== LOCKED_COMPLETE || !group.isRedeemed())
      .filter((group) => !group.isLinear() || !group.hasExpired())
      .sort(orderGroups(this.sortBy, { isClaimable: (group) => this.isGroupClaimable(group), isLocked }));
  }

  /** Puts those first that have anything to claim. */
  sortObjectiveGroupsByClaimableState(groups: QVCampaignGroupEntity[]): void {
    // Changes the array passed in. Groups that are alike in this keep their order, as the sort is
    // stable.
    groups.sort((one, other) => Number(other.isAnyObjectiveClaimable()) - Number(one.isAnyObjectiveClaimable()));
  }

  getGroupByCompositeId(compositeId: string): JWCampaignGroupEntity | QVCampaignGroupEntity | undefined {
    const isMeta = this.currentCategoryId === QVObjectivesViewModel.TabId.META;
    // Searches what the tab shows, so a group that the filter hides isn't found. On the season's
    // tab there is no category, and the result is undefined.
    const groups = isMeta ? this.getMetaGroups() : this.getCurrentCategoryGroups();
    return groups.find((group) => group.compositeId === compositeId);
  }

  getGroupsSortedObjectives(group: QVCampaignGroupEntity): QVCampaignObjectiveEntity[] {
    // The tiers of a linear group keep their sequence, whatever their state; other groups put what
    // can be claimed first.
    return group.isLinear() ? group.getPrioritySortedObjectives() : group.getObjectives().toSorted(compareObjectives);
  }

  /** The highest tier that was reached, and those after it. */
  getLinearTileTiers(group: QVCampaignGroupEntity): QVCampaignObjectiveEntity[] {
    if (!group.isLinear()) return [];
    const tiers = group.getPrioritySortedObjectives();
    const highest = group.getHighestCompletedTier();
    // With five tiers of which the second is the highest completed, the start is 1 and the tile
    // shows the second to the fourth. If the last is completed, it shows that one alone. With none
    // completed, or one that isn't in the list, it starts at 0.
    const start = highest ? Math.max(0, tiers.indexOf(highest)) : 0;
    return tiers.slice(start, start + TILE_TIERS);
  }

  isGroupClaimable(group: QVCampaignGroupEntity): boolean {
    if (!group.isLinear()) return group.isClaimable();
    // The service can switch off claims of linear groups, which then don't count as claimable
    // whatever their state.
    return group.isLinearRewardClaimable() && this.objectiveService.isLinearClaimEnabled();
  }

  hasUnclaimedGroupRewards(): boolean {
    return this.categories.some((category) => category.hasUnclaimedGroupReward());
  }

  hasUnclaimedExpiredGroups(): boolean {
    return this.categories.some((category) => category.hasUnclaimedExpiredGroup());
  }

  areAllObjectivesRedeemed(group: JWCampaignGroupEntity | QVCampaignGroupEntity): boolean {
    const states = group.getObjectives().map(({ state }) => state);
    // The check of the length matters, because `every` is true for an empty list and a group
    // without objectives would pass as done.
    return states.length > 0 && states.every((state) => state === REDEEMED || state === XP_REDEEMED);
  }

  /** Whether the user can't take another token for a premium pass. */
  isAtTokenLimit(): boolean {
    const limit = services.JWConfiguration.getFeatureSetting(DwenServerFeatureSetting.SEASON_TOKEN_LIMIT);
    // A setting of 0 or less means no limit. With a limit of 2, the second token reaches it;
    // without a season the answer is false.
    return this.campaign !== null && limit > 0 && this.campaign.userTokenCount >= limit;
  }

  setSelectedLevelById(id: number, isPremium: boolean): void {
    const { campaign } = this;
    // The two tracks are looked up separately, so the same id may stand for a level on either. An
    // unknown id clears the choice.
    this.selectedLevel = (isPremium ? campaign?.getPremiumLevelById(id) : campaign?.getLevelById(id)) ?? null;
  }

  resetSelectedLevel(): void {
    this.selectedLevel = null;
  }

  getGenericTokenCount(): number {
    return this.objectiveService.getGenericTokenCount();
  }

  isTokenCacheDirty(): boolean {
    return this.objectiveService.isTokenCacheDirty();
  }

  markTokenCacheDirty(): void {
    this.objectiveService.markTokenCacheDirty();
  }

  classifyTokenRewards(sets: readonly JWRewardSetEntity[]): TokenRewards {
    const tokens = sets.flatMap(({ rewards }) => rewards).filter(({ isPremiumPassToken }) => isPremiumPassToken);
    const specific = tokens.filter(({ isGenericToken }) => !isGenericToken);
    // Without a season at hand, each token that is bound to a season counts as one for the future,
    // and so does one whose season id is null.
    const future = specific.filter(({ tokenSeasonId }) => !this.campaign || tokenSeasonId !== this.campaign.id);
    // Classifying has this side effect: any token makes the cached inventory count as outdated.
    if (tokens.length > 0) this.markTokenCacheDirty();
    // The flags follow from the lengths. In season 12, one generic token and one each for 12 and
    // 13 give 3 tokens, 2 specific and 1 future, so all flags are true and the future id is "13".
    // With no known future season the id is empty.
    return {
      hasGenericToken: specific.length < tokens.length,
      hasCurrentSeasonToken: future.length < specific.length,
      hasFutureSeasonToken: future.length > 0,
      futureSeasonId: String(future.find(({ tokenSeasonId }) => tokenSeasonId !== null)?.tokenSeasonId ?? ''),
      hasAnyToken: tokens.length > 0,
    };
  }

  /** Says what has become of the tokens that a claim has brought. */
  notifyTokenRewards(sets: readonly JWRewardSetEntity[], wasAtTokenLimit: boolean): void {
    // Also marks the token cache as dirty if there are tokens, by way of `classifyTokenRewards`.
    JWRewardUtils.queueTokenClaimToasts(this.classifyTokenRewards(sets), wasAtTokenLimit, this.campaign);
  }

  markTokenCacheDirtyIfTokenRewards(rewards: readonly JWRewardVO[]): void {
    if (rewards.some(({ isPremiumPassToken }) => isPremiumPassToken)) this.markTokenCacheDirty();
  }

  /**
   * For requests whose answer changes no field here: tracked as blocking and handed back to the
   * caller.
   */
  private block<Results extends unknown[]>(request: KXObservable<Results>): KXObservable<Results> {
    this._trackRequest(request, true);
    return request;
  }

  /** What the season grants of the game mode waits there to be fetched. */
  private async fetchItems(
    claim: { readonly hasQVRewards: boolean } | undefined,
  ): Promise<KXHttpResponseDTO<ClaimedRewards> | undefined> {
    // Undefined when there is nothing to fetch, which `receiveClaim` reads as no items.
    return claim?.hasQVRewards ? resultOf(this.objectiveService.claimMetaQVRewards()) : undefined;
  }
}
