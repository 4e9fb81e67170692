/*
 * Opens the rewards popup in a started app and checks what closing it sets off: toasts, the number
 * of unopened packs, a request for the currencies and a notification. `show` makes the view
 * claimable or not and sets the token limit before the popup becomes active, because the
 * controller reads the limit on its first appearance. The last test looks at the view itself, with
 * tokens offered and not offered.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { listen } from '../../../../test/openClub.ts';
import { hearToasts } from '../../../../test/openScreen.ts';
import { startApp } from '../../../../test/startApp.ts';
import { JWRewardType } from '../../../backend/wire/objectives.ts';
import { getAppMain } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { services } from '../../../registries.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { JWGameRewardsViewController } from './JWGameRewardsViewController.ts';

const coins = new JWRewardVO({ type: JWRewardType.COIN, value: 500 });
const packs = new JWRewardVO({ type: JWRewardType.PACK, value: 201, count: 2 });
const item = new JWRewardVO({ type: JWRewardType.ITEM, value: 1 });
/**
 * Has the type of an ordinary item; only the flags make it a pass token.
 */
const token = new JWRewardVO({ type: JWRewardType.CONSUMABLE_ITEM, isPremiumPassToken: true, isGenericToken: true });

let toasts: string[];
let areTokensOffered: boolean;

beforeEach(async () => {
  await startApp();
  document.body.append(getAppMain().getRootViewController().getView().getRootElement());
  toasts = hearToasts();
  areTokensOffered = true;
  // The function reads the variable at each call, so a test can withdraw the tokens halfway
  // without a new spy. It answers the same for whichever feature is asked about.
  vi.spyOn(services.JWConfiguration, 'checkFeatureEnabled').mockImplementation(() => areTokensOffered);
  vi.spyOn(services.User, 'requestCurrencies');
});

afterEach(() => gPopupClickShield.reset());

function show(rewards: JWRewardVO[], isClaimable = true, isAtTokenLimit = false): void {
  const popup = new JWGameRewardsViewController(rewards);
  // `getView` creates the view here, before the popup is shown, so the flag is in place for the
  // first tap.
  popup.getView().setClaimable(isClaimable);
  popup.setAtTokenLimit(isAtTokenLimit);
  gPopupClickShield.setActivePopup(popup);
}

const find = (selector: string) => document.querySelector(`.jw-game-rewards-view ${selector}`);
const getUnopened = () => services.User.getUser()!.unopenedPacks;

test('says once what has come, and has the app catch up with it', async () => {
  const heard = await listen();
  // Forgets requests made while the app started, so that the count below belongs to this popup.
  vi.mocked(services.User.requestCurrencies).mockClear();
  const unopened = getUnopened();
  show([coins, packs, item]);
  const button = find('.primary')!;
  tap(button);
  // The controller ignores this one because it is already closed.
  tap(button);
  // The toasts come in an order of their own: the popup was given coins, packs and then the item.
  expect(toasts).toEqual(['*notification.item.added', '*notification.pack.added', '*notification.coins.added']);
  // The packs grow by `count`, which is 2, not by `value`, which is 201.
  expect(getUnopened() - unopened).toBe(2);
  expect(services.User.requestCurrencies).toHaveBeenCalledOnce();
  await vi.waitFor(() => expect(heard.map(({ name }) => name)).toContain(AppNotification.UNASSIGNED_ITEM_ADDED));
});

test('closed without a word the rewards are still the user’s; what was only looked at is not', () => {
  show([coins]);
  tap(find('.exit-btn')!);
  // The exit button brings no toast, yet the currencies are requested.
  expect([toasts, vi.mocked(services.User.requestCurrencies).mock.calls.length]).toEqual([[], 1]);
  gPopupClickShield.reset();
  show([coins], false);
  tap(find('.primary')!);
  // Still 1, which is the call from the first popup: the preview added none.
  expect([toasts, vi.mocked(services.User.requestCurrencies).mock.calls.length]).toEqual([[], 1]);
});

test('tokens show while they are offered, with a warning for who can hold no more', () => {
  show([token], true, true);
  expect([find('.jw-meta-reward-view'), find('.qv-warning-card-view')]).not.toContain(null);
  gPopupClickShield.reset();
  areTokensOffered = false;
  show([token], true, true);
  // The token is filtered out, so there is no reward on the current slide that could call for the
  // warning.
  expect([find('.jw-meta-reward-view'), find('.qv-warning-card-view')]).toEqual([null, null]);
});
