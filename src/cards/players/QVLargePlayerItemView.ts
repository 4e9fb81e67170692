/*
 * Extends the shared player card with a figures panel and the small signs, both placed inside the
 * main view so that they disappear with it when the card turns. Rendering goes through the parent
 * first, which sets up the canvas and its traits, and then fills the two additions from the same
 * item. The frame's outline can also be exported as a mask.
 */
import { GK_STAT_NAMES, PLAYER_STAT_NAMES } from '../../core/constants/appConstants.ts';
import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { Color } from '../../items/reference/QVItemRarityColorMapDTO.ts';
import type { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';
import { services } from '../../registries.ts';
import { ItemAssetType } from '../canvas/ItemAssetType.ts';
import { describeFigures, describeOrigin } from '../describeItem.ts';
import type { CardSlot } from '../CardSlot.ts';
import { PlayerSigns } from './PlayerSigns.ts';
import { QVItemPlayerStatsView } from './QVItemPlayerStatsView.ts';
import { QVPlayerItemView } from './QVPlayerItemView.ts';

const RED: Color = { r: 255, g: 0, b: 0 };

/** A player's large card: beside the player it shows the six figures, the chemistry style and whose the card was. */
export class QVLargePlayerItemView extends QVPlayerItemView {
  private _statsView!: QVItemPlayerStatsView;
  private signs!: PlayerSigns;

  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }

  /**
   * The parent has to build first, because it creates the main view that the signs and figures are
   * appended to.
   */
  protected override _generate(): HTMLElement {
    const root = super._generate();
    this._statsView = this._own(new QVItemPlayerStatsView());
    this.signs = new PlayerSigns();
    this.__mainView.append(this.signs.element, this._statsView.getRootElement());
    return root;
  }

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO, slot?: CardSlot): void {
    super.renderItem(item, rarity, slot);
    // The parent stops at an invalid item too, so there is nothing to add to.
    if (!item.isValid()) return;
    this.signs.render(item);
    // Hands the number of trait layers to the stylesheet. The count is right only after the
    // parent's renderItem, which sets the traits.
    this.signs.element.style.setProperty('--traits', String(this._canvas.traits.length));
    const { gender } = item;
    // Goalkeepers have other names for their figures; the values fill the same six places in
    // order.
    const names = item.isGK() ? GK_STAT_NAMES : PLAYER_STAT_NAMES;
    this._statsView.setStatLabels(names.map((name) => services.Localization.localize(name, [], { gender })));
    this._statsView.setStatValues(item.getAttributes());
    // The figures are written even when hidden, and only the panel's display changes, so the next
    // item can show it again.
    this._statsView.setDisplay(!this._hasHiddenStats(item));
  }

  protected override _describeMainFace(item: QVItemEntity): readonly string[] {
    // Hidden figures are left out of the description as well, so it tells no more than the card
    // shows.
    return [...describeOrigin(item), ...(this._hasHiddenStats(item) ? [] : describeFigures(item))];
  }

  /** The card's shape in red or, when `isInverse`, all but the shape. */
  getShellMask(isInverse = false): HTMLCanvasElement {
    return this._canvas.exportAssetMask(this.getFrameLayer(), RED, isInverse);
  }

  /** The card's shape in a colour. */
  getShellSillouhette(color: Color): HTMLCanvasElement {
    return this._canvas.exportAssetMask(this.getFrameLayer(), color);
  }

  /**
   * Makes the same choice as the canvas does when it draws the card: the frame if there is one,
   * otherwise the shell. The exported shape thus matches what is seen.
   */
  private getFrameLayer(): ItemAssetType {
    return this.assets.has(ItemAssetType.BG_FRAME) ? ItemAssetType.BG_FRAME : ItemAssetType.SHELL;
  }
}
