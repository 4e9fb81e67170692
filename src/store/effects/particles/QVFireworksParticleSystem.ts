import { LeafParticle } from './LeafParticle.ts';
import type { QVParticle } from './QVParticle.ts';
import { QVParticleSystem } from './QVParticleSystem.ts';

/** Leaves that burst in all directions. */
export class QVFireworksParticleSystem extends QVParticleSystem {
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
}
