/*
 * Gives the native store controller its Microsoft sign-in address, built from the config.
 */
import { getMsAuthUri } from './authAddresses.ts';
import { KXFirstPartyStoreNativeController } from './KXFirstPartyStoreNativeController.ts';

export class MSStoreNativeController extends KXFirstPartyStoreNativeController {
  getAuthUri(): string {
    return getMsAuthUri(this.config);
  }
}
