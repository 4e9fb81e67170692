/*
 * Draws the weekly play counts as a bar of tabs above one area, which holds either the tiles, one
 * count's own page, or a notice that nothing is counted. A tap on a tab or tile changes nothing
 * here by itself: it goes out as TAB_SELECTED, and the listener answers by calling render with the
 * chosen category. The tabs have to be built by initTabMenu before render marks one of them as
 * active. Whatever the area shows is kept in one list, which is emptied before the next page is
 * drawn.
 */
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { KXFilterBarView, type FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import type { QVPlayerHealthEntity } from '../QVPlayerHealthEntity.ts';
import type { QVPlayerHealthStatEntity } from '../QVPlayerHealthStatEntity.ts';
import { QVPlayerHealthStatView } from './QVPlayerHealthStatView.ts';
import { QVPlayerHealthTileView } from './QVPlayerHealthTileView.ts';
import './QVPlayerHealthView.css';
import { DASHBOARD } from './QVPlayerHealthViewModel.ts';

const { MATCHES_PLAYED, TIME_SPENT_CONSOLE, TIME_SPENT_SARV_APP } = PlayerHealthStatId;
/** Parts of the play time, which shows as one. */
const times: readonly string[] = [TIME_SPENT_CONSOLE, TIME_SPENT_SARV_APP];

/**
 * These names are the whole outward contract of the view: it reports what the user wants and
 * leaves requests and state to the listener.
 */
const Events = textEnum({
  ENABLE_PLAYER_HEALTH: 'ENABLE_PLAYER_HEALTH',
  /** Comes with the page's id. */
  TAB_SELECTED: 'TAB_SELECTED',
  /** Comes with a `LimitChange`. */
  LIMIT_CHANGED: 'LIMIT_CHANGED',
});

/** A new limit, for the count on whose page it was set: the user may have gone on to another one. */
export interface LimitChange {
  readonly id: string;
  readonly limit: number;
}

/** The week's counts on an overview, and each on a page of its own. */
export class QVPlayerHealthView extends KXTargetActionView {
  static readonly Events = Events;

  /**
   * This and the tile area are assigned in _generate, so no method that touches them may run
   * before the root element has been built.
   */
  private _tabs!: KXFilterBarView;
  private __tiles!: HTMLElement;
  /**
   * Views now in the tile area. The tab bar is not among them, since it stays from one page to the
   * next.
   */
  private playerHealthSection: KXView[] = [];
  private readOnly = false;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-player-health-view',
      (this._tabs = this._own(new KXFilterBarView())),
      (this.__tiles = el('div.qv-player-health-view--tiles.qv-content-container')),
    );
  }

  override init(): void {
    super.init();
    this._tabs.init();
    this._tabs.addTarget(this, (_tabs, _event, { id }: FilterBarSelection) => this.select(String(id)), EventType.TAP);
  }

  override dealloc(): void {
    // Tiles and pages are not handed to _own as the tab bar is, so they are released here.
    this.clearViews();
    super.dealloc();
  }

  /** Who may not change anything sees the overview alone. */
  setReadOnly(on: boolean): void {
    // The tiles look at this flag when they are tapped, so a change also holds for tiles already
    // on screen.
    this.readOnly = on;
    this._tabs.setDisplay(!on);
  }

  initTabMenu(playerHealth: QVPlayerHealthEntity): void {
    const { Localization } = services;
    // This runs again after each successful read, and without the clearing the tabs would pile up.
    this._tabs.clearTabs();
    this._tabs.addTab(DASHBOARD, Localization.localize('playerHealth.tabTitle.dashboard'));
    for (const { id } of playerHealth.stats.values()) {
      // Matches played has a tile but no tab, while the parts of the play time have neither. Four
      // tiles therefore go with three count tabs plus the dashboard.
      if (id === MATCHES_PLAYED || times.includes(id)) continue;
      this._tabs.addTab(id, Localization.localize(`playerHealth.tabTitle.${id}`));
    }
    this._tabs.layoutSubviews();
  }

  render(playerHealth: QVPlayerHealthEntity, category: string): void {
    this.clearViews();
    const stat = playerHealth.getStatById(category);
    if (category === DASHBOARD) this.addTiles(playerHealth);
    else if (stat) this.addStatPage(playerHealth, stat);
    this._tabs.setActiveTab(category);
    this.layoutSubviews();
  }

  /** Nothing is counted. Who may decide it can have it counted from now on. */
  renderDisabled(canEnable: boolean): void {
    const { Localization } = services;
    this.clearViews();
    this._tabs.clearTabs();
    const notice = this.addStatView();
    notice.setTexts(
      Localization.localize('playerHealth.disabled.title'),
      Localization.localize(canEnable ? 'playerHealth.disabled.description' : 'playerHealth.disabled.ofAccount'),
    );
    if (canEnable) this.add(this.createEnableButton());
    this.layoutSubviews();
  }

  clearViews(): void {
    // splice(0) empties the list and hands back its former content in one step, so a second call
    // finds nothing to release twice.
    for (const view of this.playerHealthSection.splice(0)) view.dealloc();
  }

  private addTiles(playerHealth: QVPlayerHealthEntity): void {
    for (const stat of playerHealth.stats.values()) {
      if (times.includes(stat.id)) continue;
      const tile = new QVPlayerHealthTileView();
      tile.init();
      tile.showStat(playerHealth, stat);
      tile.addTarget(this, () => !this.readOnly && this.select(stat.id), EventType.TAP);
      this.add(tile);
    }
  }

  private addStatView(): QVPlayerHealthStatView {
    const view = new QVPlayerHealthStatView();
    view.init();
    this.add(view);
    return view;
  }

  private addStatPage(playerHealth: QVPlayerHealthEntity, stat: QVPlayerHealthStatEntity): void {
    const { id } = stat;
    const page = this.addStatView();
    page.showStat(playerHealth, stat);
    // The id is bound when the page is made, so a late change is still reported for this count and
    // not for the one selected by then.
    const tell = (_page: object, _event: string, limit: number) =>
      this._triggerActions(Events.LIMIT_CHANGED, { id, limit } satisfies LimitChange);
    page.addTarget(this, tell, EventType.CHANGE);
  }

  private createEnableButton(): QVStandardButtonControl {
    const button = new QVStandardButtonControl();
    button.init();
    button.addClass('primary');
    button.setText(services.Localization.localize('playerHealth.button.enable'));
    button.addTarget(this, () => this._triggerActions(Events.ENABLE_PLAYER_HEALTH), EventType.TAP);
    return button;
  }

  private add(view: KXView): void {
    // Being in the list is what gets a view released by clearViews, so whatever goes into the tile
    // area has to pass through here.
    this.playerHealthSection.push(view);
    this.addSubview(view, this.__tiles);
  }

  private select(id: string): void {
    // The same scrolling element serves all pages, so without this a new page would open at the
    // old one's scroll position.
    this.__tiles.scrollTop = 0;
    this._triggerActions(Events.TAB_SELECTED, id);
  }
}
