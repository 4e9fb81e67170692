import { getDefaultDispatcher } from '../../../core/appMain.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVItemViewFactory } from '../../QVItemViewFactory.ts';
import type { QVItemView } from '../../QVItemView.ts';

/** How many cards wait for the next list: those of two screens. */
const CAPACITY = 20;

/** The cards that lists have left behind, by the dispatcher from which they hear what cards show. */
const leftCards = new WeakMap<object, QVItemView[]>();

function getLeftCards(): QVItemView[] {
  const dispatcher = getDefaultDispatcher();
  const cards = leftCards.get(dispatcher) ?? [];
  leftCards.set(dispatcher, cards);
  return cards;
}

/** They show the persona's players. */
export function dropLeftCards(): void {
  for (const card of getLeftCards().splice(0)) card.dealloc();
}

function takeFrom(cards: QVItemView[], item: QVItemEntity): QVItemView | undefined {
  const index = cards.findLastIndex((card) => card.canRender(item));
  return index < 0 ? undefined : cards.splice(index, 1)[0];
}

/**
 * The small cards of a list. Making one takes long, and so does throwing it away: rows leave theirs to those that come after
 * them, and a list to the next one.
 */
export class CardPool {
  private readonly cards: QVItemView[] = [];

  take(item: QVItemEntity): QVItemView {
    const known = takeFrom(this.cards, item) ?? takeFrom(getLeftCards(), item);
    if (known) return known;
    const card = QVItemViewFactory.createSmallItem(item);
    card.init();
    return card;
  }

  give(card: QVItemView): void {
    card.getRootElement().remove();
    this.cards.push(card);
  }

  dealloc(): void {
    const left = getLeftCards();
    left.push(...this.cards.splice(0));
    for (const card of left.splice(CAPACITY)) card.dealloc();
  }
}
