/*
 * Keeps a squad and a slot index together, so that the market search can tell which place it is to
 * fill.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';

/** The place in a squad that the user searches the market for. */
export class QVSquadMarketSearchViewModel extends KXObject {
  private squad: QVSquadEntity | undefined;
  private slotIndex = 0;

  setSquad(squad: QVSquadEntity): void {
    this.squad = squad;
  }

  getSquad(): QVSquadEntity | undefined {
    return this.squad;
  }

  setCurrentSlotIndex(index: number): void {
    this.slotIndex = index;
  }

  /**
   * Undefined until a squad is set. The slot is looked up at each call, so a later index or squad
   * counts at once.
   */
  getCurrentSlot(): QVSquadSlotEntity | undefined {
    return this.squad?.getSlot(this.slotIndex);
  }

  isActiveSquad(): boolean {
    return this.squad !== undefined && this.squad.getId() === services.Squad.getActiveSquadId();
  }
}
