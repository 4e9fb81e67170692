/*
 * Loads what the hub's tiles show and opens the screen behind each of them. Whenever the screen
 * appears, the active squad and the history of the team of the week are requested side by side,
 * and the tap handlers are attached until it disappears. Background loads report only critical
 * failures, whereas a tap that cannot open its screen can end in a message. Handlers that wait for
 * an answer finish by pushing a screen on the navigation controller.
 */
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { getAppMain, getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { controllers, services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadListSplitViewController } from '../list/QVSquadListSplitViewController.ts';
import { QVSquadListViewController } from '../list/QVSquadListViewController.ts';
import { createSquadScreen } from '../overview/createSquadScreen.ts';
import { QVTOTWHistoryViewModel } from '../week/QVTOTWHistoryViewModel.ts';
import { QVSquadsHubView } from './QVSquadsHubView.ts';

const { ITEM_DISCARD } = AppNotification;
const ACTIVE = 'active';

/** The first screen of the squads tab. */
export class QVSquadsHubViewController extends KXViewController<QVSquadsHubView> {
  private historyViewModel: QVTOTWHistoryViewModel | undefined;
  private readonly work = new OneAtATime();

  override init(): void {
    // A second run would replace the history view model without releasing the first.
    if (this.initialized) return;
    super.init();
    this.historyViewModel = new QVTOTWHistoryViewModel(services.Squad);
  }

  protected override _getViewInstanceFromData(): QVSquadsHubView {
    return new QVSquadsHubView();
  }

  protected override _getTelemetryId(): string {
    return 'Hub - Squads';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('infopanel.label.squads');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    this.loadAnew();
    getDefaultDispatcher().addObserver(ITEM_DISCARD, this, this.loadActiveSquadData); // on a slow line the sale ends later
    this.getView().getActiveSquadTile().addTarget(this, this.gotoActiveSquadOverview, EventType.TAP);
    this.getView().getSquadManagementTile().addTarget(this, this.gotoSquadManagement, EventType.TAP);
    this.getView().getTOTWTile().addTarget(this, this.gotoTOTWSquadOverview, EventType.TAP);
  }

  override loadAnew(): void {
    void this.loadActiveSquadData();
    // Before `init` there is no view model, and then only the squad is loaded.
    if (this.historyViewModel) void this.loadHistory(this.historyViewModel);
  }

  override viewWillDisappear(): void {
    // Undoes what `viewDidAppear` added. Without this, each return to the screen would attach the
    // handlers again.
    getDefaultDispatcher().removeObserver(ITEM_DISCARD, this);
    this.getView().getActiveSquadTile().removeTarget(this, this.gotoActiveSquadOverview, EventType.TAP);
    this.getView().getSquadManagementTile().removeTarget(this, this.gotoSquadManagement, EventType.TAP);
    this.getView().getTOTWTile().removeTarget(this, this.gotoTOTWSquadOverview, EventType.TAP);
    super.viewWillDisappear();
  }

  override dealloc(): void {
    // Repeated here for a controller that is released without having disappeared first, so that
    // the dispatcher does not keep calling it.
    getDefaultDispatcher().removeObserver(ITEM_DISCARD, this);
    this.historyViewModel?.dealloc();
    super.dealloc();
  }

  private async loadActiveSquadData(): Promise<void> {
    // An answer that comes when the view is no longer displayed is dropped. Success without a
    // squad passes `undefined` on, which stops the tile from taking taps; a failure leaves the
    // tile as it is.
    const { success, status, data } = await resultOf(services.Squad.requestSquadByType(ACTIVE));
    if (!success) this.handleCriticalStatus(status);
    else if (this.isViewDisplayed()) this.getView().setActiveSquad(data?.squad);
  }

  private async loadHistory(history: QVTOTWHistoryViewModel): Promise<void> {
    const { success, status } = await resultOf(history.requestHistory());
    // An empty history counts as success too, but has no current squad, and so it closes the tile.
    if (success) this.getView().setTOTWEnabled(history.getCurrentSquad() !== undefined);
    else this.handleCriticalStatus(status);
  }

  /** Answers whether the app had to act on the status. */
  private handleCriticalStatus(status: number): boolean {
    // The answer matters to `gotoActiveSquadOverview`, which shows its own message only after
    // `false`. The background loads ignore it, so their other failures stay silent.
    const errors = getAppMain().getNetworkErrorController();
    const isCritical = errors.checkCriticalStatus(status);
    if (isCritical) errors.handleStatus(status);
    return isCritical;
  }

  private async gotoActiveSquadOverview(): Promise<void> {
    const { success, status, data } = await waitUnderShield(services.Squad.requestSquadByType(ACTIVE));
    // A squad opens its screen; success without one, or a 404, leads to the list instead. Any
    // other failure is offered to `handleCriticalStatus` first, so that the user does not get a
    // message on top of what the app does itself. In the tests a 409 is not critical and ends in
    // the message.
    if (success && data?.squad) this.push(createSquadScreen(data.squad));
    else if (success || status === HttpStatusCode.NOT_FOUND) await this.gotoSquadManagement(); // a club without any squad can have one there
    else if (!this.handleCriticalStatus(status)) tell(UINotificationType.NEGATIVE, 'notification.squad.failedToLoad');
  }

  /** The list asks for the squads itself, should they not have come. */
  private async gotoSquadManagement(): Promise<void> {
    const { data } = await waitUnderShield(services.Squad.requestSquadList());
    const list = isPhone() ? new QVSquadListViewController() : new QVSquadListSplitViewController();
    // Only a complete list that is not empty is handed over. A partial one, an empty one or a
    // failed request all take the plain `init`, so the list screen opens in every case.
    if (data?.isWhole && data.squads.length > 0) list.initWithSquads(data.squads);
    else list.init();
    this.push(list);
  }

  /** The history has the squad without its players: they are loaded once. Who goes elsewhere meanwhile stays there. */
  private async gotoTOTWSquadOverview(): Promise<void> {
    const history = this.historyViewModel;
    const entry = history?.getCurrentSquad();
    // No request is needed for an entry that is already valid, and none is possible without an
    // entry; `openTOTWSquad` then shows the message.
    if (!history || !entry || entry.isValid()) {
      this.openTOTWSquad(entry);
      return;
    }
    // Taken before the wait, so that the loaded squad is written to the place its entry came from,
    // even if the index of the history has moved by then.
    const position = history.getIndex();
    const answer = await this.work.run(() => resultOf(services.Squad.requestTOTWSquad(entry.getId())));
    const squad = answer?.data?.squad;
    // Stored whether or not the screen is still displayed, so the loaded players are not lost when
    // the user has gone elsewhere.
    if (squad) history.writeSquad(squad, position);
    // Without an `answer` this tap opens nothing, which leaves the opening to the run already
    // under way. An answer without a squad still opens the entry as the history has it.
    if (answer && this.isViewDisplayed()) this.openTOTWSquad(squad ?? entry);
  }

  private openTOTWSquad(squad: QVSquadEntity | undefined): void {
    if (!squad) {
      tell(UINotificationType.NEGATIVE, 'notification.TOTW.loadfail');
      return;
    }
    const { QVTOTWSquadOverviewViewController, QVTOTWSquadSplitViewController } = controllers;
    // The parentheses make `new` apply to the chosen class; without them it would apply to
    // `isPhone`.
    const screen = new (isPhone() ? QVTOTWSquadOverviewViewController : QVTOTWSquadSplitViewController)();
    screen.initWithSquad(squad);
    this.push(screen);
  }

  private push(screen: KXViewController): void {
    // Does nothing if the controller is in no navigation controller.
    this.getNavigationController()?.pushViewController(screen, true);
  }
}
