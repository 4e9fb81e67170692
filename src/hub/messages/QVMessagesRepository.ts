import { KXObject } from '../../core/base/KXObject.ts';
import type { QVTamsaMessageEntity } from './QVTamsaMessageEntity.ts';

/** The messages of one persona. Live messages are not kept: the user sees them once. */
export class QVMessagesRepository extends KXObject {
  private hubMessages: readonly QVTamsaMessageEntity[] = [];
  // In milliseconds since the epoch
  private liveMessagesCacheExpiration = 0;
  private hubMessagesCacheExpiration = 0;

  getHubMessages(): readonly QVTamsaMessageEntity[] {
    return this.hubMessages;
  }

  setHubMessages(messages: readonly QVTamsaMessageEntity[]): void {
    this.hubMessages = [...messages];
  }

  isLiveMessagesExpired(): boolean {
    return this.liveMessagesCacheExpiration < Date.now();
  }

  isHubMessagesExpired(): boolean {
    return this.hubMessagesCacheExpiration < Date.now();
  }

  setLiveMessagesCacheExpiration(time: number): void {
    this.liveMessagesCacheExpiration = time;
  }

  setHubMessagesCacheExpiration(time: number): void {
    this.hubMessagesCacheExpiration = time;
  }
}
