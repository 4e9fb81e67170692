/*
 * Connects the work area's view with its view model: events of the view change the model, and the
 * model's answers are drawn again. Loading methods of the model take a callback, and which one is
 * passed decides what happens to the scroll position. Whatever changes the selection has to end in
 * `refreshSelectionControls`, which brings buttons, counts, progress and delegate up to date. The
 * controller also opens the requirements, filters, player menu and review, and holds the back
 * button while it is on screen. The review gets the same view model, so a selection changed there
 * is found here on return.
 */
import { SearchSortOrder, SearchUntradeables } from '../../../backend/wire/search.ts';
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import { UIDialogOptions, UINotificationType, UIPaginationEvent } from '../../../core/constants/interfaceEnums.ts';
import { UserSettingsKey } from '../../../core/constants/UserSettingsKey.ts';
import { TelemetryManager } from '../../../core/telemetry/TelemetryManager.ts';
import { tell } from '../../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { KXViewController, ModalStyle } from '../../../ui/base/KXViewController.ts';
import type { NavigationStack } from '../../../ui/base/NavigationStack.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { keepScrolling, restoreScrolling } from '../../../ui/navigation/scrollPositions.ts';
import { QVActionConfirmationPopupViewController } from '../../../ui/popups/QVActionConfirmationPopupViewController.ts';
import type { QVZDCSetEntity } from '../../data/QVZDCSetEntity.ts';
import { createPlayerBio } from '../../details/createPlayerBio.ts';
import type { QVOneClickZDCPlayerActionViewController } from '../player/QVOneClickZDCPlayerActionViewController.ts';
import { forgetPlayerActions, showPlayerActions } from '../player/showPlayerActions.ts';
import { QVOneClickZDCRequirementsPopupViewController } from '../requirements/QVOneClickZDCRequirementsPopupViewController.ts';
import { QVOneClickZDCRequirementsViewModel } from '../requirements/QVOneClickZDCRequirementsViewModel.ts';
import { QVOneClickZDCReviewViewController } from '../review/QVOneClickZDCReviewViewController.ts';
import { QVOneClickZDCSquadConflictPopupViewController } from '../review/QVOneClickZDCSquadConflictPopupViewController.ts';
import { QVOneClickZDCFiltersView, type OneClickFilters } from './QVOneClickZDCFiltersView.ts';
import { QVOneClickZDCFiltersViewController } from './QVOneClickZDCFiltersViewController.ts';
import type { ItemDrag, ItemTap } from './QVOneClickZDCItemGridView.ts';
import { QVOneClickZDCWorkAreaView, type TabSelection } from './QVOneClickZDCWorkAreaView.ts';
import { OneClickZDCWorkAreaTab, QVOneClickZDCWorkAreaViewModel } from './QVOneClickZDCWorkAreaViewModel.ts';

/** What the work area leaves to the screen around it. */
export interface QVOneClickZDCWorkAreaDelegate {
  /**
   * Comes with each refresh of the selection controls, so the same value may be reported several
   * times in a row.
   */
  selectionChanged(workArea: QVOneClickZDCWorkAreaViewController, hasSelection: boolean): void;
  showPlayerBio(workArea: QVOneClickZDCWorkAreaViewController, item: QVItemEntity): void;
}

const { DONT_SHOW_LEAVE_WORK_AREA_POPUP } = UserSettingsKey;
const { CLUB, STORAGE, FAVOURITE } = OneClickZDCWorkAreaTab;

/** Lets the user choose players for a challenge that asks for no squad, and leads on to their review. */
export class QVOneClickZDCWorkAreaViewController extends KXViewController<QVOneClickZDCWorkAreaView> {
  /** There is none when the set doesn't hold the challenge; the screen stays empty then. */
  private viewModel: QVOneClickZDCWorkAreaViewModel | undefined;
  /**
   * Its mere presence changes behaviour: with a delegate the requirements popup doesn't open, and
   * player bios are left to the delegate.
   */
  private workAreaDelegate: QVOneClickZDCWorkAreaDelegate | undefined;
  /**
   * This field and the four after it hold what is open at the moment. `undefined` means closed,
   * and the methods that open them check for it, so a second tap doesn't open a second one. Each
   * has to be cleared on exit, or it could not be opened again.
   */
  private requirementsModal: QVOneClickZDCRequirementsPopupViewController | undefined;
  private filtersModal: QVOneClickZDCFiltersViewController | undefined;
  private leaveWarningPopup: QVActionConfirmationPopupViewController | undefined;
  private squadConflictPopup: QVOneClickZDCSquadConflictPopupViewController | undefined;
  private playerActionMenu: QVOneClickZDCPlayerActionViewController | undefined;
  /**
   * The stack whose back handler was set. It is remembered so that the handler is cleared on that
   * same stack, whatever `getNavigationController` returns by then.
   */
  private gateNavController: NavigationStack | undefined;
  /** Whether the user has heard during this drag that nobody else can be chosen. */
  private dragLimitWarned = false;

  initWithZDCSet(set: QVZDCSetEntity, challengeId: number): void {
    // A second call is ignored, even with another challenge; a new challenge needs a new
    // controller.
    if (this.initialized) return;
    const challenge = set.getChallenge(challengeId);
    // Made before `init`, so that the model is there when the view starts to ask for it. When the
    // challenge isn't found, `init` runs all the same, which is why the other methods check for
    // the model.
    if (challenge) this.viewModel = new QVOneClickZDCWorkAreaViewModel(set, challenge, services.Club);
    this.init();
  }

  getViewModel(): QVOneClickZDCWorkAreaViewModel | undefined {
    return this.viewModel;
  }

  setWorkAreaDelegate(delegate: QVOneClickZDCWorkAreaDelegate): void {
    this.workAreaDelegate = delegate;
  }

  override getNavigationTitle(): string {
    return this.viewModel?.getSet().name || BLANK_STR;
  }

  protected override _getTelemetryId(): string {
    return 'ZDC - One Click Work Area';
  }

  protected override _getViewInstanceFromData(): QVOneClickZDCWorkAreaView {
    return new QVOneClickZDCWorkAreaView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { Event } = QVOneClickZDCWorkAreaView;
    const view = this.getView();
    view.addTarget(this, this._eTabSelected, Event.TAB_SELECTED);
    view.addTarget(this, this._eRequirementsTapped, Event.REQUIREMENTS_TAP);
    view.addTarget(this, this._eItemSelected, Event.ITEM_SELECTED);
    view.addTarget(this, this._eItemDragSelected, Event.ITEM_DRAG_SELECTED);
    view.addTarget(this, this._eChevronTapped, Event.CHEVRON_TAP);
    view.addTarget(this, this._eFilterTapped, Event.FILTER_TAP);
    view.addTarget(this, this._eDeselectTapped, Event.DESELECT_TAP);
    view.addTarget(this, this._eAutoSelect, Event.AUTO_SELECT);
    view.addTarget(this, this.openReview, Event.REVIEW_TAP);
    // A retry keeps `refreshCurrentPage`, while the paging below uses `showOtherPlayers`, as
    // another page is to be read from its top.
    view.addTarget(this, () => this.viewModel?.loadInitialPage(this.refreshCurrentPage), Event.RETRY_TAP);
    view.addTarget(this, () => this.viewModel?.previousPage(this.showOtherPlayers), UIPaginationEvent.PREVIOUS);
    view.addTarget(this, () => this.viewModel?.nextPage(this.showOtherPlayers), UIPaginationEvent.NEXT);
  }

  /** Also comes when the user is back from the review, which may have changed everything. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationTitle(this.getNavigationTitle());
    this.getView().setRequirementsSummary(services.Localization.localize('zdc.requirements.challenge.condensed'));
    this.showPlayers();
    // The stack is stored first and the handler set on the stored one, so `openGate` can undo
    // exactly this. Until the view disappears, going back runs through `goBack`.
    this.gateNavController = this.getNavigationController();
    this.gateNavController?.setBackHandler(() => this.goBack());
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // The next screen, such as the review, would otherwise inherit a back handler that asks about
    // leaving this one. `viewDidAppear` sets it anew on return.
    this.openGate();
  }

  /** Without an answer the list stays as it was. */
  override async loadAnew(): Promise<void> {
    // Kept in a local because `dealloc` may clear the field during the wait. The comparison
    // afterwards then fails, and a released model isn't told to reload.
    const { viewModel } = this;
    await viewModel?.catchUp();
    if (viewModel === this.viewModel) viewModel?.reload(this.renewPage);
  }

  override didDismiss(controller: KXViewController): void {
    // The filter sheet is released here, after its dismissal, and not where the dismissal is asked
    // for. Clearing the field also lets the filters be opened again.
    if (controller === this.filtersModal) {
      this.filtersModal.dealloc();
      this.filtersModal = undefined;
    }
    super.didDismiss(controller);
  }

  override dealloc(): void {
    // Observers go first, so that a popup still open can't call back into a controller that is
    // being taken down. The model is released after them, and `super.dealloc` comes last.
    this.requirementsModal?.onConfirm.unobserve(this);
    for (const popup of [this.requirementsModal, this.leaveWarningPopup, this.squadConflictPopup]) {
      popup?.onExit.unobserve(this);
    }
    forgetPlayerActions(this, this.playerActionMenu);
    this.filtersModal?.dealloc();
    this.filtersModal = undefined;
    this.workAreaDelegate = undefined;
    // Needed as well as in `viewWillDisappear`, in case the controller is released without that
    // call. A second run finds the field empty and does nothing.
    this.openGate();
    this.viewModel?.dealloc();
    this.viewModel = undefined;
    super.dealloc();
  }

  /**
   * Chooses between two ways to start. With nothing selected, the active tab is loaded from its
   * first page; with a selection, the model returns to the page of the player chosen last.
   */
  private showPlayers(): void {
    const { viewModel } = this;
    if (!viewModel) return;
    const view = this.getView();
    view.setFiltered(viewModel.isFiltered());
    this.refreshSelectionControls();
    if (viewModel.getSelectedCount() === 0) {
      view.setActiveTab(viewModel.getActiveTab());
      viewModel.loadInitialPage(this.refreshCurrentPage);
      return;
    }
    viewModel.restoreToLastSelectedPage((id) => {
      // The tab is set inside the callback because restoring can change it: if the last player
      // came from storage while the club was open, the storage tab has to be lit.
      view.setActiveTab(viewModel.getActiveTab());
      this.refreshCurrentPage();
      // Compared with `undefined` rather than tested for truth, so that an id of 0 would count as
      // an id too.
      if (id !== undefined) view.scrollItemIntoView(id);
    });
  }

  /**
   * An arrow function in a field, so that `this` holds when the model calls it later. The model is
   * checked again since the answer may come after `dealloc`.
   */
  private readonly refreshCurrentPage = (): void => {
    const { viewModel } = this;
    if (!viewModel) return;
    const view = this.getView();
    const entries = viewModel.getCurrentPageEntries();
    view.setItems(entries, viewModel.hasFailed());
    // Auto-select needs at least one player on the page and isn't offered for favourites.
    // `_eAutoSelect` checks the tab once more.
    view.setAutoSelectEnabled(entries.length > 0 && viewModel.getActiveTab() !== FAVOURITE);
    view.setPaginationState(viewModel.hasPreviousPage(), viewModel.hasNextPage());
    this.refreshSelectionControls();
  };

  /** For the same page with other players: the user stays where he or she is. */
  private readonly renewPage = (): void => {
    // The position has to be stored before `setItems` replaces the list, and restored after it.
    keepScrolling(this.getView());
    this.refreshCurrentPage();
    restoreScrolling(this.getView());
  };

  /**
   * For a change of page, tab or filter: the old scroll position means nothing among other
   * players, so the list starts at its top.
   */
  private readonly showOtherPlayers = (): void => {
    this.refreshCurrentPage();
    this.getView().scrollToTop();
  };

  /**
   * Reads the whole state from the model instead of adjusting what is shown, so it can be called
   * at any time and more often than needed.
   */
  private refreshSelectionControls(): void {
    const { viewModel } = this;
    if (!viewModel) return;
    const view = this.getView();
    const hasSelection = viewModel.getSelectedCount() > 0;
    const { submittedScore, scoreRequirement } = viewModel.getChallenge();
    view.setReviewButtonDisplay(hasSelection);
    view.setDeselectEnabled(hasSelection);
    for (const tab of [CLUB, STORAGE, FAVOURITE]) view.setTabCount(tab, viewModel.getSelectedCountForTab(tab));
    // Submitted and selected points stay separate: with 200 handed in, 30 chosen and 1000
    // required, the header gets 200, 30 and 1000, not 230.
    view.setProgressBar(submittedScore, viewModel.getSelectedScore(), scoreRequirement);
    this.workAreaDelegate?.selectionChanged(this, hasSelection);
  }

  private _eTabSelected(_view: object, _event: string, { tab }: TabSelection): void {
    this.viewModel?.setActiveTab(tab, this.showOtherPlayers);
  }

  private _eItemSelected(_view: object, _event: string, { item }: ItemTap): void {
    const { viewModel } = this;
    // A selected player passes even when no longer selectable, so that he or she can be given
    // back. Others must be selectable.
    if (!viewModel || (!viewModel.isItemSelected(item) && !viewModel.isItemSelectable(item))) return;
    const wasSelected = viewModel.isItemSelected(item);
    const isSelected = viewModel.toggleSelection(item);
    // Asked after the toggle, so this player is already counted. A tap that gives a player back
    // doesn't bring the message.
    if (!wasSelected && viewModel.isSelectionLimitReached()) this.tellLimit();
    // The model refused the player, for example at the limit, so there is nothing to redraw.
    if (wasSelected === isSelected) return;
    this.getView().setItemSelected(item, isSelected);
    this.refreshSelectionControls();
  }

  /**
   * A drag only adds: players already chosen stay chosen when the finger passes them again, unlike
   * with a tap.
   */
  private _eItemDragSelected(_view: object, _event: string, { item, isGestureStart }: ItemDrag): void {
    const { viewModel } = this;
    // Comes before the check below, so that a drag that begins on a player who can't be chosen
    // also starts with a fresh warning.
    if (isGestureStart) this.dragLimitWarned = false;
    if (!viewModel?.isItemSelectable(item)) return;
    // The model's answer is drawn, not the wish: when `selectItem` returns `false` at the limit,
    // the player is shown as unselected.
    this.getView().setItemSelected(item, viewModel.selectItem(item));
    if (!this.dragLimitWarned && viewModel.isSelectionLimitReached()) {
      this.tellLimit();
      this.dragLimitWarned = true;
    }
    this.refreshSelectionControls();
  }

  private tellLimit(): void {
    const count = this.viewModel?.getSelectionLimit() ?? 0;
    const limit = services.Localization.localizeNumber(count);
    // The number goes along twice, formatted for the text and raw as `count`.
    tell(UINotificationType.WARNING, 'zdc.oneclick.workarea.selectionlimit', [limit], { count });
  }

  private _eAutoSelect(): void {
    const { viewModel } = this;
    if (!viewModel || viewModel.getActiveTab() === FAVOURITE) return;
    const { newlySelected, limitReached } = viewModel.autoSelectCurrentPage();
    // Just the newly selected players are marked; those chosen before on this page keep their
    // marks.
    for (const item of newlySelected) this.getView().setItemSelected(item, true);
    this.refreshSelectionControls();
    if (limitReached) this.tellLimit();
  }

  private _eDeselectTapped(): void {
    // Players of the other tabs stay chosen. With two from the club and one from storage, a tap on
    // the club tab leaves one, so the controls are refreshed rather than switched off.
    this.viewModel?.deselectCurrentTab();
    this.getView().clearSelection();
    this.refreshSelectionControls();
  }

  /** Beside the work area of tablets the requirements are there already. */
  private _eRequirementsTapped(): void {
    const { viewModel } = this;
    if (!viewModel || this.requirementsModal || this.workAreaDelegate) return;
    const requirements = new QVOneClickZDCRequirementsViewModel(viewModel.getSet(), viewModel.getChallenge());
    const popup = new QVOneClickZDCRequirementsPopupViewController();
    popup.initWithViewModel(requirements, viewModel.getSelectedCount() > 0);
    popup.onConfirm.observe(this, () => {
      // The popup is closed before `openReview`, which may put a warning of its own on the screen.
      popup.closePopup();
      this.openReview();
    });
    popup.onExit.observe(this, () => (this.requirementsModal = undefined));
    this.requirementsModal = popup;
    gPopupClickShield.setActivePopup(popup);
  }

  /**
   * Both ways to the review, the floating button and the requirements popup, come through here, so
   * neither gets past the warning about chosen players who are in a squad.
   */
  private openReview(): void {
    const count = this.viewModel?.getSelectedInSquadCount() ?? 0;
    if (!QVOneClickZDCSquadConflictPopupViewController.shouldWarn(count)) {
      this.pushReview();
      return;
    }
    this.squadConflictPopup ??= QVOneClickZDCSquadConflictPopupViewController.present(
      this,
      count,
      () => this.pushReview(),
      () => (this.squadConflictPopup = undefined),
    );
  }

  private pushReview(): void {
    const stack = this.getNavigationController();
    if (!this.viewModel || !stack) return;
    const review = new QVOneClickZDCReviewViewController();
    // Hands over the model itself, not a copy. That is why `viewDidAppear` reads everything afresh
    // when the user returns.
    review.initWithViewModel(this.viewModel);
    stack.pushViewController(review, true);
  }

  private _eChevronTapped(_view: object, _event: string, { item }: ItemTap): void {
    // While the menu is open, a tap on another chevron is ignored; the callbacks below belong to
    // the player it was opened for.
    this.playerActionMenu ??= showPlayerActions(this, item, {
      onBio: () => this.showPlayerBio(item),
      // A favourite may move to another tab, so the page is loaded again, but the user keeps his
      // or her place in it.
      onFavouriteToggled: () => this.viewModel?.applyFavouriteToggle(item, this.renewPage),
      onExit: () => (this.playerActionMenu = undefined),
    });
  }

  private showPlayerBio(item: QVItemEntity): void {
    if (this.workAreaDelegate) {
      this.workAreaDelegate.showPlayerBio(this, item);
      return;
    }
    const bio = createPlayerBio(item);
    // `createPlayerBio` may return nothing, and then the user simply stays here.
    if (bio) this.getNavigationController()?.pushViewController(bio, true);
  }

  private _eFilterTapped(): void {
    const { viewModel } = this;
    if (!viewModel || this.filtersModal) return;
    // The sheet starts from the filters in force, not from the defaults.
    const sheet = new QVOneClickZDCFiltersViewController(viewModel.getSortDirection(), viewModel.getTradeStatus());
    sheet.modalDisroroDezov = ModalStyle.SHEET;
    sheet.modalSheetTitle = services.Localization.localize('zdc.oneclick.filters.title');
    sheet.init();
    const view = sheet.getView();
    view.addTarget(this, this._eFiltersSubmitted, QVOneClickZDCFiltersView.Event.SUBMIT);
    view.addTarget(
      this,
      () => {
        // Reset changes what the sheet shows and nothing more; the model hears of it when the user
        // submits.
        view.setSortDirection(SearchSortOrder.ASCENDING);
        view.setTradeStatus(SearchUntradeables.DEFAULT);
      },
      QVOneClickZDCFiltersView.Event.RESET,
    );
    sheet.onExit.observe(this, () => this.dismissViewController(true));
    // Set before the sheet is presented, so that `didDismiss` can recognise it.
    this.filtersModal = sheet;
    this.presentViewController(sheet, true);
  }

  private _eFiltersSubmitted(_view: object, _event: string, { sortDirection, tradeStatus }: OneClickFilters): void {
    const { Sections, Categories } = TelemetryManager;
    const { viewModel } = this;
    this.dismissViewController(true);
    // `setFilters` returns `false` when both values are as before, and then the list isn't loaded
    // again. The sheet closes and the event is tracked in either case.
    if (viewModel?.setFilters(sortDirection, tradeStatus)) {
      this.getView().setFiltered(viewModel.isFiltered());
      viewModel.loadInitialPage(this.showOtherPlayers);
    }
    TelemetryManager.trackEvent(Sections.ZDC, Categories.FILTER, 'One Click ZDC filters - Filters applied');
  }

  private goBack(): void {
    // The setting is compared with the text `'true'`, so a missing one leaves the warning on.
    const isWarningOff = services.UserSettings.getUserItem(DONT_SHOW_LEAVE_WORK_AREA_POPUP) === 'true';
    // With no model or a count of 0 there is nothing to lose, and the user leaves without being
    // asked.
    if (isWarningOff || !this.viewModel?.getSelectedCount()) this.leave();
    else this.leaveWarningPopup ??= this.warnBeforeLeaving();
  }

  private warnBeforeLeaving(): QVActionConfirmationPopupViewController {
    const { Localization, UserSettings } = services;
    const popup = new QVActionConfirmationPopupViewController();
    popup.modalDisroroDezov = ModalStyle.FORM;
    popup.modalDisplayDimensions = { width: '400px' };
    popup.init();
    popup.setTitleText(Localization.localize('popup.oneclickZDC.leaveWarning.title'));
    popup.setBodyText(Localization.localize('popup.oneclickZDC.leaveWarning.body'));
    popup.setConfirmButtonText(Localization.localize('popup.oneclickZDC.leaveWarning.leaveAnyway'));
    popup.setCancelButtonText(Localization.localize('popup.goBack'));
    popup.toggleConfirmAlwaysDisplay(true);
    popup.onExit.observe(this, (_, option) => {
      // Cleared whatever the answer, so that the next attempt to go back can ask again.
      this.leaveWarningPopup = undefined;
      if (option !== UIDialogOptions.OK) return;
      // Stored after the check for OK: a user who ticks the box but then cancels will be asked
      // again.
      if (!popup.getShowConfirmationPopup()) UserSettings.setUserItem(DONT_SHOW_LEAVE_WORK_AREA_POPUP, true);
      this.leave();
    });
    gPopupClickShield.setActivePopup(popup);
    return popup;
  }

  private leave(): void {
    this.getNavigationController()?.popViewController(true);
  }

  /**
   * Clears the back handler and forgets the stack, which makes further calls harmless.
   */
  private openGate(): void {
    this.gateNavController?.clearBackHandler();
    this.gateNavController = undefined;
  }
}
