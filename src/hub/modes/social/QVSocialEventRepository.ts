/*
 * Keeps the latest list of social events in memory and adds a reason of its own to the base
 * class's expiry: the end of a listed event.
 */
import { QVGameModesEventRepository } from '../QVGameModesEventRepository.ts';
import type { QVSocialEventEntity } from './QVSocialEventEntity.ts';

export class QVSocialEventRepository extends QVGameModesEventRepository {
  private currentEvents: readonly QVSocialEventEntity[] | undefined = undefined;

  getEvents(): readonly QVSocialEventEntity[] | undefined {
    return this.currentEvents;
  }

  setEvents(events: readonly QVSocialEventEntity[]): void {
    this.currentEvents = events;
  }

  /** After an event there may be another. */
  override isCacheExpired(): boolean {
    // One ended event makes the whole list expire. Without events the base class decides alone.
    return super.isCacheExpired() || !!this.currentEvents?.some((event) => event.hasEnded());
  }

  override reset(): void {
    this.currentEvents = undefined;
    super.reset();
  }
}
