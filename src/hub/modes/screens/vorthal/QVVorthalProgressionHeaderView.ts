/*
 * Builds the header for the squad matches and turns a score or a rank into the filled share of its
 * bar. It creates the elements that the base class's setters write to, and adds a picture, the
 * weekly points and a label at the far end. setTier and setRank share one picture and one text, so
 * each of them overwrites what the other has set. The caller gives the ends of the range, and
 * setTierPoints and setRankPoints make percentages of them.
 */
import { QVProgressBarView } from '../../../../cards/lists/tables/QVProgressBarView.ts';
import { el } from '../../../../ui/base/el.ts';
import { QVImageButtonControl } from '../../../../ui/controls/QVImageButtonControl.ts';
import { KXImageView } from '../../../../ui/controls/images/KXImageView.ts';
import { QVProgressionHeaderView } from './QVProgressionHeaderView.ts';
import { getTierPicture, RANKED_PICTURE } from './tierPictures.ts';
import './QVVorthalProgressionHeaderView.css';

/** How much of the way from one end to the other is done, in percent. */
function getShare(done: number, start: number, end: number): number {
  // The divisor is at least 1, so a range whose ends are equal doesn't divide by zero. A score of
  // 150 between 100 and 199 gives 50 / 99, about 50.5 percent.
  return (done / Math.max(end - start, 1)) * 100;
}

/** The user's tier or rank in the offline squad matches, and the way to the next one. */
export class QVVorthalProgressionHeaderView extends QVProgressionHeaderView {
  private _image!: KXImageView;
  private __tierValue!: HTMLElement;
  private __points!: HTMLElement;
  private secondLabel: HTMLElement | undefined;

  protected override _generate(): HTMLElement {
    this._infoBtn = this._own(new QVImageButtonControl());
    this._infoBtn.addClass('info-btn qv-progression-header-view--button--info');
    const root = el(
      'div.qv-vorthal-mode-progression-header-view.qv-progression-header-view',
      el(
        'div.qv-progression-header-view--body',
        el(
          'div.qv-progression-header-view--image',
          (this._image = this._own(new KXImageView())),
          (this.__tierValue = el('span')),
        ),
        el(
          'div.qv-progression-header-view--meta',
          (this.__title = el('h1.qv-progression-header-view--title')),
          (this.__subtitle = el('span.qv-progression-header-view--subtitle')),
          (this.__points = el('span.qv-vorthal-mode-progression-header-view--points')),
          (this.__countdown = el('span.qv-progression-header-view--countdown')),
        ),
      ),
      this._infoBtn,
      (this.__progressContainer = el(
        'div.qv-vorthal-mode-progression-header-view--progress-container',
        (this._progressBar = this._own(new QVProgressBarView())),
      )),
    );
    // Hidden until the owner has a time to show.
    this.toggleCountdown(false);
    return root;
  }

  /** At the far end of the bar. */
  setProgressSecondLabel(text: string): void {
    // The label is made at the first call and reused later, so repeated calls don't pile up labels
    // in the bar.
    if (!this.secondLabel) {
      this.secondLabel = el('span.qv-vorthal-mode-progression-header-view--required');
      this._progressBar.getRootElement().append(this.secondLabel);
    }
    this.secondLabel.textContent = text;
  }

  setTierPoints(score: number, start: number, end: number): void {
    // From the end of the range on the bar is full, whatever the score.
    this.setProgress(score < end ? getShare(score - start, start, end) : 100);
  }

  /** The best rank is the lowest. */
  setRankPoints(rank: number, start: number, end: number): void {
    // Progress runs from the high number to the low one: in a tier from 2 to 10, rank 4 gives (10
    // - 4) / 8, or 75 percent. A tier of a single rank, such as 1 to 1, shows a full bar.
    this.setProgress(rank < end ? getShare(end - rank, start, end) : 100);
  }

  setTier(level: number): void {
    this._image.src = getTierPicture(level);
    // Clears the number that an earlier setRank may have left on the picture.
    this.__tierValue.textContent = '';
  }

  setRank(rank: number): void {
    this._image.src = RANKED_PICTURE;
    this.__tierValue.textContent = rank < 1000 ? String(rank) : ''; // a longer one has no room; the title tells it
  }

  setWeeklyPointsLabel(text: string): void {
    this.__points.textContent = text;
  }
}
