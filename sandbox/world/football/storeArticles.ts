/*
 * Lists what the store sells: packs described by their draws, bundles of fixed stadium items, and
 * points. Each article starts from the same defaults, then takes its own values, and packs and
 * bundles can override any of these at the end. The three lists are joined into one, in which an
 * article is found by its id. Rewards name packs by the same ids, so changing one here also
 * affects what the season can grant.
 */
import { PurchaseDealType, PurchasePackType } from '../../../src/backend/wire/store.ts';
import { ItemType } from '../../../src/items/enums/itemEnums.ts';
import { pointsProducts } from '../../../src/platform/browser/pointsProducts.ts';
import { packTier } from './awards.ts';
import { RARE, type Draw } from './packContents.ts';

/** Something that the store sells. */
export interface StoreArticle {
  readonly id: number;
  /**
   * Decides which fields are filled: a card pack has draws, a vanity bundle has items, and a
   * points pack has neither but carries a productId.
   */
  readonly type: PurchasePackType;
  readonly name: string;
  readonly description: string;
  /**
   * The id of a tab in storeCategories, or 0 for points, which is no tab's id.
   */
  readonly category: number;
  /** Names the artwork. */
  readonly assetId: number;
  /** Prices; without any it only comes as a reward. */
  readonly coins?: number;
  /**
   * In a points pack this is the amount that the product names, not a price.
   */
  readonly points?: number;
  /** What a pack holds. */
  readonly draws: readonly Draw[];
  /** The definitions of what is in a bundle. */
  readonly items: readonly number[];
  /** The hours that a sale lasts; when one is over the next begins. Without them it is always for sale. */
  readonly hours?: number;
  /** How many one club may buy in a sale, or in a day. */
  readonly limit?: number;
  /** How many there are in a sale for all clubs together. */
  readonly stock?: number;
  readonly deal: PurchaseDealType;
  /** How many of a pack's players may be kept, where the rest goes back. */
  readonly picks: number;
  readonly isPreviewable: boolean;
  readonly isUntradeable: boolean;
  readonly isRecommended: boolean;
  /** What the mobile store calls it, for points. */
  readonly productId?: string;
}

/**
 * Articles carry these numbers as their category. The order of the tabs comes from the list below
 * and not from the numbers.
 */
const TODAY = 1;
const EVERYDAY = 2;
const PLAYERS = 3;
const PICKS = 4;
const SETS = 5;
const SINGLES = 6;

/** The store's tabs, in their order. */
export const storeCategories = [
  { id: TODAY, name: 'Today' },
  { id: EVERYDAY, name: 'Everyday' },
  { id: PLAYERS, name: 'Players' },
  { id: PICKS, name: 'Picks' },
  { id: SETS, name: 'Sets' },
  { id: SINGLES, name: 'Single pieces' },
];

/**
 * The description is typed by hand and has to follow the draws: the Cup final pack says 14 items
 * for 3 + 7 + 4, the Matchday pack 9 for 1 + 4 + 2 + 1 + 1.
 */
type Words = readonly [name: string, description: string];
/**
 * Coins come first: [400] sells for coins alone, [undefined, 1500] for points alone.
 */
type Prices = readonly [coins?: number, points?: number];

/**
 * Spread first, so whatever an article names itself replaces these. The two empty arrays are
 * shared between articles, so nobody may add to them in place.
 */
const usual = {
  deal: PurchaseDealType.REGULAR,
  draws: [],
  items: [],
  picks: 0,
  isPreviewable: false,
  isUntradeable: false,
  isRecommended: false,
};

function pack(
  id: number,
  category: number,
  [name, description]: Words,
  [coins, points]: Prices,
  draws: readonly Draw[],
  more: Partial<StoreArticle> = {},
): StoreArticle {
  const type = PurchasePackType.CARDPACK;
  // The last spread wins, even over the artwork from packTier. That is how pack 402 shows artwork
  // 101, and how the 0 of pack 302 survives, since a spread copies a zero like any other value.
  return { ...usual, id, type, name, description, category, assetId: packTier(id), coins, points, draws, ...more };
}

function bundle(
  id: number,
  [name, description]: Words,
  [coins, points]: Prices,
  items: readonly number[],
  more: Partial<StoreArticle> = {},
): StoreArticle {
  const type = PurchasePackType.VANITYBUNDLE;
  // The number of items picks the tab: Night match with four goes to Sets, Gold seats with one to
  // Single pieces. An empty list would count as single too.
  const category = items.length > 1 ? SETS : SINGLES;
  // The artwork is the bundle's own id, not a tier as for packs, unless the last spread names
  // another.
  return { ...usual, id, type, name, description, category, assetId: id, coins, points, items, ...more };
}

/**
 * Bronze, silver and gold meet without a gap or an overlap: 45 to 64, 65 to 74 and 75 to 99.
 */
const bronze = (count: number): Draw => ({ count, ratings: [45, 64] });
const silver = (count: number): Draw => ({ count, ratings: [65, 74] });
/**
 * A second argument raises the floor: gold(4, 80) asks for ratings from 80 to 99.
 */
const gold = (count: number, lowest = 75): Draw => ({ count, ratings: [lowest, 99] });
const rareGold = (count: number, lowest = 75): Draw => ({ count, ratings: [lowest, 99], rarities: [RARE] });
const of = (rarity: number, count = 1): Draw => ({ count, ratings: [75, 99], rarities: [rarity] });
/**
 * Starts at 65, where silver does; the words "silver or better" in the descriptions rest on that.
 */
const at = (count: number, positions: readonly string[]): Draw => ({ count, ratings: [65, 99], positions });
const styles = (count: number): Draw => ({ count, type: ItemType.TRAINING });
const managers = (count: number): Draw => ({ count, type: ItemType.MANAGER });
const kits = (count: number): Draw => ({ count, type: ItemType.KIT });

const { BESTDEAL, DEAL, PROMO } = PurchaseDealType;
const LATE_EDITION = 5;
const FLOODLIGHT = 8;
const LEGEND = 12;

/** The packs that rewards grant have the ids up to 401; the tier of their artwork is the first digit. */
const packs: readonly StoreArticle[] = [
  pack(
    304,
    TODAY,
    ['Cup final pack', '14 items, 3 rare gold players'],
    [45000, 900],
    [rareGold(3), gold(7), styles(4)],
    {
      hours: 24,
      limit: 2,
      deal: PROMO,
      isPreviewable: true,
      isRecommended: true,
    },
  ),
  pack(
    401,
    TODAY,
    ['Late edition pack', 'One Late edition player and four rare gold players'],
    [100000, 2000],
    [of(LATE_EDITION), rareGold(4)],
    { hours: 24, limit: 1, deal: DEAL },
  ),
  pack(
    402,
    TODAY,
    ['Floodlight pack', 'One Floodlight player, while stocks last'],
    [undefined, 1500],
    [of(FLOODLIGHT), gold(5)],
    { assetId: 101, hours: 24, stock: 1440, limit: 1, deal: BESTDEAL },
  ),
  pack(305, TODAY, ['Keepers pack', '5 goalkeepers, silver or better'], [12000, 240], [at(5, ['GK'])], {
    assetId: 103,
    hours: 6,
    isPreviewable: true,
  }),
  pack(303, TODAY, ['Saturday special', 'Eleven gold players for a whole team'], [35000, 700], [gold(11)], {
    assetId: 11,
    hours: 48,
    limit: 3,
  }),
  pack(102, EVERYDAY, ['Training pack', '6 items, bronze or better'], [2500, 50], [bronze(3), silver(1), styles(2)]),
  pack(
    202,
    EVERYDAY,
    ['Matchday pack', '9 items, 1 rare player'],
    [15000, 300],
    [rareGold(1), gold(4), styles(2), managers(1), kits(1)],
    { limit: 5, isPreviewable: true },
  ),
  pack(101, EVERYDAY, ['Bronze pack', 'Five bronze players'], [400], [bronze(5)]),
  pack(201, EVERYDAY, ['Silver pack', 'Five silver players'], [2500, 50], [silver(5)]),
  pack(301, EVERYDAY, ['Gold pack', 'Five gold players, one of them rare'], [7500, 150], [rareGold(1), gold(4)], {
    isPreviewable: true,
  }),
  pack(
    306,
    EVERYDAY,
    ['Dressing room pack', '12 items for club and players'],
    [9000, 180],
    [gold(4), styles(5), kits(3)],
    {
      assetId: 6,
    },
  ),
  pack(302, PLAYERS, ['Two-player pack', 'Two rare gold players'], [25000, 500], [rareGold(2)], { assetId: 0 }),
  pack(
    307,
    PLAYERS,
    ['Back four pack', 'Four defenders, silver or better'],
    [11000, 220],
    [at(4, ['RB', 'CB', 'LB'])],
    { assetId: 102 },
  ),
  pack(308, PLAYERS, ['Strikers pack', 'Four forwards, silver or better'], [14000, 280], [at(4, ['RW', 'ST', 'LW'])], {
    assetId: 90,
  }),
  pack(309, PLAYERS, ['Captain pack', 'One rare player rated 84 or higher'], [60000, 1200], [rareGold(1, 84)], {
    isPreviewable: true,
    isRecommended: true,
  }),
  pack(801, PLAYERS, ['Legend pack', 'One legend'], [undefined, 4000], [of(LEGEND)], { hours: 168, limit: 1 }),
  pack(403, PICKS, ['One of four', 'Choose one of four gold players'], [18000, 360], [gold(4, 80)], {
    picks: 1,
    isUntradeable: true,
  }),
  pack(404, PICKS, ['Two of five', 'Choose two of five gold players'], [40000, 800], [gold(5, 82)], {
    assetId: 100,
    picks: 2,
    limit: 1,
    isUntradeable: true,
  }),
];

/** Things for the stadium have the ids from 5400001 on. */
const bundles: readonly StoreArticle[] = [
  bundle(
    901,
    ['Home end', 'A wall of pink, rolling drums and a long banner'],
    [20000, 400],
    [5400002, 5400022, 5400024],
  ),
  bundle(902, ['Night match', 'Everything that lights up'], [30000, 600], [5400015, 5400017, 5400018, 5400011], {
    assetId: 4,
    deal: DEAL,
    hours: 72,
  }),
  bundle(903, ['Old ground', 'Chalk lines, green seats and a brass band'], [15000, 300], [5400008, 5400013, 5400019], {
    assetId: 2,
  }),
  bundle(911, ['Four leaves tifo', 'For the home end'], [6000, 120], [5400001]),
  bundle(912, ['The scarecrow', 'A celebration for every goal'], [4500, 90], [5400023], { limit: 1 }),
  bundle(913, ['Gold seats', 'For a stadium that has won something'], [undefined, 250], [5400014]),
  bundle(914, ['Confetti cannon', 'For the last whistle'], [5000, 100], [5400016], { hours: 12 }),
];

/**
 * Ids and artwork follow the order of the products, from 951 and 0 on, so a product put in at the
 * front shifts all that come after it. The bundles end at 914 and stay clear of them.
 */
const points: readonly StoreArticle[] = pointsProducts.map(({ sku, points: amount }, index) => ({
  ...usual,
  id: 951 + index,
  type: PurchasePackType.POINTSPACK,
  name: `${amount} points`,
  description: '',
  category: 0,
  assetId: index,
  points: amount,
  productId: sku,
}));

/** The whole store, the same in every world. */
export const storeArticles: readonly StoreArticle[] = [...packs, ...bundles, ...points];

/**
 * Searches packs, bundles and points in that order and returns the first match, so a repeated id
 * would hide the later article. An unknown id gives undefined, which callers have to handle.
 */
export function articleById(id: number): StoreArticle | undefined {
  return storeArticles.find((article) => article.id === id);
}
