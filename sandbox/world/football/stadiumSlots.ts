import { MyStadiumSlotCategory } from '../../../src/backend/wire/stadium.ts';
import { ItemState } from '../../../src/items/enums/itemEnums.ts';

/** A place in a club's stadium for one of its items. */
export interface StadiumSlot {
  readonly id: number;
  /** The stage of the stadium that brings it. */
  readonly tier: number;
  readonly name: string;
  readonly area: MyStadiumSlotCategory;
  readonly subtypes: readonly number[];
  /** The state of the item in it, for what the club itself uses. */
  readonly state?: ItemState;
}

const { CLUB, STADIUM, COSMETICS } = MyStadiumSlotCategory;

/** The tier that the clubs of this world have reached; the slots above it are locked. */
export const REACHED_TIER = 2;

export const stadiumSlots: readonly StadiumSlot[] = [
  { id: 1, tier: 1, name: 'Badge', area: CLUB, subtypes: [11], state: ItemState.ACTIVE_BADGE },
  { id: 2, tier: 1, name: 'Home kit', area: CLUB, subtypes: [9], state: ItemState.ACTIVE_HOME_KIT },
  { id: 3, tier: 1, name: 'Away kit', area: CLUB, subtypes: [9], state: ItemState.ACTIVE_AWAY_KIT },
  { id: 4, tier: 1, name: 'Ball', area: CLUB, subtypes: [30], state: ItemState.ACTIVE_BALL },
  { id: 5, tier: 1, name: 'Stadium', area: STADIUM, subtypes: [10], state: ItemState.ACTIVE_STADIUM },
  { id: 6, tier: 1, name: 'Theme', area: STADIUM, subtypes: [504] },
  { id: 7, tier: 1, name: 'Seats', area: STADIUM, subtypes: [510] },
  { id: 8, tier: 1, name: 'Anthem', area: COSMETICS, subtypes: [516] },
  { id: 9, tier: 2, name: 'Pitch pattern', area: STADIUM, subtypes: [505] },
  { id: 10, tier: 2, name: 'Line color', area: STADIUM, subtypes: [506] },
  { id: 11, tier: 2, name: 'Goals', area: STADIUM, subtypes: [507] },
  { id: 12, tier: 2, name: 'Goal sound', area: COSMETICS, subtypes: [517] },
  { id: 13, tier: 2, name: 'Tifo', area: COSMETICS, subtypes: [500, 503, 525] },
  { id: 14, tier: 3, name: 'Structure', area: STADIUM, subtypes: [509] },
  { id: 15, tier: 3, name: 'Fireworks', area: COSMETICS, subtypes: [511, 512, 513, 514] },
  { id: 16, tier: 3, name: 'Crowd chant', area: COSMETICS, subtypes: [519] },
];
