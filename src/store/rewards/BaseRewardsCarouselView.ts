/*
 * Base for carousels of rewards: it owns the slide container and two arrow buttons, and keeps the
 * arrows in step with the current slide. The order of calls matters: setNumVisibleItems, then
 * preSetup with the number of rewards, then the subclass appends its slides, then
 * instantiateCarousel. After a move, afterChange sets the arrows anew and then calls the callback,
 * if one is set.
 */
import { UIState } from '../../core/constants/interfaceEnums.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { CarouselContainerView } from '../../ui/controls/carousel/CarouselContainerView.ts';
import { CarouselPropertiesDTO } from '../../ui/controls/carousel/CarouselPropertiesDTO.ts';
import './rewardsCarousel.css';

/** In milliseconds. */
const MOVE_TIME = 600;

function toggleArrow(arrow: HTMLElement, on: boolean): void {
  // An empty string removes the inline value, so the style sheet decides again how a visible arrow
  // is laid out.
  arrow.style.display = on ? '' : 'none';
  arrow.style.opacity = on ? '1' : '0';
  arrow.classList.toggle(UIState.DISABLED, !on);
}

/** Rewards to swipe through, with an arrow on each side that has more. */
export abstract class BaseRewardsCarouselView extends KXView {
  protected _carousel!: CarouselContainerView;
  protected rewardsCount = 0;
  protected visibleItems = 1;
  private __tapLeft!: HTMLElement;
  private __tapRight!: HTMLElement;
  private afterChangeCb: (() => void) | undefined;

  protected override _generate(): HTMLElement {
    this._carousel = this._own(new CarouselContainerView());
    this._carousel.addClass('rewards-slider-container');
    return el(
      'section.rewards-carousel',
      (this.__tapLeft = el('button.btn-flat.tapLeft', { type: 'button' })),
      this._carousel,
      (this.__tapRight = el('button.btn-flat.tapRight', { type: 'button' })),
    );
  }

  /** To be set before the slides are built. */
  setNumVisibleItems(count: number): void {
    this.visibleItems = count;
  }

  setAfterChangeFunction(callback: () => void): void {
    this.afterChangeCb = callback;
  }

  /**
   * Clears the previous slides' carousel and hides both arrows; they stay hidden unless
   * instantiateCarousel or a toggle method shows them.
   */
  preSetup(count: number): void {
    this._carousel.teardown();
    this.toggleLeftArrow(false);
    this.toggleRightArrow(false);
    this.rewardsCount = count;
  }

  instantiateCarousel(): void {
    this.toggleArrows(0);
    this._carousel.setup(this.generateCarouselPropertiesDTO());
    this._carousel.afterChange(() => this.afterChange());
  }

  isOn(): boolean {
    return this._carousel.isOn();
  }

  /** Counted from 0; -1 while the slides can't be moved. */
  getCurrentSlide(): number {
    return this._carousel.getCurrentSlide();
  }

  getTapAreaLeft(): HTMLElement {
    return this.__tapLeft;
  }

  getTapAreaRight(): HTMLElement {
    return this.__tapRight;
  }

  toggleArrows(index: number): void {
    this.toggleLeftArrow(index !== 0);
    // The index is that of the first visible slide: with 5 rewards and 2 visible the right arrow
    // shows for 0 to 2 and goes at 3, where the last two are in view. With no more rewards than
    // visible items it is hidden from the start.
    this.toggleRightArrow(index < this.rewardsCount - this.visibleItems);
  }

  toggleLeftArrow(on: boolean): void {
    toggleArrow(this.__tapLeft, on);
  }

  toggleRightArrow(on: boolean): void {
    toggleArrow(this.__tapRight, on);
  }

  reset(): void {
    this._carousel.teardown();
  }

  override dealloc(): void {
    // Dropped before the teardown, so nothing that happens during it can still reach the
    // callback's owner.
    this.afterChangeCb = undefined;
    this.reset();
    super.dealloc();
  }

  protected generateCarouselPropertiesDTO(): CarouselPropertiesDTO {
    // Only what differs from the defaults is listed; it is laid over a new CarouselPropertiesDTO,
    // which supplies the rest. The nav option is on only when slides are shown one at a time.
    const properties: Partial<CarouselPropertiesDTO> = {
      nav: this.visibleItems === 1,
      speed: MOVE_TIME,
      prevButton: this.__tapLeft,
      nextButton: this.__tapRight,
      items: this.visibleItems,
      container: this._carousel.getRootElement(),
    };
    return Object.assign(new CarouselPropertiesDTO(), properties);
  }

  private afterChange(): void {
    this.toggleArrows(this.getCurrentSlide());
    this.afterChangeCb?.();
  }
}
