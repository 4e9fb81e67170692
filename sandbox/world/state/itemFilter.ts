import { SearchLevel } from '../../../src/backend/wire/search.ts';
import { ItemCardAssetId, ItemType, PlayerPosition } from '../../../src/items/enums/itemEnums.ts';
import { typeOfPlace } from '../football/formations.ts';
import { rarities } from '../football/rarities.ts';
import type { Definition } from '../football/definitions.ts';
import { styleOf, type Item } from './Item.ts';

/** A search among definitions, whatever words the request had for it. */
export interface ItemFilter {
  /** The kind of item, in the words of the searches. */
  readonly kind?: string;
  readonly subtypes?: readonly number[];
  readonly position?: string;
  readonly onlyPreferredPosition?: boolean;
  readonly level?: string;
  readonly rarities?: readonly number[];
  readonly nation?: number;
  readonly league?: number;
  readonly club?: number;
  readonly definitions?: readonly number[];
  /** Whether it has to be one of the definitions itself, and not another card of the same player. */
  readonly isExact?: boolean;
  readonly isLicensed?: boolean;
  readonly colours?: readonly (number | undefined)[];
  readonly lowestRating?: number;
  readonly highestRating?: number;
}

const DATABASE_ID = 0x1000000;
const SPECIAL = 2;

const tiers: Record<string, readonly [number, number]> = {
  [SearchLevel.BRONZE]: [0, 64],
  [SearchLevel.SILVER]: [65, 74],
  [SearchLevel.GOLD]: [75, 99],
};

/** The place of a player's first position in the order from the goal forwards. */
function line({ positions }: Definition): number {
  return typeOfPlace(PlayerPosition[positions[0] as 'GK']);
}

function isBetween(value: number, low: number, high: number): boolean {
  return value >= low && value <= high;
}

const isOfType =
  (...types: string[]) =>
  ({ type }: Definition) =>
    types.includes(type);

const changesLeague = ({ cardAssetId }: Definition): boolean => cardAssetId === ItemCardAssetId.MANAGER_LEAGUE;

/** Which items a word of the searches stands for. */
const kinds: Record<string, (definition: Definition) => boolean> = {
  player: isOfType(ItemType.PLAYER),
  playergk: (one) => one.type === ItemType.PLAYER && line(one) === 0,
  nogk: (one) => one.type === ItemType.PLAYER && line(one) > 0,
  playernongk: (one) => one.type === ItemType.PLAYER && line(one) > 0,
  playerdefender: (one) => one.type === ItemType.PLAYER && isBetween(line(one), 1, 8),
  playermidfielder: (one) => one.type === ItemType.PLAYER && isBetween(line(one), 9, 19),
  playerforward: (one) => one.type === ItemType.PLAYER && line(one) >= 20,
  staff: isOfType(ItemType.MANAGER),
  manager: isOfType(ItemType.MANAGER),
  clubinfo: isOfType(ItemType.KIT, ItemType.BADGE),
  kit: isOfType(ItemType.KIT),
  badge: isOfType(ItemType.BADGE),
  ball: isOfType(ItemType.BALL),
  stadium: isOfType(ItemType.STADIUM),
  vanity: isOfType(ItemType.VANITY),
  training: isOfType(ItemType.TRAINING),
  rorodezov: (one) => one.type === ItemType.TRAINING && !changesLeague(one),
  managerleaguemodifier: changesLeague,
  healing: isOfType(ItemType.HEALTH),
  development: isOfType(ItemType.HEALTH),
};

function hasTiers(id: number): boolean {
  return rarities.some((rarity) => rarity.id === id && rarity.colours.length > 1);
}

function fitsLevel({ rating, rarity }: Definition, level: string): boolean {
  if (level === SearchLevel.SPECIAL) return rarity > SPECIAL;
  const tier = tiers[level];
  return !tier || (hasTiers(rarity) && isBetween(rating, ...tier));
}

/** Whether an item is what a search asks for; conditions that a filter leaves out don't count. */
export function fits(definition: Definition, filter: ItemFilter): boolean {
  const { kind, subtypes, position, onlyPreferredPosition, level, rarities, nation, league, club } = filter;
  const { definitions, isExact, isLicensed, colours, lowestRating = 0, highestRating = 99 } = filter;
  const positions = onlyPreferredPosition ? definition.positions.slice(0, 1) : definition.positions;
  return (
    (!kind || (kinds[kind.toLowerCase()]?.(definition) ?? false)) &&
    (!subtypes?.length || subtypes.includes(definition.subtype)) &&
    (!position || positions.includes(position)) &&
    (!level || fitsLevel(definition, level)) &&
    (!rarities?.length || rarities.includes(definition.rarity)) &&
    (!nation || definition.nationId === nation) &&
    (!league || definition.leagueId === league) &&
    (!club || definition.teamId === club) &&
    (!definitions?.length ||
      definitions.includes(definition.id) ||
      (!isExact && definitions.includes(definition.id % DATABASE_ID))) &&
    (isLicensed === undefined || definition.teamId > 0 === isLicensed) &&
    (colours ?? []).every((colour, place) => !colour || definition.colours?.[place] === colour) &&
    isBetween(definition.rating, lowestRating, highestRating)
  );
}

/** Whether a player has the chemistry style that a search asks for, or a consumable gives it. */
export function fitsStyle(item: Item, wanted: unknown): boolean {
  const { type, subtype } = item.definition;
  return !wanted || Number(wanted) === (type === ItemType.PLAYER ? styleOf(item) : subtype);
}

/** Whether a copy shines, for a search that cares. */
export function fitsFoil({ foil }: Item, wanted: unknown): boolean {
  if (wanted === SearchLevel.FOIL) return foil !== undefined;
  return wanted !== SearchLevel.NO_FOIL || foil === undefined;
}

/** A list of numbers as searches write it. */
export function toNumbers(text: unknown): number[] {
  if (Array.isArray(text)) return text.map(Number);
  return text ? String(text).split(',').map(Number) : [];
}
