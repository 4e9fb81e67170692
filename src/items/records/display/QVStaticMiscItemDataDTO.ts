/*
 * Describes packs, player picks and unlocks, of which only the first two may show a name from the
 * record.
 */
import { services } from '../../../registries.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { readText } from '../reading/readValues.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';

const ASSET_ID_BRONZE_PACK = 0;
const ASSET_ID_SILVER_PACK = 1;
const ASSET_ID_GOLD_PACK = 2;

function packOf(item: QVItemEntity): number {
  if (item.isBronzeRating()) return ASSET_ID_BRONZE_PACK;
  return item.isSilverRating() ? ASSET_ID_SILVER_PACK : ASSET_ID_GOLD_PACK;
}

export class QVStaticMiscItemDataDTO extends QVStaticItemDataDTO {
  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    // Other items ignore the name in their record and get the general title, as do packs and picks
    // whose name is empty.
    const ownName = item.isPlayerPickItem() || item.isFreePack() ? readText(record.name) : undefined;
    this.name = ownName || services.Localization.localize('card.title.unlock');
    this.description = readText(record.description) ?? '';
    // The rating decides the picture: neither bronze nor silver means gold.
    if (item.isFreePack()) this.assetId = packOf(item);
  }
}
