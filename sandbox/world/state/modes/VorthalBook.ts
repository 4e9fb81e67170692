/*
 * Rates the matches of a seven-day event and turns the result into awards, either by rank or by
 * points, never by both. The standing is derived anew from the counted matches each time, and the
 * description, the prize check and the claim all build on it. A claim pays for every event that is
 * still due and keeps their awards apart in the answer.
 */
import { VorthalTierType } from '../../../../src/backend/wire/modes.ts';
import type { Award } from '../../football/awards.ts';
import type { Round } from '../../football/modes/rounds.ts';
import { MATCHES, pointTiers, POINTS_PER_LOSS, POINTS_PER_WIN, rankTiers } from '../../football/modes/vorthal.ts';
import { showAwards } from '../prizes.ts';
import { ModeBook } from './ModeBook.ts';

const FIRST_DAY = -10;
const DAYS = 7;
/** The points between two ranks. */
const RANK_GAP = 100;
const RANKS = rankTiers.at(-1)![0];

const { POINT_TIERS, RANK_TIERS } = VorthalTierType;

interface Standing {
  readonly played: number;
  readonly score: number;
  /** 0 for none; whoever has one is out of the tiers for points. */
  readonly rank: number;
  /** The place among the tiers for points, from 0 for the highest; -1 for none. */
  readonly tier: number;
}

/** The offline squad matches: whoever hardly ever loses is ranked. */
export class VorthalBook extends ModeBook {
  /**
   * When reduced, it lists only the user's own points tier; with tier -1 the slice from -1 to 0 is
   * empty.
   */
  describe(isReduced = false): object {
    const event = this.rounds().at(-1)!;
    const { played, score, rank, tier } = this.standingIn(event);
    const tiers = this.describeTiers(event.number);
    return {
      vrtmEventId: event.number,
      currentTime: this.clock.seconds(),
      startTime: event.start,
      endTime: event.end,
      gamesPlayed: played,
      maxRegularGames: MATCHES,
      score,
      rank,
      isPrizeAvailable: this.isPrizeDue,
      userTierLevel: tier < 0 ? -1 : tier + 1,
      prizeTiers: isReduced ? tiers.slice(tier, tier + 1) : tiers,
    };
  }

  /** Answers the awards of each event by themselves. */
  claim(): object[] {
    return this.dueRounds().map((event) => ({ awards: this.pay(this.awardsFor(event)) }));
  }

  protected rounds(): Round[] {
    return this.roundsSince(FIRST_DAY, DAYS);
  }

  protected hasPrize(event: Round): boolean {
    return this.awardsFor(event).length > 0;
  }

  private standingIn(event: Round): Standing {
    const { played, won } = this.matchesIn(event, MATCHES);
    const score = won * POINTS_PER_WIN + (played - won) * POINTS_PER_LOSS;
    // Each full RANK_GAP lost against winning every match costs a place: 250 points short gives 1
    // + 2 = 3. A rank also takes more than 90% wins, so 9 of 10 fails and 10 of 11 passes.
    const place = 1 + Math.floor((played * POINTS_PER_WIN - score) / RANK_GAP);
    const rank = played > 0 && place <= RANKS && won / played > 0.9 ? place : 0;
    // The search stops at the first tier within reach, so pointTiers has to start with the
    // highest.
    return { played, score, rank, tier: rank > 0 ? -1 : pointTiers.findIndex(([from]) => from <= score) };
  }

  private awardsFor(event: Round): readonly Award[] {
    const { rank, tier } = this.standingIn(event);
    const reached = rank > 0 ? rankTiers.find(([last]) => rank <= last) : pointTiers[tier];
    return reached?.[1] ?? [];
  }

  private describeTiers(competitionId: number): object[] {
    // Event 12 numbers its points tiers from 1201 and its rank tiers from 1250, which stay apart
    // up to 49 points tiers.
    const points = pointTiers.map(([from, awards], index) => ({
      awardSetId: competitionId * 100 + index + 1,
      competitionId,
      tierLevel: index + 1,
      tierType: POINT_TIERS,
      tierStart: 0,
      tierEnd: 0,
      tierStartValue: from,
      awards: showAwards(awards),
    }));
    const ranks = rankTiers.map(([last, awards], index) => ({
      awardSetId: competitionId * 100 + 50 + index,
      competitionId,
      tierLevel: index + 1,
      tierType: RANK_TIERS,
      tierStart: (rankTiers[index - 1]?.[0] ?? 0) + 1,
      tierEnd: last,
      awards: showAwards(awards),
    }));
    return [...points, ...ranks];
  }
}
