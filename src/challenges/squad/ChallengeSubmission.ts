/*
 * Takes a squad from the submit button to its result. `submit` checks what the app can judge
 * itself, lets the user confirm the tokens, and passes on to `handIn`, which sends the squad and
 * sorts the answer. Success shows the rewards and leaves the screen, a conflict with other squads
 * opens a popup whose answer may hand the squad in again, and other failures are explained by
 * their error code. Both ways of handing in run through the same `submissions`.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { getAppMain } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { QOR_PAGEVIEW_EVT_TYPE } from '../../core/constants/appConstants.ts';
import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { QOREventType } from '../../core/telemetry/telemetryEnums.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import { confirmSubmissionTokens } from '../../items/rewards/confirmTokens.ts';
import { tell, waitUnderShield, type Outcome } from '../../ui/popups/messages.ts';
import { services, utils } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import type { QVPopupDTO } from '../../ui/popups/QVPopupDTO.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { isConflict, type ZDCSquadConflict } from '../data/QVZedwickDAO.ts';
import { tellFailure } from '../tellFailure.ts';
import { QVZDCConfirmSubmissionPopupViewController } from './QVZDCConfirmSubmissionPopupViewController.ts';
import { QVZDCItemWarningViewModel } from './QVZDCItemWarningViewModel.ts';
import { showChallengeRewards } from '../showChallengeRewards.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';

const { CHEMISTRY_VERSION_MISMATCH, INVALID_DECK, SERVICE_IS_DISABLED, SOME_ITEMS_NOT_FREE, ZDC_EXPIRED } =
  BrixErrorCode;
const { ZDC_ALLOW_UNTRADEABLE } = QVServerSettingsRepository.KEY;
const { NEGATIVE } = UINotificationType;
const { SUBMIT_IGNORE } = QVZDCConfirmSubmissionPopupViewController.SUBMIT_EVENTS;

/** Hands the squad of a screen in for its challenge, and tells the user what has come of it. */
export class ChallengeSubmission extends KXObject {
  private readonly warnings = new QVZDCItemWarningViewModel();
  /**
   * Shared by `submit` and the answer to the warning popup, so that neither starts a hand-in
   * beside the other.
   */
  private readonly submissions = new OneAtATime();

  constructor(
    private readonly screen: KXViewController,
    private readonly set: QVZDCSetEntity,
    private readonly challenge: QVZDCChallengeEntity,
  ) {
    super();
  }

  /** With `skipsValidation` it doesn't matter whether players stand in other squads, too. Ends when the user knows more. */
  async submit(skipsValidation = services.UserSettings.getZDCValidationSkip()): Promise<void> {
    await this.submissions.run(async () => {
      const { challenge, set } = this;
      // Readiness comes first, so the user isn't asked about tokens for a squad that can't be
      // handed in. Declining the tokens ends it without a message.
      if (!this.isReady() || !(await confirmSubmissionTokens(set.getAwardsFor(challenge)))) return;
      await this.handIn(skipsValidation);
    });
  }

  override dealloc(): void {
    this.warnings.dealloc();
    super.dealloc();
  }

  private async handIn(skipsValidation: boolean): Promise<void> {
    const { challenge, set } = this;
    const sendsChemistryVersion = services.Chemistry.isFeatureEnabled();
    const answer = await waitUnderShield(
      services.ZDC.submitChallenge(challenge, set, skipsValidation, sendsChemistryVersion),
    );
    const { success, data } = answer;
    // A successful answer may still carry a conflict, so success alone doesn't finish. A conflict
    // that lists no items can't be asked about and falls through to `explain`, unless the answer
    // has been explained already.
    if (success && data && !isConflict(data)) this.finish(data.setCompleted);
    else if (isConflict(data) && data.itemViolations.length > 0) await this.askAboutOtherSquads(data);
    else if (!answer.isExplained) this.explain(answer);
  }

  /** Says what is in the way, if the app knows of something. */
  private isReady(): boolean {
    const { challenge } = this;
    if (challenge.hasExpired()) {
      this.leaveExpired();
      return false;
    }
    // The first obstacle found is the only one shown, so the order of checks in `findObstacle`
    // decides what the user reads.
    const obstacle = this.findObstacle();
    if (obstacle) utils.PopupManager.showAlert(obstacle);
    return !obstacle;
  }

  private findObstacle(): QVPopupDTO | undefined {
    const { Alerts } = utils.PopupManager;
    const { challenge, set } = this;
    // The awards of the set count as well, even if this challenge won't complete it.
    const paysTokens = QVEventTokenUtils.hasEventTokenReward([...set.awards, ...challenge.awards]);
    if (paysTokens && services.EventToken.isEventTokenEarningDisabled()) {
      return Alerts.EVENT_TOKEN_DEFINITIONS_UNAVAILABLE;
    }
    if (!challenge.canSubmit()) return Alerts.ZDC_INELIGIBLE_SQUAD;
    const takesUntradeable = services.Configuration.checkFeatureEnabled(ZDC_ALLOW_UNTRADEABLE);
    // Untradeable items stand in the way only while the setting is off. `undefined` means that
    // nothing does.
    return !takesUntradeable && challenge.hasUntradeableItems() ? Alerts.ZDC_UNTRADEABLE_NOT_ALLOWED : undefined;
  }

  private finish(setCompleted: boolean): void {
    // Not awaited: the popups wait for the user, while the screen below is left at once. That
    // works because they depend on the challenge and the set, not on this screen.
    void showChallengeRewards(this.challenge, this.set, setCompleted);
    services.QOR.sendData(QOREventType.PAGE_VIEW, { type: QOR_PAGEVIEW_EVT_TYPE, pgid: 'ZDC - Rewards Overlay' });
    // Goes back one screen. A screen outside a navigation stack has nothing to go back to, so the
    // game view is shown instead.
    const stack = this.screen.getNavigationController();
    if (stack) stack.popViewController(true);
    else getAppMain().getRootViewController().showGameView();
  }

  private explain(answer: Outcome): void {
    const { error } = answer;
    // The order matters: the codes tested before the expiry keep their own message even if the
    // challenge has run out by now. After them, `hasExpired` also catches a challenge that ran out
    // during the request and failed with another code.
    if (error?.code === CHEMISTRY_VERSION_MISMATCH) {
      this.offerNewChemistry();
    } else if (error?.code === SOME_ITEMS_NOT_FREE) {
      getAppMain().getNetworkErrorController().handleStatus(SOME_ITEMS_NOT_FREE);
    } else if (error?.code === SERVICE_IS_DISABLED) {
      tell(NEGATIVE, 'zdc.notification.disabled');
      getAppMain().getRootViewController().showGameView();
    } else if (error?.code === ZDC_EXPIRED || this.challenge.hasExpired()) {
      this.leaveExpired();
    } else if (error?.code === INVALID_DECK) {
      utils.PopupManager.showAlert(utils.PopupManager.Alerts.ZDC_INELIGIBLE_SQUAD); // some things only the back end can judge
    } else {
      tellFailure(answer, 'notification.zdcChallenges.failedToSubmit', this.challenge);
    }
  }

  private leaveExpired(): void {
    tell(NEGATIVE, 'notification.zdcChallenges.expired');
    // Goes all the way back to the root, unlike `finish`, which leaves just this screen.
    const stack = this.screen.getNavigationController();
    if (stack) stack.popToRootViewController(true);
    else getAppMain().getRootViewController().showGameView();
  }

  private async askAboutOtherSquads({ itemViolations }: ZDCSquadConflict): Promise<void> {
    // Asks for the players behind the violations, so the popup can name them. If no items come
    // back, the lines are made from the violations and an empty list, and the popup opens all the
    // same.
    const { response } = await waitUnderShield(this.warnings.requestViolationPlayers(itemViolations));
    const lines = this.warnings.generateViolationStrings(itemViolations, response?.items ?? []);
    const popup = new QVZDCConfirmSubmissionPopupViewController(lines);
    popup.init();
    popup.modalDisplayDimensions.width = '400px';
    popup.onExit.observe(this, (_, answer) => {
      // `submit` reads this setting as its default, so later submissions skip the check from the
      // start and this question doesn't come up for them.
      if (answer === SUBMIT_IGNORE) services.UserSettings.setZDCValidationSkip(true);
      // An empty answer hands nothing in. Otherwise readiness is checked again, since the
      // challenge may have expired while the popup was open. Calling `handIn` rather than `submit`
      // spares the user a second token confirmation.
      if (answer) void this.submissions.run(() => (this.isReady() ? this.handIn(true) : undefined));
    });
    // The answer isn't awaited, so the current run ends with the popup still open and
    // `submissions` is free again when the user decides.
    gPopupClickShield.setActivePopup(popup);
  }

  /** The rules have changed since the app has worked out the chemistry. The user sees the new one before trying again. */
  private offerNewChemistry(): void {
    const { Localization } = services;
    const dialog = new KXDialogViewController({
      title: Localization.localize('zdcChallenge.failedToSubmit.chemistry-version-sync.title'),
      message: Localization.localize('zdcChallenge.failedToSubmit.chemistry-version-sync.description'),
      continueOption: { labelEnum: UIDialogOptions.OK },
    });
    dialog.modalDisplayDimensions.width = '380px';
    // Runs when the dialog is closed. The old profiles are dropped first, then new ones are
    // requested, and only after that are the cached squads updated, so that they don't work with
    // the old rules. Nothing is handed in here; the user has to submit again.
    dialog.onExit.observe(dialog, async () => {
      services.Chemistry.resetCustomProfiles();
      await resultOf(services.Chemistry.requestChemistryProfiles());
      for (const squad of services.ZDC.getCachedZDCSquads()) squad.update(squad);
    });
    gPopupClickShield.setActivePopup(dialog);
  }
}
