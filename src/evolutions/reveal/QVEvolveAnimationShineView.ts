import { QVBaseShineView } from '../../store/effects/QVBaseShineView.ts';

/** The light on a card that evolves. It lies over the card, and shows only where its mask is. */
export class QVEvolveAnimationShineView extends QVBaseShineView {
  override loop = false;
  private mask: HTMLCanvasElement | undefined;

  getAnimationSpeed(): number {
    return 6;
  }

  setMask(mask: HTMLCanvasElement): void {
    this.mask = mask;
  }

  protected override _drawBand(context: CanvasRenderingContext2D): void {
    super._drawBand(context);
    if (!this.mask) return;
    const { clientWidth, clientHeight } = this.__container;
    context.globalCompositeOperation = 'destination-in';
    context.drawImage(this.mask, 0, 0, clientWidth, clientHeight);
    context.globalCompositeOperation = 'source-over';
  }
}
