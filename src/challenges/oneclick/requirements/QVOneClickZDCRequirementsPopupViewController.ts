/*
 * Shows a challenge's requirements and its set's rewards in a popup with a button that leads on.
 * The view model is handed over at the start, drawn when the popup appears and released with it.
 * For a challenge that can expire, a clock redraws the remaining time each second until the popup
 * begins to disappear. The button only notifies onConfirm; what follows, closing included, is left
 * to the observer.
 */
import { isPhone } from '../../../core/appMain.ts';
import { ScreenClock } from '../../../core/base/ScreenClock.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { services } from '../../../registries.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { QVZDCRequirementsPopupView } from '../../details/QVZDCRequirementsPopupView.ts';
import type { QVOneClickZDCRequirementsViewModel } from './QVOneClickZDCRequirementsViewModel.ts';

const WIDTH = '400px';

/** Shows on phones what the challenge asks for while players are being chosen. Its button leads on to the review. */
export class QVOneClickZDCRequirementsPopupViewController extends BasePopupViewController<QVZDCRequirementsPopupView> {
  readonly onConfirm = new KXObservable();
  private viewModel: QVOneClickZDCRequirementsViewModel | undefined;
  private reviewEnabled = false;
  /**
   * Created idle. It starts in viewDidAppear, and only for a challenge that can expire, so other
   * challenges cause no redraws.
   */
  private readonly expiryInterval = new ScreenClock(MS_PER_SECOND, () => this.updateExpiry());

  initWithViewModel(viewModel: QVOneClickZDCRequirementsViewModel, reviewEnabled: boolean): void {
    // The popup owns the view model it is given. On a second call the new one is released at once,
    // since nothing else here would do it, and the first stays in use.
    if (this.initialized) {
      viewModel.dealloc();
      return;
    }
    this.viewModel = viewModel;
    this.reviewEnabled = reviewEnabled;
    // On a phone the popup is exactly 400px wide. Elsewhere 400px is the least, and the content
    // may make it wider.
    this.modalDisplayDimensions = isPhone() ? { width: WIDTH } : { minWidth: WIDTH };
    this.init();
  }

  protected override _getViewInstanceFromData(): QVZDCRequirementsPopupView {
    return new QVZDCRequirementsPopupView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { CONFIRM, EXIT } = QVZDCRequirementsPopupView.Event;
    this.getView().addTarget(this, this.closePopup, EXIT);
    this.getView().addTarget(this, () => this.onConfirm.notify(), CONFIRM);
  }

  override viewDidAppear(): void {
    const { viewModel } = this;
    if (viewModel) {
      const view = this.getView();
      const challenge = viewModel.getChallenge();
      view.render(challenge, viewModel.getSetAwards(), true, viewModel.isSingleChallenge());
      view.setConfirmText(services.Localization.localize('zdc.oneclick.workarea.reviewselection'));
      // This is the value passed at the start. It is not followed afterwards, so a selection that
      // changes while the popup is open does not alter the button.
      view.setConfirmEnabled(this.reviewEnabled);
      if (challenge.expirable) this.expiryInterval.start();
    }
    super.viewDidAppear();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // Stopped before the popup is gone, so that no tick draws into a view that is on its way out.
    this.expiryInterval.stop();
  }

  override dealloc(): void {
    this.expiryInterval.dealloc();
    this.onConfirm.dealloc();
    // Released here because initWithViewModel took it over; callers must not go on using it.
    this.viewModel?.dealloc();
    super.dealloc();
  }

  private updateExpiry(): void {
    if (this.viewModel) this.getView().renderExpiry(this.viewModel.getChallenge());
  }
}
