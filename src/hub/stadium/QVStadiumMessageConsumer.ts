import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { QVMessageProcessor, type QVMessage } from '../../core/messages/QVMessageProcessor.ts';

/** Turns messages about a changed stadium into the notification on which it is saved. */
export class QVStadiumMessageConsumer extends QVMessageProcessor {
  process({ id }: QVMessage): void {
    if (id === this.id) getDefaultDispatcher().notify(AppNotification.STADIUM_SAVE_INTERVAL, this);
  }
}
