/*
 * Fetches the pending player picks and either opens the screen to choose from them or tells why
 * there is nothing to choose. The request comes first, then the check that the calling screen
 * still exists, and only then is its view unlocked and the answer sorted.
 */
import { getAppMain, isPhone } from '../../core/appMain.ts';
import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { controllers, services, utils } from '../../registries.ts';
import { ModalStyle, type KXViewController } from '../../ui/base/KXViewController.ts';
import { QVPopupDTO } from '../../ui/popups/QVPopupDTO.ts';

/** Asks who has players to choose from already. */
export const COLLECT_PICKS_FIRST = new QVPopupDTO(
  'popup.error.playerPicks.title.collectBeforePurchase',
  'popup.error.playerPicks.description.collectBeforePurchase',
  [{ labelEnum: UIDialogOptions.CANCEL }, { labelEnum: UIDialogOptions.TAKE_ME, primaryActionFlag: true }],
);

const NO_PICKS = new QVPopupDTO(
  'popup.error.playerPicks.title.noPlayerPicksAvailable',
  'popup.error.playerPicks.description.noPlayerPicksAvailable',
  [{ labelEnum: UIDialogOptions.OK }],
);

/**
 * Has the user choose among the players that wait for it. When a new offer holds none, the app is out of step: it starts over.
 */
export async function openPlayerPicks(screen: KXViewController, isNewOffer = false): Promise<void> {
  const answer = await waitUnderShield(services.Item.requestPendingPlayerPickItemSelection());
  // Without a response both defaults apply, an empty list and 0 picks, so a failed load falls
  // through to the branches below.
  const { items = [], availablePicks = 0 } = answer.response ?? {};
  if (!screen.getNavigationController()) return; // the screen is gone
  screen.getView().setInteractionState(true);
  // Both are needed: 5 items with 0 picks left open nothing, and after a successful load count as
  // already chosen, or as out of step for a new offer.
  if (items.length > 0 && availablePicks > 0) {
    const picks = new controllers.QVPlayerPicksViewController();
    picks.initWithPicks(items, availablePicks);
    picks.modalDisroroDezov = isPhone() ? ModalStyle.FULLSCREEN : ModalStyle.FORM;
    screen.presentViewController(picks, true);
  } else if (handleCritical(answer)) {
    return;
  } else if (!answer.success) {
    tell(UINotificationType.NEGATIVE, 'notification.playerpicks.loadFailed');
  } else if (isNewOffer) {
    // The logout hangs on the alert's callback, so the user gets to read the reason first.
    utils.PopupManager.showAlert(NO_PICKS, () => getAppMain().getLoginController()?.logout());
  } else {
    tell(UINotificationType.NEUTRAL, 'notification.playerpicks.made');
  }
}
