/*
 * Sends the requests that enter players into evolutions, preview, claim, resume, cancel and take
 * back upgrades, and works the answers into the data held on this side. A request goes out through
 * _ask together with a function that reads the body, and that function must cope with a body that
 * is undefined. The evolutions in academyRepo are shared state: entering, previewing and claiming
 * change or replace them, so a caller who keeps one may see it change. The club's players are
 * built anew by the factory and handed to the item repository. Requests that change something on
 * the back end go through expectChanges, which drops the cached previews; mere previews leave that
 * cache alone.
 */
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import type { KXHttpResponseDTO } from '../../backend/requests/KXHttpResponseDTO.ts';
import { answerAtOnce, type Load } from '../../backend/requests/results.ts';
import { AcademySlotLevelState } from '../../backend/wire/evolutions.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { getNearestSecond } from '../../core/utils/seconds.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { ItemRecord } from '../../items/records/ItemRecord.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { readObjectiveUpdates } from '../../items/requests/itemAnswers.ts';
import type { QVAcademyAwardSelectionDTO } from './records/QVAcademyAwardSelectionDTO.ts';
import type { QVAcademySlotEntity } from './records/QVAcademySlotEntity.ts';
import type {
  ChangedSlotRecord,
  ChoicePreview,
  ChoicesAnswer,
  ClaimAnswer,
  EntryAnswer,
  EvolutionRemoval,
  LevelAwardSelection,
  PreviewAnswer,
  RemovalAnswer,
  RewardPreview,
  SelectionAnswer,
  SlotClaim,
  SlotEntry,
  SlotPreview,
  SlotResumption,
} from './requests/academyAnswers.ts';
import { AcademyLoads } from './requests/AcademyLoads.ts';

type RewardPreviewAnswer = KXHttpResponseDTO<RewardPreview | undefined>;

const { POST, PUT } = HttpRequestMethod;
const { ACTIVE, INACTIVE } = AcademySlotState;
const DEFAULT_CHOICE = 1;

/**
 * Makes a new record with the same keys, so a choice "2" of the answer is still found under "2"
 * afterwards. A missing record gives an empty one.
 */
function mapValues<Value, Made>(
  record: Readonly<Record<string, Value>> | undefined,
  make: (value: Value) => Made,
): Readonly<Record<string, Made>> {
  return Object.fromEntries(Object.entries(record ?? {}).map(([key, value]) => [key, make(value)]));
}

/** Reads and changes the user's evolutions on the game-mode back end, and has the club's players follow. */
export class QVAcademyDAO extends AcademyLoads {
  /** Enters a player. Without a currency it is free. */
  addToSlot(
    slotId: number,
    itemId: ItemId,
    currency: GameCurrency | undefined,
    selectedAwards: readonly QVAcademyAwardSelectionDTO[],
  ): Load<SlotEntry> {
    // Without a currency the key is undefined, and JSON leaves such a key out.
    const request = { path: '/academy/slots', method: POST, body: { currency, itemId, selectedAwards, slotId } };
    return this._ask<EntryAnswer, SlotEntry>(request, (body) => {
      if (body) this.expectChanges();
      // The answer can list evolutions other than the one entered. The record with the requested
      // id gets itemId as its new player, while the others keep theirs. For a record that
      // takeChange can't use, the empty array makes flatMap drop it.
      const take = (records?: readonly ChangedSlotRecord[]) =>
        readList(records).flatMap((record) => this.takeChange(record, record.id === slotId ? itemId : undefined) ?? []);
      // The properties are worked out from top to bottom, and the order counts: taking the slots
      // hands the fresh player to the item repository, and updatedItem is looked up after that.
      return {
        activeSlots: take(body?.activeSlots),
        inactiveSlots: take(body?.inactiveSlots),
        isMaximumNumberOfSlotsReached: body?.isMaximumNumberOfSlotsReached ?? false,
        updatedItem: body && this.findPlayer(itemId),
        objectiveUpdates: readObjectiveUpdates(body),
      };
    });
  }

  /** Has an evolution show how it would leave a player. */
  getSlotPreview(slotId: number, itemId: ItemId): Load<SlotPreview> {
    const request = { path: `/academy/slots/reward/preview/${slotId}/${itemId}` };
    // The held evolution itself is changed to show the player. Neither its realPlayerId nor the
    // club's player is touched, as nobody has been entered yet.
    return this._ask<PreviewAnswer, SlotPreview>(request, (body) => ({
      updatedSlot: body && this.showPlayer(slotId, itemId, body),
    }));
  }

  /**
   * Tells how the choices of the next level would leave a player, after those that were made for the levels before. The
   * evolution shows it too, unless only the choices are asked for.
   */
  previewRewardChoices(
    slotId: number,
    level: number,
    itemId: ItemId,
    selections?: QVAcademyAwardSelectionDTO[],
    isForChoicesOnly = false,
  ): Load<RewardPreview | undefined> {
    const { academyRepo } = this;
    // Previews are looked up by the choices made so far, so without selections the cache is not
    // asked.
    const known = selections && academyRepo.getCachedRewardPreview(slotId, level, itemId, selections);
    // A cached answer serves a caller who wants the choices alone. Otherwise the request is made
    // again, because showPlayer needs the player's data from the body, which the cached preview
    // does not go through again.
    if (known && isForChoicesOnly) {
      return answerAtOnce(known as RewardPreviewAnswer);
    }
    // Turns the choices into a record from level to award, both as text in JSON: level 1 with
    // award 2 and level 2 with award 1 become {"1":"2","2":"1"}. If a level is listed twice, the
    // later choice counts.
    const levelToIndex = selections && Object.fromEntries(selections.map((one) => [one.level, String(one.awardIndex)]));
    const request = {
      path: `/academy/slots/reward/preview/${slotId}/level/${level}/itemId/${itemId}`,
      method: POST,
      body: levelToIndex && { slots: [{ slotId, levelToIndex }] },
    };
    // Gives undefined if the answer has no preview or the evolution is no longer held; the
    // evolution is then left as it was.
    const load = this._ask<ChoicesAnswer, RewardPreview | undefined>(request, (body) => {
      const preview = body && this.readChoices(slotId, body, false);
      const slot = academyRepo.getSlotById(slotId);
      if (!preview || !slot) return undefined;
      const { itemData, academySlotPreviewResponseDtoList: [first] = [] } = body;
      // itemData stands after the spread, so the player comes from the answer itself even if the
      // first preview has a field of that name.
      if (!isForChoicesOnly) this.showPlayer(slotId, itemId, { ...first, itemData });
      return { ...preview, updatedSlot: slot };
    });
    // The observer takes itself off at the first answer. What it stores is the whole answer, in
    // the form in which answerAtOnce gives it out above, and an answer without a response is not
    // stored.
    return load.observe(this, (_, answer) => {
      load.unobserve(this);
      if (selections && answer.response) academyRepo.cacheRewardPreview(slotId, level, itemId, selections, answer);
    });
  }

  /** Grants the upgrades of a level: unless told otherwise of the one that is done, as the user has chosen them. */
  claimSlot(slotId: number, level?: number, awardIndex?: number): Load<SlotClaim> {
    // Taken before the request is sent and handed on to takeClaim, so the result can still show
    // the evolution as it was before the claim, even after another has replaced it.
    const slot = this.academyRepo.getSlotById(slotId);
    // The level given comes first, then the one that can be claimed, then the current one. If the
    // evolution is not held and no level is given, this stays undefined and the request goes out
    // without a body.
    const claimed = level ?? (slot?.getClaimableLevel() ?? slot?.getCurrentLevel())?.id;
    // If the caller names no award, the level's own selection is used. With level 1 claimable and
    // its award 2 selected, claimSlot(7) sends award 2 and level 1. A selection of 0, which a
    // level without awards has, becomes DEFAULT_CHOICE in the body.
    const chosen = awardIndex ?? slot?.levels.find(({ id }) => id === claimed)?.selectedAwardIndex;
    const request = {
      path: `/academy/v2/slots/reward/${slotId}`,
      method: POST,
      query: { slotReview: true },
      body: claimed === undefined ? undefined : { awardIndex: chosen || DEFAULT_CHOICE, level: claimed },
    };
    return this._ask<ClaimAnswer, SlotClaim>(request, (body) =>
      body ? this.takeClaim(slotId, slot, body) : { rewardedSlot: undefined, objectiveUpdates: undefined },
    );
  }

  /** Lets an evolution go on, in place of the one that did. */
  resumeSlot(slotId: number): Load<SlotResumption> {
    const request = { path: `/academy/resume/${slotId}`, method: POST };
    return this._ask<Partial<SlotResumption>, SlotResumption>(request, (body) => {
      // An id that the answer lacks becomes 0, and setStatus does nothing for an id under which no
      // evolution is held.
      const { activatedSlotId = 0, pausedSlotId = 0 } = body ?? {};
      if (body) this.expectChanges();
      this.setStatus(activatedSlotId, ACTIVE);
      this.setStatus(pausedSlotId, INACTIVE);
      return { activatedSlotId, pausedSlotId };
    });
  }

  /**
   * Hands the body on as it came. The held evolution, its status and the cached previews stay as
   * they are.
   */
  cancelTimedSlotEvolution(slotId: number): Load<object | undefined> {
    return this._ask({ path: `/academy/cancel/${slotId}`, method: POST }, (body) => body);
  }

  /** Takes the last evolution, or all of them, back from a player. */
  removeEvoUpgrade(itemId: ItemId, preview = false, removeAll = false): Load<EvolutionRemoval | undefined> {
    const request = { path: `/academy/remove/${itemId}`, method: POST, query: { removeAll }, body: { preview } };
    return this._ask<RemovalAnswer, EvolutionRemoval | undefined>(request, (body) => {
      if (!body?.itemData) return undefined;
      // A preview changes nothing on the back end, so the cached previews still hold.
      if (!preview) this.expectChanges();
      // The player is built for the caller and not put into the club here, whether or not this is
      // a preview.
      const item = this._itemFactory.createItem(this.completeRecord(body.itemData, itemId));
      return { item, lastEvoRemoved: body.lastEvoRemoved ?? false };
    });
  }

  /** Chooses the awards of a level or, as a preview, only tells what they would lead to. */
  selectLevelReward(
    slotId: number,
    level: number,
    awardIndex: number,
    preview = false,
  ): Load<LevelAwardSelection | undefined> {
    const request = {
      path: `/academy/rewardsSelection/slot/${slotId}`,
      method: PUT,
      query: { preview },
      body: { awardIndex, level },
    };
    return this._ask<SelectionAnswer, LevelAwardSelection | undefined>(request, (body) => {
      if (!body) return undefined;
      const academyAttributes = this.academyRepo.getSlotById(slotId)?.rawPlayerAcademyAttributes;
      // The stats that the evolution's player had when the evolution was read take the place of
      // those in the answer, because readChoices puts each choice's stats on top of them. If the
      // evolution has none, the answer's own stay.
      const itemData = body.itemData && academyAttributes ? { ...body.itemData, academyAttributes } : body.itemData;
      const choices = this.readChoices(slotId, { ...body, itemData }, true);
      if (!preview) this.expectChanges();
      const { totalRewardsCount, rewardsDisplayTopCount } = body;
      // Undefined if the answer has no preview, though a real selection has been noted as a change
      // by then.
      return choices && { ...choices, totalRewardsCount, rewardsDisplayTopCount };
    });
  }

  /** After a change only the back end knows what there is, and what upgrades would lead to. */
  private expectChanges(): void {
    this.academyRepo.requiresHubCall = true;
    this.academyRepo.rewardPreviewCache.clear();
  }

  private findPlayer(itemId: ItemId): QVItemEntity | undefined {
    return this._itemRepo.getClub().getItem(ItemType.PLAYER, ItemSubType.PLAYER, itemId);
  }

  /** The player as one of the club, who has not forgotten whether he or she could be traded before. */
  private completeRecord(record: ItemRecord, itemId: ItemId): ItemRecord {
    // The record's word counts first, even if it is false, then that of the player now in the
    // club, and last whether the record is tradeable now. This has to run before updateItem
    // replaces the club's player: a record with untradeable set would otherwise turn a remembered
    // true into false.
    const tradableBeforeAcademy =
      record.tradableBeforeAcademy ?? this.findPlayer(itemId)?.tradableBeforeAcademy ?? !record.untradeable;
    return { ...record, id: Number(itemId), pile: ItemPile.CLUB, tradableBeforeAcademy };
  }

  private updatePlayer(record: ItemRecord, itemId: ItemId, isLocked = false): QVItemEntity {
    // Merging with no stats leaves the record's own stats in place. With merges as false the
    // player would lose them all.
    const fresh = this._factory.createBoostedPlayer(this.completeRecord(record, itemId), undefined, true, isLocked);
    return this._itemRepo.updateItem(fresh);
  }

  /** The player who was entered into the evolution has an id; one who was in it before keeps his or hers. */
  private takeChange({ id, status, player }: ChangedSlotRecord, enteredId?: ItemId): QVAcademySlotEntity | undefined {
    const slot = this.academyRepo.getSlotById(id);
    // Nothing has been changed up to here, so a record without a player, or one for an evolution
    // not held, leaves everything as it was.
    if (!slot || !player) return undefined;
    slot.status = status;
    // Must be set before the next line, which builds the player under this id.
    slot.realPlayerId = enteredId ?? slot.getPlayerItemId();
    slot.player = this.updatePlayer(player, slot.realPlayerId);
    if (enteredId) this.startFirstLevel(slot);
    return slot;
  }

  private startFirstLevel({ levels: [first], timed }: QVAcademySlotEntity): void {
    // The base level is kept apart from levels, so the first entry is the first that the player
    // goes through. A level that has already begun is left alone, and so is an evolution without
    // levels.
    if (!first?.isNotStarted()) return;
    first.status = AcademySlotLevelState.IN_PROGRESS;
    const timer = timed ? first.getTimedObjective() : undefined;
    // A timed objective has the moment of its start as its progress, in seconds since the epoch,
    // so the time runs before the next answer from the back end.
    if (timer) timer.progress = getNearestSecond();
  }

  private setStatus(slotId: number, status: AcademySlotState): void {
    const slot = this.academyRepo.getSlotById(slotId);
    if (!slot) return;
    slot.status = status;
    // isActive is asked after the new status is set, so the club's player is marked to match it. A
    // player who is not in the club is passed over.
    this.findPlayer(slot.realPlayerId)?.setActiveInAcademy(slot.isActive());
  }

  /**
   * Makes the evolution show the given player: without upgrades as its player, and with the stats
   * of each level as that level's player. Without player data the evolution is returned unchanged.
   */
  private showPlayer(
    slotId: number,
    itemId: ItemId,
    { itemData, academyBonusesPerLevel = {} }: PreviewAnswer,
  ): QVAcademySlotEntity | undefined {
    const slot = this.academyRepo.getSlotById(slotId);
    if (!slot || !itemData) return slot;
    const record = { ...itemData, id: Number(itemId) };
    slot.player = this._factory.createBasePlayer(record);
    const { baseLevel, levels, timed } = slot;
    if (baseLevel) {
      // Here isLocked is left out, so no lock is added to the stats; the entity is told about the
      // timed evolution directly instead.
      baseLevel.boostedPlayer = this._factory.createBoostedPlayer(record, academyBonusesPerLevel[baseLevel.id], true);
      baseLevel.boostedPlayer.setActiveInTimedEvo(timed);
    }
    for (const level of levels) {
      // A level that the answer has no stats for shows the player with the stats that he or she
      // has already.
      level.boostedPlayer = this._factory.createBoostedPlayer(record, academyBonusesPerLevel[level.id], true, timed);
    }
    return slot;
  }

  /**
   * Reads the first preview of the list and ignores the rest. With mergesChoices the stats of a
   * choice are laid over the player's own; without it they are taken as the complete set. If
   * itemData is missing, the players come out as null items.
   */
  private readChoices(
    slotId: number,
    { itemData, academySlotPreviewResponseDtoList, canChain = false }: ChoicesAnswer,
    mergesChoices: boolean,
  ): ChoicePreview | undefined {
    const [preview] = readList(academySlotPreviewResponseDtoList);
    if (!preview) return undefined;
    return {
      slotId,
      previewedPlayer: this._factory.createBoostedPlayer(itemData, undefined, true),
      bonusesPerLevel: mapValues(preview.academyBonusesPerLevel, (stats) =>
        this._factory.createBoostedPlayer(itemData, stats, true),
      ),
      recalculatedChoices: mapValues(preview.indexPreviews, ({ slotAttributesAfterReview }) =>
        this._factory.createBoostedPlayer(itemData, slotAttributesAfterReview, mergesChoices),
      ),
      canChainPreview: canChain,
    };
  }

  private takeClaim(slotId: number, slot: QVAcademySlotEntity | undefined, body: ClaimAnswer): SlotClaim {
    const { academyRepo } = this;
    const { rewardedSlot, activatedSlot, isCanceled = false } = body;
    const players = this.upgradePlayer(slot, body);
    this.expectChanges();
    const next = rewardedSlot && this._factory.createSlot(rewardedSlot);
    // The comparison with false matters: without a next evolution isStarted gives undefined, which
    // does not count as over. The held evolution then stays unless one of the other two conditions
    // removes it.
    const isOver = isCanceled || slot?.shouldBeRemovedAfterClaim() || next?.isStarted() === false;
    if (isOver) academyRepo.removeSlotById(slotId); // when it can be done again, it comes as a new one
    else if (next) academyRepo.setSlot(next);
    if (activatedSlot) {
      // Stored first, so that setStatus finds this new evolution and marks its player in the club.
      academyRepo.setSlot(this._factory.createSlot(activatedSlot));
      this.setStatus(activatedSlot.id, activatedSlot.status);
    }
    // rewardedSlot is the evolution as held before the claim, while activatedSlot is read back
    // from the repository.
    return {
      ...players,
      rewardedSlot: slot,
      objectiveUpdates: readObjectiveUpdates(body),
      activatedSlot: activatedSlot && academyRepo.getSlotById(activatedSlot.id),
      isCancelled: isCanceled,
    };
  }

  /** A player who has to wait for time to pass stays locked for as long as the evolution runs. */
  private upgradePlayer(
    slot: QVAcademySlotEntity | undefined,
    { rewardedSlot, playerBeforeSlot, academyBonusesPerLevel = {} }: ClaimAnswer,
  ): Pick<SlotClaim, 'originalPlayer' | 'upgradedPlayer'> {
    const { player, realPlayerId, timed, status } = rewardedSlot ?? {};
    // Takes the first id above 0. If the evolution holds -1 for no player and the answer names
    // none, which compares as NaN, the player's own id is used; without a usable id nothing is
    // upgraded.
    const itemId = [slot?.realPlayerId, realPlayerId, player?.id].find((id) => Number(id) > 0);
    if (!player || itemId === undefined) return {};
    const upgradedPlayer = this.updatePlayer(player, itemId, timed && status === ACTIVE);
    if (!slot || !playerBeforeSlot) return { upgradedPlayer };
    // The stats at the level before, with 0, the number of the base level, if there is no such
    // level. If the answer has no stats for it, those that the player had before the evolution are
    // used.
    const before = academyBonusesPerLevel[slot.getPreviousLevel()?.id ?? 0] ?? playerBeforeSlot.academyAttributes;
    const record = { ...playerBeforeSlot, id: Number(itemId), pile: ItemPile.CLUB };
    // The stats replace the record's, so none that the previous level lacked can show through.
    // This player is for comparison and is not put into the club.
    return { upgradedPlayer, originalPlayer: this._factory.createBoostedPlayer(record, before, false) };
  }
}
