/*
 * Checks the clock's hand at the borders between its positions and for unusual spans of time.
 */
import { expect, test, vi } from 'vitest';
import { QVClockIconView } from './QVClockIconView.ts';

test('turns its hand once round while the time runs out', () => {
  vi.useFakeTimers();
  const clock = new QVClockIconView();
  // The system time is in milliseconds, while the clock counts in seconds.
  const handAt = (now: number, start: number, end: number): string => {
    vi.setSystemTime(now * 1000);
    clock.render(start, end);
    return clock.getRootElement().className.replace('qv-clock-icon-view ', '');
  };
  // At 1200 the part left is 0.8, which is above 0.75 and gives 11. At 1250 it is exactly 0.75, no
  // longer above, and gives 9. After the end it stays at 0, hence 12.
  expect([1200, 1250, 1500, 1750, 2000, 2100].map((now) => handAt(now, 1000, 2000))).toEqual([
    'clockhand-11',
    'clockhand-9',
    'clockhand-6',
    'clockhand-3',
    'clockhand-12',
    'clockhand-12',
  ]);
  expect(handAt(2100, 0, 2000)).toBe('clockhand-11'); // nobody knows how long it was
  // A span of no length divides by zero: before the end this gives infinity and so 11, at the end
  // NaN, which is above nothing and so gives 12.
  expect([handAt(900, 1000, 1000), handAt(1000, 1000, 1000)]).toEqual(['clockhand-11', 'clockhand-12']);
});
