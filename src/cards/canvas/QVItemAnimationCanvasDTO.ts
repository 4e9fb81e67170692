import { QVItemCanvasDTO } from './QVItemCanvasDTO.ts';

/** A layer that moves: its picture holds the frames side by side. */
export class QVItemAnimationCanvasDTO extends QVItemCanvasDTO {
  currentFrame = 0;
  isAnimationComplete = false;
  /** Whether it plays again after a pause. */
  shouldLoop = false;

  rewind(): void {
    this.currentFrame = 0;
    this.isAnimationComplete = false;
  }
}
