/*
 * Loads the user's evolutions and those on offer, shows the open ones page by page, and leads on
 * to details, claims and sorting. Data takes one path: `loadSlots` asks the hub when the data is
 * dirty and otherwise the list of the active tab, `onRequestHubDataComplete` judges the answer,
 * and `showSlots` fills the page list and draws. The view model holds the slots as answered, the
 * tab and the search criteria; the page list holds the open slots. A clock compares the two each
 * second while there is something to show. Marking the data as dirty has to come before a request
 * that is meant to read the hub.
 */
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { getAppMain, getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UINotificationType, UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { tell } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { KXViewController, ModalStyle } from '../../ui/base/KXViewController.ts';
import type { FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import { GameTabTag } from '../../ui/layers/gameTabs.ts';
import { AcademyDisplayGroup, QVAcademyViewModel } from '../data/QVAcademyViewModel.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';
import type { AcademyHub, SlotClaim, SlotList } from '../data/requests/academyAnswers.ts';
import { askOnce } from '../../ui/popups/askOnce.ts';
import { explain, showNotice } from '../parts/refusals.ts';
import { QVEvolveAnimationViewController } from '../reveal/QVEvolveAnimationViewController.ts';
import { QVAcademySlotClaimViewController } from '../slot/choices/QVAcademySlotClaimViewController.ts';
import { QVAcademySlotItemDetailsViewController } from '../slot/QVAcademySlotItemDetailsViewController.ts';
import { QVAcademySplitViewController } from '../slot/QVAcademySplitViewController.ts';
import { QVAcademyFiltersViewController } from './QVAcademyFiltersViewController.ts';
import { QVAcademyHubView } from './QVAcademyHubView.ts';
import type { CurrencyOptions } from './QVAcademySlotTileView.ts';
import { QVPaginatedAcademySlotListViewModel } from './QVPaginatedAcademySlotListViewModel.ts';

/**
 * Tiles report just an id. The slot is looked up in the view model when the event arrives, so the
 * handlers work with what was loaded last.
 */
interface SlotEvent {
  readonly id: number;
}

const { SLOTTED, UNSLOTTED } = AcademyDisplayGroup;
const { CURRENCY_COINS_ENABLED, CURRENCY_POINTS_ENABLED } = QVServerSettingsRepository.KEY;
const { NEGATIVE, NEUTRAL, POSITIVE } = UINotificationType;

/** What has become of evolutions since the user last looked, in the order in which it is told. */
const notices = [
  ['disabledSlotIds', 'academy.notification.disabled'],
  ['disabledWithProgressSlotIds', 'academy.notification.disabledWithProgress'],
  ['expiredSlotIds', 'academy.notification.expired'],
  ['strippedSlotIds', 'academy.notification.stripped'],
] as const;

/** Whether there is anything for the user to do about it. */
function isOpen(slot: QVAcademySlotEntity): boolean {
  // Both the answer and the clock's tick filter with this rule. Were they to differ, the counts
  // compared in `onTimedUpdate` would disagree at each tick and the list would be drawn again
  // every second. `hidden` outweighs the rest: a hidden slot stays out even with a level to claim.
  return !slot.hidden && (slot.isStarted() || slot.isClaimable() || services.Academy.canPurchaseSlot(slot));
}

function getCurrencyOptions(): CurrencyOptions {
  const { Configuration } = services;
  return {
    coinsEnabled: Configuration.checkFeatureEnabled(CURRENCY_COINS_ENABLED),
    pointsEnabled: Configuration.checkFeatureEnabled(CURRENCY_POINTS_ENABLED),
  };
}

/** The first screen of evolutions: those that the user has begun, and the others by category. */
export class QVAcademyHubViewController extends KXViewController<QVAcademyHubView> {
  /**
   * Handed on to the details, split and claim screens, which read the selected slot from it. It is
   * freed here, together with the hub.
   */
  private readonly viewmodel = new QVAcademyViewModel(services.Academy);
  /**
   * Holds the open slots alone, while the view model keeps the closed ones too.
   */
  private readonly paginationList = new QVPaginatedAcademySlotListViewModel();
  private readonly intervalController = new ScreenClock(MS_PER_SECOND, () => this.onTimedUpdate());
  /** The trainings whose end the back end has been told of. A clock that is fast must not have the app ask on and on. */
  private readonly finishedTrainings = new Set<string>();

  protected override _getViewInstanceFromData(): QVAcademyHubView {
    return new QVAcademyHubView();
  }

  protected override _getTelemetryId(): string {
    return 'Academy Hub';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.academy');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { CLAIM_SELECTED, FILTERS_SELECTED, TAB_SELECTED, TILE_SELECTED } = QVAcademyHubView.Event;
    const view = this.getView();
    view.addTarget(this, this.eTabSelected, TAB_SELECTED);
    view.addTarget(this, this.onTileSelected, TILE_SELECTED);
    view.addTarget(this, this.onClaimSelected, CLAIM_SELECTED);
    view.addTarget(this, this.eFilterSelected, FILTERS_SELECTED);
    view.addTarget(this, this.onNextPageSelected, UIPaginationEvent.NEXT);
    view.addTarget(this, this.onPreviousPageSelected, UIPaginationEvent.PREVIOUS);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // Dirty data says nothing reliable about categories or begun evolutions, so the screen starts
    // on the user's own tab, and `takeHub` sets up the strip once the answer is there. Otherwise
    // the tabs can be built at once from what is at hand. Either way the list is requested again,
    // since this also runs on the way back from another screen.
    if (services.Academy.requiresHubCall()) this.setActiveTab(SLOTTED);
    else this.setupTabs();
    void this.requestData();
    // Sent without waiting for the answer: having opened the screen is enough for nothing to count
    // as unread.
    getDefaultDispatcher().notify(AppNotification.ACADEMY_UPDATE, this, { unread: 0 });
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // The clock starts again when an answer has arrived with the screen displayed, which the
    // request in `viewDidAppear` brings about.
    this.intervalController.stop();
  }

  /** Whoever has no connection keeps what is shown. It is loaded when the line is back. */
  override async loadAnew(): Promise<void> {
    this.viewmodel.searchCriteria.offset = 0; // the pages before are read anew, too
    const answer = await this.loadSlots();
    // Status `UNKNOWN` stands for an answer that never came. Other failures, such as a 503, are
    // handed on and may lead home.
    const isLost = !answer.success && answer.status === HttpStatusCode.UNKNOWN;
    if (!isLost) this.onRequestHubDataComplete(answer);
  }

  /** Whatever it presented is needed no more. */
  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    controller.dealloc();
  }

  override dealloc(): void {
    // The clock goes first, because its tick reads the view model that is freed next.
    this.intervalController.dealloc();
    this.viewmodel.dealloc();
    super.dealloc();
  }

  /** An `AcademyDisplayGroup`, or the id of a category. */
  private setActiveTab(tab: number): void {
    this.getView().setActiveTab(tab);
    this.viewmodel.activeTab = tab;
    // Both display groups leave `categoryId` undefined, which `loadSlots` takes as the sign that
    // the hub's own answer is the list to show.
    this.viewmodel.searchCriteria.categoryId = tab === SLOTTED || tab === UNSLOTTED ? undefined : tab;
  }

  /** Who has begun nothing sees what there is to begin. */
  private setupTabs(): void {
    const { viewmodel } = this;
    const hasBegun = viewmodel.hasSlottedSlots();
    this.getView().setupTabs(viewmodel.getCategories(), hasBegun);
    const { activeTab } = viewmodel;
    // The group that does not fit is swapped for the other: with something begun, `UNSLOTTED`
    // becomes `SLOTTED`, and with nothing begun it is the other way round. The id of a category
    // passes through unchanged, so a user who was in a category stays there.
    if (hasBegun) this.setActiveTab(activeTab === UNSLOTTED ? SLOTTED : activeTab);
    else this.setActiveTab(activeTab === SLOTTED ? UNSLOTTED : activeTab);
  }

  /**
   * Unlike `loadAnew`, this also hands on an answer that never came, so a lost connection leads
   * home from here.
   */
  private async requestData(): Promise<void> {
    this.onRequestHubDataComplete(await this.loadSlots());
  }

  /**
   * Sends one request or two. With dirty data and a category chosen, the hub comes first and the
   * category's list second; with dirty data on a display group, the hub is enough; with current
   * data, the tab's request goes out alone.
   */
  private async loadSlots(): Promise<QVServiceResponseDTO<SlotList>> {
    const { searchCriteria } = this.viewmodel;
    if (services.Academy.requiresHubCall()) {
      const hub = await resultOf(this.viewmodel.requestHub(searchCriteria));
      if (hub.success && hub.data) this.takeHub(hub.data);
      // A failed hub is returned as it is, so that the category is not asked for on top of it.
      if (!hub.success || searchCriteria.categoryId === undefined) return hub;
    }
    return this.requestTab();
  }

  private requestTab(): Promise<QVServiceResponseDTO<SlotList>> {
    const { viewmodel } = this;
    const { activeTab, searchCriteria } = viewmodel;
    if (activeTab === SLOTTED) return resultOf(viewmodel.searchSlottedSlots(searchCriteria));
    // This reads the hub for its list alone. `takeHub` is not called here, so neither notices nor
    // tabs come from it.
    if (activeTab === UNSLOTTED) return resultOf(viewmodel.requestHub(searchCriteria));
    return resultOf(viewmodel.searchSlotsByCategory(searchCriteria));
  }

  private takeHub(hub: AcademyHub): void {
    this.handleNotifications(hub);
    this.setupTabs();
  }

  private handleNotifications(hub: AcademyHub): void {
    // An id may stand in more than one list, and the first list wins. With 7 among both the
    // expired and the stripped ones, the user hears that it has expired and nothing else.
    const told = new Set<number>();
    for (const [list, key] of notices) {
      for (const id of hub[list]) {
        // A slot that has ended may be gone from the view model, so the answer's temporary slots
        // are searched next. An id found in neither is passed over, as there would be no name to
        // tell.
        const slot = this.viewmodel.getSlotById(id) ?? hub.temporarySlots.find((one) => one.id === id);
        if (slot && !told.has(id)) tell(NEUTRAL, key, [slot.slotName]);
        told.add(id);
      }
    }
  }

  private onRequestHubDataComplete(answer: QVServiceResponseDTO<SlotList>): void {
    const { success, data, isExplained } = answer;
    // This has to come before the check for failure: the user has already been told, and `leave`
    // would add a second message and go home.
    if (isExplained) return this.reload();
    if (!success) return this.leave(answer);
    // An answer may arrive after the user has left the screen. Drawing it would also start the
    // clock again behind another screen; the next `viewDidAppear` asks anew anyway.
    if (!data || !this.isViewDisplayed()) return;
    // The view model gets every slot of the answer and the page list the open ones, so that a tick
    // can apply `isOpen` again as time passes.
    this.viewmodel.setSlots(data.slots);
    this.showSlots(data.slots.filter(isOpen), data.isFull);
    if (this.paginationList.length > 0) this.intervalController.start();
  }

  /** What is shown stays the same page as long as there is one. */
  private showSlots(slots: QVAcademySlotEntity[], isFull: boolean): void {
    const { paginationList } = this;
    // Read before the list is refilled. After `onNextPageSelected` the index has already moved on,
    // so keeping it opens the very page that the request was for.
    const index = paginationList.getIndex();
    paginationList.resetCollection(slots);
    paginationList.isFull = isFull;
    if (slots.length === 0) return this.handleEmptyTab();
    paginationList.setIndex(index);
    this.setPageSlots();
  }

  private handleEmptyTab(): void {
    const { Localization } = services;
    const view = this.getView();
    // A tick can lead here too, when the last open slot closes while it is on display. The next
    // answer that has slots starts the clock again.
    this.intervalController.stop();
    view.setPaginationState(false, false);
    if (this.viewmodel.activeTab === SLOTTED) {
      view.renderEmpty(
        Localization.localize('academy.hub.title.no-my-slots'),
        Localization.localize('academy.hub.description.no-my-slots'),
      );
    } else {
      view.renderEmpty(
        Localization.localize('academy.hub.title.no-available-slots'),
        Localization.localize('academy.hub.description.no-available-slots'),
      );
    }
  }

  private setPageSlots(): void {
    const { paginationList } = this;
    const view = this.getView();
    view.render(paginationList.getPageItems(), getCurrencyOptions());
    view.setPaginationState(paginationList.hasPreviousPage(), paginationList.hasNextPage());
  }

  /** A category has ended: the others are still there. */
  private reload(): void {
    // Without this, `loadSlots` would skip the hub, and the strip would keep the category that has
    // ended.
    services.Academy.setDirty();
    this.setActiveTab(SLOTTED);
    this.requestOthers();
  }

  /** There is nothing to see here for now. */
  private leave(answer: QVServiceResponseDTO<SlotList>): void {
    if (answer.status === BrixErrorCode.QV_BAD_REQUEST) tell(NEGATIVE, 'popup.academy.noslots.body');
    else explain(answer, { critical: 'academy.hub.loaderror', other: 'academy.hub.unexpectederror' });
    // Whoever returns later gets a new hub call and starts on their own tab, instead of seeing
    // what was there before the failure.
    services.Academy.setDirty();
    getAppMain().getRootViewController().setGameViewTab(GameTabTag.HOME);
  }

  private onPreviousPageSelected(): void {
    this.paginationList.previousPage();
    this.setPageSlots();
  }

  private onNextPageSelected(): void {
    const { paginationList, viewmodel } = this;
    paginationList.nextPage();
    // Asked after `nextPage`, since it is the new page that may lack items. Until the answer is
    // there, the former page stays on display.
    if (paginationList.shouldRequestItems()) {
      // The offset grows by one `count` at a time: 0, then `count`, then twice that. The answer
      // replaces the whole page list, so it has to contain the earlier pages as well, or there
      // would be nothing to go back to.
      viewmodel.searchCriteria.offset += viewmodel.searchCriteria.count;
      void this.requestData();
    } else {
      this.setPageSlots();
    }
  }

  private onTimedUpdate(): void {
    const { paginationList } = this;
    const slots = this.viewmodel.getSlots().filter(isOpen);
    // Compares counts: when one of five open slots runs out, four are left and the page is drawn
    // anew without a request. A training that ends in the same second is noticed at the next tick,
    // when the counts agree again. Where neither has happened, the timers are updated and the
    // tiles stay.
    if (slots.length !== paginationList.length) this.showSlots(slots, paginationList.isFull);
    else if (this.hasNewlyFinishedTraining(slots)) void this.requestData();
    else this.getView().updateViewTimers(paginationList.getPageItems(), getCurrencyOptions());
  }

  private hasNewlyFinishedTraining(slots: readonly QVAcademySlotEntity[]): boolean {
    const finished = slots.filter((slot) => slot.checkIfTimedSlotNeedUpdate());
    // The level is part of the key, because a slot can train more than once: `5 1` and `5 2` are
    // two trainings of slot 5, and each of them may ask once.
    const trainings = finished.map((slot) => `${slot.id} ${slot.getCurrentLevelNumber()}`);
    // Has to be found out before the loop below adds the trainings, or none would ever be new.
    const isNew = trainings.some((training) => !this.finishedTrainings.has(training));
    for (const training of trainings) this.finishedTrainings.add(training);
    return isNew;
  }

  private eTabSelected(_view: object, _event: string, { id }: FilterBarSelection): void {
    // `setActiveTab` compares with `===` and stores the id as a category, so it needs a number.
    this.setActiveTab(Number(id));
    this.requestOthers();
  }

  /** Until they are there, the timer has nothing to show: what is at hand is not what the user has asked for. */
  private requestOthers(): void {
    this.intervalController.stop();
    // Were the clock still running, the next tick would find this empty list shorter than the view
    // model's slots and bring back those of the former tab.
    this.paginationList.resetCollection([]);
    void this.requestData();
  }

  private async onTileSelected(_view: object, _event: string, { id }: SlotEvent): Promise<void> {
    const { Localization } = services;
    const isMultiChoice = this.viewmodel.getSlotById(id)?.isMultiChoice;
    // A slot with a single way, or one that is not found, needs no question. For the others,
    // `askOnce` yields false when the user cancels, and the tap then has no effect.
    const goesOn =
      !isMultiChoice ||
      (await askOnce(UserSettingsKey.EVO_MULTICHOICE_MESSAGE_DISPLAYED, {
        title: Localization.localize('evolutions.preview.confirmpopup.title'),
        body: Localization.localize('evolutions.preview.confirmpopup.body'),
        confirm: Localization.localize('common.dialog.ok'),
        cancel: Localization.localize('common.dialog.cancel'),
      }));
    // The user may have left the screen while the question was open, and the details must not be
    // pushed then.
    if (goesOn && this.isViewDisplayed()) this.showSlotDetails(id);
  }

  private showSlotDetails(id: number): void {
    const { viewmodel } = this;
    // The next screen receives the view model and no id, so the selection has to be in place
    // before it is built.
    viewmodel.setSelectedSlot(id);
    const screen = isPhone()
      ? new QVAcademySlotItemDetailsViewController(viewmodel)
      : new QVAcademySplitViewController(viewmodel);
    screen.init();
    this.getNavigationController()?.pushViewController(screen, true);
  }

  private async onClaimSelected(_view: object, _event: string, { id }: SlotEvent): Promise<void> {
    const { viewmodel } = this;
    viewmodel.setSelectedSlot(id);
    const slot = viewmodel.getSelectedSlot();
    // Both conditions are needed for the choices to open. Any other claim is sent at once, and
    // both ways end in `onClaimComplete`.
    if (slot?.isMultiChoice && slot.hasClaimableLevel()) this.openChoices();
    else this.onClaimComplete(await resultOf(viewmodel.claimSlotReward(id)));
  }

  private openChoices(): void {
    const choices = new QVAcademySlotClaimViewController(this.viewmodel);
    choices.setOnClaimConfirmed((answer) => this.onClaimComplete(answer));
    choices.init();
    choices.modalDisroroDezov = isPhone() ? ModalStyle.FULLSCREEN : ModalStyle.FORM;
    this.presentViewController(choices, true);
  }

  private onClaimComplete(answer: QVServiceResponseDTO<SlotClaim>): void {
    const { success, data } = answer;
    if (!success) {
      if (!answer.isExplained)
        explain(answer, { critical: 'academy.claim.error', other: 'academy.claim.unexpectederror' });
      services.Academy.setDirty();
      const stack = this.getNavigationController();
      // The data is dirty by now, so this request reads the hub. As the root of its stack the
      // screen cannot be popped and loads anew; elsewhere it gives way to the screen beneath.
      if (stack?.getRootController() === this) void this.requestData();
      else stack?.popViewController(true);
    } else if (data?.originalPlayer && data.upgradedPlayer) {
      this.showReveal(data);
    } else {
      this.dismissViewController(true); // choices stay open until the reveal, and there is none when the answer got lost
      tell(POSITIVE, 'notification.scmp.claimSuccess');
      void this.requestData();
    }
  }

  private showReveal(claim: SlotClaim): void {
    const { originalPlayer, upgradedPlayer, rewardedSlot, isCancelled } = claim;
    // A claim without a rewarded slot counts as not timed. One of the two flags below is thus set
    // and the other cleared, before the reveal is given the player.
    const isTimed = rewardedSlot?.timed === true;
    originalPlayer!.setActiveInTimedEvo(isTimed);
    originalPlayer!.setActiveInAcademy(!isTimed);
    const reveal = new QVEvolveAnimationViewController();
    reveal.initWithEvolution(originalPlayer!, upgradedPlayer!);
    reveal.modalDisroroDezov = ModalStyle.FULLSCREEN;
    // Runs once the reveal is through. For a timed slot the data is marked as dirty before the
    // request, so that the whole hub is read; otherwise the tab's own list will do. The notice
    // about a lack of time needs both: a timed slot and a cancelled start.
    reveal.setAnimationCallback(() => {
      this.dismissViewController(true);
      if (isTimed) services.Academy.setDirty();
      if (isTimed && isCancelled) {
        showNotice('academy.timedslot.warningTitle', 'academy.timedslot.warningNoTimeToStartDescription');
      }
      void this.requestData();
    });
    this.presentViewController(reveal, true);
  }

  private eFilterSelected(): void {
    const { searchCriteria } = this.viewmodel;
    const sheet = new QVAcademyFiltersViewController(searchCriteria.sort);
    sheet.modalDisroroDezov = ModalStyle.SHEET;
    sheet.modalSheetTitle = services.Localization.localize('academy.filters.title');
    sheet.init();
    sheet.onExit.observe(this, (_, order) => {
      this.dismissViewController(true);
      // The sheet is closed in any case. Leaving it without an order, or with the one already in
      // use, sends no request.
      if (!order || order === searchCriteria.sort) return;
      searchCriteria.sort = order;
      // An offset counts along the old order and would skip the beginning of the new one.
      searchCriteria.offset = 0;
      this.getView().startFromTop();
      this.requestOthers();
    });
    this.presentViewController(sheet, true);
  }
}
