/*
 * Works out the stages of a returning competition from the clock and the persona's skill, and pays
 * their prizes. Each round becomes one entry per stage; points follow from the matches played so
 * far, and they pick a prize tier. The base class uses these rounds and tiers to find what is due,
 * which claim then hands out.
 */
import {
  championsStages,
  POINTS_PER_LOSS,
  POINTS_PER_WIN,
  type ChampionsStage,
  type ChampionsTier,
} from '../../football/modes/champions.ts';
import { DAY, type Round } from '../../football/modes/rounds.ts';
import { showAwards } from '../prizes.ts';
import { ModeBook } from './ModeBook.ts';

const FIRST_DAY = -4;
const DAYS = 6;

interface StageRound extends Round {
  readonly id: number;
  readonly stage: ChampionsStage;
}

export class ChampionsBook extends ModeBook<StageRound> {
  describe(): object {
    const now = this.clock.seconds();
    // The last entries are the stages of the latest round, as rounds() keeps a round's stages
    // together; previousStageId searches all rounds, since that stage may lie in an earlier one.
    const stages = this.rounds().slice(-championsStages.length);
    return {
      currentStageId: stages.find(({ start, end }) => start <= now && now < end)?.id ?? 0,
      nextStageId: stages.find(({ start }) => start > now)?.id ?? 0,
      previousStageId: this.rounds().findLast(({ end }) => end <= now)?.id,
      currentTime: now,
      qualifiedToNextStage: this.isPlaying,
      rewardReady: this.isPrizeDue,
      stages: stages.map((round) => this.describeStage(round)),
      userProgress: this.isPlaying ? stages.map((round) => this.describeProgress(round)) : [],
    };
  }

  claim(): object[] {
    // The due rounds are gathered before pay moves the paid mark, and hasPrize has made sure that
    // each has a tier.
    return this.pay(this.dueRounds().flatMap((round) => this.tierOf(round)!.awards));
  }

  protected rounds(): StageRound[] {
    return this.roundsSince(FIRST_DAY, DAYS).flatMap(({ number, start }) =>
      championsStages.map((stage) => {
        const stageStart = start + stage.firstDay * DAY;
        // Round 7 at level 2 gets id 72, which stays unique while levels have one digit.
        const id = number * 10 + stage.level;
        return { number, id, stage, start: stageStart, end: stageStart + stage.days * DAY };
      }),
    );
  }

  protected hasPrize(round: StageRound): boolean {
    return this.tierOf(round) !== undefined;
  }

  private pointsIn(round: StageRound): number {
    const { played, won } = this.matchesIn(round, round.stage.matches);
    return won * POINTS_PER_WIN + (played - won) * POINTS_PER_LOSS;
  }

  private tierOf(round: StageRound): ChampionsTier | undefined {
    const points = this.pointsIn(round);
    // Tiers must be in rising order: the last one reached counts, and too few points give
    // undefined, hence no prize.
    return round.stage.tiers.findLast(({ from }) => from <= points);
  }

  private describeProgress(round: StageRound): object {
    const { played } = this.matchesIn(round, round.stage.matches);
    return { stageEventId: round.id, pointsProgress: this.pointsIn(round), gamesPlayed: played };
  }

  /**
   * A tier ends where the next one starts, the last one a point above what winning every match
   * brings. Stage id 72 numbers its award sets from 7201.
   */
  private describeStage({ id, start, end, stage }: StageRound): object {
    return {
      stageEventId: id,
      stageLevel: stage.level,
      startTime: start,
      endTime: end,
      maxGames: stage.matches,
      pointsPerWin: POINTS_PER_WIN,
      pointsPerLoss: POINTS_PER_LOSS,
      championQualificationPointRequirement: stage.entryPoints,
      prizeTiers: stage.tiers.map(({ from, awards }, index) => ({
        awardSetId: id * 100 + index + 1,
        competitionId: id,
        tierStart: from,
        tierEnd: stage.tiers[index + 1]?.from ?? stage.matches * POINTS_PER_WIN + 1,
        tierLevel: index + 1,
        tierType: 'POINTS',
        awards: showAwards(awards),
      })),
    };
  }
}
