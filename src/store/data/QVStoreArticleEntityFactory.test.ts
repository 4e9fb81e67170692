/*
 * Checks how catalogue rows become articles, from the raw row through the factory to the entity's
 * fields, and in the last case on into the repository. Every case starts from the same small row
 * and changes what it is about, so the expected values show both the chosen class and the
 * defaults. The settings that the points packs are compared with are put in place before each
 * case.
 */
import { beforeEach, expect, test } from 'vitest';
import { connect } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { PurchaseDisplayGroup, PurchasePackType } from '../../backend/wire/store.ts';
import { getAppMain } from '../../core/appMain.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { ArticleRecord } from './articleRecords.ts';
import type { PackOddsRecord } from './QVPackOddsDTO.ts';
import { QVStoreArticleEntityFactory } from './QVStoreArticleEntityFactory.ts';
import { QVStoreBundleEntity } from './QVStoreBundleEntity.ts';
import type { QVStoreDAO } from './QVStoreDAO.ts';
import { QVStoreItemPackEntity } from './QVStoreItemPackEntity.ts';
import { QVStoreRepository } from './QVStoreRepository.ts';
import { QVStoreXrayItemPackEntity } from './QVStoreXrayItemPackEntity.ts';

let factory: QVStoreArticleEntityFactory;

beforeEach(async () => {
  createReferenceTables();
  await connect();
  getAppMain()
    .getConfigRepository()
    .setDataObject({ mtxSettings: { bestValue: 500, mostPopular: 500 } });
  // The articles made here are never bought or opened, so an empty object can stand in for the DAO
  // that they are handed.
  factory = new QVStoreArticleEntityFactory({} as QVStoreDAO);
});

/**
 * A card pack with little more than the factory can't do without: it reads `displayGroup.value`
 * unconditionally. The changes come last and so win over these values; the id stays 1 unless a
 * case sets it, which the scores and odds below count on.
 */
const row = (changes: Partial<ArticleRecord> = {}): ArticleRecord => ({
  id: 1,
  packType: PurchasePackType.CARDPACK,
  displayGroup: { value: PurchaseDisplayGroup.SPECIAL },
  sortPriority: 1,
  ...changes,
});
const ownPack = { displayGroup: { value: PurchaseDisplayGroup.MYPACKS } };

// A pack gets the preview class when previews are on, the row doesn't forbid it and the user
// doesn't own it yet. A row silent about `isPreviewable` counts as previewable.
test.each<[Partial<ArticleRecord>, boolean, new (...args: never[]) => unknown]>([
  [{}, true, QVStoreXrayItemPackEntity],
  [{}, false, QVStoreItemPackEntity],
  [{ isPreviewable: false }, true, QVStoreItemPackEntity],
  [ownPack, true, QVStoreItemPackEntity],
  [{ packType: PurchasePackType.VANITYBUNDLE }, true, QVStoreBundleEntity],
])('a row with %o, previews on: %s', (changes, previewsEnabled, type) => {
  // Compares the constructor itself, since `instanceof` would also accept a subclass.
  expect(factory.createStoreArticles([row(changes)], previewsEnabled)[0]!.constructor).toBe(type);
});

test('what a row leaves out has a value all the same', () => {
  // Two scores for pack 1: the later one, 5, is kept. The bare row has id 2 and so gets no score.
  const recommendations = [
    { packId: 1, score: 3 },
    { packId: 1, score: 5 },
  ];
  const odd = { contentType: 'surprise', itemQuantity: 4 } as unknown as ArticleRecord['packContentInfo'];
  const categoryList = [{ categoryId: 7, orderInCategory: 2 }, { categoryId: 8 }];
  // The second row has id 1, two categories of which the first counts, a content type that isn't
  // known, and an end one second ago, so it is expired already.
  const [bare, full] = factory.createStoreArticles(
    [
      row({ id: 2 }),
      row({
        categoryList,
        packContentInfo: odd,
        end: Math.floor(Date.now() / 1000) - 1,
        currencies: [{ name: GameCurrency.POINTS, funds: 9 }],
      }),
    ],
    false,
    recommendations,
    'tag',
  ) as QVStoreItemPackEntity[];
  expect(bare).toMatchObject({
    categoryId: 0,
    order: 0,
    userAvailableQuantity: -1,
    dealType: 'regular',
    tradable: true,
    recommendationScore: undefined,
    trackingTag: 'tag',
  });
  // Without an `end` the value is 0, which means no end and not one long past; a currency without
  // a price costs 0.
  expect([bare!.isArticleExpired(), bare!.hasOdds(), bare!.getPrice(GameCurrency.COINS)]).toEqual([false, false, 0]);
  expect(full).toMatchObject({ categoryId: 7, contentType: 'unknown', itemQuantity: 4, recommendationScore: 5 });
  expect([full!.isArticleExpired(), full!.getPrice(GameCurrency.POINTS)]).toEqual([true, 9]);
});

test('a faulty row costs only itself', () => {
  // Reading `value` of the missing display group throws, and the row is dropped while the one
  // after it is still made.
  const faulty = { ...row(), displayGroup: undefined } as unknown as ArticleRecord;
  expect(factory.createStoreArticles([faulty, row({ id: 2 })], true).map(({ id }) => id)).toEqual([2]);
});

test.each([
  [{ productId: 'own' }, 'own', ''],
  [{ productId: 'own', extPrice: { originalPrice: { productId: 'usual', groupName: 'a' } } }, 'usual', 'a'],
  [
    { extPrice: { originalPrice: { productId: 'usual' }, finalPrice: { productId: 'sale', groupName: 'b' } } },
    'sale',
    'b',
  ],
])('the mobile store knows the points of %o as "%s"', (changes, productId, mtxGroupName) => {
  const points = factory.createStorePointsPack(row({ points: 500, ...changes }));
  expect(points).toMatchObject({ productId, mtxGroupName, isBestValue: true, isMostPopular: true });
});

test('odds tell of what kind of item they are, in their order', () => {
  const odds = (order: number, category: Partial<PackOddsRecord['packOddsCategory']>, packId = 1): PackOddsRecord => ({
    packId,
    oddsFormatted: '5%',
    startTimeSec: 60,
    packOddsCategory: { description: '', order, ...category },
  });
  // The rows come in the order 3, 2, 1, 0 and leave as 0, 1, 2, 3. Quality 0 falls back to 3,
  // rarity 21 gives 4 in spite of quality 2, and the row of pack 9 counts as a player pick though
  // its rule says managers.
  const pack = factory.createStoreItemPack(
    row({
      packOdds: [
        odds(3, { packOddsRules: [{ ruleType: 'managers' }] }, 9),
        odds(2, { packOddsRules: [{ ruleType: 'managers' }] }),
        odds(1, { rarityAssetId: 21, qualityId: 2 }),
        odds(0, { qualityId: 0 }),
      ],
    }),
  );
  expect(
    pack.odds.map((one) => [one.qualityId, one.isPlayer(1), one.isClub(1), one.isPlayerPicks(1), one.startTime]),
  ).toEqual([
    [3, true, false, false, 60_000],
    [4, true, false, false, 60_000],
    [3, false, true, false, 60_000],
    [3, false, false, true, 60_000],
  ]);
});

test('the user’s own packs come first, also two of a kind; of the others the later of one id stays', () => {
  const repository = new QVStoreRepository();
  // Both owned packs have id 1 and both stay, while the second row with id 9, the one with
  // quantity 1, replaces the first.
  const rows = [row({ id: 9 }), row({ id: 3 }), row({ id: 9, quantity: 1 }), row(ownPack), row(ownPack)];
  repository.setArticles(factory.createStoreArticles(rows, true));
  expect(repository.values().map(({ id, quantity }) => [id, quantity])).toEqual([
    [1, 0],
    [1, 0],
    [3, 0],
    [9, 1],
  ]);
  expect(repository.getArticle('9')?.quantity).toBe(1);
});
