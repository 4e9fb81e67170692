import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { prefersStillness } from '../../ui/base/prefersStillness.ts';
import './QVBaseShineView.css';
import { RendererApplication } from './RendererApplication.ts';
import { RendererApplicationOptions } from './RendererApplicationOptions.ts';

const BAND_WIDTH = 64;
const BAND_HEIGHT = 500;
const BAND_ROTATION = Math.PI / 7;

/**
 * A band of light that sweeps over whatever lies behind the view. It runs while the view is on screen; with reduced motion
 * not at all. Lengths are in px of the layout.
 */
export abstract class QVBaseShineView extends KXView {
  gradientColor = 'rgba(255, 255, 255, 1.0)';
  transparent = 'rgba(255, 255, 255, 0.0)';
  /** Where the band starts. */
  shineSpriteX = 0;
  shineSpriteY = -400;
  shineAlpha = 1;
  /** Off: one sweep is all. */
  loop = true;
  isAnimating = false;

  protected __container!: HTMLElement;
  private application: RendererApplication | undefined;
  private band: CanvasGradient | undefined;
  private x = 0;
  private y = 0;
  private sweeps = 0;

  /** How far the band moves in a sixtieth of a second, along either axis. */
  abstract getAnimationSpeed(): number;

  startAnimation(): void {
    if (this.application || !this._isInViewport()) return;
    if (prefersStillness()) return;
    const options = new RendererApplicationOptions();
    options.autoDensity = true;
    options.resolution = window.devicePixelRatio;
    const application = new RendererApplication(options);
    this.application = application;
    this.band = application.context?.createLinearGradient(0, 0, BAND_WIDTH, 0);
    this.band?.addColorStop(0, this.transparent);
    this.band?.addColorStop(0.4, this.gradientColor);
    this.band?.addColorStop(0.6, this.gradientColor);
    this.band?.addColorStop(1, this.transparent);
    this.__container.append(application.canvas);
    this.isAnimating = true;
    this.sweeps = 0;
    this.placeAtStart();
    const speed = this.getAnimationSpeed();
    application.start((frames) => this.sweep(application, frames * speed));
  }

  stopAnimation(): void {
    this.application?.dealloc();
    this.application = undefined;
    this.isAnimating = false;
  }

  /** For screens, after anything may have scrolled the view in or out. */
  updateAnimationRunState(): void {
    if (this._isInViewport()) this.startAnimation();
    else this.stopAnimation();
  }

  override dealloc(): void {
    this.stopAnimation();
    super.dealloc();
  }

  protected override _generate(): HTMLElement {
    return el('div.qv-shine-view', (this.__container = el('div')));
  }

  /** A view that has no size is out of the page, or in a screen that another one hides. */
  protected _isInViewport(): boolean {
    const { top, right, bottom, left, width } = this.__container.getBoundingClientRect();
    const { clientHeight, clientWidth } = document.documentElement;
    const isBeside = right < 0 || left > (window.innerWidth || clientWidth);
    const isAboveOrBelow = bottom < 0 || top > (window.innerHeight || clientHeight);
    return width > 0 && !isBeside && !isAboveOrBelow;
  }

  /** Draws the band where it is now. */
  protected _drawBand(context: CanvasRenderingContext2D): void {
    if (!this.band) return;
    context.save();
    context.translate(this.x, this.y);
    context.rotate(BAND_ROTATION);
    context.globalAlpha = this.shineAlpha;
    context.fillStyle = this.band;
    context.fillRect(0, 0, BAND_WIDTH, BAND_HEIGHT);
    context.restore();
  }

  private sweep(application: RendererApplication, distance: number): void {
    if (!this._isInViewport()) {
      this.stopAnimation(); // nobody has to tell
      return;
    }
    if (this.sweeps > 0 && !this.loop) return;
    const { canvas, context } = application;
    const { clientWidth, clientHeight } = this.__container;
    application.resize(clientWidth, clientHeight);
    this.x += distance;
    this.y += distance;
    if (this.x > canvas.width && this.y > canvas.height) {
      this.placeAtStart();
      this.sweeps += 1;
    }
    context?.clearRect(0, 0, clientWidth, clientHeight);
    if (context) this._drawBand(context);
  }

  private placeAtStart(): void {
    this.x = this.shineSpriteX;
    this.y = this.shineSpriteY;
  }
}
