/*
 * Names a player's preferred position in the wording for the player's gender. A consumable makes
 * no difference here, so `render` doesn't take one.
 */
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { ChangeListDataView } from './ChangeListDataView.ts';

/** The position that a player prefers. */
export class QVPlayerPositionListDataView extends ChangeListDataView {
  override render({ gender, preferredPosition }: QVItemEntity): void {
    const key = `extendedPlayerInfo.positions.position${preferredPosition}`;
    this._show(this.localization.localize(key, [], { gender }));
  }
}
