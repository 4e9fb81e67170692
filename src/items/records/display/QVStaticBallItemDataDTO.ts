/*
 * Gives a ball a fixed label as its name and puts what tells it from other balls into the
 * description.
 */
import { services } from '../../../registries.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { readNumber, readText } from '../reading/readValues.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';

export class QVStaticBallItemDataDTO extends QVStaticItemDataDTO {
  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    this.assetId = readNumber(record.assetId) ?? 0;
    this.name = services.Localization.localize('club.edit.ballLabel');
    // Needs assetId from above: without a name in the record, ball 5 gets the key "BallName_5".
    this.description = readText(record.name) || `BallName_${this.assetId}`;
  }
}
