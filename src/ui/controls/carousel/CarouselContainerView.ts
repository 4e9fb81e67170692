import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import type { CarouselPropertiesDTO } from './CarouselPropertiesDTO.ts';
import { TouchCarousel } from './TouchCarousel.ts';

/** Holds slides, and the carousel that runs over them from `setup` to `teardown`. */
export class CarouselContainerView extends KXView {
  private slider: TouchCarousel | undefined;
  private afterChangeCb: ((index: number) => void) | undefined;

  protected override _generate(): HTMLElement {
    return el('div.slider');
  }

  override dealloc(): void {
    this.afterChangeCb = undefined;
    this.destroySlider();
    super.dealloc();
  }

  /** Adds a slide that holds the elements. */
  appendElem(elements: Node | readonly Node[], styleClass = ''): void {
    const slide = el('div', ...ValueUtils.valToArray<Node>(elements));
    DOMKit.addClass(slide, styleClass);
    this.getSlides().append(slide);
  }

  /** Puts another element in the place of a slide's first. */
  dynamicSlideChange(index: number, element: Node): void {
    this.getSlides().children[index]?.firstChild?.replaceWith(element);
  }

  emptyCarousel(): void {
    DOMKit.empty(this.getSlides());
  }

  /** Starts the carousel over the slides added so far, in place of one that still runs. */
  setup(properties: CarouselPropertiesDTO): void {
    this.destroySlider();
    this.slider = new TouchCarousel(properties, (displayIndex) => this.afterChangeCb?.(displayIndex - 1));
  }

  isOn(): boolean {
    return this.slider !== undefined;
  }

  /** Counted from 0; -1 while no carousel runs. */
  getCurrentSlide(): number {
    return this.slider ? this.slider.getInfo().displayIndex - 1 : -1;
  }

  getNumOfSlides(): number {
    return this.slider?.getInfo().slideCount ?? 0;
  }

  /** The slide that was in front until the carousel moved on by itself, if that is only a moment ago. */
  getJustPassed(): number | undefined {
    return this.slider?.getJustPassed();
  }

  goTo(index: number): void {
    if (index !== this.getCurrentSlide()) this.slider?.goTo(index);
  }

  /** The callback hears of every change of the current slide. It replaces the one before it. */
  afterChange(callback: ((index: number) => void) | undefined): void {
    this.afterChangeCb = callback;
  }

  /** The root and the slides stay the same elements, free for the next `setup`. */
  destroySlider(): void {
    this.slider?.destroy();
    this.slider = undefined;
  }

  teardown(): void {
    this.destroySlider();
    this.emptyCarousel();
  }

  private getSlides(): HTMLElement {
    return this.slider?.track ?? this.getRootElement();
  }
}
