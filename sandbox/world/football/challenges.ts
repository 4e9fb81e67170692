/*
 * Turns a hand-written list into the season's challenge sets, with what they ask for and what they
 * award. The helpers min, max and exactly make requirements, challenge fills in the usual details
 * and works out the type, and add inside makeSets numbers everything by its place in the list.
 * Names of nations, leagues and clubs, and places among the best cards, become ids while the list
 * is built, so it rests on the data of the other football modules. That happens on the first call
 * of challengeSets, and later calls share the result.
 */
import {
  ZDCChallengeType,
  type ZDCEligibilityKey,
  ZDCEligibilityScope,
  ZDCRepeatabilityMode,
} from '../../../src/backend/wire/challenges.ts';
import { AcademyEligibilityAttribute } from '../../../src/backend/wire/evolutions.ts';
import { coins, eventTokens, item, loan, pack, type Award } from './awards.ts';
import { allCards } from './cards.ts';
import { clubs, leagues } from './clubs.ts';
import { nationByCode } from './nations.ts';

/** What a squad, or a number of its players, has to have. Of several values of a key one is enough. */
export interface Requirement {
  readonly scope: ZDCEligibilityScope;
  /**
   * Keys are the names of the enum's members, not their values, so a misspelt one does not
   * compile.
   */
  readonly asks: Readonly<Partial<Record<keyof typeof ZDCEligibilityKey & string, number | readonly number[]>>>;
  /** Of how many players it is asked. */
  readonly count?: number;
}

/** A starting slot that is taken: by nobody, or by a card that stands for a nation, a league or a club. */
export interface Brick {
  /**
   * From 0 to 10, as in closeAllBut.
   */
  readonly slot: number;
  /**
   * Left out where the slot is merely closed. Its presence on one brick is enough to change the
   * type of the whole challenge.
   */
  readonly stands?: { readonly NATION_ID?: number; readonly LEAGUE_ID?: number; readonly CLUB_ID?: number };
}

export interface Challenge {
  readonly id: number;
  readonly name: string;
  readonly description: string;
  /**
   * Worked out by typeOf from the bricks and the score, not written by hand.
   */
  readonly type: ZDCChallengeType;
  readonly formation: string;
  readonly bricks: readonly Brick[];
  readonly requirements: readonly Requirement[];
  /** Whether one of the requirements is enough. */
  readonly isEither: boolean;
  /** What players have to be worth together, where they are handed in without a squad; else 0. */
  readonly score: number;
  /**
   * Empty where the set has a single challenge and the reward hangs on the set.
   */
  readonly awards: readonly Award[];
}

export interface ChallengeSet {
  readonly id: number;
  /**
   * A set can be in several: Last orders is under One tap and under Upgrades.
   */
  readonly categories: readonly number[];
  readonly name: string;
  readonly description: string;
  readonly challenges: readonly Challenge[];
  readonly awards: readonly Award[];
  /** After how many days of the world it ends. */
  readonly endDay?: number;
  /**
   * LIMITED and REFRESH go together with a number in repeats, such as 5 for Rare exchange and 3
   * for Silver to gold. The other modes leave it at 0.
   */
  readonly mode: string;
  /** How often it can be completed, in each day where it starts over daily. */
  readonly repeats: number;
  readonly isFeatured: boolean;
  readonly isHidden: boolean;
  readonly isTutorial: boolean;
}

type Words = readonly [name: string, description: string];
/**
 * A challenge gets its id from add, because the number depends on the set it lands in.
 */
type Draft = Omit<Challenge, 'id'>;
/**
 * What a challenge may change from the usual. The type is not among them, so it can't contradict
 * the bricks or the score.
 */
type Details = Partial<Pick<Challenge, 'formation' | 'bricks' | 'isEither' | 'score'>>;
type SetDetails = Partial<Pick<ChallengeSet, 'endDay' | 'mode' | 'repeats' | 'isFeatured' | 'isHidden' | 'isTutorial'>>;

/**
 * Ids of the categories below, which the sets refer to.
 */
const START = 1;
const THIS_WEEK = 2;
const UPGRADES = 3;
const LEAGUES = 4;
const NATIONS = 5;
const PLAYERS = 6;
const PUZZLES = 7;
const ONE_TAP = 8;

export const challengeCategories = [
  { id: START, name: 'Start here' },
  { id: THIS_WEEK, name: 'This week' },
  { id: UPGRADES, name: 'Upgrades' },
  { id: LEAGUES, name: 'Leagues' },
  { id: NATIONS, name: 'Nations' },
  { id: PLAYERS, name: 'Players' },
  { id: PUZZLES, name: 'Puzzles' },
  { id: ONE_TAP, name: 'One tap' },
];

/**
 * The first four have to match the rarities of the campaigns in cards.ts, since star looks for
 * cards by these numbers. The weekly squads have 3, for example.
 */
const BACK_PAGE = 3;
const LATE_EDITION = 5;
const FLOODLIGHT = 8;
const SEASON_REWARD = 9;
const LEGEND = 12;
const HERO = 15;

const { LIMITED, NON_REPEATABLE, REFRESH } = ZDCRepeatabilityMode;
const UNLIMITED = 'UNLIMITED';
const [BRONZE, SILVER, GOLD] = [1, 2, 3];

/**
 * Fixes the scope first, then takes the demand. With a count it is asked of that many players;
 * without one it is asked of the squad as a whole.
 */
const ask =
  (scope: ZDCEligibilityScope) =>
  (asks: Requirement['asks'], count?: number): Requirement => ({ scope, asks, count });

const min = ask(ZDCEligibilityScope.GREATER);
const max = ask(ZDCEligibilityScope.LOWER);
const exactly = ask(ZDCEligibilityScope.EXACT);

/**
 * These three turn names into lists of ids, so that several can stand in one requirement and any
 * of them will do.
 */
const nation = (...codes: string[]): number[] => codes.map((code) => nationByCode(code).id);
/**
 * Needs the exact name from clubs.ts: an unknown one throws while the sets are built.
 */
const league = (...names: string[]): number[] => names.map((name) => leagues.find((one) => one.name === name)!.id);
/**
 * A club's men and women share a short name, and find takes the first. The men come first in
 * clubs, so this gives the id of the men's team.
 */
const club = (...names: string[]): number[] => names.map((name) => clubs.find(({ short }) => short === name)!.id);

/** One of the best cards of a rarity. */
function star(rarity: number, place: number): number {
  // Place counts from 0, so place 12 is the thirteenth best. Equal ratings are ordered by
  // definition id, which keeps the award the same from run to run. A rarity with too few cards
  // throws here.
  const cards = [...allCards()].filter((card) => card.rarity === rarity);
  return cards.toSorted((one, other) => other.rating - one.rating || one.definitionId - other.definitionId)[place]!
    .definitionId;
}

function typeOf({ bricks = [], score }: Details): ZDCChallengeType {
  // The order matters. A score decides before any bricks do, and a single brick that stands for
  // something outweighs closed ones: The old guard has one of each and becomes CUSTOM_BRICK.
  if (score) return ZDCChallengeType.ONE_CLICK;
  if (bricks.some(({ stands }) => stands)) return ZDCChallengeType.CUSTOM_BRICK;
  return bricks.length > 0 ? ZDCChallengeType.BRICK : ZDCChallengeType.OPEN;
}

function challenge(
  [name, description]: Words,
  requirements: readonly Requirement[],
  awards: readonly Award[],
  details: Details = {},
): Draft {
  const type = typeOf(details);
  // Spread before the details, so whatever a challenge gives itself replaces these.
  const usual = { formation: 'f433a', bricks: [], isEither: false, score: 0 };
  return { name, description, type, requirements, awards, ...usual, ...details };
}

/** All starting slots but those of the given players. */
function closeAllBut(...open: number[]): Brick[] {
  // closeAllBut(3, 6) gives nine bricks, for slots 0, 1, 2, 4, 5, 7, 8, 9 and 10, and leaves two
  // places to fill.
  return Array.from({ length: 11 }, (_, slot) => ({ slot })).filter(({ slot }) => !open.includes(slot));
}

function makeSets(): ChallengeSet[] {
  const sets: Omit<ChallengeSet, 'id'>[] = [];
  // Appends one set. Ids follow from the order of the calls, so a new set in the middle renumbers
  // those after it.
  const add = (
    categories: readonly number[],
    [name, description]: Words,
    drafts: readonly Draft[],
    awards: readonly Award[],
    details: SetDetails = {},
  ) => {
    const id = sets.length + 1;
    // The second challenge of set 3 gets 3 * 10 + 1 + 1 = 32. Ten challenges fit in a set; an
    // eleventh in set 1 would get 21, the id of the first in set 2.
    const challenges = drafts.map((draft, index) => ({ id: id * 10 + index + 1, ...draft }));
    const usual = { mode: NON_REPEATABLE, repeats: 0, isFeatured: false, isHidden: false, isTutorial: false };
    sets.push({ categories, name, description, challenges, awards, ...usual, ...details });
  };

  // The bricks leave one open place in the first challenge and two in the second, so a new club
  // needs hardly any players. With two places, two nations means that the players must differ.
  add(
    [START],
    ['Opening whistle', 'How challenges work: hand in players, get something better'],
    [
      challenge(
        ['One for the post', 'A single player will do'],
        [min({ PLAYER_LEVEL: [SILVER, GOLD] }, 1)],
        [coins(300)],
        { bricks: closeAllBut(9) },
      ),
      challenge(
        ['Two of a trade', 'Two players, and not from the same nation'],
        [min({ NATION_COUNT: 2 })],
        [pack(201)],
        { bricks: closeAllBut(3, 6) },
      ),
    ],
    [pack(301)],
    { isTutorial: true },
  );
  // PLAYER_QUALITY is asked of the squad and goes without a count, PLAYER_LEVEL of single players
  // and goes with one. Silver service uses both: nothing above silver, and six players who are at
  // least silver, which leaves room for five bronze ones.
  add(
    [START],
    ['Foundations', 'Quality, rating and chemistry: the three things that every squad is judged by'],
    [
      challenge(['Bronze age', 'Eleven bronze players'], [exactly({ PLAYER_QUALITY: BRONZE })], [pack(201)]),
      challenge(
        ['Silver service', 'Nothing too shiny'],
        [max({ PLAYER_QUALITY: SILVER }), min({ PLAYER_LEVEL: SILVER }, 6)],
        [coins(1200)],
      ),
      challenge(
        ['Golden hour', 'Gold players only'],
        [min({ PLAYER_QUALITY: GOLD }), min({ TEAM_RATING: 76 })],
        [pack(301)],
      ),
      challenge(
        ['Good company', 'Players who have something in common'],
        [min({ CHEMISTRY_POINTS: 16 }), min({ TEAM_STAR_RATING: 7 })],
        [coins(2500)],
      ),
    ],
    [pack(302), coins(5000)],
  );
  // PLAYER_TRADABILITY is 1 for players whom nobody can buy and 0 for the others.
  // FIRST_OWNER_PLAYERS_COUNT holds the number of players in its value, so it takes no count.
  add(
    [START],
    ['House rules', 'It matters how a player came to your club'],
    [
      challenge(
        ['Mint condition', 'Players who never had another owner'],
        [min({ FIRST_OWNER_PLAYERS_COUNT: 4 })],
        [coins(1500)],
      ),
      challenge(
        ['Not for sale', 'Players whom nobody can buy'],
        [min({ PLAYER_TRADABILITY: 1 }, 6), min({ TEAM_RATING: 68 })],
        [pack(301)],
      ),
      challenge(
        ['Fair exchange', 'Players whom anybody could buy'],
        [exactly({ PLAYER_TRADABILITY: 0 }, 11), max({ CLUB_COUNT: 9 })],
        [coins(2000)],
      ),
    ],
    [pack(302)],
  );

  // The photograph asks for the rarity that the weekly squads have, so a card from any of those
  // weeks will do. The award is the thirteenth best card of the same rarity.
  add(
    [THIS_WEEK, PLAYERS],
    ['Back page: the weekend', 'Whoever made the headlines can be yours until Wednesday'],
    [
      challenge(
        ['The match report', 'Solid, from front to back'],
        [min({ TEAM_RATING: 80 }), min({ CHEMISTRY_POINTS: 12 })],
        [pack(301)],
      ),
      challenge(
        ['The photograph', 'With someone who was on the back page before'],
        [min({ PLAYER_RARITY: BACK_PAGE }, 1), min({ TEAM_RATING: 79 })],
        [pack(302)],
        { formation: 'f442a' },
      ),
    ],
    [item(star(BACK_PAGE, 12))],
    { endDay: 2, isFeatured: true },
  );
  // Nations and leagues are capped here, not named, so a player can mix whichever are in the club.
  // The award is the tenth best card of the Late edition campaign.
  add(
    [THIS_WEEK, PLAYERS],
    ['Late edition', 'Printed after midnight, gone by the weekend'],
    [
      challenge(
        ['Stop the press', 'Three nations on one page'],
        [max({ NATION_COUNT: 3 }), min({ TEAM_RATING: 74 })],
        [pack(301)],
        { formation: 'f4231a' },
      ),
      challenge(
        ['Two columns', 'Half from one league, half from another'],
        [max({ LEAGUE_COUNT: 2 }), min({ TEAM_RATING: 75 })],
        [pack(302)],
      ),
      challenge(
        ['Headline', 'At least one special card'],
        [min({ PLAYER_RARITY_GROUP: 1 }, 1), min({ TEAM_RATING: 81 })],
        [pack(303)],
        { formation: 'f352' },
      ),
    ],
    [item(star(LATE_EDITION, 9))],
    { endDay: 4, isFeatured: true },
  );
  // The four names are the women's leagues in clubs.ts. They stand in one requirement, so the
  // players may be spread over them in any way.
  add(
    [THIS_WEEK],
    ['Under floodlights', 'Wednesday night belongs to the women’s leagues'],
    [
      challenge(
        ['Kick-off at eight', 'Five players from women’s leagues'],
        [min({ LEAGUE_ID: league('Lantern Women', 'Meridiana Fem.', 'Eichenliga F.', 'Boréale Fém.') }, 5)],
        [eventTokens(20)],
      ),
      challenge(
        ['Last train home', 'A whole squad from them'],
        [
          min({ LEAGUE_ID: league('Lantern Women', 'Meridiana Fem.', 'Eichenliga F.', 'Boréale Fém.') }, 11),
          min({ TEAM_RATING: 75 }),
        ],
        [pack(301)],
        { formation: 'f433b' },
      ),
    ],
    [item(star(FLOODLIGHT, 14))],
    { endDay: 6 },
  );

  // The only challenge has no awards of its own because the pack comes with the set; giving it in
  // both places would pay twice for one squad.
  add(
    [UPGRADES],
    ['Bronze to silver', 'As often as you like'],
    [challenge(['Bronze to silver', 'Eleven bronze players for a silver pack'], [max({ PLAYER_QUALITY: BRONZE })], [])],
    [pack(201)],
    { mode: UNLIMITED, isHidden: true },
  );
  // REFRESH starts the count over daily, so repeats means three in a day and not three in the
  // season.
  add(
    [UPGRADES],
    ['Silver to gold', 'Three times a day'],
    [
      challenge(
        ['Silver to gold', 'Eleven silver players for a gold pack'],
        [exactly({ PLAYER_LEVEL: SILVER }, 11)],
        [],
      ),
    ],
    [pack(301)],
    { mode: REFRESH, repeats: 3, isHidden: true },
  );
  // Both keys stand in one requirement, so the same seven players have to be common and rated 75
  // or more. As two requirements, different players could meet them.
  add(
    [UPGRADES],
    ['Rare exchange', 'Five times in all'],
    [
      challenge(
        ['Rare exchange', 'Common gold players for rare ones'],
        [min({ PLAYER_RARITY: 0, PLAYER_MIN_OVR: 75 }, 7)],
        [],
      ),
    ],
    [pack(302)],
    { mode: LIMITED, repeats: 5, isHidden: true },
  );
  // PLAYER_MAX_OVR has the upper limit in the key itself, so Morning asks that exactly eleven
  // players, the whole squad, keep to it.
  add(
    [UPGRADES],
    ['The daily round', 'Two small challenges, new every day'],
    [
      challenge(['Morning', 'Nobody rated above 70'], [exactly({ PLAYER_MAX_OVR: 70 }, 11)], [coins(600)]),
      challenge(['Evening', 'A squad rated 72 or more'], [min({ TEAM_RATING: 72 })], [coins(900)]),
    ],
    [eventTokens(10)],
    { mode: REFRESH, repeats: 1 },
  );

  // Local derby needs a requirement for each club. One that named both would accept four players
  // of Penhallow and nobody of Kestrel. Full house does the opposite and lists two leagues
  // together, so women and men can be mixed.
  add(
    [LEAGUES],
    ['Lantern League', 'Short days, long balls'],
    [
      challenge(
        ['Under the lanterns', 'Four from the league'],
        [min({ LEAGUE_ID: league('Lantern League') }, 4)],
        [coins(1000)],
      ),
      challenge(
        ['Local derby', 'Two of Penhallow and two of Kestrel'],
        [min({ CLUB_ID: club('Penhallow') }, 2), min({ CLUB_ID: club('Kestrel') }, 2)],
        [pack(301)],
      ),
      challenge(
        ['Full house', 'A whole squad, women or men'],
        [min({ LEAGUE_ID: league('Lantern League', 'Lantern Women') }, 11), min({ CHEMISTRY_POINTS: 18 })],
        [pack(302)],
        { formation: 'f442a' },
      ),
    ],
    [pack(303)],
  );
  // The demands of One club town may overlap: three club mates from Liga Meridiana also count
  // towards the five from the two leagues, so two more are enough.
  add(
    [LEAGUES],
    ['Liga Meridiana', 'The ball stays on the ground'],
    [
      challenge(['Siesta', 'Three from the league'], [min({ LEAGUE_ID: league('Liga Meridiana') }, 3)], [coins(1000)]),
      challenge(
        ['One club town', 'Three players from one club'],
        [min({ SAME_CLUB_COUNT: 3 }), min({ LEAGUE_ID: league('Liga Meridiana', 'Meridiana Fem.') }, 5)],
        [pack(301)],
      ),
      challenge(
        ['Tiki-taka', 'Everybody has to fit in'],
        [min({ ALL_PLAYERS_CHEMISTRY_POINTS: 1 }), min({ LEAGUE_ID: league('Liga Meridiana') }, 6)],
        [pack(302)],
      ),
    ],
    [pack(303)],
  );
  // The floor of 75 in Oak and iron is what makes the players gold, as in Rare exchange. The
  // terrace names no league, so seven from any one league will do.
  add(
    [LEAGUES],
    ['Eichenliga', 'Pressing from the first minute'],
    [
      challenge(
        ['First ninety', 'Three from the league'],
        [min({ LEAGUE_ID: league('Eichenliga') }, 3)],
        [coins(1000)],
      ),
      challenge(
        ['Oak and iron', 'Four from the league, all of them gold'],
        [min({ LEAGUE_ID: league('Eichenliga', 'Eichenliga F.'), PLAYER_MIN_OVR: 75 }, 4)],
        [pack(301)],
      ),
      challenge(
        ['The terrace', 'Seven players from one league'],
        [min({ SAME_LEAGUE_COUNT: 7 }), min({ TEAM_RATING: 74 })],
        [pack(302)],
      ),
    ],
    [pack(303)],
  );
  // Club names are the short ones from clubs.ts: 'Corvenay' finds Olympique Corvenay, whose ground
  // gives the second challenge its name.
  add(
    [LEAGUES],
    ['Ligue Boréale', 'Fast wingers and cold evenings'],
    [
      challenge(
        ['North wind', 'Three from the league'],
        [min({ LEAGUE_ID: league('Ligue Boréale') }, 3)],
        [coins(1000)],
      ),
      challenge(
        ['Belvédère', 'Two of Corvenay, and a good squad around them'],
        [min({ CLUB_ID: club('Corvenay') }, 2), min({ TEAM_RATING: 77 })],
        [pack(301)],
      ),
    ],
    [pack(302)],
  );
  // Neither league has a women's counterpart in clubs.ts, so one name covers it. With four players
  // from Lega Ponente and six leagues at most, the other seven players can bring in up to five
  // more leagues.
  add(
    [LEAGUES],
    ['Ponente and north', 'Two leagues that seldom meet'],
    [
      challenge(
        ['Sea view', 'Four from Lega Ponente'],
        [min({ LEAGUE_ID: league('Lega Ponente') }, 4), max({ LEAGUE_COUNT: 6 })],
        [coins(1200)],
      ),
      challenge(
        ['Midnight sun', 'Four from Nordserien'],
        [min({ LEAGUE_ID: league('Nordserien') }, 4), min({ CHEMISTRY_POINTS: 8 })],
        [pack(301)],
      ),
    ],
    [pack(302)],
  );

  // The first three put the same count under max, exactly and min: up to three nations, just five,
  // or eight and more. Six would fail the first two and the third as well.
  add(
    [NATIONS],
    ['Six borders', 'The more stamps in the passport, the better'],
    [
      challenge(['Day trip', 'Three nations at most'], [max({ NATION_COUNT: 3 })], [coins(800)]),
      challenge(['Interrail', 'Exactly five nations'], [exactly({ NATION_COUNT: 5 })], [coins(1000)]),
      challenge(['World tour', 'Eight nations or more'], [min({ NATION_COUNT: 8 })], [pack(301)]),
      challenge(
        ['Home and away', 'Five of one nation, from five clubs or more'],
        [min({ SAME_NATION_COUNT: 5 }), min({ CLUB_COUNT: 5 }), min({ TEAM_RATING: 76 })],
        [pack(302)],
      ),
    ],
    [pack(303)],
  );
  // Nations are given by code and not by name; England and Scotland have codes of their own.
  add(
    [NATIONS],
    ['Island hoppers', 'Whoever came by ferry'],
    [
      challenge(
        ['The crossing', 'England, Scotland, Ireland or Iceland'],
        [min({ NATION_ID: nation('gb-eng', 'gb-sct', 'ie', 'is') }, 5)],
        [coins(1500)],
      ),
      challenge(
        ['Land ahead', 'English players, none of them weak'],
        [min({ NATION_ID: nation('gb-eng'), PLAYER_MIN_OVR: 78 }, 3)],
        [pack(301)],
      ),
    ],
    [pack(302)],
  );
  // Two peninsulas has one requirement with both nations, so three of each will do. Long lunch has
  // two, and isEither makes one of them enough; without it a squad would need four of each, eight
  // in all.
  add(
    [NATIONS],
    ['Southern lights', 'Spain and Italy, and whoever likes the sun'],
    [
      challenge(['Two peninsulas', 'Spain or Italy'], [min({ NATION_ID: nation('es', 'it') }, 6)], [coins(1500)]),
      challenge(
        ['Long lunch', 'Either four of Spain or four of Italy'],
        [min({ NATION_ID: nation('es') }, 4), min({ NATION_ID: nation('it') }, 4)],
        [pack(301)],
        { isEither: true },
      ),
    ],
    [pack(302)],
  );

  // The kick-about wants eight players rated 64 or less, and the other three may be better. The
  // award is place 20, so there have to be at least 21 legends, or building the sets throws.
  add(
    [PLAYERS],
    ['A legend for the season', 'Four squads for a place in your museum'],
    [
      challenge(['The kick-about', 'Where it all began'], [min({ PLAYER_MAX_OVR: 64 }, 8)], [pack(201)]),
      challenge(['The transfer', 'The first big club'], [min({ TEAM_RATING: 79 })], [pack(301)]),
      challenge(
        ['The cup final', 'Against the best of their day'],
        [min({ TEAM_RATING: 83 }), min({ CHEMISTRY_POINTS: 10 })],
        [pack(303)],
        { formation: 'f4222' },
      ),
      challenge(
        ['The farewell', 'With an old friend'],
        [min({ LEGEND_COUNT: 1 }), min({ TEAM_RATING: 80 })],
        [pack(401)],
      ),
    ],
    [item(star(LEGEND, 20))],
    { endDay: 40 },
  );
  // The captain counts exactly: a third player rated 82 spoils it just as a missing second one
  // does.
  add(
    [PLAYERS],
    ['League hero', 'Every league has one'],
    [
      challenge(['The number nine', 'Two players rated 85 or more'], [min({ PLAYER_MIN_OVR: 85 }, 2)], [pack(301)]),
      challenge(['The captain', 'Exactly two players rated 82'], [exactly({ PLAYER_EXACT_OVR: 82 }, 2)], [pack(301)]),
      challenge(
        ['The song', 'Loud, and all of it by heart'],
        [min({ TEAM_RATING: 82 }), min({ SAME_LEAGUE_COUNT: 4 })],
        [pack(303)],
      ),
    ],
    [item(star(HERO, 4))],
    { endDay: 25 },
  );
  // The set awards the best card of its rarity, but as a loan of 7, and it can be earned twice.
  add(
    [PLAYERS],
    ['On trial', 'Try a star for seven matches'],
    [
      challenge(
        ['Medical', 'Everybody without an evolution'],
        [exactly({ STATUS_IN_EVOLUTIONS: 0 }, 11)],
        [coins(700)],
      ),
      challenge(['Signature', 'Rare cards'], [min({ PLAYER_RARITY: 1 }, 5)], [coins(1500)]),
    ],
    [loan(star(SEASON_REWARD, 0), 7)],
    { mode: LIMITED, repeats: 2 },
  );

  // Bricks can be listed directly or through closeAllBut, whichever is shorter. Three closed slots
  // leave eight players, and five open ones leave five. Slot 0 is the goalkeeper's, so closing it
  // gives the squad without a keeper.
  add(
    [PUZZLES],
    ['Short-handed', 'Some of the places stay empty'],
    [
      challenge(
        ['Eight left', 'Three sent off, and still a good squad'],
        [min({ TEAM_RATING: 50 }), min({ SAME_NATION_COUNT: 4 })],
        [coins(1500)],
        { bricks: [{ slot: 2 }, { slot: 6 }, { slot: 9 }] },
      ),
      challenge(
        ['Five-a-side', 'Five players who get along'],
        [min({ ALL_PLAYERS_CHEMISTRY_POINTS: 1 })],
        [pack(301)],
        { bricks: closeAllBut(0, 2, 3, 6, 9) },
      ),
      challenge(
        ['Without a keeper', 'Ten players from three clubs or more'],
        [min({ CLUB_COUNT: 3 }), max({ NATION_COUNT: 4 })],
        [pack(301)],
        { bricks: [{ slot: 0 }], formation: 'f343' },
      ),
    ],
    [pack(303)],
  );
  // A brick stands for one id, while nation, league and club return lists, hence the [0]. Bricks 3
  // and 6 in the first challenge both stand for Spain, which leaves nine places to fill.
  add(
    [PUZZLES],
    ['Missing persons', 'Cards in the squad that only say where someone comes from'],
    [
      challenge(
        ['Someone from Spain', 'They count for chemistry, and so does what you put around them'],
        [min({ CHEMISTRY_POINTS: 14 })],
        [coins(2000)],
        { bricks: [3, 6].map((slot) => ({ slot, stands: { NATION_ID: nation('es')[0]! } })) },
      ),
      challenge(
        ['Regulars', 'Two from the Lantern League have their place already'],
        [min({ CHEMISTRY_POINTS: 15 }), min({ LEAGUE_ID: league('Lantern League') }, 3)],
        [pack(301)],
        { bricks: [2, 8].map((slot) => ({ slot, stands: { LEAGUE_ID: league('Lantern League')[0]! } })) },
      ),
      challenge(
        ['The old guard', 'One from Penhallow stays, and one place is closed'],
        [min({ CHEMISTRY_POINTS: 12 }), min({ TEAM_RATING: 55 })],
        [pack(302)],
        { bricks: [{ slot: 5, stands: { CLUB_ID: club('Penhallow')[0]! } }, { slot: 10 }] },
      ),
    ],
    [pack(303)],
  );

  // The score makes these ONE_CLICK: players are handed in until they are worth 400 or 900
  // together. The formation is still filled in with the usual one, because every Challenge has to
  // have it.
  add(
    [ONE_TAP],
    ['Clear the attic', 'No squad, no formation: hand in whomever you don’t need'],
    [
      challenge(['The first box', 'Anybody counts'], [min({ PLAYER_MIN_OVR: 45 }, 1)], [pack(201)], { score: 400 }),
      challenge(['The heavy box', 'Gold players only'], [min({ PLAYER_LEVEL: GOLD }, 1)], [pack(302)], { score: 900 }),
    ],
    [pack(303)],
    { endDay: 9 },
  );
  // Sprint to the bar names the attribute and the value it has to reach in one requirement,
  // because neither says anything without the other.
  add(
    [ONE_TAP, UPGRADES],
    ['Last orders', 'The bar closes, the players go, as often as you like'],
    [
      challenge(
        ['Sprint to the bar', 'Only for fast players'],
        [{ ...min({ PLAYER_ATTRIBUTE: AcademyEligibilityAttribute.PACE, ACADEMY_PLAYER_SLOTTING: 70 }), count: 1 }],
        [coins(2500)],
        { score: 300 },
      ),
      challenge(['One for the road', 'Silver players'], [min({ PLAYER_LEVEL: SILVER }, 1)], [coins(1500)], {
        score: 250,
      }),
    ],
    [pack(301)],
    { mode: UNLIMITED },
  );
  // Gives the same numbers that add counted on for the challenge ids, so the sets must not be
  // sorted or filtered before this.
  return sets.map((set, index) => ({ id: index + 1, ...set }));
}

/**
 * Filled on the first call. The sets inside makeSets is a different variable that hides this one.
 */
let sets: readonly ChallengeSet[] | undefined;

/** All challenges of the season: the same in every world. */
export function challengeSets(): readonly ChallengeSet[] {
  // Building waits until someone asks, because star goes through all cards. If it throws, nothing
  // is kept, and the next call tries again.
  sets ??= makeSets();
  return sets;
}
