/*
 * Shows the work area for one challenge beside its requirements and leads from there to the
 * review. The players pane reports whether anything is selected, which switches the review button
 * in the requirements pane. A tap on that button either opens the review at once or first shows a
 * warning about selected players who are in a squad. The review gets the same two view models, so
 * it works on the selection made here.
 */
import type { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { QVZDCSetEntity } from '../../data/QVZDCSetEntity.ts';
import { QVOneClickZDCRequirementsViewModel } from '../requirements/QVOneClickZDCRequirementsViewModel.ts';
import { QVOneClickZDCSquadConflictPopupViewController } from '../review/QVOneClickZDCSquadConflictPopupViewController.ts';
import {
  QVOneClickZDCWorkAreaViewController,
  type QVOneClickZDCWorkAreaDelegate,
} from '../workarea/QVOneClickZDCWorkAreaViewController.ts';
import type { QVOneClickZDCWorkAreaViewModel } from '../workarea/QVOneClickZDCWorkAreaViewModel.ts';
import { OneClickSplitViewController } from './OneClickSplitViewController.ts';
import {
  QVOneClickZDCRequirementsViewController,
  type QVOneClickZDCRequirementsDelegate,
} from './QVOneClickZDCRequirementsViewController.ts';
import { QVOneClickZDCReviewSplitViewController } from './QVOneClickZDCReviewSplitViewController.ts';

/** The work area on a tablet. */
export class QVOneClickZDCWorkAreaSplitViewController
  extends OneClickSplitViewController
  implements QVOneClickZDCWorkAreaDelegate, QVOneClickZDCRequirementsDelegate
{
  protected readonly playersController = new QVOneClickZDCWorkAreaViewController();
  /**
   * Stays undefined when the set has no challenge with the given id; the players pane then stands
   * alone.
   */
  protected requirementsController: QVOneClickZDCRequirementsViewController | undefined;
  private squadConflictPopup: QVOneClickZDCSquadConflictPopupViewController | undefined;

  initWithZDCSet(set: QVZDCSetEntity, challengeId: number): void {
    if (this.initialized) return;
    this.playersController.initWithZDCSet(set, challengeId);
    this.playersController.setWorkAreaDelegate(this);
    this.addChildViewController(this.playersController);
    const challenge = set.getChallenge(challengeId);
    // The requirements model can't be built without the challenge, so the whole pane depends on
    // it.
    if (challenge) {
      this.requirementsController = new QVOneClickZDCRequirementsViewController();
      this.requirementsController.initWithViewModel(new QVOneClickZDCRequirementsViewModel(set, challenge));
      this.requirementsController.setRequirementsDelegate(this);
      this.addChildViewController(this.requirementsController);
    }
    this.init();
  }

  override dealloc(): void {
    // The popup can still be open when this controller goes. Ending the observation keeps its exit
    // from being reported to a controller that is no longer in use.
    this.squadConflictPopup?.onExit.unobserve(this);
    this.squadConflictPopup = undefined;
    super.dealloc();
  }

  selectionChanged(_workArea: KXViewController, hasSelection: boolean): void {
    this.requirementsController?.setReviewEnabled(hasSelection);
  }

  /**
   * Does nothing until the players pane has a view model. The count covers only selected players
   * who are in a squad, and `shouldWarn` decides whether it calls for the popup.
   */
  reviewSelection(_pane: KXViewController, requirements: QVOneClickZDCRequirementsViewModel): void {
    const workArea = this.playersController.getViewModel();
    if (!workArea) return;
    const count = workArea.getSelectedInSquadCount();
    if (!QVOneClickZDCSquadConflictPopupViewController.shouldWarn(count)) {
      this.pushReview(workArea, requirements);
      return;
    }
    // While a popup is held, another tap presents none, as `??=` skips the call. The last callback
    // empties the field, so a later tap can warn again with a fresh count.
    this.squadConflictPopup ??= QVOneClickZDCSquadConflictPopupViewController.present(
      this,
      count,
      () => this.pushReview(workArea, requirements),
      () => (this.squadConflictPopup = undefined),
    );
  }

  private pushReview(workArea: QVOneClickZDCWorkAreaViewModel, requirements: QVOneClickZDCRequirementsViewModel): void {
    const stack = this.getNavigationController();
    // Checked before the review is made, so that no controller is built that can't be shown.
    if (!stack) return;
    const review = new QVOneClickZDCReviewSplitViewController();
    review.initWithReview(workArea, requirements);
    stack.pushViewController(review, true);
  }
}
