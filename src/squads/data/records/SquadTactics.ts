import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import type { TacticPlayerRole } from '../../../items/roles/TacticPlayerRole.ts';
import type { QVSquadTacticsEntity, TacticChange } from '../tactics/QVSquadTacticsEntity.ts';
import { TacticsProfileSlot } from '../tactics/tacticEnums.ts';
import { QVSquadSlotEntity } from './QVSquadSlotEntity.ts';
import { SquadLineup } from './SquadLineup.ts';

/** The five tactics of a squad, of which it plays one. */
export abstract class SquadTactics extends SquadLineup {
  activeTacticSlot: TacticsProfileSlot = TacticsProfileSlot.SLOT_INVALID;
  protected _mentalities = new KXHashTable<QVSquadTacticsEntity>();

  /** Takes the place of the squad's tactic in the same slot. A tactic of another squad stays out. */
  setTacticMentality(profile: QVSquadTacticsEntity): void {
    if (profile.getSquadId() !== this.id) return;
    this._mentalities.set(profile.id, profile)?.onDataUpdated.unobserve(this);
    profile.onDataUpdated.observe(this, this._onTacticUpdated);
  }

  getTacticMentalities(): QVSquadTacticsEntity[] {
    return this._mentalities.values();
  }

  getTacticMentalityById(slot: TacticsProfileSlot): QVSquadTacticsEntity | undefined {
    return this._mentalities.get(slot);
  }

  getActiveTactic(): QVSquadTacticsEntity | undefined {
    return this.getTacticMentalityById(this.activeTacticSlot);
  }

  getCustomizedTacticSlots(): QVSquadTacticsEntity[] {
    return this._mentalities.filter((profile) => profile.isCustomized());
  }

  getFirstEmptyTacticSlot(): QVSquadTacticsEntity | undefined {
    return this._mentalities.find((profile) => !profile.isCustomized());
  }

  hasEmptyTacticSlots(): boolean {
    return this.getFirstEmptyTacticSlot() !== undefined;
  }

  hasModifiedTactics(): boolean {
    return this.getTacticMentalities().some((profile) => profile.isModified());
  }

  /** What the active tactic has the player in a slot do. */
  getRoleBySlotIndex(index: number, generalPosition: number): TacticPlayerRole | undefined {
    return this.getActiveTactic()?.getRoleBySlotIndex(index, generalPosition).type || undefined;
  }

  /** The starting eleven as they stand in one of the tactics. In the active one they stand as in the squad. */
  getTacticSlotsByMentalityId(slot: TacticsProfileSlot): QVSquadSlotEntity[] {
    const profile = this.getTacticMentalityById(slot);
    const order = (profile !== this.getActiveTactic() && profile?.getPositions()) || [];
    return (profile?.getFormation()?.getPositions() ?? []).map((position, index) => {
      const place = new QVSquadSlotEntity(index, position);
      place.item = this.getSlot(order[index] ?? index).item;
      return place;
    });
  }

  /** Gives the starters the roles of the active tactic. */
  protected _assignRoles(): void {
    for (const slot of this.getFieldPlayers()) {
      slot.playerRole = this.getRoleBySlotIndex(slot.index, slot.generalPosition);
    }
  }

  protected abstract _onTacticUpdated(source: object, profile: QVSquadTacticsEntity, change: TacticChange): void;
}
