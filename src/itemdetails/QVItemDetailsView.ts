import { isPhone } from '../core/appMain.ts';
import { textEnum } from '../core/base/enums.ts';
import { DOMKit } from '../core/utils/DOMKit.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { QVSquadEntity } from '../squads/data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../squads/data/records/QVSquadSlotEntity.ts';
import { announce } from '../ui/base/announce.ts';
import { el } from '../ui/base/el.ts';
import type { KXView } from '../ui/base/KXView.ts';
import { KXTargetActionView } from '../ui/base/KXTargetActionView.ts';
import { showLeaving } from '../ui/base/showLeaving.ts';
import { CarouselContainerView } from '../ui/controls/carousel/CarouselContainerView.ts';
import { CarouselPropertiesDTO } from '../ui/controls/carousel/CarouselPropertiesDTO.ts';
import { CardSlide } from './CardSlide.ts';
import './QVItemDetailsView.css';

const CURRENT = 'current';
/** How many cards show on either side of the current one. */
const getReach = (): number => (isPhone() ? 1 : 2);
/** Longer than a swipe takes to come to rest, in ms. Making a card in the middle of one would make it stutter. */
const SETTLING_TIME = 400;

/** Large cards to swipe through, and below them what can be done with the shown one. */
export class QVItemDetailsView extends KXTargetActionView {
  static readonly Event = textEnum({
    /** Comes with the `index` of the card that shows now. */
    INDEX_CHANGE: 'QVItemDetailsView.Event.INDEX_CHANGE',
  });

  private _carousel!: CarouselContainerView;
  private __cards!: HTMLElement;
  private __previous!: HTMLElement;
  private __next!: HTMLElement;
  private slides: readonly CardSlide[] = [];
  private enableSwiping = true;
  private panel: KXView | undefined;
  private settlingTimer = 0;

  protected override _generate(): HTMLElement {
    this._carousel = this._own(new CarouselContainerView());
    return el(
      'div.DetailView',
      (this.__cards = el(
        'div.detail-carousel',
        (this.__previous = el('button.alt.btn-flat.tapLeft', { type: 'button' })),
        this._carousel,
        (this.__next = el('button.alt.btn-flat.tapRight', { type: 'button' })),
      )),
    );
  }

  override init(): void {
    super.init();
    this._carousel.afterChange((index) => {
      this.showCurrent(index);
      this._triggerActions(QVItemDetailsView.Event.INDEX_CHANGE, { index });
      const slide = this.slides[index];
      if (slide && !slide.element.contains(document.activeElement)) announce(slide.describe());
    });
  }

  /** Shows the items with the one at the index in front. Squad slots that hold some of them add to their cards. */
  render(
    items: readonly QVItemEntity[],
    index: number,
    renderRestrictions = true,
    slots: readonly QVSquadSlotEntity[] = [],
  ): void {
    const contents = items.map((item) => ({
      item,
      slot: slots.find((slot) => slot.item === item),
      renderRestrictions,
    }));
    if (items.length === this.slides.length) {
      for (const [position, content] of contents.entries()) this.slides[position]!.setContent(content);
      this._carousel.goTo(index);
      this.showCurrent(index);
    } else {
      const getParts = () => new Map(this.slides.map((slide) => [slide.getItemId(), slide.element]));
      showLeaving(this.__cards, getParts, () => {
        this.resetItems();
        this.slides = contents.map((content) => new CardSlide(content));
        for (const { element } of this.slides) this._carousel.appendElem(element);
        this.setupCarousel(index);
        this.showCurrent(index);
      });
    }
    this.toggleCarouselDisplay(true);
  }

  updateSlide(index: number, item: QVItemEntity, renderRestrictions = true, slot?: QVSquadSlotEntity): void {
    this.slides[index]?.setContent({ item, slot, renderRestrictions });
  }

  /** Has the cards from the offset on tell what their players bring to a squad. Only the starting eleven bring anything. */
  setSlotChemistry(slots: readonly QVSquadSlotEntity[], offset = 0): void {
    for (const [position, slot] of slots.entries()) {
      if (slot.isValid() && slot.index < QVSquadEntity.FIELD_PLAYERS)
        this.slides[offset + position]?.setChemistry(slot);
    }
  }

  appendPanel(panel: KXView): void {
    this.panel?.removeFromSuperview();
    this.panel = panel;
    this.addSubview(panel);
    this.layoutSubviews();
  }

  /** Whoever works by keys goes on from the card that shows now, and screen readers say whose it is. */
  focusCard(): void {
    const card = this.__cards.querySelector<HTMLElement>(`.${CURRENT} > *`);
    if (!card) return;
    card.tabIndex = -1;
    card.focus({ preventScroll: true });
  }

  toggleCarouselDisplay(on: boolean): void {
    this.__cards.style.display = on ? '' : 'none';
  }

  /** A carousel that runs already stays as it is, but for its buttons. */
  toggleCarouselSwiping(on: boolean): void {
    this.enableSwiping = on;
    this.toggleClass('no-swiping', !on);
  }

  /** Out of the page a carousel loses its place: the next `render` makes it anew. */
  resetItems(): void {
    window.clearTimeout(this.settlingTimer);
    this._carousel.teardown();
    for (const slide of this.slides) slide.dealloc();
    this.slides = [];
  }

  override dealloc(): void {
    this.resetItems();
    super.dealloc();
  }

  /** A single card needs no carousel. */
  private setupCarousel(startIndex: number): void {
    if (this.slides.length < 2) return;
    const properties: Partial<CarouselPropertiesDTO> = {
      container: this._carousel.getRootElement(),
      startIndex,
      prevButton: this.__previous,
      nextButton: this.__next,
      touch: this.enableSwiping,
      mouseDrag: this.enableSwiping,
      slidesRespond: true,
    };
    this._carousel.setup(Object.assign(new CarouselPropertiesDTO(), properties));
  }

  private showCurrent(current: number): void {
    for (const [index, slide] of this.slides.entries()) slide.element.classList.toggle(CURRENT, index === current);
    this.makeCards(current, getReach());
    window.clearTimeout(this.settlingTimer);
    this.settlingTimer = window.setTimeout(() => this.tidyCards(current), SETTLING_TIME);
    this.toggleClass('has-prev', current > 0);
    this.toggleClass('has-next', current < this.slides.length - 1);
  }

  private makeCards(current: number, reach: number): void {
    for (const slide of this.slides.slice(Math.max(0, current - reach), current + reach + 1)) slide.setVisible(true);
  }

  /** Has the cards at hand that the next swipe brings, and no others. */
  private tidyCards(current: number): void {
    if (!DOMKit.isInDOM(this.getRootElement())) return;
    const reach = getReach() + 1;
    this.makeCards(current, reach);
    for (const [index, slide] of this.slides.entries()) {
      if (Math.abs(index - current) > reach) slide.setVisible(false);
    }
  }
}
