/*
 * Sets up a confirmation dialog with OK and Cancel for a change of persona.
 */
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import { hasUnsavedSquads } from '../login/sessionEnd.ts';

/** Asks before the app goes on with another club. */
export class QVPersonaSelectorPopupViewController extends KXDialogViewController {
  /**
   * A default is worked out just when its property is left out, so a given description skips the
   * look for unsaved squads.
   */
  constructor({
    title = services.Localization.localize('personaselector.title'),
    description = hasUnsavedSquads() ? services.Localization.localize('more.unsaved') : '',
  } = {}) {
    super({
      title,
      message: description,
      continueOption: { labelEnum: UIDialogOptions.OK },
      cancelOption: { labelEnum: UIDialogOptions.CANCEL },
    });
  }
}
