/*
 * Puts the selected players and the requirements side by side and acts as the delegate of both
 * panes. A changed selection among the players refreshes the confirm button in the requirements
 * pane, and a tap on that button is carried out by the players pane. Both panes hold the same work
 * area model, so the selection itself is not passed between them.
 */
import type { QVOneClickZDCRequirementsViewModel } from '../requirements/QVOneClickZDCRequirementsViewModel.ts';
import {
  QVOneClickZDCReviewViewController,
  type QVOneClickZDCReviewDelegate,
} from '../review/QVOneClickZDCReviewViewController.ts';
import type { QVOneClickZDCWorkAreaViewModel } from '../workarea/QVOneClickZDCWorkAreaViewModel.ts';
import { OneClickSplitViewController } from './OneClickSplitViewController.ts';
import {
  QVOneClickZDCReviewRequirementsViewController,
  type QVOneClickZDCReviewRequirementsDelegate,
} from './QVOneClickZDCReviewRequirementsViewController.ts';

/** The review on a tablet. */
export class QVOneClickZDCReviewSplitViewController
  extends OneClickSplitViewController
  implements QVOneClickZDCReviewDelegate, QVOneClickZDCReviewRequirementsDelegate
{
  protected readonly playersController = new QVOneClickZDCReviewViewController();
  protected readonly requirementsController = new QVOneClickZDCReviewRequirementsViewController();

  initWithReview(workArea: QVOneClickZDCWorkAreaViewModel, requirements: QVOneClickZDCRequirementsViewModel): void {
    if (this.initialized) return;
    this.playersController.initWithViewModel(workArea);
    // Back and confirm come from the requirements pane here, so the players pane shows no button
    // bar of its own.
    this.playersController.setButtonBarVisible(false);
    this.playersController.setReviewDelegate(this);
    this.addChildViewController(this.playersController);
    this.requirementsController.initWithViewModels(requirements, workArea);
    this.requirementsController.setReviewRequirementsDelegate(this);
    this.addChildViewController(this.requirementsController);
    this.init();
  }

  /**
   * Needs no arguments: the requirements pane reads the count from the shared model.
   */
  selectionChanged(): void {
    this.requirementsController.refreshSelectionState();
  }

  goBack(): void {
    // Without a navigation controller there is nothing to return to, and the tap has no effect.
    this.getNavigationController()?.popViewController(true);
  }

  confirmSubmission(): void {
    this.playersController.confirmAndSubmit();
  }
}
