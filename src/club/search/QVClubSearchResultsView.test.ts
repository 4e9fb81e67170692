/*
 * Checks what the result rows show, without a controller. Each test gives a fresh view its squad,
 * pinned item or outlooks, fills the list, and reads the marks from the rows in the document.
 */
import { beforeEach, expect, test } from 'vitest';
import { createPlayer } from '../../../test/cards.ts';
import { openClub } from '../../../test/openClub.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemType } from '../../items/enums/itemEnums.ts';
import { factories, services } from '../../registries.ts';
import { QVClubSearchResultsView } from './QVClubSearchResultsView.ts';

let view: QVClubSearchResultsView;

beforeEach(async () => {
  await openClub();
  view = new QVClubSearchResultsView();
  view.init();
  document.body.append(view.getRootElement());
});

const getRows = (): Element[] => Array.from(view.getRootElement().querySelectorAll('.listVOQItem'));
const rowsWith = (selector: string): boolean[] => getRows().map((row) => row.querySelector(selector) !== null);

// Both items share the definition of a squad member, but the second is on loan. The squad goes in
// before the items, because rows are marked while they are built.
test('marks who is in the squad, and not another copy on loan', async () => {
  const { data } = await resultOf(services.Squad.requestSquadByType('active'));
  const { item: member } = data!.squad!.getPlayers()[0]!;
  const copy = { resourceId: member.definitionId, rating: member.rating };
  view.setActiveSquadData(data!.squad!);
  view.setItems([createPlayer(copy), createPlayer({ ...copy, id: 8, loans: 3 })]);
  expect(rowsWith('.icon_squad')).toEqual([true, false]);
});

// A change of -1 in points makes the points view negative. The manager gets only the tag, since
// points are left out for managers.
test('tells what players and managers would do for the chemistry', () => {
  const outlook = { squadChemistry: 20, squadChange: -2, points: 1, pointsChange: -1 };
  const manager = factories.Item.createItem({ id: 9, itemType: ItemType.MANAGER });
  view.setItemsWithChemDiff([createPlayer(), manager], [outlook, outlook]);
  expect(rowsWith('.qv-list-chemistry-tag-view.negative')).toEqual([true, true]);
  expect(rowsWith('.qv-squad-slot-chemistry-points-view.negative')).toEqual([true, false]);
});

// The first row is refused outright. The others have no state, so type decides: the second player
// matches the pinned one and works, the manager does not.
test('without a word on a row, its action is for items like the pinned one', () => {
  const player = createPlayer();
  view.setPinnedItemData(player);
  view.setItems([player, createPlayer({ id: 8 }), factories.Item.createItem({ id: 9, itemType: ItemType.MANAGER })]);
  view.setRowActionCallback();
  view.setActionableStates([false]);
  const buttons = getRows().map((row) => row.querySelector<HTMLButtonElement>('.btnAction')!);
  expect(buttons.map(({ disabled }) => disabled)).toEqual([true, false, true]);
});
