import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

/** Whether a squad is only planned: it then has players that its club doesn't have. */
export const SquadType = textEnum({ REGULAR: 'regular', CONCEPT: 'concept' });
export type SquadType = EnumValue<typeof SquadType>;

/** How a challenge takes a starting slot from the user. With any other number it leaves the slot to him or her. */
export const ZDCPlayerRequirementType = numericEnum({
  /** Nobody stands there. */
  BRICK: 1,
  /** A card stands there for what the challenge asks. */
  CUSTOM_BRICK: 2,
});
export type ZDCPlayerRequirementType = EnumValue<typeof ZDCPlayerRequirementType>;
