/*
 * Shows the details of the selected evolution in the left pane and the club search in the right
 * one, both working on the same view model. Each pane has its own navigation stack, so a screen
 * pushed in one leaves the other as it is. Whether the search shows is decided from the slot on
 * each appearance, and after that by dispatcher events, which are listened to only between
 * appearing and disappearing.
 */
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { services } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVSplitViewController } from '../../ui/navigation/split/QVSplitViewController.ts';
import type { QVAcademyViewModel } from '../data/QVAcademyViewModel.ts';
import { QVAcademySlotItemDetailsViewController } from './QVAcademySlotItemDetailsViewController.ts';
import { QVAcademyClubSearchViewController } from './search/QVAcademyClubSearchViewController.ts';

const { ACADEMY_ITEM_CHANGED, ACADEMY_ITEM_SLOTTED } = AppNotification;

/** The real player of an evolution that nobody has entered. */
const NO_PLAYER = -1;

/** A stack whose first screen has no bar of its own; what lies on it has one, with the way back. */
class PaneNavigationController extends QVNavigationController {
  /**
   * Runs for the root as well: pushing the root compares equal and hides the bar, while a screen
   * pushed on top differs from the root and shows it.
   */
  override didPush(controller: KXViewController): void {
    super.didPush(controller);
    this.setNavigationVisibility(controller !== this.getRootController(), true);
  }
}

/** An evolution on a tablet, with the search for its player beside it until there is one. */
export class QVAcademySplitViewController extends QVSplitViewController {
  private readonly slotItemViewController = new QVAcademySlotItemDetailsViewController(this.viewModel);
  private readonly searchViewController = new QVAcademyClubSearchViewController(this.viewModel);
  private readonly leftNavigationController = new PaneNavigationController();
  private readonly rightNavigationController = new PaneNavigationController();

  constructor(private readonly viewModel: QVAcademyViewModel) {
    super();
  }

  override init(): void {
    // A second call ends here; otherwise both panes would get their roots and be added as children
    // again.
    if (this.initialized) return;
    super.init();
    this.leftNavigationController.initWithRootController(this.slotItemViewController);
    this.rightNavigationController.initWithRootController(this.searchViewController);
    for (const pane of [this.leftNavigationController, this.rightNavigationController]) {
      pane.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
      this.addChildViewController(pane);
    }
  }

  /**
   * The slot's own name is the title; without a selected slot the general academy label stands in.
   */
  override getNavigationTitle(): string {
    return this.viewModel.getSelectedSlot()?.slotName ?? services.Localization.localize('navbar.label.academy');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const slot = this.viewModel.getSelectedSlot();
    // Both panes are put in place before the right one is hidden or shown, and this happens on
    // each appearance, since the slot may have changed meanwhile.
    this.setLeftController(this.leftNavigationController);
    this.setRightController(this.rightNavigationController);
    // With realPlayerId -1 the search stays, with 1234 it is hidden. No slot at all also leaves it
    // visible, as the first half of the condition is then false.
    this.hideRightPanel(slot !== undefined && slot.realPlayerId !== NO_PLAYER);
    if (slot?.willEnrollmentExpireBeforeCooldownEnds()) this.searchViewController.disableSearchButton();
    // Slotting a player hides the search at once, without reading the slot again. The observer is
    // registered under `this`, which is how viewWillDisappear removes it although the arrow
    // function is not kept anywhere.
    getDefaultDispatcher().addObserver(ACADEMY_ITEM_SLOTTED, this, () => this.hideRightPanel(true));
    getDefaultDispatcher().addObserver(ACADEMY_ITEM_CHANGED, this, this.handleTimedSlotClosed);
  }

  /**
   * Undoes the registrations of viewDidAppear. Without this, a hidden screen would still react,
   * and each return to it would register once more.
   */
  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getDefaultDispatcher().removeObserver(ACADEMY_ITEM_SLOTTED, this);
    getDefaultDispatcher().removeObserver(ACADEMY_ITEM_CHANGED, this);
  }

  override dealloc(): void {
    this.leftNavigationController.dealloc();
    this.rightNavigationController.dealloc();
    super.dealloc();
  }

  /**
   * Takes the whole split screen off the stack it lies on, not a screen within one of the panes.
   * Does nothing when there is no such stack.
   */
  private handleTimedSlotClosed(): void {
    this.getNavigationController()?.popViewController(true);
  }
}
