/*
 * Wraps the number tables for summing up tactics in an object that the tactics repository can hold
 * and release on reset. It does no calculation: the constructor takes each table over from the
 * record under the same name, and readers get them from the fields.
 */
import { KXObject } from '../../core/base/KXObject.ts';

/**
 * Read-only for the compiler; at run time it is an ordinary array.
 */
type Table = readonly number[];

/**
 * The class below implements this interface, so a table added here has to be added there as a
 * field and in the constructor too.
 */
export interface TacticsSummaryRecord {
  readonly attackingScoresPerLine: Table;
  readonly defendingScoresPerLine: Table;
  readonly widthScoresPerColumn: Table;
  readonly tacticSummaryQuantileTblForAttacking: Table;
  readonly tacticSummaryQuantileTblForDefending: Table;
  readonly tacticSummaryQuantileTblForWidth: Table;
  readonly tacticSummaryQuantileTblForLength: Table;
  readonly tacticSummaryQuantileTblForBuildUp: Table;
  readonly tacticSummaryQuantileTblForEndurance: Table;
}

/** By which a team's tactics are summed up. */
export class QVTacticsSummaryDTO extends KXObject implements TacticsSummaryRecord {
  readonly attackingScoresPerLine: Table;
  readonly defendingScoresPerLine: Table;
  readonly widthScoresPerColumn: Table;
  readonly tacticSummaryQuantileTblForAttacking: Table;
  readonly tacticSummaryQuantileTblForDefending: Table;
  readonly tacticSummaryQuantileTblForWidth: Table;
  readonly tacticSummaryQuantileTblForLength: Table;
  readonly tacticSummaryQuantileTblForBuildUp: Table;
  readonly tacticSummaryQuantileTblForEndurance: Table;

  constructor(record: TacticsSummaryRecord) {
    super();
    // The arrays are shared with the record, not copied, so a change to one of the record's tables
    // would show here as well.
    this.attackingScoresPerLine = record.attackingScoresPerLine;
    this.defendingScoresPerLine = record.defendingScoresPerLine;
    this.widthScoresPerColumn = record.widthScoresPerColumn;
    this.tacticSummaryQuantileTblForAttacking = record.tacticSummaryQuantileTblForAttacking;
    this.tacticSummaryQuantileTblForDefending = record.tacticSummaryQuantileTblForDefending;
    this.tacticSummaryQuantileTblForWidth = record.tacticSummaryQuantileTblForWidth;
    this.tacticSummaryQuantileTblForLength = record.tacticSummaryQuantileTblForLength;
    this.tacticSummaryQuantileTblForBuildUp = record.tacticSummaryQuantileTblForBuildUp;
    this.tacticSummaryQuantileTblForEndurance = record.tacticSummaryQuantileTblForEndurance;
  }
}
