/*
 * Pairs the keys with a type of the same name, so that one import serves both as value and as
 * type.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';

/** The weekly statistics of play and spending. */
export const PlayerHealthStatId = textEnum({
  TIME_SPENT_WEB_APP: 'timeSpentWebApp',
  TIME_SPENT_SARV_APP: 'timeSpentSarvApp',
  TIME_SPENT_CONSOLE: 'timeSpentConsole',
  PACKS_OPENED: 'packsOpened',
  POINTS_PURCHASED: 'pointsPurchased',
  MATCHES_PLAYED: 'matchesPlayed',
});
export type PlayerHealthStatId = EnumValue<typeof PlayerHealthStatId>;
