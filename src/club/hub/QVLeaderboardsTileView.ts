/*
 * Builds a tile that shows a user's name beside a club badge. Generation puts both elements into
 * the tile's content while they are still empty, and init adds the localized title. The two
 * setters write straight to those elements, so they can be called only once the tile has been
 * generated.
 */
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { UIThemeVariation } from '../../items/enums/itemEnums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';

/** The way to the leaderboards, with the user's own colours. */
export class QVLeaderboardsTileView extends QVTileView {
  private __username!: HTMLElement;
  private _badge!: KXImageView;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-leaderboards-tile-view');
    this._badge = this._own(new KXImageView());
    this.__content.append((this.__username = el('span.username.k-cut')), this._badge.getRootElement());
    return root;
  }

  override init(): void {
    super.init();
    this.title = services.Localization.localize('leaderboards.tile.title');
  }

  setName(name: string): void {
    this.__username.textContent = name;
  }

  /**
   * Works out the image's address from the club's asset id, always in the dark variant.
   */
  setBadge(clubAssetId: number): void {
    this._badge.src = AssetLocationUtils.getBadgeImageUri(clubAssetId, UIThemeVariation.DARK);
  }
}
