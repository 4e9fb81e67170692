/*
 * Checks how the list view model keeps its order and cursor, and when it asks for its auctions
 * again. Time is faked and the item service is replaced by one that notes the ids it is asked for
 * in `asked` and stays silent until a test calls `answer`. `watch` fills the shared `list` and
 * counts its `dataUpdated` notices in `updates`, so the tests call it before they start the
 * updates. `beforeEach` resets the records and the market, and each test on auctions releases its
 * list at the end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { KVAROApp } from '../../../app/KVAROApp.ts';
import { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../../backend/wire/market.ts';
import { setAppMain } from '../../../core/appMain.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { QVAuctionEntity, type QVAuctionOptions } from '../../../items/records/auctions/QVAuctionEntity.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemService } from '../../../items/services/QVItemService.ts';
import type { QVTransferMarketService } from '../../../items/services/QVTransferMarketService.ts';
import { services } from '../../../registries.ts';
import { QVItemListViewModel } from './QVItemListViewModel.ts';

const item = (id: number, discardValue = 0) => new QVItemEntity({ id, discardValue, stackCount: 1 });
const ids = (list: QVItemListViewModel) => list.getItemList().map(({ id }) => id);

test('keeps its order when items come and go', () => {
  const list = new QVItemListViewModel();
  list.addArray([item(1, 10), item(2, 30)]);
  list.add(item(3, 20));
  expect(ids(list)).toEqual([2, 3, 1]);
  // An index bypasses the sorting: worth 90, item 4 would stand first, yet it stays at place 1.
  list.add(item(4, 90), 1);
  expect(ids(list)).toEqual([2, 4, 3, 1]);
  list.setIndex(3);
  // Removal goes by id, so new objects with the same ids will do. Sorting afterwards puts the
  // cursor back from 3 to 0.
  list.removeArray([item(2), item(4)]);
  expect([ids(list), list.getIndex()]).toEqual([[3, 1], 0]);
});

let asked: unknown[][];
let answer: () => void;
let list: QVItemListViewModel;
let updates: number;
let isMarketOpen: boolean;

/**
 * An item whose auction was last heard of `age` seconds ago and has `secondsLeft` to go now. With
 * 20 and 1 it expires 21 seconds after its timestamp, which leaves 20. `options` come last and can
 * override any of this.
 */
function auctioned(id: number, secondsLeft: number, age: number, options: QVAuctionOptions = {}): QVItemEntity {
  const auction = new QVAuctionEntity({
    tradeId: String(id),
    tradeState: AuctionTradeStateEnum.ACTIVE,
    expires: secondsLeft + age,
    timestamp: Date.now() - age * 1000,
    ...options,
  });
  return new QVItemEntity({ id, auction, stackCount: 1 });
}

beforeEach(() => {
  // Date stands still too unless a test advances it, so ages such as 59 and 60 seconds are exact.
  vi.useFakeTimers();
  setAppMain(new KVAROApp());
  asked = [];
  updates = 0;
  isMarketOpen = true;
  const refreshAuctions: QVItemService['refreshAuctions'] = (items) => {
    // The service takes one item or several; wrapping and flattening makes an array of both.
    asked.push([items].flat().map((one) => (one as QVItemEntity).id));
    const answered = new KXObservable<[QVServiceResponseDTO<undefined>]>();
    // Ends the update of each auction before telling the observers, as an auction still marked as
    // updating would be skipped at the next look. The millisecond that passes here counts in the
    // waits of the tests.
    answer = () => {
      for (const one of [items].flat()) (one as QVItemEntity).getAuctionData().endUpdate();
      answered.notify(new QVServiceResponseDTO());
      vi.advanceTimersByTime(1);
    };
    return answered;
  };
  services.Item = { refreshAuctions } as QVItemService;
  // Reads the variable at each call, so a test can close the market while the list is running.
  services.TransferMarket = { isFeatureEnabledForUser: () => isMarketOpen } as QVTransferMarketService;
});

function watch(...items: QVItemEntity[]): void {
  list = new QVItemListViewModel(items);
  list.dataUpdated.observe({}, () => void (updates += 1));
}

test('refreshes auctions the oftener the sooner they end, and the user’s own and those bid on each minute', () => {
  // Has 500,000 seconds left, more than the longest interval covers, and was checked a second ago:
  // only the stale mark makes it due.
  const stale = auctioned(9, 500_000, 1);
  stale.getAuctionData().setStale(true);
  // With 20 seconds left and 9 since its check it would be due, were it not being updated already.
  const waiting = auctioned(10, 20, 9);
  waiting.getAuctionData().isUpdating = true;
  watch(
    auctioned(1, 20, 1),
    auctioned(2, 50, 4),
    auctioned(3, 100, 100),
    auctioned(4, 100, 120),
    auctioned(5, 500_000, 90_000),
    auctioned(6, 0, 4, { expires: 1 }),
    auctioned(7, 0, 5, { expires: 1 }),
    auctioned(8, 20, 9, { tradeState: AuctionTradeStateEnum.CLOSED }),
    stale,
    waiting,
    item(11),
    auctioned(13, 50_000, 60, { tradeOwner: true }),
    auctioned(14, 50_000, 60, { bidState: AuctionBidStateEnum.OUTBID }),
    auctioned(15, 50_000, 59, { bidState: AuctionBidStateEnum.HIGHEST }),
    auctioned(16, 50_000, 60, { watched: true }),
  );
  // The pinned item isn't in the list and is asked for after those that are.
  list.setPinnedItem(auctioned(12, 20, 1));
  // Passing undefined doesn't unpin: item 12 is still expected below.
  list.setPinnedItem(undefined);
  list.startAuctionUpdates();
  // Most pairs stand on both sides of a limit. 2 has waited 4 of 5 seconds, 3 has waited 100 of
  // 120, while 4 has reached 120. 6 ran out but was checked 4 seconds ago, within the closing
  // time; 7 has reached 5. 13 and 14 are due at 60 seconds, 15 at 59 is not, and watching alone,
  // as with 16, doesn't count.
  expect(asked).toEqual([[1, 4, 7, 9, 13, 14, 12]]);
  list.dealloc();
});

test('looks after an item that stands above an empty list', () => {
  watch();
  list.setPinnedItem(auctioned(1, 20, 1));
  list.startAuctionUpdates();
  expect(asked).toEqual([[1]]);
  list.dealloc();
});

test('asks one question at a time, and none once it is stopped', () => {
  watch(auctioned(1, 20, 1));
  list.startAuctionUpdates();
  // The clock starts again only after an answer, so five silent seconds bring no second question.
  vi.advanceTimersByTime(5000);
  expect([asked.length, updates]).toEqual([1, 0]);

  answer();
  expect(updates).toBe(1);
  vi.advanceTimersByTime(998); // one has passed since the answer
  expect(asked).toHaveLength(1);
  // 1 + 998 + 1 ms complete the second between an answer and the next look.
  vi.advanceTimersByTime(1);
  expect(asked).toHaveLength(2);

  list.stopAuctionUpdates();
  // The second question was still open when the list stopped; its late answer must neither count
  // as an update nor start the clock.
  answer();
  vi.advanceTimersByTime(5000);
  expect([asked.length, updates]).toEqual([2, 1]);
  list.dealloc();
  expect(vi.getTimerCount()).toBe(0);
});

test('after an answer that says nothing of an auction it is left alone for a while; a closed market isn’t asked', () => {
  const stale = auctioned(2, 90, 1);
  stale.getAuctionData().setStale(true);
  watch(auctioned(1, 60, 5), stale);
  list.startAuctionUpdates();
  answer();
  // Both auctions count as checked at the answer. The first, with less than 60 seconds left, is
  // due again after 5; the second, no longer stale and with over 60 left, has to wait 120.
  vi.advanceTimersByTime(4000);
  expect(asked).toEqual([[1, 2]]);
  vi.advanceTimersByTime(1000);
  expect(asked).toEqual([[1, 2], [1]]);

  isMarketOpen = false;
  answer();
  // The list goes on looking each second while the market is closed, which is why one second after
  // the opening is enough for the next question.
  vi.advanceTimersByTime(20_000);
  expect(asked).toHaveLength(2);
  isMarketOpen = true;
  vi.advanceTimersByTime(1000);
  expect(asked).toHaveLength(3);
  list.dealloc();
});
