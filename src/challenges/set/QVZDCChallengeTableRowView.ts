/*
 * Draws one challenge as a pressable row with a picture, a title and either a status text or a
 * score. `_generate` builds both variants at once, and `render` decides from the challenge which
 * of them is visible. A press on the row goes out as a `TAP` action, so the row itself doesn't
 * know what opening a challenge means.
 */
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';

const DEFAULT_PICTURE = 'images/zdc/zdcDefaultChallengeTile.png';

/**
 * Tests in order: not started, then in progress. Whatever is neither counts as complete, so a
 * further state would be shown as complete too.
 */
function getStatusKey(challenge: QVZDCChallengeEntity): string {
  if (challenge.hasNotStarted()) return 'zdc.challenge.status.notStarted';
  return challenge.isInProgress() ? 'zdc.challenge.status.inProgress' : 'zdc.challenge.status.complete';
}

/** A challenge in the list of its set. */
export class QVZDCChallengeTableRowView extends KXTargetActionView {
  private _image!: KXImageView;
  private __title!: HTMLElement;
  private __status!: HTMLElement;
  private __score!: HTMLElement;
  private __scoreValue!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._image = this._own(new KXImageView());
    this._image.addClass('qv-zdc-challenge-table-row-view--image');
    // The fields for title, status and score are assigned while the tree is being put together.
    // Until this has run they are undefined, and `setTitle` and `render` would throw.
    return el(
      'div.qv-zdc-challenge-table-row-view.k-row',
      this._image,
      el(
        'div.qv-zdc-challenge-table-row-view--content',
        (this.__title = el('h3.qv-zdc-challenge-table-row-view--title')),
        (this.__status = el('span.qv-zdc-challenge-table-row-view--status')),
        (this.__score = el(
          'div.qv-zdc-challenge-table-row-view--score',
          el('span.qv-zdc-challenge-table-row-view--score-icon'),
          (this.__scoreValue = el('span.qv-zdc-challenge-table-row-view--score-value')),
        )),
      ),
    );
  }

  override init(): void {
    super.init();
    this._actAsButton();
    this.setInteractionState(true);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  render(challenge: QVZDCChallengeEntity): void {
    this.toggleClass('complete', challenge.isCompleted());
    // Set before `src`, so that a failing picture finds the handler in place. The handler takes
    // itself off before it asks for the default picture; if that one failed as well, it would
    // otherwise ask for it again and again.
    this._image.onerror = () => {
      this._image.onerror = undefined;
      this._image.src = DEFAULT_PICTURE;
    };
    this._image.src = AssetLocationUtils.getZedwickImageUri(challenge.assetId);
    // Score and status exclude each other: a one-click challenge shows the score and hides the
    // status, any other does the reverse. Both are set on each call, so a row can be rendered
    // again for another kind of challenge.
    this.__score.style.display = challenge.isOneClickChallenge ? 'flex' : 'none';
    this.__status.hidden = challenge.isOneClickChallenge;
    if (challenge.isOneClickChallenge) this.showScore(challenge);
    else this.__status.textContent = services.Localization.localize(getStatusKey(challenge));
  }

  protected override _getPressElement(): HTMLElement {
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }

  private showScore({ submittedScore, scoreRequirement }: QVZDCChallengeEntity): void {
    const { Localization } = services;
    // The order matters, since the text takes the numbers by position: first what has been handed
    // in, then what is required.
    const scores = [submittedScore, scoreRequirement].map((score) => Localization.localizeNumber(score));
    this.__scoreValue.textContent = Localization.localize('zdc.requirements.fraction', scores);
  }
}
