/*
 * Holds two values for the popup controller: the preset, set when that controller starts, and the
 * slot, set when the user taps one in use.
 */
import { KXObject } from '../../../core/base/KXObject.ts';
import type { QVTacticsProfileVO } from '../../../items/squads/QVTacticsProfileVO.ts';
import { TacticsProfileSlot } from '../../../squads/data/tactics/tacticEnums.ts';

/** A manager's tactics, and the slot that the user has chosen for them. */
export class QVTacticsPopupViewModel extends KXObject {
  private managerPreset: QVTacticsProfileVO | undefined;
  /**
   * Stands for no choice yet; the controller's overwrite stops when it finds this value.
   */
  private selectedSlot: TacticsProfileSlot = TacticsProfileSlot.SLOT_INVALID;

  setPreset(preset: QVTacticsProfileVO | undefined): void {
    this.managerPreset = preset;
  }

  getPreset(): QVTacticsProfileVO | undefined {
    return this.managerPreset;
  }

  setSelectedSlot(slot: TacticsProfileSlot): void {
    this.selectedSlot = slot;
  }

  getSelectedSlot(): TacticsProfileSlot {
    return this.selectedSlot;
  }
}
