import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { AcademySlotState } from '../../../src/core/constants/academyEnums.ts';
import { AcademyStatEnum as Stat } from '../../../src/items/enums/AcademyStatEnum.ts';
import { ItemPile } from '../../../src/items/enums/itemEnums.ts';
import { allEvolutions, type Evolution, type EvolutionLevel } from '../football/evolutions.ts';
import type { Deed } from '../football/objectives.ts';
import { Refusal } from '../Refusal.ts';
import type { Club } from './Club.ts';
import { accepts } from './evolutionRules.ts';
import { canImprove, improveAll, isEvolving, statsOf, type PastEvolution, type Stats } from './evolvedItem.ts';
import type { Item } from './Item.ts';

/** How far a club is with an evolution. */
export interface Run {
  readonly evolution: Evolution;
  state: AcademySlotState;
  player?: Item;
  /** What was true of the player when he or she came. */
  before: Stats;
  /** The levels that have been claimed. */
  level: number;
  /** The choice for each level, counted from 1. */
  choices: number[];
  /** How far the tasks of the current level are. */
  counts: number[];
  /** When the current level has begun, and when the evolution opens again; in seconds since the epoch. */
  start: number;
  reopening: number;
  /** Counted from 1. */
  repetition: number;
}

interface Claim {
  /** As it is now, with the player who may have left it. */
  readonly run: Run;
  /** Whether there is no time for the next level. */
  readonly isCancelled: boolean;
}

const DAY = 86400;
const HOUR = 3600;
const CONFLICT = 409;
const { ACTIVE, COMPLETE, EXPIRED, INACTIVE, LOCKED, NOT_STARTED, ON_COOLDOWN } = AcademySlotState;

export const isTimed = ({ levels }: Evolution) => levels.some(({ hours }) => hours !== undefined);
const isRunning = ({ state }: Run) => state === ACTIVE || state === INACTIVE;

/** A club's evolutions. */
export class EvolutionBook {
  /** Evolutions that have ended without anything to claim; the app is told once. */
  ended: Run[] = [];
  private runs: Run[] = [];
  private origin = 0;
  private now = 0;

  constructor(private readonly club: Club) {}

  /** As it is at a time, in seconds since the epoch. */
  at(now: number): this {
    this.now = now;
    if (this.runs.length === 0) {
      this.origin = now;
      this.runs = allEvolutions().map((evolution) => this.open(evolution));
    }
    for (const run of this.runs) this.catchUp(run);
    return this;
  }

  /** Those that the club can begin or has begun. */
  all(): Run[] {
    return this.runs.filter(({ evolution, state, player }) => {
      const closing = this.timeOf(evolution.lastEntryDay ?? evolution.endDay, Infinity);
      return player || ((state === NOT_STARTED || state === ON_COOLDOWN) && closing > this.now);
    });
  }

  find(id: number): Run {
    const run = this.all().find(({ evolution }) => evolution.id === id);
    if (!run) throw new Refusal(CONFLICT, 'There is no such evolution any more');
    return run;
  }

  /** In seconds since the epoch. */
  timeOf<Default>(day: number | undefined, otherwise: Default): number | Default {
    return day === undefined ? otherwise : this.origin + day * DAY;
  }

  countRunning(isTimeAllThatCounts = false): number {
    return this.runs.filter((run) => run.state === ACTIVE && (!isTimeAllThatCounts || isTimed(run.evolution))).length;
  }

  countPaused(): number {
    return this.runs.filter(({ state }) => state === INACTIVE).length;
  }

  /** The level that the player is at work on. */
  currentLevel({ evolution, level }: Run): EvolutionLevel | undefined {
    return evolution.levels[level];
  }

  isLevelDone(run: Run): boolean {
    const level = this.currentLevel(run);
    if (!run.player || !level) return false;
    if (level.hours !== undefined) return run.start + level.hours * HOUR <= this.now;
    return level.tasks.every(({ goal }, index) => run.counts[index]! >= goal);
  }

  /** What a player's stats come to with a level, as things are chosen. */
  statsAt({ evolution, before, choices }: Run, item: Item, level: number, chosen = choices): Stats {
    const upgrades = evolution.levels.slice(0, level).flatMap((one, index) => one.choices[chosen[index]! - 1] ?? []);
    return improveAll(item, before, upgrades);
  }

  /** Refuses a player whom the evolution wouldn't do any good, or who can't come now. */
  check({ evolution, state }: Run, item: Item, timedLimit: number): void {
    if (isTimed(evolution) && this.countRunning(true) >= timedLimit) {
      throw new Refusal(BrixErrorCode.QV_BAD_REQUEST, 'Too many are waiting for time to pass');
    }
    const isFree = state === NOT_STARTED || state === ON_COOLDOWN;
    if (!isFree || isEvolving(item) || item.loan) throw new Refusal(CONFLICT, 'Not at the moment');
    if (!accepts(evolution, item)) throw new Refusal(BrixErrorCode.STATE_INVALID, 'The player does not qualify');
    const upgrades = evolution.levels.flatMap(({ choices }) => choices.flat());
    if (!canImprove(item, upgrades)) throw new Refusal(BrixErrorCode.UNABLE_TO_APPLY, 'The player has all of that');
  }

  /** Players can be tried out before the evolution opens again. */
  checkTime(run: Run): void {
    if (run.state === ON_COOLDOWN) throw new Refusal(CONFLICT, 'Not before it opens again');
    if (!this.hasTimeFor(run, 0)) throw new Refusal(BrixErrorCode.PERMISSION_DENIED, 'It would not be over in time');
  }

  /** Answers the one that has to wait for it. */
  enter(run: Run, item: Item, choices: readonly number[] = []): Run | undefined {
    const history: PastEvolution[] = [...(item.evolved?.history ?? [])];
    Object.assign(run, { player: item, before: statsOf(item), level: 0, start: this.now });
    run.choices = run.choices.map((choice, index) => choices[index] ?? choice);
    run.counts = run.counts.map(() => 0);
    item.evolved = { history, flags: [], wasUntradeable: item.evolved?.wasUntradeable ?? item.isUntradeable };
    history.push({ id: run.evolution.id, stats: run.before });
    item.isUntradeable = true;
    return this.activate(run);
  }

  /** Only one evolution goes on at a time, but for those that take nothing but time. */
  activate(run: Run): Run | undefined {
    const other = isTimed(run.evolution)
      ? undefined
      : this.runs.find((one) => one.state === ACTIVE && !isTimed(one.evolution) && one !== run);
    this.setState(run, ACTIVE);
    if (other) this.setState(other, INACTIVE);
    return other;
  }

  count(deed: Deed, times: number): void {
    for (const run of this.runs) {
      if (run.state !== ACTIVE) continue;
      for (const [index, task] of (this.currentLevel(run)?.tasks ?? []).entries()) {
        if (task.deed === deed) run.counts[index] = Math.min(task.goal, run.counts[index]! + times);
      }
    }
  }

  claim(run: Run, level: number, choice: number): Claim {
    const { player, evolution } = run;
    const isChoice = evolution.levels[level - 1]?.choices[choice - 1] !== undefined;
    if (!player || level !== run.level + 1 || !isChoice || !this.isLevelDone(run)) {
      throw new Refusal(BrixErrorCode.STATE_INVALID, 'There is nothing to claim');
    }
    run.choices[level - 1] = choice;
    player.evolved!.history.at(-1)!.stats = this.statsAt(run, player, level);
    run.level = level;
    run.start = this.now;
    run.counts = run.counts.map(() => 0);
    const isLast = level === evolution.levels.length;
    const isCancelled = !isLast && !this.hasTimeFor(run, level);
    const after = { ...run };
    if (isLast || isCancelled || run.state === EXPIRED) this.finish(run);
    return { isCancelled, run: { ...after, state: run.state } };
  }

  /** Gives the player back as he or she came. */
  cancel(run: Run): void {
    if (!run.player || !isTimed(run.evolution) || this.isLevelDone(run)) {
      throw new Refusal(BrixErrorCode.STATE_INVALID, 'It can’t be cancelled');
    }
    this.takeBack(run.player, 1);
  }

  /** Takes the last evolutions back from a player, who without any leaves the club for the new items. */
  takeBack(item: Item, times: number): void {
    const { history, wasUntradeable } = item.evolved!;
    history.splice(-times);
    const run = this.runs.find(({ player }) => player === item);
    if (run) this.leave(run, NOT_STARTED);
    if (history.length > 0) return;
    item.evolved = undefined;
    item.isUntradeable = wasUntradeable;
  }

  sendAway(item: Item): void {
    item.pile = ItemPile.PURCHASED;
    this.club.squads.drop(item.id);
  }

  /** Opens what waits for a token. */
  unlock(): void {
    const run = this.runs.find(({ state }) => state === LOCKED);
    if (run) run.state = NOT_STARTED;
  }

  private open(evolution: Evolution): Run {
    const { levels, isForToken } = evolution;
    return {
      evolution,
      state: isForToken ? LOCKED : NOT_STARTED,
      before: [],
      level: 0,
      choices: levels.map(() => 1),
      counts: [0, 0, 0],
      start: 0,
      reopening: 0,
      repetition: 1,
    };
  }

  private setState(run: Run, state: AcademySlotState): void {
    run.state = state;
    const { player, evolution } = run;
    if (!player?.evolved) return;
    const isActive = state === ACTIVE;
    player.evolved.flags = [
      Stat.ENROLLED_IN_ACADEMY,
      ...(isActive ? [Stat.ACTIVE_IN_ACADEMY] : []),
      ...(isActive && isTimed(evolution) ? [Stat.LOCKED_IN_ACADEMY] : []),
    ];
  }

  private catchUp(run: Run): void {
    if (run.state === ON_COOLDOWN && run.reopening <= this.now) run.state = NOT_STARTED;
    if (!isRunning(run) || this.timeOf(run.evolution.endDay, Infinity) > this.now) return;
    if (this.isLevelDone(run)) {
      this.setState(run, EXPIRED);
      return;
    }
    this.ended.push({ ...run });
    if (run.level === 0) this.takeBack(run.player!, 1);
    else this.finish(run);
  }

  private hasTimeFor({ evolution }: Run, level: number): boolean {
    const { hours = 0 } = evolution.levels[level]!;
    return this.now + hours * HOUR <= this.timeOf(evolution.endDay, Infinity);
  }

  /** The player keeps what has been claimed. */
  private finish(run: Run): void {
    const { repeats = 0, pause = 0 } = run.evolution;
    const isOver = repeats !== -1 && run.repetition >= repeats;
    this.leave(run, isOver ? COMPLETE : ON_COOLDOWN);
    if (isOver) return;
    run.repetition += 1;
    run.reopening = this.now + pause * HOUR;
  }

  private leave(run: Run, state: AcademySlotState): void {
    const { player } = run;
    if (player?.evolved) player.evolved.flags = [];
    Object.assign(run, { player: undefined, state, before: [], level: 0 });
  }
}
