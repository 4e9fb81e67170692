/*
 * Puts one requirements view into a layer that can be switched on and off, and passes each
 * challenge given to it straight on to that view. A tap is reported as an action; hiding the layer
 * is up to whoever calls setNotificationDisplay().
 */
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import { QVZDCChallengeRequirementsView } from '../details/QVZDCChallengeRequirementsView.ts';
import './QVZDCRequirementsNotificationView.css';

/** What a challenge asks for, over its pitch. A tap closes it. */
export class QVZDCRequirementsNotificationView extends KXTargetActionView {
  private _requirements!: QVZDCChallengeRequirementsView;

  protected override _generate(): HTMLElement {
    this._requirements = this._own(new QVZDCChallengeRequirementsView());
    return el('div.qv-zdc-requirements-notification-view', this._requirements);
  }

  renderChallengeRequirements(challenge: QVZDCChallengeEntity, showPlayerCount = false): void {
    this._requirements.renderChallengeRequirements(challenge, showPlayerCount);
  }

  /**
   * Input and the 'show' class are switched together, so that the layer does not take taps while
   * it is hidden.
   */
  setNotificationDisplay(on: boolean): void {
    this.setInteractionState(on);
    this.toggleClass('show', on);
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
