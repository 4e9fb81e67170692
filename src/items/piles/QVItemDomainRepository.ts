import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MAX_NEW_ITEMS } from '../../core/constants/appConstants.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { ItemPile } from '../enums/itemEnums.ts';
import { QVStaticPlayerDataDTO, type StaticPlayerRecord } from '../players/QVStaticPlayerDataDTO.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import { makeRecords } from '../reference/makeRecords.ts';
import { QVItemRepository } from '../search/QVItemRepository.ts';
import type { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { QVClubRepository } from './QVClubRepository.ts';

/** A screen that follows another so soon can show what that has loaded, in ms. */
const FRESH_TIME = 10_000;

type Items = QVItemEntity | readonly QVItemEntity[];

function isInClub(pile: ItemPile): boolean {
  return pile === ItemPile.CLUB || pile === ItemPile.EVOLUTION;
}

/** Whether the user watches the auction of someone else's item. */
function isWatched(item: QVItemEntity): boolean {
  const auction = item.getAuctionData();
  return auction.watched && !auction.tradeOwner;
}

/** What the app has seen of the user's items, each in the pile where it lies, and the names of all players. */
export class QVItemDomainRepository extends KXObject {
  /** The duration that the user last chose for an auction, by its place in the list. */
  cachedDurationIndex = 0;

  private readonly club = new QVClubRepository();
  private readonly unassigned = new QVItemRepository();
  private readonly transfer = new QVItemRepository();
  private readonly inbox = new QVItemRepository();
  private readonly storage = new QVItemRepository();
  private readonly piles: ReadonlyMap<ItemPile, QVItemRepository> = new Map([
    [ItemPile.PURCHASED, this.unassigned],
    [ItemPile.TRANSFER, this.transfer],
    [ItemPile.INBOX, this.inbox],
    [ItemPile.STORAGE, this.storage],
  ]);
  private readonly pileSizes = new Map<ItemPile, number>([
    [ItemPile.PURCHASED, MAX_NEW_ITEMS],
    [ItemPile.TRANSFER, 30],
    [ItemPile.INBOX, 30],
    [ItemPile.STORAGE, 100],
  ]);
  private readonly staticData = new KXHashTable<QVStaticPlayerDataDTO>();

  /** Forgets the user's items. */
  reset(): void {
    for (const pile of this.piles.values()) pile.reset();
    this.club.reset();
  }

  getClub(): QVClubRepository {
    return this.club;
  }

  getStorage(): QVItemRepository {
    return this.storage;
  }

  searchStorage(criteria: QVSearchCriteriaDTO): QVItemEntity[] {
    return this.storage.search(criteria);
  }

  setCacheTimestamp(pile: ItemPile, now: number, maxAge?: number): void {
    this.piles.get(pile)?.setCacheTimestamp(now, maxAge);
  }

  /** Has the pile, or every one when none is named, be loaded anew. */
  setDirty(pile: ItemPile = ItemPile.ANY): void {
    const stale = pile === ItemPile.ANY ? [...this.piles.keys()] : [pile];
    for (const one of stale) this.setCacheTimestamp(one, 0, 0);
  }

  /** For screens that open: others buy and bid at any time, so what isn't quite fresh is loaded anew. */
  outdateUnlessFresh(pile: ItemPile): void {
    const loaded = this.piles.get(pile)?.getCacheTimestamp() ?? 0;
    if (Date.now() - loaded > FRESH_TIME) this.setDirty(pile);
  }

  isDirty(pile: ItemPile): boolean {
    return this.piles.get(pile)?.isCacheExpired() ?? true;
  }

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

  /** The club has room for everything; what is no pile of the user's has room for nothing. */
  isPileFull(pile: ItemPile): boolean {
    return !isInClub(pile) && this.getPileSize(pile) <= this.numItemsInCache(pile);
  }

  numItemsInCache(pile: ItemPile): number {
    return this.piles.get(pile)?.length ?? 0;
  }

  getWatchedItems(): QVItemEntity[] {
    return this.inbox.values();
  }

  getTransferItems(): QVItemEntity[] {
    return this.transfer.values();
  }

  getStorageItems(): QVItemEntity[] {
    return this.storage.values();
  }

  getUnassignedItems(): QVItemEntity[] {
    return this.unassigned.values();
  }

  setWatchedItems(items: readonly QVItemEntity[]): void {
    this.inbox.replaceItems(items);
    this.inbox.endOfList = true;
  }

  setTransferItems(items: readonly QVItemEntity[]): void {
    this.transfer.replaceItems(items);
    this.transfer.endOfList = true;
  }

  setStorageItems(items: readonly QVItemEntity[]): void {
    this.storage.replaceItems(items);
  }

  setUnassignedItems(items: readonly QVItemEntity[]): void {
    this.unassigned.replaceItems(items);
    this.unassigned.endOfList = true;
  }

  /** Answers the items that there was room for. */
  add(items: Items): QVItemEntity[] {
    return ValueUtils.valToArray(items).filter((item) => this.addItem(item));
  }

  /** What the user watches goes to the watch list, wherever else it lies. */
  addItem(item: QVItemEntity): boolean {
    const isForWatchList = isWatched(item) && !this.isPileFull(ItemPile.INBOX);
    const pile = isForWatchList ? ItemPile.INBOX : item.pile;
    if (this.isPileFull(pile)) return false;
    if (isInClub(pile)) this.club.add(item);
    else this.piles.get(pile)?.set(item.id, item);
    return true;
  }

  remove(items: Items): void {
    for (const item of ValueUtils.valToArray(items)) this.removeItem(item);
  }

  removeItem(item: QVItemEntity): void {
    if (isWatched(item)) {
      this.inbox.remove(item.id);
      return;
    }
    if (isInClub(item.pile)) this.club.remove(item);
    else this.piles.get(item.pile)?.remove(item.id);
    // What was bought at an auction lies among the new items and is still on the watch list.
    if (item.pile === ItemPile.PURCHASED) this.inbox.remove(item.id);
  }

  update(items: Items): void {
    for (const item of ValueUtils.valToArray(items)) this.updateItem(item);
  }

  /** Only the club's players and managers are held so. Answers the record that counts now. */
  updateItem(item: QVItemEntity): QVItemEntity {
    return item.pile === ItemPile.CLUB ? this.club.update(item) : item;
  }

  get hasStaticData(): boolean {
    return this.staticData.length > 0;
  }

  setStaticData(records: readonly StaticPlayerRecord[]): void {
    this.staticData.clear();
    for (const player of makeRecords(records, (record) => new QVStaticPlayerDataDTO(record))) {
      this.staticData.set(player.id, player);
    }
  }

  /** Of a player, by his or her database id. */
  getStaticDataByDefId(id: number): QVStaticPlayerDataDTO | undefined {
    return this.staticData.get(id);
  }

  getStaticData(): QVStaticPlayerDataDTO[] {
    return this.staticData.values();
  }
}
