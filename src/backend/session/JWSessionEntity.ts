import { KXObject } from '../../core/base/KXObject.ts';
import { AuthenticationState } from '../../core/constants/AuthenticationState.ts';
import type { KXLocaleVO } from '../../core/texts/KXLocaleVO.ts';
import { HttpStatusCode } from '../requests/HttpStatusCode.ts';
import type { KXServerErrorVO } from '../requests/KXServerErrorVO.ts';
import type { QVUserEntity } from '../user/QVUserEntity.ts';
import type { AuthEnvironment } from './AuthEnvironment.ts';

/** The app's session with one back end. */
export class JWSessionEntity extends KXObject {
  /** The id of the last sign-in: whoever knows it acts for the user, so it goes nowhere but into the session header. */
  id = '';
  /** With the port. */
  hostname = '';
  protocol = 'http';
  state: AuthenticationState = AuthenticationState.UNAUTHENTICATED;
  /** How the last sign-in went, or what has ended the session since. */
  statusCode: number = HttpStatusCode.OK;
  user: QVUserEntity | undefined = undefined;
  /** The app's locale at the last sign-in. */
  locale: KXLocaleVO | undefined = undefined;
  /** Why the back end last refused the user. */
  error: KXServerErrorVO | undefined = undefined;

  /** From the user's sign-out on: a request that is still on its way must not open the session again. */
  isEnding = false;

  constructor(readonly environment: AuthEnvironment) {
    super();
  }

  get url(): string {
    return `${this.protocol}://${this.hostname}`;
  }

  isAuthenticated(): boolean {
    return this.state === AuthenticationState.AUTHENTICATED;
  }

  resetSessionEntityState(): void {
    this.statusCode = HttpStatusCode.OK;
    this.error = undefined;
  }
}
