/*
 * Renders one view three times in a row, so that it also proves that each call undoes the traces
 * of the one before.
 */
import { expect, test } from 'vitest';
import { useLocale } from '../../../../test/useLocale.ts';
import { QVSquadSlotChemistryPointsView } from './QVSquadSlotChemistryPointsView.ts';

test('shows the points there are and those there could be, but none in the wrong position', () => {
  useLocale();
  const view = new QVSquadSlotChemistryPointsView();
  const root = view.getRootElement();
  const getPoints = () =>
    Array.from(root.querySelectorAll('.qv-squad-chemistry-point-view'), ({ classList }) => classList[1]);
  // Hidden first, so that the empty `display` below proves that `render` shows the view again.
  view.setDisplay(false);
  view.render(2, 3);
  expect(getPoints()).toEqual(['state-obtained', 'state-obtained', 'state-potential']);
  expect(root.style.display).toBe('');
  // Out of position the dots aren't redrawn, so only the class is checked here.
  view.render(3, 0, false);
  expect(view.hasClass('attention')).toBe(true);
  view.render(0);
  expect(view.hasClass('attention')).toBe(false);
  expect(getPoints()).toEqual([undefined, undefined, undefined]);
});
