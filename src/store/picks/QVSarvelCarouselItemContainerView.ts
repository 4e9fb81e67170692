import { isWeb } from '../../core/appMain.ts';
import { textEnum } from '../../core/base/enums.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { services } from '../../registries.ts';
import { announce } from '../../ui/base/announce.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVSarvelCarouselItemView } from './QVSarvelCarouselItemView.ts';
import './QVSarvelCarouselItemContainerView.css';

const Event = textEnum({
  /** Comes with the `index` of the card in front. */
  CAROUSEL_SCROLLED: 'QVSarvelCarouselItemContainerView.Event.CAROUSEL_SCROLLED',
});

/** A line down the middle of the strip: the card on it is the one in front. */
const MIDDLE = '0% -50% 0% -50%';
/** So long the strip has to stand still, in ms. */
const SCROLL_PAUSE = 100;

/** Large cards side by side, of which one stands in front. The user scrolls from one to the next. */
export class QVSarvelCarouselItemContainerView extends KXTargetActionView {
  static readonly Event = Event;

  private __previous!: HTMLElement;
  private __strip!: HTMLElement;
  private __next!: HTMLElement;
  private carouselItems: readonly QVSarvelCarouselItemView[] = [];
  private observer: IntersectionObserver | undefined;
  /** The last that was seen of each card since the strip moved. */
  private readonly sightings = new Map<Element, IntersectionObserverEntry>();
  private readonly onPause = ValueUtils.debounce(() => this.handleSightings(), isWeb() ? 0 : SCROLL_PAUSE);

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-sarvel-carousel-item-container-view',
      (this.__previous = el('button.tapLeft', { type: 'button' })),
      (this.__strip = el('div.item-container', { tabIndex: 0, role: 'group' })),
      (this.__next = el('button.tapRight', { type: 'button' })),
    );
  }

  override init(): void {
    super.init();
    this.__previous.ariaLabel = services.Localization.localize('label.prev');
    this.__next.ariaLabel = services.Localization.localize('label.next');
    this.setInteractionState(true);
    this.observer = new IntersectionObserver(
      (entries) => {
        for (const entry of entries) this.sightings.set(entry.target, entry);
        this.onPause();
      },
      { root: this.__strip, rootMargin: MIDDLE },
    );
  }

  setCarouselItems(cells: readonly QVSarvelCarouselItemView[]): void {
    this.clearItems();
    this.carouselItems = cells;
    for (const cell of cells) this.addSubview(cell, this.__strip);
    this.layoutSubviews();
    for (const cell of cells) this.observer?.observe(cell.getRootElement());
  }

  handleIntersectionEvent(entries: Iterable<Pick<IntersectionObserverEntry, 'isIntersecting' | 'target'>>): void {
    for (const { isIntersecting, target } of entries) {
      const index = Number.parseInt(target.getAttribute('data-index') ?? '', 10);
      if (!isIntersecting || Number.isNaN(index)) continue;
      this.updatePrevNextState(index);
      this._triggerActions(Event.CAROUSEL_SCROLLED, { index });
      this.sayCard(index);
    }
  }

  updatePrevNextState(index: number): void {
    this.__previous.classList.toggle('show', index > 0);
    this.__next.classList.toggle('show', index < this.carouselItems.length - 1);
  }

  /** The card in the middle right now; it is told of only once the strip stands still. */
  getIndexInFront(): number {
    const middleOf = (element: Element): number => {
      const { left, width } = element.getBoundingClientRect();
      return left + width / 2;
    };
    const middle = middleOf(this.__strip);
    const distances = this.carouselItems.map((cell) => Math.abs(middleOf(cell.getRootElement()) - middle));
    return distances.indexOf(Math.min(...distances));
  }

  setSelectedStateByIndex(index: number, on: boolean): void {
    this.carouselItems[index]?.setSelected(on);
  }

  setActiveIndexState(index: number): void {
    for (const [own, cell] of this.carouselItems.entries()) cell.setActive(own === index);
    const active = this.carouselItems[index];
    this.__strip.ariaLabelledByElements = active ? [active.getCard()] : [];
  }

  scrollToIndex(index: number): void {
    const cell = this.carouselItems[index]?.getRootElement();
    cell?.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'center' });
  }

  focusCarousel(): void {
    this.__strip.focus({ preventScroll: true });
  }

  override dealloc(): void {
    this.observer?.disconnect();
    this.onPause.cancel();
    this.clearItems();
    super.dealloc();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    const { target } = event;
    if (target === this.__previous) this.scrollBy(-1);
    if (target === this.__next) this.scrollBy(1);
    if (event.type === EventType.TOUCHEND) this.focusCarousel(); // keys and screen readers stay on the arrow
  }

  protected override _isButton(target: EventTarget | null): boolean {
    return target === this.__previous || target === this.__next;
  }

  /** Whoever comes by an arrow hears whose card it is. At the end the arrow goes, and the cards take the focus. */
  private sayCard(index: number): void {
    const { activeElement } = document;
    if (!this._isButton(activeElement)) return;
    if (activeElement?.classList.contains('show')) announce(this.carouselItems[index]?.describe() ?? '');
    else this.focusCarousel();
  }

  /** Goes on by so many cards. */
  private scrollBy(count: number): void {
    const distance = count * (this.carouselItems[0]?.getRootElement().offsetWidth ?? 0);
    const left = services.Localization.locale.isRTL() ? -distance : distance;
    this.__strip.scrollBy({ left, behavior: 'smooth' });
  }

  private handleSightings(): void {
    const entries = [...this.sightings.values()];
    this.sightings.clear();
    this.handleIntersectionEvent(entries);
  }

  private clearItems(): void {
    for (const cell of this.carouselItems) {
      this.observer?.unobserve(cell.getRootElement());
      cell.dealloc();
    }
    this.carouselItems = [];
    this.sightings.clear();
  }
}
