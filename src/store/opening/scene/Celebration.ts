/*
 * Drives the particle effects behind an unpacked card on one canvas. The systems are made with the
 * object, but stand nowhere useful until start measures the canvas and places them; it then hangs
 * them under one root system and runs that. While the show goes on, a resize observer keeps the
 * drawing size equal to the laid-out size, and two timers shift the fireworks. The caller has to
 * call dealloc, which stops the observer and the timers before the root system goes.
 */
import { KXConfigurationRepository } from '../../../backend/configuration/KXConfigurationRepository.ts';
import { getAppMain } from '../../../core/appMain.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { QVConfettiCannonParticleSystem } from '../../effects/particles/QVConfettiCannonParticleSystem.ts';
import type { QVConfettiColourVO } from '../../effects/particles/QVConfettiColourVO.ts';
import { QVConfettiRainParticleSystem } from '../../effects/particles/QVConfettiRainParticleSystem.ts';
import { QVFireworksParticleSystem } from '../../effects/particles/QVFireworksParticleSystem.ts';
import { QVParticleSystem } from '../../effects/particles/QVParticleSystem.ts';
import { QVSnowfallParticleSystem } from '../../effects/particles/QVSnowfallParticleSystem.ts';

/** From this width on the cannons stand beside the card, on narrower canvases at the edges; in px. */
const WIDE = 600;

/** What flies around a card that has come out of a pack: fireworks, confetti from two cannons, and more from above. */
export class Celebration extends KXObject {
  /**
   * The root spawns nothing of its own at a rate of 0; it is there to carry the others, so that
   * one run starts them together.
   */
  private readonly root = Object.assign(new QVParticleSystem(this.canvas), {
    spawnRate: 0,
    spawnInterval: 5000,
    loop: true,
  });
  private readonly fireworks = Object.assign(new QVFireworksParticleSystem(this.canvas), {
    gravity: 0.15,
    spawnInterval: 1000,
    spawnRate: 50,
    spawnDelay: 1000,
    duration: 4000,
  });
  /**
   * The order counts: place gives the first cannon the left spot and the second the right one.
   */
  private readonly cannons = [this.createCannon(), this.createCannon()] as const;
  private timers: readonly number[] = [];
  /** The phone may be turned meanwhile. */
  private readonly resizes = new ResizeObserver(() => this.fillCanvas());

  constructor(private readonly canvas: HTMLCanvasElement) {
    super();
  }

  /** Fills the canvas, and fires at its middle. */
  start(colours: QVConfettiColourVO | undefined): void {
    // Size and positions must be there before the root runs, or the first bursts would come from
    // wherever the systems start by default.
    this.fillCanvas();
    this.resizes.observe(this.canvas);
    const rain = this.createRain(colours);
    for (const system of [this.fireworks, rain, ...this.cannons]) this.root.addChildParticleSystem(system);
    if (colours) for (const cannon of this.cannons) cannon.setConfettiColor(colours);
    // The moves add up: from (middle - 100, 200) the fireworks go to (middle + 200, 300) and then
    // to (middle - 200, 600). A resize puts them back at the first spot, and moves still due count
    // from there.
    this.timers = [
      window.setTimeout(() => this.moveFireworks(300, 100), 1100),
      window.setTimeout(() => this.moveFireworks(-400, 300), 2100),
    ];
    this.root.run();
  }

  override dealloc(): void {
    this.resizes.disconnect();
    for (const timer of this.timers) window.clearTimeout(timer);
    this.root.dealloc();
    super.dealloc();
  }

  private fillCanvas(): void {
    const { clientWidth: width, clientHeight: height } = this.canvas;
    // Setting a canvas's width or height wipes its picture even if the value stays the same, and
    // the observer also reports once when it begins to observe. Equal sizes therefore end here.
    if (this.canvas.width === width && this.canvas.height === height) return;
    Object.assign(this.canvas, { width, height });
    this.place(width, height);
  }

  private place(width: number, height: number): void {
    const middle = width / 2;
    const places = width < WIDE ? [0, width] : [middle - WIDE / 2, middle + WIDE / 2];
    for (const [index, cannon] of this.cannons.entries()) {
      const x = places[index]!;
      // Both cannons stand on the bottom edge and aim at the centre of the canvas; y grows
      // downwards, so a negative angle points up. On 390 by 844 they stand at x 0 and 390 and aim
      // at about -65 and -115 degrees. On a width of 1000 they stand at 200 and 800.
      Object.assign(cannon, { x, y: height, angle: Math.atan2(-height / 2, middle - x) });
    }
    Object.assign(this.fireworks, { x: middle - 100, y: 200 });
  }

  private moveFireworks(dx: number, dy: number): void {
    this.fireworks.x += dx;
    this.fireworks.y += dy;
  }

  private createCannon(): QVConfettiCannonParticleSystem {
    const cannon = new QVConfettiCannonParticleSystem(this.canvas);
    return Object.assign(cannon, { speed: 55, gravity: 5, spawnInterval: 5000, spawnRate: 25 });
  }

  private createRain(colours: QVConfettiColourVO | undefined): QVParticleSystem {
    // The winter theme replaces the confetti from above by snow, which takes no colours; the
    // cannons keep theirs.
    const isWinter = getAppMain().getConfigRepository().getConfigBoolean(KXConfigurationRepository.KEY_WINTER_THEME);
    if (isWinter) {
      const snow = new QVSnowfallParticleSystem(this.canvas);
      return Object.assign(snow, {
        gravity: 5,
        spawnInterval: 300,
        spawnRate: 20,
        loop: true,
        angle: Math.PI,
        speed: 4,
      });
    }
    const confetti = new QVConfettiRainParticleSystem(this.canvas);
    if (colours) confetti.setConfettiColor(colours);
    return Object.assign(confetti, { gravity: 5, spawnInterval: 300, spawnRate: 5, loop: true });
  }
}
