/*
 * Fills a list of choices with one cell per variation, named and described in the form for the
 * player's gender. The base class receives the variations and a function that makes the cell for
 * one of them, and the controller listens under the event names declared here.
 */
import { textEnum } from '../../core/base/enums.ts';
import type { TacticPlayerVariation } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { QVPlayerVariationCellView } from './QVPlayerVariationCellView.ts';
import { QVTacticsBaseSelectView } from './QVTacticsBaseSelectView.ts';

/** The ways to fill a role. */
export class QVTacticsVariationSelectView extends QVTacticsBaseSelectView<QVPlayerVariationCellView> {
  static readonly Event = textEnum({
    DISMISS: 'QVTacticsVariationSelectView.DISMISS',
    SELECTED: 'QVTacticsVariationSelectView.VARIATION_SELECTED',
  });

  /**
   * Assigned only after the base constructor has run, so that constructor can't read it.
   */
  protected override readonly _events = QVTacticsVariationSelectView.Event;

  /** The usual one comes first. */
  setVariationGroup(variations: readonly TacticPlayerVariation[], role: TacticPlayerRole, item: QVItemEntity): void {
    this._setCells(variations, (variation) => {
      const cell = new QVPlayerVariationCellView();
      cell.setVariationNameById(variation, item.gender);
      // The description depends on the role as well as on the variation, the name on the variation
      // alone.
      cell.setVariationDescriptionById(variation, role, item.gender);
      return cell;
    });
  }
}
