/*
 * Adds a slider for the height of the defensive line, with its value beside it, to the cards that
 * the base class shows for the styles. A drag goes out as `RANGE_CHANGED` and changes neither the
 * number nor the cards here; whoever listens sets them in return. Values set from outside move the
 * slider without an event, so the two directions can't set each other off.
 */
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import type { RangeChange } from './QVRangeControl.ts';
import { QVTacticsEditRangeControl } from './QVTacticsEditRangeControl.ts';
import { StyleSelectView } from './StyleSelectView.ts';

/** What the view tells when the user moves the line. */
export interface LineHeightChange {
  /**
   * Holds the slider's value, which the view controller takes as the height of the line.
   */
  readonly defLineWidth: number;
}

/** How a team can defend, and how high up the pitch. */
export class QVTacticsDefensiveStyleSelectView extends StyleSelectView {
  static readonly Event = textEnum({
    STYLE_CHANGE: 'QVTacticsfensiveStyleSelectView.Event.STYLE_CHANGE',
    RANGE_CHANGED: 'QVTacticsDefensiveStyleSelectView.Event.RANGE_CHANGED',
    SAVE_TACTICS: 'QVTacticsDefensiveStyleSelectView.Event.SAVE_TACTICS',
  });

  protected override readonly _events = QVTacticsDefensiveStyleSelectView.Event;
  private __value!: HTMLElement;
  private _styleRange!: QVTacticsEditRangeControl;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    this._styleRange = this._own(new QVTacticsEditRangeControl());
    // Needs the layout of the base class, as the slider is placed right behind its description.
    this.__description.after(
      el('div.tactics-style-select-view--height', this._styleRange, (this.__value = el('output'))),
    );
    return root;
  }

  override init(): void {
    super.init();
    this._header.setTitle(services.Localization.localize('tactics.label.defensive'));
    this.setDescription(services.Localization.localize('tactics.defensiveApproach.description'));
    this._styleRange.init();
    // `INPUT` comes at each step, so the end of a drag would tell nothing new.
    this._styleRange.addTarget(this, this.onRangeControlChange, EventType.INPUT);
  }

  setDefensiveOptions(options: readonly QVDataProviderEntryDTO[]): void {
    this._setOptions(options, false);
  }

  /**
   * The limits go before the value, because the browser fits a value into the limits that hold
   * when it is set.
   */
  setStyleRange(min: number, max: number, step: number, value: number): void {
    this.setValueLabel(value);
    this._styleRange.setLabel(services.Localization.localize('tactics.label.lineHeight'));
    this._styleRange.setMin(min);
    this._styleRange.setMax(max);
    this._styleRange.setStep(step);
    this._styleRange.setValue(value);
  }

  /**
   * Leaves the number beside the slider as it is; `setValueLabel` has to follow suit.
   */
  setStyleRangeValue(value: number): void {
    this._styleRange.setValue(value);
  }

  setValueLabel(value: number): void {
    this.__value.textContent = String(value);
  }

  private onRangeControlChange(_range: object, _event: string, { value }: RangeChange): void {
    if (!this.isInteractionEnabled()) return;
    const change: LineHeightChange = { defLineWidth: value };
    this._triggerActions(QVTacticsDefensiveStyleSelectView.Event.RANGE_CHANGED, change);
  }
}
