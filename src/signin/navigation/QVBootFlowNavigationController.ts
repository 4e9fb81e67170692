import { isPhone } from '../../core/appMain.ts';
import { services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationButtonControl } from '../../ui/controls/QVNavigationButtonControl.ts';
import { QVToolbarButtonControl } from '../../ui/controls/QVToolbarButtonControl.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { createSettingsScreen } from './createSettingsScreen.ts';
import './QVBootFlowNavigationController.css';

/**
 * The stack around a screen that holds up the sign-in. It leads to the settings, from which the user can sign out or change
 * the language: on phones from the bar on top, on tablets from a toolbar.
 */
export class QVBootFlowNavigationController extends QVNavigationController {
  private readonly _settingsNavButton = new QVNavigationButtonControl();
  private readonly _settingsToolbarButton = new QVToolbarButtonControl();

  override init(): void {
    if (this.initialized) return;
    super.init();
    const settings = services.Localization.localize('button.settings');
    for (const button of [this._settingsNavButton, this._settingsToolbarButton]) {
      button.init();
      button.addClass('settings-btn');
      button.addTarget(this, this._eSettingsButtonSelected, EventType.TAP);
    }
    this._settingsNavButton.setAccessibleName(settings);
    this._settingsToolbarButton.setText(settings);
    this.toolbar.addClass('qv-bootflow-toolbar');
  }

  override dealloc(): void {
    this._settingsNavButton.dealloc();
    this._settingsToolbarButton.dealloc();
    super.dealloc();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const { DEFAULT, LANDSCAPE } = QVNavigationBarView.Style;
    this.setNavigationVisibility(isPhone());
    this.setToolbarVisibility(!isPhone());
    this.setNavigationStyle(isPhone() ? DEFAULT : LANDSCAPE);
  }

  override getRootPrimaryNavigationItem(): KXView {
    return this._settingsNavButton;
  }

  override getToolbarItems(): KXView[] {
    return [this._settingsToolbarButton];
  }

  override didPush(controller: KXViewController): void {
    super.didPush(controller);
    if (this.currentController === this.rootController) this.setToolbarVisibility(!isPhone(), true);
  }

  private _eSettingsButtonSelected(): void {
    this.pushViewController(createSettingsScreen());
    this.setToolbarVisibility(false, true);
  }
}
