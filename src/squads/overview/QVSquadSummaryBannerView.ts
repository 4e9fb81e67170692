/*
 * Gathers a squad's rating, chemistry, formation and leading chemistry entries in one banner. The
 * fixed parts are built once and get their labels in init; after that the owner pushes in each
 * value through its own setter. Entry views are the exception: they are made afresh with each
 * list, and this class keeps them so that it can release them.
 */
import { isPhone } from '../../core/appMain.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { QVSquadParameterChemistryVO } from '../data/chemistry/QVSquadParameterChemistryVO.ts';
import { QVSquadChemistrySummaryEntryView } from './chemistry/QVSquadChemistrySummaryEntryView.ts';
import { QVChemistryButtonControl } from './QVChemistryButtonControl.ts';
import { QVSquadStarRatingView } from './QVSquadStarRatingView.ts';
import './QVSquadSummaryBannerView.css';
import { showChemistry } from './showChemistry.ts';

/** How many clubs, leagues and nations there is room for. */
const SHOWN_ENTRIES = 3;
/** Letters of a formation's name, such as "4-3-3". */
const SHORT_NAME = 7;

/** What a squad amounts to, above its pitch. Other kinds of squads have other parts in it. */
export class QVSquadSummaryBannerView extends KXView {
  protected _starRating!: QVSquadStarRatingView;
  protected __formation!: HTMLElement;
  private __ratingLabel!: HTMLElement;
  private __chemistry!: HTMLElement;
  private __chemistryLabel!: HTMLElement;
  private _chemistryButton!: QVChemistryButtonControl;
  private __entries!: HTMLElement;
  private entryViews: QVSquadChemistrySummaryEntryView[] = [];

  protected override _generate(): HTMLElement {
    // The star view and the button are created here but initialised in init, so both steps must
    // come before a setter is used.
    this._starRating = this._own(new QVSquadStarRatingView());
    this._chemistryButton = this._own(new QVChemistryButtonControl());
    return el(
      'div.qv-squad-summary',
      el('div.qv-squad-summary-info', this._starRating, (this.__ratingLabel = el('span.qv-squad-summary-label'))),
      el(
        'div.qv-squad-summary-info.chemistry',
        (this.__chemistry = el('span.qv-squad-summary-value')),
        (this.__chemistryLabel = el('span.qv-squad-summary-label')),
        this._chemistryButton,
      ),
      (this.__formation = el('span.qv-squad-summary-formation')),
      (this.__entries = el('div.qv-squad-summary-entries')),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._starRating.init();
    this.__ratingLabel.textContent = Localization.localize('squads.rating');
    this.__chemistryLabel.textContent = Localization.localize('squad.chemistry.label');
    this._chemistryButton.init();
    // The button gets the same text as the visible label beside it as its accessible name.
    this._chemistryButton.setAccessibleName(Localization.localize('squad.chemistry.label'));
  }

  /** `animate` is for a rating that has changed before the user's eyes. */
  setRating(value: number, animate = false): void {
    this._starRating.setRating(value, animate);
  }

  setChemistry(points: number): void {
    showChemistry(this.__chemistry, points);
  }

  /** Takes what counts most first. Phones have no room for it. */
  setChemistryEntries(entries: readonly QVSquadParameterChemistryVO[]): void {
    // Clearing comes before the phone check, so a phone ends up with no entries whatever was there
    // before.
    this.clearEntries();
    if (isPhone()) return;
    // Nothing is sorted here: the caller's order decides. Of five entries the first three are
    // shown and the last two dropped.
    this.entryViews = entries.slice(0, SHOWN_ENTRIES).map((entry) => {
      const view = new QVSquadChemistrySummaryEntryView();
      view.init();
      view.render(entry);
      this.addSubview(view, this.__entries);
      return view;
    });
    this.layoutSubviews();
  }

  setFormation(displayName: string): void {
    this.__formation.textContent = displayName;
    // "4-3-3" has 5 characters and stays normal, while "4-1-2-1-2" has 9 and is marked long. The
    // class is switched both ways, so a short name after a long one loses it.
    this.__formation.classList.toggle('long', displayName.length > SHORT_NAME);
  }

  /** Opens the chemistry popup. */
  getShowChemistryButton(): QVChemistryButtonControl | undefined {
    return this._chemistryButton;
  }

  override dealloc(): void {
    this.clearEntries();
    super.dealloc();
  }

  private clearEntries(): void {
    // The array is emptied in the same step, which lets setChemistryEntries and dealloc both call
    // this without releasing a view twice.
    for (const view of this.entryViews.splice(0)) view.dealloc();
  }
}
