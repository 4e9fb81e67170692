/*
 * Provides the two buttons at the foot of the review and turns their taps into the events BACK and
 * CONFIRM. The bar decides nothing itself: the view around it listens to these events and tells it
 * whether confirming is possible.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import './QVOneClickZDCReviewActionBarView.css';

/** The way back to the players, and on to handing them in. */
export class QVOneClickZDCReviewActionBarView extends KXTargetActionView {
  static readonly Event = textEnum({
    BACK: 'QVOneClickZDCReviewActionBarView.Event.BACK',
    CONFIRM: 'QVOneClickZDCReviewActionBarView.Event.CONFIRM',
  });

  private _btnBack!: QVStandardButtonControl;
  private _btnConfirm!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._btnBack = this._own(new QVStandardButtonControl());
    this._btnConfirm = this._own(new QVStandardButtonControl());
    // The second class is what the one-click test looks for when it confirms, so renaming it means
    // changing the test and the styles as well.
    this._btnConfirm.addClass('primary qv-one-click-zdc-review-action-bar-view--confirm-btn');
    return el('div.qv-one-click-zdc-review-action-bar-view', this._btnBack, this._btnConfirm);
  }

  override init(): void {
    super.init();
    const { BACK, CONFIRM } = QVOneClickZDCReviewActionBarView.Event;
    this._btnBack.init();
    this._btnBack.setText(services.Localization.localize('common.dialog.back'));
    // The button's own tap is translated into an event of the bar, so listeners need not know
    // which control was pressed.
    this._btnBack.addTarget(this, () => this._triggerActions(BACK), EventType.TAP);
    this._btnConfirm.init();
    this._btnConfirm.setText(services.Localization.localize('zdc.oneclick.review.confirmsubmission'));
    this._btnConfirm.addTarget(this, () => this._triggerActions(CONFIRM), EventType.TAP);
  }

  /**
   * Affects the confirm button alone. The way back stays open even when there is nothing to hand
   * in.
   */
  setConfirmEnabled(on: boolean): void {
    this._btnConfirm.setInteractionState(on);
  }
}
