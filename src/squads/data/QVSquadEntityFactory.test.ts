/*
 * Checks the squads that the factory makes from back end records: ordinary ones, list entries,
 * teams of the week and those of challenges. The tests share one full record of 23 players and a
 * manager, and each spreads it and changes only the fields it is about. A new factory is made
 * before each test. Tactics are compared as pairs of state and customized flag, one for each of
 * the five slots.
 */
import { beforeEach, expect, test } from 'vitest';
import { layPitch } from '../../../test/layPitch.ts';
import { SquadType, ZDCPlayerRequirementType } from '../../backend/wire/squads.ts';
import { ItemType } from '../../items/enums/itemEnums.ts';
import { QVPlayerRoleVO } from '../../items/roles/QVPlayerRoleVO.ts';
import { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { repositories, services } from '../../registries.ts';
import { QVSquadEntityFactory, type SquadRecord } from './QVSquadEntityFactory.ts';
import type { QVSquadEntity } from './records/QVSquadEntity.ts';
import { TacticsProfileSlot, TacticState } from './tactics/tacticEnums.ts';

const { BRICK, CUSTOM_BRICK } = ZDCPlayerRequirementType;
const { ACTIVE, INACTIVE } = TacticState;
const { TACTICS_SLOT_1, TACTICS_SLOT_2, SLOT_INVALID } = TacticsProfileSlot;

/**
 * The ids run from 100 to 122 and the kit numbers from 1 to 23, so slot 22 is expected to hold
 * item 122 with number 23.
 */
const players = Array.from({ length: 23 }, (_, index) => ({
  index,
  kitNumber: index + 1,
  itemData: { id: 100 + index, resourceId: 1000 + index, rating: 80 },
}));
const manager = { id: 77, resourceId: 7, itemType: ItemType.MANAGER };
const record: SquadRecord = { id: 3, formation: 'f433a', players, manager: [manager] };

let factory: QVSquadEntityFactory;

beforeEach(() => {
  layPitch();
  factory = new QVSquadEntityFactory({} as never, services.Chemistry, repositories.TeamConfig);
});

function describeTactics(squad: QVSquadEntity): unknown[] {
  return squad.getTacticMentalities().map(({ state, customized }) => [state, customized]);
}

test('makes a squad with its players, manager and kit numbers', () => {
  const squad = factory.createSquad({ ...record, squadName: '', clubName: 'Harbour', starRating: 83, rating: 80 });
  // A numeric starRating goes before rating, hence 83 and not 80.
  expect(squad).toMatchObject({ id: 3, name: 'Harbour', rating: 83 });
  expect([squad.isSquadLoaded(), squad.isSquadFull(), squad.getManager().item.id]).toEqual([true, true, 77]);
  expect(squad.getSlot(22)).toMatchObject({ kitNumber: 23, item: { id: 122, type: ItemType.PLAYER } });
  // The manager may also come as a single record instead of a list.
  expect(factory.createSquad({ ...record, manager }).getManager().item.id).toBe(77);
  // An empty list is an answer too: there is no manager, and the squad still counts as loaded.
  expect(factory.createSquad({ ...record, manager: [] }).isSquadLoaded()).toBe(true);
  // With no manager field, the manager is read from the entry after the 23 players, at array
  // position 23.
  const listed = { id: 3, formation: 'f433a', players: [...players, { index: 23, itemData: manager }] };
  expect(factory.createSquad(listed).getManager().item).toMatchObject({ id: 77, type: ItemType.MANAGER });
});

test('makes a squad of a list, which has no players yet', () => {
  const squad = factory.createSquad({
    id: 3,
    squadName: 'Harbour',
    formation: 'f000',
    chemistry: 21,
    squadType: 'concept',
  });
  expect(squad).toMatchObject({ chemistry: 21, rating: 0, type: SquadType.CONCEPT, formation: { name: 'f000' } });
  // Without player records there are still 23 slots, but the squad does not count as loaded.
  expect([squad.isSquadLoaded(), squad.getPlayers().length]).toEqual([false, 23]);
});

/**
 * What a squad gets when the user has no tactics: the first slot is active and customized, and the
 * other four are inactive defaults.
 */
const untouched = [[ACTIVE, true], ...Array(4).fill([INACTIVE, false])];

// In the third row the tactic for slot 2 is set before the default for slot 1, yet the list is
// expected in the order of the slots. In the last row no tactic is active, so the factory leaves
// the squad's activeTacticSlot alone.
test.each<[string, SquadRecord['tactics'], TacticsProfileSlot, unknown[]]>([
  ['fills the slots of a squad without tactics', undefined, TACTICS_SLOT_1, untouched],
  ['fills those of a new squad too', [], TACTICS_SLOT_1, untouched],
  [
    'fills the slots beside the tactics that there are',
    [{ squadId: 3, tactic: 'TACTICS_SLOT_2', state: 'ACTIVE', formation: 'f433a' }],
    TACTICS_SLOT_2,
    [[INACTIVE, false], [ACTIVE, true], ...Array(3).fill([INACTIVE, false])],
  ],
  [
    'knows a squad without an active tactic',
    [{ squadId: 3, tactic: 'TACTICS_SLOT_1', state: 'INACTIVE', formation: 'f433a' }],
    SLOT_INVALID,
    [[INACTIVE, true], ...Array(4).fill([INACTIVE, false])],
  ],
])('%s', (_, tactics, activeSlot, expected) => {
  const squad = factory.createSquad({ ...record, tactics });
  expect(describeTactics(squad)).toEqual(expected);
  expect(squad.activeTacticSlot).toBe(activeSlot);
});

test('gives the starters the roles of the active tactic', () => {
  const sweeper = new QVPlayerRoleVO(0, TacticPlayerRole.SWEEPER_KEEPER);
  // Roles travel as packed integers, so the test packs one in the same way as the factory's input
  // expects it.
  const instructions = [{ index: 0, value: sweeper.toBitwiseInteger() }];
  const tactics = [{ squadId: 3, tactic: 'TACTICS_SLOT_1', state: 'ACTIVE', formation: 'f433a', instructions }];
  for (const squad of [factory.createSquad({ ...record, tactics }), factory.createTOTWSquad({ ...record, tactics })]) {
    expect(squad.getSlot(0).playerRole).toBe(TacticPlayerRole.SWEEPER_KEEPER);
    // Slot 11 is the first one after the starters and gets no role.
    expect(squad.getSlot(11).playerRole).toBeUndefined();
  }
});

test('makes the squad of a challenge with the slots that it takes from the user', () => {
  const condition = { getFirstKey: () => 1, getFirstValue: () => 9 };
  // Every row carries a condition, but the reader is asked only for the CUSTOM_BRICK one. That is
  // why slot 0 ends up with an empty elgReq and slot 4 with the condition.
  const requirements = Array.from({ length: 11 }, (_, index) => ({ index, playerType: 0, elgReq: [{}] }));
  requirements[2]!.playerType = BRICK;
  requirements[4]!.playerType = CUSTOM_BRICK;
  const reader = { createRequirements: () => [condition] };
  const squad = factory.createZDCSquad({ ...record, rating: 70 }, reader, requirements);
  expect([squad.isZDC(), squad.simpleBrickIndices, squad.customBrickIndices]).toEqual([true, [2], [4]]);
  const [free, brick, card] = [0, 2, 4].map((index) => squad.getSlot(index));
  expect([free!.isBrick(), brick!.isRegularBrick(), card!.isCustomBrick()]).toEqual([false, true, true]);
  expect([free, card].map((slot) => slot!.requirement!.elgReq)).toEqual([[], [condition]]);
  // The custom brick is not valid although its item was made from a full player record, whereas
  // the free slot with such a record is.
  expect([free!.isValid(), card!.isValid(), card!.item.isCustomBrick()]).toEqual([true, false, true]);
  // The squad of a challenge is made without a manager, so asking for slot 23 gives a slot with
  // index -1. getSlots returns 21, two fewer than the 23 places for players.
  expect([squad.getSlot(23).index, squad.getSlots().length]).toEqual([-1, 21]);
});
