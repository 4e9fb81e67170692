import { HttpUtils } from '../../../backend/requests/HttpUtils.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import { KXView } from '../../base/KXView.ts';
import { loadAgainOnline } from './loadAgainOnline.ts';
import './KXImageView.css';

const PLACEHOLDER = 'images/transparent.png';

type ImageHandler = ((event: Event) => void) | null | undefined;

/** One picture. An address that names no image shows as nothing, and so does a picture that fails. */
export class KXImageView extends KXView {
  /** Off: the web view loads every new address again. */
  cache = true;
  private __image!: HTMLImageElement;
  /** What the owner has asked for, though another picture may stand for it. */
  private wanted = '';
  private isFallingBack = false;

  protected override _generate(): HTMLElement {
    this.__image = el('img', {
      src: PLACEHOLDER,
      alt: '',
      draggable: false,
      onload: () => this.removeClass('broken'),
      onerror: () => {
        this.addClass('broken');
        loadAgainOnline(this.__image, (address) => address === this.wanted);
      },
    });
    return this.__image;
  }

  /** The address as the web view resolved it. */
  get src(): string {
    return this.__image.src;
  }

  set src(address: string) {
    const suffix = this.cache ? '' : `?${Date.now()}`;
    this.__image.src = HttpUtils.urlHasImage(address) ? address + suffix : PLACEHOLDER;
    if (!this.isFallingBack) this.wanted = this.src;
  }

  /** What the picture says, where no text beside it does. */
  set alt(text: string) {
    this.__image.alt = text;
  }

  /** A new handler replaces the one before it; none removes it. */
  set onload(handler: ImageHandler) {
    this.replaceHandler(EventType.LOAD, handler);
  }

  /** What the handler shows stands for the picture that has failed. */
  set onerror(handler: ImageHandler) {
    const fallBack = (event: Event): void => {
      this.isFallingBack = true;
      handler?.(event);
      this.isFallingBack = false;
    };
    this.replaceHandler(EventType.ERROR, handler && fallBack);
  }

  private replaceHandler(name: EventType, handler: ImageHandler): void {
    this._removeListenersByName(name);
    if (handler) this._addListener(name, this.__image, handler);
  }
}
