/*
 * Defines messages and the base of their consumers, matched by id; `data` is `unknown`, so a
 * processor has to narrow it itself.
 */
import { KXObject } from '../base/KXObject.ts';
import type { MessageType } from './MessageType.ts';

export interface QVMessage {
  readonly id: MessageType;
  readonly data: unknown;
}

/** The consumer of one type of message. */
export abstract class QVMessageProcessor extends KXObject {
  constructor(readonly id: MessageType) {
    super();
  }

  abstract process(message: QVMessage): void;
}
