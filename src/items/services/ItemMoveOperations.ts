import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type ItemMovement } from '../../core/base/AppNotification.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { repositories, services, utils } from '../../registries.ts';
import { ItemPile } from '../enums/itemEnums.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import type { Announcement, ItemResult } from './ItemOperationLine.ts';
import { ItemOperations, type ItemArgument } from './ItemOperations.ts';

const { CLUB, STORAGE, TRANSFER } = ItemPile;

/** For items on their way into the club, the copies there that make room for them. */
type Swaps = ReadonlyMap<QVItemEntity, QVItemEntity>;

type Movement = { -readonly [Field in keyof ItemMovement]: ItemMovement[Field] };

function canGoTo(pile: ItemPile, item: QVItemEntity): boolean {
  if (pile === STORAGE) return item.isStorable();
  return pile !== TRANSFER || item.tradable;
}

function isSameKind(item: QVItemEntity, other: QVItemEntity): boolean {
  return !item.isConsumable() && item.definitionId === other.definitionId;
}

/** The club holds one of each kind, so of several copies the first goes there. */
function dropFurtherCopies(items: readonly QVItemEntity[]): QVItemEntity[] {
  return items.filter((item, index) => !items.slice(0, index).some((other) => isSameKind(item, other)));
}

function isUnavailable(copy: QVItemEntity): boolean {
  return copy.isInjured() || copy.isSuspended();
}

/** Only a new item may take the place of a copy that can't be traded. */
function canSwap(item: QVItemEntity, copy: QVItemEntity, tradableSwapOnly: boolean): boolean {
  if (isUnavailable(copy)) return false;
  return copy.tradable || (item.pile === ItemPile.PURCHASED && (item.tradable || !tradableSwapOnly));
}

/** Moves items between the club, the transfer list and the storage. */
export abstract class ItemMoveOperations extends ItemOperations {
  /**
   * Items that can't go there stay. In the club an item takes the place of its copy, which comes to where the item was;
   * with `tradableSwapOnly` one of the two has to be tradable.
   */
  move(items: ItemArgument, destinationPile: ItemPile, tradableSwapOnly = false): ItemResult<ItemMovement> {
    const list = ValueUtils.valToArray(items);
    return this._run(`move ${destinationPile} ${tradableSwapOnly}`, list, (result) =>
      this._move(result, list, destinationPile, tradableSwapOnly),
    );
  }

  /** Gives players who have come into the club the places that squads to plan with keep for them. */
  replaceItemInConceptSquads(players: ItemArgument): void {
    void this.fillConceptSquads(ValueUtils.valToArray(players));
  }

  protected async _move(
    result: QVServiceResponseDTO<ItemMovement>,
    items: readonly QVItemEntity[],
    destinationPile: ItemPile,
    tradableSwapOnly = false,
  ): Promise<Announcement | void> {
    const movement: Movement = {
      itemIds: [],
      clubDuplicates: [],
      sourcePile: ItemPile.ANY,
      destinationPile,
      untradeableSwap: false,
    };
    result.data = movement;
    if (items.length === 0) {
      result.success = true;
      return undefined;
    }
    if (repositories.Item.isPileFull(destinationPile)) return this.showFullPile(destinationPile);

    let movable = items.filter((item) => canGoTo(destinationPile, item));
    let swaps: Swaps = new Map();
    if (destinationPile === CLUB) {
      movable = dropFurtherCopies(movable);
      swaps = await this.findSwaps(movable, tradableSwapOnly, result);
      movable = movable.filter((item) => !item.isDuplicate() || swaps.has(item));
    }
    await this.moveStacks(
      movable.filter((item) => item.isClubConsumable()),
      movement,
      result,
    );
    await this.moveSingles(
      movable.filter((item) => !item.isClubConsumable()),
      swaps,
      movement,
      result,
    );
    if (destinationPile === CLUB) this.noteCopies(items, movement);
    result.success = movement.itemIds.length > 0;
    return result.success ? () => getDefaultDispatcher().notify(AppNotification.ITEM_MOVE, this, movement) : undefined;
  }

  private async showFullPile(pile: ItemPile): Promise<void> {
    const { PopupManager } = utils;
    const { TRANSFER_LIST_FULL, DESTINATION_FULL } = PopupManager.Alerts;
    const closed = new KXObservable<[answer: undefined]>();
    PopupManager.showAlert(pile === TRANSFER ? TRANSFER_LIST_FULL : DESTINATION_FULL, () => closed.notify(undefined));
    await this._answerOf(closed);
  }

  /** Asks how the club's copies are. Tells the user why, when not one of them may leave. */
  private async findSwaps(
    items: readonly QVItemEntity[],
    tradableSwapOnly: boolean,
    result: QVServiceResponseDTO<ItemMovement>,
  ): Promise<Swaps> {
    const duplicates = items.filter((item) => item.isDuplicate());
    const swaps = new Map<QVItemEntity, QVItemEntity>();
    if (duplicates.length === 0) return swaps;

    const answer = await this._ask(this.itemDao.getItemDataById(duplicates.map(({ duplicateId }) => duplicateId)), result);
    if (!answer) {
      this._showFailure('popup.error.activesquad.SwapPlayerFailed');
      return swaps;
    }
    let refused: QVItemEntity | undefined;
    for (const item of duplicates) {
      const copy = answer.items.find(({ id }) => id === item.duplicateId);
      if (copy && canSwap(item, copy, tradableSwapOnly)) swaps.set(item, copy);
      else refused = copy ?? refused;
    }
    ...
    return swaps;
  }
}
