/*
 * Describes the store as one club sees it at a given moment, and works out what is left of limited
 * articles. The catalogue lists the club's own packs first and then the articles on offer, each
 * put together from partial objects for the article, its sale, its contents and its preview.
 * Nothing here changes the club: stock and allowance are computed anew from the time and the
 * club's purchases. The purchase code relies on the same two numbers, so catalogue and checkout
 * agree.
 */
import {
  PurchaseArticleContentType,
  PurchaseDisplayGroup,
  PurchasePackState,
  PurchasePackType,
  PurchaseSaleType,
} from '../../../src/backend/wire/store.ts';
import { GameCurrency } from '../../../src/core/constants/GameCurrency.ts';
import { ItemType } from '../../../src/items/enums/itemEnums.ts';
import { definitionById } from '../football/definitions.ts';
import { describeOdds } from '../football/packContents.ts';
import { articleById, storeArticles, type StoreArticle } from '../football/storeArticles.ts';
import type { Club } from '../state/Club.ts';
import { makeItem, toItemData, type Item } from '../state/Item.ts';
import { endOfSale, type OwnedPack } from '../state/StoreBook.ts';

const { COINS, POINTS } = GameCurrency;
const { CARDPACK, POINTSPACK, VANITYBUNDLE } = PurchasePackType;

/** Other clubs buy one of a limited article in so many seconds. */
const SALE_PACE = 60;

const sum = (counts: readonly number[]) => counts.reduce((total, count) => total + count, 0);

/** How many of a limited article are left for everybody. */
export function stockOf(article: StoreArticle, club: Club, now: number): number {
  // Without hours a sale is taken to last a day, and without stock the result stays Infinity.
  const { hours = 24, stock = Infinity } = article;
  // The start of the sale is its end less its length. With a stock of 100, 600 seconds into the
  // sale, others have bought 10; if the club has bought 2, then 88 are left.
  const elapsed = now - (endOfSale(article, now) - hours * 3600);
  return Math.max(0, stock - Math.floor(elapsed / SALE_PACE) - club.store.boughtIn(article, now));
}

/** How many the club may still buy in the sale that is on. */
export function allowanceOf(article: StoreArticle, club: Club, now: number): number {
  // An article without a limit gives Infinity, so it never fails the check for 0.
  return Math.max(0, (article.limit ?? Infinity) - club.store.boughtIn(article, now));
}

/** The item that stands for a previewed pack: the dearest. */
export function showpiece(items: readonly Item[]): Item {
  // Sorting a copy leaves the order of the given items as it is. The list must not be empty, as
  // the first entry is taken for granted.
  return items.toSorted((one, other) => other.definition.price - one.definition.price)[0]!;
}

function describeContents({ id, draws, picks }: StoreArticle, startTime: number): object {
  // A draw without a type stands for players. Draws of 3 without a type and 2 of another type give
  // 5 items, 3 of them players, and mixed contents.
  const players = sum(draws.filter(({ type }) => type === undefined).map(({ count }) => count));
  // For a player pick the quantity is what the player may keep, not what is offered: with picks of
  // 1, both quantities are 1 however many items are drawn.
  const items = picks || sum(draws.map(({ count }) => count));
  const isOnlyPlayers = draws.every(({ type = ItemType.PLAYER }) => type === ItemType.PLAYER);
  const contentType = isOnlyPlayers ? PurchaseArticleContentType.PLAYERS : PurchaseArticleContentType.MIXED;
  // The odds of a player pick are those of what it offers, which has a number of its own.
  const oddsId = picks ? id * 10 : id;
  return {
    packContentInfo: { contentType, itemQuantity: items, playerQuantity: picks || players },
    isPlayerPickPack: picks > 0,
    packOdds: describeOdds(oddsId, draws, startTime),
  };
}

function describePreview(article: StoreArticle, club: Club, now: number): object {
  const preview = club.store.previewOf(article, now);
  // Without a running preview the article decides whether one can be asked for; with one, the
  // dates and the dearest item are added.
  if (!preview) return { isPreviewable: article.isPreviewable };
  const { items, createTime, expireTime } = preview;
  return {
    isPreviewable: true,
    previewItem: toItemData(showpiece(items)),
    previewCreateTime: createTime,
    previewExpireTime: expireTime,
  };
}

function describeBundleItem(definitionId: number): object {
  // The item is made for display only, with the definition id as its own id. The definition must
  // exist, as there is no check for a missing one.
  const definition = definitionById(definitionId)!;
  return { ...toItemData(makeItem(definitionId, definition, 0)), cardSubTypeId: definition.subtype };
}

function saleTypeOf({ hours, limit, stock }: StoreArticle): PurchaseSaleType | undefined {
  const isLimited = limit !== undefined || stock !== undefined;
  // Either a limit per club or a stock for everybody makes a sale one of quantity; hours make it
  // one of time, and both together the combined type.
  if (hours) return isLimited ? PurchaseSaleType.TIME_QUANTITY : PurchaseSaleType.TIME;
  return isLimited ? PurchaseSaleType.QUANTITY : undefined;
}

function describeSale(article: StoreArticle, club: Club, now: number): object {
  const { coins, points, limit, stock, deal, hours } = article;
  const end = endOfSale(article, now);
  const currencies = [
    { name: COINS, funds: coins },
    { name: POINTS, funds: points },
  ];
  // Spreading undefined adds nothing, so the fields for time, limit and stock are present only
  // where the article has them. With hours of 24 the start lies 86400 seconds before the end.
  return {
    currencies: currencies.filter(({ funds }) => funds !== undefined),
    dealType: deal,
    saleType: saleTypeOf(article),
    ...(hours && { start: end - hours * 3600, end }),
    ...(limit && { purchaseLimit: limit, quantity: allowanceOf(article, club, now) }),
    ...(stock && { globalAvailableQuantity: stockOf(article, club, now) }),
  };
}

function describePoints({ points, productId }: StoreArticle): object {
  const price = { groupName: 'kvaro-points', productId };
  return { points, productId, firstPartyStoreId: 1, extPrice: { originalPrice: price } };
}

const displayGroups: Partial<Record<PurchasePackType, PurchaseDisplayGroup>> = {
  [CARDPACK]: PurchaseDisplayGroup.SPECIAL,
  [VANITYBUNDLE]: PurchaseDisplayGroup.VANITYBUNDLE,
  [POINTSPACK]: PurchaseDisplayGroup.MIRVPOINTS,
};

function describe(article: StoreArticle, displayGroup = displayGroups[article.type]): Record<string, unknown> {
  const { id, type, assetId, category, isRecommended, isUntradeable } = article;
  // The search goes by identity, so the article must be the very object from the list; a copy
  // would get -1 as its place.
  const place = storeArticles.indexOf(article);
  return {
    id,
    packType: type,
    displayGroup: { value: displayGroup, priority: 1 },
    categoryList: { categoryId: category, orderInCategory: place },
    assetId,
    guidAssetId: String(assetId),
    sortPriority: place,
    state: PurchasePackState.ACTIVE,
    subArticleId: 0,
    isSegmented: isRecommended,
    untradeable: isUntradeable,
    isPurchaseUsingJWPointsOptionRestricted: type === CARDPACK,
  };
}

/** An article that can be bought, as it stands for a club. */
function toOffer(article: StoreArticle, club: Club, now: number): object {
  const common = describe(article);
  // Points packs leave here, before currencies and sale are added, as they carry a product id in
  // place of a price in the game's currencies.
  if (article.type === POINTSPACK) return { ...common, ...describePoints(article) };
  const sale = { ...common, ...describeSale(article, club, now) };
  if (article.type === VANITYBUNDLE) return { ...sale, bundleItems: article.items.map(describeBundleItem) };
  return { ...sale, ...describeContents(article, now), ...describePreview(article, club, now) };
}

function toOwnedPack({ articleId, isUntradeable }: OwnedPack, now: number): object[] {
  const article = articleById(articleId);
  // An empty array makes flatMap skip a pack whose article is not in the list.
  if (!article) return [];
  const common = describe(article, PurchaseDisplayGroup.MYPACKS);
  // The pack's own mark comes last and so replaces the one from the article, as the same article
  // can be owned in either form.
  return [{ ...common, ...describeContents(article, now), untradeable: isUntradeable }];
}

/** What is used up stays out of sight until its next sale. */
function isOnOffer(article: StoreArticle, club: Club, now: number): boolean {
  // For an article with neither limit nor stock both numbers are Infinity, so it is on offer at
  // any time.
  return allowanceOf(article, club, now) > 0 && stockOf(article, club, now) > 0;
}

/** The store as one club sees it. */
export function describeCatalogue(club: Club, group: string, now: number): object {
  const offers = storeArticles.filter(
    (article) => (group === 'all' || article.type.toLowerCase() === group) && isOnOffer(article, club, now),
  );
  const packs = storeArticles.filter(({ type }) => type === CARDPACK);
  // Owned packs are listed whatever the group and even when their article is sold out. Scores fall
  // with the place in the list: three packs get 3, 2 and 1.
  return {
    purchase: [
      ...club.store.packs.flatMap((pack) => toOwnedPack(pack, now)),
      ...offers.map((article) => toOffer(article, club, now)),
    ],
    storeRecommendations: {
      recommendationList: packs.map(({ id }, place) => ({ packId: id, score: packs.length - place })),
      trackingTag: 'sandbox',
    },
  };
}
