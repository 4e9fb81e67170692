import { QVSectionedItemListView } from '../../cards/lists/QVSectionedItemListView.ts';
import type { QVItemTableCellView } from '../../cards/lists/rows/QVItemTableCellView.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';

const getIds = (items: readonly QVItemEntity[]): readonly ItemId[] => items.map(({ id }) => id);

/** A section of a list that changes by itself. The rows of items that stay do so too, even under a finger. */
export class TradeSectionView extends QVSectionedItemListView {
  private rows: readonly QVItemTableCellView[] = [];

  update(items: readonly QVItemEntity[], onTap: (item: QVItemEntity) => void): void {
    const ids = getIds(items);
    this.removeItemsById(getIds(this.getItems()).filter((id) => !ids.includes(id)));
    if (this.shows(items)) {
      for (const [index, row] of this.rows.entries()) row.setData(items[index]!);
    } else {
      this.rows = this.addItems(items, onTap);
    }
    this.render();
  }

  shows(items: readonly QVItemEntity[]): boolean {
    return getIds(this.getItems()).join() === getIds(items).join();
  }

  /** How far down the screen each item's row begins, in px. */
  getPlaces(): ReadonlyMap<ItemId, number> {
    return new Map(this.getItems().map(({ id }, index) => [id, this.rows[index]!.getBoundingClientRect().top]));
  }

  override removeItemsById(ids: readonly ItemId[]): void {
    this.rows = this.rows.filter(({ data }) => data && !ids.includes(data.id));
    super.removeItemsById(ids);
  }

  private getItems(): QVItemEntity[] {
    return this.rows.flatMap(({ data }) => data ?? []);
  }
}
