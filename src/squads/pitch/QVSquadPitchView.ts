import { UISquadPitchEvent } from '../../core/constants/interfaceEnums.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import './QVSquadPitchView.css';
import { QVSquadSlotView } from './QVSquadSlotView.ts';

/** What a tap on a slot tells. */
export interface SlotSelection {
  readonly slot: QVSquadSlotView;
  readonly slotIndex: number;
}

/** Slots of a squad. With a position each stands in its place on a pitch, without one in a row. */
export class QVSquadPitchView extends KXTargetActionView {
  private slotViews: QVSquadSlotView[] = [];

  protected override _generate(): HTMLElement {
    return el('div.qv-squad-pitch-view');
  }

  setSlots(slots: readonly QVSquadSlotEntity[]): void {
    this.clearSlots();
    this.slotViews = slots.map((slot) => {
      const view = new QVSquadSlotView();
      view.init();
      view.render(slot);
      view.addTarget(this, this._eSlotTapped, EventType.TAP);
      this.addSubview(view);
      return view;
    });
    this.layoutSubviews();
  }

  getSlotViews(): readonly QVSquadSlotView[] {
    return this.slotViews;
  }

  override dealloc(): void {
    this.clearSlots();
    super.dealloc();
  }

  private clearSlots(): void {
    for (const view of this.slotViews.splice(0)) view.dealloc();
  }

  private _eSlotTapped(slot: QVSquadSlotView): void {
    const selection: SlotSelection = { slot, slotIndex: slot.getIndex() };
    this._triggerActions(UISquadPitchEvent.SLOT_SELECT, selection);
  }
}
