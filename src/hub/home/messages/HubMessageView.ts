import { keepFormats } from '../../../core/utils/markup.ts';
import { el } from '../../../ui/base/el.ts';
import { setText } from '../../../ui/base/setText.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { QVTamsaMessageEntity } from '../../messages/QVTamsaMessageEntity.ts';
import { fillCountdown, toLines } from './messageTexts.ts';

/** The style classes of a headline's sizes, from the largest. */
const SIZES = ['', 'long', 'longer'];
/** What a headline that is not in the smallest size leaves for the words below it, in lines. */
const BODY_LINES = 2;

/** A message as a banner: its words on its picture. */
export class HubMessageView extends KXView {
  /** Whether the picture has come, or is known not to. */
  isLoaded = false;
  private _picture!: KXImageView;
  private __info!: HTMLElement;
  private __title!: HTMLElement;
  private __body!: HTMLElement;
  private bodyMarkup: string | undefined;
  private readonly resizes = new ResizeObserver(() => this.fitWords());

  constructor(
    readonly message: QVTamsaMessageEntity,
    private readonly onLoaded: () => void,
  ) {
    super();
    this.render();
    this.loadPicture(message.bodyImagePath);
    this.resizes.observe(this.getRootElement());
  }

  override dealloc(): void {
    this.resizes.disconnect();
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

  /** A headline always shows whole. What it says more about comes as far as there is room. */
  private fitWords(): void {
    const title = this.__title;
    const lineHeight = parseFloat(getComputedStyle(this.__body).lineHeight);
    const countLines = (): number => {
      const end = this.getRootElement().clientHeight - this.__info.offsetTop; // the same space above and below
      return Math.floor((end - title.offsetTop - title.offsetHeight) / lineHeight);
    };
    for (const size of SIZES) {
      title.classList.remove(...SIZES.filter(Boolean));
      if (size) title.classList.add(size);
      if (countLines() >= BODY_LINES && title.scrollWidth <= title.clientWidth) break;
    }
    this.__body.style.setProperty('--lines', String(Math.max(0, countLines())));
    this.__body.hidden = countLines() < 1;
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
