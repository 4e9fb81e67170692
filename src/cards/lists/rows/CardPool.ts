import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVItemViewFactory } from '../../QVItemViewFactory.ts';
import type { QVItemView } from '../../QVItemView.ts';
import { getLeftCards } from './leftCards.ts';

/** How many cards wait for the next list: those of two screens. */
const CAPACITY = 20;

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
