import type { Clock } from '../../Clock.ts';
import type { Award } from '../../football/awards.ts';
import { DAY, roundsUntil, type Round } from '../../football/modes/rounds.ts';
import type { Club } from '../Club.ts';
import type { Mint } from '../Mint.ts';
import { giveAwards } from '../prizes.ts';

/** The personas that play the game modes, and how many of their matches they win. */
const skills: Readonly<Record<number, number>> = { 210001: 0.65, 210004: 0.5, 210005: 0.35, 210006: 0.97 };

export interface Matches {
  readonly played: number;
  readonly won: number;
}

/**
 * How one persona does in a game mode that comes back every week. It is played on a console: evenly, from the beginning
 * of a round to its end. When a round is over, its prize waits to be claimed.
 */
export abstract class ModeBook<ModeRound extends Round = Round> {
  private readonly skill: number | undefined;
  private paidUntil = 0;

  constructor(
    private readonly club: Club,
    protected readonly clock: Clock,
    private readonly mint: Mint,
    /** The beginning of the world, in seconds since the epoch. */
    private readonly worldStart: number,
  ) {
    this.skill = skills[club.personaId];
  }

  get isPlaying(): boolean {
    return this.skill !== undefined;
  }

  get isPrizeDue(): boolean {
    return this.dueRounds().length > 0;
  }

  /** What the back end tells of the mode. */
  abstract describe(): object;

  /** The rounds that have begun. */
  protected abstract rounds(): ModeRound[];

  protected abstract hasPrize(round: ModeRound): boolean;

  protected roundsSince(firstDay: number, days: number): Round[] {
    return roundsUntil(this.clock.seconds(), this.worldStart + firstDay * DAY, days);
  }

  protected matchesIn({ start, end }: Round, limit: number): Matches {
    const elapsed = Math.max(0, Math.min(1, (this.clock.seconds() - start) / (end - start)));
    const played = this.isPlaying ? Math.floor(elapsed * limit) : 0;
    return { played, won: Math.round(played * (this.skill ?? 0)) };
  }

  protected dueRounds(): ModeRound[] {
    const now = this.clock.seconds();
    return this.rounds().filter((round) => round.end > this.paidUntil && round.end <= now && this.hasPrize(round));
  }

  /** Puts the prizes where the club keeps them. From then on nothing is due. */
  protected pay(awards: readonly Award[]): object[] {
    this.paidUntil = this.clock.seconds();
    return giveAwards(this.club, awards, this.mint);
  }
}
