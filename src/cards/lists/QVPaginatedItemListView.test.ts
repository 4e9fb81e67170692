/*
 * Drives the paginated item list through taps, scrolling and repeated renders, and checks its
 * events, announcements, messages and clean-up. Each test starts with an opened club and a new
 * list in the document, held in `list` and `root`; `find` and `rowOf` look only inside that root.
 * The last test swaps both variables for a new list, so the helpers follow it there.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NOTHING_LEFT, countLeftovers } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { getAppMain } from '../../core/appMain.ts';
import { UIListEvent, UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import { QVAuctionEntity } from '../../items/records/auctions/QVAuctionEntity.ts';
import { AuctionTradeStateEnum } from '../../backend/wire/market.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { factories } from '../../registries.ts';
import { announce, statusLine } from '../../ui/base/announce.ts';
import { QVPaginatedItemListView } from './QVPaginatedItemListView.ts';
import { dropLeftCards } from './rows/leftCards.ts';

let list: QVPaginatedItemListView;
let root: HTMLElement;

beforeEach(async () => {
  await openClub();
  ({ list, root } = createList());
});

function createList(): { list: QVPaginatedItemListView; root: HTMLElement } {
  const view = new QVPaginatedItemListView();
  view.init();
  // With a fixed height a long page has to scroll inside the list, which the tests on paging and
  // on late drawing rely on.
  view.getRootElement().style.height = '600px';
  document.body.append(view.getRootElement());
  return { list: view, root: view.getRootElement() };
}

const createPlayers = (count: number): QVItemEntity[] =>
  Array.from({ length: count }, (_, index) => factories.Item.createItem({ id: index + 1, resourceId: 7 }));

const find = (selector: string): HTMLElement => root.querySelector<HTMLElement>(selector)!;
/**
 * Rows count from 1, as the ids of `createPlayers` do. Once a row has been removed, the two no
 * longer match.
 */
const rowOf = (id: number): HTMLElement => root.querySelectorAll<HTMLElement>('.listVOQItem')[id - 1]!;

test('asks for pages, and shows a next one from its top and a previous one from its end', () => {
  const events: string[] = [];
  const owner = { hear: (_: unknown, event: string) => void events.push(event) };
  for (const event of Object.values(UIPaginationEvent)) list.addTarget(owner, owner.hear, event);
  const rows = find('ul');
  list.render(createPlayers(15), true, true);
  tap(find('.prev'));
  // The tap on the previous button has turned the direction, so this page opens at its end, with
  // row 15 already drawn.
  list.render(createPlayers(15), true, true);
  expect(rows.scrollTop).toBe(rows.scrollHeight - rows.clientHeight);
  expect(rowOf(15).querySelector('.item')).not.toBeNull();
  tap(find('.next'));
  list.render(createPlayers(15), true, true);
  expect(rows.scrollTop).toBe(0);
  list.setInteractionState(false);
  // With interaction off this tap must add no event, which leaves the two from before.
  tap(find('.next'));
  expect(events).toEqual([UIPaginationEvent.PREVIOUS, UIPaginationEvent.NEXT]);
  list.setPaginationState(false, false);
  expect(find('.prev').checkVisibility()).toBe(false);
});

test('screen readers hear what a search or another page has brought, and nothing when the list is drawn anew', () => {
  vi.useFakeTimers();
  // Runs whatever the announcement waits for before reading the line; with real timers the text
  // might not be there yet.
  const hear = (): string | null => {
    vi.runAllTimers();
    return statusLine.textContent;
  };
  list.render(createPlayers(2), false, true);
  expect(hear()).toBe('*tile.label.itemsCount');
  // Empties the line, so that silence after the next render can be told from the sentence before.
  announce('');
  // The first render has used up the wait for an outcome, so this one counts as a redraw and stays
  // silent.
  list.render(createPlayers(3), false, true);
  expect(hear()).toBe('');
  tap(find('.next'));
  list.render(createPlayers(1), true, false);
  expect(hear()).toBe('*tile.label.itemsCount');
  // Marks the next outcome as awaited again; without it the message would show but not be
  // announced.
  list.startFromTop();
  list.appendEmptyListMessage('No players found');
  expect(hear()).toBe('No players found');
});

test('tells which row and which action was tapped; on a tablet the row then shows as selected', () => {
  // Makes the list behave as on a tablet, where a row's action also selects the row.
  document.body.className = 'landscape';
  const events: unknown[] = [];
  const owner = {
    hear: (_: unknown, event: string, { item }: { item: QVItemEntity }) => events.push([event, item.id]),
  };
  for (const event of Object.values(UIListEvent)) list.addTarget(owner, owner.hear, event);
  list.render(createPlayers(3), false, false);
  list.setRowTapCallback();
  list.setRowActionCallback();
  tap(rowOf(2).querySelector('.name')!);
  tap(rowOf(3).querySelector('.btnAction')!);
  list.setInteractionState(false);
  tap(rowOf(1).querySelector('.name')!);
  tap(rowOf(1).querySelector('.btnAction')!);
  expect(events).toEqual([
    [UIListEvent.ROW_SELECT, 2],
    [UIListEvent.ROW_ACTION, 3],
  ]);
  // The list selects the row before it checks for interaction, so row 1 is marked although its
  // action was not reported.
  expect(Array.from(root.querySelectorAll('.selected'))).toEqual([rowOf(1)]);
  list.setInteractionState(true);
  // The list's own interaction is on again, so the silence after the next tap comes from the rows.
  list.disableRowTap();
  tap(rowOf(2).querySelector('.name')!);
  expect(events).toHaveLength(2);
});

test('a row off screen is drawn when it comes close, and one that is taken out leaves the others as they are', async () => {
  list.render(createPlayers(60), false, false);
  expect(rowOf(40).querySelector('.item')).toBeNull();
  rowOf(40).scrollIntoView();
  await vi.waitFor(() => expect(rowOf(40).querySelector('.item')).not.toBeNull());
  // The cards drawn so far except the first, whose row is about to go.
  const cards = Array.from(root.querySelectorAll('.item')).slice(1);
  // The repeated 1 and the unknown 99 do no harm: one row goes, and 60 become 59.
  list.removeItemsById([1, 1, 99]);
  expect(Array.from(root.querySelectorAll('.item'))).toEqual(cards);
  expect(list.getRows()).toHaveLength(59);
});

test('counts the auctions down by itself while they are on screen', async () => {
  const [item] = createPlayers(1) as [QVItemEntity];
  const { ACTIVE: tradeState } = AuctionTradeStateEnum;
  // Just above an hour, so the text passes from hours to minutes within the short wait below.
  item.setAuctionData(new QVAuctionEntity({ tradeId: '5', tradeState, expires: 3601, timestamp: Date.now() }));
  list.render([item], false, false);
  expect(find('.time').textContent).toContain('hour');
  await vi.waitFor(() => expect(find('.time').textContent).toContain('minutes'));
});

test('shows a message in place of the rows until there are some again', () => {
  const retry = vi.fn();
  list.render(createPlayers(2), false, false);
  // A button text without a callback leaves the button hidden, and a missing description falls
  // back to the standard one.
  list.appendEmptyListMessage('Nobody', undefined, 'Again');
  expect([find('.base-no-results-description').textContent, find('.contents button').checkVisibility()]).toEqual([
    '*popup.error.noresults.description',
    false,
  ]);
  list.appendEmptyListMessage(
    'Nobody<br><img src=x onerror=alert(1)>',
    'Ask <a href="https://kvaro.test">us</a>',
    'Again',
    retry,
  );
  tap(find('.contents button'));
  expect(retry).toHaveBeenCalledOnce();
  expect(find('.contents').querySelector('img')).toBeNull();
  // One match in all means that the rows are gone and that the second message has replaced the
  // first.
  expect(root.querySelectorAll('.listVOQItem, .base-no-results-view')).toHaveLength(1);
  list.render(createPlayers(1), false, false);
  expect(root.querySelector('.base-no-results-view')).toBeNull();
});

test('says why a player cannot go into an evolution', () => {
  const players = createPlayers(4);
  players.push(
    factories.Item.createItem({
      id: 5,
      resourceId: 7,
      contract: 3,
      loansInfo: { loanType: 'MATCH_LOAN', loanValue: 3 },
    }),
  );
  const slot = { meetsRequirements: ({ id }: QVItemEntity) => id !== 2 };
  const show = (): (string | undefined)[] => {
    // Player 2 both fails the requirements and is slotted, which shows the order of the checks:
    // the requirements are named first.
    list.setItemsForAcademy(players, slot, [2, 3]);
    list.renderItems();
    // Has to follow the rendering of refusals: it sets the action on each row and then turns it
    // off where the row is marked as disabled.
    list.setRowActionCallback();
    return players.map((_, index) => {
      const row = rowOf(index + 1);
      const reason = row.querySelector('.dataString')?.textContent;
      expect(row.querySelector<HTMLButtonElement>('.btnAction')!.disabled).toBe(reason !== undefined);
      return reason?.replace('*academy.clubsearch.', '');
    });
  };
  expect(show()).toEqual([undefined, 'requirementsnotmet', 'playeralreadyslotted', undefined, 'playerisloaned']);
  // With the check switched off player 2 counts as eligible, so the next reason in line comes up.
  getAppMain().getConfigRepository().setDataObject({ evoEligibilityEnabled: false });
  expect(show()[1]).toBe('playeralreadyslotted');
});

test('leaves nothing behind', async () => {
  const players = createPlayers(30);
  const use = async (): Promise<void> => {
    const { list: view } = createList();
    view.render(players, true, true);
    view.setRowTapCallback();
    view.setRowActionCallback();
    await new Promise((resolve) => setTimeout(resolve, 100));
    view.render(players, true, true);
    view.dealloc();
  };
  // One use goes ahead of the count, so that what is created once and kept doesn't pass for a
  // leftover.
  await use();
  expect(await countLeftovers(use)).toEqual(NOTHING_LEFT);
});

test('leaves its cards to the next list, until the persona has left', () => {
  const getCards = () => Array.from(root.querySelectorAll('.item'));
  const showNext = () => {
    list.dealloc();
    ({ list, root } = createList());
    list.render(createPlayers(3), false, false);
    return getCards();
  };
  const cards = showNext();
  expect(cards).toHaveLength(3);
  // Compared as sets, because the cards may be handed on in another order.
  expect(new Set(showNext())).toEqual(new Set(cards));
  // `showNext` deallocates this same list once more, so `dealloc` has to bear a second call.
  list.dealloc();
  dropLeftCards();
  expect(showNext().filter((card) => cards.includes(card))).toEqual([]);
});
