/*
 * Names the items that change a manager's league or a player's style, and reports any other
 * subtype.
 */
import { services } from '../../../registries.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';

export class QVStaticTrainingItemDataDTO extends QVStaticItemDataDTO {
  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    if (item.isManagerLeagueModifier()) {
      this.name = services.Localization.localize('card.title.leaguechange');
      // The amount of such an item is the id of the new league. It is read by the base class, so
      // the super call must come first.
      item.leagueId = this.amount;
    } else if (item.isStyleModifier()) {
      this.name = services.Localization.localize('card.title.rorodezov');
    } else {
      console.warn(`Unknown item subtype: ${item.subtype}`);
    }
  }
}
