import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** What happens between the account's sign-in and the game view, in this order. */
export const LoginControllerStep = numericEnum({
  EXTENDED_LOC: 0,
  PERSONA_LIST: 1,
  /** The sign-in to the season's back end. */
  JW_AUTH: 2,
  /** The sign-in to the game-mode back end. */
  VOQ_AUTH: 3,
  RUN_PRE_BOOT_SEQUENCE: 4,
  RUN_CHEMISTRY_PROFILE_COLLECTION: 5,
  RUN_BOOT_SEQUENCE: 6,
  HOME_SCREEN: 7,
});
export type LoginControllerStep = EnumValue<typeof LoginControllerStep>;
