import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

// Values that the game-mode back end sends while a returning player starts the year's club.

/** The keys of the onboarding facts in the mass user information. */
export const OnboardingState = textEnum({
  IS_ONBOARDING_COMPLETE: 'IS_ONBOARDING_COMPLETE',
  LEAGUE: 'LEAGUE',
});
export type OnboardingState = EnumValue<typeof OnboardingState>;

/** The league ids that a new club can choose from. */
export const OnboardingLeagueTypes = numericEnum({
  ENGLAND_MENS: 11,
  SPAIN_MENS: 12,
  GERMANY_MENS: 13,
  FRANCE_MENS: 14,
  ENGLAND_WOMENS: 21,
  SPAIN_WOMENS: 22,
  GERMANY_WOMENS: 23,
  FRANCE_WOMENS: 24,
});
export type OnboardingLeagueTypes = EnumValue<typeof OnboardingLeagueTypes>;

/** The kinds of reward that greet a returning player. */
export const LoyaltyRewardType = textEnum({ PACKS: 'PACKS', COINS: 'COINS', ITEMS: 'ITEMS' });
export type LoyaltyRewardType = EnumValue<typeof LoyaltyRewardType>;
