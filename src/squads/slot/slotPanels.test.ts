/*
 * Checks two smaller screens around a place: the panel for a place that a challenge has taken, and
 * the biography of a manager. Both are read through the rows they put on the page, as pairs of
 * label and value. The panel is used on its own, the biography on a stack.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { ItemType } from '../../items/enums/itemEnums.ts';
import { QVCustomBrickItemEntity } from '../../items/records/QVCustomBrickItemEntity.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import { QVManagerBioViewController } from './QVManagerBioViewController.ts';
import { QVZDCBrickActionPanelView } from './QVZDCBrickActionPanelView.ts';

/**
 * Remains undefined in the first test, which opens no screen; hence the optional call after each
 * test.
 */
let stack: QVNavigationController | undefined;

beforeEach(openClub);

afterEach(() => stack?.dealloc());

/**
 * One array per row with the texts of its children, so that label and value are compared together
 * and in order.
 */
const readRows = (root: Element): string[][] =>
  Array.from(root.querySelectorAll('.qv-item-bio-row-view'), ({ children }) =>
    Array.from(children, ({ textContent }) => textContent ?? ''),
  );

test('a place that a challenge has taken says for which league, club and nation', () => {
  const slot = new QVSquadSlotEntity(3);
  // With just the league given, the club and the nation have to fall back to the default text.
  slot.item = new QVCustomBrickItemEntity({ leagueId: 13 });
  const panel = new QVZDCBrickActionPanelView();
  panel.init();
  panel.render(slot);
  expect(readRows(panel.getRootElement())).toEqual([
    ['*controlbar.cardview.League', 'Eichenliga'],
    ['*controlbar.cardview.Club', '*roles.defaultRole'],
    ['*controlbar.cardview.Nationality', '*roles.defaultRole'],
  ]);
  // The panel lies on no stack, so the test must release it itself.
  panel.dealloc();
});

test('a manager whose tactics nobody knows still has a career', async () => {
  const toasts = hearToasts();
  const screen = new QVManagerBioViewController();
  const options = { id: 5, definitionId: 5, stackCount: 1, type: ItemType.MANAGER, lastSalePrice: 9500 };
  screen.initWithItem(new QVItemEntity(options));
  stack = openScreen(screen);
  const page = screen.getView().getRootElement();
  // The career arrives after the screen has opened. The price paid is taken from lastSalePrice.
  await vi.waitFor(() => expect(readRows(page)).toContainEqual(['*extendedManagerInfo.general.boughtFor', '9500']));
  await untilIdle();
  tap(page.querySelectorAll('.k-tab')[1]!);
  // The second tab shows no rows for this manager, and the user is told once that there is nothing
  // to see.
  expect([readRows(page), toasts]).toEqual([[], ['*managerbio.unavailable']]);
});
