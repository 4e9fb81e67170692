import { resultOf } from '../../core/base/resultOf.ts';
import { MIN_SQUAD_NAME_LENGTH } from '../../core/constants/appConstants.ts';
import { TextUtils } from '../../core/utils/TextUtils.ts';
import { services, utils } from '../../registries.ts';
import { QVRenamePopupViewController } from './QVRenamePopupViewController.ts';

/** Asks for a squad's name, which none of the persona's other squads may have. The one that it comes with may stay. */
export class QVRenameSquadPopupViewController extends QVRenamePopupViewController {
  protected override async confirmName(text: string): Promise<void> {
    const name = TextUtils.cleanString(text);
    if (name.length < MIN_SQUAD_NAME_LENGTH) return;
    this.getView().setInteractionState(false);
    const { data } = await resultOf(services.Squad.requestSquadList());
    if (name !== this.defaultName && TextUtils.squadNameExists(name, data?.squads ?? [])) this.refuse();
    else this._finish(name);
  }

  private refuse(): void {
    utils.PopupManager.showAlert(utils.PopupManager.Alerts.DUPLICATE_SQUAD_NAME);
    this.getView().setInteractionState(true);
  }
}
