/*
 * Stacks the requirements on top of the review's action bar and presents the two as one view. Taps
 * on the bar are passed on as this view's own events, so a controller listens here and need not
 * know the bar. Content goes to the upper part through render, the button state to the lower
 * through setConfirmEnabled.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { el } from '../../../ui/base/el.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVZDCRequirementsView } from '../../details/QVZDCRequirementsView.ts';
import { QVOneClickZDCReviewActionBarView } from '../review/QVOneClickZDCReviewActionBarView.ts';
import './QVOneClickZDCReviewRequirementsView.css';

/** What a challenge asks for, over the buttons of the review. */
export class QVOneClickZDCReviewRequirementsView extends KXTargetActionView {
  static readonly Event = textEnum({
    BACK: 'QVOneClickZDCReviewRequirementsView.Event.BACK',
    CONFIRM: 'QVOneClickZDCReviewRequirementsView.Event.CONFIRM',
  });

  private _requirements!: QVZDCRequirementsView;
  private _actionBar!: QVOneClickZDCReviewActionBarView;

  protected override _generate(): HTMLElement {
    this._requirements = this._own(new QVZDCRequirementsView());
    this._requirements.addClass('qv-one-click-zdc-review-requirements-view--requirements');
    this._actionBar = this._own(new QVOneClickZDCReviewActionBarView());
    this._actionBar.addClass('qv-one-click-zdc-review-requirements-view--action-bar');
    return el('div.qv-one-click-zdc-review-requirements-view', this._requirements, this._actionBar);
  }

  override init(): void {
    super.init();
    const { BACK, CONFIRM } = QVOneClickZDCReviewActionBarView.Event;
    const { Event } = QVOneClickZDCReviewRequirementsView;
    this._requirements.init();
    // The requirements view brings a button bar of its own, which would double the action bar
    // below.
    this._requirements.setButtonBarDisplay(false);
    this._requirements.setExpiryDisplay(false);
    this._actionBar.init();
    // BACK here is the bar's event, while Event.BACK is this view's; mixing them up would leave
    // listeners of this view unheard.
    this._actionBar.addTarget(this, () => this._triggerActions(Event.BACK), BACK);
    this._actionBar.addTarget(this, () => this._triggerActions(Event.CONFIRM), CONFIRM);
  }

  /**
   * The parameters are taken from the inner view's render, so a change to its signature carries
   * over without an edit here.
   */
  render(...args: Parameters<QVZDCRequirementsView['render']>): void {
    this._requirements.render(...args);
  }

  setConfirmEnabled(enabled: boolean): void {
    this._actionBar.setConfirmEnabled(enabled);
  }
}
