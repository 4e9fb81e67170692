/*
 * Checks which hooks KXResponder calls for touches, mouse presses and clicks, and in which order.
 * The subclass below notes each hook by name and then calls the base, so that delegates still hear
 * it. Before each test a new responder is started on a new box of 100 by 40 px; the test sends its
 * input there and compares the whole list of notes, so that a hook too many fails as well as a
 * missing one.
 */
import { beforeEach, expect, test } from 'vitest';
import { Finger, tap } from '../../../test/Finger.ts';
import { el } from './el.ts';
import { KXResponder, type PressEvent } from './KXResponder.ts';

class Responder extends KXResponder {
  readonly heard: string[] = [];

  /**
   * The name goes before each note and tells responders apart when several take part.
   */
  constructor(private readonly name = '') {
    super();
  }

  start(element: HTMLElement): this {
    this._startHandlingEvents(element);
    return this;
  }

  stop(): void {
    this._stopHandlingEvents();
  }

  protected override _touchStarted(event: PressEvent): void {
    this.heard.push(`${this.name}start`);
    super._touchStarted(event);
  }

  protected override _touchMoved(event: PressEvent): void {
    this.heard.push(`${this.name}move`);
    super._touchMoved(event);
  }

  protected override _touchEnded(event: PressEvent): void {
    this.heard.push(`${this.name}end`);
    super._touchEnded(event);
  }

  protected override _touchCancelled(event?: PressEvent): void {
    // Tells a cancel that an event caused from one that comes from switching the handling off,
    // which has no event to pass on.
    this.heard.push(`${this.name}cancel${event ? '' : ' without event'}`);
    super._touchCancelled(event);
  }

  protected override _tapDetected(event: PressEvent): void {
    this.heard.push(`${this.name}tap`);
    super._tapDetected(event);
  }
}

let element: HTMLElement;
let responder: Responder;

function place<E extends HTMLElement>(child: E, parent: HTMLElement = document.body): E {
  // A fixed size lets the tests reckon with positions; as blocks, inline elements such as a span
  // keep to it too.
  Object.assign(child.style, { display: 'block', width: '100px', height: '40px' });
  parent.append(child);
  return child;
}

beforeEach(() => {
  element = place(el('div'));
  responder = new Responder().start(element);
});

// The limit is 8 px and still counts as a tap. In the last row the finger goes from 98 to 102,
// past the right edge at 100, so 4 px are enough for a move.
test.each<[string, x: number | undefined, dx: number, expected: string[]]>([
  ['8 px is a tap', undefined, 8, ['start', 'end', 'tap']],
  ['9 px is none', undefined, 9, ['start', 'move', 'end']],
  ['leaving the element is none, however short', 98, 4, ['start', 'move', 'end']],
])('a touch that moves: %s', (_, x, dx, expected) => {
  const finger = new Finger(element);
  const { left, top } = element.getBoundingClientRect();
  // Without an x, undefined is passed on and the place is left to Finger.
  finger.press(x && left + x, top + 20);
  finger.moveBy(dx, 0);
  finger.lift();
  expect(responder.heard).toEqual(expected);
});

test('a list that scrolls under a resting finger turns the tap into a move', () => {
  const list = place(el('div'));
  const row = place(el('div'), list);
  // The second row makes 80 px of content in a list of 40 px, so there is room to scroll by 30.
  place(el('div'), list);
  list.style.overflow = 'auto';
  const touched = new Responder().start(row);
  const finger = new Finger(row);
  finger.press();
  // The finger itself stays put. The scroll offsets noted at the press no longer match at the end,
  // which rules out the tap and sends a move before the end.
  list.scrollTop = 30;
  expect(finger.lift().defaultPrevented).toBe(false);
  expect(touched.heard).toEqual(['start', 'move', 'end']);
});

test('a flick that reports nothing on its way is no tap', () => {
  const finger = new Finger(element);
  finger.press();
  finger.slideBy(0, 200);
  finger.lift();
  // The distance is first seen at the end, 200 px against a limit of 8, and the move is made up
  // for there.
  expect(responder.heard).toEqual(['start', 'move', 'end']);
});

test('only the innermost responder tracks a touch, and passes its hooks on to its last delegate', () => {
  const inner = place(el('div'), element);
  const child = new Responder('child ').start(inner);
  const [former, current] = [new Responder('former '), new Responder('current ')];
  child.setEventDelegate(former);
  // Delegates are stacked and only the last one is asked, so the former hears nothing while this
  // one is set.
  child.setEventDelegate(current);
  tap(inner);
  // The inner responder stops the start event from bubbling, so the outer one never begins to
  // track.
  expect(responder.heard).toEqual([]);
  expect(child.heard).toEqual(['child start', 'child end', 'child tap']);
  expect(current.heard).toEqual(['current start', 'current end', 'current tap']);
  expect(former.heard).toEqual([]);
});

test('each element follows a finger of its own, and while one is dragged no other counts', () => {
  const other = place(el('div'));
  const beside = new Responder().start(other);
  const first = new Finger(element);
  first.press();
  // Lists the first finger as still down. The element goes on following that one, and the second
  // leaves no note.
  const second = new Finger(element, [first]);
  second.press();
  second.moveBy(50, 0);
  second.lift();
  const third = new Finger(other, [first]);
  third.press();
  third.lift();
  // The first finger is down but has not moved yet, so a tap elsewhere still counts.
  expect(beside.heard).toEqual(['start', 'end', 'tap']);
  first.moveBy(50, 0);
  // By now the first finger has moved beyond 8 px and counts as dragging, so a press on another
  // element is prevented and not tracked.
  expect(new Finger(other, [first]).press().defaultPrevented).toBe(true);
  first.lift();
  expect(responder.heard).toEqual(['start', 'move', 'end']);
  tap(other);
  // Three notes from the third finger and three from this tap; the refused press added none.
  expect(beside.heard).toHaveLength(6);
});

test('a tap takes the click away and moves the focus, but leaves a select list to open', () => {
  const [input, select] = [place(el('input'), element), place(el('select'), element)];
  const finger = new Finger(input);
  finger.press();
  // Preventing the end of the touch keeps the browser from sending a click, so the responder has
  // to move the focus itself.
  expect(finger.lift().defaultPrevented).toBe(true);
  expect(document.activeElement).toBe(input);

  const again = new Finger(input); // to put the cursor where it is wanted
  again.press();
  expect(again.lift().defaultPrevented).toBe(false);

  const next = new Finger(select);
  next.press();
  expect(next.lift().defaultPrevented).toBe(false);
  // The select is left wholly to the browser, which includes the focus, so the input keeps it
  // here.
  expect(document.activeElement).toBe(input);
  expect(responder.heard.filter((hook) => hook === 'tap')).toHaveLength(3);
});

test('a field takes the focus from the dialog around it', () => {
  // A tabIndex of -1 lets a div take the focus from code.
  const dialog = place(el('div', { tabIndex: -1 }));
  const input = place(el('input'), dialog);
  new Responder().start(input);
  // A focused element normally keeps the focus when something inside it is tapped; a text field is
  // the exception.
  dialog.focus();
  tap(input);
  expect(document.activeElement).toBe(input);
});

test('a drawing is no target for a tap', () => {
  const drawing = element.appendChild(document.createElementNS('http://www.w3.org/2000/svg', 'svg'));
  tap(drawing);
  // A tap needs an HTMLElement as its target, and an svg element is none. The touch is otherwise
  // followed as usual.
  expect(responder.heard).toEqual(['start', 'end']);
});

test('switched off under the finger, it reports one cancel and hears nothing more', () => {
  const finger = new Finger(element);
  finger.press();
  responder.stop();
  finger.moveBy(20, 0);
  finger.lift();
  tap(element);
  expect(responder.heard).toEqual(['start', 'cancel without event']);
});

test('a cancel may tear the responder down', () => {
  const owner = new (class extends Responder {
    protected override _touchCancelled(): void {
      // Tears down the responder that is reporting the cancel. Its touch is forgotten before the
      // hook is called, so this second dealloc finds nothing to cancel and the note appears once.
      responder.dealloc();
    }
  })();
  responder.setEventDelegate(owner);
  new Finger(element).press();
  responder.dealloc();
  expect(responder.heard).toEqual(['start', 'cancel without event']);
});

test('a finger is followed when what it touches leaves the page, taps nothing there, and the next one taps', () => {
  const inner = element.appendChild(el('span', 'row'));
  const finger = new Finger(inner);
  finger.press();
  finger.moveBy(20, 0);
  inner.remove();
  // Still heard, because the touch listeners sit on the touched element itself and not on the box
  // it has left.
  finger.moveBy(20, 0);
  finger.lift();
  tap(element);
  // The removed target turns the end into a cancel. That also clears the state, so the next tap
  // starts afresh.
  expect(responder.heard).toEqual(['start', 'move', 'move', 'cancel', 'start', 'end', 'tap']);
});

test('a mouse press is followed beyond the element; other buttons mean nothing', () => {
  const mouse = (type: string, target: EventTarget, init: MouseEventInit = {}): boolean =>
    target.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, ...init }));
  const { left: clientX, top: clientY } = element.getBoundingClientRect();
  // The right button leaves no note; the first "start" below belongs to the next press.
  mouse('mousedown', element, { clientX, clientY, button: 2 });
  mouse('mousedown', element, { clientX, clientY });
  mouse('mouseup', element, { clientX, clientY });
  mouse('mousedown', element, { clientX, clientY });
  // Sent to the body, outside the box: while a mouse press is tracked, the listeners are on the
  // document.
  mouse('mousemove', document.body, { clientX: clientX + 200, clientY });
  mouse('mouseup', document.body, { clientX: clientX + 200, clientY });
  expect(responder.heard).toEqual(['start', 'end', 'tap', 'start', 'move', 'end']);
});

test('a click without a pointer, as keys and screen readers send it, is a tap', () => {
  // A click from code has a detail of 0, which marks it as made without a pointer; the one below
  // has 1 and is ignored.
  element.click();
  element.dispatchEvent(new MouseEvent('click', { detail: 1 })); // what follows a mouse press
  expect(responder.heard).toEqual(['tap']);
});

test('the press and the click that a screen reader sends for one tap count once', () => {
  for (const type of ['mousedown', 'mouseup', 'click']) {
    // These clicks have a detail of 0 as well, so only the time since the tap, under 50 ms, keeps
    // the last one from counting again.
    element.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true }));
  }
  expect(responder.heard).toEqual(['start', 'end', 'tap']);
});
