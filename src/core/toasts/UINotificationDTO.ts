import { KXObject } from '../base/KXObject.ts';
import type { UINotificationType } from '../constants/interfaceEnums.ts';

/** A toast: a short message on the outcome of an action. */
export class UINotificationDTO extends KXObject {
  constructor(
    readonly message: string,
    readonly type: UINotificationType,
  ) {
    super();
  }
}
