/*
 * Limits a percentage to the range from 0 to 100 and sets it as the width of the fill element, so
 * 130 gives a full row.
 */
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVStarRatingView.css';

/** Five stars, of which a part shines. */
export class QVStarRatingView extends KXView {
  private __fill!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('span.qv-star-rating', (this.__fill = el('span.qv-star-rating--fill')));
  }

  setRatingPercent(percent: number): void {
    this.__fill.style.width = `${Math.max(0, Math.min(percent, 100))}%`;
  }
}
