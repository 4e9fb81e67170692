/*
 * Builds a grid of league tiles and keeps at most one of them chosen. `setLeaguesData` fills the
 * tiles and their pack ids in the same order, so one index fits both lists. A tap is turned into
 * that index and goes through `selectTile`, which updates the tile, the `ui-selected-` classes and
 * both continue buttons together. After that a tablet tells the delegate, while a phone scrolls to
 * the tile once it has unfolded. `setType` has to come before `setLeaguesData`, because the tall
 * state of a tile is read from the type when the tile is made.
 */
import { isPhone } from '../../../core/appMain.ts';
import { UIOnboardingSelectionType } from '../../../core/constants/interfaceEnums.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import type { LeagueChoice } from './LeagueChoice.ts';
import { QVCustomSelectionTileView } from './QVCustomSelectionTileView.ts';
import { QVLeagueInfoPanelView } from './QVLeagueInfoPanelView.ts';
import { QVLeagueRewardPreviewView } from './QVLeagueRewardPreviewView.ts';
import './QVOnboardingSelectView.css';

/** After this time, in ms, a chosen tile has unfolded. */
const UNFOLD_TIME = 300;
const NO_ID = -1;

interface TileSelectDelegate {
  onTileSelected(view: QVOnboardingSelectView, index: number): void;
}

/** Tiles to choose one from. Tablets show what comes with it in a panel beside them, phones in the tile itself. */
export class QVOnboardingSelectView extends KXView {
  private __grid!: HTMLElement;
  private _panel!: QVLeagueInfoPanelView;
  private _continueButtonMobile!: QVStandardButtonControl;

  private type: UIOnboardingSelectionType = UIOnboardingSelectionType.LEAGUE;
  private selectionTiles: QVCustomSelectionTileView[] = [];
  /** The tiles' pack ids. */
  private ids: number[] = [];
  private currentTile: QVCustomSelectionTileView | undefined;
  private pendingScrollTimer = 0;
  private tileSelectDelegate: TileSelectDelegate | undefined;

  protected override _generate(): HTMLElement {
    this._panel = this._own(new QVLeagueInfoPanelView());
    this._continueButtonMobile = this._own(new QVStandardButtonControl());
    this._continueButtonMobile.addClass('primary');
    return el(
      'div.qv-onboarding-select-view',
      el('div.qv-onboarding-select-view--body', (this.__grid = el('div.qv-onboarding-select-view--grid')), this._panel),
      el('div.qv-onboarding-select-view--footer', this._continueButtonMobile),
    );
  }

  override init(): void {
    super.init();
    this._panel.init();
    this._continueButtonMobile.init();
    this._continueButtonMobile.setText(services.Localization.localize('common.dialog.continue'));
    this._continueButtonMobile.setInteractionState(false);
  }

  setType(type: UIOnboardingSelectionType): void {
    // The old type serves as a CSS class too, so it has to go before the field is overwritten;
    // afterwards its name would be lost.
    this.removeClass(this.type);
    this.type = type;
    this.addClass(type);
  }

  setTileSelectDelegate(delegate: TileSelectDelegate): void {
    this.tileSelectDelegate = delegate;
  }

  setLeaguesData(leagues: readonly LeagueChoice[]): void {
    // Frees the tiles of an earlier call and drops the choice, so that no old tile stays in the
    // grid beside the new ones.
    this.clearTiles();
    this.ids = leagues.map(({ packId }) => packId);
    this.selectionTiles = leagues.map((league) => this.createTile(league));
    this.layoutSubviews();
  }

  /** A tap on the chosen tile takes the choice back, except on tablets. */
  selectTile(index: number): void {
    const tile = this.selectionTiles[index];
    // An index outside the list, such as the -1 of a tile that was not found, ends here without
    // touching the present choice.
    if (!tile || (tile === this.currentTile && !isPhone())) return;
    // A scroll that still waits for the previous tile would otherwise pull the grid away from the
    // new one.
    window.clearTimeout(this.pendingScrollTimer);
    this.currentTile?.setSelected(false);
    // On a phone, with tile 2 chosen, a tap on 2 leaves `undefined` here, so the buttons go off
    // and the method ends early; a tap on 1 makes tile 1 the choice and goes on to select it.
    this.currentTile = tile === this.currentTile ? undefined : tile;
    // Goes over all ids, so the old class goes off in the same pass that sets the new one. With
    // ids 11 and 12 and the second tile chosen, `ui-selected-11` goes and `ui-selected-12` comes.
    // Without a choice the id is -1, which must therefore not be a real pack id.
    for (const id of this.ids) this.toggleClass(`ui-selected-${id}`, id === this.getSelectedId());
    this.setContinueState(this.currentTile !== undefined);
    if (!this.currentTile) return;
    tile.setSelected(true);
    if (isPhone()) this.showWhenUnfolded(tile);
    else this.tileSelectDelegate?.onTileSelected(this, index);
  }

  /** The pack id of the chosen tile, or -1. */
  getSelectedId(): number {
    // Without a choice `findIndex` gives -1, `ids[-1]` is undefined, and the fallback applies.
    const index = this.selectionTiles.findIndex((tile) => tile === this.currentTile);
    return this.ids[index] ?? NO_ID;
  }

  getPanel(): QVLeagueInfoPanelView {
    return this._panel;
  }

  getContinueButton(): QVStandardButtonControl {
    return this._panel.getContinueButton();
  }

  getContinueButtonMobile(): QVStandardButtonControl {
    return this._continueButtonMobile;
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    for (const tile of this.selectionTiles) tile.setInteractionState(on);
    // Switching the view on is not enough for the continue buttons; they also need a chosen tile.
    this.setContinueState(on && this.currentTile !== undefined);
  }

  override dealloc(): void {
    // The waiting callback holds on to its tile and would still scroll to it after the view is
    // gone.
    window.clearTimeout(this.pendingScrollTimer);
    this.clearTiles();
    this.tileSelectDelegate = undefined;
    super.dealloc();
  }

  /**
   * Keeps the button in the panel and the one in the footer in the same state, whichever of them
   * the layout shows.
   */
  private setContinueState(on: boolean): void {
    this.getContinueButton().setInteractionState(on);
    this._continueButtonMobile.setInteractionState(on);
  }

  private showWhenUnfolded(tile: QVCustomSelectionTileView): void {
    // The timer's id is kept so that the next choice or `dealloc` can cancel it. With `nearest`
    // the page moves no further than needed, and not at all if the tile is in full view.
    this.pendingScrollTimer = window.setTimeout(
      () => tile.getRootElement().scrollIntoView({ behavior: 'smooth', block: 'nearest' }),
      UNFOLD_TIME,
    );
  }

  private createTile(league: LeagueChoice): QVCustomSelectionTileView {
    const tile = new QVCustomSelectionTileView();
    tile.init();
    tile.addClass(`qv-league-pack-${league.packId}`);
    tile.toggleTallState(this.type !== UIOnboardingSelectionType.LEAGUE);
    tile.setLeagueNames(league.nameMens, league.nameWomens);
    const fallback = AssetLocationUtils.getFlagImageUri(QVItemEntity.DEFAULT_ASSET_ID, UIThemeVariation.DARK);
    tile.setImagePath(league.uriMens, league.uriWomens, fallback);
    // The first item lends the tile its portrait, while the preview gets the whole list. An empty
    // list leaves the tile without both.
    const [item] = league.items;
    if (item) {
      tile.setFigure(AssetLocationUtils.getPortraitImageUri(item.databaseId));
      tile.setRewardPreview(this.createPreview(league));
    }
    tile.addTarget(this, this._eTileTapped, EventType.TAP);
    this.addSubview(tile, this.__grid);
    return tile;
  }

  private createPreview(league: LeagueChoice): QVLeagueRewardPreviewView {
    const preview = new QVLeagueRewardPreviewView();
    preview.init();
    preview.setSubtitle(league.subtitle);
    preview.setDescription(league.description);
    preview.setRewardItems(league.items);
    preview.setSpecialRewardText(league.specialRewardText);
    return preview;
  }

  private _eTileTapped(tile: object): void {
    this.selectTile(this.selectionTiles.findIndex((other) => other === tile));
  }

  private clearTiles(): void {
    // `splice(0)` empties the list while handing its tiles over, so a second call finds nothing
    // left to free.
    for (const tile of this.selectionTiles.splice(0)) tile.dealloc();
    this.currentTile = undefined;
    this.ids = [];
  }
}
