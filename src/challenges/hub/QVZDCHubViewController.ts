/*
 * Loads the sets whenever the hub appears, fills the view with them and opens what the user taps.
 * An answer goes from the view model through `populate` to the view, unless there are compensation
 * rewards: then their popup comes first, and its outcome arrives as a notification. While the hub
 * is on screen, a clock refreshes the tiles every second. Observers added to the dispatcher in
 * `init` are taken off in `dealloc`.
 */
import { getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController, ModalStyle } from '../../ui/base/KXViewController.ts';
import type { FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { keepScrolling, restoreScrolling } from '../../ui/navigation/scrollPositions.ts';
import type { QVZDCCategoryDTO } from '../data/QVZDCCategoryDTO.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVOneClickZDCCompensationPopupViewController } from '../oneclick/compensation/QVOneClickZDCCompensationPopupViewController.ts';
import { enterOneClickChallenge } from '../set/enterOneClickChallenge.ts';
import { createChallengeScreen } from '../squad/createChallengeScreen.ts';
import { tellFailure } from '../tellFailure.ts';
import { createSetScreen } from './createSetScreen.ts';
import { QVZDCFiltersViewController } from './QVZDCFiltersViewController.ts';
import { QVZDCHubView, type SetSelection } from './QVZDCHubView.ts';
import { QVZDCRewardPreviewViewController } from './QVZDCRewardPreviewViewController.ts';
import { QVZDCSetsViewModel } from './QVZDCSetsViewModel.ts';

const { CATEGORY_SELECTED, TILE_SELECTED, PREVIEW_SELECTED } = QVZDCHubView.Event;
const { ZDC_COMPENSATION_CLAIMED, ZDC_COMPENSATION_CLAIM_FAILED } = AppNotification;

/** The first screen of the challenges: their sets, by categories. */
export class QVZDCHubViewController extends KXViewController<QVZDCHubView> {
  private readonly _intervalController = new ScreenClock(MS_PER_SECOND, () => this.handleViewUpdates());
  private _viewmodel = new QVZDCSetsViewModel();
  /** The sets are loaded anew again and again, and the user stays where they were. */
  private _previouslySelectedCategoryId = 0;
  /**
   * Set while the popup is open, which keeps a refresh from putting up a second one.
   */
  private _compensationPopup: QVOneClickZDCCompensationPopupViewController | undefined;

  /**
   * For a caller that already has the sets. They go into the view model before `init`, and are
   * ignored if the hub is initialised already. With categories at hand, a first load that fails
   * doesn't close the hub.
   */
  initWithZDCSetCategories(sets: readonly QVZDCSetEntity[], categories: readonly QVZDCCategoryDTO[]): void {
    if (this.initialized) return;
    this._viewmodel.resetCollections(sets, categories);
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    view.addTarget(this, this._eCategorySelected, CATEGORY_SELECTED);
    view.addTarget(this, this._eTileSelected, TILE_SELECTED);
    view.addTarget(this, this._eCheckMoreInfo, PREVIEW_SELECTED);
    view.getFloatingFilterButton().addTarget(this, this.eFilterSelected, EventType.TAP);
    getDefaultDispatcher().addObserver(ZDC_COMPENSATION_CLAIMED, this, this._onCompensationClaimed);
    getDefaultDispatcher().addObserver(ZDC_COMPENSATION_CLAIM_FAILED, this, this._onCompensationClaimFailed);
  }

  protected override _getViewInstanceFromData(): QVZDCHubView {
    return new QVZDCHubView();
  }

  protected override _getTelemetryId(): string {
    return 'Hub - ZDC';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.zdcHub');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    this.getView().setInteractionState(true); // a set may have been on its way to open when the user left
    this.refreshView();
    this._intervalController.start();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // Nobody is there to see an answer now, and `viewDidAppear` asks again.
    this._viewmodel.cancelRequests();
    this._intervalController.stop();
  }

  override loadAnew(): void {
    this.refreshView();
  }

  /** Whatever it presented is needed no more. */
  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    // Released after one showing, so the sheet and the preview are made anew each time they are
    // opened.
    controller.dealloc();
  }

  refreshView(): void {
    void this._requestZDCData();
  }

  override dealloc(): void {
    this._viewmodel.dealloc();
    this._intervalController.dealloc();
    this._compensationPopup?.closePopup();
    getDefaultDispatcher().removeObserver(ZDC_COMPENSATION_CLAIMED, this);
    getDefaultDispatcher().removeObserver(ZDC_COMPENSATION_CLAIM_FAILED, this);
    super.dealloc();
  }

  private async _requestZDCData(): Promise<void> {
    const answer = await resultOf(this._viewmodel.requestSets());
    if (!answer.success) {
      // Asked first: a failure that is dealt with there gets no second message, and the hub stays
      // where it is.
      if (handleCritical(answer)) return;
      tellFailure(answer, 'notification.zdcSets.failedToLoad');
      // Closes only a hub that has nothing to show. If a reload fails while there are categories,
      // the tiles from before stay.
      if (this._viewmodel.getCategories().length === 0) this.getNavigationController()?.popViewController(true);
    } else if (!this._presentCompensationPopup()) {
      this.populate();
    }
  }

  /** Whoever looks at the sets stays where they are. */
  private populate(): void {
    // The order of steps matters. The scroll position is kept before the tiles are replaced and
    // restored after, and the category is set before anything is read for it.
    const [view, sets] = [this.getView(), this._viewmodel];
    keepScrolling(view);
    sets.setCategoryById(this._previouslySelectedCategoryId);
    view.populateNavigation(sets.getCategories(), sets.getCurrentCategory());
    view.populateTiles(sets.getSetsByCurrentCategory(), sets.getCurrentCategory());
    restoreScrolling(view);
  }

  private handleViewUpdates(): void {
    // Comes before the view's update, so that the tiles draw from a state that is already current.
    this._viewmodel.updateSetRepeatability();
    this.getView().onUpdate();
  }

  private _eCategorySelected(_view: object, _event: string, { index }: FilterBarSelection): void {
    const sets = this._viewmodel;
    // Has to be the same filter as in `populateNavigation`, which numbered the tabs. With A, B and
    // C, of which B isn't displayable, tab 1 is C, while the unfiltered list would give B.
    const category = sets.getCategories().filter(({ displayable }) => displayable)[index];
    // A tap on the open tab changes nothing, so the list keeps its place.
    if (!category || category === sets.getCurrentCategory()) return;
    this._previouslySelectedCategoryId = category.id;
    sets.setCategoryById(category.id);
    // Another category begins at its top, unlike a reload, which keeps the position.
    this.getView().startFromTop();
    this.getView().populateTiles(sets.getSetsByCurrentCategory(), category);
  }

  private async _eTileSelected(_view: object, _event: string, { set }: SetSelection): Promise<void> {
    // Off while the set is loading, so that a tap on another tile can't open a second screen on
    // top of the first.
    this.getView().setInteractionState(false);
    const answer = await resultOf(this._viewmodel.requestChallengesForSet(set));
    // There may be no `data` after a failure, hence the empty list. A set without challenges takes
    // the same branch as a failed load.
    const [first] = answer.data?.challenges ?? [];
    if (!answer.success || !first) {
      if (handleCritical(answer)) return;
      tellFailure(answer, 'notification.zdcChallenges.failedToLoad');
    } else if (!set.hidden) {
      // A set that isn't hidden gets a screen with its challenges; the branches below skip that
      // screen and go straight to the first challenge.
      this.getNavigationController()?.pushViewController(createSetScreen(set), true);
    } else if (set.isOneClickZDC()) {
      // Interaction is turned on by the callback here, so the method returns before its last line
      // would do it too early.
      enterOneClickChallenge(this, set, first, () => this.getView().setInteractionState(true));
      return;
    } else {
      await this.openChallenge(set, first);
    }
    this.getView().setInteractionState(true);
  }

  private async openChallenge(set: QVZDCSetEntity, challenge: QVZDCChallengeEntity): Promise<void> {
    const answer = await resultOf(this._viewmodel.loadChallenge(challenge));
    // The squad is read from the challenge after the load, not from the answer. An answer that
    // succeeds but leaves no squad still counts as a failure.
    if (answer.success && challenge.squad) {
      this.getNavigationController()?.pushViewController(createChallengeScreen(set, challenge.id));
    } else {
      tellFailure(answer, 'notification.zdcChallenges.failedToLoad');
    }
  }

  private _eCheckMoreInfo(_view: object, _event: string, preview: { readonly previewImageId: string }): void {
    if (!preview.previewImageId) return;
    const screen = new QVZDCRewardPreviewViewController();
    screen.initWithImage(preview.previewImageId);
    screen.modalDisroroDezov = ModalStyle.FORM;
    this.presentViewController(screen, true);
  }

  private eFilterSelected(): void {
    const sheet = new QVZDCFiltersViewController(this._viewmodel.sortBy);
    sheet.modalDisroroDezov = ModalStyle.SHEET;
    sheet.modalSheetTitle = services.Localization.localize('zdc.filters.title');
    sheet.init();
    sheet.onExit.observe(this, (_, order) => {
      // The sheet goes whatever the outcome. An undefined `order` means that none was chosen, and
      // then neither the position nor the sets are touched.
      this.dismissViewController(true);
      if (order === undefined) return;
      this._viewmodel.sortBy = order;
      // Has to come before the refresh: `populate` keeps the scroll position it finds, which is
      // now 0.
      this.getView().startFromTop();
      this.refreshView();
    });
    this.presentViewController(sheet, true);
  }

  /** Answers whether there is something to claim, which comes before everything else. */
  private _presentCompensationPopup(): boolean {
    const rewards = services.ZDC.getCompensationRewards();
    if (rewards.length === 0) return false;
    // Still answers true, so that a refresh behind the open popup doesn't fill the grid.
    if (this._compensationPopup) return true;
    const popup = new QVOneClickZDCCompensationPopupViewController();
    popup.initWithRewards(rewards);
    // Forgotten on exit, so that a later refresh can show a popup again if there are still
    // rewards.
    popup.onExit.observe(this, () => (this._compensationPopup = undefined));
    if (!isPhone()) popup.modalDisplayDimensions = { width: 'fit-content', maxWidth: 'min(56em, 90%)' };
    this._compensationPopup = popup;
    gPopupClickShield.setActivePopup(popup);
    return true;
  }

  /** Tablets can have two hubs. The one that isn't to be seen has no part in this, and loads when it is shown. */
  private _onCompensationClaimed(): void {
    if (this.isViewDisplayed()) this.refreshView();
  }

  private _onCompensationClaimFailed(): void {
    if (!this.isViewDisplayed()) return;
    tell(UINotificationType.NEGATIVE, 'popup.oneclickZDC.compensation.claim_failed');
    const isLeft = this.getNavigationController()?.popViewController(true);
    // The popup kept `populate` from running after the load, so the grid would stay empty. The
    // view model has the sets, and no new request is needed.
    if (!isLeft) this.populate(); // on tablets the hub is the first screen of its tab
  }
}
