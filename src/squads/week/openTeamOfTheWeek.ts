/*
 * Opens the latest team of the week on the squads tab. It switches the tab, loads the team and
 * pushes the screen that suits the device. If no team can be had, the user gets a message and
 * stays on the tab.
 */
import { getAppMain, isPhone } from '../../core/appMain.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { GameTabTag } from '../../ui/layers/gameTabs.ts';
import { QVGameTabBarController } from '../../ui/navigation/tabs/QVGameTabBarController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVTOTWSquadOverviewViewController } from './QVTOTWSquadOverviewViewController.ts';
import { QVTOTWSquadSplitViewController } from './QVTOTWSquadSplitViewController.ts';

/** The latest team with its players, if it can be had. */
async function findLatestTeam(): Promise<QVSquadEntity | undefined> {
  const history = await waitUnderShield(services.Squad.requestTOTWHistory());
  // The first entry is taken as the latest; a failed request and an empty history both give
  // undefined.
  const latest = history.success ? history.data?.squads[0] : undefined;
  // The second request is needed only for an entry without its players.
  if (!latest || latest.isValid()) return latest;
  const { success, data } = await waitUnderShield(services.Squad.requestTOTWSquad(latest.getId()));
  return success ? data?.squad : undefined;
}

/** Serves links to the team of the week. */
export async function openTeamOfTheWeek(): Promise<void> {
  const root = getAppMain().getRootViewController();
  root.setGameViewTab(GameTabTag.SQUADS);
  const tabs = root.getPresentedViewController();
  // Without the tab bar there is nowhere to push to, so the link is dropped before any request.
  if (!(tabs instanceof QVGameTabBarController)) return;
  // Found before the wait, so the screen lands on the stack that was current when the link was
  // followed.
  const stack = tabs.getCurrentViewController()?.asNavigationStack();
  const squad = await findLatestTeam();
  if (!squad) {
    tell(UINotificationType.NEGATIVE, 'notification.TOTW.loadfail');
    return;
  }
  const screen = isPhone() ? new QVTOTWSquadOverviewViewController() : new QVTOTWSquadSplitViewController();
  screen.initWithSquad(squad);
  stack?.pushViewController(screen, true);
}
