import { CosmeticType, ItemPile, ItemState, ItemType } from '../../../src/items/enums/itemEnums.ts';
import { isConsumable, type Definition } from '../football/definitions.ts';
import { discardPrice, priceLimits } from '../football/prices.ts';
import { groupsOf } from '../football/rarityGroups.ts';
import { DEFAULT_GOALKEEPER_STYLE, DEFAULT_STYLE } from '../football/styles.ts';
import { evolutionFields, type Evolved } from './evolvedItem.ts';

/** One copy of an item. */
export interface Item {
  readonly id: number;
  readonly definition: Definition;
  /** Where it lies; 0 while it belongs to a made-up club. */
  pile: number;
  state: ItemState;
  isUntradeable: boolean;
  isFavorite: boolean;
  /** Whole seconds since the epoch. */
  timestamp: number;
  owners: number;
  lastSalePrice: number;
  /** Matches left of a loan. */
  loan?: number;
  /** The league that a manager counts for, and the chemistry style of a player, when someone has changed them. */
  leagueId?: number;
  style?: number;
  injury?: { readonly type: string; readonly games: number };
  /** The kind of its shine, when it has one. */
  foil?: number;
  evolved?: Evolved;
}

export function makeItem(id: number, definition: Definition, timestamp: number, changes: Partial<Item> = {}): Item {
  return {
    id,
    definition,
    pile: ItemPile.ANY,
    state: ItemState.FREE,
    isFavorite: false,
    timestamp,
    owners: 1,
    lastSalePrice: 0,
    ...changes,
    isUntradeable: Boolean(changes.isUntradeable || changes.loan), // nobody sells what is only lent
  };
}

/** In coins. Nothing is paid for what is lent, nor for a consumable that can't be traded. */
export function discardValue({ definition, loan, isUntradeable }: Item): number {
  return loan || (isUntradeable && isConsumable(definition))
    ? 0
    : discardPrice(definition.rating, definition.rarity > 0);
}

/** A player's chemistry style. */
export function styleOf({ definition, style }: Item): number {
  return style ?? (definition.positions[0] === 'GK' ? DEFAULT_GOALKEEPER_STYLE : DEFAULT_STYLE);
}

function playerFields(item: Item): object {
  const { definition, injury } = item;
  const matches = item.id % 40;
  const goals = definition.positions[0] === 'ST' ? Math.round(matches * 0.6) : Math.round(matches * 0.1);
  return {
    roroDezov: styleOf(item),
    loyaltyBonus: item.owners === 1 ? 1 : 0,
    injuryType: injury?.type ?? 'none',
    injuryGames: injury?.games ?? 0,
    statsArray: [matches, goals, matches % 5, 0, 0],
    lifetimeStatsArray: [matches + 12, goals + 3, matches % 7, 0, goals],
  };
}

/** The item as the back end writes it. */
export function toItemData(item: Item): Record<string, unknown> {
  const { id, definition, isUntradeable, loan } = item;
  const { minPrice, maxPrice } = priceLimits(definition.price);
  return {
    id,
    resourceId: definition.id,
    itemType: definition.type,
    cardassetid: definition.cardAssetId,
    cardsubtypeid: definition.subtype,
    itemState: item.state,
    pile: item.pile,
    timestamp: item.timestamp,
    groups: groupsOf(definition.rarity),
    owners: item.owners,
    untradeable: isUntradeable,
    lastSalePrice: item.lastSalePrice,
    discardValue: discardValue(item),
    marketAverage: definition.price,
    marketDataMinPrice: minPrice,
    marketDataMaxPrice: maxPrice,
    favorite: item.isFavorite,
    rating: definition.rating,
    rareflag: definition.rarity,
    teamId: definition.teamId,
    leagueId: item.leagueId ?? definition.leagueId,
    nation: definition.nationId,
    ...definition.fields,
    ...(definition.type === ItemType.PLAYER && playerFields(item)),
    ...evolutionFields(item),
    ...(item.foil && { hyperCosmetics: { [CosmeticType.Foil]: item.foil } }),
    ...(loan && { loansInfo: { loanType: 'MATCH_LOAN', loanValue: loan }, contract: loan }),
  };
}
