/*
 * Puts a team of the week and the list of earlier teams side by side. Both child controllers are
 * created once and work on one history view model, the one that the pitch controller owns. A
 * choice in the list comes back through `setSquad`, which passes the team to the pitch and to the
 * player details opened last. The list is the default panel, to which the pitch's history button
 * returns.
 */
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVBaseSquadSplitViewController } from '../overview/split/QVBaseSquadSplitViewController.ts';
import type { SlotDetails } from '../squadScreens.ts';
import { QVTOTWSquadListViewController, type SquadSelectDelegate } from './QVTOTWSquadListViewController.ts';
import { QVTOTWSquadOverviewViewController } from './QVTOTWSquadOverviewViewController.ts';

/** A team of the week on a tablet, with the earlier ones beside it. */
export class QVTOTWSquadSplitViewController extends QVBaseSquadSplitViewController implements SquadSelectDelegate {
  private readonly pitchController = new QVTOTWSquadOverviewViewController();
  private readonly historyController = new QVTOTWSquadListViewController();
  private slotDetails: SlotDetails | undefined;

  override init(): void {
    // A second run would add the list as a child again.
    if (this.initialized) return;
    super.init();
    this.historyController.initWithHistoryViewModel(this.pitchController.getTOTWHistoryViewModel());
    this.historyController.setSquadSelectDelegate(this);
    this.addChildViewController(this.historyController);
  }

  override getDefaultPanel(): KXViewController {
    return this.historyController;
  }

  showHistory(): void {
    this._showDefaultPanel();
  }

  setSquad(squad: QVSquadEntity): void {
    this._squad = squad;
    // Before `init` the team is only remembered; `_generateSquadOverview` hands it to the pitch
    // later.
    if (!this.initialized) return;
    this.pitchController.setSquad(squad);
    this.slotDetails?.setSquad(squad);
  }

  override selectSlotIndexForSquad(sender: object, squad: QVSquadEntity, slotIndex: number): void {
    // Empty slots cannot be selected, the same rule as for taps on the pitch.
    if (this._squad?.getSlot(slotIndex).isValid()) super.selectSlotIndexForSquad(sender, squad, slotIndex);
  }

  override dealloc(): void {
    this.historyController.dealloc();
    super.dealloc();
  }

  protected override _generateSquadOverview(): QVTOTWSquadOverviewViewController {
    if (this._squad) this.pitchController.initWithSquad(this._squad);
    else this.pitchController.init();
    // The same instance each time, since the list already shares its history.
    return this.pitchController;
  }

  protected override _generateItemDetails(slotIndex: number): SlotDetails {
    // Remembered so that `setSquad` can give open details the new team.
    this.slotDetails = super._generateItemDetails(slotIndex);
    return this.slotDetails;
  }
}
