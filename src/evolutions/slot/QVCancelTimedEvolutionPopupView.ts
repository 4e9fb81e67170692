/*
 * Builds the question with the player's picture, a header, the remaining time and two buttons, and
 * reports the answer as one of two events. It decides nothing itself: its owner listens for CANCEL
 * and CONFIRM, and supplies the picture and the time text. The elements are made in `_generate`,
 * while `init` fills in the labels and connects the taps.
 */
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { PopupHeaderView } from '../../tactics/slots/PopupHeaderView.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import '../parts/QVAcademyBaseLabelView.css';
import '../../ui/popups/answers.css';
import './QVCancelTimedEvolutionPopupView.css';

/**
 * These are the names under which `_triggerActions` reports and under which the owner adds its
 * targets, so both sides have to take them from here.
 */
const Event = textEnum({
  CANCEL: 'QVCancelTimedEvolutionPopupView.Event.CANCEL',
  CONFIRM: 'QVCancelTimedEvolutionPopupView.Event.CONFIRM',
});

/** Asks whether a training is to be broken off, and says how long it still takes. */
export class QVCancelTimedEvolutionPopupView extends KXTargetActionView {
  static readonly Event = Event;
  /**
   * This field and the four below have no value until `_generate` has run, hence the `!`; nothing
   * may touch them earlier.
   */
  private _header!: PopupHeaderView;
  private __picture!: HTMLElement;
  private __time!: HTMLElement;
  private _btnConfirm!: QVStandardButtonControl;
  private _btnDecline!: QVStandardButtonControl;

  /**
   * Creates the elements only. The header and the buttons pass through `_own`, which ties them to
   * this view, and get their texts later in `init`.
   */
  protected override _generate(): HTMLElement {
    const { Localization } = services;
    this._btnDecline = this._own(new QVStandardButtonControl());
    this._btnDecline.addClass('text');
    this._btnConfirm = this._own(new QVStandardButtonControl());
    this._btnConfirm.addClass('negative k-line');
    return el(
      'div.qv-cancel-evolution-popup-view',
      (this.__picture = el('div.k-subject', { ariaHidden: 'true' })),
      (this._header = this._own(new PopupHeaderView())),
      el(
        'p.qv-cancel-evolution-popup-view--body',
        Localization.localize('evolutions.cancelevolution.confirmpopup.body'),
      ),
      (this.__time = el('p.qv-cancel-evolution-popup-view--time-container.qv-academy-time-left.training')),
      el('div.underline.qv-st-button-group', this._btnDecline, this._btnConfirm),
    );
  }

  override init(): void {
    // Has to come first: the lines below use the header and the buttons, which exist only once the
    // view has been generated.
    super.init();
    const { Localization } = services;
    this._header.init();
    this._header.setTitle(Localization.localize('view.popup.cancelEvolution.title'));
    // The header's exit button reports the same event as the decline button, so the owner treats
    // closing and declining alike.
    this._header.exitButton.addTarget(this, () => this._triggerActions(Event.CANCEL), EventType.TAP);
    this._btnDecline.init();
    this._btnDecline.setText(Localization.localize('timeEvolution.cancelPopup.decline'));
    this._btnDecline.addTarget(this, () => this._triggerActions(Event.CANCEL), EventType.TAP);
    this._btnConfirm.init();
    this._btnConfirm.setText(Localization.localize('timeEvolution.cancelPopup.confirm'));
    this._btnConfirm.addTarget(this, () => this._triggerActions(Event.CONFIRM), EventType.TAP);
  }

  /** It takes the player's picture over. */
  setPicture(picture: KXView): void {
    // The picture is appended, not exchanged, so a second call would put another one beside the
    // first. It becomes owned by this view, and the caller should not release it.
    this.__picture.append(this._own(picture).getRootElement());
  }

  /**
   * The line is empty until the first call. Each call replaces the whole text, and markup in it
   * would show as plain characters.
   */
  setRemainingTimeText(text: string): void {
    this.__time.textContent = text;
  }
}
