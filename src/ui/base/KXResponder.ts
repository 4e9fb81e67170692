import { KXObject } from '../../core/base/KXObject.ts';
import { EventType } from './EventType.ts';
import { isTouchEvent } from './isTouchEvent.ts';

/** What a finger or a mouse does; a tap may also come from a key. */
export type PressEvent = TouchEvent | MouseEvent;

type PageEvent<Name extends EventType> = Name extends keyof HTMLElementEventMap ? HTMLElementEventMap[Name] : Event;

interface ListenerRecord {
  name: EventType;
  element: EventTarget;
  listener: (event: Event) => void;
  namespace: string;
}

const NO_TOUCH = -1;
const MOUSE_PRESS = 1;
/** Screen readers send a mouse's press and a click for one tap, one right after the other. In ms. */
const ECHO_TIME = 50;
/** The namespace of the listeners that exist only while a touch is tracked. */
const TRACKING = 'tracking';

/** What a finger drags at the moment: no other finger counts meanwhile. */
const dragged = new Set<KXResponder>();

/** After a touch, the browser may play it again as mouse events for pages that know nothing else. */
function isEchoOfTouch(event: PressEvent): boolean {
  const { sourceCapabilities } = event as { sourceCapabilities?: { firesTouchEvents: boolean } | null };
  return !isTouchEvent(event) && sourceCapabilities?.firesTouchEvents === true;
}

function isOtherButton(event: PressEvent): boolean {
  return event instanceof MouseEvent && event.button !== 0;
}

/** Where text is typed. */
function isField(target: Element): boolean {
  return target.matches('input, textarea');
}

function moveFocusTo(target: HTMLElement): void {
  const focused = document.activeElement;
  if (focused instanceof HTMLElement && focused !== document.body) {
    // A mouse press has focused the button whose label it hit. A dialog holds the focus for all that lies in it.
    if (focused === target || (focused.contains(target) && !isField(target))) return;
    focused.blur();
  }
  const pressed = target.closest<HTMLElement>('button, [role="button"]') ?? target;
  const options = { focusVisible: false, preventScroll: true }; // the ring is for those who come by key
  pressed.focus(pressed.matches('button, [role]') ? options : undefined);
}

/**
 * Turns the touches on one element into hooks and passes each hook on to the current event delegate, so that a button,
 * the views around it and their controllers can all react. An override that doesn't call the base stops the hook there.
 */
export class KXResponder extends KXObject {
  private eventDelegates: KXResponder[] = [];
  private eventElement: HTMLElement | undefined;
  private eventElementClientRect: DOMRect | undefined;
  private eventListeners: ListenerRecord[] = [];
  private hasMoved = false;
  private lastTapTime = Number.NEGATIVE_INFINITY;
  /** The largest movement in px along either axis that is still a tap. */
  private readonly moveDistanceThreshold = 8;
  private scrollPositions: number[] = [];
  private touchID = NO_TOUCH;
  private startX = 0;
  private startY = 0;

  setEventDelegate(responder: KXResponder): void {
    this.eventDelegates.push(responder);
  }

  getEventDelegate(): KXResponder | undefined {
    return this.eventDelegates.at(-1);
  }

  removeEventDelegate(responder: KXResponder): void {
    this.eventDelegates = this.eventDelegates.filter((delegate) => delegate !== responder);
  }

  override dealloc(): void {
    this._stopHandlingEvents(true);
    this.eventElement = undefined;
    this.eventDelegates = [];
    super.dealloc();
  }

  protected _touchStarted(event: PressEvent): void {
    this.getEventDelegate()?._touchStarted(event);
  }

  protected _touchMoved(event: PressEvent): void {
    this.getEventDelegate()?._touchMoved(event);
  }

  protected _touchEnded(event: PressEvent): void {
    this.getEventDelegate()?._touchEnded(event);
  }

  /** There is no event when touch handling is switched off under the finger. */
  protected _touchCancelled(event?: PressEvent): void {
    this.getEventDelegate()?._touchCancelled(event);
  }

  protected _tapDetected(event: PressEvent): void {
    this.getEventDelegate()?._tapDetected(event);
  }

  protected _mouseEnter(_event: MouseEvent): void {}

  protected _mouseLeave(_event: MouseEvent): void {}

  /** Listens with `this` bound; the listener goes with the responder at the latest. */
  protected _addListener<Name extends EventType>(
    name: Name,
    element: EventTarget | null | undefined,
    callback: (this: this, event: PageEvent<Name>) => void,
    namespace = '',
  ): void {
    if (!element) return;
    const listener = (event: Event): void => callback.call(this, event as PageEvent<Name>);
    element.addEventListener(name, listener);
    this.eventListeners.push({ name, element, listener, namespace });
  }

  protected _removeListenersByNS(namespace: string): void {
    this._removeListeners((record) => record.namespace === namespace);
  }

  protected _removeListenersByName(...names: EventType[]): void {
    this._removeListeners((record) => names.includes(record.name));
  }

  protected _removeListeners(concerns: (record: ListenerRecord) => boolean): void {
    this.eventListeners = this.eventListeners.filter((record) => {
      if (!concerns(record)) return true;
      record.element.removeEventListener(record.name, record.listener);
      return false;
    });
  }

  protected _startHandlingEvents(element: HTMLElement): void {
    this.eventElement = element;
    this._addListener(EventType.TOUCHSTART, element, this._handleTouchStartEvent);
    this._addListener(EventType.MOUSEDOWN, element, this._handleTouchStartEvent);
    this._addListener(EventType.CLICK, element, (event) => {
      if (performance.now() - this.lastTapTime > ECHO_TIME) this._handleClickEvent(event);
    });
  }

  /** Removes the listeners of the event element too, whoever added them, or with `all` every listener there is. */
  protected _stopHandlingEvents(all = false): void {
    const isTracking = this.touchID !== NO_TOUCH;
    this.stopTracking(); // first: the hook may come back here
    if (isTracking) this._touchCancelled();
    this._removeListeners(({ element }) => all || element === this.eventElement);
  }

  protected _handleTouchStartEvent(event: PressEvent): void {
    if (!this.eventElement || isEchoOfTouch(event) || isOtherButton(event)) return;
    if (this.touchID !== NO_TOUCH) {
      if (!this.hasLostTouch(event)) return;
      this.stopTracking();
      this._touchCancelled(event);
    }
    event.stopImmediatePropagation(); // only the innermost element tracks a touch
    if (!this.takeUpTouch(event)) return;
    this._setScrollPosCache(this.scrollPositions, this.eventElement);
    this.eventElementClientRect = this.eventElement.getBoundingClientRect();
    this._touchStarted(event);
    if (this.touchID !== NO_TOUCH) this.followTouch(event);
  }

  protected _handleTouchMoveEvent(event: PressEvent): void {
    if (!this._checkDidTouchChange(event)) return;
    if (!this.eventElement) {
      this._handleTouchCancelEvent(event);
      return;
    }
    const touch = this._getTouch(event);
    if (!touch) return;
    this.hasMoved ||= this.isBeyondTap(touch);
    if (!this.hasMoved) return;
    if (isTouchEvent(event)) dragged.add(this);
    this._touchMoved(event);
  }

  protected _handleTouchEndEvent(event: PressEvent): void {
    if (!this._checkDidTouchChange(event)) return;
    if (event.target instanceof Element && !event.target.isConnected) {
      this._handleTouchCancelEvent(event); // something else lies under the finger by now
      return;
    }
    const hasMoved = this.hasMoved;
    const isTap = !hasMoved && !this._detectScroll() && !this.hasFlicked(event);
    if (!hasMoved && !isTap) this._touchMoved(event);
    this._touchEnded(event);
    if (this.touchID === NO_TOUCH) return; // a hook has switched touch handling off
    this.stopTracking();
    if (isTap && event.target instanceof HTMLElement) this.tap(event, event.target);
  }

  protected _handleTouchCancelEvent(event: PressEvent): void {
    if (!this._checkDidTouchChange(event)) return;
    this.stopTracking();
    this._touchCancelled(event);
  }

  protected _handleMouseEnterEvent(event: Event): void {
    if (event instanceof MouseEvent) this._mouseEnter(event);
  }

  protected _handleMouseLeaveEvent(event: Event): void {
    if (!(event instanceof MouseEvent)) return;
    if (this.touchID !== NO_TOUCH) this._handleTouchCancelEvent(event);
    this._mouseLeave(event);
    this.stopTracking();
  }

  /** Keys, screen readers and code press an element without a finger or a mouse: all that comes is a click. */
  protected _handleClickEvent(event: MouseEvent): void {
    if (event.detail !== 0 || !this._isButton(event.target)) return;
    event.preventDefault();
    event.stopPropagation();
    this._tapDetected(event);
  }

  /** Whether keys and screen readers press it; what they press inside it answers for itself. */
  protected _isButton(target: EventTarget | null): boolean {
    return target === this.eventElement;
  }

  /** Whether the event concerns the tracked touch. */
  protected _checkDidTouchChange(event: Event): boolean {
    return isTouchEvent(event) ? this.findTouch(event.changedTouches) !== undefined : event instanceof MouseEvent;
  }

  protected _getTouch(event: PressEvent): Touch | MouseEvent | undefined {
    return isTouchEvent(event) ? this.findTouch(event.targetTouches) : event;
  }

  protected _compareTouchIdentifier(touch: Touch): boolean {
    return touch.identifier === this.touchID;
  }

  protected _detectScroll(): boolean {
    const positions: number[] = [];
    if (this.eventElement) this._setScrollPosCache(positions, this.eventElement);
    return (
      positions.length !== this.scrollPositions.length ||
      positions.some((position, index) => position !== this.scrollPositions[index])
    );
  }

  /** Adds the scroll offsets of the element and of all around it, up to the page's body. */
  protected _setScrollPosCache(positions: number[], element: Element): void {
    for (let current: Element | null = element; current; current = current.parentElement) {
      positions.push(current.scrollTop);
      if (current === document.body) return;
    }
  }

  protected _resetState(): void {
    this.touchID = NO_TOUCH;
    this.hasMoved = false;
    this.startX = 0;
    this.startY = 0;
    this.scrollPositions = [];
  }

  private takeUpTouch(event: PressEvent): boolean {
    if (Array.from(dragged).some((responder) => !responder.hasLostTouch(event))) {
      event.preventDefault();
      return false;
    }
    const touch = isTouchEvent(event) ? event.changedTouches[0] : event;
    if (!touch) return false;
    this.touchID = touch instanceof MouseEvent ? MOUSE_PRESS : touch.identifier;
    this.startX = touch.clientX;
    this.startY = touch.clientY;
    this.hasMoved = isTouchEvent(event) && !event.cancelable; // it only stops a list that is still moving
    return true;
  }

  /** Whether the press that was followed is over, though its end went missing. */
  private hasLostTouch(event: PressEvent): boolean {
    return !isTouchEvent(event) || this.findTouch(event.touches) === undefined;
  }

  /** A touch reports to where it began, even when that has left the page; a mouse reports to what lies under it. */
  private followTouch(event: PressEvent): void {
    if (isTouchEvent(event)) {
      this._addListener(EventType.TOUCHMOVE, event.target, this._handleTouchMoveEvent, TRACKING);
      this._addListener(EventType.TOUCHEND, event.target, this._handleTouchEndEvent, TRACKING);
      this._addListener(EventType.TOUCHCANCEL, event.target, this._handleTouchCancelEvent, TRACKING);
    } else {
      this._addListener(EventType.MOUSEMOVE, document, this._handleTouchMoveEvent, TRACKING);
      this._addListener(EventType.MOUSEUP, document, this._handleTouchEndEvent, TRACKING);
      this._addListener(EventType.MOUSECANCEL, document, this._handleTouchCancelEvent, TRACKING);
    }
  }

  private stopTracking(): void {
    dragged.delete(this);
    this._removeListenersByNS(TRACKING);
    this._resetState();
  }

  private findTouch(touches: TouchList): Touch | undefined {
    return Array.from(touches).findLast((touch) => this._compareTouchIdentifier(touch));
  }

  /** A quick flick may report nothing between its start and its end. */
  private hasFlicked(event: PressEvent): boolean {
    const touch = isTouchEvent(event) ? this.findTouch(event.changedTouches) : event;
    return touch !== undefined && this.isFar(touch);
  }

  private isBeyondTap(touch: Touch | MouseEvent): boolean {
    const hasLeft = this.isInside(this.startX, this.startY) && !this.isInside(touch.clientX, touch.clientY);
    return hasLeft || this.isFar(touch);
  }

  private isFar({ clientX, clientY }: Touch | MouseEvent): boolean {
    return Math.max(Math.abs(clientX - this.startX), Math.abs(clientY - this.startY)) > this.moveDistanceThreshold;
  }

  /** What a finger can hit may reach beyond the element's own box. */
  private isInside(x: number, y: number): boolean {
    const area = this.eventElementClientRect;
    return !!area && x >= area.left && x <= area.right && y >= area.top && y <= area.bottom;
  }

  private tap(event: PressEvent, target: HTMLElement): void {
    const isBrowsers = target instanceof HTMLSelectElement || (isField(target) && target === document.activeElement);
    if (!isBrowsers) {
      event.preventDefault(); // no click follows the touch; a list opens by it, and a text gets its cursor
      moveFocusTo(target);
    }
    this._tapDetected(event);
    this.lastTapTime = performance.now();
  }
}
