/*
 * Limits a rating to the range from 0 to 99, writes it as a number and passes the matching fill to
 * the star view.
 */
import { STAR_RATING_THRESHOLDS } from '../../core/constants/appConstants.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVStarRatingView } from './QVStarRatingView.ts';

const HIGHEST_RATING = 99;
/** In per cent of the five stars. */
const HALF_A_STAR = 10;

/** A squad's rating, as a number and as stars. */
export class QVSquadStarRatingView extends KXView {
  private __rating!: HTMLElement;
  private _stars!: QVStarRatingView;

  protected override _generate(): HTMLElement {
    this._stars = this._own(new QVStarRatingView());
    return el(
      'span.qv-squad-star-rating-view',
      (this.__rating = el('span.qv-squad-star-rating-view--rating')),
      this._stars,
    );
  }

  override init(): void {
    super.init();
    this.__rating.textContent = '0';
  }

  setRating(value: number, _animate = false): void {
    const rating = Math.max(0, Math.min(value, HIGHEST_RATING));
    this.__rating.textContent = String(rating);
    this._stars.setRatingPercent(this.calculateFillWidthFromRating(rating));
  }

  calculateFillWidthFromRating(rating: number): number {
    // The position of the first threshold that the rating does not exceed is the number of half
    // stars, so the thresholds must rise. Position 2 gives 20 per cent; a rating above them all
    // gives 100.
    const halves = STAR_RATING_THRESHOLDS.findIndex((threshold) => rating <= threshold);
    return halves < 0 ? 100 : HALF_A_STAR * halves;
  }
}
