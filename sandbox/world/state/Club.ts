import { TradeAccessLevel } from '../../../src/backend/wire/personas.ts';
import { PlayerHealthStatId } from '../../../src/backend/wire/playStats.ts';
import { GameCurrency } from '../../../src/core/constants/GameCurrency.ts';
import { ItemPile } from '../../../src/items/enums/itemEnums.ts';
import type { Clock } from '../Clock.ts';
import { isConsumable } from '../football/definitions.ts';
import { eventTokens } from '../football/eventTokens.ts';
import { DailyCount, endOfDay } from './DailyCount.ts';
import { EvolutionBook } from './EvolutionBook.ts';
import type { Item } from './Item.ts';
import { SquadBook } from './SquadBook.ts';
import { StoreBook } from './StoreBook.ts';

export interface PlayStat {
  current: number;
  /** The sum of all finished weeks, and their number. */
  previous: number;
  total: number;
  /** -1 for none. */
  limit: number;
}

export interface DiscardedItem {
  readonly item: Item;
  /** Whole seconds since the epoch. */
  readonly date: number;
}

/** Players of whom some may be kept. */
export interface PlayerPicks {
  readonly available: number;
  readonly options: readonly Item[];
}

const WEEK = 604800;

function stat(current: number, previous: number, limit = -1): PlayStat {
  return { current, previous, total: 8, limit };
}

/** Of each the club takes one. A player may be there on loan beside the club's own. */
function kindOf({ definition, loan }: Item): string {
  return `${definition.id} ${loan ? 'lent' : 'owned'}`;
}

/** What one persona owns in this year's game. */
export class Club {
  /** Amounts by currency name. */
  readonly balances: Record<string, number> = {
    [GameCurrency.COINS]: 0,
    [GameCurrency.POINTS]: 0,
    [GameCurrency.DRAFT_TOKEN]: 0,
  };
  /** Whether the persona may use the transfer market. */
  tradeAccess: TradeAccessLevel = TradeAccessLevel.ALLOWED;
  /** Purchases of points in the mobile store that were credited. */
  readonly pointsOrders = new Set<string>();
  /** Points that were bought outside the app and not credited yet. */
  unclaimedPoints = 0;
  readonly store = new StoreBook();

  /** Everything that the persona owns, by id; an item's pile says where it lies. */
  readonly items = new Map<number, Item>();
  readonly squads = new SquadBook(this);
  readonly evolutions = new EvolutionBook(this);
  /** What dresses the stadium: item ids by their slots. */
  readonly stadium = new Map<number, number>();
  discarded: DiscardedItem[] = [];
  /** The sold players that it got back. */
  readonly restored: DailyCount;
  picks: PlayerPicks | undefined;
  /** The league that a new club has chosen, by the number of the choice. */
  chosenPack = 0;

  isPlayTracked = true;
  readonly playStats: Record<string, PlayStat> = {
    [PlayerHealthStatId.TIME_SPENT_SARV_APP]: stat(5400, 52200),
    [PlayerHealthStatId.TIME_SPENT_WEB_APP]: stat(1800, 21600),
    [PlayerHealthStatId.TIME_SPENT_CONSOLE]: stat(14400, 144000),
    [PlayerHealthStatId.PACKS_OPENED]: stat(6, 71, 40),
    [PlayerHealthStatId.POINTS_PURCHASED]: stat(0, 4600, 5000),
    [PlayerHealthStatId.MATCHES_PLAYED]: stat(9, 98),
  };
  private weekEnd = 0;
  private readonly eventTokens: DailyCount;

  constructor(
    readonly personaId: number,
    private readonly clock: Clock,
  ) {
    this.restored = new DailyCount(clock);
    this.eventTokens = new DailyCount(clock);
  }

  get coins(): number {
    return this.balances[GameCurrency.COINS]!;
  }

  set coins(amount: number) {
    this.balances[GameCurrency.COINS] = amount;
  }

  /** The packs that wait to be opened. */
  get recoveredPacks(): number {
    return this.store.packs.length;
  }

  currencies(): object[] {
    return Object.entries(this.balances).map(([name, funds]) => ({ name, funds }));
  }

  unopenedPacks(): object {
    return { preOrderPacks: 0, recoveredPacks: this.recoveredPacks };
  }

  /** What came in of the event tokens that are limited for each day. Nothing is sold for them. */
  eventTokenEarning(): object[] {
    return eventTokens
      .filter(({ mostPerDay }) => mostPerDay)
      .map(({ currency }) => ({
        eventTokenName: currency,
        periodEarned: this.eventTokens.today,
        periodEndTime: endOfDay(this.clock),
        totalEarned: this.balances[currency] ?? 0,
      }));
  }

  /** Takes as many event tokens as there is room for. */
  addEventTokens(currency: string, count: number): void {
    const { most = Infinity, mostPerDay } = eventTokens.find((token) => token.currency === currency) ?? {};
    const balance = this.balances[currency] ?? 0;
    const roomToday = mostPerDay ? mostPerDay - this.eventTokens.today : Infinity;
    const taken = Math.min(count, most - balance, roomToday);
    this.balances[currency] = balance + taken;
    if (mostPerDay) this.eventTokens.add(taken);
  }

  /** When the week of the figures ends. It stays until something is counted in a later one. */
  get playWeekEnd(): number {
    this.weekEnd ||= (Math.floor(this.clock.seconds() / WEEK) + 1) * WEEK;
    return this.weekEnd;
  }

  /** Adds to a figure of this week. */
  countPlay(id: string, amount: number): void {
    const weeks = Math.ceil((this.clock.seconds() + 1 - this.playWeekEnd) / WEEK);
    if (weeks > 0) {
      for (const figures of Object.values(this.playStats)) {
        figures.previous += figures.current;
        figures.current = 0;
        figures.total += weeks;
      }
      this.weekEnd += weeks * WEEK;
    }
    this.playStats[id]!.current += amount;
  }

  add(item: Item, pile: number): Item {
    item.pile = pile;
    this.items.set(item.id, item);
    return item;
  }

  /** Takes an item out of the club's hands, and out of its squads. */
  remove(item: Item): void {
    this.items.delete(item.id);
    this.squads.drop(item.id);
  }

  inPile(pile: number): Item[] {
    return [...this.items.values()].filter((item) => item.pile === pile);
  }

  /** The copy in the club that stands in an item's way there. */
  copyOf(item: Item): Item | undefined {
    if (isConsumable(item.definition)) return undefined;
    return this.inPile(ItemPile.CLUB).find((other) => other.id !== item.id && kindOf(other) === kindOf(item));
  }

  /** For a list of items, which of them the club already has. */
  duplicates(items: readonly Item[]): object[] {
    const owned = new Map(this.inPile(ItemPile.CLUB).map((item) => [kindOf(item), item]));
    return items.flatMap((item) => {
      const copy = owned.get(kindOf(item));
      if (!copy || copy.id === item.id || isConsumable(item.definition)) return [];
      return [{ itemId: item.id, duplicateItemId: copy.id, ...(copy.loan && { duplicateItemLoans: copy.loan }) }];
    });
  }
}
