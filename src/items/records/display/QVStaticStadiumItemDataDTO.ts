/*
 * Gives a stadium a fixed label as its name and its full name as the description.
 */
import { APP_YEAR } from '../../../core/constants/appConstants.ts';
import { services } from '../../../registries.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { readNumber } from '../reading/readValues.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';

export class QVStaticStadiumItemDataDTO extends QVStaticItemDataDTO {
  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    // A stadiumid of 0 counts as missing too, so assetId takes over. The description below is
    // keyed by the result and has to come after it.
    this.assetId = readNumber(record.stadiumid) || (readNumber(record.assetId) ?? 0);
    this.name = services.Localization.localize('club.edit.stadiumLabel');
    this.description = services.Localization.localize(`global.stadiumFull.${APP_YEAR}.stadium${this.assetId}`);
  }
}
