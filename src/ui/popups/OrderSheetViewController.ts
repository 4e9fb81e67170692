import type { QVDataProviderEntryDTO } from '../controls/dropdowns/QVDataProviderEntryDTO.ts';
import { BasePopupViewController } from './BasePopupViewController.ts';
import { OrderSheetView } from './OrderSheetView.ts';

interface Orders<Order> {
  readonly label: string;
  readonly options: readonly QVDataProviderEntryDTO[];
  readonly current: Order;
  /** The one that a reset goes back to. */
  readonly usual: Order;
}

/** A sheet for the order of a list. Its result is the order, when the user has asked for one. */
export class OrderSheetViewController<Order extends number | string> extends BasePopupViewController<
  OrderSheetView,
  Order
> {
  constructor(private readonly orders: Orders<Order>) {
    super();
  }

  protected override _getViewInstanceFromData(): OrderSheetView {
    return new OrderSheetView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { label, options, current, usual } = this.orders;
    const view = this.getView();
    view.setOrders(label, options);
    view.order = current;
    view.addTarget(this, () => this.onExit.notify(view.order as Order), OrderSheetView.Event.SUBMIT);
    view.addTarget(this, () => (view.order = usual), OrderSheetView.Event.RESET);
  }
}
