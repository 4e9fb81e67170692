/*
 * Tests the purchase of the premium pass from the tap on a currency to the toast, against a
 * simulated game world. Each test starts without the pass and with the season loaded, and `offer`
 * then opens the popup. The cases cover repeated taps, a refusal by the user, failed payments, and
 * when points can be used. `game.sent` is emptied after opening, so `getChanges` tells only of
 * what the test itself sets off.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { getChanges, type OpenClub } from '../../../../test/openClub.ts';
import { openObjectivesClub } from '../../../../test/openObjectivesTab.ts';
import { hearToasts, untilIdle } from '../../../../test/openScreen.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { services } from '../../../registries.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { QVObjectivesViewModel } from '../hub/QVObjectivesViewModel.ts';
import { JWPremiumPassPurchaseViewController } from './JWPremiumPassPurchaseViewController.ts';

let game: OpenClub;
let viewModel: QVObjectivesViewModel;
let toasts: string[];

beforeEach(async () => {
  game = await openObjectivesClub();
  // Without this the world might already hold the pass, and there would be nothing to buy.
  game.world.progressOf(game.club.personaId).season.hasPass = false;
  viewModel = new QVObjectivesViewModel(services.Objectives);
  // The season has to be there before the popup opens, since the tests read it through
  // `getCampaign()!`.
  await resultOf(viewModel.requestActiveCampaignDetails());
  toasts = hearToasts();
});

afterEach(() => {
  // Closes what a test left open, so the next one doesn't find an old popup in the document.
  gPopupClickShield.reset();
  viewModel.dealloc();
});

const getButton = (currency: string): HTMLElement =>
  document.querySelector<HTMLElement>(`.jw-premium-pass-purchase-view .${currency}`)!;
/**
 * The button that confirms the purchase; null as long as no dialog is open, which the tests wait
 * on.
 */
const getAnswer = (): Element | null => document.querySelector('.kx-dialog-view .primary');

async function offer(): Promise<void> {
  // The view has to be in the document for the selectors and for `checkVisibility` to work.
  document.body.append(game.app.getRootViewController().getView().getRootElement());
  gPopupClickShield.setActivePopup(new JWPremiumPassPurchaseViewController(viewModel));
  await untilIdle();
  game.sent.length = 0;
}

test('the pass is bought once, however often the user taps', async () => {
  await offer();
  const coins = game.club.coins;
  const button = getButton('coins');
  // The taps follow each other without a wait, so the later ones come before the first can have
  // finished its work.
  for (let count = 0; count < 3; count += 1) tap(button);
  await vi.waitFor(() => expect(getAnswer()).not.toBeNull());
  // Choosing a currency only asks; nothing may change before the user confirms.
  expect(getChanges(game)).toEqual([]);
  // Kept in a constant, as the dialog may be gone by the second tap.
  const answer = getAnswer()!;
  for (let count = 0; count < 3; count += 1) tap(answer);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.meta.upgradeSuccess']));
  await untilIdle();
  // The difference shows that one payment was taken: two would make it 1,000,000.
  expect([coins - game.club.coins, viewModel.getCampaign()!.hasPremium]).toEqual([500_000, true]);
  expect(document.querySelector('.view-modal-container')).toBeNull();
});

test('whoever says no pays nothing', async () => {
  await offer();
  tap(getButton('points'));
  await vi.waitFor(() => expect(getAnswer()).not.toBeNull());
  tap(document.querySelector('.kx-dialog-view button:not(.primary)')!);
  await vi.waitFor(() => expect(document.querySelector('.view-modal-container')).toBeNull());
  // Checked after the popup has gone, so a change sent while closing would show as well.
  expect(getChanges(game)).toEqual([]);
});

// The rows give the fault of the payment and, in the last one, a status for the request of the
// balance.
test.each<[string, object, number?]>([
  ['is refused', { status: 462 }],
  ['never arrives', { isLost: true }],
  ['never arrives and the balance doesn’t load', { isLost: true }, 500],
])('the pass is offered on when its payment %s', async (_, fault, status) => {
  // Keeps the world from granting the pass, so even a payment whose answer is lost has not gone
  // through.
  vi.spyOn(game.world.progressOf(game.club.personaId).season, 'payPass').mockReturnValue();
  // Applies once, so it hits the payment of this test and no later request to the same path.
  game.world.faults.add({ path: '/premiumPass', times: 1, ...fault });
  game.world.faults.add({ path: '/user/credits', status });
  await offer();
  tap(getButton('coins'));
  await vi.waitFor(() => expect(getAnswer()).not.toBeNull());
  tap(getAnswer()!);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.meta.upgradeFailed']));
  // The failure must not leave the season looking paid.
  expect(viewModel.getCampaign()!.isPremiumPaid).toBe(false);
});

// Each row expects two values: whether the points button is seen, and whether it can also be used.
// The first two rows test the limit, where a balance of 1000 is enough and 999 is not.
test.each([
  ['the price in hand', 1000, {}, [true, true]],
  ['one less', 999, {}, [true, false]],
  ['an open purchase of points', 5000, { hasUnrecoveredMIRVPointsTransaction: true }, [true, false]],
  ['a country without chance', 5000, { isDwenLootboxRestricted: true }, [false, false]],
])('points: %s', async (_, balance, circumstances, expected) => {
  const user = services.User.getUser()!;
  user.getCurrency(GameCurrency.POINTS).amount = balance;
  // Set before the popup opens, so it is built with these circumstances.
  Object.assign(user, circumstances);
  await offer();
  const points = getButton('points');
  // A hidden button counts as unusable, whatever its class says.
  expect([points.checkVisibility(), points.checkVisibility() && !points.matches('.disabled')]).toEqual(expected);
});
