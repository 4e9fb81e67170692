import { textEnum, type EnumValue } from '../../../core/base/enums.ts';

/** How far a purchase in a console's store has come. */
export const PointsPurchaseViewState = textEnum({
  CONNECT_TO_CONSOLE: 'connect_to_console',
  ACCOUNT_MISMATCH: 'account_mismatch',
  AUTH_NEEDED: 'auth_needed',
  AUTH_IN_PROGRESS: 'auth_in_progress',
  AUTH_FAIL: 'auth_fail',
  /** Points that were bought before have just been credited. */
  PRECHECK_WALLET_UPDATE: 'precheck_wallet_update',
  PRECHECK_FAIL: 'precheck_fail',
  PROCEED_TO_STORE: 'proceed_to_store',
  REGION_MISMATCH: 'region_mismatch',
  STORE_IN_PROGRESS: 'store_in_progress',
  STORE_CLOSED: 'store_closed',
  WINDOW_CLOSED: 'window_closed',
  UNKNOWN_ERROR: 'unknown_error',
});
export type PointsPurchaseViewState = EnumValue<typeof PointsPurchaseViewState>;
