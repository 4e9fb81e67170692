/*
 * Adds a settings button to the base toolbar. The button is made in _generate, and init relies on
 * it to set the localized text. No handler is attached here; the owner gets the button from
 * getSettingsButton.
 */
import { services } from '../../registries.ts';
import { QVToolbarButtonControl } from '../../ui/controls/QVToolbarButtonControl.ts';
import { QVToolbarView } from '../../ui/navigation/QVToolbarView.ts';
import '../navigation/QVBootFlowNavigationController.css';

/** The toolbar of a new club's first steps. Whatever the screen, it leads to the settings. */
export class QVOnboardingToolbarView extends QVToolbarView {
  private _settingsButton!: QVToolbarButtonControl;

  protected override _generate(): HTMLElement {
    this._settingsButton = this._own(new QVToolbarButtonControl());
    this._settingsButton.addClass('settings-btn');
    // The base builds the root first, so the button is appended after whatever that contains.
    const root = super._generate();
    root.classList.add('qv-bootflow-toolbar');
    root.append(this._settingsButton.getRootElement());
    return root;
  }

  override init(): void {
    super.init();
    this._settingsButton.init();
    this._settingsButton.setText(services.Localization.localize('button.settings'));
  }

  getSettingsButton(): QVToolbarButtonControl {
    return this._settingsButton;
  }
}
