/*
 * Checks how the view model sorts a catalogue into tabs, categories and own packs, and in what
 * order each tab lists its articles. Most tests take the sandbox's catalogue through `open`; the
 * last one builds its articles from handmade rows, so that scores, priorities and prices can be
 * set against each other.
 */
import { beforeEach, expect, test } from 'vitest';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { PurchaseDisplayGroup, PurchasePackType } from '../../backend/wire/store.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { factories, services } from '../../registries.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import type { ArticleRecord } from './articleRecords.ts';
import { QVStoreArticleEntityFactory } from './QVStoreArticleEntityFactory.ts';
import type { QVStoreDAO } from './QVStoreDAO.ts';
import { QVStoreViewModel } from './QVStoreViewModel.ts';
import type { QVStoreXrayItemPackEntity } from './QVStoreXrayItemPackEntity.ts';

let app: OpenClub;

beforeEach(async () => void (app = await openClub()));

const ids = (articles: readonly { readonly id: number }[]) => articles.map(({ id }) => id);

/** A view model of the sandbox's store, with its categories. */
async function open(): Promise<QVStoreViewModel> {
  const { response } = await resultOf(services.Store.getPacks(PurchasePackType.ALL, true, true));
  // The products come with the larger one first, to show that the model sorts them, and with one
  // sku that no article in the catalogue has, which must be dropped.
  const products = factories.QVQuarnMTXItem.generateMTXItemArray(
    ['kvaro.points.1050', 'kvaro.points.500', 'unknown'].map((sku) => ({ id: sku, sku, price: 1, currency: 'EUR' })),
  );
  const model = new QVStoreViewModel(response!.packs, products);
  const load = model.requestCategoryData();
  // The request isn't awaited yet, because the click shield shows only while it is under way.
  expect(gClickShield.isShowing()).toBe(true);
  await resultOf(load);
  expect(gClickShield.isShowing()).toBe(false);
  return model;
}

test('sorts the catalogue into what the screens show', async () => {
  const model = await open();
  expect(model).toMatchObject({
    hasMtxItems: true,
    hasMyPacks: true,
    hasRefreshedContent: false,
    hasVanityPacks: true,
  });
  expect([model.hasPacks(), model.hasPreviewedPacks()]).toEqual([true, false]);
  expect(ids(model.getPacks(PurchaseDisplayGroup.MYPACKS))).toEqual([301, 303]);
  expect(ids(model.getPacks(PurchaseDisplayGroup.VANITYBUNDLE))).toEqual([901, 902, 903]);
  expect(ids(model.getPacks(1))).toEqual([304, 401, 402, 305, 303]);
  const categories = [model.getPackCategories(), model.getBundleCategories(), model.getVanityCategories()];
  expect(categories.map((list) => list.map(({ categoryId }) => categoryId))).toEqual([[1, 2, 3, 4], [5], [6]]);
  expect(model.getQuarnMTXItems().map(({ sku, points }) => [sku, points])).toEqual([
    ['kvaro.points.500', 500],
    ['kvaro.points.1050', 1050],
  ]);
});

test('an own pack is told from the one on sale by what can become of its items', async () => {
  const model = await open();
  const owned = model.getPackById(303, true, false);
  // When `owned` is left open, the own pack goes before the article on sale, provided that
  // `tradable` fits.
  expect([owned?.displayGroup, model.getPackById(303, undefined, false)]).toEqual(['mypacks', owned]);
  // The own pack 303 isn't tradable, and `owned` keeps the search from going on to the articles on
  // sale.
  expect(model.getPackById(303, true, true)).toBeUndefined();
  // Without `tradable` no own pack fits, as false isn't undefined, so the article on sale is
  // found.
  expect(model.getPackById(303)?.displayGroup).toBe('special');
  expect(model.getPackById(303, false, false)?.displayGroup).toBe('special');
  expect(model.getPackById(1)).toBeUndefined();
});

test('previewed packs have a tab of their own while their previews hold', async () => {
  const model = await open();
  for (const id of [301, 304]) {
    // The clock moves on before each preview, so that their times differ and the tab's order is
    // certain.
    app.world.clock.advance(1);
    await resultOf((model.getPackById(id, false) as QVStoreXrayItemPackEntity).getPreviewCollection());
  }
  expect(ids(model.getPacks(PurchaseDisplayGroup.PREVIEWED))).toEqual([301, 304]);
  (model.getPackById(301, false) as QVStoreXrayItemPackEntity).resetPack();
  expect(ids(model.getPacks(PurchaseDisplayGroup.PREVIEWED))).toEqual([304]);
});

test('a tab lists what nobody scored, then by score, place and price; some users see no chance for points alone', () => {
  // With 0 coins the row has no price in coins at all, for which `getPrice` gives 0.
  const row = (id: number, sortPriority: number, coins: number, more: Partial<ArticleRecord> = {}): ArticleRecord => ({
    id,
    packType: PurchasePackType.CARDPACK,
    displayGroup: { value: PurchaseDisplayGroup.SPECIAL },
    categoryList: { categoryId: 1 },
    sortPriority,
    currencies: coins ? [{ name: GameCurrency.COINS, funds: coins }] : [],
    ...more,
  });
  const rows = [
    row(1, 1, 10),
    row(2, 9, 10),
    row(3, 2, 1000),
    row(4, 2, 0, { isPurchaseUsingJWPointsOptionRestricted: true }),
    row(5, 1, 10),
    row(6, 2, 1000),
  ];
  const scores = [
    { packId: 1, score: 5 },
    { packId: 2, score: 9 },
    { packId: 5, score: 9 },
  ];
  // An empty object will do for the DAO, since nothing is loaded or bought here.
  const articles = new QVStoreArticleEntityFactory({} as QVStoreDAO).createStoreArticles(rows, false, scores);
  const model = new QVStoreViewModel(articles, []);
  // Rows 4, 3 and 6 have no score and come first. They share priority 2, so the price decides: 0
  // before 1000, and the equal 3 and 6 keep their order. Rows 5 and 2 both score 9, so priority 1
  // goes before 9; row 1 with score 5 is last.
  expect(ids(model.getPacks(1))).toEqual([4, 3, 6, 5, 2, 1]);
  services.User.getUser()!.isLootboxRestricted = true;
  // Row 4 goes because it is restricted and has no price in coins. The same model shows this,
  // since the user is asked about at each call.
  expect(ids(model.getPacks(1))).toEqual([3, 6, 5, 2, 1]);
});
