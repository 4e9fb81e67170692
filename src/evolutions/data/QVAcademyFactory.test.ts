/*
 * Checks how QVAcademyFactory turns raw back-end records into evolutions, requirements, awards and
 * players. Small records leave out most optional fields, so that the expected values show the
 * defaults as well as what is read. Each test gets a new factory on top of the registered item
 * factory, once the cards are prepared.
 */
import { beforeEach, expect, test } from 'vitest';
import { prepareCards } from '../../../test/cards.ts';
import {
  AcademyEligibilityAttribute,
  AcademyEligibilityType,
  AcademySlotLevelState,
} from '../../backend/wire/evolutions.ts';
import { AcademySlotExclusivityType, AcademySlotState } from '../../core/constants/academyEnums.ts';
import { AcademyStatEnum as Stat } from '../../items/enums/AcademyStatEnum.ts';
import { ItemType } from '../../items/enums/itemEnums.ts';
import { factories } from '../../registries.ts';
import { QVAcademyFactory, type LevelRecord, type SlotRecord } from './QVAcademyFactory.ts';

let factory: QVAcademyFactory;

beforeEach(async () => {
  await prepareCards();
  factory = new QVAcademyFactory(factories.Item);
});

const { PLAYER_ATTRIBUTE, SCOPE, ACADEMY_PLAYER_SLOTTING, ADDITIONAL_TARGET_VALUE } = AcademyEligibilityType;
const { NOT_STARTED } = AcademySlotLevelState;
/**
 * Level 0 is the base. The factory wants one more level beside it, which createRecord adds by
 * default.
 */
const base: LevelRecord = { level: 0, levelState: AcademySlotLevelState.COMPLETED };
/**
 * The rating of 80 and the layer named old are what shows through when no upgrade replaces them.
 */
const player = { id: 5, resourceId: 5, itemType: ItemType.PLAYER, rating: 80, cosmetics: '1:old:1' };

/**
 * The changes are spread last, so they win over the defaults.
 */
function createRecord(changes: Partial<SlotRecord>): SlotRecord {
  const first = { level: 1, levelState: NOT_STARTED };
  const slot = { id: 1, slotName: 'Slot', slotDescription: '', categoryId: 2, timed: false, isMultiChoice: false };
  return { ...slot, status: AcademySlotState.NOT_STARTED, levels: [base, first], elgReqs: [], ...changes };
}

test('makes evolutions of what there is of them, and none without a level', () => {
  // Choice 2 is written before choice 1, but JavaScript goes through whole-number keys in rising
  // order, so 1 is the first choice and the one selected.
  const levels = [base, { level: 1, levelState: NOT_STARTED, userSelectableAwards: { 2: [{ value: 11 }], 1: [] } }];
  // The first record has a base level alone and the last has no levels, so just the one with id 2
  // is made.
  const slots = factory.createSlots([
    createRecord({ levels: [base] }),
    createRecord({ id: 2, levels }),
    {} as SlotRecord,
  ]);
  // The record names no times: the factory hands endTime on as undefined and does not pass
  // cooldownTime, so these two -1 come from the entity.
  expect(slots).toMatchObject([
    {
      id: 2,
      endTime: -1,
      cooldownTime: -1,
      realPlayerId: -1,
      numberOfRepetitions: 0,
      baseLevel: { id: 0, awards: [] },
      levels: [{ id: 1, selectedAwardIndex: 1, objectives: [] }],
    },
  ]);
  expect(slots[0]!.isEmpty()).toBe(true);
  const { NONE, GOALKEEPER, OUTFIELD } = AcademySlotExclusivityType;
  // Pairs of goalkeepers and others, where a missing flag counts as false. Two equal flags exclude
  // nobody.
  const flags = [[true, true], [true], [false, true], []] as const;
  expect(flags.map((one) => factory.determineExclusivityType(...one))).toEqual([NONE, GOALKEEPER, OUTFIELD, NONE]);
});

test('reads requirements from rows that lie in any order', () => {
  const row = (eligibilitySlot: number, type: number, eligibilityValue: number) => ({
    eligibilitySlot,
    type,
    eligibilityValue,
  });
  // Requirement 2 comes first, and its target comes before the attribute that says it is counted
  // in stars. Type 99 is unknown and has to be ignored.
  const requirements = factory.createRequirements([
    row(2, ACADEMY_PLAYER_SLOTTING, 2),
    row(1, PLAYER_ATTRIBUTE, AcademyEligibilityAttribute.OVR),
    row(2, PLAYER_ATTRIBUTE, AcademyEligibilityAttribute.SKILL_MOVES),
    row(2, SCOPE, 3),
    row(2, ADDITIONAL_TARGET_VALUE, 4),
    row(1, 99, 5),
  ]);
  // Requirement 1 has no scope row and falls back to the exact scope, 2. The skill move codes 2
  // and 4 become 3 and 5 stars.
  expect(requirements.map((requirement) => requirement.value())).toEqual([
    { attribute: AcademyEligibilityAttribute.OVR, scope: 2, targets: [] },
    { attribute: AcademyEligibilityAttribute.SKILL_MOVES, scope: 3, targets: [3, 5] },
  ]);
});

test('reads how far an award goes and what it looks like', () => {
  const read = (value: number, maxValue?: number) => factory.createAward({ value, count: 1, maxValue }).maxValue;
  // Just skill moves are converted: code 4 gives 5 stars, 0 and a missing value give no limit, and
  // the 88 for another stat stays.
  expect([read(Stat.SKILL_MOVES, 4), read(Stat.SKILL_MOVES, 0), read(Stat.SKILL_MOVES), read(Stat.OVR, 88)]).toEqual([
    5,
    undefined,
    undefined,
    88,
  ]);
  // A layer needs exactly three parts, so "odd" with one and "3:b:2:x" with four are dropped.
  const { customLayers } = factory.createAward({
    value: Stat.COSMETIC_UPGRADE,
    guidAssetId: '2:a:1|odd|3:b:2:x|6:c:4',
  });
  expect(customLayers.map((layer) => layer.value())).toEqual([
    { type: 2, guid: 'a', assetId: '1' },
    { type: 6, guid: 'c', assetId: '4' },
  ]);
});

test('shows players with upgrades in place of those that they have, or on top of them', () => {
  const own = [
    { id: Stat.OVR, totalBonus: 82 },
    { id: Stat.PACE, totalBonus: 70 },
  ];
  const added = [
    { id: Stat.PACE, totalBonus: 75 },
    { id: Stat.COSMETIC_UPGRADE, stringValue: '2:new:7' },
  ];
  const record = { ...player, academyAttributes: own };
  const create = (merges: boolean, isLocked = false) => {
    const item = factory.createBoostedPlayer(record, added, merges, isLocked);
    return [item.rating, item.getAttribute(0), item.cosmetics[0]?.guid, item.isActiveInTimedEvolution()];
  };
  // Merged, the player keeps the 82 from his own upgrades. Replaced, that entry is gone and the
  // record's 80 shows. The new pace and artwork come through both ways.
  expect([create(true), create(false, true)]).toEqual([
    [82, 75, 'new', false],
    [80, 75, 'new', true],
  ]);
  expect(factory.createBasePlayer(record).rating).toBe(80);
  // The record must come out unchanged, since it is used for several players.
  expect(record).toEqual({ ...player, academyAttributes: own });
  expect(factory.createBoostedPlayer(undefined, added, true).isValid()).toBe(false);
});
