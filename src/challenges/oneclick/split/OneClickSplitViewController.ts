/*
 * Keeps the players in the left pane and switches the right one between the requirements and a
 * single player's bio. Asking for a bio wraps it in a panel of its own, whose dismiss button leads
 * back to the requirements. At most one such panel is held, and keepBio releases the former
 * whenever another or none takes its place.
 */
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVNavigationBarView } from '../../../ui/navigation/QVNavigationBarView.ts';
import { QVSplitViewController } from '../../../ui/navigation/split/QVSplitViewController.ts';
import { createPlayerBio } from '../../details/createPlayerBio.ts';
import { QVDismissablePanelNavigationController } from './QVDismissablePanelNavigationController.ts';

/** The base of both tablet screens: players, and beside them what the challenge asks for or all about one player. */
export abstract class OneClickSplitViewController extends QVSplitViewController {
  protected abstract readonly playersController: KXViewController;
  /**
   * May be undefined; the right pane then exists only while a bio is shown.
   */
  protected abstract readonly requirementsController: KXViewController | undefined;
  private playerBioNavController: QVDismissablePanelNavigationController | undefined;

  override getNavigationTitle(): string {
    return this.playersController.getNavigationTitle();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setLeftController(this.playersController);
    this.showRequirements();
  }

  override dealloc(): void {
    super.dealloc();
    // Both controllers are released here, so a subclass that supplies them must not go on using
    // them afterwards.
    this.playersController.dealloc();
    this.requirementsController?.dealloc();
    this.playerBioNavController?.dealloc();
  }

  showPlayerBio(_players: KXViewController, item: QVItemEntity): void {
    const bio = createPlayerBio(item);
    // Without a bio for this player, the right pane stays as it is.
    if (!bio) return;
    const panel = new QVDismissablePanelNavigationController();
    panel.initWithRootController(bio);
    panel.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
    panel.getRootPrimaryNavigationItem().addTarget(this, this.showRequirements, EventType.TAP);
    this.addChildViewController(panel);
    this.setRightController(panel);
    // Comes after the new panel has taken the pane, so that the former is released only once it is
    // off the screen.
    this.keepBio(panel);
  }

  private showRequirements(): void {
    if (this.requirementsController) this.setRightController(this.requirementsController);
    else if (this.playerBioNavController) this.removeRightController();
    this.keepBio(undefined);
  }

  /** The former one has left the screen. */
  private keepBio(panel: QVDismissablePanelNavigationController | undefined): void {
    this.playerBioNavController?.dealloc();
    this.playerBioNavController = panel;
  }
}
