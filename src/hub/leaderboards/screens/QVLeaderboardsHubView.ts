/*
 * Lays out the leaderboard screen: category tabs, a header with title and filter button, column
 * titles and the list of rows. The controller sets titles, categories and entries and reaches the
 * tabs and buttons through getters. The view owns the rows and replaces them all with each new
 * list. Whether rows show a platform is decided as they are built, so showGlobalPlatforms() has to
 * be called before setLeaderboardEntries().
 */
import { numericEnum, textEnum, type EnumValue } from '../../../core/base/enums.ts';
import type { QVLeaderboardOptionDTO } from '../../../cards/search/options/QVLeaderboardOptionDTO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVFloatingImageButtonControl } from '../../../ui/controls/QVFloatingImageButtonControl.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { KXFilterBarView } from '../../../ui/controls/tabs/KXFilterBarView.ts';
import type { QVLeaderboardEntryDTO } from '../QVLeaderboardEntryDTO.ts';
import { QVLeaderboardsEntryView } from './QVLeaderboardsEntryView.ts';
import './QVLeaderboardsHubView.css';

/**
 * The names must be the same as the keys of Style, as setCategoryIcon() goes from one to the other
 * by name.
 */
const CategoryIcon = numericEnum({ BUILDER: 0, COLLECTOR: 1, COMPETITOR: 2, TRADER: 3 });
type CategoryIcon = EnumValue<typeof CategoryIcon>;

const Style = textEnum({
  BUILDER: 'qv-leaderboards-hub--builder',
  COLLECTOR: 'qv-leaderboards-hub--collector',
  COMPETITOR: 'qv-leaderboards-hub--competitor',
  TRADER: 'qv-leaderboards-hub--trader',
});
const { COINS, NONE } = QVLeaderboardsEntryView.ScoreType;

/** One leaderboard, and the ways to the others. */
export class QVLeaderboardsHubView extends KXView {
  static readonly CategoryIcon = CategoryIcon;
  private _tabMenu!: KXFilterBarView;
  private _filterButton!: QVImageButtonControl;
  private _floatingFilterButton!: QVFloatingImageButtonControl;
  private __header!: HTMLElement;
  private __category!: HTMLElement;
  private __gameTagTitle!: HTMLElement;
  private __platformTitle!: HTMLElement;
  private __scoreTitle!: HTMLElement;
  private __list!: HTMLElement;
  /**
   * The rows now in the list, kept so that they can be deallocated when the next list comes.
   */
  private entryViews: QVLeaderboardsEntryView[] = [];
  /**
   * Read when rows are built. Changing it leaves the rows already shown as they are.
   */
  private _showGlobalPlatforms = false;

  protected override _generate(): HTMLElement {
    const { Localization } = services;
    this._tabMenu = this._own(new KXFilterBarView());
    // There are two filter buttons, one in the header and one floating above the list. Both open
    // the same sheet, and both carry "filter-btn".
    this._filterButton = this._own(new QVImageButtonControl());
    this._filterButton.addClass('filter-btn');
    this._floatingFilterButton = this._own(new QVFloatingImageButtonControl());
    this._floatingFilterButton.addClass('filter-btn qv-leaderboards-hub--floating-filter-btn');
    return el(
      'div.qv-leaderboards-hub',
      this._tabMenu,
      el(
        'div.sm-qv-content-container.qv-content-container',
        el(
          'div.qv-pinned-list-container.qv-content',
          (this.__header = el(
            'div.qv-leaderboards-hub--header',
            (this.__category = el('h2.qv-leaderboards-hub--category')),
            this._filterButton,
          )),
          el(
            'div.qv-leaderboards-hub--titles',
            el('span.qv-leaderboards-hub--title-rank', Localization.localize('LOC_LB_RANK')),
            (this.__gameTagTitle = el('span.qv-leaderboards-hub--title-gametag')),
            (this.__platformTitle = el(
              'span.qv-leaderboards-hub--title-platform',
              Localization.localize('leaderboard.filters.platform'),
            )),
            (this.__scoreTitle = el('span.qv-leaderboards-hub--title-score')),
          ),
          this._floatingFilterButton,
          (this.__list = el('ol.qv-pinned-list')),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    for (const button of [this._filterButton, this._floatingFilterButton]) {
      button.init();
      button.setAccessibleName(services.Localization.localize('leaderboard.filters.title'));
    }
    // Starts without the platform column, to suit the default "local", where each club is on the
    // user's own platform.
    this.showGlobalPlatforms(false);
  }

  override dealloc(): void {
    // Rows are freed while the view that holds them is still whole.
    this.clearLeaderboardEntries();
    super.dealloc();
  }

  override setInteractionState(enabled: boolean): void {
    super.setInteractionState(enabled);
    // The tabs are switched along with the view, so that no other category can be chosen while
    // interaction is off.
    this._tabMenu.setInteractionState(enabled);
  }

  getTabMenu(): KXFilterBarView {
    return this._tabMenu;
  }

  getFilterButton(): QVImageButtonControl {
    return this._filterButton;
  }

  getFloatingFilterButton(): QVFloatingImageButtonControl {
    return this._floatingFilterButton;
  }

  setCategories(options: readonly QVLeaderboardOptionDTO[]): void {
    // Old tabs go first, because the categories are set again each time the screen appears and
    // would otherwise pile up.
    this._tabMenu.clearTabs();
    for (const { id, display } of options) this._tabMenu.addTab(id, services.Localization.localize(display));
    // Laid out once, after the last tab has been added.
    this._tabMenu.layoutSubviews();
  }

  setActiveCategory(id: string): void {
    this._tabMenu.setActiveTab(id);
  }

  setLeaderboardEntries(entries: readonly QVLeaderboardEntryDTO[]): void {
    // The old rows must go before entryViews is overwritten below, or nothing would be left to
    // deallocate them by.
    this.clearLeaderboardEntries();
    this.entryViews = entries.map((entry) => {
      const row = new QVLeaderboardsEntryView();
      row.init();
      row.setRank(entry.rank);
      row.setBadge(entry.teamId);
      row.setGamerTag(entry.persona);
      // Builder scores are plain numbers, while the other categories are shown with the coin mark.
      row.setScore(entry.score, entry.category === 'builder' ? NONE : COINS);
      // On the "friends" view notFriends is false, which lets a PC club be marked "kx" instead of
      // "genericPC".
      row.setPlatform(entry.platform, entry.view !== 'friends', this._showGlobalPlatforms);
      // The row becomes a subview of this view, but its element goes into the list.
      this.addSubview(row, this.__list);
      return row;
    });
    this.layoutSubviews();
    // A new leaderboard starts at its top, even if the user had scrolled down the former one.
    this.__list.scrollTop = 0;
  }

  clearLeaderboardEntries(): void {
    // splice(0) empties the array and returns what was in it, so a second call finds no rows and
    // frees nothing twice.
    for (const row of this.entryViews.splice(0)) row.dealloc();
  }

  setCategoryIcon(icon: CategoryIcon): void {
    // All four styles are removed first, so the header never wears two.
    this.__header.classList.remove(...Object.values(Style));
    // The enum also maps numbers to names: 2 gives "COMPETITOR", and that key gives
    // "qv-leaderboards-hub--competitor".
    this.__header.classList.add(Style[CategoryIcon[icon] as keyof typeof Style]);
  }

  setCategoryTitle(text: string): void {
    this.__category.textContent = text;
  }

  setGameTagTitle(text: string): void {
    this.__gameTagTitle.textContent = text;
  }

  setScoreTitle(text: string): void {
    this.__scoreTitle.textContent = text;
  }

  showGlobalPlatforms(show: boolean): void {
    this._showGlobalPlatforms = show;
    // An empty string hands the display back to the style sheet. Only the column's title is hidden
    // here; the rows' marks depend on the flag.
    this.__platformTitle.style.display = show ? '' : 'none';
  }
}
