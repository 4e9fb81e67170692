/*
 * Gives the web store controller the Microsoft sign-in address and the app page leading there.
 */
import { getMsAuthUri } from './authAddresses.ts';
import { KXFirstPartyStoreWebController } from './KXFirstPartyStoreWebController.ts';

export class MSStoreWebController extends KXFirstPartyStoreWebController {
  protected readonly _signInPage = 'msauth.html';

  getAuthUri(): string {
    return getMsAuthUri(this.config);
  }
}
