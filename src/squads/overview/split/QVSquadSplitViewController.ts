/*
 * Shows a squad with the details navigation as the default panel beside the pitch. The panel is
 * made with the controller and joined to it in init; it gets the squad at each appearance, once
 * there is one. Changes made in the panel flow back to the overview.
 */
import type { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVNavigationBarView } from '../../../ui/navigation/QVNavigationBarView.ts';
import { QVBaseSquadSplitViewController } from './QVBaseSquadSplitViewController.ts';
import { QVSquadDetailsNavigationController } from './QVSquadDetailsNavigationController.ts';

/** One of the user's squads on a tablet. */
export class QVSquadSplitViewController extends QVBaseSquadSplitViewController {
  private readonly defaultPanel = new QVSquadDetailsNavigationController(true);

  override init(): void {
    // A second call would observe the panel twice and add it as a child again.
    if (this.initialized) return;
    super.init();
    this.defaultPanel.init();
    this.defaultPanel.onDataChange.observe(this, () => this._overviewController?.applyDataChange());
    this.defaultPanel.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
    this.addChildViewController(this.defaultPanel);
  }

  override getDefaultPanel(): KXViewController {
    return this.defaultPanel;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    if (this._squad) this.defaultPanel.setSquad(this._squad);
  }

  override dealloc(): void {
    this.defaultPanel.dealloc();
    super.dealloc();
  }
}
