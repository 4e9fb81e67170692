import { QVParticle } from './QVParticle.ts';
import { QVParticleSystem } from './QVParticleSystem.ts';
import { QVParticleTrail } from './QVParticleTrail.ts';

/** Sparks that burst in all directions, each with a trail. */
export class QVFireworksParticleSystem extends QVParticleSystem {
  private readonly trail = Object.assign(new QVParticleTrail(), { width: 10, time: 0.1 });

  override generateParticle(): QVParticle {
    const spark = new QVParticle();
    return Object.assign(spark, {
      x: this.x,
      y: this.y,
      color: 'rgba(255, 255, 255, 0.4)',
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
    this.trail.color = spark.color;
    this.trail.draw(this._context, spark);
  }
}
