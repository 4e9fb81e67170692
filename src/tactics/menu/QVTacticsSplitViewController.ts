/*
 * Holds the tactics menu on the left and swaps the chosen part on the right. The menu calls back
 * through TacticsMenuDelegate, and each call puts a controller into the right pane; roles and
 * formation have navigation stacks of their own, because further screens open from them. One view
 * model is handed to every part, so they all work on the same selected tactic. This screen owns
 * that view model and ends it after the parts.
 */
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVSplitViewController } from '../../ui/navigation/split/QVSplitViewController.ts';
import { QVTacticsFormationSelectViewController } from '../formation/QVTacticsFormationSelectViewController.ts';
import type { QVSquadTacticsViewModel, TacticsUpdate } from '../QVSquadTacticsViewModel.ts';
import { QVTacticsRoleSlotSelectViewController } from '../roles/QVTacticsRoleSlotSelectViewController.ts';
import { QVTacticsManageSettingsViewController } from '../slots/manage/QVTacticsManageSettingsViewController.ts';
import { QVTacticsDefensiveStyleSelectViewController } from '../styles/QVTacticsDefensiveStyleSelectViewController.ts';
import { QVTacticsOffensiveStyleSelectViewController } from '../styles/QVTacticsOffensiveStyleSelectViewController.ts';
import type { TacticsViewController } from '../TacticsViewController.ts';
import { QVTacticsProfileMenuViewController, type TacticsMenuDelegate } from './QVTacticsProfileMenuViewController.ts';

/** The tactics on a tablet: the menu, and beside it the part that the user works on, which is the roles at first. */
export class QVTacticsSplitViewController extends QVSplitViewController implements TacticsMenuDelegate {
  /**
   * The menu and the two style screens are made together with this screen and live as long as it
   * does.
   */
  private readonly tacticsMenuController = new QVTacticsProfileMenuViewController();
  private readonly offensiveStyleSelectController = new QVTacticsOffensiveStyleSelectViewController();
  private readonly defensiveStyleSelectController = new QVTacticsDefensiveStyleSelectViewController();
  /**
   * This stack and the next are made when first shown and then kept, so either may still be
   * undefined at dealloc.
   */
  private instructionsNavigationController: QVNavigationController | undefined;
  private formationNavigationController: QVNavigationController | undefined;
  private tacticsViewModel: QVSquadTacticsViewModel | undefined;

  initWithTacticsViewModel(viewModel: QVSquadTacticsViewModel): void {
    // Once the parts have a view model they keep it; a second one is ignored.
    if (this.initialized) return;
    // Set before init, which hands it on to the parts through initPart.
    this.tacticsViewModel = viewModel;
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    this.setLayout(QVSplitViewController.Layout.SIDEBAR_LEFT);
    super.init();
    // From here on the menu asks this screen to show a part instead of pushing it, and leaves the
    // view model alone when it goes.
    this.tacticsMenuController.setMentalityMenuDelegate(this);
    for (const part of [
      this.tacticsMenuController,
      this.offensiveStyleSelectController,
      this.defensiveStyleSelectController,
    ]) {
      this.initPart(part);
      this.addChildViewController(part);
    }
  }

  override getNavigationTitle(): string {
    return this.tacticsMenuController.getNavigationTitle();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setLeftController(this.tacticsMenuController);
    // Each appearance begins with the roles, whichever part was open before.
    this.showInstructionsSelection();
    // Observed just while the screen is shown. A change of tactic at another time needs no answer
    // here, as the next appearance opens the roles anyway.
    this.tacticsViewModel?.onDataUpdated.observe(this, this.onTacticsViewModelUpdated);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.tacticsViewModel?.onDataUpdated.unobserve(this);
  }

  showInstructionsSelection(): void {
    this.instructionsNavigationController ??= this.createStack(new QVTacticsRoleSlotSelectViewController());
    this.setRightController(this.instructionsNavigationController);
    // The kept stack may still be at a deeper screen, so it is taken back to its root and the part
    // opens at its beginning.
    this.instructionsNavigationController.popToRootViewController();
  }

  showFormationSelection(): void {
    this.formationNavigationController ??= this.createStack(new QVTacticsFormationSelectViewController());
    this.setRightController(this.formationNavigationController);
    // The screen for moving players may still lie on top from the last visit, possibly with
    // another tactic.
    this.formationNavigationController.popToRootViewController();
  }

  showOffensiveStyleMenu(): void {
    // Goes into the pane directly, without a stack around it.
    this.setRightController(this.offensiveStyleSelectController);
  }

  showDefensiveStyleMenu(): void {
    this.setRightController(this.defensiveStyleSelectController);
  }

  /** All tactics side by side take both panes. */
  showSettingsMenu(): void {
    // Made anew at each opening and pushed onto the outer navigation stack, not one of those in
    // the pane. No reference is kept, so dealloc here does not deal with it.
    const screen = new QVTacticsManageSettingsViewController();
    this.initPart(screen);
    this.getNavigationController()?.pushViewController(screen, true);
  }

  override dealloc(): void {
    super.dealloc();
    this.tacticsMenuController.dealloc();
    this.instructionsNavigationController?.dealloc();
    this.formationNavigationController?.dealloc();
    this.offensiveStyleSelectController.dealloc();
    this.defensiveStyleSelectController.dealloc();
    // The view model goes last, because a part may still need it while it is being ended. The menu
    // does not end it, since it has this screen as its delegate.
    this.tacticsViewModel?.dealloc();
    // A second dealloc finds nothing here and cannot end the view model twice.
    this.tacticsViewModel = undefined;
  }

  /**
   * When init was called directly there is no view model, and the part gets a plain init instead.
   */
  private initPart(part: TacticsViewController): void {
    if (this.tacticsViewModel) part.initWithTacticsViewModel(this.tacticsViewModel);
    else part.init();
  }

  private createStack(root: TacticsViewController): QVNavigationController {
    // The root has its view model before the stack takes it over and may show it.
    this.initPart(root);
    const stack = new QVNavigationController();
    stack.initWithRootController(root);
    stack.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
    this.addChildViewController(stack);
    return stack;
  }

  private onTacticsViewModelUpdated(_: object, { selectedMentality }: TacticsUpdate): void {
    // Only a change to another tactic leads back to the roles. An edit of the selected one also
    // arrives here, and must not take the user away from the part being worked on.
    if (selectedMentality) this.showInstructionsSelection();
  }
}
