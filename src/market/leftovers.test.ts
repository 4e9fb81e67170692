/*
 * Opens and closes the market screens over and over and expects nothing of them to remain. Each
 * layout has its own list of screens, which take turns on top of a first one that stays as the
 * root. Most are closed while their requests are still running, since that is where a late answer
 * could hold on to a screen. The count is taken only after the stack is gone and the last answers
 * are in.
 */
import { expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../test/countLeftovers.ts';
import { openClub } from '../../test/openClub.ts';
import { openScreen, untilIdle } from '../../test/openScreen.ts';
import { QVSearchCriteriaDTO } from '../items/search/QVSearchCriteriaDTO.ts';
import type { KXViewController } from '../ui/base/KXViewController.ts';
import { QVMarketSearchFiltersViewController } from './filters/QVMarketSearchFiltersViewController.ts';
import { gClickShield } from '../ui/layers/shields.ts';
import { QVTransfersHubViewController } from './hub/QVTransfersHubViewController.ts';
import { QVMarketSearchResultsSplitViewController } from './results/QVMarketSearchResultsSplitViewController.ts';
import { QVMarketSearchResultsViewController } from './results/QVMarketSearchResultsViewController.ts';
import { QVWatchListSplitViewController } from './targets/QVWatchListSplitViewController.ts';
import { QVWatchListViewController } from './targets/QVWatchListViewController.ts';
import { QVTransferListSplitViewController } from './transferlist/QVTransferListSplitViewController.ts';
import { QVTransferListViewController } from './transferlist/QVTransferListViewController.ts';

interface Screen extends KXViewController {
  /**
   * Optional, because only some of the screens take criteria; the others are just initialized.
   */
  initWithSearchCriteria?(criteria: QVSearchCriteriaDTO): void;
}

test.each<[layout: string, screens: readonly (new () => Screen)[]]>([
  [
    'phone',
    [
      QVTransfersHubViewController,
      QVMarketSearchFiltersViewController,
      QVMarketSearchResultsViewController,
      QVTransferListViewController,
      QVWatchListViewController,
    ],
  ],
  [
    'landscape',
    [QVMarketSearchResultsSplitViewController, QVTransferListSplitViewController, QVWatchListSplitViewController],
  ],
])('opened a hundred times, the screens of a %s leave nothing behind', async (layout, screens) => {
  await openClub();
  document.body.className = layout;
  const createScreen = (time: number): Screen => {
    // Goes round the list: with five screens, time 7 gives the third.
    const screen = new screens[time % screens.length]!();
    // Criteria have to be there before `init`, and each screen gets its own, so no shared object
    // links one screen to the next.
    screen.initWithSearchCriteria?.(new QVSearchCriteriaDTO());
    screen.init();
    return screen;
  };
  const left = await countLeftovers(async () => {
    const stack = openScreen(createScreen(0));
    for (let time = 0; time < 100 * screens.length; time += 1) {
      stack.pushViewController(createScreen(time));
      // As 11 shares no factor with 5 or 3, the waiting falls on each screen in turn: times 0, 11,
      // 22, 33 and 44 meet all five phone screens.
      if (time % 11 === 0) await untilIdle(); // else the user is gone before the answer is there
      stack.popViewController();
    }
    stack.popToRootViewController();
    // Popping to the root leaves the first screen alive, so the stack itself has to be released
    // before anything is counted.
    stack.dealloc();
    // Requests of closed screens can still hold the shield up.
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
    await new Promise((resolve) => setTimeout(resolve, 500)); // what nobody waits for any more is answered too
  });
  expect(left).toEqual(NOTHING_LEFT);
});
