/*
 * Loads the user's squads, shows them and opens the one that is chosen. Appearing, a squad
 * notification or a call to refreshData leads to generateSquadsList, which requests the list, puts
 * it into the view model and draws from there. The view model holds the selection and survives a
 * failed load, so squads that were known stay on show. With a delegate the selected squad is
 * handed to it; without one, a tap pushes the squad's actions as a screen.
 */
import { SquadType } from '../../backend/wire/squads.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { DEFAULT_FORMATION } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { askSquadName } from '../actions/askSquadName.ts';
import { QVSquadActionsViewModel } from '../actions/QVSquadActionsViewModel.ts';
import { tellSquadRefusal } from '../actions/tellRefusal.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { createSquadActions } from '../overview/createSquadActions.ts';
import { createSquadScreen } from '../overview/createSquadScreen.ts';
import { QVSquadListView, type SquadSelection } from './QVSquadListView.ts';
import { QVSquadListViewModel } from './QVSquadListViewModel.ts';

/** Whoever shows the selected squad beside the list, and says when the list has to be loaded anew. */
export interface SquadListDelegate {
  /**
   * The position counts over the whole collection, not within a section. The delegate also has to
   * mark the row, since the list doesn't do so when it has one.
   */
  selectListRow(sender: object, position: number, squad: QVSquadEntity): void;
}

const { SQUAD_CREATE, SQUAD_DELETE, SQUAD_SAVE } = AppNotification;
const { CREATE_SQUAD, SQUAD_SELECTED } = QVSquadListView.Event;

/** The list of the user's squads, to which new ones can be added. */
export class QVSquadListViewController extends KXViewController<QVSquadListView> {
  private readonly actionsViewModel = new QVSquadActionsViewModel();
  /**
   * Undefined means that no list has ever come, which is different from a model with no squads in
   * it.
   */
  private viewModel: QVSquadListViewModel | undefined;
  private listDelegate: SquadListDelegate | undefined;
  /** Whether the active squad has been selected, as it is at first. Who comes back from another one finds that one. */
  private hasSelected = false;

  initWithSquads(squads: readonly QVSquadEntity[]): void {
    if (this.initialized) return;
    this.viewModel = new QVSquadListViewModel([...squads]);
    this.init();
  }

  setSquadListViewDelegate(delegate: SquadListDelegate): void {
    this.listDelegate = delegate;
  }

  protected override _getViewInstanceFromData(): QVSquadListView {
    return new QVSquadListView();
  }

  protected override _getTelemetryId(): string {
    return 'Squad List';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.squadlist');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().addTarget(this, this.onCreateSquad, CREATE_SQUAD);
    this.getView().addTarget(this, this.onSquadSelected, SQUAD_SELECTED);
    // A delegate observes these itself and calls refreshData; observing here too would load the
    // list twice for each change.
    if (!this.listDelegate) {
      getDefaultDispatcher().addObserver(SQUAD_CREATE, this, this.nSquadChanged);
      getDefaultDispatcher().addObserver(SQUAD_SAVE, this, this.nSquadChanged);
      getDefaultDispatcher().addObserver(SQUAD_DELETE, this, this.nSquadDeleted);
    }
    void this.generateSquadsList(this.hasSelected);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.getView().removeTarget(this, this.onCreateSquad, CREATE_SQUAD);
    this.getView().removeTarget(this, this.onSquadSelected, SQUAD_SELECTED);
    for (const name of [SQUAD_CREATE, SQUAD_SAVE, SQUAD_DELETE]) getDefaultDispatcher().removeObserver(name, this);
  }

  override loadAnew(): void {
    this.refreshData(false);
  }

  /** After a deletion the active squad is selected, else the selection stays where it is. */
  refreshData(isDeletion: boolean): void {
    void this.generateSquadsList(!isDeletion);
  }

  override dealloc(): void {
    this.actionsViewModel.dealloc();
    this.listDelegate = undefined;
    super.dealloc();
  }

  /** Loads the list and selects the active squad, unless another selection is to stay. What doesn't come isn't an empty list. */
  private async generateSquadsList(keepsSelection: boolean): Promise<void> {
    this.getView().setInteractionState(false);
    const { success, data } = await resultOf(services.Squad.requestSquadList());
    // Taken even if the user has left the screen meanwhile, so the model is up to date on return.
    // Without a whole list the former squads and selection stay.
    if (data?.isWhole) this.takeSquads(data.squads, keepsSelection);
    if (this.isViewDisplayed()) {
      if (this.viewModel) this.showSquads(this.viewModel);
      else this.getView().showUnavailable();
      // Old squads on show need a word that the load has failed; with no model the view itself
      // says so.
      if (!success && this.viewModel) tell(UINotificationType.NEGATIVE, 'squads.unavailable');
    }
    this.getView().setInteractionState(true);
  }

  private takeSquads(squads: readonly QVSquadEntity[], keepsSelection: boolean): void {
    this.viewModel ??= new QVSquadListViewModel();
    // Has to be read before the collection is replaced, and the index set after it, because the id
    // is looked up in the new squads.
    const selected = keepsSelection ? this.viewModel.current() : undefined;
    // Compares by reference, so the selection stays only if the service returns the same entity
    // object. Otherwise the active squad is selected.
    const isThere = selected !== undefined && squads.includes(selected);
    this.viewModel.resetCollection([...squads]);
    this.viewModel.setIndexBySquadId(isThere ? selected.getId() : services.Squad.getActiveSquadId());
    this.hasSelected = true;
  }

  private showSquads(viewModel: QVSquadListViewModel): void {
    const { REGULAR, CONCEPT } = SquadType;
    const view = this.getView();
    view.render(viewModel.getSquads(REGULAR), viewModel.getSquads(CONCEPT), services.Squad.getMaxSquads());
    const selected = viewModel.current();
    // An empty list has nothing to select.
    if (!selected) return;
    if (this.listDelegate) this.listDelegate.selectListRow(this, viewModel.getIndex(), selected);
    else view.selectListRow(selected.getId());
  }

  private nSquadChanged(): void {
    this.refreshData(false);
  }

  private nSquadDeleted(): void {
    this.refreshData(true);
  }

  private onSquadSelected(_view: object, _event: string, { squad }: SquadSelection): void {
    // Read before the index moves. Beside a delegate, a second tap on the selected squad gives the
    // same position and does nothing; without one, each tap pushes a screen.
    const formerPosition = this.viewModel?.getIndex();
    this.viewModel?.setIndexBySquadId(squad.getId());
    const position = this.viewModel?.getIndex() ?? 0;
    if (!this.listDelegate) this.push(createSquadActions(squad, false));
    else if (position !== formerPosition) this.listDelegate.selectListRow(this, position, squad);
  }

  private async onCreateSquad(): Promise<void> {
    const name = await askSquadName();
    // No name means that nothing is created, and nothing is said about it.
    if (name === undefined) return;
    const answer = await resultOf(this.actionsViewModel.createSquad(name, DEFAULT_FORMATION));
    if (!answer.success) {
      tellSquadRefusal(answer);
      // The refusal may be due to squads made elsewhere, for example when they have filled the
      // last slot, so the list is brought up to date.
      this.refreshData(false);
      return;
    }
    tell(UINotificationType.NEUTRAL, 'notification.squad.created');
    const squad = answer.data?.squad;
    if (!squad) return;
    // Added before the lookup, which would otherwise miss the id and select the first squad. On
    // return, the reload can then keep the new squad selected.
    this.viewModel?.add(squad);
    this.viewModel?.setIndexBySquadId(squad.getId());
    this.push(createSquadScreen(squad));
  }

  private push(screen: KXViewController): void {
    this.getNavigationController()?.pushViewController(screen, true);
  }
}
