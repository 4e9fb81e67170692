import { startFrames, stopFrames } from './animationFrames.ts';
import type { QVItemAnimationCanvasDTO } from './QVItemAnimationCanvasDTO.ts';

const MINIMUM_REPLAY_DELAY = 2000;
const MAXIMUM_REPLAY_DELAY = 8000;

/** Plays the moving layers of a card to their end and, after a pause, those that loop again. */
export class LayerAnimation {
  private replay = 0;

  /** `draw` draws the card with the next frame of each layer. */
  constructor(
    private readonly getLayers: () => readonly QVItemAnimationCanvasDTO[],
    private readonly draw: () => void,
  ) {}

  /** Goes on where it was stopped. */
  start(): void {
    this.stop();
    const layers = this.getLayers();
    if (layers.some(({ isAnimationComplete }) => !isAnimationComplete)) startFrames(this.step);
    else if (layers.some(({ shouldLoop }) => shouldLoop)) this.scheduleReplay();
  }

  stop(): void {
    stopFrames(this.step);
    window.clearTimeout(this.replay);
  }

  private readonly step = (): void => {
    this.draw();
    if (this.getLayers().every(({ isAnimationComplete }) => isAnimationComplete)) this.start();
  };

  private scheduleReplay(): void {
    const delay = MINIMUM_REPLAY_DELAY + Math.random() * (MAXIMUM_REPLAY_DELAY - MINIMUM_REPLAY_DELAY);
    this.replay = window.setTimeout(() => {
      for (const layer of this.getLayers()) layer.rewind();
      this.start();
    }, delay);
  }
}
