import { QVGameModesEventRepository } from './QVGameModesEventRepository.ts';

interface ModeEvent {
  hasOutStandingRewards(): boolean;
}

/** The current event of a game mode, and whether the user has won something there that is not claimed yet. */
export abstract class CurrentEventRepository<Event extends ModeEvent> extends QVGameModesEventRepository {
  hasUnclaimedRewards = false;
  private currentEvent: Event | undefined = undefined;

  getEvent(): Event | undefined {
    return this.currentEvent;
  }

  /** The event unless it has to be asked for again. */
  getFreshEvent(): Event | undefined {
    return this.isCacheExpired() ? undefined : this.currentEvent;
  }

  setEvent(event: Event): void {
    this.currentEvent = event;
    this.hasUnclaimedRewards = event.hasOutStandingRewards();
  }

  /** Takes over what a newer answer says. An event that says otherwise has to be asked for again. */
  setUnclaimedRewards(hasRewards: boolean): void {
    this.hasUnclaimedRewards = hasRewards;
    if (this.currentEvent && this.currentEvent.hasOutStandingRewards() !== hasRewards) this.setDirty();
  }

  override reset(): void {
    this.currentEvent = undefined;
    this.hasUnclaimedRewards = false;
    super.reset();
  }
}
