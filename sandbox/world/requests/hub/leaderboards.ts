/*
 * Answers two requests: one lists the options of the leaderboards, the other ranks clubs for a
 * chosen category, period and view. The player's club is scored from its own state and the other
 * clubs from their strength times the best of the category, both scaled by the share of the
 * period. The scored clubs are then sorted, cut to the length of the view and numbered. No ranking
 * is stored, so each request works it out anew.
 */
import { PlayerHealthStatId } from '../../../../src/backend/wire/playStats.ts';
import { APP_YEAR } from '../../../../src/core/constants/appConstants.ts';
import { VOQDataUtils } from '../../../../src/core/utils/VOQDataUtils.ts';
import { rankedClubs, type RankedClub } from '../../football/modes/rankedClubs.ts';
import { Refusal } from '../../Refusal.ts';
import type { Club } from '../../state/Club.ts';
import type { GameCall, World } from '../../World.ts';

interface Category {
  /** What the best of all clubs has reached. */
  readonly best: number;
  /**
   * Gives the score for all time; the share of the period is applied by the request handler.
   */
  readonly scoreOf: (club: Club) => number;
}

const MATCH_FEE = 700;

/** What clubs are ranked by: what they earn in matches, their coins, the worth of their items, their number. */
const categories: Readonly<Record<string, Category>> = {
  competitor: {
    best: 160000,
    // A club without an entry for this statistic counts as 0 matches. With 3 current and 10
    // previous ones the score is 13 * 700 = 9100.
    scoreOf: ({ playStats }) => {
      const { current = 0, previous = 0 } = playStats[PlayerHealthStatId.MATCHES_PLAYED] ?? {};
      return (current + previous) * MATCH_FEE;
    },
  },
  trader: { best: 9000000, scoreOf: ({ coins }) => coins },
  collector: {
    best: 12000000,
    scoreOf: ({ items }) => [...items.values()].reduce((sum, { definition }) => sum + definition.price, 0),
  },
  builder: { best: 900, scoreOf: ({ items }) => items.size },
};

/** How much of all that was reached falls into a period. */
const periods: Readonly<Record<string, number>> = { alltime: 1, monthly: 0.4, weekly: 0.1 };
const TOP = 100;
const FRIENDS = 9;
/**
 * The friends view has 10 rows: nine other clubs and the player's own.
 */
const views: Readonly<Record<string, number>> = { top100: TOP, friends: FRIENDS + 1 };

/**
 * The keys of a table become the option ids, and the same keys are looked up from the path later,
 * so a new table entry is both offered and accepted. The weekly period gets the display text
 * "leaderboard.period.weekly".
 */
function describeOptions(id: string, options: Readonly<Record<string, unknown>>): object {
  const list = Object.keys(options).map((option) => ({ id: option, display: `leaderboard.${id}.${option}` }));
  return { id, [id]: list };
}

/** The player's own club among the others. */
function findSelf({ persona }: GameCall): Omit<RankedClub, 'strength'> {
  // The persona must have a club of APP_YEAR, as taking fields from a missing one throws.
  const { name: clubName, sku, badgeId } = persona.clubs.find(({ year }) => year === APP_YEAR)!;
  return { persona: persona.name, clubName, sku: sku as RankedClub['sku'], badgeId };
}

/** Clubs by what they have reached. */
export function leaderboards(world: World): void {
  world.game('GET', '/leaderboards/options', () => {
    world.settings.demand('enableLeaderboards');
    return {
      selection: { category: 'competitor', period: 'alltime', view: 'top100' },
      options: [
        describeOptions('category', categories),
        describeOptions('view', views),
        describeOptions('period', periods),
      ],
    };
  });

  world.game('GET', '/leaderboards/period/{period}/category/{category}/view/{view}', (call) => {
    world.settings.demand('enableLeaderboards');
    const category = categories[call.path.category!];
    const share = periods[call.path.period!];
    const length = views[call.path.view!];
    // The test is for truthy values, so a share or a length of 0 in the tables would count as
    // unknown.
    if (!category || !share || !length) throw new Refusal(404, 'There is no such leaderboard');

    const self = findSelf(call);
    // Applies to the other clubs only; the player's own is listed on any platform.
    const isSeen = ({ sku }: Pick<RankedClub, 'sku'>) =>
      call.query.get('platform') === 'global' ||
      VOQDataUtils.mapSkuToPlatform(sku) === VOQDataUtils.mapSkuToPlatform(self.sku);
    // Friends are the first nine clubs, taken before the platform filter, so a friends list for
    // one platform can be shorter than ten rows.
    const others = rankedClubs().slice(0, call.path.view === 'friends' ? FRIENDS : undefined);
    // A club of strength 0.5 gets 0.5 * 9000000 * 0.1 = 450000 as a trader in the weekly list.
    const entries = [
      { ...self, score: category.scoreOf(call.club) * share },
      ...others.filter(isSeen).map((club) => ({ ...club, score: club.strength * category.best * share })),
    ];
    // The sort is stable and the player's club goes in first, so it wins a tie. Ranks are
    // positions after the sort: equal scores get different ranks, and the player's club drops out
    // when it falls beyond the length of the view.
    return {
      entries: entries
        .toSorted((one, other) => other.score - one.score)
        .slice(0, length)
        .map(({ persona, clubName, sku, badgeId, score }, index) => ({
          badge: badgeId,
          clubName,
          est: APP_YEAR,
          persona,
          sku,
          rank: index + 1,
          score: { value: Math.round(score) },
          teamId: badgeId,
        })),
    };
  });
}
