import { UIItemInfoState } from '../../../core/constants/interfaceEnums.ts';
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import type { Color } from '../../../items/reference/QVItemRarityColorMapDTO.ts';
import { ItemAssetType } from '../../canvas/ItemAssetType.ts';
import { QVItemCanvasView, toCss } from '../../canvas/QVItemCanvasView.ts';

const GREY: Color = { r: 115, g: 115, b: 115 };

const { SHELL, BG_FRAME, EMBELLISHMENT, SFX, VFX_STATIC } = ItemAssetType;
const { ANIMATION_DYNAMIC, ANIMATION_FALLBACK, VFX_DYNAMIC, VFX_FALLBACK } = ItemAssetType;

/** Where the sign for a choice stands on a card; it is drawn on a square of 96. */
const choicePlaces: Readonly<Record<ItemViewSize, { readonly x: number; readonly y: number; readonly scale: number }>> =
  {
    [ItemViewSize.LARGE]: { x: 49, y: 25, scale: 0.735 },
    [ItemViewSize.SMALL]: { x: 26, y: 13, scale: 0.45 },
  };

const NODE_RADIUS = 13.2;
/** One node on top, three below it. */
const nodes = [
  [48, 19.3],
  [13.2, 76.2],
  [48, 76.2],
  [82.8, 76.2],
] as const;
const CONNECTOR = 'M46 32.3h4v13.9h34.8v17h-4v-12H50v12h-4v-12H15.2v12h-4v-17H46z';
/** Cut out of the middle node: it is the one that is chosen. */
const TICK = 'M53.5 70.1l2.1 2.1-9.8 9.8-5.2-5.2 2.1-2.2 3.1 3.2z';

/** One thing above and three below it, of which one is chosen. */
function createChoiceSign(): Path2D {
  const sign = new Path2D(`${CONNECTOR}${TICK}`);
  for (const [x, y] of nodes) {
    sign.moveTo(x + NODE_RADIUS, y);
    sign.arc(x, y, NODE_RADIUS, 0, 2 * Math.PI);
  }
  return sign;
}

/** A tenth of a card's width is 1. The name's band hides where it ends. */
const BUST = 'M2.4 9.3C2.4 7.4 3.6 6.8 5.2 6.6V5.3h1.3v1.3C8.1 6.8 9.2 7.4 9.2 9.3z';
const TENTH = 0.1;

function createBust(): Path2D {
  const bust = new Path2D(BUST);
  bust.ellipse(5.85, 4.1, 1.45, 1.65, 0, 0, 2 * Math.PI);
  return bust;
}

/** The picture of an evolution's token or reward. */
export class QVAcademyItemCanvasView extends QVItemCanvasView {
  /** Whether it stands for several rewards of which the user chooses one. */
  multiChoice = false;
  /** Whether it stands for a player who isn't chosen yet. */
  hasBust = false;

  render(): void {
    this.setState();
  }

  /** Such a picture has one face, whatever the other cards show. */
  override setState(): void {
    super.setState(UIItemInfoState.MAIN);
  }

  protected override _drawFace(): void {
    const has = (type: ItemAssetType): boolean => this.assets?.has(type) ?? false;
    this.drawAsset(has(BG_FRAME) ? BG_FRAME : SHELL);
    if (this.multiChoice) this.drawOptions();
    else if (this.hasBust) this.drawBust();
    this.drawAsset(EMBELLISHMENT);
    if (has(ANIMATION_DYNAMIC)) this.drawAnimatedLayerAsset(ANIMATION_DYNAMIC);
    else this.drawAsset(ANIMATION_FALLBACK);
    if (has(VFX_DYNAMIC)) this.drawAnimatedLayerAsset(VFX_DYNAMIC);
    else this.drawAsset(VFX_FALLBACK);
    this.drawAsset(SFX);
    this.drawAsset(VFX_STATIC);
  }

  private drawBust(): void {
    const { ctx, colormap } = this;
    const scale = this.getWidth() * TENTH;
    ctx.save();
    ctx.scale(scale, scale);
    ctx.fillStyle = toCss(colormap?.background ?? GREY);
    ctx.fill(createBust());
    ctx.restore();
  }

  private drawOptions(): void {
    const { ctx, colormap } = this;
    if (!ctx) return;
    const { x, y, scale } = choicePlaces[this.size];
    ctx.save();
    ctx.translate(x, y);
    ctx.scale(scale, scale);
    ctx.fillStyle = toCss(colormap?.header ?? GREY);
    ctx.fill(createChoiceSign(), 'evenodd');
    ctx.restore();
  }
}
