/*
 * Checks the comparison of two items, first one row of figures by itself and then the whole screen
 * on a phone layout. The table at the top feeds ComparedFigureView pairs of numbers and reads back
 * what both sides show. The other tests open a club, fetch its active squad and put the screen on
 * a navigation stack, all of which they share through module variables set anew before each test.
 * They then compare an item from a slot with another one and look at the document.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { openScreen } from '../../../test/openScreen.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemType } from '../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { ComparedFigureView, type FigurePair } from './ComparedFigureView.ts';
import { QVSwapComparePlayersViewController } from './QVSwapComparePlayersViewController.ts';

/** What both sides of a row show: the number, how far its bar is filled, what the bar says, and whether that's good or bad. */
function readRow(row: Element): string[] {
  const [bar, otherBar] = row.querySelectorAll('.qv-progress-bar');
  const [number, otherNumber] = row.querySelectorAll('.value');
  const read = (side: Element, value: Element): string => {
    // A fill without an inline width reads as 0%, the same as one that was set to it.
    const width = side.querySelector<HTMLElement>('.qv-progress-bar--fill')!.style.width || '0%';
    const mark = value.classList.contains('statIncrease')
      ? 'good'
      : value.classList.contains('statDecrease')
        ? 'bad'
        : '';
    // Empty parts drop out, so a side with no difference and no mark reads as plain '80 80%'.
    return [value.textContent, width, side.textContent, mark].filter(Boolean).join(' ');
  };
  return [read(bar!, number!), read(otherBar!, otherNumber!)];
}

// For ordinary figures the difference stands at the higher side: 80 against 83 puts +3 on the 83,
// whichever side that is. In the chemistry rows it stands at the second number and can be
// negative, as 8 against 5 gives -3. Equal, missing or incomparable values get no mark.
test.each<[Omit<FigurePair, 'isComparable'> & { isComparable?: boolean }, string, string]>([
  [{ value: 80, otherValue: 83 }, '80 80%', '83 83% +3 good'],
  [{ value: 83, otherValue: 80 }, '83 83% +3 good', '80 80%'],
  [{ value: 80, otherValue: 80 }, '80 80%', '80 80%'],
  [{ value: 80, otherValue: 83, isComparable: false }, '80 80%', '83 83%'],
  [{ value: undefined, otherValue: 83 }, '--- 0%', '83 83%'],
  [{ value: 17, otherValue: 20, isChemistry: true }, '17 52%', '20 61% +3 good'],
  [{ value: 8, otherValue: 5, isChemistry: true }, '8 24%', '5 35% -3 bad'],
])('compares %o', (pair, own, other) => {
  const row = new ComparedFigureView();
  row.init();
  row.render({ value: 9, otherValue: 5, isComparable: true, isChemistry: true }); // nothing of it may stay
  // The default comes before the spread, so a row of the table can override it with false.
  row.render({ isComparable: true, ...pair });
  expect(readRow(row.getRootElement())).toEqual([own, other]);
});

let stack: QVNavigationController;
let squad: QVSquadEntity;
let screen: QVSwapComparePlayersViewController;

beforeEach(async () => {
  await openClub();
  document.body.className = 'phone';
  // The club has to be open before its squad can be asked for. The tests change this squad, which
  // is why it is fetched again for each of them.
  squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  screen = new QVSwapComparePlayersViewController();
  screen.init();
  stack = openScreen(screen);
});

afterEach(() => stack.dealloc());

/**
 * Takes the item from the slot at the moment of the call, so after a removal it compares whatever
 * the slot holds then. The items are set first because the chemistry is drawn onto their cards.
 */
function compare(index: number, other: QVItemEntity): void {
  const { item } = squad.getSlot(index);
  screen.setItemData(item, other, squad);
  screen.setChemistryData(squad, item, other);
}

const isShown = (selector: string): boolean => document.querySelector(selector)!.checkVisibility();
/**
 * The selector matches elements whose whole class attribute ends in '-entry', and the full
 * attribute is returned, so the condensed and the full form can be told apart.
 */
const getEntries = (): string[] =>
  Array.from(document.querySelectorAll('[class$="-entry"]'), ({ className }) => className);
const getSwapButton = (): HTMLButtonElement => document.querySelector('.CompareDetails .btn-standard')!;

test('foretells the chemistry that the squad then has', () => {
  const index = 9;
  const { nationId, possiblePositions } = squad.getSlot(index).item;
  const options = { id: 77, definitionId: 3, type: ItemType.PLAYER, stackCount: 1 };
  // The stranger shares the nation and the positions of the one in the slot, but is given no club
  // or league here.
  const stranger = new QVItemEntity({ ...options, nationId, possiblePositions });
  compare(index, stranger);
  const rows = document.querySelectorAll('.compared-figure');
  const [now, after] = Array.from(rows[6]!.querySelectorAll('.value'), ({ textContent }) => Number(textContent));
  const dots = document.querySelectorAll('.CompareDetails .large')[1]!.querySelectorAll('.state-obtained').length;
  // This has to be checked before the next step, which really puts the stranger into the squad and
  // so changes the total.
  expect(now).toBe(squad.getChemistry());
  squad.addItemToSlot(index, stranger);
  // The forecast was read from the document before the change, so it is held against what the
  // squad works out for itself afterwards: the total, and the points of the one slot as lit dots
  // on the second card.
  expect([after, dots]).toEqual([squad.getChemistry(), squad.getSlot(index).chemistry]);
});

test('shows the chemistry in short and in full, and keeps the button', async () => {
  compare(9, squad.getSlot(13).item);
  const short = getEntries();
  const onSwap = vi.fn();
  screen.onSwap.observe(screen, onSwap);
  tap(document.querySelector('.qv-toggle-cell-view')!);
  // The same entries have to be there in the same order, with nothing but the form in their class
  // names changed.
  expect(getEntries()).toEqual(short.map((name) => name.replace('condensed', 'full')));
  // Without this an empty list would pass the comparison above.
  expect(short.length).toBeGreaterThan(3);
  tap(getSwapButton());
  await vi.waitFor(() => expect(onSwap).toHaveBeenCalledOnce());
});

test('there is no chemistry to compare for the bench or an empty place, and no attributes of managers', () => {
  const player = squad.getSlot(13).item;
  // Reads three things at once: whether the chemistry panel shows, whether the attributes panel
  // shows, and whether the swap can be tapped.
  const look = (): boolean[] => [
    isShown('.qv-compare-items-panel-view--chemistry'),
    isShown('.qv-compare-items-panel-view--attributes'),
    !getSwapButton().disabled,
  ];
  compare(14, player);
  expect(look()).toEqual([false, true, true]);
  // The slot is emptied first, so the player is compared with an empty place in the line-up and
  // not with a starter.
  squad.removeItemFromSlot(9);
  compare(9, player);
  expect(look()).toEqual([false, true, true]);
  compare(23, squad.getManager().item);
  expect(look()).toEqual([true, false, true]);
  // A player can't take the manager's place, so here it is the button that matters.
  compare(23, player);
  expect(look()[2]).toBe(false);
});
