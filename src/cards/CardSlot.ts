import type { PlayerPosition } from '../items/enums/itemEnums.ts';

/** The place in a squad in which a card stands. */
export interface CardSlot {
  readonly generalPosition: PlayerPosition;
  /** Whether the item in it may play there. */
  readonly inPossiblePosition: boolean;
}
