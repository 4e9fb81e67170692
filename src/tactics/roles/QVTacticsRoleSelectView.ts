/*
 * Lists the roles of a position as cells, each showing how the role suits the given player. The
 * list handling and the taps come from the base class, which reads the event names from `_events`.
 */
import { textEnum } from '../../core/base/enums.ts';
import type { PlayerPosition } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { QVPlayerRoleCellView } from './QVPlayerRoleCellView.ts';
import { QVTacticsBaseSelectView } from './QVTacticsBaseSelectView.ts';

/** The roles that a position allows. */
export class QVTacticsRoleSelectView extends QVTacticsBaseSelectView<QVPlayerRoleCellView> {
  static readonly Event = textEnum({
    DISMISS: 'QVTacticsRoleSelectView.DISMISS',
    SELECTED: 'QVTacticsRoleSelectView.ROLE_SELECTED',
  });

  protected override readonly _events = QVTacticsRoleSelectView.Event;

  setRoleGroup(roles: readonly TacticPlayerRole[], item: QVItemEntity, position: PlayerPosition): void {
    // Sorts a copy by number. Without the comparison, 12, 3, 25 would be sorted as text into 12,
    // 25, 3 rather than 3, 12, 25.
    const inOrder = roles.toSorted((a, b) => a - b);
    this._setCells(inOrder, (role) => {
      const cell = new QVPlayerRoleCellView();
      cell.showRole(role, item, position);
      return cell;
    });
  }
}
