import {
  QVRenamePopupViewController,
  type NamePopupOptions,
} from '../../squads/actions/QVRenamePopupViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { Popup } from '../../ui/layers/PopupQueueViewController.ts';

export function showPopup(popup: Popup, width: string): void {
  popup.modalDisplayDimensions.width = width;
  gPopupClickShield.setActivePopup(popup);
}

/** Shows a popup in place of the one on screen, which is torn down at once. */
export function replacePopup(popup: Popup, width: string): void {
  showPopup(popup, width);
  gPopupClickShield.closeActivePopup();
}

/** Has the user name a tactic; answers nothing when the popup was closed without a name. */
export function askTacticName(options: NamePopupOptions, show = replacePopup): Promise<string | undefined> {
  const popup = new QVRenamePopupViewController(options);
  return new Promise((resolve) => {
    popup.onConfirm.observe(popup, (_, name) => resolve(name));
    popup.onExit.observe(popup, () => resolve(undefined));
    show(popup, '24em');
  });
}
