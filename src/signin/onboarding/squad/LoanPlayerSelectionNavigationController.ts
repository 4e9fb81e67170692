import type { QVSquadEntity } from '../../../squads/data/records/QVSquadEntity.ts';
import { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import type { SlotIterationDelegate } from './SlotIterationDelegate.ts';
import { StarterSquadSlotSelectionViewController } from './StarterSquadSlotSelectionViewController.ts';

/** The pane beside the pitch: a player's card, and what there is to read about the player. */
export class LoanPlayerSelectionNavigationController extends QVNavigationController {
  private readonly slotSelection = new StarterSquadSlotSelectionViewController();

  initWithSquad(squad: QVSquadEntity): void {
    this.slotSelection.initWithSquad(squad);
    this.initWithRootController(this.slotSelection);
  }

  setSlotIterationDelegate(delegate: SlotIterationDelegate): void {
    this.slotSelection.setSlotIterationDelegate(delegate);
  }

  /** Leaves whatever the user reads for the player in the slot. */
  setSlot(index: number): void {
    this.popToRootViewController();
    this.slotSelection.setSlot(index);
  }
}
