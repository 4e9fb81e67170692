/** From each price on, prices go in steps of this many coins. */
const steps: readonly (readonly [from: number, step: number])[] = [
  [100000, 1000],
  [50000, 500],
  [10000, 250],
  [1000, 100],
  [150, 50],
  [0, 150],
];

const LOWEST_BID = 150;
export const HIGHEST_BID = 15000000;

/** The nearest price that the market allows. */
export function toPrice(coins: number): number {
  const limited = Math.min(HIGHEST_BID, Math.max(LOWEST_BID, coins));
  const step = steps.find(([from]) => limited >= from)![1];
  return Math.round(limited / step) * step;
}

export function nextPrice(price: number): number {
  const step = steps.find(([from]) => price >= from)![1];
  return toPrice(price + step);
}

/** What people usually pay for a card. */
export function usualPrice(rating: number, isSpecial: boolean): number {
  const plain = rating < 65 ? 200 : rating < 75 ? 400 : 700 * 1.36 ** (rating - 75);
  return toPrice(plain * (isSpecial ? 2.4 : 1));
}

/** What the game itself pays. */
export function discardPrice(rating: number, isRare: boolean): number {
  const perPoint = rating < 65 ? 0.6 : rating < 75 ? 2.2 : 4.2;
  return Math.round(rating * perPoint * (isRare ? 1.9 : 1));
}

/** The lowest and the highest price at which the market takes a card. */
export function priceLimits(price: number): { minPrice: number; maxPrice: number } {
  return { minPrice: toPrice(price * 0.2), maxPrice: toPrice(Math.max(5000, price * 6)) };
}
