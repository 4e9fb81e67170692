/*
 * Holds the objectives as fixed data: four lists of groups, which objectiveCategories gathers into
 * tabs, and a map from deeds to places in the app. The entries refer to each other by plain
 * numbers, in `after` and `lockedBy`, so an id has to be changed wherever it is named. A group's
 * id begins with that of its category, and an objective's id is its group's with one digit more:
 * 2012 is the second of group 201. No progress is counted here; where a club starts from stands in
 * `head`, next to the goals.
 */
import { ObjectiveGroupCompletionMode, ObjectiveRepeatabilityMode } from '../../../src/backend/wire/objectives.ts';
import { RedirectId } from '../../../src/core/links/RedirectId.ts';
import { ObjectiveGroupType, ObjectiveSubGroupType } from '../../../src/objectives/data/objectiveEnums.ts';
import { coins, eventTokens, item, pack, points, type Award } from './awards.ts';

/** What brings objectives forward. Matches are played on a console or a PC, everything else in the app, too. */
export type Deed =
  | 'apply'
  | 'bid'
  | 'challenge'
  | 'discard'
  | 'dress stadium'
  | 'evolve'
  | 'list'
  | 'match'
  | 'move'
  | 'save squad'
  | 'sell';

export interface Objective {
  readonly id: number;
  readonly name: string;
  readonly description: string;
  readonly deed: Deed;
  readonly goal: number;
  readonly awards: readonly Award[];
  /** The objectives of its group that have to be done before. */
  readonly after?: readonly number[];
}

/** Days are counted from the beginning of the world. */
export interface ObjectiveGroup {
  readonly id: number;
  readonly type: ObjectiveGroupType;
  readonly title: string;
  readonly subtitle: string;
  readonly startDay: number;
  readonly endDay?: number;
  /** When it is announced. Without that it shows from its start. */
  readonly visibleDay?: number;
  readonly repeatability?: ObjectiveRepeatabilityMode;
  /**
   * Read together with `periodDays`: 3 repeats and a period of 1 day mean up to three times a day.
   * The UNLIMITED group leaves both out, and the LIMITED one gives repeats without a period.
   */
  readonly repeats?: number;
  /** The days of a period, for a group that starts over with each. */
  readonly periodDays?: number;
  readonly completion?: ObjectiveGroupCompletionMode;
  readonly claimDays?: number;
  /** How many of its objectives complete it; all of them without it. */
  readonly required?: number;
  /**
   * Ids of groups, whereas an objective's `after` holds ids of objectives.
   */
  readonly lockedBy?: readonly number[];
  readonly hasPicture?: boolean;
  readonly subType?: ObjectiveSubGroupType;
  readonly awards: readonly Award[];
  /**
   * `head.counts` matches this list by position, so an objective that is added, removed or moved
   * needs the same change there, or the counts land on the wrong goals.
   */
  readonly objectives: readonly Objective[];
  /** How far a club is with it that has played for months: the count of each objective, and whether all is claimed. */
  readonly head?: { readonly counts: readonly number[]; readonly isClaimed?: boolean };
}

export interface ObjectiveCategory {
  readonly id: number;
  readonly name: string;
  readonly groups: readonly ObjectiveGroup[];
}

/** Where the app can help with a deed. */
export const links: Partial<Record<Deed, RedirectId>> = {
  apply: RedirectId.CLUB,
  bid: RedirectId.AUCTION_SEARCH,
  challenge: RedirectId.ZDC,
  evolve: RedirectId.ACADEMY,
  list: RedirectId.TRADE_PILE,
  'save squad': RedirectId.SQUAD,
  sell: RedirectId.TRADE_PILE,
};

/**
 * Both are plain strings, so the compiler does not notice if they are swapped.
 */
type Words = readonly [name: string, description: string];

/**
 * The id is passed in full, not derived from the group. It has to be unique, and the ids in
 * `after` have to belong to objectives of the same group.
 */
export function objective(
  id: number,
  [name, description]: Words,
  deed: Deed,
  goal: number,
  awards: readonly Award[],
  after?: readonly number[],
): Objective {
  return { id, name, description, deed, goal, awards, after };
}

/**
 * These have to stand above the tables, since those are built while the module loads and a const
 * cannot be read before its line has run.
 */
const { LEARNING, DAILY, SEASONAL, MILESTONE, WORLD, EXPIRING_MILESTONE, GRADUATED_ACCESS, EXCLUSIVE } =
  ObjectiveGroupType;
const { UNLIMITED, LIMITED, REFRESH } = ObjectiveRepeatabilityMode;

/**
 * The season is 40 days long; on day 0 it has 28 behind it and 12 to go. Groups that use both
 * constants move with them, while the ladder, the derby and the cup have days of their own and
 * have to be moved by hand.
 */
const SEASON_STARTED = -28;
const SEASON_ENDS = 12;

const daily: readonly ObjectiveGroup[] = [
  {
    id: 101,
    type: DAILY,
    title: 'Warm-up',
    subtitle: 'Three small things, every day',
    startDay: -60,
    repeatability: REFRESH,
    repeats: 1,
    periodDays: 1,
    awards: [pack(101), points(300)],
    objectives: [
      objective(1011, ['Tidy up', 'Send 2 new items to your club'], 'move', 2, [coins(300)]),
      objective(1012, ['Open the stall', 'List an item on the transfer market'], 'list', 1, [coins(300)]),
      objective(1013, ['New ideas', 'Change a squad and save it'], 'save squad', 1, [coins(300)]),
    ],
  },
  {
    id: 102,
    type: DAILY,
    title: 'Bargain hour',
    subtitle: 'Up to three times a day',
    startDay: -60,
    repeatability: REFRESH,
    repeats: 3,
    periodDays: 1,
    awards: [coins(750)],
    objectives: [objective(1021, ['Raise your hand', 'Bid on 3 items'], 'bid', 3, [points(100)])],
  },
];

/**
 * On day 0 these groups stand at different stages. Group 202 has its goals full but is not marked
 * as claimed, and 203 waits for it. All four lamps count the same 14 items, enough for the first
 * goal of 5 but not for the second of 15. The derby is announced on day -1, three days before its
 * start on day 2, whereas the cup has no `visibleDay` and shows only from day 5. Opening night
 * ended on day -1 with 12 of 20 matches.
 */
const floodlights: readonly ObjectiveGroup[] = [
  {
    id: 201,
    type: SEASONAL,
    title: 'Under the lights',
    subtitle: 'Evening matches count double in the stands',
    hasPicture: true,
    startDay: SEASON_STARTED,
    endDay: SEASON_ENDS,
    awards: [pack(302), points(1000)],
    objectives: [
      objective(2011, ['First whistle', 'Play 3 matches'], 'match', 3, [coins(1000)]),
      objective(2012, ['Full time', 'Play 10 matches'], 'match', 10, [pack(201)], [2011]),
      objective(2013, ['Floodlit trade', 'Sell 5 items on the transfer market'], 'sell', 5, [coins(2500)]),
    ],
    head: { counts: [3, 7, 4] },
  },
  {
    id: 202,
    type: SEASONAL,
    title: 'Market stall',
    subtitle: 'Buy low, sell high, tip your hat',
    startDay: SEASON_STARTED,
    endDay: SEASON_ENDS,
    awards: [pack(301)],
    objectives: [
      objective(2021, ['Set out your wares', 'List 5 items'], 'list', 5, [coins(1000)]),
      objective(2022, ['Eager buyer', 'Bid on 10 items'], 'bid', 10, [eventTokens(10)]),
    ],
    head: { counts: [5, 10] },
  },
  {
    id: 203,
    type: SEASONAL,
    title: 'Dress circle',
    subtitle: 'Opens when your stall has paid off',
    startDay: SEASON_STARTED,
    endDay: SEASON_ENDS,
    lockedBy: [202],
    awards: [item(5400001), points(500)],
    objectives: [objective(2031, ['Curtain up', 'Change your stadium twice'], 'dress stadium', 2, [coins(1500)])],
  },
  {
    id: 204,
    type: SEASONAL,
    title: 'Ladder of lamps',
    subtitle: 'The highest lamp you reach pays when the ladder comes down',
    startDay: -12,
    endDay: 2,
    completion: ObjectiveGroupCompletionMode.LINEAR,
    claimDays: 3,
    awards: [],
    objectives: [
      objective(2041, ['First lamp', 'Send 5 items to your club'], 'move', 5, [coins(1000)]),
      objective(2042, ['Second lamp', 'Send 15 items to your club'], 'move', 15, [pack(201)]),
      objective(2043, ['Third lamp', 'Send 30 items to your club'], 'move', 30, [pack(301)]),
      objective(2044, ['The whole mast', 'Send 60 items to your club'], 'move', 60, [pack(401)]),
    ],
    head: { counts: [14, 14, 14, 14] },
  },
  {
    id: 205,
    type: SEASONAL,
    title: 'Derby week',
    subtitle: 'Seven days, two halves of one town',
    startDay: 2,
    endDay: 9,
    visibleDay: -1,
    awards: [pack(303)],
    objectives: [objective(2051, ['Local pride', 'Play 5 matches'], 'match', 5, [coins(2000)])],
  },
  {
    id: 206,
    type: SEASONAL,
    title: 'Cup weekend',
    subtitle: 'Eleven against eleven, and the whole street watching',
    startDay: 5,
    endDay: 7,
    awards: [pack(303)],
    objectives: [objective(2061, ['Through to the next round', 'Play 3 matches'], 'match', 3, [coins(2000)])],
  },
  {
    id: 207,
    type: SEASONAL,
    title: 'Opening night',
    subtitle: 'The season’s first evening',
    startDay: SEASON_STARTED,
    endDay: -1,
    awards: [pack(201)],
    objectives: [objective(2071, ['Switch them on', 'Play 20 matches'], 'match', 20, [coins(2000)])],
    head: { counts: [12] },
  },
];

/**
 * `head` leaves each group short of its end. In 301 only the challenges are full, 10 of 10, so one
 * of the two required objectives is still open. In 302 it is 41 of 50 matches, and the group ends
 * on day 4. Group 303 stands at 6 of 10 items and has no limit on its repeats.
 */
const milestones: readonly ObjectiveGroup[] = [
  {
    id: 301,
    type: MILESTONE,
    title: 'Any two',
    subtitle: 'Do what you like best',
    startDay: -60,
    required: 2,
    awards: [pack(302), points(750)],
    objectives: [
      objective(3011, ['Trader', 'Sell 20 items on the transfer market'], 'sell', 20, [coins(5000)]),
      objective(3012, ['Puzzler', 'Complete 10 squad challenges'], 'challenge', 10, [pack(301)]),
      objective(3013, ['Spring cleaning', 'Quick sell 25 items'], 'discard', 25, [coins(3000)]),
    ],
    head: { counts: [17, 10, 9] },
  },
  {
    id: 302,
    type: EXPIRING_MILESTONE,
    title: 'Sixty evenings',
    subtitle: 'For everyone who was here from the start',
    startDay: -60,
    endDay: 4,
    awards: [item(5400014)],
    objectives: [objective(3021, ['Part of the furniture', 'Play 50 matches'], 'match', 50, [coins(5000)])],
    head: { counts: [41] },
  },
  {
    id: 303,
    type: WORLD,
    title: 'Round and round',
    subtitle: 'As often as you like',
    startDay: -60,
    repeatability: UNLIMITED,
    awards: [coins(500)],
    objectives: [objective(3031, ['Clear the desk', 'Send 10 items to your club'], 'move', 10, [points(150)])],
    head: { counts: [6] },
  },
];

/**
 * First steps is a chain: 4012 needs 4011, and 4013 needs 4012. Its `head` has it complete and
 * claimed, which fits with group 402, locked by it, already having a count of 1 out of 3. Without
 * that head, 402 would have progress behind a closed lock.
 */
const clubhouse: readonly ObjectiveGroup[] = [
  {
    id: 401,
    type: LEARNING,
    title: 'First steps',
    subtitle: 'How a club is run',
    startDay: -60,
    awards: [pack(201)],
    objectives: [
      objective(4011, ['Eleven names', 'Save a squad'], 'save squad', 1, [coins(500)]),
      objective(4012, ['Open for business', 'List an item'], 'list', 1, [coins(500)], [4011]),
      objective(4013, ['First puzzle', 'Complete a squad challenge'], 'challenge', 1, [pack(101)], [4012]),
    ],
    head: { counts: [1, 1, 1], isClaimed: true },
  },
  {
    id: 402,
    type: LEARNING,
    subType: ObjectiveSubGroupType.STADIUM,
    title: 'Groundskeeper',
    subtitle: 'A lick of paint for the old place',
    startDay: -60,
    lockedBy: [401],
    awards: [item(5400006), points(400)],
    objectives: [objective(4021, ['Fresh lines', 'Change your stadium 3 times'], 'dress stadium', 3, [coins(1500)])],
    head: { counts: [1] },
  },
  {
    id: 403,
    type: GRADUATED_ACCESS,
    title: 'Growing pains',
    subtitle: 'Players who get better with you',
    startDay: -60,
    awards: [pack(301)],
    objectives: [objective(4031, ['Homegrown', 'Finish a step of an evolution'], 'evolve', 1, [points(250)])],
  },
  {
    id: 404,
    type: EXCLUSIVE,
    title: 'Members only',
    subtitle: 'Thank you for coming back',
    startDay: -20,
    endDay: 20,
    repeatability: LIMITED,
    repeats: 3,
    awards: [eventTokens(15)],
    objectives: [objective(4041, ['Bring a scarf', 'Play 2 matches'], 'match', 2, [coins(750)])],
  },
];

/** The objectives of the game mode, tab by tab. */
export const objectiveCategories: readonly ObjectiveCategory[] = [
  { id: 1, name: 'Daily', groups: daily },
  { id: 2, name: 'Floodlights', groups: floodlights },
  { id: 3, name: 'Milestones', groups: milestones },
  { id: 4, name: 'Clubhouse', groups: clubhouse },
];
