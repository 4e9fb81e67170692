/*
 * Sells packs and bundles, opens packs a club already owns, and keeps previews of packs. A request
 * first finds its article and checks that nothing lies unassigned; then the club pays or gives up
 * an owned pack, and items are made. These go to the purchased pile, or, for a player pick, are
 * held in club.picks until the player chooses. Purchases and previews meet in the club's store
 * book: a pack that was previewed brings the very items that were shown.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { PlayerHealthStatId } from '../../../src/backend/wire/playStats.ts';
import { PurchasePackType } from '../../../src/backend/wire/store.ts';
import { GameCurrency } from '../../../src/core/constants/GameCurrency.ts';
import { ItemPile } from '../../../src/items/enums/itemEnums.ts';
import { fillPack } from '../football/packContents.ts';
import { articleById, storeCategories, type StoreArticle } from '../football/storeArticles.ts';
import { Random } from '../Random.ts';
import { Refusal } from '../Refusal.ts';
import type { Club } from '../state/Club.ts';
import { toItemData, type Item } from '../state/Item.ts';
import type { Preview } from '../state/StoreBook.ts';
import type { World } from '../World.ts';
import { demandNoPicks } from './playerPicks.ts';
import { allowanceOf, describeCatalogue, showpiece, stockOf } from './storeCatalogue.ts';

/** How many previews a club may have at a time. */
const MOST_PREVIEWS = 3;

interface Order {
  readonly packId: number;
  readonly currency?: string;
  readonly untradeable?: boolean;
  readonly usePreOrder?: boolean;
}

/**
 * An unknown id yields no article, so its type is undefined and it gets the same 404 as an article
 * of another type. Points packs are therefore refused by the routes for packs and bundles.
 */
function find(id: string | number | undefined, type: PurchasePackType): StoreArticle {
  const article = articleById(Number(id));
  if (article?.type !== type) throw new Refusal(404, 'The store does not know it');
  return article;
}

/** Nothing new comes while something lies unassigned. */
function demandTidiness(club: Club): void {
  if (club.inPile(ItemPile.PURCHASED).length > 0) throw new Refusal(BrixErrorCode.ITEM_EXISTS, 'Tidy up first');
}

/** The catalogue, previews, purchases, and packs to open. */
export function store(world: World): void {
  const now = () => world.clock.seconds();

  // The draws are seeded with the persona id plus the next number of the club's store book. The
  // items made here belong to no pile until hand puts them there.
  const fill = (club: Club, { draws }: StoreArticle, isUntradeable: boolean): Item[] =>
    fillPack(draws, new Random(club.personaId + club.store.nextSeed())).map((definition) =>
      world.mint.make(definition, { isUntradeable }),
    );

  const pay = (club: Club, article: StoreArticle, currency: string): void => {
    const price = currency === GameCurrency.COINS ? article.coins : article.points;
    if (price === undefined) throw new Refusal(BrixErrorCode.QV_BAD_REQUEST, 'It is not sold for that');
    world.settings.demand(currency === GameCurrency.COINS ? 'coinEnabled' : 'mirvPointsEnabled');
    // The refusals come before the deduction, so a refused purchase costs nothing and does not
    // count towards the limit. Stock goes before allowance, which decides between 410 and 403 when
    // both are 0.
    if (stockOf(article, club, now()) === 0) throw new Refusal(410, 'All are gone');
    if (allowanceOf(article, club, now()) === 0) throw new Refusal(403, 'The club has bought all that it may');
    if (club.balances[currency]! < price) throw new Refusal(BrixErrorCode.NOT_ENOUGH_CREDIT, 'It costs more than that');
    club.balances[currency]! -= price;
    // Both stockOf and allowanceOf subtract this count, so one purchase lowers the two of them by
    // one.
    club.store.count(article, now());
    club.countPlay(PlayerHealthStatId.PACKS_OPENED, 1);
  };

  const hand = (club: Club, items: readonly Item[]): object => {
    for (const item of items) club.add(item, ItemPile.PURCHASED);
    return { itemList: items.map(toItemData) };
  };

  // The options are not added to the club here. While club.picks is set, demandNoPicks keeps
  // another pick pack from replacing it.
  const offerPicks = (club: Club, available: number, options: readonly Item[]): object => {
    club.picks = { available, options };
    return { itemData: options.map(toItemData), duplicateItemIdList: club.duplicates(options) };
  };

  const buyPack = (club: Club, article: StoreArticle, currency: string): object => {
    const { picks, isUntradeable } = article;
    // This has to precede the payment, or the club would lose its money to a refusal.
    if (picks) demandNoPicks(club);
    pay(club, article, currency);
    // A preview that still runs supplies the items, and only without one are new items drawn.
    const items = club.store.previewOf(article, now())?.items ?? fill(club, article, isUntradeable);
    // Without this the next purchase of the same pack would hand out the same items again.
    club.store.dropPreview(article);
    return picks ? offerPicks(club, picks, items) : hand(club, items);
  };

  const openPack = (club: Club, article: StoreArticle, isUntradeable: boolean): object => {
    const { picks } = article;
    if (picks) demandNoPicks(club);
    // Taking the pack is the payment here, so price, stock and allowance play no part. It comes
    // after the check for open picks, so that a refusal leaves the pack with the club.
    if (!club.store.takePack(article.id, isUntradeable)) throw new Refusal(404, 'The club has no such pack');
    const items = fill(club, article, isUntradeable);
    return picks ? offerPicks(club, picks, items) : hand(club, items);
  };

  world.game('GET', '/store/purchaseGroup/{group}', ({ club, path }) => {
    world.settings.demand('storeEnabled');
    return {
      ...describeCatalogue(club, path.group!, now()),
      duplicatesEnabled: world.settings.get('duplicatesEnabled') > 0,
      previewEnabled: world.settings.get('enablePackPreviews') > 0,
    };
  });

  world.game('GET', '/sku/{sku}/store/category', () => ({
    storeCategoryDtos: storeCategories.map(({ id }) => ({
      categoryId: id,
      order: id,
      localizedName: `extended.store.category${id}`,
    })),
  }));

  world.game('POST', '/purchased/items', ({ club, body }) => {
    const { packId, currency, untradeable = false, usePreOrder } = body as Order;
    world.settings.demand('storeEnabled');
    const article = find(packId, PurchasePackType.CARDPACK);
    demandTidiness(club);
    // One address serves both cases: usePreOrder opens a pack the club owns, otherwise the pack is
    // bought. The untradeable flag matters only for opening, where it tells which of the owned
    // packs is meant; a purchase goes by the article.
    return usePreOrder ? openPack(club, article, untradeable) : buyPack(club, article, currency ?? '');
  });

  world.game('POST', '/purchase/bundle/{id}', ({ club, path, query }) => {
    world.settings.demand('storeEnabled');
    const bundle = find(path.id, PurchasePackType.VANITYBUNDLE);
    demandTidiness(club);
    pay(club, bundle, query.get('currencyName') ?? '');
    // A bundle has a fixed list of definitions, so there is nothing to draw and no preview to look
    // for.
    return hand(
      club,
      bundle.items.map((definitionId) => world.mint.make(definitionId)),
    );
  });

  const previewOf = (club: Club, id: string | undefined): Preview => {
    const preview = club.store.previewOf(find(id, PurchasePackType.CARDPACK), now());
    if (!preview) throw new Refusal(404, 'There is no preview');
    return preview;
  };

  const describePreview = ({ items, createTime, expireTime }: Preview): object => ({
    itemList: items.map(toItemData),
    previewItemDefId: showpiece(items).definition.id,
    previewCreateTime: createTime,
    previewExpireTime: expireTime,
    wasRefreshed: false,
  });

  world.game('GET', '/preview/pack/{id}/items', ({ club, path }) => describePreview(previewOf(club, path.id)));

  world.game('POST', '/preview/pack/{id}/items', ({ club, path }) => {
    world.settings.demand('enablePackPreviews');
    const article = find(path.id, PurchasePackType.CARDPACK);
    if (!article.isPreviewable) throw new Refusal(404, 'It has no previews');
    const isFull = club.store.countPreviews(now()) >= MOST_PREVIEWS;
    // Three running previews are the most, and a pack with a running preview gets no second one,
    // so a club cannot draw again until it likes the result.
    if (isFull || club.store.previewOf(article, now())) throw new Refusal(403, 'No more previews for now');
    // Drawn with the article's own untradeable mark, just as in a purchase, since buyPack may hand
    // out these items unchanged.
    return describePreview(club.store.keepPreview(article, fill(club, article, article.isUntradeable), now()));
  });

  world.game('GET', '/preview/pack/{id}/duplicates', ({ club, path }) => {
    world.settings.demand('duplicatesEnabled');
    const { items } = previewOf(club, path.id);
    // The club reports duplicates by item id, while the answer needs definition ids. The set picks
    // out the previewed items concerned, whose definitions are then listed.
    const copies = new Set(club.duplicates(items).map((copy) => (copy as { itemId: number }).itemId));
    return { duplicateDefIds: items.filter(({ id }) => copies.has(id)).map(({ definition }) => definition.id) };
  });
}
