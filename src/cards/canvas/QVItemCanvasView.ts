import { UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import type { KXHashTable } from '../../core/base/KXHashTable.ts';
import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import type { Color, QVItemRarityColorMapDTO } from '../../items/reference/QVItemRarityColorMapDTO.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { cardSizes } from './cardSizes.ts';
import { ItemAssetType } from './ItemAssetType.ts';
import { LayerAnimation } from './LayerAnimation.ts';
import { QVItemAnimationCanvasDTO } from './QVItemAnimationCanvasDTO.ts';
import type { QVItemCanvasDTO } from './QVItemCanvasDTO.ts';
import { unwatchScreen, watchScreen } from './screenWatch.ts';

export type LayerTable = KXHashTable<QVItemCanvasDTO>;

const BLACK: Color = { r: 0, g: 0, b: 0 };
/** On coarse screens the layers are drawn finer, since they are scaled pictures. */
const LOWEST_DENSITY = 1.5;
/** Of a frame in a sheet of frames: the proportions of a card. */
const FRAME_WIDTH_TO_HEIGHT = 0.72;

export function toCss({ r, g, b }: Color): string {
  return `rgb(${r} ${g} ${b})`;
}

/**
 * The surface on which the picture layers of a card are put together. It draws when it has something new to show and is on
 * screen; what moves stands still elsewhere. A kind of card draws its faces in `_drawFace`.
 */
export class QVItemCanvasView extends KXView {
  protected assets: LayerTable | undefined;
  protected colormap: QVItemRarityColorMapDTO | undefined;
  protected ctx: CanvasRenderingContext2D | undefined;
  protected size: ItemViewSize = ItemViewSize.LARGE;
  private __canvas!: HTMLCanvasElement;
  private state: UIItemInfoState = UIItemInfoState.MAIN;
  private rendered = false;
  private isStale = false;
  private isOnScreen = false;
  private shownWidth = 0;
  private readonly layerAnimation = new LayerAnimation(
    () => this.getAnimatedLayers(),
    () => this.draw(),
  );

  protected override _generate(): HTMLElement {
    this.__canvas = el('canvas');
    return this.__canvas;
  }

  override init(): void {
    super.init();
    this.ctx = this.__canvas.getContext('2d', { willReadFrequently: true }) ?? undefined;
    watchScreen(this.__canvas, (isOnScreen, width) => this.onScreenChanged(isOnScreen, width));
  }

  /** Whether it has a face to show since it was last cleared. */
  get hasRendered(): boolean {
    return this.rendered;
  }

  setSize(size: ItemViewSize): void {
    this.size = size;
    this.fit();
  }

  /** The pixels of the canvas for each px of the layers' places. */
  getCanvasScaling(): number {
    const density = devicePixelRatio === 1 ? LOWEST_DENSITY : devicePixelRatio;
    return this.shownWidth > 0 ? (density * this.shownWidth) / this.getWidth() : density;
  }

  getWidth(): number {
    return cardSizes[this.size].width;
  }

  getHeight(): number {
    return cardSizes[this.size].height;
  }

  setColorMap(colors: QVItemRarityColorMapDTO | undefined): void {
    this.colormap = colors;
  }

  /** Takes the card's own table, not a copy. */
  setAssets(layers: LayerTable): void {
    this.assets = layers;
  }

  /** Shows a face of the card. */
  setState(state: UIItemInfoState): void {
    this.state = state;
    this.rendered = true;
    this.isStale = true;
    this.layerAnimation.stop();
    if (this.isOnScreen) this.show();
  }

  clearCanvas(): void {
    this.layerAnimation.stop();
    this.rendered = false;
    this.isStale = false;
    this.wipe();
  }

  override dealloc(): void {
    this.layerAnimation.stop();
    unwatchScreen(this.__canvas);
    this.assets = undefined;
    this.ctx = undefined;
    this.rendered = false;
    this.__canvas.width = 0; // frees the pixels at once
    this.__canvas.height = 0;
    super.dealloc();
  }

  /** Draws the whole face; the canvas is empty. */
  protected _drawFace(_state: UIItemInfoState): void {}

  protected drawAsset(type: string, context = this.ctx): void {
    const layer = this.assets?.get(type);
    if (!layer?.element) return;
    context?.drawImage(layer.element, layer.xPos, layer.yPos, layer.width, layer.height);
  }

  /** Draws the layer's current frame, and moves on to the next. After the last one it rests on the first. */
  protected drawAnimatedLayerAsset(type: string): void {
    const layer = this.assets?.get(type);
    if (!layer?.element || !(layer instanceof QVItemAnimationCanvasDTO)) return;
    const { naturalWidth, naturalHeight: height } = layer.element;
    const width = Math.round(height * FRAME_WIDTH_TO_HEIGHT);
    if (layer.currentFrame * width >= naturalWidth) layer.isAnimationComplete = true;
    const frame = layer.isAnimationComplete ? 0 : layer.currentFrame;
    this.ctx?.drawImage(layer.element, frame * width, 0, width, height, 0, 0, layer.width, layer.height);
    layer.currentFrame = layer.isAnimationComplete ? 0 : frame + 1;
  }

  /** Draws the shape of the layer in one colour. */
  protected drawSilhouette(type: string, color: Color): void {
    this.ctx?.drawImage(this.exportAssetMask(type, color), 0, 0, this.getWidth(), this.getHeight());
  }

  /** Cuts the shape of the layer out of the card, and shows the colour through it. */
  protected eraseAndFillSilhouette(type: string, color: Color): void {
    const { ctx } = this;
    const layer = this.assets?.get(type);
    if (!ctx || !layer?.element) return;
    ctx.globalCompositeOperation = 'destination-out';
    this.drawAsset(type);
    ctx.globalCompositeOperation = 'destination-over';
    ctx.fillStyle = toCss(color);
    ctx.fillRect(layer.xPos, layer.yPos, layer.width, layer.height);
    ctx.globalCompositeOperation = 'source-over';
  }

  /** Covers the card in the colour of its reverse. */
  protected drawBgColor(): void {
    const { ctx } = this;
    if (!ctx) return;
    this.drawAsset(ItemAssetType.SHELL);
    ctx.globalCompositeOperation = 'source-in';
    this.fill(ctx, this.colormap?.background ?? BLACK);
    ctx.globalCompositeOperation = 'source-over';
  }

  protected drawDivider(x1: number, y1: number, x2: number, y2: number): void {
    const { ctx, colormap } = this;
    if (!ctx || !colormap) return;
    ctx.strokeStyle = toCss(colormap.dividers);
    ctx.beginPath();
    ctx.moveTo(x1, y1);
    ctx.lineTo(x2, y2);
    ctx.stroke();
  }

  /** A new canvas with the shape of the layer in one colour or, when `isOutside`, with all but the shape. */
  exportAssetMask(type: string, color: Color, isOutside = false): HTMLCanvasElement {
    const canvas = document.createElement('canvas');
    const context = canvas.getContext('2d');
    canvas.width = this.__canvas.width;
    canvas.height = this.__canvas.height;
    if (!context) return canvas;
    context.scale(this.getCanvasScaling(), this.getCanvasScaling());
    this.drawAsset(type, context);
    context.globalCompositeOperation = isOutside ? 'source-out' : 'source-in';
    this.fill(context, color);
    return canvas;
  }

  private fill(context: CanvasRenderingContext2D, color: Color): void {
    context.fillStyle = toCss(color);
    context.fillRect(0, 0, this.getWidth(), this.getHeight());
  }

  private wipe(): void {
    this.ctx?.clearRect(0, 0, this.getWidth(), this.getHeight());
  }

  /** Gives the canvas the pixels that it is shown with. */
  private fit(): void {
    const scale = this.getCanvasScaling();
    this.__canvas.width = Math.round(this.getWidth() * scale);
    this.__canvas.height = Math.round(this.getHeight() * scale);
    this.ctx?.scale(scale, scale);
  }

  private onScreenChanged(isOnScreen: boolean, width: number): void {
    this.isOnScreen = isOnScreen;
    if (!isOnScreen) {
      this.layerAnimation.stop();
      return;
    }
    if (width !== this.shownWidth) {
      this.shownWidth = width;
      this.fit();
      this.isStale = true;
    }
    if (this.rendered) this.show();
  }

  private show(): void {
    if (this.isStale) this.draw();
    this.isStale = false;
    if (this.state === UIItemInfoState.MAIN) this.layerAnimation.start();
  }

  private draw(): void {
    this.wipe();
    this._drawFace(this.state);
  }

  private getAnimatedLayers(): QVItemAnimationCanvasDTO[] {
    const layers = this.assets?.values() ?? [];
    return layers.filter((layer) => layer instanceof QVItemAnimationCanvasDTO && layer.element !== undefined) as never;
  }
}
