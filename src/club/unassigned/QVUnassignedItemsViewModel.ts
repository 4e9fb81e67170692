import { QVItemSectionListViewModel } from '../../cards/lists/QVItemSectionListViewModel.ts';
import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';

/** The sections of the new items, in the order in which they stand. */
export const UnassignedSection = numericEnum({
  ITEMS: 0,
  DUPLICATES: 1,
  /** Copies for which there is room in the storage. */
  UNTRADABLEDUPLICATES: 2,
});
export type UnassignedSection = EnumValue<typeof UnassignedSection>;

const { DUPLICATES, ITEMS, UNTRADABLEDUPLICATES } = UnassignedSection;

/** The new items, which wait for a place. Each is in exactly one section. */
export class QVUnassignedItemsViewModel extends QVItemSectionListViewModel {
  constructor(
    items: readonly QVItemEntity[],
    private readonly storagePileEnabled: boolean,
  ) {
    super();
    this.setSection(ITEMS, (item) => !this.isDuplicateItem(item), ITEMS);
    this.setSection(DUPLICATES, (item) => this.isDuplicateItem(item) && !this.canBeStored(item), DUPLICATES);
    this.setSection(UNTRADABLEDUPLICATES, (item) => this.canBeStored(item), UNTRADABLEDUPLICATES);
    this.addArray(items);
  }

  /** Takes over how the pile is now. Whoever looks at an item goes on looking at it. */
  setItems(items: readonly QVItemEntity[]): void {
    this.keepPlace(() => {
      this.resetCollection([]);
      this.addArray(items);
    });
  }

  addNewItems(items: readonly QVItemEntity[]): void {
    this.keepPlace(() => this.addArray(items.filter((item) => !this.collection.includes(item))));
  }

  getMovableItems(): QVItemEntity[] {
    return this.collection.filter((item) => item.isMovable());
  }

  /** Rewards that come a second time are no duplicates: each can be collected. */
  private isDuplicateItem(item: QVItemEntity): boolean {
    return !item.isMovable() && !item.isMiscItem();
  }

  private canBeStored(item: QVItemEntity): boolean {
    return this.storagePileEnabled && this.isDuplicateItem(item) && item.isStorable();
  }

  private keepPlace(change: () => void): void {
    const id = this.current()?.id;
    change();
    this.setIndex(this.indexOf((item) => item.id === id));
  }
}
