/*
 * Checks ratings below, at and above the limits, and on both sides of two steps, by reading the
 * number and the fill width from the rendered elements.
 */
import { expect, test } from 'vitest';
import { QVSquadStarRatingView } from './QVSquadStarRatingView.ts';

test.each([
  [-3, '0', 0],
  [0, '0', 0],
  [1, '1', 10],
  [59, '59', 10],
  [60, '60', 20],
  [82, '82', 90],
  [83, '83', 100],
  [120, '99', 100],
])('a rating of %i shows as "%s" and fills %i % of the stars', (rating, text, percent) => {
  const view = new QVSquadStarRatingView();
  view.init();
  view.setRating(rating);
  const [number, stars] = view.getRootElement().children;
  expect([number!.textContent, (stars!.firstElementChild as HTMLElement).style.width]).toEqual([text, `${percent}%`]);
});
