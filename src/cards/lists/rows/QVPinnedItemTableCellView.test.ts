/*
 * One test pins two items in turn and checks that the second takes over the row and card of the
 * first, while the chemistry points handed in for the first are taken out. It then turns on the
 * side buttons and checks that a tap reaches a listener and that a side without a neighbour is
 * hidden.
 */
import { expect, test } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { openClub } from '../../../../test/openClub.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { factories } from '../../../registries.ts';
import { QVSquadSlotChemistryPointsView } from '../chemistry/QVSquadSlotChemistryPointsView.ts';
import { QVPinnedItemTableCellView } from './QVPinnedItemTableCellView.ts';

test('keeps its row and card for the next item, and has a way to both sides', async () => {
  await openClub();
  const pinned = new QVPinnedItemTableCellView();
  const root = pinned.getRootElement();
  // checkVisibility() answers false for an element outside the document, so the root has to be
  // attached before the buttons are checked.
  document.body.append(root);
  pinned.init();
  const find = (selector: string) => root.querySelector(selector)!;
  pinned.pinListItem(factories.Item.createItem({ id: 1, resourceId: 7, rating: 70 }));
  const card = find('.item');
  const dots = new QVSquadSlotChemistryPointsView();
  // This has to follow a pin: without a row the view would ignore the points.
  pinned.setChemistryPointsComponent(dots);
  expect(card.contains(dots.getRootElement())).toBe(true);
  pinned.pinListItem(factories.Item.createItem({ id: 2, resourceId: 7, rating: 80 }));
  expect([root.querySelectorAll('.listVOQItem').length, find('.item'), find('.rating').textContent]).toEqual([
    1,
    card,
    '80',
  ]);
  expect(dots.getRootElement().isConnected).toBe(false);

  const taps: string[] = [];
  pinned.getBtnLeft().addTarget(taps, () => taps.push('left'), EventType.TAP);
  expect(find('.btn-left').checkVisibility()).toBe(false);
  pinned.toggleIteratorButtons(true);
  pinned.setHasNext(false);
  tap(find('.btn-left'));
  expect([taps, find('.btn-right').checkVisibility()]).toEqual([['left'], false]);
});
