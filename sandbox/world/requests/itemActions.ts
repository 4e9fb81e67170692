/*
 * Carries out the requests that change a club's items: moves between piles, quick sales,
 * consumables, favourites and the return of sold players. Moves share one function that makes all
 * its checks before its first change, and quick sales share another that refuses the whole list if
 * one item is in use. Sold players go to the club's discarded list, which the last two requests
 * page through and restore from. Pile sizes come from the settings and are read at each use.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { AuctionTradeStateEnum } from '../../../src/backend/wire/market.ts';
import { GAME_NAME, MAX_NEW_ITEMS } from '../../../src/core/constants/appConstants.ts';
import { ItemCardAssetId, ItemPile, ItemState, ItemType } from '../../../src/items/enums/itemEnums.ts';
import { isConsumable } from '../football/definitions.ts';
import { Refusal } from '../Refusal.ts';
import type { Club, DiscardedItem } from '../state/Club.ts';
import { endOfDay } from '../state/DailyCount.ts';
import { isEvolving } from '../state/evolvedItem.ts';
import { discardValue, toItemData, type Item } from '../state/Item.ts';
import type { World } from '../World.ts';

/**
 * The pile names that requests use; the move requests treat any other name as the club.
 */
const piles: Record<string, number> = { club: ItemPile.CLUB, trade: ItemPile.TRANSFER, storage: ItemPile.STORAGE };

/** The most items that a list of them can name for a quick sale. */
const MOST_DISCARDS = 35;
/** So many players a club can get back each day. */
const RESTORES = 5;

interface Move {
  readonly id: number;
  readonly pile: string;
  readonly swap?: number;
  readonly tradeId?: string;
}

/**
 * For requests that can't go on without the item. An id that is missing or not a number finds
 * nothing and is refused in the same way.
 */
function itemOf(club: Club, id: string | number | undefined): Item {
  const item = club.items.get(Number(id));
  if (!item) throw new Refusal(BrixErrorCode.NO_CARD_EXISTS, 'There is no such item');
  return item;
}

/** Names a discarded item, and the place in the list after which the next page goes on. */
function keyOf({ item, date }: DiscardedItem): string {
  // An item 42 sold at second 1800000000 gives "1800000000-42". The listing splits this at the
  // dash to find where to go on.
  return `${date}-${item.id}`;
}

/** The latest first. */
function inOrder(one: DiscardedItem, other: DiscardedItem): number {
  // Items sold together share a second, so the id settles the order. The paging test in the
  // listing must follow the same order, or pages would skip or repeat items.
  return other.date - one.date || other.item.id - one.item.id;
}

/** What changes a club's items: moves, quick sales, consumables, favourites. */
export function itemActions(world: World): void {
  const { market } = world;

  // Piles without a limit, such as the club, give Infinity and so have room for any number.
  const sizeOf = (pile: number): number => {
    if (pile === ItemPile.PURCHASED) return MAX_NEW_ITEMS;
    if (pile === ItemPile.TRANSFER) return world.settings.get('transferListSize');
    return pile === ItemPile.STORAGE ? world.settings.get('maximumStoragePileSize') : Infinity;
  };

  // Asks for room for one more item, so a list of moves has to ask again before each of them.
  const hasRoom = (club: Club, pile: number): boolean => club.inPile(pile).length < sizeOf(pile);

  /** What is on offer stays on the transfer list, and what the club uses in the club. */
  const isBound = (item: Item): boolean =>
    item.state !== ItemState.FREE || isEvolving(item) || market.auctionOf(item)?.state === AuctionTradeStateEnum.ACTIVE;

  /** Whether the item has moved; a copy in the club changes places with it when the app says so. */
  const move = (club: Club, item: Item, pile: number, { swap, tradeId }: Partial<Move> = {}): boolean => {
    // Every refusal comes before the first change, so an answer of false leaves the club as it
    // was. An item on the watch list also needs the right tradeId: a missing one becomes NaN,
    // which equals no auction's number.
    if ((pile === ItemPile.TRANSFER && item.isUntradeable) || !hasRoom(club, pile) || isBound(item)) return false;
    // What was won waits on the watch list under the number of its auction.
    if (item.pile === ItemPile.INBOX && market.auctionOf(item)?.id !== Number(tradeId)) return false;
    // Only a move into the club can meet a copy, as the club holds one of a kind side by side with
    // none.
    const copy = pile === ItemPile.CLUB ? club.copyOf(item) : undefined;
    // The copy can't give way if it is bound itself, or if it is untradeable and would land on the
    // transfer list.
    const isFixed = copy && (isBound(copy) || (copy.isUntradeable && item.pile === ItemPile.TRANSFER));
    // The watch list holds nothing but auctions.
    const isWon = item.pile === ItemPile.INBOX;
    // The app must name the copy in swap, or the move is refused. The copy normally takes the
    // place that the item leaves, so no room is needed; only for a won item does it go to the
    // purchased items, where there must be some.
    if (copy && (copy.id !== swap || isFixed || (isWon && !hasRoom(club, ItemPile.PURCHASED)))) return false;
    market.withdraw(item);
    if (copy) {
      // Has to read the item's old pile before it is overwritten below.
      copy.pile = isWon ? ItemPile.PURCHASED : item.pile;
      club.squads.drop(copy.id, item.id);
    }
    // An item that leaves the club can't stay in its squads.
    if (item.pile === ItemPile.CLUB) club.squads.drop(item.id);
    item.pile = pile;
    // The time of the move becomes the item's date, by which the club search sorts when asked for
    // the acquired date.
    item.timestamp = world.clock.seconds();
    return true;
  };

  const discard = (club: Club, sold: readonly Item[]): object => {
    // The whole list is tested before anything is sold, so a sale happens completely or not at
    // all.
    if (sold.some(isBound)) throw new Refusal(BrixErrorCode.STATE_INVALID, 'Some of it is in use');
    for (const item of sold) {
      market.withdraw(item);
      club.coins += discardValue(item);
      club.remove(item);
      // Only players are kept for a later return; other items are gone for good.
      if (item.definition.type === ItemType.PLAYER) club.discarded.unshift({ item, date: world.clock.seconds() });
    }
    return { totalCredits: club.coins, items: sold.map(({ id }) => ({ id })) };
  };

  /** The club's copies of a kind, those that can't be sold last. */
  const copiesOf = (club: Club, definitionId: string | number | undefined): Item[] =>
    club
      .inPile(ItemPile.CLUB)
      .filter(({ definition }) => definition.id === Number(definitionId))
      .toSorted((one, other) => Number(one.isUntradeable) - Number(other.isUntradeable));

  // Each move is answered on its own, and a refused one doesn't stop the rest. They run in the
  // order given, so an earlier move can take the last free place from a later one.
  world.game('PUT', '/item', ({ club, body }) => ({
    itemData: (body as { itemData: Move[] }).itemData.map((change) => {
      const { id, pile } = change;
      const item = club.items.get(id);
      // An unknown item gives success: false here and no refusal of the whole request.
      return { id, pile, success: item !== undefined && move(club, item, piles[pile] ?? ItemPile.CLUB, change) };
    }),
  }));

  world.game('PUT', '/item/resource', ({ club, body }) => ({
    itemData: (body as { itemData: Move[] }).itemData.map(({ id, pile }) => {
      // The id in this request names a kind and not a copy. A copy that can be sold is taken
      // first, and the answer carries that copy's own id, or the given one when there is none.
      const [item] = copiesOf(club, id);
      const hasMoved = item !== undefined && move(club, item, piles[pile] ?? ItemPile.CLUB);
      return { id: item?.id ?? id, pile, success: hasMoved };
    }),
  }));

  // Sells one copy unless a count is given, and all of them if the count is higher than their
  // number. Copies that can be sold go first.
  world.game('DELETE', '/item/resource/{definitionId}', ({ club, path, query }) =>
    discard(club, copiesOf(club, path.definitionId).slice(0, Number(query.get('count') ?? 1))),
  );

  world.game('DELETE', '/item/{itemId}', ({ club, path, query }) => {
    const item = itemOf(club, path.itemId);
    const copy = club.items.get(Number(query.get('combineWith')));
    // A second loan of the same player makes the first one longer.
    if (copy?.loan && item.loan) {
      // Loans of 5 and 7 leave 12 on the copy that stays. The other one is removed without coins
      // and doesn't enter the discarded list.
      copy.loan += item.loan;
      club.remove(item);
      return { totalCredits: club.coins, items: [{ id: item.id }] };
    }
    return discard(club, [item]);
  });

  world.inGameSession('POST', `/qv/delete/game/${GAME_NAME}/item`, ({ club, body }) => {
    const { itemId } = body as { itemId: number[] };
    // A list of 35 passes and one of 36 is refused as a whole.
    if (itemId.length > MOST_DISCARDS) throw new Refusal(BrixErrorCode.QV_BAD_REQUEST, 'Too many at once');
    // Ids that the club doesn't have are left out silently, and the answer names only what was
    // sold.
    return discard(
      club,
      itemId.flatMap((id) => club.items.get(id) ?? []),
    );
  });

  world.game('POST', '/favorites', ({ club, body }) => {
    world.settings.demand('enableFavoritePlayers');
    const { itemIdsToTag, itemIdsToUntag } = body as Record<string, number[]>;
    // Either list may be missing. An unknown id stops the request, but the marks set before it
    // stay.
    for (const id of itemIdsToTag ?? []) itemOf(club, id).isFavorite = true;
    for (const id of itemIdsToUntag ?? []) itemOf(club, id).isFavorite = false;
    return undefined;
  });

  world.game('POST', '/item/resource/{definitionId}', ({ club, path, body }) => {
    const [consumable] = copiesOf(club, path.definitionId);
    if (!consumable || !isConsumable(consumable.definition)) {
      throw new Refusal(BrixErrorCode.NO_CARD_EXISTS, 'There is no such consumable');
    }
    // All targets are looked up before the first one is changed, so an unknown id costs neither a
    // change nor the consumable.
    const targets = (body as { apply: { id: number }[] }).apply.map(({ id }) => itemOf(club, id));
    for (const target of targets) apply(consumable, target);
    // Comes after the targets: a consumable that doesn't go with them throws before this line and
    // stays in the club.
    club.remove(consumable);
    return { itemData: targets.map(toItemData) };
  });

  world.game('GET', '/discarded/players', ({ club, query }) => {
    world.settings.demand('enableUndoDiscardFlow');
    // The clock and the discarded list count in seconds, Date.parse in milliseconds.
    const from = Date.parse(query.get('startDate')!) / 1000;
    const until = Date.parse(query.get('endDate')!) / 1000;
    const isInWindow = ({ date }: DiscardedItem) => date >= from && date <= until;
    // A limit of 0 in the settings also means 100.
    const size = world.settings.get('undoDiscardGDBRetrievalLimit') || 100;
    // The continuation is the key of the last item on the page before. Without one the date is
    // Infinity, so every sale counts as later in the list. After "1800000000-42" the list goes on
    // with lower ids of that second, then with earlier seconds.
    const [date, id] = (query.get('continuation') ?? 'Infinity-0').split('-').map(Number);
    const isLater = (one: DiscardedItem) => one.date < date! || (one.date === date && one.item.id < id!);
    const found = club.discarded.filter((one) => isInWindow(one) && isLater(one)).toSorted(inOrder);
    // discardedDate goes back to milliseconds, while timeLeft is the number of seconds until the
    // end of the day.
    return {
      discardedPlayers: found.slice(0, size).map((one) => ({
        itemData: toItemData(one.item),
        discardedDate: one.date * 1000,
        key: keyOf(one),
      })),
      timeLeft: endOfDay(world.clock) - world.clock.seconds(),
      restoresLeft: RESTORES - club.restored.today,
    };
  });

  world.game('POST', '/undiscard/item/{itemId}', ({ club, path, query }) => {
    world.settings.demand('enableUndoDiscardFlow');
    const found = club.discarded.find((one) => one.item.id === Number(path.itemId) && keyOf(one) === query.get('key'));
    if (!found) throw new Refusal(BrixErrorCode.NO_CARD_EXISTS, 'It was not discarded');
    if (!hasRoom(club, ItemPile.PURCHASED))
      throw new Refusal(BrixErrorCode.DESTINATION_FULL, 'There is no room for it');
    // Uses the same function that set the payment for the sale, so an unchanged item costs what it
    // brought in.
    const price = discardValue(found.item);
    if (club.restored.today >= RESTORES) throw new Refusal(BrixErrorCode.STATE_INVALID, 'No restores left');
    if (club.coins < price) throw new Refusal(BrixErrorCode.NOT_ENOUGH_CREDIT, 'Not enough coins');
    // All refusals are behind this line. Taking the entry out of the list keeps the same sale from
    // being undone twice.
    club.discarded = club.discarded.filter((one) => one !== found);
    club.restored.add(1);
    club.coins -= price;
    // The player returns to the purchased items, whatever pile it was sold from, and its place in
    // a squad is not filled again.
    club.add(found.item, ItemPile.PURCHASED);
    return undefined;
  });
}

/**
 * Changes the target in place, with the card's asset id choosing what happens. An unknown one
 * throws and leaves the target untouched.
 */
function apply({ definition }: Item, target: Item): void {
  switch (definition.cardAssetId) {
    case ItemCardAssetId.HEALING:
      target.injury = undefined;
      break;
    case ItemCardAssetId.RORODEZOV_PLAYER:
    case ItemCardAssetId.RORODEZOV_GK:
      target.style = definition.subtype;
      break;
    case ItemCardAssetId.MANAGER_LEAGUE:
      target.leagueId = Number(definition.fields.amount);
      break;
    default:
      throw new Refusal(BrixErrorCode.UNABLE_TO_APPLY, 'It does not go with this item');
  }
}
