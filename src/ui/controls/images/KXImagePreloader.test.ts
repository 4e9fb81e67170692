/*
 * Checks against real image loads that the preloader notifies once everything has arrived, asks
 * for each address once, and stays silent after a failure.
 */
import { expect, test, vi } from 'vitest';
import type { KXObservable } from '../../../core/base/KXObservable.ts';
import { KXImagePreloader } from './KXImagePreloader.ts';

/**
 * The query makes distinct addresses out of one picture.
 */
const picture = (name: string) => `/images/transparent.png?${name}`;
const loading = (observable: KXObservable) => new Promise<void>((resolve) => observable.observe({}, () => resolve()));

test('tells when all pictures have loaded, and loads none twice', async () => {
  const load = vi.spyOn(HTMLImageElement.prototype, 'src', 'set');
  const getLoaded = () => load.mock.calls.flat().filter((address) => address.startsWith(picture(''))); // cards load theirs at leisure
  const preloader = new KXImagePreloader();
  await loading(preloader.preloadImages([picture('a'), picture('b'), picture('a')]));
  expect(getLoaded()).toEqual([picture('a'), picture('b')]);
  await loading(preloader.preloadImages(picture('a')));
  // With nothing to load, the notification precedes `observe`, so this wait ends only if late
  // observers are told too.
  await loading(preloader.preloadImages([]));
  expect(getLoaded()).toEqual([picture('a'), picture('b')]);
});

test('says nothing when a picture fails', async () => {
  const preloader = new KXImagePreloader();
  const told = vi.fn();
  preloader.preloadImages(['/images/there-is-none.png', picture('c')]).observe({}, told);
  // Another load and a short wait give 'c' time to arrive. It lowers the count from 2 to 1, and
  // the failed picture never takes the last step.
  await loading(new KXImagePreloader().preloadImages(picture('d')));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(told).not.toHaveBeenCalled();
});
