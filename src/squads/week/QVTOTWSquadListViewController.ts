/*
 * Lists the teams of the week and turns a tap on a row into the history's current team. The
 * history view model is handed in and shared with the opener, so a choice made here is seen there
 * too. On appearing, the list requests the history and then fills itself. A tapped team may lack
 * its players, in which case it is loaded first, written back into the history and made current.
 * After that either a delegate shows it beside the list, or the list pops itself off the
 * navigation stack.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { SquadCellSelection } from '../list/QVSectionedSquadTableView.ts';
import type { QVTOTWHistoryViewModel } from './QVTOTWHistoryViewModel.ts';
import { QVTOTWSquadListView } from './QVTOTWSquadListView.ts';

/** Whoever shows the chosen team beside the list. */
export interface SquadSelectDelegate {
  setSquad(squad: QVSquadEntity): void;
}

const { CELL_SELECTED } = QVTOTWSquadListView.Event;
const { TOTW_HISTORY_ENABLED } = QVServerSettingsRepository.KEY;

/** In ms: the pitch beside the list needs that long to show another team. */
const REST_AFTER_CHOICE = 600;

/** Where the user chooses among the teams of the week. The history belongs to whoever opens the list. */
export class QVTOTWSquadListViewController extends KXViewController<QVTOTWSquadListView> {
  private historyViewModel: QVTOTWHistoryViewModel | undefined;
  private squadSelectDelegate: SquadSelectDelegate | undefined;
  /**
   * Zero until a choice was shown beside the list. Clearing timer 0 in `dealloc` does nothing,
   * since browser timer ids start above it.
   */
  private restTimer = 0;

  /**
   * The view model is set before `init`, and a second call is ignored: the first history stays for
   * the controller's whole life.
   */
  initWithHistoryViewModel(viewModel: QVTOTWHistoryViewModel): void {
    if (this.initialized) return;
    this.historyViewModel = viewModel;
    this.init();
  }

  setSquadSelectDelegate(delegate: SquadSelectDelegate): void {
    this.squadSelectDelegate = delegate;
  }

  protected override _getViewInstanceFromData(): QVTOTWSquadListView {
    return new QVTOTWSquadListView();
  }

  protected override _getTelemetryId(): string {
    return 'TOTW List';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.TOTWHistory');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().addTarget(this, this.eRowSelected, CELL_SELECTED);
    if (this.historyViewModel) void this.loadHistory(this.historyViewModel);
    else this.showSquads();
  }

  /**
   * A failed request leaves the list as it was, without a message from here.
   */
  private async loadHistory(history: QVTOTWHistoryViewModel): Promise<void> {
    const { success } = await resultOf(history.requestHistory());
    if (success) this.showSquads();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.getView().removeTarget(this, this.eRowSelected, CELL_SELECTED);
  }

  /**
   * Runs after the history has arrived and again after each successful choice. Without a history
   * it shows one of the two empty messages, depending on whether the feature is enabled.
   */
  showSquads(): void {
    if (!this.isViewDisplayed()) return; // the answer was too late
    const { Localization, Configuration } = services;
    const squads = this.historyViewModel?.getSquads() ?? [];
    const current = this.historyViewModel?.getCurrentSquad();
    const view = this.getView();
    if (squads.length > 0) view.setSquads(squads);
    else if (Configuration.checkFeatureEnabled(TOTW_HISTORY_ENABLED)) {
      view.appendEmptyListMessage(Localization.localize('totw.squadlist.empty'));
    } else view.appendEmptyListMessage(Localization.localize('totw.squadlist.unavailable'));
    // Comes last, because the row to select must be in the list first.
    if (current) view.selectCellBySquad(current);
  }

  override dealloc(): void {
    window.clearTimeout(this.restTimer);
    this.historyViewModel = undefined;
    this.squadSelectDelegate = undefined;
    super.dealloc();
  }

  /** The list has the teams without their players: these are loaded once. */
  private async eRowSelected(_view: object, _event: string, { squad, index }: SquadCellSelection): Promise<void> {
    const history = this.historyViewModel;
    const former = history?.getCurrentSquad();
    // Compared by identity: a tap on the team that is already current neither loads nor pops
    // anything.
    if (!history || squad === former) return;
    const view = this.getView();
    view.setInteractionState(false);
    const chosen = squad.isValid() ? squad : await this.load(squad);
    // Switched on again ahead of the returns below, so that neither a late answer nor a failed
    // load leaves the list locked.
    view.setInteractionState(true);
    if (!this.isViewDisplayed()) return; // the user has gone back to the former one
    if (!chosen) {
      // The tap had moved the selection, so it goes back to the team that is still current.
      if (former) view.selectCellBySquad(former);
      return;
    }
    // The loaded team can be another object than the one in the row, hence it is written at the
    // row's index before it becomes current and the rows are set anew.
    history.writeSquad(chosen, index);
    history.setCurrentSquad(chosen);
    this.showSquads();
    if (this.squadSelectDelegate) this.showBeside(chosen, this.squadSelectDelegate);
    else this.getNavigationController()?.popViewController(true);
  }

  private async load(squad: QVSquadEntity): Promise<QVSquadEntity | undefined> {
    const { success, data } = await resultOf(services.Squad.requestTOTWSquad(squad.getId()));
    // A successful answer without a squad counts as a failure too.
    if (success && data?.squad) return data.squad;
    tell(UINotificationType.NEGATIVE, 'notification.TOTW.loadfail');
    return undefined;
  }

  private showBeside(squad: QVSquadEntity, delegate: SquadSelectDelegate): void {
    delegate.setSquad(squad);
    const view = this.getView();
    view.setInteractionState(false);
    // `dealloc` clears this timer, or the callback would reach for the view after the controller
    // is gone.
    this.restTimer = window.setTimeout(() => view.setInteractionState(true), REST_AFTER_CHOICE);
  }
}
