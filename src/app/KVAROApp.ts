import { KXObject } from '../core/base/KXObject.ts';
import { QVNotificationDispatcher } from '../core/base/QVNotificationDispatcher.ts';

/** The one application object: it owns the app-wide state and creates the members of the registries. */
export class KVAROApp extends KXObject {
  protected readonly _defaultDispatcher = new QVNotificationDispatcher();

  getDefaultDispatcher(): QVNotificationDispatcher {
    return this._defaultDispatcher;
  }
}
