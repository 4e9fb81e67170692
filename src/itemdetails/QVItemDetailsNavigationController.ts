import type { KXIterator } from '../core/base/KXIterator.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import type { KXViewController } from '../ui/base/KXViewController.ts';
import { QVNavigationController } from '../ui/navigation/QVNavigationController.ts';
import type { StadiumContext } from './flows/ItemDetailsScreen.ts';
import { QVItemDetailsViewController } from './QVItemDetailsViewController.ts';

/** A stack with an item's details at the bottom: the right pane of every split screen with a list. */
export class QVItemDetailsNavigationController extends QVNavigationController {
  private readonly details = new QVItemDetailsViewController();
  /** Tells that the user has gone on to another card, whose row the list should mark. */
  readonly onCardChange = this.details.onCardChange;

  initWithIterator(iterator: KXIterator<QVItemEntity>): void {
    if (this.initialized) return;
    this.details.initWithIterator(iterator);
    this.initWithRootController(this.details);
  }

  protected override _getRootControllerInstance(): QVItemDetailsViewController {
    return this.details;
  }

  /** The list, which is the same one, has another current item. */
  setIndex(_index: number): void {
    this.popToRootViewController();
    this.details.onIndexChange();
  }

  /** Whether the user fills in the form that puts the item on the market. */
  isListing(): boolean {
    return this.getCurrentController() === this.details && this.details.isListing();
  }

  /** Whether the user is in the middle of something with the item: another screen lies on its details, or a form is open. */
  isInUse(): boolean {
    return this.getCurrentController() !== this.details || this.isListing();
  }

  /** Other items than the current one have come or gone. */
  onListChange(): void {
    this.details.refreshView();
    this.details.refreshPanel();
  }

  setStadiumViewModel(model: StadiumContext): void {
    this.details.setStadiumViewModel(model);
  }

  onPageChange(): void {
    this.details.onPageChange();
  }

  enableSwiping(on: boolean): void {
    this.details.enableSwiping(on);
  }

  leaveAuctionsToList(): void {
    this.details.leaveAuctionsToList();
  }

  enablePriceComparison(on: boolean): void {
    this.details.enablePriceComparison(on);
  }

  /** The details have no bar of their own; what lies on them has one, with the way back. */
  override didPush(controller: KXViewController): void {
    super.didPush(controller);
    this.setNavigationVisibility(controller !== this.getRootController(), true);
  }
}
