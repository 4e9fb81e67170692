import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import type { Announcement, ServiceResult } from '../../../backend/requests/results.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification, type ItemMovement } from '../../../core/base/AppNotification.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { repositories, services, utils } from '../../../registries.ts';
import { ItemPile } from '../../enums/itemEnums.ts';
import type { ItemId, QVItemEntity } from '../../records/QVItemEntity.ts';
import type { ItemMoves } from '../../requests/QVItemDAO.ts';
import { findOut } from '../../../ui/popups/messages.ts';
import type { QVPopupDTO } from '../../../ui/popups/QVPopupDTO.ts';
import { ItemOperations, type ItemArgument } from './ItemOperations.ts';
import { canSwap, findCopy, getPileForCopy, isUnavailable, linkFurtherCopies, selectMovable } from './moveRules.ts';

type MoveResult = QVServiceResponseDTO<ItemMovement> & { data: ItemMovement };

const { ANY, CLUB, INBOX, PURCHASED, TRANSFER } = ItemPile;

function getMovedIds({ itemData }: ItemMoves): number[] {
  return itemData.filter(({ success }) => success).map(({ id }) => id);
}

/** Moves items between the club, the transfer list and the storage. */
export abstract class ItemMoveOperations extends ItemOperations {
  /**
   * Items that can't go there stay where they are. In the club an item takes the place of its copy, which comes to where
   * the item was; with `tradableSwapOnly` one of the two has to be tradable.
   */
  move(items: ItemArgument, destinationPile: ItemPile, tradableSwapOnly = false): ServiceResult<ItemMovement> {
    const list = ValueUtils.valToArray(items);
    return this._run(`move ${destinationPile} ${tradableSwapOnly}`, list, (result) =>
      this._move(result, list, destinationPile, tradableSwapOnly),
    );
  }

  /** Players who have come into the club take the places that squads to plan with keep for them. */
  async replaceItemInConceptSquads(players: ItemArgument): Promise<void> {
    const { success, data } = await resultOf(services.Squad.requestSquadList());
    if (!success || !data) return;
    for (const squad of data.squads) {
      for (const player of ValueUtils.valToArray(players)) {
        const slot = squad.containsDreamItem(player);
        if (slot >= 0) squad.addItemToSlot(slot, player);
      }
    }
  }

  protected async _move(
    result: QVServiceResponseDTO<ItemMovement>,
    items: readonly QVItemEntity[],
    destinationPile: ItemPile,
    tradableSwapOnly = false,
  ): Promise<Announcement | void> {
    const movement = { itemIds: [], clubDuplicates: [], sourcePile: ANY, destinationPile, untradeableSwap: false };
    const move: MoveResult = Object.assign(result, { data: movement });
    if (items.length === 0) move.success = true;
    else if (repositories.Item.isPileFull(destinationPile)) await this.tellThatFull(move);
    else await this.moveWhatCan(items, tradableSwapOnly, move);
    if (move.data.itemIds.length === 0) {
      if (destinationPile === TRANSFER && move.status === HttpStatusCode.OK) await this.lookForRoom(move);
      return undefined;
    }
    return () => getDefaultDispatcher().notify(AppNotification.ITEM_MOVE, this, move.data);
  }

  /** Moves an item as a step of something else. Answers the id under which it lies there; it can come out of a stack. */
  protected async _bringTo(
    pile: ItemPile,
    item: QVItemEntity,
    result: QVServiceResponseDTO,
  ): Promise<ItemId | undefined> {
    const move = new QVServiceResponseDTO<ItemMovement>();
    const announce = await this._move(move, [item], pile);
    announce?.();
    result.status = move.status;
    result.error = move.error;
    result.isExplained = move.isExplained;
    return move.data?.itemIds[0];
  }

  private async moveWhatCan(
    items: readonly QVItemEntity[],
    tradableSwapOnly: boolean,
    move: MoveResult,
  ): Promise<void> {
    const { destinationPile } = move.data;
    const movable = selectMovable(items, destinationPile);
    const duplicates = movable.filter((item) => destinationPile === CLUB && item.isDuplicate());
    const copies = duplicates.length === 0 ? [] : await this.getCopies(duplicates, move);
    if (!copies) return;
    const refused = duplicates.filter((item) => !canSwap(item, findCopy(item, copies), tradableSwapOnly));
    const accepted = movable.filter((item) => !refused.includes(item));
    const won = accepted.filter((item) => item.pile === INBOX && duplicates.includes(item));
    if (won.length > 0 && !(await this.haveNewItemsRoomFor(won.length))) {
      move.success = false; // it was true of the copies, which are at hand
      return this.tellThatFull(move, utils.PopupManager.Alerts.NEW_ITEMS_FULL);
    }
    if (refused.length > 0 && accepted.length === 0) this.explainRefusal(copies, move);

    const stacks = accepted.filter((item) => item.isClubConsumable());
    const singles = accepted.filter((item) => !item.isClubConsumable());
    if (stacks.length > 0) await this.moveOutOfStacks(stacks, move);
    if (singles.length > 0) await this.moveSingles(singles, copies, move);
    linkFurtherCopies(items, singles);
    move.success = move.data.itemIds.length > 0; // the back end can answer that it has moved nothing
  }

  /** The transfer list can have filled up on a console. */
  private async lookForRoom(move: MoveResult): Promise<void> {
    await resultOf(this.itemDao.getTransferPile());
    if (repositories.Item.isPileFull(TRANSFER)) await this.tellThatFull(move);
  }

  private async haveNewItemsRoomFor(count: number): Promise<boolean> {
    repositories.Item.setDirty(PURCHASED); // some can have been put away on a console
    await resultOf(this.itemDao.getUnassignedPile());
    return repositories.Item.numItemsInCache(PURCHASED) + count <= repositories.Item.getPileSize(PURCHASED);
  }

  private async tellThatFull(move: MoveResult, alert?: QVPopupDTO): Promise<void> {
    const { PopupManager } = utils;
    const { TRANSFER_LIST_FULL, DESTINATION_FULL } = PopupManager.Alerts;
    const closed = new KXObservable<[answer: undefined]>();
    const isTransferListFull = move.data.destinationPile === TRANSFER;
    const full = alert ?? (isTransferListFull ? TRANSFER_LIST_FULL : DESTINATION_FULL);
    PopupManager.showAlert(full, () => closed.notify(undefined));
    await resultOf(closed);
    move.isExplained = true;
  }

  /** The club's copies as they are now: a match may have changed them. */
  private async getCopies(
    duplicates: readonly QVItemEntity[],
    move: MoveResult,
  ): Promise<readonly QVItemEntity[] | undefined> {
    const ids = duplicates.map(({ duplicateId }) => duplicateId);
    const answer = await this._ask(this.itemDao.getItemDataById(ids), move);
    if (!answer) this._showFailure('popup.error.activesquad.SwapPlayerFailed', move);
    return answer?.items;
  }

  private explainRefusal(copies: readonly QVItemEntity[], move: MoveResult): void {
    const copy = copies.at(-1);
    if (!copy) {
      repositories.Item.setDirty(); // a copy that isn't there any more is in nobody's way
      return;
    }
    move.data.untradeableSwap = true;
    this._showFailure(
      isUnavailable(copy) ? 'popup.error.item.InjuredOrSuspended' : 'popup.error.tradepile.untradeableduplicate',
      move,
    );
  }

  /** Takes one item out of each of the club's stacks. */
  private async moveOutOfStacks(stacks: readonly QVItemEntity[], move: MoveResult): Promise<void> {
    let answer: ItemMoves | undefined;
    const send = async () => {
      answer = await this._ask(this.itemDao.move(stacks, move.data.destinationPile, true), move);
    };
    const look = async (known: readonly ItemId[]) => {
      answer = await this.findTakenOut(stacks, known);
      return answer && getMovedIds(answer).length > 0;
    };
    const name = `take out ${stacks.map(({ definitionId }) => definitionId).join(' ')}`;
    const known = repositories.Item.getTransferItems().map(({ id }) => id);
    if (!(await this._sendOnce(name, move, known, send, look)) || !answer) return;
    const { itemData, objectiveUpdates } = answer;
    this._tellObjectives(objectiveUpdates);
    move.data.itemIds = getMovedIds(answer);
    // The answer names the items that were taken out, which are new to the app, so a stack is known by its place.
    this.removeItems(stacks.filter((_, index) => itemData[index]?.success));
    repositories.Item.setDirty();
  }

  /** By what is new to the transfer list, the only place to which they go. */
  private async findTakenOut(
    stacks: readonly QVItemEntity[],
    known: readonly ItemId[],
  ): Promise<ItemMoves | undefined> {
    const { success, response } = await resultOf(this.itemDao.getTransferPile());
    const added = response?.items.filter(({ id }) => !known.includes(id)) ?? [];
    const itemData = stacks.map((stack) => {
      const item = added.find(({ definitionId }) => definitionId === stack.definitionId);
      return { id: Number((item ?? stack).id), success: item !== undefined };
    });
    return success ? { itemData, objectiveUpdates: undefined } : undefined;
  }

  private async moveSingles(
    items: readonly QVItemEntity[],
    copies: readonly QVItemEntity[],
    move: MoveResult,
  ): Promise<void> {
    const { data: movement } = move;
    let answer = await this._ask(this.itemDao.move(items, movement.destinationPile), move);
    const look = async () => {
      answer = await this.findMoved(items, movement.destinationPile);
      return answer && getMovedIds(answer).length > 0;
    };
    if (!(await findOut(move, look)) || !answer) return;
    this._tellObjectives(answer.objectiveUpdates);
    const movedIds = getMovedIds(answer);
    const moved = items.filter(({ id }) => movedIds.some((movedId) => movedId === id));
    const leavers = moved.filter((item) => item.pile === CLUB);
    movement.itemIds = [...movement.itemIds, ...movedIds];
    movement.sourcePile = items[0]?.pile ?? ANY;

    this.removeItems(moved);
    for (const item of moved) {
      const copy = findCopy(item, copies);
      if (copy) this.takeOutOfClub(copy, item, movement);
      item.pile = movement.destinationPile;
      item.clearAuction();
      this._addItems([item]);
    }
    // Other items can have copies in the club now, or no longer; and a refusal says that the app knows old things.
    const hasClubChanged = movement.destinationPile === CLUB || leavers.length > 0;
    if (hasClubChanged || moved.length < items.length) repositories.Item.setDirty();
    this.tellSquads(leavers, moved, movement);
  }

  /** By where the items lie now; nothing when that can't be known. */
  private async findMoved(items: readonly QVItemEntity[], destinationPile: ItemPile): Promise<ItemMoves | undefined> {
    const found = await this._findItems(items.map(({ id }) => id));
    const itemData = found?.map(({ id, pile }) => ({ id: Number(id), success: pile === destinationPile }));
    return itemData && { itemData, objectiveUpdates: undefined };
  }

  /** Lets the club's copy make room for the item. */
  private takeOutOfClub(copy: QVItemEntity, item: QVItemEntity, movement: ItemMovement): void {
    copy.pile = CLUB; // there the app has it, though it may have left after a try whose answer got lost
    this.removeItems(copy);
    copy.pile = getPileForCopy(item);
    copy.duplicateId = Number(item.id);
    this._addItems([copy]);
    movement.clubDuplicates = [...movement.clubDuplicates, copy];
  }

  private tellSquads(
    leavers: readonly QVItemEntity[],
    moved: readonly QVItemEntity[],
    { clubDuplicates, destinationPile }: ItemMovement,
  ): void {
    const members = leavers.filter((item) => item.isPlayer() || item.isManager());
    const left = [...members, ...clubDuplicates.filter((copy) => copy.isManager())];
    if (left.length > 0) services.Squad.removeItemsFromSquads(left);
    const players = moved.filter((item) => destinationPile === CLUB && item.isPlayer());
    if (players.length > 0) void this.replaceItemInConceptSquads(players);
  }
}
