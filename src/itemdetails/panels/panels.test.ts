import { beforeEach, describe, expect, test, vi } from 'vitest';
import { layPitch, squadOf } from '../../../test/layPitch.ts';
import { getChoices } from '../../../test/showDetails.ts';
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../backend/wire/market.ts';
import { GrammaticalGender } from '../../core/texts/grammar.ts';
import { LimitedUseType, ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import { QVAuctionEntity, type QVAuctionOptions } from '../../items/records/auctions/QVAuctionEntity.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import type { ItemActionPanelView } from './ItemActionPanelView.ts';
import type { ItemSituation } from './ownItemActions.ts';
import { QVAuctionActionPanelView } from './QVAuctionActionPanelView.ts';
import { QVDefaultActionPanelView } from './QVDefaultActionPanelView.ts';
import { QVDiscardedItemActionPanelView } from './QVDiscardedItemActionPanelView.ts';
import { QVDuplicateLoanActionPanelView } from './QVDuplicateLoanActionPanelView.ts';
import { QVTransferActionPanelView } from './QVTransferActionPanelView.ts';

/**
 * Nothing is full and there is no squad or stadium slot; the rows override single fields.
 */
const usual: ItemSituation = { isActiveSquad: true, isTransferListFull: false, isStorageFull: false };
const { CLUB, PURCHASED, STORAGE, TRANSFER } = ItemPile;

beforeEach(() => {
  layPitch();
  // With favourites off, the heart button stays out of the expected lists. No restores left is
  // what blocks the button in the last test of the file.
  services.Item = { isFavoritePlayersEnabled: () => false, getDiscardRestoresLeft: () => 0 } as typeof services.Item;
  // COMPARE is offered only while this is true.
  services.TransferMarket = { isFeatureEnabledForUser: () => true } as typeof services.TransferMarket;
  // The amount matters for the auction rows: a next bid of 20,250 is more than the user has.
  services.User = { getUser: () => ({ coins: { amount: 20000 } }) } as unknown as typeof services.User;
  // Lets storable copies go to storage instead of to the transfer list.
  services.Configuration.setFeatureEnabled('enableStoragePile', true);
});

/**
 * The options come last in the spread, so they can replace even the id. A panel has to be
 * initialized before it is rendered, and replacing the body's children removes the panel of an
 * earlier call.
 */
function show(panel: ItemActionPanelView, options: QVItemEntityOptions, situation = usual): HTMLElement {
  panel.init();
  panel.render(new QVItemEntity({ id: 1, definitionId: 1, stackCount: 1, ...options }), situation);
  document.body.replaceChildren(panel.getRootElement());
  return panel.getRootElement();
}

/** What shows beside the buttons: names and values in turn. */
const getFacts = (): string[] =>
  Array.from(document.querySelectorAll<HTMLElement>('.subHeading, .subContent'))
    .filter((element) => element.checkVisibility() && element.textContent)
    .map(({ textContent }) => textContent!.replace('*', ''));

/**
 * Hidden buttons are left out, since a panel may hold buttons that don't apply to the item. Only
 * the first asterisk in a text is removed.
 */
const getBlocked = (): string[] =>
  Array.from(document.querySelectorAll<HTMLButtonElement>('button[disabled]'))
    .filter((button) => button.checkVisibility())
    .map(({ textContent }) => textContent!.replace('*', ''));

const TO_TRANSFERS = 'infopanel.label.sendTradePile';
const TO_CLUB = 'infopanel.label.storeInClub';
const TO_STORAGE = 'infopanel.label.sendToStorage';
const SWAP = 'infopanel.button.swap';
/**
 * The 0 at the end is the value in coins, which follows the label; these items have no discard
 * value set.
 */
const SELL = 'infopanel.label.quickSell0';
const UNTRADEABLE = 'infopanel.label.untradeable';
const FULL = 'popup.error.tradetoken.SellItemTradePileFullTitle';
const APPOINT = 'infopanel.button.sendtosquad';
const APPLY = 'panel.applyitem.button';
const COMPARE = 'infopanel.label.findallitems';
const PRESET = 'infopanel.label.applyPreset';

// The expected choices stand in the order of the ownItemActions table, so moving an entry there
// changes these rows.
describe('the user’s own items: what can be done, and what can’t', () => {
  const slot = { holdsItem: false, emptiable: true };
  // The duplicateId makes it a duplicate, which turns the text for the club into the one for a
  // swap.
  const copy = { pile: PURCHASED, duplicateId: 9 };

  // A row without a fifth entry expects no blocked button. In the loan row, loans: 3 makes the
  // item one of limited use: the transfer list is blocked although tradable is true, and COMPARE
  // changes its text to the market search.
  test.each<[string, QVItemEntityOptions, Partial<ItemSituation>, choices: string[], blocked?: string[]]>([
    ['a player of the club', { pile: CLUB, tradable: true }, {}, [APPLY, TO_TRANSFERS, COMPARE, SELL]],
    [
      'with a full transfer list',
      { pile: CLUB, tradable: true },
      { isTransferListFull: true },
      [APPLY, COMPARE, SELL],
      [FULL],
    ],
    ['who can’t be traded', { pile: CLUB }, { isTransferListFull: true }, [APPLY, COMPARE, SELL], [UNTRADEABLE]],
    [
      'on loan',
      { pile: CLUB, tradable: true, loans: 3 },
      {},
      [APPLY, 'infopanel.button.searchmarket', SELL],
      [UNTRADEABLE],
    ],
    ['on the transfer list', { pile: TRANSFER, tradable: true }, {}, [TO_CLUB, COMPARE, SELL]],
    ['a copy that can’t be traded', copy, {}, [SWAP, TO_STORAGE, COMPARE, SELL]],
    ['with full storage', copy, { isStorageFull: true }, [SWAP, COMPARE, SELL], ['infopanel.label.storagefull']],
    ['a copy in storage', { pile: STORAGE, duplicateId: 9 }, {}, [COMPARE, SELL], [UNTRADEABLE]],
    [
      'a woman as manager',
      { pile: CLUB, type: ItemType.MANAGER, gender: GrammaticalGender.FEMININE },
      {},
      [`IWL_${PRESET}`, APPLY, APPOINT, COMPARE, SELL],
      [UNTRADEABLE],
    ],
    [
      'a ball for the stadium',
      { pile: CLUB, type: ItemType.BALL, tradable: true },
      { stadiumSlot: slot },
      ['navbar.label.makeactive.item', TO_TRANSFERS, COMPARE, SELL],
    ],
    [
      'the stadium’s ball',
      { pile: CLUB, type: ItemType.BALL, tradable: true },
      { stadiumSlot: { ...slot, holdsItem: true } },
      ['panel.button.emptyStadiumSlot', COMPARE],
      ['navbar.label.itemalreadyactive'],
    ],
  ])('%s', (_, options, situation, choices, blocked = []) => {
    show(new QVDefaultActionPanelView(), options, { ...usual, ...situation });
    // Both lists are compared at once, so a failure shows on which side a button turned up.
    expect([getChoices(), getBlocked()]).toEqual([choices, blocked]);
  });

  test('a manager who is in the squad is not offered to it, which the panel says', () => {
    // The same data makes two separate objects, one in the squad and one in the panel, so the
    // squad must recognize the manager by his data and not by the object.
    const manager = { id: 7, definitionId: 7, type: ItemType.MANAGER, pile: CLUB };
    const squad = squadOf([]);
    squad.addItemToSlot(23, new QVItemEntity({ ...manager, stackCount: 1 }));
    squad.setActive(true);
    const root = show(new QVDefaultActionPanelView(), manager, { ...usual, squad });
    // Compared with the manager's row above, only APPOINT is gone, and the preset text has no
    // prefix as no gender is given.
    expect(getChoices()).toEqual([PRESET, APPLY, COMPARE, SELL]);
    expect(root.querySelector('.qv-item-details--squad-indicator')!.checkVisibility()).toBe(true);
  });

  // The second row has both prices, and the bid of 650 wins over the last sale price of 700. With
  // neither price nor auction data, nothing is shown.
  test.each([
    [{ lastSalePrice: 700 }, {}, ['infopanel.label.prevBoughtPrice', '700']],
    [{ lastSalePrice: 700 }, { currentBid: 650 }, ['infopanel.label.congratulations', '650']],
    [{}, { tradeState: AuctionTradeStateEnum.EXPIRED, startingBid: 900 }, ['infopanel.label.lastListedPrice', '900']],
    [{}, {}, []],
  ])('%o with the auction %o cost %o', (options, auction, facts) => {
    show(new QVDefaultActionPanelView(), { ...options, auction: new QVAuctionEntity(auction) });
    expect(getFacts()).toEqual(facts);
  });
});

test.each([
  [ItemSubType.FREE_COINS, 'infopanel.label.collectcoins', ['card.desc.FreeCreditsDesc', '5,000']],
  [ItemSubType.FREE_PACK, 'infopanel.label.claimpack', []],
  [
    ItemSubType.PREMIUM_PASS_TOKEN,
    'infopanel.label.claimpremiumpass',
    ['card.title.premiumpasstoken', 'card.desc.misc.premiumpasstoken.short.default'],
  ],
  [ItemSubType.COIN_BOOST, 'infopanel.label.redeem', []],
])('a reward of the kind %i can only be redeemed', (subtype, redeem, facts) => {
  // This item only serves to get static data to fill in; the item that is shown is built from it
  // below.
  const item = new QVItemEntity({ type: ItemType.MISC });
  // Every row gets the amount, but only the coins show it, as 5,000. The pack and the boost have
  // no summary, so their facts are empty.
  item.getStaticData().amount = 5000;
  show(new QVDefaultActionPanelView(), {
    type: ItemType.MISC,
    subtype,
    pile: PURCHASED,
    staticData: item.getStaticData(),
  });
  expect([getChoices(), getFacts()]).toEqual([[redeem], facts]);
});

describe('someone else’s auction', () => {
  const running = { tradeId: '5', expires: 600, timestamp: Date.now(), tradeState: AuctionTradeStateEnum.ACTIVE };
  // The timestamp is set again for each call, because the one in running dates from when the tests
  // were collected.
  const showAuction = (options: QVAuctionOptions) =>
    show(new QVAuctionActionPanelView(), {
      auction: new QVAuctionEntity({ ...running, timestamp: Date.now(), ...options }),
    });

  // Without a bid the next one is the starting price, 10,000. After a bid of 10,000 it is 10,250.
  // After 950 it would reach the price of 1,000, so the item can only be bought. After 20,000 it
  // is 20,250, which is beyond the user's 20,000 coins, as is the price of 50,000.
  test.each([
    ['without a bid', { startingBid: 10000, buyNowPrice: 10250 }, 'startprice', '10,000', true, true],
    ['with a bid', { startingBid: 500, currentBid: 10000 }, 'currentbid', '10,250', true, false],
    ['that leaves no room below the price', { currentBid: 950, buyNowPrice: 1000 }, 'currentbid', '1,000', false, true],
    ['that is too dear', { currentBid: 20000, buyNowPrice: 50000 }, 'currentbid', '20,250', false, false],
  ])('%s: the next bid, and whether it can be made', (_, options, title, bid, canBid, canBuy) => {
    const root = showAuction(options);
    expect(getFacts()).toContain(`auctioninfo.${title}`);
    expect(root.querySelector('input')!.value).toBe(bid);
    expect(getChoices().includes('infopanel.button.placebid')).toBe(canBid);
    // Only the start is compared, since the price follows the label.
    expect(getChoices().some((choice) => choice.startsWith('infopanel.label.buynowfor'))).toBe(canBuy);
  });

  test.each([
    ['winning', AuctionBidStateEnum.HIGHEST],
    ['outbid', AuctionBidStateEnum.OUTBID],
  ])('says that the user is %s', (label, bidState) => {
    showAuction({ startingBid: 500, currentBid: 500, bidState });
    expect(getFacts()).toContain(`dock.label.${label}`);
  });

  test('an arrow tells once that someone has bid more', () => {
    // Has to come before the panel is shown, or its timer would be a real one that can't be moved
    // forward below.
    vi.useFakeTimers();
    const root = showAuction({ currentBid: 500, bidState: AuctionBidStateEnum.OUTBID });
    expect(root.querySelector('.currencyIncreaseRed')).not.toBeNull();
    vi.advanceTimersByTime(3000);
    expect(root.querySelector('.currencyIncreaseRed')).toBeNull();
    // With no timer left, the arrow can't come back by itself.
    expect(vi.getTimerCount()).toBe(0);
  });
});

// The first row sets no buy now price and no bid, which show as 0 and as dashes.
test.each([
  ['on the market', {}, ['startprice', '500', 'buynowprice', '0', 'boughtfor', '---'], []],
  [
    'sold',
    { currentBid: 800, tradeState: AuctionTradeStateEnum.CLOSED },
    ['finalprice', '800'],
    ['infopanel.button.remove'],
  ],
])('the user’s own item that is %s', (_, options, facts, choices) => {
  const auction = new QVAuctionEntity({
    tradeId: '5',
    startingBid: 500,
    expires: 600,
    timestamp: Date.now(),
    tradeOwner: true,
    tradeState: AuctionTradeStateEnum.ACTIVE,
    ...options,
  });
  show(new QVTransferActionPanelView(), { auction });
  // The expected facts must be there, but others may be too, and their order isn't checked.
  expect(getFacts().map((fact) => fact.replace('auctioninfo.', ''))).toEqual(expect.arrayContaining(facts));
  expect(getChoices()).toEqual(choices);
});

describe('a player on loan whom the club has on loan already', () => {
  // In seconds, as are the end times that are built on it below.
  const now = Math.floor(Date.now() / 1000);

  // In the second row one loan ended 50 seconds ago, the other has 90,000 seconds left (25 hours),
  // and together they have 180,000 (50 hours). That gives one text for under a second and two in
  // days.
  test.each<[string, QVItemEntityOptions, facts: string[], choice: string]>([
    [
      'matches add up',
      { loans: 3 },
      ['panel.label.games', 'panel.label.games', 'panel.label.games'],
      'common.dialog.ok',
    ],
    [
      'times add up',
      { loansInfo: { type: LimitedUseType.USER_TIME_LIMIT_LOAN, value: now + 90000 } },
      ['timespan.listview.underseconds', 'timespan.days', 'timespan.days'],
      'common.dialog.ok',
    ],
    [
      'one that ends for everybody can only be sold',
      { loansInfo: { type: LimitedUseType.GLOBAL_TIME_LIMIT_LOAN, value: now } },
      [],
      SELL,
    ],
  ])('%s', (_, options, facts, choice) => {
    const item = new QVItemEntity({ id: 1, stackCount: 1, duplicateId: 2, duplicateItemLoans: 1, ...options });
    // These end times are set on the finished item, not passed as options.
    Object.assign(item, { duplicateEndTime: now - 50, duplicateCombinedEndTime: now + 180000 });
    const panel = new QVDuplicateLoanActionPanelView();
    // Initializes the panel and puts it into the document with a plain item; the next line renders
    // it again with the item under test.
    show(panel, {});
    panel.render(item);
    // Names and values take turns, so the odd positions hold the values.
    expect(getFacts().filter((_fact, index) => index % 2 === 1)).toEqual(facts);
    expect(getChoices()).toEqual([choice]);
  });
});

test('a sold item can’t be had back when the user has had back too many', () => {
  show(new QVDiscardedItemActionPanelView(), { discardDate: 5 });
  expect(getBlocked()).toEqual(['undoDiscard.button.recover0']);
});
