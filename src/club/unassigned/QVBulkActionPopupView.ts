/*
 * Builds a popup with a title, an exit button and a column of buttons for bulk actions on a
 * section of items. After init, one of the three setup methods is called with counts, room and
 * sale values; it decides which buttons appear and in which order. They all go through offer,
 * which places each button above the cancel button and turns its tap into one of the events. The
 * popup only reports the choice; moving, selling or swapping is left to whoever listens.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import { icon, type IconName } from '../../ui/style/icon.ts';
import './QVBulkActionPopupView.css';
import type { QVUnassignedItemStatsDTO } from './QVUnassignedItemStatsDTO.ts';

/**
 * Taps are reported under these values, so each has to stay distinct; the listener can then tell a
 * sale of all items from a sale of duplicates.
 */
const Events = textEnum({
  ITEMS_STORE_ALL_TAPPED: 'STORE_ALL_TAPPED',
  ITEMS_SEND_ALL_TAPPED: 'SEND_ALL_TAPPED',
  ITEMS_SELL_ALL_TAPPED: 'SELL_ALL_TAPPED',
  DUPLICATES_SEND_ALL_TAPPED: 'DUPLICATES_SEND_ALL_TAPPED',
  DUPLICATES_SELL_TRADEABLES_TAPPED: 'DUPLICATES_SELL_TRADEABLES_TAPPED',
  DUPLICATES_SELL_UNTRADEABLES_TAPPED: 'DUPLICATES_SELL_UNTRADEABLES_TAPPED',
  DUPLICATES_SWAP_ALL_TRADEABLES: 'DUPLICATES_SWAP_ALL_TRADEABLES',
  DUPLICATES_STORE_ALL_UNTRADEABLES: 'DUPLICATES_STORE_ALL_UNTRADEABLES',
});
/** What the user wants to do with all items of a section. */
export type BulkAction = EnumValue<typeof Events>;

/** How many items would go to a pile, and how many fit in. */
export interface BulkMove {
  /**
   * Compared with room to decide on the button: 0 gives none, 5 with room for 8 an active one, and
   * 5 with room for 3 a disabled one that mentions the 3.
   */
  readonly count: number;
  readonly room: number;
}

/** Offers what can be done with all items of a section at once. */
export class QVBulkActionPopupView extends KXTargetActionView {
  static readonly Events = Events;

  private __title!: HTMLElement;
  private __buttons!: HTMLElement;
  private _exitBtn!: QVImageButtonControl;
  private _cancelBtn!: QVGroupButtonControl;

  protected override _generate(): HTMLElement {
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    this._cancelBtn = this._own(new QVGroupButtonControl());
    this._cancelBtn.addClass('btn-cancel');
    return el(
      'section.qv-bulk-action-popup-view',
      el('header', (this.__title = el('h1')), this._exitBtn),
      (this.__buttons = el('div.qv-button-group', this._cancelBtn)),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._exitBtn.init();
    this._exitBtn.setAccessibleName(Localization.localize('button.close'));
    this._cancelBtn.init();
    this._cancelBtn.setText(Localization.localize('common.dialog.cancel'));
  }

  /**
   * No action is attached to the exit and cancel buttons here, so the owner of the popup fetches
   * them and adds its own.
   */
  getExitBtn(): QVImageButtonControl {
    return this._exitBtn;
  }

  getCancelBtn(): QVGroupButtonControl {
    return this._cancelBtn;
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  /**
   * The setup methods only add buttons and remove none, so a second call on the same popup would
   * leave both sets in place. The order of the calls inside is the order on screen.
   */
  setupItemsPopup(canStore: boolean, send: BulkMove, sale: QVUnassignedItemStatsDTO): void {
    if (canStore) this.offer('shield', Events.ITEMS_STORE_ALL_TAPPED, 'bulkAction.itemspopup.storeAllInClub');
    this.offerTransferList(Events.ITEMS_SEND_ALL_TAPPED, 'bulkAction.itemspopup.sendAllToTradePile', send);
    this.offerSale(Events.ITEMS_SELL_ALL_TAPPED, 'bulkAction.itemspopup.quickSell', sale);
  }

  setupDuplicatesPopup(
    send: BulkMove,
    canSwap: boolean,
    tradeables: QVUnassignedItemStatsDTO,
    untradeables: QVUnassignedItemStatsDTO,
  ): void {
    this.offerTransferList(Events.DUPLICATES_SEND_ALL_TAPPED, 'bulkAction.duplicatepopup.sendTradePile', send);
    if (canSwap) this.offerSwap();
    this.offerSale(
      Events.DUPLICATES_SELL_TRADEABLES_TAPPED,
      'bulkAction.duplicatepopup.quickSellTradeable',
      tradeables,
    );
    this.offerUntradeableSale(untradeables);
  }

  setupUntradeableDuplicatesPopup(store: BulkMove, sale: QVUnassignedItemStatsDTO): void {
    const key = 'bulkAction.duplicatepopup.storeUntradeable';
    // Used only if the items don't all fit: the text then either gives the room that is left or
    // says that the storage is full.
    const roomKey = store.room > 0 ? 'bulkAction.storageRoom' : 'infopanel.label.storagefull';
    this.offerMove('warehouse', Events.DUPLICATES_STORE_ALL_UNTRADEABLES, key, store, roomKey);
    this.offerUntradeableSale(sale);
    this.offerSwap();
  }

  private offerTransferList(event: BulkAction, key: string, move: BulkMove): void {
    const fullKey = 'popup.error.tradetoken.SellItemTradePileFullTitle';
    // As with the storage, the text for a full pile replaces the one with the remaining room as
    // soon as room is 0 or less.
    this.offerMove('tray-arrow-up', event, key, move, move.room > 0 ? 'bulkAction.transferListRoom' : fullKey);
  }

  /** Where not all fit, it says how many would. */
  private offerMove(name: IconName, event: BulkAction, key: string, { count, room }: BulkMove, roomKey: string): void {
    // This has to come first, as 0 items would always fit into an empty or full pile and produce a
    // button that does nothing.
    if (count === 0) return;
    // It is all or nothing: with 5 items and room for 5 the action is offered, with 6 it can't be
    // tapped, and no part of the items is offered for moving.
    if (count <= room) this.offer(name, event, key);
    else this.offer(name, event, roomKey, [room]).setInteractionState(false);
  }

  private offerSwap(): void {
    this.offer('swap', Events.DUPLICATES_SWAP_ALL_TRADEABLES, 'bulkAction.duplicatepopup.swapAllUntradeables');
  }

  private offerUntradeableSale(sale: QVUnassignedItemStatsDTO): void {
    this.offerSale(Events.DUPLICATES_SELL_UNTRADEABLES_TAPPED, 'bulkAction.duplicatepopup.quickSellUntradeable', sale);
  }

  private offerSale(event: BulkAction, key: string, { count, value }: QVUnassignedItemStatsDTO): void {
    // With nothing to sell there is no button, so callers can pass the figures without checking
    // them.
    if (count === 0) return;
    // The localized text receives the total value as a number formatted for the user's language,
    // and the currency icon is switched on separately below.
    const button = this.offer('coins', event, key, [services.Localization.localizeNumber(value)]);
    button.addClass('negative');
    button.displayCurrencyIconOnText(true);
  }

  /** Cancelling stays the last choice. */
  private offer(
    name: IconName,
    event: BulkAction,
    key: string,
    args: readonly (string | number)[] = [],
  ): QVGroupButtonControl {
    // A new button is owned by the popup like the two fixed ones, so this class needs no clean-up
    // of its own for it.
    const button = this._own(new QVGroupButtonControl());
    button.init();
    button.getRootElement().prepend(icon(name));
    button.setText(services.Localization.localize(key, args));
    // The event is bound to this button when it is made, so one handler form serves all actions
    // and listeners needn't know the button.
    button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    // Inserting before the cancel button, instead of appending, keeps each new button below the
    // earlier ones but above cancel.
    this.__buttons.insertBefore(button.getRootElement(), this._cancelBtn.getRootElement());
    return button;
  }
}
