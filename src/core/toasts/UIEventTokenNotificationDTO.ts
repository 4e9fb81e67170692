import type { UINotificationType } from '../constants/interfaceEnums.ts';
import { UINotificationDTO } from './UINotificationDTO.ts';

/** A toast on earned event tokens, with a second line on the earnings of the period. */
export class UIEventTokenNotificationDTO extends UINotificationDTO {
  constructor(
    message: string,
    type: UINotificationType,
    readonly secondaryLine: string,
    /** The part of the second line that stands out. */
    readonly periodProgress: string,
  ) {
    super(message, type);
  }
}
