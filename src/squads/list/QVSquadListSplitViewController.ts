/*
 * Puts the squad list on the left and the actions for the selected squad on the right. The list
 * reports its selection through selectListRow, which marks the row and hands the squad to the
 * panel. Since the list has a delegate, it leaves the squad notifications to this controller,
 * which observes them while it is on screen and has the list load again.
 */
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { services } from '../../registries.ts';
import { QVSplitViewController } from '../../ui/navigation/split/QVSplitViewController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { createSquadActions } from '../overview/createSquadActions.ts';
import type { SquadActions } from '../squadScreens.ts';
import { QVSquadListViewController, type SquadListDelegate } from './QVSquadListViewController.ts';

const { SQUAD_CREATE, SQUAD_DELETE, SQUAD_SAVE } = AppNotification;

/** The squads on a tablet: the list, and beside it what can be done with the selected one. */
export class QVSquadListSplitViewController extends QVSplitViewController implements SquadListDelegate {
  private readonly listController = new QVSquadListViewController();
  /**
   * Undefined until there is a squad to act on: initWithSquads makes it if it gets any, otherwise
   * the first selectListRow does. Later selections reuse it.
   */
  private actionsController: SquadActions | undefined;

  initWithSquads(squads: readonly QVSquadEntity[]): void {
    if (this.initialized) return;
    this.listController.initWithSquads(squads);
    if (squads.length > 0) {
      this.addActions(squads.find((squad) => squad.getId() === services.Squad.getActiveSquadId()));
    }
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    // Has to be set before the list appears, because the list then decides by it whether to
    // observe the notifications itself.
    this.listController.setSquadListViewDelegate(this);
    this.listController.init();
    this.addChildViewController(this.listController);
  }

  override getNavigationTitle(): string {
    return this.listController.getNavigationTitle();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setLeftController(this.listController);
    if (this.actionsController) this.setRightController(this.actionsController);
    getDefaultDispatcher().addObserver(SQUAD_CREATE, this, this.nSquadChanged);
    getDefaultDispatcher().addObserver(SQUAD_SAVE, this, this.nSquadChanged);
    getDefaultDispatcher().addObserver(SQUAD_DELETE, this, this.nSquadDeleted);
  }

  override viewWillDisappear(): void {
    for (const name of [SQUAD_CREATE, SQUAD_SAVE, SQUAD_DELETE]) getDefaultDispatcher().removeObserver(name, this);
    super.viewWillDisappear();
  }

  selectListRow(sender: object, _position: number, squad: QVSquadEntity): void {
    if (sender !== this.listController) return;
    // With a delegate the list controller doesn't mark the row itself, so it is done here.
    this.listController.getView().selectListRow(squad.getId());
    if (this.actionsController) this.actionsController.setSquad(squad);
    else this.setRightController(this.addActions(squad));
  }

  override dealloc(): void {
    this.listController.dealloc();
    this.actionsController?.dealloc();
    super.dealloc();
  }

  private addActions(squad: QVSquadEntity | undefined): SquadActions {
    // Only makes the panel a child. Placing it on the right is left to viewDidAppear or
    // selectListRow.
    this.actionsController = createSquadActions(squad, false);
    this.addChildViewController(this.actionsController);
    return this.actionsController;
  }

  private nSquadChanged(): void {
    this.listController.refreshData(false);
  }

  private nSquadDeleted(): void {
    this.listController.refreshData(true);
  }
}
