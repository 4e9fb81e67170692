/*
 * Runs the dialog that shows the items of a pack and reports how the user left it. On load it
 * fills the view with items, balances and prices, and it passes an exit or a choice of currency on
 * to onExit; the purchase itself is not made here. A duplicate check goes to the store's view
 * model, after which the items are shown again with their marks. The pack is the shared state, and
 * its items and duplicate ids are read anew each time they are shown.
 */
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { QVItemListViewModel } from '../../../cards/search/lists/QVItemListViewModel.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { UIDialogOptions, UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { QOREventType } from '../../../core/telemetry/telemetryEnums.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { services } from '../../../registries.ts';
import { BasePopupViewController, isEscape } from '../../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../../ui/popups/KXKeyboardEventController.ts';
import type { QVStoreViewModel } from '../../data/QVStoreViewModel.ts';
import type { QVStoreXrayItemPackEntity } from '../../data/QVStoreXrayItemPackEntity.ts';
import { QVStoreRevealModalListView, type Prices } from './QVStoreRevealModalListView.ts';

const { COIN_PURCHASE, DUPLICATE_CHECK, EXIT, POINTS_PURCHASE } = QVStoreRevealModalListView.Event;

/**
 * Date counts in milliseconds, so 60 seconds go in as 60,000. The result is in UTC, and
 * toISOString throws if the number makes no valid date.
 */
function toTime(seconds: number): string {
  return new Date(seconds * MS_PER_SECOND).toISOString();
}

/** Shows what is in a pack before it is bought. Its result says how the user wants to buy it, if at all. */
export class QVStorePackRevealModalListViewController extends BasePopupViewController<
  QVStoreRevealModalListView,
  string | UIDialogOptions
> {
  /** `isCachePreview` says whether the user has seen these items before. */
  constructor(
    private readonly isCachePreview: boolean,
    private readonly pack: QVStoreXrayItemPackEntity,
    private readonly storeVM: QVStoreViewModel,
  ) {
    super();
  }

  protected override _getViewInstanceFromData(): QVStoreRevealModalListView {
    return new QVStoreRevealModalListView();
  }

  protected override _getTelemetryId(): string {
    return 'Store Pack Reveal';
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { pack } = this;
    const { Localization, Store, User } = services;
    const view = this.getView();
    view.setHeader(Localization.localize('store.x.pp'));
    // Each of these gives its own name as the result, by which the opener can tell a purchase from
    // a plain exit. The duplicate check is wired apart from them because it leaves the dialog
    // open.
    for (const event of [EXIT, COIN_PURCHASE, POINTS_PURCHASE]) {
      view.addTarget(this, () => this.onExit.notify(event), event);
    }
    view.addTarget(this, this.eDuplicateCheck, DUPLICATE_CHECK);
    const canCheck = Store.isStoreDuplicateChecksEnabled();
    this.showItems();
    // The check is offered only while it is enabled and the pack has not been checked yet. Without
    // a user the list of balances is empty, and the view shows no amounts in the wallet.
    view.setupFooter(canCheck && !pack.isDuplicateChecked, User.getUser()?.getCurrencies() ?? [], this.getPrices());
    if (canCheck) view.toggleDuplicateWarning(pack.duplicateIds.length);
    view.toggleReplacementWarning(pack.wasRefreshed);
    // Comes after setupFooter, since rendering an empty list removes the footer's buttons. The
    // other way round, a pack without items would keep its purchase buttons.
    view.render();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    if (this.isCachePreview) this.reportPreview();
  }

  /**
   * Enter ends the dialog with OK just as Escape does, not with one of the purchase events.
   */
  override handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event) || event.key === KeyboardKey.ENTER) this.onExit.notify(UIDialogOptions.OK);
  }

  /**
   * Runs on load and again after a duplicate check; the view puts the new rows in place of the
   * old, so nothing is shown twice.
   */
  private showItems(): void {
    const list = new QVItemListViewModel();
    list.addArray(this.pack.itemCollection);
    this.getView().addItems(list.getItemList(), this.pack.duplicateIds);
    list.dealloc();
  }

  /**
   * A price of 0 means that the currency is not offered, as the view makes no button for it. Say
   * that a randomized pack costs 5,000 coins or 100 points and both currencies are enabled: a
   * restricted user gets 5,000 and 0, others get 5,000 and 100.
   */
  private getPrices(): Prices {
    const { pack } = this;
    const { Store, User } = services;
    const { COINS, POINTS } = GameCurrency;
    const isRestricted = User.getUser()?.isLootboxRestricted && pack.isRandomizedLootBox;
    return {
      [COINS]: Store.isCoinsEnabled() ? pack.getPrice(COINS) : 0,
      [POINTS]: Store.hasPointsSpendingAccess() && !isRestricted ? pack.getPrice(POINTS) : 0,
    };
  }

  /** The button has done its work, whatever the answer. */
  private async eDuplicateCheck(view: QVStoreRevealModalListView): Promise<void> {
    // Comes before the request, so that the button is off while the answer is awaited.
    view.disableDuplicateButton();
    const { success, response, error, status } = await resultOf(
      this.storeVM.requestArticlePreviewDuplicates(this.pack),
    );
    // The user may have left the dialog during the wait; then the view stays untouched and no
    // message appears.
    if (!this.isViewDisplayed()) return;
    if (success && response) {
      this.showItems();
      view.toggleDuplicateWarning(response.duplicateIds.length);
      view.render();
      // A count of 0 hides the duplicate display in the footer, so a message has to tell the user
      // that the check found nothing.
      if (response.duplicateIds.length === 0) tell(UINotificationType.NEUTRAL, 'store.x.p.noDuplicates');
    } else if ((error?.code ?? status) === BrixErrorCode.SERVICE_IS_DISABLED) {
      // Kept in the store service, which viewDidLoad asks, so that dialogs opened later don't
      // offer the check. Other failures leave it enabled.
      services.Store.setStoreDuplicateChecksEnabled(false);
      tell(UINotificationType.NEGATIVE, 'notification.store.duplicateCheckServiceDisabled');
    } else {
      tell(UINotificationType.NEGATIVE, 'notification.store.duplicateCheckFail');
    }
  }

  private reportPreview(): void {
    const { id, itemCollection, packName, previewCreateTime, previewExpireTime } = this.pack;
    // Called once with true and once with false, which splits the items into two lists without
    // overlap. The strict comparison relies on isConsumable returning a real boolean.
    const describe = (isConsumable: boolean): object[] =>
      itemCollection
        .filter((item) => item.isConsumable() === isConsumable)
        .map(({ definitionId, stackCount }) => ({ id: definitionId, quantity: stackCount }));
    services.QOR.sendData(QOREventType.STORE_ARTICLE_PREVIEW, {
      item_attr: {
        items: { consumable: describe(true), durable: describe(false) },
        preview_generated: toTime(previewCreateTime),
        refresh_time: toTime(previewExpireTime),
      },
      item_id: String(id),
      item_name: services.Localization.localize(packName),
      item_type: 'Pack',
      source: 'QV',
      type: 'view',
    });
  }
}
