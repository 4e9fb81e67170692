/*
 * Checks the particle systems by the particles they hold, the pixels they leave on a small canvas
 * and the timers still waiting. One test plays frames on a fake clock; others call run() or single
 * steps directly. Where places are random, the limits leave chance hardly any part in the result.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { QVConfettiCannonParticleSystem } from './QVConfettiCannonParticleSystem.ts';
import { QVConfettiColourVO } from './QVConfettiColourVO.ts';
import { QVConfettiRainParticleSystem } from './QVConfettiRainParticleSystem.ts';
import { QVFireworksParticleSystem } from './QVFireworksParticleSystem.ts';
import { QVParticle } from './QVParticle.ts';
import { QVParticleSystem } from './QVParticleSystem.ts';
import { QVParticleTrail } from './QVParticleTrail.ts';
import { QVSnowfallParticleSystem } from './QVSnowfallParticleSystem.ts';

const FRAME = 16;

let canvas: HTMLCanvasElement;

beforeEach(() => {
  canvas = Object.assign(document.createElement('canvas'), { width: 300, height: 200 });
});

/** Lets so many frames pass. */
const play = (frames: number) => vi.advanceTimersByTime(frames * FRAME);

/** How much of the canvas has something on it, from 0 to 1. */
function coverage(): number {
  const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height);
  // Four bytes make a pixel and the fourth is its alpha: 300 by 200 gives 240000 bytes for 60000
  // pixels.
  return data.filter((value, index) => index % 4 === 3 && value > 0).length / (data.length / 4);
}

test('spawns on its timetable while there is room, starts over when it loops, and else ends', () => {
  vi.useFakeTimers();
  const root = Object.assign(new QVParticleSystem(canvas), { spawnRate: 0, loop: true });
  const timing = { spawnDelay: 100, spawnInterval: 200, spawnRate: 60, duration: 1000 };
  const once = Object.assign(new QVParticleSystem(canvas), timing);
  const again = Object.assign(new QVFireworksParticleSystem(canvas), timing, { loop: true });
  for (const child of [once, again, once]) root.addChildParticleSystem(child);
  const counts = () => [once, again].map(({ particles }) => particles.length);
  root.run();
  // Frame 6 is at 96 ms, within the delay of 100; frame 7, at 112, brings the first 60.
  play(6);
  expect(counts()).toEqual([0, 0]);
  play(2);
  expect(counts()).toEqual([60, 60]);
  // The next batch needs more than 312 ms and comes at 320, where the room for 100 lets in 40 of
  // its 60.
  play(14);
  expect(counts()).toEqual([100, 100]);
  play(120);
  const [spark] = again.particles;
  // At 2272 ms once has long stopped and keeps its particles from 112 ms; a spark lives 67 frames,
  // so those of again are from 1216 ms or later.
  expect([once.particles.length, spark!.timestamp - once.particles[0]!.timestamp > 1000]).toEqual([100, true]);
  // isRunning stays true after the duration is over, so a second run() does nothing and the
  // particles stand still.
  once.run();
  const before = once.particles[0]!.y;
  play(10);
  expect(once.particles[0]!.y).toBe(before);
  root.dealloc();
  expect([vi.getTimerCount(), canvas.width]).toEqual([0, 0]);
});

test('only the root clears the canvas, and only the root gives it back', () => {
  const root = new QVParticleSystem(canvas);
  const child = new QVParticleSystem(canvas);
  root.addChildParticleSystem(child);
  canvas.getContext('2d')!.fillRect(0, 0, 300, 200);
  child.run();
  expect(coverage()).toBe(1);
  child.dealloc();
  // Does nothing more: dealloc() has already taken the child out of its parent.
  root.removeChildParticleSystem(child);
  expect(canvas.width).toBe(300);
  root.run();
  expect(coverage()).toBeLessThan(1);
  root.dealloc();
  expect(canvas.width).toBe(0);
});

test('nothing is left of a show that is broken off', async () => {
  const leftovers = await countLeftovers(() => {
    const root = new QVParticleSystem(canvas);
    root.addChildParticleSystem(new QVSnowfallParticleSystem(canvas));
    root.run();
    // The next frame is still requested here, so dealloc() has to cancel it.
    root.dealloc();
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});

test('with reduced motion the canvas stays as it will be in the end', () => {
  vi.useFakeTimers();
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
  new QVParticleSystem(canvas).run();
  expect([vi.getTimerCount(), coverage()]).toEqual([0, 0]);
});

test.each([
  [QVConfettiRainParticleSystem, true],
  [QVSnowfallParticleSystem, true],
  [QVConfettiCannonParticleSystem, false],
])('%o: what has fallen out of the canvas is gone: %s', (System, isGone) => {
  const system = Object.assign(new System(canvas), { gravity: 5, y: 190, angle: Math.PI });
  system.spawnParticles(20);
  // 200 is still inside; the frame's fall puts it past the edge. The cannon has no such check, so
  // its pieces live on.
  for (const particle of system.particles) particle.y = 200;
  system.drawParticles();
  expect(system.particles).toHaveLength(isGone ? 0 : 20);
});

test('a spark slows down and fades within 67 frames', () => {
  const [spark] = [new QVFireworksParticleSystem(canvas).generateParticle()];
  const { speed } = spark!;
  let frames = 0;
  // 1 / 0.015 is 66.7: after 66 frames an alpha of 0.01 is left, and the 67th takes it to 0.
  for (; !spark!.isDead(); frames += 1) spark!.update();
  expect([frames, spark!.speed]).toEqual([67, expect.closeTo(speed * 0.95 ** 67, 6)]);
  expect(spark!.coordinateHistory).toHaveLength(67);
});

test('snow that drifts to the left still covers the whole canvas', () => {
  const snow = Object.assign(new QVSnowfallParticleSystem(canvas), { angle: Math.PI, speed: 4, gravity: 5 });
  // The drift is half of 300, so x lies from 0 up to 450; 400 flakes make it all but certain that
  // both ends are hit.
  const flakes = Array.from({ length: 400 }, () => snow.generateParticle());
  const places = flakes.map(({ x }) => x);
  expect([Math.min(...places) < 20, Math.max(...places) > 430, Math.max(...places) < 450]).toEqual([true, true, true]);
  const [flake] = flakes;
  const { x, y } = flake!;
  flake!.update();
  expect([flake!.x <= x && flake!.x > x - 4, [1, 2, 3, 4, 5].includes(Math.round(flake!.y - y))]).toEqual([true, true]);
});

test.each([
  [1, 0],
  [2, 1],
  [4, 2 / 3],
  [30, 1 / 3],
])('a trail of %i places is drawn with opacity %f', (places, opacity) => {
  const particle = Object.assign(new QVParticle(), { speed: 0, gravity: 1, x: 50 });
  for (let frame = 0; frame < places; frame += 1) particle.update();
  const context = canvas.getContext('2d')!;
  // The trail holds 60 * 0.1 = 6 places: 4 give (6 - 2) / 6, 30 are cut to 6 and give (6 - 4) / 6,
  // and 1 draws no line.
  Object.assign(new QVParticleTrail(), { time: 0.1, width: 10 }).draw(context, particle);
  const alpha = context.getImageData(50, places - 1, 1, 1).data[3]! / 255;
  expect(alpha).toBeCloseTo(opacity, 1);
});

test('a piece of confetti has one of the two colours', () => {
  const colours = new QVConfettiColourVO({ r: 255, g: 0, b: 0 }, { r: 0, g: 0, b: 255 });
  const seen = new Set(Array.from({ length: 60 }, () => colours.getRandom()));
  expect([...seen].toSorted()).toEqual(['rgba(0, 0, 255, 1)', 'rgba(255, 0, 0, 1)']);
});
