import { textEnum, type EnumValue } from '../base/enums.ts';

/** The names that the back end uses for currencies in balances and prices. */
export const GameCurrency = textEnum({
  COINS: 'COINS',
  GENERIC_TOKEN: 'GENERIC_TOKEN',
  POINTS: 'POINTS',
  DRAFT_TOKEN: 'DRAFT_TOKEN',
  STAR: 'STAR',
});
export type GameCurrency = EnumValue<typeof GameCurrency>;
