import type { QVParticle } from './QVParticle.ts';
import { QVParticleSystem } from './QVParticleSystem.ts';
import { QVSnowflakeParticle } from './QVSnowflakeParticle.ts';

/** Snow that drifts as it falls. */
export class QVSnowfallParticleSystem extends QVParticleSystem {
  /** Flakes start as far beside the canvas as they drift, so that they cover all of it. */
  override generateParticle(): QVParticle {
    const flake = new QVSnowflakeParticle();
    const { width } = this._canvas;
    const drift = (Math.abs(Math.cos(this.angle)) * width) / 2;
    const start = Math.cos(this.angle) > 0 ? this.x - drift : this.x;
    const size = flake.random(2, 7);
    return Object.assign(flake, {
      size,
      color: 'rgb(255, 255, 255)',
      x: start + Math.random() * (width + drift),
      y: -size,
      speed: Math.random() * this.speed,
      gravity: Math.ceil(Math.random() * this.gravity),
      angle: this.angle,
      decay: flake.random(0.001, 0.01),
    });
  }

  override updateParticle(flake: QVParticle): void {
    super.updateParticle(flake);
    if (flake.y > this._canvas.height) flake.lifetime = 0;
  }
}
