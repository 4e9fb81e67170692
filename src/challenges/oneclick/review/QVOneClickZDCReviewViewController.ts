/*
 * Drives the last step before players are handed in. It draws the work area's selection, lets the
 * user drop or inspect single players, and sends the rest off once a popup has been answered.
 * Control runs from confirmAndSubmit through submitWithin to submitSelection, whose answer leads
 * to the rewards, to a fresh look at the selection, or to a failure message. The view model is
 * shared with the work area, so changes made here outlive this screen, and each async path must
 * allow for the screen having gone meanwhile.
 */
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { getAppMain } from '../../../core/appMain.ts';
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import { UIDialogOptions, UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { confirmSubmissionTokens } from '../../../items/rewards/confirmTokens.ts';
import { services } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { ClickShieldType } from '../../../ui/layers/KXClickShieldView.ts';
import { gClickShield, gPopupClickShield } from '../../../ui/layers/shields.ts';
import type { OneClickZDCSubmitResult, QVZDCService } from '../../data/QVZDCService.ts';
import { isConflict } from '../../data/QVZedwickDAO.ts';
import { createPlayerBio } from '../../details/createPlayerBio.ts';
import type { QVOneClickZDCPlayerActionViewController } from '../player/QVOneClickZDCPlayerActionViewController.ts';
import { forgetPlayerActions, showPlayerActions } from '../player/showPlayerActions.ts';
import type { ItemTap } from '../workarea/QVOneClickZDCItemGridView.ts';
import type { QVOneClickZDCWorkAreaViewModel } from '../workarea/QVOneClickZDCWorkAreaViewModel.ts';
import { tellFailure } from '../../tellFailure.ts';
import { showChallengeRewards } from '../../showChallengeRewards.ts';
import { QVOneClickZDCReviewView } from './QVOneClickZDCReviewView.ts';
import { QVOneClickZDCSubmitConfirmPopupViewController } from './QVOneClickZDCSubmitConfirmPopupViewController.ts';

/** What the review leaves to the screen around it. */
export interface QVOneClickZDCReviewDelegate {
  /**
   * With a delegate set, the review leaves the player's screen to it and pushes nothing itself.
   */
  showPlayerBio(review: QVOneClickZDCReviewViewController, item: QVItemEntity): void;
  /**
   * Called after a deselection and after a catch-up, once the review has redrawn itself.
   */
  selectionChanged(review: QVOneClickZDCReviewViewController): void;
}

const { SOME_ITEMS_NOT_FREE } = BrixErrorCode;
const { POSITIVE } = UINotificationType;

/** Shows the selected players once more and hands them in. The selection belongs to the work area. */
export class QVOneClickZDCReviewViewController extends KXViewController<QVOneClickZDCReviewView> {
  /**
   * Undefined before initWithViewModel and again after dealloc, so methods test for it before they
   * use it.
   */
  private viewModel: QVOneClickZDCWorkAreaViewModel | undefined;
  private showButtonBar = true;
  private submitConfirmPopup: QVOneClickZDCSubmitConfirmPopupViewController | undefined;
  private playerActionMenu: QVOneClickZDCPlayerActionViewController | undefined;
  private reviewDelegate: QVOneClickZDCReviewDelegate | undefined;
  /**
   * Set only while a submission is under way. It keeps a second one from starting and tells
   * dealloc that the loading shield is still up.
   */
  private submitRequest: ReturnType<QVZDCService['submitOneClickChallenge']> | undefined;

  /**
   * Only the first call counts; a later view model is ignored. The field is filled before init(),
   * so that hooks run from there can already read it.
   */
  initWithViewModel(viewModel: QVOneClickZDCWorkAreaViewModel): void {
    if (this.initialized) return;
    this.viewModel = viewModel;
    this.init();
  }

  /** To be called before the screen is shown. */
  setButtonBarVisible(on: boolean): void {
    // Merely stored here and applied in viewDidAppear, so a change made while the screen is
    // showing waits for the next appearance.
    this.showButtonBar = on;
  }

  setReviewDelegate(delegate: QVOneClickZDCReviewDelegate): void {
    this.reviewDelegate = delegate;
  }

  override getNavigationTitle(): string {
    return this.viewModel?.getSet().name || BLANK_STR;
  }

  protected override _getTelemetryId(): string {
    return 'ZDC - One Click Review';
  }

  protected override _getViewInstanceFromData(): QVOneClickZDCReviewView {
    return new QVOneClickZDCReviewView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { BACK, CONFIRM, ITEM_CHEVRON_TAP } = QVOneClickZDCReviewView.Event;
    this.getView().addTarget(this, () => this.getNavigationController()?.popViewController(true), BACK);
    this.getView().addTarget(this, this.confirmAndSubmit, CONFIRM);
    this.getView().addTarget(this, this._eItemChevron, ITEM_CHEVRON_TAP);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().setButtonBarDisplay(this.showButtonBar);
    // Redrawn on each appearance, because the shared selection may have changed while another
    // screen was on top.
    this._refreshSelection();
  }

  override loadAnew(): void {
    if (this.viewModel) void this.catchUp(this.viewModel);
  }

  override dealloc(): void {
    // Without this, an answer to a popup that outlives the screen would still start a submission.
    this.submitConfirmPopup?.onExit.unobserve(this);
    forgetPlayerActions(this, this.playerActionMenu);
    // The request itself is not cancelled, only no longer listened to. Since its observer would
    // have hidden the shield, that has to happen here, or the shield would stay over the app.
    if (this.submitRequest) {
      this.submitRequest.unobserve(this);
      gClickShield.hideShield(ClickShieldType.LOADING);
    }
    this.reviewDelegate = undefined;
    // The view model is let go but not deallocated, as it belongs to the work area. Clearing the
    // field also tells a pending catchUp that the screen is gone.
    this.viewModel = undefined;
    super.dealloc();
  }

  /** Hands the players in when the user confirms it. */
  confirmAndSubmit(): void {
    const { viewModel } = this;
    // An open popup blocks a second one, and an empty selection has nothing to ask about.
    if (!viewModel || this.submitConfirmPopup || viewModel.getSelectedCount() === 0) return;
    const { submittedScore, scoreRequirement } = viewModel.getChallenge();
    const score = viewModel.getSelectedScore();
    // The third argument is the score after the submission: with 600 points submitted and 250
    // selected, the popup gets 850 to compare with the requirement.
    const popup = QVOneClickZDCSubmitConfirmPopupViewController.create(
      viewModel.getSelectedCount(),
      score,
      submittedScore + score,
      scoreRequirement,
    );
    popup.onExit.observe(this, (_, option) => {
      // Cleared on any answer, so that the user can cancel and ask again later.
      this.submitConfirmPopup = undefined;
      if (option === UIDialogOptions.OK) void this.submitWithin(viewModel);
    });
    this.submitConfirmPopup = popup;
    gPopupClickShield.setActivePopup(popup);
  }

  /** Asks first when a selection that completes the challenge brings more event tokens than the user can get now. */
  private async submitWithin(viewModel: QVOneClickZDCWorkAreaViewModel): Promise<void> {
    const challenge = viewModel.getChallenge();
    // With 800 points submitted and 1000 required, a selection worth 250 gives 1050 and the set's
    // awards for the challenge are checked; one worth 150 gives 950, and the list stays empty.
    const isEnough = challenge.submittedScore + viewModel.getSelectedScore() >= challenge.scoreRequirement;
    const awards = isEnough ? viewModel.getSet().getAwardsFor(challenge) : [];
    // The wait may outlast the screen. submitSelection reads the view model field anew, which
    // dealloc has cleared by then, so nothing is sent in that case.
    if (await confirmSubmissionTokens(awards)) this.submitSelection();
  }

  submitSelection(): void {
    const { viewModel } = this;
    if (!viewModel || this.submitRequest || viewModel.getSelectedCount() === 0) return;
    const ids = viewModel.getSelectedItemIds().map(Number);
    gClickShield.showShield(ClickShieldType.LOADING);
    this.submitRequest = services.ZDC.submitOneClickChallenge(viewModel.getChallenge(), viewModel.getSet(), ids);
    this.submitRequest.observe(this, (request, answer) => {
      const { success, data, error, isExplained } = answer;
      // The request is released before the answer is acted on, so a new submission can start and a
      // later dealloc does not hide the shield again.
      request.unobserve(this);
      this.submitRequest = undefined;
      gClickShield.hideShield(ClickShieldType.LOADING);
      // Success alone is not enough: the data may describe a conflict, which falls through to the
      // failure branches. An answer marked isExplained gets no further message.
      if (success && data && !isConflict(data)) this._onSubmissionComplete(viewModel, data);
      else if (error?.code === SOME_ITEMS_NOT_FREE) void this.onPlayersTaken(viewModel);
      else if (!isExplained) tellFailure(answer, 'notification.zdcChallenges.failedToSubmit', viewModel.getChallenge());
    });
  }

  /** Whoever plays a match right now stays selected. */
  private async onPlayersTaken(viewModel: QVOneClickZDCWorkAreaViewModel): Promise<void> {
    getAppMain().getNetworkErrorController().handleStatus(SOME_ITEMS_NOT_FREE);
    await this.catchUp(viewModel);
  }

  private async catchUp(viewModel: QVOneClickZDCWorkAreaViewModel): Promise<void> {
    await viewModel.catchUp();
    viewModel.resetCache();
    // The screen may have been deallocated during the wait. The view model is brought up to date
    // all the same, since the work area goes on using it, but the view and the delegate are left
    // alone.
    if (viewModel !== this.viewModel) return;
    this._refreshSelection();
    this.reviewDelegate?.selectionChanged(this);
  }

  protected _refreshSelection(): void {
    const { viewModel } = this;
    if (!viewModel) return;
    const view = this.getView();
    const { submittedScore, scoreRequirement } = viewModel.getChallenge();
    const count = viewModel.getSelectedCount();
    view.setProgressBar(submittedScore, viewModel.getSelectedScore(), scoreRequirement);
    view.setItems(viewModel.getSelectedEntries());
    view.setTitleCount(count);
    // Deselecting the last player disables the button, which matches the guards in
    // confirmAndSubmit and submitSelection.
    view.setConfirmEnabled(count > 0);
  }

  protected _onSubmissionComplete(viewModel: QVOneClickZDCWorkAreaViewModel, result: OneClickZDCSubmitResult): void {
    // Read before clearSelection, because the success message below still needs the score that was
    // handed in.
    const score = viewModel.getSelectedScore();
    const { challengeCompleted, setCompleted, grantedChallengeAwards, grantedSetAwards } = result;
    viewModel.clearSelection();
    viewModel.resetCache();
    if (challengeCompleted) {
      const set = viewModel.getSet();
      // Not awaited: the rewards are started and this screen leaves the stack at once, so they
      // must not depend on it.
      void showChallengeRewards(viewModel.getChallenge(), set, setCompleted, grantedChallengeAwards, grantedSetAwards);
      this.leaveChallenge(setCompleted && !set.hidden);
    } else {
      tell(POSITIVE, 'notification.zdcChallenges.oneClickSubmitSuccess', [score]);
      this.getNavigationController()?.popViewController(true);
    }
  }

  protected _eItemChevron(_view: object, _event: string, { item }: ItemTap): void {
    // While a menu is held, another tap opens none. onExit empties the field and so makes room for
    // the next.
    this.playerActionMenu ??= showPlayerActions(this, item, {
      onBio: () => this._onPlayerBioRequested(item),
      // The redraw is passed as a callback, which leaves its timing to the view model.
      onFavouriteToggled: () => this.viewModel?.applyFavouriteToggle(item, () => this._refreshSelection()),
      onDeselect: () => this._onDeselectRequested(item),
      onExit: () => (this.playerActionMenu = undefined),
    });
  }

  protected _onPlayerBioRequested(item: QVItemEntity): void {
    if (this.reviewDelegate) {
      this.reviewDelegate.showPlayerBio(this, item);
      return;
    }
    const bio = createPlayerBio(item);
    if (bio) this.getNavigationController()?.pushViewController(bio, true);
  }

  protected _onDeselectRequested(item: QVItemEntity): void {
    this.viewModel?.deselectItem(item);
    // The view model changes first, then this list is redrawn, and only then does the delegate
    // hear of it, so both read the new selection.
    this._refreshSelection();
    this.reviewDelegate?.selectionChanged(this);
  }

  /** Back to the set's challenges, or past them to the hub. A hidden set has no list of its own. */
  private leaveChallenge(isSetDone: boolean): void {
    const stack = this.getNavigationController();
    // A completed set that is not hidden passes 3 and so goes one screen further back than the
    // usual 2. If the stack has no such controller, the root is the fallback.
    const target = stack?.getPreviousController(isSetDone ? 3 : 2);
    if (target) stack?.popToViewController(target, true);
    else stack?.popToRootViewController(true);
  }
}
