import { KXObject } from '../../../core/base/KXObject.ts';
import { prefersStillness } from '../../../ui/base/prefersStillness.ts';
import { QVParticle } from './QVParticle.ts';

/**
 * Spawns particles on a timetable and draws them. Systems can be nested: the root clears the canvas and runs the frames,
 * and its children draw into the same canvas in their order. With reduced motion nothing is drawn at all, which is how
 * every effect ends. Times are in milliseconds.
 */
export class QVParticleSystem extends KXObject {
  x = 0;
  y = 0;

  // What the particles take over.
  angle = 0;
  speed = 1;
  acceleration = 0;
  gravity = 1;
  rotation = 0;
  rotationSpeed = 0;

  /** How many particles come at a time. */
  spawnRate = 10;
  spawnInterval = 100;
  /** How long the first ones wait. */
  spawnDelay = 0;
  maxParticles = 100;
  duration = 5000;
  /** Whether it starts again when its time is over. */
  loop = false;
  isRunning = false;

  protected _particles: QVParticle[] = [];
  protected _context: CanvasRenderingContext2D | null;
  private readonly childParticleSystems: QVParticleSystem[] = [];
  private parentParticleSystem: QVParticleSystem | undefined;
  private runStart = 0;
  private lastSpawnTime = 0;
  private frameRequestId = 0;

  constructor(protected readonly _canvas: HTMLCanvasElement) {
    super();
    this._context = _canvas.getContext('2d');
  }

  get particles(): readonly QVParticle[] {
    return this._particles;
  }

  run(): void {
    if (this.isRunning || prefersStillness()) return;
    this.isRunning = true;
    this.runStart = Date.now();
    this.draw();
  }

  /** One frame. The root's brings the next one on. */
  readonly draw = (): void => {
    if (!this.isRunning) return;
    const now = Date.now();
    const isRoot = !this.parentParticleSystem;
    if (isRoot) this._context?.clearRect(0, 0, this._canvas.width, this._canvas.height);
    if (this.runStart + this.duration < now) {
      if (!this.loop) return;
      this.runStart = now;
    }
    this.drawChildren();
    if (this.runStart + this.spawnDelay < now && this.lastSpawnTime + this.spawnInterval < now) {
      this.lastSpawnTime = now;
      this.spawnParticles(this.spawnRate);
    }
    this.drawParticles();
    if (isRoot) this.frameRequestId = requestAnimationFrame(this.draw);
  };

  drawChildren(): void {
    for (const child of this.childParticleSystems) {
      if (child.isRunning) child.draw();
      else child.run();
    }
  }

  drawParticles(): void {
    this._particles = this._particles.filter((particle) => {
      this.updateParticle(particle);
      return !particle.isDead();
    });
  }

  spawnParticles(count: number): void {
    const room = this.maxParticles - this._particles.length;
    for (let left = Math.min(count, room); left > 0; left -= 1) this._particles.push(this.generateParticle());
  }

  generateParticle(): QVParticle {
    const { acceleration, angle, gravity, rotation, rotationSpeed, speed } = this;
    return Object.assign(new QVParticle(), {
      x: this.x + Math.random() * this._canvas.width,
      y: this.y + Math.random() * this._canvas.height,
      acceleration,
      angle,
      gravity,
      rotation,
      rotationSpeed,
      speed,
    });
  }

  updateParticle(particle: QVParticle): void {
    if (!this._context) return;
    particle.draw(this._context);
    particle.update();
  }

  addChildParticleSystem(child: QVParticleSystem): void {
    if (this.childParticleSystems.includes(child)) return;
    child.parentParticleSystem = this;
    this.childParticleSystems.push(child);
  }

  removeChildParticleSystem(child: QVParticleSystem): void {
    const index = this.childParticleSystems.indexOf(child);
    if (index < 0) return;
    child.parentParticleSystem = undefined;
    this.childParticleSystems.splice(index, 1);
  }

  removeFromParentParticleSystem(): void {
    this.parentParticleSystem?.removeChildParticleSystem(this);
  }

  override dealloc(): void {
    this.isRunning = false;
    cancelAnimationFrame(this.frameRequestId);
    // The canvas is the root's; a child that goes early must not take it from the others.
    if (!this.parentParticleSystem) Object.assign(this._canvas, { width: 0, height: 0 });
    this.removeFromParentParticleSystem();
    for (const child of this.childParticleSystems.splice(0)) child.parentParticleSystem = undefined;
    for (const particle of this._particles.splice(0)) particle.dealloc();
    this._context = null;
    super.dealloc();
  }
}
