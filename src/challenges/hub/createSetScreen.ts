/*
 * Picks the screen by layout, QVZDCChallengesViewController on phones and the split view
 * elsewhere, and hands it the set before returning it. Putting the screen on a navigation stack is
 * left to the caller.
 */
import { isPhone } from '../../core/appMain.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVZDCChallengesViewController } from '../set/QVZDCChallengesViewController.ts';
import { QVZDCGroupChallengeSplitViewController } from '../set/QVZDCGroupChallengeSplitViewController.ts';

/** The screen of a set whose challenges have been loaded. */
export function createSetScreen(set: QVZDCSetEntity): KXViewController {
  const screen = isPhone() ? new QVZDCChallengesViewController() : new QVZDCGroupChallengeSplitViewController();
  screen.initWithZDCSet(set);
  return screen;
}
