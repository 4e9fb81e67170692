/*
 * Shows a challenge's details, three buttons and a footer with its status, and keeps no challenge
 * itself. _generate() builds the parts, init() prepares and labels them, and render() fills in the
 * challenge; setRequirements() and the two toggles later renew single pieces without a full
 * drawing. Taps on the buttons are for the owner to observe through the getters, while a row
 * selected in the details is passed on as an action of the panel itself.
 */
import { isPhone } from '../../core/appMain.ts';
import { UIListEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import { QVZDCChallengeDetailsView } from '../details/QVZDCChallengeDetailsView.ts';
import './QVZDCSquadDetailPanelView.css';
import { QVZDCTimerLabelView } from './QVZDCTimerLabelView.ts';

/** What a challenge's squad is for, and what can be done with it as a whole. */
export class QVZDCSquadDetailPanelView extends KXTargetActionView {
  private _details!: QVZDCChallengeDetailsView;
  private _exchangeButton!: QVStandardButtonControl;
  private _squadBuilderButton!: QVStandardButtonControl;
  private _clearSquadButton!: QVStandardButtonControl;
  private __repeat!: HTMLElement;
  private __repeatLabel!: HTMLElement;
  private __expires!: HTMLElement;
  private _expiry!: QVZDCTimerLabelView;

  protected override _generate(): HTMLElement {
    this._details = this._own(new QVZDCChallengeDetailsView());
    this._exchangeButton = this._own(new QVStandardButtonControl());
    this._exchangeButton.addClass('call-to-action primary');
    this._squadBuilderButton = this._own(new QVStandardButtonControl());
    this._clearSquadButton = this._own(new QVStandardButtonControl());
    this._expiry = this._own(new QVZDCTimerLabelView());
    this.__repeatLabel = el('span.label');
    return el(
      'section.SquadPanel.ZDCSquadPanel.qv-content-container',
      el(
        'div.challenge-content.qv-content',
        this._details,
        el('div.zdc-button-container', this._exchangeButton, this._squadBuilderButton, this._clearSquadButton),
        el(
          'footer.zdc-status-container',
          (this.__repeat = el('div.repeat.status', this.__repeatLabel)),
          (this.__expires = el('div.expires.status', this._expiry)),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    // Each part is initialised before it gets its text or a target below, and the list is of use
    // only after _generate() has assigned the fields.
    for (const part of this._getParts()) part.init();
    this._squadBuilderButton.setText(Localization.localize('infopanel.button.squadbuilder'));
    this._clearSquadButton.setText(Localization.localize('infopanel.button.clear'));
    this._exchangeButton.setText(Localization.localize('zdc.overlay.btn.submitChallenge'));
    this._exchangeButton.setDisplay(!isPhone()); // there it stands below the pitch alone
    this._details.addTarget(this, this.bubbleEvent, UIListEvent.ROW_SELECT);
  }

  render(
    challenge: QVZDCChallengeEntity,
    setAwards: readonly QVRewardVO[],
    showPlayerCount: boolean,
    isSingleChallenge: boolean,
  ): void {
    this._details.renderWithTableRows(challenge, setAwards, showPlayerCount, isSingleChallenge, true);
    // The timer gets its end and its expiry state before it starts.
    this._expiry.setEndTime(challenge.endTime);
    this._expiry.setExpiryState(challenge.expirable);
    this._expiry.start();
    // A challenge that is neither expirable nor repeatable leaves the footer with 'no-expire' and
    // 'no-repeat' and the text of 'zdc.status.notrepeatable'.
    this.__expires.classList.toggle('no-expire', !challenge.expirable);
    this.__repeat.classList.toggle('no-repeat', !challenge.repeatable);
    this.__repeatLabel.textContent = services.Localization.localize(
      challenge.repeatable ? 'tile.zdcSets.repeatable' : 'zdc.status.notrepeatable',
    );
  }

  /**
   * For changes after render(): the awards, the timer and the footer stay as they are.
   */
  setRequirements(challenge: QVZDCChallengeEntity, showPlayerCount: boolean): void {
    this._details.setChallengeRequirements(challenge, showPlayerCount);
  }

  toggleExchangeState(on: boolean): void {
    this._exchangeButton.setInteractionState(on);
  }

  toggleClearState(on: boolean): void {
    this._clearSquadButton.setInteractionState(on);
  }

  getSquadBuilderButton(): QVStandardButtonControl {
    return this._squadBuilderButton;
  }

  getClearSquadButton(): QVStandardButtonControl {
    return this._clearSquadButton;
  }

  getExchangeButton(): QVStandardButtonControl {
    return this._exchangeButton;
  }

  /**
   * The parts that init() has to prepare; one added in _generate() has to be listed here too, or
   * the loop in init() passes it over.
   */
  private _getParts(): (QVZDCChallengeDetailsView | QVStandardButtonControl | QVZDCTimerLabelView)[] {
    return [this._details, this._exchangeButton, this._squadBuilderButton, this._clearSquadButton, this._expiry];
  }

  /**
   * The first argument, the details view, is dropped: listeners registered at the panel get the
   * event's name and the selection, and need not know of the view inside.
   */
  private bubbleEvent(_details: object, event: string, selection: unknown): void {
    this._triggerActions(event, selection);
  }
}
