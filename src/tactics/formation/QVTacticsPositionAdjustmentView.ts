/*
 * Shows a pitch whose cards can be dragged onto one another, and passes what happens to them on as
 * events. The owner sets the slots, then the formation, and then says which slots take part in
 * dragging. SlotDrags is made at that last step; it asks this view for its slot views and reports
 * through onDrag, which triggers the same event for the view's own listeners.
 */
import type { UISquadPitchEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVSquadFormationDTO } from '../../items/squads/QVSquadFormationDTO.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { QVSquadPitchView } from '../../squads/pitch/QVSquadPitchView.ts';
import type { QVSquadSlotView } from '../../squads/pitch/QVSquadSlotView.ts';
import { SlotDrags, type SlotDragDetail, type SlotDragOwner } from '../../squads/pitch/SlotDrags.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import './QVTacticsPositionAdjustmentView.css';

/** The players of a tactic, who change places when one is dropped on another. */
export class QVTacticsPositionAdjustmentView extends KXTargetActionView implements SlotDragOwner {
  private _pitch!: QVSquadPitchView;
  private slotDrags: SlotDrags | undefined;

  protected override _generate(): HTMLElement {
    this._pitch = this._own(new QVSquadPitchView());
    return el('div.qv-tactics-position-adjustment-view', this._pitch);
  }

  override init(): void {
    super.init();
    this._pitch.init();
    // Chemistry is off for the pitch as a whole, and setSlots and updateSlot pass the same choice
    // with every slot they draw.
    this._pitch.renderChemistry = false;
    this.setInteractionState(true);
  }

  setSlots(slots: readonly QVSquadSlotEntity[]): void {
    // A drop that is still under way belongs to the slots shown so far, so it is settled before
    // they are replaced.
    this.slotDrags?.settle();
    this._pitch.setSlots(slots, { renderConcept: true, renderChemistry: false });
  }

  updateSlot(slot: QVSquadSlotEntity): void {
    this._pitch.updateSlot(slot, true, false);
  }

  /** Nobody can be dragged before everyone has taken their places. */
  setFormation({ name }: QVSquadFormationDTO): void {
    // The state found here is the one the callback restores, so a view that was switched off does
    // not come on just because its players have arrived.
    const isEnabled = this.isInteractionEnabled();
    this.setInteractionState(false);
    this._pitch.setFormation(name, () => this.setInteractionState(isEnabled));
  }

  /** Says by their slots which cards can be dragged, and which slots take cards. */
  initDragDrop(draggable: readonly number[], droppable: readonly number[]): void {
    // One SlotDrags serves the view until dealloc; later calls just tell it the new slots.
    this.slotDrags ??= this.createSlotDrags();
    this.slotDrags.setSlots(draggable, droppable);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    // The pitch keeps a state of its own, so the two are switched together.
    this._pitch.setInteractionState(on);
  }

  /** What was dropped counts. */
  settle(): void {
    this.slotDrags?.settle();
  }

  getDropSlotViews(): readonly QVSquadSlotView[] {
    return this._pitch.getSlotViews();
  }

  onDrag(event: UISquadPitchEvent, detail: SlotDragDetail): void {
    this._triggerActions(event, detail);
  }

  override dealloc(): void {
    // SlotDrags was built on this view's root element, so it is ended before the view itself.
    this.slotDrags?.dealloc();
    super.dealloc();
  }

  private createSlotDrags(): SlotDrags {
    const slotDrags = new SlotDrags(this.getRootElement(), this);
    slotDrags.engine.addDropContainer('pitch', this._pitch, true);
    return slotDrags;
  }
}
