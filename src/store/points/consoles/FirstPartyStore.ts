import type { EnumValue } from '../../../core/base/enums.ts';
import { textEnum } from '../../../core/base/enums.ts';

/** Where a console maker's pages are. */
export interface KXFirstPartyStoreConfigDTO {
  readonly clientId: string;
  /** Scheme and host of the sign-in service. */
  readonly hostname: string;
  readonly authPath?: string;
  /** The page that leads to the sign-in and back. */
  readonly redirectUri: string;
  readonly storeUri: string;
}

export const FirstPartyStoreError = textEnum({
  /** The console account was not accepted. */
  PRECHECK_FAIL: 'precheck_fail',
  /** What was bought could not be credited. */
  ENTITLEMENT_FAIL: 'entitlement_fail',
  UNKNOWN: 'unknown',
  /** The window is gone. */
  WINDOW_DESYNC: 'window_desync',
});
export type FirstPartyStoreError = EnumValue<typeof FirstPartyStoreError>;

/** Who leads the user through a purchase in a console's store. */
export interface KXFirstPartyStoreDelegate {
  /** The console maker refused the sign-in, or the user did. */
  handleStoreAuthError(error: string): void;
  /** `code` is the back end's, where it gave one. */
  handleStoreClientError(error: { readonly id: FirstPartyStoreError; readonly code?: number }): void;
  /** The account is the persona's; points that it had bought before may have been credited. */
  onEntitlementPreCheck(areAwarded: boolean): void;
  /** What was bought is credited, if anything was. */
  onEntitlementConsume(areAwarded: boolean): void;
  /** Only windows of the app are known to close. */
  onStoreWindowClose(): void;
}
