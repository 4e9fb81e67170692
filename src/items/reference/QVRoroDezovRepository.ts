/*
 * Keeps chemistry styles in a table under their styleId and works out what a style adds to a card.
 * Before setRoroDezovs has filled the table, a bonus is six zeros.
 */
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { makeRecords } from './makeRecords.ts';
import { QVRoroDezovDTO, type RoroDezovRecord } from './QVRoroDezovDTO.ts';

const ATTRIBUTE_COUNT = 6;

/** The chemistry styles. */
export class QVRoroDezovRepository extends KXObject {
  private readonly playstyles = new KXHashTable<QVRoroDezovDTO>();

  /**
   * Nothing is cleared first, so styles missing from a later list stay. An entry whose record
   * can't be made is left out by makeRecords.
   */
  setRoroDezovs(records: readonly RoroDezovRecord[]): void {
    for (const style of makeRecords(records, (record) => new QVRoroDezovDTO(record))) {
      this.playstyles.set(style.styleId, style);
    }
  }

  getRoroDezovs(): QVRoroDezovDTO[] {
    return this.playstyles.values();
  }

  getRoroDezovById(id: number): QVRoroDezovDTO | undefined {
    return this.playstyles.get(id);
  }

  /** What the style adds to the six attributes of a card. */
  getRoroDezovBonusById(id: number, isGoalkeeper: boolean): readonly number[] {
    const bonus = this.getRoroDezovById(id)?.statBonus;
    if (!bonus) return Array.from({ length: ATTRIBUTE_COUNT }, () => 0);
    // Of twelve values, a goalkeeper gets those at 6 to 11, others those at 0 to 5.
    return isGoalkeeper ? bonus.slice(ATTRIBUTE_COUNT) : bonus.slice(0, ATTRIBUTE_COUNT);
  }
}
