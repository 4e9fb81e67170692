/*
 * Shows a challenge's requirements with a back and a confirm button. The requirements are drawn
 * once, on the first appearance, while the confirm button follows the work area's selected count
 * on each appearance and whenever `refreshSelectionState` is called. Taps on either button go to
 * the delegate, which carries them out.
 */
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { QVOneClickZDCRequirementsViewModel } from '../requirements/QVOneClickZDCRequirementsViewModel.ts';
import type { QVOneClickZDCWorkAreaViewModel } from '../workarea/QVOneClickZDCWorkAreaViewModel.ts';
import { QVOneClickZDCReviewRequirementsView } from './QVOneClickZDCReviewRequirementsView.ts';

export interface QVOneClickZDCReviewRequirementsDelegate {
  goBack(pane: QVOneClickZDCReviewRequirementsViewController): void;
  confirmSubmission(pane: QVOneClickZDCReviewRequirementsViewController): void;
}

/** On tablets, what the challenge asks for, beside the players to hand in. Both models belong to others. */
export class QVOneClickZDCReviewRequirementsViewController extends KXViewController<QVOneClickZDCReviewRequirementsView> {
  private requirementsViewModel: QVOneClickZDCRequirementsViewModel | undefined;
  private workAreaViewModel: QVOneClickZDCWorkAreaViewModel | undefined;
  private hasRendered = false;
  private reviewRequirementsDelegate: QVOneClickZDCReviewRequirementsDelegate | undefined;

  /**
   * Stores both models before `init()` and does nothing once initialized, so a pane keeps the
   * first pair it was given.
   */
  initWithViewModels(requirements: QVOneClickZDCRequirementsViewModel, workArea: QVOneClickZDCWorkAreaViewModel): void {
    if (this.initialized) return;
    this.requirementsViewModel = requirements;
    this.workAreaViewModel = workArea;
    this.init();
  }

  setReviewRequirementsDelegate(delegate: QVOneClickZDCReviewRequirementsDelegate): void {
    this.reviewRequirementsDelegate = delegate;
  }

  refreshSelectionState(): void {
    // One selected player is enough to enable the button. Without a work area the count falls back
    // to 0, which disables it.
    this.getView().setConfirmEnabled((this.workAreaViewModel?.getSelectedCount() ?? 0) > 0);
  }

  protected override _getViewInstanceFromData(): QVOneClickZDCReviewRequirementsView {
    return new QVOneClickZDCReviewRequirementsView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { BACK, CONFIRM } = QVOneClickZDCReviewRequirementsView.Event;
    // The delegate is looked up at the moment of the tap, so it may be set after the view has
    // loaded; a tap without one does nothing.
    this.getView().addTarget(this, () => this.reviewRequirementsDelegate?.goBack(this), BACK);
    this.getView().addTarget(this, () => this.reviewRequirementsDelegate?.confirmSubmission(this), CONFIRM);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const { requirementsViewModel: requirements } = this;
    // The view can appear more than once, and the flag keeps a later appearance from drawing the
    // requirements again.
    if (requirements && !this.hasRendered) {
      const challenge = requirements.getChallenge();
      this.getView().render(challenge, requirements.getSetAwards(), true, requirements.isSingleChallenge());
      this.hasRendered = true;
    }
    // Stands outside the condition because the selection may have changed since the last
    // appearance, even though the requirements are not drawn again.
    this.refreshSelectionState();
  }

  override dealloc(): void {
    this.reviewRequirementsDelegate = undefined;
    super.dealloc();
  }
}
