/*
 * Times one notification to a thousand observers, from the copy of the list to the last callback.
 */
import { vi } from 'vitest';
import { measure } from '../../../test/measure.ts';
import { KXObservable } from './KXObservable.ts';

const observable = new KXObservable<[number]>();
let heard = 0;
// Every `{}` is a new owner, so no registration is dropped as a duplicate.
for (let index = 0; index < 1000; index += 1) observable.observe({}, (_, value) => void (heard += value));

measure('delivers to 1,000 observers', () => {
  vi.stubGlobal('setTimeout', (deliver: () => void) => deliver()); // the delivery alone, without the wait for the timer
  observable.notify(1);
  vi.unstubAllGlobals();
});
