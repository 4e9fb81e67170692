/*
 * Adds a picture to a piece of the track and sets it for either a tier or a rank. The label that
 * the base class made moves in beside the picture, so the two stand together.
 */
import { el } from '../../../../ui/base/el.ts';
import { KXImageView } from '../../../../ui/controls/images/KXImageView.ts';
import { QVGameModesTierProgressBarView } from './QVGameModesTierProgressBarView.ts';
import { getTierPicture, RANKED_PICTURE } from './tierPictures.ts';

/** The piece of the track that leads to a tier, with the tier's picture at its end. */
export class QVVorthalTierProgressBarView extends QVGameModesTierProgressBarView {
  private _image!: KXImageView;

  protected override _generate(): HTMLElement {
    // The base class has to build first, as its root and label are used below.
    const root = super._generate();
    root.classList.add('qv-vorthal-mode-tier-progress-bar-view');
    this._image = this._own(new KXImageView());
    root.append(el('div.qv-vorthal-mode-tier-progress-bar-view--image', this._image, this.__label));
    return root;
  }

  setTier(level: number): void {
    this._image.src = getTierPicture(level);
  }

  setRank(firstRank: number): void {
    // setTier doesn't take this class off again, so one bar serves one kind of tier.
    this.addClass('rank');
    this._image.src = RANKED_PICTURE;
    this.setProgressLabel(String(firstRank));
  }
}
