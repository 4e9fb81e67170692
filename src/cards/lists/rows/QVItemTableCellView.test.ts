/*
 * Draws real rows in the document and checks them from outside, through their texts, classes and
 * taps. `showRow` prepares, attaches and renders a row, `createAuctioned` makes an item with a
 * running auction that a test can alter, and `read` and `getStates` pick out what the row then
 * shows. Expected texts are mostly localization keys after an asterisk, not translated words.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { NOTHING_LEFT, countLeftovers } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { openClub } from '../../../../test/openClub.ts';
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../../backend/wire/market.ts';
import { UIRowActionClass } from '../../../core/constants/interfaceEnums.ts';
import { ItemCardAssetId, ItemPile, ItemType, PlayerPosition } from '../../../items/enums/itemEnums.ts';
import { QVAuctionEntity, type QVAuctionOptions } from '../../../items/records/auctions/QVAuctionEntity.ts';
import type { ItemRecord } from '../../../items/records/ItemRecord.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { factories, services } from '../../../registries.ts';
import { ListItemPriority } from './ListItemPriority.ts';
import { QVItemTableCellView } from './QVItemTableCellView.ts';

const { ACTIVE, CLOSED, EXPIRED } = AuctionTradeStateEnum;
const { OUTBID, HIGHEST, BUYNOW } = AuctionBidStateEnum;

const player: ItemRecord = { id: 7, resourceId: 7, itemType: ItemType.PLAYER, preferredPosition: 'ST', nation: 14 };
const style: ItemRecord = {
  id: 8,
  resourceId: 5501251,
  itemType: ItemType.TRAINING,
  cardassetid: ItemCardAssetId.RORODEZOV_PLAYER,
  cardsubtypeid: 251,
};

// Opens the club anew before each test, as the rows and factories rely on the shared `services`
// and `factories`.
beforeEach(async () => void (await openClub()));

/**
 * `prepare` runs after `setData` but before the first drawing, so what it sets is already part of
 * that drawing.
 */
function showRow(item: QVItemEntity, prepare: (row: QVItemTableCellView) => void = () => {}): QVItemTableCellView {
  const row = new QVItemTableCellView();
  row.setData(item);
  prepare(row);
  document.body.append(row.getRootElement());
  row.render();
  return row;
}

function createAuctioned(options: QVAuctionOptions, record = player): QVItemEntity {
  const item = factories.Item.createItem({ ...record });
  // By default the auction has 5400 seconds left, an hour and a half, which is why the running
  // cases expect the text for hours. The options are spread last and win over these values.
  const auction = { tradeId: '5', tradeState: ACTIVE, startingBid: 150, expires: 5400, timestamp: Date.now() };
  item.setAuctionData(new QVAuctionEntity({ ...auction, ...options }));
  return item;
}

/**
 * Gives undefined when no element matches, which differs from an element with empty text.
 */
function read(row: QVItemTableCellView, selector: string): string | null | undefined {
  return row.getRootElement().querySelector(selector)?.textContent;
}

/**
 * The names come in the order of `CLASS`, not in the order they were added, so the expected arrays
 * must keep that order.
 */
const getStates = (row: QVItemTableCellView): string[] =>
  Object.values(QVItemTableCellView.CLASS).filter((name) => row.hasClass(name));

describe('an auction', () => {
  const HOUR = '*timespan.hours';
  const PENDING = '*auctioninfo.timeremaining.pending.condensed';
  const ENDED = '*watchlist.dock.categories.expired.condensed';

  // Each case gives the auction options, the state class (empty for none), the middle part of the
  // bid label's key and the time text. An `expires` of 0 with an active trade is still pending and
  // keeps the user's standing; -1 with a closed or expired trade has ended.
  test.each([
    ['runs', {}, '', 'currentbid', HOUR],
    ['runs, and the user leads', { bidState: HIGHEST, currentBid: 200 }, 'highest-bid', 'highestbid', HOUR],
    ['runs, and the user is outbid', { bidState: OUTBID, currentBid: 200 }, 'outbid', 'outbid', HOUR],
    ['is about to end', { expires: 0 }, '', 'currentbid', PENDING],
    ['is about to end, and the user leads', { expires: 0, bidState: HIGHEST }, 'highest-bid', 'highestbid', PENDING],
    ['has ended without the user', { tradeState: CLOSED, expires: -1 }, 'expired', 'sold', ENDED],
    ['has ended without a buyer', { tradeState: EXPIRED, expires: -1 }, 'expired', 'currentbid', ENDED],
    ['is won', { tradeState: CLOSED, expires: -1, bidState: BUYNOW }, 'won', 'sold', ENDED],
    ['has sold what the user had', { tradeState: CLOSED, expires: -1, tradeOwner: true }, 'won', 'sold', ENDED],
  ] as const)('%s', (_, options, state, bidLabel, time) => {
    const row = showRow(createAuctioned(options));
    expect(getStates(row)).toEqual(['has-auction-data', ...(state ? [state] : [])]);
    expect(read(row, '.auctionBid .label')).toBe(`*auctioninfo.${bidLabel}.condensed`);
    expect(read(row, '.time')).toBe(time);
  });

  // Sits on both sides of the limits: 60 is not yet under a minute, 15 is not yet under the alarm
  // limit, and 5 is already within the last one. The whole class name is compared, so an extra
  // class fails too.
  test.each([
    [60, 'time'],
    [15, 'time soon'],
    [14, 'time soon alarm-txt'],
    [5, 'time soon alarm-txt expiring'],
  ])('looks more and more urgent: %i s', (expires, classes) => {
    const row = showRow(createAuctioned({ expires }));
    expect(row.getRootElement().querySelector('.time')!.className).toBe(classes);
  });

  test('shows a new bid as soon as it is known, and no price that there is none of', async () => {
    const item = createAuctioned({ buyNowPrice: 0 });
    const row = showRow(item);
    expect(read(row, '.auctionBid .value')).toBe('---');
    // Index 2 is the buy-now value: start price and bid come before it, and the time cell has no
    // `auctionValue` class.
    expect(row.getRootElement().querySelectorAll('.auctionValue .value')[2]!.checkVisibility()).toBe(false);
    // Updates the auction that the row observes, without calling `render`, so the new bid can only
    // appear through the observer. The wait allows for a notification that comes later.
    item.getAuctionData().update(new QVAuctionEntity({ ...item.getAuctionData(), currentBid: 1250, bidState: OUTBID }));
    await vi.waitFor(() => expect(read(row, '.auctionBid .value')).toBe('1,250'));
    expect(getStates(row)).toContain('outbid');
  });

  test('gives way to what else there is to say while the market is closed, and where the list asks for it', () => {
    const item = createAuctioned({});
    const row = showRow(item);
    // The same row changes mode here, so this also checks that the auction classes of the first
    // drawing are removed.
    row.setData(item, undefined, ListItemPriority.PLAYER_STATS);
    row.render();
    expect(getStates(row)).toEqual([]);
    expect(read(row, '.player-stats-data-component')).not.toBe('');

    // Here the row is in its default mode and the auction is valid; only the closed market keeps
    // it from showing.
    vi.spyOn(services.TransferMarket, 'isFeatureEnabledForUser').mockReturnValue(false);
    expect(getStates(showRow(item))).toEqual([]);
  });
});

test('marks what was bought and not yet put anywhere', () => {
  // There is no auction here: the purchased pile and a sale price above 0 are enough for `won`.
  const item = factories.Item.createItem({ ...player, pile: ItemPile.PURCHASED, lastSalePrice: 900 });
  expect(getStates(showRow(item))).toEqual(['won']);
});

test('a player of another kind takes over the card, and what was shown of the first is gone', () => {
  const row = showRow(factories.Item.createItem({ ...player }), (one) => one.setSelected(true));
  const card = row.getRootElement().querySelector('.item');
  row.setData(factories.Item.createItem({ ...player, id: 9 }));
  row.render();
  // The second drawing is of a row that is no longer dirty; it must keep the card and not add
  // another.
  row.render();
  expect(row.getRootElement().querySelector('.item')).toBe(card);
  // A player's card can't show a chemistry style, so this time the card has to be replaced.
  row.setData(factories.Item.createItem({ ...style }));
  row.render();
  // Compares the list of all cards, so an old one left beside the new one would fail.
  expect(Array.from(row.getRootElement().querySelectorAll('.item'), ({ classList }) => classList[1])).toEqual([
    'chemistryStyle',
  ]);
  expect(row.getRootElement().querySelector('.player-stats-data-component')).toBeNull();
  expect(getStates(row)).toEqual(['chemistryStyle']);
});

test('says why a consumable is of no use, and takes the action back', () => {
  const keeper = factories.Item.createItem({ ...player, preferredPosition: 'GK' });
  const actions: string[] = [];
  const row = showRow(keeper, (one) => {
    // An outfield player's style set against a keeper: the row has to explain this and switch the
    // button off.
    one.setComparisonData(factories.Item.createItem({ ...style }));
    one.setAction(UIRowActionClass.ADD, () => actions.push('first'));
    // A row keeps its first action, so `second` must never be recorded.
    one.setAction(UIRowActionClass.SWAP, () => actions.push('second'));
  });
  const button = row.getRootElement().querySelector('.btnAction')!;
  tap(button);
  expect(read(row, '.unapplicableConsumable')).toBe('*panel.applyitem.invaliditem');
  // `setData` leaves the comparison item in place, so the same style is now set against an
  // outfield player, who can use it.
  row.setData(factories.Item.createItem({ ...player }));
  row.render();
  tap(button);
  // One entry proves two things: the tap on the keeper's row did nothing, and the later action was
  // ignored.
  expect(actions).toEqual(['first']);
  expect(row.hasClass('chemistryStyle')).toBe(true);
});

test('a free place in a squad has no name, but a position', () => {
  const slot = { isValid: () => false, generalPosition: PlayerPosition.CB, inPossiblePosition: false };
  const item = factories.Item.createItem({ ...player });
  // Calls `setData` again, now with the slot. The item itself is valid, so the blank name comes
  // from the slot alone.
  const row = showRow(item, (one) => one.setData(item, slot as never));
  expect([read(row, '.name'), read(row, '.slot-position')]).toEqual(['---', '*extendedPlayerInfo.positions.position5']);
});

test('tells of a tap, and shows one active tag however often it is drawn', () => {
  const item = factories.Item.createItem({ ...player });
  const tapped: QVItemEntity[] = [];
  const row = showRow(item, (one) => one.setTapCallback((its) => tapped.push(its)));
  row.render(true);
  row.render(true);
  // A scripted click has a `detail` of 0 and takes the path for screen readers, while `tap` on the
  // next line takes the one for touches. Each must report the item once.
  row.getRootElement().querySelector<HTMLElement>('[role=button]')!.click();
  tap(row.getRootElement().querySelector('.name')!);
  expect(tapped).toEqual([item, item]);
  expect(row.getRootElement().querySelectorAll('.qv-list-active-tag-view')).toHaveLength(1);
});

test('leaves nothing behind', async () => {
  const item = createAuctioned({});
  // One row is made and deallocated before the count, so what a first row sets up once is already
  // there.
  showRow(item).dealloc();
  expect(
    await countLeftovers(() => showRow(item, (row) => row.setAction(UIRowActionClass.ADD, () => {})).dealloc()),
  ).toEqual(NOTHING_LEFT);
});
