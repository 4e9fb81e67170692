import EmblaCarousel, { type EmblaCarouselType } from 'embla-carousel';
import { DOUBLE_TAP_TIME } from '../../base/presentation/secondTaps.ts';
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { localize } from '../../../core/texts/localize.ts';
import { el } from '../../base/el.ts';
import { prefersStillness } from '../../base/prefersStillness.ts';
import { isWorkedByPointer } from '../../style/followInput.ts';
import type { CarouselPropertiesDTO } from './CarouselPropertiesDTO.ts';
import { TapArea } from './TapArea.ts';
import './TouchCarousel.css';

/** The motion is a spring, whose strength comes close to the milliseconds; below the minimum it would swing. */
const toSpring = (milliseconds: number) => Math.max(20, milliseconds / 24);

/** How much of a slide has to show. */
const IN_FRONT = 0.6;

/** The views on a slide keep the start of a touch to themselves. Heard on its way down to them, it begins a swipe too. */
function listenBeforeContent(element: HTMLElement): void {
  const { addEventListener, removeEventListener } = element;
  element.addEventListener = (type: string, listener: EventListener, options: object) =>
    addEventListener.call(element, type, listener, { ...options, capture: true });
  element.removeEventListener = (type: string, listener: EventListener) =>
    removeEventListener.call(element, type, listener, { capture: true });
}

/**
 * Turns the children of an element into slides that are swiped, and back again when it is destroyed: the element and its
 * children stay the same.
 */
export class TouchCarousel {
  /** The element that holds the slides while the carousel runs. */
  readonly track: HTMLElement;
  private readonly container: HTMLElement;
  private readonly dots = el('div.slider--dots');
  private readonly engine: EmblaCarouselType;
  private tapAreas: TapArea[] = [];
  private dotAreas: TapArea[] = [];
  private autoplayTimer = 0;
  private lastPlay = { from: 0, time: Number.NEGATIVE_INFINITY };
  private isMoving = false;

  constructor(
    private readonly options: CarouselPropertiesDTO,
    private readonly onIndexChange: (displayIndex: number) => void,
  ) {
    const { container, items, textDirection, navPosition } = options;
    this.container = typeof container === 'string' ? document.querySelector<HTMLElement>(container)! : container;
    this.track = el('div.slider--track', ...this.container.childNodes);
    this.track.style.setProperty('--items', String(items));
    const view = el('div.slider--view', { dir: textDirection }, this.track);
    listenBeforeContent(view);
    this.container.append(view);
    this.engine = this.start(view);
    if (options.nav) this.container.insertBefore(this.dots, navPosition === 'top' ? view : null);
    if (options.controls) this.addControls();
    if (options.slidesRespond) this.tapAreas.push(new TapArea(this.track, ({ target }) => this.goToSlideOf(target)));
    if (options.autoplay) this.addAutoplay();
    this.renderDots();
  }

  /** The current position, counted from 1, and the number of slides. */
  getInfo(): { displayIndex: number; slideCount: number } {
    return { displayIndex: this.engine.selectedScrollSnap() + 1, slideCount: this.engine.slideNodes().length };
  }

  /** Moves to a position counted from 0. */
  goTo(index: number): void {
    if (this.acceptsMoves()) this.engine.scrollTo(index, prefersStillness());
  }

  /** The slide, counted from 0, that the carousel has left by itself a moment ago: a tap is still meant for it. */
  getJustPassed(): number | undefined {
    const { from, time } = this.lastPlay;
    return performance.now() < time + DOUBLE_TAP_TIME ? from : undefined;
  }

  destroy(): void {
    this.stopAutoplay();
    for (const slide of this.engine.slideNodes()) slide.ariaHidden = null;
    this.engine.destroy();
    for (const area of [...this.tapAreas, ...this.dotAreas]) area.dealloc();
    this.container.replaceChildren(...this.track.childNodes);
  }

  private start(view: HTMLElement): EmblaCarouselType {
    const { loop, startIndex, speed, textDirection, touch, mouseDrag } = this.options;
    const engine = EmblaCarousel(view, {
      container: this.track,
      align: 'start',
      direction: textDirection,
      duration: toSpring(speed),
      loop,
      startIndex,
      inViewThreshold: IN_FRONT,
      watchDrag: (_engine, event) => this.acceptsMoves() && (event instanceof MouseEvent ? mouseDrag : touch),
    });
    engine.on('select', () => {
      this.markDot();
      if (this.autoplayTimer !== 0) this.startAutoplay(); // each slide has its full time, whoever brought it
      this.onIndexChange(this.getInfo().displayIndex);
      this.keepFocus();
    });
    engine.on('reInit', () => {
      this.isMoving = false; // it stands still, and doesn't say so
      this.renderDots();
    });
    engine.on('slidesInView', () => this.coverSlides());
    engine.on('scroll', () => (this.isMoving = this.isFarFromTarget()));
    engine.on('settle', () => (this.isMoving = false));
    return engine;
  }

  /** At either end the arrow that led there may go: whoever came by it finds the other one. */
  private keepFocus(): void {
    const arrows = [this.options.prevButton, this.options.nextButton];
    const gone = arrows.find((arrow) => arrow === document.activeElement && !arrow?.checkVisibility());
    if (gone) arrows.find((arrow) => arrow !== gone)?.focus({ preventScroll: true });
  }

  /** The last pixel takes the spring longer than all the others. */
  private isFarFromTarget(): boolean {
    const { location, target } = this.engine.internalEngine();
    return Math.abs(target.get() - location.get()) > 1;
  }

  private goToSlideOf(target: EventTarget | null): void {
    const index = this.engine.slideNodes().findIndex((slide) => target instanceof Node && slide.contains(target));
    if (index >= 0) this.goTo(index);
  }

  private acceptsMoves(): boolean {
    return !(this.options.preventActionWhenRunning && this.isMoving);
  }

  private movePrevious(): void {
    if (this.acceptsMoves()) this.engine.scrollPrev(prefersStillness());
  }

  private moveNext(): void {
    if (this.acceptsMoves()) this.engine.scrollNext(prefersStillness());
  }

  private addControls(): void {
    const { prevButton, nextButton, controlsText, controlNames } = this.options;
    if (prevButton) prevButton.ariaLabel = controlNames[0];
    if (nextButton) nextButton.ariaLabel = controlNames[1];
    const previous = prevButton ?? this.addOwnControl(controlsText[0]);
    const next = nextButton ?? this.addOwnControl(controlsText[1]);
    if (previous) this.tapAreas.push(new TapArea(previous, () => this.movePrevious()));
    if (next) this.tapAreas.push(new TapArea(next, () => this.moveNext()));
  }

  private addOwnControl(text: string): HTMLElement | undefined {
    if (text === '') return undefined;
    const control = el('button.btn-flat', { type: 'button' }, text);
    this.container.append(control);
    return control;
  }

  private addAutoplay(): void {
    const [start, stop] = this.options.autoplayText;
    const control = this.addOwnControl(stop);
    if (control) {
      const toggle = (): void => {
        const isPlaying = this.autoplayTimer !== 0;
        if (isPlaying) this.stopAutoplay();
        else this.startAutoplay();
        control.textContent = isPlaying ? start : stop;
      };
      this.tapAreas.push(new TapArea(control, toggle));
    }
    this.startAutoplay();
  }

  private startAutoplay(): void {
    this.stopAutoplay();
    this.autoplayTimer = window.setInterval(() => {
      if (this.engine.internalEngine().dragHandler.pointerDown() || prefersStillness() || this.isFocused()) return;
      this.lastPlay = { from: this.engine.selectedScrollSnap(), time: performance.now() };
      if (this.engine.canScrollNext()) this.moveNext();
      else this.goTo(0);
    }, this.options.autoplaySpeed);
  }

  /** Whether keys or a screen reader are on one of its parts or on what it is a part of, such as a tile. */
  private isFocused(): boolean {
    const { activeElement, body } = document;
    if (!activeElement || activeElement === body || isWorkedByPointer()) return false;
    if (!activeElement.matches(':focus-visible')) return false;
    return this.container.contains(activeElement) || activeElement.contains(this.container);
  }

  private stopAutoplay(): void {
    window.clearInterval(this.autoplayTimer);
    this.autoplayTimer = 0;
  }

  /** Screen readers meet only what is in front. A finger may begin a swipe on the others, so they stay alive. */
  private coverSlides(): void {
    const shown = this.engine.slidesInView();
    if (shown.length === 0) return; // the whole carousel is off screen
    for (const [index, slide] of this.engine.slideNodes().entries()) {
      slide.ariaHidden = shown.includes(index) ? null : 'true';
    }
  }

  private renderDots(): void {
    for (const area of this.dotAreas) area.dealloc();
    const dots = this.engine.scrollSnapList().map((_, index, { length }) => this.createDot(index + 1, length));
    this.dotAreas = dots.map((dot, index) => new TapArea(dot, () => this.goTo(index)));
    this.dots.replaceChildren(...dots);
    this.markDot();
  }

  /** Inside a button there can be no others: there the dots are for fingers only. */
  private createDot(position: number, count: number): HTMLElement {
    if (this.container.closest('[role="button"]')) return el('span.slider--dot');
    return el('button.slider--dot', { type: 'button', ariaLabel: localize('carousel.position', [position, count]) });
  }

  private markDot(): void {
    const current = this.engine.selectedScrollSnap();
    Array.from(this.dots.children).forEach((dot, index) => {
      dot.classList.toggle(UIState.SELECTED, index === current);
      dot.ariaCurrent = index === current ? 'true' : null;
    });
  }
}
