/*
 * Shows three drop-downs for platform, view and period, with a reset and a submit button. The
 * owner fills the drop-downs, then selects values in them, and reads the choice back with
 * getSelection(). The buttons change nothing here: they only fire the RESET and SUBMIT events, and
 * the owner decides what follows.
 */
import { textEnum } from '../../../core/base/enums.ts';
import type { QVLeaderboardOptionDTO } from '../../../cards/search/options/QVLeaderboardOptionDTO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVDataProviderEntryDTO } from '../../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import type { QVLeaderboardPermutationDTO } from '../QVLeaderboardPermutationDTO.ts';
import './QVLeaderboardFiltersView.css';

const Event = textEnum({
  SUBMIT: 'QVLeaderboardFiltersView.SUBMIT',
  RESET: 'QVLeaderboardFiltersView.RESET',
});

/**
 * The index is the option's place in the list and the id is its value, so select() can look an
 * entry up by id and getSelection() gives the id back. Only the display text is localized.
 */
function fill(dropDown: QVDropDownControl, options: readonly QVLeaderboardOptionDTO[]): void {
  const { Localization } = services;
  dropDown.setOptions(
    options.map(({ id, display }, index) => new QVDataProviderEntryDTO(index, id, Localization.localize(display))),
  );
}

/** Whom a leaderboard lists, and over which time. */
export class QVLeaderboardFiltersView extends KXTargetActionView {
  static readonly Event = Event;
  private _platform!: QVDropDownControl;
  private _view!: QVDropDownControl;
  private _period!: QVDropDownControl;
  private _resetBtn!: QVStandardButtonControl;
  private _submitBtn!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    // The label serves twice, as visible text and as the control's accessible name, because the
    // span isn't tied to the drop-down in the markup.
    const createRow = (dropDown: QVDropDownControl, key: string): HTMLElement => {
      const label = services.Localization.localize(key);
      dropDown.setAccessibleName(label);
      return el(
        'div.qv-leaderboards-filter--dropdown-container',
        el('span.qv-leaderboards-filter--dropdown-label', label),
        dropDown,
      );
    };
    // The controls must exist before the markup below is built, since createRow puts them into it.
    // _own ties them to this view.
    this._platform = this._own(new QVDropDownControl());
    this._view = this._own(new QVDropDownControl());
    this._period = this._own(new QVDropDownControl());
    this._resetBtn = this._own(new QVStandardButtonControl());
    this._submitBtn = this._own(new QVStandardButtonControl());
    this._submitBtn.addClass('primary');
    return el(
      'div.qv-leaderboards-filter-view',
      createRow(this._platform, 'leaderboard.filters.platform'),
      createRow(this._view, 'LOC_LB_VIEW'),
      createRow(this._period, 'LOC_LB_PERIOD'),
      el('div.qv-leaderboards-button-group', this._resetBtn, this._submitBtn),
    );
  }

  override init(): void {
    super.init();
    // The controls are made in _generate() but initialized here, before they get texts and
    // targets.
    for (const control of [this._platform, this._view, this._period, this._resetBtn, this._submitBtn]) control.init();
    this._resetBtn.setText(services.Localization.localize('search.filter.reset'));
    this._submitBtn.setText(services.Localization.localize('search.filter.submit'));
    // A tap is turned into the view's own event, so the owner needn't know the buttons.
    this._resetBtn.addTarget(this, () => this._triggerActions(Event.RESET), EventType.TAP);
    this._submitBtn.addTarget(this, () => this._triggerActions(Event.SUBMIT), EventType.TAP);
  }

  setViewOptions(options: readonly QVLeaderboardOptionDTO[]): void {
    fill(this._view, options);
  }

  setPeriodOptions(options: readonly QVLeaderboardOptionDTO[]): void {
    fill(this._period, options);
  }

  setPlatformOptions(options: readonly QVLeaderboardOptionDTO[]): void {
    fill(this._platform, options);
  }

  /** What isn't offered leaves the choice as it is. */
  select({ view, period, platform }: QVLeaderboardPermutationDTO): void {
    // Options have to be set before this: a value is looked up among the entries that the
    // drop-down has at that moment.
    this._view.setIndexByValue(view);
    this._period.setIndexByValue(period);
    this._platform.setIndexByValue(platform);
  }

  getSelection(): Pick<QVLeaderboardPermutationDTO, 'view' | 'period' | 'platform'> {
    // The category is missing on purpose from the type, as no control here chooses it.
    return { view: this._view.value, period: this._period.value, platform: this._platform.value };
  }
}
