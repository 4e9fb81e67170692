/*
 * Lays out one message as header, body and picture above two buttons, and can be given the next
 * message in place. render() sets the buttons at once, then fills the three parts, directly the
 * first time and with a fade after that. The view decides how the buttons look and read, but
 * attaches no action to them; it hands them out, as it does the body. init() has to come before
 * render(), as it initialises the buttons that render() then adapts.
 */
import { HttpUtils } from '../../../backend/requests/HttpUtils.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { keepFormats } from '../../../core/utils/markup.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import type { QVTamsaMessageEntity } from '../../messages/QVTamsaMessageEntity.ts';
import { cancelFades, changeFaded, fillCountdown, toLines } from './messageTexts.ts';
import './QVLiveMessagePopupView.css';

/**
 * Takes the place of a message's picture that fails to load.
 */
const DEFAULT_PICTURE = 'images/tile/liveMessageDefault.png';

/**
 * Puts a line break between lines but none before the first: two lines become text, br, text. The
 * lines go in as plain text, so markup in them is shown and not applied. What was there before is
 * replaced.
 */
function showLines(element: HTMLElement, text: string): void {
  element.replaceChildren(...toLines(text).flatMap((line, index) => (index > 0 ? [el('br'), line] : [line])));
}

/** One message that greets the user, with the ways to its end and to what it is about. */
export class QVLiveMessagePopupView extends KXView {
  private __header!: HTMLElement;
  private __counter!: HTMLElement;
  private __title!: HTMLElement;
  private __subtitle!: HTMLElement;
  private __info!: HTMLElement;
  private __body!: HTMLElement;
  private _picture!: KXImageView;
  private _callToAction!: QVStandardButtonControl;
  private _continue!: QVStandardButtonControl;
  /**
   * False until the first message is in. There is nothing to fade out before that.
   */
  private isRendered = false;

  protected override _generate(): HTMLElement {
    this._picture = this._own(new KXImageView());
    this._picture.addClass('qv-livemessage-content--image');
    this._callToAction = this._own(new QVStandardButtonControl());
    this._continue = this._own(new QVStandardButtonControl());
    return el(
      'div.qv-livemessage',
      (this.__header = el(
        'header.qv-livemessage-header',
        el('div.qv-livemessage-header--meta', (this.__counter = el('span.qv-livemessage-header--counter'))),
        (this.__title = el('h1')),
        (this.__subtitle = el('h2')),
        (this.__info = el('h3')),
      )),
      el('div.qv-livemessage-content', this._picture, (this.__body = el('p.qv-livemessage-content--body.k-told'))),
      el('footer.qv-livemessage-footer', this._callToAction, this._continue),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._callToAction.init();
    this._callToAction.addClass('primary');
    this._callToAction.setText(Localization.localize('popup.liveMessages.navigate'));
    // Hidden until configureButtons() learns that a message has a link.
    this._callToAction.setDisplay(false);
    this._continue.init();
    this._continue.setText(Localization.localize('common.dialog.continue'));
    this.setInteractionState(true);
  }

  override dealloc(): void {
    // Comes first, so that no fade still under way fills a part after the view is gone.
    cancelFades(...this.getFadingParts());
    super.dealloc();
  }

  getContinueButton(): QVStandardButtonControl {
    return this._continue;
  }

  getCallToActionButton(): QVStandardButtonControl {
    return this._callToAction;
  }

  /** The text that may hold links. */
  getBody(): HTMLElement {
    return this.__body;
  }

  /** The buttons wait while the message has to be looked at. */
  override setInteractionState(on: boolean): void {
    // Sets the flag of the view itself; the two buttons have their own state and need to be told
    // one by one.
    this._setInteractionStateFlag(on);
    this._callToAction.setInteractionState(on);
    this._continue.setInteractionState(on);
  }

  render(message: QVTamsaMessageEntity, counter: string, isLast: boolean): void {
    this.configureButtons(message.goToLink !== '', isLast);
    // In the same order as getFadingParts(): header, body, picture. The two lists are matched by
    // index, so a change to one needs the same change to the other.
    const parts = [
      () => {
        this.__counter.textContent = counter;
        this.renderHeader(message);
      },
      () => this.renderContent(message),
      () => this.renderImages(message),
    ];
    this.getFadingParts().forEach((element, index) => {
      if (this.isRendered) changeFaded(element, parts[index]!);
      else parts[index]!();
    });
    this.isRendered = true;
  }

  configureButtons(hasLink: boolean, isLast: boolean): void {
    const { Localization } = services;
    // Used only beside a link, where the second button is the plain way out: close on the last
    // message, next on the others. Without a link it is the primary button and says continue,
    // whether the message is the last or not.
    const leaveText = Localization.localize(isLast ? 'popup.liveMessages.close' : 'popup.liveMessages.next');
    this._callToAction.setDisplay(hasLink);
    this._continue.toggleClass('text', hasLink);
    this._continue.toggleClass('primary', !hasLink);
    this._continue.setText(hasLink ? leaveText : Localization.localize('common.dialog.continue'));
  }

  /** Each text counts its own time down. */
  renderHeader(message: QVTamsaMessageEntity): void {
    const { __title: title, __subtitle: subtitle, __info: info } = this;
    title.textContent = fillCountdown(message.title, message.titleCountdown);
    title.style.color = message.titleColor;
    showLines(subtitle, fillCountdown(message.subtitle, message.subtitleCountdown));
    subtitle.style.color = message.subtitleColor;
    // Goes by the message's own text, so a subtitle that is empty here is switched off and one in
    // the next message switches it on again.
    DOMKit.toggleDisroroDezov(subtitle, message.subtitle !== '');
    showLines(info, fillCountdown(message.info, message.infoCountdown));
    info.style.backgroundColor = message.infoColor;
    // White on a coloured ground. An empty infoColor gives an empty string here, too, which
    // removes the colours that the message before has left on the element.
    info.style.color = message.infoColor && '#fff';
    DOMKit.toggleDisroroDezov(info, message.info !== '');
  }

  renderContent(message: QVTamsaMessageEntity): void {
    // Set as markup, unlike the header's texts, so that the formats kept by keepFormats() take
    // effect. The countdown is filled in first and so passes through it as well.
    this.__body.innerHTML = keepFormats(fillCountdown(message.body, message.bodyCountdown));
    this.__body.style.color = message.bodyColor;
  }

  renderImages({ bodyImagePath, backgroundImagePath }: QVTamsaMessageEntity): void {
    const picture = this._picture;
    // Without a path this is an empty string, which clears the background of the message before.
    const background = backgroundImagePath && `url("${CSS.escape(backgroundImagePath)}")`;
    this.getRootElement().style.backgroundImage = background;
    picture.setDisplay(HttpUtils.urlHasImage(bodyImagePath));
    // Set before src, so that it is there when loading fails. It removes itself first: if the
    // default picture failed as well, it would otherwise set that picture again and again.
    picture.onerror = () => {
      picture.onerror = undefined;
      picture.src = DEFAULT_PICTURE;
    };
    picture.src = bodyImagePath;
  }

  /**
   * The order is the one in which render() lists its steps. dealloc() uses the same parts to
   * cancel their fades.
   */
  private getFadingParts(): HTMLElement[] {
    return [this.__header, this.__body, this._picture.getRootElement()];
  }
}
