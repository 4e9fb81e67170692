/*
 * Opens the popup for two ended challenges and checks its layout, the claim and the preview. The
 * claim is tried with a back end that grants it and one that refuses it, by way of the
 * notifications, toasts and requests that follow. Each test starts with a new club and a fresh
 * popup shield.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { getChanges, listen, openClub, type OpenClub } from '../../../../test/openClub.ts';
import { hearToasts } from '../../../../test/openScreen.ts';
import { RewardType } from '../../../backend/wire/rewards.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { getAppMain } from '../../../core/appMain.ts';
import { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { QVOneClickZDCCompensationPopupViewController } from './QVOneClickZDCCompensationPopupViewController.ts';

const POPUP = '.qv-one-click-zdc-compensation-popup-view';
const findAll = (selector: string): HTMLElement[] => Array.from(document.querySelectorAll<HTMLElement>(selector));

let game: OpenClub;
let toasts: string[];

/**
 * Both records share one coin reward, but the second has no reward name, so the tests can tell
 * that its heading is missing. The flag chooses between the two ways to initialise the popup.
 */
function show(isPreview = false): void {
  const popup = new QVOneClickZDCCompensationPopupViewController();
  const rewards = [new QVRewardVO({ assetId: 0, count: 1, tradable: false, type: RewardType.COIN, value: 500 })];
  const records = [
    { submittedScore: 1200, scoreRequirement: 2000, rewardName: 'Clear the attic', rewards },
    { submittedScore: 5, scoreRequirement: 10, rewardName: '', rewards },
  ];
  if (isPreview) popup.initWithRewardsForPreview(records);
  else popup.initWithRewards(records);
  gPopupClickShield.setActivePopup(popup);
}

beforeEach(async () => {
  game = await openClub();
  document.body.append(getAppMain().getRootViewController().getView().getRootElement());
  gPopupClickShield.init();
  toasts = hearToasts();
});

// Takes down a popup that a test left open, as the layout test does.
afterEach(() => gPopupClickShield.reset());

test.each([
  ['phone', '--reward'],
  ['landscape', '--carousel'],
])('each challenge has its score and its rewards on a %s', (layout, part) => {
  document.body.className = layout;
  show();
  // A class selector matches whole names, so '--reward' doesn't count the graphic or the
  // description within the row. Each block should hold one row or one carousel.
  expect(findAll(`${POPUP}--challenge`).map((block) => block.querySelectorAll(POPUP + part).length)).toEqual([1, 1]);
  expect(findAll(`${POPUP}--challenge-title`).map(({ textContent }) => textContent)).toEqual(['Clear the attic']);
});

test.each([
  ['granted', 200, AppNotification.ZDC_COMPENSATION_CLAIMED, ['*notification.coins.added']],
  ['refused', 460, AppNotification.ZDC_COMPENSATION_CLAIM_FAILED, []],
])('a claim is sent once and %s', async (_, status, notification, texts) => {
  // The fault covers the claim's path and is added just for the refused case.
  if (status !== 200) game.world.faults.add({ path: '/sbs', status });
  const heard = await listen();
  // Forgets what opening the club has sent, so that the count at the end is that of the claim
  // alone.
  game.sent.length = 0;
  show();
  const [button] = findAll(`${POPUP}--footer button`);
  tap(button!);
  // The second tap follows at once, before the answer can arrive, and must not send a second
  // claim.
  tap(button!);
  // The popup closes in both cases, also when the claim is refused.
  await vi.waitFor(() => expect(findAll(POPUP)).toEqual([]));
  expect(heard.map(({ name }) => name).filter((name) => name.startsWith('notification.ZDC'))).toEqual([notification]);
  // The toast about the coins belongs to a granted claim; a refusal brings up none.
  expect(toasts).toEqual(texts);
  expect(game.sent.filter((request) => request.includes('/sbs'))).toHaveLength(1);
});

// The button closes a preview as well, but without a change at the back end and without a toast.
test('a preview sends nothing', async () => {
  show(true);
  tap(findAll(`${POPUP}--footer button`)[0]!);
  await vi.waitFor(() => expect(findAll(POPUP)).toEqual([]));
  expect([getChanges(game), toasts]).toEqual([[], []]);
});
