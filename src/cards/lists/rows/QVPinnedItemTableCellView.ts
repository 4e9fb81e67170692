/*
 * Holds a single table row in a list of its own between two buttons, and makes that row when the
 * first item is pinned. Later pins refill the same row, so its elements outlive the item they
 * showed. Calls about chemistry, timed updates and refreshing pass straight on to the row and do
 * nothing while there is none. The owner adds its own listeners to the buttons and tells the view
 * on which sides there is a neighbour.
 */
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVFlatButtonControl } from '../../../ui/controls/QVFlatButtonControl.ts';
import type { QVSquadSlotChemistryPointsView } from '../chemistry/QVSquadSlotChemistryPointsView.ts';
import type { ListItemPriority } from './ListItemPriority.ts';
import { QVItemTableCellView, type ListSlot } from './QVItemTableCellView.ts';
import './QVPinnedItemTableCellView.css';

/** An item that stands above a list, with a button on each side for the one before and after it. */
export class QVPinnedItemTableCellView extends KXView {
  /**
   * Undefined until the first pin and again after dealloc, which is why the other methods reach it
   * with `?.`.
   */
  private itemCell: QVItemTableCellView | undefined;
  private _btnLeft!: QVFlatButtonControl;
  private _btnRight!: QVFlatButtonControl;
  private __list!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._btnLeft = this._own(new QVFlatButtonControl());
    this._btnLeft.addClass('btn-left');
    this._btnRight = this._own(new QVFlatButtonControl());
    this._btnRight.addClass('btn-right');
    return el('div.qv-pinned-item', this._btnLeft, (this.__list = el('ul')), this._btnRight);
  }

  override init(): void {
    super.init();
    this._btnRight.init();
    // No text is set on the buttons, so this name is what a screen reader has to go by.
    this._btnRight.setAccessibleName(services.Localization.localize('label.next'));
    this._btnLeft.init();
    this._btnLeft.setAccessibleName(services.Localization.localize('label.prev'));
  }

  getBtnLeft(): QVFlatButtonControl {
    return this._btnLeft;
  }

  getBtnRight(): QVFlatButtonControl {
    return this._btnRight;
  }

  /**
   * The class on the root concerns both buttons at once, while setHasPrev and setHasNext act on
   * one each. With the class on and setHasNext(false), the right button stays hidden.
   */
  toggleIteratorButtons(on: boolean): void {
    this.toggleClass('has-iterator', on);
  }

  setHasPrev(hasPrevious: boolean): void {
    this._btnLeft.setDisplay(hasPrevious);
  }

  setHasNext(hasNext: boolean): void {
    this._btnRight.setDisplay(hasNext);
  }

  /** The row takes no taps. */
  pinListItem(item: QVItemEntity, slot?: ListSlot, mode?: ListItemPriority): void {
    if (!this.itemCell) {
      this.itemCell = new QVItemTableCellView();
      this.addSubview(this.itemCell, this.__list);
      this.layoutSubviews();
    }
    // A caller who wants points for the new item has to hand them in again after each pin.
    this.itemCell.setChemistryPointsComponent(undefined); // those are the last item's
    this.itemCell.setData(item, slot, mode);
    this.itemCell.setInteractionState(false);
    this.itemCell.render();
  }

  setChemistryPointsComponent(view: QVSquadSlotChemistryPointsView): void {
    // Before the first pin the view is neither shown nor kept for later, so pin an item first.
    this.itemCell?.setChemistryPointsComponent(view);
    this.itemCell?.render();
  }

  renderChemistryBreakdown(chemistry: number, nation: number, league: number, club: number): void {
    this.itemCell?.renderChemistryBreakdown(chemistry, nation, league, club);
  }

  onTimedUpdate(): void {
    this.itemCell?.onTimedUpdate();
  }

  refreshItem(): void {
    this.itemCell?.render();
  }

  override dealloc(): void {
    this.itemCell?.dealloc();
    // Cleared so that a timed update or refresh that comes late finds no row to act on.
    this.itemCell = undefined;
    super.dealloc();
  }
}
