/*
 * Sends touches to the body and records whether each one ends there as a touchend or, when
 * `dropSecond` has stopped that, as a touchcancel. The clock is mocked and moves only when a test
 * changes `now`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Finger } from '../../../../test/Finger.ts';
import { DOUBLE_TAP_TIME, dropSecondTap, followTaps } from './secondTaps.ts';

const ended: string[] = [];
let stopFollowing: () => void;
let now = 0;

beforeEach(() => {
  ended.length = 0;
  now = performance.now();
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  stopFollowing = followTaps();
  for (const name of ['touchend', 'touchcancel']) document.body.addEventListener(name, note);
});

afterEach(() => {
  stopFollowing();
  for (const name of ['touchend', 'touchcancel']) document.body.removeEventListener(name, note);
});

function note({ type }: Event): void {
  ended.push(type);
}

function touch(x: number, y: number, dy = 0): void {
  const finger = new Finger(document.body);
  finger.press(x, y);
  if (dy) finger.moveBy(0, dy);
  finger.lift();
}

test('drops further taps at the place of the one that changed something, for a moment', () => {
  touch(100, 100);
  dropSecondTap();
  // About 11 px from the first tap, within the reach of 30.
  touch(110, 95);
  touch(105, 100);
  now += DOUBLE_TAP_TIME + 1;
  touch(100, 100);
  expect(ended).toEqual(['touchend', 'touchcancel', 'touchcancel', 'touchend']);
});

test('lets scrolls and drags through, and quick taps elsewhere', () => {
  touch(100, 100);
  dropSecondTap();
  touch(100, 100, -50);
  // At 100 px away this press clears `first`, so the next tap at the same place isn't taken for a
  // second one.
  touch(200, 100);
  touch(200, 100);
  expect(ended).toEqual(['touchend', 'touchend', 'touchend', 'touchend']);
});
