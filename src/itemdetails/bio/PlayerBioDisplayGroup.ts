import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** The tabs of a player's page. */
export const PlayerBioDisplayGroup = numericEnum({
  INFO: 0,
  ATTRIBUTES: 1,
  TRAITS: 2,
  ROLES: 3,
  LEGENDS: 4,
  PROFILE: 5,
});
export type PlayerBioDisplayGroup = EnumValue<typeof PlayerBioDisplayGroup>;
