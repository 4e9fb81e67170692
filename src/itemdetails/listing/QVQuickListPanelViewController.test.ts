/*
 * Works the form for listing an item by taps and typed prices on a real details screen, and checks
 * the market, the toasts and what was sent. Before each test a club is opened and an item without
 * a valid auction is taken from the transfer list and shown, with the form still closed. openForm
 * has to come first wherever prices or the list button are needed. Tests of double taps stop the
 * clock so that both taps fall at the same moment, and refusals come from faults added to the
 * world.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Finger, tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { answerDialogs, findButton, press, showDetails, type ShownDetails } from '../../../test/showDetails.ts';
import { QVCurrencyInputControl } from '../../cards/search/prices/QVCurrencyInputControl.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { repositories, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { followTaps } from '../../ui/base/presentation/secondTaps.ts';

const OPEN = 'infopanel.label.quickList';
/**
 * Can be found only while the form is open, which is how the tests tell open from closed.
 */
const LIST = 'infopanel.label.listitem';

let open: OpenClub;
/** Waits on the transfer list. */
let item: QVItemEntity;
let shown: ShownDetails;

beforeEach(async () => {
  open = await openClub();
  const { response } = await resultOf(services.Item.requestTransferItems());
  // Skips items with a valid auction, whose old prices could otherwise replace the widest ones in
  // the form.
  item = response!.items.find((one) => !one.getAuctionData().isValid())!;
  shown = await showDetails(open, [item]);
  // Leaves out the requests made while setting up.
  open.sent.length = 0;
});

afterEach(() => shown.stack.dealloc());

/**
 * The first bid comes first and the price to buy at once second; the duration is a select and so
 * isn't among them.
 */
const getInputs = () => Array.from(document.querySelectorAll<HTMLInputElement>('.panelActions input'));
/**
 * Drops the separators, so that 10,000 is read as 10000.
 */
const getPrices = () => getInputs().map(({ value }) => Number(value.replace(/\D/g, '')));

async function openForm(): Promise<void> {
  press(OPEN);
  // The form opens only after the transfer list, and if need be the price limits, have been
  // requested.
  await vi.waitFor(() => expect(findButton(LIST)).toBeDefined());
}

/**
 * Setting a value by script raises no change event, so it is sent by hand; the form corrects
 * prices only when it hears one.
 */
function type(input: HTMLInputElement, value: number): void {
  input.value = String(value);
  input.dispatchEvent(new Event('change'));
}

test('lists within the item’s price limits and for the chosen time, which the next item starts with', async () => {
  await openForm();
  const { minimum, maximum } = item.getPriceLimits()!;
  expect(getPrices()).toEqual([minimum, maximum]);
  const picker = document.querySelector('select')!;
  // Index 3 is 12 hours, which the market must get as 12 × 3600 = 43200 seconds.
  picker.selectedIndex = 3;
  picker.dispatchEvent(new Event('change'));
  press(LIST);
  await vi.waitFor(() => expect(document.querySelector('.transferPanel')).not.toBeNull());
  expect(open.world.market.all().find((auction) => auction.item.id === item.id)).toMatchObject({
    startingBid: minimum,
    buyNowPrice: maximum,
    duration: 43200,
  });
  // The choice is remembered for the next form, and the listing was the only change sent.
  expect([repositories.Item.cachedDurationIndex, getChanges(open).length]).toEqual([3, 1]);
  expect(shown.toasts).toEqual([['tradepile.dock.categories.current', UINotificationType.POSITIVE]]);
});

test('the second tap of a double tap neither closes the form nor reaches what has scrolled under the finger', async () => {
  const stopFollowing = followTaps();
  // However long the form takes to open, the next tap still counts as following at once.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now());
  await openForm();
  // Would close the form again if the controller didn't drop the second tap on opening.
  tap(findButton(OPEN)!);
  clock.mockRestore();
  stopFollowing();
  expect(findButton(LIST)).toBeDefined();
});

test('the second tap of a double tap goes to nothing that has come to lie there', async () => {
  await openForm();
  const stopFollowing = followTaps();
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now());
  tap(findButton(LIST)!);
  // Listens on the body to show that the second tap is stopped altogether, and not just ignored by
  // the button.
  const heard = vi.fn();
  document.body.addEventListener('touchend', heard);
  tap(findButton(LIST)!);
  expect(heard).not.toHaveBeenCalled();
  // The body outlives the test, so the listener has to be taken off again.
  document.body.removeEventListener('touchend', heard);
  clock.mockRestore();
  stopFollowing();
  await vi.waitFor(() => expect(document.querySelector('.transferPanel')).not.toBeNull());
});

test('a press that began on the form of one item doesn’t list the next one', async () => {
  const { response } = await resultOf(services.Item.requestTransferItems());
  // Replaces the screen from the setup with one of two items, so that another item follows when
  // the first is gone.
  shown.stack.dealloc();
  shown = await showDetails(open, [
    item,
    response!.items.find((one) => one !== item && !one.getAuctionData().isValid())!,
  ]);
  await openForm();
  const finger = new Finger(findButton(LIST)!);
  // The finger stays down while the item changes beneath it.
  finger.press();
  await resultOf(services.Item.discard(item));
  // The next item's form begins closed, so the list button disappears.
  await vi.waitFor(() => expect(findButton(LIST)).toBeUndefined());
  // Taken after the discard, so that only a change caused by lifting the finger would make a
  // difference.
  const changes = getChanges(open);
  finger.lift();
  // Waits for one more request, to give an unwanted listing time to be sent.
  await resultOf(services.User.requestCurrencies());
  expect(getChanges(open)).toEqual(changes);
});

test('the price to buy at once stays above the first bid', async () => {
  await openForm();
  const { minimum } = item.getPriceLimits()!;
  const [bid, buy] = getInputs() as [HTMLInputElement, HTMLInputElement];
  type(buy, minimum * 2);
  // The bid goes past the other price, which has to move up above it.
  type(bid, minimum * 4);
  const [first, second] = getPrices() as [number, number];
  expect(second).toBeGreaterThan(first);
  // Now the other price falls below the bid, and this time the bid has to give way.
  type(buy, minimum * 2);
  expect(getPrices()[0]).toBeLessThan(getPrices()[1]!);
  // A later press on the same button closes the form.
  press(OPEN);
  expect(findButton(LIST)).toBeUndefined();
});

test('after a price was corrected, quick taps on − all count, and a double tap on the button lists nothing', async () => {
  await openForm();
  const stopFollowing = followTaps();
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now());
  const { maximum } = item.getPriceLimits()!;
  const buy = getInputs()[1]!;
  const tapTwice = (button: Element): void => {
    buy.focus();
    // Too high, and written without a change event, so that the correction comes only with the tap
    // that follows.
    buy.value = String(maximum * 2);
    tap(button);
    tap(button);
  };
  const { getIncrementBelowVal } = QVCurrencyInputControl;
  // The typed price is first corrected to the maximum, then each of the two taps takes off one
  // step.
  const lower = getIncrementBelowVal(getIncrementBelowVal(maximum));
  tapTwice(document.querySelectorAll('.panelActions .decrement-value')[1]!);
  expect(getPrices()[1]).toBe(lower);
  tapTwice(findButton(LIST)!);
  // Corrected, but not listed: the form is still there with its prices.
  expect(getPrices()[1]).toBe(maximum);
  clock.mockRestore();
  stopFollowing();
  type(buy, lower);
  press(LIST);
  await vi.waitFor(() => expect(document.querySelector('.transferPanel')).not.toBeNull());
  // The lower price shows that this last press made the listing, and not the double tap at the
  // maximum.
  expect(open.world.market.all().find((auction) => auction.item.id === item.id)?.buyNowPrice).toBe(lower);
});

test('keeps what was typed while another screen lies on the item’s', async () => {
  await openForm();
  const { minimum } = item.getPriceLimits()!;
  // Kept to recognise when the screen has built a new panel after coming back.
  const panel = document.querySelector('.DetailPanel');
  type(getInputs()[0]!, minimum * 2);
  shown.stack.pushViewController(new KXViewController());
  shown.stack.popViewController();
  await vi.waitFor(() => expect(document.querySelector('.DetailPanel')).not.toBe(panel));
  // The typed bid, twice the minimum, must survive the new panel, and the form must still be open
  // and usable.
  expect([getPrices()[0], findButton(LIST)?.disabled]).toEqual([minimum * 2, false]);
});

test('says when the limits have changed, and holds to the new ones', async () => {
  await openForm();
  const { minimum, maximum } = item.getPriceLimits()!;
  // Refuses a single listing; the controller then asks for the limits again to find out why.
  open.world.faults.add({ path: '/auctionhouse', method: 'POST', status: 403, times: 1 });
  // The bottom of the band doubles, so the offered bid is now too low while the top still holds.
  const fields = { 0: { minPrice: minimum * 2, maxPrice: maximum } };
  open.world.faults.add({ path: '/marketdata/item/pricelimits', fields });
  press(LIST);
  await vi.waitFor(() => expect(shown.toasts).toEqual([['popup.error.list.priceLimits', UINotificationType.NEGATIVE]]));
  // The bid is moved up to the new bottom, and the price to buy at once stays as it was.
  expect(getPrices()).toEqual([minimum * 2, maximum]);
});

test('stays closed when the user can’t sell more', async () => {
  const titles = answerDialogs(true);
  // With room for a single listing, the auctions already running fill the list.
  repositories.Item.setPileSize(ItemPile.TRANSFER, 1);
  press(OPEN);
  await vi.waitFor(() => expect(titles).toEqual(['popup.error.list.forbidden.title']));
  expect(findButton(LIST)).toBeUndefined();
});

// The 403 here comes with unchanged price limits, so it gets the general message and not the one
// about limits. 494 has no text of its own in the controller and falls back to InvalidState.
test.each([
  [403, 'popup.error.list.forbidden.message'],
  [461, 'popup.error.list.PermissionDenied'],
  [473, 'popup.error.tradetoken.SellItemTradePileFull'],
  [494, 'popup.error.list.InvalidState'],
])('a refusal with %i is explained, and the user can try again', async (status, toast) => {
  await openForm();
  open.world.faults.add({ path: '/auctionhouse', method: 'POST', status });
  press(LIST);
  await vi.waitFor(() => expect(shown.toasts).toEqual([[toast, UINotificationType.NEGATIVE]]));
  // A refusal leaves the form open with its button enabled.
  expect(findButton(LIST)!.disabled).toBe(false);
});
