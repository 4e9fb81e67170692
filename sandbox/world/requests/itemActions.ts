import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { GAME_NAME } from '../../../src/core/constants/appConstants.ts';
import { ItemCardAssetId, ItemPile, ItemType } from '../../../src/items/enums/itemEnums.ts';
import { Refusal } from '../Refusal.ts';
import type { Club, DiscardedItem } from '../state/Club.ts';
import { discardValue, toItemData, type Item } from '../state/Item.ts';
import type { World } from '../World.ts';

const piles: Record<string, number> = { club: ItemPile.CLUB, trade: ItemPile.TRANSFER, storage: ItemPile.STORAGE };

interface Move {
  readonly id: number;
  readonly pile: string;
  readonly swap?: number;
}

function itemOf(club: Club, id: string | number | undefined): Item {
  const item = club.items.get(Number(id));
  if (!item) throw new Refusal(BrixErrorCode.NO_CARD_EXISTS, 'There is no such item');
  return item;
}

/** What changes a club's items: moves, quick sales, consumables, favourites. */
export function itemActions(world: World): void {
  const { market } = world;

  const hasRoom = (club: Club, pile: number): boolean => {
    if (pile === ItemPile.TRANSFER) return club.inPile(pile).length < world.settings.get('transferListSize');
    return pile !== ItemPile.STORAGE || club.inPile(pile).length < world.settings.get('maximumStoragePileSize');
  };

  /** Whether the item has moved; a copy in the club changes places with it when the app says so. */
  const move = (club: Club, item: Item, pile: number, swap?: number): boolean => {
    if ((pile === ItemPile.TRANSFER && item.isUntradeable) || !hasRoom(club, pile)) return false;
    const copy = pile === ItemPile.CLUB ? club.copyOf(item) : undefined;
    if (copy && copy.id !== swap) return false;
    market.withdraw(item);
    if (copy) copy.pile = item.pile;
    if (item.pile === ItemPile.CLUB) club.squads.drop(item.id);
    item.pile = pile;
    item.timestamp = world.clock.seconds();
    return true;
  };

  const discard = (club: Club, sold: readonly Item[]): object => {
    for (const item of sold) {
      market.withdraw(item);
      club.coins += discardValue(item);
      club.remove(item);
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

  world.game('PUT', '/item', ({ club, body }) => ({
    itemData: (body as { itemData: Move[] }).itemData.map(({ id, pile, swap }) => {
      const item = club.items.get(id);
      return { id, pile, success: item !== undefined && move(club, item, piles[pile] ?? ItemPile.CLUB, swap) };
    }),
  }));

  world.game('PUT', '/item/resource', ({ club, body }) => ({
    itemData: (body as { itemData: Move[] }).itemData.map(({ id, pile }) => {
      const [item] = copiesOf(club, id);
      return { id, pile, success: item !== undefined && move(club, item, piles[pile] ?? ItemPile.CLUB) };
    }),
  }));

  world.game('DELETE', '/item/resource/{definitionId}', ({ club, path, query }) =>
    discard(club, copiesOf(club, path.definitionId).slice(0, Number(query.get('count') ?? 1))),
  );

  world.game('DELETE', '/item/{itemId}', ({ club, path, query }) => {
    const item = itemOf(club, path.itemId);
    const copy = club.items.get(Number(query.get('combineWith')));
    // A second loan of the same player makes the first one longer.
    if (copy?.loan && item.loan) copy.loan += item.loan;
    return discard(club, [item]);
  });

  world.inGameSession('POST', `/qv/delete/game/${GAME_NAME}/item`, ({ club, body }) => {
    const { itemId } = body as { itemId: number[] };
    return discard(
      club,
      itemId.flatMap((id) => club.items.get(id) ?? []),
    );
  });

  world.game('POST', '/favorites', ({ club, body }) => {
    const { itemIdsToTag, itemIdsToUntag } = body as Record<string, number[]>;
    for (const id of itemIdsToTag ?? []) itemOf(club, id).isFavorite = true;
    for (const id of itemIdsToUntag ?? []) itemOf(club, id).isFavorite = false;
    return undefined;
  });

  world.game('POST', '/item/resource/{definitionId}', ({ club, path, body }) => {
    const [consumable] = copiesOf(club, path.definitionId);
    if (!consumable) throw new Refusal(BrixErrorCode.NO_CARD_EXISTS, 'There is no such consumable');
    const targets = (body as { apply: { id: number }[] }).apply.map(({ id }) => itemOf(club, id));
    for (const target of targets) apply(consumable, target);
    club.remove(consumable);
    return { itemData: targets.map(toItemData) };
  });

  world.game('GET', '/discarded/players', ({ club, query }) => {
    const from = Date.parse(query.get('startDate')!) / 1000;
    const until = Date.parse(query.get('endDate')!) / 1000;
    const isInWindow = ({ date }: DiscardedItem) => date >= from && date < until;
    const size = world.settings.get('undoDiscardGDBRetrievalLimit') || 100;
    const offset = Number(query.get('continuation') ?? 0);
    const found = club.discarded.filter(isInWindow).slice(offset, offset + size);
    return {
      discardedPlayers: found.map(({ item, date }, index) => ({
        itemData: toItemData(item),
        discardedDate: date,
        key: String(offset + index + 1),
      })),
      timeLeft: 86400 - (world.clock.seconds() % 86400),
      restoresLeft: club.restoresLeft,
    };
  });

  world.game('POST', '/undiscard/item/{itemId}', ({ club, path }) => {
    const found = club.discarded.find(({ item }) => item.id === Number(path.itemId));
    if (!found) throw new Refusal(BrixErrorCode.NO_CARD_EXISTS, 'It was not discarded');
    const price = discardValue(found.item);
    if (club.restoresLeft === 0) throw new Refusal(BrixErrorCode.STATE_INVALID, 'No restores left');
    if (club.coins < price) throw new Refusal(BrixErrorCode.NOT_ENOUGH_CREDIT, 'Not enough coins');
    club.discarded = club.discarded.filter((one) => one !== found);
    club.restoresLeft -= 1;
    club.coins -= price;
    club.add(found.item, ItemPile.PURCHASED);
    return undefined;
  });
}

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
