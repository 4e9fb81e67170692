/*
 * Gives healing items one fixed name and picture, whatever their record says about either.
 */
import { services } from '../../../registries.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';

const HEALING_ASSET_ID = 7;

export class QVStaticHealingItemDataDTO extends QVStaticItemDataDTO {
  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    this.name = services.Localization.localize('card.desc.contract.player');
    this.assetId = HEALING_ASSET_ID;
    // An unexpected subtype is only reported: the item keeps the name and picture set above, and
    // loading goes on.
    if (item.subtype !== ItemSubType.HEALING_ALL) console.warn(`Unknown item subtype: ${item.subtype}`);
  }
}
