const STARTERS = 11;
const HIGHEST_RATING = 99;

/**
 * The rating of a squad, from those of the players that it has. Who is better than the average counts a little more, on
 * the bench by half of that. With `isExact` only the result is rounded.
 */
export function rateSquad(starters: readonly number[], substitutes: readonly number[], isExact: boolean): number {
  const settle = isExact ? (value: number) => value : Math.floor;
  const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);
  const count = STARTERS + substitutes.length; // an empty starting slot counts as a player of rating 0
  const total = sum([...starters, ...substitutes]);
  const average = settle(total / count);
  const surplus = (ratings: readonly number[], share: number) =>
    sum(ratings.map((rating) => settle(share * Math.max(0, rating - average))));
  const adjusted = total + surplus(starters, 1) + surplus(substitutes, 0.5);
  return Math.min(HIGHEST_RATING, Math.floor(Math.round(adjusted) / count));
}
