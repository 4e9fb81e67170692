import { KXObject } from '../../../core/base/KXObject.ts';
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import { readNumber } from '../reading/readValues.ts';

/** What a card shows of an item beside its values. */
export class QVStaticItemDataDTO extends KXObject {
  name = BLANK_STR;
  firstName = BLANK_STR;
  lastName = BLANK_STR;
  /** The name that a person is known by, where it is another. */
  knownAs = BLANK_STR;
  /** A text, or for balls and stadium items the key of one. */
  description = '';
  /** The picture, where it isn't that of the item's definition. */
  assetId = 0;
  /** How much the item grants or changes. */
  amount = 0;
  /** The year of a classic kit. */
  assetYear = -1;

  /** Some kinds also tell the item what only their data says. */
  parseDynamicItemData(_item: QVItemEntity, record: ItemRecord): void {
    this.amount = readNumber(record.amount) ?? 0;
  }

  /** First and last name; some people have only one of them. */
  get fullName(): string {
    return [this.firstName, this.lastName].filter((name) => name !== BLANK_STR).join(' ') || BLANK_STR;
  }

  hasLoanPackDescription(): boolean {
    return this.description === 'FreeLoanPackDesc';
  }
}
