import { UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import type { Color, QVItemRarityColorMapDTO } from '../../items/reference/QVItemRarityColorMapDTO.ts';
import { ItemAssetType } from '../canvas/ItemAssetType.ts';
import type { LayerPlace } from '../canvas/QVItemCanvasDTO.ts';
import { QVItemCanvasView, toCss } from '../canvas/QVItemCanvasView.ts';

const WHITE: Color = { r: 255, g: 255, b: 255 };
/** Where the band of a small card begins, which reaches down to its edge. */
const SMALL_BAND = 78.7;
/** Round a sign that is 14 wide, from its middle. */
const SHIELD = new Path2D('M-8-2l4-5h8l4 5-8 10z');
/** How far the shields of a pile stand below the one on top. */
const PILE = [6, 3, 0];

/** The picture of a player's card. */
export class QVItemPlayerCanvasView extends QVItemCanvasView {
  /** Whether the player is one to plan with, printed without colours. */
  renderConcept = false;
  /** The layers with the signs of the strongest play styles. */
  traits: readonly string[] = [];

  protected override _drawFace(state: UIItemInfoState): void {
    if (state === UIItemInfoState.MAIN) this.renderMainView();
    else this.drawBgColor();
  }

  private renderMainView(): void {
    this.drawCard();
    this.drawPerson();
    this.drawSilhouette(ItemAssetType.RANK, this.colormap?.header ?? WHITE);
    for (const trait of this.traits) this.drawTrait(trait);
  }

  private drawCard(): void {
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
  }

  private drawPerson(): void {
    const { ctx } = this;
    if (this.renderConcept) {
      ctx.filter = 'grayscale(1) contrast(0.8)';
      ctx.globalAlpha = 0.5;
    }
    ctx.globalCompositeOperation = 'source-atop'; // nothing stands out over the card's edge
    this.drawAsset(ItemAssetType.MAIN);
    if (this.size === ItemViewSize.SMALL) this.drawBand();
    this.drawAsset(ItemAssetType.FLAG);
    this.drawAsset(ItemAssetType.BADGE);
    this.drawAsset(ItemAssetType.LEAGUE);
    ctx.globalCompositeOperation = 'source-over';
    ctx.globalAlpha = 1;
    ctx.filter = 'none';
  }

  private drawBand(): void {
    const { ctx, colormap } = this;
    if (!colormap) return;
    ctx.save();
    ctx.filter = 'none';
    ctx.globalAlpha = 1;
    ctx.fillStyle = toCss(colormap.background);
    ctx.fillRect(0, SMALL_BAND, this.getWidth(), this.getHeight());
    ctx.restore();
  }

  private drawTrait(key: string): void {
    const { colormap } = this;
    const place = this.assets?.get(key);
    if (!colormap || !place) return;
    for (const depth of key === ItemAssetType.ICON_TRAIT_EXTENDED ? PILE : [0]) this.drawShield(place, depth, colormap);
    this.drawSilhouette(key, colormap.name);
  }

  private drawShield({ xPos, yPos, width }: LayerPlace, depth: number, colors: QVItemRarityColorMapDTO): void {
    const { ctx } = this;
    ctx.save();
    ctx.translate(xPos + width / 2, yPos + width / 2 + depth);
    ctx.scale(width / 14, width / 14);
    ctx.fillStyle = toCss(colors.background);
    ctx.fill(SHIELD);
    ctx.strokeStyle = toCss(colors.name);
    ctx.stroke(SHIELD);
    ctx.restore();
  }
}
