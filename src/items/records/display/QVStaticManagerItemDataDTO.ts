/*
 * Builds a manager's names from whichever parts the record has, and takes the negotiation value as
 * the amount.
 */
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { readNumber, readText } from '../reading/readValues.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';

export class QVStaticManagerItemDataDTO extends QVStaticItemDataDTO {
  override parseDynamicItemData(item: QVItemEntity, record: ItemRecord): void {
    super.parseDynamicItemData(item, record);
    const first = readText(record.firstName) ?? '';
    const last = readText(record.lastName)?.trim() ?? '';
    // With "Jan" and a last name of " ", trimming leaves no last name, so "Jan" becomes the known
    // name and is shown in full, not as an initial.
    const onlyName = last ? '' : first;
    const knownAs = onlyName || readText(record.commonname) || '';
    this.firstName = first || BLANK_STR;
    this.lastName = last || BLANK_STR;
    this.knownAs = knownAs || BLANK_STR;
    this.name = knownAs || (first ? `${first.charAt(0)}. ${last}` : this.lastName);
    // Replaces the amount that the base class has just read.
    this.amount = readNumber(record.negotiation) ?? 0;
  }
}
