/*
 * Checks two things about a challenge's requirements: the English line that the user reads, and
 * whether a squad meets it. Short rows become a requirement through createRequirement, while
 * createSquad fills up a squad with players who match nothing by themselves, so a case names only
 * the players that matter. One table pairs a squad that passes with one that fails, a smaller one
 * deals with figures of the squad as a whole, and the last test takes what isCheckable turns down.
 * Both the lines and the club comparisons read shared registries, which is why these are filled
 * before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import challengeTexts from '../../../loc/en-US/challenges.json';
import challengeScreenTexts from '../../../loc/en-US/challengescreens.json';
import coreTexts from '../../../loc/en-US/core.json';
import evolutionTexts from '../../../loc/en-US/evolutions.json';
import referenceTexts from '../../../loc/en-US/reference.json';
import requirementTexts from '../../../loc/en-US/requirements.json';
import { extendedTexts } from '../../../sandbox/world/content/texts.ts';
import { useLocale } from '../../../test/useLocale.ts';
import { ZDCEligibilityKey, ZDCEligibilityScope } from '../../backend/wire/challenges.ts';
import { AcademyEligibilityAttribute } from '../../backend/wire/evolutions.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../../items/records/QVItemEntity.ts';
import { QVTeamConfigRepository } from '../../items/reference/QVTeamConfigRepository.ts';
import { repositories, services } from '../../registries.ts';
import { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { QVZDCEligibilityDTO, type RequirementRow } from './QVZDCEligibilityDTO.ts';
import { isCheckable, RequirementCheck } from './RequirementCheck.ts';

/**
 * Chemistry belongs to the slot and not to the item, so it is added here to the item's options and
 * split off again in createSquad.
 */
type Player = QVItemEntityOptions & { readonly chemistry?: number };
/**
 * Pairs of a key's name and its value. The names are tied to ZDCEligibilityKey, so a misspelt one
 * doesn't compile.
 */
type Rows = readonly (readonly [keyof typeof ZDCEligibilityKey & string, number])[];

const { GREATER, LOWER, EXACT } = ZDCEligibilityScope;
/**
 * Belonging to this club is what makes a player count as a legend in the case for LEGEND_COUNT.
 */
const { LEGENDS_CLUB_ID } = QVItemEntity;
/**
 * The expected lines spell out the names that the loaded texts have for these ids. None of the ids
 * here and in the next two lines lies between 900 and 922, the range createSquad uses for its
 * filler, so no filler player matches by accident.
 */
const [ENGLAND, SPAIN] = [21, 52];
const [LANTERN_LEAGUE, EICHENLIGA] = [11, 13];
/**
 * The first two are linked as one club before each test; the third stays a club of its own, to
 * show that not just any two clubs are taken together.
 */
const [PENHALLOW, PENHALLOW_WOMEN, KESTREL] = [1101, 2101, 1102];

beforeEach(async () => {
  useLocale();
  // Awaited, so that the catalog is in place before a test builds its first line.
  services.Localization.repository.setCatalog(await (await fetch('/config/string-catalog.json')).json());
  for (const texts of [
    coreTexts,
    challengeTexts,
    challengeScreenTexts,
    evolutionTexts,
    referenceTexts,
    requirementTexts,
  ]) {
    services.Localization.addLocalizationStrings(texts);
  }
  services.Localization.addLocalizationStrings(extendedTexts('en-US', [], []));
  // A new repository for each test keeps links from piling up in the shared registry.
  // RequirementCheck looks it up when it compares clubs, not when it is imported, so replacing it
  // here is early enough.
  repositories.TeamConfig = new QVTeamConfigRepository();
  // The link is given from one side only, while the cases name the two clubs in either order. The
  // cast lets the record do without its other fields.
  repositories.TeamConfig.addTeamLinks([{ id: PENHALLOW, linkedTeams: [PENHALLOW_WOMEN] }] as never);
});

/** A squad rated 80 with a chemistry of 20. Whoever is not given is silver and has nothing in common with the others. */
function createSquad(...given: Player[]): QVSquadEntity {
  // A squad has 23 slots here, but only the first eleven get a player. A twelfth given player
  // would be dropped without an error.
  const players = Array.from({ length: 23 }, (_, index) => {
    const slot = new QVSquadSlotEntity(index);
    // Ids that grow with the index make eleven different nations, leagues and clubs. A rating of
    // 70 is silver, and two owners keep the player out of the count of first owners.
    const others = { nationId: 900 + index, leagueId: 900 + index, teamId: 900 + index, rating: 70, owners: 2 };
    // A player who isn't given, or is given without chemistry, has 1 point.
    const { chemistry = 1, ...options } = given[index] ?? {};
    // The given options come last and so win over the filler: { nationId: 52 } changes the nation
    // and leaves league, club and rating as they were.
    const item = new QVItemEntity({ id: index + 1, stackCount: 1, tradable: true, ...others, ...options });
    if (index < 11) Object.assign(slot, { item, chemistry });
    return slot;
  });
  // Rating and chemistry are handed over as fixed numbers, so a case's players don't move them.
  // The two empty objects only fill the constructor's remaining parameters.
  return new QVSquadEntity({ players, rating: 80, chemistry: 20 }, {} as never, {} as never);
}

/**
 * All rows share slot 1, which makes them one requirement with several keys or several values of a
 * key.
 */
function createRequirement(scope: number | undefined, rows: Rows): QVZDCEligibilityDTO {
  // An undefined scope leaves the row out altogether, which is not the same as a row with some
  // default value.
  const all = scope === undefined ? rows : [['SCOPE', scope] as const, ...rows];
  return new QVZDCEligibilityDTO(
    all.map(([key, eligibilityValue]): RequirementRow => ({
      eligibilitySlot: 1,
      eligibilityKey: ZDCEligibilityKey[key],
      eligibilityValue,
    })),
  );
}

/**
 * Repeats one and the same object; createSquad copies its fields into a new item for each slot, so
 * the players still have ids of their own.
 */
const times = (count: number, player: Player): Player[] => Array.from({ length: count }, () => player);

interface Case {
  readonly scope: number | undefined;
  readonly rows: Rows;
  /**
   * The exact text, which also serves as the title of the test.
   */
  readonly line: string;
  /** Players of a squad that will do, and of one that just won't. */
  readonly good: readonly Player[];
  /**
   * Often one step away from the good squad. For gold or bronze, a rating of 65 instead of 64
   * makes the second player silver, so two count where three are asked.
   */
  readonly bad: readonly Player[];
  /** Beside the line, with the good squad. */
  readonly counter?: number;
}

/**
 * Many cases lean on the filler. With no one given there are eleven nations, too many for a
 * maximum of 10, and two Spaniards bring them down to ten. One player rated 71 leaves ten of the
 * eleven that must be rated 70 or less. In the combined cases a single player has to fulfil all
 * conditions: England with 80, Spain with 79 and a 90 from elsewhere make one player, not two.
 */
const cases: readonly Case[] = [
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 2],
      ['NATION_ID', ENGLAND],
      ['NATION_ID', SPAIN],
    ],
    line: 'England or Spain: min. 2 players',
    good: [{ nationId: ENGLAND }, { nationId: SPAIN }],
    bad: [{ nationId: SPAIN }],
    counter: 2,
  },
  {
    scope: LOWER,
    rows: [
      ['PLAYER_COUNT', 1],
      ['LEAGUE_ID', LANTERN_LEAGUE],
      ['LEAGUE_ID', EICHENLIGA],
    ],
    line: 'Lantern League or Eichenliga: max. 1 player',
    good: [{ leagueId: EICHENLIGA }],
    bad: [{ leagueId: LANTERN_LEAGUE }, { leagueId: EICHENLIGA }],
    counter: 1,
  },
  {
    scope: EXACT,
    rows: [
      ['PLAYER_COUNT', 2],
      ['CLUB_ID', PENHALLOW_WOMEN],
      ['CLUB_ID', PENHALLOW],
    ],
    line: 'Penhallow: exactly 2 players',
    good: [{ teamId: PENHALLOW }, { teamId: PENHALLOW_WOMEN }, { teamId: KESTREL }],
    bad: times(3, { teamId: PENHALLOW }),
    counter: 2,
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 3],
      ['PLAYER_LEVEL', 3],
      ['PLAYER_LEVEL', 1],
    ],
    line: 'Gold or Bronze: min. 3',
    good: [{ rating: 75 }, { rating: 64 }, { rating: 90 }],
    bad: [{ rating: 75 }, { rating: 65 }, { rating: 90 }],
    counter: 3,
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 1],
      ['PLAYER_RARITY', 3],
    ],
    line: 'Back page: min. 1',
    good: [{ rareflag: 3 }],
    bad: [{ rareflag: 1 }],
    counter: 1,
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 2],
      ['PLAYER_RARITY_GROUP', 1],
      ['PLAYER_RARITY_GROUP', 2],
    ],
    line: 'Special card or Legend or hero: min. 2',
    good: [{ groups: [1, 2] }, { groups: [1] }],
    bad: [{ groups: [1, 2] }],
    counter: 2,
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 2],
      ['PLAYER_MIN_OVR', 84],
    ],
    line: 'Players rated 84 or more: min. 2',
    good: times(2, { rating: 84 }),
    bad: [{ rating: 84 }, { rating: 83 }],
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 11],
      ['PLAYER_MAX_OVR', 70],
    ],
    line: 'Players rated 70 or less: min. 11',
    good: [],
    bad: [{ rating: 71 }],
  },
  {
    scope: EXACT,
    rows: [
      ['PLAYER_COUNT', 1],
      ['PLAYER_EXACT_OVR', 84],
    ],
    line: 'Players rated exactly 84: exactly 1',
    good: [{ rating: 84 }, { rating: 85 }],
    bad: times(2, { rating: 84 }),
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 10],
      ['PLAYER_TRADABILITY', 0],
    ],
    line: 'Tradeable players: min. 10',
    good: [{ tradable: false }],
    bad: times(2, { tradable: false }),
    counter: 10,
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 2],
      ['PLAYER_TRADABILITY', 1],
    ],
    line: 'Untradeable players: min. 2',
    good: times(2, { tradable: false }),
    bad: [{ tradable: false }],
    counter: 2,
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 1],
      ['STATUS_IN_EVOLUTIONS', 1],
    ],
    line: 'Evolved players: min. 1',
    good: [{ upgrades: { isGraduatedWithStatUpgrade: () => true } as never }],
    bad: [],
    counter: 1,
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT', 11],
      ['STATUS_IN_EVOLUTIONS', 0],
    ],
    line: 'Players without an evolution: min. 11',
    good: [],
    bad: [{ upgrades: { isGraduatedWithStatUpgrade: () => true } as never }],
    counter: 11,
  },
  {
    scope: GREATER,
    rows: [['FIRST_OWNER_PLAYERS_COUNT', 2]],
    line: 'First-owner players: min. 2',
    good: times(2, { owners: 1 }),
    bad: [{ owners: 1 }],
    counter: 2,
  },
  {
    scope: GREATER,
    rows: [['LEGEND_COUNT', 1]],
    line: 'Legends: min. 1',
    good: [{ teamId: LEGENDS_CLUB_ID }],
    bad: [],
  },
  {
    scope: GREATER,
    rows: [['SAME_NATION_COUNT', 3]],
    line: 'Players from the same nation: min. 3',
    good: [...times(2, { nationId: SPAIN }), ...times(3, { nationId: ENGLAND })],
    bad: [...times(2, { nationId: SPAIN }), ...times(2, { nationId: ENGLAND })],
  },
  {
    scope: LOWER,
    rows: [['SAME_LEAGUE_COUNT', 2]],
    line: 'Players from the same league: max. 2',
    good: times(2, { leagueId: EICHENLIGA }),
    bad: times(3, { leagueId: EICHENLIGA }),
  },
  {
    scope: EXACT,
    rows: [['SAME_CLUB_COUNT', 2]],
    line: 'Players from the same club: exactly 2',
    good: [{ teamId: PENHALLOW }, { teamId: PENHALLOW_WOMEN }],
    bad: [{ teamId: PENHALLOW }, { teamId: KESTREL }],
  },
  {
    scope: LOWER,
    rows: [['NATION_COUNT', 10]],
    line: 'Nations: max. 10',
    good: times(2, { nationId: SPAIN }),
    bad: [],
    counter: 10,
  },
  {
    scope: EXACT,
    rows: [['LEAGUE_COUNT', 10]],
    line: 'Leagues: exactly 10',
    good: times(2, { leagueId: EICHENLIGA }),
    bad: times(3, { leagueId: EICHENLIGA }),
    counter: 10,
  },
  {
    scope: LOWER,
    rows: [['CLUB_COUNT', 10]],
    line: 'Clubs: max. 10',
    good: [{ teamId: PENHALLOW }, { teamId: PENHALLOW_WOMEN }],
    bad: [{ teamId: PENHALLOW }, { teamId: KESTREL }],
    counter: 10,
  },
  {
    scope: GREATER,
    rows: [['PLAYER_QUALITY', 2]],
    line: 'Quality of every player: min. Silver',
    good: [{ rating: 75 }],
    bad: [{ rating: 64 }, { rating: 75 }],
  },
  {
    scope: LOWER,
    rows: [['PLAYER_QUALITY', 2]],
    line: 'Quality of every player: max. Silver',
    good: [{ rating: 64 }],
    bad: [{ rating: 64 }, { rating: 75 }],
  },
  {
    scope: EXACT,
    rows: [['PLAYER_QUALITY', 2]],
    line: 'Quality of every player: Silver',
    good: [],
    bad: [{ rating: 75 }],
  },
  {
    scope: GREATER,
    rows: [['ALL_PLAYERS_CHEMISTRY_POINTS', 1]],
    line: 'Chemistry of every player: min. 1',
    good: [{ chemistry: 3 }],
    bad: [{ chemistry: 0 }],
    counter: 11,
  },
  {
    scope: LOWER,
    rows: [['ALL_PLAYERS_CHEMISTRY_POINTS', 1]],
    line: 'Chemistry of every player: max. 1',
    good: [{ chemistry: 0 }],
    bad: [{ chemistry: 2 }],
    counter: 11,
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT_COMBINED', 2],
      ['PLAYER_MIN_OVR', 80],
      ['NATION_ID', ENGLAND],
      ['NATION_ID', SPAIN],
    ],
    line: 'England or Spain, rated 80 or more: min. 2 players',
    good: [
      { nationId: ENGLAND, rating: 80 },
      { nationId: SPAIN, rating: 81 },
    ],
    bad: [{ nationId: ENGLAND, rating: 80 }, { nationId: SPAIN, rating: 79 }, { rating: 90 }],
  },
  {
    scope: GREATER,
    rows: [
      ['PLAYER_COUNT_COMBINED', 1],
      ['PLAYER_RARITY_GROUP', 1],
      ['ALL_PLAYERS_CHEMISTRY_POINTS', 2],
    ],
    line: 'Special card, chemistry min. 2: min. 1 player',
    good: [{ groups: [1], chemistry: 3 }],
    bad: [{ groups: [1] }, { chemistry: 3 }],
  },
];

// Without a counter in the case, -1 is expected: getCounter gives it for a requirement with
// several keys and for a key that shows no number.
test.each(cases)('$line', ({ scope, rows, line, good, bad, counter = -1 }) => {
  const requirement = createRequirement(scope, rows);
  expect(requirement.buildString()).toBe(line);
  // A check picks the slots that count when it is constructed, so each squad needs a new one.
  const check = (players: readonly Player[]) => new RequirementCheck(createSquad(...players), requirement);
  // Compared as one list, so that a failure shows all three results at once.
  expect([check(good).isMet(), check(bad).isMet(), check(good).getCounter()]).toEqual([true, false, counter]);
});

// These depend on the squad's own figures, so createSquad gets no players and each limit is set
// around 80 and 20. Stars are counted in halves: 9 reads as 4.5 and is reached, 10 reads as 5 and
// is not.
test.each<[string, Rows, number, boolean]>([
  ['Squad rating: min. 80', [['TEAM_RATING', 80]], GREATER, true],
  ['Squad rating: min. 81', [['TEAM_RATING', 81]], GREATER, false],
  ['Squad stars: min. 4.5', [['TEAM_STAR_RATING', 9]], GREATER, true],
  ['Squad stars: min. 5', [['TEAM_STAR_RATING', 10]], GREATER, false],
  ['Squad chemistry: exactly 20', [['CHEMISTRY_POINTS', 20]], EXACT, true],
  ['Squad chemistry: max. 19', [['CHEMISTRY_POINTS', 19]], LOWER, false],
])('%s', (line, rows, scope, isMet) => {
  const requirement = createRequirement(scope, rows);
  expect([requirement.buildString(), new RequirementCheck(createSquad(), requirement).isMet()]).toEqual([line, isMet]);
});

test('leaves attributes of players to the back end, as what is newer than the app', () => {
  // The annotation keeps the pairs as tuples of key name and number; without it they would widen
  // to arrays that createRequirement doesn't accept.
  const attribute: Rows = [
    ['PLAYER_ATTRIBUTE', AcademyEligibilityAttribute.PACE],
    ['ACADEMY_PLAYER_SLOTTING', 80],
  ];
  const requirement = createRequirement(GREATER, attribute);
  expect([requirement.isAttributeRequirement, requirement.buildString()]).toEqual([true, 'Speed: min. 80']);
  // The line can be shown although the app can't judge it: neither key has a condition or a
  // measure in RequirementCheck.
  expect(isCheckable(requirement)).toBe(false);

  // Neither row counts as something to ask of a squad, so no key is left. isCheckable has to
  // insist on at least one, as every() is true for an empty list.
  const empty = createRequirement(undefined, [
    ['NUM_TROPHY_REQUIRED', 3],
    ['PLAYER_COUNT', 2],
  ]);
  // -1 stands for a missing key, value and scope alike.
  expect([empty.getFirstKey(), empty.getFirstValue(10), empty.scope]).toEqual([-1, -1, -1]);
  // Built by hand, since createRequirement takes names from ZDCEligibilityKey and no bare numbers.
  // Both rows share a slot, so they have to be turned down together.
  const rows = [10, 99].map((eligibilityKey) => ({ eligibilitySlot: 1, eligibilityKey, eligibilityValue: ENGLAND }));
  const newer = new QVZDCEligibilityDTO(rows);
  // Both end in the same general sentence, so the user learns that something is asked even where
  // the app can't say what.
  for (const unknown of [empty, newer]) {
    expect([isCheckable(unknown), unknown.buildString()]).toEqual([false, 'One requirement can’t be shown here']);
  }
});
