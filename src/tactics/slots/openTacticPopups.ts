import { services } from '../../registries.ts';
import type { QVSquadTacticsViewModel } from '../QVSquadTacticsViewModel.ts';
import { QVTacticsSelectSlotPopupView } from './chooser/QVTacticsSelectSlotPopupView.ts';
import { QVTacticsSelectSlotPopupViewController } from './chooser/QVTacticsSelectSlotPopupViewController.ts';
import { QVTacticsProfileSelectPopupViewController } from './presets/QVTacticsProfileSelectPopupViewController.ts';
import { showPopup } from './tacticPopups.ts';

/** Has the user choose the tactics to work on. `onManage` opens the screen with all of them. */
export function openSlotChooser(viewModel: QVSquadTacticsViewModel, onManage: () => void): void {
  const popup = new QVTacticsSelectSlotPopupViewController();
  popup.initWithTacticsViewModel(viewModel);
  const view = popup.getView();
  view.setTitle(services.Localization.localize('tactics.selectslot.popup.title'));
  view.renderTacticSlots(viewModel.getMentalities());
  view.addTarget(popup, onManage, QVTacticsSelectSlotPopupView.Event.MANAGE_TACTICS_SLOTS);
  showPopup(popup, '24em');
}

/** Offers ready-made tactics in place of the selected ones. */
export function openPresets(viewModel: QVSquadTacticsViewModel): void {
  const popup = new QVTacticsProfileSelectPopupViewController();
  popup.initWithTacticsViewModel(viewModel);
  popup.setupPopup();
  showPopup(popup, '24em');
}
