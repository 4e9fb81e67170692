/*
 * Drives a dropdown in a real page, with native events on phones and with taps and keys on
 * tablets. Each test calls `show` first, which builds a new control under a layout class and puts
 * it into the shared `control`, with the changes it tells collected in `changes`. Tests empty
 * `changes` after their preparations, so that it holds just what the steps under test have told.
 */
import { expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { EventType } from '../../base/EventType.ts';
import '../../style/style.ts';
import { QVDataProviderEntryDTO } from './QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from './QVDropDownControl.ts';

/**
 * Id and value are both the position, as numbers, and start at 0 in each call: joining two results
 * gives entries with equal ids.
 */
const entries = (...labels: string[]) => labels.map((label, index) => new QVDataProviderEntryDTO(index, index, label));
const clubs = entries('Any', 'Hexley', 'Marlby', 'Penhallow', 'Port Aldous', 'Ravenclough');

let control: QVDropDownControl;
let changes: unknown[];

/**
 * The layout class comes before `init`, which decides once between the picker and the list. The
 * root is in the page by then, as focus and measuring need it.
 */
function show(layout: 'phone' | 'landscape', options = clubs): HTMLElement {
  document.body.className = layout;
  control = new QVDropDownControl();
  const root = control.getRootElement();
  document.body.append(root);
  control.init();
  control.setAccessibleName('Club');
  control.setOptions(options);
  changes = [];
  // Reads the variable at each call, so a test can start afresh by assigning a new array.
  const listener = { hear: (_: unknown, _event: string, change: unknown) => void changes.push(change) };
  control.addTarget(listener, listener.hear, EventType.CHANGE);
  return root;
}

const labelOf = (root: HTMLElement) => root.querySelector<HTMLElement>('.label')!;
const rowsOf = (root: HTMLElement) => Array.from(root.querySelectorAll<HTMLElement>('[role=option]'));
/**
 * Gives one answer per key: false where the control has used the key up and prevented its default,
 * true where it let it pass.
 */
const press = (target: Element, ...keys: string[]) =>
  keys.map((key) => target.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true })));

test('tells each change of the choice once, whoever makes it', () => {
  const root = show('phone');
  control.setIndex(0);
  control.setIndexById(2);
  // No option has this id, so the choice stays at 2 and nothing is told.
  control.setIndexById(99);
  // Values are compared strictly: the text '3' finds nothing, the number 3 does. The change tells
  // the value as text all the same.
  expect([control.setIndexByValue('3'), control.setIndexByValue(3)]).toEqual([false, true]);
  const picker = root.querySelector('select')!;
  expect([picker.ariaLabel, picker.selectedOptions[0]?.text]).toEqual(['Club', 'Penhallow']);
  // Setting the index from a script fires no event, hence the one sent by hand.
  picker.selectedIndex = 1;
  picker.dispatchEvent(new Event('change'));
  expect(changes).toEqual([
    { index: 2, id: 2, value: '2' },
    { index: 3, id: 3, value: '3' },
    { index: 1, id: 1, value: '1' },
  ]);
  expect([control.label, labelOf(root).textContent]).toEqual(['Hexley', 'Hexley']);
});

test('shows what is chosen while it is off, and tells nobody', () => {
  const root = show('phone');
  control.setInteractionState(false);
  control.setIndex(2);
  expect([labelOf(root).textContent, changes, root.querySelector('select')?.disabled]).toEqual(['Marlby', [], true]);
});

test('goes back to its default with new options, and takes the later of two with one id', () => {
  show('landscape');
  control.setIndex(4);
  changes = [];
  // Index 0 is selected silently and is the default too, so `setIndex` finds nothing to change.
  control.setOptions(clubs);
  expect([control.getIndex(), changes]).toEqual([0, []]);

  // The first call stores 2 without choosing it. The second finds no option and leaves the default
  // at 2, although it asks for a selection.
  expect([control.setDefaultIndexById(2, false), control.setDefaultIndexById(99, true)]).toEqual([true, false]);
  control.setOptions(entries('Any', 'One', 'Two'));
  expect([control.label, changes]).toEqual(['Two', [{ index: 2, id: 2, value: '2' }]]);

  // Ids run 0, 1, 0, 1 here, and the search from the end finds index 3 for id 1.
  control.setOptions([...entries('Any', 'Top'), ...entries('', 'Top again')]);
  control.setIndexById(1);
  expect(control.label).toBe('Top again');
  control.setOptions([]);
  expect([control.getIndex(), control.id, control.value, control.label]).toEqual([-1, -1, '', '']);
});

test('opens a list on tablets, which a tap on a row or beside it closes', async () => {
  const root = show('landscape');
  const label = labelOf(root);
  control.setIndex(3);
  changes = [];
  tap(label);
  const rows = rowsOf(root);
  expect([rows.length, label.ariaExpanded, rows[3]?.ariaSelected]).toEqual([6, 'true', 'true']);
  // A tap on the list itself, outside its rows, neither chooses nor closes.
  tap(root.querySelector('.inline-list')!);
  expect(root.matches('.is-open')).toBe(true);
  tap(rows[1]!);
  expect([root.matches('.is-open'), label.textContent, changes.length]).toEqual([false, 'Hexley', 1]);

  tap(label);
  // The control listens to the window from the next frame on. Its callback was requested before
  // this one, so it has run when the wait ends.
  await new Promise(requestAnimationFrame);
  tap(document.body);
  expect([rowsOf(root), label.ariaExpanded]).toEqual([[], 'false']);
});

test('opens the list above where there is no room below', () => {
  const root = show('landscape');
  // With the control at the lower edge, the room below is 0 - 8 = -8 px, less than any list needs.
  root.style.cssText = 'position: fixed; bottom: 0; width: 300px';
  control.open();
  const list = root.querySelector('.inline-list')!.getBoundingClientRect();
  expect(root.matches('.ui-flip-vertical')).toBe(true);
  expect(list.bottom).toBeLessThan(root.getBoundingClientRect().top);
});

test('keeps a list within a page that scrolls, on the larger side', () => {
  const page = document.createElement('div');
  page.style.cssText = 'position: fixed; top: 100px; height: 200px; width: 300px; overflow: auto';
  const root = show('landscape', entries('Bronze', 'Silver', 'Gold', 'Special', 'Legend'));
  // Moves the root out of the body, so that measuring meets this page on its way up.
  page.append(root);
  document.body.append(page);
  // The page spans 100 to 300. A margin of 20 leaves 20 - 8 = 12 px above, so the list goes below;
  // 110 leaves 102 px above and at most 82 below, so it flips.
  for (const [margin, isAbove] of [
    [20, false],
    [110, true],
  ] as const) {
    root.style.marginTop = `${margin}px`;
    control.open();
    const list = root.querySelector('.inline-list')!.getBoundingClientRect();
    expect(root.matches('.ui-flip-vertical')).toBe(isAbove);
    expect([list.top >= 100, list.bottom <= 300, list.height > 60]).toEqual([true, true, true]);
    // An open control ignores `open`, so the next round would not measure again.
    control.close();
  }
});

test('opens a long list at what is chosen', async () => {
  const root = show('landscape', entries(...Array.from({ length: 80 }, (_, index) => `Club ${index}`)));
  control.setIndex(60);
  control.open();
  const list = root.querySelector('.inline-list')!;
  for (let frame = 0; frame < 3; frame += 1) await new Promise(requestAnimationFrame); // the rows in sight are laid out
  expect(rowsOf(root)[60]!.getBoundingClientRect().top - list.getBoundingClientRect().top).toBeCloseTo(0, 0);
});

test('can be worked with keys alone', () => {
  vi.useFakeTimers();
  const root = show('landscape');
  const label = labelOf(root);
  const current = () => document.getElementById(label.getAttribute('aria-activedescendant') ?? '')?.textContent;
  // 'x' doesn't open the list, Enter does, at index 0. The arrows then go to 1, 2 and back to 1.
  press(label, 'x', 'Enter', 'ArrowDown', 'ArrowDown', 'ArrowUp');
  expect(current()).toBe('Hexley');
  press(label, 'P');
  expect(current()).toBe('Penhallow');
  // The space counts as typing because text precedes it; on its own it would choose the current
  // row.
  press(label, 'o', 'r', 't', ' ', 'a');
  expect(current()).toBe('Port Aldous');
  // Without the pause the text would go on as 'port am', which no label begins with.
  vi.advanceTimersByTime(1000);
  press(label, 'm');
  expect([current(), changes]).toEqual(['Marlby', []]);
  press(label, 'Enter');
  expect([control.label, root.matches('.is-open')]).toEqual(['Marlby', false]);

  press(label, ' ');
  expect(press(label, 'Tab')).toEqual([true]); // the focus goes on
  // Escape drops the move to the next row: the choice stays, and no second change is told.
  press(label, ' ', 'ArrowDown', 'Escape');
  expect([control.label, root.matches('.is-open'), changes.length]).toEqual(['Marlby', false, 1]);
});

test('leaves nothing behind', async () => {
  const leftovers = await countLeftovers(() => {
    // The list is still open at `dealloc`, and the frame that would add the window listeners is
    // pending, so `close` has to cancel it.
    show('landscape');
    control.open();
    control.dealloc();
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
