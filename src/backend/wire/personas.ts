import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

// Values that the game-mode back end sends with an account and its personas.

/** What the user may do on the transfer market. */
export const TradeAccessLevel = numericEnum({
  NONE: 0,
  ALLOWED: 1,
  BANNED: 2,
  CONSOLE_ONLY: 3,
  MAINTENANCE: 4,
  UNAVAILABLE: 5,
});
export type TradeAccessLevel = EnumValue<typeof TradeAccessLevel>;

export const PersonaUserState = textEnum({ NONE: 'NONE', RETURNING_USER_EXPIRED: 'RETURNING_USER_EXPIRED' });
export type PersonaUserState = EnumValue<typeof PersonaUserState>;
