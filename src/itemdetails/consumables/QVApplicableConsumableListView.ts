import { QVPaginatedItemListView } from '../../cards/lists/QVPaginatedItemListView.ts';
import { QVPinnedItemTableCellView } from '../../cards/lists/rows/QVPinnedItemTableCellView.ts';
import { textEnum } from '../../core/base/enums.ts';
import { UIListEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import './applyConsumable.css';

/** Consumables for a player or manager, who stands above them. */
export class QVApplicableConsumableListView extends KXTargetActionView {
  static readonly Event = textEnum({
    /** Comes with the `item` to use. */
    APPLY: 'QVApplicableConsumableListView.APPLY',
  });

  private _pinnedItem!: QVPinnedItemTableCellView;
  private _list!: QVPaginatedItemListView;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-apply-consumable-view',
      (this._pinnedItem = this._own(new QVPinnedItemTableCellView())),
      (this._list = this._own(new QVPaginatedItemListView())),
    );
  }

  override init(): void {
    super.init();
    this._pinnedItem.init();
    this._list.init();
    this._list.addTarget(this, this.onAction, UIListEvent.ROW_ACTION);
  }

  /** Those that are of no use to the target can't be chosen. */
  render(target: QVItemEntity, consumables: readonly QVItemEntity[]): void {
    this._pinnedItem.pinListItem(target);
    for (const row of this._list.setItems(consumables)) row.setOverrideGender(target.gender);
    this._list.renderItems();
    this._list.setRowActionCallback();
    for (const row of this._list.getRows()) row.setActionState(row.getData()?.canApplyTo(target) ?? false);
  }

  private onAction(_list: object, _event: string, { item }: { readonly item: QVItemEntity }): void {
    this._triggerActions(QVApplicableConsumableListView.Event.APPLY, { item });
  }
}
