import { QVParticle } from './QVParticle.ts';

/** Two quarter arcs from tip to tip, one long. */
const leaf = new Path2D('M-.5 0A.707 .707 0 0 1 .5 0 .707 .707 0 0 1-.5 0');

/** A leaf that points to where it flies. Its size is its length. */
export class LeafParticle extends QVParticle {
  protected override _drawShape(context: CanvasRenderingContext2D): void {
    context.fillStyle = this.color;
    context.translate(this.x, this.y);
    context.rotate(this.angle);
    context.scale(this.size, this.size);
    context.fill(leaf);
  }
}
