import { isPhone } from '../../core/appMain.ts';
import { controllers } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';

function createWorkArea(set: QVZDCSetEntity, challenge: QVZDCChallengeEntity): KXViewController {
  const { QVOneClickZDCWorkAreaViewController, QVOneClickZDCWorkAreaSplitViewController } = controllers;
  const WorkArea = isPhone() ? QVOneClickZDCWorkAreaViewController : QVOneClickZDCWorkAreaSplitViewController;
  const screen = new WorkArea();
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
    owner.getNavigationController()?.pushViewController(createWorkArea(set, challenge), true);
    onEnd?.();
  };
  const { QVOneClickZDCController } = controllers;
  if (QVOneClickZDCController) QVOneClickZDCController.enterChallenge(owner, challenge, open, onEnd);
  else open();
}
