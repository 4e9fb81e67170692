import { keepFormats } from '../../../core/utils/markup.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { QVTamsaMessageEntity } from '../../messages/QVTamsaMessageEntity.ts';
import { fillCountdown, toLines } from './messageTexts.ts';

/** A message as a banner: its words on its picture. */
export class HubMessageView extends KXView {
  /** Whether the picture has come, or is known not to. */
  isLoaded = false;
  private _picture!: KXImageView;
  private __info!: HTMLElement;
  private __title!: HTMLElement;
  private __body!: HTMLElement;

  constructor(
    readonly message: QVTamsaMessageEntity,
    private readonly onLoaded: () => void,
  ) {
    super();
    this.render();
    this.loadPicture(message.bodyImagePath);
  }

  protected override _generate(): HTMLElement {
    this._picture = this._own(new KXImageView());
    this._picture.addClass('FETImage');
    return el(
      'article.hub-message-view',
      this._picture,
      (this.__info = el('p.info')),
      (this.__title = el('h1.tileHeader')),
      (this.__body = el('p.body')),
    );
  }

  /** With the time that is left now. */
  render(): void {
    const { info, infoCountdown, title, titleCountdown, body, bodyCountdown } = this.message;
    this.__info.textContent = toLines(fillCountdown(info, infoCountdown)).join(' ');
    this.__title.textContent = fillCountdown(title, titleCountdown);
    this.__body.innerHTML = keepFormats(fillCountdown(body, bodyCountdown));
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
