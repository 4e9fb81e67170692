/*
 * Checks `LongPressDrag` on three tiles laid out on the page, with fake timers so that the hold
 * passes at once. The callback writes each reached tile's id to `heard`, with `start ` before the
 * first one of a gesture, so the expected lists show both order and repetition.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Finger } from '../../../../test/Finger.ts';
import { LongPressDrag } from './LongPressDrag.ts';

let drag: LongPressDrag;
let area: HTMLElement;
let heard: string[];

beforeEach(() => {
  vi.useFakeTimers();
  area = document.createElement('div');
  // The position matters, as tiles are found by coordinates: a covers x from 0 to 40, b from 60 to
  // 100 and c from 120 to 160.
  area.style.cssText = 'position: fixed; inset: 0 auto auto 0; display: flex; gap: 20px';
  for (const id of ['a', 'b', 'c']) {
    const tile = Object.assign(document.createElement('p'), { id, className: 'reachable' });
    tile.style.cssText = 'width: 40px; height: 40px; margin: 0';
    area.append(tile);
  }
  document.body.append(area);
  heard = [];
  drag = new LongPressDrag(area, '.reachable', (tile, isStart) => heard.push(`${isStart ? 'start ' : ''}${tile.id}`));
});

afterEach(() => {
  // Also clears a hold that is still pending, while the fake clock is in place.
  drag.dealloc();
  vi.useRealTimers();
});

test('a finger that rests and then moves reaches each tile once, and the page stays where it is', () => {
  const finger = new Finger(area.firstElementChild!);
  finger.press();
  // Exactly 8 px is still a rest; only a longer way ends the hold.
  finger.moveBy(8, 0);
  vi.advanceTimersByTime(400);
  expect(heard).toEqual(['start a']);
  expect(finger.moveBy(22, 0).defaultPrevented).toBe(true); // between two tiles
  // From x = 50 the finger goes to 80 on b, back to 20 on a, which has been told already, and then
  // to 140 on c.
  finger.moveBy(30, 0);
  finger.moveBy(-60, 0);
  finger.moveBy(120, 0);
  expect(heard).toEqual(['start a', 'b', 'c']);
  finger.lift();
  expect(finger.moveBy(-60, 0).defaultPrevented).toBe(false);
  const again = new Finger(area.lastElementChild!);
  again.press();
  vi.advanceTimersByTime(400);
  // A new touch empties the set of reached tiles, so c is told again, now as a start.
  expect(heard.at(-1)).toBe('start c');
});

test('a finger goes on when its tile is drawn anew, and once it has lifted the next one selects nothing', () => {
  const tile = area.firstElementChild!;
  const finger = new Finger(tile);
  finger.press();
  vi.advanceTimersByTime(400);
  // The finger's events still go to the replaced element, which is where the listeners are.
  tile.replaceWith(tile.cloneNode());
  finger.moveBy(60, 0);
  finger.lift();
  const outside = new Finger(document.body);
  outside.press(0, 0);
  // Ends over c, but the touch began outside the area, so no gesture is under way.
  outside.moveBy(140, 20);
  expect(heard).toEqual(['start a', 'b']);
});

// Each act comes before the 400 ms are over: 9 px is past the threshold, and a second finger ends
// the first one's hold without starting its own.
test.each([
  ['moves on', (finger: Finger) => finger.moveBy(0, 9)],
  ['lifts', (finger: Finger) => finger.lift()],
  ['is one of two', (finger: Finger) => new Finger(area.lastElementChild!, [finger]).press()],
  ['is on a list that goes away', () => drag.dealloc()],
])('a finger that %s too soon selects nothing', (_, act) => {
  const finger = new Finger(area.firstElementChild!);
  finger.press();
  act(finger);
  vi.advanceTimersByTime(1000);
  expect(heard).toEqual([]);
});
