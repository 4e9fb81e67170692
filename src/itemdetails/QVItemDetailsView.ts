import { QVItemViewFactory } from '../cards/QVItemViewFactory.ts';
import type { QVItemView } from '../cards/QVItemView.ts';
import { textEnum } from '../core/base/enums.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { el } from '../ui/base/el.ts';
import type { KXView } from '../ui/base/KXView.ts';
import { KXTargetActionView } from '../ui/base/KXTargetActionView.ts';
import { CarouselContainerView } from '../ui/controls/carousel/CarouselContainerView.ts';
import { CarouselPropertiesDTO } from '../ui/controls/carousel/CarouselPropertiesDTO.ts';
import './QVItemDetailsView.css';

/** Large cards to swipe through, and below them what can be done with the shown one. */
export class QVItemDetailsView extends KXTargetActionView {
  static readonly Event = textEnum({
    /** Comes with the `index` of the card that shows now. */
    INDEX_CHANGE: 'QVItemDetailsView.Event.INDEX_CHANGE',
  });

  private _carousel!: CarouselContainerView;
  private __previous!: HTMLElement;
  private __next!: HTMLElement;
  private cards: QVItemView[] = [];
  private panel: KXView | undefined;

  protected override _generate(): HTMLElement {
    this._carousel = this._own(new CarouselContainerView());
    return el(
      'div.DetailView',
      el(
        'div.detail-carousel',
        (this.__previous = el('a.alt.btn-flat.tapLeft')),
        this._carousel,
        (this.__next = el('a.alt.btn-flat.tapRight')),
      ),
    );
  }

  override init(): void {
    super.init();
    this._carousel.afterChange((index) => {
      this.showWays(index);
      this._triggerActions(QVItemDetailsView.Event.INDEX_CHANGE, { index });
    });
  }

  /** Shows the items with the one at the index in front. As many items as before count as the same. */
  render(items: readonly QVItemEntity[], index: number): void {
    if (items.length !== this.cards.length) this.populate(items, index);
    else this._carousel.goTo(index);
    this.showWays(index);
  }

  appendPanel(panel: KXView): void {
    this.panel?.removeFromSuperview();
    this.panel = panel;
    this.addSubview(panel);
    this.layoutSubviews();
  }

  /** Out of the page a carousel loses its place: the next `render` makes it anew. */
  resetItems(): void {
    this._carousel.teardown();
    for (const card of this.cards.splice(0)) card.dealloc();
  }

  override dealloc(): void {
    this.resetItems();
    super.dealloc();
  }

  /** A single card needs no carousel. */
  private populate(items: readonly QVItemEntity[], startIndex: number): void {
    this.resetItems();
    this.cards = items.map((item) => {
      const card = QVItemViewFactory.createLargeItem(item);
      card.init();
      card.render(item);
      this._carousel.appendElem(card.getRootElement());
      return card;
    });
    if (items.length < 2) return;
    const container = this._carousel.getRootElement();
    const buttons = { prevButton: this.__previous, nextButton: this.__next };
    this._carousel.setup(Object.assign(new CarouselPropertiesDTO(), { container, startIndex, ...buttons }));
  }

  private showWays(index: number): void {
    this.toggleClass('has-prev', index > 0);
    this.toggleClass('has-next', index < this.cards.length - 1);
  }
}
