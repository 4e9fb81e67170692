import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { DwenErrorCode } from '../../../src/backend/wire/errors.ts';
import { DwenCapType, JWGameMode, JWObjectiveSource, JWRewardType } from '../../../src/backend/wire/objectives.ts';
import { GameCurrency } from '../../../src/core/constants/GameCurrency.ts';
import type { Clock } from '../Clock.ts';
import { ANY_SEASON, seasonOfToken, seasonPoints, type Award } from '../football/awards.ts';
import {
  FIRST_SEASON,
  LEVELS,
  PASS_COINS,
  PASS_POINTS,
  POINTS_PER_LEVEL,
  seasonGroups,
  seasonLevels,
  type Prize,
  type SeasonGroup,
  type SeasonLevel,
} from '../football/season.ts';
import { Refusal } from '../Refusal.ts';
import type { Club } from './Club.ts';
import { ObjectiveBook } from './ObjectiveBook.ts';

/** What a claim asks for. */
export interface ClaimEntry {
  readonly sourceId: number;
  readonly source: JWObjectiveSource;
  readonly value?: number;
  readonly rewardType?: JWRewardType;
}

/** An award that was given, and what came in its place when the player had it already. */
export interface Given {
  readonly id: number;
  readonly award: Award;
  readonly substitute?: Award;
}

export type Track = 'free' | 'premium';

/** How far a persona is when the world begins. */
export interface SeasonStart {
  readonly points: number;
  readonly hasPass: boolean;
}

const DAY = 86400;
const SEASON_DAYS = 40;
/** After a season there are two days without one. */
const CYCLE_DAYS = 42;
/** So long the first season has been running when the world begins. */
const HEAD_START_DAYS = 28;
const SUBSTITUTE = seasonPoints(500);

/** The awards of a prize have numbers of their own, which begin with that of the prize. */
export function prizeId(level: SeasonLevel, track: Track): number {
  return level.number * 100 + (track === 'free' ? 0 : 50);
}

/** The season of one persona: points, levels, the premium pass and its tokens, and the objectives that go with it. */
export class SeasonBook {
  number = FIRST_SEASON;
  points: number;
  hasPass: boolean;
  levels = seasonLevels(FIRST_SEASON);
  groups: ObjectiveBook<SeasonGroup>;
  /** Tokens for the premium pass, by season. */
  readonly tokens = new Map<number, number>([[ANY_SEASON, 1]]);
  /** What was granted without a claim, as long as the player has not seen it. */
  unseen: Award[] = [];
  /** What the game-mode back end has still to hand out. */
  waiting: Award[] = [];
  /** Why there are no more points for now. */
  capType: DwenCapType = DwenCapType.NOT_SET;
  /** Passes that were redeemed from items and wait for their season. */
  redeemedPasses = 0;

  private firstStart: number;
  /** The numbers of the claimed awards, by those of their prizes. */
  private readonly claimed = new Map<number, readonly Given[]>();
  private readonly things = new Set<number>();
  private isPassPaid = false;
  private isSettled = false;

  constructor(
    private readonly club: Club,
    private readonly clock: Clock,
    worldStart: number,
    { points, hasPass }: SeasonStart,
  ) {
    this.firstStart = worldStart - HEAD_START_DAYS * DAY;
    this.points = points;
    this.hasPass = hasPass;
    this.groups = new ObjectiveBook(seasonGroups, this.start, clock, points > 0);
    const current = this.level;
    // The last levels are still to be claimed.
    for (const level of this.levels.slice(0, Math.max(0, current - 1))) this.note(level, 'free');
    for (const level of hasPass ? this.levels.slice(0, Math.max(0, current - 2)) : []) this.note(level, 'premium');
  }

  get start(): number {
    return this.startOf(this.number);
  }

  get end(): number {
    return this.start + SEASON_DAYS * DAY;
  }

  get nextStart(): number {
    return this.startOf(this.number + 1);
  }

  get level(): number {
    return Math.min(LEVELS, Math.floor(this.points / POINTS_PER_LEVEL));
  }

  get tokenCount(): number {
    return [...this.tokens.values()].reduce((sum, count) => sum + count, 0);
  }

  /** Lets days pass for the season alone. */
  age(days: number): void {
    this.firstStart -= days * DAY;
    this.groups.age(days);
  }

  /** Brings the book up to the time: a season that is over is settled, and later another one begins. */
  catchUp(): this {
    const now = this.clock.seconds();
    if (now >= this.end && !this.isSettled) this.settle();
    if (now >= this.nextStart) this.begin(FIRST_SEASON + Math.floor((now - this.firstStart) / (CYCLE_DAYS * DAY)));
    return this;
  }

  isClaimed(level: SeasonLevel, track: Track): boolean {
    return this.claimed.has(prizeId(level, track));
  }

  /** The award that was taken of a choice. */
  chosenId(level: SeasonLevel, track: Track): number {
    return this.claimed.get(prizeId(level, track))?.[0]?.id ?? 0;
  }

  claim(entry: ClaimEntry): readonly Given[] {
    const { sourceId, source } = entry;
    if (source === JWObjectiveSource.SEASON) return this.claimLevel(sourceId, 'free', entry);
    if (source === JWObjectiveSource.SEASON_PREMIUM_PASS) return this.claimLevel(sourceId, 'premium', entry);
    const pay = (awards: readonly Award[]) => this.give(sourceId * 10, awards);
    if (source === JWObjectiveSource.OBJECTIVE_GROUP) return this.groups.claimGroup(this.groups.find(sourceId), pay);
    const group = seasonGroups.find(({ objectives }) => objectives.some(({ id }) => id === sourceId));
    return this.groups.claimObjective(this.groups.find(group?.id ?? 0), sourceId, pay);
  }

  /** The coins are taken here, and the pass comes with `grantPass`. Who has paid pays no second time. */
  payPass(): void {
    if (this.hasPass || this.isPassPaid) return;
    if (this.club.coins < PASS_COINS) throw new Refusal(BrixErrorCode.NOT_ENOUGH_CREDIT, 'Not enough coins');
    this.club.coins -= PASS_COINS;
    this.isPassPaid = true;
  }

  grantPass(): void {
    if (!this.hasPass && !this.isPassPaid) throw new Refusal(DwenErrorCode.STATE_INVALID, 'The pass is not paid for');
    this.hasPass = true;
  }

  buyPass(currency: string): void {
    if (this.hasPass) return;
    const { balances } = this.club;
    const points = balances[GameCurrency.POINTS] ?? 0;
    const tokens = this.tokens.get(ANY_SEASON) ?? 0;
    const isForToken = currency === GameCurrency.GENERIC_TOKEN;
    if (isForToken ? tokens === 0 : points < PASS_POINTS) {
      throw new Refusal(DwenErrorCode.STATE_INVALID, 'That is not enough');
    }
    if (isForToken) this.tokens.set(ANY_SEASON, tokens - 1);
    else balances[GameCurrency.POINTS] = points - PASS_POINTS;
    this.hasPass = true;
  }

  /** Uses a pass that came as an item, for this season or for the next one. Answers whether it was for this one. */
  usePass(): boolean {
    const next = this.number + 1;
    if (this.redeemedPasses === 0 || (this.hasPass && this.tokens.has(next))) {
      throw new Refusal(409, 'The pass is active already');
    }
    this.redeemedPasses -= 1;
    const isForNow = !this.hasPass;
    if (isForNow) this.hasPass = true;
    else this.tokens.set(next, 1);
    return isForNow;
  }

  private startOf(season: number): number {
    return this.firstStart + (season - FIRST_SEASON) * CYCLE_DAYS * DAY;
  }

  private claimLevel(number: number, track: Track, { value, rewardType }: ClaimEntry): readonly Given[] {
    const level = this.levels.find((one) => one.number === number);
    const isOpen = level && level.points <= this.points && (track === 'free' || this.hasPass);
    if (!isOpen) throw new Refusal(DwenErrorCode.STATE_INVALID, 'The level is not reached');
    const known = this.claimed.get(prizeId(level, track));
    if (known) return known;
    const { awards, isChoice } = level[track];
    const chosen = awards.findIndex((award) => award.value === value && award.type === rewardType);
    return this.note(
      level,
      track,
      this.give(prizeId(level, track), awards, isChoice ? Math.max(0, chosen) : undefined),
    );
  }

  /** Notes a prize as claimed, by itself as one whose awards were taken long ago. */
  private note(level: SeasonLevel, track: Track, given?: readonly Given[]): readonly Given[] {
    const id = prizeId(level, track);
    const { awards, isChoice } = level[track];
    const taken = given ?? awards.slice(0, isChoice ? 1 : undefined).map((award, index) => ({ id: id + index, award }));
    this.claimed.set(id, taken);
    return taken;
  }

  /** Gives all awards, or the chosen one. */
  private give(firstId: number, awards: readonly Award[], chosen?: number): Given[] {
    const numbered = awards.map((award, index) => ({ id: firstId + index, award }));
    return numbered.filter((_, index) => chosen === undefined || index === chosen).map((one) => this.receive(one));
  }

  private receive({ id, award }: Given): Given {
    const { type, value, mode, catalogue } = award;
    const season = seasonOfToken(award);
    if (mode === JWGameMode.VOQ) this.waiting.push(award);
    else if (type === JWRewardType.SEASON_XP) this.points += value;
    else if (season === this.number) this.hasPass = true;
    else if (season !== undefined) this.tokens.set(season, (this.tokens.get(season) ?? 0) + 1);
    else if (catalogue && this.things.has(catalogue.catalogid)) {
      this.points += SUBSTITUTE.value;
      return { id, award, substitute: SUBSTITUTE };
    } else if (catalogue) this.things.add(catalogue.catalogid);
    return { id, award };
  }

  /** Grants what was won and not claimed. What it brings of points may reach further levels. */
  private settle(): void {
    this.isSettled = true;
    for (const group of this.groups.leftOvers()) {
      const { own = [], others } = this.groups.claimAll(group, (awards) => this.give(group.id * 10, awards));
      this.unseen.push(...[...own, ...others.flatMap(([, given]) => given)].map(({ award }) => award));
    }
    const tracks: Track[] = this.hasPass ? ['free', 'premium'] : ['free'];
    for (const level of this.levels) {
      const open = level.number <= this.level ? tracks.filter((track) => !this.isClaimed(level, track)) : [];
      for (const track of open) this.unseen.push(...this.grantLevel(level, track));
    }
  }

  private grantLevel(level: SeasonLevel, track: Track): Award[] {
    const { isChoice }: Prize = level[track];
    const given = this.give(prizeId(level, track), level[track].awards, isChoice ? 0 : undefined);
    return this.note(level, track, given).map(({ award }) => award);
  }

  private begin(season: number): void {
    this.number = season;
    this.points = 0;
    this.levels = seasonLevels(season);
    this.groups = new ObjectiveBook(seasonGroups, this.start, this.clock, false);
    this.claimed.clear();
    this.hasPass = this.tokens.delete(season);
    this.isPassPaid = false;
    this.isSettled = false;
  }
}
