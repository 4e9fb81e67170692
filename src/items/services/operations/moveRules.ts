import { ItemPile } from '../../enums/itemEnums.ts';
import type { QVItemEntity } from '../../records/QVItemEntity.ts';

// Which items can go where. The club takes one of each kind, but for consumables: another copy gets in only in exchange
// for the one that is there.

const { CLUB, INBOX, PURCHASED, STORAGE, TRANSFER } = ItemPile;

/** A player may be in the club on loan beside the club's own. */
function isSameKind(item: QVItemEntity, other: QVItemEntity): boolean {
  return (
    item !== other &&
    !item.isConsumable() &&
    item.definitionId === other.definitionId &&
    item.limitedUseType === other.limitedUseType
  );
}

function canGoTo(pile: ItemPile, item: QVItemEntity): boolean {
  if (pile === STORAGE) return item.isStorable();
  return pile !== TRANSFER || item.tradable;
}

/** The items that can go there; of several copies on their way to the club the first. */
export function selectMovable(items: readonly QVItemEntity[], pile: ItemPile): QVItemEntity[] {
  const movable = items.filter((item) => canGoTo(pile, item));
  if (pile !== CLUB) return movable;
  return movable.filter((item, index) => !movable.slice(0, index).some((other) => isSameKind(item, other)));
}

export function findCopy({ duplicateId }: QVItemEntity, copies: readonly QVItemEntity[]): QVItemEntity | undefined {
  return copies.find(({ id }) => id === duplicateId);
}

/** Where the copy goes that makes room in the club: to where the item was. The watch list, where it was won, only takes auctions. */
export function getPileForCopy({ pile }: QVItemEntity): ItemPile {
  return pile === INBOX ? PURCHASED : pile;
}

/** Whether the club's copy has a match to play or to sit out. */
export function isUnavailable(copy: QVItemEntity): boolean {
  return copy.isInjured() || copy.isSuspended();
}

/** A copy that can't be traded makes room only for a new item; with `tradableSwapOnly`, only for one that can. */
export function canSwap(item: QVItemEntity, copy: QVItemEntity | undefined, tradableSwapOnly: boolean): boolean {
  if (!copy || isUnavailable(copy)) return false;
  return copy.tradable || (item.pile === PURCHASED && (item.tradable || !tradableSwapOnly));
}

/** The copies that stayed behind are copies of what is in the club now. */
export function linkFurtherCopies(items: readonly QVItemEntity[], moved: readonly QVItemEntity[]): void {
  for (const item of items) {
    const copy = moved.find((other) => other.pile === CLUB && isSameKind(item, other));
    if (copy) item.duplicateId = Number(copy.id);
  }
}
