/*
 * Carries out what the user chooses for an item he or she owns: moving, selling, recovering,
 * marking it, using it in the stadium, or taking evolutions back. A handler asks first where a
 * choice needs it, then awaits a request, mostly through the item action controller. On success it
 * either takes the item out of the list or redraws the panel or view. A declined question ends the
 * handler without a request. Results come as objects with a success flag, so failures are handled
 * by branches, not by catching.
 */
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { ItemStackView } from '../../cards/ItemStackView.ts';
import { isPhone } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UIItemActionEvent, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { MessageType } from '../../core/messages/MessageType.ts';
import { QVStadiumMessageProducer } from '../../hub/stadium/QVStadiumMessageProducer.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../items/records/QVNullItemEntity.ts';
import { controllers, services, utils } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { confirm, showFailure, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { QVDefaultActionPanelView } from '../panels/QVDefaultActionPanelView.ts';
import { confirmQuickSale } from '../popups/confirmQuickSale.ts';
import { confirmSwap } from '../popups/confirmSwap.ts';
import { QVQuickSellPopupViewController } from '../popups/QVQuickSellPopupViewController.ts';
import { ItemRedeemFlows } from './ItemRedeemFlows.ts';

type Destination = typeof ItemPile.TRANSFER | typeof ItemPile.CLUB | typeof ItemPile.STORAGE;

const { NEGATIVE, POSITIVE } = UINotificationType;

/**
 * Whatever is neither the transfer nor the storage event goes to the club, so a new destination
 * needs a branch of its own here.
 */
function getDestination(event: string): Destination {
  if (event === UIItemActionEvent.SEND_TO_TRANSFERS) return ItemPile.TRANSFER;
  return event === UIItemActionEvent.SEND_TO_STORAGE ? ItemPile.STORAGE : ItemPile.CLUB;
}

/** Lets the user choose how many of a stack to sell; nothing when he or she changes his or her mind. */
function askForCount(item: QVItemEntity): Promise<number | undefined> {
  const popup = new QVQuickSellPopupViewController(item.stackCount, item.untradeableCount, item.discardValue);
  popup.setPicture(new ItemStackView([item]));
  // A promise settles once, so if the popup also reports its exit after a confirmation, the chosen
  // count stands.
  const count = new Promise<number | undefined>((resolve) => {
    popup.onConfirm.observe(popup, (_, chosen) => resolve(chosen));
    popup.onExit.observe(popup, () => resolve(undefined));
  });
  gPopupClickShield.setActivePopup(popup);
  return count;
}

/** What the user does with items of his or her own. */
export abstract class ItemClubFlows extends ItemRedeemFlows {
  /** An evolved player who can't be traded can be once the evolutions are taken back. */
  protected async onMove(item: QVItemEntity, event: string): Promise<void> {
    const pile = getDestination(event);
    // Evolutions are taken back only for a player bound for the transfer list who can't be traded
    // as he is. Otherwise the move is direct, except that a duplicate going to the club needs the
    // user's yes to a swap; a no leaves everything as it was.
    if (pile === ItemPile.TRANSFER && !item.tradable && item.canRemoveEvolution()) await this.sellWithoutUpgrades(item);
    else if (pile !== ItemPile.CLUB || !item.isDuplicate() || (await confirmSwap(item.pile === ItemPile.INBOX))) {
      await this.moveItemToPile(item, pile);
    }
  }

  protected async moveItemToPile(item: QVItemEntity, pile: Destination): Promise<void> {
    const { success, data } = await resultOf(this.itemActionController.move(item, pile));
    // A move that fails leaves the item in the list.
    if (success && data) this.handleItemMove(data);
  }

  protected async onDiscard(item: QVItemEntity): Promise<void> {
    const isStack = item.isConsumable() && item.isStack();
    const count = isStack ? await askForCount(item) : 1;
    // An undefined count means that the popup was left, and nothing is sold. For a stack the
    // choice of a count is already the consent, so the separate question comes only for other
    // items.
    if (count === undefined || !(isStack || (await confirmQuickSale(item)))) return;
    const { success, data } = await resultOf(this.itemActionController.discard(item, count));
    if (success && data) this.handleRemove(data.itemIds);
    else this.refreshPanel(); // it may have come into the squad meanwhile
  }

  protected async onCombineLoans(item: QVItemEntity): Promise<void> {
    const { success, data } = await resultOf(this.itemActionController.combineLoans(item));
    // A success that names no items changes nothing in the list.
    if (success && data?.itemIds.length) this.handleRemove(data.itemIds);
  }

  protected async onClearSold(item: QVItemEntity): Promise<void> {
    const result = await resultOf(services.Item.clearSoldItems(item));
    // The failure is shown only if nobody has explained it to the user yet, so that no second text
    // appears.
    if (result.success && result.data) this.handleRemove(result.data.itemIds);
    else if (!result.isExplained) showFailure(result);
  }

  /** The item leaves the list by the notification of it. */
  protected async onRecover(item: QVItemEntity): Promise<void> {
    if (!item.isRecoverable()) return;
    // Keeps hold of the panel that is locked here, because the field may point to another one by
    // the time the request is back.
    const { panel } = this;
    panel?.setInteractionState(false);
    const { discardDate, continuationId } = item;
    const restoration = services.Item.restoreDiscardedItem(item.id, discardDate, continuationId);
    const { success, isExplained, error } = await resultOf(restoration);
    const { name } = item.getStaticData();
    if (success) tell(POSITIVE, 'notification.undoDiscard.success', [name]);
    else if (error?.code === BrixErrorCode.DESTINATION_FULL) await this.offerNewItems();
    else if (error?.code === BrixErrorCode.NOT_ENOUGH_CREDIT) tell(NEGATIVE, 'popup.error.auctionInsufficientCoins');
    else if (!isExplained) tell(NEGATIVE, 'notification.undoDiscard.fail', [name]);
    // If the panel was replaced meanwhile, the locked one is no longer on display, and the new one
    // was never locked.
    if (panel !== this.panel) return;
    panel?.setInteractionState(true);
    this.refreshPanel();
  }

  protected async onActivate(item: QVItemEntity): Promise<void> {
    if (this.stadiumViewModel?.assignItemToSlot(item)) this.settleSlot(item);
  }

  protected async onDeactivate(item: QVItemEntity): Promise<void> {
    // An empty slot is expressed by a null item, not by undefined. Without a stadium view model
    // the assignment doesn't happen either, and the same failure is told.
    if (!this.stadiumViewModel?.assignItemToSlot(new QVNullItemEntity())) {
      tell(NEGATIVE, 'notification.club.unassignFailed');
      return;
    }
    // Passes the item that was taken out, since its subtype still tells which kind of slot has
    // changed; the null item now in the slot is not used for that.
    this.settleSlot(item);
    tell(POSITIVE, 'notification.club.unassignSuccess');
  }

  /** A player without any evolution left is among the new items. */
  protected async onRemoveEvoUpgrade(item: QVItemEntity): Promise<void> {
    const isInProgress = item.isEvolutionInProgress();
    // Three outcomes follow: on failure only the panel is drawn again, with the last evolution
    // gone the player leaves the list, and otherwise the view is rendered with the evolutions that
    // remain.
    const { success, response } = await resultOf(this.itemActionController.removeEvolutionUpgrade(item, isInProgress));
    if (!success || !response) this.refreshPanel(); // a console may have gone on with the evolutions
    else if (response.lastEvoRemoved) this.handleRemove([item.id]);
    else this.renderView();
  }

  protected async onFavourite(item: QVItemEntity): Promise<void> {
    const { success } = await resultOf(this.itemActionController.toggleFavorite(item));
    // The label of the button depends on the new state, so the panel is drawn again.
    if (success) this.refreshPanel();
  }

  /** For when nothing more fits among the new items. */
  protected async offerNewItems(): Promise<void> {
    if (await confirm(utils.PopupManager.Confirmations.NEW_ITEMS_FULL)) await this.goToUnassigned();
  }

  protected async goToUnassigned(): Promise<void> {
    const { success, response } = await waitUnderShield(services.Item.requestUnassignedItems());
    const { QVUnassignedItemsViewController, QVUnassignedItemsSplitViewController } = controllers;
    const screen = isPhone() ? new QVUnassignedItemsViewController() : new QVUnassignedItemsSplitViewController();
    // If the request fails, the screen still opens, with an empty list.
    screen.initWithItems((success && response?.items) || []);
    services.Item.clearTransferMarketCache();
    this.getRootNavigationController()?.pushViewController(screen, true);
  }

  private async sellWithoutUpgrades(item: QVItemEntity): Promise<void> {
    // The evolutions have to go first, because the player can't be traded with them. If this step
    // fails, nothing has changed and no move is tried.
    const { success, response } = await resultOf(this.itemActionController.removeAllEvolutionUpgrades(item));
    if (!success || !response) return;
    // Moves the item from the answer, which reflects the removal, not the one passed in. The
    // result of the move is not looked at, since the player has left this list either way.
    await waitUnderShield(this.itemActionController.move(response.item, ItemPile.TRANSFER));
    this.handleRemove([item.id]); // where the move was refused, the player is among the new items
  }

  /** Shows what the slot of such an item holds now, and has it saved. */
  private settleSlot(item: QVItemEntity): void {
    this.refreshView();
    this.refreshPanel();
    // Only the default panel has a quick list to remove, hence the check; it looks at the panel as
    // it is after the refresh.
    if (this.panel instanceof QVDefaultActionPanelView) this.panel.removeQuickList();
    const producer = new QVStadiumMessageProducer();
    // The message carries the subtype as text, for example "7" for a subtype of 7.
    producer.publishMessage(producer.createMessage(MessageType.STADIUM, { message: String(item.subtype) }));
  }
}
