import { KXObject } from '../../../core/base/KXObject.ts';
import { QVCoordinateVO } from './QVCoordinateVO.ts';

/** Something small that flies over the canvas. Its motion goes by frames, its life by the clock. */
export class QVParticle extends KXObject {
  x = 0;
  y = 0;
  /** Where it flies, in radians: 0 is to the right, a quarter turn is down. */
  angle = 0;
  speed = 1;
  /** The share of its speed that it gains with each frame. */
  acceleration = 0;
  /** How far it falls with each frame. */
  gravity = 1;
  rotation = 0;
  rotationSpeed = 0;
  alpha = 1;
  /** How much of its opacity it loses with each frame. */
  decay = 0;
  size = 1;
  color = 'black';
  /** In milliseconds. */
  lifetime = 5000;
  readonly timestamp = Date.now();

  private coordinates: QVCoordinateVO[] = [];

  /** From `min` up to, but not including, `max`. */
  random(min: number, max: number): number {
    return min + Math.random() * (max - min);
  }

  /** Where it has been, the oldest place first. */
  get coordinateHistory(): readonly QVCoordinateVO[] {
    return [...this.coordinates];
  }

  /** The last of these places alone. */
  getRecentCoordinates(count: number): readonly QVCoordinateVO[] {
    return this.coordinates.slice(-count);
  }

  update(): void {
    this.coordinates.push(new QVCoordinateVO(this.x, this.y));
    this.speed += this.speed * this.acceleration;
    this.x += Math.cos(this.angle) * this.speed;
    this.y += Math.sin(this.angle) * this.speed + this.gravity;
    this.rotation += this.rotationSpeed;
    if (this.alpha > 0) this.alpha = Math.max(0, this.alpha - this.decay);
  }

  draw(context: CanvasRenderingContext2D): void {
    context.save();
    context.globalAlpha = this.alpha;
    this._drawShape(context);
    context.restore();
  }

  isDead(): boolean {
    return this.alpha <= 0 || Date.now() - this.timestamp >= this.lifetime;
  }

  override dealloc(): void {
    this.lifetime = 0;
    this.alpha = 0;
    this.coordinates = [];
    super.dealloc();
  }

  protected _drawShape(context: CanvasRenderingContext2D): void {
    context.fillStyle = this.color;
    context.beginPath();
    context.arc(this.x, this.y, this.size, 0, 2 * Math.PI);
    context.fill();
  }
}
