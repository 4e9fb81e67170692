import { QVItemSectionListViewModel } from '../../cards/lists/QVItemSectionListViewModel.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';

/** Items that are on the market, in sections. Whoever looks at one of them goes on doing so while others come and go. */
export class TradeListViewModel extends QVItemSectionListViewModel {
  /** Which items belong to each section; the sections are known by their numbers. */
  constructor(
    private readonly tests: Readonly<Record<number, (item: QVItemEntity) => boolean>>,
    items: readonly QVItemEntity[],
  ) {
    super();
    for (const [section, test] of Object.entries(tests)) this.setSection(section, test, Number(section));
    this.addArray(items);
  }

  getSections(): readonly QVItemEntity[][] {
    return Object.keys(this.tests).map((section) => this.getSectionItems(section));
  }

  replaceItems(items: readonly QVItemEntity[]): void {
    this.keepPlace(() => {
      this.resetCollection([]);
      this.addArray(items);
    });
  }

  /** Answers whether any of them was there. */
  removeItemsById(ids: readonly ItemId[]): boolean {
    const gone = this.collection.filter(({ id }) => ids.includes(id));
    if (gone.length > 0) this.keepPlace(() => this.removeArray(gone));
    return gone.length > 0;
  }

  private keepPlace(change: () => void): void {
    const [item, index] = [this.current(), this.getIndex()];
    change();
    const position = this.indexOf(({ id }) => id === item?.id);
    this.setIndex(position < 0 ? index : position);
  }
}
