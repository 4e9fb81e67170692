/*
 * Runs the send-to-squad screen in an opened club and taps its rows as a user would. Each test
 * picks an item, shows the screen with or without a given squad, and then checks toasts, dialogs,
 * the squad entity or the squad stored in the club. The setup loads the active squad first,
 * because both the choice of item and the expected results are read from it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { AuctionTradeStateEnum } from '../../backend/wire/market.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { QVAuctionEntity } from '../../items/records/auctions/QVAuctionEntity.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVSendToSquadViewController } from './QVSendToSquadViewController.ts';

let open: OpenClub;
let squad: QVSquadEntity;
let stack: QVNavigationController;
let toasts: string[];

beforeEach(async () => {
  open = await openClub();
  document.body.className = 'phone';
  toasts = hearToasts();
  // The first test opens the screen without a squad and later reads the changed chemistry from
  // this entity, so it relies on the screen working on the same one.
  squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
});

afterEach(() => stack.dealloc());

async function findStranger(): Promise<QVItemEntity> {
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER, count: 99 });
  const { response } = await resultOf(services.Club.search(criteria));
  // An item whose player is already in the squad would end in the duplicate alert instead of being
  // placed.
  return response!.items.findLast((item) => !squad.containsVariationOfCard(item))!;
}

async function show(item: QVItemEntity, given?: QVSquadEntity): Promise<void> {
  const screen = new QVSendToSquadViewController();
  if (given) screen.setSquad(given);
  screen.setSelectedSlotIndex(9);
  screen.initWithItem(item);
  stack = openScreen(screen);
  // Without a given squad the sections appear only after a request, hence the wait. A ZDC squad
  // has two sections, as its substitutes and reserves are shown together; any other has three.
  await vi.waitFor(() => expect(getSections()).toHaveLength(given?.isZDC() ? 2 : 3));
  await untilIdle();
}

const getSections = (): Element[] => Array.from(document.querySelectorAll('.qv-sectioned-item-list-view'));
const getRow = (section: number, row: number): Element =>
  getSections()[section]!.querySelectorAll('.listVOQItem')[row]!;
const isClosed = (): boolean => stack.getCurrentController() === stack.getRootController();

test('puts the item into the chosen place, once, with the chemistry that was foretold', async () => {
  const item = await findStranger();
  const chemistry = squad.getChemistry();
  await show(item);
  // Starters are listed from the highest slot index down, so row 0 is slot 10 and row 1 is slot 9,
  // the one that show() marks as selected.
  const row = getRow(0, 1);
  const outlook = row.querySelector('.qv-list-chemistry-tag-view')!.textContent;
  const button = row.querySelector('.btnAction')!;
  expect([row.classList.contains('selected'), button.classList.contains('swap')]).toEqual([true, true]);
  tap(button);
  // The second tap comes while the first is still being handled; the exact list of toasts below
  // proves that it had no effect.
  tap(button);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.item.toActiveSquad']));
  // The squad has changed by now, so the difference from the chemistry noted at the start is the
  // real gain or loss, which the tag had to show beforehand.
  expect(outlook).toBe(`*common.fraction ${squad.getChemistry() - chemistry}`);
  expect(open.club.squads.find(squad.getId()).players[9]!.id).toBe(item.id);
  await vi.waitFor(() => expect(isClosed()).toBe(true));
});

test('of a player just bought the figures stand above those he or she is set against', async () => {
  const item = await findStranger();
  item.setAuctionData(new QVAuctionEntity({ tradeId: '5', tradeState: AuctionTradeStateEnum.CLOSED }));
  await show(item);
  expect(document.querySelector('.qv-pinned-item .player-stats-data-component')).not.toBeNull();
});

test('where the squad cannot be saved, whoever had the place keeps it', async () => {
  const { item: keeper } = squad.getSlot(10);
  await show(await findStranger(), squad);
  // Added only once the screen is up, and for PUT alone, so that nothing but the saving fails.
  open.world.faults.add({ path: '/squad/', method: 'PUT', status: 480 });
  tap(getRow(0, 0).querySelector('.btnAction')!);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.item.toActiveSquadFailed']));
  expect(squad.getSlot(10).item).toBe(keeper);
});

test('a player has only one place in a squad', async () => {
  const { item } = squad.getSlot(9);
  await show(item, squad);
  // Section 1 holds the substitutes, so this tries to place the player from slot 9 a second time.
  tap(getRow(1, 0).querySelector('.btnAction')!);
  await vi.waitFor(() => expect(isClosed()).toBe(true));
  expect([open.dialogs, squad.getSlot(9).item]).toEqual([['*popup.error.item.DuplicatedItemTypeTitle'], item]);
});

test('what is new comes to the club first', async () => {
  const { response } = await resultOf(services.Item.requestUnassignedItems());
  // The item must be free of any other obstacle: a duplicate or a player already in the squad
  // would not test the move to the club.
  const item = response!.items.find(
    (one) => one.isPlayer() && !one.isDuplicate() && !squad.containsVariationOfCard(one),
  )!;
  await show(item, squad);
  tap(getRow(0, 0).querySelector('.btnAction')!);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.item.toCurrentSquad']));
  expect([item.pile, open.club.squads.find(squad.getId()).players[10]!.id]).toEqual([ItemPile.CLUB, item.id]);
});
