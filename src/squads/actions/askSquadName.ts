import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { NamePopupOptions } from './QVRenamePopupViewController.ts';
import { QVRenameSquadPopupViewController } from './QVRenameSquadPopupViewController.ts';

/** Has the user name a squad; answers nothing when the popup was closed without a name. */
export function askSquadName(options?: NamePopupOptions): Promise<string | undefined> {
  const popup = new QVRenameSquadPopupViewController(options);
  popup.init();
  popup.modalDisplayDimensions.width = '24em';
  return new Promise((resolve) => {
    popup.onConfirm.observe(popup, (_, name) => resolve(name));
    popup.onExit.observe(popup, () => resolve(undefined));
    gPopupClickShield.setActivePopup(popup);
  });
}
