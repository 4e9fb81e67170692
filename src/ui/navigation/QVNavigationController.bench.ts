/*
 * Measures how evenly frames come while one card-list screen slides over another. The setup opens
 * a club, searches for 20 players, loads their pictures, and only then slows the processor, so
 * that loading stays out of the slowed part. The test presents a navigation stack and alternates
 * animated pushes and pops, while watchSlides collects the gaps between frames. The share of late
 * frames and the longest gap end up as an annotation; no limit is asserted.
 */
import { afterEach, beforeEach, test } from 'vitest';
import { page } from 'vitest/browser';
import { loadBitmaps } from '../../../test/loadBitmaps.ts';
import { openClub } from '../../../test/openClub.ts';
import { clearAway, slowDown, toLateShare } from '../../../test/watchFrames.ts';
import { QVPaginatedItemListView } from '../../cards/lists/QVPaginatedItemListView.ts';
import { getAppMain } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../base/KXViewController.ts';
import '../style/style.ts';
import { QVNavigationController } from './QVNavigationController.ts';

/** In ms, with a rest after it: the next screen is built while nothing moves. */
const SLIDE = 1000;
const CHANGES = 20;
const COUNT = 20;

let items: readonly QVItemEntity[];

/** A screen with a list of cards, as most screens are. */
class ListScreen extends KXViewController<QVPaginatedItemListView> {
  protected override _getViewInstanceFromData(): QVPaginatedItemListView {
    return new QVPaginatedItemListView();
  }

  override viewWillAppear(): void {
    super.viewWillAppear();
    // The root screen keeps its rows when a pop brings it back, so only pushes pay for building a
    // list.
    if (this.getView().getRows().length === 0) this.getView().render(items, false, true);
  }
}

beforeEach(async () => {
  await page.viewport(390, 844);
  await openClub();
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER, count: COUNT });
  items = (await resultOf(services.Club.search(criteria))).response!.items;
  await loadBitmaps(items);
  await slowDown(4);
}, 60_000);

afterEach(() => slowDown(1));

/** The times between the frames in which screens move, while the work is done. */
async function watchSlides(work: () => Promise<void>): Promise<number[]> {
  const times: number[] = [];
  // Subtracting Infinity gives a negative result, so the first moving frame only starts the clock.
  // With frames at 100 (still), 116 and 150 (moving) and 166 (still), the times are 34 and 16.
  let last = Infinity;
  let next = 0;
  const note = (time: number): void => {
    if (time > last) times.push(time - last);
    // An animation without a current time counts as 0, and so does one that has only just begun.
    const isMoving = document.getAnimations().some(({ currentTime }) => Number(currentTime) > 0);
    last = isMoving ? time : Infinity;
    next = requestAnimationFrame(note);
  };
  next = requestAnimationFrame(note);
  await work();
  cancelAnimationFrame(next);
  return times;
}

test('late frames while lists of cards slide, and the longest, processor slowed four times', async ({ annotate }) => {
  const stack = new QVNavigationController();
  stack.initWithRootController(new ListScreen());
  getAppMain().getRootViewController().presentViewController(stack);
  stack.setNavigationVisibility(true);
  await clearAway();
  const settle = (): Promise<void> => new Promise((resolve) => window.setTimeout(resolve, SLIDE));
  const times = await watchSlides(async () => {
    for (let index = 0; index < CHANGES; index += 1) {
      // Even rounds push and odd ones pop, so the stack is never deeper than two screens and ends
      // at its root.
      if (index % 2 === 0) stack.pushViewController(new ListScreen(), true);
      else stack.popViewController(true);
      await settle();
    }
  });
  await annotate(`${toLateShare(times)}, ${Math.max(...times).toFixed(0)} ms`);
}, 60_000);
