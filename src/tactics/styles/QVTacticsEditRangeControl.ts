/*
 * Wraps the page's slider with a label and paints the track behind it. Events of the slider pass
 * through under their own names, after a repaint where the value has moved. Painting uses the
 * value, step, maximum and width of the moment, so the limits have to be set and the control laid
 * out before `setValue`.
 */
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVRangeControl, type RangeChange } from './QVRangeControl.ts';
import './QVTacticsEditRangeControl.css';

/** In px. */
const THUMB_WIDTH = 20;
const FILL = 'rgb(252, 252, 252)';
const REST = 'rgb(120, 120, 115)';

/** A slider with its label, over a track that is filled up to the value. */
export class QVTacticsEditRangeControl extends KXTargetActionView {
  private __label!: HTMLElement;
  private __track!: HTMLElement;
  private _range!: QVRangeControl;

  protected override _generate(): HTMLElement {
    this._range = this._own(new QVRangeControl());
    return el(
      'div.qv-tactics-edit-range-control',
      (this.__label = el('span.qv-tactics-edit-range-control--label')),
      el('div.qv-tactics-edit-range-control--track', (this.__track = el('div.inner')), this._range),
    );
  }

  override init(): void {
    super.init();
    this._range.init();
    this._range.addTarget(this, this.handleRangeEvent, EventType.INPUT);
    this._range.addTarget(this, this.handleRangeEvent, EventType.CHANGE);
    this.setInteractionState(true);
  }

  /**
   * Both need the state: the slider to refuse input, this view to drop events in
   * `handleRangeEvent`.
   */
  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this._range.setInteractionState(on);
  }

  setMin(value: number): void {
    this._range.setMin(value);
  }

  setMax(value: number): void {
    this._range.setMax(value);
  }

  setStep(value: number): void {
    this._range.setStep(value);
  }

  /**
   * Paints what the slider has made of the value, which the browser may have fitted into the
   * limits.
   */
  setValue(value: number): void {
    this._range.setValue(value);
    this.paintTrackProgress();
  }

  /**
   * The span isn't tied to the slider, so the slider gets the text as its accessible name too.
   */
  setLabel(text: string): void {
    this.__label.textContent = text;
    this._range.setAccessibleName(text);
  }

  handleRangeEvent(_sender: object, event: string, change: RangeChange): void {
    if (!this.isInteractionEnabled()) return;
    if (event === EventType.INPUT) this.paintTrackProgress();
    this._triggerActions(event, change);
  }

  /** Fills the track up to the thumb's near edge. Without a width, or with one step alone, there is nothing to fill. */
  private paintTrackProgress(): void {
    const [value, step, max] = [this._range.getValue(), this._range.getStep(), this._range.getMax()];
    const width = this._range.getRootElement().offsetWidth;
    const share = (value - step) * (((width - THUMB_WIDTH) / (max / step - 1) / width) * 100);
    // A width of 0 gives an infinite share or NaN, a maximum equal to the step NaN; the former
    // paint then stays.
    if (!Number.isFinite(share)) return;
    const isMirrored = document.documentElement.dir === 'rtl';
    // The gradient runs to the right in both directions, so for right-to-left the colours swap and
    // 93.33% becomes 6.67%. Two stops at the same place make a sharp edge.
    const [start, end, edge] = isMirrored ? [REST, FILL, 100 - share] : [FILL, REST, share];
    this.__track.style.background = `linear-gradient(to right, ${start} ${edge}%, ${end} ${edge}%)`;
  }
}
