/*
 * Turns the wins of a seven-day round into a step on a ladder, and that step into a reward to be
 * claimed afterwards. The latest round feeds the screen data, while prizes and claims look only at
 * the newest round that is still due. Both paths derive the step from the same count of matches,
 * limited by MATCHES_PER_WEEK, so a change to that rule moves the display and the payout together.
 */
import { RivalsStageType } from '../../../../src/backend/wire/modes.ts';
import {
  DIVISIONS,
  MATCHES_PER_WEEK,
  rivalsRewards,
  STEPS,
  WEEKS_PER_SEASON,
  type RivalsReward,
} from '../../football/modes/rivals.ts';
import { DAY, type Round } from '../../football/modes/rounds.ts';
import { Refusal } from '../../Refusal.ts';
import { showAwards } from '../prizes.ts';
import { ModeBook } from './ModeBook.ts';

const FIRST_DAY = -9;
const WEEK = 7;

/** Every win leads a step further, and every week begins at the first one. */
export class RivalsBook extends ModeBook {
  describe(): object {
    const week = this.rounds().at(-1)!;
    // Week numbers count from 1 and run on across seasons. Were a season 4 weeks long, week 6
    // would give (6 - 1) % 4 = 1, so its season began one week before it.
    const seasonStart = week.start - ((week.number - 1) % WEEKS_PER_SEASON) * WEEK * DAY;
    const rewardTimeStamps = Array.from(
      { length: WEEKS_PER_SEASON },
      (_, index) => seasonStart + (index + 1) * WEEK * DAY,
    );
    const { played, won } = this.matchesIn(week, MATCHES_PER_WEEK);
    return {
      currentTime: this.clock.seconds(),
      numDivisions: DIVISIONS,
      nextLBRefreshTimeStamp: week.end,
      season: { endTime: rewardTimeStamps.at(-1), rewardTimeStamps, winStreakNumStages: 2 },
      user: {
        stageId: this.isPlaying ? this.stepIn(week) : 0,
        weeklyPrizeAvailable: this.isPrizeDue,
        winStreak: won > played - won,
      },
      division: {
        divisionId: 4,
        divisionType: 'STANDARD',
        localizedName: 'Division 4',
        nextDivisionLocalizedName: 'Division 3',
        championsPointsWin: 150,
        championsPointsDraw: 75,
        championsPointsLoss: 50,
        stages: Array.from({ length: STEPS }, (_, index) => this.describeStep(index + 1)),
      },
    };
  }

  /** The reward sets of which one can be claimed for the last week. */
  describePrizes(): object {
    const reward = this.dueReward();
    const categoryAwardsList = reward?.choices.map((awards, index) => ({
      categoryId: index + 1,
      awards: showAwards(awards),
    }));
    return { prizes: { prizeTiers: categoryAwardsList ? [{ categoryAwardsList }] : [] } };
  }

  /**
   * Category ids count from 1, as describePrizes numbers them. An id outside the choices, or no
   * due reward at all, ends in the 404 before anything is paid.
   */
  claim(categoryId: number): object[] {
    const awards = this.dueReward()?.choices[categoryId - 1];
    if (!awards) throw new Refusal(404, 'There is no such prize');
    return this.pay(awards);
  }

  protected rounds(): Round[] {
    return this.roundsSince(FIRST_DAY, WEEK);
  }

  protected hasPrize(week: Round): boolean {
    return this.rewardOf(week) !== undefined;
  }

  private dueReward(): RivalsReward | undefined {
    const week = this.dueRounds().at(-1);
    return week && this.rewardOf(week);
  }

  /**
   * Takes the highest reward at or below the step reached, which needs rivalsRewards in ascending
   * order: with rewards at 3 and 6, step 5 still earns that of 3.
   */
  private rewardOf(week: Round): RivalsReward | undefined {
    return this.isPlaying ? rivalsRewards.findLast(({ step }) => step <= this.stepIn(week)) : undefined;
  }

  private stepIn(week: Round): number {
    return Math.min(STEPS, 1 + this.matchesIn(week, MATCHES_PER_WEEK).won);
  }

  private describeStep(step: number): object {
    const reward = rivalsRewards.find((one) => one.step === step);
    const common = { stageId: step, demotionThreshold: step > 3 ? step - 3 : 0 };
    if (!reward) return { ...common, stageType: RivalsStageType.STEP };
    // Step 7 numbers its choices 71, 72 and so on, which stays unique for up to ten choices.
    const categoryAwardsList = reward.choices.map((awards, index) => ({
      awardSetId: step * 10 + index + 1,
      awards: showAwards(awards),
    }));
    const tier = { competitionId: 4, tierLevel: step, tierSubLevel: 0, tierType: 'STAGE', categoryAwardsList };
    return { ...common, stageType: RivalsStageType.REWARD, prizes: { prizeTiers: [tier] } };
  }
}
