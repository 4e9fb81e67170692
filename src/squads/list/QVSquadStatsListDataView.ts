/*
 * Shows a star rating and a chemistry value, each with its label. The labels are written once in
 * init; the values come later through setters that don't depend on one another. The owner can
 * switch the chemistry part on and off without touching the rating.
 */
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVSquadStarRatingView } from '../overview/QVSquadStarRatingView.ts';
import { showChemistry } from '../overview/showChemistry.ts';
import './QVSquadStatsListDataView.css';

/** A squad's rating and chemistry, in a list or on a tile. */
export class QVSquadStatsListDataView extends KXView {
  private _rating!: QVSquadStarRatingView;
  private __ratingLabel!: HTMLElement;
  /**
   * Holds both the value and its label, so that switching it leaves neither behind alone.
   */
  private __chemistryBlock!: HTMLElement;
  private __chemistry!: HTMLElement;
  private __chemistryLabel!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._rating = this._own(new QVSquadStarRatingView());
    this.__chemistryBlock = el(
      'span.chemistry',
      (this.__chemistry = el('span.qv-squad-summary-value')),
      (this.__chemistryLabel = el('span.qv-squad-summary-label')),
    );
    return el(
      'div.qv-squad-summary-stats',
      el('span.rating', this._rating, (this.__ratingLabel = el('span.qv-squad-summary-label'))),
      this.__chemistryBlock,
    );
  }

  override init(): void {
    super.init();
    // The stars are made in _generate but need an init of their own before a rating is set.
    this._rating.init();
    this.__ratingLabel.textContent = services.Localization.localize('squads.rating');
    this.__chemistryLabel.textContent = services.Localization.localize('squad.chemistry.label');
  }

  setRating(rating: number): void {
    this._rating.setRating(rating);
  }

  setChemistry(points: number): void {
    // Only the value element is handed over; the label beside it stays as init wrote it.
    showChemistry(this.__chemistry, points);
  }

  /** A team of the week has none to show. */
  setChemistryDisplay(on: boolean): void {
    DOMKit.toggleDisroroDezov(this.__chemistryBlock, on);
  }
}
