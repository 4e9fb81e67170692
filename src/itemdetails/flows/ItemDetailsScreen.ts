import { QVPaginatedItemListViewModel } from '../../cards/search/lists/QVPaginatedItemListViewModel.ts';
import { isPhone } from '../../core/appMain.ts';
import type { ItemMovement } from '../../core/base/AppNotification.ts';
import type { KXIterator } from '../../core/base/KXIterator.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { QVMyStadiumSlotEntity } from '../../hub/stadium/QVMyStadiumSlotEntity.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVItemActionController } from '../actions/QVItemActionController.ts';
import type { ItemActionPanelView } from '../panels/ItemActionPanelView.ts';
import type { QVItemDetailsView } from '../QVItemDetailsView.ts';

/** The place in a squad for which the market was searched. */
interface SquadContext {
  getSquad(): QVSquadEntity | undefined;
  getCurrentSlot(): QVSquadSlotEntity | undefined;
  isActiveSquad(): boolean;
}

/** The place in the stadium for which the user chooses an item. */
export interface StadiumContext {
  getCurrentSlot(): QVMyStadiumSlotEntity | undefined;
  /** 0 when there is none. */
  getSlotItemId(): ItemId;
  /** Answers whether the slot has taken it. */
  assignItemToSlot(item: QVItemEntity): boolean;
}

/**
 * The list that the item details show, one item at a time, and how it follows what becomes of the items. The list is that of
 * the screen before.
 */
export abstract class ItemDetailsScreen extends KXViewController<QVItemDetailsView> {
  protected viewmodel: KXIterator<QVItemEntity> | undefined;
  /** What can be done with the current item. */
  protected panel: ItemActionPanelView | undefined;
  protected readonly itemActionController = new QVItemActionController();
  /** The squad that the user plays with. */
  protected currentSquad: QVSquadEntity | undefined;
  protected squadContext: SquadContext | undefined;
  protected stadiumViewModel: StadiumContext | undefined;

  /** Shows everything anew, with a new panel. A screen that is not on display does so when it comes back. */
  abstract renderView(): void;

  /** Shows the cards as they are now. */
  abstract refreshView(): void;

  /** Shows the panel as the item is now. */
  abstract refreshPanel(): void;

  setSquadContext(context: SquadContext): void {
    this.squadContext = context;
  }

  setStadiumViewModel(model: StadiumContext): void {
    this.stadiumViewModel = model;
  }

  /** Of a list with pages, the cards are those of the current page. */
  getViewIteratorItems(): QVItemEntity[] {
    const { viewmodel } = this;
    return viewmodel instanceof QVPaginatedItemListViewModel ? viewmodel.getPageItems() : (viewmodel?.values() ?? []);
  }

  getViewIteratorIndex(): number {
    const { viewmodel } = this;
    return viewmodel instanceof QVPaginatedItemListViewModel ? viewmodel.getPageIndex() : (viewmodel?.getIndex() ?? 0);
  }

  /** Takes a position among the cards. */
  setViewIteratorIndex(index: number): void {
    const { viewmodel } = this;
    const isPaginated = viewmodel instanceof QVPaginatedItemListViewModel;
    const pageStart = isPaginated ? viewmodel.getPageStartIndex(viewmodel.getCurrentPage()) : 0;
    viewmodel?.setIndex(pageStart + index);
  }

  /** Follows an action that has taken items from where they were. What is sold out of a stack has ids of its own. */
  protected handleRemove(ids: readonly ItemId[]): void {
    const item = this.viewmodel?.current();
    const isStack = item?.isClubConsumable() ?? false;
    if (!item || (isStack ? item.stackCount > 0 : ids.length !== 1)) this.renderView();
    else if (isStack || ids.includes(item.id)) this.removeCurrentItem();
  }

  /** Follows a move. The club's copies that have come to where the items were take their places in the list. */
  protected handleItemMove({ itemIds: ids, clubDuplicates, sourcePile, destinationPile }: ItemMovement): void {
    const item = this.viewmodel?.current();
    if (!item) return;
    const isUsedUp = item.isConsumable() && item.stackCount === 0;
    // What is taken out of the club's stack can bear the id of the stack, which stays.
    const isStack = item.isClubConsumable() && destinationPile !== ItemPile.CLUB;
    if (isUsedUp || (ids.includes(item.id) && !isStack)) {
      this.linkCopies(item);
      this.removeCurrentItem(clubDuplicates.find(({ id, pile }) => id === item.duplicateId && pile === sourcePile));
    } else if (item.isConsumable()) {
      this.renderView();
    }
  }

  /** Goes back where there is nothing left to show. */
  protected leaveWhenEmpty(): void {
    // What lies on top of this screen may be what has moved the last item, and is not done yet.
    if (this.viewmodel?.length !== 0 || !this.isViewDisplayed()) return;
    const stack = isPhone() ? this.getRootNavigationController() : this.getNavigationController();
    if (stack?.getCurrentController() !== stack?.getRootController()) stack?.popViewController();
  }

  protected async loadActiveSquad(): Promise<QVSquadEntity | undefined> {
    const { success, data } = await resultOf(services.Squad.requestSquadByType('active'));
    return success ? data?.squad : undefined;
  }

  private removeCurrentItem(successor?: QVItemEntity): void {
    const { viewmodel } = this;
    if (!viewmodel) return;
    const position = viewmodel.getIndex();
    viewmodel.remove(position);
    if (successor) {
      viewmodel.add(successor, position);
      viewmodel.setIndex(position);
    }
    if (viewmodel.length > 0) this.renderView();
    else this.leaveWhenEmpty();
  }

  /** The same card elsewhere in the list is a copy now of the one that has gone into the club. */
  private linkCopies(item: QVItemEntity): void {
    if (item.pile !== ItemPile.CLUB) return;
    for (const other of this.viewmodel?.values() ?? []) {
      if (other === item || !other.compareResourceTo(item, true)) continue;
      if (other.limitedUseType !== item.limitedUseType) continue;
      other.duplicateId = Number(item.id);
      if (item.isMatchLimited()) other.duplicateItemLoans = item.loans;
    }
  }
}
