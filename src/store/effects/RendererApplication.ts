import { KXObject } from '../../core/base/KXObject.ts';
import type { RendererApplicationOptions } from './RendererApplicationOptions.ts';

const FRAME = 1000 / 60;
/** After a break nothing jumps further than in so many frames. */
const MOST_FRAMES = 6;

/** A canvas that is drawn anew with every frame of the display, in px of the layout. */
export class RendererApplication extends KXObject {
  readonly canvas = document.createElement('canvas');
  /** None when the web view can't give one. */
  readonly context = this.canvas.getContext('2d', { alpha: this.options.backgroundAlpha < 1 });
  private request = 0;
  private lastTime = 0;

  constructor(private readonly options: RendererApplicationOptions) {
    super();
    this.resize(options.width, options.height);
  }

  /** Keeps the picture when the size is the same. */
  resize(width: number, height: number): void {
    const { canvas, context } = this;
    const { resolution, autoDensity } = this.options;
    const [columns, rows] = [Math.round(width * resolution), Math.round(height * resolution)];
    if (canvas.width === columns && canvas.height === rows) return;
    canvas.width = columns;
    canvas.height = rows;
    if (autoDensity) Object.assign(canvas.style, { width: `${width}px`, height: `${height}px` });
    context?.scale(resolution, resolution);
  }

  /** `draw` hears how many sixtieths of a second have passed. */
  start(draw: (frames: number) => void): void {
    this.lastTime = performance.now();
    const tick = (now: number): void => {
      const frames = Math.min(Math.max(0, now - this.lastTime) / FRAME, MOST_FRAMES);
      this.lastTime = now;
      this.request = requestAnimationFrame(tick); // before `draw`, which may end it all
      draw(frames);
    };
    this.request = requestAnimationFrame(tick);
  }

  override dealloc(): void {
    cancelAnimationFrame(this.request);
    this.canvas.remove();
    Object.assign(this.canvas, { width: 0, height: 0 }); // gives its memory back at once
    super.dealloc();
  }
}
