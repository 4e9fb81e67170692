/*
 * Spreads pieces over the canvas width just above its top edge and ends them once they are below
 * the canvas.
 */
import { ConfettiParticleSystem } from './ConfettiParticleSystem.ts';
import type { QVConfettiParticle } from './QVConfettiParticle.ts';

/** Confetti that falls from above. */
export class QVConfettiRainParticleSystem extends ConfettiParticleSystem {
  override generateParticle(): QVConfettiParticle {
    const piece = this._cutPiece();
    piece.x = this.x + Math.random() * this._canvas.width;
    piece.y = -piece.size;
    piece.speed = 0;
    piece.tilt = Math.floor(Math.random() * piece.size);
    return piece;
  }

  override updateParticle(piece: QVConfettiParticle): void {
    super.updateParticle(piece);
    // A lifetime of 0 makes isDead() true at once, whatever the piece's age.
    if (piece.y > this._canvas.height) piece.lifetime = 0;
  }
}
