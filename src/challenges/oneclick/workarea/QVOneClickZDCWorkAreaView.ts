/*
 * Puts the header, toolbar, player grid, review button and tabs of the work area together and
 * hides them behind one set of events. Calls from the controller go down to the part concerned,
 * while taps and grid events come up through `passOn`, which drops them when interaction is off.
 * The view holds no players and no selection of its own; it shows what it is told. `init` has to
 * run before the setters, because it initialises the parts and adds the tabs.
 */
import { isPhone } from '../../../core/appMain.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { UIPaginationEvent } from '../../../core/constants/interfaceEnums.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVFloatingImageButtonControl } from '../../../ui/controls/QVFloatingImageButtonControl.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import { KXFilterBarView, type FilterBarSelection } from '../../../ui/controls/tabs/KXFilterBarView.ts';
import { QVOneClickZDCHeaderView } from './QVOneClickZDCHeaderView.ts';
import { QVOneClickZDCItemGridView, type PaginationVisibility } from './QVOneClickZDCItemGridView.ts';
import { OneClickZDCWorkAreaTab, type ItemEntry } from './QVOneClickZDCWorkAreaViewModel.ts';
import './QVOneClickZDCWorkAreaView.css';

/** What comes with `TAB_SELECTED`. */
export interface TabSelection {
  readonly tab: OneClickZDCWorkAreaTab;
}

/** Lifts the floating button above the way to the other pages. */
const REVIEW_FAB_OFFSET_VAR = '--qv-one-click-zdc-review-fab-offset';
const { CLUB, STORAGE, FAVOURITE } = OneClickZDCWorkAreaTab;

/** Where the user chooses players for a challenge that asks for no squad. */
export class QVOneClickZDCWorkAreaView extends KXTargetActionView {
  static readonly Event = textEnum({
    TAB_SELECTED: 'QVOneClickZDCWorkAreaView.Event.TAB_SELECTED',
    REQUIREMENTS_TAP: 'QVOneClickZDCWorkAreaView.Event.REQUIREMENTS_TAP',
    ITEM_SELECTED: 'QVOneClickZDCWorkAreaView.Event.ITEM_SELECTED',
    CHEVRON_TAP: 'QVOneClickZDCWorkAreaView.Event.CHEVRON_TAP',
    ITEM_DRAG_SELECTED: 'QVOneClickZDCWorkAreaView.Event.ITEM_DRAG_SELECTED',
    FILTER_TAP: 'QVOneClickZDCWorkAreaView.Event.FILTER_TAP',
    DESELECT_TAP: 'QVOneClickZDCWorkAreaView.Event.DESELECT_TAP',
    AUTO_SELECT: 'QVOneClickZDCWorkAreaView.Event.AUTO_SELECT',
    REVIEW_TAP: 'QVOneClickZDCWorkAreaView.Event.REVIEW_TAP',
    RETRY_TAP: 'QVOneClickZDCWorkAreaView.Event.RETRY_TAP',
  });

  private _header!: QVOneClickZDCHeaderView;
  private _filterButton!: QVImageButtonControl;
  private _deselectButton!: QVImageButtonControl;
  private _autoSelectButton!: QVStandardButtonControl;
  private _grid!: QVOneClickZDCItemGridView;
  private _reviewButton!: QVFloatingImageButtonControl;
  private _tabs!: KXFilterBarView;

  /**
   * The parts are only created and placed here; `init` wakes them later. The accessible names and
   * the button texts follow in `initButtons`.
   */
  protected override _generate(): HTMLElement {
    this._header = this._own(new QVOneClickZDCHeaderView());
    this._filterButton = this._own(new QVImageButtonControl());
    this._filterButton.addClass('filter-btn');
    this._deselectButton = this._own(new QVImageButtonControl());
    this._deselectButton.addClass('qv-one-click-zdc-work-area-view--deselect-btn');
    this._autoSelectButton = this._own(new QVStandardButtonControl());
    this._autoSelectButton.addClass('mini');
    this._grid = this._own(new QVOneClickZDCItemGridView());
    this._reviewButton = this._own(new QVFloatingImageButtonControl());
    this._reviewButton.addClass('qv-one-click-zdc-work-area-view--review-btn');
    this._tabs = this._own(new KXFilterBarView());
    return el(
      'div.qv-one-click-zdc-work-area-view',
      this._header,
      el(
        'div.qv-one-click-zdc-work-area-view--toolbar',
        el('h2.qv-one-click-zdc-work-area-view--title.k-cut', services.Localization.localize('dock.label.workArea')),
        this._filterButton,
        this._deselectButton,
        this._autoSelectButton,
      ),
      el('div.qv-one-click-zdc-work-area-view--body', this._grid, this._reviewButton),
      this._tabs,
    );
  }

  override init(): void {
    super.init();
    // The four buttons are missing from this list because `initButtons` initialises them while it
    // connects their taps.
    for (const part of [this._header, this._grid, this._tabs]) part.init();
    this.initTabs();
    this.initButtons();
    this.passOnEvents();
    // Nothing is chosen at first, so there is nothing to review or to give back. Both calls need
    // the buttons to be initialised already. The controller corrects them with its first refresh.
    this.setReviewButtonDisplay(false);
    this.setDeselectEnabled(false);
    this.setInteractionState(true);
  }

  setActiveTab(tab: OneClickZDCWorkAreaTab): void {
    this._tabs.setActiveTab(tab);
  }

  setTabCount(tab: OneClickZDCWorkAreaTab, count: number): void {
    this._tabs.setTabCount(tab, count);
  }

  setRequirementsSummary(text: string): void {
    this._header.setRequirementsSummary(text);
  }

  setProgressBar(submitted: number, selected: number, required: number): void {
    this._header.setProgressBar(submitted, selected, required);
  }

  /**
   * `hasFailed` goes along with the entries because an empty list alone can't tell "no players"
   * from "not loaded".
   */
  setItems(entries: readonly ItemEntry[], hasFailed: boolean): void {
    this._grid.setItems(entries, hasFailed);
  }

  setItemSelected(item: QVItemEntity, selected: boolean): void {
    this._grid.setItemSelected(item, selected);
  }

  scrollToTop(): void {
    this._grid.scrollToTop();
  }

  scrollItemIntoView(itemId: ItemId): void {
    this._grid.scrollItemIntoView(itemId);
  }

  /**
   * Changes the marks in the grid and nothing else; the controller has to take the players out of
   * the view model itself.
   */
  clearSelection(): void {
    this._grid.clearSelection();
  }

  /**
   * The two flags are independent: on the first of several pages they are `false` and `true`, on a
   * sole page both are `false`.
   */
  setPaginationState(hasPrevious: boolean, hasNext: boolean): void {
    this._grid.setPaginationState(hasPrevious, hasNext);
  }

  setAutoSelectEnabled(enabled: boolean): void {
    this._autoSelectButton.setInteractionState(enabled);
  }

  setDeselectEnabled(enabled: boolean): void {
    this._deselectButton.setInteractionState(enabled);
  }

  setReviewButtonDisplay(shown: boolean): void {
    this._reviewButton.setDisplay(shown);
  }

  private initTabs(): void {
    const { Item, Localization } = services;
    this._tabs.addTab(CLUB, Localization.localize('nav.label.club'));
    this._tabs.addTab(STORAGE, Localization.localize('navbar.label.storage'));
    if (Item.isFavoritePlayersEnabled()) {
      this._tabs.addTab(FAVOURITE, Localization.localize('zdc.oneclick.workarea.tab.favourite'));
    }
    // Comes after the last `addTab`, so that the layout counts the favourites tab when there is
    // one.
    this._tabs.layoutSubviews();
    this._tabs.addTarget(
      this,
      (_tabs, _event, { id }: FilterBarSelection) =>
        this.passOn(QVOneClickZDCWorkAreaView.Event.TAB_SELECTED, { tab: id }),
      EventType.TAP,
    );
  }

  /** The filters stay from one challenge to the next: the button shows that players are left out. */
  setFiltered(on: boolean): void {
    this._filterButton.setSelected(on);
  }

  /**
   * Pairs each button with its event, so a new button needs one more row here besides its creation
   * in `_generate`.
   */
  private initButtons(): void {
    const { Localization } = services;
    const { FILTER_TAP, DESELECT_TAP, AUTO_SELECT, REVIEW_TAP } = QVOneClickZDCWorkAreaView.Event;
    const deselect = Localization.localize('zdc.oneclick.workarea.deselectall');
    const buttons = [
      [this._filterButton, FILTER_TAP],
      [this._deselectButton, DESELECT_TAP],
      [this._autoSelectButton, AUTO_SELECT],
      [this._reviewButton, REVIEW_TAP],
    ] as const;
    // Names and texts are set after this loop, once `init` has run for the buttons.
    for (const [button, event] of buttons) {
      button.init();
      button.addTarget(this, () => this.passOn(event), EventType.TAP);
    }
    this._filterButton.setAccessibleName(Localization.localize('zdc.oneclick.filters.title'));
    this._deselectButton.setAccessibleName(deselect);
    // On phones the button goes without text; the accessible name set above tells what it does on
    // either kind of device.
    if (!isPhone()) this._deselectButton.setText(deselect);
    this._autoSelectButton.setText(Localization.localize('zdc.oneclick.workarea.autoselect'));
    this._reviewButton.setAccessibleName(Localization.localize('zdc.oneclick.workarea.reviewselection'));
  }

  /**
   * Translates the grid's event names into the view's own, so the controller needs no targets on
   * the grid. A tap on a chevron, for instance, arrives as `ITEM_CHEVRON_TAP` and leaves as
   * `CHEVRON_TAP` with the same data. The two paging names are equal on both sides.
   */
  private passOnEvents(): void {
    const { Event } = QVOneClickZDCWorkAreaView;
    const { ITEM_SELECTED, ITEM_CHEVRON_TAP, ITEM_DRAG_SELECTED, PAGINATION_VISIBILITY_CHANGED, RETRY_TAP } =
      QVOneClickZDCItemGridView.Event;
    const gridEvents = [
      [ITEM_SELECTED, Event.ITEM_SELECTED],
      [ITEM_CHEVRON_TAP, Event.CHEVRON_TAP],
      [ITEM_DRAG_SELECTED, Event.ITEM_DRAG_SELECTED],
      [RETRY_TAP, Event.RETRY_TAP],
      [UIPaginationEvent.PREVIOUS, UIPaginationEvent.PREVIOUS],
      [UIPaginationEvent.NEXT, UIPaginationEvent.NEXT],
    ] as const;
    for (const [event, own] of gridEvents) {
      this._grid.addTarget(this, (_grid, _event, data) => this.passOn(own, data), event);
    }
    // Stays inside the view: it concerns the place of the review button, so it neither leaves
    // through `passOn` nor depends on interaction being enabled.
    this._grid.addTarget(this, this.liftReviewButton, PAGINATION_VISIBILITY_CHANGED);
    const { REQUIREMENTS_TAP } = QVOneClickZDCHeaderView.Event;
    this._header.addTarget(this, () => this.passOn(Event.REQUIREMENTS_TAP), REQUIREMENTS_TAP);
  }

  /**
   * A visible height of 48 becomes `48px`, and 0 becomes `0px`, which takes the lift away again.
   * The variable is set on the button's own element, so it doesn't reach the rest of the work
   * area.
   */
  private liftReviewButton(_grid: object, _event: string, { visibleHeight }: PaginationVisibility): void {
    this._reviewButton.getRootElement().style.setProperty(REVIEW_FAB_OFFSET_VAR, `${visibleHeight}px`);
  }

  /**
   * The single way out for events of this view. With interaction disabled, taps, drags, paging and
   * retries all end here without a trace.
   */
  private passOn(event: string, data?: unknown): void {
    if (this.isInteractionEnabled()) this._triggerActions(event, data);
  }
}
