import { ZDCChallengeStatus, ZDCRepeatabilityMode } from '../../../src/backend/wire/challenges.ts';
import type { Clock } from '../Clock.ts';
import { challengeSets, type Challenge, type ChallengeSet } from '../football/challenges.ts';
import { Refusal } from '../Refusal.ts';
import type { SquadItem } from './SquadBook.ts';

/** How far a club is with a challenge. */
export interface Attempt {
  status: ZDCChallengeStatus;
  timesCompleted: number;
  /** What the players were worth that it took without a squad. */
  score: number;
  /** The saved squad. */
  players: readonly SquadItem[];
  isCompensated: boolean;
}

export interface Entry {
  readonly set: ChallengeSet;
  readonly challenge: Challenge;
  readonly attempt: Attempt;
}

/** How often a club has completed a set, in the current period where there are such. */
interface Run {
  timesCompleted: number;
  period: number;
}

const DAY = 86400;
const { COMPLETED, NOT_STARTED } = ZDCChallengeStatus;
const untouched = { status: NOT_STARTED, score: 0, players: [] };

/** A club's challenges. Some sets open again every day. */
export class ChallengeBook {
  readonly favourites = new Set<number>([2, 24]);
  private readonly attempts = new Map<number, Attempt>();
  private readonly runs = new Map<number, Run>();

  /** Days are counted from the origin, in seconds since the epoch. Who has played for a while knows how it works. */
  constructor(
    private readonly clock: Clock,
    private readonly origin: number,
    isBeginner: boolean,
  ) {
    const lessons = challengeSets().filter(({ isTutorial }) => isTutorial && !isBeginner);
    for (const entry of lessons.flatMap((set) => this.entriesOf(set))) this.complete(entry);
  }

  /** Since then sets can be played; in seconds since the epoch. */
  get releaseTime(): number {
    return this.origin - 10 * DAY;
  }

  /** In seconds. */
  timeLeft({ endDay = Infinity }: ChallengeSet): number {
    return this.origin + endDay * DAY - this.clock.seconds();
  }

  findSet(id: number): ChallengeSet {
    const set = challengeSets().find((one) => one.id === id);
    if (!set) throw new Refusal(404, 'There is no such set');
    return set;
  }

  find(challengeId: number): Entry {
    const entry = challengeSets()
      .flatMap((set) => this.entriesOf(set))
      .find(({ challenge }) => challenge.id === challengeId);
    if (!entry) throw new Refusal(404, 'There is no such challenge');
    return entry;
  }

  entriesOf(set: ChallengeSet): Entry[] {
    this.runOf(set);
    return this.collect(set);
  }

  timesCompleted(set: ChallengeSet): number {
    return this.runOf(set).timesCompleted;
  }

  /** Answers whether that has completed the set. */
  complete({ set, attempt }: Entry): boolean {
    attempt.status = COMPLETED;
    attempt.timesCompleted += 1;
    if (!this.isDone(set)) return false;
    const run = this.runOf(set);
    run.timesCompleted += 1;
    const isOpen = set.mode !== ZDCRepeatabilityMode.NON_REPEATABLE && run.timesCompleted !== set.repeats;
    if (isOpen) this.startOver(set);
    return true;
  }

  private runOf(set: ChallengeSet): Run {
    const isDaily = set.mode === ZDCRepeatabilityMode.REFRESH;
    const period = isDaily ? Math.floor((this.clock.seconds() - this.releaseTime) / DAY) : 0;
    const run = this.runs.get(set.id) ?? { timesCompleted: 0, period };
    if (run.period !== period) {
      if (this.isDone(set)) this.startOver(set);
      Object.assign(run, { timesCompleted: 0, period });
    }
    this.runs.set(set.id, run);
    return run;
  }

  private isDone(set: ChallengeSet): boolean {
    return this.collect(set).every(({ attempt }) => attempt.status === COMPLETED);
  }

  private startOver(set: ChallengeSet): void {
    for (const { attempt } of this.collect(set)) Object.assign(attempt, untouched);
  }

  private collect(set: ChallengeSet): Entry[] {
    return set.challenges.map((challenge) => {
      const attempt = this.attempts.get(challenge.id) ?? { ...untouched, timesCompleted: 0, isCompensated: false };
      this.attempts.set(challenge.id, attempt);
      return { set, challenge, attempt };
    });
  }
}
