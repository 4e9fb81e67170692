/*
 * Builds the preset popup with two new view models and shows it if its first step has something to
 * show. The popup takes over the tactics view model and its release.
 */
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import type { QVSquadEntity } from '../../../squads/data/records/QVSquadEntity.ts';
import { QVSquadTacticsViewModel } from '../../QVSquadTacticsViewModel.ts';
import { showPopup } from '../tacticPopups.ts';
import { QVTacticsPopupViewModel } from './QVTacticsPopupViewModel.ts';
import { QVTacticsPresetPopupViewController } from './QVTacticsPresetPopupViewController.ts';

/** Offers a manager's tactics for a squad. Where nobody has asked for it, the user can switch the offer off. */
export function openManagerPreset(manager: QVItemEntity, squad: QVSquadEntity | undefined, isUnasked = false): void {
  const viewModel = new QVSquadTacticsViewModel(services.Squad);
  if (squad) viewModel.setSquad(squad);
  const popup = new QVTacticsPresetPopupViewController(manager, new QVTacticsPopupViewModel());
  popup.initWithTacticsViewModel(viewModel);
  // Has to follow the init of the view, which hides the checkbox.
  popup.getView().toggleDontShowAgainContainer(isUnasked);
  // False means that the preset or its formation is missing. The popup is then released unshown,
  // and its dealloc releases the tactics view model too.
  if (popup.renderBasedOnStep(1)) showPopup(popup, '24em');
  else popup.dealloc();
}
