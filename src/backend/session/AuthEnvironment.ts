import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** The two back ends that the app signs in to: the game mode's and the season's. */
export const AuthEnvironment = numericEnum({ BRIX: 1, DWEN: 2 });
export type AuthEnvironment = EnumValue<typeof AuthEnvironment>;
