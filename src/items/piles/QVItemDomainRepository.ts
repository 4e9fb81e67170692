import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { ItemPile } from '../enums/itemEnums.ts';
import { QVStaticPlayerDataDTO, type StaticPlayerRecord } from '../players/QVStaticPlayerDataDTO.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';

/** What the app knows of the user's items, and the names of all players. */
export class QVItemDomainRepository extends KXObject {
  private readonly pileSizes = new Map<ItemPile, number>([
    [ItemPile.PURCHASED, 5],
    [ItemPile.TRANSFER, 30],
    [ItemPile.INBOX, 30],
    [ItemPile.STORAGE, 100],
  ]);
  private readonly items = new Map<ItemPile, KXHashTable<QVItemEntity>>();
  private readonly staticData = new Map<number, QVStaticPlayerDataDTO>();

  setPileSize(pile: ItemPile, size: number): void {
    this.pileSizes.set(pile, size);
  }

  /** Takes over the capacities that a back end sets; one that it leaves at 0 stays as it was. */
  setPileSizes(sizes: Partial<Record<keyof typeof ItemPile & string, number>>): void {
    for (const [name, size] of Object.entries(sizes)) {
      if (size > 0) this.setPileSize(ItemPile[name as keyof typeof sizes], size);
    }
  }

  getPileSize(pile: ItemPile): number {
    return this.pileSizes.get(pile) ?? 0;
  }

  /** Puts the items into their piles and answers them. */
  add(items: readonly QVItemEntity[]): QVItemEntity[] {
    for (const item of items) this.getPile(item.pile).set(item.id, item);
    return [...items];
  }

  setUnassignedItems(items: readonly QVItemEntity[]): void {
    const pile = this.getPile(ItemPile.PURCHASED);
    pile.clear();
    for (const item of items) pile.set(item.id, item);
  }

  getUnassignedItems(): QVItemEntity[] {
    return this.getPile(ItemPile.PURCHASED).values();
  }

  get hasStaticData(): boolean {
    return this.staticData.size > 0;
  }

  setStaticData(records: readonly StaticPlayerRecord[]): void {
    this.staticData.clear();
    for (const record of records) this.staticData.set(record.id, new QVStaticPlayerDataDTO(record));
  }

  getStaticDataByDefId(id: number): QVStaticPlayerDataDTO | undefined {
    return this.staticData.get(id);
  }

  getStaticData(): QVStaticPlayerDataDTO[] {
    return [...this.staticData.values()];
  }

  private getPile(pile: ItemPile): KXHashTable<QVItemEntity> {
    const items = this.items.get(pile) ?? new KXHashTable<QVItemEntity>();
    this.items.set(pile, items);
    return items;
  }
}
