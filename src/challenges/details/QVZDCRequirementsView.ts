/*
 * Shows a challenge next to the list it was picked from: title, details with rewards as rows, a
 * button and the expiry line. Label and enabled state of the button are both derived from the
 * challenge's status on each render. A tap is passed on as CONFIRM, and the listener decides where
 * it leads. The host can hide the button bar or the expiry line.
 */
import { textEnum } from '../../core/base/enums.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import { QVZDCChallengeDetailsView } from './QVZDCChallengeDetailsView.ts';
import { QVZDCExpiryTimerLabelView } from './QVZDCExpiryTimerLabelView.ts';

/**
 * The order matters: a challenge not yet started or already completed keeps its own text whatever
 * its end time, so only one in between can read as expired.
 */
function findConfirmText(challenge: QVZDCChallengeEntity): string {
  if (challenge.hasNotStarted()) return 'zdc.overlay.btn.startChallenge';
  if (challenge.isCompleted()) return 'zdc.challenge.status.complete';
  return challenge.hasExpired() ? 'zdc.sets.expired' : 'zdc.overlay.btn.goToChallenge';
}

/** A challenge beside the list it stands in, with the button that leads into it. */
export class QVZDCRequirementsView extends KXTargetActionView {
  static readonly Event = textEnum({ CONFIRM: 'QVZDCRequirementsPopupView.Event.CONFIRM' });

  private __title!: HTMLElement;
  private _details!: QVZDCChallengeDetailsView;
  private __buttonBar!: HTMLElement;
  private _confirmButton!: QVStandardButtonControl;
  private _expiry!: QVZDCExpiryTimerLabelView;
  /**
   * Remembered here because the expiry label sets its own display on each render and would
   * otherwise show itself again.
   */
  private _expiryEnabled = true;

  protected override _generate(): HTMLElement {
    this._details = this._own(new QVZDCChallengeDetailsView());
    this._confirmButton = this._own(new QVStandardButtonControl());
    this._confirmButton.addClass('primary');
    this._expiry = this._own(new QVZDCExpiryTimerLabelView());
    this._expiry.addClass('qv-zdc-requirements-view--expiry');
    return el(
      'div.qv-zdc-requirements-view',
      el('header', (this.__title = el('h1'))),
      this._details,
      (this.__buttonBar = el('footer', this._confirmButton)),
      this._expiry,
    );
  }

  override init(): void {
    super.init();
    for (const part of [this._details, this._confirmButton, this._expiry]) part.init();
    this._confirmButton.addTarget(this, this.bubbleEvent, EventType.TAP);
  }

  render(
    challenge: QVZDCChallengeEntity,
    setAwards: readonly QVRewardVO[],
    showPlayerCount: boolean,
    useSetRewards: boolean,
  ): void {
    this.__title.textContent = challenge.name;
    this._details.renderWithTableRows(challenge, setAwards, showPlayerCount, useSetRewards);
    this.setConfirmText(services.Localization.localize(findConfirmText(challenge)));
    // Set on every render, since the same view may show one challenge after another. A completed
    // one is disabled, and one in progress is enabled until hasExpired. Unmet requirements do not
    // matter, because the button leads into the challenge and does not submit it.
    this.setConfirmEnabled(challenge.hasNotStarted() || (challenge.isInProgress() && !challenge.hasExpired()));
    this.renderExpiry(challenge);
  }

  renderExpiry(challenge: QVZDCChallengeEntity): void {
    if (this._expiryEnabled) this._expiry.render(challenge);
  }

  setConfirmText(text: string): void {
    this._confirmButton.setText(text);
  }

  setConfirmEnabled(on: boolean): void {
    this._confirmButton.setInteractionState(on);
  }

  setButtonBarDisplay(on: boolean): void {
    // An empty value removes the inline style, so the stylesheet decides the display again.
    this.__buttonBar.style.display = on ? '' : 'none';
  }

  /** Once it is off, no challenge brings it back. */
  setExpiryDisplay(on: boolean): void {
    this._expiryEnabled = on;
    // Turning it on shows nothing by itself; the line returns with the next render or
    // renderExpiry, and only if the challenge can expire.
    if (!on) this._expiry.setDisplay(false);
  }

  /**
   * Leaves out the details of the tap, so listeners get the bare event.
   */
  private bubbleEvent(): void {
    this._triggerActions(QVZDCRequirementsView.Event.CONFIRM);
  }
}
