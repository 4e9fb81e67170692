/*
 * Walks through the whole store twice, on a phone and in landscape, and checks that the second
 * walk leaves nothing behind. One round looks into a set, previews a pack, buys an article and
 * then takes the screens down. Every step waits for its element, since the steps depend on each
 * other and a tap during a transition would break the chain.
 */
import { expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { openScreen } from '../../../test/openScreen.ts';
import { answerDialogs } from '../../../test/showDetails.ts';
import { getAppMain, getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { repositories } from '../../registries.ts';
import { gClickShield, gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVStoreHubViewController } from './QVStoreHubViewController.ts';

/** Taps what the selector names, as soon as it shows. */
const press = (selector: string): Promise<void> =>
  vi.waitFor(
    () => {
      const element = document.querySelector(selector);
      // Being in the document isn't enough, as a hidden element can be there too. The selector
      // serves as the message, which tells at what step a round got stuck.
      expect(element?.checkVisibility(), selector).toBe(true);
      tap(element!);
    },
    { interval: 5 },
  );
/** Comes back to the app, which ends the scene at once, unless it has ended by itself. */
const leaveScene = () =>
  vi.waitFor(() => {
    getDefaultDispatcher().notify(AppNotification.APP_RESUME, getAppMain());
    expect(document.querySelector('.qv-pack-animation-view')).toBeNull();
  });
const untilIdle = () => vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));

test.each(['phone', 'landscape'])('whoever has bought something on a %s leaves nothing behind', async (layout) => {
  const { club } = await openClub();
  // Enough coins for every round, so that a purchase never fails for want of money.
  club.balances.COINS = 1e9;
  gPopupClickShield.init();
  answerDialogs(true);
  document.body.className = layout;
  const shop = async (): Promise<void> => {
    // The previous round's purchase still lies here and would hold up the next one.
    for (const item of club.inPile(ItemPile.PURCHASED)) club.remove(item);
    repositories.Item.setUnassignedItems([]);
    const hub = new QVStoreHubViewController();
    const stack = openScreen(hub);
    await press('.items-tile');
    await press('.story-btn');
    await press('.store-modal .exit-btn');
    await press('.reveal-btn');
    await press('.store-modal .exit-btn');
    await untilIdle();
    stack.popToViewController(hub);
    await press('.packs-tile');
    await press('.k-tab:nth-child(3)');
    await press('.info-btn');
    await press('.store-modal .exit-btn');
    await press('.qv-store-xray-pack-details-view .primary');
    // A pack that was previewed in an earlier round shows its items without a scene, so either of
    // the two may come.
    await vi.waitFor(() => expect(document.querySelector('.store-modal, .qv-pack-animation-view')).not.toBeNull());
    await leaveScene();
    await press('.store-modal .exit-btn');
    await untilIdle();
    await press('.store-article .coins');
    await vi.waitFor(() => expect(document.querySelector('.qv-pack-animation-view, .listVOQItem')).not.toBeNull());
    await leaveScene();
    await vi.waitFor(() => expect(document.querySelector('.listVOQItem')).not.toBeNull());
    await untilIdle();
    stack.dealloc();
    // Elements left in the page could satisfy the next round's selectors too early.
    document.body.replaceChildren();
  };
  // Runs once uncounted, so that what is set up on first use and then kept isn't taken for a
  // leftover.
  await shop();
  expect(await countLeftovers(shop)).toEqual(NOTHING_LEFT);
});
