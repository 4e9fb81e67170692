/*
 * Watches how frames come along under two heavy loads, the light on several packs and a screen
 * full of particles. Each test builds its scene, lets it run while `watchFrames` looks on,
 * attaches the result to the report and takes the scene down. No result is compared with a limit,
 * so the annotations have to be read.
 */
import { afterEach, beforeEach, test } from 'vitest';
import { page } from 'vitest/browser';
import { connect } from '../../../test/backEnds.ts';
import { slowDown, watchFrames } from '../../../test/watchFrames.ts';
import { el } from '../../ui/base/el.ts';
import '../../ui/style/style.ts';
import { QVConfettiCannonParticleSystem } from './particles/QVConfettiCannonParticleSystem.ts';
import { QVConfettiRainParticleSystem } from './particles/QVConfettiRainParticleSystem.ts';
import { QVFireworksParticleSystem } from './particles/QVFireworksParticleSystem.ts';
import { QVParticleSystem } from './particles/QVParticleSystem.ts';
import { QVPackGraphicView } from './QVPackGraphicView.ts';

const MEASURED = 4000;

beforeEach(async () => {
  await page.viewport(390, 844);
  await connect();
  await slowDown(4);
});

// Takes the brake off again, even after a test that failed.
afterEach(() => slowDown(1));

test('light on six packs, processor slowed four times', async ({ annotate }) => {
  const packs = Array.from({ length: 6 }, () => new QVPackGraphicView());
  for (const pack of packs) {
    pack.init();
    pack.setPackBackground(3);
  }
  const grid = el('div', ...packs);
  // Two columns of 180 px fit into the 390 px of the viewport, which gives three rows.
  grid.style.cssText = 'display: grid; grid-template-columns: 180px 180px';
  document.body.append(grid);
  // Comes after the grid is in the page, because a view without a size refuses to start.
  for (const pack of packs) pack.getPackShine().startAnimation();
  await annotate(await watchFrames(MEASURED));
  // Ends the frame loops, which would otherwise burden the next measurement.
  for (const pack of packs) pack.dealloc();
});

test('confetti, two cannons and fireworks over the whole screen, processor slowed four times', async ({ annotate }) => {
  const canvas = Object.assign(el('canvas'), { width: 390, height: 844 });
  document.body.append(canvas);
  const root = Object.assign(new QVParticleSystem(canvas), { spawnRate: 0, loop: true });
  // Shared by both cannons; y is the lower edge of the canvas, and the second cannon gets the
  // right edge as its x.
  const cannon = { speed: 55, gravity: 5, spawnInterval: 5000, spawnRate: 25, y: 844 };
  const children = [
    Object.assign(new QVFireworksParticleSystem(canvas), {
      gravity: 0.15,
      spawnInterval: 1000,
      spawnRate: 50,
      x: 200,
      y: 200,
    }),
    Object.assign(new QVConfettiRainParticleSystem(canvas), {
      gravity: 5,
      spawnInterval: 300,
      spawnRate: 5,
      loop: true,
    }),
    Object.assign(new QVConfettiCannonParticleSystem(canvas), cannon, { angle: -1.1 }),
    Object.assign(new QVConfettiCannonParticleSystem(canvas), cannon, { angle: -2, x: 390 }),
  ];
  for (const child of children) root.addChildParticleSystem(child);
  root.run();
  await annotate(await watchFrames(MEASURED));
  root.dealloc();
});
