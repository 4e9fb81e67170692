/*
 * Opens the requirements popup for one challenge of a set and keeps its expiry line current. The
 * view is filled and its events are connected once it has appeared, and they are disconnected
 * before it goes. Confirming notifies onConfirm and closes the popup; the close button only closes
 * it.
 */
import { isPhone } from '../../core/appMain.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVZDCRequirementsPopupView } from './QVZDCRequirementsPopupView.ts';

const WIDTH = '400px';
const { CONFIRM, EXIT } = QVZDCRequirementsPopupView.Event;

/** Shows what a challenge asks for. What its button does is up to whoever opens it. */
export class QVZDCRequirementsPopupViewController extends BasePopupViewController<QVZDCRequirementsPopupView> {
  /**
   * Subscribers are dropped with the controller, in dealloc.
   */
  readonly onConfirm = new KXObservable();
  /**
   * Ticks once a second between appearing and disappearing, and is started only for a challenge
   * that can expire.
   */
  private readonly expiryInterval = new ScreenClock(MS_PER_SECOND, () => this._updateExpiry());

  constructor(
    private readonly set: QVZDCSetEntity,
    private readonly challengeId: number,
    private readonly showCustomRequirements: boolean,
  ) {
    super();
    // On phones the width is fixed at 400px; elsewhere that is the least and the popup may grow.
    this.modalDisplayDimensions = isPhone() ? { width: WIDTH } : { minWidth: WIDTH };
  }

  protected override _getViewInstanceFromData(): QVZDCRequirementsPopupView {
    return new QVZDCRequirementsPopupView();
  }

  override viewDidAppear(): void {
    const { challenge, set } = this;
    // If the set has no challenge with this id, the popup appears without content, handlers or
    // clock.
    if (challenge) {
      const view = this.getView();
      view.render(challenge, set.awards, this.showCustomRequirements, set.isSingleChallenge);
      view.addTarget(this, this.closePopup, EXIT);
      view.addTarget(this, this.onConfirmChallenge, CONFIRM);
      if (challenge.expirable) this.expiryInterval.start();
    }
    super.viewDidAppear();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.expiryInterval.stop();
    // Must name the same target, method and event as addTarget in viewDidAppear.
    this.getView().removeTarget(this, this.closePopup, EXIT);
    this.getView().removeTarget(this, this.onConfirmChallenge, CONFIRM);
  }

  override dealloc(): void {
    this.expiryInterval.dealloc();
    this.onConfirm.dealloc();
    super.dealloc();
  }

  /**
   * Looked up by id on each use rather than kept, so the result can be undefined at any tick.
   */
  private get challenge(): QVZDCChallengeEntity | undefined {
    return this.set.getChallenge(this.challengeId);
  }

  private _updateExpiry(): void {
    if (this.challenge) this.getView().renderExpiry(this.challenge);
  }

  private onConfirmChallenge(): void {
    // Subscribers are told first, while the popup is still open.
    this.onConfirm.notify();
    this.closePopup();
  }
}
