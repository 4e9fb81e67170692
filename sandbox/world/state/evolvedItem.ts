import { AcademyStatEnum as Stat } from '../../../src/items/enums/AcademyStatEnum.ts';
import type { PlayerPosition } from '../../../src/items/enums/itemEnums.ts';
import type { EvolutionStatRecord } from '../../../src/items/records/ItemRecord.ts';
import { cardByDefinition } from '../football/cards.ts';
import type { Definition } from '../football/definitions.ts';
import { attributesOf, partsOf } from '../football/details.ts';
import type { Upgrade } from '../football/evolutions.ts';
import { tierOfRating } from '../football/rarities.ts';
import { groupsOf } from '../football/rarityGroups.ts';
import type { Item } from './Item.ts';

export type Stats = readonly EvolutionStatRecord[];

/** An evolution that a player has gone through, or is in. */
export interface PastEvolution {
  readonly id: number;
  /** What it has made of the player, with all that came before. */
  stats: Stats;
}

/** What evolutions have to do with a player. */
export interface Evolved {
  readonly history: PastEvolution[];
  /** What is true as long as the player is in one: `ENROLLED_IN_ACADEMY` and the like. */
  flags: readonly Stat[];
  readonly wasUntradeable: boolean;
}

const BEST = 99;
const isBetween = (stat: Stat, first: Stat, last: Stat) => first <= stat && stat <= last;

/** The place of a stat among the six figures of a card; -1 for another one. */
function figureOf(stat: Stat): number {
  if (isBetween(stat, Stat.PACE, Stat.PHYSICALITY)) return stat - Stat.PACE;
  return isBetween(stat, Stat.GK_DIVING, Stat.GK_POSITIONING) ? stat - Stat.GK_DIVING : -1;
}

/** What a stat comes to without evolutions; nothing for what is no figure. */
function baseOf({ id, rating, fields }: Definition, stat: Stat): number | undefined {
  if (stat === Stat.OVR) return rating;
  if (stat === Stat.WEAK_FOOT) return Number(fields.weakfootabilitytypecode);
  if (stat === Stat.SKILL_MOVES) return Number(fields.skillmoves);
  if (isBetween(stat, Stat.ACCELERATION, Stat.GK_SUB_POSITIONING_SUB)) {
    return attributesOf(cardByDefinition(id)!)[stat - Stat.ACCELERATION];
  }
  return (fields.attributeArray as readonly number[])[figureOf(stat)];
}

export function statsOf({ evolved }: Item): Stats {
  return evolved?.history.at(-1)?.stats ?? [];
}

/** What a stat has come to; skill moves are one less than the stars. */
export function statOf(item: Item, stat: Stat, stats = statsOf(item)): number {
  return stats.find(({ id }) => id === stat)?.totalBonus ?? baseOf(item.definition, stat) ?? 0;
}

/** The stats after an upgrade. A better figure on the card comes from better attributes behind it. */
function improve(item: Item, stats: Stats, { stat, count, limit, layers }: Upgrade): Stats {
  const set = (id: Stat, totalBonus: number, stringValue?: string): Stats => [
    ...stats.filter((one) => one.id !== id),
    { id, totalBonus, ...(stringValue && { stringValue }) },
  ];
  if (layers) return set(stat, count, layers);
  if (baseOf(item.definition, stat) === undefined) return set(stat, Math.max(count, statOf(item, stat, stats)));
  const highest = stat === Stat.SKILL_MOVES ? (limit ?? 5) - 1 : (limit ?? BEST);
  const before = statOf(item, stat, stats);
  const gain = Math.max(0, Math.min(count, highest - before));
  const figure = figureOf(stat);
  const parts = figure < 0 ? [] : partsOf(figure, item.definition.positions[0] === 'GK');
  return parts.reduce<Stats>(
    (improved, part) => improve(item, improved, { stat: (Stat.ACCELERATION + part) as Stat, count: gain }),
    set(stat, before + gain),
  );
}

export function improveAll(item: Item, stats: Stats, upgrades: readonly Upgrade[]): Stats {
  return matchFrame(
    item,
    upgrades.reduce((improved, upgrade) => improve(item, improved, upgrade), stats),
  );
}

/** A frame is printed like the card that it is for, which may have changed with the same upgrade or after it. */
function matchFrame(item: Item, stats: Stats): Stats {
  const rarity = stats.find(({ id }) => id === Stat.RARITY)?.totalBonus ?? item.definition.rarity;
  const folder = `frames-${rarity}-${tierOfRating(statOf(item, Stat.OVR, stats))}`;
  return stats.map((one) =>
    one.stringValue ? { ...one, stringValue: one.stringValue.replace(/\bframes[\d-]*/, folder) } : one,
  );
}

/** Whether upgrades would change anything. */
export function canImprove(item: Item, upgrades: readonly Upgrade[]): boolean {
  const before = statsOf(item);
  return improveAll(item, before, upgrades).some(
    ({ id, totalBonus, stringValue }) =>
      totalBonus !== statOf(item, id as Stat, before) ||
      stringValue !== before.find((one) => one.id === id)?.stringValue,
  );
}

/** The item's definition with what has changed about it since: by this players and managers are found, judged and counted. */
export function currentDefinition(item: Item): Definition {
  const { leagueId = item.definition.leagueId } = item;
  const definition = leagueId === item.definition.leagueId ? item.definition : { ...item.definition, leagueId };
  const stats = statsOf(item);
  if (stats.length === 0) return definition;
  const added = stats.filter(({ id }) => isBetween(id as Stat, Stat.CB, Stat.CF)).map(({ id }) => Stat[id]!);
  return {
    ...definition,
    rating: statOf(item, Stat.OVR),
    rarity: stats.find(({ id }) => id === Stat.RARITY)?.totalBonus ?? definition.rarity,
    positions: [...new Set([...definition.positions, ...added])] as (keyof typeof PlayerPosition & string)[],
  };
}

export function isEvolving({ evolved }: Item): boolean {
  return (evolved?.flags.length ?? 0) > 0;
}

/** The fields that only players have whom evolutions have changed. */
export function evolutionFields(item: Item): object {
  const { evolved } = item;
  if (!evolved) return {};
  const stats = statsOf(item);
  return {
    academyAttributes: [...evolved.flags.map((id) => ({ id, totalBonus: 1 })), ...stats],
    tradableBeforeAcademy: !evolved.wasUntradeable,
    cosmetics: stats.find(({ id }) => id === Stat.COSMETIC_UPGRADE)?.stringValue,
    groups: groupsOf(currentDefinition(item).rarity),
  };
}
