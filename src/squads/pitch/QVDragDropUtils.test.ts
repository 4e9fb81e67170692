/*
 * Checks the drag engine on four real slots by what it dispatches on its container. The setup
 * records those events as short strings in a shared list, which the tests compare as a whole, so
 * surplus events fail too. Frames matter: passing over a slot is told only in an animation frame,
 * while a lift looks for its slot at once.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Finger } from '../../../test/Finger.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { DragEvent, QVDragDropUtils } from './QVDragDropUtils.ts';

/**
 * Card n covers 60n to 60n + 40 px, so 20 px lie between neighbours.
 */
const SIZE = 40;
/** The distance from one slot to the next, with a gap between them. */
const STEP = 60;

let area: HTMLElement;
let row: KXView;
let cards: HTMLElement[];
let engine: QVDragDropUtils;
/** What the engine has told, such as "drop 0 2". */
let told: string[];

/**
 * Requested after the engine's own frame, it resolves once that one has run.
 */
const nextFrame = (): Promise<number> => new Promise((resolve) => requestAnimationFrame(resolve));

/** Four slots in a row, each with a card, in an area that is larger. */
beforeEach(() => {
  row = new KXView();
  row.init();
  area = el('div', row);
  area.style.cssText = `position: relative; width: 300px; height: 200px`;
  document.body.append(area);
  engine = new QVDragDropUtils(area);
  engine.addDropContainer('row', row, true);
  cards = [0, 1, 2, 3].map((index) => {
    const card = new KXView();
    card.init();
    const slot = el('div', card);
    slot.setAttribute('index', String(index));
    slot.style.cssText = `position: absolute; left: ${index * STEP}px; top: 100px`;
    card.getRootElement().style.cssText = `width: ${SIZE}px; height: ${SIZE}px`;
    row.getRootElement().append(slot);
    engine.setDraggable(card, true);
    engine.setDroppable(card, true);
    return card.getRootElement();
  });
  // Presses are heard only on cards that were made draggable before this call.
  engine.enable();
  told = [];
  for (const name of Object.values(DragEvent)) {
    area.addEventListener(name, (event) => {
      // Only move events carry a touch, and they are left out. The others lose their prefix:
      // "kxdragstart" becomes "start" and "kxdrop" becomes "drop".
      const { touch, ...slots } = (event as CustomEvent<Record<string, unknown>>).detail;
      if (!touch) told.push([name.replace(/^kx(drag)?/, ''), ...Object.values(slots)].join(' '));
    });
  }
});

afterEach(() => {
  engine.dealloc();
  area.remove();
});

// Exactly 5 px is still a tap and 6 px is a drag, but both finish with an end.
test.each([
  [5, -5, []],
  [0, 6, ['start 1']],
])('a finger that goes %i and %i px', async (dx, dy, start) => {
  const finger = new Finger(cards[1]!);
  finger.press();
  finger.moveBy(dx, dy);
  finger.lift();
  expect(told).toEqual([...start, 'end 1']);
});

test('tells of every slot that a card comes to, again after a gap, but of its own as of none', async () => {
  const finger = new Finger(cards[0]!);
  finger.press();
  // From its start the finger stands at 60, 30, 60, 120, 0 and 180 px: slot 1, the gap, slot 1
  // again, slot 2, its own slot and slot 3.
  for (const way of [STEP, -STEP / 2, STEP / 2, STEP, -2 * STEP, 3 * STEP]) {
    finger.moveBy(way, 0);
    await nextFrame();
  }
  finger.lift();
  expect(told).toEqual(['start 0', 'over 0 1', 'over 0 1', 'over 0 2', 'over 0 3', 'drop 0 3']);
});

test('a card is where the finger lifts, however fast it was, and never outside', async () => {
  const finger = new Finger(cards[0]!);
  finger.press();
  finger.moveBy(STEP, 0);
  finger.moveBy(-500, -500);
  await nextFrame();
  const [{ left, top }, edges] = [cards[0]!.getBoundingClientRect(), area.getBoundingClientRect()];
  expect([left, top]).toEqual([edges.left, edges.top]);
  // This adds up to 60 - 500 + 560 = 120 px, which is slot 2. No frame follows before the lift, so
  // no "over" is told for it.
  finger.slideBy(500 + STEP, 500);
  finger.lift();
  expect(told).toEqual(['start 0', 'drop 0 2']);
});

test.each<[string, (finger: Finger) => void]>([
  ['the system takes the finger away', (finger) => finger.cancel()],
  ['the phone is turned', () => window.dispatchEvent(new Event('resize'))],
  [
    'something has come between the user and the slots',
    (finger) => {
      const popup = el('div');
      popup.style.cssText = 'position: fixed; inset: 0; z-index: 1';
      document.body.append(popup);
      finger.lift();
    },
  ],
  ['the owner ends it', () => engine.cancelDrag()],
])('drops nothing when %s', async (_, end) => {
  const finger = new Finger(cards[0]!);
  finger.press();
  finger.moveBy(STEP, 0);
  await nextFrame();
  end(finger);
  // After the drag has ended, this lift must not tell of a second end.
  finger.lift();
  expect(told).toEqual(['start 0', 'over 0 1', 'end 0']);
});

test('drops a card that is drawn anew under the finger', () => {
  const picture = cards[0]!.appendChild(el('div'));
  const finger = new Finger(picture);
  finger.press();
  finger.moveBy(STEP / 2, 0);
  // The engine listens on the touched element itself, so it hears the finger even when that has
  // left the page.
  picture.remove();
  finger.moveBy(STEP / 2, 0);
  finger.lift();
  expect(told).toEqual(['start 0', 'drop 0 1']);
});

test('drops a card through a toast', () => {
  const finger = new Finger(cards[0]!);
  finger.press();
  finger.moveBy(STEP, 0);
  // It covers everything as the popup does, but its class has the engine look past it.
  const toast = el('div.k-toast');
  toast.style.cssText = 'position: fixed; inset: 0; z-index: 1';
  document.body.append(toast);
  finger.lift();
  toast.remove();
  expect(told).toEqual(['start 0', 'drop 0 1']);
});

test('a second finger neither moves nor drops anything, until the owner has put all in order', () => {
  const first = new Finger(cards[0]!);
  const second = new Finger(cards[3]!, [first]);
  const dragSecond = (): void => {
    second.press();
    second.moveBy(-STEP, 0);
    second.lift();
  };
  first.press();
  first.moveBy(STEP, 0);
  dragSecond();
  first.lift();
  // The first drag still holds the engine after its drop, so this one is ignored until resetDrag.
  dragSecond();
  expect(told).toEqual(['start 0', 'drop 0 1']);
  engine.resetDrag();
  expect(cards[0]!.getBoundingClientRect().left).toBe(area.getBoundingClientRect().left);
  dragSecond();
  expect(told.slice(2)).toEqual(['start 3', 'drop 3 2']);
});

// Rising by r px, a finger takes the card if it goes less than 2r sideways: 20 < 30 does, 20 < 10
// doesn't. Sinking by s px, it has to stay below s: 10 < 20 does, 20 < 15 doesn't.
test.each([
  [20, 15, []],
  [10, 20, ['start 1']],
  [20, -5, []],
  [20, -15, ['start 1']],
])('in a row that goes on, a finger that goes %i and %i px', (dx, dy, start) => {
  // Slots reaching to 220 px overflow a width of 100, which makes the row one that scrolls.
  row.getRootElement().style.cssText = 'position: relative; width: 100px; height: 200px; overflow-x: auto';
  const finger = new Finger(cards[1]!);
  finger.press();
  // The move is kept from the browser only when the card takes it; otherwise the row may scroll.
  expect(finger.moveBy(dx, dy).defaultPrevented).toBe(start.length > 0);
  finger.lift();
  expect(told).toEqual([...start, 'end 1']);
});

test.each([
  [0, ['start 0', 'drop 0 1']],
  [2, []],
])('a mouse drags with its main button alone: %i', (button, expected) => {
  const { left, top } = cards[0]!.getBoundingClientRect();
  const send = (type: string, target: EventTarget, x: number): boolean =>
    target.dispatchEvent(
      new MouseEvent(type, { bubbles: true, cancelable: true, button, clientX: left + x, clientY: top + 5 }),
    );
  send('mousedown', cards[0]!, 5);
  // The engine follows the mouse on the document, so events sent to the body reach it by bubbling.
  // At 65 px the pointer is over slot 1.
  send('mousemove', document.body, 5 + STEP);
  send('mouseup', document.body, 5 + STEP);
  expect(told).toEqual(expected);
});
