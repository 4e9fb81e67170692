/*
 * Builds the question dialog and turns its taps into events. The setters write into elements that
 * `_generate` has made, and `init` puts yes and no on the buttons, so an answer's own text has to
 * be set after `init`. A tap reaches `handleButtonSelect`, which reads the tick of the optional
 * row at that moment and triggers one of three events; the controller listens for these and ends
 * the popup.
 */
import { textEnum } from '../../core/base/enums.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { services } from '../../registries.ts';
import { el } from '../base/el.ts';
import { EventType } from '../base/EventType.ts';
import { KXTargetActionView } from '../base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../controls/QVStandardButtonControl.ts';
import { QVConfirmationToggleContainerView } from './QVConfirmationToggleContainerView.ts';
import './QVActionConfirmationPopupView.css';
import type { Subject } from './Subject.ts';

/** A question with two answers, what it is about and, on request, a row to switch the question off. */
export class QVActionConfirmationPopupView extends KXTargetActionView {
  /**
   * The controller listens to each value in here and answers OK to whatever isn't CANCEL, so a
   * further event would count as a yes there.
   */
  static readonly Event = textEnum({
    CANCEL: 'QVActionConfirmationPopupView.Event.CANCEL',
    CONFIRM: 'QVActionConfirmationPopupView.Event.CONFIRM',
    /** Confirmed, and not to be asked again. */
    CONFIRM_ALWAYS: 'QVActionConfirmationPopupView.Event.CONFIRM_ALWAYS',
  });

  protected __buttonGroup!: HTMLElement;
  private __picture!: HTMLElement;
  private __title!: HTMLElement;
  private __name!: HTMLElement;
  private __amount!: HTMLElement;
  private __body!: HTMLElement;
  private __warning!: HTMLElement;
  private _btnCancel!: QVStandardButtonControl;
  private _btnConfirm!: QVStandardButtonControl;
  /**
   * Undefined as long as the row isn't shown; adding, removing and the choice of event all go by
   * that.
   */
  private confirmationToggleContainer: QVConfirmationToggleContainerView | undefined;

  protected override _generate(): HTMLElement {
    this._btnCancel = this._own(new QVStandardButtonControl());
    this._btnCancel.addClass('text');
    this._btnConfirm = this._own(new QVStandardButtonControl());
    this._btnConfirm.addClass('primary');
    return el(
      'section.qv-action-confirmation-popup-view',
      (this.__picture = el('div.k-subject', { ariaHidden: 'true' })),
      el('header', (this.__title = el('h1'))),
      // one paragraph: screen readers say it as a whole with the title
      el(
        'p.qv-action-confirmation-popup-view--body',
        (this.__name = el('span.qv-action-confirmation-popup-view--name')),
        (this.__amount = el('span.qv-action-confirmation-popup-view--amount')),
        (this.__body = el('span')),
        (this.__warning = el('span.k-warning')),
      ),
      (this.__buttonGroup = el('div.underline.qv-st-button-group', this._btnCancel, this._btnConfirm)),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
    for (const button of [this._btnCancel, this._btnConfirm]) {
      button.init();
      button.addTarget(this, this.handleButtonSelect, EventType.TAP);
    }
    // These stay unless the caller has texts of its own: `askInPopup` passes on only labels that
    // aren't empty.
    this.setCancelButtonText(services.Localization.localize('popup.no'));
    this.setConfirmButtonText(services.Localization.localize('popup.yes'));
  }

  setTitleText(text: string): void {
    this.__title.textContent = text;
  }

  setBodyText(text: string): void {
    this.__body.textContent = text;
  }

  setWarning(text: string): void {
    this.__warning.textContent = text;
  }

  /** It takes the picture over. */
  setSubject({ createPicture, name = '', amount, currency = GameCurrency.COINS, warning }: Subject): void {
    if (createPicture) this.__picture.append(this._own(createPicture()).getRootElement());
    this.__name.textContent = name;
    // Only a missing amount leaves the place empty; 0 is shown as a number.
    this.__amount.textContent = amount === undefined ? '' : services.Localization.localizeNumber(amount);
    DOMKit.addClass(this.__amount, `currency-${currency.toLowerCase()}`);
    // `askInPopup` sets the question's own warning first, so a subject's warning replaces it, and
    // a subject without one leaves it standing.
    if (warning) this.setWarning(warning);
  }

  /** Marks a question after which something is gone. */
  setLoss(): void {
    this._btnConfirm.removeClass('primary');
    this._btnConfirm.addClass('negative k-line');
  }

  setConfirmButtonText(text: string): void {
    this._btnConfirm.setText(text);
  }

  setCancelButtonText(text: string): void {
    this._btnCancel.setText(text);
  }

  toggleConfirmAlwaysButton(on: boolean): void {
    if (on) this.addConfirmAlwaysButton();
    else this.removeConfirmAlwaysButton();
  }

  /**
   * The row isn't handed to `_own` like the buttons, because it can go before the view does; so it
   * is released here.
   */
  override dealloc(): void {
    this.removeConfirmAlwaysButton();
    super.dealloc();
  }

  private addConfirmAlwaysButton(): void {
    // A second call keeps the row that is there, and with it the user's tick.
    if (this.confirmationToggleContainer) return;
    this.confirmationToggleContainer = new QVConfirmationToggleContainerView();
    this.confirmationToggleContainer.init();
    this.addSubview(this.confirmationToggleContainer);
    this.layoutSubviews();
  }

  private removeConfirmAlwaysButton(): void {
    this.confirmationToggleContainer?.dealloc();
    // Forgetting the row lets the next call build a new one, which starts unticked. Without a row
    // both lines do nothing, as when `askInPopup` switches it off by default.
    this.confirmationToggleContainer = undefined;
  }

  private handleButtonSelect(button: object): void {
    const { CANCEL, CONFIRM, CONFIRM_ALWAYS } = QVActionConfirmationPopupView.Event;
    // Cancel is looked at before the tick: a ticked box and a no give CANCEL, and the question is
    // asked again next time.
    if (button === this._btnCancel) this._triggerActions(CANCEL);
    else if (this.confirmationToggleContainer?.isConfirmationCheckboxTicked()) this._triggerActions(CONFIRM_ALWAYS);
    else this._triggerActions(CONFIRM);
  }
}
