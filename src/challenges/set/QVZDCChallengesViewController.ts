/*
 * Runs the screen that lists a set's challenges. The view model holds the challenges and the index
 * of the selected one; the controller renders them, listens to the view and refreshes the set's
 * status by a clock while the screen is visible. On a phone a chosen challenge is opened, through
 * the one-click entry, a requirements popup or directly; elsewhere only the selection moves.
 * `initWithZDCSet` has to come before the screen appears, because without a set nothing is
 * rendered and the clock isn't started.
 */
import { ZDCRepeatabilityMode } from '../../backend/wire/challenges.ts';
import { isPhone } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import { BLANK_STR, MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UIListEvent, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import type { RewardSelection } from '../details/QVZDCGroupRewardListView.ts';
import { QVZDCRequirementsPopupViewController } from '../details/QVZDCRequirementsPopupViewController.ts';
import { createChallengeScreen } from '../squad/createChallengeScreen.ts';
import { tellFailure } from '../tellFailure.ts';
import { createPlayerBio } from '../details/createPlayerBio.ts';
import { enterOneClickChallenge } from './enterOneClickChallenge.ts';
import { QVZDCChallengesView, type ChallengeSelection } from './QVZDCChallengesView.ts';
import { QVZDCChallengesViewModel } from './QVZDCChallengesViewModel.ts';

const { CHALLENGE_SELECTED } = QVZDCChallengesView.Event;
const { NEGATIVE } = UINotificationType;

/** The challenges of a set. On phones they open from here; on tablets the list only says which one is meant. */
export class QVZDCChallengesViewController extends KXViewController<QVZDCChallengesView> {
  private readonly intervalController = new ScreenClock(MS_PER_SECOND, () => this.handleViewUpdates());
  private sbset: QVZDCSetEntity | undefined;
  private requirementsModal: QVZDCRequirementsPopupViewController | undefined;
  /** When the period ends in which the set can be completed so and so often; in seconds, 0 until it is known. */
  private refreshEndTime = 0;

  constructor(private readonly zdcViewModel = new QVZDCChallengesViewModel()) {
    super();
  }

  initWithZDCSet(set: QVZDCSetEntity): void {
    // Only the first set counts; once the controller is initialized, later calls do nothing.
    if (this.initialized) return;
    this.sbset = set;
    // The view model needs the set before the first incomplete challenge can be looked up in it.
    this.zdcViewModel.setZdcSet(set);
    this.selectFirstIncomplete();
    this.init();
  }

  protected override _getViewInstanceFromData(): QVZDCChallengesView {
    return new QVZDCChallengesView();
  }

  protected override _getTelemetryId(): string {
    return 'ZDC - Challenges';
  }

  override getNavigationTitle(): string {
    return this.sbset?.name ?? BLANK_STR;
  }

  override viewWillAppear(): void {
    super.viewWillAppear();
    // Whoever comes back from a challenge finds it selected, as long as there is something left to do in it.
    if (this.zdcViewModel.getSelectedChallenge()?.isCompleted() !== false) this.selectFirstIncomplete();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationTitle(this.getNavigationTitle());
    this.getNavigationController()?.setNavigationVisibility(true, true);
    if (!this.sbset) return;
    this.renderSet(this.sbset);
    const view = this.getView();
    view.addTarget(this, this.onChallengeSelected, CHALLENGE_SELECTED);
    view.addTarget(this, this._eTableCellSelected, UIListEvent.ROW_SELECT);
    this.intervalController.start();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.getView().removeTarget(this, this._eTableCellSelected, UIListEvent.ROW_SELECT);
    this.intervalController.stop();
  }

  override async loadAnew(): Promise<void> {
    const set = this.sbset;
    if (!set) return;
    const { success } = await resultOf(services.ZDC.requestChallengesForSet(set));
    // The user may have left while the request was running, so the view is only touched if it is
    // still displayed. After a failed request the rows stay as they are.
    if (success && this.isViewDisplayed()) this.renderSet(set);
  }

  override dealloc(): void {
    this.intervalController.dealloc();
    this.zdcViewModel.dealloc();
    // The popup is shown through the click shield and not by this controller's view, so it is
    // closed here explicitly.
    this.requirementsModal?.closePopup();
    super.dealloc();
  }

  private selectFirstIncomplete(): void {
    this.zdcViewModel.setIndex(this.zdcViewModel.getFirstIncompleteChallengeIndex());
  }

  private renderSet(set: QVZDCSetEntity): void {
    const view = this.getView();
    const challenges = this.zdcViewModel.getChallenges();
    view.setZDCSet(set, challenges);
    view.setHeaderText(services.Localization.localize('zdc.sets.challenges.title'));
    // Rendering has just created new rows, so their state is applied each time. On phones
    // completed challenges can't be pressed; elsewhere they can, and the selected row is marked
    // instead.
    if (isPhone()) {
      challenges.forEach((challenge, index) => view.setCellInteractionState(index, !challenge.isCompleted()));
    } else {
      view.setSelectedChallengeRow(this.zdcViewModel.getIndex());
    }
  }

  private handleViewUpdates(): void {
    const set = this.sbset;
    if (!set) return;
    const now = Date.now() / MS_PER_SECOND;
    // On the first tick `refreshEndTime` is 0, so the end is only worked out and the count stays.
    // If now is 1000 and 60 seconds remain, the end is 1060. The first tick after 1060 finds the
    // period over, sets `timesCompleted` to 0 and works out the next end. The order matters: after
    // the assignment the first tick could no longer be told from a real end.
    if (set.repeatabilityMode === ZDCRepeatabilityMode.REFRESH && this.refreshEndTime < now) {
      if (this.refreshEndTime > 0) set.timesCompleted = 0;
      this.refreshEndTime = now + set.getRefreshTimeRemaining();
    }
    this.getView().onUpdate(set);
  }

  private onChallengeSelected(_view: object, _event: string, { challengeId }: ChallengeSelection): void {
    const set = this.sbset;
    const challenge = set?.getChallenge(challengeId);
    if (!set || !challenge) {
      tell(NEGATIVE, 'popup.body.genericError');
      return;
    }
    // Comes before the branches, because the row to mark is read back from the view model's index.
    // On phones it also lets `viewWillAppear` find this challenge selected when the user returns.
    this.zdcViewModel.setSelectedChallenge(challengeId);
    if (!isPhone()) this.getView().setSelectedChallengeRow(this.zdcViewModel.getIndex());
    else if (set.isOneClickZDC()) enterOneClickChallenge(this, set, challenge);
    else if (challenge.hasNotStarted()) this.showRequirementsModal(set, challengeId);
    else void this.loadChallenge(set, challengeId);
  }

  private showRequirementsModal(set: QVZDCSetEntity, challengeId: number): void {
    const popup = new QVZDCRequirementsPopupViewController(set, challengeId, false);
    this.requirementsModal = popup;
    popup.init();
    // Only confirming loads the challenge. Leaving the popup merely drops the reference, so that
    // `dealloc` doesn't close a popup that is already gone.
    popup.onConfirm.observe(this, () => void this.loadChallenge(set, challengeId));
    popup.onExit.observe(this, () => (this.requirementsModal = undefined));
    gPopupClickShield.setActivePopup(popup);
  }

  private async loadChallenge(set: QVZDCSetEntity, challengeId: number): Promise<void> {
    const challenge = set.getChallenge(challengeId);
    if (!challenge) return;
    const answer = await waitUnderShield(services.ZDC.loadChallenge(challenge));
    if (!answer.success) {
      tellFailure(answer, 'notification.zdcChallenges.failedToStart', challenge);
    } else if (challenge.squad) {
      this.getNavigationController()?.pushViewController(createChallengeScreen(set, challengeId), true);
    } else {
      tell(NEGATIVE, 'notification.zdcChallenges.failedToLoad');
    }
  }

  /** Where the list has no screens of its own to open, whoever has it beside them shows the player. */
  private _eTableCellSelected(_view: object, _event: string, { item }: RewardSelection): void {
    const stack = this.getNavigationController();
    // Without a navigation controller no bio is created, and where `createPlayerBio` gives nothing
    // for the item, nothing is pushed.
    const bio = stack && createPlayerBio(item);
    if (bio) stack.pushViewController(bio, true);
  }
}
