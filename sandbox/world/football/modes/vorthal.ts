import { coins, item, pack, type Award } from '../awards.ts';

export const MATCHES = 40;
export const POINTS_PER_WIN = 1200;
export const POINTS_PER_LOSS = 500;

/** The tiers for points, highest first: from how many points on, and what they pay. */
export const pointTiers: readonly (readonly [from: number, awards: readonly Award[]])[] = [
  [44000, [coins(45000), pack(303), item(5400019)]],
  [41000, [coins(38000), pack(303)]],
  [38000, [coins(32000), pack(302), pack(301)]],
  [34000, [coins(27000), pack(302)]],
  [29000, [coins(22000), pack(301), pack(301)]],
  [24000, [coins(18000), pack(301)]],
  [19000, [coins(14000), pack(301)]],
  [14000, [coins(10000), pack(201), pack(201)]],
  [10000, [coins(7500), pack(201)]],
  [6000, [coins(5000), pack(201)]],
  [3000, [coins(3000), pack(101)]],
  [500, [coins(1000)]],
];

/** The tiers for the best of all: their last ranks. */
export const rankTiers: readonly (readonly [last: number, awards: readonly Award[]])[] = [
  [1, [coins(150000), pack(401), pack(401)]],
  [10, [coins(100000), pack(401), pack(303)]],
  [50, [coins(75000), pack(401)]],
  [200, [coins(60000), pack(303), pack(303)]],
];
