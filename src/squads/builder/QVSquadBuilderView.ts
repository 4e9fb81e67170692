/*
 * Extends the form of the club's search with an explanatory text, a filter for formations and
 * switches that matter only when a whole squad is built. The controls are created in
 * `_generate()`, get their texts and options in `init()`, and the switches are added by a separate
 * call to `setupSearchOptions()`, which depends on the squad at hand. The form decides nothing
 * itself: its owner reads the formation filter and listens to the buttons.
 */
import { QVSearchFilterControl } from '../../cards/search/filters/QVSearchFilterControl.ts';
import { QVClubSearchFiltersView, type SearchOptions } from '../../club/search/QVClubSearchFiltersView.ts';
import { UISortOptionType } from '../../core/constants/interfaceEnums.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { factories, services } from '../../registries.ts';
import type { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { KXParagraphTextView } from '../../ui/controls/texts/KXParagraphTextView.ts';
import './QVSquadBuilderView.css';

/** Which switches the form has, beside the one for players that the club doesn't own. */
interface BuildOptions extends SearchOptions {
  readonly includeReplaceToggle?: boolean;
  readonly includeIgnorePositionToggle?: boolean;
}

const { CONCEPT, IGNORE_POSITION, REPLACE } = UISortOptionType;

/** The form of a search for whole squads: that of the club's search, with a formation. */
export class QVSquadBuilderView extends QVClubSearchFiltersView {
  /**
   * Both fields are set in `_generate()`, hence the `!`; neither can be used before that has run.
   */
  private _info!: KXParagraphTextView;
  private _formationFilter!: QVSearchFilterControl;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-squad-builder-view');
    this._info = this._own(new KXParagraphTextView());
    this._info.addClass('qv-squad-builder-view--info');
    this._formationFilter = this._own(new QVSearchFilterControl());
    return root;
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._info.setText(Localization.localize('squadbuilder.infoText'));
    this.appendPinnedItemView(this._info);
    this._formationFilter.init();
    this._formationFilter.setDefaultLabel(Localization.localize('search.pagination.formation'));
    this._formationFilter.setPictures(({ id }) => AssetLocationUtils.getFormationImageUri(Number(id)));
    this._formationFilter.setOptions(factories.DataProvider.getFormationDP());
    this._filters.addSubview(this._formationFilter);
    this._filters.layoutSubviews();
    this.getBuildButton().setText(Localization.localize('button.build'));
  }

  /**
   * The two switches that only this form knows are taken out here, so the club's form gets just
   * the remaining options.
   */
  override setupSearchOptions({ includeReplaceToggle, includeIgnorePositionToggle, ...options }: BuildOptions): void {
    const { Localization } = services;
    const toggles = this.getSortOptions();
    toggles.addToggleCell(CONCEPT, Localization.localize('squadbuilder.toggles.conceptSquad'));
    if (includeReplaceToggle) {
      toggles.addToggleCell(REPLACE, Localization.localize('squadbuilder.toggles.replacePlayersSquad'));
    }
    // The favorites switch comes after the spread, so it wins over whatever the caller passed. The
    // order of these calls is the order in which switches are added: concept, replace, those of
    // the club's form, then ignoring positions.
    super.setupSearchOptions({ ...options, includeFavoritesToggle: true }); // the switches always have their place
    if (includeIgnorePositionToggle) {
      toggles.addToggleCell(IGNORE_POSITION, Localization.localize('search.sort.ignorePosition'));
    }
    this.setSortOptions(factories.DataProvider.getSortTypeDP());
  }

  /** Whole squads have no name to search for. */
  override togglePlayerNameRow(): void {
    // The argument is fixed, so a call that asks for the row still leaves it hidden.
    super.togglePlayerNameRow(false);
  }

  getFormationFilter(): QVSearchFilterControl {
    return this._formationFilter;
  }

  getBuildButton(): QVStandardButtonControl {
    // It's the club form's search button under another label, so a listener on either getter's
    // result hears the same taps.
    return this.getSearchButton();
  }
}
