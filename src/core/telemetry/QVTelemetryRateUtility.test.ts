/*
 * Checks the sampling decision at its limits, with random numbers set by the test.
 */
import { expect, test, vi } from 'vitest';
import { QVTelemetryRateUtility } from './QVTelemetryRateUtility.ts';

test.each([
  [1, 0.99, true],
  [0.5, 0.49, true],
  [0.5, 0.5, false],
  [0, 0, false],
])('with a rate of %d and the lot %d the run is tracked: %s, and stays so', (rate, lot, expected) => {
  // At a rate of 0.5 a second draw would reverse the answer, so drawing again would fail the test.
  vi.spyOn(Math, 'random')
    .mockReturnValueOnce(lot)
    .mockReturnValue(expected ? 1 : 0);
  const utility = new QVTelemetryRateUtility(rate, { STORE: true });
  expect([utility.isPageTracked('HOME'), utility.isEventTracked(), utility.isPageTracked('STORE')]).toEqual([
    expected,
    expected,
    true,
  ]);
});
