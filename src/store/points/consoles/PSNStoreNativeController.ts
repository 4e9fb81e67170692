/*
 * Gives the native store controller its PSN sign-in address, built from the config.
 */
import { getPsnAuthUri } from './authAddresses.ts';
import { KXFirstPartyStoreNativeController } from './KXFirstPartyStoreNativeController.ts';

export class PSNStoreNativeController extends KXFirstPartyStoreNativeController {
  getAuthUri(): string {
    return getPsnAuthUri(this.config);
  }
}
