import { DOUBLE_TAP_TIME } from '../src/ui/base/presentation/secondTaps.ts';

/** A finger on the page: as in a browser, all its events go to the element that it was put down on. */
export class Finger {
  /** The lowest that is free, as on a phone: one finger after the other has the same. */
  private identifier = 0;
  private x = 0;
  private y = 0;

  /** `others` are the fingers that are on the screen already. */
  constructor(
    private readonly target: Element,
    private readonly others: readonly Finger[] = [],
  ) {
    while (others.some(({ identifier }) => identifier === this.identifier)) this.identifier += 1;
  }

  /** Puts the finger down, in the middle of the element when no place is given. */
  press(x?: number, y?: number): TouchEvent {
    const area = this.target.getBoundingClientRect();
    this.x = x ?? area.left + area.width / 2;
    this.y = y ?? area.top + area.height / 2;
    return this.send('touchstart');
  }

  moveBy(dx: number, dy: number): TouchEvent {
    this.slideBy(dx, dy);
    return this.send('touchmove');
  }

  /** Moves too fast for the page to hear of it before the finger lifts. */
  slideBy(dx: number, dy: number): void {
    this.x += dx;
    this.y += dy;
  }

  lift(): TouchEvent {
    return this.send('touchend');
  }

  cancel(): TouchEvent {
    return this.send('touchcancel');
  }

  private send(type: 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel'): TouchEvent {
    const own = this.toTouch();
    const isDown = type === 'touchstart' || type === 'touchmove';
    const touches = [...this.others.map((other) => other.toTouch()), ...(isDown ? [own] : [])];
    const event = new TouchEvent(type, {
      bubbles: true,
      cancelable: type !== 'touchcancel',
      composed: true,
      touches,
      targetTouches: touches.filter(({ target }) => target === this.target),
      changedTouches: [own],
    });
    this.target.dispatchEvent(event);
    return event;
  }

  private toTouch(): Touch {
    return new Touch({ identifier: this.identifier, target: this.target, clientX: this.x, clientY: this.y });
  }
}

/** Taps as a finger does: down in the middle of the element and up again. */
export function tap(element: Element): void {
  const finger = new Finger(element);
  finger.press();
  finger.lift();
}

/** Once the next thing to tap is there: a tap after this is no longer the second of a double tap. */
export function untilNextTap(): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, DOUBLE_TAP_TIME));
}
