import { KXObject } from '../../core/base/KXObject.ts';
import type { MessageType } from '../../core/messages/MessageType.ts';
import type { QVMessage } from '../../core/messages/QVMessageProcessor.ts';
import { services } from '../../registries.ts';

/** Tells that the user has changed the stadium, so that it is saved a little later. */
export class QVStadiumMessageProducer extends KXObject {
  createMessage(id: MessageType, data: unknown): QVMessage {
    return { id, data };
  }

  publishMessage(message: QVMessage): void {
    services.MessageQueue.enqueue(message);
  }
}
