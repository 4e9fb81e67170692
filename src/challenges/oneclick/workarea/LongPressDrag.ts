import { KXObject } from '../../../core/base/KXObject.ts';

const MOVE_THRESHOLD = 8; // px, as much as a tap may move
const LONG_PRESS_MS = 400;

/**
 * A finger that rests on a list for a moment and then moves over it. What it reaches is told once for each gesture; the
 * list doesn't scroll meanwhile. A finger that moves sooner scrolls as usual.
 */
export class LongPressDrag extends KXObject {
  private start = { x: 0, y: 0 };
  private timer = 0;
  private isDragging = false;
  /** What the finger came down on. It hears of the finger even when it has left the page. */
  private pressed: HTMLElement | undefined;
  /** In this gesture, or else in the last one. */
  private readonly reached = new Set<Element>();

  constructor(
    private readonly area: HTMLElement,
    private readonly selector: string,
    private readonly onReach: (element: Element, isGestureStart: boolean) => void,
  ) {
    super();
    area.addEventListener('touchstart', this.onTouchStart, { capture: true, passive: true });
  }

  override dealloc(): void {
    this.area.removeEventListener('touchstart', this.onTouchStart, { capture: true });
    this.end();
    super.dealloc();
  }

  /** Also after the finger has been lifted, which the element can take for a tap. */
  hasReached(element: Element): boolean {
    return this.reached.has(element);
  }

  private readonly onTouchStart = ({ target, touches }: TouchEvent): void => {
    const [touch] = touches;
    this.end();
    this.reached.clear();
    if (!touch || touches.length > 1 || !this.area.querySelector(this.selector)) return;
    this.start = { x: touch.clientX, y: touch.clientY };
    this.timer = window.setTimeout(() => this.beginDrag(), LONG_PRESS_MS);
    this.pressed = target as HTMLElement;
    this.pressed.addEventListener('touchmove', this.onTouchMove);
    this.pressed.addEventListener('touchend', this.end);
    this.pressed.addEventListener('touchcancel', this.end);
  };

  private readonly onTouchMove = (event: TouchEvent): void => {
    const [touch] = event.touches;
    if (!touch || event.touches.length > 1) return;
    const { clientX: x, clientY: y } = touch;
    if (this.isDragging) {
      event.preventDefault();
      this.reach(x, y);
    } else if (Math.max(Math.abs(x - this.start.x), Math.abs(y - this.start.y)) > MOVE_THRESHOLD) {
      this.end();
    }
  };

  private readonly end = (): void => {
    window.clearTimeout(this.timer);
    this.pressed?.removeEventListener('touchmove', this.onTouchMove);
    this.pressed?.removeEventListener('touchend', this.end);
    this.pressed?.removeEventListener('touchcancel', this.end);
    this.isDragging = false;
  };

  private beginDrag(): void {
    this.isDragging = true;
    this.reach(this.start.x, this.start.y);
  }

  private reach(x: number, y: number): void {
    const element = document.elementFromPoint(x, y)?.closest(this.selector);
    if (!element || !this.area.contains(element) || this.reached.has(element)) return;
    const isGestureStart = this.reached.size === 0;
    this.reached.add(element);
    this.onReach(element, isGestureStart);
  }
}
