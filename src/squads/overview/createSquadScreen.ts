/*
 * Chooses the squad screen by device: the overview alone on a phone, the split screen with a panel
 * beside it elsewhere. Both are given their squad before they are returned, so callers needn't
 * initialize them.
 */
import { isPhone } from '../../core/appMain.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadOverviewViewController } from './QVSquadOverviewViewController.ts';
import { QVSquadSplitViewController } from './split/QVSquadSplitViewController.ts';

/** The screen on which the user arranges a squad. */
export function createSquadScreen(squad: QVSquadEntity): KXViewController {
  const screen = isPhone() ? new QVSquadOverviewViewController() : new QVSquadSplitViewController();
  screen.initWithSquad(squad);
  return screen;
}
