/*
 * Works out what a football season offers: its words, a ladder of 35 levels with a free and a
 * premium prize each, and the groups of objectives that run beside it. On both sides of the ladder
 * a table of highlights is looked up first, and a repeating row of usual prizes fills the levels
 * that it leaves out. Prizes depend on the level's number, and one premium token also on the
 * season. The groups are a fixed list that shares its club things with the premium levels.
 */
import { KitType } from '../../../src/backend/wire/items.ts';
import { JWGameMode, JWRewardItemAssetType, ObjectiveRepeatabilityMode } from '../../../src/backend/wire/objectives.ts';
import { ItemSubType } from '../../../src/items/enums/ItemSubType.ts';
import { ObjectiveGroupType } from '../../../src/objectives/data/objectiveEnums.ts';
import {
  ANY_SEASON,
  clubThing,
  coins,
  eventTokens,
  item,
  loan,
  pack,
  passToken,
  seasonPoints,
  type Award,
} from './awards.ts';
import { FIRST_TOKEN_ID } from './definitions.ts';
import { objective, type ObjectiveGroup } from './objectives.ts';

/** What a level or a group brings: all of it, or one of it to choose. */
export interface Prize {
  /**
   * May be empty, as on premium levels 2 and 3.
   */
  readonly awards: readonly Award[];
  readonly isChoice: boolean;
}

export interface SeasonLevel {
  readonly number: number;
  /** The points that it takes. */
  readonly points: number;
  readonly free: Prize;
  /** Some levels have nothing for the premium pass. */
  readonly premium: Prize;
}

export const LEVELS = 35;
export const POINTS_PER_LEVEL = 3000;
export const FIRST_SEASON = 3;

/** What the premium pass costs. */
export const PASS_COINS = 500000;
export const PASS_POINTS = 1000;

const names = [
  ['Floodlights', 'Long evenings, wet grass and a full stand behind the goal'],
  ['Frost', 'Orange balls, white pitches and tea at half time'],
  ['Thaw', 'The pitch is soft, and so is the defending'],
  ['Long days', 'Kick-off at eight, and still light at the end'],
] as const;

/**
 * The four entries take turns: season 3 gives index 0, Floodlights, and season 8 gives 5 % 4 = 1,
 * Frost. A season below FIRST_SEASON has a negative index and no words, so callers must start at
 * 3.
 */
export function seasonWords(season: number): readonly [title: string, subtitle: string] {
  return names[(season - FIRST_SEASON) % names.length]!;
}

/**
 * Each club has ten ids, so a type must stay below 10 or it runs into the next club's kits. Club
 * 1101 has those from 5011010 on.
 */
const kit = (club: number, type: number) => item(5000000 + club * 10 + type);
const stadium = (club: number) => item(5200000 + club);
const token = (subtype: ItemSubType) => item(FIRST_TOKEN_ID + subtype);

/** Players whom only the season has, and legends to borrow. */
const SEASON_PLAYERS = [
  369298787, 369298827, 369299022, 369299162, 369299287, 369300202, 369299017, 369299252, 369299507,
];
const [LEGEND, OTHER_LEGEND] = [250028, 250022];
const OWN_CLUB = 1101;
const SASH_CLUB = 1106;

const all = (...awards: Award[]): Prize => ({ awards, isChoice: false });
const oneOf = (...awards: Award[]): Prize => ({ awards, isChoice: true });
/**
 * Offers three players in a row from the list. Levels 10, 20 and 30 start at 0, 3 and 6, which
 * uses all nine without repeating one.
 */
const playersFrom = (first: number) => oneOf(...SEASON_PLAYERS.slice(first, first + 3).map((id) => item(id)));

const { ASSET_TYPE_BOOT, ASSET_TYPE_GOAL_CELEBRATION, ASSET_TYPE_OUTFIT, ASSET_TYPE_TATTOO } = JWRewardItemAssetType;
/**
 * The order matters: premium levels walk through it by index, and groups 902 and 905 take entries
 * 0, 1 and 3.
 */
const clubThings = [
  clubThing(ASSET_TYPE_BOOT, 4101, 'boots_chalkline'),
  clubThing(ASSET_TYPE_GOAL_CELEBRATION, 4201, 'celebration_lamplighter'),
  clubThing(ASSET_TYPE_OUTFIT, 4301, 'outfit_raincoat'),
  clubThing(ASSET_TYPE_TATTOO, 4401, 'tattoo_moth'),
];

const freeHighlights: Partial<Record<number, Prize>> = {
  5: all(token(ItemSubType.FREE_XP)),
  10: playersFrom(0),
  16: all(coins(2500)),
  17: all(pack(201)),
  18: all(kit(SASH_CLUB, KitType.HOME)),
  19: all(coins(5000)),
  20: playersFrom(3),
  25: all(passToken(ANY_SEASON)),
  30: playersFrom(6),
  35: all(pack(401), item(5400015), coins(15000)),
};

function freePrize(level: number): Prize {
  const usual = [coins(500 + level * 100), pack(101), eventTokens(5), pack(201)];
  // The remainder by four picks the prize: level 1 gets pack 101, and level 4 gets 500 + 4 * 100 =
  // 900 coins. A highlight replaces the usual prize and isn't added to it.
  return freeHighlights[level] ?? all(usual[level % usual.length]!);
}

/** The highlights of the premium pass. One of them is a token for the season that follows. */
function premiumHighlights(season: number): Partial<Record<number, Prize>> {
  // Built for each call, because level 24 needs the season.
  return {
    2: all(),
    3: all(),
    12: oneOf(coins(10000), pack(301), eventTokens(20)),
    16: all(pack(101)),
    17: all(loan(LEGEND, 5)),
    18: all(pack(301)),
    19: all(stadium(OWN_CLUB)),
    20: all(kit(OWN_CLUB, KitType.AWAY)),
    24: all(passToken(season + 1)),
    28: all(loan(OTHER_LEGEND, 10)),
    35: all(pack(401), pack(303), coins(25000)),
  };
}

function premiumPrize(season: number, level: number): Prize {
  // Levels 1, 5, 9 and so on reach the club things, and the division by 4 moves them one entry
  // further each time: level 5 takes entry 1, level 33 is back at entry 0.
  const usual = [
    pack(201),
    clubThings[Math.floor(level / 4) % clubThings.length]!,
    coins(1000 + level * 200),
    pack(301),
  ];
  const bundle = all(pack(302), coins(5000));
  // The empty prizes of levels 2 and 3 aren't undefined, so ?? keeps them and nothing usual fills
  // in. Level 20 has a highlight too, which leaves the bundle to levels 10 and 30.
  return premiumHighlights(season)[level] ?? (level % 10 === 0 ? bundle : all(usual[level % usual.length]!));
}

export function seasonLevels(season: number): SeasonLevel[] {
  return Array.from({ length: LEVELS }, (_, index) => {
    const number = index + 1;
    // A running total, not a step: level 1 stands at 3000 and level 35 at 105000.
    const points = number * POINTS_PER_LEVEL;
    return { number, points, free: freePrize(number), premium: premiumPrize(season, number) };
  });
}

/** A group of objectives that counts across the game's modes. Its days are those of the season. */
export interface SeasonGroup extends ObjectiveGroup {
  readonly mode: JWGameMode;
}

const { SEASONAL, WORLD, EXCLUSIVE } = ObjectiveGroupType;
const { LIMITED, REFRESH } = ObjectiveRepeatabilityMode;

/**
 * Some ids are repeated as references: 904 is locked by 901, and objective 9022 names 9021.
 * Whoever changes an id has to change it there as well.
 */
export const seasonGroups: readonly SeasonGroup[] = [
  {
    id: 901,
    type: SEASONAL,
    mode: JWGameMode.VOQ,
    title: 'Two dugouts',
    subtitle: 'Busy on the phone, busy on the pitch',
    startDay: 0,
    endDay: 40,
    awards: [pack(301), seasonPoints(1500)],
    objectives: [
      objective(9011, ['On the phone', 'List 10 items on the transfer market'], 'list', 10, [seasonPoints(500)]),
      objective(9012, ['On the pitch', 'Play 15 matches in any mode'], 'match', 15, [seasonPoints(500), coins(1000)]),
    ],
    head: { counts: [8, 15] },
  },
  {
    id: 902,
    type: SEASONAL,
    mode: JWGameMode.CLUB,
    title: 'Sunday league',
    subtitle: 'Eleven friends and one spare pair of boots',
    startDay: 0,
    endDay: 40,
    awards: [clubThings[0]!, seasonPoints(1000)],
    objectives: [
      objective(9021, ['Enough players', 'Play 3 club matches'], 'match', 3, [seasonPoints(300)]),
      objective(9022, ['Regulars', 'Play 8 club matches'], 'match', 8, [clubThings[1]!], [9021]),
    ],
    head: { counts: [3, 8] },
  },
  {
    id: 903,
    type: WORLD,
    mode: JWGameMode.META,
    title: 'Weekly round',
    subtitle: 'Starts over every seven days',
    startDay: 0,
    endDay: 40,
    repeatability: REFRESH,
    repeats: 1,
    periodDays: 7,
    awards: [eventTokens(15), seasonPoints(750)],
    objectives: [objective(9031, ['Window shopping', 'Bid on 5 items'], 'bid', 5, [coins(1000)])],
  },
  {
    id: 904,
    type: SEASONAL,
    mode: JWGameMode.CAREER_MANAGER,
    title: 'The long game',
    subtitle: 'For managers with patience',
    startDay: 0,
    endDay: 40,
    lockedBy: [901],
    awards: [seasonPoints(2000)],
    objectives: [objective(9041, ['Half a season', 'Manage 20 career matches'], 'match', 20, [passToken(ANY_SEASON)])],
  },
  {
    id: 905,
    type: EXCLUSIVE,
    mode: JWGameMode.ALL,
    title: 'Scarf swap',
    subtitle: 'Up to three times',
    startDay: 0,
    endDay: 40,
    repeatability: LIMITED,
    repeats: 3,
    awards: [clubThings[3]!],
    objectives: [
      objective(9051, ['One for you, one for me', 'Send 5 items to your club'], 'move', 5, [seasonPoints(250)]),
    ],
  },
  {
    id: 906,
    type: SEASONAL,
    mode: JWGameMode.KELVOR,
    title: 'Last light',
    subtitle: 'The season’s final weekend',
    startDay: 37,
    endDay: 40,
    visibleDay: 20,
    awards: [seasonPoints(3000)],
    objectives: [objective(9061, ['Switch them off', 'Play 5 matches in any mode'], 'match', 5, [pack(301)])],
  },
];
