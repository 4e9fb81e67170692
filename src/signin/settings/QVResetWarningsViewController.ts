/*
 * Turns the list of warnings into switches and their changes back into stored settings. The cells
 * are made once, in init, while their states are read from the settings whenever the screen
 * appears. Each toggle is stored at once through setWarning, so there is no step of saving.
 */
import { services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { ToggleChange } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import { QVPersonaViewController } from '../persona/QVPersonaViewController.ts';
import { QVResetWarningsView } from './QVResetWarningsView.ts';
import { isWarningOn, setWarning, warnings } from './warnings.ts';

/** Brings back questions that the user chose not to be asked again. A switch that is on means that the app asks. */
export class QVResetWarningsViewController extends KXViewController<QVResetWarningsView> {
  private personaController: QVPersonaViewController | undefined;

  override init(): void {
    // Keeps a second call from adding each cell and the persona selector again.
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    if (services.User.getPersona()) {
      this.personaController = new QVPersonaViewController();
      this.personaController.init();
      this.addChildViewController(this.personaController);
      view.appendPersonaSelector(this.personaController.getView());
    }
    // The id of the warning becomes the id of its cell, by which viewDidAppear sets it and a
    // change is traced back.
    for (const { id, label } of warnings) view.getToggles().addToggleCell(id, services.Localization.localize(label));
    view.getToggles().addTarget(this, this._eWarningToggled, EventType.CHANGE);
  }

  protected override _getViewInstanceFromData(): QVResetWarningsView {
    return new QVResetWarningsView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('more.resetWarnings');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.personaController?.viewDidAppear();
    // The stored flag means the reverse of the switch: a flag of "true" shows as off.
    for (const warning of warnings) this.getView().getToggles().toggleById(warning.id, isWarningOn(warning));
  }

  override dealloc(): void {
    super.dealloc();
    this.personaController?.dealloc();
  }

  private _eWarningToggled(_toggles: object, _event: string, { id, checked }: ToggleChange): void {
    // An id that is not in the list changes nothing.
    const warning = warnings.find((one) => one.id === id);
    if (warning) setWarning(warning, checked);
  }
}
