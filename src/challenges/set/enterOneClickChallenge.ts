/*
 * Enters a one-click challenge through `QVOneClickZDCController`, which is handed the function
 * that opens the work area. On a phone that is a single screen, elsewhere a split one, and both
 * are set up with the set and the challenge id before they are pushed.
 */
import { isPhone } from '../../core/appMain.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVOneClickZDCController } from '../oneclick/QVOneClickZDCController.ts';
import { QVOneClickZDCWorkAreaSplitViewController } from '../oneclick/split/QVOneClickZDCWorkAreaSplitViewController.ts';
import { QVOneClickZDCWorkAreaViewController } from '../oneclick/workarea/QVOneClickZDCWorkAreaViewController.ts';

function createWorkArea(set: QVZDCSetEntity, challenge: QVZDCChallengeEntity): KXViewController {
  const screen = isPhone() ? new QVOneClickZDCWorkAreaViewController() : new QVOneClickZDCWorkAreaSplitViewController();
  screen.initWithZDCSet(set, challenge.id);
  return screen;
}

/** Opens a challenge that takes players without a squad. `onEnd` comes when the user can go on, there or here. */
export function enterOneClickChallenge(
  owner: KXViewController,
  set: QVZDCSetEntity,
  challenge: QVZDCChallengeEntity,
  onEnd?: () => void,
): void {
  const open = (): void => {
    // The navigation controller is looked up when `open` runs, not earlier. If the owner has none
    // by then, nothing is pushed, but `onEnd` still comes.
    owner.getNavigationController()?.pushViewController(createWorkArea(set, challenge), true);
    onEnd?.();
  };
  QVOneClickZDCController.enterChallenge(owner, challenge, open, onEnd);
}
