import '../../itemdetails/QVItemDetailsView.css';
import './CardCarouselView.css';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { announce } from '../../ui/base/announce.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { CarouselContainerView } from '../../ui/controls/carousel/CarouselContainerView.ts';
import { CarouselPropertiesDTO } from '../../ui/controls/carousel/CarouselPropertiesDTO.ts';

/** A few large cards to swipe through. It tells the `index` of the one in front with `EventType.CHANGE`. */
export class CardCarouselView extends KXTargetActionView {
  private _carousel!: CarouselContainerView;
  private __previous!: HTMLElement;
  private __next!: HTMLElement;
  private cards: readonly KXView[] = [];

  protected override _generate(): HTMLElement {
    this._carousel = this._own(new CarouselContainerView());
    return el(
      'div.detail-carousel.item-carousel',
      (this.__previous = el('button.alt.btn-flat.tapLeft', { type: 'button' })),
      this._carousel,
      (this.__next = el('button.alt.btn-flat.tapRight', { type: 'button' })),
    );
  }

  override init(): void {
    super.init();
    this._carousel.afterChange((index) => {
      this.markCurrent(index);
      this.announceCard(index);
      this._triggerActions(EventType.CHANGE, { index });
    });
  }

  /** The cards are the carousel's from now on. Below each stand the lines of its caption. */
  render(cards: readonly KXView[], startIndex: number, captions: readonly (readonly string[])[] = []): void {
    this.reset();
    this.cards = cards;
    for (const [index, card] of cards.entries()) {
      const lines = captions[index]?.map((line) => el('p.detail-card--caption', line)) ?? [];
      this._carousel.appendElem(el('div.detail-card', card, ...lines));
    }
    const properties: Partial<CarouselPropertiesDTO> = {
      container: this._carousel.getRootElement(),
      nav: cards.length > 1,
      startIndex,
      prevButton: this.__previous,
      nextButton: this.__next,
      slidesRespond: true,
    };
    this._carousel.setup(Object.assign(new CarouselPropertiesDTO(), properties));
    this.markCurrent(startIndex);
  }

  /** To be called when it leaves the page, where it would lose its place. */
  reset(): void {
    this._carousel.teardown();
    for (const card of this.cards) card.dealloc();
    this.cards = [];
  }

  override dealloc(): void {
    this.reset();
    super.dealloc();
  }

  /** Whoever comes by the arrows or the dots hears what has come to the front: its caption, or else the card. */
  private announceCard(index: number): void {
    const card = this.cards[index]?.getRootElement();
    const slide = card?.parentElement;
    if (!card || !slide || slide.contains(document.activeElement)) return;
    announce(slide.querySelector('.detail-card--caption')?.textContent ?? card.ariaLabel ?? '');
  }

  private markCurrent(current: number): void {
    for (const [index, card] of this.cards.entries()) {
      card.getRootElement().parentElement?.classList.toggle('current', index === current);
    }
    DOMKit.toggleDisroroDezov(this.__previous, current > 0);
    DOMKit.toggleDisroroDezov(this.__next, current < this.cards.length - 1);
  }
}
