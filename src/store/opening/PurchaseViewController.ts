import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { QVItemUtils } from '../../cards/search/lists/QVItemUtils.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { QOREventType, QORMilestoneEventId } from '../../core/telemetry/telemetryEnums.ts';
import {
  confirm,
  handleCritical,
  hasGoneThrough,
  tell,
  waitUnderShield,
  type Outcome,
} from '../../ui/popups/messages.ts';
import { RevenueAnalytics } from '../../itemdetails/actions/RevenueAnalytics.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { stillHolds } from '../../items/piles/stillHolds.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { controllers, services, utils } from '../../registries.ts';
import { ModalStyle, type KXViewController } from '../../ui/base/KXViewController.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVStorePackRevealModalListViewController } from '../articles/popups/QVStorePackRevealModalListViewController.ts';
import { QVStoreRevealModalListView } from '../articles/popups/QVStoreRevealModalListView.ts';
import { QVStoreArticlePackGraphicView } from '../articles/QVStoreArticlePackGraphicView.ts';
import { QVStoreBundleDetailsView } from '../articles/QVStoreBundleDetailsView.ts';
import { QVStorePackDetailsView } from '../articles/QVStorePackDetailsView.ts';
import type { PackSelection } from '../articles/QVStoreView.ts';
import { QVStoreBundleEntity } from '../data/QVStoreBundleEntity.ts';
import { QVStoreItemPackEntity } from '../data/QVStoreItemPackEntity.ts';
import type { QVStorePurchasableArticleEntity } from '../data/QVStorePurchasableArticleEntity.ts';
import { QVStoreXrayItemPackEntity } from '../data/QVStoreXrayItemPackEntity.ts';
import { passSpendingLimit } from '../points/passSpendingLimit.ts';
import { showNotice } from './notices.ts';
import { openUnassignedItems } from './openUnassignedItems.ts';
import { COLLECT_PICKS_FIRST, openPlayerPicks } from './playerPicks.ts';
import { openingRefusals, purchaseRefusals } from './refusals.ts';
import { QVPackAnimationViewController } from './scene/QVPackAnimationViewController.ts';
import { StoreCatalogueViewController } from './StoreCatalogueViewController.ts';

/** What can be paid with in the store. */
type Currency = typeof GameCurrency.COINS | typeof GameCurrency.POINTS;

/** An article that changes hands. */
interface Deal {
  readonly article: QVStorePurchasableArticleEntity;
  readonly currency: Currency;
  /** Whether the user has it already, and opens it. */
  readonly isOwned: boolean;
  /** Whether the user has seen its items before, so that there is nothing to reveal. */
  readonly isSeen: boolean;
  /** When the preview was made that the user has seen; 0 for none. */
  readonly seenPreview: number;
}

type SeenSelection = PackSelection & { readonly previewTime?: number };

const { COINS, POINTS } = GameCurrency;

/** Opening an owned pack costs nothing. */
function getCurrency(event: string): Currency {
  const pointsEvents: readonly string[] = [
    QVStorePackDetailsView.Event.BUY_POINTS,
    QVStoreBundleDetailsView.Event.BUY_POINTS,
    QVStoreRevealModalListView.Event.POINTS_PURCHASE,
  ];
  return pointsEvents.includes(event) ? POINTS : COINS;
}

function isPlayerPick(article: QVStorePurchasableArticleEntity): boolean {
  return article instanceof QVStoreItemPackEntity && article.isPlayerPickPack;
}

function createPicture(article: QVStorePurchasableArticleEntity): KXView {
  const picture = new QVStoreArticlePackGraphicView();
  picture.init();
  const item = article instanceof QVStoreBundleEntity && article.isSingle ? article.getPreviewItem() : undefined;
  if (item) picture.renderSingle(item);
  else if (article instanceof QVStoreBundleEntity) picture.renderBundle(article.pictureId);
  else picture.getPackGraphic().setPackBackground(article.assetId);
  return picture;
}

function askForPurchase({ article, currency }: Deal): Promise<boolean> {
  const { BUY_BUNDLE, BUY_ITEM, BUY_PACK } = utils.PopupManager.Confirmations;
  const isBundle = article instanceof QVStoreBundleEntity;
  return confirm(isBundle ? (article.isSingle ? BUY_ITEM : BUY_BUNDLE) : BUY_PACK, {
    createPicture: () => createPicture(article),
    name: services.Localization.localize(article.packName),
    amount: article.getPrice(currency),
    currency,
  });
}

/** When the preview was made that the article has now; 0 for none. */
function getPreviewTime(article: QVStorePurchasableArticleEntity): number {
  return article instanceof QVStoreXrayItemPackEntity ? article.previewCreateTime : 0;
}

/** What a pack has brought whose answer got lost. There was nothing in that place before, or it couldn't have been opened. */
async function findContents(article: QVStorePurchasableArticleEntity): Promise<readonly QVItemEntity[] | undefined> {
  const { success, response } = isPlayerPick(article)
    ? await resultOf(services.Item.requestPendingPlayerPickItemSelection())
    : await resultOf(services.Item.requestUnassignedItems());
  return success ? response?.items : undefined;
}

/** The collector learns which recommendation the user has followed as far as to the question. */
function reportRecommendation(pack: QVStoreItemPackEntity): void {
  const { id, subArticleId, isSegmented, trackingTag = '' } = pack;
  const currencies = pack.prices
    .values()
    .map(({ type, amount }) => ({ name: type, funds: amount, finalFunds: amount }));
  services.QOR.sendData(QOREventType.MESSAGE, {
    track: { data: { item_type: 'store_reco', item_id: `${id}-${subArticleId}` }, trackingtag: trackingTag },
    context: { id, subArticleId, isSegmented, currencies },
    type: 'in_game',
  });
}

/** The best player or, where there is none, what is worth most. */
function findBest(items: readonly QVItemEntity[]): QVItemEntity | undefined {
  const order = new QVItemUtils();
  const [player] = items.filter((item) => item.isPlayer()).toSorted((one, other) => order.sortByType(one, other));
  return player ?? items.toSorted((one, other) => other.discardValue - one.discardValue)[0];
}

/** Buys what the store's lists offer, opens the packs that the user owns, and shows what was in them. */
export abstract class PurchaseViewController extends StoreCatalogueViewController {
  /** Something is being bought or opened; nothing else can be meanwhile. */
  protected isOpeningPack = false;

  /** Handles each button that buys an article or opens a pack. */
  eOpenPack(sender: object, event: string, { articleId, tradable, previewTime }: SeenSelection): void {
    if (this.isOpeningPack) return;
    const isOwned = event === QVStorePackDetailsView.Event.OPEN;
    const article = this.viewmodel?.getPackById(articleId, isOwned, tradable);
    if (!article) return;
    this.getView().setInteractionState(false);
    this.isOpeningPack = true;
    const isSeen = sender instanceof QVStorePackRevealModalListViewController;
    const seenPreview = previewTime ?? getPreviewTime(article);
    void this.obtain({ article, currency: getCurrency(event), isOwned, isSeen, seenPreview });
  }

  /** What was presented goes with its presentation. Chosen players lie among the new items. */
  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    controller.dealloc();
    if (controller instanceof controllers.QVPlayerPicksViewController) void openUnassignedItems(this);
  }

  /** Plays the scene in which the item comes out of a pack. `next` brings what lies behind it. */
  protected _reveal(item: QVItemEntity, packTier: number, next: () => unknown): void {
    const scene = new QVPackAnimationViewController();
    scene.initWithPackData(item, packTier);
    scene.setAnimationCallback(async () => {
      await next();
      this.dismissViewController(true);
    });
    scene.modalDisroroDezov = ModalStyle.FULLSCREEN;
    this.presentViewController(scene, true);
  }

  private async obtain(deal: Deal): Promise<void> {
    if (await stillHolds(ItemPile.PURCHASED, 1)) {
      this.isOpeningPack = false;
      await this._sendToUnassignedItems();
    } else if (isPlayerPick(deal.article) && services.User.getUser()?.hasPlayerPicksPending) {
      this.isOpeningPack = false;
      await this.sendToPlayerPicks();
    } else {
      await this.carryOut(deal);
    }
  }

  private async carryOut(deal: Deal): Promise<void> {
    const { article, currency, isOwned } = deal;
    const isWanted = isOwned || ((await this.checkPurchase(deal)) && (await this.holdsPreview(deal)));
    const answer = isWanted && (await waitUnderShield(isOwned ? article.open() : article.purchase(currency)));
    this.isOpeningPack = false;
    if (!this.getNavigationController()) return; // the screen is gone
    if (!answer) {
      this.getView().setInteractionState(true);
      return;
    }
    services.User.requestCurrencies();
    if (answer.success && answer.response) {
      if (isOwned) services.User.getUser()?.decrementNumUnopenedPacks();
      this.receive(deal, answer.response.items);
    } else {
      await this.lookInto(deal, answer);
    }
  }

  /** An answer that got lost may have been a good one. */
  private async lookInto(deal: Deal, answer: Outcome & { readonly success: boolean }): Promise<void> {
    let items: readonly QVItemEntity[] | undefined;
    const isDone = await hasGoneThrough(answer, async () => {
      items = await findContents(deal.article);
      return items && items.length > 0;
    });
    if (!this.getNavigationController()) return;
    if (isDone && items) this.receive(deal, items);
    else if (isDone === undefined) this.getView().setInteractionState(true);
    else this.refuse(deal, answer);
  }

  /** Nothing is sold or opened while items wait for a place. */
  protected async _sendToUnassignedItems(): Promise<void> {
    if (await confirm(utils.PopupManager.Confirmations.UNASSIGNED_ENTITLEMENT)) await openUnassignedItems(this);
    else this.getView().setInteractionState(true);
  }

  private async sendToPlayerPicks(): Promise<void> {
    if (await confirm(COLLECT_PICKS_FIRST)) await openPlayerPicks(this);
    else this.getView().setInteractionState(true);
  }

  /** Whether the user's own limit and the user allow it. */
  private async checkPurchase(deal: Deal): Promise<boolean> {
    const stack = this.getNavigationController();
    const { PACKS_OPENED } = PlayerHealthStatId;
    if (!stack || !(await passSpendingLimit(PACKS_OPENED, stack, QORMilestoneEventId.PACK_LIMIT))) return false;
    if (deal.article instanceof QVStoreItemPackEntity) reportRecommendation(deal.article);
    return askForPurchase(deal);
  }

  /** A preview runs out, and the pack may have been bought on a console: then it would bring other items than those seen. */
  private async holdsPreview({ article, seenPreview }: Deal): Promise<boolean> {
    if (seenPreview === 0) return true;
    const isThere = getPreviewTime(article) === seenPreview;
    if (isThere && article instanceof QVStoreXrayItemPackEntity && !article.isPreviewExpired()) {
      const answer = await waitUnderShield(article.previewPack());
      if (answer.success && !article.wasRefreshed && getPreviewTime(article) === seenPreview) return true;
      if (!answer.success && answer.status === HttpStatusCode.UNKNOWN) {
        tell(UINotificationType.NEGATIVE, 'notification.store.failedRequest');
        return false;
      }
    }
    showNotice('voq.p.c.changed.title', 'voq.p.x.p.c.changed');
    this._reload();
    return false;
  }

  /** The back end has put the items among the unassigned ones, so that nothing depends on what is shown here. */
  private receive({ article, currency, isSeen }: Deal, items: readonly QVItemEntity[]): void {
    const user = services.User.getUser();
    const { Event, Key } = RevenueAnalytics;
    services.revenueSDK?.logEvent(Event.STORE_PACK_PURCHASED, {
      [Key.CURRENCY]: currency,
      [Key.TYPE]: article.dealType ?? 'unknown',
      [Key.ID]: String(article.id),
    });
    const best = isSeen ? undefined : findBest(items);
    if (isPlayerPick(article)) {
      if (user) user.hasPlayerPicksPending = true;
      void openPlayerPicks(this, true);
    } else if (best) {
      services.Item.requestUnassignedItems(); // they are here by the time that the scene ends
      this._reveal(best, article.assetId, () => openUnassignedItems(this));
    } else {
      void openUnassignedItems(this);
    }
  }

  private refuse({ currency, isOwned }: Deal, answer: Outcome): void {
    this.getView().setInteractionState(true);
    const code = answer.error?.code ?? answer.status;
    const notice = (isOwned ? openingRefusals : purchaseRefusals)[code];
    if (notice) {
      showNotice(...notice);
    } else if (code === BrixErrorCode.ITEM_EXISTS) {
      void this._sendToUnassignedItems();
    } else if (code === BrixErrorCode.SERVICE_IS_DISABLED) {
      this.disableCurrency(currency);
    } else if (handleCritical(answer)) {
      return;
    } else {
      this._leaveAfter(answer);
    }
    this._reload();
  }

  private disableCurrency(currency: Currency): void {
    const { MTX, Store, User } = services;
    if (currency === COINS) Store.setCoinsEnabled(false);
    else if (User.getPersona()?.isPC) MTX.setMTXEnabled(false);
    else Store.setPointsEnabled(false);
    const canPay = Store.isCoinsEnabled() || Store.hasPointsSpendingAccess();
    if (!canPay || !Store.isStoreEnabled()) this._leave();
  }
}
