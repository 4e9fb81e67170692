/*
 * Invents 220 rival clubs with an owner's name, a platform, a badge and a strength. Everything is
 * drawn from one generator with a fixed seed, field by field, so changing the order of the fields
 * changes the whole list. It is built on the first call and kept; it is not sorted by strength,
 * and nothing keeps two entries from sharing a name.
 */
import { GameSku } from '../../../../src/core/constants/GameSku.ts';
import { Random } from '../../Random.ts';
import { clubs } from '../clubs.ts';
import { makeName } from '../names.ts';

/** A made-up player of the game, with his or her club. */
export interface RankedClub {
  readonly persona: string;
  readonly clubName: string;
  readonly sku: GameSku;
  readonly badgeId: number;
  /** From 0 for a beginner to 1. */
  readonly strength: number;
}

const COUNT = 220;
const nicknames = 'Volley Tackle Corner Nutmeg Offside Keeper Winger Lantern Sweeper Header Terrace Whistle'.split(' ');
const endings = 'Rovers United Wanderers Athletic Eleven Stars Town Harriers'.split(' ');
/**
 * Weights against each other, not percentages: they add up to 12, of which PS5 has 5.
 */
const platforms: Partial<Record<GameSku, number>> = {
  [GameSku.PS5]: 5,
  [GameSku.XBX]: 3,
  [GameSku.PC]: 3,
  [GameSku.SPR]: 1,
};

let cached: readonly RankedClub[] | undefined;

/** The other clubs on the leaderboards. */
export function rankedClubs(): readonly RankedClub[] {
  if (!cached) {
    const random = new Random(77);
    cached = Array.from({ length: COUNT }, () => {
      const { first, last } = makeName(
        random,
        random.pick(['english', 'spanish', 'german', 'french']),
        random.chance(0.4),
      );
      // Cubing the draw makes strong clubs rare: a draw of 0.5 gives about 0.14 and one of 0.9
      // about 0.73. The 0.02 keeps even the weakest above zero.
      return {
        persona: first + random.pick(nicknames),
        clubName: `${last} ${random.pick(endings)}`,
        sku: random.weighted(platforms),
        badgeId: random.pick(clubs).id,
        strength: 0.02 + 0.98 * random.next() ** 3,
      };
    });
  }
  return cached;
}
