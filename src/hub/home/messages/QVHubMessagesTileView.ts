import { KXIntervalController } from '../../../core/base/KXIntervalController.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { keepFormats } from '../../../core/utils/markup.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { CarouselContainerView } from '../../../ui/controls/carousel/CarouselContainerView.ts';
import { CarouselPropertiesDTO } from '../../../ui/controls/carousel/CarouselPropertiesDTO.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { QVTileView } from '../../../ui/controls/tiles/QVTileView.ts';
import type { QVTamsaMessageEntity } from '../../messages/QVTamsaMessageEntity.ts';
import { cancelFades, changeFaded, fillCountdown, toLines } from './messageTexts.ts';
import './QVHubMessagesTileView.css';

const { LOADING, LOADING_IMAGES } = QVTileView.Style;
const DEFAULT = 'default';
/** How long a message stays, in ms. */
const MESSAGE_TIME = 4000;

/** News from the maker of the game: a picture for each message, and the words of the one in front. */
export class QVHubMessagesTileView extends QVTileView {
  static readonly Event = textEnum({
    /** The user follows a message's link. Comes with the message. */
    GOTOLINK: 'QVHubMessagesTileView.Event.GOTOLINK',
  });

  private __header!: HTMLElement;
  private __info!: HTMLElement;
  private __text!: HTMLElement;
  private _carousel!: CarouselContainerView;
  private messages: readonly QVTamsaMessageEntity[] | undefined;
  private pictures: KXImageView[] = [];
  private loadedImages: KXImageView[] = [];
  private countdownTimer: KXIntervalController | undefined;
  private isRunning = false;
  private currentIndex = 0;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-hub-messages-tile-view.tile',
      el('div.loadingSpinner'),
      (this._carousel = this._own(new CarouselContainerView())),
      (this.__header = el('header', (this.__info = el('p.info')), (this.__title = el('h1.tileHeader')))),
      el('div.FETContent', (this.__text = el('p'))),
    );
  }

  override init(): void {
    super.init();
    this._carousel.addClass('carousel');
    this.showLoadingState();
  }

  override dealloc(): void {
    this.reset();
    super.dealloc();
  }

  /** The tile can be used all the same, and keeps what it shows. */
  override showLoadingState(): void {
    this.addClass(LOADING);
  }

  override hideLoadingState(): void {
    this.removeClass(LOADING);
  }

  /** Messages that are shown already go on where they are. */
  setData(messages: readonly QVTamsaMessageEntity[]): void {
    const { messages: shown } = this;
    if (shown?.length === messages.length && messages.every((message, index) => message === shown[index])) return;
    this.reset();
    this.messages = messages;
    if (messages.length === 0) {
      this.useDefaultState();
      return;
    }
    this.removeClass(DEFAULT);
    this.addClass(LOADING_IMAGES);
    this.enable();
    this.pictures = messages.map(({ bodyImagePath }) => this.addPicture(bodyImagePath));
    this.showMessage(0);
    this.hideLoadingState();
  }

  useDefaultState(): void {
    const { Localization } = services;
    this.title = Localization.localize('tile.fet.title');
    this.__info.textContent = '';
    this.__text.textContent = Localization.localize('tile.fet.message');
    this.disable();
    this.addClass(DEFAULT);
    this.hideLoadingState();
  }

  reset(): void {
    this._stopCountdownTimer();
    cancelFades(this.__header, this.__text);
    for (const picture of this.pictures.splice(0)) picture.dealloc();
    this.loadedImages = [];
    this.messages = undefined;
    this.currentIndex = 0;
    this._carousel.teardown();
  }

  /** Off while nobody sees the tile: no message passes then, and no time is counted. */
  setRunning(on: boolean): void {
    this.isRunning = on;
    if (on) {
      this.startCarousel();
      this._startCountdownTimer();
    } else {
      this._carousel.destroySlider();
      this._stopCountdownTimer();
    }
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    const message = this.messages?.[this._carousel.getCurrentSlide()];
    if (message?.goToLink) this._triggerActions(QVHubMessagesTileView.Event.GOTOLINK, message);
  }

  private addPicture(address: string): KXImageView {
    const picture = new KXImageView();
    picture.addClass('FETImage');
    picture.onload = ({ target }) => {
      const { naturalWidth, naturalHeight } = target as HTMLImageElement;
      picture.toggleClass('narrow', naturalHeight > naturalWidth);
      this.onImageLoadComplete(picture);
    };
    picture.onerror = () => {
      picture.setVisibility(false);
      this.onImageLoadComplete(picture);
    };
    picture.src = address;
    this._carousel.appendElem(picture.getRootElement());
    return picture;
  }

  /** The pictures appear together, whether they have come or not. */
  private onImageLoadComplete(picture: KXImageView): void {
    picture.onload = undefined;
    picture.onerror = undefined;
    this.loadedImages.push(picture);
    if (this.loadedImages.length < this.pictures.length) return;
    this.removeClass(LOADING_IMAGES);
    this.startCarousel();
  }

  private startCarousel(): void {
    const isReady = this.pictures.length > 0 && this.loadedImages.length === this.pictures.length;
    if (!isReady || !this.isRunning || this._carousel.isOn()) return;
    this._carousel.setup(
      Object.assign(new CarouselPropertiesDTO(), {
        container: this._carousel.getRootElement(),
        controls: false,
        loop: true,
        autoplay: this.pictures.length > 1,
        autoplaySpeed: MESSAGE_TIME,
        startIndex: this.currentIndex,
      }),
    );
    this._carousel.afterChange((index) => this._onSlideFadeOut(index));
  }

  private _onSlideFadeOut(index: number): void {
    this._stopCountdownTimer();
    this.currentIndex = index;
    changeFaded(this.__header, () => this.showHeader());
    changeFaded(this.__text, () => {
      this.showText();
      this._startCountdownTimer();
    });
  }

  private showMessage(index: number): void {
    this.currentIndex = index;
    this.showHeader();
    this.showText();
    this._startCountdownTimer();
  }

  private showHeader(): void {
    const message = this.messages?.[this.currentIndex];
    if (!message) return;
    this.title = fillCountdown(message.title, message.titleCountdown);
    this.__info.textContent = toLines(fillCountdown(message.info, message.infoCountdown)).join(' ');
  }

  private showText(): void {
    const message = this.messages?.[this.currentIndex];
    if (message) this.__text.innerHTML = keepFormats(fillCountdown(message.body, message.bodyCountdown));
  }

  private _startCountdownTimer(): void {
    if (this.countdownTimer || !this.isRunning || !this.messages?.[this.currentIndex]?.hasCountdowns) return;
    this.countdownTimer = new KXIntervalController(MS_PER_SECOND, () => {
      this.showHeader();
      this.showText();
    });
    this.countdownTimer.start();
  }

  private _stopCountdownTimer(): void {
    this.countdownTimer?.dealloc();
    this.countdownTimer = undefined;
  }
}
