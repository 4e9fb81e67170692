import { ZDCEligibilityKey, ZDCEligibilityScope } from '../../../src/backend/wire/challenges.ts';
import { AcademyEligibilityAttribute } from '../../../src/backend/wire/evolutions.ts';
import { STAR_RATING_THRESHOLDS } from '../../../src/core/constants/appConstants.ts';
import { AcademyStatEnum as Stat } from '../../../src/items/enums/AcademyStatEnum.ts';
import { ItemPile, ItemState, ItemType, PlayerPosition } from '../../../src/items/enums/itemEnums.ts';
import type { Brick, Challenge, Requirement } from '../football/challenges.ts';
import { formationByName, typeOfPlace } from '../football/formations.ts';
import { LEGENDS_CLUB_ID } from '../football/legends.ts';
import { tierOfRating } from '../football/rarities.ts';
import { groupsOf } from '../football/rarityGroups.ts';
import { firstTeamOf, playerChemistry, squadRating, type SquadMember } from './chemistry.ts';
import { currentDefinition, isEvolving, statOf, statsOf } from './evolvedItem.ts';
import type { Item } from './Item.ts';

/** A squad that is handed in. */
interface Team {
  readonly items: readonly Item[];
  readonly rating: number;
  /** The points of each place that is not closed. */
  readonly chemistry: readonly number[];
}

type Key = keyof Requirement['asks'];
type Table<Rule> = Partial<Record<Key, Rule>>;

const STARTERS = 11;
const { GREATER, LOWER } = ZDCEligibilityScope;

const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

/** How much too low or too high a number is. */
function gap(scope: ZDCEligibilityScope, actual: number, wanted: number): number {
  if (scope === GREATER) return Math.max(0, wanted - actual);
  return scope === LOWER ? Math.max(0, actual - wanted) : Math.abs(actual - wanted);
}

const tierOf = ({ definition }: Item): number => tierOfRating(definition.rating);

/** How many players there are of each nation, league or club. */
function groupSizes(items: readonly Item[], idOf: (item: Item) => number): number[] {
  const ids = items.map(idOf);
  return [...new Set(ids)].map((id) => ids.filter((one) => one === id).length);
}

const nationOf = ({ definition }: Item) => definition.nationId;
const leagueOf = ({ definition }: Item) => definition.leagueId;
const clubOf = ({ definition }: Item) => firstTeamOf(definition.teamId);

/** Whether an evolution that is over has made a player better, and not only another card. */
function hasImproved(item: Item): boolean {
  return !isEvolving(item) && statsOf(item).some(({ id }) => id !== Stat.RARITY && id !== Stat.COSMETIC_UPGRADE);
}

/** A player as he or she is after all evolutions. */
function asNow(item: Item): Item {
  return { ...item, definition: currentDefinition(item) };
}

/** Whether a player is one of those that a requirement counts. */
const playerRules: Table<(item: Item, value: number) => boolean> = {
  NATION_ID: (item, id) => nationOf(item) === id,
  LEAGUE_ID: (item, id) => leagueOf(item) === id,
  CLUB_ID: (item, id) => clubOf(item) === firstTeamOf(id),
  PLAYER_LEVEL: (item, tier) => tierOf(item) === tier,
  PLAYER_RARITY: ({ definition }, id) => definition.rarity === id,
  PLAYER_RARITY_GROUP: ({ definition }, id) => groupsOf(definition.rarity).includes(id),
  PLAYER_MIN_OVR: ({ definition }, rating) => definition.rating >= rating,
  PLAYER_EXACT_OVR: ({ definition }, rating) => definition.rating === rating,
  PLAYER_MAX_OVR: ({ definition }, rating) => definition.rating <= rating,
  PLAYER_TRADABILITY: ({ isUntradeable }, untradeable) => isUntradeable === (untradeable === 1),
  STATUS_IN_EVOLUTIONS: (item, improved) => hasImproved(item) === (improved !== 0),
};

/** What a requirement counts or measures in the whole squad. */
const teamRules: Table<(team: Team) => number> = {
  TEAM_RATING: ({ rating }) => rating,
  TEAM_STAR_RATING: ({ rating }) => STAR_RATING_THRESHOLDS.findIndex((threshold) => rating <= threshold),
  CHEMISTRY_POINTS: ({ chemistry }) => sum(chemistry),
  SAME_NATION_COUNT: ({ items }) => Math.max(...groupSizes(items, nationOf)),
  SAME_LEAGUE_COUNT: ({ items }) => Math.max(...groupSizes(items, leagueOf)),
  SAME_CLUB_COUNT: ({ items }) => Math.max(...groupSizes(items, clubOf)),
  NATION_COUNT: ({ items }) => groupSizes(items, nationOf).length,
  LEAGUE_COUNT: ({ items }) => groupSizes(items, leagueOf).length,
  CLUB_COUNT: ({ items }) => groupSizes(items, clubOf).length,
  LEGEND_COUNT: ({ items }) => items.filter(({ definition }) => definition.teamId === LEGENDS_CLUB_ID).length,
  FIRST_OWNER_PLAYERS_COUNT: ({ items }) => items.filter(({ owners }) => owners === 1).length,
};

/** What has to be true of everyone. */
const everyonesRules: Table<(team: Team) => readonly number[]> = {
  PLAYER_QUALITY: ({ items }) => items.map(tierOf),
  ALL_PLAYERS_CHEMISTRY_POINTS: ({ chemistry }) => chemistry,
};

function asksOf({ asks }: Requirement): [Key, readonly number[]][] {
  return Object.entries(asks).map(([key, values]) => [key as Key, [values].flat()]);
}

function isOneOf(item: Item, requirement: Requirement): boolean {
  return asksOf(requirement).every(([key, values]) => values.some((value) => playerRules[key]?.(item, value) ?? true));
}

function gapOf(requirement: Requirement, team: Team): number {
  const { scope, count } = requirement;
  if (count !== undefined) return gap(scope, team.items.filter((item) => isOneOf(item, requirement)).length, count);
  const gaps = asksOf(requirement).flatMap(([key, [value = 0]]) => {
    const numbers = everyonesRules[key]?.(team) ?? [teamRules[key]!(team)];
    return numbers.map((actual) => gap(scope, actual, value));
  });
  return sum(gaps);
}

/** What stands in a slot for a nation, a league or a club: it fits there, whatever the formation. */
export function standIn(formation: string, { slot, stands = {} }: Brick): SquadMember {
  const position = PlayerPosition[typeOfPlace(formationByName(formation).places[slot]!)]!;
  const { NATION_ID: nationId = 0, LEAGUE_ID: leagueId = 0, CLUB_ID: teamId = 0 } = stands;
  return { nationId, leagueId, teamId, rarity: 0, positions: [position] };
}

/** Whether a club can hand an item in: it is a player whom nothing else needs. */
export function isAvailable(item: Item): boolean {
  const { definition, pile, state } = item;
  const isHere = pile === ItemPile.CLUB || pile === ItemPile.STORAGE;
  return isHere && state === ItemState.FREE && definition.type === ItemType.PLAYER && !isEvolving(item);
}

/** How far starters are from what a challenge asks; 0 when it takes them. A place that is closed to players has none. */
export function distanceFrom(challenge: Challenge, starters: readonly (Item | undefined)[]): number {
  const { bricks, requirements, isEither, formation } = challenge;
  const players = starters.map((item) => item && asNow(item));
  const members = Array.from({ length: STARTERS }, (_, slot) => {
    const brick = bricks.find((one) => one.slot === slot);
    return brick?.stands ? standIn(formation, brick) : players[slot]?.definition;
  });
  const isOpen = (slot: number) => !bricks.some((brick) => brick.slot === slot && !brick.stands);
  const items = players.filter((item) => item !== undefined);
  const team: Team = {
    items,
    rating: squadRating(players.map((item) => item?.definition)),
    chemistry: playerChemistry(formation, members).filter((_, slot) => isOpen(slot)),
  };
  const missing = STARTERS - bricks.length - items.length;
  const gaps = requirements.map((requirement) => gapOf(requirement, team));
  return missing + (isEither ? Math.min(...gaps) : sum(gaps));
}

/** What a player is worth to a challenge that takes him or her without a squad; 0 when it doesn't. */
export function scoreOf({ requirements }: Challenge, item: Item): number {
  const isFastEnough = ({ asks }: Requirement) => {
    if (asks.PLAYER_ATTRIBUTE === undefined) return true;
    const stat = Stat.PACE + Number(asks.PLAYER_ATTRIBUTE) - AcademyEligibilityAttribute.PACE;
    return statOf(item, stat as Stat) >= Number(asks.ACADEMY_PLAYER_SLOTTING);
  };
  const player = asNow(item);
  if (item.loan || !requirements.every((one) => isOneOf(player, one) && isFastEnough(one))) return 0;
  return Math.ceil((player.definition.rating - 40) ** 2 / 20);
}

/** The requirements as the back end writes them: a row for each value. */
export function toRows(requirements: readonly Requirement[]): object[] {
  const { PLAYER_COUNT, PLAYER_COUNT_COMBINED, SCOPE } = ZDCEligibilityKey;
  return requirements.flatMap((requirement, index) => {
    const asks = asksOf(requirement).flatMap(([key, values]) => values.map((value) => [ZDCEligibilityKey[key], value]));
    const { scope, count } = requirement;
    const countKey = Object.keys(requirement.asks).length > 1 ? PLAYER_COUNT_COMBINED : PLAYER_COUNT;
    const rows = [[SCOPE, scope], ...(count === undefined ? [] : [[countKey, count]]), ...asks];
    return rows.map(([eligibilityKey, eligibilityValue]) => ({
      eligibilitySlot: index + 1,
      eligibilityKey,
      eligibilityValue,
    }));
  });
}
