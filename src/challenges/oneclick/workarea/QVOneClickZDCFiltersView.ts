/*
 * Builds a form with two drop-downs, for order and trade status, and two buttons. The controls are
 * made in `_generate` and get their options, names and texts in `init`; the setters then choose
 * the values shown. Nothing is reported while the user changes a drop-down: `SUBMIT` carries both
 * current values at once, and `RESET` carries none.
 */
import type { SearchSortOrder, SearchUntradeables } from '../../../backend/wire/search.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { factories, services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVDropDownControl } from '../../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import './QVOneClickZDCFiltersView.css';

/** What comes with `SUBMIT`. */
export interface OneClickFilters {
  /**
   * Both fields are filled on each submit, also when the user has changed only one of the
   * drop-downs or neither.
   */
  readonly sortDirection: SearchSortOrder;
  readonly tradeStatus: SearchUntradeables;
}

/** Lets the user choose which players to see, and in which order. */
export class QVOneClickZDCFiltersView extends KXTargetActionView {
  static readonly Event = textEnum({
    SUBMIT: 'QVOneClickZDCFiltersView.Event.SUBMIT',
    RESET: 'QVOneClickZDCFiltersView.Event.RESET',
  });

  private _sortDirection!: QVDropDownControl;
  private _tradeStatus!: QVDropDownControl;
  private _btnReset!: QVStandardButtonControl;
  private _btnSubmit!: QVStandardButtonControl;

  /**
   * The controls have to exist before the tree is built, since they are placed in it. They are
   * still without options and texts at this point.
   */
  protected override _generate(): HTMLElement {
    const { Localization } = services;
    this._sortDirection = this._own(new QVDropDownControl());
    this._tradeStatus = this._own(new QVDropDownControl());
    this._btnReset = this._own(new QVStandardButtonControl());
    this._btnReset.addClass('text');
    this._btnSubmit = this._own(new QVStandardButtonControl());
    this._btnSubmit.addClass('primary');
    return el(
      'div.qv-one-click-zdc-filters-view',
      el('h2.qv-one-click-zdc-filters-view--label', Localization.localize('common.filters.orderby')),
      this._sortDirection,
      el('h2.qv-one-click-zdc-filters-view--label', Localization.localize('extendedPlayerInfo.general.tradeStatus')),
      this._tradeStatus,
      el('div.qv-one-click-zdc-filters-view--buttons.qv-st-button-group', this._btnReset, this._btnSubmit),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    for (const part of [this._sortDirection, this._tradeStatus, this._btnReset, this._btnSubmit]) part.init();
    this._sortDirection.setOptions(factories.DataProvider.getAcademyGroupSortDP());
    // The heading above is a plain `h2` that isn't tied to the control, so the same text is given
    // to the control as its accessible name.
    this._sortDirection.setAccessibleName(Localization.localize('common.filters.orderby'));
    this._tradeStatus.setOptions(factories.DataProvider.getOneClickZDCTradeStatusDP());
    this._tradeStatus.setAccessibleName(Localization.localize('extendedPlayerInfo.general.tradeStatus'));
    this._btnReset.setText(Localization.localize('search.filter.reset'));
    // Leaves the drop-downs as they are. Whoever listens decides what a reset means and which
    // values to show afterwards.
    this._btnReset.addTarget(this, () => this._triggerActions(QVOneClickZDCFiltersView.Event.RESET), EventType.TAP);
    this._btnSubmit.setText(Localization.localize('search.filter.submit'));
    this._btnSubmit.addTarget(this, this.onSubmit, EventType.TAP);
  }

  /**
   * Picks the option by its value rather than its position, so it belongs after `init`, which
   * supplies the options.
   */
  setSortDirection(value: SearchSortOrder): void {
    this._sortDirection.setDefaultIndexByValue(value, true);
  }

  setTradeStatus(value: SearchUntradeables): void {
    this._tradeStatus.setDefaultIndexByValue(value, true);
  }

  private onSubmit(): void {
    // `satisfies` checks the shape of the object, but the two casts are taken on trust: they hold
    // only as long as the options from `DataProvider` carry values of these types.
    this._triggerActions(QVOneClickZDCFiltersView.Event.SUBMIT, {
      sortDirection: this._sortDirection.value as SearchSortOrder,
      tradeStatus: this._tradeStatus.value as SearchUntradeables,
    } satisfies OneClickFilters);
  }
}
