import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import {
  answerAtOnce,
  carryOut,
  createAnswer,
  takeOver,
  type Load,
  type ServiceResult,
} from '../../backend/requests/results.ts';
import { EvolutionStatus } from '../../backend/wire/search.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { ObjectiveProgress } from '../../items/requests/itemAnswers.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { ItemOperationLine } from '../../items/services/operations/ItemOperationLine.ts';
import { repositories, services } from '../../registries.ts';
import type { QVAcademyDAO } from './QVAcademyDAO.ts';
import { QVAcademySlotSearchCriteriaDTO } from './QVAcademySlotSearchCriteriaDTO.ts';
import type { QVAcademyAwardSelectionDTO } from './records/QVAcademyAwardSelectionDTO.ts';
import type { QVAcademyCategoryDTO } from './records/QVAcademyCategoryDTO.ts';
import type { QVAcademySlotEntity } from './records/QVAcademySlotEntity.ts';
import type {
  AcademyHub,
  EvolutionRemoval,
  LevelAwardSelection,
  RewardPreview,
  SlotClaim,
  SlotEntry,
  SlotIds,
  SlotList,
  SlotPreview,
  SlotResumption,
} from './requests/academyAnswers.ts';
import { findOut, tell } from '../../ui/popups/messages.ts';

/** What a request is for, and what the app does about its answer before the screen hears of it. */
interface Operation<Answer> {
  readonly request: () => Load<Answer>;
  /** What the result holds when there is no answer. */
  readonly nothing?: NoInfer<NonNullable<Answer>>;
  /** What the back end has switched off when it calls the request disabled. */
  readonly setting?: string;
  /** What the user is told when it is too late for the request. */
  readonly closedText?: string;
  /** A refusal may bring something, too. */
  readonly apply?: (answer: NonNullable<Answer>, isDone: boolean) => void;
  /**
   * Finds out what has come of it when the answer got lost, or it may be done already. Nothing is answered while that can't be
   * known.
   */
  readonly look?: (result: QVServiceResponseDTO<NonNullable<Answer>>) => Promise<boolean | undefined>;
}

const { ACADEMY_EVO_UPGRADE_REMOVED, ACADEMY_TIMED_EVO_CANCELLED, ACADEMY_UPDATE, OBJECTIVE_UPDATE } = AppNotification;
const {
  ACADEMY_ACTIVE_TIMED_SLOT_LIMIT,
  ACADEMY_ENABLED,
  CURRENCY_COINS_ENABLED,
  CURRENCY_POINTS_ENABLED,
  EVO_REMOVAL_ENABLED,
} = QVServerSettingsRepository.KEY;

/** With these the back end refuses what is done already. */
const refusalsOfRepeats = [BrixErrorCode.STATE_INVALID, HttpStatusCode.CONFLICT];

const currencySettings: Partial<Record<GameCurrency, string>> = {
  [GameCurrency.COINS]: CURRENCY_COINS_ENABLED,
  [GameCurrency.POINTS]: CURRENCY_POINTS_ENABLED,
};

/** Tells states of a player apart that evolutions lead to: each of them changes a figure or adds something. */
function describeEvolved(player: QVItemEntity): string {
  const { upgrades, cosmetics } = player;
  const added = [upgrades?.positions, upgrades?.basicRoroDezovs, upgrades?.plusRoroDezovs, upgrades?.plusRoles];
  const details = upgrades?.subattributes.map(({ rating }) => rating) ?? [];
  return [
    player.isEvolutionInProgress(),
    player.rating,
    player.rareflag,
    player.getWeakFoot(),
    player.getSkillMoves(),
    ...player.getAttributes(),
    ...[...added, upgrades?.plusPlusRoles, cosmetics].map((list) => list?.length ?? 0),
    details.reduce((sum, rating) => sum + rating, 0),
  ].join();
}

/** The screens' way to player evolutions. The club's players and squads follow what evolutions make of them. */
export class QVAcademyService extends KXObject {
  private readonly line = new ItemOperationLine();
  private unreadNotifications = 0;
  /** Players from whom an evolution may have been taken back, or not: the answer got lost. */
  private readonly inDoubt = new Set<ItemId>();

  constructor(private readonly academyDAO: QVAcademyDAO) {
    super();
  }

  override init(): void {
    super.init();
    getDefaultDispatcher().addObserver(ACADEMY_UPDATE, this, this.onUpdate);
    getDefaultDispatcher().addObserver(ACADEMY_EVO_UPGRADE_REMOVED, this, this.onUpgradeRemoved);
  }

  override dealloc(): void {
    super.dealloc();
    getDefaultDispatcher().removeObserver(ACADEMY_UPDATE, this);
    getDefaultDispatcher().removeObserver(ACADEMY_EVO_UPGRADE_REMOVED, this);
  }

  /** Forgets the persona's evolutions. */
  reset(): void {
    this.inDoubt.clear();
    repositories.Academy.reset();
  }

  /** Has everything be read anew. */
  setDirty(): void {
    repositories.Academy.setDirty();
  }

  hasUnreadNotifications(): boolean {
    return this.unreadNotifications > 0;
  }

  getUnreadNotifications(): number {
    return this.unreadNotifications;
  }

  isFull(): boolean {
    return repositories.Academy.isFull;
  }

  /** Whether the app doesn't know any more which evolutions the user has. */
  requiresHubCall(): boolean {
    const { Academy } = repositories;
    if (!Academy.requiresHubCall) Academy.checkTimedSlotNeedUpdate();
    return Academy.requiresHubCall;
  }

  isFeatureEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(ACADEMY_ENABLED);
  }

  /** Whether the user may enter a player: it is free, or costs something that can be paid with now. */
  canPurchaseSlot(slot: QVAcademySlotEntity): boolean {
    const prices = [GameCurrency.COINS, GameCurrency.POINTS].filter((currency) => slot.getPrice(currency) > 0);
    return (
      prices.length === 0 ||
      prices.some((currency) => services.Configuration.checkFeatureEnabled(currencySettings[currency] ?? ''))
    );
  }

  isTimedSlotsReachedLimit(): boolean {
    return this.getTimedSlotLimit() <= this.getActiveTimedSlotIds().length;
  }

  /** How many trainings may run at a time. Without a limit from the back end it is none. */
  getTimedSlotLimit(): number {
    return repositories.ServerSettings.getSettingByKey(ACADEMY_ACTIVE_TIMED_SLOT_LIMIT);
  }

  getActiveSlotIds(): SlotIds {
    return this.academyDAO.getActiveSlotIds();
  }

  getActiveTimedSlotIds(): SlotIds {
    return this.academyDAO.getActiveTimedSlotIds();
  }

  getInactiveSlotIds(): SlotIds {
    return this.academyDAO.getInactiveSlotIds();
  }

  getCategories(): QVAcademyCategoryDTO[] {
    return this.academyDAO.getCategories();
  }

  requestAcademyHub(criteria: QVAcademySlotSearchCriteriaDTO): ServiceResult<AcademyHub> {
    return this.read({ request: () => this.academyDAO.getHub(criteria), apply: () => this.followPlayers() });
  }

  getSlottedSlots(criteria: QVAcademySlotSearchCriteriaDTO): ServiceResult<SlotList> {
    return this.read({ request: () => this.academyDAO.getSlottedSlots(criteria) });
  }

  requestSlotsByCategory(criteria: QVAcademySlotSearchCriteriaDTO): ServiceResult<SlotList> {
    return this.read({
      closedText: 'notification.academy.category.failedToLoad',
      request: () => this.academyDAO.getSlotsByCategory(criteria),
    });
  }

  getSlotPreview(slotId: number, itemId: ItemId): ServiceResult<SlotPreview> {
    const nothing = { updatedSlot: undefined };
    return this.read({ nothing, request: () => this.academyDAO.getSlotPreview(slotId, itemId) });
  }

  previewRewardChoices(
    slotId: number,
    level: number,
    itemId: ItemId,
    selections: QVAcademyAwardSelectionDTO[],
    isForChoicesOnly = false,
  ): ServiceResult<RewardPreview> {
    return this.read({
      request: () => this.academyDAO.previewRewardChoices(slotId, level, itemId, selections, isForChoicesOnly),
    });
  }

  /** Without a currency it is free. */
  addItemToSlot(
    slotId: number,
    itemId: ItemId,
    currency: GameCurrency | undefined,
    selections: readonly QVAcademyAwardSelectionDTO[],
  ): ServiceResult<SlotEntry> {
    const nothing = {
      activeSlots: [],
      inactiveSlots: [],
      isMaximumNumberOfSlotsReached: false,
      updatedItem: undefined,
      objectiveUpdates: undefined,
    };
    return this.change(`add ${itemId} to ${slotId}`, {
      nothing,
      setting: currency && currencySettings[currency],
      request: () => this.academyDAO.addToSlot(slotId, itemId, currency, selections),
      apply: (entry, isDone) => {
        this.updateSquads(entry.updatedItem);
        if (isDone) services.ZDC.removeItemsById([itemId]); // challenges take nobody who is in an evolution
        repositories.Academy.requiresHubCall = true; // who was refused has an old list
        this.tellObjectives(entry);
      },
      look: async (result) => {
        if (!(await this.reload(itemId))) return undefined;
        const slot = repositories.Academy.getSlotById(slotId);
        if (!slot?.isStarted() || Number(slot.getPlayerItemId()) !== Number(itemId)) return false;
        services.ZDC.removeItemsById([itemId]);
        repositories.Academy.requiresHubCall = true; // which leads the user to what has begun
        result.data = { ...nothing, activeSlots: [slot] };
        return true;
      },
    });
  }

  /** Unless told otherwise it claims the level that is done. */
  claimSlot(slotId: number, levelId?: number, awardIndex?: number): ServiceResult<SlotClaim> {
    const getClaimable = () => repositories.Academy.getSlotById(slotId)?.getClaimableLevel()?.id;
    const claimable = getClaimable();
    const itemId = repositories.Academy.getSlotById(slotId)?.getPlayerItemId() ?? 0;
    return this.change(`claim ${slotId}`, {
      nothing: { rewardedSlot: undefined, objectiveUpdates: undefined },
      request: () => this.academyDAO.claimSlot(slotId, levelId, awardIndex),
      apply: (claim) => {
        this.tellObjectives(claim);
        this.updateSquads(claim.upgradedPlayer);
      },
      look: async () => ((await this.reload(itemId)) ? getClaimable() !== claimable : undefined),
    });
  }

  resumeSlot(slotId: number): ServiceResult<SlotResumption> {
    const nothing = { activatedSlotId: 0, pausedSlotId: 0 };
    const itemId = repositories.Academy.getSlotById(slotId)?.getPlayerItemId() ?? 0;
    return this.change(`resume ${slotId}`, {
      nothing,
      request: () => this.academyDAO.resumeSlot(slotId),
      look: async (result) => {
        if (!(await this.reload(itemId))) return undefined;
        if (!repositories.Academy.getSlotById(slotId)?.isActive()) return false;
        result.data = { ...nothing, activatedSlotId: slotId };
        return true;
      },
    });
  }

  selectLevelAward(
    slotId: number,
    levelId: number,
    awardIndex: number,
    preview = false,
  ): ServiceResult<LevelAwardSelection> {
    return this.read({ request: () => this.academyDAO.selectLevelReward(slotId, levelId, awardIndex, preview) });
  }

  /** Takes the last evolution, or all of them, back from a player, or only tells what would come of it. */
  removeEvoUpgrade(itemId: ItemId, preview = false, removeAll = false): Load<EvolutionRemoval | undefined> {
    if (!this.isFeatureEnabled()) {
      const { SERVICE_UNAVAILABLE_ERROR: status } = HttpStatusCode;
      return answerAtOnce(createAnswer<EvolutionRemoval | undefined>(undefined, { status }));
    }
    return carryOut(createAnswer<EvolutionRemoval | undefined>(), async (answer) => {
      const ask = async () => {
        const load = this.academyDAO.removeEvoUpgrade(itemId, preview, removeAll);
        Object.assign(answer, await resultOf(services.Configuration.watchFeature(EVO_REMOVAL_ENABLED, load)));
      };
      if (preview) return ask();
      // What came of it, should the answer get lost, shows only beside the player as he or she was.
      if (!this.findPlayer(itemId)) {
        const { success, response } = await resultOf(services.Item.requestItemsById(Number(itemId)));
        if (!success) return;
        repositories.Item.add(response?.items ?? []);
      }
      const look = async () => {
        const removal = await this.findRemoval(itemId);
        if (removal) answer.response = removal;
        return removal && true;
      };
      // Whoever tries again sees the player as before the first try, and mustn't lose the next evolution as well.
      if (this.inDoubt.has(itemId)) await findOut(answer, look);
      if (!answer.success && !answer.isExplained) {
        await ask();
        await findOut(answer, look, refusalsOfRepeats);
      }
      if (answer.isExplained) this.inDoubt.add(itemId);
      else this.inDoubt.delete(itemId);
      if (answer.response) answer.response = this.takeRemoval(answer.response); // the app is told first
    });
  }

  /** The user may cancel also while evolutions are switched off. */
  cancelTimedEvolution(slotId: number): Load<object | undefined> {
    const itemId = Number(repositories.Academy.getSlotById(slotId)?.getPlayerItemId() ?? -1);
    return carryOut(createAnswer<object | undefined>(), async (answer) => {
      Object.assign(answer, await resultOf(this.academyDAO.cancelTimedSlotEvolution(slotId)));
      const look = async () =>
        // a screen may still hold the record of one that is over
        (await this.reload(itemId)) ? !repositories.Academy.slots.get(slotId)?.isStarted() : undefined;
      if (!(await findOut(answer, look, refusalsOfRepeats))) return;
      this.setDirty();
      if (itemId > 0) getDefaultDispatcher().notify(ACADEMY_TIMED_EVO_CANCELLED, this, { itemId });
    });
  }

  private read<Answer>(operation: Operation<Answer>): ServiceResult<NonNullable<Answer>> {
    return this.line.read((result) => this.perform(operation, result));
  }

  /** What is asked for again while it is under way, as by a double tap, happens once. */
  private change<Answer>(name: string, operation: Operation<Answer>): ServiceResult<NonNullable<Answer>> {
    return this.line.run(name, [], (result) => this.perform(operation, result));
  }

  private async perform<Answer>(
    { request, nothing, setting = ACADEMY_ENABLED, closedText, apply, look }: Operation<Answer>,
    result: QVServiceResponseDTO<NonNullable<Answer>>,
  ): Promise<void> {
    result.data = nothing;
    if (!this.isFeatureEnabled()) {
      result.status = HttpStatusCode.SERVICE_UNAVAILABLE_ERROR;
      return;
    }
    const answer = await resultOf(request());
    const { status, error, response } = answer;
    takeOver(result, answer);
    if (look && !result.success) {
      const isDone = await findOut(result, () => look(result), refusalsOfRepeats);
      if (isDone || status === HttpStatusCode.UNKNOWN) return;
    }
    if (error?.code === BrixErrorCode.SERVICE_IS_DISABLED) {
      services.Configuration.setFeatureEnabled(setting, false);
    } else if (closedText && error?.code === BrixErrorCode.STATE_INVALID) {
      tell(UINotificationType.NEGATIVE, closedText);
      result.isExplained = true;
    } else if (response) {
      result.data = response;
      apply?.(response, result.success);
    }
  }

  /** Has the evolutions that the user has begun, and a player, be as the back end has them. Answers whether that worked. */
  private async reload(itemId: ItemId): Promise<boolean> {
    const criteria = Object.assign(new QVAcademySlotSearchCriteriaDTO(), { slotStatus: AcademySlotState.STARTED });
    repositories.Academy.requiresHubCall = true;
    repositories.Academy.rewardPreviewCache.clear();
    const hub = resultOf(this.academyDAO.getHub(criteria));
    return (await this.reloadPlayers([itemId])) && (await hub).success;
  }

  private async reloadPlayers(ids: readonly ItemId[]): Promise<boolean> {
    const { success, response } = await resultOf(services.Item.requestItemsById(ids.map(Number)));
    for (const player of success ? (response?.items ?? []) : []) {
      player.pile = ItemPile.CLUB;
      this.updateSquads(repositories.Item.updateItem(player));
    }
    return success;
  }

  /** Evolutions end on their own: whose has ended is free again. */
  private followPlayers(): void {
    const { Academy, Item } = repositories;
    const begun = [...Academy.activeSlotIds, ...Academy.inactiveSlotIds];
    const search = Object.assign(new QVSearchCriteriaDTO(), {
      type: SearchType.PLAYER,
      evolutionStatus: EvolutionStatus.IN_PROGRESS,
    });
    const changed = Item.getClub()
      .search(search)
      .filter((player) => {
        const slot = Academy.findSlotOf(player.id);
        if (!slot || (slot.isStarted() && !begun.includes(slot.id))) return true;
        return slot.isActive() !== player.isActiveInAcademy();
      });
    if (changed.length > 0) void this.reloadPlayers(changed.map(({ id }) => id));
  }

  /**
   * Tells what has been taken back from a player by how the app knows him or her: false when it is nothing, and undefined when
   * that can't be known.
   */
  private async findRemoval(itemId: ItemId): Promise<EvolutionRemoval | false | undefined> {
    const known = this.findPlayer(itemId);
    const { success, response } = await resultOf(services.Item.requestItemsById(Number(itemId)));
    if (!success) return undefined;
    const item = response?.items[0];
    if (!item || !known || describeEvolved(item) === describeEvolved(known)) return false;
    return { item, lastEvoRemoved: item.pile !== ItemPile.CLUB };
  }

  /** A player without evolutions comes to the new items, as tradable as before. Who is on screen stays the same record. */
  private takeRemoval({ item: fresh, lastEvoRemoved }: EvolutionRemoval): EvolutionRemoval {
    const { Item } = repositories;
    const known = this.findPlayer(fresh.id);
    if (lastEvoRemoved && known) Item.remove(known);
    if (lastEvoRemoved) fresh.tradable = fresh.tradableBeforeAcademy;
    fresh.pile = lastEvoRemoved ? ItemPile.PURCHASED : ItemPile.CLUB;
    known?.update(fresh);
    const removal = { item: known ?? fresh, lastEvoRemoved };
    if (lastEvoRemoved) {
      Item.add(removal.item);
      Item.setDirty(ItemPile.PURCHASED);
    }
    getDefaultDispatcher().notify(ACADEMY_EVO_UPGRADE_REMOVED, this, removal);
    return removal;
  }

  private findPlayer(itemId: ItemId): QVItemEntity | undefined {
    return repositories.Item.getClub().getItem(ItemType.PLAYER, ItemSubType.PLAYER, itemId);
  }

  private updateSquads(item: QVItemEntity | undefined): void {
    if (item) services.Squad.updateItemInSquads(item);
  }

  private tellObjectives({ objectiveUpdates }: ObjectiveProgress): void {
    if (objectiveUpdates) getDefaultDispatcher().notify(OBJECTIVE_UPDATE, this, objectiveUpdates);
  }

  private onUpdate(_: object, _sender: object, { unread }: PayloadOf<typeof ACADEMY_UPDATE>): void {
    this.unreadNotifications = unread;
  }

  private onUpgradeRemoved(): void {
    repositories.Academy.requiresHubCall = true;
  }
}
