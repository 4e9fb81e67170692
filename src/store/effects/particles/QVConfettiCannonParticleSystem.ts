/*
 * Starts each piece at the system's own point, near its angle and at a random part of its speed.
 */
import { ConfettiParticleSystem } from './ConfettiParticleSystem.ts';
import type { QVConfettiParticle } from './QVConfettiParticle.ts';

/** Confetti that is shot from one place. */
export class QVConfettiCannonParticleSystem extends ConfettiParticleSystem {
  override generateParticle(): QVConfettiParticle {
    const piece = this._cutPiece();
    piece.x = this.x;
    piece.y = this.y;
    // The difference favours 0, so shots crowd around the aim.
    piece.angle = this.angle + 0.1 * (Math.random() - Math.random());
    piece.speed = Math.random() * this.speed;
    piece.acceleration = -0.03;
    return piece;
  }
}
