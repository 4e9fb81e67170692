import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { el } from '../ui/base/el.ts';
import { KXView } from '../ui/base/KXView.ts';
import './ItemStackView.css';
import { QVItemViewFactory } from './QVItemViewFactory.ts';

const MOST = 3;

/** Small cards that lie on each other, the first on top; of many only the first few. */
export class ItemStackView extends KXView {
  constructor(items: readonly QVItemEntity[]) {
    super();
    for (const item of items.slice(0, MOST).toReversed()) {
      const card = this._own(QVItemViewFactory.createSmallItem(item));
      card.init();
      card.render(item);
      this.getRootElement().append(card.getRootElement());
    }
  }

  protected override _generate(): HTMLElement {
    return el('div.item-stack-view');
  }
}
