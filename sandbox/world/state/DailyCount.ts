import type { Clock } from '../Clock.ts';

const DAY = 86400;

/** When the day ends that it is now; in seconds since the epoch. */
export function endOfDay(clock: Clock): number {
  return (Math.floor(clock.seconds() / DAY) + 1) * DAY;
}

/** Begins at zero every day. */
export class DailyCount {
  private count = 0;
  private end = 0;

  constructor(private readonly clock: Clock) {}

  get today(): number {
    return this.clock.seconds() < this.end ? this.count : 0;
  }

  add(amount: number): void {
    this.count = this.today + amount;
    this.end = endOfDay(this.clock);
  }
}
