import { QVSquadSlotChemistryPointsView } from '../../../cards/lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { QVSquadParameterChemistryVO } from '../../data/chemistry/QVSquadParameterChemistryVO.ts';
import { loadAsset } from './parameterBadge.ts';

/** What the rows for a club, league or nation share: its badge, and the points that it brings. */
export abstract class QVSquadChemistryBaseEntryView extends KXView {
  protected _badge!: KXImageView;
  protected _points!: QVSquadSlotChemistryPointsView;
  /** Stands in for the badge. */
  protected __fallback!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._badge = this._own(new KXImageView());
    this._points = this._own(new QVSquadSlotChemistryPointsView());
    this.__fallback = el('span');
    return this._arrange();
  }

  override init(): void {
    super.init();
    this._badge.init();
    this._points.init();
  }

  render(entry: QVSquadParameterChemistryVO): void {
    loadAsset(this._badge, entry);
    this._points.render(entry.points, entry.potentialPoints);
  }

  /** The element tree around the parts. */
  protected abstract _arrange(): HTMLElement;
}
