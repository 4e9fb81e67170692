import { UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import type { Color } from '../../items/reference/QVItemRarityColorMapDTO.ts';
import { ItemAssetType } from '../canvas/ItemAssetType.ts';
import { QVItemCanvasView, toCss } from '../canvas/QVItemCanvasView.ts';

const WHITE: Color = { r: 255, g: 255, b: 255 };
/** Where the band of a small card begins, which reaches down to its edge. */
const SMALL_BAND = 78.7;

/** The picture of a player's card. */
export class QVItemPlayerCanvasView extends QVItemCanvasView {
  /** Whether the player is one to plan with, printed without colours. */
  renderConcept = false;

  protected override _drawFace(state: UIItemInfoState): void {
    if (state === UIItemInfoState.MAIN) this.renderMainView();
    else this.drawBgColor();
  }

  private renderMainView(): void {
    const { ctx } = this;
    if (!ctx) return;
    const has = (type: ItemAssetType): boolean => this.assets?.has(type) ?? false;
    const { ANIMATION_DYNAMIC, ANIMATION_FALLBACK, VFX_DYNAMIC, VFX_FALLBACK } = ItemAssetType;

    this.drawAsset(has(ItemAssetType.BG_FRAME) ? ItemAssetType.BG_FRAME : ItemAssetType.SHELL);
    this.drawAsset(ItemAssetType.EMBELLISHMENT);
    if (has(ANIMATION_DYNAMIC)) this.drawAnimatedLayerAsset(ANIMATION_DYNAMIC);
    else this.drawAsset(ANIMATION_FALLBACK);
    if (has(VFX_DYNAMIC)) this.drawAnimatedLayerAsset(VFX_DYNAMIC);
    else this.drawAsset(VFX_FALLBACK);
    this.drawAsset(ItemAssetType.SFX);
    this.drawAsset(ItemAssetType.VFX_STATIC);
    this.drawAsset(ItemAssetType.STATIC_FOIL);
    this.drawAnimatedLayerAsset(ItemAssetType.ANIMATION_FOIL);

    ctx.save();
    if (this.renderConcept) {
      ctx.filter = 'grayscale(1) contrast(0.8)';
      ctx.globalAlpha = 0.5;
    }
    ctx.globalCompositeOperation = 'source-atop'; // nothing of the player stands out over the card's edge
    this.drawAsset(ItemAssetType.MAIN);
    if (this.size === ItemViewSize.SMALL) this.drawBand(ctx);
    ctx.globalCompositeOperation = 'source-over';
    this.drawAsset(ItemAssetType.FLAG);
    this.drawAsset(ItemAssetType.BADGE);
    this.drawAsset(ItemAssetType.LEAGUE);
    ctx.restore();
    this.eraseAndFillSilhouette(ItemAssetType.RANK, this.colormap?.header ?? WHITE);
  }

  private drawBand(ctx: CanvasRenderingContext2D): void {
    if (!this.colormap) return;
    ctx.save();
    ctx.filter = 'none';
    ctx.globalAlpha = 1;
    ctx.fillStyle = toCss(this.colormap.background);
    ctx.fillRect(0, SMALL_BAND, this.getWidth(), this.getHeight());
    ctx.restore();
  }
}
