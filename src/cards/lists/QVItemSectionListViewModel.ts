import { KXHashTable } from '../../core/base/KXHashTable.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVItemListViewModel } from '../search/lists/QVItemListViewModel.ts';

type ItemFilter = (item: QVItemEntity) => boolean;

interface Section {
  readonly filter: ItemFilter;
  readonly priority: number;
}

/** A list of items in sections. Within each they stand in the order of every item list. */
export class QVItemSectionListViewModel extends QVItemListViewModel {
  private readonly sections = new KXHashTable<Section>();

  /** Sections stand by rising priority; of two with the same one, only the later is shown. */
  setSection(name: string | number, filter: ItemFilter, priority: number): void {
    this.sections.set(name, { filter, priority });
  }

  getSectionItems(name: string | number): QVItemEntity[] {
    const section = this.sections.get(name);
    return section ? this.collection.filter(section.filter) : this.values();
  }

  /** Items that no section takes leave the list. */
  override organizeItems(): void {
    if (this.length === 0 || this.sections.length === 0) return;
    const groups = new Map(this.sections.map(({ filter, priority }) => [priority, this.collection.filter(filter)]));
    const ordered = Array.from(groups).toSorted(([one], [other]) => one - other);
    this.resetCollection(ordered.flatMap(([, items]) => items.toSorted((one, other) => this.sortByType(one, other))));
  }
}
