/*
 * Redeems the reward shown on a details screen and carries out what its token brings. onRedeem
 * decides whether the item can be redeemed now; if so, redeem sends it and then starts the premium
 * pass, offers players to pick or just removes the item. Player picks left from earlier come
 * first: showPendingPicks presents them with a mark, and didDismiss reads that mark to go on with
 * the item on screen. The pending flag of the user links these steps, as it is checked both before
 * the detour and after it.
 */
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { DwenErrorCode } from '../../backend/wire/errors.ts';
import { JWObjectiveSource } from '../../backend/wire/objectives.ts';
import { getAppMain, isPhone } from '../../core/appMain.ts';
import type { ItemRedemption } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { confirmItemTokens } from '../../items/rewards/confirmTokens.ts';
import { controllers, services, utils } from '../../registries.ts';
import { ModalStyle, type KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogView } from '../../ui/popups/KXDialogView.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import { QVPopupDTO } from '../../ui/popups/QVPopupDTO.ts';
import { confirm, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { JWPremiumPassSeasonExpiredPopupViewController } from '../popups/JWPremiumPassSeasonExpiredPopupViewController.ts';
import { ItemDetailsScreen } from './ItemDetailsScreen.ts';

const { NEGATIVE, NEUTRAL, POSITIVE } = UINotificationType;

/**
 * Saying no to this leaves the item as it is; saying yes leads to showPendingPicks.
 */
const COLLECT_PICKS_FIRST = new QVPopupDTO(
  'popup.error.playerPicks.title.collectBeforePurchase',
  'popup.error.playerPicks.description.collectBeforePurchase',
  [{ labelEnum: UIDialogOptions.CANCEL }, { labelEnum: UIDialogOptions.TAKE_ME, primaryActionFlag: true }],
);

/**
 * For failures that have no message of their own in this flow.
 */
function handleFailure(status: number): void {
  getAppMain().getNetworkErrorController().handleStatus(status);
}

/** Turns rewards into what they stand for. */
export abstract class ItemRedeemFlows extends ItemDetailsScreen {
  /**
   * The order of the checks matters: a player pick with nothing pending falls through to the usual
   * confirmation. Without a user, nothing counts as pending.
   */
  protected async onRedeem(item: QVItemEntity): Promise<void> {
    if (item.isPlayerPickItem() && services.User.getUser()?.hasPlayerPicksPending) {
      // From here the item can be redeemed without confirmItemTokens, either by showPendingPicks
      // or later by didDismiss.
      if (await confirm(COLLECT_PICKS_FIRST)) await this.showPendingPicks(item);
    } else if (item.isEventTokenConsumable() && services.EventToken.isEventTokenEarningDisabled()) {
      // Ends the flow before any request, so the token is kept for later.
      utils.PopupManager.showAlert(utils.PopupManager.Alerts.EVENT_TOKEN_DEFINITIONS_UNAVAILABLE);
    } else if (await confirmItemTokens(item)) {
      await this.redeem(item);
    }
  }

  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    const isPending =
      controller instanceof controllers.QVPlayerPicksViewController && controller.isPendingSelectionContext();
    // The item shown at this moment, which is undefined once the screen has no viewmodel.
    const item = this.viewmodel?.current();
    // A user who closed the screen without choosing still has picks pending, and then the item
    // stays unredeemed.
    if (isPending && item && !services.User.getUser()?.hasPlayerPicksPending) void this.redeem(item);
    // Comes last because the pending mark is read from the controller above.
    controller.dealloc();
  }

  /** What a token stands for follows even when the user has left the screen: the token itself is gone. */
  private async redeem(item: QVItemEntity): Promise<void> {
    const { Item, Objectives } = services;
    const isPassToken = item.isPremiumPassToken();
    // Noted before the request goes out and taken back below when it fails. After a failure with
    // status UNKNOWN the note stays, as such a status doesn't tell whether the token was used.
    if (isPassToken) Objectives.noteUsedToken(item.amount);
    const { success, status, data, isExplained } = await resultOf(Item.redeem(item));
    if (!success || !data) {
      if (isPassToken && status !== HttpStatusCode.UNKNOWN) Objectives.forgetUsedToken(item.amount);
      // Skipped where the failure has been explained already, so the user isn't told twice.
      if (!isExplained) handleFailure(status);
      return;
    }
    // Not awaited, so the item leaves the screen while the season is still being asked.
    if (data.isPremiumPassToken) void this.redeemPremiumPassToken(data);
    else if (item.isPlayerPickItem() && data.playerPicks.length > 0 && data.availablePicks > 0) {
      // Both conditions are needed: players to choose from and at least one choice to make.
      // Otherwise the item is just removed.
      this.showPlayerPicks(data.playerPicks, data.availablePicks);
    }
    // Comes after the picks are presented, because removing the last item may take this screen
    // away, and showPlayerPicks still looks up the screen below through it.
    if (data.itemIds.length > 0) this.handleRemove(data.itemIds);
  }

  /**
   * Uses only services, toasts and popups, nothing of this screen, which may be gone by the time
   * the season answers. A missing unlock value counts as 0.
   */
  private async redeemPremiumPassToken({ premiumPassTokenUnlock = 0 }: ItemRedemption): Promise<void> {
    const { Localization, Objectives } = services;
    const redemption = Objectives.redeemPremiumPassToken(premiumPassTokenUnlock, JWObjectiveSource.UNASSIGNED);
    const { success, status, error } = await waitUnderShield(redemption);
    // 201 means a pass for a future season; any other success unlocks the current one. Failures
    // are then matched by error code before the conflict status, so a more exact code wins.
    if (success && status === HttpStatusCode.CREATED) tell(POSITIVE, 'notification.premiumPass.unlocked.future');
    else if (success) tell(POSITIVE, 'notification.premiumPass.unlocked.current');
    else if (error?.code === DwenErrorCode.LOGGED_IN_ON_CONSOLE)
      tell(NEUTRAL, 'notification.premiumPass.loggedInOnConsole');
    else if (error?.code === DwenErrorCode.EVENT_EXPIRED) {
      // Goes through the click shield rather than being presented by this screen, so it also shows
      // after the user has left.
      gPopupClickShield.setActivePopup(new JWPremiumPassSeasonExpiredPopupViewController());
    } else if (status === HttpStatusCode.CONFLICT) tell(NEGATIVE, 'notification.premiumPass.alreadyActive');
    else {
      // Takes in every failure not matched above, such as STATE_INVALID.
      const refusal = new KXDialogViewController({
        title: Localization.localize('popup.error.scmp.passtoken.redeem.title'),
        message: Localization.localize('popup.error.scmp.passtoken.redeem.message'),
        continueOption: { labelEnum: UIDialogOptions.OK },
        type: KXDialogView.Type.MESSAGE,
      });
      gPopupClickShield.setActivePopup(refusal);
    }
  }

  /** Before the item offers its own. */
  private async showPendingPicks(item: QVItemEntity): Promise<void> {
    // Three outcomes: a failure is reported and the item kept, players are shown with the pending
    // mark, and an empty list lets the item be redeemed at once.
    const { success, status, response } = await resultOf(services.Item.requestPendingPlayerPickItemSelection());
    if (!success || !response) handleFailure(status);
    else if (response.items.length > 0) this.showPlayerPicks(response.items, response.availablePicks, true);
    else await this.redeem(item); // the choice was made elsewhere
  }

  /** On phones this screen may go with its last item, so the one below presents the players. */
  private showPlayerPicks(picks: readonly QVItemEntity[], availablePicks: number, isPending = false): void {
    const screen = new controllers.QVPlayerPicksViewController();
    // Set before the screen is presented, as is the pending mark.
    screen.modalDisroroDezov = isPhone() ? ModalStyle.FULLSCREEN : ModalStyle.FORM;
    screen.initWithPicks(picks, availablePicks);
    if (isPending) screen.setPendingSelectionContext();
    // Pending picks stay on this screen even on phones: the item hasn't been redeemed yet, and
    // didDismiss here has to hear of the dismissal to go on with it.
    const below = isPhone() && !isPending ? this.getNavigationController()?.getPreviousController() : undefined;
    (below ?? this).presentViewController(screen, true);
  }
}
