import type { QVItemView } from '../../cards/QVItemView.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { UISlotInteractionState, UISquadPitchEvent } from '../../core/constants/interfaceEnums.ts';
import { Glides } from './Glides.ts';
import { DragEvent, QVDragDropUtils, type DragDetail } from './QVDragDropUtils.ts';
import type { QVSquadSlotView } from './QVSquadSlotView.ts';

/** What a swap tells: the slots whose items have changed places. */
export interface ItemSwap {
  readonly swapFrom: number;
  readonly swapTo: number;
}

export type SlotDragDetail = DragDetail | ItemSwap;

/** The view whose slots' cards are dragged. */
export interface SlotDragOwner {
  getDropSlotViews(): readonly QVSquadSlotView[];
  /** Off from the drop until the cards have arrived. */
  setInteractionState(on: boolean): void;
  onDrag(event: UISquadPitchEvent, detail: SlotDragDetail): void;
}

/** In milliseconds. */
const GLIDE_TIME = 500;
const AWAY = 'empty';
const PASSING = 'dropTarget';

/** Lets the user drag the cards of a view's slots onto one another, and shows how they change places. */
export class SlotDrags extends KXObject {
  readonly engine: QVDragDropUtils;
  private readonly glides = new Glides();
  private cards: readonly QVItemView[] = [];

  constructor(
    private readonly area: HTMLElement,
    private readonly owner: SlotDragOwner,
  ) {
    super();
    this.engine = new QVDragDropUtils(area);
    for (const [name, handler] of this.handlers) area.addEventListener(name, handler);
  }

  /** Says by their slots which cards can be dragged, and which slots take cards. */
  setSlots(draggable: readonly number[], droppable: readonly number[]): void {
    const { engine } = this;
    engine.disable();
    for (const card of this.cards) {
      engine.setDraggable(card, false);
      engine.setDroppable(card, false);
    }
    this.cards = this.owner.getDropSlotViews().flatMap((slot) => {
      const card = slot.getItemView();
      const index = slot.getIndex();
      if (!card) return [];
      engine.setDraggable(card, draggable.includes(index));
      engine.setDroppable(card, droppable.includes(index));
      return card;
    });
    engine.enable();
  }

  /** For slots that are about to go: what the user holds is let go, and what was dropped has arrived. */
  settle(): void {
    this.engine.cancelDrag();
    this.glides.finish();
  }

  override dealloc(): void {
    for (const [name, handler] of this.handlers) this.area.removeEventListener(name, handler);
    this.glides.dealloc();
    this.engine.dealloc();
    super.dealloc();
  }

  private readonly onStart = ({ detail }: CustomEvent<DragDetail<typeof DragEvent.START>>): void => {
    this.owner.onDrag(UISquadPitchEvent.DRAGSTART, detail);
    this.findSlotView(detail.index)?.addClass(AWAY);
  };

  private readonly onMove = ({ detail }: CustomEvent<DragDetail<typeof DragEvent.MOVE>>): void => {
    this.owner.onDrag(UISquadPitchEvent.DRAGMOVE, detail);
  };

  private readonly onOver = ({ detail }: CustomEvent<DragDetail<typeof DragEvent.OVER>>): void => {
    this.owner.onDrag(UISquadPitchEvent.DRAGDROPPABLE, detail);
  };

  private readonly onEnd = ({ detail }: CustomEvent<DragDetail<typeof DragEvent.END>>): void => {
    const slot = this.findSlotView(detail.index);
    const card = slot?.getItemView()?.getRootElement();
    if (!slot || !card || !this.engine.moved) {
      this.reset(slot);
      return;
    }
    this.owner.setInteractionState(false);
    this.owner.onDrag(UISquadPitchEvent.DRAGEND, detail);
    this.glides.move(card, card.getBoundingClientRect(), slot.getBoundingClientRect(), GLIDE_TIME, () =>
      this.reset(slot),
    );
  };

  private readonly onDrop = ({ detail }: CustomEvent<DragDetail<typeof DragEvent.DROP>>): void => {
    const [from, to] = [this.findSlotView(detail.dragging), this.findSlotView(detail.target)];
    for (const slot of this.owner.getDropSlotViews()) slot.removeClass(UISlotInteractionState.SELECTED);
    this.owner.setInteractionState(false);
    if (from && to) this.swap(from, to);
    else this.reset(from);
    this.owner.onDrag(UISquadPitchEvent.DRAGDROP, detail);
  };

  private readonly handlers = [
    [DragEvent.START, this.onStart],
    [DragEvent.MOVE, this.onMove],
    [DragEvent.OVER, this.onOver],
    [DragEvent.END, this.onEnd],
    [DragEvent.DROP, this.onDrop],
  ] as unknown as readonly (readonly [DragEvent, EventListener])[];

  /** Each card belongs to its new slot at once, and only looks as if it were still on the way. */
  private swap(from: QVSquadSlotView, to: QVSquadSlotView): void {
    const [dragged, displaced] = [from.getItemView(), to.getItemView()];
    if (!dragged || !displaced) {
      this.reset(from);
      return;
    }
    const [start, end] = [from.getBoundingClientRect(), to.getBoundingClientRect()];
    const [card, other] = [dragged.getRootElement(), displaced.getRootElement()];
    const here = card.getBoundingClientRect();
    const isFree = displaced.hasClass(AWAY);
    displaced.toggleClass(PASSING, !isFree);
    to.addClass(AWAY);
    from.getRootElement().prepend(other); // what is said of a place stands over its card where there is little room
    to.getRootElement().prepend(card);
    const complete = (): void => {
      displaced.removeClass(PASSING);
      from.removeClass(`${AWAY} noBackground`);
      from.setItemView(displaced);
      to.setItemView(dragged);
      const swap: ItemSwap = { swapFrom: from.getIndex(), swapTo: to.getIndex() };
      this.owner.onDrag(UISquadPitchEvent.ITEM_SWAP, swap);
    };
    this.glides.move(card, here, end, GLIDE_TIME, () => this.reset(to));
    if (isFree) {
      complete();
    } else {
      from.addClass('noBackground');
      this.glides.move(other, end, start, GLIDE_TIME, complete);
    }
  }

  private reset(slot: QVSquadSlotView | undefined): void {
    slot?.removeClass(AWAY);
    this.engine.resetDrag();
    this.owner.setInteractionState(true);
  }

  private findSlotView(index: number): QVSquadSlotView | undefined {
    return this.owner.getDropSlotViews().find((slot) => slot.getIndex() === index);
  }
}
