import type { KXHashTable } from '../../core/base/KXHashTable.ts';
import { UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import type { Color, QVItemRarityColorMapDTO } from '../../items/reference/QVItemRarityColorMapDTO.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { cardSizes } from './cardSizes.ts';
import { drawInTurn } from './drawingTurns.ts';
import { ItemAssetType } from './ItemAssetType.ts';
import { LayerAnimation } from './LayerAnimation.ts';
import { QVItemAnimationCanvasDTO } from './QVItemAnimationCanvasDTO.ts';
import type { QVItemCanvasDTO } from './QVItemCanvasDTO.ts';
import { scalePicture, scalePictureInUse } from './scaledPictures.ts';
import { unwatchScreen, watchScreen } from './screenWatch.ts';

type LayerTable = KXHashTable<QVItemCanvasDTO>;

const BLACK: Color = { r: 0, g: 0, b: 0 };
/** On coarse screens the layers are drawn finer, since they are scaled pictures. */
const LOWEST_DENSITY = 1.5;
/** Of one frame in a sheet of frames, which stand side by side. */
const FRAME_WIDTH_TO_HEIGHT = 0.72;

/** All cards are drawn on one board, and each takes its finished picture from there: a context of its own costs more. */
const board = new OffscreenCanvas(1, 1).getContext('2d')!;

export function toCss({ r, g, b }: Color): string {
  return `rgb(${r} ${g} ${b})`;
}

/**
 * The surface on which the picture layers of a card are put together. It draws when it has something new to show and is on
 * screen; what moves stands still elsewhere. A kind of card draws its faces in `_drawFace`.
 */
export class QVItemCanvasView extends KXView {
  protected readonly ctx = board;
  protected assets: LayerTable | undefined;
  protected colormap: QVItemRarityColorMapDTO | undefined;
  protected size: ItemViewSize = ItemViewSize.LARGE;
  private __canvas!: HTMLCanvasElement;
  private picture: ImageBitmapRenderingContext | undefined;
  private state: UIItemInfoState = UIItemInfoState.MAIN;
  private rendered = false;
  private isStale = false;
  private isBlank = true;
  private isNearScreen = false;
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
    watchScreen(this.__canvas, (isOnScreen, width) => this.onScreenChanged(isOnScreen, width));
  }

  /** Whether the card is on screen or close to it. */
  get isOnScreen(): boolean {
    return this.isNearScreen;
  }

  /** Whether it has a face to show since it was last cleared. */
  get hasRendered(): boolean {
    return this.rendered;
  }

  setSize(size: ItemViewSize): void {
    this.size = size;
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
    if (this.isNearScreen) this.present();
  }

  clearCanvas(): void {
    this.layerAnimation.stop();
    this.rendered = false;
    this.picture?.transferFromImageBitmap(null);
    this.isBlank = true;
  }

  /** A new canvas with the shape of the layer in one colour or, when `isOutside`, with all but the shape. */
  exportAssetMask(type: string, color: Color, isOutside = false): HTMLCanvasElement {
    const canvas = document.createElement('canvas');
    const context = canvas.getContext('2d')!;
    this.prepare(context);
    this.drawAsset(type, context);
    this.fill(context, isOutside ? 'source-out' : 'source-in', color);
    return canvas;
  }

  override dealloc(): void {
    unwatchScreen(this.__canvas);
    this.clearCanvas();
    this.assets = undefined;
    super.dealloc();
  }

  /** Draws the whole face on the empty board. */
  protected _drawFace(_state: UIItemInfoState): void {}

  protected drawAsset(type: string, context: CanvasDrawImage = this.ctx): void {
    const layer = this.assets?.get(type);
    if (!layer?.element) return;
    const picture = scalePictureInUse(layer.element, this.toPixels(layer.width), this.toPixels(layer.height));
    context.drawImage(picture, layer.xPos, layer.yPos, layer.width, layer.height);
  }

  /** Draws the layer's current frame, and moves on to the next. After the last one it rests on the first. */
  protected drawAnimatedLayerAsset(type: string): void {
    const layer = this.assets?.get(type);
    if (!layer?.element || !(layer instanceof QVItemAnimationCanvasDTO)) return;
    const { naturalWidth, naturalHeight } = layer.element;
    const frameCount = Math.ceil(naturalWidth / Math.round(naturalHeight * FRAME_WIDTH_TO_HEIGHT));
    if (layer.currentFrame >= frameCount) layer.isAnimationComplete = true;
    const frame = layer.isAnimationComplete ? 0 : layer.currentFrame;
    const [width, height] = [this.toPixels(layer.width), this.toPixels(layer.height)];
    const sheet = scalePicture(layer.element, frameCount * width, height);
    this.ctx.drawImage(sheet, frame * width, 0, width, height, 0, 0, layer.width, layer.height);
    layer.currentFrame = layer.isAnimationComplete ? 0 : frame + 1;
  }

  /** Draws the shape of the layer in one colour. */
  protected drawSilhouette(type: string, color: Color): void {
    const layer = this.assets?.get(type);
    if (!layer?.element) return;
    const { element, width, height } = layer;
    const shape = scalePicture(element, this.toPixels(width), this.toPixels(height), toCss(color));
    this.ctx.drawImage(shape, layer.xPos, layer.yPos, width, height);
  }

  /** Covers the shape of the card in the colour of its reverse. */
  protected drawBgColor(): void {
    this.drawSilhouette(ItemAssetType.SHELL, this.colormap?.background ?? BLACK);
  }

  private toPixels(length: number): number {
    return Math.round(length * this.getCanvasScaling());
  }

  private fill(context: CanvasRenderingContext2D, mode: GlobalCompositeOperation, color: Color): void {
    context.globalCompositeOperation = mode;
    context.fillStyle = toCss(color);
    context.fillRect(0, 0, this.getWidth(), this.getHeight());
  }

  /** Empties a surface and gives it the pixels with which the card is shown. */
  private prepare(context: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D): void {
    context.canvas.width = this.toPixels(this.getWidth());
    context.canvas.height = this.toPixels(this.getHeight());
    context.scale(this.getCanvasScaling(), this.getCanvasScaling());
  }

  private onScreenChanged(isOnScreen: boolean, width: number): void {
    this.isNearScreen = isOnScreen;
    if (!isOnScreen) {
      this.layerAnimation.stop();
      return;
    }
    this.assets?.forEach(({ picture }) => picture?.start());
    if (width !== this.shownWidth) this.isStale = true;
    this.shownWidth = width;
    if (this.rendered) this.present();
  }

  private present(): void {
    if (this.isStale) drawInTurn(this.drawIfStale);
    this.toggleClass('blank', this.isStale && this.isBlank);
    if (this.state === UIItemInfoState.MAIN) this.layerAnimation.start();
  }

  private readonly drawIfStale = (): void => {
    if (this.isStale && this.rendered && this.isNearScreen) this.draw();
  };

  private draw(): void {
    this.isStale = false;
    this.prepare(this.ctx);
    this._drawFace(this.state);
    const { canvas } = board;
    if (this.__canvas.width !== canvas.width || this.__canvas.height !== canvas.height) {
      this.__canvas.width = canvas.width;
      this.__canvas.height = canvas.height;
    }
    this.picture ??= this.__canvas.getContext('bitmaprenderer') ?? undefined;
    this.picture?.transferFromImageBitmap(canvas.transferToImageBitmap());
    this.isBlank = false;
    this.removeClass('blank');
  }

  private getAnimatedLayers(): QVItemAnimationCanvasDTO[] {
    const layers = this.assets?.values() ?? [];
    return layers.filter((layer) => layer instanceof QVItemAnimationCanvasDTO).filter(({ element }) => element);
  }
}
