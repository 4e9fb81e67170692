import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { services } from '../../registries.ts';
import { QVStoreBundleEntity } from '../data/QVStoreBundleEntity.ts';
import { QVStoreItemPackEntity } from '../data/QVStoreItemPackEntity.ts';
import type { QVStorePurchasableArticleEntity } from '../data/QVStorePurchasableArticleEntity.ts';
import { QVStoreXrayItemPackEntity } from '../data/QVStoreXrayItemPackEntity.ts';
import type { QVStoreArticleDetailsView } from './QVStoreArticleDetailsView.ts';
import { QVStoreBundleDetailsView } from './QVStoreBundleDetailsView.ts';
import { QVStorePackDetailsView } from './QVStorePackDetailsView.ts';
import { QVStoreXrayPackDetailsView } from './QVStoreXrayPackDetailsView.ts';

type Article = QVStorePurchasableArticleEntity;

/** What decides about the buttons beside the articles. */
export interface StoreTerms {
  readonly balances: readonly QVCurrencyVO[];
  /** Which currencies can be spent at all. */
  readonly allowed: { readonly coins: boolean; readonly points: boolean };
  /** Whether the odds of packs can be looked up. */
  readonly hasOdds: boolean;
  /** Whether the user may not pay for chance with points. */
  readonly isLootboxRestricted: boolean;
}

/** Makes the view of an article, as it stands for the user. */
export function createArticleView(article: Article, terms: StoreTerms): QVStoreArticleDetailsView | undefined {
  if (article instanceof QVStoreXrayItemPackEntity) return createXrayPack(article, terms);
  if (article instanceof QVStoreItemPackEntity) return createPack(article, terms);
  return article instanceof QVStoreBundleEntity ? createBundle(article, terms) : undefined;
}

/** Shows the best of a pack's items if the user has seen them, else the pack itself. */
export function showPack(view: QVStoreXrayPackDetailsView, pack: QVStoreXrayItemPackEntity): void {
  view.renderDefault(pack.assetId);
  if (pack.isPreviewed()) view.renderPreviewed(pack.getPreviewItem(), pack.previewExpireTime, pack.end);
  view.toggleReplacementWarning(pack.wasRefreshed);
}

function canPayWithPoints(pack: QVStoreItemPackEntity, { allowed, isLootboxRestricted }: StoreTerms): boolean {
  return allowed.points && !(isLootboxRestricted && pack.isRandomizedLootBox);
}

/** It is bought from among its items, which have to be seen first. */
function createXrayPack(pack: QVStoreXrayItemPackEntity, terms: StoreTerms): QVStoreArticleDetailsView {
  const view = setUpPack(new QVStoreXrayPackDetailsView(), pack, terms.hasOdds);
  if (terms.allowed.coins) view.setCoinsAmount(pack.getPrice(GameCurrency.COINS));
  if (canPayWithPoints(pack, terms)) view.setPointsAmount(pack.getPrice(GameCurrency.POINTS));
  showPack(view, pack);
  return view;
}

function createPack(pack: QVStoreItemPackEntity, terms: StoreTerms): QVStoreArticleDetailsView {
  const { isMyPack } = pack;
  const { allowed, hasOdds } = terms;
  const view = setUpPack(new QVStorePackDetailsView(), pack, hasOdds && !isMyPack);
  view.setMyPack(isMyPack);
  const points = canPayWithPoints(pack, terms);
  if (!isMyPack) offerPurchase(view, pack, { ...terms, allowed: { ...allowed, points } });
  return view;
}

function createBundle(bundle: QVStoreBundleEntity, terms: StoreTerms): QVStoreArticleDetailsView {
  const view = setUp(new QVStoreBundleDetailsView(), bundle);
  const item = bundle.getPreviewItem();
  if (bundle.isSingle && item) view.renderDirectPurchase(item);
  else view.renderBundle(bundle.pictureId);
  offerPurchase(view, bundle, terms);
  if (!bundle.isSingle) {
    view.setupRevealButton();
    view.setupStoryButton();
  }
  return view;
}

function setUpPack<View extends QVStorePackDetailsView>(
  view: View,
  pack: QVStoreItemPackEntity,
  hasOdds: boolean,
): View {
  setUp(view, pack);
  view.setRecommended(pack.isSegmented === true);
  view.renderDefault(pack.assetId);
  view.setItemCounts(pack.itemQuantity, pack.playerQuantity, pack.contentType);
  if (hasOdds) view.setupOddsButton();
  return view;
}

/** What the user owns is neither limited nor on sale. */
function setUp<View extends QVStoreArticleDetailsView>(view: View, article: Article): View {
  const { Localization } = services;
  view.init();
  view.setArticleId(article.id);
  view.setName(Localization.localize(article.packName));
  view.setDescription(Localization.localize(article.packDesc));
  view.setTradableStyle(article.tradable);
  if (article instanceof QVStoreItemPackEntity && article.isMyPack) return view;
  if (article.userAvailableQuantity > 0) view.setPackQuantity(article.quantity);
  if (article.globalAvailableQuantity > 0) view.setGlobalPackQuantity(article.globalAvailableQuantity);
  view.setTimeRemaining(article.end);
  return view;
}

/** A button for each currency that the article is sold for and the user may spend; who can afford it can tap it. */
function offerPurchase(view: QVStoreArticleDetailsView, article: Article, { allowed, balances }: StoreTerms): void {
  const { COINS, POINTS } = GameCurrency;
  const [coins, points] = [article.getPrice(COINS), article.getPrice(POINTS)];
  if (allowed.coins && coins > 0) view.setupBuyCoinsButton(coins);
  if (allowed.points && points > 0) view.setupBuyPointsButton(points);
  for (const { type, amount } of balances) {
    if (type === COINS) view.enableBuyCoinButton(amount >= coins);
    if (type === POINTS) view.enableBuyPointsButton(amount >= points);
  }
}
