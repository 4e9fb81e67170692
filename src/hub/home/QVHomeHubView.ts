/*
 * Lays out the home screen as a grid of tiles and passes data on to them. The fixed tiles are
 * created in _generate, get their titles in init, and are filled afterwards through the render
 * methods or the getters. Reward banners come and go: a map holds those on the screen by type, so
 * each type has one at most, and they are made when first asked for. The squad tile is drawn again
 * only if what it shows has changed.
 */
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { QVSquadTileView } from '../../squads/hub/QVSquadTileView.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { holdTaps } from '../../ui/base/presentation/holdTaps.ts';
import type { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import type { QVTamsaMessageEntity } from '../messages/QVTamsaMessageEntity.ts';
import { QVGraphicalInfoTileView } from '../tiles/QVGraphicalInfoTileView.ts';
import { QVTransfersTileView } from '../tiles/QVTransfersTileView.ts';
import { QVUnassignedTileView } from '../tiles/QVUnassignedTileView.ts';
import { QVHubMessagesTileView } from './messages/QVHubMessagesTileView.ts';
import './QVHomeHubView.css';
import { QVAcademyHubTileView } from './tiles/QVAcademyHubTileView.ts';
import { QVObjectivesHubTileView } from './tiles/QVObjectivesHubTileView.ts';
import { QVPlayerPicksTileView } from './tiles/QVPlayerPicksTileView.ts';
import { QVRewardsBannerTileView, type RewardBannerType } from './tiles/QVRewardsBannerTileView.ts';

/** What waits for the user, and the ways to it. */
export class QVHomeHubView extends KXView {
  /**
   * The tiles are created in _generate and not in the constructor, hence the exclamation marks.
   * None of them may be used before that has run.
   */
  private _unassignedTile!: QVUnassignedTileView;
  private _playerPicksTile!: QVPlayerPicksTileView;
  private _hubMessagesTile!: QVHubMessagesTileView;
  private _activeSquadTile!: QVSquadTileView;
  private _zdcTile!: QVGraphicalInfoTileView;
  private _objectivesTile!: QVObjectivesHubTileView;
  private _academyTile!: QVAcademyHubTileView;
  private _transferListTile!: QVTransfersTileView;
  private _gameModesHubTile!: QVGraphicalInfoTileView;
  /**
   * Empty at first and placed before the tiles, so that banners added later stand at the top.
   */
  private __banners!: HTMLElement;
  /** Whether the transfer list's tile shows how many items there are, and not only that nobody knows. */
  hasTransferCounts = false;
  /**
   * What the squad tile showed last. It is empty at the start, so the first squad differs from it
   * and is drawn.
   */
  private squadLook: readonly unknown[] = [];
  /**
   * Holds exactly the banners that are on the screen; renderHomeBannerByType and clearBanner
   * change the map and the page together.
   */
  private readonly banners = new Map<RewardBannerType, QVRewardsBannerTileView>();

  protected override _generate(): HTMLElement {
    // Generic, so that each field keeps the exact type of its tile and the tile's own methods can
    // be called without a cast.
    const create = <Tile extends QVTileView>(tile: Tile, styleClasses: string): Tile => {
      tile.addClass(styleClasses);
      return this._own(tile);
    };
    // Each assignment stores a tile while putting it into the grid, so the order of these lines is
    // also the order of the tiles in the markup.
    return el(
      'div.qv-home-hub-view.qv-content-container',
      el(
        'div.grid.layout-hub',
        (this.__banners = el('div.qv-home-hub-view--banners')),
        (this._unassignedTile = create(new QVUnassignedTileView(), 'col-1-1')),
        (this._playerPicksTile = create(new QVPlayerPicksTileView(), 'col-1-1')),
        (this._hubMessagesTile = create(new QVHubMessagesTileView(), 'col-2-3-md col-1-1')),
        (this._activeSquadTile = create(new QVSquadTileView(), 'col-2-3-md col-1-1')),
        (this._zdcTile = create(new QVGraphicalInfoTileView(), 'col-1-2 qv-tile-hub-zdc')),
        (this._objectivesTile = create(new QVObjectivesHubTileView(), 'col-1-2 qv-tile-hub-objective')),
        (this._academyTile = create(new QVAcademyHubTileView(), 'col-1-3-md col-1-2 qv-tile-hub-academy')),
        (this._transferListTile = create(new QVTransfersTileView(), 'col-1-3-md col-1-2')),
        (this._gameModesHubTile = create(new QVGraphicalInfoTileView(), 'col-1-1 qv-tile-hub-gamemodeshub')),
      ),
    );
  }

  override init(): void {
    super.init();
    // Tiles without a key are only initialized and get no title from here.
    const titles: readonly (readonly [tile: QVTileView, key?: string])[] = [
      [this._unassignedTile],
      [this._playerPicksTile],
      [this._hubMessagesTile],
      [this._activeSquadTile, 'navbar.label.activesquad'],
      [this._zdcTile, 'navbar.label.zdcHub'],
      [this._objectivesTile, 'navbar.label.objectivehub'],
      [this._academyTile, 'academy.tile.title'],
      [this._transferListTile, 'navbar.label.tradepile'],
      [this._gameModesHubTile, 'gamemodes.tile.title'],
    ];
    for (const [tile, key] of titles) {
      tile.init();
      if (key) tile.title = services.Localization.localize(key);
    }
    this._transferListTile.setActiveTransferLabel(services.Localization.localize('dock.label.selling'));
    this._transferListTile.setFinishedTransferLabel(services.Localization.localize('tradepile.dock.categories.sold'));
    // Hidden to begin with, as nothing is known yet about what they would show. The render method
    // for unassigned items passes on the count and doesn't call setDisplay itself.
    this._unassignedTile.setDisplay(false);
    this._playerPicksTile.setDisplay(false);
  }

  override dealloc(): void {
    // Banners aren't handed to _own as the fixed tiles are, so they are freed here before the view
    // itself goes.
    this.clearRewardBanners();
    super.dealloc();
  }

  /** Cards that are drawn anew blink, so a squad that hasn't changed stays as it is. */
  renderActiveSquadTile(squad: QVSquadEntity): void {
    const items = squad.getFieldPlayers().map(({ item }) => item);
    const formation = squad.getFormation()?.displayName;
    // Everything that decides whether the tile is drawn again. Items are compared by identity, so
    // a new object counts as a change even if it stands for the same card.
    const look = [squad.getName(), formation, squad.getRating(), squad.getChemistry(), squad.isDream(), ...items];
    // Compares position by position with the last look. If only the rating goes from 84 to 85, the
    // third entry differs and the tile is drawn.
    if (look.every((part, index) => part === this.squadLook[index])) return;
    this.squadLook = look;
    this._activeSquadTile.setSquad(squad);
  }

  renderHubMessagesTile(messages: readonly QVTamsaMessageEntity[]): void {
    this._hubMessagesTile.setData(messages);
  }

  renderUnassignedTile(count: number): void {
    this._unassignedTile.setNumberOfItems(count);
  }

  renderTransferListTile(total: number, selling: number, sold: number): void {
    this._transferListTile.setCounts(total, selling, sold);
    // Set with the first counts and not reset in this class, so it tells whether counts have ever
    // been drawn.
    this.hasTransferCounts = true;
  }

  /** The latest banner comes first. There is one for each game mode at most. */
  renderHomeBannerByType(type: RewardBannerType): QVRewardsBannerTileView {
    const shown = this.banners.get(type);
    // Asking twice for the same type returns the same banner, so a caller can update it without
    // adding a second one.
    if (shown) return shown;
    // Comes after the check above, so taps are held only when a banner is really added, and before
    // the page changes.
    holdTaps(this.getRootElement()); // the other tiles move
    const banner = new QVRewardsBannerTileView();
    banner.init();
    banner.setBannerType(type);
    banner.addClass('col-1-1');
    // Each new banner goes in front: if A is added and then B, the order is B, A.
    this.__banners.prepend(banner.getRootElement());
    this.banners.set(type, banner);
    return banner;
  }

  clearBanner(type: RewardBannerType): void {
    const banner = this.banners.get(type);
    // Clearing a type that isn't shown does nothing and doesn't hold any taps.
    if (!banner) return;
    holdTaps(this.getRootElement()); // the next one takes its place
    banner.dealloc();
    // The entry has to go along with the banner. Otherwise renderHomeBannerByType would return one
    // that has been freed.
    this.banners.delete(type);
  }

  clearRewardBanners(): void {
    // clearBanner deletes from the map while its keys are being walked. A Map allows this: the
    // keys that remain are still visited.
    for (const type of this.banners.keys()) this.clearBanner(type);
  }

  /**
   * The getters from here on hand out the tiles themselves, so callers can listen to them or fill
   * them, but the view still owns them.
   */
  getUnassignedTile(): QVUnassignedTileView {
    return this._unassignedTile;
  }

  getPlayerPicksTile(): QVPlayerPicksTileView {
    return this._playerPicksTile;
  }

  getHubMessagesTile(): QVHubMessagesTileView {
    return this._hubMessagesTile;
  }

  getActiveSquadTile(): QVSquadTileView {
    return this._activeSquadTile;
  }

  /**
   * No render method here fills this tile, so its content has to be set through the getter. The
   * same goes for the tiles of player picks, objectives, academy and game modes.
   */
  getZDCTile(): QVGraphicalInfoTileView {
    return this._zdcTile;
  }

  getObjectivesTile(): QVObjectivesHubTileView {
    return this._objectivesTile;
  }

  getAcademyTile(): QVAcademyHubTileView {
    return this._academyTile;
  }

  getTransferListTile(): QVTransfersTileView {
    return this._transferListTile;
  }

  getGameModesHubTile(): QVGraphicalInfoTileView {
    return this._gameModesHubTile;
  }
}
