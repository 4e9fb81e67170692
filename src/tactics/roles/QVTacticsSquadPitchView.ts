/*
 * Lays out one slot view per starter on a pitch and turns a tap on one of them into a SLOT_SELECT
 * action that carries the slot view and its index. setSlots replaces the whole set of slot views,
 * while setFormation swaps a class on the pitch element and reports back after LAYOUT_TIME. The
 * two are independent: new slots leave the formation and its timer as they are. Taps count only
 * while interaction is enabled, which init turns on.
 */
import { UISquadPitchEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVPlayerRoleVO } from '../../items/roles/QVPlayerRoleVO.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import type { SlotSelection } from '../../squads/pitch/QVSquadPitchView.ts';
import '../../squads/pitch/formationPlaces.ts';
import '../../squads/pitch/QVSquadPitchView.css';
import { QVSquadSlotView } from '../../squads/pitch/QVSquadSlotView.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import './QVTacticsSquadPitchView.css';

/** In milliseconds. */
const LAYOUT_TIME = 400;

/** The starters of a tactic, each with the role that it gives them. */
export class QVTacticsSquadPitchView extends KXTargetActionView {
  private __header!: HTMLElement;
  private __pitch!: HTMLElement;
  private slotViews: readonly QVSquadSlotView[] = [];
  private formation = '';
  /**
   * Zero means that no move is under way, any other value is the id of the pending timeout.
   */
  private layoutTimer = 0;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-tactics-squad-pitch-view',
      (this.__header = el('h2')),
      (this.__pitch = el('div.qv-squad-pitch-view', el('div.qv-squad-pitch-view--canvas'))),
    );
  }

  override init(): void {
    super.init();
    this.toggleHeader(false);
    this.setInteractionState(true);
  }

  setHeader(text: string): void {
    this.__header.textContent = text;
  }

  toggleHeader(on: boolean): void {
    this.__header.hidden = !on;
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this.toggleClass('readonly', !on);
  }

  setSlots(slots: readonly QVSquadSlotEntity[], roles: readonly QVPlayerRoleVO[]): void {
    this.clearSlots();
    // The place in the list pairs a slot with its role, so roles needs an entry for each slot: the
    // third slot gets roles[2].
    this.slotViews = slots.map((slot, place) => {
      const view = new QVSquadSlotView();
      view.init();
      view.renderTactical(slot, roles[place]!);
      view.addTarget(this, this.onSlotTapped, EventType.TAP);
      this.__pitch.append(view.getRootElement());
      return view;
    });
  }

  /** Tells when the players have taken their places. While they are on the way to the same ones, nobody is told. */
  setFormation(name: string, done: () => void): void {
    if (name === this.formation) {
      if (this.layoutTimer === 0) done();
      return;
    }
    // classList throws on an empty string, hence the check here and on the next line.
    if (this.formation) this.__pitch.classList.remove(this.formation);
    if (name) this.__pitch.classList.add(name);
    this.formation = name;
    // Another formation within the 400 ms restarts the wait, and the done of the earlier call is
    // then never called.
    window.clearTimeout(this.layoutTimer);
    this.layoutTimer = window.setTimeout(() => {
      // Reset before done runs, so that a call for the same formation from inside it is answered
      // at once.
      this.layoutTimer = 0;
      done();
    }, LAYOUT_TIME);
  }

  override dealloc(): void {
    // A pending done must not run once the view is gone.
    window.clearTimeout(this.layoutTimer);
    this.clearSlots();
    super.dealloc();
  }

  private clearSlots(): void {
    for (const view of this.slotViews) view.dealloc();
    this.slotViews = [];
  }

  private onSlotTapped(slot: QVSquadSlotView): void {
    if (!this.isInteractionEnabled()) return;
    const selection: SlotSelection = { slot, slotIndex: slot.getIndex() };
    this._triggerActions(UISquadPitchEvent.SLOT_SELECT, selection);
  }
}
