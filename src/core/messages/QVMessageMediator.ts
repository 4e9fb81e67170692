/*
 * Routes a message by its id to the channel registered under that id, which passes it on to its
 * processor; without such a channel the message is dropped silently.
 */
import { KXHashTable } from '../base/KXHashTable.ts';
import { KXObject } from '../base/KXObject.ts';
import type { QVMessageChannel } from './QVMessageChannel.ts';
import type { QVMessage } from './QVMessageProcessor.ts';

/** Knows the channel of each type of message. */
export class QVMessageMediator extends KXObject {
  private readonly channels = new KXHashTable<QVMessageChannel>();

  registerChannel(channel: QVMessageChannel): void {
    this.channels.set(channel.id, channel);
  }

  processMessage(message: QVMessage): void {
    this.channels.get(message.id)?.transport(message);
  }
}
