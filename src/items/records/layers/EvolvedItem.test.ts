/*
 * Checks how evolutions change what a player item reports, from ratings and positions to traits,
 * roles and trading. Each test builds an item from the same base record, mostly with a list of
 * upgrades on top, and reads it through the public methods. The lookup tables and the metadata for
 * resourceId 7 are set up anew before each test, since the items draw on both.
 */
import { beforeEach, expect, test } from 'vitest';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import type { QVConfigurationDAO } from '../../../backend/configuration/QVConfigurationDAO.ts';
import { QVConfigurationService } from '../../../backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { factories, repositories, services } from '../../../registries.ts';
import { AcademyStatEnum as Stat } from '../../enums/AcademyStatEnum.ts';
import { PlayerAttribute, PlayerPosition } from '../../enums/itemEnums.ts';
import { ItemSubAttribute } from '../../players/ItemSubAttribute.ts';
import { TacticPlayerRole } from '../../roles/TacticPlayerRole.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';

const { CF, LW, ST } = PlayerPosition;

/**
 * The card's own values, to compare with the evolved ones. Trait 40 is one that the tables don't
 * know, so it should never show up.
 */
const base: ItemRecord = {
  id: 1,
  resourceId: 7,
  rating: 80,
  rareflag: 1,
  attributeArray: [80, 81, 82, 83, 84, 85],
  preferredPosition: 'ST',
  possiblePositions: ['ST', 'CF'],
  skillmoves: 2,
  weakfootabilitytypecode: 3,
  baseTraits: [1, 40],
  iconTraits: [7],
  plusRoles: [41],
};

beforeEach(() => {
  createReferenceTables();
  useLocale();
  const positionData = [ST, CF, LW].map((id) => ({
    uniqueId: id,
    typeId: id,
    uniqueName: PlayerPosition[id]!,
    typeName: PlayerPosition[id]!,
  }));
  const tactics = { presets: [], summary: {} as never, roles: [] };
  repositories.Squad.setSquadDataLookup({ formationData: [], positionData, tactics });
  // Each rating is 50 plus its index, so an expected 58 can only come from the attribute at index
  // 8.
  const ratings = Array.from({ length: 34 }, (_, id) => 50 + id);
  // Stored under 7 to match the resourceId of the base record, by which the item finds it.
  repositories.PlayerMeta.setIndividualData(7, { a: ratings, b: 0, h: 180, f: 1, w: 3, s: 3 });
});

/**
 * The changes are spread last and so win over the base record and even over the upgrades.
 */
function evolve(upgrades: readonly [id: number, totalBonus: number][], changes: ItemRecord = {}): QVItemEntity {
  const academyAttributes = upgrades.map(([id, totalBonus]) => ({ id, totalBonus }));
  return factories.Item.createItem({ ...base, academyAttributes, ...changes });
}

test('shows what evolutions have made of a player wherever a value is read', () => {
  const item = evolve([
    [Stat.OVR, 88],
    [Stat.RARITY, 0],
    [Stat.PASSING, 90],
    [Stat.REACTIONS, 93],
    [Stat.LW, 1],
    [Stat.SKILL_MOVES, 4],
    [Stat.WEAK_FOOT, 4],
    [Stat.FINISHING_CHIP_SHOT, 2],
    [Stat.PASSING_INVENTIVE, 1],
    [Stat.ST_POACHER, 2],
    [Stat.ST_ADVANCE_FORWARD, 3],
  ]);

  expect([item.rating, item.getBaseRating()]).toEqual([88, 80]);
  // An evolved rarity of 0 has to win over the card's 1, so a fallback on falsy values would fail
  // here.
  expect([item.rareflag, item.getBaseRarity()]).toEqual([0, 1]);
  // Skill moves set to 4 read as 5, while the weak foot's 4 stays 4.
  expect([item.getSkillMoves(), item.getWeakFoot()]).toEqual([5, 4]);
  expect(item.getAttributes()).toEqual([80, 81, 90, 83, 84, 85]);
  expect(item.getSubAttributes()[ItemSubAttribute.reactions]?.rating).toBe(93);
  expect(item.possiblePositions).toEqual([ST, CF, LW]);
  // Trait 7 is the card's own plus trait. Trait 1 was basic on the card, and the bonus of 2 has
  // made it a plus one.
  expect(item.getPlusRoroDezovs().map(({ traitId }) => traitId)).toEqual([7, 1]);
  expect(item.getBasicRoroDezovs().map(({ traitId }) => traitId)).toEqual([13]); // 1 has become better, 40 is unknown
  // A bonus of 3 puts the role among those played very well, a bonus of 2 only among those played
  // well.
  expect(item.hasPlusPlusRolesForPositionRole(TacticPlayerRole.ADVANCE_FORWARD, ST)).toBe(true);
  expect(item.getPlusRoles().map(({ type }) => type)).toEqual([TacticPlayerRole.POACHER]);
  expect(item.isAcademyGraduateWithStatUpgrade()).toBe(true);
});

test('shows evolved values among the key attributes, those counted in stars included', () => {
  const item = evolve([
    [Stat.REACTIONS, 93],
    [Stat.WEAK_FOOT, 5],
  ]);
  const { attributes } = item.getMetaData()!;
  // The third entry stands for the weak foot, with 3 stars and a highlight. The evolution should
  // raise it to 5 and leave the highlight alone.
  item.keyAttributes = [
    attributes[7]!,
    attributes[8]!,
    { ...attributes[0]!, type: 101, rating: 3, highlight: true },
  ] as never;
  // Index 7 shows the evolved 93 in place of 57, while index 8 keeps its 58.
  expect(item.getPlayerKeySubAttributes()?.map(({ rating, highlight }) => [rating, highlight])).toEqual([
    [93, false],
    [58, false],
    [5, true],
  ]);
});

test('keeps the own values of a player without evolutions', () => {
  const item = factories.Item.createItem({ ...base });
  expect([item.rating, item.rareflag, item.getSkillMoves(), item.getWeakFoot()]).toEqual([80, 1, 3, 3]);
  expect(item.getAttribute(PlayerAttribute.THREE)).toBe(82);
  expect(item.getRoroDezovs().map(({ traitId }) => traitId)).toEqual([7, 1]);
  // Without upgrades there is nowhere to keep this flag, so the call must have no effect and must
  // not throw.
  item.setActiveInAcademy(true);
  expect([item.isActiveInAcademy(), item.isAcademyGraduate(), item.canRemoveEvolution()]).toEqual([
    false,
    false,
    false,
  ]);
});

test('moves a position that an evolution names again to the end', () => {
  // ST comes first on the card; named again by the evolution, it moves behind CF and isn't listed
  // twice.
  expect(evolve([[Stat.ST, 1]]).possiblePositions).toEqual([CF, ST]);
});

// Trait 7 is a plus trait on the card and the evolution names it as a basic one. It keeps its
// first place but shows the basic form.
test('lists a trait once, in the form that an evolution gave it last', () => {
  const traits = evolve([[Stat.FINISHING_TRAILBLAZING, 1]]).getRoroDezovs();
  expect(traits.map(({ traitId, isIcon }) => [traitId, isIcon])).toEqual([
    [7, false],
    [1, false],
  ]);
});

// The two flags are whether the evolution improved the player and whether it counts as finished.
// Rarity and state alone are no improvement, and a player still enrolled is no graduate despite
// the better rating.
test.each([
  ['nothing', [], false, false],
  [
    'rarity and state',
    [
      [Stat.RARITY, 5],
      [Stat.ACTIVE_IN_ACADEMY, 0],
    ],
    false,
    false,
  ],
  ['a role that stays as it was', [[Stat.ST_POACHER, 1]], true, true],
  ['speed in goal', [[Stat.GK_SPEED, 70]], true, true],
  [
    'a slot that is still taken',
    [
      [Stat.OVR, 88],
      [Stat.ENROLLED_IN_ACADEMY, 1],
    ],
    true,
    false,
  ],
] as [string, [number, number][], boolean, boolean][])(
  'reads an evolution of %s',
  (_, upgrades, hasStatUpgrade, isOver) => {
    const item = evolve(upgrades);
    // Even an empty list must give the item upgrades, as undefined wouldn't pass for false.
    expect(item.upgrades?.hasStatUpgrade).toBe(hasStatUpgrade);
    expect(item.isAcademyGraduate()).toBe(isOver);
  },
);

// Walks through the conditions one at a time: the first feature alone isn't enough, both together
// are, and enrolling the player again takes the result back.
test('counts a graduate as tradable when the evolution can be taken back', () => {
  repositories.ServerSettings = new QVServerSettingsRepository();
  // Built on the same new repository that the registry now holds. The DAO is an empty object, so
  // nothing here may call it.
  services.Configuration = new QVConfigurationService({} as QVConfigurationDAO, repositories.ServerSettings);
  const { TRADABLE_PLAYERS_IN_EVO_ENABLED, EVO_REMOVAL_ENABLED } = QVServerSettingsRepository.KEY;
  const graduate = evolve([[Stat.OVR, 88]], { untradeable: true, tradableBeforeAcademy: true });

  services.Configuration.setFeatureEnabled(TRADABLE_PLAYERS_IN_EVO_ENABLED, true);
  expect(graduate.isEffectivelyTradable()).toBe(false);
  services.Configuration.setFeatureEnabled(EVO_REMOVAL_ENABLED, true);
  expect(graduate.isEffectivelyTradable()).toBe(true);
  graduate.setEnrolledInAcademy(true);
  expect(graduate.isEffectivelyTradable()).toBe(false);
});
