/*
 * Draws confetti as a short slanted stroke whose tilt swings with the rotation.
 */
import { QVParticle } from './QVParticle.ts';

/** A piece of paper that flutters as it turns. */
export class QVConfettiParticle extends QVParticle {
  tilt = 0;

  override update(): void {
    super.update();
    // Comes after super.update() to use the new rotation; a size of 9 swings between -3 and 3.
    this.tilt = (Math.sin(this.rotation) * this.size) / 3;
  }

  protected override _drawShape(context: CanvasRenderingContext2D): void {
    const { x, y, tilt, size } = this;
    context.lineWidth = size / 2;
    context.strokeStyle = this.color;
    context.beginPath();
    context.moveTo(x + tilt + size / 3, y);
    context.lineTo(x + tilt, y + tilt + size / 3);
    context.stroke();
  }
}
