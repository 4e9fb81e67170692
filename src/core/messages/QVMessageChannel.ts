/*
 * Looks up a processor by the message's own id and hands the message over; one whose id has no
 * processor is dropped without an error.
 */
import { KXHashTable } from '../base/KXHashTable.ts';
import { KXObject } from '../base/KXObject.ts';
import type { MessageType } from './MessageType.ts';
import type { QVMessage, QVMessageProcessor } from './QVMessageProcessor.ts';

/** Carries one type of message to its processor. */
export class QVMessageChannel extends KXObject {
  private readonly processors = new KXHashTable<QVMessageProcessor>();

  constructor(readonly id: MessageType) {
    super();
  }

  /**
   * Through the mediator, only a processor whose id equals the channel's gets messages.
   */
  addProcessor(processor: QVMessageProcessor): void {
    this.processors.set(processor.id, processor);
  }

  removeProcessor(type: MessageType): void {
    this.processors.remove(type);
  }

  transport(message: QVMessage): void {
    this.processors.get(message.id)?.process(message);
  }
}
