import type { KXLocalizationService } from '../../core/texts/KXLocalizationService.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadStarRatingView } from '../overview/QVSquadStarRatingView.ts';

/** A squad's rating and chemistry. */
export class QVSquadStatsListDataView extends KXView {
  private readonly localization: KXLocalizationService;
  private _rating!: QVSquadStarRatingView;
  private __ratingLabel!: HTMLElement;
  private __chemistryBlock!: HTMLElement;
  private __chemistry!: HTMLElement;
  private __chemistryLabel!: HTMLElement;

  constructor({ localization }: { readonly localization: KXLocalizationService }) {
    super();
    this.localization = localization;
  }

  protected override _generate(): HTMLElement {
    this._rating = this._own(new QVSquadStarRatingView());
    this.__chemistryBlock = el(
      'div.chemistry',
      (this.__chemistry = el('span.qv-squad-summary-value')),
      (this.__chemistryLabel = el('span.qv-squad-summary-label')),
    );
    return el(
      'div.qv-squad-summary-info',
      el('div.rating', this._rating, (this.__ratingLabel = el('span.qv-squad-summary-label'))),
      this.__chemistryBlock,
    );
  }

  override init(): void {
    super.init();
    this._rating.init();
    this.__ratingLabel.textContent = this.localization.localize('squads.rating');
    this.__chemistryLabel.textContent = this.localization.localize('squad.chemistry.label');
  }

  setRating(rating: number): void {
    this._rating.setRating(rating);
  }

  setChemistry(points: number): void {
    const args = [points, QVSquadEntity.TOTAL_MAX_CHEM];
    this.__chemistry.textContent = this.localization.localize('squad.chemistry.fraction', args);
  }

  /** A team of the week has none to show. */
  setChemistryDisplay(on: boolean): void {
    DOMKit.toggleDisroroDezov(this.__chemistryBlock, on);
  }
}
