/*
 * Drives the toast queue on a fake clock and records when each toast is announced, in seconds with
 * one decimal. One service goes through both halves, so the second half starts from a queue that
 * has run dry.
 */
import { expect, test, vi } from 'vitest';
import { UINotificationType } from '../constants/interfaceEnums.ts';
import { KXNotificationService } from './KXNotificationService.ts';
import { UINotificationDTO } from './UINotificationDTO.ts';

const { NEUTRAL, NEGATIVE } = UINotificationType;

test('releases a toast at once after a quiet spell, the next ones every two seconds', () => {
  vi.useFakeTimers({ now: 0 });
  const shown: [number, string][] = [];
  const service = new KXNotificationService();
  service.display.observe(shown, (_, { message }) => void shown.push([Math.floor(Date.now() / 100) / 10, message]));

  service.queue(['A', NEUTRAL], new UINotificationDTO('B', NEGATIVE));
  service.queue(['C', NEUTRAL]);
  service.queue(['C', NEUTRAL], ['B', NEGATIVE]); // they wait already
  vi.advanceTimersByTime(5900);
  expect(shown).toEqual([
    [0, 'A'],
    [2, 'B'],
    [4, 'C'],
  ]);
  // The tick at 6000 finds nothing to release and stops the interval.
  vi.advanceTimersByTime(100);
  expect(vi.getTimerCount()).toBe(0);

  vi.advanceTimersByTime(500);
  service.queue(['D', NEUTRAL], ['E', NEUTRAL]);
  vi.advanceTimersByTime(1);
  // D went out at once at 6.5; E still waits and is dropped.
  service.clearAll();
  vi.advanceTimersByTime(9000);
  expect(shown.slice(3)).toEqual([[6.5, 'D']]);
});
