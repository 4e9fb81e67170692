/*
 * Builds a form with one dropdown for the order and two buttons, and turns taps on the buttons
 * into the events RESET and SUBMIT. Nothing is applied here: a listener fills the dropdown, hears
 * the event and acts on the order that comes with it. The controls are made in `_generate` and
 * wired in `init`, so the setters and getters need both to have run.
 */
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import type { ZDCSortOption } from './QVZDCSetsViewModel.ts';
import './QVZDCFiltersView.css';

/** Lets the user choose the order of the sets. */
export class QVZDCFiltersView extends KXTargetActionView {
  static readonly Event = textEnum({
    /** Comes with the chosen order as `sortOption`. */
    SUBMIT: 'QVZDCFiltersView.SUBMIT',
    RESET: 'QVZDCFiltersView.RESET',
  });

  private _sortOptions!: QVDropDownControl;
  private _btnReset!: QVStandardButtonControl;
  private _btnSubmit!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._sortOptions = this._own(new QVDropDownControl());
    this._btnReset = this._own(new QVStandardButtonControl());
    this._btnReset.addClass('text');
    this._btnSubmit = this._own(new QVStandardButtonControl());
    this._btnSubmit.addClass('primary');
    return el(
      'div.qv-zdc-filters-view',
      el(
        'div.qv-zdc-filters-view--dropdown-container',
        el('h2.qv-zdc-filters-view--dropdown-label', services.Localization.localize('common.filters.orderby')),
        this._sortOptions,
      ),
      el('div.qv-zdc-filters-view--button-group.qv-st-button-group', this._btnReset, this._btnSubmit),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    for (const part of [this._sortOptions, this._btnReset, this._btnSubmit]) part.init();
    this._sortOptions.setAccessibleName(Localization.localize('common.filters.orderby'));
    this._btnReset.setText(Localization.localize('search.filter.reset'));
    // RESET carries no data and leaves the dropdown as it is; a listener that wants another choice
    // shown calls `setSortOption`.
    this._btnReset.addTarget(this, () => this._triggerActions(QVZDCFiltersView.Event.RESET), EventType.TAP);
    this._btnSubmit.setText(Localization.localize('search.filter.submit'));
    this._btnSubmit.addTarget(this, this.onSubmit, EventType.TAP);
  }

  setSortOptions(options: readonly QVDataProviderEntryDTO[]): void {
    this._sortOptions.setOptions(options);
  }

  setSortOption(order: ZDCSortOption): void {
    // The order is looked up among the options by its value, so `setSortOptions` comes first.
    this._sortOptions.setDefaultIndexByValue(order, true);
  }

  getSortOptionDD(): QVDropDownControl {
    return this._sortOptions;
  }

  getSubmitBtn(): QVStandardButtonControl {
    return this._btnSubmit;
  }

  private onSubmit(): void {
    // Listeners get the order as a number, whatever form the dropdown keeps it in: '2' arrives as
    // 2. A value that isn't numeric would arrive as NaN.
    this._triggerActions(QVZDCFiltersView.Event.SUBMIT, { sortOption: Number(this._sortOptions.value) });
  }
}
