/*
 * Plays the whole pack scene in a phone-sized page on a slowed processor and notes on the test
 * what the frame watcher reports for the scene's length.
 */
import { afterEach, beforeEach, test } from 'vitest';
import { page } from 'vitest/browser';
import { createPlayer, prepareCards } from '../../../../test/cards.ts';
import { slowDown, watchFrames } from '../../../../test/watchFrames.ts';
import '../../../ui/style/style.ts';
import { QVPackAnimationView } from './QVPackAnimationView.ts';

/** The scene ends by itself after this time, in ms. */
const DURATION = 4500;

beforeEach(async () => {
  await page.viewport(390, 844);
  await prepareCards();
  await slowDown(4);
});

// The slowdown is set on the browser, not on the scene, so it has to be taken back even after a
// failure.
afterEach(() => slowDown(1));

test('a pack is opened, processor slowed four times', async ({ annotate }) => {
  const scene = new QVPackAnimationView();
  scene.init();
  // runAnimation reads the canvas's laid-out size, so the scene must fill the page and be in the
  // document before that.
  scene.getRootElement().style.cssText = 'position: fixed; inset: 0';
  document.body.append(scene.getRootElement());
  scene.setPackTier(3);
  scene.generateItem(createPlayer());
  scene.runAnimation();
  for (let frame = 0; frame < 2; frame += 1) await new Promise(requestAnimationFrame); // the first ones draw the cards
  await annotate(await watchFrames(DURATION));
  scene.dealloc();
});
