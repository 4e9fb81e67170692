/*
 * Shows a squad as two pitch views, one for the field players and one for the substitutes and
 * reserves. Both pass their slot selections through this view, so an owner listens here alone and
 * gets the same selection object from either. Slots are told apart by their index in the squad,
 * not by the part they stand in.
 */
import { UISquadPitchEvent, type UISlotInteractionState } from '../../core/constants/interfaceEnums.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import './QVSquadOverviewView.css';
import { QVSquadPitchView, type SlotSelection } from './QVSquadPitchView.ts';

/** A squad: its starters on the pitch, and below them those who wait. */
export class QVSquadOverviewView extends KXTargetActionView {
  private _pitch!: QVSquadPitchView;
  private _bench!: QVSquadPitchView;

  protected override _generate(): HTMLElement {
    this._pitch = this._own(new QVSquadPitchView());
    this._bench = this._own(new QVSquadPitchView());
    this._bench.addClass('qv-squad-overview--bench');
    return el('div.qv-squad-overview', this._pitch, this._bench);
  }

  override init(): void {
    super.init();
    for (const part of [this._pitch, this._bench]) {
      part.init();
      part.addTarget(this, this._eSlotSelected, UISquadPitchEvent.SLOT_SELECT);
    }
  }

  setSquad(squad: QVSquadEntity): void {
    this._pitch.setSlots(squad.getFieldPlayers());
    // Slots without a valid item are dropped here, while the pitch above keeps its empty places.
    this._bench.setSlots(squad.getSubAndReservePlayers().filter(({ item }) => item.isValid()));
  }

  /** Gives the slot the state, and takes it from every other. */
  setSlotInteractionState(index: number, state: UISlotInteractionState): void {
    // The slot views are new after each `setSquad`, so a state given before has to be given again.
    for (const slot of [...this._pitch.getSlotViews(), ...this._bench.getSlotViews()]) {
      slot.toggleClass(state, slot.getIndex() === index);
    }
  }

  private _eSlotSelected(_part: object, _event: string, selection: SlotSelection): void {
    this._triggerActions(UISquadPitchEvent.SLOT_SELECT, selection);
  }
}
