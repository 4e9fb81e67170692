/*
 * Gives the web store controller the PSN sign-in address and the app page leading there.
 */
import { getPsnAuthUri } from './authAddresses.ts';
import { KXFirstPartyStoreWebController } from './KXFirstPartyStoreWebController.ts';

export class PSNStoreWebController extends KXFirstPartyStoreWebController {
  protected readonly _signInPage = 'psnauth.html';

  getAuthUri(): string {
    return getPsnAuthUri(this.config);
  }
}
