/*
 * Runs the screen of the evolution selected in a shared view model: it draws the slot and turns
 * taps into questions, requests and navigation. A tap reaches onAction, which looks up a flow and
 * runs it through work, so that a second tap starts nothing while the first waits for an answer.
 * Depending on the answer a flow draws again, leaves the screen or tells why it was refused. Where
 * the known state may be out of date, the academy service is marked dirty before lists are read or
 * the screen is left. A clock refreshes times and buttons from appearing until disappearing.
 */
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { findCritical, tell, type Outcome } from '../../ui/popups/messages.ts';
import { QVItemActionController } from '../../itemdetails/actions/QVItemActionController.ts';
import { RevenueAnalytics } from '../../itemdetails/actions/RevenueAnalytics.ts';
import { controllers, services } from '../../registries.ts';
import { KXViewController, ModalStyle } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVAcademyViewModel } from '../data/QVAcademyViewModel.ts';
import { QVAcademySlotSearchCriteriaDTO } from '../data/QVAcademySlotSearchCriteriaDTO.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';
import type { SlotEntry, SlotList } from '../data/requests/academyAnswers.ts';
import { askOnce } from '../../ui/popups/askOnce.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';
import { explain, hasNoRoom, isClosed, showNotice } from '../parts/refusals.ts';
import { QVAcademySlotRewardsViewController } from './choices/QVAcademySlotRewardsViewController.ts';
import { confirmEntry } from './confirmEntry.ts';
import { QVAcademyPlayerChooseSheetView } from './QVAcademyPlayerChooseSheetView.ts';
import { QVAcademyPlayerChooseSheetViewController } from './QVAcademyPlayerChooseSheetViewController.ts';
import { QVAcademySlotItemDetailsView } from './QVAcademySlotItemDetailsView.ts';
import { QVCancelTimedEvolutionPopupViewController } from './QVCancelTimedEvolutionPopupViewController.ts';
import { QVAcademyClubSearchViewController } from './search/QVAcademyClubSearchViewController.ts';
import { SlotAction } from './slotActions.ts';

type Flow = (slot: QVAcademySlotEntity) => Promise<void> | void;

const { ACADEMY_ITEM_CHANGED, ACADEMY_ITEM_SELECTED, ACADEMY_ITEM_SLOTTED } = AppNotification;
const { COINS, POINTS } = GameCurrency;
const { NEGATIVE, NEUTRAL, POSITIVE } = UINotificationType;

/** One evolution, which another screen has selected. Here the user tries players out and enters one, waits, resumes and cancels. */
export class QVAcademySlotItemDetailsViewController extends KXViewController<QVAcademySlotItemDetailsView> {
  /**
   * Ticks once a second, started in viewDidAppear and stopped in viewWillDisappear.
   */
  private readonly intervalController = new ScreenClock(MS_PER_SECOND, () => this.timedUpdate());
  private readonly itemActionController = new QVItemActionController();
  /**
   * Shared by the button flows and by the leaving in loadAnew, so that the screen is not closed in
   * the middle of a flow.
   */
  private readonly work = new OneAtATime();

  /** What the buttons do. */
  private readonly flows: Readonly<Partial<Record<SlotAction, Flow>>> = {
    [SlotAction.BUY_COINS]: (slot) => this.unlockSlot(slot, COINS),
    [SlotAction.BUY_POINTS]: (slot) => this.unlockSlot(slot, POINTS),
    [SlotAction.CANCEL_EVOLUTION]: (slot) => this.onCancelEvolution(slot),
    [SlotAction.CHANGE_REWARD_SELECTIONS]: (slot) => this.onChangeRewardSelections(slot),
    [SlotAction.CONFIRM_PLAYER]: (slot) => this.unlockSlot(slot),
    [SlotAction.PLAYER_CHOOSE_SHEET]: (slot) => this.onShowPlayerChooseSheet(slot),
    [SlotAction.PREVIEW_PLAYER]: () => this.onPreviewPlayer(),
    [SlotAction.RESUME_SLOT]: (slot) => this.onResumeSlot(slot),
  };

  /** The model is that of the screen before. */
  constructor(private readonly viewmodel: QVAcademyViewModel) {
    super();
  }

  override init(): void {
    // A second call ends here, so the item controller is initialised once.
    if (this.initialized) return;
    super.init();
    this.itemActionController.init();
  }

  protected override _getViewInstanceFromData(): QVAcademySlotItemDetailsView {
    return new QVAcademySlotItemDetailsView();
  }

  protected override _getTelemetryId(): string {
    return 'Academy Slot Details';
  }

  override getNavigationTitle(): string {
    return this.viewmodel.getSelectedSlot()?.slotName ?? services.Localization.localize('navbar.label.academy');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { ACTION, INDEX_CHANGE, PREVIEW_BIO } = QVAcademySlotItemDetailsView.Event;
    this.getView().addTarget(this, this.onIndexChange, INDEX_CHANGE);
    this.getView().addTarget(this, this.onAction, ACTION);
    this.getView().addTarget(this, this.onPreviewBio, PREVIEW_BIO);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Observed only while the screen is up; viewWillDisappear removes it by the same name and
    // owner.
    getDefaultDispatcher().addObserver(ACADEMY_ITEM_SELECTED, this, this.renderView);
    // Catches up with what was announced while nobody listened, and fills the carousel that
    // viewDidDisappear has reset.
    this.renderView();
    this.intervalController.start();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getDefaultDispatcher().removeObserver(ACADEMY_ITEM_SELECTED, this);
    this.intervalController.stop();
  }

  override viewDidDisappear(): void {
    super.viewDidDisappear();
    // Done here and not in viewWillDisappear, so that the cards stay in place while the screen
    // moves away.
    this.getView().destroyCarousel();
  }

  /** The player may have played on a console, and may have finished the evolution there. */
  override async loadAnew(): Promise<void> {
    const slot = this.viewmodel.getSelectedSlot();
    // An evolution that has not been started can have made no progress, so no request is spent on
    // it.
    if (!slot?.isStarted()) return;
    // Has three results: true when it goes on, false when it is over, and undefined when that
    // could not be learned, which leaves the screen as it is.
    const goesOn = await this.viewmodel.reloadSlot(slot);
    if (goesOn) this.renderView();
    else if (goesOn === false && this.isViewDisplayed() && !this.getPresentedViewController()) {
      void this.work.run(() => this.leave()); // not below a question
    }
  }

  /** In an evolution that has begun choices count even when the user leaves before the last one. */
  override willDismiss(controller: KXViewController): void {
    super.willDismiss(controller);
    this.renderView();
  }

  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    // Releases what this screen has presented, such as the choices and the sheet, once it is gone.
    controller.dealloc();
  }

  /** Whoever was only tried out is forgotten. */
  override dealloc(): void {
    this.viewmodel.cleanUpOpenedSlots();
    this.intervalController.dealloc();
    this.itemActionController.dealloc();
    super.dealloc();
  }

  private renderView(): void {
    const slot = this.viewmodel.getSelectedSlot();
    // A flow may finish after the screen has been covered or left. Nothing is drawn then, as
    // viewDidAppear does so on the return.
    if (slot && this.isViewDisplayed()) this.getView().render(slot, this.viewmodel.getSelectedLevelIndex());
  }

  private timedUpdate(): void {
    const slot = this.viewmodel.getSelectedSlot();
    if (slot) this.getView().update(slot, this.viewmodel.getSelectedLevelIndex());
  }

  private onIndexChange(_view: object, _event: string, { index }: { readonly index: number }): void {
    const { viewmodel } = this;
    const slot = viewmodel.getSelectedSlot();
    if (!slot || index === viewmodel.getSelectedLevelIndex()) return;
    viewmodel.setSelectedLevelIndex(index);
    // Redraws the text alone: a full render would replace the cards in the carousel that the user
    // has just moved.
    this.getView().renderPage(slot, index);
  }

  private onAction(_view: object, _event: string, { action }: { readonly action: SlotAction }): void {
    const slot = this.viewmodel.getSelectedSlot();
    // An action without an entry in flows does nothing. The slot is the one selected at the time
    // of the tap, and the flow keeps to it while it waits.
    if (slot) void this.work.run(() => this.flows[action]?.(slot));
  }

  private onPreviewPlayer(): void {
    // Checked before the search opens, so that nobody picks a player for an evolution that cannot
    // be started now.
    if (hasNoRoom(this.viewmodel.getSelectedSlot())) return;
    const search = new QVAcademyClubSearchViewController(this.viewmodel);
    search.init();
    this.getNavigationController()?.pushViewController(search, true);
  }

  /** Without a currency it is free. */
  private async unlockSlot(slot: QVAcademySlotEntity, currency?: GameCurrency): Promise<void> {
    const { viewmodel } = this;
    // Room is checked before the question, and the question comes before the request, so stopping
    // at either sends nothing.
    if (hasNoRoom(slot)) return;
    if (!(await confirmEntry(slot, currency)) || !slot.baseLevel) return;
    // The base level comes first and the others follow in order, so an evolution with two levels
    // sends three selections.
    const choices = [slot.baseLevel, ...slot.levels].map((level) => level.getAwardSelection());
    // Noted before the request, because the answer lists inactive slots without telling which of
    // them were running. With 3 and 5 running and 5 and 8 inactive in the answer, only 5 is
    // reported as paused.
    const running = viewmodel.getActiveSlotIds();
    const answer = await resultOf(viewmodel.addItemToSlot(slot.id, slot.getPlayerItemId(), currency, choices));
    const paused = answer.data?.inactiveSlots.filter(({ id }) => running.includes(id)) ?? [];
    // A refusal that is marked as explained gets no further message.
    if (answer.success) this.onUnlocked(slot, currency, paused);
    else if (!answer.isExplained) this.onUnlockRefused(slot, currency, answer);
  }

  private onUnlocked(
    slot: QVAcademySlotEntity,
    currency: GameCurrency | undefined,
    paused: readonly QVAcademySlotEntity[],
  ): void {
    tell(POSITIVE, 'notification.academy.started');
    for (const { slotName } of paused) tell(NEUTRAL, 'notification.academy.slotpaused', [slotName]);
    services.User.requestCurrencies();
    this.viewmodel.setSelectedSlot(slot.id); // from now on with the level to play
    // Has to follow the selection, because it draws the page that is selected there.
    this.renderView();
    if (!isPhone()) getDefaultDispatcher().notify(ACADEMY_ITEM_SLOTTED, this);
    // Only a paid entry is logged, and only where the SDK is present.
    if (currency) {
      const { Event, Key } = RevenueAnalytics;
      services.revenueSDK?.logEvent(Event.ACADEMY_SLOT_UNLOCKED, {
        [Key.CURRENCY]: currency,
        [Key.TYPE]: String(slot.categoryId),
        [Key.ID]: String(slot.id),
      });
    }
    // Without a timer the screen stays open on the level to play. A timed evolution either gets a
    // warning and stays, or is left.
    if (!slot.timed) return;
    slot.player.setActiveInTimedEvo(true);
    // Adds up the time that the levels need, with 0 for one without a timer. Levels of 7200 and
    // 10800 make 18000, which is more than a remaining 3600 and so brings the warning.
    const training = slot.levels.reduce((sum, level) => sum + (level.getTimedObjective()?.multiplier ?? 0), 0);
    if (slot.hasExpiry() && training > slot.getEvolutionsTimeRemaining()) {
      showNotice('academy.timedslot.warningTitle', 'academy.timedslot.warningDescription');
    } else {
      this.leave();
    }
  }

  private onUnlockRefused(
    slot: QVAcademySlotEntity,
    currency: GameCurrency | undefined,
    answer: QVServiceResponseDTO<SlotEntry>,
  ): void {
    const { status, error } = answer;
    const reasons = { critical: 'academy.addtoslot.loaderror', other: 'academy.addtoslot.unexpectederror' };
    // The order of the branches decides. Critical failures come first, whatever the slot; then
    // codes with a special meaning for timed or paid entries; then conflicts; and the rest goes to
    // explain. A disabled service therefore means the currency for a paid entry, but falls through
    // to the last branch for a free one.
    if (findCritical(answer) !== undefined) {
      explain(answer, reasons);
    } else if (slot.timed && error?.code === BrixErrorCode.PERMISSION_DENIED) {
      showNotice('academy.timedslot.notStartedTitle', 'academy.timedslot.warningDescription');
    } else if (currency && error?.code === BrixErrorCode.NOT_ENOUGH_CREDIT) {
      tell(NEGATIVE, currency === COINS ? 'popup.error.auctionInsufficientCoins' : 'store.error.balance.title');
      // The balance known so far let the user try, so it is read again.
      services.User.requestCurrencies();
    } else if (currency && error?.code === BrixErrorCode.SERVICE_IS_DISABLED) {
      tell(NEGATIVE, currency === POINTS ? 'tooltip.mirvpointsdisabled' : reasons.other);
      // Another currency may still do: the screen is drawn again if the slot can be bought, and
      // left if not.
      if (services.Academy.canPurchaseSlot(slot)) this.renderView();
      else this.leaveEvolutions();
    } else if (status === HttpStatusCode.CONFLICT) {
      void this.explainConflict(slot, answer, reasons);
    } else {
      explain(answer, reasons);
      // Only an answer that counts as closed sends the user away; after others the screen stays
      // for another try.
      if (!isClosed(answer)) return;
      services.Academy.setDirty();
      this.leaveEvolutions();
    }
  }

  /** It may have been started elsewhere, with somebody else, or have ended. */
  private async explainConflict(
    slot: QVAcademySlotEntity,
    answer: Outcome,
    reasons: Parameters<typeof explain>[1],
  ): Promise<void> {
    const { viewmodel } = this;
    // Gives undefined for a list that did not arrive, which counts as not being in it.
    const isIn = (list: SlotList | undefined) => list?.slots.some(({ id }) => id === slot.id);
    // Marked before the searches, as what was known before the conflict has just proved wrong.
    services.Academy.setDirty();
    // Started evolutions are searched first and offered ones second. Found among the started, the
    // user is taken there; missing from the offered, it has expired; still offered, the refusal
    // itself is explained.
    const begun = await resultOf(viewmodel.searchSlottedSlots(viewmodel.searchCriteria));
    if (isIn(begun.data)) {
      tell(NEUTRAL, 'academy.slot.alreadyStarted');
      this.showStarted();
      return;
    }
    // Criteria of its own, since changing those of the view model would alter the search that
    // belongs to it.
    const others = Object.assign(new QVAcademySlotSearchCriteriaDTO(), { categoryId: slot.categoryId, count: 100 });
    const offered = await resultOf(viewmodel.searchSlotsByCategory(others));
    // Absence proves an end only when the search has succeeded.
    if (offered.success && !isIn(offered.data)) tell(NEUTRAL, 'academy.notification.expired', [slot.slotName]);
    else if (!offered.isExplained) explain(answer, reasons);
    this.leaveEvolutions();
  }

  private async onResumeSlot(slot: QVAcademySlotEntity): Promise<void> {
    const { viewmodel } = this;
    const answer = await resultOf(viewmodel.resumeSlot(slot.id));
    if (answer.success) {
      this.renderView();
      // Without an id in the answer 0 is looked up, and the toast appears only if a slot is found.
      const paused = viewmodel.getSlotById(answer.data?.pausedSlotId ?? 0);
      if (paused) tell(NEUTRAL, 'notification.academy.slotpaused', [paused.slotName]);
      return;
    }
    if (answer.isExplained) return;
    explain(answer, { critical: 'academy.resumeslot.loaderror', other: 'academy.resumeslot.unexpectederror' });
    if (!isClosed(answer)) return;
    services.Academy.setDirty();
    this.leaveEvolutions();
  }

  private async onCancelEvolution(slot: QVAcademySlotEntity): Promise<void> {
    // Both ways answer whether the evolution was cancelled. A declined question or a failed
    // request gives false and keeps the screen open, unless checkPlayer has already left it.
    const isCancelled = slot.timed
      ? await this.cancelTimedEvolution(slot)
      : await this.cancelEvolutionWithRemoval(slot);
    if (isCancelled) this.leave();
  }

  private async cancelEvolutionWithRemoval(slot: QVAcademySlotEntity): Promise<boolean> {
    // Handed over so that it runs before the removal itself; when it answers false, no removal is
    // sent.
    const check = () => this.checkPlayer(slot);
    const { success } = await resultOf(
      this.itemActionController.removeEvolutionUpgrade(slot.player, true, slot.getPlayerItemId(), check),
    );
    // The removal goes through the item controller and not through the view model, so the slot is
    // marked here.
    if (success) slot.status = AcademySlotState.CANCELED;
    return success;
  }

  /** Answers whether the player is still in the evolution: one that has ended on a console would cost the one before it. */
  private async checkPlayer(slot: QVAcademySlotEntity): Promise<boolean> {
    const { viewmodel } = this;
    services.Academy.setDirty();
    const goesOn = await viewmodel.reloadSlot(slot);
    // Compares the player in the slot as it is selected after reloading with the one that the user
    // decided about. A different id means that somebody else has been entered meanwhile.
    const isIn = goesOn && viewmodel.getSelectedSlot()?.getPlayerItemId() === slot.getPlayerItemId();
    // Tested before isIn, which is falsy in this case as well: not knowing must not be announced
    // as an end, nor close the screen.
    if (goesOn === undefined) {
      tell(NEGATIVE, 'notification.timedEvolution.cancelFailed');
    } else if (!isIn) {
      tell(NEUTRAL, goesOn ? 'notification.item.changedElsewhere' : 'academy.notification.expired', [slot.slotName]);
      this.leave();
    }
    // The expression above can also be undefined, so the comparison makes a plain boolean of it.
    return isIn === true;
  }

  private async cancelTimedEvolution(slot: QVAcademySlotEntity): Promise<boolean> {
    const timer = slot.getCurrentLevelTimedObjective();
    if (!timer) return false;
    const popup = new QVCancelTimedEvolutionPopupViewController(slot.player, timer, slot.getCurrentLevelNumber());
    // Observed before the popup is shown, so that its answer cannot be missed; the promise lets
    // the flow wait for it.
    const answer = new Promise((resolve) => popup.onExit.observe(popup, (_, option) => resolve(option)));
    gPopupClickShield.setActivePopup(popup);
    // Any way out of the popup other than OK counts as declining.
    if ((await answer) !== UIDialogOptions.OK) return false;
    const { success, isExplained } = await resultOf(this.viewmodel.requestCancelTimedEvolution(slot.id));
    // Takes back what onUnlocked has set on the player.
    if (success) slot.player.setActiveInTimedEvo(false);
    else if (!isExplained) tell(NEGATIVE, 'notification.timedEvolution.cancelFailed');
    return success;
  }

  private async onChangeRewardSelections(slot: QVAcademySlotEntity): Promise<void> {
    const { Localization } = services;
    const goesOn = await askOnce(UserSettingsKey.EVO_MULTICHOICE_CHANGE_MESSAGE_DISPLAYED, {
      title: Localization.localize('evolutions.preview.change.confirmpopup.title'),
      body: Localization.localize('evolutions.preview.change.confirmpopup.body'),
      confirm: Localization.localize('common.dialog.ok'),
      cancel: Localization.localize('common.dialog.cancel'),
    });
    // The screen may have been left while the question was open, and then nothing is presented on
    // it.
    if (!goesOn || !this.isViewDisplayed()) return;
    const choices = new QVAcademySlotRewardsViewController(this.viewmodel);
    choices.previewItemId = slot.getPlayerItemId();
    choices.modalDisroroDezov = isPhone() ? ModalStyle.FULLSCREEN : ModalStyle.FORM;
    choices.init();
    this.presentViewController(choices, true);
  }

  private async onShowPlayerChooseSheet(slot: QVAcademySlotEntity): Promise<void> {
    // The flow is over as soon as the sheet is up; the observer below carries out what the user
    // picks.
    const sheet = new QVAcademyPlayerChooseSheetViewController();
    sheet.modalDisroroDezov = ModalStyle.SHEET;
    sheet.modalSheetTitle = services.Localization.localize('academy.slot.title.preview_options');
    sheet.init();
    sheet.onExit.observe(this, (_, choice) => {
      const { CHANGE, PREVIEW } = QVAcademyPlayerChooseSheetView.Event;
      // The sheet goes first and the next step waits for the callback, as both choices open
      // another screen from this one. Any other way out just closes the sheet.
      this.dismissViewController(false, () => {
        if (choice === PREVIEW) this.onPreviewPlayer();
        if (choice === CHANGE) void this.onChangeRewardSelections(slot);
      });
    });
    this.presentViewController(sheet, true);
  }

  private onPreviewBio(): void {
    const levels = this.viewmodel.getSelectedSlot()?.levels ?? [];
    // Page 0 becomes at(-1), the last level, which matches the card shown there; page 2 becomes
    // at(1), the second level.
    const player = levels.at(this.viewmodel.getSelectedLevelIndex() - 1)?.boostedPlayer;
    const { QVPlayerBioViewController } = controllers;
    const stack = this.getNavigationController();
    // An item that is no player, a controller that is not registered and an absent stack all end
    // in the same message.
    if (!player?.isPlayer() || !QVPlayerBioViewController || !stack) {
      tell(NEGATIVE, 'playerbio.unavailable');
      return;
    }
    const bio = new QVPlayerBioViewController();
    bio.initWithItem(player);
    stack.pushViewController(bio, true);
  }

  /** The evolution is another one now: the list of evolutions reads it anew. */
  private leave(): void {
    services.Academy.setDirty();
    // On a phone the screen is taken off its stack; elsewhere it is up to the observers of the
    // notification to react.
    if (isPhone()) this.getNavigationController()?.popViewController(true);
    else getDefaultDispatcher().notify(ACADEMY_ITEM_CHANGED, this);
  }

  /** The list of evolutions begins with those that the user has started, when it has to load. */
  private showStarted(): void {
    services.Academy.setDirty();
    const stack = this.getNavigationController();
    let screen = stack?.getPreviousController();
    // Walks back through the stack until it meets the hub. The call above has already taken the
    // nearest screen, so depth begins at 2. The loop also ends when no screen is left, and then
    // the way out is leaveEvolutions.
    for (let depth = 2; screen && !(screen instanceof controllers.QVAcademyHubViewController); depth += 1) {
      screen = stack?.getPreviousController(depth);
    }
    if (screen) stack?.popToViewController(screen, true);
    else this.leaveEvolutions();
  }

  private leaveEvolutions(): void {
    // Goes back to the first screen of the root stack at once, however many lie between, where
    // leave takes a single step.
    this.getRootNavigationController()?.popToRootViewController(true);
  }
}
