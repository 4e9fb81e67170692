import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVItemViewFactory } from '../../QVItemViewFactory.ts';
import type { QVItemView } from '../../QVItemView.ts';

/** The small cards of a list. Making one takes long, so that rows leave theirs to those that come after them. */
export class CardPool {
  private cards: QVItemView[] = [];

  take(item: QVItemEntity): QVItemView {
    const index = this.cards.findLastIndex((card) => card.canRender(item));
    const [known] = index < 0 ? [] : this.cards.splice(index, 1);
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
    for (const card of this.cards.splice(0)) card.dealloc();
  }
}
