/*
 * Lays out the page for the rewards of a season that has ended: a picture, two texts and one
 * button. The view holds no texts of its own; its controller sets them after init(). A tap on the
 * button leaves as CLAIM_REWARD, and the controller switches the button off and on around the
 * request.
 */
import { textEnum } from '../../../../core/base/enums.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { KXImageView } from '../../../../ui/controls/images/KXImageView.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import './seasonEnded.css';

/** A season that is over, with rewards that wait. */
export class QVClaimCampaignRewardsView extends KXTargetActionView {
  static readonly Event = textEnum({ CLAIM_REWARD: 'QVClaimCampaignRewardsView.CLAIM_REWARD' });
  private _crest!: KXImageView;
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private _claimBtn!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._crest = this._own(new KXImageView());
    this._crest.addClass('qv-claim-campaign-rewards-view--crest');
    this._claimBtn = this._own(new QVStandardButtonControl());
    this._claimBtn.addClass('primary');
    return el(
      'div.qv-claim-campaign-rewards-view',
      el(
        'div.qv-claim-campaign-rewards-view--container',
        this._crest,
        (this.__title = el('h1.qv-claim-campaign-rewards-view--title')),
        (this.__description = el('p.qv-claim-campaign-rewards-view--description')),
        this._claimBtn,
      ),
    );
  }

  override init(): void {
    super.init();
    const { CLAIM_REWARD } = QVClaimCampaignRewardsView.Event;
    // The picture is the same for each season, so it is set here and needs no setter.
    this._crest.src = 'images/objectives/generic.png';
    this._claimBtn.init();
    // The button's TAP is turned into the view's own event, so that a listener needs to know
    // nothing of the button inside.
    this._claimBtn.addTarget(this, () => this._triggerActions(CLAIM_REWARD), EventType.TAP);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setButtonLabel(text: string): void {
    this._claimBtn.setText(text);
  }

  /**
   * While this is off a second tap must not start another claim; the controller turns it on again
   * only after a failure.
   */
  setButtonInteractionState(on: boolean): void {
    this._claimBtn.setInteractionState(on);
  }
}
