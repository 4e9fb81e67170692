import { QVConfettiColourVO } from './QVConfettiColourVO.ts';
import { QVConfettiParticle } from './QVConfettiParticle.ts';
import { QVParticleSystem } from './QVParticleSystem.ts';

/** The base of what throws confetti. */
export abstract class ConfettiParticleSystem extends QVParticleSystem {
  private confettiColor = new QVConfettiColourVO();

  setConfettiColor(colors: QVConfettiColourVO): void {
    this.confettiColor = colors;
  }

  abstract override generateParticle(): QVConfettiParticle;

  /** A piece of chance size, colour and spin that has yet to get its place. */
  protected _cutPiece(): QVConfettiParticle {
    const piece = new QVConfettiParticle();
    piece.size = piece.random(30, 50);
    piece.color = this.confettiColor.getRandom();
    piece.rotation = piece.random(1, 2 * Math.PI);
    piece.rotationSpeed = piece.random(-0.25, 0.25);
    piece.gravity = this.gravity;
    return piece;
  }
}
