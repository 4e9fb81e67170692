/*
 * Decides whether a player meets the conditions of an evolution, and whether an item fits the
 * evolution words of a club search. Three tables turn an attribute into a number to compare, a
 * list that must hit one of the targets, or a list that must hit none; fulfils tries them in that
 * order. accepts puts the conditions to it in turn, and fitsEvolutions builds on accepts. Nothing
 * here changes an item.
 */
import { AcademyEligibilityScope } from '../../../src/backend/wire/evolutions.ts';
import { EvolutionStatus } from '../../../src/backend/wire/search.ts';
import { AcademyStatEnum as Stat } from '../../../src/items/enums/AcademyStatEnum.ts';
import { ItemType, PlayerPosition } from '../../../src/items/enums/itemEnums.ts';
import { cardByDefinition } from '../football/cards.ts';
import { bodyOf } from '../football/details.ts';
import { allEvolutions, type AttributeName, type Condition, type Evolution } from '../football/evolutions.ts';
import { groupsOf } from '../football/rarityGroups.ts';
import { currentDefinition, isEvolving, statOf, statsOf } from './evolvedItem.ts';
import type { Item } from './Item.ts';

const { MIN, MAX, BETWEEN } = AcademyEligibilityScope;

/**
 * The first position picks the row: place 2 reads the third figure from GK_DIVING for a goalkeeper
 * and from PACE for anyone else, so DIVING and PACE can share one reader.
 */
const face = (place: number) => (item: Item) =>
  statOf(item, ((currentDefinition(item).positions[0] === 'GK' ? Stat.GK_DIVING : Stat.PACE) + place) as Stat);

/** The traits that a player has, with how well. */
function traitsOf(item: Item): Map<number, number> {
  const { baseTraits, iconTraits } = item.definition.fields as Record<string, readonly number[]>;
  const learnt = statsOf(item).filter(({ id }) => id >= Stat.FINISHING_FINESSE_SHOT);
  // Later entries replace earlier ones in a Map, so a learnt trait overrides an icon trait, and
  // that a base one; each trait counts once.
  return new Map([
    ...baseTraits!.map((trait) => [trait, 1] as const),
    ...iconTraits!.map((trait) => [trait, 2] as const),
    ...learnt.map(({ id, totalBonus = 0 }) => [id - Stat.FINISHING_FINESSE_SHOT, totalBonus] as const),
  ]);
}

/** What conditions measure. */
const figures: Partial<Record<AttributeName, (item: Item) => number>> = {
  OVR: (item) => statOf(item, Stat.OVR),
  PACE: face(0),
  DIVING: face(0),
  KICKING: face(2),
  DEFENSE: face(4),
  PHYSICALITY: face(5),
  WEAK_FOOT: (item) => statOf(item, Stat.WEAK_FOOT),
  // statOf gives one less than the stars, so a stored 3 is compared as 4.
  SKILL_MOVES: (item) => statOf(item, Stat.SKILL_MOVES) + 1,
  BIRTHDATE: ({ definition }) => bodyOf(cardByDefinition(definition.id)!.player).birthday,
  POSSIBLE_POSITIONS_COUNT: (item) => currentDefinition(item).positions.length,
  ICON_TRAITS_COUNT: (item) => [...traitsOf(item).values()].filter((form) => form === 2).length,
  TOTAL_TRAITS_COUNT: (item) => traitsOf(item).size,
};

const positionsOf = (item: Item) =>
  currentDefinition(item).positions.map((name) => PlayerPosition[name as keyof typeof PlayerPosition & string]);

/** What conditions ask for one of. */
const features: Partial<Record<AttributeName, (item: Item) => readonly number[]>> = {
  NATION: ({ definition }) => [definition.nationId],
  LEAGUE: ({ definition }) => [definition.leagueId],
  POSITION: positionsOf,
  UNTRADEABLE: ({ isUntradeable }) => [Number(isUntradeable)],
};

/** What conditions ask to have none of. */
const obstacles: Partial<Record<AttributeName, (item: Item) => readonly number[]>> = {
  POSITION_NEGATED: positionsOf,
  RARITY_GROUP_NEGATED: (item) => groupsOf(currentDefinition(item).rarity),
};

/**
 * MIN and MAX look at the first target only, BETWEEN includes both ends, and another scope asks
 * for equality: BETWEEN with [70, 80] takes 80 but not 81.
 */
function compare(scope: AcademyEligibilityScope, value: number, [low = 0, high = 0]: readonly number[]): boolean {
  if (scope === MIN) return value >= low;
  if (scope === MAX) return value <= low;
  return scope === BETWEEN ? value >= low && value <= high : value === low;
}

function fulfils(item: Item, { attribute, scope, targets }: Condition): boolean {
  const isTarget = (id: number) => targets.includes(id);
  const figure = figures[attribute]?.(item);
  // Compared with undefined because 0 is a valid figure, as for a player without traits.
  if (figure !== undefined) return compare(scope, figure, targets);
  const feature = features[attribute]?.(item);
  if (feature) return feature.some(isTarget);
  const obstacle = obstacles[attribute]?.(item);
  // An attribute in none of the tables throws rather than quietly passing or failing.
  if (!obstacle) throw new Error(`No rule for ${attribute}`);
  return !obstacle.some(isTarget);
}

/** Whether an evolution takes a player. */
export function accepts({ conditions, isForGoalkeepers }: Evolution, item: Item): boolean {
  const { type, positions } = item.definition;
  if (type !== ItemType.PLAYER || (isForGoalkeepers && positions[0] !== 'GK')) return false;
  return conditions.every((condition) => fulfils(item, condition));
}

/** Whether a player is one for whom a search of the club asks: for an evolution, or because he or she is in one. */
export function fitsEvolutions(item: Item, words: Readonly<Record<string, unknown>>): boolean {
  const { academySlotId, isAcademyPlayer, statusInEvolutions: status } = words;
  const wanted = allEvolutions().find(({ id }) => id === Number(academySlotId));
  // An id that matches no evolution lets nobody through; without an id this test is skipped.
  if (academySlotId !== undefined && !(wanted && accepts(wanted, item))) return false;
  if (isAcademyPlayer && !item.evolved) return false;
  if (status === EvolutionStatus.IN_PROGRESS) return isEvolving(item);
  // COMPLETE takes whoever isn't in an evolution now; a status other than these two takes everyone
  // left.
  return status !== EvolutionStatus.COMPLETE || !isEvolving(item);
}
