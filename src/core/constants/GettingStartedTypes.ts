import { textEnum, type EnumValue } from '../base/enums.ts';

/** Why an account can't play yet: no persona at all, a persona without a club, or a club that has to start over. */
export const GettingStartedTypes = textEnum({
  MIRV: 'mirv',
  VOQ: 'voq',
  WEBSTART_OVER: 'webstart-over',
});
export type GettingStartedTypes = EnumValue<typeof GettingStartedTypes>;
