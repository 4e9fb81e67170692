import { isPhone } from '../../../core/appMain.ts';
import { ScreenClock } from '../../../core/base/ScreenClock.ts';
import { DOUBLE_TAP_TIME } from '../../../ui/base/presentation/secondTaps.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { announce } from '../../../ui/base/announce.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { CarouselContainerView } from '../../../ui/controls/carousel/CarouselContainerView.ts';
import { CarouselPropertiesDTO } from '../../../ui/controls/carousel/CarouselPropertiesDTO.ts';
import { QVFlatButtonControl } from '../../../ui/controls/QVFlatButtonControl.ts';
import { QVTileView } from '../../../ui/controls/tiles/QVTileView.ts';
import type { QVTamsaMessageEntity } from '../../messages/QVTamsaMessageEntity.ts';
import { HubMessageView } from './HubMessageView.ts';
import './QVHubMessagesTileView.css';

const { LOADING, LOADING_IMAGES } = QVTileView.Style;
const DEFAULT = 'default';
/** How long a message stays, in ms. */
const MESSAGE_TIME = 4000;

/** News from the maker of the game, one message after another. */
export class QVHubMessagesTileView extends QVTileView {
  static readonly Event = textEnum({
    /** The user follows a message's link. Comes with the message. */
    GOTOLINK: 'QVHubMessagesTileView.Event.GOTOLINK',
  });

  private __text!: HTMLElement;
  private _carousel!: CarouselContainerView;
  private _previous!: QVFlatButtonControl;
  private _next!: QVFlatButtonControl;
  private slides: HubMessageView[] | undefined;
  private countdownTimer: ScreenClock | undefined;
  private isRunning = false;
  private currentIndex = 0;
  /** When a tap has last brought another message to the front. */
  private turnTime = Number.NEGATIVE_INFINITY;

  protected override _generate(): HTMLElement {
    this._carousel = this._own(new CarouselContainerView());
    this._carousel.addClass('carousel');
    return el(
      'div.qv-hub-messages-tile-view.tile',
      el('div.loadingSpinner'),
      el('div.tile--head', (this.__title = el('h2.tileHeader'))),
      el('div.FETContent', (this.__text = el('p'))),
      this._carousel,
      (this._previous = this.createTurn()),
      (this._next = this.createTurn()),
    );
  }

  override init(): void {
    super.init();
    const turns = [
      [this._previous, 'label.prev', -1],
      [this._next, 'label.next', 1],
    ] as const;
    for (const [button, key, step] of turns) {
      button.init();
      button.setText(services.Localization.localize(key));
      button.addTarget(this, () => this.turn(step), EventType.TAP);
      button.setDisplay(false);
    }
    this.showLoadingState();
  }

  override dealloc(): void {
    this.isRunning = false; // messages may still be on their way
    this.reset();
    super.dealloc();
  }

  /** The tile can be used all the same, and keeps what it shows. */
  override showLoadingState(): void {
    this.addClass(LOADING);
    this._getButtonPart().ariaLabel = services.Localization.localize('shield.loading');
  }

  override hideLoadingState(): void {
    this.removeClass(LOADING);
    this._getButtonPart().ariaLabel = null;
  }

  /** Messages that are shown already go on where they are. */
  setData(messages: readonly QVTamsaMessageEntity[]): void {
    const shown = this.slides?.map(({ message }) => message);
    if (shown?.length === messages.length && messages.every((message, index) => message === shown[index])) return;
    this.reset();
    this.slides = messages.map(
      (message) =>
        new HubMessageView(
          message,
          () => this.onImageLoadComplete(),
          () => this.makeRoom(),
        ),
    );
    for (const slide of this.slides) this._carousel.appendElem(slide.getRootElement());
    this.hideLoadingState();
    this.toggleClass(DEFAULT, messages.length === 0);
    this.toggleClass(LOADING_IMAGES, messages.length > 0);
    this.setEnabled(messages.length > 0);
    this._carousel.setDisplay(messages.length > 0);
    for (const button of [this._previous, this._next]) button.setDisplay(messages.length > 1);
    if (messages.length === 0) this.useDefaultState();
    this.startCountdownTimer();
  }

  /** For messages that didn't come: there may be some. */
  showUnknown(): void {
    this.setData([]);
    this.__text.textContent = '';
  }

  hasMessages(): boolean {
    return (this.slides?.length ?? 0) > 0;
  }

  reset(): void {
    this.stopCountdownTimer();
    this._carousel.teardown();
    for (const slide of this.slides ?? []) slide.dealloc();
    this.slides = undefined;
    this.currentIndex = 0;
  }

  /** Off while nobody sees the tile: no message passes then, and no time is counted. */
  setRunning(on: boolean): void {
    this.isRunning = on;
    if (on) {
      this.startCarousel();
      this.startCountdownTimer();
    } else {
      this.currentIndex = Math.max(0, this._carousel.getCurrentSlide());
      this._carousel.destroySlider();
      this.stopCountdownTimer();
    }
  }

  /** The messages are one button, whichever is in front. */
  protected override _getButtonPart(): HTMLElement {
    return this._carousel.getRootElement();
  }

  protected override _startHandlingEvents(element: HTMLElement): void {
    super._startHandlingEvents(element);
    this._addListener(EventType.KEYDOWN, element, this.turnByKey);
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    const current = this._carousel.getCurrentSlide();
    const leaving = this._carousel.getJustPassed(); // nobody has seen the next one yet
    const touched = this.slides?.findIndex((slide) => slide.getRootElement().contains(event.target as Node)) ?? -1;
    if (leaving === undefined && touched >= 0 && touched !== current) {
      this._carousel.goTo(touched);
      this.turnTime = performance.now();
      return;
    }
    if (performance.now() - this.turnTime < DOUBLE_TAP_TIME) return; // the second tap of the one that has brought the message
    const message = this.slides?.[leaving ?? current]?.message;
    if (message?.goToLink) this._triggerActions(QVHubMessagesTileView.Event.GOTOLINK, message);
  }

  /** For who can't swipe over the messages, as a screen reader takes the swipes. Keys have their arrows. */
  private createTurn(): QVFlatButtonControl {
    const button = this._own(new QVFlatButtonControl());
    button.addClass('k-unseen');
    button.getRootElement().tabIndex = -1;
    return button;
  }

  private useDefaultState(): void {
    this.title = services.Localization.localize('tile.fet.title');
    this.__text.textContent = services.Localization.localize('tile.fet.message');
  }

  /** The pictures appear together, whether they have come or not. */
  private onImageLoadComplete(): void {
    if (!this.areImagesLoaded()) return;
    this.removeClass(LOADING_IMAGES);
    this.startCarousel();
  }

  /** The banner with the most words sets the height of all. */
  private makeRoom(): void {
    const heights = this.slides?.map(({ wordsHeight }) => wordsHeight) ?? [];
    this.getRootElement().style.setProperty('--words-height', `${Math.max(0, ...heights)}px`);
  }

  private areImagesLoaded(): boolean {
    return this.slides?.every(({ isLoaded }) => isLoaded) ?? false;
  }

  private startCarousel(): void {
    const count = this.slides?.length ?? 0;
    if (count === 0 || !this.areImagesLoaded() || !this.isRunning || this._carousel.isOn()) return;
    this._carousel.setup(
      Object.assign(new CarouselPropertiesDTO(), {
        container: this._carousel.getRootElement(),
        nav: count > 1 && !isPhone(),
        controls: false,
        loop: true,
        autoplay: count > 1,
        autoplaySpeed: MESSAGE_TIME,
        startIndex: this.currentIndex,
      }),
    );
  }

  /** The dots are no buttons, as they lie on one. */
  private turnByKey({ key }: KeyboardEvent): void {
    const direction = { ArrowRight: 1, ArrowLeft: -1 }[key];
    if (direction) this.turn(services.Localization.locale.isRTL() ? -direction : direction);
  }

  private turn(step: number): void {
    const count = this._carousel.getNumOfSlides();
    if (count === 0) return;
    const index = (this._carousel.getCurrentSlide() + step + count) % count;
    this._carousel.goTo(index);
    announce(this.slides![index]!.getText());
  }

  private startCountdownTimer(): void {
    const counting = this.slides?.filter(({ message }) => message.hasCountdowns) ?? [];
    if (this.countdownTimer || !this.isRunning || counting.length === 0) return;
    for (const slide of counting) slide.render();
    this.countdownTimer = new ScreenClock(MS_PER_SECOND, () => {
      for (const slide of counting) slide.render();
    });
    this.countdownTimer.start();
  }

  private stopCountdownTimer(): void {
    this.countdownTimer?.dealloc();
    this.countdownTimer = undefined;
  }
}
