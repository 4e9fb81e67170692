import { vi, type MockInstance } from 'vitest';
import { dropLeftCards } from '../src/cards/lists/rows/leftCards.ts';
import { hasAppMain } from '../src/core/appMain.ts';
import { QVNotificationDispatcher } from '../src/core/base/QVNotificationDispatcher.ts';

/** What a piece of work has started and not taken back. */
export interface Leftovers {
  elements: number;
  /** Page listeners, on whatever element. */
  listeners: number;
  /** Timeouts, intervals and animation frames that are still to come. */
  timers: number;
  /** Registrations on the app-wide dispatcher. */
  observers: number;
}

/** How often one looks, 50 ms apart, until what is there counts as left behind. */
const LOOKS = 200;

export const NOTHING_LEFT: Leftovers = { elements: 0, listeners: 0, timers: 0, observers: 0 };

/** How many of the registrations that `add` made no later call of `remove` took back. */
function countOpen(
  add: MockInstance,
  remove: MockInstance,
  toParts: (self: unknown, call: unknown[]) => unknown[],
): number {
  const numbers = new Map<unknown, number>();
  const identify = (part: unknown): number => {
    if (!numbers.has(part)) numbers.set(part, numbers.size);
    return numbers.get(part) as number;
  };
  const lastCalls = ({ mock }: MockInstance): Map<string, number> =>
    new Map(
      mock.calls.map((call, index) => [
        toParts(mock.contexts[index], call).map(identify).join(),
        mock.invocationCallOrder[index] as number,
      ]),
    );
  const removed = lastCalls(remove);
  return Array.from(lastCalls(add)).filter(([key, order]) => order > (removed.get(key) ?? 0)).length;
}

/** Keeps the timers in the set for as long as they are to come. */
function watchTimers(
  pending: Set<string>,
  start: 'setTimeout' | 'setInterval' | 'requestAnimationFrame',
  stop: 'clearTimeout' | 'clearInterval' | 'cancelAnimationFrame',
): void {
  const [begin, end] = [window[start] as typeof window.setTimeout, window[stop]];
  vi.spyOn(window, start as 'setTimeout').mockImplementation(((
    callback: (...values: unknown[]) => void,
    delay?: number,
  ) => {
    const timer = begin((...values: unknown[]) => {
      if (start !== 'setInterval') pending.delete(`${start} ${timer}`);
      callback(...values);
    }, delay);
    pending.add(`${start} ${timer}`);
    return timer;
  }) as typeof window.setTimeout);
  vi.spyOn(window, stop as 'clearTimeout').mockImplementation((timer) => {
    pending.delete(`${start} ${timer}`);
    end(timer as number);
  });
}

/**
 * Counts what the work leaves behind, so that a test can show that a screen takes back all that it took:
 * `expect(await countLeftovers(() => openAndClose())).toEqual(NOTHING_LEFT)`. It needs real timers.
 */
export async function countLeftovers(work: () => unknown): Promise<Leftovers> {
  const { setTimeout: wait } = window;
  const timers = new Set<string>();
  watchTimers(timers, 'setTimeout', 'clearTimeout');
  watchTimers(timers, 'setInterval', 'clearInterval');
  watchTimers(timers, 'requestAnimationFrame', 'cancelAnimationFrame');
  const listen = vi.spyOn(EventTarget.prototype, 'addEventListener');
  const unlisten = vi.spyOn(EventTarget.prototype, 'removeEventListener');
  const observe = vi.spyOn(QVNotificationDispatcher.prototype, 'addObserver');
  const unobserve = vi.spyOn(QVNotificationDispatcher.prototype, 'removeObserver');
  const elements = document.querySelectorAll('*').length;
  const count = (): Leftovers => {
    if (hasAppMain()) dropLeftCards(); // they wait for the next list
    return {
      elements: document.querySelectorAll('*').length - elements,
      listeners: countOpen(listen, unlisten, (target, [type, listener]) => [target, type, listener]),
      timers: timers.size,
      observers: countOpen(observe, unobserve, (_, [name, owner]) => [name, owner]),
    };
  };
  await work();
  let leftovers = count();
  // What ends by itself in a moment, as a request does that is still under way, is not left behind.
  for (let look = 0; look < LOOKS && Object.values(leftovers).some(Boolean); look += 1) {
    await new Promise((resolve) => wait(resolve, 50));
    leftovers = count();
  }
  vi.restoreAllMocks();
  return leftovers;
}
