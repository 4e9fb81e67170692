/*
 * Checks what a change to a tactic reports and marks, and whether copies and saved records keep
 * what the original held. Each test starts with a new default tactic in the second slot, whose
 * stored positions are read back, unlike those of the first. Reports are collected by changesOf;
 * other effects are judged by the getters and by what would be saved.
 */
import { beforeEach, expect, test } from 'vitest';
import { formation, layPitch, squadOf } from '../../../../test/layPitch.ts';
import { PlayerPosition, TacticPlayerVariation } from '../../../items/enums/itemEnums.ts';
import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import { TacticPlayerRole } from '../../../items/roles/TacticPlayerRole.ts';
import { SquadTacticDefensiveStyle, SquadTacticOffensiveStyle } from '../../../items/squads/tacticStyles.ts';
import { QVSquadTacticsEntity, type TacticChange } from './QVSquadTacticsEntity.ts';
import { QVSquadTacticsEntityFactory, type TacticRecord } from './QVSquadTacticsEntityFactory.ts';
import { TacticsProfileSlot, TacticState } from './tacticEnums.ts';

const { DEEP, HIGH } = SquadTacticDefensiveStyle;
const { TACTICS_SLOT_1, TACTICS_SLOT_2 } = TacticsProfileSlot;
const inOrder = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10];

let factory: QVSquadTacticsEntityFactory;
let tactic: QVSquadTacticsEntity;

beforeEach(() => {
  layPitch();
  factory = new QVSquadTacticsEntityFactory();
  tactic = factory.createDefaultMentality(TACTICS_SLOT_2, squadOf([]));
});

/** What the tactic reports of the work. */
async function changesOf(work: () => void): Promise<TacticChange[]> {
  const changes: TacticChange[] = [];
  await new Promise((resolve) => setTimeout(resolve)); // past what was reported before
  tactic.onDataUpdated.observe(changes, (_, _profile, change) => changes.push(change));
  work();
  // A timer fires after the promise callbacks that are already waiting, so reports delayed in that
  // way are in the list before the observer goes.
  await new Promise((resolve) => setTimeout(resolve));
  tactic.onDataUpdated.unobserve(changes);
  return changes;
}

// `undefined` stands for a call that neither reports nor marks the tactic as modified. Heights are
// rounded before they are limited: 30.5 becomes 31, and 100.6 becomes 101 and then 100. A new
// tactic's line is at 30, so setting 30 changes nothing. A swap of a player with himself still
// counts, because only the range of the indexes is checked.
test.each<[string, () => void, TacticChange | undefined]>([
  ['a height below the lowest', () => tactic.setDefensiveLineHeight(0), { defensiveLineHeight: 1 }],
  ['a height above the highest', () => tactic.setDefensiveLineHeight(100.6), { defensiveLineHeight: 100 }],
  ['a height in between', () => tactic.setDefensiveLineHeight(30.5), { defensiveLineHeight: 31 }],
  ['the same height', () => tactic.setDefensiveLineHeight(30), undefined],
  ['no height', () => tactic.setDefensiveLineHeight(Number.NaN), undefined],
  ['another defensive style', () => tactic.setDefensiveStyle(HIGH), { defensiveStyle: HIGH }],
  ['the same defensive style', () => tactic.setDefensiveStyle(DEEP), undefined],
  ['a defensive style that there is not', () => tactic.setDefensiveStyle(4 as never), undefined],
  ['another build-up', () => tactic.setBuildUpRoroDezov(SquadTacticOffensiveStyle.COUNTER), { buildUpRoroDezov: 1 }],
  ['a swap with a substitute', () => tactic.swapPositionsByIndex(0, 11), undefined],
  [
    'a swap of a player with himself',
    () => tactic.swapPositionsByIndex(3, 3),
    { positions: inOrder, positionIds: [3, 3] },
  ],
  ['the usual role', () => tactic.setInstructionsBySlotIndex(0, new QVPlayerRoleVO(PlayerPosition.GK)), undefined],
  ['a role for a substitute', () => tactic.setInstructionsBySlotIndex(12, new QVPlayerRoleVO(-1)), undefined],
  ['the formation that it has', () => tactic.setFormation(formation()), undefined],
])('takes or ignores %s', async (_, change, reported) => {
  expect(await changesOf(change)).toEqual(reported ? [reported] : []);
  expect(tactic.isModified()).toBe(reported !== undefined);
});

test('starts anew in another formation', async () => {
  // Both changes belong to the old formation and must be gone afterwards, as setFormation makes
  // new roles and puts the order back to 0 to 10.
  tactic.swapPositionsByIndex(1, 9);
  tactic.setInstructionsBySlotIndex(9, new QVPlayerRoleVO(PlayerPosition.ST, TacticPlayerRole.POACHER));
  const [change] = await changesOf(() => tactic.setFormation(formation('f532')));
  expect(change).toMatchObject({ formation: formation('f532'), positions: inOrder });
  // The getter sorts by position, so this matches only while the formation lists its general
  // positions in ascending order.
  expect(tactic.getInstructions().map(({ position }) => position)).toEqual(formation('f532').generalPositions);
  expect(tactic.getInstructions()).toContainEqual(new QVPlayerRoleVO(PlayerPosition.ST));
});

test('is copied without staying connected', () => {
  tactic.setCustomName('Storm');
  const copy = QVSquadTacticsEntity.clone(tactic);
  expect(copy.toBrixObject()).toEqual(tactic.toBrixObject());

  // Active at first, so that the inactive state below shows what copyFrom resets.
  const target = factory.createDefaultMentality(TACTICS_SLOT_1, squadOf([]), true);
  target.copyFrom(tactic);
  expect(target).toMatchObject({ id: TACTICS_SLOT_1, name: 'Storm', state: TacticState.INACTIVE, modified: true });
  for (const one of [copy, target]) {
    // A swap writes into the array of positions itself, so an array shared with the original would
    // show up in the checks below.
    one.swapPositionsByIndex(1, 2);
    one.setInstructionsBySlotIndex(0, new QVPlayerRoleVO(PlayerPosition.GK, TacticPlayerRole.SWEEPER_KEEPER));
  }
  expect(tactic.getPositions()).toEqual(inOrder);
  expect(tactic.getRoleByPosition(PlayerPosition.GK)?.type).toBe(TacticPlayerRole.GOALKEEPER);
});

test('comes back from the back end as it was saved', () => {
  tactic.swapPositionsByIndex(1, 9);
  const sweeper = new QVPlayerRoleVO(PlayerPosition.GK, TacticPlayerRole.SWEEPER_KEEPER);
  sweeper.setRoleVariation(sweeper.type, TacticPlayerVariation.BUILD_UP);
  tactic.setInstructionsBySlotIndex(0, sweeper);
  const saved = tactic.toBrixObject();
  // Just the build-up and the height of the line are saved; the defensive style is worked out from
  // the height on reading.
  expect(saved.styles.map(({ index }) => index)).toEqual([0, 5]);

  // Saving gives the enum values of slot and state, but a record carries their names. The state is
  // also switched to active, hence the one difference expected below.
  const record: TacticRecord = { ...saved, tactic: 'TACTICS_SLOT_2', state: 'ACTIVE' };
  const read = factory.createMentality(record);
  expect(read.toBrixObject()).toEqual({ ...saved, state: TacticState.ACTIVE });
  expect([tactic.getDefensiveStyle(), read.getDefensiveStyle()]).toEqual([DEEP, DEEP]); // a new one's line is low
  expect(read).toMatchObject({ customized: true, modified: false });
  // The first tactic goes by the order of the squad.
  expect(factory.createMentality({ ...record, tactic: 'TACTICS_SLOT_1' }).getPositions()).toEqual(inOrder);
});

test('makes do with a record that it can’t read', () => {
  const read = factory.createMentality({ squadId: 1, tactic: 'SIXTH', state: 'LOST' });
  expect(read).toMatchObject({ id: TACTICS_SLOT_1, state: TacticState.INACTIVE, formation: undefined });
  expect([read.getInstructions(), read.toBrixObject().formation]).toEqual([[], '']);
  // Has to come last: the getter stores the usual role that it makes, after which the list of
  // roles is no longer empty.
  expect(read.getRoleBySlotIndex(0, PlayerPosition.GK).type).toBe(TacticPlayerRole.GOALKEEPER);
});

test('keeps a formation and roles that are newer than the app until the user chooses others', () => {
  // The parts don't overlap, as an index up to 10 fits below the lower shift: slot 3 gets 32768 +
  // 3840 + 3 = 36611. With a different value in each slot, roles that were mixed up would show.
  const instructions = inOrder.map((index) => ({ index, value: (8 << 12) | (60 << 6) | index }));
  const read = factory.createMentality({ squadId: 1, tactic: 'TACTICS_SLOT_2', formation: 'f4231x', instructions });
  read.setDefensiveLineHeight(70);
  expect(read.toBrixObject()).toMatchObject({ formation: 'f4231x', instructions });
  expect(read.getFormation()?.displayName).toBe('4-2-3-1');
  const goalkeeper = new QVPlayerRoleVO(PlayerPosition.GK, TacticPlayerRole.SWEEPER_KEEPER);
  read.setInstructionsBySlotIndex(0, goalkeeper);
  expect(read.toBrixObject().instructions[0]).toEqual({ index: 0, value: goalkeeper.toBitwiseInteger() });
  // A formation with the id of the present one would be ignored, so this has to be another.
  read.setFormation(formation('f433a'));
  expect(read.toBrixObject().formation).toBe('f433a');
});
