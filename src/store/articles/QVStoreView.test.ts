/*
 * Tests the store list through the DOM that it produces. Before each test the packs are fetched
 * from the store service, a view model and a view are made from scratch, and the events of pack
 * rows and tabs are recorded in heard. The tests then fill the view with setPacks or
 * setQuarnMTXItems and read buttons, labels and events back. Where countdowns matter, the clock is
 * faked relative to the end times of the packs.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import '../../ui/style/style.ts';
import { PurchaseDisplayGroup, PurchasePackType } from '../../backend/wire/store.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { services } from '../../registries.ts';
import { QVStoreViewModel } from '../data/QVStoreViewModel.ts';
import type { QVStoreXrayItemPackEntity } from '../data/QVStoreXrayItemPackEntity.ts';
import { QVQuarnMTXItemEntity } from '../points/QVQuarnMTXItemEntity.ts';
import type { StoreTerms } from './createArticleView.ts';
import { QVStorePackDetailsView } from './QVStorePackDetailsView.ts';
import { QVStoreView } from './QVStoreView.ts';

const { COINS, POINTS } = GameCurrency;
const { MYPACKS, PREVIEWED } = PurchaseDisplayGroup;
const EVERYDAY = 2;
const SILVER = 201;
const GOLD = 301;

let view: QVStoreView;
let viewmodel: QVStoreViewModel;
let heard: unknown[];

/**
 * The balances sit on the edge for the silver pack: 2500 coins are exactly its price, and 49
 * points are one short of its 50.
 */
const terms: StoreTerms = {
  balances: [new QVCurrencyVO(COINS, 2500), new QVCurrencyVO(POINTS, 49)],
  allowed: { coins: true, points: true },
  hasOdds: true,
  isLootboxRestricted: false,
};

beforeEach(async () => {
  await openClub();
  // A text becomes its key followed by its arguments, so the tests can expect keys. Number
  // formatting isn't replaced, which is why a price reads 2,500.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
  const { response } = await resultOf(services.Store.getPacks(PurchasePackType.ALL, true, true));
  viewmodel = new QVStoreViewModel(response!.packs, []);
  view = new QVStoreView();
  view.init();
  view.setCategoryTabs(true, true, [{ categoryId: EVERYDAY, order: 1, localizedName: 'everyday' }]);
  document.body.append(view.getRootElement());
  heard = [];
  for (const event of [...Object.values(QVStorePackDetailsView.Event), QVStoreView.Event.TAB_SELECTED]) {
    // Keeps the last part of an event's name, so QVStorePackDetailsView.Event.OPEN is heard as
    // OPEN.
    view.addTarget(heard, (_, name, data) => heard.push([name.split('.').at(-1), data]), event);
  }
});

afterEach(() => {
  // Without this, a test that fails halfway would leave its fake clock to the next one.
  vi.useRealTimers();
  view.dealloc();
});

/**
 * Finds an article by the id between underscores in its heading. The result can be undefined at
 * run time despite the type, and the preview test makes use of that.
 */
const getArticle = (id: number) =>
  Array.from(document.querySelectorAll('.store-article')).find((article) =>
    article.querySelector('h2')!.textContent!.includes(`_${id}_`),
  )!;

/** An article's buttons: their texts, in brackets when they can't be tapped. */
function getButtons(id: number): string[] {
  const buttons = getArticle(id).querySelectorAll<HTMLButtonElement>('button');
  // An icon button has no text, so its aria-label stands in.
  return Array.from(buttons, ({ textContent, ariaLabel, disabled }) => {
    const text = textContent || String(ariaLabel);
    return disabled ? `(${text})` : text;
  });
}

// In the first case the coins suffice and the points don't, so just the points button is in
// brackets. In the second the balances have no entry for points at all, and that button can be
// tapped.
test.each<readonly [who: string, changes: Partial<StoreTerms>, buttons: readonly string[]]>([
  ['has just enough coins', {}, ['packodds.button', '2,500', '(50)']],
  ['lacks a coin', { balances: [new QVCurrencyVO(COINS, 2499)] }, ['packodds.button', '(2,500)', '50']],
  ['can spend no points now', { allowed: { coins: true, points: false }, hasOdds: false }, ['2,500']],
  ['may not pay for chance', { isLootboxRestricted: true }, ['packodds.button', '2,500']],
])('a pack has the buttons for a user who %s', (_, changes, buttons) => {
  view.setPacks(viewmodel.getPacks(EVERYDAY), { ...terms, ...changes });
  expect(getButtons(SILVER)).toEqual(buttons);
});

test('an owned pack can only be opened, and says whether its items can be sold', () => {
  view.setPacks(viewmodel.getPacks(MYPACKS), terms);
  expect(getButtons(GOLD)).toEqual(['store.mypack.open']);
  const button = getArticle(GOLD).querySelector('button')!;
  // The first tap falls while interaction is off and must leave no trace, so a single OPEN is
  // expected.
  view.setInteractionState(false);
  tap(button);
  view.setInteractionState(true);
  tap(button);
  expect(heard).toEqual([['OPEN', { articleId: GOLD, tradable: false }]]);
});

test('a sale counts down, and at its end nothing can be bought', () => {
  view.setStoreCategory(1);
  view.setPacks(viewmodel.getPacks(1), terms);
  const sale = viewmodel.getPackById(303)!;
  const getExpiry = () => getArticle(303).querySelector<HTMLElement>('[class$="--expiry"]')!;
  // Ends are in seconds and the clock is in milliseconds. With 90 seconds left the label says 1
  // minute, so minutes are rounded down.
  vi.useFakeTimers({ now: (sale.end - 90) * 1000 });
  view.handleArticleTimedUpdate(sale);
  expect(getExpiry().textContent).toBe('store.sale.endingTime timespan.minutes 1');
  // With less than half a second to go the sale already counts as over.
  vi.setSystemTime((sale.end - 0.4) * 1000);
  view.handleArticleTimedUpdate(sale);
  expect([getExpiry().checkVisibility(), getButtons(303)]).toEqual([false, ['(packodds.button)', '(35,000)', '(700)']]);
});

test('a previewed pack shows its best item until the preview ends, and then leaves the previewed ones', async () => {
  const pack = viewmodel.getPackById(GOLD) as QVStoreXrayItemPackEntity;
  await resultOf(pack.previewPack());
  // Also true when the article is missing, because undefined is not null. That is why isLeft is
  // asked first in the last expectation.
  const hasCard = () => getArticle(GOLD)?.querySelector('.large.item') !== null;
  for (const [tab, isLeft] of [
    [EVERYDAY, true],
    [PREVIEWED, false],
  ] as const) {
    // From the second round on, the clock still stands at the end of the preview, and the card
    // would be gone before it could be seen.
    vi.useRealTimers();
    view.setStoreCategory(tab);
    view.setPacks(viewmodel.getPacks(tab), terms);
    expect(hasCard()).toBe(true);
    // At the very second of the end nothing remains, so the row goes back to its plain pack and
    // reports the expiry.
    vi.useFakeTimers({ now: pack.previewExpireTime * 1000 });
    view.handleArticleTimedUpdate(pack);
    expect([getArticle(GOLD) !== undefined, isLeft && hasCard()]).toEqual([isLeft, false]);
  }
});

test('points have the one label that says most, unless labels are off', () => {
  const product = new QVQuarnMTXItemEntity(1, 'sku', 9.99, 'GBP', '£9.99', 'A heap');
  Object.assign(product, { points: 1050, isBestValue: true, isMostPopular: true });
  const getTag = () => document.querySelector<HTMLElement>('.qv-quarn-mtx-details .qv-label-view')!;
  view.setQuarnMTXItems([product]);
  expect(getTag().textContent).toBe('store.mtx.best-value');
  view.togglePackLabels(false);
  // The switch acts while rows are built, so the list is set again. The count of 1 shows that the
  // earlier row has gone.
  view.setQuarnMTXItems([product]);
  expect([getTag().checkVisibility(), document.querySelectorAll('.qv-quarn-mtx-details').length]).toEqual([false, 1]);
});
