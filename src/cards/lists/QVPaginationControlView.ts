/*
 * Shows a previous and a next button and passes their taps on to its own targets as pagination
 * events. It keeps no page number: the owner answers the events and says through
 * `setPaginationState` which ways are open.
 */
import { UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVFlatButtonControl } from '../../ui/controls/QVFlatButtonControl.ts';
import './QVPaginationControlView.css';

/** The way to the previous and the next page. It tells what was tapped as a `UIPaginationEvent`. */
export class QVPaginationControlView extends KXTargetActionView {
  private _btnPrevious!: QVFlatButtonControl;
  private _btnNext!: QVFlatButtonControl;

  protected override _generate(): HTMLElement {
    this._btnPrevious = this._own(new QVFlatButtonControl());
    this._btnPrevious.addClass('pagination prev');
    this._btnNext = this._own(new QVFlatButtonControl());
    this._btnNext.addClass('pagination next');
    return el('div.qv-pagination-control-view', this._btnPrevious, this._btnNext);
  }

  override init(): void {
    super.init();
    const { Localization: texts } = services;
    this._btnPrevious.setText(texts.localize('label.prev'));
    this._btnNext.setText(texts.localize('label.next'));
    this._btnPrevious.addTarget(this, this._ePreviousTapped, EventType.TAP);
    this._btnNext.addTarget(this, this._eNextTapped, EventType.TAP);
    this._btnPrevious.init();
    this._btnNext.init();
    // Both buttons start hidden, until the owner tells which neighbouring pages exist.
    this.setPaginationState(false, false);
  }

  setPaginationState(hasPrevious: boolean, hasNext: boolean): void {
    this._btnPrevious.setDisplay(hasPrevious);
    this._btnNext.setDisplay(hasNext);
    // The bar itself goes only when both ways are closed: (true, false) keeps it with the previous
    // button alone, (false, false) hides it.
    this.setDisplay(hasPrevious || hasNext);
  }

  /**
   * A tap changes nothing here; the buttons stay as they are until the owner sets the state again.
   */
  private _ePreviousTapped(): void {
    this._triggerActions(UIPaginationEvent.PREVIOUS);
  }

  private _eNextTapped(): void {
    this._triggerActions(UIPaginationEvent.NEXT);
  }
}
