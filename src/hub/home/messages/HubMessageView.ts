import { keepFormats } from '../../../core/utils/markup.ts';
import { el } from '../../../ui/base/el.ts';
import { setText } from '../../../ui/base/setText.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { QVTamsaMessageEntity } from '../../messages/QVTamsaMessageEntity.ts';
import { fillCountdown, toLines } from './messageTexts.ts';

/** The style classes of a headline's sizes, from the largest. */
const SIZES = ['', 'long', 'longer'];

/** A message as a banner: its words on its picture. */
export class HubMessageView extends KXView {
  /** Whether the picture has come, or is known not to. */
  isLoaded = false;
  /** So high the banner has to be for all its words, in px. */
  wordsHeight = 0;
  private _picture!: KXImageView;
  private __info!: HTMLElement;
  private __title!: HTMLElement;
  private __body!: HTMLElement;
  private bodyMarkup: string | undefined;
  /** A carousel watches the size, too, so it changes with the next frame. */
  private readonly resizes = new ResizeObserver(() => {
    window.cancelAnimationFrame(this.frame);
    this.frame = window.requestAnimationFrame(() => this.fitWords());
  });
  private frame = 0;

  constructor(
    readonly message: QVTamsaMessageEntity,
    private readonly onLoaded: () => void,
    private readonly onFitted: () => void,
  ) {
    super();
    this.render();
    this.loadPicture(message.bodyImagePath);
    this.resizes.observe(this.__body); // as wide as the banner lets it be, and no higher for what is done here
  }

  override dealloc(): void {
    this.resizes.disconnect();
    window.cancelAnimationFrame(this.frame);
    super.dealloc();
  }

  protected override _generate(): HTMLElement {
    this._picture = this._own(new KXImageView());
    this._picture.addClass('FETImage');
    return el(
      'div.hub-message-view',
      this._picture,
      (this.__info = el('p.info')),
      (this.__title = el('h2.tileHeader')),
      (this.__body = el('p.body.k-told')),
    );
  }

  /** With the time that is left now. */
  render(): void {
    const { info, infoCountdown, title, titleCountdown, body, bodyCountdown } = this.message;
    setText(this.__info, toLines(fillCountdown(info, infoCountdown)).join(' '));
    setText(this.__title, fillCountdown(title, titleCountdown));
    const markup = keepFormats(fillCountdown(body, bodyCountdown));
    if (markup !== this.bodyMarkup) this.__body.innerHTML = markup;
    this.bodyMarkup = markup;
  }

  getText(): string {
    return [this.__info, this.__title, this.__body]
      .map(({ innerText }) => innerText)
      .filter(Boolean)
      .join('. ');
  }

  /** The headline takes the largest size that leaves room for all other words. */
  private fitWords(): void {
    const title = this.__title;
    const room = parseFloat(getComputedStyle(this.getRootElement()).minHeight);
    for (const size of SIZES) {
      title.classList.remove(...SIZES.filter(Boolean));
      if (size) title.classList.add(size);
      const end = title.offsetTop + title.offsetHeight + this.__body.offsetHeight;
      this.wordsHeight = end + this.__info.offsetTop; // the same space above and below
      if (this.wordsHeight <= room && title.scrollWidth <= title.clientWidth) break;
    }
    this.onFitted();
  }

  private loadPicture(address: string): void {
    const picture = this._picture;
    const settle = (isThere: boolean): void => {
      picture.onload = undefined;
      picture.onerror = undefined;
      picture.setVisibility(isThere);
      this.isLoaded = true;
      this.onLoaded();
    };
    picture.onload = ({ target }) => {
      const { naturalWidth, naturalHeight } = target as HTMLImageElement;
      picture.toggleClass('narrow', naturalHeight > naturalWidth);
      settle(true);
    };
    picture.onerror = () => settle(false);
    picture.src = address;
  }
}
