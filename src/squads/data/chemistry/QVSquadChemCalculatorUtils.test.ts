/*
 * Checks the chemistry calculation on small squads whose sums can be followed by hand, first by
 * the rules without profiles and then with profiles for ordinary cards, legends and heroes. Before
 * each test the pitch is laid anew and clubs, leagues and nations get steps at 2, 5 and 8
 * contributions. The helpers build players from a single number, which serves as club, league and
 * nation at once, so that two players with the same number share all three. Results are read as a
 * string with one digit per slot, or as a pair of contributions and missed ones.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { anywhere, formation, layPitch, player } from '../../../../test/layPitch.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import {
  ChemistryParamId,
  ChemistryProfileId,
  ChemistryProfileRuleCalculationType,
} from '../../../backend/wire/chemistry.ts';
import type { ChemistryProfileTraits } from '../../../items/chemistry/QVChemistryProfileEntity.ts';
import { ItemType, PlayerPosition } from '../../../items/enums/itemEnums.ts';
import { QVCustomBrickItemEntity } from '../../../items/records/QVCustomBrickItemEntity.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../../../items/records/QVItemEntity.ts';
import { QVItemAcademyStatEntity } from '../../../items/records/upgrades/QVItemAcademyStatEntity.ts';
import { QVTeamLinkDTO } from '../../../items/reference/QVTeamLinkDTO.ts';
import { factories, repositories, services } from '../../../registries.ts';
import { QVSquadChemCalculatorUtils } from './QVSquadChemCalculatorUtils.ts';
import type { QVSquadChemistryVO } from './QVSquadChemistryVO.ts';

const { CLUB, LEAGUE, NATION } = ChemistryParamId;
const { BASE, ICON, HERO } = ChemistryProfileId;
const { NORMAL, UNIVERSAL_WITH_PLAYER_COUNT: UNIVERSAL } = ChemistryProfileRuleCalculationType;
const { LEGENDS_CLUB_ID, LEGENDS_LEAGUE_ID, LEAGUE_HERO_CLUB_ID } = QVItemEntity;

/**
 * Takes the manager's place in calculations that pass none, so that the expected amounts come from
 * the starters alone.
 */
const nobody = new QVItemEntity({ type: ItemType.MANAGER });
/**
 * Is counted up across all tests and not reset, so that no two strangers share a number. It starts
 * far above the small numbers that the tests give to players who belong together.
 */
let stranger = 1000;

type Rule = readonly [contribution: number, type?: ChemistryProfileRuleCalculationType];

/**
 * The rules are given in the order club, league, nation, and a rule without a type is a normal
 * one. The overrides and full chemistry are off unless the traits turn them on. The rarities are
 * those whose cards get this profile.
 */
function addProfile(
  id: number,
  rules: readonly Rule[],
  traits: Partial<ChemistryProfileTraits> = {},
  rarities: number[] = [],
) {
  const profile = factories.Chemistry.generateProfile({
    id,
    baseOverride: false,
    iconOverride: false,
    heroOverride: false,
    maxChem: false,
    ...traits,
    rules: rules.map(([value, type = NORMAL], index) => ({ parameterId: [CLUB, LEAGUE, NATION][index]!, value, type })),
  });
  repositories.Chemistry.setProfiles([profile]);
  repositories.Chemistry.setProfileRarityIds(id, rarities);
}

function addParameters(...ids: ChemistryParamId[]): void {
  // Each step adds one point, so 1 contribution earns nothing, 2 earn 1 point, 5 earn 2, and 8 or
  // more earn 3.
  const data = [2, 5, 8].map((value) => ({ value, points: 1 }));
  repositories.Chemistry.setParameters(
    ids.map((id) => factories.Chemistry.generateParameter({ id, abbr: '', guid: '', name: '' }, { id, data })),
  );
}

/** A player of the club, league and nation with the number. */
function of(number: number, options: QVItemEntityOptions = {}): QVItemEntity {
  return player({ teamId: number, leagueId: number, nationId: number, ...options });
}

/** Players who have nothing in common with anyone. */
function strangers(count: number): QVItemEntity[] {
  return Array.from({ length: count }, () => of((stranger += 1)));
}

function legend(options: QVItemEntityOptions = {}): QVItemEntity {
  return of(1, { teamId: LEGENDS_CLUB_ID, leagueId: LEGENDS_LEAGUE_ID, rareflag: 12, ...options });
}

function team(count: number, number: number): QVItemEntity[] {
  return Array.from({ length: count }, () => of(number));
}

function calculate(items: readonly QVItemEntity[], manager = nobody): QVSquadChemistryVO {
  const calculator = new QVSquadChemCalculatorUtils(services.Chemistry, repositories.TeamConfig);
  return calculator.calculate(formation(), items, manager);
}

/**
 * One digit per slot is enough because a slot has at most 3 points, so the place of a digit in the
 * string is the index of the slot.
 */
function pointsOf(chemistry: QVSquadChemistryVO): string {
  return chemistry.slots.map(({ points }) => points).join('');
}

/** How much there is of a club, league or nation, as [contributions, missed]. */
function amountOf(chemistry: QVSquadChemistryVO, id: ChemistryParamId, metaId: number): number[] {
  const entry = chemistry.getParameterChemistryByType(id).find((parameter) => parameter.metaId === metaId);
  return entry ? [entry.contributions, entry.missed] : [];
}

beforeEach(() => {
  layPitch();
  addParameters(CLUB, LEAGUE, NATION);
});

describe('without profiles', () => {
  test('counts what players have in common up to the last step', () => {
    // The club gets 11 contributions and, with the manager, league and nation get 12. All are cut
    // to the last step, 8, which is worth 3 points. The 9 points together are cut to 3 per player,
    // and 11 times 3 makes 33.
    const chemistry = calculate(team(11, 1), of(1, { type: ItemType.MANAGER }));
    expect([chemistry.chemistry, chemistry.missed]).toEqual([33, 0]);
    expect([CLUB, LEAGUE, NATION].map((id) => amountOf(chemistry, id, 1))).toEqual([
      [8, 0],
      [8, 0],
      [8, 0],
    ]);
    expect(chemistry.getSlotChemistry(4).getPointsByParameter(CLUB)).toBe(3);

    // The manager stands for league and nation, but for no club.
    const manager = of(2, { type: ItemType.MANAGER });
    // One player and the manager make 2 for league and nation, a point each, while the club stays
    // at 1 and earns nothing.
    const helped = calculate([...team(1, 2), ...strangers(10)], manager);
    expect(pointsOf(helped)).toBe('20000000000');
    expect([CLUB, LEAGUE, NATION].map((id) => amountOf(helped, id, 2))).toEqual([
      [1, 0],
      [2, 0],
      [2, 0],
    ]);
  });

  test('tells what a player out of position would have', () => {
    // A player who can only keep goal is put into slot 4, so what he contributes is counted as
    // missed.
    const misplaced = of(1, { possiblePositions: [PlayerPosition.GK] });
    const chemistry = calculate([...team(4, 1), misplaced, ...strangers(6)]);
    expect(pointsOf(chemistry)).toBe('33330000000');
    // Four players with 3 points make 12; the 3 that the misplaced one would have raise the
    // potential to 15.
    expect([chemistry.chemistry, chemistry.potentialChemistry]).toEqual([12, 15]);
    expect(chemistry.getSlotChemistry(4)).toMatchObject({ points: 0, missed: 3 });
    expect(amountOf(chemistry, CLUB, 1)).toEqual([4, 1]);
    const [club] = chemistry.getParameterChemistryByType(CLUB);
    // With 4 contributions the club has passed the step at 2 and is on its way to 5, at index 1.
    // With the missed one it would have 5, one point more, and be on its way to 8, at index 2.
    expect(club).toMatchObject({ points: 1, missedPoints: 1, currentThresholdIndex: 1, potentialThresholdIndex: 2 });
  });

  test('has legends help every league', () => {
    const three = Array.from({ length: 3 }, () => of(10, { leagueId: 13, nationId: 2 }));
    // League 13 gets 3 from its players and 1 from the legend. A stranger's league gets 1 and 1,
    // which reaches the first step and gives each stranger a single point.
    const chemistry = calculate([legend(), ...three, ...strangers(7)]);
    expect(pointsOf(chemistry)).toBe('33331111111');
    expect(amountOf(chemistry, LEAGUE, 13)).toEqual([4, 0]);
    // The legend's own league is restricted, so it must not turn up as a league of the squad.
    expect(chemistry.getParameterChemistry().some(({ metaId }) => metaId === LEGENDS_LEAGUE_ID)).toBe(false);
  });

  test('counts clubs as one that belong together', () => {
    repositories.TeamConfig.addTeamLinks([new QVTeamLinkDTO({ teamId: 1, linkedTeams: [101] })]);
    const women = of(101, { leagueId: 1, nationId: 1 });
    expect(amountOf(calculate([of(1), women, ...strangers(9)]), CLUB, 1)).toEqual([2, 0]);
  });

  test('takes empty slots, missing players and cards of a challenge as they are', () => {
    const brick = new QVCustomBrickItemEntity({ teamId: 1, leagueId: 1, nationId: 1, possiblePositions: anywhere });
    const chemistry = calculate([brick, of(1), new QVItemEntity({ possiblePositions: anywhere })]);
    // The card of a challenge contributes like a player, so both share club, league and nation
    // with 2 each and earn 3 points. The invalid item in the third slot neither contributes nor
    // earns.
    expect(pointsOf(chemistry)).toBe('330');
    expect(chemistry.getSlotChemistry(7)).toMatchObject({ points: 0, missed: 0, parameters: [] });
  });

  test('gives nobody anything for what the data file has no steps for', () => {
    layPitch();
    addParameters(NATION);
    const chemistry = calculate(team(11, 1));
    expect(chemistry.chemistry).toBe(33);
    // Nation alone reaches the last step with 11 players and gives the full 3 points. Club and
    // league are left out of the slot's parameters instead of being listed with 0.
    expect(chemistry.getSlotChemistry(0).parameters).toEqual([{ id: NATION, points: 3 }]);
  });
});

describe('with profiles', () => {
  beforeEach(() => {
    services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.CHEMISTRY_PROFILES_ENABLED, true);
    addProfile(BASE, [[1], [1], [1]]);
    // Legends share their club and league contributions with everyone, and count double for their
    // nation.
    addProfile(ICON, [[1, UNIVERSAL], [1, UNIVERSAL], [2]], { maxChem: true });
    addProfile(HERO, [[0], [2], [1]], { maxChem: true });
  });

  test('has legends in position help every club and league', () => {
    const three = Array.from({ length: 3 }, () => of(10, { leagueId: 13, nationId: 2 }));
    const others = strangers(7);
    // The legend lifts a stranger's club and league from 1 to 2 each, which makes 2 points where
    // the rules without profiles gave 1 for the league.
    const chemistry = calculate([legend(), ...three, ...others]);
    expect(pointsOf(chemistry)).toBe('33332222222');
    expect([amountOf(chemistry, CLUB, 10), amountOf(chemistry, LEAGUE, others[0]!.leagueId)]).toEqual([
      [4, 0],
      [2, 0],
    ]);

    // With no possible position the legend counts as missed: club 10 has 3 and 1 missed instead of
    // 4, and the strangers fall back to 1, below the first step.
    const without = calculate([legend({ possiblePositions: [] }), ...three, ...others]);
    expect(pointsOf(without)).toBe('03330000000');
    expect([amountOf(without, CLUB, 10), amountOf(without, LEAGUE, others[0]!.leagueId)]).toEqual([
      [3, 1],
      [1, 1],
    ]);
    // What a misplaced card misses is worked out from its ties alone. Nobody in position shares
    // the legend's nation, so that is 0, although a legend in position has full chemistry.
    expect(without.getSlotChemistry(0).missed).toBe(0);
  });

  test('counts several legends, each as often as there are legends in position', () => {
    // Two legends in position and one out of it share 2 contributions and 1 missed. With its own
    // player a stranger's club has 3, which is still one point, as is the league's.
    const chemistry = calculate([legend(), legend({ possiblePositions: [] }), legend(), ...strangers(8)]);
    expect(pointsOf(chemistry)).toBe('30322222222');
    expect(amountOf(chemistry, CLUB, stranger)).toEqual([3, 1]);
  });

  test('gives cards full chemistry by profile, club and rarity', () => {
    repositories.ServerSettings.setStringSettingByKey(QVServerSettingsRepository.KEY.SUPER_CHEM_RARITY_IDS, '7,12');
    addProfile(9, [[1], [1], [1]], { maxChem: true }, [30]);
    const hero = of(1, { teamId: LEAGUE_HERO_CLUB_ID });
    // The second card is full by the rarity in the setting, the third by the profile for rarity
    // 30, and the fourth is an ordinary card that has nothing in common with anyone.
    const special = [of(2, { rareflag: 12 }), of(3, { rareflag: 30 }), of(4, { rareflag: 2 })];
    expect(pointsOf(calculate([hero, ...special, ...strangers(7)]))).toBe('33300000000');
    // The hero gives 2 to league 1 and the friend 1. These 3 earn the friend a point, while the
    // hero has 3 points in any case.
    const friend = of(500, { leagueId: 1 });
    expect(pointsOf(calculate([hero, friend, ...strangers(9)]))).toBe('31000000000');
  });

  test.each([
    ['counts as ordinary', false, 1],
    ['follows the rarity that allows it', true, 2],
  ])('a card that an evolution has given its rarity %s', (_, baseOverride, contribution) => {
    addProfile(10, [[1], [2], [1]], { baseOverride }, [5]);
    // The card starts with rarity 1 and is raised to 5 by its upgrade. The second card has rarity
    // 5 from the start, so it follows that rarity's profile in both cases and gives 2 to its
    // league.
    const evolved = of(1, { rareflag: 1, upgrades: new QVItemAcademyStatEntity({ rarity: 5 }) });
    const chemistry = calculate([evolved, of(2, { rareflag: 5 }), ...strangers(9)]);
    expect([amountOf(chemistry, LEAGUE, 1), amountOf(chemistry, LEAGUE, 2)]).toEqual([
      [contribution, 0],
      [2, 0],
    ]);
  });
});
