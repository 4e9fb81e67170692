/*
 * Checks how a sectioned list groups, orders and drops its items.
 */
import { expect, test } from 'vitest';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVItemSectionListViewModel } from './QVItemSectionListViewModel.ts';

const item = (id: number, owners: number): QVItemEntity =>
  new QVItemEntity({ id, owners, stackCount: 1, discardValue: id });

test('keeps the items of each section together, the best first, and lets go of those without one', () => {
  const list = new QVItemSectionListViewModel([]);
  // The sections are set as 2, 0, 1, so only their priorities can bring 0 to the front.
  for (const owners of [2, 0, 1]) list.setSection(owners, (one) => one.owners === owners, owners);
  list.addArray([item(1, 2), item(2, 1), item(3, 0), item(4, 9), item(5, 2), item(6, 0)]);
  expect(list.values().map(({ id }) => id)).toEqual([6, 3, 2, 5, 1]);
  expect(list.getSectionItems(2).map(({ id }) => id)).toEqual([5, 1]);
  // An unknown name yields the whole list: five items, as number 4 fits no section.
  expect(list.getSectionItems('unknown')).toHaveLength(5);
});
