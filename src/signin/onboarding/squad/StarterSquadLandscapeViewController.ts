/*
 * Joins the pitch and the player pane in a split view and passes the chosen slot between them.
 * Both panes get the same squad and this controller as their delegate, so a choice in one is
 * repeated in the other. Title and navigation item come from the pitch.
 */
import type { QVSquadEntity } from '../../../squads/data/records/QVSquadEntity.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import { QVSplitViewController } from '../../../ui/navigation/split/QVSplitViewController.ts';
import { LoanPlayerSelectionNavigationController } from './LoanPlayerSelectionNavigationController.ts';
import type { SlotIterationDelegate } from './SlotIterationDelegate.ts';
import { StarterSquadOverviewViewController } from './StarterSquadOverviewViewController.ts';

/** A new club's first squad on a tablet: the pitch, and beside it the player that is chosen there. */
export class StarterSquadLandscapeViewController extends QVSplitViewController implements SlotIterationDelegate {
  private readonly _overviewController = new StarterSquadOverviewViewController();
  private readonly _panelController = new LoanPlayerSelectionNavigationController();

  initWithSquad(squad: QVSquadEntity): void {
    if (this.initialized) return;
    // Runs before the panes are added, so that they join a parent that is set up already.
    this.init();
    this._overviewController.initWithSquad(squad);
    this._panelController.initWithSquad(squad);
    for (const pane of [this._overviewController, this._panelController]) {
      this.addChildViewController(pane);
      pane.setSlotIterationDelegate(this);
    }
  }

  override getNavigationTitle(): string {
    return this._overviewController.getNavigationTitle();
  }

  override getNavigationItem(): KXView {
    return this._overviewController.getNavigationItem();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setLeftController(this._overviewController);
    this.setRightController(this._panelController);
    this._overviewController.getView().toggleSlotSelect(false); // the other pane has the way on
  }

  setSlot(sender: object, index: number): void {
    // The pane's messages come from the controller nested in it, not from `_panelController`
    // itself, so the test is for the pitch and any other sender counts as the pane. Neither pane's
    // `setSlot` calls back directly, so a choice does not circle between them.
    if (sender === this._overviewController) this._panelController.setSlot(index);
    else this._overviewController.setSlot(index);
  }

  override dealloc(): void {
    super.dealloc();
    this._overviewController.dealloc();
    this._panelController.dealloc();
  }
}
