/*
 * Lays out a challenge as a popup: title and close button, details with the reward carousel, a
 * confirm button and the expiry line. Taps on the two buttons become the view's own EXIT and
 * CONFIRM events, and what follows from them is left to the listener. A render fills all parts,
 * while renderExpiry can be called alone to keep the remaining time current.
 */
import { textEnum } from '../../core/base/enums.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import { QVZDCChallengeDetailsView } from './QVZDCChallengeDetailsView.ts';
import { QVZDCExpiryTimerLabelView } from './QVZDCExpiryTimerLabelView.ts';

/** A challenge over the screen it belongs to, with the button for what comes next in it. */
export class QVZDCRequirementsPopupView extends KXTargetActionView {
  /**
   * The names under which listeners register; addTarget and removeTarget have to be given the same
   * one.
   */
  static readonly Event = textEnum({
    CONFIRM: 'QVZDCRequirementsPopupView.Event.CONFIRM',
    EXIT: 'QVZDCRequirementsPopupView.Event.EXIT',
  });

  private __title!: HTMLElement;
  private _exitButton!: QVImageButtonControl;
  private _details!: QVZDCChallengeDetailsView;
  private _confirmButton!: QVStandardButtonControl;
  private _expiry!: QVZDCExpiryTimerLabelView;

  protected override _generate(): HTMLElement {
    this._exitButton = this._own(new QVImageButtonControl());
    this._exitButton.addClass('exit-btn');
    this._details = this._own(new QVZDCChallengeDetailsView());
    this._confirmButton = this._own(new QVStandardButtonControl());
    this._confirmButton.addClass('primary');
    this._expiry = this._own(new QVZDCExpiryTimerLabelView());
    this._expiry.addClass('qv-zdc-requirements-popup--expiry');
    return el(
      'div.qv-zdc-requirements-popup',
      el('header', (this.__title = el('h1')), this._exitButton),
      this._details,
      el('footer', this._confirmButton),
      this._expiry,
    );
  }

  override init(): void {
    super.init();
    const { CONFIRM, EXIT } = QVZDCRequirementsPopupView.Event;
    // The parts are created in _generate but initialised here, before their handlers are added.
    for (const part of [this._exitButton, this._details, this._confirmButton, this._expiry]) part.init();
    this._exitButton.setAccessibleName(services.Localization.localize('button.close'));
    this._exitButton.addTarget(this, () => this._triggerActions(EXIT), EventType.TAP);
    this._confirmButton.addTarget(this, () => this._triggerActions(CONFIRM), EventType.TAP);
  }

  render(
    challenge: QVZDCChallengeEntity,
    setAwards: readonly QVRewardVO[],
    showPlayerCount: boolean,
    useSetRewards: boolean,
  ): void {
    this.__title.textContent = challenge.name;
    this._details.renderWithCarousel(challenge, setAwards, showPlayerCount, useSetRewards);
    this.renderConfirm(challenge);
    this.renderExpiry(challenge);
  }

  /**
   * Separate from render so that a clock can refresh the time without touching title, rewards or
   * button.
   */
  renderExpiry(challenge: QVZDCChallengeEntity): void {
    this._expiry.render(challenge);
  }

  setConfirmText(text: string): void {
    this._confirmButton.setText(text);
  }

  setConfirmEnabled(on: boolean): void {
    this._confirmButton.setInteractionState(on);
  }

  /**
   * The button starts a challenge that is not in progress, which includes a completed one, and
   * submits one that is. Submitting needs met requirements and a challenge for which hasExpired is
   * still false.
   */
  private renderConfirm(challenge: QVZDCChallengeEntity): void {
    const { Localization } = services;
    if (!challenge.isInProgress()) {
      this.setConfirmText(Localization.localize('zdc.overlay.btn.startChallenge'));
      return;
    }
    // This can differ from the expiry line, which goes by the seconds left. With a grace period of
    // one minute and an end 30 seconds ago, the line says expired while the button still says
    // submit.
    const isOver = challenge.hasExpired();
    this.setConfirmText(Localization.localize(isOver ? 'zdc.sets.expired' : 'zdc.overlay.btn.submitChallenge'));
    if (isOver || !challenge.meetsRequirements()) this.setConfirmEnabled(false);
  }
}
