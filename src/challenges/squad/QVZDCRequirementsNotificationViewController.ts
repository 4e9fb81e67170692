/*
 * Ties a requirements layer to one challenge for as long as it is on screen: it draws once on
 * appearing, then again whenever the challenge's data changes or it is saved, and lets go of the
 * challenge on disappearing.
 */
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import { QVZDCRequirementsNotificationView } from './QVZDCRequirementsNotificationView.ts';

/** Keeps the requirements over the pitch up to date. */
export class QVZDCRequirementsNotificationViewController extends KXViewController<QVZDCRequirementsNotificationView> {
  private _challenge: QVZDCChallengeEntity | undefined;

  initWithZDCChallenge(challenge: QVZDCChallengeEntity): void {
    if (this.initialized) return;
    this._challenge = challenge;
    this.init();
  }

  protected override _getViewInstanceFromData(): QVZDCRequirementsNotificationView {
    return new QVZDCRequirementsNotificationView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this._challenge?.onDataChange.observe(this, this.render);
    this._challenge?.onSave.observe(this, this.render);
    // Covers what changed while nobody was observing.
    this.render();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.stopObserving();
  }

  override dealloc(): void {
    // For a controller that is dropped while still observing; otherwise the challenge would go on
    // calling it.
    this.stopObserving();
    super.dealloc();
  }

  private render(): void {
    if (this._challenge) this.getView().renderChallengeRequirements(this._challenge, true);
  }

  private stopObserving(): void {
    this._challenge?.onDataChange.unobserve(this);
    this._challenge?.onSave.unobserve(this);
  }
}
