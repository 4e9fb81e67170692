/*
 * Checks one section of an item list: its message when empty, its selection, and its header and
 * footer. Each test gets a new section attached to the document, as an element outside it never
 * counts as visible. Added items are followed by a `render`, while removals are checked without
 * one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { factories } from '../../registries.ts';
import { QVSectionedItemListView } from './QVSectionedItemListView.ts';

let section: QVSectionedItemListView;
let root: HTMLElement;

beforeEach(async () => {
  await openClub();
  section = new QVSectionedItemListView();
  section.init();
  root = section.getRootElement();
  document.body.append(root);
});

const createPlayers = (...ids: number[]): QVItemEntity[] =>
  ids.map((id) => factories.Item.createItem({ id, resourceId: 7 }));

/**
 * A selector that matches nothing counts as not shown.
 */
const isShown = (selector: string): boolean => root.querySelector(selector)?.checkVisibility() ?? false;

test('says that it is empty, from the start or once its last row has gone', () => {
  const getMessage = () => root.querySelector('.base-no-results-title')?.textContent;
  section.render();
  expect(getMessage()).toBe('*squads.setEmptyMessage.defaultHeader');
  section.addItems(createPlayers(1, 2));
  section.render();
  expect([getMessage(), section.getNumOfRows()]).toEqual([undefined, 2]);
  section.removeItemsById([2]);
  expect(getMessage()).toBeUndefined();
  section.removeItemsById([1]);
  // The section is already empty here, so the new text has to replace the message without another
  // render.
  section.setEmptyMessage('All sold', '');
  expect(getMessage()).toBe('All sold');
});

test('selects one row at most, and knows which', () => {
  section.addItems(createPlayers(4, 5, 6));
  section.render();
  const getState = () => [root.querySelectorAll('.selected').length, section.getSelectedRow()?.getData()?.id];
  section.selectRowByIndex(1);
  expect(getState()).toEqual([1, 5]);
  section.selectRowByIndex(3);
  expect(getState()).toEqual([1, undefined]);
  section.selectRowByItemId(6);
  expect(getState()).toEqual([1, 6]);
  // An unknown id takes the mark off row 6 and leaves nothing selected.
  section.selectRowByItemId(9);
  expect(getState()).toEqual([0, undefined]);
});

test('its header and footer call whoever came last', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  section.setActionHeader('Sold', 'Clear');
  // A button text without a callback shows no button.
  expect(isShown('.section-header-btn')).toBe(false);
  section.setActionHeader('Sold', 'Clear', first);
  section.setActionHeader('Sold', 'Clear', second);
  tap(root.querySelector('.section-header-btn')!);
  section.setFooter('Sell both', '650', first);
  section.setFooter('Sell all', '900', second);
  tap(root.querySelector('.negative')!);
  // The second callback got both taps, one from the header and one from the footer; the first was
  // replaced, not joined.
  expect([first, second].map((callback) => callback.mock.calls.length)).toEqual([0, 2]);
  section.removeFooter();
  expect(isShown('.qv-sectioned-item-list-view--footer')).toBe(false);
  section.setFooter('Sell both', '650', first);
  // A footer set anew after its removal must not bring the earlier button back beside its own.
  expect(root.querySelectorAll('.negative')).toHaveLength(1);
});
