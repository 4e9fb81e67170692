/*
 * Builds a view model for one squad, gives it to the menu on phones or to the split screen
 * elsewhere, and pushes that screen on the caller's stack. A session flag then decides whether the
 * reminder to save appears.
 */
import { isPhone } from '../core/appMain.ts';
import { UserSettingsKey } from '../core/constants/UserSettingsKey.ts';
import { services, utils } from '../registries.ts';
import type { QVSquadEntity } from '../squads/data/records/QVSquadEntity.ts';
import type { NavigationStack } from '../ui/base/NavigationStack.ts';
import { QVTacticsProfileMenuViewController } from './menu/QVTacticsProfileMenuViewController.ts';
import { QVTacticsSplitViewController } from './menu/QVTacticsSplitViewController.ts';
import { QVSquadTacticsViewModel } from './QVSquadTacticsViewModel.ts';

const { SAVE_TACTICS_MESSAGE_DISPLAYED } = UserSettingsKey;

/** Opens the tactics of a squad that is loaded. Once after each sign-in the user is told to save them. */
export function openTactics(squad: QVSquadEntity, stack: NavigationStack): void {
  const viewModel = new QVSquadTacticsViewModel(services.Squad);
  viewModel.setSquad(squad);
  const screen = isPhone() ? new QVTacticsProfileMenuViewController() : new QVTacticsSplitViewController();
  // The model has its squad by now, and the screen gets the model before the push, so that it has
  // data when it appears.
  screen.initWithTacticsViewModel(viewModel);
  stack.pushViewController(screen, true);
  if (services.UserSettings.getSessionItem(SAVE_TACTICS_MESSAGE_DISPLAYED)) return;
  utils.PopupManager.showAlert(utils.PopupManager.Alerts.SAVE_TACTICS);
  services.UserSettings.setSessionItem(SAVE_TACTICS_MESSAGE_DISPLAYED, true);
}
