import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import './JWPremiumPassSeasonExpiredPopupView.css';

/** Keeps the highlighted part's place in the message; no text has such a character. */
const PLACEHOLDER = '\uFFFC';

/** A message of which a part stands out, and a button to close it. */
export class JWPremiumPassSeasonExpiredPopupView extends KXTargetActionView {
  static readonly Event = textEnum({ CONFIRM: 'JWPremiumPassSeasonExpiredPopupView.CONFIRM' });

  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private _confirmBtn!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._confirmBtn = this._own(new QVStandardButtonControl());
    this._confirmBtn.addClass('primary mini');
    return el(
      'section.jw-premium-pass-season-expired-popup-view',
      el('header.jw-premium-pass-season-expired-popup-view--header', (this.__title = el('h1'))),
      el('div.bodySection', (this.__description = el('p.jw-premium-pass-season-expired-popup-view--description'))),
      el('footer.jw-premium-pass-season-expired-popup-view--footer', this._confirmBtn),
    );
  }

  override init(): void {
    super.init();
    this._confirmBtn.init();
    this._confirmBtn.addTarget(this, this.onConfirmTapped, EventType.TAP);
  }

  setTitle(title: string): void {
    this.__title.textContent = title;
  }

  /** The highlight takes the place of the message's first argument. */
  setDescriptionWithHighlight(messageKey: string, highlightKey: string): void {
    const { Localization } = services;
    const [before = '', after = ''] = Localization.localize(messageKey, [PLACEHOLDER]).split(PLACEHOLDER);
    const highlight = el(
      'span.jw-premium-pass-season-expired-popup-view--description--highlighted-text',
      Localization.localize(highlightKey),
    );
    this.__description.replaceChildren(before, highlight, after);
  }

  setConfirmButtonLabel(label: string): void {
    this._confirmBtn.setText(label);
  }

  private onConfirmTapped(): void {
    this._triggerActions(JWPremiumPassSeasonExpiredPopupView.Event.CONFIRM);
  }
}
