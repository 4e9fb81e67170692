/*
 * Checks the completion class and the widths of both bars for a range of scores, most of them
 * close to a limit.
 */
import { expect, test } from 'vitest';
import { showApp } from '../../../../test/showApp.ts';
import { QVOneClickZDCHeaderView } from './QVOneClickZDCHeaderView.ts';

// With 100 required, 40 + 70 = 110 is still complete, while 40 + 71 = 111 is the first score over
// it.
test.each([
  [40, 50, 100, '', ['40%', '90%']],
  [40, 60, 100, 'is-complete', ['40%', '100%']],
  [40, 70, 100, 'is-complete', ['40%', '100%']],
  [40, 71, 100, 'is-over-warning', ['40%', '100%']],
  [40, 80, 100, 'is-over-warning', ['40%', '100%']],
  [140, 0, 100, 'is-over-danger', ['100%', '100%']],
  [5, 5, 0, '', ['', '']],
])('%i points and %i more of %i', (submitted, selected, required, state, widths) => {
  showApp();
  const header = new QVOneClickZDCHeaderView();
  header.init();
  // 200 of 100 leaves the danger class behind, and 0 of 0 must clear it again. The class is then
  // read from this used header, the widths from the fresh one.
  header.setProgressBar(200, 0, 100);
  header.setProgressBar(0, 0, 0);
  const fresh = new QVOneClickZDCHeaderView();
  fresh.init();
  for (const view of [header, fresh]) view.setProgressBar(submitted, selected, required);
  const classes = Object.values(QVOneClickZDCHeaderView.CompletionState).filter(
    (name) => name && header.hasClass(name),
  );
  expect(classes.join(' ')).toBe(state);
  const find = (part: string): string =>
    fresh.getRootElement().querySelector<HTMLElement>(`.qv-progress-bar--${part}`)!.style.width;
  expect([find('fill'), find('fill-secondary')]).toEqual(widths);
});
