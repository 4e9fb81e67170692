/*
 * Sends sparks from one point in random directions; they lose 5% of their speed a frame and fade
 * out in 67 frames.
 */
import { LeafParticle } from './LeafParticle.ts';
import type { QVParticle } from './QVParticle.ts';
import { QVParticleSystem } from './QVParticleSystem.ts';
import { QVParticleTrail } from './QVParticleTrail.ts';

/** Leaves that burst in all directions, each with a thin trail that fades with it. */
export class QVFireworksParticleSystem extends QVParticleSystem {
  /**
   * One trail serves all sparks, so its colour is set anew before each stroke.
   */
  private readonly trail = Object.assign(new QVParticleTrail(), { width: 1.5, time: 0.1 });

  override generateParticle(): QVParticle {
    const spark = new LeafParticle();
    return Object.assign(spark, {
      x: this.x,
      y: this.y,
      size: 10,
      color: '#f5f2e9',
      speed: spark.random(10, 20),
      angle: spark.random(0, 2 * Math.PI),
      decay: 0.015,
      acceleration: -0.05,
      gravity: this.gravity,
    });
  }

  override updateParticle(spark: QVParticle): void {
    if (!this._context) return;
    spark.update();
    spark.draw(this._context);
    // The trail sets globalAlpha by its own length, so the spark's fade has to come in through the
    // colour.
    this.trail.color = `rgb(245 242 233 / ${spark.alpha})`;
    this.trail.draw(this._context, spark);
  }
}
