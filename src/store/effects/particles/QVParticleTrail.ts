import type { QVParticle } from './QVParticle.ts';

const FRAMES_PER_SECOND = 60;

/** The line that a particle draws behind itself. */
export class QVParticleTrail {
  color = 'black';
  lineCap: CanvasLineCap = 'round';
  /** How much of its way the line shows, in seconds. */
  time = 1;
  width = 1;

  draw(context: CanvasRenderingContext2D, particle: QVParticle): void {
    const length = FRAMES_PER_SECOND * this.time;
    const [start, ...others] = particle.getRecentCoordinates(length);
    if (!start || others.length === 0) return;
    context.save();
    context.strokeStyle = this.color;
    context.lineWidth = this.width;
    context.lineCap = this.lineCap;
    context.globalAlpha = (length - (others.length - 1)) / length; // the longer, the fainter
    context.beginPath();
    context.moveTo(start.x, start.y);
    for (const { x, y } of others) context.lineTo(x, y);
    context.stroke();
    context.restore();
  }
}
