/*
 * Runs the rewards popup inside a started app and checks what the user sees and what the services
 * are asked to do. The helper show puts a popup with the given rewards on the popup shield, and
 * find looks up elements within its view in the document. Toasts and the two spies are set up anew
 * before each test, and the shield is reset after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { listen } from '../../../test/openClub.ts';
import { hearToasts } from '../../../test/openScreen.ts';
import { startApp } from '../../../test/startApp.ts';
import { RewardType } from '../../backend/wire/rewards.ts';
import { getAppMain } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVGameRewardsViewController } from './QVGameRewardsViewController.ts';

let toasts: string[];

beforeEach(async () => {
  await startApp();
  // The tests look elements up through document, so the app's root view has to be in the page.
  document.body.append(getAppMain().getRootViewController().getView().getRootElement());
  toasts = hearToasts();
  // The spies count calls and still let the real methods run.
  vi.spyOn(services.User, 'requestCurrencies');
  vi.spyOn(services.Objectives, 'receivePoints');
});

afterEach(() => gPopupClickShield.reset());

const grant = (type: string, count = 1): QVRewardVO =>
  new QVRewardVO({ type, count, value: 500, assetId: 1, tradable: true });
const find = (selector: string) => document.querySelector<HTMLElement>(`.game-rewards-view ${selector}`)!;

function show(...rewards: QVRewardVO[]): void {
  const popup = new QVGameRewardsViewController(rewards);
  popup.setButtonText('Take them');
  gPopupClickShield.setActivePopup(popup);
}

test('tells of each kind of reward once, and has the app catch up with it', async () => {
  const heard = await listen();
  // Forgets calls made while the test was being prepared, so the later count covers the popup
  // alone.
  vi.mocked(services.User.requestCurrencies).mockClear();
  const unopened = services.User.getUser()!.unopenedPacks;
  const { CHAMPION_QUALIFICATION_POINTS, COIN, ITEM, PACK, XP } = RewardType;
  show(
    grant(XP),
    grant(COIN),
    grant(COIN),
    grant(PACK),
    grant(PACK, 2),
    grant(ITEM),
    grant(CHAMPION_QUALIFICATION_POINTS),
  );
  const button = find('.primary');
  tap(button);
  // The second tap checks that a closed popup doesn't tell of the rewards or fetch anything again.
  tap(button);
  // Seven rewards give five toasts, since the two of coins and the two of packs are merged. Their
  // order is fixed and not that of the list, where XP came first.
  expect(toasts).toEqual(
    ['item', 'pack', 'coins', 'championsPoints', 'xp'].map((kind) => `*notification.${kind}.added`),
  );
  // One pack and then a reward with a count of 2 make 3.
  expect(services.User.getUser()!.unopenedPacks - unopened).toBe(3);
  expect(services.User.requestCurrencies).toHaveBeenCalledOnce();
  expect(services.Objectives.receivePoints).toHaveBeenCalledOnce();
  await vi.waitFor(() => expect(heard.map(({ name }) => name)).toContain(AppNotification.UNASSIGNED_ITEM_ADDED));
});

test('of several rewards one is in front, the others are a tap away', async () => {
  const getThumbs = () => [...document.querySelectorAll('.reward-stage--thumb')];
  const getFront = () => find('.jw-meta-reward-view.selected').textContent;
  show(grant(RewardType.COIN));
  // A single reward needs no thumbs to choose from.
  expect(getThumbs()).toEqual([]);
  await vi.waitFor(() => expect(getFront()).toContain('500'));
  // Takes the first popup away, so the selectors below find only the second one.
  gPopupClickShield.reset();
  show(grant(RewardType.COIN), grant(RewardType.CHAMPION_STAGE_ENTRY));
  expect(getThumbs().map(({ ariaCurrent }) => ariaCurrent)).toEqual(['true', null]);
  tap(getThumbs()[1]!);
  await vi.waitFor(() => expect(getFront()).toContain('championstageentry'));
  expect(getThumbs().map(({ ariaCurrent }) => ariaCurrent)).toEqual([null, 'true']);
});
