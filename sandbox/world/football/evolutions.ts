/*
 * Keeps a fixed catalogue of evolutions: conditions that a player has to meet, then levels whose
 * tasks or waiting time lead to upgrades. Small helpers turn names into conditions, upgrades,
 * tasks and levels, so that makeEvolutions reads almost like a table. Its entries are numbered by
 * their order, and allEvolutions builds them on the first call and hands out the same array
 * afterwards. Nothing here applies an upgrade or checks a player; the result is plain data.
 */
import { AcademyEligibilityScope, type AcademyEligibilityAttribute } from '../../../src/backend/wire/evolutions.ts';
import { GameCurrency } from '../../../src/core/constants/GameCurrency.ts';
import { AcademyStatEnum, AcademyTacticRoleBonusValue } from '../../../src/items/enums/AcademyStatEnum.ts';
import { PlayerPosition } from '../../../src/items/enums/itemEnums.ts';
import { leagues } from './clubs.ts';
import { nationByCode } from './nations.ts';
import type { Deed } from './objectives.ts';

type Names<Table> = keyof Table & string;
type StatName = Names<typeof AcademyStatEnum>;
/**
 * The enum is imported as a type only, so a condition carries the attribute's name as text. Stats
 * differ: up() turns their names into enum numbers.
 */
export type AttributeName = Names<typeof AcademyEligibilityAttribute>;

/** What a level makes better: by how much, and no further than to the limit. */
export interface Upgrade {
  readonly stat: AcademyStatEnum;
  readonly count: number;
  /**
   * Left out where a single step is granted, as by learn(), master() or up('CAM', 1).
   */
  readonly limit?: number;
  /** Artwork for the card, as the app reads it: layer, folder and asset. */
  readonly layers?: string;
}

export interface Task {
  readonly name: string;
  readonly description: string;
  readonly deed: Deed;
  readonly goal: number;
}

/**
 * Either tasks or hours fill a level, depending on whether level() or rest() made it. In choices
 * the outer list holds the alternatives, and each inner list holds upgrades that come together; a
 * single inner list leaves nothing to choose.
 */
export interface EvolutionLevel {
  readonly tasks: readonly Task[];
  /** For a level that takes nothing but time. */
  readonly hours?: number;
  /** The upgrades from which a player's manager can choose. */
  readonly choices: readonly (readonly Upgrade[])[];
}

/** What a player has to be or have. Skill moves are counted in stars here. */
export interface Condition {
  readonly attribute: AttributeName;
  readonly scope: AcademyEligibilityScope;
  /**
   * How many there are depends on the scope: one for MIN and MAX, the lower and then the upper
   * bound for BETWEEN, and one or more for EXACT.
   */
  readonly targets: readonly number[];
}

/** Days are counted from the beginning of the club. */
export interface Evolution {
  readonly id: number;
  readonly category: number;
  readonly name: string;
  readonly description: string;
  readonly conditions: readonly Condition[];
  readonly levels: readonly EvolutionLevel[];
  readonly prices?: Partial<Record<GameCurrency, number>>;
  readonly isForGoalkeepers?: boolean;
  readonly lastEntryDay?: number;
  readonly endDay?: number;
  /** How often it can be done; once without it, -1 for any number of times. */
  readonly repeats?: number;
  /** Hours until it can be done again. */
  readonly pause?: number;
  /** Whether it only opens for who redeems a token. */
  readonly isForToken?: boolean;
}

/**
 * What add() takes as its last argument. The omitted fields are its own parameters or, for the id,
 * worked out by it; a new optional field of Evolution is accepted here without further change.
 */
type Details = Partial<Omit<Evolution, 'id' | 'category' | 'name' | 'description' | 'conditions' | 'levels'>>;
type Words = readonly [name: string, description: string];

/**
 * These numbers tie each evolution to its entry in evolutionCategories, so a new category needs
 * both a number and an entry there.
 */
const THIS_WEEK = 1;
const YOUNG = 2;
const POSITIONS = 3;
const GOALKEEPERS = 4;
const CAMP = 5;
const LOOKS = 6;

/** The first ones matter most. */
export const evolutionCategories = [
  { id: THIS_WEEK, name: 'This week' },
  { id: YOUNG, name: 'Young talent' },
  { id: POSITIONS, name: 'New positions' },
  { id: GOALKEEPERS, name: 'Goalkeepers' },
  { id: CAMP, name: 'Training camp' },
  { id: LOOKS, name: 'New looks' },
];

const EVOLVED = 20;
const SPECIAL_CARDS = 1;
const { MIN, MAX, EXACT, BETWEEN } = AcademyEligibilityScope;
const { PLUS, PLUS_PLUS } = AcademyTacticRoleBonusValue;

/**
 * Takes the scope first, so that one builder serves all four scopes: max('OVR', 79) gives
 * attribute 'OVR', scope MAX and targets [79].
 */
const ask =
  (scope: AcademyEligibilityScope) =>
  (attribute: AttributeName, ...targets: number[]): Condition => ({ attribute, scope, targets });
const min = ask(MIN);
const max = ask(MAX);
const between = ask(BETWEEN);
const is = ask(EXACT);
/**
 * Several positions make one condition with several targets, not several conditions: plays('CM',
 * 'CAM') is a single EXACT condition with two position ids.
 */
const plays = (...positions: Names<typeof PlayerPosition>[]) =>
  is('POSITION', ...positions.map((one) => PlayerPosition[one]));
const notSpecial = is('RARITY_GROUP_NEGATED', SPECIAL_CARDS);
const nation = (...codes: string[]) => is('NATION', ...codes.map((code) => nationByCode(code).id));
/**
 * The name must match a league exactly. For an unknown one find() gives undefined, and reading its
 * id throws while the catalogue is being built.
 */
const league = (name: string) => is('LEAGUE', leagues.find((one) => one.name === name)!.id);

const up = (stat: StatName, count: number, limit?: number): Upgrade => ({ stat: AcademyStatEnum[stat], count, limit });
const rarity = up('RARITY', EVOLVED);
/**
 * Each layer is written as layer:folder:asset, and a bar separates several of them. The count of 1
 * is only there because every upgrade has one.
 */
const look = (layers: string): Upgrade => ({ ...up('COSMETIC_UPGRADE', 1), layers });
/**
 * Differs from master() only in the count, 1 against 2, for the same kind of stat.
 */
const learn = (stat: StatName): Upgrade => up(stat, 1);
const master = (stat: StatName): Upgrade => up(stat, 2);

const play = (goal: number): Task => ({
  name: goal === 1 ? 'Play a match' : `Play ${goal} matches`,
  description: 'With the player in your team, in any mode',
  deed: 'match',
  goal,
});
const enterChallenge: Task = {
  name: 'Complete a challenge',
  description: 'Hand in any squad',
  deed: 'challenge',
  goal: 1,
};

/**
 * Every array after the tasks is one more alternative. Upgrades that belong together therefore
 * have to share an array.
 */
const level = (tasks: readonly Task[], ...choices: (readonly Upgrade[])[]): EvolutionLevel => ({ tasks, choices });
/**
 * Takes upgrades one by one, unlike level(), and wraps them in a single list: all of them are
 * granted and there is no choice.
 */
const rest = (hours: number, ...upgrades: Upgrade[]): EvolutionLevel => ({ tasks: [], hours, choices: [upgrades] });

function makeEvolutions(): Evolution[] {
  const all: Evolution[] = [];
  // The id is read from the length before the push, so the first entry gets 101 and the second
  // 102. Inserting or removing an entry shifts the ids of all that follow; new ones belong at the
  // end, whatever their category.
  const add = (
    category: number,
    [name, description]: Words,
    conditions: readonly Condition[],
    levels: readonly EvolutionLevel[],
    details: Details = {},
  ) => void all.push({ id: 101 + all.length, category, name, description, conditions, levels, ...details });

  add(
    THIS_WEEK,
    ['Second wind', 'Legs for the last half hour'],
    [max('OVR', 79), max('PACE', 84), notSpecial],
    [
      level([play(2)], [up('OVR', 1, 82), up('PACE', 4, 88)]),
      level([play(3)], [up('OVR', 1, 82), up('PHYSICALITY', 3, 80), up('STAMINA', 8, 92), rarity]),
    ],
    { lastEntryDay: 14, endDay: 28 },
  );
  // The limit on shooting rises from 84 to 86 between the first and the last level, so a player
  // who reached 84 can still gain two points.
  add(
    THIS_WEEK,
    ['Late arrival', 'A midfielder who turns up in the box'],
    [between('OVR', 70, 82), plays('CM', 'CAM')],
    [
      level([play(2)], [up('SHOOTING', 5, 84), up('CM_BOX_TO_BOX', PLUS)]),
      level([play(2), enterChallenge], [up('OVR', 2, 84), learn('FINISHING_LOW_DRIVEN_SHOT')]),
      level([play(4)], [up('SHOOTING', 3, 86), up('PASSING', 3, 85), rarity]),
    ],
    { prices: { [GameCurrency.COINS]: 20000, [GameCurrency.POINTS]: 150 }, lastEntryDay: 10, endDay: 24 },
  );
  // The last level lists rarity in both alternatives, because only the chosen list counts; left
  // out of one, it would be lost with that choice.
  add(
    THIS_WEEK,
    ['Any way you like', 'You decide what the striker learns'],
    [max('OVR', 83), plays('ST'), max('ICON_TRAITS_COUNT', 1)],
    [
      level([play(1)], [up('PACE', 6, 90)], [up('SHOOTING', 6, 90)], [up('PHYSICALITY', 6, 88)]),
      level([play(2)], [learn('FINISHING_POWER_SHOT')], [learn('FINISHING_FINESSE_SHOT')]),
      level([play(3)], [up('OVR', 3, 86), rarity], [up('OVR', 2, 86), up('WEAK_FOOT', 1, 5), rarity]),
    ],
    { lastEntryDay: 12, endDay: 30 },
  );
  add(THIS_WEEK, ['Last minute', 'Somebody has to score'], [max('OVR', 75)], [level([play(1)], [up('OVR', 2, 77)])], {
    lastEntryDay: 2,
    endDay: 3,
  });
  add(
    THIS_WEEK,
    ['Trial run', 'A first look at what is to come'],
    [max('OVR', 72)],
    [level([play(2)], [up('OVR', 1, 73)])],
    { lastEntryDay: 2, endDay: 3 },
  );
  // Months count from 0 in Date.UTC, so this is 1 January 2004. It gives milliseconds, and the
  // division turns them into seconds, the unit that bodyOf uses for birthdays.
  add(
    YOUNG,
    ['First contract', 'For everyone born in 2004 or later'],
    [min('BIRTHDATE', Date.UTC(2004, 0, 1) / 1000), max('OVR', 78)],
    [
      level([play(2)], [up('DRIBBLING_MAIN', 4, 84), up('BALANCE', 6, 90)]),
      level([play(4)], [up('OVR', 2, 80), up('SKILL_MOVES', 1, 3)]),
    ],
  );
  add(
    YOUNG,
    ['School of the north', 'Cold hands, warm feet'],
    [nation('se', 'no', 'dk', 'fi', 'is'), max('OVR', 81)],
    [level([play(3)], [up('PASSING', 4, 85), up('DEFENSE', 4, 82)])],
    { prices: { [GameCurrency.COINS]: 7500 }, endDay: 40 },
  );
  add(
    YOUNG,
    ['Lantern light', 'The league looks after its own'],
    [league('Lantern League'), max('OVR', 77), is('UNTRADEABLE', 1)],
    [level([play(2)], [up('OVR', 1, 78)]), level([play(2)], [up('OVR', 1, 79)]), level([play(2)], [up('OVR', 1, 80)])],
  );
  add(
    POSITIONS,
    ['Back to front', 'A full-back finds the other half'],
    [plays('RB', 'LB'), max('OVR', 82)],
    [
      level([play(1)], [up('RM', 1), up('LM', 1)]),
      level([play(3)], [up('SHOOTING', 8, 75), up('DRIBBLING_MAIN', 4, 84), up('RM_WINGER', PLUS)]),
    ],
  );
  // The negated condition keeps out players who already have the position that the first level
  // gives.
  add(
    POSITIONS,
    ['Between the lines', 'Drop deep, turn, pass'],
    [plays('ST'), is('POSITION_NEGATED', PlayerPosition.CAM), max('OVR', 84)],
    [
      level([play(2)], [up('CAM', 1), up('PASSING', 8, 84)]),
      level([play(2)], [up('VISION', 10, 88), master('PASSING_INVENTIVE')]),
    ],
    { prices: { [GameCurrency.POINTS]: 300 }, endDay: 21 },
  );
  // Entry ends at 74 and the limit is 75, so a player at 72 can go through it three times, to 73,
  // 74 and 75, while one at 74 is too good after the first.
  add(
    POSITIONS,
    ['One more lap', 'A little every time'],
    [max('OVR', 74), max('POSSIBLE_POSITIONS_COUNT', 3)],
    [level([play(1)], [up('OVR', 1, 75), up('STAMINA', 2, 90)])],
    { repeats: 3, pause: 48 },
  );
  add(
    GOALKEEPERS,
    ['Safe hands', 'Nothing gets past'],
    [max('DIVING', 84), max('OVR', 82)],
    [
      level([play(2)], [up('GK_DIVING', 3, 86), up('GK_HANDLING', 4, 86)]),
      level([play(3)], [up('OVR', 2, 84), learn('GOAL_KEEPER_FAR_REACH'), rarity]),
    ],
    { isForGoalkeepers: true },
  );
  add(
    GOALKEEPERS,
    ['Eleventh outfielder', 'A goalkeeper who likes the ball'],
    [max('KICKING', 85)],
    [level([play(2)], [up('GK_KICKING', 10, 90), up('GK_SPEED', 8, 70), up('GK_SWEEPER_KEEPER', PLUS_PLUS)])],
    { isForGoalkeepers: true, prices: { [GameCurrency.COINS]: 15000 } },
  );
  // Both levels share the limit of 91: a player with a pace of 86 goes to 88 and then 91, but one
  // with 89 reaches 91 at once and gains no more pace from the second.
  add(
    CAMP,
    ['Sprint week', 'Two days on the track'],
    [max('OVR', 85), max('PACE', 89)],
    [rest(8, up('PACE', 2, 91)), rest(24, up('PACE', 3, 91), up('OVR', 1, 86))],
    { lastEntryDay: 22, endDay: 22 },
  );
  add(
    CAMP,
    ['Strength room', 'Heavy things, up and down'],
    [max('PHYSICALITY', 85)],
    [rest(12, up('PHYSICALITY', 4, 88))],
    { prices: { [GameCurrency.COINS]: 5000 }, lastEntryDay: 22, endDay: 22 },
  );
  add(
    CAMP,
    ['Early birds', 'Free kicks before breakfast'],
    [max('OVR', 88)],
    [rest(6, up('FK_ACC', 10, 92), up('CURVE', 6, 92))],
    { lastEntryDay: 22, endDay: 22 },
  );
  add(CAMP, ['Long weekend', 'It takes its time'], [max('OVR', 90)], [rest(60, up('OVR', 1, 90))], {
    lastEntryDay: 6,
    endDay: 6,
  });
  // Has neither tasks nor hours, so nothing stands between entry and the upgrade.
  add(LOOKS, ['New leaf', 'Same player, other card'], [notSpecial], [level([], [rarity])]);
  add(
    LOOKS,
    ['In a frame', 'For the wall'],
    [min('OVR', 75)],
    [level([play(1)], [look('2:frames:1')]), level([play(1)], [look('2:frames:1|1:corners:2')])],
    { prices: { [GameCurrency.COINS]: 2500 }, repeats: -1, pause: 24 },
  );
  add(
    THIS_WEEK,
    ['By invitation', 'You need a token for this one'],
    [max('OVR', 86)],
    [level([play(2)], [up('OVR', 2, 88), master('BALL_CONTROL_TRICKSTER'), rarity])],
    { isForToken: true },
  );
  add(
    YOUNG,
    ['Both feet', 'Two are better than one'],
    [max('WEAK_FOOT', 3), max('SKILL_MOVES', 3), max('TOTAL_TRAITS_COUNT', 4)],
    [level([play(2)], [up('WEAK_FOOT', 1, 4)]), level([play(2)], [up('WEAK_FOOT', 1, 4), up('SKILL_MOVES', 1, 3)])],
  );
  // The first level gives the position CDM and the second a role of that position, so their order
  // matters.
  add(
    POSITIONS,
    ['Sitting in front', 'Somebody has to stay back'],
    [plays('CM', 'CB'), min('DEFENSE', 65), max('OVR', 80)],
    [
      level([play(2)], [up('CDM', 1), up('INTERCEPTIONS', 8, 88)]),
      level([play(2)], [up('OVR', 2, 82), up('CDM_HOLDING', PLUS)]),
    ],
  );
  return all;
}

let evolutions: readonly Evolution[] | undefined;

/** Every evolution that there is: the same in every world. */
export function allEvolutions(): readonly Evolution[] {
  // Built on first use, so the lookups of nations and leagues don't run on import. All callers
  // share this array and must not change it.
  evolutions ??= makeEvolutions();
  return evolutions;
}
