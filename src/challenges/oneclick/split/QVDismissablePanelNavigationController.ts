import { services } from '../../../registries.ts';
import type { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVNavigationButtonControl } from '../../../ui/controls/QVNavigationButtonControl.ts';
import { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';

/** A stack in a pane. On its first screen, the bar begins with a button that takes the stack away; whoever shows it does that. */
export class QVDismissablePanelNavigationController extends QVNavigationController {
  private readonly _dismissButton = new QVNavigationButtonControl();

  override init(): void {
    if (this.initialized) return;
    super.init();
    this._dismissButton.init();
    this._dismissButton.setAccessibleName(services.Localization.localize('button.close'));
  }

  override dealloc(): void {
    this._dismissButton.dealloc();
    super.dealloc();
  }

  override getRootPrimaryNavigationItem(): QVNavigationButtonControl {
    return this._dismissButton;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setNavigationVisibility(true);
  }

  override didPush(controller: KXViewController): void {
    super.didPush(controller);
    this.setNavigationTitle(controller.getNavigationTitle());
  }
}
