/*
 * Keeps the slots of one tier in a table by their id and passes their changes on. Writing a slot's
 * item or lock makes the slot notify; the tier has listened since its construction and notifies in
 * turn, with its own id around the change. Whether something is unsaved is noted in the slots, and
 * the tier just gathers or clears those marks.
 */
import type { MyStadiumSlotCategory } from '../../backend/wire/stadium.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import type { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVMyStadiumSlotEntity, StadiumSlotChange } from './QVMyStadiumSlotEntity.ts';

export interface StadiumTierChange {
  readonly id: number;
  readonly slots: readonly StadiumSlotChange[];
}

/** A stage of the stadium, with the slots that come with it. */
export class QVMyStadiumTierEntity extends KXObject {
  readonly slots = new KXHashTable<QVMyStadiumSlotEntity>();
  readonly onDataUpdated = new KXObservable<[sender: QVMyStadiumTierEntity, change: StadiumTierChange]>();

  constructor(
    readonly id: number,
    slots: readonly QVMyStadiumSlotEntity[],
  ) {
    super();
    for (const slot of slots) {
      this.slots.set(slot.id, slot);
      slot.onDataUpdated.observe(this, this.onSlotUpdated);
    }
  }

  getSlotById(id: number): QVMyStadiumSlotEntity | undefined {
    return this.slots.get(id);
  }

  getSlotsByCategory(area: MyStadiumSlotCategory): QVMyStadiumSlotEntity[] {
    return this.slots.filter(({ stadiumArea }) => stadiumArea === area);
  }

  getSlotsBySubtype(subtype: ItemSubType): QVMyStadiumSlotEntity[] {
    return this.slots.filter((slot) => slot.accepts(subtype));
  }

  /** Whether there are slots still to be won. */
  isTierInProgress(): boolean {
    // One locked slot is enough; a tier without slots is not in progress.
    return this.slots.find(({ locked }) => locked) !== undefined;
  }

  setSlotLock(slotId: number, locked: boolean): void {
    const slot = this.getSlotById(slotId);
    if (slot) slot.locked = locked;
  }

  /**
   * Goes through the slot's setter, which marks a different item as modified and notifies. An
   * unknown slot id is passed over silently.
   */
  setSlotItem(slotId: number, item: QVItemEntity): void {
    const slot = this.getSlotById(slotId);
    if (slot) slot.item = item;
  }

  /**
   * These are the slots themselves, not copies, so they have to be gathered before the marks are
   * cleared.
   */
  getSlotsModifiedData(): QVMyStadiumSlotEntity[] {
    return this.slots.filter(({ modified }) => modified);
  }

  clearSlotsModifiedData(): void {
    this.slots.forEach((slot) => (slot.modified = false));
  }

  override dealloc(): void {
    // Only the listening ends here; the slots themselves are not torn down.
    this.slots.forEach(({ onDataUpdated }) => onDataUpdated.unobserve(this));
    this.onDataUpdated.dealloc();
    super.dealloc();
  }

  /**
   * Wraps the slot's change in the tier's: `{ id: 8, item }` from a slot of tier 1 goes out as `{
   * id: 1, slots: [{ id: 8, item }] }`.
   */
  private onSlotUpdated(_: object, _slot: QVMyStadiumSlotEntity, { id, item, locked }: StadiumSlotChange): void {
    const change = { id, ...(locked && { locked }), ...(item && { item }) };
    this.onDataUpdated.notify(this, { id: this.id, slots: [change] });
  }
}
