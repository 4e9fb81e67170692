/*
 * Shows the requirements in a pane, keeps their expiry current and reports a tap on the button to
 * its delegate. The content is rendered once, on first appearance, while the button state and the
 * expiry are renewed on each one. Unlike the review, this pane owns its view model and releases it
 * in dealloc.
 */
import { ScreenClock } from '../../../core/base/ScreenClock.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { services } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVZDCRequirementsView } from '../../details/QVZDCRequirementsView.ts';
import type { QVOneClickZDCRequirementsViewModel } from '../requirements/QVOneClickZDCRequirementsViewModel.ts';

export interface QVOneClickZDCRequirementsDelegate {
  reviewSelection(
    pane: QVOneClickZDCRequirementsViewController,
    requirements: QVOneClickZDCRequirementsViewModel,
  ): void;
}

/** On tablets, what the challenge asks for, beside the players to choose from. Its button leads on to the review. */
export class QVOneClickZDCRequirementsViewController extends KXViewController<QVZDCRequirementsView> {
  private viewModel: QVOneClickZDCRequirementsViewModel | undefined;
  private reviewEnabled = false;
  /**
   * Guards against rendering twice and tells setReviewEnabled whether the view is ready to take
   * the state.
   */
  private hasRendered = false;
  private readonly expiryInterval = new ScreenClock(MS_PER_SECOND, () => this.updateExpiry());
  private requirementsDelegate: QVOneClickZDCRequirementsDelegate | undefined;

  initWithViewModel(viewModel: QVOneClickZDCRequirementsViewModel): void {
    if (this.initialized) {
      // The pane keeps its first view model. Since ownership passes with the call, the one not
      // kept is released here.
      viewModel.dealloc();
      return;
    }
    this.viewModel = viewModel;
    this.init();
  }

  setRequirementsDelegate(delegate: QVOneClickZDCRequirementsDelegate): void {
    this.requirementsDelegate = delegate;
  }

  setReviewEnabled(enabled: boolean): void {
    // Stored in any case, because the call may come before the first appearance; viewDidAppear
    // then applies it.
    this.reviewEnabled = enabled;
    if (this.hasRendered) this.getView().setConfirmEnabled(enabled);
  }

  protected override _getViewInstanceFromData(): QVZDCRequirementsView {
    return new QVZDCRequirementsView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().addTarget(this, this.onReviewSelection, QVZDCRequirementsView.Event.CONFIRM);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const { viewModel } = this;
    if (!viewModel) return;
    if (!this.hasRendered) this.render(viewModel);
    this.getView().setConfirmEnabled(this.reviewEnabled);
    // Drawn once regardless of the clock, which is started only for a challenge that can expire.
    this.updateExpiry();
    if (viewModel.getChallenge().expirable) this.expiryInterval.start();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // No ticks are needed while the pane is out of sight; viewDidAppear starts the clock again.
    this.expiryInterval.stop();
  }

  override dealloc(): void {
    // The clock goes first, as its callback reads the view model and the view.
    this.expiryInterval.dealloc();
    this.viewModel?.dealloc();
    this.requirementsDelegate = undefined;
    super.dealloc();
  }

  private render(viewModel: QVOneClickZDCRequirementsViewModel): void {
    const view = this.getView();
    view.render(viewModel.getChallenge(), viewModel.getSetAwards(), true, viewModel.isSingleChallenge());
    view.setConfirmText(services.Localization.localize('zdc.oneclick.workarea.reviewselection'));
    this.hasRendered = true;
  }

  private updateExpiry(): void {
    // The clock is created with the instance, before there is a view model, hence the test.
    if (this.viewModel) this.getView().renderExpiry(this.viewModel.getChallenge());
  }

  private onReviewSelection(): void {
    if (this.viewModel) this.requirementsDelegate?.reviewSelection(this, this.viewModel);
  }
}
