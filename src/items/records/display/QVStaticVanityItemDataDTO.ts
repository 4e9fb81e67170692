/*
 * Reads picture, name and description of stadium cosmetics, and may set the item's teamId from the
 * name.
 */
import { APP_YEAR } from '../../../core/constants/appConstants.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { readNumber, readText } from '../reading/readValues.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';
import { readTeamName } from './readTeamName.ts';

/** Cosmetics for the stadium. Their names are keys of texts, which the cards look up. */
export class QVStaticVanityItemDataDTO extends QVStaticItemDataDTO {
  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    const isCelebration = item.subtype === ItemSubType.VANITY_PLAYER_CELEBRATION;
    // Only celebrations have a picture id of their own, under either spelling. A 0 counts as
    // missing and leads on to assetId.
    const cardAssetId = isCelebration ? readNumber(record.cardassetid) || readNumber(record.cardAssetId) : undefined;
    this.assetId = cardAssetId || (readNumber(record.assetId) ?? 0);
    this.description = readText(record.description) ?? '';
    this.name = readText(record.name) ?? '';
    if (item.authenticity && this.name.startsWith('TeamName_')) {
      // Has to run before the key is built from teamId. "TeamName__241" sets 241 only if the item
      // has no club yet; an id already there stays.
      item.teamId ||= readTeamName(this.name) ?? 0;
      this.name = `global.teamabbr15.${APP_YEAR}.team${item.teamId}`;
    }
  }
}
