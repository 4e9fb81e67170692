/*
 * Makes 60 managers with consecutive ids, so that one can be found by subtracting the first id
 * instead of searching. Nation, league and preset follow from the index, while name, sex, rating
 * and rarity are drawn from a generator with a fixed seed. The list is built once and kept, and
 * its order must stay that of the ids.
 */
import { Random } from '../Random.ts';
import { leagues } from './clubs.ts';
import { makeName } from './names.ts';
import { nations, type Nation } from './nations.ts';
import { presets, type Preset } from './tactics.ts';

export interface Manager {
  readonly id: number;
  readonly first: string;
  readonly last: string;
  readonly isWoman: boolean;
  readonly nation: Nation;
  readonly leagueId: number;
  readonly rating: number;
  readonly rarity: number;
  readonly preset: Preset;
}

const FIRST_ID = 260001;
const COUNT = 60;

let cached: readonly Manager[] | undefined;

export function managers(): readonly Manager[] {
  const random = new Random(11);
  cached ??= Array.from({ length: COUNT }, (_, index) => {
    // As 7 and 55 share no divisor, the first 55 managers all have different nations, and the last
    // five repeat the first five.
    const nation = nations[(index * 7) % nations.length]!;
    const isWoman = random.chance(0.35);
    return {
      id: FIRST_ID + index,
      ...makeName(random, nation.language, isWoman),
      isWoman,
      nation,
      leagueId: leagues[index % leagues.length]!.id,
      rating: random.pick([60, 70, 80]),
      rarity: random.chance(0.3) ? 1 : 0,
      preset: presets[index % presets.length]!,
    };
  });
  return cached;
}

export function managerById(id: number): Manager | undefined {
  // Lower ids are turned away before the list is built; ids past the last manager read beyond the
  // array and give undefined too.
  return id >= FIRST_ID ? managers()[id - FIRST_ID] : undefined;
}
