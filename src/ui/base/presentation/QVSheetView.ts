/*
 * Builds a panel with a header and a slot for another view's element, and turns presses into two
 * events. A tap on the backdrop becomes SHIELDPRESS in the base class, and the exit button's tap
 * becomes EXITPRESS here. The setters write into elements that `_generate` creates, so `init`
 * comes before them.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { QVImageButtonControl } from '../../controls/QVImageButtonControl.ts';
import { el } from '../el.ts';
import { EventType } from '../EventType.ts';
import type { KXView } from '../KXView.ts';
import { ShieldView } from './ShieldView.ts';
import './QVSheetView.css';

/** A panel that rises from the bottom, with a title and an exit button. */
export class QVSheetView extends ShieldView {
  static readonly Event = textEnum({
    /** The backdrop beside the panel was tapped. */
    SHIELDPRESS: 'QVSheetView.Event.SHIELDPRESS',
    EXITPRESS: 'QVSheetView.Event.EXITPRESS',
  });

  protected override readonly _shieldPressEvent = QVSheetView.Event.SHIELDPRESS;
  private __sheetTitle!: HTMLElement;
  private __sheetContent!: HTMLElement;
  private _exitBtn!: QVImageButtonControl;

  protected override _generate(): HTMLElement {
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    // The root is the backdrop: `_tapDetected` reports a shield press only when the tap's target
    // is the root itself, so taps inside the container don't count.
    return el(
      'div.qv-sheet-view',
      el(
        'div.qv-sheet-container',
        el('header.qv-sheet-view-header', (this.__sheetTitle = el('h1')), this._exitBtn),
        (this.__sheetContent = el('div.qv-sheet-content')),
      ),
    );
  }

  override init(): void {
    super.init();
    this._exitBtn.init();
    this._exitBtn.setAccessibleName(services.Localization.localize('button.close'));
    this._exitBtn.addTarget(this, this._exitTapped, EventType.TAP);
  }

  /** Shows the view on the panel; it does not become a subview. */
  addSheetSubview(view: KXView): void {
    // Nothing is cleared first: a second view would stand below the first.
    this.__sheetContent.append(view.getRootElement());
  }

  setSheetTitle(title: string): void {
    this.__sheetTitle.textContent = title;
    this.getRootElement().ariaLabel = title;
  }

  /**
   * Both classes are set each time, so going from 'medium' to 'large' drops the former; any other
   * value leaves neither.
   */
  setStyle(detent: string): void {
    this.toggleClass('medium-detent', detent === 'medium');
    this.toggleClass('large-detent', detent === 'large');
  }

  protected _exitTapped(): void {
    this._triggerActions(QVSheetView.Event.EXITPRESS);
  }
}
