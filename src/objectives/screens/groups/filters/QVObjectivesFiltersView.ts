/*
 * Builds the form with which a list of objective groups is sorted and filtered: two labelled
 * dropdowns, a reset and a submit button. The controller first supplies the entries, then the
 * selected values. Submitting reads both dropdowns and sends them out as one object; resetting
 * only reports the tap, and the controller decides which values to go back to.
 */
import type { ObjectiveFilterOption, ObjectiveSortOption } from '../../../../cards/search/options/optionEnums.ts';
import { textEnum } from '../../../../core/base/enums.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { QVDropDownControl } from '../../../../ui/controls/dropdowns/QVDropDownControl.ts';
import type { QVDataProviderEntryDTO } from '../../../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import './QVObjectivesFiltersView.css';

/** Which groups of objectives show, and in what order. */
export interface ObjectiveListOptions {
  readonly sortOption: ObjectiveSortOption;
  readonly filterOption: ObjectiveFilterOption;
}

/** Lets the user choose which groups of objectives show, and in what order. */
export class QVObjectivesFiltersView extends KXTargetActionView {
  static readonly Event = textEnum({
    /** Comes with the chosen `ObjectiveListOptions`. */
    SUBMIT: 'QVObjectivesFiltersView.SUBMIT',
    RESET: 'QVObjectivesFiltersView.RESET',
  });

  /**
   * These fields are assigned in _generate(), so nothing may read them before the view has been
   * generated.
   */
  private __sortLabel!: HTMLElement;
  private __filterLabel!: HTMLElement;
  private _sort!: QVDropDownControl;
  private _filter!: QVDropDownControl;
  private _resetBtn!: QVStandardButtonControl;
  private _submitBtn!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._sort = this._own(new QVDropDownControl());
    this._filter = this._own(new QVDropDownControl());
    this._resetBtn = this._own(new QVStandardButtonControl());
    this._resetBtn.addClass('text');
    this._submitBtn = this._own(new QVStandardButtonControl());
    this._submitBtn.addClass('primary');
    this.__sortLabel = el('h2.qv-objectives-filters-view--dropdown-label');
    this.__filterLabel = el('h2.qv-objectives-filters-view--dropdown-label');
    return el(
      'div.qv-objectives-filters-view',
      el('div.qv-objectives-filters-view--dropdown-container', this.__sortLabel, this._sort),
      el('div.qv-objectives-filters-view--dropdown-container', this.__filterLabel, this._filter),
      el('div.qv-objectives-filters-view--button-group.qv-st-button-group', this._resetBtn, this._submitBtn),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    const { RESET, SUBMIT } = QVObjectivesFiltersView.Event;
    // The controls are children of this view, and each is initialised here before it gets names
    // and listeners.
    for (const control of [this._sort, this._filter, this._resetBtn, this._submitBtn]) control.init();
    this.__sortLabel.textContent = Localization.localize('common.filters.orderby');
    this.__filterLabel.textContent = Localization.localize('objectives.filters.filterby');
    // The dropdowns take their accessible names from the visible labels, so the label texts must
    // be set before these lines. That way a screen reader names the same thing that is seen.
    this._sort.setAccessibleName(this.__sortLabel.textContent);
    this._filter.setAccessibleName(this.__filterLabel.textContent);
    // No values go along, and the dropdowns don't change by themselves: the listener has to set
    // them.
    this._resetBtn.addTarget(this, () => this._triggerActions(RESET), EventType.TAP);
    // The options are read inside the handler, so they are those at the time of the tap and not
    // those at init().
    this._submitBtn.addTarget(this, () => this._triggerActions(SUBMIT, this.getOptions()), EventType.TAP);
  }

  /**
   * Sets the button texts only. The dropdowns are filled by the setters below, which are
   * independent of this call.
   */
  render(): void {
    const { Localization } = services;
    this._submitBtn.setText(Localization.localize('search.filter.submit'));
    this._resetBtn.setText(Localization.localize('search.filter.reset'));
  }

  /**
   * The entries have to be set before setSortOption(), which finds its entry by value.
   */
  setSortOptions(entries: readonly QVDataProviderEntryDTO[]): void {
    this._sort.setOptions(entries);
  }

  /**
   * As with sorting, the entries come before the selected value.
   */
  setFilterOptions(entries: readonly QVDataProviderEntryDTO[]): void {
    this._filter.setOptions(entries);
  }

  /**
   * Selects by the enum's value and not by position, so the entries may come in any order.
   */
  setSortOption(option: ObjectiveSortOption): void {
    this._sort.setDefaultIndexByValue(option, true);
  }

  setFilterOption(option: ObjectiveFilterOption): void {
    this._filter.setDefaultIndexByValue(option, true);
  }

  /**
   * Hands out the control itself and not a copy, so what a caller changes on it shows in the form.
   */
  getSubmitBtn(): QVStandardButtonControl {
    return this._submitBtn;
  }

  getSortOptionDD(): QVDropDownControl {
    return this._sort;
  }

  getFilterOptionDD(): QVDropDownControl {
    return this._filter;
  }

  /**
   * Number() turns a dropdown value such as '2' into 2. The casts don't check that the enum has a
   * member with that number, so the entries given to the setters must carry values of the right
   * enum.
   */
  private getOptions(): ObjectiveListOptions {
    return {
      sortOption: Number(this._sort.value) as ObjectiveSortOption,
      filterOption: Number(this._filter.value) as ObjectiveFilterOption,
    };
  }
}
