/*
 * Picks the plain overview for phones and the split screen for other devices, then initializes it.
 */
import { isPhone } from '../../core/appMain.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVZDCSquadOverviewViewController } from './QVZDCSquadOverviewViewController.ts';
import { QVZDCSquadSplitViewController } from './QVZDCSquadSplitViewController.ts';

/** The screen of a challenge whose squad has been loaded. */
export function createChallengeScreen(set: QVZDCSetEntity, challengeId: number): KXViewController {
  // Both classes offer initWithZDCSet with the same parameters, so the call below needs no further
  // distinction.
  const screen = isPhone() ? new QVZDCSquadOverviewViewController() : new QVZDCSquadSplitViewController();
  screen.initWithZDCSet(set, challengeId);
  return screen;
}
