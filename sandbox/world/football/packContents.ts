/*
 * Fills packs at random and works out their odds. Both start from the same draws and turn each
 * into a pool of fitting definitions with weights, so the odds follow from the weights that the
 * picks use. A pool is built on first use and kept; fillPack picks from it one item at a time,
 * while describeOdds measures each of the `lines` against it through chanceOf.
 */
import { PurchasePackTier } from '../../../src/backend/wire/rewards.ts';
import { PackOddsType } from '../../../src/backend/wire/store.ts';
import { ItemType } from '../../../src/items/enums/itemEnums.ts';
import type { Random } from '../Random.ts';
import { definitions, type Definition } from './definitions.ts';
import { rarityById } from './rarities.ts';

/** Some of a pack's items, and what they are taken from: plain players, unless it says otherwise. */
export interface Draw {
  readonly count: number;
  readonly type?: ItemType;
  /** The lowest and the highest rating. */
  readonly ratings?: readonly [number, number];
  readonly rarities?: readonly number[];
  readonly positions?: readonly string[];
}

export const RARE = 1;
const PLAIN = [0, RARE];

/** Of two players the one that is a point better comes so much less often. */
const RARENESS = 0.84;

interface Pool {
  readonly definitions: readonly Definition[];
  readonly weights: readonly number[];
  readonly sum: number;
}

/**
 * Keyed by the Draw object itself: equal draws written apart get a pool each, and a draw that is
 * changed later keeps its old one.
 */
const pools = new Map<Draw, Pool>();

function poolOf(draw: Draw): Pool {
  const known = pools.get(draw);
  if (known) return known;
  const { type = ItemType.PLAYER, ratings: [lowest, highest] = [0, 99], rarities = PLAIN, positions } = draw;
  const isPlayer = type === ItemType.PLAYER;
  // The ratings limit all types, the rarities only players. Of an item's positions just the first
  // counts, so a draw for ST leaves out a CAM who can also play there.
  const fitting = [...definitions().values()].filter(
    (one) =>
      one.type === type &&
      one.rating >= lowest &&
      one.rating <= highest &&
      (!isPlayer || rarities.includes(one.rarity)) &&
      (!positions || positions.includes(one.positions[0]!)),
  );
  // In a draw from 80 up, an 80 weighs 1, an 81 weighs 0.84 and an 82 about 0.71. Items other than
  // players are equally likely.
  const weights = fitting.map(({ rating }) => (isPlayer ? RARENESS ** (rating - lowest) : 1));
  const pool = { definitions: fitting, weights, sum: weights.reduce((sum, weight) => sum + weight, 0) };
  pools.set(draw, pool);
  return pool;
}

function pick({ definitions: list, weights, sum }: Pool, random: Random): Definition {
  let rest = random.next() * sum;
  // Takes the weights off one by one until the rest is below zero: with weights 1 and 0.84 and a
  // random 0.6, it goes from 1.104 to 0.104 and then below zero, which gives the second. If
  // rounding keeps it from getting there, the first is taken.
  return list[weights.findIndex((weight) => (rest -= weight) < 0)] ?? list[0]!;
}

/** What is in one pack; no two players are the same. */
export function fillPack(draws: readonly Draw[], random: Random): Definition[] {
  const found: Definition[] = [];
  for (const draw of draws) {
    for (let wanted = draw.count; wanted > 0;) {
      const definition = pick(poolOf(draw), random);
      // Picks again without lowering `wanted`. `found` spans all draws of the pack, so together
      // they have to leave enough different players for the loop to end.
      if (definition.type === ItemType.PLAYER && found.includes(definition)) continue;
      found.push(definition);
      wanted -= 1;
    }
  }
  return found;
}

/** How likely at least one item of the pack is such a one. */
function chanceOf(draws: readonly Draw[], isWanted: (definition: Definition) => boolean): number {
  return (
    1 -
    draws.reduce((chanceOfNone, draw) => {
      const { definitions: list, weights, sum } = poolOf(draw);
      const share = list.reduce((total, one, index) => total + (isWanted(one) ? weights[index]! : 0), 0) / sum;
      // For a share of 0.1 and a count of 3, the chance of none is 0.9 ** 3 = 0.729, so that of at
      // least one is 0.271. The max keeps a share that rounding pushes above 1 from giving a
      // negative base.
      return chanceOfNone * Math.max(0, 1 - share) ** draw.count;
    }, 1)
  );
}

function toText(chance: number): string {
  const percent = chance * 100;
  if (percent < 1) return '< 1%';
  return `${percent < 10 ? percent.toFixed(1) : Math.round(percent)}%`;
}

interface OddsLine {
  readonly description: string;
  readonly rule: PackOddsType;
  readonly quality?: PurchasePackTier;
  readonly isSpecial?: boolean;
  readonly isWanted: (definition: Definition) => boolean;
}

const players = (description: string, quality: PurchasePackTier, lowest: number, highest = 99): OddsLine => ({
  description,
  quality,
  rule: PackOddsType.PLAYER_LEVEL,
  isWanted: ({ type, rating }) => type === ItemType.PLAYER && rating >= lowest && rating <= highest,
});
const things = (description: string, rule: PackOddsType, ...types: ItemType[]): OddsLine => ({
  description,
  rule,
  isWanted: ({ type }) => types.includes(type),
});

const { BADGE, BALL, KIT, MANAGER, STADIUM, TRAINING } = ItemType;
/**
 * The lines overlap: a player rated 91 counts in all four gold ones, and a special card also in
 * those of its rating, so the chances need not add up to 100%.
 */
const lines: readonly OddsLine[] = [
  players('Bronze player', PurchasePackTier.BRONZE, 0, 64),
  players('Silver player', PurchasePackTier.SILVER, 65, 74),
  players('Gold player', PurchasePackTier.GOLD, 75),
  players('Gold player rated 82 or higher', PurchasePackTier.GOLD, 82),
  players('Gold player rated 86 or higher', PurchasePackTier.GOLD, 86),
  players('Gold player rated 90 or higher', PurchasePackTier.GOLD, 90),
  ...[3, 5, 8, 12].map((id) => ({
    description: `${rarityById(id)!.name} player`,
    rule: PackOddsType.PLAYER_LEVEL,
    isSpecial: true,
    isWanted: ({ rarity }: Definition) => rarity === id,
  })),
  things('Manager', PackOddsType.MANAGERS, MANAGER),
  things('Chemistry style', PackOddsType.CONSUMABLES, TRAINING),
  things('Kit, badge, ball or stadium', PackOddsType.CUSTOMISATIONS, KIT, BADGE, BALL, STADIUM),
];
const SPECIAL_RARITY = 21;

/** A pack's odds as the catalogue lists them; `packId` names the pack, or the player pick inside it. */
export function describeOdds(packId: number, draws: readonly Draw[], startTimeSec: number): object[] {
  const likely = lines
    .map((line) => ({ ...line, chance: chanceOf(draws, line.isWanted) }))
    .filter(({ chance }) => chance > 1e-6);
  // `order` is counted after the filter, so lines that drop out leave no gaps.
  return likely.map(({ description, rule, quality, isSpecial, chance }, order) => ({
    packId,
    oddsFormatted: toText(chance),
    startTimeSec,
    packOddsCategory: {
      rarityAssetId: isSpecial ? SPECIAL_RARITY : 0,
      qualityId: quality ?? 0,
      description,
      order,
      packOddsRules: [{ ruleType: rule }],
    },
  }));
}
