import { numericEnum, type EnumValue } from '../base/enums.ts';

/** The state of a back end's session. */
export const AuthenticationState = numericEnum({ UNAUTHENTICATED: 0, AUTHENTICATING: 1, AUTHENTICATED: 2 });
export type AuthenticationState = EnumValue<typeof AuthenticationState>;
