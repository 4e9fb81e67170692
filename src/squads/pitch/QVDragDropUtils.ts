import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { isTouchEvent } from '../../ui/base/isTouchEvent.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import './QVDragDropUtils.css';

/** What the engine tells on its container. Slots are told by their indices. */
export const DragEvent = textEnum({
  START: 'kxdragstart',
  MOVE: 'kxdragmove',
  OVER: 'kxdragover',
  DROP: 'kxdrop',
  END: 'kxdragend',
});
export type DragEvent = EnumValue<typeof DragEvent>;

/** Where a finger or the mouse is, in the viewport. */
export type Pointer = Pick<Touch, 'clientX' | 'clientY'>;

interface DragDetails {
  kxdragstart: { readonly index: number };
  kxdragmove: { readonly touch: Pointer };
  kxdragover: SlotPair;
  kxdrop: SlotPair;
  /** Comes also after a press that moved nothing. */
  kxdragend: { readonly index: number };
}
export type DragDetail<Name extends DragEvent = DragEvent> = DragDetails[Name];

/** The slot that a drag began in, and the one that it has come to. */
export interface SlotPair {
  readonly dragging: number;
  readonly target: number;
}

interface Press extends Pointer {
  /** It hears of the finger even when the card is drawn anew and it leaves the page. */
  readonly target: HTMLElement;
  /** The mouse has none. */
  readonly touchId: number | undefined;
}

interface DropTarget {
  readonly element: Element;
  readonly area: DOMRect;
}

const STYLES = Object.freeze({
  droppable: 'isDroppable',
  dragging: 'isDragging',
  dropSlot: 'droppable',
  dragSlot: 'draggable',
  slotInteraction: 'drag-in-progress',
});

function contains({ left, right, top, bottom }: DOMRect, { clientX, clientY }: Pointer): boolean {
  return clientX >= left && clientX <= right && clientY >= top && clientY <= bottom;
}

function clamp(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(value, most));
}

/**
 * Has the cards of slots follow a finger or the mouse, and tells its owner which slots they pass and reach. What follows
 * from that is the owner's part, who ends each drag with `resetDrag`. Until then nothing else can be dragged.
 */
export class QVDragDropUtils extends KXObject {
  static readonly STYLES = STYLES;
  /** In px along either axis; what goes no further is a tap. */
  readonly moveDistanceThreshold = 5;
  enabled = false;
  /** Whether the current press has become a drag. */
  moved = false;
  private dragging = false;
  private readonly dropContainers = new Map<string, KXView>();
  private activeContainer = '';
  private readonly draggables = new Set<KXView>();
  private readonly droppables = new Set<KXView>();
  /** What listens for presses. */
  private pressed: readonly HTMLElement[] = [];
  private currentItem: HTMLElement | undefined;
  /** Stands still and only holds the card's transform: as a style, that would have the whole page composed anew. */
  private motion: Animation | undefined;
  private currentPress: Press | undefined;
  private pointer: Pointer | undefined;
  private targets: readonly DropTarget[] = [];
  private dropTarget: Element | undefined;
  /** Where the dragged card lies without being moved. */
  private origin = new DOMRect();
  private bounds = new DOMRect();
  private nextFrame = 0;

  constructor(private readonly container: HTMLElement) {
    super();
  }

  enable(): void {
    this.disable();
    this.enabled = true;
    this.pressed = Array.from(this.draggables, (view) => view.getRootElement());
    for (const element of this.pressed) {
      element.addEventListener(EventType.TOUCHSTART, this.onPress);
      element.addEventListener(EventType.MOUSEDOWN, this.onPress);
    }
    this.updateDropSlotCache(); // the slots may have changed under a dragged card
  }

  disable(): void {
    this.enabled = false;
    for (const element of this.pressed) {
      element.removeEventListener(EventType.TOUCHSTART, this.onPress);
      element.removeEventListener(EventType.MOUSEDOWN, this.onPress);
    }
    this.pressed = [];
  }

  cleanup(): void {
    this.resetDrag();
    this.disable();
    this.draggables.clear();
    this.droppables.clear();
    this.dropContainers.clear();
  }

  override dealloc(): void {
    this.cleanup();
    super.dealloc();
  }

  setDraggable(view: KXView, on: boolean): void {
    if (on) this.draggables.add(view);
    else this.draggables.delete(view);
    view.toggleClass(STYLES.dragSlot, on);
  }

  setDroppable(view: KXView, on: boolean): void {
    if (on) this.droppables.add(view);
    else this.droppables.delete(view);
    view.toggleClass(STYLES.dropSlot, on);
  }

  /** Of several containers, only the slots of the active one take cards. */
  addDropContainer(name: string, view: KXView, isActive = false): void {
    this.dropContainers.set(name, view);
    if (isActive) this.activeContainer = name;
  }

  setDroppablesContainer(name: string): void {
    if (name === this.activeContainer || !this.dropContainers.has(name)) return;
    this.activeContainer = name;
    this.updateCollisionData();
  }

  /** For an owner that has moved cards from slot to slot. */
  updateDropSlotCache(): void {
    this.updateCollisionData();
  }

  /** For an owner that has moved slots during a drag. Without a drag nobody needs to know where they are. */
  updateCollisionData(): void {
    this.setDropTarget(undefined);
    const root = this.moved ? this.dropContainers.get(this.activeContainer)?.getRootElement() : undefined;
    const elements = root ? Array.from(root.getElementsByClassName(STYLES.dropSlot)) : [];
    this.targets = elements
      .filter((element) => element !== this.currentItem)
      .map((element) => ({ element, area: element.getBoundingClientRect() }));
  }

  updateInteractiveContainer(): void {
    this.bounds = this.container.getBoundingClientRect();
  }

  getSlotIndex(element: Element): number {
    return Number(element.parentElement?.getAttribute('index'));
  }

  isDragging(): boolean {
    return this.dragging && this.moved;
  }

  /** Has the user let go of the card, over no slot. */
  cancelDrag(): void {
    if (this.currentPress) this.release();
  }

  /** Puts the card back into its slot, whichever that is by now. */
  resetDrag(): void {
    this.stopFollowing();
    this.setDropTarget(undefined);
    this.currentItem?.classList.remove(STYLES.dragging);
    this.motion?.cancel();
    this.motion = undefined;
    this.currentItem = undefined;
    this.targets = [];
    this.dragging = false;
    this.moved = false;
  }

  private readonly onPress = (event: PressEvent): void => {
    if (!this.enabled || this.dragging || (!isTouchEvent(event) && event.button !== 0)) return;
    const point = isTouchEvent(event) ? event.changedTouches[0] : event;
    if (!point || !(event.currentTarget instanceof HTMLElement)) return;
    this.dragging = true;
    this.currentItem = event.currentTarget;
    const touchId = 'identifier' in point ? point.identifier : undefined;
    const target = event.target as HTMLElement;
    this.currentPress = { clientX: point.clientX, clientY: point.clientY, target, touchId };
    this.follow();
  };

  /** A touch reports to where it began, wherever it goes; a mouse reports to what lies under it. */
  private follow(): void {
    this.currentPress?.target.addEventListener(EventType.TOUCHMOVE, this.onMove);
    this.currentPress?.target.addEventListener(EventType.TOUCHEND, this.onRelease);
    this.currentPress?.target.addEventListener(EventType.TOUCHCANCEL, this.onRelease);
    document.addEventListener(EventType.MOUSEMOVE, this.onMove);
    document.addEventListener(EventType.MOUSEUP, this.onRelease);
    window.addEventListener('resize', this.onResize);
  }

  private stopFollowing(): void {
    this.currentPress?.target.removeEventListener(EventType.TOUCHMOVE, this.onMove);
    this.currentPress?.target.removeEventListener(EventType.TOUCHEND, this.onRelease);
    this.currentPress?.target.removeEventListener(EventType.TOUCHCANCEL, this.onRelease);
    document.removeEventListener(EventType.MOUSEMOVE, this.onMove);
    document.removeEventListener(EventType.MOUSEUP, this.onRelease);
    window.removeEventListener('resize', this.onResize);
    this.currentItem?.parentElement?.classList.remove(STYLES.slotInteraction);
    window.cancelAnimationFrame(this.nextFrame);
    this.nextFrame = 0;
    this.currentPress = undefined;
  }

  private readonly onMove = (event: PressEvent): void => {
    const pointer = this.findPointer(event);
    if (!pointer || !this.enabled) return;
    if (!this.moved) {
      if (!this.isBeyondTap(pointer)) return;
      if (isTouchEvent(event) && this.isScroll(pointer)) {
        this.release();
        return;
      }
      this.pickUp();
    }
    event.preventDefault();
    this.pointer = pointer;
    this.nextFrame ||= window.requestAnimationFrame(this.onFrame);
  };

  private readonly onRelease = (event: PressEvent): void => {
    const pointer = this.findPointer(event);
    if (!pointer) return;
    const isCancelled = event.type === EventType.TOUCHCANCEL;
    this.release(isCancelled || !this.isUncovered(pointer) ? undefined : pointer);
  };

  /** When the phone is turned, all slots are elsewhere, and what lies under the finger isn't what it was brought to. */
  private readonly onResize = (): void => this.cancelDrag();

  /** The finger or the mouse that drags, when the event is about it. */
  private findPointer(event: PressEvent): Pointer | undefined {
    const touchId = this.currentPress?.touchId;
    if (!isTouchEvent(event)) return touchId === undefined ? event : undefined;
    return Array.from(event.changedTouches).findLast(({ identifier }) => identifier === touchId);
  }

  private isBeyondTap({ clientX, clientY }: Pointer): boolean {
    const { clientX: startX = 0, clientY: startY = 0 } = this.currentPress ?? {};
    return Math.max(Math.abs(clientX - startX), Math.abs(clientY - startY)) > this.moveDistanceThreshold;
  }

  /**
   * In a row of cards that goes on beyond the edge, a finger that moves sideways draws the row. Aslant upwards it takes the
   * card; aslant downwards goes a thumb that swings over the row.
   */
  private isScroll({ clientX, clientY }: Pointer): boolean {
    const { clientX: startX = 0, clientY: startY = 0 } = this.currentPress ?? {};
    const rise = startY - clientY;
    if (Math.abs(clientX - startX) < Math.max(2 * rise, -rise)) return false;
    let element = this.currentItem?.parentElement;
    while (element && element !== this.container) {
      if (element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX === 'auto') return true;
      element = element.parentElement;
    }
    return false;
  }

  /** Whether nothing has come between the user and the slots, such as a popup. Toasts lie over them all the time. */
  private isUncovered({ clientX, clientY }: Pointer): boolean {
    const elements = document.elementsFromPoint(clientX, clientY);
    return this.container.contains(elements.find((element) => !element.closest('.k-toast')) ?? null);
  }

  private pickUp(): void {
    const item = this.currentItem!;
    this.moved = true;
    this.tell(DragEvent.START, { index: this.getSlotIndex(item) });
    item.parentElement?.classList.add(STYLES.slotInteraction);
    item.classList.add(STYLES.dragging);
    this.origin = item.getBoundingClientRect();
    this.motion = item.animate(null, { duration: 1, fill: 'both' });
    this.motion.pause();
    this.updateInteractiveContainer();
    this.updateCollisionData();
  }

  private readonly onFrame = (): void => {
    this.nextFrame = 0;
    if (!this.currentItem || !this.pointer) return;
    this.place(this.pointer);
    this.tell(DragEvent.MOVE, { touch: this.pointer });
    const former = this.dropTarget;
    this.findDropTarget(this.pointer);
    if (this.dropTarget && this.dropTarget !== former) this.tell(DragEvent.OVER, this.getSlots(this.dropTarget));
  };

  /** Centres the card under the pointer, as far as the container reaches. */
  private place({ clientX, clientY }: Pointer): void {
    const { left, top, width, height } = this.origin;
    const x = clamp(clientX - width / 2, this.bounds.left, this.bounds.right - width);
    const y = clamp(clientY - height / 2, this.bounds.top, this.bounds.bottom - height);
    const transform = `translate(${x - left}px, ${y - top}px)`;
    const effect = this.motion?.effect;
    if (effect instanceof KeyframeEffect) effect.setKeyframes({ transform: [transform, transform] });
  }

  private findDropTarget(pointer: Pointer): void {
    this.setDropTarget(this.targets.find(({ area }) => contains(area, pointer))?.element);
  }

  private setDropTarget(target: Element | undefined): void {
    if (target === this.dropTarget) return;
    this.dropTarget?.parentElement?.classList.remove(STYLES.droppable);
    target?.parentElement?.classList.add(STYLES.droppable);
    this.dropTarget = target;
  }

  /** Without a pointer there is nowhere to drop the card. */
  private release(pointer?: Pointer): void {
    const item = this.currentItem!;
    this.stopFollowing();
    if (this.moved && pointer) {
      this.place(pointer); // it may have moved on since the last frame, even to other slots
      this.tell(DragEvent.MOVE, { touch: pointer });
      this.findDropTarget(pointer);
    } else {
      this.setDropTarget(undefined);
    }
    const target = this.dropTarget;
    target?.parentElement?.classList.remove(STYLES.droppable);
    if (target) this.tell(DragEvent.DROP, this.getSlots(target));
    else this.tell(DragEvent.END, { index: this.getSlotIndex(item) });
  }

  private getSlots(target: Element): SlotPair {
    return { dragging: this.getSlotIndex(this.currentItem!), target: this.getSlotIndex(target) };
  }

  private tell<Name extends DragEvent>(name: Name, detail: DragDetail<Name>): void {
    this.container.dispatchEvent(new CustomEvent(name, { detail }));
  }
}
