/*
 * Gives a badge its picture from the record and a title that is the same for all badges.
 */
import { services } from '../../../registries.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { readNumber } from '../reading/readValues.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';

export class QVStaticBadgeItemDataDTO extends QVStaticItemDataDTO {
  /**
   * Looked up while the object is constructed, so services.Localization must be in place by then.
   */
  override name = services.Localization.localize('card.title.badge');

  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    this.assetId = readNumber(record.assetId) ?? 0;
  }
}
