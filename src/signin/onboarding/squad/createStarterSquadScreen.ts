import { isPhone } from '../../../core/appMain.ts';
import type { QVSquadEntity } from '../../../squads/data/records/QVSquadEntity.ts';
import type { KXViewController } from '../../../ui/base/KXViewController.ts';
import { StarterSquadLandscapeViewController } from './StarterSquadLandscapeViewController.ts';
import { StarterSquadOverviewViewController } from './StarterSquadOverviewViewController.ts';

/** The screen for the first squad. Without a squad there is an empty pitch, from which the user can still go on. */
export function createStarterSquadScreen(squad: QVSquadEntity | undefined): KXViewController {
  if (!squad) return new StarterSquadOverviewViewController();
  const screen = isPhone() ? new StarterSquadOverviewViewController() : new StarterSquadLandscapeViewController();
  screen.initWithSquad(squad);
  return screen;
}
