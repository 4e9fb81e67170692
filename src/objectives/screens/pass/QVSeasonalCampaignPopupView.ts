/*
 * Shows a title, a message and two buttons, and turns taps on the buttons into its own CONFIRM and
 * CANCEL events. It holds no texts and decides nothing: its controller fills it through the
 * setters and listens for the events.
 */
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';

const Event = textEnum({
  CONFIRM: 'QVSeasonalCampaignPopupView.CONFIRM',
  CANCEL: 'QVSeasonalCampaignPopupView.CANCEL',
});
/**
 * The event names double as the possible answers of the popup.
 */
export type CampaignAnswer = EnumValue<typeof Event>;

/** Says that a season or a group of objectives is over. */
export class QVSeasonalCampaignPopupView extends KXTargetActionView {
  static readonly Event = Event;
  /**
   * These four fields are filled by `_generate`. The setters need them, so they can be used only
   * once it has run.
   */
  private __title!: HTMLElement;
  private __message!: HTMLElement;
  private _cancelBtn!: QVStandardButtonControl;
  private _confirmBtn!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._cancelBtn = this._own(new QVStandardButtonControl());
    this._cancelBtn.addClass('text');
    this._confirmBtn = this._own(new QVStandardButtonControl());
    this._confirmBtn.addClass('primary');
    return el(
      'div.qv-scmp-info',
      el('header', (this.__title = el('h1'))),
      el('div.bodySection', (this.__message = el('p'))),
      el('div.qv-st-button-group', this._cancelBtn, this._confirmBtn),
    );
  }

  override init(): void {
    super.init();
    this._cancelBtn.init();
    this._confirmBtn.init();
    // Listeners hear this view's event rather than the button's TAP, so they needn't know the
    // buttons.
    this._cancelBtn.addTarget(this, () => this._triggerActions(Event.CANCEL), EventType.TAP);
    this._confirmBtn.addTarget(this, () => this._triggerActions(Event.CONFIRM), EventType.TAP);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setContent(text: string): void {
    this.__message.textContent = text;
  }

  setConfirmButtonLabel(text: string): void {
    this._confirmBtn.setText(text);
  }

  setCancelButtonLabel(text: string): void {
    this._cancelBtn.setText(text);
  }

  /**
   * Hiding the button leaves CONFIRM as the only answer the view offers.
   */
  setCancelButtonDisplay(visible: boolean): void {
    this._cancelBtn.setDisplay(visible);
  }
}
