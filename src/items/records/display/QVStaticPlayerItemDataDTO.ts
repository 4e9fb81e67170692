/*
 * Fills in a player's names and chooses the one that the card shows.
 */
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { readText } from '../reading/readValues.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';

export class QVStaticPlayerItemDataDTO extends QVStaticItemDataDTO {
  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    this.generateNameData(readText(record.firstName), readText(record.lastName), readText(record.knownAs));
  }

  /**
   * Missing and empty names both become BLANK_STR, which fullName relies on to leave them out.
   */
  generateNameData(firstName?: string, lastName?: string, knownAs?: string): void {
    this.firstName = firstName || BLANK_STR;
    this.lastName = lastName || BLANK_STR;
    this.knownAs = knownAs || BLANK_STR;
    // The first name is never used here: "Ada" without a last name still shows BLANK_STR.
    this.name = this.knownAs === BLANK_STR ? this.lastName : this.knownAs;
  }
}
