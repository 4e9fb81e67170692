import { afterEach, beforeEach, test } from 'vitest';
import { page } from 'vitest/browser';
import { showApp } from '../../../test/showApp.ts';
import { slowDown, toLateShare } from '../../../test/watchFrames.ts';
import { el } from '../base/el.ts';
import { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';
import '../style/style.ts';
import { QVNavigationController } from './QVNavigationController.ts';

/** In ms, with a rest after it: the next screen is built while nothing moves. */
const SLIDE = 300;
const CHANGES = 20;

class ListView extends KXView {
  protected override _generate(): HTMLElement {
    const rows = Array.from({ length: 60 }, (_, index) =>
      el(
        'li',
        el('i.k-mark'),
        el('div', el('h3', `Player ${index}`), el('p', 'ST, 84, Evening Rovers')),
        el('b', '14,000'),
      ),
    );
    return el('div.qv-content-container', el('ul.k-panel', ...rows));
  }
}

class ListScreen extends KXViewController {
  protected override _getViewInstanceFromData(): KXView {
    return new ListView();
  }
}

beforeEach(async () => {
  await page.viewport(390, 844);
  await slowDown(4);
});

afterEach(() => slowDown(1));

/** The times between the frames in which screens move, while the work is done. */
async function watchSlides(work: () => Promise<void>): Promise<number[]> {
  const times: number[] = [];
  let last = Infinity;
  let next = 0;
  const note = (time: number): void => {
    if (time > last) times.push(time - last);
    const isMoving = document.getAnimations().some(({ currentTime }) => Number(currentTime) > 0);
    last = isMoving ? time : Infinity;
    next = requestAnimationFrame(note);
  };
  next = requestAnimationFrame(note);
  await work();
  cancelAnimationFrame(next);
  return times;
}

test('frames over 16.7 ms while screens slide, processor slowed four times', async ({ annotate }) => {
  const root = showApp();
  const stack = new QVNavigationController();
  stack.initWithRootController(new ListScreen());
  root.presentViewController(stack);
  stack.setNavigationVisibility(true);
  const settle = (): Promise<void> => new Promise((resolve) => window.setTimeout(resolve, SLIDE));
  await settle();
  const times = await watchSlides(async () => {
    for (let change = 0; change < CHANGES; change += 1) {
      if (change % 2 === 0) stack.pushViewController(new ListScreen(), true);
      else stack.popViewController(true);
      await settle();
    }
  });
  await annotate(toLateShare(times));
});
