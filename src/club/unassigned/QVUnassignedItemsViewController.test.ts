/*
 * Drives the screen of new items with taps, on a phone and on a tablet, against a sandbox club
 * that the tests can change behind the app's back. Each test fills the pile of new items, opens
 * the screen and then looks at the rows, toasts and dialogs. The class on the body has to be set
 * before open is called, since that picks the controller. What changes in the club later reaches
 * the app by marking its cache as dirty and opening the screen or sending a notification.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { definitions, FIRST_TOKEN_ID } from '../../../sandbox/world/football/definitions.ts';
import type { Item } from '../../../sandbox/world/state/Item.ts';
import { tap, untilNextTap } from '../../../test/Finger.ts';
import { expectTruth, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import { repositories, services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVUnassignedItemsSplitViewController } from './QVUnassignedItemsSplitViewController.ts';
import { QVUnassignedItemsViewController } from './QVUnassignedItemsViewController.ts';

const { CLUB, PURCHASED, STORAGE, TRANSFER } = ItemPile;

let game: OpenClub;
/**
 * Set by open and released after each test, so a test has to open the screen.
 */
let stack: QVNavigationController;
let toasts: string[];
/** The club's players of whom a copy can make room. */
let originals: Item[];

beforeEach(async () => {
  game = await openClub();
  // Takes out whatever the club starts with here, so that the row counts below depend only on what
  // a test adds.
  for (const item of game.club.inPile(PURCHASED)) game.club.remove(item);
  // An injury would have a swap refused, which one of the tests below brings about on purpose, so
  // the hurt are left out from the start.
  originals = game.club.inPile(CLUB).filter(({ definition, isUntradeable, loan, injury }) => {
    return definition.type === ItemType.PLAYER && !isUntradeable && !loan && !injury;
  });
  document.body.className = 'phone';
  toasts = hearToasts();
});

afterEach(() => stack.dealloc());

/**
 * Gives null when nothing matches, in spite of its type. That is why the tests wait for an element
 * before they tap it, or tap it within a wait.
 */
const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
/**
 * Sections without items stay in the document and are only hidden, so what can't be seen must not
 * be counted.
 */
const findAll = (selector: string): HTMLElement[] =>
  Array.from(document.querySelectorAll<HTMLElement>(selector)).filter((element) => element.checkVisibility());
const getRows = (): HTMLElement[] => findAll('.listVOQItem:not([inert])');
/** One in the header of each section, or one below a section that stands alone. */
const getBulkButtons = (): HTMLElement[] => findAll('.section-header-btn, .qv-unassigned-items-view--bar > button');

/** Two new players, a copy of one of the club's, and a copy that nobody can buy. */
function fillPile(): void {
  // Looks at all piles of the club, because a player with a copy in any of them might count as a
  // duplicate and not as new.
  const owned = new Set([...game.club.items.values()].map(({ definition }) => definition));
  const fresh = [...definitions().values()].filter((one) => one.type === ItemType.PLAYER && !owned.has(one));
  const { mint } = game.world;
  // With a storage the four items fill three sections: these two are in section 0, the tradeable
  // copy is in 1 and the untradeable one in 2. The section numbers in the tests below rely on
  // this.
  for (const definition of fresh.slice(0, 2)) game.club.add(mint.make(definition), PURCHASED);
  game.club.add(mint.make(originals[0]!.definition), PURCHASED);
  game.club.add(mint.make(originals[1]!.definition, { isUntradeable: true }), PURCHASED);
}

async function open(): Promise<void> {
  const screen = isPhone() ? new QVUnassignedItemsViewController() : new QVUnassignedItemsSplitViewController();
  // Starts without items, as the screen asks for the pile itself once it appears.
  screen.initWithItems([]);
  stack = openScreen(screen);
  await untilIdle();
}

async function choose(section: number, action: string): Promise<void> {
  // The number counts the visible buttons from the top. When only one section has items, number 0
  // is the button in the bar, as the header then has none.
  tap(getBulkButtons()[section]!);
  // Looked up anew on each try, because the popup opens only after the transfer list has been
  // asked for. Texts show as their key with a star in front.
  const getButton = () => findAll('.qv-bulk-action-popup-view button').find((one) => one.textContent === `*${action}`);
  await vi.waitFor(() => expect(getButton()).toBeDefined());
  tap(getButton()!);
}

describe('all items of a section', () => {
  const texts = 'bulkAction.duplicatepopup';

  // The last column tells whether the action first opens the confirmation popup that has to be
  // tapped. The dialog of a quick sale isn't meant by it; that one is recorded in game.dialogs.
  test.each<[section: number, action: string, message: string, asks: boolean]>([
    [0, 'bulkAction.itemspopup.storeAllInClub', 'item.allToClub', false],
    [0, 'bulkAction.itemspopup.sendAllToTradePile', 'item.allToTradePile', false],
    [0, 'bulkAction.itemspopup.quickSell', 'item.allQuickSold', false],
    [1, `${texts}.sendTradePile`, 'item.oneToTradePile', false],
    [1, `${texts}.quickSellTradeable`, 'duplicate.sold', false],
    [2, `${texts}.quickSellUntradeable`, 'duplicate.sold', false],
    [2, `${texts}.storeUntradeable`, 'item.oneToStorage', true],
    [2, `${texts}.swapAllUntradeables`, 'item.oneToClub', true],
  ])('%i %s', async (section, action, message, asks) => {
    fillPile();
    await open();
    expect(getRows()).toHaveLength(4);
    await choose(section, action);
    // Until the popup is there, the tap throws and the wait tries again.
    if (asks) await vi.waitFor(() => tap(find('.qv-action-confirmation-popup-view .primary')));
    await vi.waitFor(() => expect(toasts).toEqual([`*notification.${message}`]));
    await untilIdle();
    const isSwap = message === 'item.oneToClub'; // the club's copy comes here
    // Section 0 loses its two items, which leaves 4 - 2 = 2 rows, and the others lose their only
    // one, which leaves 3. A swap leaves 4, as one item goes and another comes.
    expect(getRows()).toHaveLength(isSwap ? 4 : section === 0 ? 2 : 3);
    await expectTruth(game);
  });
});

test('what is done with the duplicates leaves those for the storage alone', async () => {
  fillPile();
  const manager = game.club.inPile(CLUB).find(({ definition }) => definition.type === ItemType.MANAGER)!;
  // An untradeable copy of a manager joins the tradeable duplicates in section 1, not the section
  // for the storage. So untradeable items are in two sections at once, and the sale may touch only
  // one of them.
  const copy = game.club.add(game.world.mint.make(manager.definition, { isUntradeable: true }), PURCHASED);
  const others = game.club.inPile(PURCHASED).filter((item) => item !== copy);
  await open();
  await choose(1, 'bulkAction.duplicatepopup.quickSellUntradeable');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.duplicate.sold']));
  // The tradeable duplicate of the same section has to stay as well, since only the untradeable
  // ones were sold.
  expect(game.club.inPile(PURCHASED)).toEqual(others);
});

test('what can only be collected stays when all others go to the transfer list, and takes no room there', async () => {
  fillPile();
  const token = game.club.add(game.world.mint.make(FIRST_TOKEN_ID + ItemSubType.PLAYER_PICK_ITEM), PURCHASED);
  await open();
  await resultOf(services.Item.requestTransferItems());
  // Leaves exactly two places, for the two new players. If the token were counted too, three items
  // would need room and the action wouldn't be on offer. The list is asked for first, so that the
  // number in the cache is that of the club.
  repositories.Item.setPileSize(TRANSFER, repositories.Item.numItemsInCache(TRANSFER) + 2);
  await choose(0, 'bulkAction.itemspopup.sendAllToTradePile');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.item.allToTradePile']));
  expect(token.pile).toBe(PURCHASED);
});

describe('offers only what can be done, and tells how many would fit', () => {
  const [send, store] = ['duplicatepopup.sendTradePile', 'duplicatepopup.storeUntradeable'];
  const sales = ['duplicatepopup.quickSellTradeable', 'duplicatepopup.quickSellUntradeable'];
  const swap = 'duplicatepopup.swapAllUntradeables';

  // Room is the number of free places in the pile. Section 0 has two items for the transfer list
  // and section 1 has one; section 2 has two for the storage. With room for some but not all, the
  // disabled row tells about the room, and with none it tells that the pile is full.
  test.each<[section: number, pile: ItemPile, room: number, offers: string[], off: string[]]>([
    [1, TRANSFER, 1, [send, sales[0]!], []],
    [1, TRANSFER, 0, [sales[0]!], ['popup.error.tradetoken.SellItemTradePileFullTitle']],
    [0, TRANSFER, 1, ['itemspopup.storeAllInClub', 'itemspopup.quickSell'], ['transferListRoom']],
    [2, STORAGE, 2, [store, sales[1]!, swap], []],
    [2, STORAGE, 1, [sales[1]!, swap], ['storageRoom']],
    [2, STORAGE, 0, [sales[1]!, swap], ['infopanel.label.storagefull']],
  ])('%i, pile %i, room for %i', async (section, pile, room, offers, off) => {
    fillPile();
    // A second untradeable copy, so that room for one is too little for section 2 but more than
    // nothing.
    game.club.add(game.world.mint.make(originals[2]!.definition, { isUntradeable: true }), PURCHASED);
    await open();
    await resultOf(services.Item.requestTransferItems());
    // Set only after the transfer list has been asked for, and relative to what is in the cache,
    // so the free places come out as the table says whatever the club holds.
    repositories.Item.setPileSize(pile, repositories.Item.numItemsInCache(pile) + room);
    tap(getBulkButtons()[section]!);
    await vi.waitFor(() => expect(find('.qv-bulk-action-popup-view')).not.toBeNull());
    const rows = findAll('.qv-bulk-action-popup-view .qv-button-group > :not(.btn-cancel)');
    // Splits the rows by whether they are disabled and cuts the star and the common prefix from
    // their texts: '*bulkAction.duplicatepopup.sendTradePile' becomes
    // 'duplicatepopup.sendTradePile'.
    const getKeys = (isOff: boolean) =>
      rows
        .filter((row) => row.matches(':disabled') === isOff)
        .map((row) => row.textContent.replace(/\*(bulkAction\.)?/, ''));
    expect([getKeys(false), getKeys(true)]).toEqual([offers, off]);
  });
});

/** Has the back end refuse a request, or the club's copy be of use to nobody. */
const refuse = (path: string, status: number) => () => game.world.faults.add({ path, status, times: 1 });
/**
 * Meant for the player whose untradeable copy fillPile puts into section 2, as that is the one to
 * be swapped.
 */
const injure = (): void => void Object.assign(originals[1]!, { injury: { type: 'leg', games: 2 } });
/**
 * A size of 1 can't hold the two new players, even if the list is empty.
 */
const fillTransferList = (): void => repositories.Item.setPileSize(TRANSFER, 1);

// The last two columns are the toasts and the dialogs that are expected, in their order. The
// dialogs include questions that come before the trouble, such as the one about a quick sale.
test.each<[string, prepare: () => void, section: number, action: string, toasts: string[], dialogs: string[]]>([
  ['a move is refused', refuse('/item', 409), 0, 'itemspopup.storeAllInClub', ['*notification.item.moveFailed'], []],
  [
    'a sale is refused',
    refuse('/item', 409),
    0,
    'itemspopup.quickSell',
    ['*notification.item.quickSellFailed'],
    ['*infopanel.label.discardall'],
  ],
  ['the game is down', refuse('/item', 500), 0, 'itemspopup.storeAllInClub', [], ['*popup.error.serverdownTitle']],
  [
    'the transfer list has filled up',
    fillTransferList,
    0,
    'itemspopup.sendAllToTradePile',
    [],
    ['*popup.confirmation.sendAllToTransferListTitle', '*popup.error.tradetoken.SellItemTradePileFullTitle'],
  ],
  [
    "the club's copy can't be looked at",
    refuse('/item', 409),
    2,
    'duplicatepopup.swapAllUntradeables',
    ['*popup.error.activesquad.SwapPlayerFailed'],
    [],
  ],
  [
    "the club's copy is hurt",
    injure,
    2,
    'duplicatepopup.swapAllUntradeables',
    ['*popup.error.item.InjuredOrSuspended'],
    [],
  ],
])('says once that %s', async (_, prepare, section, action, expected, dialogs) => {
  // Skips the question before a swap, so that the last two cases get straight to the refusal.
  services.UserSettings.setSwapDuplicatesWarningSkip(true);
  fillPile();
  await open();
  tap(getBulkButtons()[section]!);
  await vi.waitFor(() => expect(find('.qv-bulk-action-popup-view')).not.toBeNull());
  // Comes only now that the popup is open, so the trouble meets an action that was on offer and
  // not the opening of the screen or the popup.
  prepare();
  tap(findAll('.qv-bulk-action-popup-view button').find((one) => one.textContent === `*bulkAction.${action}`)!);
  await vi.waitFor(() => expect([toasts, game.dialogs]).toEqual([expected, dialogs]));
  await untilIdle();
  // Looked at again when all has come to rest, as a second message could still have followed the
  // first. All four rows have to be there, because nothing was moved or sold.
  expect([toasts, game.dialogs, getRows().length]).toEqual([expected, dialogs, 4]);
});

test.each([
  ['for this run of the app', false],
  ['for good', true],
])('whoever has agreed to store duplicates is not asked again %s', async (_, isForGood) => {
  const { mint } = game.world;
  const addCopy = (original: Item) => game.club.add(mint.make(original.definition, { isUntradeable: true }), PURCHASED);
  addCopy(originals[0]!);
  await open();
  // The copy is the only new item, so section 0 is the one for the storage and its button is in
  // the bar.
  await choose(0, 'bulkAction.duplicatepopup.storeUntradeable');
  await vi.waitFor(() => expect(find('.qv-action-confirmation-popup-view')).not.toBeNull());
  // Has to be tapped before the popup is confirmed, as that closes the question.
  if (isForGood) tap(find('.qv-action-confirmation-popup-view [role]'));
  tap(find('.qv-action-confirmation-popup-view .primary'));
  await vi.waitFor(() => expect(toasts).toHaveLength(1));
  await untilIdle();
  stack.dealloc();
  // What was agreed for this run is gone with the session, so the second time only the lasting
  // choice can spare the question. In the other case the session stays.
  if (isForGood) sessionStorage.clear(); // the app has been started anew
  addCopy(originals[1]!);
  // The copy was added behind the app's back, so the cached pile must not be used again.
  repositories.Item.setDirty();
  await open();
  await choose(0, 'bulkAction.duplicatepopup.storeUntradeable');
  // The confirmation isn't tapped this time. If it were asked for, the second toast would never
  // come.
  await vi.waitFor(() => expect(toasts).toHaveLength(2));
});

// Only an answer without items may be told as empty. A refusal and a lost connection share the
// other heading.
test.each<[string, () => void, string]>([
  ['nothing new', () => {}, '*newitems.emptymessage'],
  ['no answer', () => game.world.faults.add({ path: '/purchased', status: 409 }), '*newitems.unavailable'],
  ['no connection', () => vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false), '*newitems.unavailable'],
])('tells %s from the others', async (_, prepare, heading) => {
  prepare();
  await open();
  await vi.waitFor(() => expect(find('.base-no-results-title')?.textContent).toBe(heading));
  // With no items on screen the message in the list says it all, so no toast comes on top.
  expect(toasts).toEqual([]);
});

test('without a storage, duplicates are all of one kind; and what can only be collected has no bulk actions', async () => {
  // Has to come before open, as the controller reads the setting when it is made.
  services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.STORAGE_PILE_ENABLED, false);
  fillPile();
  // The first two are the new players, as fillPile adds them first. That leaves the two copies,
  // and the token that follows is alone in its section.
  for (const item of game.club.inPile(PURCHASED).slice(0, 2)) game.club.remove(item);
  game.club.add(game.world.mint.make(FIRST_TOKEN_ID + ItemSubType.PLAYER_PICK_ITEM), PURCHASED);
  await open();
  const sections = findAll('.qv-sectioned-item-list-view');
  // The token is the 1. The tradeable and the untradeable copy are the 2, as they now share a
  // section.
  expect(sections.map((one) => one.querySelectorAll('.listVOQItem').length)).toEqual([1, 2]);
  // Two sections have items, so the bar is hidden, and the header of the token has no button.
  expect(getBulkButtons()).toHaveLength(1);
});

test('a tablet stays with the chosen item while others come and go, and shows none when there is none', async () => {
  document.body.className = 'landscape';
  fillPile();
  await open();
  await vi.waitFor(() => expect(find('.DetailView')).not.toBeNull());
  tap(getRows()[2]!.querySelector('.name')!);
  const getChosen = () => find('.selected .name')?.textContent;
  const chosen = getRows()[2]!.querySelector('.name')!.textContent;
  await untilNextTap();
  tap(find('.accordian'));
  await vi.waitFor(() => expect(findAll('.panelActions')).toHaveLength(1));
  const price = find('.panelActions input') as HTMLInputElement;
  price.value = '9000';
  price.dispatchEvent(new Event('change'));
  // Read back from the field, which may write the number in its own way.
  const typed = price.value;
  game.club.add(game.world.mint.make(originals[2]!.definition), PURCHASED);
  repositories.Item.setDirty();
  // Names no items, so the screen has to ask for the pile anew and can't just add one to its list.
  getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, game, {});
  await vi.waitFor(() => expect([getRows().length, getChosen()]).toEqual([5, chosen]));
  // The price that was typed shows that the details weren't built anew when the list changed
  // around them.
  expect([price.checkVisibility(), price.value]).toEqual([true, typed]);
  for (const item of game.club.inPile(PURCHASED)) game.club.remove(item);
  repositories.Item.setDirty();
  getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, game, {});
  await vi.waitFor(() => expect([getRows().length, findAll('.DetailView').length]).toEqual([0, 0]));
});

test('on a tablet the list marks the item whose card was tapped beside the current one', async () => {
  document.body.className = 'landscape';
  fillPile();
  await open();
  await vi.waitFor(() => expect(findAll('.detail-card')).toHaveLength(4));
  const name = getRows()[1]!.querySelector('.name')!.textContent;
  await untilNextTap();
  // The second card belongs to the second row, so the mark has to move there although the list
  // itself wasn't tapped.
  tap(findAll('.detail-card')[1]!);
  await vi.waitFor(() => expect(find('.selected .name').textContent).toBe(name));
});

test('on a tablet an item leaves the list also when the user has gone on to another before its move was done', async () => {
  document.body.className = 'landscape';
  fillPile();
  await open();
  await vi.waitFor(() => expect(getRows()).toHaveLength(4));
  const chosen = find('.selected .name').textContent;
  // Must not be the item whose details show, because the details take care of that one themselves
  // and the list wouldn't be put to the test.
  const other = repositories.Item.getUnassignedItems().find(
    (item) => item.isMovable() && item.getStaticData().name !== chosen,
  )!;
  // Goes through the service and not through the screen, like a move that is done only after the
  // user has turned to another item.
  services.Item.move([other], CLUB);
  await vi.waitFor(() => expect([getRows().length, find('.selected .name').textContent]).toEqual([3, chosen]));
});
