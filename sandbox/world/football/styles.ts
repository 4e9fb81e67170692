/** A chemistry style: what it adds to six figures of a card, in steps. */
export interface Style {
  /** The id of the consumable that applies it. */
  readonly id: number;
  readonly name: string;
  readonly isForGoalkeepers: boolean;
  readonly bonuses: readonly number[];
}

const outfield: readonly (readonly [string, string])[] = [
  ['All-round', '1 1 1 1 1 1'],
  ['Arrow', '3 2 0 0 0 0'],
  ['Hammer', '0 3 0 0 0 2'],
  ['Needle', '0 2 3 0 0 0'],
  ['Falcon', '2 2 0 0 0 1'],
  ['Brush', '0 0 3 2 0 0'],
  ['Mason', '0 0 3 0 0 2'],
  ['Ox', '0 0 2 0 0 3'],
  ['Conductor', '0 1 2 2 0 0'],
  ['Piston', '2 0 1 2 0 0'],
  ['Watchman', '0 0 0 0 2 3'],
  ['Rampart', '0 0 0 2 3 0'],
  ['Ram', '0 2 0 0 3 0'],
  ['Keel', '0 0 1 0 2 2'],
  ['Tether', '2 0 0 0 2 1'],
  ['Greyhound', '3 0 0 2 0 0'],
  ['Spark', '3 0 2 0 0 0'],
  ['Bolt', '3 0 0 0 2 0'],
  ['Lantern', '0 2 0 3 0 0'],
];

const goalkeepers: readonly (readonly [string, string])[] = [
  ['Rampart wall', '2 2 1 0 0 0'],
  ['Long throw', '0 0 3 0 2 0'],
  ['Lynx', '0 0 0 3 2 0'],
  ['Mitten', '0 3 0 0 0 2'],
  ['All-round keeper', '1 1 1 1 0 1'],
];

const FIRST_ID = 250;

/**
 * The position gives the id: the 19 outfield styles have 250 to 268, the five for goalkeepers 269
 * to 273. Adding an outfield style therefore shifts the goalkeepers' ids. The text '3 2 0 0 0 0'
 * becomes six numbers in the same order.
 */
export const styles: readonly Style[] = [...outfield, ...goalkeepers].map(([name, bonuses], index) => ({
  id: FIRST_ID + index,
  name,
  isForGoalkeepers: index >= outfield.length,
  bonuses: bonuses.split(' ').map(Number),
}));

/**
 * Holds as long as All-round is the first outfield entry.
 */
export const DEFAULT_STYLE = FIRST_ID;
/**
 * The last of the joined list, 250 + 24 - 1 = 273, so All-round keeper must stay at the end.
 */
export const DEFAULT_GOALKEEPER_STYLE = FIRST_ID + styles.length - 1;
