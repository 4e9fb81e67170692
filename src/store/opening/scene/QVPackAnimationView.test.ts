/*
 * Checks which leaves generateItem puts behind a card, from its rarity and rating alone; the
 * animation is never run.
 */
import { expect, test } from 'vitest';
import { createPlayer, prepareCards } from '../../../../test/cards.ts';
import { QVPackAnimationView } from './QVPackAnimationView.ts';

/**
 * These are the rareflag values that the cases below tell apart.
 */
const [COMMON, RARE, LEGEND] = [0, 1, 12];

// The expected classes are in document order, so a legend's second set comes first. The rare gold
// case gives no rating and relies on the one createPlayer fills in.
test.each([
  ['a common player', { rareflag: COMMON }, ['k-leaves quiet']],
  ['a rare silver player', { rareflag: RARE, rating: 70 }, ['k-leaves quiet']],
  ['a rare gold player', { rareflag: RARE }, ['k-leaves']],
  ['a legend', { rareflag: LEGEND }, ['k-leaves second', 'k-leaves']],
])('%s comes before leaves as loud as the card', async (_, player, leaves) => {
  await prepareCards();
  const scene = new QVPackAnimationView();
  scene.init();
  scene.generateItem(createPlayer(player));
  const shown = scene.getRootElement().querySelectorAll('.k-leaves');
  expect(Array.from(shown, ({ className }) => className)).toEqual(leaves);
  scene.dealloc();
});
