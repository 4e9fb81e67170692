import type { SearchSortOrder, SearchSortType } from '../../../backend/wire/search.ts';
import { ScreenClock } from '../../../core/base/ScreenClock.ts';
import { KXIterator } from '../../../core/base/KXIterator.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import type { QVAuctionEntity } from '../../../items/records/auctions/QVAuctionEntity.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemService } from '../../../items/services/QVItemService.ts';
import { services } from '../../../registries.ts';
import { QVItemUtils } from './QVItemUtils.ts';

/** How long an auction is left alone, by the time that it has left; both in seconds. */
const updateIntervals = [
  { expires: 30, interval: 1 },
  { expires: 60, interval: 5 },
  { expires: 600, interval: 120 },
  { expires: 3600, interval: 600 },
  { expires: 432000, interval: 43200 },
];
/** What the user sells or bids on is asked for at least that often, in seconds: others bid and buy at any time. */
const OWN_INTERVAL = 60;
/** The back end needs a moment to close an auction whose time is up, in ms. */
const CLOSING_TIME = 5000;

function needsUpdate(auction: QVAuctionEntity): boolean {
  if (auction.isUpdating || !auction.isActiveTrade()) return false;
  const rest = auction.getTimeSinceCheck();
  if (auction.isPendingExpiry() && rest < CLOSING_TIME) return false;
  const remaining = auction.getSecondsRemaining();
  const seconds = Math.round(rest / MS_PER_SECOND);
  return (
    auction.isStale() ||
    ((auction.tradeOwner || auction.isBid()) && seconds >= OWN_INTERVAL) ||
    updateIntervals.some(({ expires, interval }) => remaining <= expires && seconds >= interval)
  );
}

/** The items of a list screen in their order. While the screen shows, it keeps their auctions up to date. */
export class QVItemListViewModel extends KXIterator<QVItemEntity> {
  /** Tells that auctions may have changed. */
  readonly dataUpdated = new KXObservable();
  protected readonly listUtils = new QVItemUtils();
  /** Those whose auctions the last look at the list has asked for. */
  private auctionUpdateArray: readonly QVItemEntity[] = [];
  private auctionObservable: ReturnType<QVItemService['refreshAuctions']> | undefined;
  private readonly auctionUpdateTimer = new ScreenClock(MS_PER_SECOND, () => this.startAuctionUpdates());
  private pinnedItem: QVItemEntity | undefined;

  override dealloc(): void {
    this.stopAuctionUpdates();
    this.auctionUpdateTimer.dealloc();
    this.dataUpdated.dealloc();
    super.dealloc();
  }

  get sortByRecency(): boolean {
    return this.listUtils.sortByRecency;
  }

  set sortByRecency(sortByRecency: boolean) {
    this.listUtils.sortByRecency = sortByRecency;
  }

  get sort(): SearchSortOrder {
    return this.listUtils.sort;
  }

  set sort(sort: SearchSortOrder) {
    this.listUtils.sort = sort;
  }

  get sortType(): SearchSortType {
    return this.listUtils.sortType;
  }

  set sortType(sortType: SearchSortType) {
    this.listUtils.sortType = sortType;
  }

  /** Without an index the item goes to where it belongs. */
  override add(item: QVItemEntity, index?: number): QVItemEntity {
    super.add(item, index);
    if (index === undefined) this.organizeItems();
    return item;
  }

  addArray(items: readonly QVItemEntity[]): void {
    super.resetCollection([...this.collection, ...items]);
    this.organizeItems();
  }

  removeArray(items: readonly QVItemEntity[]): void {
    const ids = new Set(items.map(({ id }) => id));
    super.resetCollection(this.collection.filter(({ id }) => !ids.has(id)));
    this.organizeItems();
  }

  getItemList(): QVItemEntity[] {
    return this.values();
  }

  /** Sorts the list; the cursor goes to its start. Lists with another arrangement have their own. */
  organizeItems(): void {
    if (this.length > 0) this.resetCollection(this.values().sort((a, b) => this.sortByType(a, b)));
  }

  sortByType(a: QVItemEntity, b: QVItemEntity): number {
    return this.listUtils.sortByType(a, b);
  }

  getPinnedItem(): QVItemEntity | undefined {
    return this.pinnedItem;
  }

  /** An item that stands above the list; its auction is kept up to date too. */
  setPinnedItem(item: QVItemEntity | undefined): void {
    if (item) this.pinnedItem = item;
  }

  /** Asks for the auctions whose data has become too old, then looks again each second. A closed market isn't asked. */
  startAuctionUpdates(): void {
    this.stopAuctionUpdates();
    const hadUpdates = this.auctionUpdateArray.length > 0;
    const items = new Set(this.collection);
    if (this.pinnedItem) items.add(this.pinnedItem);
    this.auctionUpdateArray = services.TransferMarket.isFeatureEnabledForUser()
      ? [...items].filter((item) => item.hasActiveTrade() && needsUpdate(item.getAuctionData()))
      : [];
    if (this.auctionUpdateArray.length > 0) {
      this.auctionObservable = services.Item.refreshAuctions(this.auctionUpdateArray);
      this.auctionObservable.observe(this, this.eAuctionsRefreshed);
    } else {
      if (hadUpdates) this.dataUpdated.notify();
      this.auctionUpdateTimer.start();
    }
  }

  stopAuctionUpdates(): void {
    this.auctionUpdateTimer.stop();
    this.auctionObservable?.unobserve(this);
    this.auctionObservable = undefined;
  }

  private eAuctionsRefreshed(): void {
    this.stopAuctionUpdates();
    this.dataUpdated.notify();
    this.auctionUpdateTimer.start();
  }
}
