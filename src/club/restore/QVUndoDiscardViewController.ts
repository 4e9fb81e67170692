/*
 * Shows one day of discarded players page by page and keeps the list, the remaining recoveries and
 * the countdown current while the screen is visible. Requests end in showAnswer, which draws the
 * page through showPage and starts the clock, or leaves the screen on failure. The view model
 * holds the items and the current index and is shared with the details, so a choice made here
 * decides what they show. The observer and the clock live from viewDidAppear to stop, and
 * selectedStateDate says which day each request is for.
 */
import { getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import {
  UIDialogOptions,
  UIListEvent,
  UINotificationType,
  UIPaginationEvent,
} from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, type Outcome } from '../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { controllers, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogView } from '../../ui/popups/KXDialogView.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import { QVDiscardedItemsViewModel } from './QVDiscardedItemsViewModel.ts';
import { QVUndoDiscardStatusBarView } from './QVUndoDiscardStatusBarView.ts';
import { QVUndoDiscardView } from './QVUndoDiscardView.ts';
import { getNearestSecond } from '../../core/utils/seconds.ts';

const { ITEM_UNDO_DISCARD } = AppNotification;
const { NEGATIVE, NEUTRAL } = UINotificationType;

/**
 * The countdown is checked at this pace, so a period's end is noticed up to 10 seconds late: with
 * 15 seconds left, the ticks find 5 and then -5.
 */
const CLOCK_INTERVAL = 10 * MS_PER_SECOND;

/** Lists the players that the user has quickly sold on a day of the last week, to get them back. */
export class QVUndoDiscardViewController extends KXViewController<QVUndoDiscardView> {
  /** Tells that another page shows. */
  readonly onDataChange = new KXObservable();
  /** Tells on tablets that the user wants to see another player. */
  readonly onItemSelected = new KXObservable();
  private readonly viewmodel = new QVDiscardedItemsViewModel();
  private readonly clock = new ScreenClock(CLOCK_INTERVAL, () => this.onTick());
  /** The end of the day that is listed, in ms. */
  private selectedStateDate = new Date().setHours(23, 59, 59, 0);

  override init(): void {
    // A second call would add the listeners again, and one tap on next would then turn two pages.
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    view.addTarget(this, this.eRowSelected, UIListEvent.ROW_SELECT);
    view.addTarget(this, this.eNextPage, UIPaginationEvent.NEXT);
    view.addTarget(this, this.ePrevPage, UIPaginationEvent.PREVIOUS);
    view.addTarget(this, this.eOpenInfoPopup, QVUndoDiscardStatusBarView.Event.INFO);
    view.addTarget(this, this.eSearchDate, QVUndoDiscardStatusBarView.Event.SEARCH);
  }

  protected override _getViewInstanceFromData(): QVUndoDiscardView {
    return new QVUndoDiscardView();
  }

  protected override _getTelemetryId(): string {
    return 'Undo Discard Hub';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.undoDiscard');
  }

  getIterator(): QVDiscardedItemsViewModel {
    return this.viewmodel;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // A recovery redraws the page from the view model without a request. The observer is added at
    // each appearance, so stop has to remove it each time the screen goes.
    getDefaultDispatcher().addObserver(ITEM_UNDO_DISCARD, this, this.showPage);
    void this.requestItems();
  }

  override loadAnew(): void {
    void this.requestItems();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.stop();
  }

  /** It may come while the screen shows, as when the user signs out. */
  override dealloc(): void {
    this.stop();
    this.clock.dealloc();
    this.viewmodel.dealloc();
    this.onDataChange.dealloc();
    this.onItemSelected.dealloc();
    super.dealloc();
  }

  private stop(): void {
    getDefaultDispatcher().removeObserver(ITEM_UNDO_DISCARD, this);
    this.clock.stop();
  }

  private async requestItems(isSearch = false): Promise<void> {
    const { selectedStateDate: end, viewmodel } = this;
    // A search loads the chosen day as a new list. Otherwise the day is refreshed in such a way
    // that the user stays on the page they were looking at.
    this.showAnswer(await (isSearch ? viewmodel.requestDay(end) : viewmodel.refreshDay(end)), isSearch);
  }

  private showAnswer(answer: Outcome & { readonly success: boolean }, isSearch = false): void {
    // The answer may come after the user has left. Going on would start the clock for a hidden
    // screen, or a failure would pop whatever screen is there instead.
    if (!this.isViewDisplayed()) return;
    if (answer.success) {
      // Only a search that finds nobody is announced. Opening the screen on an empty day just
      // shows the message in the list.
      if (isSearch && this.viewmodel.length === 0) tell(NEUTRAL, 'notification.undoDiscard.zeroResultsForPeriod');
      this.showPage();
      // onTick stops the clock before it asks, so each successful answer has to start it again.
      this.clock.start();
      this.showTimeLeft();
    } else if (!handleCritical(answer)) {
      tell(NEGATIVE, 'notification.undoDiscard.loadFailed');
      this.getNavigationController()?.popViewController(true);
    }
  }

  private showPage(): void {
    const { viewmodel } = this;
    const view = this.getView();
    // At the end of what is loaded there may still be more at the back end. The button stays until
    // isFull says otherwise, and eNextPage then fetches the rest.
    const hasNext = viewmodel.hasNextPage() || !viewmodel.isFull;
    view.setItems(viewmodel.getPageItems(), viewmodel.hasPreviousPage(), hasNext);
    view.setRestoreValue(services.Item.getDiscardRestoresLeft());
    const current = viewmodel.current();
    // The row can be selected only after setItems has drawn it. Phones show the details on a
    // screen of their own, so nothing is marked there.
    if (current && !isPhone()) view.selectListRow(current.id);
    this.onDataChange.notify();
  }

  /** Answers the seconds until the user can have more players back. */
  private showTimeLeft(): number {
    const seconds = services.Item.getDiscardEndTimestamp() - getNearestSecond();
    // The display stops at 0, but the answer may be negative. Five seconds past the end, the view
    // gets 0 and onTick gets -5.
    this.getView().setTimeLeft(Math.max(0, seconds));
    return seconds;
  }

  /** How many more, the back end says. It may need a moment for that, so it is asked again with a tick at the earliest. */
  private onTick(): void {
    if (this.showTimeLeft() > 0) return;
    // Without this, further ticks would send more requests while the first is still under way.
    this.clock.stop();
    void this.requestItems();
  }

  private eRowSelected(_view: object, _event: string, { item }: { readonly item: QVItemEntity }): void {
    const { viewmodel } = this;
    // The index has to be set before the details are told or opened, because they read the current
    // item from this same view model.
    viewmodel.setIndex(viewmodel.indexOf(({ id }) => id === item.id));
    if (!isPhone()) {
      this.getView().selectListRow(item.id);
      this.onItemSelected.notify();
      return;
    }
    const details = new controllers.QVItemDetailsViewController();
    details.initWithIterator(viewmodel);
    this.getNavigationController()?.pushViewController(details, true);
  }

  private async eNextPage(): Promise<void> {
    const { viewmodel } = this;
    if (viewmodel.isFull) {
      viewmodel.nextPage();
      this.showPage();
    } else {
      // showAnswer draws the current page but doesn't turn it, so requestMore has to move on as
      // well as load.
      this.showAnswer(await viewmodel.requestMore(this.selectedStateDate));
    }
  }

  private ePrevPage(): void {
    this.viewmodel.previousPage();
    this.showPage();
  }

  private eSearchDate(_view: object, _event: string, { end }: { readonly end: number }): void {
    // Kept for later refreshes and further pages, which stay with this day even when the picker
    // has since been set to another.
    this.selectedStateDate = end;
    void this.requestItems(true);
  }

  private eOpenInfoPopup(): void {
    const { Localization, Item } = services;
    const dialog = new KXDialogViewController({
      type: KXDialogView.Type.MESSAGE,
      title: Localization.localize('undoDiscard.popup.title'),
      message: Localization.localize('undoDiscard.popup.message', [Item.getDiscardRestoresLeft()]),
      continueOption: { labelEnum: UIDialogOptions.OK },
    });
    gPopupClickShield.setActivePopup(dialog);
  }
}
