import { afterEach, beforeEach, test } from 'vitest';
import { page } from 'vitest/browser';
import { showApp } from '../../../test/showApp.ts';
import { slowDown } from '../../../test/watchFrames.ts';
import { el } from '../base/el.ts';
import { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';
import '../style/style.ts';
import { QVNavigationController } from './QVNavigationController.ts';

const SLIDE = 220;
const CHANGES = 20;
/** The time between two frames at 60 a second, with room for the rounding of the clock. */
const FRAME = 16.7 + 0.1;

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

/** The times between the frames that the work takes. */
async function watchFrames(work: () => Promise<void>): Promise<number[]> {
  const frames: number[] = [];
  let next = 0;
  const note = (time: number): void => {
    frames.push(time);
    next = requestAnimationFrame(note);
  };
  next = requestAnimationFrame(note);
  await work();
  cancelAnimationFrame(next);
  return frames.slice(1).map((time, index) => time - frames[index]!);
}

// Those that are late are the ones in which a screen is built, before it begins to move.
test('frames over 16.7 ms while screens slide, processor slowed four times', async ({ annotate }) => {
  const root = showApp();
  const stack = new QVNavigationController();
  stack.initWithRootController(new ListScreen());
  root.presentViewController(stack);
  stack.setNavigationVisibility(true);
  const settle = (): Promise<void> => new Promise((resolve) => window.setTimeout(resolve, SLIDE));
  await settle();
  const times = await watchFrames(async () => {
    for (let change = 0; change < CHANGES; change += 1) {
      if (change % 2 === 0) stack.pushViewController(new ListScreen(), true);
      else stack.popViewController(true);
      await settle();
    }
  });
  const late = times.filter((time) => time > FRAME);
  await annotate(`${((100 * late.length) / times.length).toFixed(1)} %`);
});
