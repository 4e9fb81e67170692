/*
 * Shows a row of slot views in a panel that its owner opens and closes. setSlots builds the views
 * anew, and updateSlot and updateChemistry later find them again by slot index. Opening, closing
 * and toggling all end in one private move, which glides the content and lets a timer settle the
 * state. While that timer runs, further moves are dropped.
 */
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import { Glides } from '../pitch/Glides.ts';
import { QVSquadSlotView } from '../pitch/QVSquadSlotView.ts';
import './QVSquadSlotDockView.css';

/** In milliseconds. */
const MOVE_TIME = 200;

/** A row of slots that comes up from the lower edge. Its owner opens and closes it; while it moves it hears of nothing. */
export class QVSquadSlotDockView extends KXView {
  static readonly MOVE_TIME = MOVE_TIME;

  /** Whether it has opened. */
  isVisible = false;
  /**
   * True from the start of a move until its timer fires.
   */
  isAnimating = false;
  private __content!: HTMLElement;
  private __slots!: HTMLElement;
  private __instructions: HTMLElement | undefined;
  private slotViews: QVSquadSlotView[] = [];
  private readonly glides = new Glides();
  private timer = 0;

  protected override _generate(): HTMLElement {
    this.__slots = el('div.qv-squad-slot-dock-view--slot-container');
    return el('div.qv-squad-slot-dock-view', (this.__content = el('div.content-container', this.__slots)));
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  /** On the bench nobody has chemistry. */
  setSlots(slots: readonly QVSquadSlotEntity[], renderConcept = true, renderRestrictions = true): void {
    // The old views are released first, since the array that holds them is replaced just below.
    this.clearSlots();
    // A slot with a negative index gets no view, so a later update for it finds nothing and does
    // nothing.
    this.slotViews = slots
      .filter(({ index }) => index >= 0)
      .map((slot) => {
        const view = new QVSquadSlotView();
        view.init();
        view.render(slot, renderConcept, false, renderRestrictions);
        this.addSubview(view, this.__slots);
        return view;
      });
    this.layoutSubviews();
  }

  updateSlot(slot: QVSquadSlotEntity, renderConcept = true, renderRestrictions = true): void {
    this.findSlotView(slot.index)?.render(slot, renderConcept, false, renderRestrictions);
  }

  /** Has the cards tell what their players would have in common with the others. */
  updateChemistry(slots: readonly QVSquadSlotEntity[]): void {
    for (const slot of slots) this.findSlotView(slot.index)?.renderChemistryBreakdown(slot);
  }

  getSlotViews(): readonly QVSquadSlotView[] {
    return this.slotViews;
  }

  setInstructions(text: string): void {
    // The paragraph is made with the first text and reused for later ones.
    if (!this.__instructions) this.__content.append((this.__instructions = el('p.dock-instructions')));
    this.__instructions.textContent = text;
  }

  /** Whether it holds all who could play in a challenge. */
  setIsZDC(on: boolean): void {
    this.toggleClass('zdc', on);
  }

  getContentHeight(): number {
    return this.__content.offsetHeight;
  }

  open(completion?: () => void, milliseconds = MOVE_TIME): void {
    this.move(true, milliseconds, completion);
  }

  close(completion?: () => void, milliseconds = MOVE_TIME): void {
    this.move(false, milliseconds, completion);
  }

  toggle(): void {
    // Since isVisible changes at the end of a move, a toggle in mid-move asks for the same
    // direction again and is ignored.
    if (this.isVisible) this.close();
    else this.open();
  }

  override dealloc(): void {
    // A timer left running would change classes and state on a view that is already torn down.
    window.clearTimeout(this.timer);
    this.clearSlots();
    this.glides.dealloc();
    super.dealloc();
  }

  private move(isOpening: boolean, milliseconds: number, completion?: () => void): void {
    // The completion of a refused call is dropped too, so callers must not count on it being run.
    if (this.isAnimating) return;
    this.isAnimating = true;
    this.addClass('moving');
    this.glides.follow([this.__content], milliseconds, () => this.toggleClass('open', isOpening));
    this.timer = window.setTimeout(() => {
      this.isVisible = isOpening;
      this.isAnimating = false;
      this.removeClass('moving');
      // The completion is also skipped if the dock has left the document by the time the move
      // ends.
      if (DOMKit.isInDOM(this.getRootElement())) completion?.();
    }, milliseconds);
  }

  private findSlotView(index: number): QVSquadSlotView | undefined {
    return this.slotViews.find((view) => view.getIndex() === index);
  }

  private clearSlots(): void {
    // Taking the views out of the array while releasing them means that a second call finds none
    // to release twice.
    for (const view of this.slotViews.splice(0)) view.dealloc();
  }
}
