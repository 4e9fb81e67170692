import { numericEnum, type EnumValue } from '../../../core/base/enums.ts';

/** The places for tactics. Squads use the five from `TACTICS_SLOT_1` on; the others are those of earlier years. */
export const TacticsProfileSlot = numericEnum({
  SLOT_INVALID: 0,
  ULTRA_DEFENSIVE: 1,
  DEFENSIVE: 2,
  BALANCED: 3,
  ATTACKING: 4,
  ULTRA_ATTACKING: 5,
  TACTICS_SLOT_1: 6,
  TACTICS_SLOT_2: 7,
  TACTICS_SLOT_3: 8,
  TACTICS_SLOT_4: 9,
  TACTICS_SLOT_5: 10,
});
export type TacticsProfileSlot = EnumValue<typeof TacticsProfileSlot>;

/** The slots that every squad has. */
export const TACTICS_SLOTS: readonly TacticsProfileSlot[] = [
  TacticsProfileSlot.TACTICS_SLOT_1,
  TacticsProfileSlot.TACTICS_SLOT_2,
  TacticsProfileSlot.TACTICS_SLOT_3,
  TacticsProfileSlot.TACTICS_SLOT_4,
  TacticsProfileSlot.TACTICS_SLOT_5,
];

export const TacticState = numericEnum({ INACTIVE: 0, ACTIVE: 1, DELETED: 2 });
export type TacticState = EnumValue<typeof TacticState>;

/** What the back end keeps of a tactic's style, by the numbers that it gives the entries. */
export const SquadMentalityStyle = numericEnum({ BUILD_UP_PLAY: 0, DEFENSIVE_STYLE: 1, DEFENSIVE_LINE_HEIGHT: 5 });
export type SquadMentalityStyle = EnumValue<typeof SquadMentalityStyle>;
