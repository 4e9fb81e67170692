/*
 * Keeps the setting keys in one place. Four begin with `enable`, whereas `seasonTokenLimit` names
 * a limit, so not every key suits a boolean read.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';

/** The names of the season back end's settings. */
export const DwenServerFeatureSetting = textEnum({
  PREMIUM_PASS_ENABLED: 'enablePremiumPass',
  SEASON_GENERIC_TOKEN_ENABLED: 'enableGenericSeasonToken',
  SEASON_SPECIFIC_TOKEN_ENABLED: 'enableSpecificSeasonToken',
  USER_TOKEN_INVENTORY_LITE_ENABLED: 'enableUserTokenInventoryLite',
  SEASON_TOKEN_LIMIT: 'seasonTokenLimit',
});
export type DwenServerFeatureSetting = EnumValue<typeof DwenServerFeatureSetting>;
