/*
 * Shows a dropdown of sort orders with a reset and a submit button, and reports what the user does
 * through events. Choosing in the dropdown triggers nothing by itself: the value is read when
 * submit is tapped. Nothing is sorted here, so whoever listens has to act on the events. The
 * controls are built in _generate and get their texts, options and handlers in init.
 */
import type { SearchSortOrder } from '../../backend/wire/search.ts';
import { textEnum } from '../../core/base/enums.ts';
import { factories, services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVDropDownControl } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import './QVAcademyFiltersView.css';

/** Lets the user choose the order of the evolutions. */
export class QVAcademyFiltersView extends KXTargetActionView {
  static readonly Event = textEnum({
    /** Comes with the chosen order as `sortOption`. */
    SUBMIT: 'QVAcademyFiltersView.SUBMIT',
    RESET: 'QVAcademyFiltersView.RESET',
  });

  /**
   * These three are assigned in _generate and not in a constructor, so it has to have run before
   * init uses them.
   */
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
      'div.qv-academy-filters-view',
      el(
        'div.qv-academy-filters-view--dropdown-container',
        el('h2.qv-academy-filters-view--dropdown-label', services.Localization.localize('objectives.filters.orderby')),
        this._sortOptions,
      ),
      el('div.qv-academy-filters-view--button-group.qv-st-button-group', this._btnReset, this._btnSubmit),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._sortOptions.init();
    // The visible label is a plain heading that isn't tied to the control, so the same text is set
    // as its accessible name.
    this._sortOptions.setAccessibleName(Localization.localize('objectives.filters.orderby'));
    this._sortOptions.setOptions(factories.DataProvider.getAcademyGroupSortDP());
    this._btnReset.init();
    this._btnReset.setText(Localization.localize('search.filter.reset'));
    // Only tells the listener: the dropdown keeps its value until setSortOption is called.
    this._btnReset.addTarget(this, () => this._triggerActions(QVAcademyFiltersView.Event.RESET), EventType.TAP);
    this._btnSubmit.init();
    this._btnSubmit.setText(Localization.localize('search.filter.submit'));
    this._btnSubmit.addTarget(this, this.onSubmit, EventType.TAP);
  }

  /**
   * To be called after init, which supplies the options that the value is looked up in.
   */
  setSortOption(order: SearchSortOrder): void {
    this._sortOptions.setIndexByValue(order);
  }

  private onSubmit(): void {
    // The cast checks nothing at run time; it relies on the options holding sort orders as their
    // values.
    const sortOption = this._sortOptions.value as SearchSortOrder;
    this._triggerActions(QVAcademyFiltersView.Event.SUBMIT, { sortOption });
  }
}
