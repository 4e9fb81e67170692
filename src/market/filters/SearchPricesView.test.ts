/*
 * Drives the two price ranges through their real inputs and buttons and checks how one changed
 * price moves the other three. Every test gets a fresh view in the document, built before `init`
 * runs. Prices travel as tuples in the order lowest bid, highest bid, lowest price to buy, highest
 * price to buy, which is also the order of the inputs on the page.
 */
import { beforeEach, expect, test } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { useLocale } from '../../../test/useLocale.ts';
import { SearchPricesView, type SearchPrices } from './SearchPricesView.ts';

type Prices = readonly [minBid: number, maxBid: number, minBuy: number, maxBuy: number];

let view: SearchPricesView;
let inputs: HTMLInputElement[];

beforeEach(() => {
  useLocale();
  view = new SearchPricesView();
  document.body.append(view.getRootElement());
  view.init();
  inputs = Array.from(document.querySelectorAll('input'));
});

/**
 * Relies on `getPrices` building its object in the order of the tuple; a reordered literal there
 * would break the comparisons here.
 */
const getPrices = (): number[] => Object.values(view.getPrices());

function setPrices([minBid, maxBid, minBuy, maxBuy]: Prices): void {
  view.setPrices({ minBid, maxBid, minBuy, maxBuy });
}

function type(index: number, price: number): void {
  // Setting `value` from a script fires no event, so the `change` that a user would cause has to
  // be sent by hand.
  inputs[index]!.value = String(price);
  inputs[index]!.dispatchEvent(new Event('change'));
}

// Pushes can chain. With 2900, 3000, 3100, 9000 and a last price of 3000, the highest bid drops to
// 2900, which in turn sends the first bid to 2800, and then the lowest price to buy drops to 2900.
test.each<[what: string, before: Prices, index: number, price: number, after: Prices]>([
  ['a higher first bid raises the highest', [0, 4000, 0, 0], 0, 5000, [5000, 5100, 0, 0]],
  ['a higher first bid raises the price to buy', [0, 0, 8000, 0], 0, 10000, [10000, 0, 10250, 0]],
  ['a higher last bid raises the highest price to buy', [0, 3000, 0, 4000], 1, 4000, [0, 4000, 0, 4100]],
  ['a lower last bid lowers the first', [3000, 5000, 0, 0], 1, 3000, [2900, 3000, 0, 0]],
  ['a lower price to buy lowers the bid', [5000, 0, 9000, 0], 2, 5000, [4900, 0, 5000, 0]],
  ['a lower last price to buy lowers everything', [2900, 3000, 3100, 9000], 3, 3000, [2800, 2900, 2900, 3000]],
  ['nothing is bought for 150', [0, 0, 500, 0], 2, 150, [0, 0, 0, 0]],
  ['at the top there is no price above', [0, 14999000, 0, 0], 0, 15000000, [14999000, 14999000, 0, 0]],
])('%s', (_, before, index, price, after) => {
  setPrices(before);
  type(index, price);
  expect(getPrices()).toEqual(after);
});

test('the buttons skip the price for which nothing can be bought', () => {
  const [minus, plus] = inputs[2]!.parentElement!.querySelectorAll('button') as unknown as HTMLElement[];
  tap(plus!);
  expect(getPrices()).toEqual([0, 0, 200, 0]);
  tap(minus!);
  expect(getPrices()).toEqual([0, 0, 0, 0]);
});

test('each range can be cleared while there is something to clear, and every change is told with all prices', () => {
  let told: SearchPrices | undefined;
  view.addTarget({}, (_view: object, _event: string, prices: SearchPrices) => (told = prices), 'change');
  // The button for the bids comes first, that for the prices to buy second.
  const buttons = Array.from(document.querySelectorAll<HTMLButtonElement>('.search-price-header button'));
  const areUsable = (): boolean[] => buttons.map(({ disabled }) => !disabled);
  expect(areUsable()).toEqual([false, false]);
  setPrices([500, 600, 0, 900]);
  expect(areUsable()).toEqual([true, true]);
  tap(buttons[0]!);
  expect([areUsable(), told]).toEqual([[false, true], { minBid: 0, maxBid: 0, minBuy: 0, maxBuy: 900 }]);
  const [firstBid] = document.querySelectorAll('input');
  expect(document.activeElement).toBe(firstBid); // whoever came by key goes on there
  firstBid!.blur();
});
