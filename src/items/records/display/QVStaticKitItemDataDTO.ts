/*
 * Works out a kit's type and description from the category and year in its record. The category
 * picks both from a table, then a year above 0 replaces the description with that of a classic
 * kit.
 */
import { KitType } from '../../../backend/wire/items.ts';
import { services } from '../../../registries.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { readNumber } from '../reading/readValues.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';

const CATEGORY_KIT_HOME = 2;
const CATEGORY_KIT_AWAY = 3;
const CATEGORY_KIT_THIRD = 5;
const CATEGORY_KIT_FOURTH = 9;
const CATEGORY_KIT_FIFTH = 10;
const CATEGORY_KIT_SIXTH = 11;

/**
 * Categories missing here are treated as goalkeeper kits, so a new outfield kit needs a row of its
 * own.
 */
const kits: ReadonlyMap<number, readonly [type: KitType, description: string]> = new Map([
  [CATEGORY_KIT_HOME, [KitType.HOME, 'card.desc.homekit']],
  [CATEGORY_KIT_AWAY, [KitType.AWAY, 'card.desc.awaykit']],
  [CATEGORY_KIT_THIRD, [KitType.THIRD, 'card.desc.thirdkit']],
  [CATEGORY_KIT_FOURTH, [KitType.FOURTH, 'card.desc.fourthkit']],
  [CATEGORY_KIT_FIFTH, [KitType.FIFTH, 'card.desc.fifthkit']],
  [CATEGORY_KIT_SIXTH, [KitType.SIXTH, 'card.desc.sixthkit']],
]);

export class QVStaticKitItemDataDTO extends QVStaticItemDataDTO {
  kitType: KitType = KitType.HOME;

  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    this.name = services.Localization.localize('clubtype.kit');
    // Must be set before updateKitDetails, which reads it to choose the description. A missing
    // year becomes 0 and so doesn't count as classic.
    this.assetYear = readNumber(record.year) ?? 0;
    this.updateKitDetails(readNumber(record.category) ?? 0);
  }

  /** Kits of any other category are the goalkeeper's, which are described as home kits. */
  private updateKitDetails(category: number): void {
    const [kitType, description] = kits.get(category) ?? [KitType.GOALKEEPER, 'card.desc.homekit'];
    this.kitType = kitType;
    // Category 2 with year 1998 gives type HOME but the classic text; without the year it gives
    // the home text.
    this.description = services.Localization.localize(this.assetYear > 0 ? 'card.desc.classickit' : description);
  }
}
